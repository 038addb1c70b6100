using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// What a site consists of: its machine, what that lifts, and who does what.
public static partial class UpgradeBuilders
{
    public static readonly Color32 SOIL = Color.Hex("#8A6A45"), TURF = Color.Hex("#5E9A46"), BRICK = Color.Hex("#B5553A"), SLATE = Color.Hex("#6E7B96");

    private const float DRIVE_FAR = 6, SWEEP = 70;

    public enum Does { Signal, Hammer, Carry, Barrow, Fix, Lay, Bear }

    /// <summary>What a hammering worker works at.</summary>
    public enum Bench { None, Pane, Brick }

    /// <summary>What a worker who fixes something stands on.</summary>
    public enum Stands { Ground, Ladder, Deck }

    public enum Rig { Hands, Scaffold, Lorry, Mobile, Tower }

    public enum LoadKind { Beam, Timber, Frame, Rafter, Turf, Net, Posts, Glass, Pallet, Arch, Mast, Light }

    /// <summary>A worker's task. Who walks, walks from one point to the other.</summary>
    public readonly record struct Worker(Does does, Vector2 at, Vector2 from = default, Vector2? faces = null, Stands stands = Stands.Ground, Bench bench = Bench.None)
    {
        public static Worker Signal(Vector2 at) => new(Does.Signal, at);
        public static Worker Hammer(Vector2 at, Vector2 faces) => new(Does.Hammer, at, faces: GroundCare.Unit(faces));
        public static Worker Walks(Does does, Vector2 from, Vector2 at) => new(does, at, from);
        public static Worker OnLadder(Vector2 at, Vector2 faces) => new(Does.Fix, at, faces: GroundCare.Unit(faces), stands: Stands.Ladder);
        public static Worker OnDeck(Vector2 faces) => new(Does.Fix, default, faces: GroundCare.Unit(faces), stands: Stands.Deck);
        public static Worker Lays(Vector2 at, Vector2 faces) => new(Does.Lay, at, faces: GroundCare.Unit(faces));
    }

    /// <summary>How a lifted piece looks, in metres.</summary>
    public sealed record Load(float length, float thick, Color32 colour, Color32 shade)
    {
        /// <summary>A panel hangs so far below the bar, in this colour.</summary>
        public float drop;
        public Color32 pane;
        public bool glass;

        /// <summary>Comes as a roll of this colour.</summary>
        public Color32? roll;

        /// <summary>Lies on a lorry's bed so far ahead and across, in gear units.</summary>
        public Vector2? bed;

        public float arch;

        /// <summary>A pole that hangs upright, with a lamp head of this size.</summary>
        public bool stands;
        public Vector2 head;
        public Color32 glow;

        public bool paned => drop > 0;
    }

    /// <summary>What a walking worker carries, in man heights; with a height it is an upright panel.</summary>
    public readonly record struct Carried(Color32 colour, Color32? edge, float length, float thick, float tall);

    /// <summary>All that is fixed about the building of one level.</summary>
    public sealed record Site(Ground G, int level)
    {
        /// <summary>Where the machine stands; a vehicle parks there, and by hand it is where the material lies.</summary>
        public Vector2 crane;

        /// <summary>Where the load goes, and how high.</summary>
        public Vector2 target;
        public float up;

        /// <summary>Metres: how high the mast is or the boom reaches, how long the jib is, and how wide the mast.</summary>
        public float mast, jib, section;

        /// <summary>The jib swings in from the viewer's side.</summary>
        public bool near;

        /// <summary>Metres from the machine to its hook, and the jib's angles at the start and at the target.</summary>
        public float reach, from, to;

        public LoadKind load;

        /// <summary>What the lorry's bed and the workers show, where that is not what is lifted.</summary>
        public LoadKind? rest;

        public Worker[] crew = [];

        /// <summary>Where dust rises: points of the picture, and metres above them.</summary>
        public Vector3[] dust = [];

        public Rig rig = Rig.Tower;

        /// <summary>A vehicle's heading; how the material lies.</summary>
        public Vector2 heads;

        /// <summary>How far a vehicle drives in, in gear units; "ahead" leaves the way its nose points, and came in reverse.</summary>
        public float far = DRIVE_FAR;
        public bool ahead;

        /// <summary>Around the pitch a vehicle follows the ring: radius, place in degrees, and direction.</summary>
        public bool tracked;
        public float trackR, trackAt, trackWay = 1;

        /// <summary>The scaffold: its long axis, metres, and the end with the hoist.</summary>
        public Vector2 along;
        public float length, high;
        public int hoist = 1;

        /// <summary>What barrows and the hoist's bucket hold.</summary>
        public Color32 cargo = SOIL, bucket = BRICK;

        /// <summary>A second tower crane, which begins a little later.</summary>
        public Site? also;

        public LoadKind Made => rest ?? load;
    }

    private static readonly Carried PLANK = new(Color.Hex("#D9A866"), null, 1, 1, 0), WHITE = PLANK with { colour = Color.Hex("#F4F2EA") };

    private static readonly Load[] loads = Loads();

    public static Load LoadOf(LoadKind kind) => loads[(int)kind];

    public static Carried CarriesOf(LoadKind kind) => kind switch
    {
        LoadKind.Frame or LoadKind.Arch => WHITE,
        LoadKind.Glass => new(LoadOf(kind).pane, LoadOf(kind).colour, .62f, 1, .78f),
        LoadKind.Pallet => new(BRICK, null, .42f, 1.9f, 0),
        _ => PLANK,
    };

    public static Bench BenchOf(LoadKind kind) => kind switch { LoadKind.Glass => Bench.Pane, LoadKind.Pallet => Bench.Brick, _ => Bench.None };

    private static int CrewOf(Rig rig) => rig switch { Rig.Hands => 2, Rig.Mobile => 4, Rig.Tower => 5, _ => 3 };

    /// <summary>Turns the jib to the target, and starts it from the side it swings in from.</summary>
    private static Site Aim(Site s)
    {
        var v = s.G.Metres(s.crane, s.target);
        float to = MathF.Atan2(v.Y, v.X), sweep = SWEEP * MathF.PI / 180;
        bool moreIsNearer = MathF.Sin(to + sweep) >= MathF.Sin(to - sweep);
        return s with { reach = MathF.Min(v.Length(), s.jib - 1.5f), to = to, from = moreIsNearer == s.near ? to + sweep : to - sweep };
    }

    /// <summary>Makes a site whole after its machine and load were chosen.</summary>
    private static Site Finished(Site s)
    {
        s = Aim(s);
        if (LoadOf(s.load) is { stands: true } pole) s.up = pole.length;
        var bench = BenchOf(s.Made);
        s.crew = [.. s.crew.Take(CrewOf(s.rig)).Select(worker => worker.does == Does.Hammer ? worker with { bench = bench } : worker)];
        return s;
    }

    // In the order of their kinds.
    private static Load[] Loads() =>
    [
        new(13, 1.5f, Color.Hex("#EFE9DC"), Color.Hex("#BFB8A8")),
        new(10, 1.3f, Color.Hex("#D9A866"), Color.Hex("#A97A3E")),
        new(5, .5f, Color.Hex("#F4F2EA"), Color.Hex("#B9C3C6")),
        new(5.5f, .5f, Color.Hex("#D9A866"), Color.Hex("#A97A3E")),
        new(3, .9f, Color.Hex("#5E9A46"), Color.Hex("#7A5A38")),
        new(5, .5f, Color.Hex("#F4F2EA"), Color.Hex("#B9C3C6")) { roll = Color.Hex("#3F7A4A") },
        new(5, .5f, Color.Hex("#F4F2EA"), Color.Hex("#B9C3C6")),
        new(4.6f, .4f, Color.Hex("#F4F2EA"), Color.Hex("#B9C3C6")) { drop = 2.8f, pane = Color.Hex("#A9D6E2"), glass = true, bed = new(-2.6f, .38f) },
        new(2.4f, .4f, Color.Hex("#C9A36A"), Color.Hex("#8E6B3A")) { drop = 1.6f, pane = Color.Hex("#B5553A"), bed = new(-2, 0) },
        new(12, .6f, Color.Hex("#F4F2EA"), Color.Hex("#B9C3C6")) { arch = 3.2f },
        new(13, .8f, Color.Hex("#4A535C"), Color.Hex("#2E353D")) { stands = true, head = new(4.6f, 2.6f), glow = Color.Hex("#F6F1D8") },
        new(4.6f, .3f, Color.Hex("#4A535C"), Color.Hex("#2E353D")) { bed = new(-2.6f, .38f), stands = true, head = new(1.7f, 1), glow = Color.Hex("#F6F1D8") },
    ];
}
