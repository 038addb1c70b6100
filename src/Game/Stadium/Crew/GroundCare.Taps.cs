using System.Numerics;

namespace Kestova.Screens;

// Whoever works on the ground raises his cap when he is tapped.
public static partial class GroundCare
{
    // Seconds.
    private const float TIP_REACH = .2f, TIP_UP = .22f, TIP_HOLD = .55f, TIP_DOWN = .24f, TIP_BACK = .22f;

    // Figure units; the second is waves a second.
    private const float TIP_WAVE = .045f, TIP_WAVE_HZ = 3;

    /// <summary>How high above the head the cap is raised and how far to the side, in figure units.</summary>
    public const float TIP_HIGH = .52f, TIP_OUT = .3f;

    /// <summary>How long a greeting takes.</summary>
    public const float TIP_SECONDS = TIP_REACH + TIP_UP + TIP_HOLD + TIP_DOWN + TIP_BACK;

    private const float UNIT = TALL * PER_METRE;

    public enum Who { Hose, Roller, Rider }

    /// <summary>A greeting: turned to the viewer and cap raised, both 0..1, and how far aside the cap is, in figure units.</summary>
    public readonly record struct Tip(float look, float lift, float wave);

    /// <summary>False before and after the greeting.</summary>
    public static bool TipAt(float x, out Tip tip)
    {
        const float UP = TIP_REACH + TIP_UP, HELD = UP + TIP_HOLD, DOWN = HELD + TIP_DOWN;
        tip = default;
        if (x is not (>= 0 and < TIP_SECONDS)) return false;
        tip = new(
            x < DOWN ? Halt(x / TIP_REACH) : 1 - Halt((x - DOWN) / TIP_BACK),
            x < HELD ? Halt((x - TIP_REACH) / TIP_UP) : 1 - Halt((x - HELD) / TIP_DOWN),
            x is >= UP and < HELD ? TIP_WAVE * MathF.Sin((x - UP) * 2 * MathF.PI * TIP_WAVE_HZ) : 0);
        return true;
    }

    /// <summary>A direction turned toward the viewer, the shorter way round.</summary>
    public static Vector2 TurnedToViewer(Vector2 aim, float by)
    {
        float angle = MathF.Atan2(aim.Y, aim.X);
        var (sin, cos) = MathF.SinCos(angle + MathF.IEEERemainder(MathF.PI / 2 - angle, 2 * MathF.PI) * by);
        return new(cos, sin);
    }

    public static TapBox FigureBox(in Man man)
    {
        var pose = PoseOf(man);
        float Left(float x) => MathF.Min(x, MathF.Min(pose.hat.X - pose.brim.X, MathF.Min(pose.hand.X - pose.coil / 2, pose.tip.X)));
        float Right(float x) => MathF.Max(x, MathF.Max(pose.hat.X + pose.brim.X, MathF.Max(pose.hand.X + pose.coil / 2, pose.tip.X)));
        return new(
            new(Left(pose.feet.X - .36f * UNIT) - .06f * UNIT, pose.hat.Y - pose.brim.Y - .14f * UNIT),
            new(Right(pose.feet.X + .48f * UNIT) + .06f * UNIT, pose.feet.Y + .3f * UNIT));
    }

    public static TapBox DrumBox(in Man man)
    {
        var at = Spot(man.drum);
        return new(at - new Vector2(.9f, E * .8f + C * 2 * DRUM_R + .1f) * UNIT, at + new Vector2(.9f, E * .8f + .1f) * UNIT);
    }

    public static TapBox RigBox(in Rig rig)
    {
        var at = Spot(rig.at);
        var box = TapBox.Empty;
        for (int i = -1; i <= 1; i += 2)
            for (int j = -1; j <= 1; j += 2)
            {
                float ahead = j * 1.16f, across = i * .62f;
                var corner = at + new Vector2(rig.facing.X * ahead - rig.facing.Y * across, E * (rig.facing.Y * ahead + rig.facing.X * across)) * UNIT;
                box = box.With(corner).With(corner - new Vector2(0, RIG_HEIGHT * C * UNIT));
            }
        return new(box.least - new Vector2(.12f, .12f) * UNIT, box.most + new Vector2(.24f, .2f) * UNIT);
    }

    /// <summary>Who can be tapped, and where; returns how many.</summary>
    public static int WhoIsOut(int level, float t, Span<Who> who, Span<TapBox> boxes)
    {
        int count = 0;
        if (level > BY_HAND)
        {
            if (RideOn(t, out var rig) && rig.see >= 1) (who[count], boxes[count++]) = (Who.Rider, RigBox(rig));
            return count;
        }
        if (Hose(t, out var hose) && hose.see >= 1) (who[count], boxes[count++]) = (Who.Hose, FigureBox(hose));
        if (Roller(t, out var roller) && roller.see >= 1) (who[count], boxes[count++]) = (Who.Roller, FigureBox(roller).With(DrumBox(roller)));
        return count;
    }

    /// <summary>Of all that a tap hits, whoever is nearest.</summary>
    public static bool TapHits(int level, float t, StadiumGroundCare.Frame frame, Vector2 point, out Who hit)
    {
        Span<Who> who = stackalloc Who[2];
        Span<TapBox> boxes = stackalloc TapBox[2];
        hit = default;
        float nearest = float.MaxValue;
        int count = WhoIsOut(level, t, who, boxes);
        for (int i = 0; i < count; i++)
        {
            float away = Vector2.DistanceSquared(frame.View(boxes[i].Middle), point);
            if (!boxes[i].IsHit(frame, point) || away >= nearest) continue;
            (hit, nearest) = (who[i], away);
        }
        return nearest < float.MaxValue;
    }
}
