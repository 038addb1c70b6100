/*
 * Runs one bird as a state machine driven by the clock. Arrive starts the flight in, Move advances
 * whatever is going on, and TakeOff starts the flight off, which ends in Hide. Between the flights
 * the bird rests in Down until nextHop, when Begin draws a small move; each of these ends in
 * Settle, which returns it to Down and sets the next wait. The moves use the flock's dice, its
 * list of birds and its spacing, so birds keep clear of each other. Paint turns the resulting
 * numbers into nodes.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldGulls
{
    /// <summary>
    /// The order matters: grounded tests the range from Down to Turning, so a new ground state
    /// belongs between those two.
    /// </summary>
    public enum State { Off, Arriving, Down, Hopping, Waddling, Pecking, Turning, Leaving }

    private static readonly Vector2 SHADOW_SIZE = new(5.75f, 3.1f), SHADOW_OFF = new(.875f, -1.125f);
    private const float SHADOW_ALPHA = .32f;

    /// <summary>One bird: it flies in, goes about on the grass in small moves, and flies off.</summary>
    public sealed class Bird
    {
        private readonly Node root, body;
        private readonly Image shadow, folded, open;
        /// <summary>
        /// Both flights start at from. home is the landing place, and it stays the centre of the
        /// patch that hops and waddles keep to.
        /// </summary>
        private Vector2 from, home, hopFrom, hopTo;
        /// <summary>
        /// t0 is when the current move starts, and may lie ahead; nextHop is when a resting bird
        /// may begin another.
        /// </summary>
        private double t0, nextHop;
        private float h, h0, alpha, spread, facing, land, seconds, way, nudge, dip, wobble, turnFrom, turnTo, flap = 1;
        private int steps, pecks;
        private bool calm, pigeon;

        public State state { get; private set; }
        public Vector2 at { get; private set; }

        /// <summary>A number that stays with the bird.</summary>
        public double dice { get; private set; }
        public bool grounded => state is >= State.Down and <= State.Turning;
        /// <summary>
        /// Unlike grounded, this also counts a bird that is still flying in.
        /// </summary>
        public bool stays => state is not (State.Off or State.Leaving);
        public Vector2 world => root.WorldPoint(default);

        internal Bird(Node layer)
        {
            root = new Node("gull", layer) { Size = default, Position = default };
            shadow = new Node("shadow", root) { Size = SHADOW_SIZE, Position = SHADOW_OFF }.Add(new Image { Sprite = Sprite.Disc, Color = SHADOW, TakesTaps = false });
            body = new Node("body", root) { Size = default, Position = default };
            folded = Figure("folded", body, GullFolded, Color.White);
            open = Figure("open", body, GullOpen, Color.White);
            root.On = false;
        }

        public void Hide() => (state, root.On) = (State.Off, false);

        /// <summary>
        /// The angle way, in radians, points from home to where the bird comes from, so it faces
        /// the other way: with way 0 it starts to the right and faces 180 degrees. The parameter at
        /// is the start time and hides the property of that name.
        /// </summary>
        internal void Arrive(Gulls.Landing landing, bool pigeon, double way, double at, float seconds)
        {
            (this.pigeon, dice, land, home) = (pigeon, landing.dice, landing.facing, landing.at);
            flap = pigeon ? Gulls.PIGEON_FLAP : 1;
            // The plumage follows from the bird's own number, so asking again with the same number
            // gives the same look.
            int plumage = Gulls.PlumageFor(dice);
            wear(folded, pigeon ? PigeonFolded(plumage) : GullFolded, 1);
            wear(open, pigeon ? PigeonOpen(plumage) : GullOpen, 1);
            from = home + Gulls.ARRIVE_FROM * new Vector2((float)Math.Cos(way), (float)Math.Sin(way));
            (this.at, t0, this.seconds, state) = (from, at, seconds, State.Arriving);
            (h, alpha, spread, facing) = (Gulls.ARRIVE_HEIGHT, 0, 1, (float)(way * 180 / Math.PI) + 180);
            (nudge, dip, wobble) = (0, 0, 0);
            root.On = true;
            Paint();
        }

        /// <summary>
        /// Here way is the direction of flight itself. Place and height are taken as they are, so a
        /// bird caught in the middle of a hop leaves from there without a jump. It counts as
        /// Leaving at once, even if when is still to come.
        /// </summary>
        internal void TakeOff(double when, float way, float seconds, bool calm)
        {
            (state, from, t0, this.way, this.seconds, this.calm, h0) = (State.Leaving, at, when, way, seconds, calm, h);
            (dip, wobble, nudge, facing) = (0, 0, 0, way * 180 / MathF.PI);
        }

        internal void Move(double now, FieldGulls flock)
        {
            // A resting bird looks the same from one call to the next, so it is not painted;
            // Settle's values were painted by the call that ended the last move.
            if (state == State.Down) { if (now >= nextHop) Begin(now, flock); return; }
            // A flight given a later start waits here, which lets birds set off one after another.
            if (now < t0) return;
            float passed = (float)(now - t0);
            switch (state)
            {
                case State.Arriving: FlyIn(Share(passed, seconds), now); break;
                case State.Leaving: if (Share(passed, seconds) is < 1 and var t) FlyOff(t); else { Hide(); return; } break;
                case State.Hopping: Hop(Share(passed, Gulls.HOP_SECONDS), now, flock); break;
                case State.Waddling: Waddle(Share(passed, steps * Gulls.WADDLE_STEP_SECONDS), now, flock); break;
                case State.Pecking: Peck(Share(passed, pecks * Gulls.PECK_SECONDS), now, flock); break;
                case State.Turning:
                    float a = Share(passed, Gulls.TURN_SECONDS);
                    // The turn starts fast and slows down: at half the time three quarters of it
                    // are done.
                    facing = turnFrom + (turnTo - turnFrom) * (1 - (1 - a) * (1 - a));
                    if (a >= 1) Settle(now, flock);
                    break;
            }
            Paint();
        }

        /// <summary>
        /// The share stops at 1, so a late call still lands exactly on the end of a move. whole
        /// must be above zero, as 0 / 0 would give NaN, which no test for the end would catch.
        /// </summary>
        private static float Share(float passed, float whole) => Math.Clamp(passed / whole, 0, 1);

        private void FlyIn(float a, double now)
        {
            at = Vector2.Lerp(from, home, 1 - (1 - a) * (1 - a));
            h = MathF.Pow(1 - a, 1.6f) * Gulls.ARRIVE_HEIGHT;
            alpha = MathF.Min(1, 6 * a);
            // The wings beat between .75 and 1 until a = .85 and then fold evenly, being half open
            // at a = .925.
            spread = a < .85f ? MathF.Abs(MathF.Sin(14 * a * flap)) * .25f + .75f : MathF.Max(0, 1 - (a - .85f) / .15f);
            // The bird's own number staggers the first moves: a dice of .5 waits .8 + 1.2 = 2
            // seconds.
            if (a >= 1) (h, spread, facing, state, nextHop) = (0, 0, land, State.Down, now + .8 + dice * 2.4);
        }

        private void FlyOff(float t)
        {
            // A power above 1 gives a slow start. At half the time a calm bird has covered about
            // .41 of the way, any other about .31.
            at = from + MathF.Pow(t, calm ? 1.3f : 1.7f) * Gulls.LEAVE_FAR * new Vector2(MathF.Cos(way), MathF.Sin(way));
            alpha = MathF.Min(1, (1 - t) * 4);
            // The climb is quickest at first, with half of it done at t = .25. The fade above
            // starts only at t = .75.
            h = h0 + MathF.Sqrt(t) * (Gulls.LEAVE_HEIGHT - h0);
            spread = MathF.Abs(MathF.Sin((calm ? 16 : 26) * t * flap)) * .65f + .35f;
        }

        // ---- on the grass ---------------------------------------------------------------------------

        private void Begin(double now, FieldGulls flock)
        {
            // One roll picks the kind of move. Hops and waddles can be refused by Go, and then the
            // bird stays in Down with a new nextHop.
            double roll = flock.dice.Next();
            var kind = pigeon ? Gulls.PigeonKind(roll) : Gulls.GroundKind(roll);
            if (kind == Gulls.Ground.Hop) { BeginHop(now, flock); return; }
            if (kind == Gulls.Ground.Waddle && !BeginWaddle(now, flock)) return;
            // The + 1 lets the top number come up too: a roll just below 1 gives PECK_MAX.
            if (kind == Gulls.Ground.Peck) (state, pecks) = (State.Pecking, Gulls.PECK_MIN + (int)(flock.dice.Next() * (Gulls.PECK_MAX - Gulls.PECK_MIN + 1)));
            if (kind == Gulls.Ground.Turn)
            {
                float by = flock.dice.Between(Gulls.TURN_MIN, Gulls.TURN_MAX);
                (state, turnFrom, turnTo) = (State.Turning, facing, flock.dice.Next() < .5 ? facing - by : facing + by);
            }
            t0 = now;
            flock.turnsTaken[(int)kind]++;
        }

        private void BeginHop(double now, FieldGulls flock)
        {
            // Counted here because Begin returns before its own count when the kind is a hop.
            flock.turnsTaken[(int)Gulls.Ground.Hop]++;
            double angle = flock.dice.Next() * 2 * Math.PI;
            var to = at + flock.dice.Between(Gulls.HOP_FAR_MIN, Gulls.HOP_FAR_MAX) * new Vector2((float)Math.Cos(angle), (float)Math.Sin(angle));
            // A hop that would leave the patch goes halfway back to home instead.
            if (Vector2.Distance(to, home) > Gulls.PATCH) to = (at + home) / 2;
            if (Go(to, now, flock)) state = State.Hopping;
        }

        private bool BeginWaddle(double now, FieldGulls flock)
        {
            double count = flock.dice.Next(), veer = flock.dice.Next();
            float step = flock.dice.Between(Gulls.WADDLE_STEP_MIN, Gulls.WADDLE_STEP_MAX);
            steps = Gulls.WADDLE_STEPS_MIN + (int)(count * (Gulls.WADDLE_STEPS_MAX - Gulls.WADDLE_STEPS_MIN + 1));
            var to = at + step * steps * Bearing.At(facing + (2 * veer - 1) * Gulls.WADDLE_VEER);
            float back = Vector2.Distance(at, home);
            // A waddle that would leave the patch heads for home and stops there at the latest: 6
            // units of steps with home 4 away ends on home, with home 12 away halfway. The test
            // for 0 avoids a division by zero.
            if (Vector2.Distance(to, home) > Gulls.PATCH) to = back == 0 ? home : at + (home - at) * (MathF.Min(step * steps, back) / back);
            if (!Go(to, now, flock)) return false;
            state = State.Waddling;
            return true;
        }

        /// <summary>Sets off, unless another bird stands there.</summary>
        private bool Go(Vector2 to, double now, FieldGulls flock)
        {
            foreach (var other in flock.birds)
            {
                // Other birds count by where they are now, not where they are heading. A refusal
                // leaves the state alone and tries again in half a second.
                if (other == this || other.state == State.Off || Vector2.Distance(other.at, to) >= .7f * flock.space) continue;
                nextHop = now + .5;
                return false;
            }
            (hopFrom, hopTo, t0, facing) = (at, to, now, (float)Bearing.Of(to - at));
            return true;
        }

        private void Settle(double now, FieldGulls flock)
        {
            (h, spread, dip, wobble, nudge, state) = (0, 0, 0, 0, 0, State.Down);
            nextHop = now + (pigeon ? flock.dice.Between(Gulls.PIGEON_EVERY_MIN, Gulls.PIGEON_EVERY_MAX) : flock.dice.Between(Gulls.HOP_EVERY_MIN, Gulls.HOP_EVERY_MAX));
        }

        private void Hop(float c, double now, FieldGulls flock)
        {
            at = Vector2.Lerp(hopFrom, hopTo, c);
            float k = MathF.Sin(c * MathF.PI);
            (h, spread) = (Gulls.HOP_LIFT * k, .8f * k);
            if (c >= 1) Settle(now, flock);
        }

        private void Waddle(float a, double now, FieldGulls flock)
        {
            at = Vector2.Lerp(hopFrom, hopTo, a);
            // At a = 1 the product equals steps, so Min keeps the index on the last step. With 4
            // steps, a = .375 gives 1.5: the middle of step 1, where sway and bob peak. Odd and
            // even steps lean to opposite sides.
            int step = Math.Min(steps - 1, (int)(a * steps));
            float w = MathF.Sin((a * steps - step) * MathF.PI);
            (wobble, h) = (w * (step % 2 == 1 ? Gulls.WADDLE_SWAY : -Gulls.WADDLE_SWAY), w * Gulls.WADDLE_BOB);
            if (a >= 1) Settle(now, flock);
        }

        private void Peck(float c, double now, FieldGulls flock)
        {
            // Split into single pecks as in Waddle: with 2 pecks, c = .25 is the lowest point of
            // the first.
            float w = MathF.Sin((c * pecks - Math.Min(pecks - 1, (int)(c * pecks))) * MathF.PI);
            (nudge, dip) = (Gulls.PECK_REACH * K * w, Gulls.PECK_DIP * w);
            if (c >= 1) Settle(now, flock);
        }

        private void Paint()
        {
            // The shadow uses the clamped height, so it never shrinks below .55, while the body
            // may go on growing up to 1.3 times LEAVE_HEIGHT.
            float high = h / Gulls.LEAVE_HEIGHT, r = Math.Clamp(high, 0, 1);
            root.Position = at;
            shadow.Node.Scale = new(1 - .45f * r);
            MatchLights.Alpha(shadow, (1 - .6f * r) * SHADOW_ALPHA * alpha);
            body.Position = new Vector2(0, h) + nudge * Bearing.At(facing);
            // The dip makes the body smaller, which from above reads as the bird bending down.
            body.Scale = new((1 + .5f * MathF.Min(high, 1.3f)) * (1 - dip));
            body.Turn = facing + wobble;
            (folded.Node.On, open.Node.On) = (spread <= 0, spread > 0);
            // The open wings keep at least .3 of their width, so a beat doesn't flatten them to a
            // line.
            open.Node.Scale = new(1, spread * .7f + .3f);
            MatchLights.Alpha(folded, alpha);
            MatchLights.Alpha(open, alpha);
        }
    }
}
