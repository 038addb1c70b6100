/*
 * Computes each picture from its time t alone, so the sixty can be drawn in parallel and in any
 * order. Frame lays flash, sparks and confetti on each other; their chance values are looked up in
 * grain by piece and purpose, never by time, so that a piece keeps its path from picture to
 * picture.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>One second of gold sparks and confetti in sixty pictures, clear at both ends.</summary>
public static class Burst
{
    private const int SIDE = 384, FRAMES = 60;
    private static readonly Grain grain = new(404);

    /// <summary>
    /// Dividing by 59 puts t at exactly 0 in the first picture and 1 in the last, which Frame
    /// leaves empty.
    /// </summary>
    public static void Paint(Output output) => Parallel.For(0, FRAMES, i => output.Png($"animation_sprites/explosion/burst{i + 1:0000}", SIDE, SIDE, canvas => Frame(canvas, i / (FRAMES - 1.0))));

    private static void Frame(SKCanvas canvas, double t)
    {
        if (t is <= 0 or >= 1) return;
        const double middle = SIDE / 2.0;
        // The flash from which all comes.
        double flash = Math.Max(0, 1 - t / .28);
        // The flash lasts until t = .28, up to picture 17, while its radius grows from 30 towards
        // 180, within the half side of 192.
        if (flash > 0)
        {
            float r = (float)(30 + 150 * Math.Sqrt(t / .28));
            SKColor[] glow = [new(255, 250, 220, (byte)(235 * flash)), new(255, 206, 84, (byte)(140 * flash)), new(255, 190, 60, 0)];
            using var shader = SKShader.CreateRadialGradient(new((float)middle, (float)middle), r, glow, [0, .4f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            canvas.DrawCircle((float)middle, (float)middle, r, paint);
        }
        // Sparks fly straight and burn out; each draws a tail.
        for (int i = 0; i < 44; i++)
        {
            double life = .5 + .4 * grain.At(i, 1), age = t / life;
            if (age >= 1) continue;
            // Each spark has its own 44th of the circle, which spreads them all round. Most of the
            // way is done early: at half its life a spark has gone 81 percent.
            double turn = 2 * Math.PI * (i + .7 * grain.At(i, 2)) / 44, reach = (92 + 92 * grain.At(i, 3)) * (1 - Math.Pow(1 - age, 2.4)), tail = (10 + 26 * grain.At(i, 4)) * (1 - age);
            double x = middle + reach * Math.Cos(turn), y = middle + reach * Math.Sin(turn) + 30 * age * age;
            byte alpha = (byte)(255 * Math.Min(1, (1 - age) * 2.2));
            canvas.Line(new(255, 196, 46, (byte)(alpha * .7)), 4.4, (x - tail * Math.Cos(turn), y - tail * Math.Sin(turn)), (x, y));
            canvas.Disc(new(255, 246, 206, alpha), x, y, 3.6 * (1 - .5 * age));
        }
        // Confetti is slower, turns over and sinks.
        for (int i = 0; i < 58; i++)
        {
            double turn = 2 * Math.PI * grain.At(i, 11), reach = (40 + 128 * grain.At(i, 12)) * (1 - Math.Pow(1 - t, 2.8)), spin = t * (4 + 7 * grain.At(i, 13)) + i;
            // The last two terms lift a piece until t = .18, then let it sink, to 48 pixels lower
            // at the end.
            double x = middle + reach * Math.Cos(turn) + 7 * Math.Sin(spin), y = middle + reach * Math.Sin(turn) * .9 - 26 * t + 74 * t * t;
            double fade = Math.Min(1, t / .06) * Math.Min(1, (1 - t) * 3.2), wide = 4.5 + 3.5 * grain.At(i, 14);
            var colour = i % 3 == 0 ? Palette.Gold : Palette.Shirts.Pick(grain.At(i, 15));
            canvas.Save();
            canvas.Translate((float)x, (float)y);
            canvas.RotateRadians((float)(spin * .8));
            // The height never falls below .15, so that a turning piece does not vanish when seen
            // edge-on.
            canvas.Scale(1, (float)(.15 + .85 * Math.Abs(Math.Cos(spin * 1.7))));
            using var paint = new SKPaint { Color = Brush.Light(colour, Math.Cos(spin * 1.7) > 0 ? .18 : 0).WithAlpha((byte)(255 * fade)), IsAntialias = true };
            canvas.DrawRect(SKRect.Create((float)-wide, (float)(-wide * .6), (float)(2 * wide), (float)(1.2 * wide)), paint);
            canvas.Restore();
        }
    }
}
