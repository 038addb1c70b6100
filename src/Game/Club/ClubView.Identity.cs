using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Crest, names and colour. Each line is changed where it stands.</summary>
public sealed partial class ClubView
{
    private const float Crest = 60, NarrowCrest = 52, CrestGap = 12, NameLine = 24, Line = 20, LineGap = 3, Lines = NameLine + 2 * (Line + LineGap), PencilGap = 7, LineShirt = 16;
    private const int LongName = 22;
    private const double ColourFade = 1;

    private Image jersey = null!;

    /// <summary>Returns its height: the editor needs more room than the lines that it covers.</summary>
    private float Identity(float width, bool narrow)
    {
        float crest = narrow ? NarrowCrest : Crest, height = MathF.Max(crest, Editor.editing ? NameBeingEditedPrefab.Height : Lines), left = crest + CrestGap, room = width - left;
        var block = new Node("identity", column).Place(Side, Top, width, height);
        SuperOverDraw.Crest("crest", block, club, 0, (height - crest) / 2, crest);
        var lines = new Node("lines", block).Place(left, (height - Lines) / 2, room, Lines);
        Editor.toHideOnEdit = lines.Add<FadeGroup>();
        if (Editor.editing) utils.hide(Editor.toHideOnEdit);
        Editor.Node.Place(Side + left, Top, room, NameBeingEditedPrefab.Height);

        var name = AddLine("club name", lines, 0, NameLine, scene.onClickEditClubName, out var row);
        Write(name, club.name, club.name.Length > LongName ? 14 : 18, Color.White);
        Finish(row, name, 0, room, scene.onClickEditClubName);

        const float second = NameLine + LineGap, third = second + Line + LineGap;
        var manager = AddLine("manager name", lines, second, Line, scene.onClickEditManagerName, out row);
        var caption = SuperOverDraw.Words("caption", row, "MANAGER", 10, VornColor.TEXT_FAINT);
        float before = MathF.Ceiling(caption.TextWidth) + PencilGap;
        caption.Node.Place(0, 0, before, Line);
        Write(manager, GameManager.rirerIraz.playerName, 14, Color.White);
        // His name says more than what he is.
        if (before + manager.WidthAtSize(TextSize.Body) + PencilGap + EditButton.SmallFace > room) (caption.Node.On, before) = (false, 0);
        Finish(row, manager, before, room, scene.onClickEditManagerName);

        var colour = AddLine("club colour", lines, third, Line, scene.onClickEditColor, out row);
        jersey = SuperOverDraw.Picture("shirt", row, Prefabs.loadSprite("sprites/jersey_silhouette"), 0, (Line - LineShirt) / 2, LineShirt);
        jersey.Color = club.color.color;
        Write(colour, "Club colour", 12, VornColor.TEXT_MUTED);
        Finish(row, colour, LineShirt + PencilGap, room, scene.onClickEditColor);
        return height;
    }

    private static Label AddLine(string name, Node lines, float y, float height, Action edit, out Node row)
    {
        row = new Node(name, lines).Place(0, y, lines.Width, height);
        row.Add(new Image { Color = Color.Clear });
        row.Add(new SButton { ShowsStates = false }).OnClick(edit);
        return SuperOverDraw.Words("words", row, "", 12, Color.White);
    }

    private static void Write(Label label, string words, int size, Color colour) => (label.Text, label.Size, label.Color) = (words, size, colour);

    /// <summary>The words, and the pencil right behind them.</summary>
    private static void Finish(Node row, Label words, float x, float room, Action edit)
    {
        float wide = Cut(words, room - x - PencilGap - EditButton.SmallFace);
        words.Node.Place(x, 0, wide + 2, row.Height);
        EditButton.CreateAt(row, x + wide + PencilGap + EditButton.SmallFace / 2, row.Height / 2, edit, EditButton.SmallFace, "pencil");
    }

    /// <summary>Puts all that wears the club's colour into a new one.</summary>
    public void Dress(VornColor colour)
    {
        for (int i = 0; i < dresses.Length; i++)
            if (dresses[i] is { } dress) CreateTeamView.Dress(this, dress, stars[i]!, colour, playerSize, animate: true);
        Tween.Colour(jersey, colour.color, ColourFade);
        foreach (var (slot, player, width) in elevenSlots)
        {
            slot.Child("figure")?.Destroy();
            GreatestElevenPhoto.Figure(slot, player, colour, ElevenFace, width, Color.White);
        }
    }
}
