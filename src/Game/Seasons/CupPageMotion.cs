/*
 * Animates the cup page when it opens or changes round. Play turns the pieces in Parts into a list
 * of timed tracks, chosen by Kind, and returns null when there is nothing to play. Show runs the
 * list for a given moment, handing every track its eased share of time; Step moves the clock on,
 * and at the end runs the endings and returns true. The page must be laid out before Play, because
 * the tracks take its present positions and opacities as their goals.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Brings the cup's page to life: what the page has laid out comes in along one timeline, which can be posed at any moment.</summary>
public sealed class CupPageMotion
{
    /// <summary>The page opens, opens on a fresh draw, or shows another round.</summary>
    public enum Kind { Still, Arrive, Draw, Select }

    /// <summary>What the page hands over. Pieces that it didn't draw are missing.</summary>
    public sealed class Parts
    {
        public Node content = null!;
        public Node? when, versus, title, trophy, word, slab, line, pill, panel;
        public readonly List<Node> home = [], away = [], after = [], head = [], notes = [];
        public readonly List<StopParts> stops = [];
        public readonly List<RowParts> rows = [];

        /// <summary>The user's club won the cup.</summary>
        public bool winners;

        /// <summary>The pill's place in the content, from its upper left corner, y down.</summary>
        public Rect pillAt;
    }

    public sealed class StopParts
    {
        public readonly List<Node> node = [];
        public Node? label;
    }

    public sealed class RowParts
    {
        public required Node row, home, away;
        public required Image fill;
        public readonly List<Node> middle = [];
        public Node? strip;
        public bool yours, upset;
    }

    /// <summary>
    /// One change: it starts at a time, lasts for a time, and step receives the eased progress,
    /// where 0 is the starting pose and 1 the finished one.
    /// </summary>
    private readonly record struct Track(float at, float time, EaseCurve ease, Action<float> step);

    // Seconds, and how far things come from.
    private const float CardAt = .05f, Slide = .3f, By = 16, RoadAt = .15f, RoadFor = .45f, StopFor = .18f, RowsAt = .5f, Row = .045f, Pair = .14f, Quick = .03f, RiseFor = .22f, RiseBy = 6,
        ResultFor = .3f,
        Glide = .2f, GlintAt = .9f, GlintFor = .9f, TrophyRise = 8, PairBy = 18, StopFrom = .3f, Say = .45f, SayFade = .32f, SayFrom = .9f, SayRise = 8, SayAfter = .3f;

    /// <summary>
    /// The first control point of SayGrow lies above 1, so the bubble grows a little past its full
    /// size and settles back; SayEase has no such overshoot.
    /// </summary>
    private static readonly EaseCurve SayGrow = t => CupDrawMotion.Eased(.34f, 1.4f, .66f, 1, t), SayEase = t => CupDrawMotion.Eased(.33f, 1, .68f, 1, t);

    private readonly List<Track> tracks = [];
    /// <summary>
    /// Run once by Step when the time is up. Show doesn't run them, so posing the last moment isn't
    /// enough: the motion must be stepped to its end.
    /// </summary>
    private readonly List<Action> endings = [];

    private CupPageMotion(Kind kind) => Playing = kind;

    public Kind Playing { get; }
    public float Clock { get; private set; }
    public float Length { get; private set; }

    /// <param name="from">Where the pill of the round shown before stood.</param>
    /// <param name="row">A tie's colour, <paramref name="flash"/> what the user's own flashes in before it is <paramref name="yours"/>.</param>
    public static CupPageMotion? Play(Parts parts, Kind kind, Rect? from, Color row, Color flash, Color yours, Color marker)
    {
        if (kind == Kind.Still || parts.panel == null) return null;
        var motion = new CupPageMotion(kind);
        float start = kind == Kind.Select ? 0 : RowsAt;
        if (kind != Kind.Select)
        {
            motion.Opening(parts);
            motion.Fade(parts.panel, .4f, .2f);
        }
        foreach (var piece in parts.head) motion.Fade(piece, start, .2f);
        foreach (var piece in parts.notes) motion.Fade(piece, start + .08f, .2f);
        // Rows follow one another. After an opening, drawn rows begin at .6, .74 and .88, and
        // shown ones at .58, .625 and .67; on Select they begin at .08, .11 and .14.
        for (int i = 0; i < parts.rows.Count; i++)
            if (kind == Kind.Draw) motion.Drawn(parts.rows[i], start + .1f + Pair * i, row, flash, yours);
            else motion.Shown(parts.rows[i], start + .08f + (kind == Kind.Select ? Quick : Row) * i);
        // On a draw the word waits until the rows have come in: with four of them, .5 + .1 + .56 +
        // .3 = 1.46.
        if (kind == Kind.Select) motion.GlidePill(parts, from, marker);
        else if (parts.word != null) motion.SayWord(parts.word, kind == Kind.Draw ? start + .1f + Pair * parts.rows.Count + SayAfter : .65f);
        if (motion.tracks.Count == 0) return null;
        // Poses the start only now, when the tracks have read the final opacities and positions.
        // Posing earlier would make them take a hidden or shifted state for the finished one.
        motion.Show(0);
        return motion;
    }

    /// <returns>True when it has ended.</returns>
    public bool Step(float seconds)
    {
        Show(Clock + seconds);
        if (Clock < Length) return false;
        foreach (var ending in endings) ending();
        // Cleared so that further calls return true without running them again.
        endings.Clear();
        return true;
    }

    public void Show(float seconds)
    {
        Clock = Math.Clamp(seconds, 0, Length);
        // A track gets 0 before its start and 1 after its end, so a piece stays hidden until its
        // turn. A time of 0 can't be divided by, so such a track jumps from 0 to 1 at its start.
        foreach (var track in tracks) track.step(track.ease(track.time > 0 ? Math.Clamp((Clock - track.at) / track.time, 0, 1) : Clock >= track.at ? 1 : 0));
    }

    // ---- the kinds of track -------------------------------------------------------------------------------------------------

    private void Add(float at, float time, EaseCurve ease, Action<float> step)
    {
        tracks.Add(new(at, time, ease, step));
        Length = MathF.Max(Length, at + time);
    }

    private void Fade(Node? piece, float at, float time)
    {
        if (piece == null) return;
        var group = piece.FindOrAdd<FadeGroup>();
        // The opacity that the page has set is the goal: a piece at .5 fades from 0 to .5, not to
        // 1.
        float full = group.Opacity;
        Add(at, time, CupDrawMotion.CssOut, k => group.Opacity = full * k);
    }

    private void MoveIn(Node piece, Vector2 from, float at, float time)
    {
        var home = piece.Position;
        Add(at, time, CupDrawMotion.OutEase, k => piece.Position = home + from * (1 - k));
    }

    // ---- what moves -----------------------------------------------------------------------------------------------------------

    private void Opening(Parts parts)
    {
        Fade(parts.when, 0, .2f);
        foreach (var piece in parts.home) Come(piece, -By);
        foreach (var piece in parts.away) Come(piece, By);
        Fade(parts.versus, .26f, .2f);
        Fade(parts.title, .26f, .2f);
        if (parts.trophy != null)
        {
            Fade(parts.trophy, CardAt, Slide);
            MoveIn(parts.trophy, new(0, -TrophyRise), CardAt, Slide);
            if (parts.winners) Glint(parts.trophy);
        }
        foreach (var piece in parts.after) Fade(piece, .4f, .2f);
        Fade(parts.slab, .4f, .2f);
        if (parts.line is { } line)
        {
            // Scaling works about the pivot, so moving it to the left end makes the line grow to
            // the right.
            line.MovePivot(new(0, .5f));
            Add(RoadAt, RoadFor, CupDrawMotion.CssBoth, k => line.Scale = new(k, 1));
        }
        for (int i = 0; i < parts.stops.Count; i++)
        {
            // Spreads the stops over the time the line takes, each in the middle of its share:
            // with four, about .206, .319, .431 and .544.
            float at = RoadAt + RoadFor * (i + .5f) / parts.stops.Count;
            foreach (var mark in parts.stops[i].node)
            {
                Fade(mark, at, .144f);
                Add(at, StopFor, CupDrawMotion.OutEase, k => mark.Scale = new(StopFrom + (1 - StopFrom) * k));
            }
            Fade(parts.stops[i].label, at + .05f, .18f);
            // The pill comes in together with the stop whose label has the same parent.
            if (parts.pill != null && parts.pill.Parent == parts.stops[i].label?.Parent) Fade(parts.pill, at + .05f, .18f);
        }

        void Come(Node piece, float by)
        {
            Fade(piece, CardAt, .24f);
            MoveIn(piece, new(by, 0), CardAt, Slide);
        }
    }

    private void Shown(RowParts row, float at)
    {
        const float results = .32f;
        Rise(row.row, at);
        if (row.strip != null) Rise(row.strip, at + .04f);
        // A side that the page drew faint is first shown at full strength and drops when the
        // result comes: with an opacity of .4 it goes from 1 to .4, starting .32 after the row.
        foreach (var side in new[] { row.home, row.away })
            if (side.Get<FadeGroup>() is { Opacity: < 1 } beaten)
            {
                float faint = beaten.Opacity;
                Add(at + results, ResultFor, CupDrawMotion.CssOut, k => beaten.Opacity = 1 + (faint - 1) * k);
            }
        if (row.upset) foreach (var piece in row.middle) Fade(piece, at + results, ResultFor);

        void Rise(Node piece, float when)
        {
            Fade(piece, when, RiseFor);
            MoveIn(piece, new(0, -RiseBy), when, RiseFor);
        }
    }

    private void Drawn(RowParts row, float at, Color plain, Color flash, Color yours)
    {
        Fly(row.home, at, -PairBy);
        Fly(row.away, at + .07f, PairBy);
        foreach (var piece in row.middle) Fade(piece, at + .2f, .15f);
        const float lights = .3f, settles = .45f;
        // Here k is turned back into seconds, which needs the linear ease. With k = .2 it is .15,
        // half of the way through lighting up; with k = .7 it is .525, half of the way through
        // settling.
        if (row.yours)
            Add(at, lights + settles, Ease.Linear, k => row.fill.Color = k * (lights + settles) is var t && t < lights
                ? Color.Lerp(plain, flash, CupDrawMotion.CssOut(t / lights)) : Color.Lerp(flash, yours, CupDrawMotion.CssBoth((t - lights) / settles)));

        void Fly(Node side, float when, float by)
        {
            Fade(side, when, .2f);
            MoveIn(side, new(by, 0), when, .26f);
        }
    }

    /// <summary>A marker slides from the old round's pill to the new one.</summary>
    private void GlidePill(Parts parts, Rect? from, Color colour)
    {
        if (from is not { } old || parts.pill is not { } pill) return;
        var to = parts.pillAt;
        // Starts with the old pill's x and width but already at the new pill's height on the page,
        // so only x and width glide.
        var marker = SuperOverDraw.Fill("Marker", parts.content, colour, old.x, to.y, old.width, to.height).Node;
        if (parts.line != null) marker.MoveAfter(parts.line);
        // The marker stands in for the pill until the ending swaps them.
        pill.On = false;
        Add(0, Glide, CupDrawMotion.OutEase, k => marker.Place(float.Lerp(old.x, to.x, k), to.y, float.Lerp(old.width, to.width, k), to.height));
        endings.Add(() => (marker.On, pill.On) = (false, true));
    }

    private void SayWord(Node bubble, float at)
    {
        bubble.MovePivot(new(0, .5f));
        bubble.FindOrAdd<FadeGroup>().AsOne = true;
        Fade(bubble, at, SayFade);
        // Read after the pivot has moved, as the track below sets positions for that pivot.
        var home = bubble.Position;
        Add(at, Say, SayGrow, k => bubble.Scale = new(SayFrom + (1 - SayFrom) * k));
        Add(at, Say, SayEase, k => bubble.Position = home - new Vector2(0, SayRise * (1 - k)));
    }

    /// <summary>Light runs over a trophy that was won.</summary>
    private void Glint(Node trophy)
    {
        var mask = trophy.Add(new PictureMask { ShowsPicture = true });
        // With a trophy 50 wide, the band is 20 wide and its centre runs from -45 to 45, so it
        // starts and ends beyond the picture's sides.
        float wide = .4f * trophy.Width, travel = trophy.Width / 2 + wide;
        var band = new Node("Glint", trophy) { Size = new(wide, 1.6f * trophy.Height), Turn = -15 };
        band.Add(new CupGlint());
        Add(GlintAt, GlintFor, CupDrawMotion.CssBoth, k => band.Position = new(travel * (2 * k - 1), 0));
        endings.Add(() => band.On = mask.Enabled = false);
    }
}

/// <summary>An upright band of light with soft sides.</summary>
public sealed class CupGlint : ShapeGraphic
{
    protected override void Fill(Sketch sketch, Rect rect)
    {
        var (clear, bright) = (Color.White.WithAlpha(0), Color.White.WithAlpha(.7f));
        // Two halves meet in the middle: the alpha rises from 0 to .7 across the left one and
        // falls back to 0 across the right.
        foreach (var (left, from, to) in new[] { (rect.x, clear, bright), (rect.Centre.X, bright, clear) })
            sketch.Box(new(left, rect.y, rect.width / 2, rect.height), 0, Engine.Fill.Linear(new(left, 0), new(left + rect.width / 2, 0), from, to));
    }
}
