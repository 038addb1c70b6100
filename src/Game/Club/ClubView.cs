using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The club page's column, from above to below: who we are (ClubView.Identity.cs), the three leading men (ClubView.Players.cs),
/// figures, grounds and the greatest eleven (ClubView.Grounds.cs).
/// </summary>
public sealed partial class ClubView : PageView
{
    private const float Top = 8, Foot = 10, Side = 12, Narrow = 290, TeamGap = 4, Stats = 64, GroundsGap = 8, GroundHeight = 61, GroundGap = 6, Grounds = 3 * GroundHeight + 2 * GroundGap;

    private readonly ClubScene scene;
    private Node column = null!;
    private ScrollView scroll = null!;
    private (bool Editing, Player? Captain, int Squad) built = (false, null, -1);

    /// <summary>The men come in once; what is drawn anew stands.</summary>
    private bool arrived;

    private ClubView(ClubScene scene) => this.scene = scene;

    public NameBeingEditedPrefab Editor { get; private set; } = null!;

    private static Game game => GameManager.career;
    private static Team club => game.playerTeam!;

    public static ClubView Build(ClubScene scene, Node safeArea)
    {
        var view = Hang("club", safeArea, 1, new ClubView(scene));
        view.column = new Node("column", view.Node);
        view.scroll = PageList.Scroll(view.Node, view.column);
        view.Editor = NameBeingEditedPrefab.Create(view.Node);
        return view;
    }

    protected override void LateStep()
    {
        if ((Editor.editing, club.teamCaptain, club.players.Count) != built) MarkForLayout();
        base.LateStep();
    }

    protected override void Layout(float width, float height)
    {
        float offset = Editor.editing ? 0 : scroll.Offset;
        built = (Editor.editing, club.teamCaptain, club.players.Count);
        column.Clear();
        float inner = width - 2 * Side;
        bool narrow = width <= Narrow;

        float identity = Identity(inner, narrow), player = PlayerSize(inner, height), team = TeamHeight(height, identity, player);
        float y = Top + identity + TeamGap;
        Team(y, inner, team, player);
        Figures(y + team, inner);
        y += team + Stats + GroundsGap;
        ShowGrounds(y, inner, narrow);
        y += Grounds + GroundsGap;
        float eleven = Eleven(y, inner);

        column.PlaceFromCorner(0, 0, width, eleven > 0 && !Editor.editing ? MathF.Max(height, y + eleven + Foot) : height);
        scroll.Stop();
        scroll.Offset = offset;
        arrived = true;
    }

    /// <summary>What the other parts leave to the men, who would rather be large.</summary>
    private static float Room(float height, float identity) => height - Top - identity - TeamGap - Stats - GroundsGap - Grounds - Foot;

    private static float PlayerSize(float width, float height)
    {
        float largest = MathF.Min(PlayerMax, PlayerShare * width);
        return Math.Clamp(Room(height, Lines) - NameRow, SmallestPlayer * largest, largest);
    }

    private static float TeamHeight(float height, float identity, float player) => Math.Clamp(Room(height, identity), player + NameRow, player + NameRow + PlayerSpare);

    private static Node Panel(string name, Node parent, float x, float y, float w, float h) => SuperOverDraw.Fill(name, parent, Palette.Card, x, y, w, h).Node;

    /// <summary>One line, cut where its room ends; returns its width.</summary>
    private static float Cut(Label label, float room)
    {
        label.FitTo(room);
        return MathF.Min(MathF.Ceiling(label.TextWidth), room);
    }
}
