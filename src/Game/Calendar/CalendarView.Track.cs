/*
 * Draws the strip of match dots and runs two timed animations. BuildTrack sizes and places the
 * dots; a tap on one calls ScrollToRow, which starts the scroll and flash that StepFlash carries
 * on. A new result follows the clock landing, started by Show: Turning prepares the rolling text,
 * AddNode keeps the dot, and PoseLanding sets every moving part from the clock alone, so a rebuild
 * halfway can pick up at the same moment.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>All matches of the year as dots between the club's place and the matches played; and how a new result arrives.</summary>
public sealed partial class CalendarView
{
    /// <summary>
    /// A tagged turn lasts .45 * 1.4 = .63 seconds: the row opens during the first 40%, .252, and
    /// the text rolls in the remaining .378.
    /// </summary>
    private const float FlashSeconds = 1.2f, ScrollSeconds = .3f, TurnHold = .5f, TurnSeconds = .45f, TaggedStretch = 1.4f, TaggedOpens = .4f, LandSeconds = .3f, TurnPitch = 18.2f;

    /// <summary>Seconds since the newest result began to arrive; -1 when none does.</summary>
    private float landing = -1;
    private (PenGraphic Dot, Color Colour)? landDot;
    private Turn? turning;
    private (Row Row, float From, float To)? flashing;
    private float flashTime;

    private sealed record Turn(Node Row, Image Card, Label Day, Label Arrow, Node Rolling, bool Tagged)
    {
        /// <summary>
        /// The moment the roll is halfway, written out by hand: .5 + .45 / 2 = .725, and tagged .5
        /// + .252 + .378 / 2 = .941. It has to follow any change to the constants above.
        /// </summary>
        public float LandsAt => Tagged ? .941f : .725f;
    }

    /// <summary>
    /// Gives -1 when no match has a result; BuildSeason tests for that before it uses the index.
    /// </summary>
    private int NewestResult() => season.Nodes.FindLastIndex(node => node.State is CalendarNodeState.Win or CalendarNodeState.Loss or CalendarNodeState.Tie or CalendarNodeState.NoResult);

    private void BuildTrack()
    {
        track = SuperOverDraw.Fill("track", Node, Palette.Sunk, 0, 0, 0, 0).Node.PlaceFromCorner(0, TabsHeight + HeroHeight, wide, TrackHeight);
        float left = MathF.Max(Caption(season.LeftCaption, 2, 14, Color.White, 0, 12, Align.MiddleLeft), Caption(season.LeftSub, 21, 10, Faint, .6f, 12, Align.MiddleLeft)) + 20,
            right = wide - 20 - MathF.Max(Caption(season.RightCaption, 2, 14, Color.White, 0, wide - 92, Align.MiddleRight), Caption("PLAYED", 21, 10, Faint, .6f, wide - 92, Align.MiddleRight));
        // A dot takes 13 and a trophy 18, each with a gap of 4, less the last gap. Ten dots and a
        // trophy make 188, so a room of 150 gives a fit of about .8. Dots are never enlarged, and
        // an empty season, at -4, keeps 1.
        float span = season.Nodes.Sum(node => node.Trophy != null ? 22 : 17) - 4, room = right - left, fit = span > room && span > 0 ? MathF.Max(0, room) / span : 1;
        float x = left + MathF.Max(0, (room - span * fit) / 2);
        int newest = landing >= 0 ? NewestResult() : -1;
        // A dot from the former build went with its node, so it must not be drawn on.
        landDot = null;
        for (int i = 0; i < season.Nodes.Count; i++)
        {
            float across = fit * (season.Nodes[i].Trophy != null ? 18 : 13);
            AddNode(season.Nodes[i], x + across / 2, fit, i == newest);
            x += across + 4 * fit;
        }

        float Caption(string words, float y, int size, Color colour, float spacing, float at, Align align) =>
            MathF.Max(44, Words("caption", track, words, size, align, colour, at, y, 80, size == 14 ? 18 : 10.8f, spacing).TextWidth);
    }

    private void AddNode(CalendarNode node, float x, float fit, bool lands)
    {
        var spot = SuperOverDraw.Place(new("node", track), x - 9, 7.9f, 18, 18);
        spot.Scale = new(fit);
        bool isNext = node.State == CalendarNodeState.Next;
        if (isNext && !ReducedMotion.Enabled) SuperOverDraw.Place(new("pulse", spot), -4.5f, -4.5f, 27, 27).Add(new CalendarPulse());
        if (node.Trophy != null)
            Picture("trophy", spot, Prefabs.loadSprite(node.Trophy), 2, .5f, 14, 17, Color.White.WithAlpha(isNext || node.State == CalendarNodeState.Win ? 1 : .55f));
        else
        {
            var colour = node.State switch
            {
                CalendarNodeState.Win => VornColor.FORM_WIN.color,
                CalendarNodeState.Loss => VornColor.FORM_LOSS,
                CalendarNodeState.NoResult => NoResult,
                CalendarNodeState.Next => Color.White,
                _ => VornColor.FORM_TIE,
            };
            var dot = new Node("dot", spot).Fill().Add(new PenGraphic());
            // The dot starts in its first pose and DrawLanding redraws it from then on. A trophy
            // doesn't get here, so it has no landing of its own.
            if (lands) { landDot = (dot, colour); DrawLanding(0); }
            else dot.Draws = (pen, rect) =>
            {
                if (node.State == CalendarNodeState.Upcoming) { pen.Ring(rect.Centre, 5.5f, 2, RingColour); return; }
                if (isNext) pen.Disc(rect.Centre, 9.5f, Color.White.WithAlpha(.25f));
                pen.Disc(rect.Centre, 6.5f, colour);
            };
        }
        // A node without a row takes no taps. The clear area reaches beyond the spot of 18, which
        // helps with small dots.
        if (node.RowIndex >= 0) Tap(SuperOverDraw.Fill("tap", spot, Color.Clear, -2, -4, 22, 26), () => ScrollToRow(node.RowIndex));
    }

    /// <summary>A ring that grows and fades around the next match.</summary>
    private sealed class CalendarPulse : PenGraphic
    {
        private const float Seconds = 1.6f;

        protected override void Step() => PaintAnew();

        protected override void Draw(Pen pen, Rect rect)
        {
            // q falls from 1 to 0 in 1.6 seconds. Halfway the scale is 1.3, the radius 16.25 and
            // the opacity .25.
            float q = 1 - (float)(MotionClock.Now % Seconds / Seconds), scale = .7f + .8f * (1 - q * q);
            pen.Ring(rect.Centre, 12.5f * scale, 2 * scale, Color.White.WithAlpha(.5f * q));
        }
    }

    // ---- to a row -----------------------------------------------------------------------------------

    public void ScrollToRow(int index)
    {
        if (index < 0 || index >= rows.Count) return;
        // The earlier flash won't be stepped again, so its card gets its resting colour back
        // first.
        if (flashing is { Row: { Card: { } old } before }) old.Color = before.Fill;
        var row = rows[index];
        // The target brings the row's middle to the list's: a top of 600, a height of 55 and a
        // list of 400 give 427.5, held within the list's range.
        list.Stop();
        (flashing, flashTime) = ((row, list.Offset, Math.Clamp(Top(row) + row.Node.Height / 2 - list.Node.Height / 2, 0, list.Range)), 0);
        StepFlash(0);
    }

    private void StepFlash(float passed)
    {
        if (flashing is not var (row, from, to)) return;
        flashTime += passed;
        float t = 1 - Share(flashTime / ScrollSeconds);
        // Adding passed allows one step beyond .3 seconds, where t is 0 and the offset lands
        // exactly on its target. Later steps leave the list to the user while the colour fades on.
        if (flashTime <= ScrollSeconds + passed) list.Offset = from + (to - from) * (1 - t * t);
        if (row.Card != null) row.Card.Color = Color.Lerp(Flash, row.Fill, OutCubic(Share(flashTime / FlashSeconds)));
        if (flashTime >= FlashSeconds) flashing = null;
    }

    // ---- a new result -------------------------------------------------------------------------------

    /// <summary>The played row begins as a match to come, whose line rolls over into the result.</summary>
    private void Turning(Node node, Image card, Label day, Label arrow, CalendarRow row, string where, float left, float y, int typeSize)
    {
        var window = new Node("turn", card.Node).PlaceFromCorner(0, y - 2, CardWide, TurnPitch);
        window.Add<RectClip>();
        var rolling = new Node("rolling", window).PlaceFromCorner(0, 0, CardWide, 2 * TurnPitch);
        // Untagged, the type line lies above the result and both roll up by one pitch. Tagged,
        // Fixture has put the type line on the card, and only the result rolls in from below.
        if (!row.KeepsTypeLine) TypeLine(rolling, row, where, left, 2, typeSize);
        ResultLine(rolling, row, left, row.KeepsTypeLine ? 2 : 2 + TurnPitch);
        turning = new(node, card, day, arrow, rolling, row.KeepsTypeLine);
    }

    private void StepLanding(float passed)
    {
        if (landing < 0) return;
        landing += passed;
        PoseLanding();
    }

    private void PoseLanding()
    {
        if (landing < 0) return;
        float landsAt = turning?.LandsAt ?? .725f;
        if (turning is { } turn)
        {
            float length = turn.Tagged ? TurnSeconds * TaggedStretch : TurnSeconds, since = landing - TurnHold;
            turn.Card.Color = Color.Lerp(CardDim, CardColour, Share(since / length));
            if (turn.Tagged)
            {
                // The row opens from 55 to 71.2 before the text moves, and Restack takes the rows
                // below along.
                turn.Row.Height = FixtureCard + (TaggedCard - FixtureCard) * OutCubic(Share(since / (TaggedOpens * length))) + 6;
                Restack();
                turn.Rolling.Position = new(0, -TurnPitch * (1 - InOutCubic(Share((since - TaggedOpens * length) / ((1 - TaggedOpens) * length)))));
            }
            else turn.Rolling.Position = new(0, TurnPitch * InOutCubic(Share(since / length)));
            turn.Arrow.Color = Chevron.WithAlpha(Share((landing - landsAt + .1125f) / .225f));
            turn.Day.Color = Color.Lerp(Color.White, Faint, Share((landing - landsAt + .1f) / .2f));
        }
        float t = Share((landing - landsAt) / LandSeconds);
        DrawLanding(OutCubic(t));
        // This is 1.025 seconds in, or 1.241 tagged. The turn itself is over at .95 or 1.13, so
        // every part has reached its final pose.
        if (t >= 1) landing = -1;
    }

    private void DrawLanding(float share)
    {
        if (landDot is not var (dot, colour)) return;
        dot.Draws = (pen, rect) =>
        {
            pen.Ring(rect.Centre, 5.5f, 2, RingColour.WithAlpha(1 - share));
            // Shrinks from a radius of 13 to 6.5, that of a plain dot.
            pen.Disc(rect.Centre, 6.5f * (2 - share), colour.WithAlpha(share));
        };
    }
}
