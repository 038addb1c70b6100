using System.Numerics;

namespace Kestova.Screens;

// Where two fitters are at a moment, how they stand, and what they hold.
public static partial class BoardFitters
{
    // Seconds.
    private const float IN = .7f, OUT = .5f, RISE = .25f, STEP = .5f;

    /// <summary>Metres from the pitch's middle, for hanging; then degrees from a board's end, and how far they bend.</summary>
    private const float STAND = 66.9f, INSET = 2, BEND = .24f;

    /// <summary>In figure heights: where boards lie on the shoulders, each on the last, and how high the hands hold them.</summary>
    private const float SHOULDER = 1.42f, THICK = .1f, OFF = .13f, HANDS = 1.4f;

    /// <summary>Metres that a board is lifted while it is turned upright.</summary>
    private const float LIFT = 1.4f;

    private static float Tall => UpgradeBuilders.STADIUM.tall;

    /// <summary>Filled anew for each moment.</summary>
    public sealed class Pair
    {
        public Gang? gang;
        public float see, cheer;

        /// <summary>The board's place, in degrees.</summary>
        public float mid, wide, lo, hi;

        /// <summary>Metres from the pitch's middle.</summary>
        public float r;

        public int way = 1;
        public bool walking, hanging;

        /// <summary>Boards on the shoulders, the lowest first.</summary>
        public int piled;
        public readonly Board[] pile = new Board[4];

        /// <summary>The board that is being put up, while "hanging".</summary>
        public Board hung;

        /// <summary>A light runs over the board that is pressed home.</summary>
        public bool lit;
        public int lightStrip;
        public float lightAt;

        public readonly UpgradeBuilders.Man[] men = new UpgradeBuilders.Man[2];
        public readonly float[] at = new float[2];
    }

    /// <summary>False when the gang isn't on the ground.</summary>
    public static bool PairAt(Gang gang, float t, Pair pair)
    {
        if (t < gang.t0 || t >= gang.t1) return false;
        var leg = gang.legs[^1];
        foreach (var one in gang.legs)
            if (t < one.t1) { leg = one; break; }
        float u = t - leg.t0, walked = leg.walked, lean = 0, bend = 0;
        (pair.gang, pair.way, pair.walking) = (gang, leg.way, leg.kind == Kind.Walk);
        (pair.hanging, pair.lit, pair.cheer, pair.mid, pair.wide, pair.r) = (false, false, 0, leg.mid, leg.wide1, WALK);
        pair.see = GroundCare.Halt((t - gang.t0) / IN) * (1 - GroundCare.Halt((t - gang.t1 + OUT) / OUT));
        int done = leg.top;
        switch (leg.kind)
        {
            case Kind.Walk:
                float p = Math.Clamp(u / (leg.t1 - leg.t0), 0, 1);
                pair.mid = Along(leg.path!, p);
                pair.wide = leg.wide0 + p * (leg.wide1 - leg.wide0);
                walked += p * leg.path!.metres;
                break;
            case Kind.Hang:
                float lowered = Math.Clamp(u / LOWER, 0, 1);
                lean = GroundCare.Halt(lowered) * (1 - GroundCare.Halt((u - LOWER - PRESS) / BACK));
                bend = BEND * lean;
                pair.r = WALK + lean * (STAND - WALK);
                if (lowered < 1) (pair.hanging, pair.hung) = (true, new(leg.strip, Lowered(gang.todo.Length - 1 - leg.top, pair.r, lowered)));
                else if (u < LOWER + PRESS) (pair.lit, pair.lightStrip, pair.lightAt) = (true, leg.strip, (u - LOWER) / PRESS);
                done++;
                break;
            default:
                pair.cheer = GroundCare.Halt(u / RISE) * (1 - GroundCare.Halt((u - (CHEER - STEP - RISE)) / RISE));
                lean = -1;
                break;
        }
        pair.piled = gang.todo.Length - done;
        for (int i = 0; i < pair.piled; i++) pair.pile[i] = new(gang.todo[^(i + 1)], Borne(i, pair.r));
        (pair.lo, pair.hi) = (pair.mid - pair.wide / 2, pair.mid + pair.wide / 2);
        for (int j = 0; j < 2; j++)
        {
            pair.at[j] = j == 0 ? pair.lo + INSET : pair.hi - INSET;
            pair.men[j] = Fitter(pair, j, t, walked, lean, bend);
        }
        return true;
    }

    private static UpgradeBuilders.Man Fitter(Pair pair, int j, float t, float walked, float lean, float bend)
    {
        float v = pair.at[j];
        var (sin, cos) = MathF.SinCos(v * MathF.PI / 180);
        Vector2 outward = new(sin, cos), going = new Vector2(cos, -sin) * pair.way;
        var man = new UpgradeBuilders.Man
        {
            going = going, chest = lean < 0 ? -outward : GroundCare.Unit(Vector2.Lerp(going, outward, lean)),
            feet = Place(pair.r, v, 0), walked = walked / Tall, see = pair.see, cheer = pair.cheer, beat = t,
            working = true, walking = pair.walking, does = UpgradeBuilders.Does.Bear, index = pair.gang!.crew.men[j], bend = bend,
        };
        var shoulder = Place(pair.r + .2f * Tall, v, HANDS * Tall);
        bool carries = pair.piled > 0, right = pair.way > 0;
        if (pair.hanging || pair.lit)
        {
            var edge = pair.hanging ? pair.hung.edges.foot : STANDS.top;
            var board = Place(edge.X, v, edge.Y);
            man.Grip(!right, board, 1);
            man.Grip(right, carries ? shoulder : board, 1);
        }
        else if (carries) man.Grip(right, shoulder, 1 - pair.cheer);
        return man;
    }

    /// <summary>The angle at a share of a way: an even pace in the picture.</summary>
    private static float Along(Path path, float u)
    {
        float far = Math.Clamp(u, 0, 1) * path.length;
        int k = 1;
        while (k < path.run.Length - 1 && far > path.run[k]) k++;
        float step = path.run[k] - path.run[k - 1];
        return path.at[k - 1] + Math.Clamp((far - path.run[k - 1]) / (step > 0 ? step : 1), 0, 1) * (path.at[k] - path.at[k - 1]);
    }

    /// <summary>A board that lies on the shoulders, so many above the lowest.</summary>
    private static Edges Borne(int i, float r)
    {
        Vector2 foot = new(r + OFF * Tall, (SHOULDER + THICK * i) * Tall);
        return new(foot, foot + new Vector2((FACE_TO - FACE_FROM) * HIGH, 0));
    }

    private static Edges Lowered(int i, float r, float u)
    {
        var from = Borne(i, r);
        var lift = new Vector2(0, (1 - .6f * u) * MathF.Sin(MathF.PI * u) * LIFT);
        float c = GroundCare.Halt(u);
        return new(Vector2.Lerp(from.foot, STANDS.foot, c) + lift, Vector2.Lerp(from.top, STANDS.top, c) + lift);
    }
}
