using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The ice-cream van that parks at a small ground on a hot day, and its queue. Everything follows from the
/// day and a clock, so the same day always shows the same van and the same people.
/// </summary>
public static class IceCreamVan
{
    public sealed class Look
    {
        public string picture = "";
        public float pixels, sheetWidth, sheetHeight, vanCell, fanCell;
        /// <summary>In pixels, from the upper left corner of the sheet.</summary>
        public Dictionary<string, Rect> cells = [];
        /// <summary>The van comes from this temperature on, and to grounds up to this level.</summary>
        public int hot, small;
        public int sunnyTo, queueLeast, queueMost;
        /// <summary>The van's bearing and distance from the middle.</summary>
        public double a, r;
        public double queue, away, awaySide, from, fromSide, vanLong, vanCab, hatch0, hatch1;
        /// <summary>The vans, which take turns.</summary>
        public List<string> order = [];
        public double fanBig, fanHead, spacing, swing;
        public Vector2 shadow;
        public double serve, hand, coneBefore, walk, fade, step, stepAt, ripple, joinAt, join, fadeIn, stride, held;
        public List<double> walkSteps = [];
        public double clubShare, bald;
        public Color[] shirts = [], hair = [], skins = [], cones = [];
        public Color wafer;
    }

    public readonly record struct Day(DateTime date, bool user, bool sunny, int temperature, int level);

    /// <param name="face">Radians.</param>
    public readonly record struct Place(double a, double r, double x, double y, double face);

    public readonly record struct Pose(double x, double y, double face, double alpha, double step, bool cone);

    /// <summary>Places in the look's lists of colours; -1 for hair that is not there.</summary>
    public readonly record struct Fan(bool club, int shirt, int skin, int hair, int cone);

    /// <summary>What a customer is drawn of, from below.</summary>
    public static readonly string[] PIECES = ["shadow", "shirt", "wafer", "scoop", "head", "hair"];

    // ---- the day ------------------------------------------------------------------------------------

    public static bool Comes(Look? look, bool sunny, int temperature, int level) =>
        look != null && sunny && level > 0 && level <= look.small && temperature >= look.hot;

    /// <summary>How many people queue: the hotter the more.</summary>
    public static int Queue(Look? look, bool sunny, int temperature)
    {
        if (look == null || !sunny || temperature < look.hot) return 0;
        double share = (double)(Math.Min(temperature, look.sunnyTo) - look.hot) / (look.sunnyTo - look.hot);
        return (int)Math.Floor(share * (look.queueMost - look.queueLeast) + look.queueLeast + .5);
    }

    /// <summary>Which hot day of the season this is, from 1.</summary>
    public static int HotDay(Look look, IEnumerable<Day>? calendar, DateTime today) =>
        1 + (calendar?.Count(day => day.date < today && day.user && Comes(look, day.sunny, day.temperature, day.level)) ?? 0);

    public static int VanFor(Look look, int hotDay) => (Math.Max(1, hotDay) - 1) % look.order.Count;

    // ---- the queue ----------------------------------------------------------------------------------

    public static Vector2 At(double a, double r) => Bearing.At(a, r);

    public static double HatchAngle(Look look) =>
        look.a - 180 / Math.PI * ((look.vanLong - look.vanCab) * (look.hatch0 + look.hatch1) / 2 - look.vanLong / 2) / look.r;

    /// <summary>The first faces the hatch, the others whoever stands in front of them.</summary>
    public static Place[] Places(Look look, int n)
    {
        var places = new Place[Math.Max(0, n)];
        for (int i = 0; i < places.Length; i++)
        {
            double a = HatchAngle(look) + i * (look.spacing / look.queue) * 180 / Math.PI, radians = a * Math.PI / 180;
            places[i] = new(a, look.queue, look.queue * Math.Cos(radians), look.queue * Math.Sin(radians), i == 0 ? radians : radians - Math.PI / 2);
        }
        return places;
    }

    /// <summary>Customer number k at a moment of the van's clock; false when he is not to be seen.</summary>
    public static bool FanAt(Look look, long k, double t, Place[] places, out Pose pose)
    {
        pose = default;
        if (places.Length == 0) return false;
        double served = Math.Floor(t / look.serve), now = t - served * look.serve;
        long j = k - (long)served;
        if (j is 0 or -1) return Served(look, places[0], now + (j == 0 ? 0 : look.serve) - look.hand, out pose);
        if (j == places.Length) return Joins(look, places[^1], now - look.joinAt, out pose);
        if (j < 0 || j > places.Length) return false;

        var (place, ahead) = (places[j], places[j - 1]);
        double v = now - (look.stepAt + look.ripple * (j - 1)), share = v / look.step, moved = Blend.Smooth(share);
        bool steps = share is > 0 and < 1;
        double face = steps ? Math.Atan2(ahead.y - place.y, ahead.x - place.x) : moved >= 1 ? ahead.face : place.face;
        pose = new(place.x + moved * (ahead.x - place.x), place.y + moved * (ahead.y - place.y), face, 1, steps ? v / look.stride : 0, false);
        return true;
    }

    /// <param name="since">Seconds since the cone was handed over.</param>
    private static bool Served(Look look, Place first, double since, out Pose pose)
    {
        pose = new(first.x, first.y, first.face, 1, 0, since > -look.coneBefore);
        if (since < 0) return true;
        if (since >= look.walk) return false;
        var away = At(first.a + look.awaySide, look.queue - look.away);
        double share = since / look.walk, dx = away.X - first.x, dy = away.Y - first.y;
        pose = new(first.x + share * dx, first.y + share * dy, Math.Atan2(dy, dx), Math.Min(1, (look.walk - since) / look.fade), since / look.stride, true);
        return true;
    }

    private static bool Joins(Look look, Place last, double since, out Pose pose)
    {
        pose = default;
        if (since < 0) return false;
        var from = At(last.a + look.fromSide, look.queue - look.from);
        double share = since / look.join, moved = Blend.Smooth(share), dx = last.x - from.X, dy = last.y - from.Y;
        bool walks = share < 1;
        pose = new(from.X + moved * dx, from.Y + moved * dy, walks ? Math.Atan2(dy, dx) : last.face, Math.Min(1, since / look.fadeIn), walks ? since / look.stride : 0, false);
        return true;
    }

    /// <summary>The same customer always looks the same.</summary>
    public static Fan FanOf(Look look, long k)
    {
        double Roll(int n) => Blend.Fraction(look.walkSteps[n - 1] * (k + 1));
        int Of(int n, Color[] colours) => (int)(Roll(n) * colours.Length);
        return new(Roll(1) < look.clubShare, Of(2, look.shirts), Of(3, look.skins), Roll(4) < look.bald ? -1 : Of(5, look.hair), Of(6, look.cones));
    }

    public static double Swing(Look look, double step) => Math.Sin(2 * Math.PI * step) * look.swing;
}
