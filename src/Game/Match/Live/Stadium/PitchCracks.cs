using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The cracks that open on the pitch in the chase; more of them come in its second half.</summary>
public sealed class PitchCracks : ShapeGraphic
{
    /// <param name="late">Opens only in the second half.</param>
    public sealed record Crack(float width, bool late, params Vector2[] points);

    /// <summary>Seconds in which one grows, and between the beginnings of two.</summary>
    public const float DrawIn = 1.1f, Apart = .09f;

    /// <summary>Opacities of both halves, and how much wider all cracks are in the second.</summary>
    public const float Early = .6f, Late = .9f, Wider = 1.25f, Spread = 2;

    public static readonly Crack[] All =
    [
        new(.45f, false, new(-6.4f, 16.5f), new(-5.2f, 13.8f), new(-6.1f, 11.2f), new(-4.6f, 8.6f)),
        new(.3f, false, new(-5.2f, 13.8f), new(-3.4f, 13)),
        new(.45f, false, new(5.6f, 17.5f), new(4.4f, 15), new(5.5f, 12.6f), new(4.1f, 10.2f)),
        new(.3f, false, new(5.5f, 12.6f), new(7.2f, 11.8f)),
        new(.4f, true, new(-1.8f, 11.5f), new(-.6f, 9.4f), new(-1.5f, 7.2f)),
        new(.4f, true, new(2.6f, 19.6f), new(1.6f, 17.2f), new(2.8f, 15.4f)),
        new(.35f, true, new(-7.2f, 20.4f), new(-5.9f, 18.6f)),
        new(.4f, false, new(-3.6f, -17.2f), new(-2.4f, -19.4f), new(-3.4f, -21.6f), new(-2.2f, -24)),
        new(.4f, true, new(3.2f, -16.8f), new(2.2f, -19), new(3.4f, -21.4f)),
        new(.3f, true, new(-2.4f, -19.4f), new(-.9f, -20.2f)),
    ];

    public static readonly Color Clay = Color.Bytes(122, 74, 34), Grass = Color.Bytes(95, 106, 44);

    private bool green;
    private int had;
    private double since = -1;

    public int level { get; private set; }

    /// <summary>0 without cracks, 1 in the first half of the chase, 2 in the second and in super overs.</summary>
    public static int LevelOf(Scorecard? scorecard, Inning? inning)
    {
        if (scorecard == null || inning == null || inning == scorecard.firstInning) return 0;
        if (inning != scorecard.secondInning) return 2;
        return inning.getBallsBowled() < PitchPhase.LateBalls(inning.getFormatOvers()) ? 1 : 2;
    }

    /// <param name="drawn">New cracks grow; else they are simply there.</param>
    public void Show(int level, bool green, bool drawn)
    {
        if (level == this.level && green == this.green) return;
        drawn &= level > this.level;
        (had, since) = drawn ? (this.level, MotionTime) : (level, -1);
        (this.level, this.green) = (level, green);
        Redraw();
    }

    // They open while the game stands still, too.
    private static double MotionTime => StageClock.RealTime;

    protected override void Step()
    {
        if (since < 0) return;
        if (MotionTime - since > All.Length * Apart + DrawIn) (had, since) = (level, -1);
        Redraw();
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (level == 0) return;
        var colour = (green ? Grass : Clay).WithAlpha(level == 1 ? Early : Late);
        float wide = Spread * (level == 1 ? 1 : Wider);
        double age = since < 0 ? double.PositiveInfinity : MotionTime - since;
        int grown = 0;
        foreach (var crack in All)
        {
            int from = crack.late ? 2 : 1;
            if (from > level) continue;
            float left = had >= from ? 0 : 1 - (float)Math.Clamp((age - grown++ * Apart) / DrawIn, 0, 1);
            sketch.Line(crack.points, new Stroke(crack.width * wide) { Shown = 1 - left * left }, colour);
        }
    }
}
