using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.FieldBallPlay;

namespace Kestova.Screens;

/// <summary>
/// Nobody goes through another. Whatever moves people writes where they ought to be; here each is held to a step
/// that touches nobody, follows the way meant for him round whoever is in it, and has caught up soon after.
/// </summary>
public sealed class KeepApart(Field field, Middle middle, InsideForRain rain, Jobs walks)
{
    private sealed class Footing(Node who, float radius)
    {
        public readonly Node who = who;
        public readonly Node? dot = who.Child("dot");
        public readonly float radius = radius;

        /// <summary>Where he is seen, and where he ought to be.</summary>
        public Vector2 at = who.Position, due = who.Position;

        /// <summary>Where he was left last: when he is somewhere else, he was moved.</summary>
        public Vector2 left = who.Position;

        /// <summary>How far from where he ought to be he stands so that keeper and batters have room.</summary>
        public Vector2 aside;

        /// <summary>How far he ought to get with this frame.</summary>
        public float goes;

        /// <summary>Seconds for which he has been behind at the end of his way.</summary>
        public float late;

        /// <summary>On which side he passes whoever is in his way.</summary>
        public int side;

        /// <summary>He goes round the others, not they round him.</summary>
        public bool yields;

        public bool isThere => at == due + aside;
    }

    /// <summary>Field units that nobody runs in a frame: he was put there.</summary>
    private const float PUT = 25;

    /// <summary>How much faster he is who has to catch up, and how far he gets in a frame even when he is nearly there.</summary>
    private const float HURRIES = 1.4f, LEAST_STEP = 6;

    /// <summary>The seconds of waiting after which he squeezes through between two men, and the units of a detour after which he brushes them.</summary>
    private const float PATIENCE = .5f, DETOUR = 15, BRUSHES = .1f;

    private readonly Dictionary<Node, Footing> footings = [];
    private readonly List<Footing> afoot = [];
    private readonly List<(Vector2, float)> inTheWay = [];

    public void Step()
    {
        afoot.Clear();
        // Rain has sent them through one gate.
        if (rain.isOff) { footings.Clear(); return; }
        foreach (var fielder in field.fielders) StandClear(Find(fielder, DOT / 2));
        foreach (var person in middle.persons)
            if (person.Node.On && person.Color.a > .05f) Find(person.Node, person == middle.keeper || person == middle.bowler ? DOT / 2 : (DOT + BATTER_EDGE) / 2);
        if (footings.Count > afoot.Count)
            foreach (var gone in footings.Keys.Except(afoot.Select(man => man.who)).ToArray()) footings.Remove(gone);
        foreach (var man in afoot) Walk(man);
    }

    /// <summary>Whoever comes back to the field finds everybody where he ought to be.</summary>
    public void PutBack() => footings.Clear();

    /// <summary>He is still on his way to where he was sent.</summary>
    public bool IsBehind(Image person) => footings.TryGetValue(person.Node, out var man) && !man.isThere;

    private Footing Find(Node who, float radius)
    {
        if (!footings.TryGetValue(who, out var man)) footings[who] = man = new(who, radius);
        afoot.Add(man);
        var due = who.Position == man.left ? man.due : who.Position;
        (man.goes, man.due) = (Vector2.Distance(due, man.due), due);
        bool hasWay = who == middle.bowler.Node ? middle.runningUp : !walks.Any && (who == middle.batterA.Node || who == middle.batterB.Node);
        man.yields = man.goes < PUT && (!hasWay || man.yields && !man.isThere);
        return man;
    }

    /// <summary>
    /// First slip waits so near to the keeper of a quick bowler that one disc would cover the other: his is drawn a little
    /// farther back. Whoever stands where the batters pass each other is drawn aside while they run.
    /// </summary>
    private void StandClear(Footing man)
    {
        const float ROOM = DOT + 1, SHUFFLE = 1, QUICK = .3f;
        var away = man.due - middle.keeper.Node.Position;
        float gap = away.Length();
        var aside = gap is >= ROOM or < .01f || Vector2.Distance(man.due, EdgeLooks.SLIPS[0]) >= DOT ? default : away * ((ROOM - gap) / gap);
        var crossing = Middle.DownThePitch(CommentaryShot.STRIKER, .5f);
        if (battersRun && !field.held.Contains(man.who) && Vector2.Distance(man.due, crossing) < Middle.PASSES) aside.X = crossing.X - Middle.PASSES - man.due.X;
        var way = aside - man.aside;
        float left = way.Length();
        man.aside = left <= SHUFFLE ? aside : man.aside + way * MathF.Max(SHUFFLE / left, QUICK);
    }

    private bool battersRun => !walks.Any && (IsBetweenTheCreases(middle.batterA) || IsBetweenTheCreases(middle.batterB));

    private static bool IsBetweenTheCreases(Image batter) =>
        batter.Node.Position.Y > CommentaryShot.NON_STRIKER.Y + .5f && batter.Node.Position.Y < CommentaryShot.STRIKER.Y - .5f;

    private void Walk(Footing man)
    {
        var to = man.due + man.aside;
        if (!man.yields) man.at = to;
        else if (man.at != to)
        {
            bool rests = man.goes < .01f;
            float squeezes = MathF.Max(Math.Clamp(man.late / PATIENCE - 1, 0, 1), BRUSHES * Math.Clamp(Vector2.Distance(man.at, to) / DETOUR - 1, 0, 1));
            inTheWay.Clear();
            foreach (var other in afoot)
            {
                if (other == man) continue;
                float room = (man.radius + other.radius) * (other.radius == DOT / 2 ? 1 - squeezes : 1);
                // Who runs will be somewhere else by then.
                if (!other.yields && other.goes > .01f && Vector2.Distance(man.at, other.at) > room + LEAST_STEP + other.goes) continue;
                // Some are sent nearer to each other than people pass.
                inTheWay.Add((other.at, rests && other.isThere ? MathF.Min(room, Vector2.Distance(to, other.at)) : room));
            }
            man.at = Sidestep.Towards(man.at, to, MathF.Max(LEAST_STEP, HURRIES * man.goes), inTheWay, Vector2.Distance(man.at, to) < DETOUR, ref man.side);
            man.late = rests && man.at != to ? man.late + (float)StageClock.GameDelta : 0;
        }
        // Balls are planned by where people ought to be: who is there stands there to the dot, and only his disc lies aside.
        man.left = man.isThere ? man.due : man.at;
        if (man.who.Position != man.left) man.who.Position = man.left;
        if (man.dot is { } dot && dot.Position != man.at - man.left) dot.Position = man.at - man.left;
    }
}
