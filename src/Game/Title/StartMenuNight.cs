using System.Numerics;
using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The stadium behind the title: dark at first, then its towers light up while the view comes nearer, the
/// scoreboard glows in changing colours, and cameras flash in the stands.
/// </summary>
public sealed class StartMenuNight : Component
{
    public const double Dark = .5, Rise = 3.7, AllOn = Dark + Rise, FlashesFrom = 3.7, FlashRate = 2, FlashLife = .14, CutMin = 3, CutMax = 5,
        PushFrom = .5, PushOver = 5.5, PushLands = PushFrom + PushOver;
    public const float PushTo = 1.06f, ScoreGlow = .22f, ScoreSwell = .04f, ScoreSwellSpeed = 2.1f;
    public const int Seed = 20260927;
    private const float FlashCore = 1.1f, FlashGlow = 5, FlashSpike = 6, FlashShown = 12, GlareWide = 64, GlareTall = 44;

    /// <summary>Green, amber and pale blue.</summary>
    public static readonly Color[] ScoreColours = [Color.Hex("#46AA5A"), Color.Hex("#F0C86E"), Color.Hex("#96BEFF")];

    private sealed record Flash(Node rect, Image image) { public double born; }

    /// <summary>Places in the stadium's picture, in its pixels from the upper left corner.</summary>
    private sealed class Anchors
    {
        public int[] crop { get; set; } = [];
        public float[] crowd { get; set; } = [];
        public float[] scoreboard { get; set; } = [];
        public float[] wicket { get; set; } = [];
        public float[] lamps { get; set; } = [];

        public int CrowdCount => crowd.Length / 2;

        /// <summary>As a share of the picture, from its lower left corner.</summary>
        public Vector2 Fraction(float[] points, int i) => new(points[2 * i] / crop[2], 1 - points[2 * i + 1] / crop[3]);

        public Vector2 Wicket => wicket.Length == 2 ? Fraction(wicket, 0) : new(.5f);

        public static Anchors? Read() =>
            Resources.Text("StartMenu/night-anchors") is { } text && JsonSerializer.Deserialize<Anchors>(text) is { crop.Length: 4 } read ? read : null;
    }

    private readonly List<Flash> flashes = [];
    private readonly SeededRandom random = new(Seed);
    private readonly Material additive = Material.Add();

    private TextureView picture = null!, lights = null!;
    private Texture? darkTexture, litTexture, flashTexture;
    private Sprite flashSprite = null!;
    private Node flashLayer = null!;
    private Node? glareLayer;
    private StartMenuScoreboard scoreboard = null!;
    private Anchors? anchors;
    private double started, nextFlash, nextCut;
    private int scoreColour;
    private bool lit, still, pushed;

    public static float Smoother(double v)
    {
        v = Math.Clamp(v, 0, 1);
        return (float)(v * v * v * (v * (v * 6 - 15) + 10));
    }

    /// <summary>How far the lights are up at a time of the show, 0 to 1.</summary>
    public static float LightsLevel(double t) => Smoother((t - Dark) / Rise);

    public static float PushScale(double t) => 1 + (PushTo - 1) * Smoother((t - PushFrom) / PushOver);

    public static float FlashLevel(double age) => age is >= 0 and < FlashLife ? (float)Math.Exp(-3 * age / FlashLife) : 0;

    /// <summary>Time to the next of events that come at random at a mean rate.</summary>
    private double Gap(double rate) => -Math.Log(1 - random.NextDouble()) / rate;

    public void Setup(TextureView stadium)
    {
        picture = stadium;
        darkTexture = Resources.Texture("StartMenu/night-base");
        litTexture = Resources.Texture("StartMenu/night-full");
        picture.Texture = darkTexture;
        // All towers come up together, so the lit picture fading in over the dark one is the light that they
        // add. A layer of light for each tower looks the same and takes five times as long to draw.
        lights = Layer("Floodlights", new TextureView { Texture = litTexture, Color = Color.White.WithAlpha(0) });
        lights.Material = null;
        anchors = Anchors.Read();
        if (anchors != null) Node.Pivot = anchors.Wicket;
        scoreboard = Layer("Scoreboard", new StartMenuScoreboard());
        if (anchors != null) scoreboard.SetOutline([.. Enumerable.Range(0, anchors.scoreboard.Length / 2).Select(i => anchors.Fraction(anchors.scoreboard, i))]);
        flashLayer = new Node("Camera flashes", Node).Fill();
        flashSprite = new Sprite(flashTexture = FlashPicture());
        started = MotionClock.Now;
        nextFlash = FlashesFrom + Gap(FlashRate);
        Advance(0);
    }

    private T Layer<T>(string name, T graphic) where T : Graphic
    {
        graphic.TakesTaps = false;
        graphic.Material = additive;
        return new Node(name, Node).Fill().Add(graphic);
    }

    /// <summary>A layer between the stadium and the flashes.</summary>
    public Node LayerUnderFlashes(string name)
    {
        var layer = new Node(name, Node).Fill();
        layer.MoveBefore(flashLayer);
        return layer;
    }

    /// <summary>Lets the floodlights blaze through the shade that lies over the picture.</summary>
    /// <param name="layer">Lies over the shade, exactly as the picture does.</param>
    public void Glare(Node layer)
    {
        if (anchors == null) return;
        glareLayer = layer;
        var glow = MatchLights.Made("floodlight glare", 64, (u, v) => Color.White.WithAlpha(.5f * MathF.Exp(-5 * (u * u + v * v)) * MathF.Max(0, 1 - u * u - v * v)));
        for (int i = 0; i < anchors.lamps.Length / 2; i++)
            new Node("glare", layer) { Anchor = anchors.Fraction(anchors.lamps, i), Size = new(GlareWide, GlareTall), Position = default }
                .Add(new TextureView { Texture = glow, Material = additive, TakesTaps = false, Color = Color.Clear });
    }

    protected override void Step() => Advance(MotionClock.Now - started);

    protected override void Destroyed()
    {
        additive.Dispose();
        flashTexture?.Dispose();
        foreach (var texture in (ReadOnlySpan<Texture?>)[darkTexture, litTexture]) Free(texture);
    }

    /// <summary>Holds the final pose at once.</summary>
    public void Still()
    {
        still = true;
        Advance(MotionClock.Now - started);
    }

    private void Advance(double t)
    {
        if (!pushed)
        {
            Node.Scale = new(still ? PushTo : PushScale(t));
            pushed = still || t >= PushLands;
        }
        if (!lit)
        {
            float level = LightsLevel(t);
            if (still || level >= 1) Light();
            else lights.Color = Color.White.WithAlpha(level);
        }
        if (glareLayer != null)
        {
            glareLayer.Scale = Node.Scale;
            foreach (var glare in glareLayer.Children) glare.Get<TextureView>()!.Color = Color.White.WithAlpha(lit ? 1 : LightsLevel(t));
        }
        if (t >= nextCut)
        {
            if (t - nextCut > CutMax) nextCut = t;
            nextCut += CutMin + (CutMax - CutMin) * random.NextDouble();
            // One of the other two: every change is seen.
            scoreColour = (scoreColour + 1 + random.Next(2)) % ScoreColours.Length;
        }
        scoreboard.Color = ScoreColours[scoreColour].WithAlpha(still ? ScoreGlow : ScoreGlow + ScoreSwell * (float)Math.Sin(ScoreSwellSpeed * t));
        Flashes(t);
    }

    private void Light()
    {
        lit = true;
        picture.Texture = litTexture;
        lights.Enabled = false;
        Free(darkTexture);
        darkTexture = null;
    }

    private static void Free(Texture? texture)
    {
        if (texture == null) return;
        Resources.Release(texture);
        texture.Dispose();
    }

    private void Flashes(double t)
    {
        if (still) { foreach (var flash in flashes) flash.image.Enabled = false; return; }
        if (anchors is not { CrowdCount: > 0 }) return;
        // After a pause nothing is made up for.
        if (t - nextFlash > 1) nextFlash = t;
        for (; t >= nextFlash; nextFlash += Gap(FlashRate)) Pop(nextFlash);
        foreach (var flash in flashes)
        {
            if (!flash.image.Enabled) continue;
            double age = t - flash.born;
            float level = FlashLevel(age);
            if (level <= 0 && age > 0) { flash.image.Enabled = false; continue; }
            flash.image.Color = Color.White.WithAlpha(level);
            flash.rect.Scale = new(.55f + .45f * level);
        }
    }

    private void Pop(double born)
    {
        var flash = flashes.Find(free => !free.image.Enabled);
        if (flash == null)
        {
            var rect = new Node("Flash", flashLayer) { Size = new(FlashShown) };
            flashes.Add(flash = new(rect, rect.Add(new Image { Sprite = flashSprite, Material = additive, TakesTaps = false })));
        }
        flash.rect.Anchor = anchors!.Fraction(anchors.crowd, random.Next(anchors.CrowdCount));
        flash.rect.Position = default;
        flash.born = born;
        flash.image.Color = Color.White.WithAlpha(0);
        flash.image.Enabled = true;
    }

    private static Texture FlashPicture()
    {
        const int side = 64;
        const float span = 2 * FlashSpike / side;
        var pixels = new byte[side * side * 4];
        for (int row = 0; row < side; row++)
            for (int column = 0; column < side; column++)
            {
                float u = MathF.Abs(column + .5f - side / 2) * span, v = MathF.Abs(row + .5f - side / 2) * span, r = MathF.Sqrt(u * u + v * v);
                float glow = r < FlashCore ? 1 - .4f * r / FlashCore : .6f - .6f * Math.Clamp((r - FlashCore) / (FlashGlow - FlashCore), 0, 1);
                float out1 = Math.Clamp((MathF.Max(u, v) - 4.5f) / 1.5f, 0, 1);
                float spike = Math.Clamp(1 - MathF.Min(u, v) / .35f, 0, 1) * .7f * (1 - out1 * out1 * (3 - 2 * out1));
                (byte, byte, byte, byte) pixel = (242, 247, 255, Color.Channel(MathF.Max(glow, spike)));
                int at = (row * side + column) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = pixel;
            }
        var texture = Texture.FromPixels(side, side, pixels);
        texture.Mipmaps = false;
        return texture;
    }
}

/// <summary>The glowing face of the scoreboard.</summary>
public sealed class StartMenuScoreboard : MeshGraphic
{
    private Vector2[] points = [];

    /// <summary>A convex outline in order, as shares of the rectangle.</summary>
    public void SetOutline(Vector2[]? outline) { points = outline ?? []; Redraw(); }

    protected override void SizeChanged() => Redraw();

    private void Redraw()
    {
        Clear();
        if (points.Length < 3) return;
        var r = Node.Rect;
        foreach (var point in points) { Points.Add(new(r.x + r.width * point.X, r.y + r.height * point.Y)); Colors.Add(new(255, 255, 255)); }
        for (int i = 1; i < points.Length - 1; i++) Triangles.AddRange([0, i, i + 1]);
        Changed();
    }
}
