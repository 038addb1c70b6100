using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The pitch as the match has left it: its surface, where balls landed, the bowlers' footmarks and the hole that
/// they dig, cracks, sawdust, and both wickets. Points are units of the strip, the striker's end at positive y.
/// </summary>
public sealed partial class MatchPitch : ProjectBaseBehavior
{
    public const string ROOT = "in_match/Pitch/";
    private const string MIXED = "mixed";

    /// <summary>The measures and colours of the drawn pitch.</summary>
    public sealed class Layout
    {
        public Vector2 strip, markRadii, printRadii, holeAt, holeRadii;
        /// <summary>Side of a wicket's picture, and how far it stands from the middle.</summary>
        public float wicket, stumps;
        public float markAlpha, markTurn, printAlpha;
        /// <summary>What an over adds to the hole's opacity, and the most it comes to.</summary>
        public float dig, deepest;
        public Dictionary<string, Color> marks = [], prints = [];
    }

    private static Layout? loaded;

    private readonly List<Inning?> keptInnings = [];
    private readonly PitchWear.Wear keptWear = new();
    private readonly List<PitchMarks.Blot> keptBlots = [];
    private Layout layout = null!;
    private Image strip = null!;
    private PitchMarks wear = null!;
    private Image strikers = null!, bowlers = null!;
    private Image? glow;
    private Sprite? whole, broken, brokenLit;
    private double litFrom = -1;
    private bool flashing;
    private MatchDayCalendarItem? wornDay;
    private int wornBalls = -1, wornOvers = -1;

    public string surface { get; private set; } = "";
    public int marks { get; private set; }
    public int prints { get; private set; }

    /// <summary>The striker's wicket lies in pieces.</summary>
    public bool isBroken { get; private set; }
    public bool isLit => litFrom >= 0;
    public bool isLitNow => isLit && strikers.Sprite == brokenLit;
    public Node? strikersRect => strikers?.Node;

    // ---- making -------------------------------------------------------------------------------------

    public static Layout? Load() => loaded ??= ArtObject.Read(ROOT + "pitch", Parse);

    public static Layout Parse(string json)
    {
        var file = ArtObject.Parse(json);
        ArtObject mark = file.Object("mark"), print = file.Object("print"), hole = file.Object("hole"), surfaces = file.Object("surfaces");
        return new()
        {
            strip = file.Pair("strip"), wicket = file.Float("wicket"), stumps = file.Float("stumps"),
            markRadii = mark.Pair("radii"), markAlpha = mark.Float("alpha"), markTurn = mark.Float("turn"), printRadii = print.Pair("radii"), printAlpha = print.Float("alpha"),
            holeAt = hole.Pair("at"), holeRadii = hole.Pair("radii"), dig = hole.Float("dig"), deepest = hole.Float("deepest"),
            marks = surfaces.Keys.ToDictionary(name => name, name => surfaces.Object(name).Colour("mark")),
            prints = surfaces.Keys.ToDictionary(name => name, name => surfaces.Object(name).Colour("print")),
        };
    }

    /// <summary>The drawn pitch of a field, or none where its art is missing; the field then keeps its plain strip.</summary>
    /// <param name="people">Gets the wickets, at a place in its drawing order.</param>
    public static MatchPitch? On(Node field, Node people, int at)
    {
        if (field.Child("pitch") is not { } node || node.Get<Image>() is not { } strip || Load() is not { } layout || Resources.Sprite(ROOT + "pitch-" + MIXED) == null) return null;
        if (node.Get<MatchPitch>() is { } there) return there;
        var pitch = new MatchPitch { layout = layout, strip = strip };
        pitch.Make(node, people, at);
        return node.Add(pitch);
    }

    private void Make(Node node, Node people, int at)
    {
        strip.Color = Color.White;
        node.Add<Flattened>();
        node.Size = layout.strip;
        wear = new Node("wear", node) { Size = default, Position = default }.Add(new PitchMarks());
        var wickets = new Node("wickets", people) { Size = default, Position = default, SiblingIndex = at };
        wickets.Add(new FadeGroup { IgnoresAbove = true, TakesTaps = false });
        (whole, broken, brokenLit) = (Resources.Sprite(ROOT + "wicket"), Resources.Sprite(ROOT + "wicket-broken"), Resources.Sprite(ROOT + "wicket-broken-lit"));
        if (Resources.Sprite(ROOT + "wicket-glow") is { } light)
        {
            glow = Picture("stumps_glow", node, new(0, layout.stumps + LedStumps.GLOW_AT), 2 * LedStumps.GLOW_RADIUS, light);
            glow.Node.On = false;
        }
        strikers = Picture("strikers", wickets, new(0, layout.stumps), layout.wicket, whole);
        bowlers = Picture("bowlers", wickets, new(0, -layout.stumps), layout.wicket, whole);
        Dress(null);
    }

    private static Image Picture(string name, Node parent, Vector2 at, float side, Sprite? sprite) =>
        new Node(name, parent) { Size = new(side), Position = at }.Add(new Image { Sprite = sprite, TakesTaps = false });

    public static string PictureOf(PitchConditions? conditions) => $"{ROOT}pitch-{MatchPreviewRules.PitchArt(conditions)}";

    /// <summary>Shows the surface of a fixture.</summary>
    public void Dress(PitchConditions? conditions)
    {
        string name = MatchPreviewRules.PitchArt(conditions);
        if (name == surface || Resources.Sprite(PictureOf(conditions)) is not { } picture) return;
        (surface, strip.Sprite) = (name, picture);
        (marks, prints) = (-1, -1);
    }

    // ---- wear ---------------------------------------------------------------------------------------

    /// <summary>Brings the pitch up to date with a match.</summary>
    /// <param name="settled">False while a ball is being played: its over leaves no footmarks yet.</param>
    public void Wear(MatchController? controller, bool settled)
    {
        if (controller?.scorecard is not { } card) return;
        var fixture = controller.calendarItem ?? card.matchDayItem;
        Dress(fixture?.pitchConditions);
        Sawdust(RainRules.SawdustDue(card));
        Cracks(PitchCracks.LevelOf(card, controller.currentInning), fixture);

        keptInnings.Clear();
        keptInnings.Add(card.firstInning);
        keptInnings.Add(card.secondInning);
        keptInnings.AddRange(card.superOverInnings);
        var unsettled = settled ? null : controller.currentInning?.currentOver;
        int balls = 0, overs = 0;
        foreach (var inning in keptInnings)
        {
            if (inning?.overs is not { } all) continue;
            foreach (var over in all)
            {
                balls += over.balls.Count;
                if (over.isEndOfOver() && over != unsettled) overs++;
            }
        }
        if (fixture == wornDay && balls == wornBalls && overs == wornOvers && marks >= 0) return;
        (wornDay, wornBalls, wornOvers) = (fixture, balls, overs);
        Wear(PitchWear.Of(PitchWear.SeedOf(fixture), keptInnings, unsettled, keptWear));
    }

    public void Wear(PitchWear.Wear worn)
    {
        if (worn.marks.Count == marks && worn.prints.Count == prints) return;
        (marks, prints) = (worn.marks.Count, worn.prints.Count);
        wear.Show(Blots(layout, surface, worn, keptBlots));
    }

    public static List<PitchMarks.Blot> Blots(Layout layout, string? surface, PitchWear.Wear worn) => Blots(layout, surface, worn, []);

    /// <summary>The hole, then the footmarks, then the marks of the balls.</summary>
    public static List<PitchMarks.Blot> Blots(Layout layout, string? surface, PitchWear.Wear worn, List<PitchMarks.Blot> into)
    {
        into.Clear();
        if (!layout.prints.TryGetValue(surface ?? MIXED, out var print) || !layout.marks.TryGetValue(surface ?? MIXED, out var mark)) return into;
        float depth = MathF.Min(layout.deepest, layout.dig * worn.overs);
        if (depth > 0) into.Add(new(layout.holeAt, layout.holeRadii, 0, print.WithAlpha(depth)));
        foreach (var step in worn.prints) into.Add(new(step.at, layout.printRadii, step.facing, print.WithAlpha(layout.printAlpha)));
        for (int i = 0; i < worn.marks.Count; i++) into.Add(new(worn.marks[i], layout.markRadii, layout.markTurn * i % 180, mark.WithAlpha(layout.markAlpha)));
        return into;
    }

    // ---- the striker's wicket -----------------------------------------------------------------------

    /// <param name="lit">The stumps blink.</param>
    public void Break(bool lit)
    {
        isBroken = true;
        lit &= brokenLit != null;
        (litFrom, flashing) = lit ? (StageClock.GameTime, !ReducedMotion.Enabled) : (-1, false);
        Flash(0);
    }

    /// <summary>The wicket as it looks some seconds after it broke.</summary>
    public void Flash(double seconds)
    {
        if (!isBroken) return;
        bool on = isLit && LedStumps.LitAt(seconds);
        strikers.Sprite = on ? brokenLit : broken;
        if (glow != null) glow.Node.On = on;
    }

    public void Whole()
    {
        (isBroken, litFrom) = (false, -1);
        strikers.Sprite = whole;
        if (glow != null) glow.Node.On = false;
    }

    protected override void Step()
    {
        if (isLit) Flash(flashing ? StageClock.GameTime - litFrom : 0);
        StepSawdust();
    }
}
