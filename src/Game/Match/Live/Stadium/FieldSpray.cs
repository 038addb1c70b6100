using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Draws the water behind a ball that rolls over a wet outfield.</summary>
public sealed class FieldSpray : PenGraphic
{
    private sealed class Live(BallSpray.Spray spray) { public readonly BallSpray.Spray spray = spray; public bool done; public double last = StageClock.GameTime; }

    /// <summary>Seconds after which a ball that nobody moves any more counts as gone.</summary>
    public const double STALE = 1;

    private readonly List<Live> live = [];
    private readonly List<BallSpray.Drop> drops = [];
    private bool reduced;

    /// <summary>Drops in the picture.</summary>
    public int shown => drops.Count;

    public static FieldSpray On(Node people, int at) =>
        new Node("ball_spray", people) { Size = default, Position = default, SiblingIndex = at }.Add(new FieldSpray { Color = BallSpray.COLOUR, reduced = ReducedMotion.Enabled });

    /// <summary>Begins the spray of a ball; the answer is called each frame with the share of its way. None on dry grass.</summary>
    public Action<float>? Roll(BallSpray.Roll roll, double damp, uint seed)
    {
        if (reduced || damp < BallSpray.LEAST) return null;
        var ball = new Live(new(seed));
        live.Add(ball);
        double before = -1, beforeAt = 0;
        return t =>
        {
            double now = StageClock.GameTime;
            if (before >= 0 && t > roll.start)
            {
                double from = Math.Max(before, roll.start), to = Math.Min(1, t);
                double seconds = Math.Max(BallSpray.FRAME, (t - from) * (now - beforeAt) / Math.Max(1e-6, t - before));
                ball.spray.Run(Vector2.Lerp(roll.bat, roll.to, (float)from), Vector2.Lerp(roll.bat, roll.to, (float)to), seconds, now, damp);
            }
            (before, beforeAt, ball.last, ball.done) = (t, now, now, ball.done || t >= 1);
        };
    }

    public void Clear() { live.Clear(); drops.Clear(); Stage.PictureChanged(); }

    protected override void LateStep()
    {
        if (live.Count == 0 && drops.Count == 0) return;
        double now = StageClock.GameTime;
        drops.Clear();
        for (int i = live.Count - 1; i >= 0; i--)
        {
            live[i].spray.At(now, drops);
            if (live[i].spray.count == 0 && (live[i].done || now - live[i].last > STALE)) live.RemoveAt(i);
        }
        Stage.PictureChanged();
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        foreach (var drop in drops) pen.Disc(new((float)drop.x, (float)(drop.y + BallSpray.LIFT * drop.z)), (float)drop.r, Color.White.WithAlpha((float)drop.a));
    }
}
