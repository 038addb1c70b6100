using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Small discs that fly, fall and fade, each by a formula of its age. Places are units from the node's middle.</summary>
public sealed class Particles : PenGraphic
{
    /// <param name="Born">Seconds after the start.</param>
    public readonly record struct Particle(Vector2 From, Vector2 Speed, double Born, float Life, float Size, Color Color);

    private readonly double start = StageClock.GameTime;

    public required Particle[] All;

    /// <summary>Units a second, each second.</summary>
    public float Gravity;

    /// <summary>The share of its speed that a particle loses over its life.</summary>
    public float Drag;

    /// <summary>Each draws a line of light behind it, as long as its way in so many seconds.</summary>
    public float Trail;

    /// <summary>Each begins anew when it has faded, and glows up before.</summary>
    public bool Twinkles;

    /// <summary>Nothing is born after this age of the effect.</summary>
    public double BirthsEnd = double.PositiveInfinity;

    private double? end;

    // The first picture without particles is new as well.
    protected override void Step()
    {
        end ??= Twinkles || All.Length == 0 ? double.PositiveInfinity : All.Max(particle => particle.Born + particle.Life);
        if (StageClock.GameTime - StageClock.GameDelta - start < end) Stage.PictureChanged();
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        double now = StageClock.GameTime - start;
        foreach (ref readonly var particle in All.AsSpan())
        {
            double age = now - particle.Born;
            if (age < 0) continue;
            if (Twinkles) age %= particle.Life;
            else if (age >= particle.Life || particle.Born > BirthsEnd) continue;
            float t = (float)(age / particle.Life);
            var place = At(particle, (float)age);
            float alpha = Twinkles ? MathF.Sin(t * MathF.PI) : 1 - t * t;
            if (Trail > 0) pen.Line(At(particle, MathF.Max(0, (float)age - Trail)), place, particle.Size, particle.Color.WithAlpha(particle.Color.a * alpha * .45f));
            if (Twinkles) Star(pen, place, particle.Size * (.4f + .6f * alpha), particle.Color.WithAlpha(particle.Color.a * alpha));
            else pen.Disc(place, particle.Size, particle.Color.WithAlpha(particle.Color.a * alpha));
        }

        Vector2 At(in Particle particle, float age) => rect.Centre + particle.From + particle.Speed * (age * (1 - Drag * age / particle.Life / 2)) - new Vector2(0, Gravity / 2 * age * age);
    }

    /// <summary>Four points, upright.</summary>
    private static void Star(Pen pen, Vector2 middle, float size, Color colour)
    {
        Span<Vector2> points = stackalloc Vector2[8];
        for (int i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            points[i] = middle + new Vector2(sin, cos) * (i % 2 == 0 ? size : size * .26f);
        }
        pen.Polygon(points, colour);
    }

    /// <summary>An effect's own numbers, so that a spark never changes the career's luck.</summary>
    public static Particle[] Many(int count, Func<SeededRandom, int, Particle> make)
    {
        var random = new SeededRandom((int)StageClock.TickCount);
        var all = new Particle[count];
        for (int i = 0; i < count; i++) all[i] = make(random, i);
        return all;
    }
}

/// <summary>The stored effects, and where they start on the page.</summary>
public static class EffectTemplates
{
    public const string Burst = "prefabs/effects/CircleBurst", Heal = "prefabs/effects/HealField", Stars = "prefabs/effects/twinkling_stars/main_menu_stars";
    private const float TopEdge = 5;

    public static readonly string[] Fireworks =
        [.. new[] { "Red", "Blue", "Yellow", "Green", "Purple" }.Select(colour => $"prefabs/effects/fireworks/Firework{colour}Cluster")];

    private static readonly Color[] fireworkColours =
        [Color.Hex("#FF5A4D"), Color.Hex("#5AA9FF"), Color.Hex("#FFD75A"), Color.Hex("#5AE08A"), Color.Hex("#C27BFF")];

    public static void Register()
    {
        Add(Burst, () => new Particles
        {
            Drag = .9f,
            All = Particles.Many(40, (random, i) => new(default, Way(i * 9) * (130 + 70 * (float)random.NextDouble()), 0, .9f, 2 + 2 * (float)random.NextDouble(),
                i % 3 == 0 ? Color.White : VornColor.GOLD)),
        });
        Add(Heal, () => new Particles
        {
            All = Particles.Many(90, (random, i) => new(new((float)(random.NextDouble() - .5) * 300, 0), new((float)(random.NextDouble() - .5) * 14, 90 + 60 * (float)random.NextDouble()),
                i * .05, 2.4f, 2 + 4 * (float)random.NextDouble(), VornColor.GREEN.color.WithAlpha(.75f))),
        });
        // In the menu's upper band, around the trophy: further left they would lie among the words.
        Add(Stars, () => new Particles
        {
            Twinkles = true,
            All = Particles.Many(14, (random, i) => new(new(42 + (i + (float)random.NextDouble()) / 14 * 124, 247 + 50 * (float)random.NextDouble()), default,
                -4 * random.NextDouble(), 1.8f + 2.4f * (float)random.NextDouble(), 2 + 3.2f * (float)random.NextDouble(), Color.Hex("#FFF3CF").WithAlpha(.85f))),
        });
        for (int i = 0; i < Fireworks.Length; i++)
        {
            var colour = fireworkColours[i];
            Add(Fireworks[i], () => new Particles { Gravity = 60, Drag = .98f, Trail = .13f, All = Cluster(colour) });
        }
    }

    private static Particles.Particle[] Cluster(Color colour)
    {
        var middle = Vector2.Zero;
        return Particles.Many(90, (random, i) =>
        {
            if (i == 0) middle = new((float)(random.NextDouble() - .5) * 230, 90 + 160 * (float)random.NextDouble());
            // Most of them fly as one ball, seen from outside; the rest glitter within.
            float reach = i % 4 == 0 ? (float)random.NextDouble() * .7f : MathF.Sqrt(1 - MathF.Pow((float)random.NextDouble(), 2) * .6f);
            return new(middle, Way(i * 137.5f) * 130 * reach, 0, 1.1f + .6f * (float)random.NextDouble(), 1 + .9f * (float)random.NextDouble(), i % 5 == 0 ? Color.White : colour);
        });
    }

    private static Vector2 Way(float degrees) { var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180); return new(cos, sin); }

    private static void Add(string path, Func<Particles> make) => Templates.Register(path, () =>
    {
        var root = new Node(path[(path.LastIndexOf('/') + 1)..]) { Growth = default };
        root.Add(make());
        return root;
    });

    /// <summary>A root over the page's middle, raised by a height of which 5 is the upper edge.</summary>
    internal static Node Root(string name, float height = 0)
    {
        var canvas = GameManager.canvas;
        return new Node(name, canvas) { Growth = default, Position = new(0, height / TopEdge * canvas.Height / 2) };
    }
}

public sealed class CircleBurstEffect : ProjectBaseBehavior
{
    public Node? rootGO;
    public void runEffect() => Prefabs.load(EffectTemplates.Burst, rootGO = EffectTemplates.Root("CircleBurst", .2f));
}

public sealed class FireworksEffect : ProjectBaseBehavior
{
    private static readonly double[] pauses = [.4, .7, .4, .6, .6];

    public Node? rootGO;

    public void startFireworks()
    {
        rootGO = EffectTemplates.Root("Fireworks");
        Run(Launch());
    }

    /// <summary>What flies already burns out.</summary>
    public void stopFireworks() => StopRoutines();

    private IEnumerator Launch()
    {
        while (true)
            for (int i = 0; i < pauses.Length; i++)
            {
                var cluster = Prefabs.load(EffectTemplates.Fireworks[i], rootGO);
                Tween.After(2, cluster.Destroy).BoundTo(cluster);
                yield return Wait.Seconds(pauses[i]);
            }
    }
}

public sealed class MedicalBubblesEffect : ProjectBaseBehavior
{
    public Node? rootGO;
    public Particles? system;

    public void runEffect()
    {
        rootGO = EffectTemplates.Root("MedicalBubbles", -4);
        system = Prefabs.load<Particles>(EffectTemplates.Heal, rootGO);
        system.BirthsEnd = 3;
    }
}

public sealed class StarsEffect : ProjectBaseBehavior
{
    public Node? rootGO;
    public Particles? system;

    public void createMainMenuSceneStarsEffect() => system = Prefabs.load<Particles>(EffectTemplates.Stars, rootGO = EffectTemplates.Root("Stars"));
}
