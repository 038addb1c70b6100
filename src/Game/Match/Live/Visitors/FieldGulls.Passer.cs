/*
 * Flies the single bird that crosses the sky, with a shadow on the grass below it. PassNow starts
 * a gull or a kite on a curved path, Tick then calls Passer.Step while it is flying, and Step
 * moves the share u along the path, poses both figures and hides them once u reaches 1. Spook can
 * swap the rest of the path for one that veers away. Both kinds share the ground point at, the
 * height h and the two root nodes, so Start must set up the flight anew for each bird.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The one bird that crosses the whole ground: a gull that beats and glides, or a kite that soars.</summary>
public sealed partial class FieldGulls
{
    /// <summary>Where the kite's tail begins, in units of its shapes.</summary>
    private const float KITE_TAIL_AT = -.85f;

    private Passer? passer;

    public int spooks { get; private set; }
    public bool passing => passer is { flying: true };
    public bool spooked => passer is { flying: true, spooked: true };

    /// <summary>Sends the day's bird over the ground.</summary>
    public bool PassNow(double now)
    {
        if (ReducedMotion.Enabled || passing || passer == null) return false;
        if (kinds.sky == Gulls.Sky.Kite) passer.StartKite(now, dice); else passer.StartGull(now, dice);
        book.passes++;
        // Start has set last to now, so this step moves nothing along the path; it only poses the
        // bird at the beginning, where its alpha is 0.
        passer.Step(now, dice);
        return true;
    }

    private void hidePasser() => passer?.Hide();

    /// <summary>The place in the world of a bird that can be tapped.</summary>
    public bool Overhead(out Vector2 world)
    {
        // Fly gives a calm bird full alpha only between a twelfth and eleven twelfths of the path,
        // so one near its edges can't be tapped, nor one already scared.
        bool there = passer is { flying: true, spooked: false, alpha: >= 1 };
        world = there ? passer!.world : default;
        return there;
    }

    /// <summary>A finger scares it: it veers away and hurries.</summary>
    public bool Spook(Vector2 world, double now)
    {
        if (ReducedMotion.Enabled || !Overhead(out var bird)) return false;
        if (sky.LocalPoint(world) is not { } finger || sky.LocalPoint(bird) is not { } at) return false;
        // Both points are in the sky's frame, where the bird is drawn h above its ground point.
        // Handing over only the difference takes the height out before Passer adds its own at.
        passer!.Spook(finger - at, now);
        spooks++;
        return true;
    }

    private sealed class Kite
    {
        private readonly Node root;
        private readonly Image wingLeft, wingRight, tail, body;

        public Kite(Node parent, bool mono)
        {
            var colour = mono ? SHADOW : Color.White;
            root = new Node("kite", parent) { Size = default, Position = default };
            tail = Figure("tail", root, KiteTail(mono), colour, Gulls.KITE_SIZE);
            tail.Node.Position = new(KITE_TAIL_AT * K * Gulls.KITE_SIZE, 0);
            wingLeft = Figure("wing_left", root, KiteWing(true, mono), colour, Gulls.KITE_SIZE);
            wingRight = Figure("wing_right", root, KiteWing(false, mono), colour, Gulls.KITE_SIZE);
            body = Figure("body", root, KiteBody(mono), colour, Gulls.KITE_SIZE);
        }

        public bool On { set => root.On = value; }

        public void Pose(float facing, Vector2 spans, float tailTurn, float alpha)
        {
            root.Turn = facing;
            (wingLeft.Node.Scale, wingRight.Node.Scale, tail.Node.Turn) = (new(1, spans.X), new(1, spans.Y), tailTurn);
            foreach (var part in (ReadOnlySpan<Image>)[tail, wingLeft, wingRight, body]) MatchLights.Alpha(part, alpha);
        }
    }

    /// <summary>The bird in the sky, above the players, and its shadow on the grass.</summary>
    private sealed class Passer
    {
        private readonly Node shadeRoot, skyRoot, shade, body;
        private readonly Image shadeLeft, shadeRight, shadeBody, wingLeft, wingRight, white;
        private Kite? kiteShade, kiteBird;
        private Vector2[] path = [];
        private Vector2 at;
        private double last, hurryUntil, nextStroke;
        /// <summary>
        /// u is the share of the path flown and beat that of the gull's present beat. stroke is the
        /// share of the kite's stroke, below 0 while it glides.
        /// </summary>
        private float length, u, h, climb, pace, beat, glideLeft, facing, bank, stroke;
        /// <summary>
        /// beats holds the length of a burst while beatsLeft counts it down; hard counts the quick
        /// strokes that a scare still owes.
        /// </summary>
        private int beats, beatsLeft, hard;
        private bool kite;

        public bool flying { get; private set; }
        public bool spooked { get; private set; }
        public float alpha { get; private set; }
        public Vector2 world => skyRoot.WorldPoint(default);

        public Passer(Node layer, Node sky)
        {
            (shadeRoot, shade, shadeLeft, shadeRight, shadeBody) = Gull("pass_shadow", layer, true);
            (skyRoot, body, wingLeft, wingRight, white) = Gull("pass", sky, false);

            static (Node, Node, Image, Image, Image) Gull(string name, Node parent, bool mono)
            {
                var colour = mono ? SHADOW : Color.White;
                var root = new Node(name, parent) { Size = default, Position = default, On = false };
                var gull = new Node("gull", root) { Size = default, Position = default };
                Image left = Figure("wing_left", gull, HalfWing(true, mono), colour), right = Figure("wing_right", gull, HalfWing(false, mono), colour);
                // The disc repeats the body of GullOpen: radii of 1.2 and .42 become 2 * 1.2 * K =
                // 6 and 2 * .42 * K = 2.1, and the centre is .1 * K = .25.
                var middle = new Node("body", gull) { Size = new(6, 2.1f), Position = new(.25f, 0) }.Add(new Image { Sprite = Sprite.Disc, Color = colour, TakesTaps = false });
                return (root, gull, left, right, middle);
            }
        }

        public void BuildKite()
        {
            kiteShade ??= new(shadeRoot, true);
            kiteBird ??= new(skyRoot, false);
        }

        public void Hide() => flying = shadeRoot.On = skyRoot.On = false;

        private void Start(bool kite, Vector2[] path, float height, double now)
        {
            (this.kite, this.path, length, u, h) = (kite, path, Gulls.BezLength(path), 0, height);
            (last, hurryUntil, spooked, hard, alpha, flying) = (now, -1, false, 0, 0, true);
            if (kite) BuildKite();
            shade.On = body.On = !kite;
            // StepKite scales this root while a gull scales its body, so a gull after a kite would
            // otherwise be enlarged twice.
            skyRoot.Scale = Vector2.One;
            if (kiteShade != null) kiteShade.On = kiteBird!.On = kite;
            shadeRoot.On = skyRoot.On = true;
        }

        public void StartGull(double now, Gulls.Dice dice)
        {
            // The path is a line across the field in a random heading, moved sideways by offset,
            // and the two inner points are pushed off it to bend it. Heading, offset, the two
            // bends and the burst are drawn in this order.
            double heading = 2 * Math.PI * dice.Next(), offset = (2 * dice.Next() - 1) * Gulls.PASS_OFFSET;
            double first = (2 * dice.Next() - 1) * Gulls.PASS_BEND, second = (2 * dice.Next() - 1) * Gulls.PASS_BEND;
            Vector2 along = new((float)Math.Cos(heading), (float)Math.Sin(heading)), side = new(-along.Y, along.X);
            Vector2 At(float far, double across) => along * far + side * (float)(offset + across);
            Start(false, [At(-Gulls.PASS_FAR, 0), At(-Gulls.PASS_FAR / 3, first), At(Gulls.PASS_FAR / 3, second), At(Gulls.PASS_FAR, 0)], Gulls.PASS_HEIGHT, now);
            (climb, pace, beat, glideLeft) = (0, 1, 0, 0);
            beats = beatsLeft = Burst(dice);
        }

        /// <summary>
        /// The 1 makes the upper limit reachable once the fraction is cut: were the limits 3 and 5,
        /// a draw of .9 would give 3 + (int)2.7 = 5.
        /// </summary>
        private static int Burst(Gulls.Dice dice) => Gulls.PASS_BEATS_MIN + (int)(dice.Next() * (Gulls.PASS_BEATS_MAX - Gulls.PASS_BEATS_MIN + 1));

        public void StartKite(double now, Gulls.Dice dice)
        {
            Start(true, Gulls.KiteWay(dice), Gulls.KITE_HEIGHT, now);
            (bank, stroke) = (0, -1);
            nextStroke = now + dice.Between(Gulls.KITE_STROKE_MIN, Gulls.KITE_STROKE_MAX) * .5;
        }

        public void Spook(Vector2 finger, double now)
        {
            if (kite) (stroke, hard) = (0, Gulls.SPOOK_KITE_STROKES);
            else (beat, beats, beatsLeft) = (0, Gulls.SPOOK_BEATS, Gulls.SPOOK_BEATS);
            // Without a way out the bird keeps its path but still hurries. A new path begins at u
            // = 0 in mid-view, which is why Fly fades a scared bird only at the end.
            if (Gulls.ShyWay(at, facing, at + finger, kite) is { } away) (path, u, length) = (away, 0, Gulls.BezLength(away));
            (spooked, hurryUntil) = (true, now + Gulls.SPOOK_SECONDS);
        }

        public void Step(double now, Gulls.Dice dice)
        {
            // A long gap between steps counts as .1 seconds at most, so the bird doesn't leap
            // after a pause.
            float passed = (float)Math.Clamp(now - last, 0, .1);
            last = now;
            bool hurries = now < hurryUntil;
            if (kite) StepKite(now, passed, hurries, dice); else StepGull(now, passed, hurries, dice);
            if (u >= 1) Hide();
        }

        private void Fly(float by)
        {
            u = MathF.Min(1, u + by / length);
            at = Gulls.Bez(path, u);
            // One that was scared is in the picture already.
            alpha = MathF.Min(1, 12 * (spooked ? 1 - u : MathF.Min(u, 1 - u)));
        }

        private void Place()
        {
            shadeRoot.Position = at;
            skyRoot.Position = at + new Vector2(0, h);
        }

        /// <summary>
        /// Grows by half at LEAVE_HEIGHT and stops at 1 + .5 * 1.3 = 1.65.
        /// </summary>
        private float Grown => 1 + .5f * MathF.Min(MathF.Max(0, h / Gulls.LEAVE_HEIGHT), 1.3f);

        private void StepGull(double now, float passed, bool hurries, Gulls.Dice dice)
        {
            float span = 1 - Gulls.PASS_BREATHE + Gulls.PASS_BREATHE * (float)Math.Cos(2 * Math.PI * .7 * now);
            float climbs = -3.75f, runs = 1 - Gulls.PASS_PUSH / 2;
            if (beatsLeft < 1)
            {
                glideLeft -= passed;
                if (glideLeft <= 0) { beat = 0; beats = beatsLeft = Burst(dice); }
            }
            else
            {
                beat += passed / (hurries ? Gulls.SPOOK_BEAT_SECONDS : Gulls.PASS_BEAT_SECONDS);
                // The remainder of a beat carries over to the next one, but the last beat of a
                // burst drops it and draws the length of the glide.
                while (beat >= 1 && beatsLeft > 0)
                {
                    beat--;
                    if (--beatsLeft == 0) (beat, glideLeft) = (0, dice.Between(Gulls.PASS_GLIDE_MIN, Gulls.PASS_GLIDE_MAX));
                }
                if (beatsLeft > 0) span *= Gulls.StrokeSpan(beat, beatsLeft == beats || beatsLeft == 1 ? Gulls.PASS_SOFT : 1);
                (climbs, runs) = (2 / Gulls.PASS_BEAT_SECONDS, 1 + Gulls.PASS_PUSH);
            }
            if (hurries) runs += Gulls.SPOOK_PUSH;
            float eased = MathF.Min(passed / Gulls.PASS_SETTLE, 1);
            climb += (climbs - climb) * eased;
            pace += (runs - pace) * eased;
            Fly(passed * Gulls.PASS_SPEED * pace);
            h = Math.Clamp(h + passed * climb, Gulls.PASS_HEIGHT - 3, Gulls.PASS_HEIGHT + Gulls.PASS_RISE + (spooked ? Gulls.SPOOK_RISE : 0));

            // Has to follow Fly, because it reads the new u, and sets the facing that Spook uses
            // too.
            var spans = Gulls.BankSpans(span, Gulls.BezTurn(path, u, out facing));
            Place();
            (shade.Turn, body.Turn, body.Scale) = (facing, facing, new(Grown));
            shadeLeft.Node.Scale = wingLeft.Node.Scale = new(1, spans.X);
            shadeRight.Node.Scale = wingRight.Node.Scale = new(1, spans.Y);
            foreach (var part in (ReadOnlySpan<Image>)[shadeLeft, shadeRight, shadeBody]) MatchLights.Alpha(part, alpha * Gulls.PASS_SHADE);
            foreach (var part in (ReadOnlySpan<Image>)[wingLeft, wingRight, white]) MatchLights.Alpha(part, alpha);
        }

        private void StepKite(double now, float passed, bool hurries, Gulls.Dice dice)
        {
            Fly(passed * Gulls.KITE_SPEED * (hurries ? 1 + Gulls.SPOOK_KITE_PUSH : 1));
            float turn = Gulls.BezTurn(path, u, out facing);
            // The target stays within KITE_BANK to either side and bank only moves towards it, so
            // the tail's bank / KITE_BANK below stays between -1 and 1.
            bank += MathF.Min(1, passed / Gulls.KITE_SETTLE) * (Math.Clamp(turn * Gulls.KITE_LEAN, -1, 1) * Gulls.KITE_BANK - bank);
            double circle = 2 * Math.PI * now;
            float span = 1 - Gulls.KITE_BREATHE + Gulls.KITE_BREATHE * (float)Math.Cos(.4 * circle);
            if (stroke < 0 && now >= nextStroke) stroke = 0;
            if (stroke >= 0)
            {
                // After a scare with hard at 3, the quick strokes end with hard at 2, at 1 and
                // then at 0, which makes three before the kite glides and draws its next wait.
                stroke += passed / (hard >= 1 ? Gulls.SPOOK_KITE_STROKE_SECONDS : Gulls.KITE_STROKE_SECONDS);
                if (stroke < 1) span *= Gulls.KiteStroke(stroke);
                else if (hard > 1) (stroke, hard) = (0, hard - 1);
                else (stroke, hard, nextStroke) = (-1, 0, now + dice.Between(Gulls.KITE_STROKE_MIN, Gulls.KITE_STROKE_MAX));
            }
            var spans = Gulls.SpansFor(span, bank);
            // Set afresh from the clock in each step, so a scare doesn't lift a kite as it does a
            // gull.
            h = Gulls.KITE_HEIGHT + Gulls.KITE_DRIFT * (float)Math.Sin(circle / Gulls.KITE_DRIFT_SECONDS);
            Place();
            float tail = -(3 * (float)Math.Sin(.23 * circle) + bank / Gulls.KITE_BANK * Gulls.KITE_TAIL);
            kiteShade!.Pose(facing, spans, tail, alpha * Gulls.KITE_SHADE);
            kiteBird!.Pose(facing, spans, tail, alpha);
            skyRoot.Scale = new(Grown);
        }
    }
}
