/*
 * Moves the batting side's score in the header from the old figures to the new after a ball.
 * PaintOrMove compares the new side with the figures last shown, then either paints at once or
 * starts a Motion, which Step drives with game time until it finishes. The Motion rewrites the
 * header's middle lines and lays copies of the score line over them: the moving part is clear in
 * the line and visible in the copy. One Motion runs at a time, and Finish clears the motion field
 * and paints the latest side.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>After a ball the runs count up, a six swells, and a wicket drops into place in red.</summary>
public sealed partial class MatchHeaderClubs
{
    private Motion? motion;

    /// <summary>The score is still counting or a wicket still falling.</summary>
    public bool isMoving => motion != null;

    protected override void Step() => motion?.Run((float)StageClock.GameDelta);

    private void PaintOrMove(Side side, Inning? current, Ball? ball, float tickSeconds)
    {
        if (current == null)
        {
            // Finish paints the side the motion held, so it has to come before the new side is
            // painted.
            motion?.Finish();
            Paint(side);
            return;
        }
        bool same = current == shownInnings && side.reversed == shownReversed;
        // Read before the fields are overwritten below; the motion starts from these figures.
        int fromRuns = shownRuns, fromWickets = shownWickets;
        // A repaint with an unchanged score lets a running motion go on with the newer side
        // instead of cutting it short.
        if (motion != null && same && side.runs == fromRuns && side.wickets == fromWickets)
        {
            motion.Update(side);
            return;
        }
        motion?.Finish();
        // Movement needs a ball, a pace, the same innings in the same notation, and a score that
        // rose without either figure falling. From 45/2, 49/2 and 45/3 move; 45/2 again or a
        // corrected 44/2 is painted at once.
        bool moves = ball != null && tickSeconds > 0 && same && fromRuns >= 0 && side.runs >= fromRuns && side.wickets >= fromWickets
            && (side.runs > fromRuns || side.wickets > fromWickets);
        (shownInnings, shownRuns, shownWickets, shownReversed) = (current, side.runs, side.wickets, side.reversed);
        Paint(side);
        if (!moves) return;
        motion = new(this, side, fromRuns, fromWickets, MatchHeaderScore.IsSix(ball), tickSeconds);
        // Paint has just written the final score. Running for zero seconds puts the old count back
        // in the same call.
        motion.Run(0);
    }

    /// <summary>
    /// The count comes first and a six swells after it, while a wicket drops from time zero beside
    /// the count.
    /// </summary>
    private sealed class Motion
    {
        private readonly MatchHeaderClubs header;
        private readonly int fromRuns;
        private readonly float step, counted, bump, end;
        private readonly bool six, dropping;

        /// <summary>The part of the line that moves, drawn over the line that keeps its place.</summary>
        private readonly Label? bumped, drop;
        private readonly FadeGroup? dropFade;
        private Side side;
        private float time;
        /// <summary>
        /// Counts start at zero or more, so -1 makes the first Run write the second line of a
        /// chase.
        /// </summary>
        private int lastCount = -1;

        public Motion(MatchHeaderClubs header, Side side, int fromRuns, int fromWickets, bool isSix, float tickSeconds)
        {
            (this.header, this.side, this.fromRuns) = (header, side, fromRuns);
            int scored = side.runs - fromRuns;
            // For a six at a tick of 0.2 s the budget is 0.45 s: each step takes 0.45 × 0.6 / 6 =
            // 0.045 s, the count 0.27 s, and the swell gets the remaining 0.18 s. At a tick of 1 s
            // the caps apply instead: 0.09 s a step and 0.25 s of swell.
            step = MatchHeaderScore.StepSeconds(scored, tickSeconds);
            counted = step * Math.Max(0, scored);
            bump = Math.Clamp(MatchHeaderScore.Budget(tickSeconds) - counted, MatchHeaderScore.LeastBump, MatchHeaderScore.Bump);
            six = isSix && scored > 0;
            dropping = side.wickets > fromWickets;
            end = counted + (six ? bump : 0);
            if (dropping)
            {
                // A wicket takes 0.35 + 0.9 + 0.3 = 1.55 s whatever the pace.
                end = MathF.Max(end, MatchHeaderScore.Drop + MatchHeaderScore.Red + MatchHeaderScore.Fade);
                drop = Copy("wickets_drop");
                dropFade = drop.Node.Add<FadeGroup>();
            }
            if (six) bumped = Copy("runs_bump");
        }

        private Label Copy(string name)
        {
            var line = header.middle.line1;
            // Same size, alignment and area as the line beneath, so the full text with its other
            // parts clear puts the visible part exactly over its place.
            return new Node(name, line.Node).Fill().Add(new Label { Size = line.Size, Align = line.Align, Wrap = false, Markup = true, TakesTaps = false });
        }

        /// <summary>The score is the same; the rest of the line follows at the end.</summary>
        public void Update(Side newer) => side = newer;

        public void Run(float seconds)
        {
            time += seconds;
            // Finish destroys the copies, so nothing below may touch them afterwards.
            if (time >= end) { Finish(); return; }
            int count = MatchHeaderScore.CountAt(fromRuns, side.runs, time, step);
            bool bumping = six && time >= counted && time < counted + bump;
            bool falling = dropping && time < MatchHeaderScore.Drop + MatchHeaderScore.Red + MatchHeaderScore.Fade;
            header.middle.line1.Text = Line(count, bumping ? MatchHeaderScore.Clear : null, falling ? MatchHeaderScore.Clear : null, null);
            if (count != lastCount)
            {
                lastCount = count;
                // The side holds what is needed after the ball, so the runs not yet counted are
                // added back. With 20 to win after a four from 45 to 49, the line says 24 at 45
                // and 20 at 49.
                if (side.need) header.middle.line2.Text = LiveMatchLines.chaseLine(side.runsToWin + side.runs - count, side.ballsLeft);
            }
            if (bumped != null) Swell(bumped, bumping, count);
            if (drop != null) Fall(drop, falling, count);
        }

        public void Finish()
        {
            bumped?.Node.Destroy();
            drop?.Node.Destroy();
            header.motion = null;
            header.Paint(side);
        }

        private string Line(int count, string? runs, string? wickets, string? rest) =>
            MatchHeaderScore.Line(count, side.wickets, side.reversed, side.overs, QuietHex, runs, wickets, rest);

        private void Swell(Label copy, bool shown, int count)
        {
            copy.Node.On = shown;
            if (!shown) return;
            copy.Text = Line(count, null, MatchHeaderScore.Clear, MatchHeaderScore.Clear);
            // Reversed, the wickets and slash stand before the runs, so their width shifts the
            // centre of the swell.
            float before = side.reversed ? Typesetter.Width($"{side.wickets}/", copy.Size, copy.Bold) : 0;
            float middle = before + Typesetter.Width(count.ToString(), copy.Size, copy.Bold) / 2;
            // The pivot is a share of the line's width, which makes the runs grow about their own
            // middle; the minimum of 1 avoids dividing by zero.
            copy.Node.Pivot = new(middle / MathF.Max(1, header.middle.line1.Node.Width), .5f);
            float p = (time - counted) / bump, more = MatchHeaderScore.BumpScale - 1;
            // Grows to 1.18 over the first 0.4 of the swell and shrinks back to 1 over the rest:
            // 1.09 at p = 0.2 and again at p = 0.7.
            copy.Node.Scale = new(p < .4f ? 1 + more * MathF.Min(1, p / .4f) : 1 + more - more * MathF.Min(1, (p - .4f) / .6f));
        }

        private void Fall(Label copy, bool shown, int count)
        {
            copy.Node.On = shown;
            if (!shown) return;
            // Negative until the drop and the red time are over at 1.25 s, then rising to 1 at
            // 1.55 s; at 1.4 s the digit is halfway to white.
            float white = (time - MatchHeaderScore.Drop - MatchHeaderScore.Red) / MatchHeaderScore.Fade, q = MathF.Min(1, time / MatchHeaderScore.Drop);
            // The card flashes red for a wicket: on that, a red digit can't be read.
            Color fresh = header.card.Color == header.rest ? VornColor.TEXT_BAD : Color.White;
            copy.Text = Line(count, MatchHeaderScore.Clear, Color.Lerp(fresh, Color.White, white).ToHexRGBA(), MatchHeaderScore.Clear);
            // Starts 14 above its place and ends on it; the easing overshoots, so the digit dips a
            // little below before it settles.
            copy.Node.Y = MatchHeaderScore.Rise * (1 - Ease.OutBack(q));
            dropFade!.Opacity = MathF.Min(1, q / .3f);
        }
    }
}
