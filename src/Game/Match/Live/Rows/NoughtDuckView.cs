/*
 * Plays a short scene over a rival batter's row: his score figure rocks and breaks, then a duck
 * walks out to the right edge. Play borrows the row (it holds the batter in the view and hides the
 * real figure), builds or reuses one stage of nodes, measures the figure and draws the first
 * picture. Step then asks NoughtDuck.At for a pose by game time and Apply lays it on the nodes.
 * End stops all of it at once, while Fade returns the row first and lets the duck walk on as it
 * vanishes.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A rival who is out for nothing: the "0" in his row rocks, cracks in two, and a duck in pads walks off to
/// the right, dragging its bat, shaking its head, or in tears.
/// </summary>
public sealed class NoughtDuckView : ProjectBaseBehavior
{
    /// <summary>
    /// Lengths are in the duck's drawing units and become page units when multiplied by UNIT;
    /// angles are in degrees, times in seconds. ROCK_AT is the height of the point about which the
    /// body turns.
    /// </summary>
    private const float ROCK_AT = 5, SHAKE = 13, SHAKE_HZ = 2.4f, BAT = 15, TOE_UP = .6f, TUCK_LIES = 170.2f, TEAR_EVERY = .13f, TEAR_LIFE = .55f, TEAR_OUT = 9, TEAR_UP = 16,
        TEAR_FALL = 55, FADE_SECONDS = .25f, UNIT = DuckArt.UNIT;
    /// <summary>
    /// Enough for all tears in the air at once: one starts every .13 s and lives .55 s, so at most
    /// five overlap.
    /// </summary>
    private const int TEARS = 5;

    private static readonly Vector2[] HIPS = [new(1.4f, 5.2f), new(-2.6f, 5.2f)];
    private static readonly Vector2 HAND = new(-3.5f, 8), TUCK_AT = new(4.6f, 7.6f), TEARS_FROM = new(7.4f, 20), FOOT_OF_NOUGHT = new(.5f, .15f);

    // By walk: dragging, shaking, bawling.
    private static readonly float[] LEAN = [-6, -6, 5], ROCK = [4, 3, 5], BOB = [.7f, .6f, 1], SWING = [18, 18, 22], HEAD_UP = [0, 0, 46];
    /// <summary>
    /// Measured from the ground under the duck; Build takes ROCK_AT off, since the head hangs on
    /// the body.
    /// </summary>
    private static readonly Vector2[] HEAD_AT = [new(6.4f, 14.8f), new(6.4f, 14.8f), new(5.2f, 17.2f)];

    private readonly Node[] legs = new Node[2], tears = new Node[TEARS];
    private readonly HalfGlyph[] halves = new HalfGlyph[2];
    private FieldFirstPage page = null!;
    private MainGameplayView? view;
    /// <summary>
    /// Made once and moved from row to row; made again only if it was destroyed.
    /// </summary>
    private Node? stage;
    private Node window = null!, duck = null!, body = null!, head = null!, bat = null!, tucked = null!, sad = null!, bawling = null!;
    private Label nought = null!;
    private TextGraphic? runs;
    /// <summary>
    /// The figure's colour before it was hidden. The copies are painted from it, and GiveRowBack
    /// restores it.
    /// </summary>
    private Color runsWas;
    private Vector2 noughtAt;
    private NoughtDuck.Walk walk;
    private double start;
    /// <summary>
    /// Where the duck starts and the window's right end, both set by Measure; Seconds depends on
    /// them.
    /// </summary>
    private float from, edge;
    private float? held;
    private FadeGroup shows = null!;
    private Tween? fading;

    public bool isPlaying => Row >= 0;
    public int Row { get; private set; } = -1;
    public NoughtDuck.Walk Walk => walk;
    public float Elapsed => !isPlaying ? 0 : held ?? (float)(StageClock.GameTime - start);
    public float Seconds => NoughtDuck.Seconds(from, edge, walk);
    public Node Duck => duck;

    public static NoughtDuckView On(FieldFirstPage page) => page.Node.Get<NoughtDuckView>() ?? page.Node.Add(new NoughtDuckView { page = page });

    /// <param name="k">The row of the batter who is out.</param>
    /// <returns>False when it can't be shown.</returns>
    public bool Play(MainGameplayView? view, int k, Batter? batter, NoughtDuck.Walk walk)
    {
        // Must come before the figure's colour is read: a scene still running has it at alpha 0,
        // and that would be kept as the colour to restore.
        End();
        if (view == null || batter == null || !page.isBowling || page.RowRect(k) is not { } row || page.Parts(k) is not { card: BatterAvatarPrefab, runs: { } figure } parts) return false;
        (this.view, this.walk, Row, runs) = (view, walk, k, figure);
        // The row goes on showing the man who is out.
        view.HoldBatter(k, batter);
        runsWas = figure.Color;
        // The line is settled before Measure reads the figure's rectangle from it.
        if (parts.line != null) Layout.Settle(parts.line);
        // Build goes before Measure, which needs the window to measure in and the copies with
        // their text set, as it cuts the halves.
        Build(row);
        Measure(figure);
        figure.Color = runsWas.WithAlpha(0);
        (start, held) = (StageClock.GameTime, null);
        Apply(0);
        return true;
    }

    /// <summary>
    /// Step stands still while held is set, so the scene no longer ends by itself; End, Fade or
    /// another Play lets go of it.
    /// </summary>
    public void Hold(float at) { if (isPlaying) { held = at; Apply(at); } }

    public void End()
    {
        // A fade left running would switch the stage off in the middle of the next scene.
        fading?.Kill();
        if (stage != null) stage.On = false;
        GiveRowBack();
    }

    /// <summary>The match goes on before he has walked off: the row is the next man's at once, and the duck fades on its way.</summary>
    public void Fade()
    {
        if (!isPlaying) return;
        // From here isPlaying is false, yet the stage is still on, so Step goes on moving the duck
        // until the fade is done or his time is up.
        GiveRowBack();
        var gone = stage!;
        fading = Tween.Number(1f, 0f, FADE_SECONDS, value => shows.Opacity = value).BoundTo(gone).OnComplete(() => gone.On = false);
    }

    private void GiveRowBack()
    {
        // Makes a second call harmless, as when End follows Fade: the row may show another man by
        // then.
        if (!isPlaying) return;
        // Kept aside because Row is cleared before the view is told which row to release.
        int row = Row;
        (held, Row) = (null, -1);
        if (runs is { Exists: true }) runs.Color = runsWas;
        runs = null;
        view?.HoldBatter(row, null);
    }

    protected override void SwitchedOff() => End();

    protected override void Step()
    {
        // Asks for the stage and not for isPlaying, so that a fading duck keeps walking.
        if (stage is not { On: true } || held != null) return;
        float t = (float)(StageClock.GameTime - start);
        if (t >= Seconds) End(); else Apply(t);
    }

    private void Build(Node row)
    {
        if (stage is not { Exists: true }) Make(row);
        stage!.SetParent(row, keepPlace: false);
        stage.Fill();
        stage.MoveLast();
        stage.On = true;
        // An earlier Fade may have left it at 0.
        shows.Opacity = 1;
        bat.On = walk != NoughtDuck.Walk.Shake;
        tucked.On = walk == NoughtDuck.Walk.Shake;
        bawling.On = walk == NoughtDuck.Walk.Bawl;
        sad.On = !bawling.On;
        // The body's origin lies ROCK_AT above the ground, so a head at height 14.8 sits at 9.8
        // within it.
        head.Position = (HEAD_AT[(int)walk] - new Vector2(0, ROCK_AT)) * UNIT;
        foreach (var tear in tears) tear.On = false;
        foreach (var text in new[] { nought, halves[0].text, halves[1].text })
            (text.Text, text.Size, text.Bold, text.Italic, text.Align) = (runs!.Text, runs.Size, runs.Bold, runs.Italic, runs.Align);
    }

    private void Make(Node row)
    {
        stage = new("nought_duck", row);
        shows = stage.Add(new FadeGroup { TakesTaps = false });
        OwnCanvas.Give(stage);
        window = new Node("window", stage).Fill();
        window.Add<RectClip>();
        nought = Copy(new Node("nought", window)).Write("", 12, Color.White, Align.UpperLeft);
        halves[0] = HalfGlyph.Create("left_half", window, right: false);
        halves[1] = HalfGlyph.Create("right_half", window, right: true);
        foreach (var half in halves) Copy(half.Node);

        duck = Joint("duck", window);
        bat = DuckArt.Bat("bat", duck);
        for (int i = 0; i < legs.Length; i++)
        {
            legs[i] = DuckArt.Leg(duck);
            legs[i].Position = HIPS[i] * UNIT;
        }
        body = Joint("body", duck);
        var rock = new Vector2(0, ROCK_AT);
        // The trunk and wing are drawn from the ground up; moving them down by ROCK_AT makes the
        // body turn about that height instead of its feet.
        DuckArt.Trunk(body).Position = -rock * UNIT;
        tucked = DuckArt.Bat("tucked_bat", body);
        (tucked.Position, tucked.Turn) = ((TUCK_AT - rock) * UNIT, TUCK_LIES);
        DuckArt.Wing(body).Position = -rock * UNIT;
        head = Joint("head", body);
        sad = DuckArt.SadHead(head);
        bawling = DuckArt.BawlingHead(head);
        for (int i = 0; i < TEARS; i++) tears[i] = DuckArt.Tear(duck);

        static Node Joint(string name, Node parent) => new(name, parent) { Anchor = default, Pivot = default, Growth = default, Position = default };

        // The pivot is the point Measure puts noughtAt on, so a copy covers the figure exactly and
        // rocks about its foot.
        static Node Copy(Node text) { text.Anchor = default; text.Pivot = FOOT_OF_NOUGHT; return text; }
    }

    /// <summary>Lays the copies over the real figure, and starts the duck at its middle.</summary>
    private void Measure(TextGraphic figure)
    {
        var rect = figure.Node.Rect;
        Vector2 low = figure.Node.PointIn(window, rect.Min) - window.Rect.Min, high = figure.Node.PointIn(window, rect.Max) - window.Rect.Min;
        var box = high - low;
        // The remainder by 3 puts the text left, middle or right in its box. In a box from 100 to
        // 140 with text 10 wide, the centre is 105, 120 or 135.
        float wide = MathF.Min(box.X, figure.TextWidth), centre = low.X + wide / 2 + (box.X - wide) * ((int)figure.Align % 3 / 2f);
        noughtAt = low + box * FOOT_OF_NOUGHT;
        nought.Node.Size = box;
        foreach (var half in halves) { half.Node.Size = box; half.Cut(); }
        (from, edge) = (centre + NoughtDuck.STEP_OUT, window.Width);
    }

    private void Apply(float t)
    {
        var pose = NoughtDuck.At(t, from, edge, walk);
        Crack(pose);
        duck.On = pose.duck;
        if (!pose.duck) return;
        int w = (int)walk;
        (duck.Position, duck.Scale) = (new(pose.x, NoughtDuck.FOOT), new(pose.size));
        // The body is highest with the legs together and lowest at full stride: dragging, lift is
        // 5.7 at step 0 and 5 at step 1, where the lean is -6 + 4 = -2 degrees.
        float lift = ROCK_AT + (1 - MathF.Abs(pose.step)) * BOB[w], lean = LEAN[w] + pose.step * ROCK[w];
        (body.Position, body.Turn) = (new(0, lift * UNIT), lean);
        legs[0].Turn = -pose.step * SWING[w];
        legs[1].Turn = pose.step * SWING[w];
        head.Turn = HEAD_UP[w] + (walk == NoughtDuck.Walk.Shake ? SHAKE * MathF.Sin(2 * MathF.PI * SHAKE_HZ * pose.time) : 0);
        // The dragged bat hangs on the duck, not on the body, so the hand is worked out from the
        // body's lean and lift. A hand 8 above the ground gives (8 - .6) / 15, an angle of about
        // 30 degrees and a Turn near 210; the clamp keeps Asin from yielding NaN when the hand is
        // out of the bat's reach.
        if (bat.On)
        {
            // It hangs back from the hand, its toe just above the ground.
            var hand = DuckArt.Turned(HAND - new Vector2(0, ROCK_AT), default, lean) + new Vector2(0, lift);
            (bat.Position, bat.Turn) = (hand * UNIT, 180 + MathF.Asin(Math.Clamp((hand.Y - TOE_UP) / BAT, -1, 1)) * 180 / MathF.PI);
        }
        if (walk == NoughtDuck.Walk.Bawl) Weep(pose.time);
    }

    private void Crack(NoughtDuck.Pose pose)
    {
        // A negative cracked means still whole; from 0 to 1 the halves part and fade, and from 1
        // on nothing of the figure is drawn.
        float m = MathF.Max(pose.cracked, 0);
        var colour = runsWas.WithAlpha((1 - m) * runsWas.a);
        nought.Node.On = pose.cracked < 0;
        Show(nought.Node, nought, 0, pose.tilt);
        for (int i = 0; i < halves.Length; i++)
        {
            int way = i == 0 ? -1 : 1;
            halves[i].Node.On = pose.cracked is >= 0 and < 1;
            Show(halves[i].Node, halves[i].text, way, -NoughtDuck.SPIN * way * m);
        }

        // Sideways the way grows evenly, downwards with the square, like a fall: at m = .5 a half
        // is at half of APART, a quarter of DROP and half its alpha.
        void Show(Node node, TextGraphic text, int way, float turn)
        {
            (node.Position, node.Turn, node.Scale) = (noughtAt + new Vector2(NoughtDuck.APART * way * m, -NoughtDuck.DROP * m * m), turn, new(pose.grow));
            text.Color = colour;
        }
    }

    /// <summary>Tears leave to both sides in turn.</summary>
    private void Weep(float time)
    {
        // Number of the oldest tear still alive. At time 1 it is ceil(.45 / .13) = 4, so the nodes
        // show tears 4 to 7, and the fifth waits for tear 8 at 1.04.
        int first = Math.Max(0, (int)MathF.Ceiling((time - TEAR_LIFE) / TEAR_EVERY));
        for (int i = 0; i < TEARS; i++)
        {
            int n = first + i;
            float age = time - TEAR_EVERY * n;
            tears[i].On = age is >= 0 and < TEAR_LIFE;
            if (!tears[i].On) continue;
            // The side goes by the tear's number n, not by its node: nodes pass to later tears as
            // first grows, and a tear must not change sides in flight.
            tears[i].Position = (TEARS_FROM + new Vector2((n % 2 == 0 ? TEAR_OUT : -TEAR_OUT) * age, TEAR_UP * age - TEAR_FALL * age * age)) * UNIT;
            tears[i].Get<DuckArt>()!.Color = Color.White.WithAlpha(1 - age / TEAR_LIFE);
        }
    }
}
