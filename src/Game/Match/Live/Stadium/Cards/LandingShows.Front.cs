using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A scoreboard. Its face runs from lower left to lower right, upper right and upper left.</summary>
internal abstract class BoardShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : FrontShow(owner, plan, frame)
{
    protected const float BOARD_FALL = .48f;
    protected const int WORDS = 40;

    protected float Left => Mark(tile.face[3]).X;
    protected float Top => Mark(tile.face[3]).Y;
    protected float Wide => Mark(tile.face[1]).X - Mark(tile.face[0]).X;
    protected float Tall => Mark(tile.face[3]).Y - Mark(tile.face[0]).Y;
}

/// <summary>A number plate falls off a board that is worked by hand, and leaves a gap.</summary>
internal sealed class PlatesShow : BoardShow
{
    private const float SIZE = 1.12f, TURN = 80, ASIDE = .5f, BACK = 1.2f;

    /// <summary>A figure's size as a share of its plate's height.</summary>
    private const float TALL = .9f;

    private static readonly Color INK = Color.Hex("#2A2E35");

    private readonly Image gap, plate;
    private readonly float foot;

    public PlatesShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        int struck = Math.Abs(plan.number % tile.plates.Count);
        hit = Mark(tile.plates[struck]);
        var size = tile.plate * (per * SIZE);
        string figures = plan.score is { } known ? SixLandings.PlateWords(known.runs, known.wickets, plan.number) : "";
        Write(frame.Window, tile, frame.Size, figures).MoveBefore(marks);
        (gap, plate) = (CloseUpFrame.Block("gap", marks, tile.board, size), CloseUpFrame.Block("plate", marks, tile.plateTone, size));
        if (struck < figures.Length) Figure(plate.Node, figures[struck], size.Y);
        gap.Node.Position = hit;
        gap.Node.On = plate.Node.On = false;
        foot = Mark(tile.face[0]).Y + size.Y * .2f;
        gone = new(hit.X + per * side * BACK, Below);
    }

    /// <summary>Writes figures onto the plates of a picture, one on each.</summary>
    /// <param name="parent">Has the picture in its middle.</param>
    public static Node Write(Node parent, SixLandings.Tile tile, Vector2 size, string figures)
    {
        var all = new Node("figures", parent) { Size = default, Position = default };
        for (int i = 0; i < Math.Min(figures.Length, tile.plates.Count); i++)
            Figure(new Node("plate", all) { Size = default, Position = (tile.plates[i] - new Vector2(.5f)) * size * new Vector2(1, -1) }, figures[i], tile.plate.Y * size.X / tile.span);
        return all;
    }

    private static void Figure(Node plate, char figure, float plateTall) =>
        new Node("figure", plate) { Size = default, Position = default, Scale = new(plateTall * TALL / WORDS) }.Write(figure.ToString(), WORDS, INK, Align.MiddleCentre, bold: true);

    private void Fall(float t)
    {
        gap.Node.On = plate.Node.On = true;
        plate.Node.Position = new(hit.X - per * side * ASIDE * t, hit.Y + (foot - hit.Y) * t * t);
        (plate.Node.Turn, plate.Node.Scale) = (side * TURN * t, new(1, 1 - .4f * t));
    }

    public override IEnumerator Play()
    {
        Clang(hit, CLANG_DARK);
        var away = Run(FallAway(BOARD_FALL, 1.2f));
        yield return Tween(BOARD_FALL, Fall);
        yield return away;
        HideBall();
        yield return Wait.Seconds(SixLandings.BOARD_REST);
    }

    public override void Still()
    {
        Fall(1);
        Put(Vector2.Lerp(hit, gone, .3f), 1.25f);
    }
}

/// <summary>The figures of an electric board flicker and then show the new score.</summary>
internal sealed class ScreenBoardShow : BoardShow
{
    private static readonly Color BOARD_CREAM = Color.Hex("#FFF4D6");
    private const string NO_SCORE = "SIX!";
    private const float DROP = 4.5f, DIM = .12f;

    private readonly Label score;
    private readonly Label? overs;
    private readonly string scoreAfter, oversAfter;
    private readonly bool video;

    public ScreenBoardShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        video = plan.landing.key == "video";
        string before = NO_SCORE;
        scoreAfter = NO_SCORE;
        if (plan.score is { } known)
        {
            before = SixLandings.BoardWords(known.club, known.runs, known.wickets);
            scoreAfter = SixLandings.BoardWords(known.club, known.runs + known.adds, known.wickets);
        }
        float letters = MathF.Min(Tall * (video ? .42f : .36f), Wide * .86f / (before.Length * .52f)), middle = Left + Wide / 2;
        score = Lettering("score", before, letters, video ? BOARD_CREAM : StadiumView.BOARD_AMBER, new(middle, Top - Tall * (video ? .62f : .44f) + letters * .35f));
        oversAfter = SixLandings.OversWords(plan.number + 1);
        if (!video) overs = Lettering("overs", SixLandings.OversWords(plan.number), letters * .68f, Color.White, new(middle, Top - Tall * .82f + letters * .68f * .35f));
        hit = new(Left + Wide * (side * .36f + .5f), Top - Tall * .8f);
        gone = new(hit.X + side * .4f * per, hit.Y - per * DROP);
    }

    private Label Lettering(string name, string words, float tall, Color colour, Vector2 at) =>
        new Node(name, marks) { Size = default, Position = at, Scale = new(tall / WORDS) }.Write(words, WORDS, colour, Align.MiddleCentre, bold: true);

    private void Dim(float alpha) { MatchLights.Alpha(score, alpha); MatchLights.Alpha(overs, alpha); }

    private void Change()
    {
        score.Text = scoreAfter;
        if (overs != null) overs.Text = oversAfter;
    }

    private IEnumerator Blink() => Blink(SixLandings.BOARD_BLINKS, SixLandings.BOARD_BLINK, beat =>
    {
        if (beat == 2 * SixLandings.BOARD_BLINKS - 1) Change();
        Dim(beat % 2 == 0 ? DIM : 1);
    });

    public override IEnumerator Play()
    {
        Clang(hit, Color.White);
        // From a video screen the ball drops behind its frame.
        Run(FallAway(BOARD_FALL, 0, video ? t => 1 - MathF.Max(0, (t - .6f) / .4f) : null));
        yield return Blink();
        yield return Wait.Seconds(SixLandings.BOARD_REST);
    }

    public override void Still()
    {
        Change();
        Put(Vector2.Lerp(hit, gone, .3f));
    }
}

/// <summary>One lamp goes dark, its neighbour flickers, glass falls.</summary>
internal sealed class FloodlightShow : FrontShow
{
    private static readonly Color RIM = Color.Hex("#7B849C"), GLASS = Color.Hex("#FFF7D6");
    private const float SIZE = 1.08f, SHED = 5, BACK = 1.5f;
    private const int SHARDS = 6;

    private readonly Node lampOut, lampBeside;
    private readonly List<(Image Image, float Across, float Fall, float Spin)> shards = [];

    public FloodlightShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        int index = SixLandings.LIGHT_LAMPS[Math.Abs(plan.number % SixLandings.LIGHT_LAMPS.Length)];
        hit = Mark(tile.lamps[index]);
        if (frame.IsNight)
            foreach (var lamp in tile.lamps) Burn(Mark(lamp), MathF.Min(tile.lamp.X, tile.lamp.Y) * per);
        lampOut = Dead(index);
        // Lamps hang in banks of two rows of three.
        lampBeside = Dead(index % 6 is 0 or 3 or 4 ? index + 1 : index - 1);
        gone = new(hit.X + per * side * BACK, Below);
        var random = new SeededRandom(unchecked(plan.number * 173 + 11));
        for (int i = 0; i < SHARDS; i++)
        {
            var image = CloseUpFrame.Block("glass", over, GLASS.WithAlpha(0), new(per * .45f, per * .7f));
            float across = per * ((float)random.NextDouble() - .5f) * 3.2f, fall = per * ((float)random.NextDouble() * .4f + .6f) * SHED;
            shards.Add((image, across, fall, (float)random.NextDouble() * 360));
        }
    }

    private void Burn(Vector2 at, float across)
    {
        CloseUpFrame.Dot("halo", marks, GLASS.WithAlpha(.22f), new(across * 1.5f)).Node.Position = at;
        CloseUpFrame.Dot("lamp", marks, GLASS, new(across * .84f)).Node.Position = at;
    }

    private Node Dead(int index)
    {
        var size = tile.lamp * (per * SIZE);
        var rim = CloseUpFrame.Block("lamp_out", marks, RIM, size + new Vector2(.6f)).Node;
        CloseUpFrame.Block("glass", rim, tile.panel, Vector2.Max(size - new Vector2(.6f), default));
        (rim.Position, rim.On) = (Mark(tile.lamps[index]), false);
        return rim;
    }

    private void Shed(float t)
    {
        foreach (var (image, across, fall, spin) in shards)
        {
            (image.Node.Position, image.Node.Turn) = (new(hit.X + across * t, hit.Y - fall * t * t), t * 300 + spin);
            MatchLights.Alpha(image, t == 0 ? 0 : t < .6f ? 1 : 1 - (t - .6f) / .4f);
        }
    }

    private IEnumerator Flicker()
    {
        yield return Blink(SixLandings.LIGHT_BLINKS, SixLandings.LIGHT_BLINK, beat => lampBeside.On = beat % 2 == 0);
        lampBeside.On = false;
    }

    private IEnumerator Away()
    {
        yield return FallAway(SixLandings.LIGHT_FALL, 1.2f);
        HideBall();
    }

    public override IEnumerator Play()
    {
        Clang(hit, Color.White);
        lampOut.On = true;
        var flicker = Run(Flicker());
        var away = Run(Away());
        yield return Tween(SixLandings.LIGHT_SHARD, Shed);
        yield return away;
        yield return flicker;
    }

    public override void Still()
    {
        lampOut.On = true;
        Shed(.45f);
        Put(Vector2.Lerp(hit, gone, .3f), 1.25f);
    }
}

/// <summary>Plates, cups, sandwiches and apples fly; the ball hops on over the grass.</summary>
internal sealed class PicnicShow : FrontShow
{
    private static readonly Color CUP = Color.Hex("#E2483D"), SANDWICH = Color.Hex("#F4D58A"), APPLE = Color.Hex("#7CC043");
    private const float FRONT = 1.5f, NEAR = .6f, THROW = 2.2f, HIGH = 1.6f;
    private const int PIECES = 6;

    private readonly List<(Node Node, FadeGroup Fade, Vector2 To, float High, float Spin)> things = [];

    public PicnicShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        hit = Mark(tile.rug) - new Vector2(0, per * FRONT * NEAR);
        var random = new SeededRandom(unchecked(plan.number * 211 + 5));
        float Next() => (float)random.NextDouble();
        for (int i = 0; i < PIECES; i++)
        {
            var (node, fade) = (i % 4) switch
            {
                0 => Thing("plate", true, Color.White, new(per * .68f, per * .4f)),
                1 => Thing("cup", false, CUP, new(per * .28f, per * .4f)),
                2 => Thing("sandwich", false, SANDWICH, new(per * .56f, per * .36f)),
                _ => Thing("apple", true, APPLE, new(per * .38f)),
            };
            float x = hit.X + (i % 2 == 0 ? -1 : 1) * per * THROW * (Next() * .65f + .35f), y = hit.Y - per * NEAR * (Next() - .35f) * 1.4f;
            things.Add((node, fade, new(x, y), per * (Next() * .45f + .55f) * HIGH, (Next() - .5f) * 500));
        }
    }

    private void Fly(float t)
    {
        foreach (var (node, fade, to, high, spin) in things)
        {
            node.Position = Vector2.Lerp(hit, to, t) + new Vector2(0, (1 - t) * high * 4 * t);
            (node.Turn, fade.Opacity) = (spin * t, t == 0 ? 0 : 1);
        }
    }

    public override IEnumerator Play()
    {
        Clang(hit, Color.White);
        var flying = Run(Tween(SixLandings.PICNIC_PIECE, Fly));
        var at = hit;
        foreach (var hop in SixLandings.PICNIC_BOUNCES)
        {
            Vector2 from = at, to = at + new Vector2(per * side * hop[0], -per * NEAR * hop[1]);
            yield return Tween(hop[3], t =>
            {
                var floor = Vector2.Lerp(from, to, t);
                Put(floor + new Vector2(0, (1 - t) * per * hop[2] * 4 * t), floor: floor);
            });
            at = to;
        }
        yield return flying;
    }

    public override void Still()
    {
        Fly(1);
        var at = hit + new Vector2(per * side * SixLandings.PICNIC_BOUNCES.Sum(hop => hop[0]), -per * NEAR * SixLandings.PICNIC_BOUNCES.Sum(hop => hop[1]));
        Put(at, floor: at);
    }
}

/// <summary>A fan holds the ball up, and the crowd around him jumps.</summary>
internal sealed class CrowdShow : FrontShow
{
    private const float HELD = 2.4f, LINE = .9f, POP = .3f, UP = .21f, DOWN = .15f, REST = .25f, HELD_ALPHA = .55f, CAUGHT_AT = .29f;
    private const int JUMPS = 3;

    private readonly FieldArc ring;
    private TextureView catcher = null!, block = null!;

    public CrowdShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        hit = Mark(tile.hand);
        ring = new Node("held", marks) { Size = default, Position = hit, On = false }.Add(new FieldArc { Color = Color.White.WithAlpha(HELD_ALPHA) });
        ring.Set(far * (HELD - LINE / 2), far * (HELD + LINE / 2), 0, 360);
    }

    protected override void MakeBehind()
    {
        (catcher, block) = (Pose("catch"), Pose("up"));

        TextureView Pose(string pose)
        {
            var shown = frame.Picture("close_up_" + pose, FieldSixLanding.TilePath(tile.id) + "-" + pose, tile.masks, tile.units * z);
            shown.Node.On = false;
            return shown;
        }
    }

    protected override void Dropping(float t) { if (t * SixLandings.DROP >= CAUGHT_AT) catcher.Node.On = true; }

    private void Pop(float t)
    {
        ring.Node.On = true;
        ring.Node.Scale = new(t < .6f ? .4f + .75f * t / .6f : 1.15f - .15f * MathF.Min((t - .6f) / .4f, 1));
        MatchLights.Alpha(ring, HELD_ALPHA * MathF.Min(t / .6f, 1));
    }

    public override IEnumerator Play()
    {
        catcher.Node.On = true;
        Put(hit);
        Run(Tween(POP, Pop));
        for (int i = 0; i < JUMPS; i++)
        {
            block.Node.On = true;
            yield return Wait.Seconds(UP);
            block.Node.On = false;
            yield return Wait.Seconds(DOWN);
        }
        yield return Wait.Seconds(REST);
    }

    public override void Still()
    {
        catcher.Node.On = true;
        Put(hit);
        Pop(1);
    }
}

/// <summary>The screen rocks and keeps a scuff; the ball falls down and hops forward.</summary>
internal sealed class SightscreenShow : FrontShow
{
    private static readonly Color SCUFF = Color.Bytes(141, 133, 118, 179);
    private const float ACROSS = .2f, DOWN = .55f, MARK = .6f, SQUASH = .14f, FRONT = 1.5f, AHEAD = 10, NEARER = .12f;

    private readonly Image scuff;
    private readonly int turn;
    private readonly float near;
    private readonly Vector2 screenFoot;
    private Node rocker = null!;

    protected override string Bare => "-bare";

    public SightscreenShow(FieldSixLanding owner, FieldSixLanding.Plan plan, CloseUpFrame frame) : base(owner, plan, frame)
    {
        // Balls strike the two halves in turn.
        turn = plan.number % 2 != 0 ? -side : side;
        float o = Math.Clamp(turn * ACROSS + .5f, 0, 1);
        Vector2 high = Vector2.Lerp(Mark(tile.face[3]), Mark(tile.face[2]), o), low = Vector2.Lerp(Mark(tile.face[0]), Mark(tile.face[1]), o);
        hit = Vector2.Lerp(high, low, DOWN);
        scuff = CloseUpFrame.Dot("mark", rocker, SCUFF, new(far * 2 * MARK));
        (scuff.Node.Position, scuff.Node.On) = (hit - rocker.Position, false);
        near = (rocker.Position.Y - Mark(tile.front).Y) / AHEAD;
        screenFoot = new(hit.X, rocker.Position.Y - near * FRONT);
    }

    protected override void MakeBehind()
    {
        var foot = (Mark(tile.feet[0]) + Mark(tile.feet[1])) / 2;
        rocker = new Node("screen", frame.Window) { Size = default, Position = foot };
        var screen = frame.Picture("close_up_screen", FieldSixLanding.TilePath(tile.id) + "-" + tile.cutout, false, tile.units * z);
        screen.Node.SetParent(rocker, keepPlace: false);
        screen.Node.Position = -foot;
    }

    private void Rock(float seconds) => rocker.Scale = new(1, 1 - SQUASH * SixLandings.ScreenSwing(seconds));

    public override IEnumerator Play()
    {
        Clang(hit, CLANG_DARK);
        scuff.Node.On = true;
        var rocking = Run(Tween(SixLandings.SCREEN_ROCK, t => Rock(SixLandings.SCREEN_ROCK * t)));
        yield return Tween(SixLandings.SCREEN_FALL, t => Put(Vector2.Lerp(hit, screenFoot, t * t), 1 + NEARER * t * t, floor: screenFoot));
        var at = screenFoot;
        foreach (var hop in SixLandings.SCREEN_BOUNCES)
        {
            Vector2 from = at, to = at + new Vector2(per * turn * hop[0], -near * hop[1]);
            yield return Tween(hop[3], t =>
            {
                var floor = Vector2.Lerp(from, to, t);
                Put(floor + new Vector2(0, (1 - t) * per * hop[2] * 4 * t), 1 + NEARER, floor: floor);
            });
            at = to;
        }
        yield return rocking;
        yield return Wait.Seconds(SixLandings.SCREEN_REST);
    }

    public override void Still()
    {
        scuff.Node.On = true;
        Rock(SixLandings.SCREEN_PERIOD / 4);
        var rest = screenFoot + new Vector2(per * turn * SixLandings.SCREEN_BOUNCES.Sum(hop => hop[0]), -near * SixLandings.SCREEN_BOUNCES.Sum(hop => hop[1]));
        Put(rest, 1 + NEARER, floor: rest);
    }
}
