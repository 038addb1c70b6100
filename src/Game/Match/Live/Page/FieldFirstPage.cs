using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match page: the field above, the stadium behind it, and below them the rows that follow the
/// match. It takes over the cards, bars and balls of its view and lays them out; heights count from the
/// page's foot. How it is built stands in FieldFirstPage.Build.cs, how it keeps fitting in .Fit.cs, what the
/// moments ask of its rows in .Rows.cs, and what opens between them in .Open.cs.
/// </summary>
public sealed partial class FieldFirstPage : ProjectBaseBehavior
{
    public const float SIDE = 6, FIELD_TOP = 90, FIELD_BOTTOM = 264, ROW_HEIGHT = 42, BATTER_ROWS_TOP = 208, PAIR_ROW = 166, BOWLER_ROW = 54, BOWLER_ROW_HEIGHT = 48,
        FIELD_ROW = 54, FIELD_ROW_HEIGHT = 42, BOWLING_ROW = 96, FIELD_LEFT = 8, FIELD_LABEL_TOP = 7, FIELD_NAME_TOP = 19, FIELD_BAR_SIDE = 6, FIELD_BAR_ACROSS = 132.94f,
        FIELD_BAR_SCALE = .85f, GRASS_RADIUS = 159, STANDS_TO = -6, BAR_SCALE = .8f, BAR_IN = 58, BAR_UP = 26.6f, BAR_WORD = 18, FACE = 36, BOWLER_FACE = 40, FACE_END = 40,
        RING = 16, WORDS = 46, BOWLER_WORDS = 50, BALLS_SCALE = .8f, NARROW_BALLS_SCALE = .68f, BALLS_UP = 18, NARROW = 300, TAB_HEIGHT = 14, TAB_GLYPH = 10, TAB_GAP = 4,
        TAB_PAD_LEFT = 6, TAB_PAD_RIGHT = 7, STRIPE = 3, STRIPE_LIP = 1, PACE_GAP = 6, PACE_WIDTH = 52, PACE_DROP = .93f, LINE_UP = 12, FORM_GAP = 6, SET_TAP = 22, OPEN_SECONDS = .2f;
    public const string FIELD_WORD = "FIELD", BATTING_TAB = "BATTING", BOWLING_TAB = "BOWLING", NO_BOWLER = "No bowler", CHOOSE_ONE = "Choose one", DIVIDER_NAME = "divider";

    public static readonly float[] BATTER_ROWS = [166, 124];
    public static readonly Color DIVIDER = Color.White.WithAlpha(.1f);

    /// <summary>Answers whether the page animates; none asks the player's setting.</summary>
    public static bool? Motion;

    public static bool Moves => Motion ?? !ReducedMotion.Enabled;

    public MainGameplayView view = null!;
    public Node page = null!, band = null!;

    private Node? field, balls;
    private TextGraphic? figures, pace;

    // By card: 0 and 1 are the batters, 2 is the bowler.
    private readonly TextGraphic?[] names = new TextGraphic?[3];
    private readonly PlayerAvatarPrefab?[] cards = new PlayerAvatarPrefab?[3];
    private readonly float[] nameRoom = new float[3], lessRoom = new float[3];
    private readonly string?[] fitted = new string?[3];
    private readonly bool[] starred = new bool[3];

    // By batter.
    private readonly PlayerFormSlider?[] forms = new PlayerFormSlider?[2];
    private readonly Node?[] lines = new Node?[2], rows = new Node?[2];
    private readonly bool[] formFits = [true, true], lifts = new bool[2];
    private float[] rowFoot = BATTER_ROWS;
    private float cardTop = BOWLER_ROW + BOWLER_ROW_HEIGHT;
    private int striker = -1;

    public bool isBowling => view is BowlingGameplayView;
    public Node fieldBand => band;
    public Node? battingTab { get; private set; }
    public Node? bowlingTab { get; private set; }
    public Node? fieldRow { get; private set; }
    public StadiumView? stadium { get; private set; }
    public CommentaryCard? commentary { get; private set; }
    public TextGraphic? Pace => pace;

    /// <summary>How far the field is moved down, while the teams walk out.</summary>
    public float Lowered { get; private set; }

    /// <summary>The page of a view, built on first use.</summary>
    public static FieldFirstPage On(MainGameplayView view)
    {
        if (view.Node.Get<FieldFirstPage>() is { } there) return there;
        var page = new FieldFirstPage { view = view, page = view.Node };
        page.Build();
        view.Node.Add(page);
        if (!page.isBowling) BatterAnswers.On(page, view.bat1AggressionPrefab, view.bat2AggressionPrefab);
        return page;
    }

    protected override void Created() => EditableLevelBar.movedByHand += CountAnswer;

    protected override void Destroyed() => EditableLevelBar.movedByHand -= CountAnswer;

    /// <summary>The first bar moved after the coach's nudge is his answer.</summary>
    private static void CountAnswer(EditableLevelBar bar)
    {
        var inning = MatchController.currentMatchController?.currentInning;
        if (FirstOverNudge.Moved(inning)) VornAnalytics.logEvent(LogKeys.EVENT_FIRST_OVER_NUDGE_ANSWERED, FirstOverNudge.BarOf(inning));
    }

    /// <summary>The field's scale in a band of a width and height.</summary>
    public static float FieldScale(float width, float height) => MathF.Max(0, MathF.Min(width - 2 * SIDE, height)) / (2 * GRASS_RADIUS);

    /// <summary>Puts both clubs' colours on the tabs.</summary>
    public void Wear(Inning? inning)
    {
        if (inning == null) return;
        Colour(battingTab, inning.battingTeam);
        Colour(bowlingTab, inning.bowlingTeam);

        static void Colour(Node? tab, Team club)
        {
            if (tab?.Child("stripe") is not { } stripe) return;
            var colour = ClubColours.InMatch(club);
            stripe.On = colour != null;
            if (colour != null) stripe.Get<Image>()!.Color = colour.color.WithAlpha(1);
        }
    }

    public void ShowBowler(Bowler? bowler)
    {
        if (bowler == null || figures == null) return;
        figures.Text = $"{bowler.getWicketsTaken()}/{bowler.getRunsConceded()}  <size=10><color={Hex(VornColor.TEXT_FAINT)}>{bowler.getOversBowledString()} ov</color></size>";

        static string Hex(Color colour) => $"#{Color.Channel(colour.r):X2}{Color.Channel(colour.g):X2}{Color.Channel(colour.b):X2}";
    }

    /// <summary>The speed of his last ball; gold when it was the match's quickest.</summary>
    public void ShowPace(SpeedGun.Reading? reading)
    {
        if (pace == null) return;
        pace.Node.On = reading != null;
        if (reading is not { } now) return;
        pace.Text = SpeedGun.Words(now.kmh);
        pace.Color = now.quickest ? VornColor.GOLD : VornColor.TEXT_MUTED;
        PlacePace();
    }

    /// <summary>Moves the field down while the teams walk out; 0 brings it back.</summary>
    public void Lower(float by)
    {
        if (Near(by, Lowered)) return;
        Lowered = by;
        band.OffsetMin = new(0, FIELD_BOTTOM - by);
        band.OffsetMax = new(0, -FIELD_TOP - by);
        if (field != null) stadium?.Fit(field);
    }

    /// <summary>Marks the card whose batter is on strike; -1 for none.</summary>
    public void OnStrike(int k) => striker = k;

    private static bool Near(float a, float b) => MathF.Abs(a - b) <= MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);
}
