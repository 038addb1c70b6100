/*
 * Gives each fielder and opener a timed route of two straight legs, from a door to a corner and on
 * to his place, to be sampled by the clock. WalkTo and WalkFromDugout set only the name and the
 * points. Fielders and Opener then fill in start and duration, which At and Alpha depend on.
 */
using System.Numerics;

namespace Kestova.Screens;

public static partial class InningsWalkout
{
    /// <summary>One man's way to his place, around a corner.</summary>
    public sealed class Walk
    {
        public string name = "";

        /// <summary>His place in the list that he came from.</summary>
        public int index;
        public Vector2 door, inside, to;
        public float start, duration;

        public float first => Vector2.Distance(door, inside);
        public float length => first + Vector2.Distance(inside, to);

        /// <summary>
        /// OutSine slows him towards his place: at half the duration he has covered about 71% of
        /// the way.
        /// </summary>
        public Vector2 At(float t) => t <= start ? door : Along(OutSine((t - start) / duration) * length);

        /// <summary>
        /// When door and corner coincide the first leg counts as done, and the .0001 keeps an empty
        /// second leg from dividing by zero.
        /// </summary>
        public Vector2 Along(float s)
        {
            float corner = first;
            return s <= corner
                ? Vector2.Lerp(door, inside, corner <= 0 ? 1 : Math.Clamp(s / corner, 0, 1))
                : Vector2.Lerp(inside, to, Math.Clamp((s - corner) / MathF.Max(length - corner, .0001f), 0, 1));
        }

        public float Alpha(float t) => FadeIn(t, start, SHOW);
    }

    /// <summary>From the players' door of the ground.</summary>
    public static Walk WalkTo(string name, Vector2 to, int level) => new() { name = name, door = Point(DoorOf(level), AT), inside = Point(IN, AT), to = to };

    public static Walk WalkFromDugout(string name, Vector2 to) => new() { name = name, door = Dugout.Door, inside = Dugout.Gate, to = to };

    /// <summary>The one with the farthest to go sets off first.</summary>
    public static List<Walk> Fielders(IReadOnlyList<(string Name, Vector2 Place)> places, int level)
    {
        var walks = new List<Walk>();
        for (int i = 0; i < places.Count; i++)
        {
            var walk = WalkTo(places[i].Name, places[i].Place, level);
            walk.index = i;
            // A way of 190 units at PACE 95 takes 2 s; very short and very long ones are held to
            // .8 and 3 s.
            walk.duration = MathF.Round(Math.Clamp(walk.length / PACE, MIN, MAX) * 1000, MidpointRounding.ToEven) / 1000;
            walks.Add(walk);
        }
        // Sorting loses the caller's order, so index is set beforehand and also settles the last
        // ties.
        walks = [.. walks.OrderByDescending(walk => walk.length).ThenBy(walk => walk.to.X).ThenBy(walk => walk.index)];
        for (int k = 0; k < walks.Count; k++) walks[k].start = FIELDERS + GAP * k;
        return walks;
    }

    public static Walk NonStriker(Vector2 end, int level, bool dugout) => Opener("non-striker", end, level, dugout, OPENERS);

    public static Walk Striker(Vector2 end, int level, bool dugout) => Opener("striker", end, level, dugout, OPENERS + .3f);

    /// <summary>
    /// Duration is what remains until ARRIVE, so both openers arrive at 7 s however far they go:
    /// 3.7 s for the non-striker, 3.4 s for the striker.
    /// </summary>
    private static Walk Opener(string name, Vector2 end, int level, bool dugout, float start)
    {
        var walk = dugout ? WalkFromDugout(name, end) : WalkTo(name, end, level);
        (walk.start, walk.duration) = (start, ARRIVE - start);
        return walk;
    }
}
