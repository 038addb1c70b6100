using System.Numerics;

namespace Kestova.Screens;

// Where a scaffold or a vehicle with a crane is at a moment. Limits are shares of the show.
public static partial class UpgradeBuilders
{
    private const float DECK_ON_FROM = .09f, DECK_ON_TO = .15f, DECK_WALK_FROM = .60f, DECK_WALK_TO = .63f, DECK_DOWN_FROM = .63f, DECK_DOWN_TO = .7f;
    private const float DRIVE_ON = .1f, DRIVE_OFF_FROM = .89f, DRIVE_SEEN = .03f, DRIVE_UNSEEN = .95f, GROW_FROM = .08f, GROW_TO = .19f, FOLD_FROM = .8f, FOLD_TO = .9f, TAKE_FROM = .10f, TAKE_TO = .19f;

    /// <summary>Where a load lies on a vehicle before it is lifted, in gear units: ahead, then up.</summary>
    private const float LIES_LORRY = -2.9f, LIES_MOBILE = .4f, LIES_HIGH = 2.75f, LIES_BED = 1.15f, LIES_FLAT = 1.45f, LIES_BAR = 1.78f;

    /// <summary>The pose of a machine that is no tower crane. Points are in the picture.</summary>
    public struct Rigged
    {
        public Vector2 foot, heads, top, tip, hook, loadA, loadB;

        /// <summary>A vehicle's: how clearly it is seen, how far its boom is up, and how far the load was taken up.</summary>
        public float see, grow, lifted;

        /// <summary>A scaffold's: its height in metres, its hoist's wheel, post and bucket, and its ladder.</summary>
        public float H;
        public Vector2 wheel, post, ground, bucket, ladderFoot, ladderTop;

        /// <summary>The worker on the deck: where he is, whether he has come, and how far he has climbed down.</summary>
        public Vector2 deck;
        public float on, down;
    }

    public static Rigged RigAt(Site s, in Moment m, float sway) => s.rig switch
    {
        Rig.Scaffold => ScaffoldAt(s, m, sway),
        Rig.Lorry or Rig.Mobile => VehicleAt(s, m, sway),
        _ => new() { foot = s.crane, heads = s.heads, loadA = s.crane, loadB = s.crane },
    };

    private static Rigged ScaffoldAt(Site s, in Moment m, float sway)
    {
        var (G, r, g) = (s.G, m.rise, s.G.gear);
        Vector2 Place(float a, float c, float h) => G.From(s.crane, s.along.X * a - s.along.Y * c, s.along.X * c + s.along.Y * a, h);
        int side = MathF.Sign(s.along.X);
        float across = .65f * g * side, H = s.high * r, beam = H + 2 * g * r, end = s.hoist * (.9f * g + s.length / 2), far = -s.hoist * (s.length / 2 - .45f * g);
        float hangs = MathF.Max(0, MathF.Min(beam - .7f * g, .25f * g + H * GroundCare.Halt(m.lift)));
        float walk = Ease(m.u, DECK_WALK_FROM, DECK_WALK_TO), down = Ease(m.u, DECK_DOWN_FROM, DECK_DOWN_TO);
        var bucket = Place(end, across, hangs) + new Vector2(MathF.Max((beam - hangs) * SWING_AMP, SWING_LEAST / 2) * sway * G.pm * r, 0);
        return new()
        {
            foot = s.crane, heads = s.heads, H = H, wheel = Place(end, across, beam), post = Place(s.hoist * s.length / 2, across, beam), ground = Place(end, across, 0),
            bucket = bucket, loadA = bucket, loadB = bucket,
            on = Ease(m.u, DECK_ON_FROM, DECK_ON_TO), down = down, deck = Place(walk * far, walk * across + down * (2.25f * g * side - across), (1 - down) * H),
            ladderFoot = Place(far, 1.9f * g * side, 0), ladderTop = Place(far, across, H + .7f * g * r),
        };
    }

    private static Rigged VehicleAt(Site s, in Moment m, float sway)
    {
        var (G, g, lorry, load) = (s.G, s.G.gear, s.rig == Rig.Lorry, LoadOf(s.load));
        var P = new Rigged { foot = s.crane, heads = s.heads };
        float on = 1 - Span(m.u, 0, DRIVE_ON), off = Span(m.u, DRIVE_OFF_FROM, DRIVE_OFF_FROM + .1f), driven = (on * on + off * off) * g * s.far * (s.ahead ? 1 : -1);
        if (s.tracked)
        {
            float angle = s.trackAt + driven * s.trackWay / s.trackR * 180 / MathF.PI;
            (P.foot, P.heads) = (Ring(s.trackR, angle), AlongRing(angle) * s.trackWay);
        }
        else P.foot = G.From(s.crane, s.heads.X * driven, s.heads.Y * driven, 0);
        P.see = Span(m.u, 0, DRIVE_SEEN) * (1 - Span(m.u, DRIVE_UNSEEN, DRIVE_UNSEEN + .04f));
        P.grow = Ease(m.u, GROW_FROM, GROW_TO) * (1 - Ease(m.u, FOLD_FROM, FOLD_TO));
        P.lifted = Ease(m.u, TAKE_FROM, TAKE_TO);

        float foot = g * (lorry ? 2.7f : 2.45f), tip = foot + P.grow * (s.mast - foot);
        float high = MathF.Min(foot + P.grow * (HookHeight(s, m, 1.5f * g) - foot), tip - .2f * g * P.grow);
        var (sin, cos) = MathF.SinCos(s.from + (s.to - s.from) * m.lift);
        var reached = new Vector2(cos, sin) * P.grow * s.reach;
        Vector2 From(Vector2 ground, float up) => G.From(P.foot, ground.X, ground.Y, up);
        P.top = From(default, foot);
        P.tip = From(reached, tip);

        // On the vehicle first: along it, and on the viewer's side.
        var bed = lorry && load.bed is { } lies ? lies : new(lorry ? LIES_LORRY : LIES_MOBILE, 0);
        var aside = new Vector2(-P.heads.Y, P.heads.X) * (P.heads.X < 0 ? -1 : 1);
        var rests = (P.heads * bed.X + aside * bed.Y) * g;
        float lying = lorry ? (load.paned ? LIES_BED * g + load.drop : (load.stands ? LIES_FLAT : LIES_BAR) * g) : LIES_HIGH * g;
        float half = load.length / 2;
        float hangs = high - SLING - load.arch * P.lifted;
        var across = load.stands ? default : new Vector2(-sin, cos) * half;
        Vector2 hungA = From(reached - across, hangs), hungB = From(reached + across, load.stands ? hangs - load.length : hangs);
        var swing = new Vector2(P.lifted * P.grow * G.pm * MathF.Max((tip - high) * SWING_AMP, SWING_LEAST) * sway, 0);
        P.hook = Vector2.Lerp(From(rests, lying + .4f * g), From(reached, high), P.lifted) + swing;
        P.loadA = Vector2.Lerp(From(rests - P.heads * half, lying), hungA, P.lifted) + swing;
        P.loadB = Vector2.Lerp(From(rests + P.heads * half, lying), hungB, P.lifted) + swing;
        return P;
    }
}
