using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The league's stairs to climb, with what they hold in a headline, above a tile for each league.</summary>
public sealed class PickLeagueView : PageView
{
    private sealed record LeagueTile(Image fill, Image flag, RichLabel name);

    private const int Columns = 2;
    private const float Side = 12, Tile = 30, TileGap = 6, TileRowGap = 5, GridBottom = 14, GridGap = 10, TilePad = 6, TileFlagGap = 5, HeadWidth = 172, HeadRise = .28f;

    private static readonly Color TileName = Color.Hex("#C8CDCE");

    private readonly PickLeagueScene scene;
    private readonly List<LeagueTile> tiles = [];
    private Node stage = null!, grid = null!;
    private StairsHeadline headline = null!;
    private DivisionStaircase staircase = null!;
    private RichLabel clubs = null!, cup = null!;
    private int league = -1, builtLeague = -1;
    private Vector2 builtSize;
    private Routine? countRoutine, headRoutine;

    private PickLeagueView(PickLeagueScene scene) => this.scene = scene;

    public static PickLeagueView Build(PickLeagueScene scene, Node safeArea) => Hang("pick_league", safeArea, 0, new PickLeagueView(scene));

    public static int Rows(int leagues) => (leagues + 1) / Columns;
    public static float GridHeight(int leagues) => Rows(leagues) * Tile + (Rows(leagues) - 1) * TileRowGap;
    public static float StageHeight(float height, int leagues) => height - GridBottom - GridHeight(leagues) - GridGap;
    public static float TileWidth(float width) => (width - 2 * Side - TileGap) / Columns;
    public static float TileFlag(float width) => Math.Clamp((width - 2 * Side) * .064f, 16, 20);
    public static float NameRoom(float width) => TileWidth(width) - 2 * TilePad - TileFlag(width) - TileFlagGap;

    /// <summary>The first column is filled from the top, then the second.</summary>
    public static (int column, int row) Cell(int i, int leagues) => (i / Rows(leagues), i % Rows(leagues));

    protected override void Created()
    {
        stage = SuperOverDraw.Rect("stage", Node);
        staircase = DivisionStaircase.Create(stage);
        headline = new(stage);
        (headline.Word.Text, headline.Rest.Text) = ("DIVISIONS", "to climb");
        clubs = Fact("clubs", 15, "icons/stadium", Color.White.WithAlpha(.7f));
        cup = Fact("champions league", 16, "Calendar/Trophies/champions-cup", Color.White);
        grid = SuperOverDraw.Rect("leagues", Node);
        for (int i = 0; i < PickLeagueScene.Leagues.Length; i++)
        {
            int index = i;
            var row = PickLeagueScene.Leagues[i];
            var fill = SuperOverDraw.Picture("league " + row.name, grid, null);
            SuperOverDraw.Pressable(fill, .83f).OnClick(() => scene.onLeagueTapped(index));
            tiles.Add(new(fill, SuperOverDraw.Picture("flag", fill.Node, Prefabs.loadSprite("flags/" + row.flag)),
                SuperOverDraw.Line("name", fill.Node, row.name, 12, TileName, Align.MiddleLeft)));
        }
    }

    private RichLabel Fact(string name, float size, string icon, Color colour)
    {
        var fact = headline.AddFact(name, size);
        (fact.Icon.Sprite, fact.Icon.Color) = (Prefabs.loadSprite(icon), colour);
        return fact.Words;
    }

    protected override void Layout(float width, float height)
    {
        if (league < 0) return;
        int n = tiles.Count;
        float gridHeight = GridHeight(n), tileWidth = TileWidth(width), flag = TileFlag(width);
        SuperOverDraw.Place(grid, Side, height - GridBottom - gridHeight, width - 2 * Side, gridHeight);
        // One size for all names, or the tiles look like a ransom note.
        int size = tiles.Exists(tile => tile.name.WidthAtSize(12) > NameRoom(width)) ? 10 : 12;
        for (int i = 0; i < n; i++)
        {
            var (column, row) = Cell(i, n);
            SuperOverDraw.Place(tiles[i].fill.Node, column * (tileWidth + TileGap), row * (Tile + TileRowGap), tileWidth, Tile);
            SuperOverDraw.Place(tiles[i].flag.Node, TilePad, (Tile - flag) / 2, flag, flag);
            SuperOverDraw.Place(tiles[i].name.Node, TilePad + flag + TileFlagGap, 0, tileWidth - flag - TilePad - TileFlagGap - 2, Tile);
            tiles[i].name.Size = size;
        }
        var stageSize = new Vector2(width, MathF.Max(StageHeight(height, n), 0));
        SuperOverDraw.Place(stage, 0, 0, stageSize.X, stageSize.Y);
        var headlineEnd = headline.Place(HeadWidth);
        if (Vector2.DistanceSquared(stageSize, builtSize) < 1e-10f && league == builtLeague) return;
        (builtSize, builtLeague) = (stageSize, league);
        staircase.Build(stageSize, PickLeagueScene.Divisions(PickLeagueScene.Leagues[league].type), headlineEnd, lit: 0, tagRoom: 0, "YOU START", "START");
        headline.Node.MoveLast();
    }

    public void Show(int index, bool animate)
    {
        bool changed = league != index;
        league = index;
        var type = PickLeagueScene.Leagues[index].type;
        for (int i = 0; i < tiles.Count; i++)
        {
            tiles[i].fill.Color = i == index ? Palette.Chosen : Palette.Track;
            tiles[i].name.Color = i == index ? Color.White : TileName;
        }
        int spots = PickLeagueScene.Spots(type);
        headline.Number.Text = PickLeagueScene.Divisions(type).ToString();
        clubs.Text = Markup.Colored(PickLeagueScene.Teams(type).ToString(), Color.White) + " clubs";
        cup.Text = spots == 1
            ? Markup.Colored("The champions", Color.White) + " of Division 1 reach the Champions League"
            : Markup.Colored("Top " + NumberWords.Of(spots), Color.White) + " in Division 1 reach the Champions League";
        if (changed && animate)
        {
            Restart(ref countRoutine, Over(Stamp.Time, t => DivisionStaircase.StampPose(headline.Number.Node, null, t)));
            Restart(ref headRoutine, Over(HeadRise, headline.Rise));
        }
        LayoutNow();
        if (animate) Climb(); else staircase.Show();
    }

    public void Climb() => staircase.Climb();

    /// <summary>The stairs wait until the coach has spoken: two things at once would both be missed.</summary>
    public void Arrive(bool coachComing)
    {
        if (coachComing) staircase.Hold(); else staircase.Show();
        Run(Arrival(coachComing));
    }

    private IEnumerator Arrival(bool coachComing)
    {
        if (coachComing)
        {
            double latest = MotionClock.Now + 2;
            while (!CoachIsSpeaking() && MotionClock.Now < latest) yield return null;
            while (CoachIsSpeaking()) yield return null;
            yield return Wait.RealSeconds(.1);
        }
        Climb();
    }

    private static bool CoachIsSpeaking() => Overlay.AllOpen.Any(popup => popup is CoachSpeechOverlay);
}
