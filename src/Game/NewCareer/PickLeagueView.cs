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
    private const float Side = 12, Tile = 30, TileGap = 6, TileRowGap = 5, GridBottom = 14, GridGap = 10, TilePad = 6, TileFlagGap = 5,
        HeadLeft = 12, HeadTop = 12, HeadWidth = 172, HeadBox = 120, RuleWidth = 28, FactIcon = 15, CupIcon = 16, FactGap = 7, HeadRise = .28f;

    private static readonly Color Muted = VornColor.TEXT_FAINT.color, TileName = Color.Hex("#C8CDCE");

    private readonly PickLeagueScene scene;
    private readonly List<LeagueTile> tiles = [];
    private Node stage = null!, headline = null!, grid = null!;
    private FadeGroup headlineFade = null!;
    private DivisionStaircase staircase = null!;
    private RichLabel count = null!, divisionsWord = null!, climbWord = null!, clubsFact = null!, cupFact = null!;
    private Image rule = null!, clubsIcon = null!, cupIcon = null!;
    private int league = -1, builtLeague = -1;
    private Vector2 builtSize, headlineEnd;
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
        headline = SuperOverDraw.Rect("headline", stage);
        headlineFade = headline.Add(new FadeGroup { TakesTaps = false });
        count = SuperOverDraw.Line("divisions", headline, "", 30, Palette.Lit, Align.MiddleCentre);
        divisionsWord = SuperOverDraw.Line("divisions word", headline, "DIVISIONS", 10, Muted, Align.MiddleLeft);
        divisionsWord.LetterSpacing = 20;
        climbWord = SuperOverDraw.Line("to climb", headline, "to climb", 18, Color.White, Align.MiddleLeft);
        rule = SuperOverDraw.Picture("rule", headline, null);
        rule.Color = Palette.Lit.WithAlpha(.7f);
        clubsIcon = SuperOverDraw.Picture("clubs icon", headline, Prefabs.loadSprite("icons/stadium"));
        clubsIcon.Color = Color.White.WithAlpha(.7f);
        cupIcon = SuperOverDraw.Picture("champions league icon", headline, Prefabs.loadSprite("Calendar/Trophies/champions-cup"));
        clubsFact = Fact("clubs");
        cupFact = Fact("champions league");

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

    private RichLabel Fact(string name)
    {
        var label = SuperOverDraw.Line(name, headline, "", 12, Muted, Align.UpperLeft);
        (label.Markup, label.Wrap, label.LineSpacing) = (true, true, 8);
        return label;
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
        LayoutHeadline();
        if (Vector2.DistanceSquared(stageSize, builtSize) < 1e-10f && league == builtLeague) return;
        (builtSize, builtLeague) = (stageSize, league);
        staircase.Build(stageSize, PickLeagueScene.Divisions(PickLeagueScene.Leagues[league].type), headlineEnd, lit: 0, tagRoom: 0, "YOU START", "START");
        headline.MoveLast();
    }

    private void LayoutHeadline()
    {
        const float textLeft = CupIcon + FactGap, textWidth = HeadWidth - textLeft;
        SuperOverDraw.Place(headline, HeadLeft, HeadTop, HeadWidth, HeadBox);
        float counted = count.TextWidth + 2, x = counted + 8;
        SuperOverDraw.Place(count.Node, 0, 0, counted, 31);
        SuperOverDraw.Place(divisionsWord.Node, x, 1, HeadWidth - x, 12);
        SuperOverDraw.Place(climbWord.Node, x, 14, HeadWidth - x, 20);
        SuperOverDraw.Place(rule.Node, 0, 39, RuleWidth, 2);
        var clubs = clubsFact.SizeIn(new(textWidth, 999));
        SuperOverDraw.Place(clubsIcon.Node, 0, 48, FactIcon, FactIcon);
        SuperOverDraw.Place(clubsFact.Node, textLeft, 48, textWidth, clubs.Y + 2);
        float y = MathF.Max(clubs.Y, FactIcon) + 6 + 48;
        var cup = cupFact.SizeIn(new(textWidth, 999));
        SuperOverDraw.Place(cupIcon.Node, 0, y - 1, CupIcon, CupIcon);
        SuperOverDraw.Place(cupFact.Node, textLeft, y, textWidth, cup.Y + 2);
        float end = MathF.Max(x + MathF.Max(divisionsWord.TextWidth, climbWord.TextWidth), textLeft + MathF.Max(clubs.X, cup.X));
        headlineEnd = new(MathF.Min(end, HeadWidth) + HeadLeft, y + HeadTop + MathF.Max(cup.Y, CupIcon));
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
        count.Text = PickLeagueScene.Divisions(type).ToString();
        clubsFact.Text = Markup.Colored(PickLeagueScene.Teams(type).ToString(), Color.White) + " clubs";
        cupFact.Text = spots == 1
            ? Markup.Colored("The champions", Color.White) + " of Division 1 reach the Champions League"
            : Markup.Colored("Top " + NumberWords.Of(spots), Color.White) + " in Division 1 reach the Champions League";
        if (changed && animate)
        {
            Restart(ref countRoutine, Over(Stamp.Time, t => DivisionStaircase.StampPose(count.Node, null, t)));
            Restart(ref headRoutine, Over(HeadRise, t =>
            {
                float a = headlineFade.Opacity = TimingCurve.EaseOut(t);
                headline.Y = -(HeadTop + HeadBox / 2) - 4 * (1 - a);
            }));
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
