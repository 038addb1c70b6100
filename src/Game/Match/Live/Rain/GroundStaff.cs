/*
 * Works out from the time alone where each groundsman is and how his limbs lie; it keeps no state,
 * so any moment can be asked for in any order. At finds the man's act at a time and has During
 * place him in it, either beside the cover piece he moves or along a path. Leaving then fades
 * those who walk off. PoseOf turns the resulting Shape into feet, hands and light in the man's own
 * frame, which GroundStaffView draws.
 */
using System.Numerics;

namespace Kestova.Screens;

/// <summary>Where a groundsman is at any moment, and how he stands, runs and pulls. A man's own frame has x ahead and y to his right.</summary>
public static class GroundStaff
{
    public enum Clock { On, Off, Away }

    public enum How { Stand, Run, Haul, Beside }

    /// <param name="far">What he has covered so far; it drives his stride.</param>
    public readonly record struct Shape(Vector2 at, Vector2 facing, How how, Vector2 gripA, Vector2 gripB, int grips, float far, float shows);

    /// <param name="rope">Its far end, when he pulls on one.</param>
    public readonly record struct Arm(Vector2 hand, Vector2? rope);

    public readonly record struct Pose(float footA, float footB, Arm armA, Arm armB, Vector2 light);

    /// <summary>
    /// Lengths in the man's own frame, before staff.size scales them.
    /// </summary>
    public const float SHOULDER_AHEAD = .2f, SHOULDER_OUT = 5.3f, STRIDE_REACH = 4.3f, ARM_SWING = 3.3f, HAUL_REACH = 4.6f, BESIDE_REACH = 6.5f, ROPE_FROM = .4f;

    /// <summary>Seconds until the last man is done.</summary>
    public static float Busy(RainCovers? covers, Clock clock) => covers?.staff?.men.Max(man => ActsOf(man, clock)[^1].t1) ?? 0;

    public static List<RainCovers.Act> ActsOf(RainCovers.Man man, Clock clock) => clock switch { Clock.On => man.on, Clock.Off => man.off, _ => man.away };

    public static float PathLength(List<Vector2> path)
    {
        float length = 0;
        for (int i = 1; i < path.Count; i++) length += Vector2.Distance(path[i - 1], path[i]);
        return length;
    }

    /// <summary>A man during one act, and the length of its way.</summary>
    public static Shape During(RainCovers covers, RainCovers.Act act, float at, out float length)
    {
        // With a piece the man keeps a fixed offset from it, so both move as one; he needs at
        // least one grip.
        if (act.piece is { } piece)
        {
            var drag = covers.DragAt(piece, at, act.off);
            // The piece travels between from and the origin. With from (30, 40) the way is 50; at
            // (18, 24) it is 30 from the origin, so 20 are covered on the way in, facing inwards,
            // and 30 on the way out, facing outwards.
            length = piece.from.Length();
            var way = length > 0 ? piece.from / length : Vector2.UnitX;
            Vector2 first = drag.at + act.grips[0], second = act.grips.Count > 1 ? drag.at + act.grips[1] : first;
            // A piece that fades in is hidden before its act begins; otherwise the man is seen as
            // much as his piece.
            float shows = !act.fades ? 1 : !act.off && at < act.t0 ? 0 : drag.shows;
            return new(drag.at + act.at, act.off ? way : -way, act.how, first, second, act.grips.Count, act.off ? drag.at.Length() : length - drag.at.Length(), shows);
        }
        length = PathLength(act.path);
        // An act that takes no time counts as done.
        float done = act.t1 > act.t0 ? Math.Clamp((at - act.t0) / (act.t1 - act.t0), 0, 1) : 1, left = done * length;
        // A single point is a place to wait; an empty path is not allowed.
        if (act.path.Count < 2) return new(act.path[0], default, How.Stand, default, default, 0, 0, 1);
        int i = 1;
        // Uses up whole stretches until the rest falls within one. Halfway along (0,0), (3,0),
        // (3,4), 3.5 of 7 are covered: 3 go to the first stretch and .5 is left, so he is at (3,
        // .5).
        for (; i < act.path.Count - 1 && Vector2.Distance(act.path[i - 1], act.path[i]) is var step && left > step; i++) left -= step;
        Vector2 from = act.path[i - 1], to = act.path[i];
        float across = Vector2.Distance(from, to);
        return new(Vector2.Lerp(from, to, across > 0 ? Math.Clamp(left / across, 0, 1) : 1), across > 0 ? (to - from) / across : default, How.Run, default, default, 0, done * length, 1);
    }

    public static Shape At(RainCovers covers, int index, float t, Clock clock)
    {
        var (staff, man) = (covers.staff!, covers.staff!.men[index]);
        // Needs at least one act, in order of time, as the loop stops at the first that has yet to
        // begin.
        var acts = ActsOf(man, clock);
        Shape? over = null;
        float sum = 0;
        foreach (var act in acts)
        {
            if (act.t0 > t) break;
            var now = During(covers, act, MathF.Min(t, act.t1), out float length);
            // Adding the earlier acts' lengths lets the stride run on from one act to the next
            // without a jump.
            if (t <= act.t1) return Leaving(staff, clock, now with { far = now.far + sum });
            over = now;
            sum += length;
        }
        bool done = t > acts[^1].t1;
        // Between two acts or after the last he stands where the latest one left him. Once done,
        // he turns to his resting direction on the On clock and is gone on the others.
        if (over is { } last)
        {
            var stands = last with { how = How.Stand, grips = 0, far = sum };
            return clock != Clock.On && done ? stands with { shows = 0 } : Leaving(staff, clock, done ? stands with { facing = man.restFacing } : stands);
        }
        // Before his first act he waits in sight at his resting place, or, on the On clock, unseen
        // where that act starts.
        if (clock != Clock.On) return new(man.restAt, man.restFacing, How.Stand, default, default, 0, 0, 1);
        return During(covers, acts[0], acts[0].t0, out _) with { how = How.Stand, grips = 0, far = 0, shows = 0 };
    }

    /// <summary>Past the gate a man who leaves fades towards the door.</summary>
    private static Shape Leaving(RainCovers.Staff staff, Clock clock, Shape s)
    {
        // One who is already hidden must stay so, since the line below would show him again.
        if (clock != Clock.Away || s.shows == 0) return s;
        float way = Vector2.Distance(staff.gate, staff.door);
        // Full strength up to just before the gate, then his distance to the door as a share of
        // the gate's: with the gate 10 away, he shows .4 at 4 from the door.
        return s with { shows = s.at.Length() < staff.gateOut - .5f || way <= 0 ? 1 : MathF.Min(1, Vector2.Distance(s.at, staff.door) / way) };
    }

    /// <param name="turned">The heading that is drawn, in radians.</param>
    public static Pose PoseOf(RainCovers.Staff staff, Shape s, float turned)
    {
        var (sin, cos) = MathF.SinCos(turned);
        bool stands = s.how == How.Stand;
        // One full swing for each staff.stride covered. At a quarter of it foot B and arm A are
        // forward, foot A and arm B back.
        float swing = stands ? 0 : MathF.Sin(s.far * 2 * MathF.PI / staff.stride);
        // Smaller y is further left, so sorting the grips keeps his arms from crossing.
        Vector2 first = Local(s.gripA), second = Local(s.gripB), left = first.Y <= second.Y ? first : second, right = first.Y <= second.Y ? second : first;
        // The last vector is the fixed direction (.6, .8) turned into his frame, so the light
        // keeps its side while he turns.
        return new(stands ? 1 : -STRIDE_REACH * swing, stands ? 1 : STRIDE_REACH * swing, Side(-1, left), Side(1, right), new(.6f * cos + .8f * sin, .8f * cos - .6f * sin));

        Vector2 Local(Vector2 p) { p -= s.at; return new Vector2(p.X * cos + p.Y * sin, p.Y * cos - p.X * sin) / staff.size; }

        Arm Side(int side, Vector2 grip)
        {
            var shoulder = new Vector2(SHOULDER_AHEAD, side * SHOULDER_OUT);
            var free = stands ? new Vector2(.9f, side * 6.5f) : new(.9f - side * ARM_SWING * swing, side * 6.4f);
            if (s.grips == 0) return new(free, null);
            // Only the arm on the grip's side holds on; the other swings free.
            if (s.how == How.Beside) return new(side * first.Y > 0 ? Reach(shoulder, first, BESIDE_REACH) : free, null);
            if (s.how != How.Haul) return new(free, null);
            var hand = Reach(shoulder, grip, HAUL_REACH);
            // A rope is drawn only where the hand falls short of the grip by more than ROPE_FROM.
            return new(hand, Vector2.Distance(grip, hand) > ROPE_FROM ? grip : null);
        }
    }

    /// <summary>
    /// Stops at most on the way: from (0,0) to (8,6) with 5 it gives (4,3).
    /// </summary>
    public static Vector2 Reach(Vector2 from, Vector2 to, float most)
    {
        float distance = Vector2.Distance(from, to);
        return distance <= most ? to : from + (to - from) * (most / distance);
    }
}
