using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Where the workers are at a moment, and what a tap hits.
public static partial class UpgradeBuilders
{
    /// <summary>In man heights: how far ahead and up a man stands on a ladder, and how far he comes while he lays turf.</summary>
    private const float LADDER_AHEAD = .04f, LADDER_UP = .92f, LAY_FAR = 1.9f;

    /// <summary>How clearly a machine must be seen to be tapped.</summary>
    private const float SWING_SEE = .6f;

    /// <summary>A worker at one moment. Directions are on the ground, and have the length 1.</summary>
    public struct Man
    {
        /// <summary>In the picture.</summary>
        public Vector2 feet;

        /// <summary>The ways his legs and his body face.</summary>
        public Vector2 going, chest;

        /// <summary>In man heights: moves the legs.</summary>
        public float walked;

        public float see;

        /// <summary>Arms up, 0..1.</summary>
        public float cheer;

        /// <summary>Seconds, for hammers and waves.</summary>
        public float beat;

        /// <summary>How far his barrow is tipped, and how much he has laid, 0..1.</summary>
        public float tip, laid;

        /// <summary>Counts in place of his feet for who stands before whom.</summary>
        public float? order;

        /// <summary>Off the ground: no shadow.</summary>
        public bool aloft;

        public bool walking, working;
        public Does does;
        public Bench bench;

        /// <summary>Chooses skin and hair.</summary>
        public int index;

        public Color32 cargo;
        public Carried carries;

        /// <summary>How far he leans, in place of what his job asks for.</summary>
        public float? bend;

        /// <summary>Points of the picture that his hands are drawn to, 0..1.</summary>
        public Vector2 gripLeft, gripRight;
        public float holdLeft, holdRight;

        public void Grip(bool right, Vector2 at, float hold)
        {
            if (right) (gripRight, holdRight) = (at, hold);
            else (gripLeft, holdLeft) = (at, hold);
        }
    }

    /// <summary>Fills in as many workers as there is room for, and returns how many.</summary>
    /// <param name="P">Of the same moment.</param>
    public static int CrewAt(Site s, in Moment m, in Rigged P, Span<Man> into)
    {
        int count = Math.Min(s.crew.Length, into.Length);
        for (int i = 0; i < count; i++) into[i] = ManAt(s, s.crew[i], i, m, P);
        return count;
    }

    /// <summary>For what a tower crane holds.</summary>
    public static int CrewAt(Site s, in Moment m, in Crane crane, Span<Man> into) => CrewAt(s, m, new Rigged { loadA = crane.loadA, loadB = crane.loadB }, into);

    private static Man ManAt(Site s, in Worker worker, int index, in Moment m, in Rigged P)
    {
        var (G, at) = (s.G, worker.at);
        var man = new Man
        {
            feet = at, see = m.crewSee, cheer = m.cheer, beat = m.t, working = m.working, does = worker.does, bench = worker.bench, index = index,
            cargo = s.cargo, carries = CarriesOf(s.Made),
        };
        switch (worker.does)
        {
            case Does.Carry or Does.Barrow:
                float way = GroundCare.Halt(m.work);
                var metres = G.Metres(worker.from, at);
                man.feet = Vector2.Lerp(worker.from, at, way);
                man.going = man.chest = GroundCare.Unit(metres);
                man.walked = metres.Length() * way / G.tall;
                man.walking = m.working;
                man.tip = 1 - m.load;
                return man;
            case Does.Fix when worker.stands == Stands.Deck:
                man.feet = P.deck;
                man.see *= P.on;
                man.cheer *= P.down;
                if (P.down < 1) (man.aloft, man.order) = (true, P.foot.Y + .5f);
                break;
            case Does.Fix:
                var ahead = worker.faces!.Value * LADDER_AHEAD * G.tall;
                man.feet = G.From(at, ahead.X, ahead.Y, LADDER_UP * G.tall);
                (man.aloft, man.order) = (true, at.Y + .5f);
                break;
            case Does.Lay:
                man.laid = GroundCare.Halt(m.work);
                var laid = worker.faces!.Value * man.laid * LAY_FAR * G.tall;
                man.feet = G.From(at, laid.X, laid.Y, 0);
                break;
        }
        // Whoever has no place to look at watches the load, half turned to the viewer.
        var toLoad = G.Metres(at, (P.loadA + P.loadB) / 2);
        man.going = man.chest = worker.faces ?? GroundCare.Unit(new(toLoad.X, toLoad.Y * .5f - .2f));
        return man;
    }

    /// <summary>Which machine a tap hits: 0 the site's own, 1 the second crane, -1 none.</summary>
    public static int RigHitAt(Site? s, float t, StadiumGroundCare.Frame frame, Vector2 point)
    {
        if (s == null || s.rig == Rig.Hands || !At(t, out var m)) return -1;
        if (s.rig != Rig.Tower) return RigBox(s, m) is { } box && box.IsHit(frame, point) ? 0 : -1;
        if (m.craneSee < SWING_SEE) return -1;
        if (CraneBox(s, m).IsHit(frame, point)) return 0;
        return s.also != null && CraneBox(s.also, Later(m)).IsHit(frame, point) ? 1 : -1;
    }

    private static TapBox CraneBox(Site s, in Moment m)
    {
        var c = CraneAt(s, m, 0);
        float wide = s.section;
        return TapBox.Empty.With(c.apex).With(s.G.From(c.foot, -wide, -wide, 0)).With(s.G.From(c.foot, wide, wide, 0))
            .With(c.tip).With(c.tail).With(s.G.From(c.tail, 0, 0, wide)).With(c.hook).With(c.loadA).With(c.loadB);
    }

    /// <summary>None while too little of it stands.</summary>
    private static TapBox? RigBox(Site s, in Moment m)
    {
        var P = RigAt(s, m, 0);
        if (s.rig == Rig.Scaffold)
            return m.craneSee < SWING_SEE || m.rise < SWING_SEE ? null
                : TapBox.Empty.With(P.foot).With(P.wheel).With(P.post).With(P.ground).With(P.bucket).With(P.ladderFoot).With(P.ladderTop);
        float g = s.G.gear;
        return P.grow < SWING_SEE ? null
            : TapBox.Empty.With(s.G.From(P.foot, -2 * g, -g, 0)).With(s.G.From(P.foot, 2 * g, g, 0)).With(P.top).With(P.tip).With(P.hook).With(P.loadA).With(P.loadB);
    }
}
