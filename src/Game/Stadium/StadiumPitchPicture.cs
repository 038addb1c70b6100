using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The pitch from close by, while it is prepared: painted grass, and over it the strip of the surface and strength
/// that are looked at. Its pictures are let go when it has faded out.
/// </summary>
public sealed class StadiumPitchPicture : Component
{
    public const string Root = "Stadium/Pitch/";
    public const float FadeSeconds = .25f, SwapSeconds = .28f;

    /// <summary>Kept clear at the foot, for the pitch's name.</summary>
    public const float Caption = 64;

    /// <param name="middle">The line that the view centres on.</param>
    public sealed record Frame(float width, float height, float bandTop, float bandHeight, float middle);

    private static Frame? layout;

    private readonly TextureView ground, fading, band;
    private FadeGroup group = null!;
    private float target;
    private double swapStart = -1;

    private StadiumPitchPicture(Node root) => (ground, fading, band) = (Layer("Ground", root), Layer("Last surface", root), Layer("Surface", root));

    /// <summary>None without the data; then there is no picture.</summary>
    public static Frame? Layout => layout ??= ArtObject.Read(Root + "pitch", json =>
    {
        var file = ArtObject.Parse(json);
        return new Frame(file.Float("width"), file.Float("height"), file.Float("bandTop"), file.Float("bandHeight"), file.Pair("middle").Y);
    });

    public bool Showing => target > 0;
    public float Alpha { get; private set; }

    /// <summary>The strip on show.</summary>
    public string? Shown { get; private set; }

    public static StadiumPitchPicture Create(Node view)
    {
        var root = new Node("Pitch picture", view).Fill();
        root.Add<RectClip>();
        var picture = new StadiumPitchPicture(root) { group = root.Add(new FadeGroup { Opacity = 0, TakesTaps = false }) };
        return root.Add(picture);
    }

    private static TextureView Layer(string name, Node root) => new Node(name, root).Add(new TextureView { TakesTaps = false, Enabled = false });

    // ---- names of the pictures ------------------------------------------------------------------

    public static string Surface(PitchConditions surface) => MatchPreviewRules.PitchArt(surface);

    public static string Name(PitchConditions surface, int strength) =>
        Surface(surface) is var name && name == "mixed" ? name : $"{name}-{Math.Clamp(strength, 2, 5)}";

    public static Texture? Card(PitchConditions surface, int strength) => Resources.Texture($"{Root}card-{Name(surface, strength)}");

    // ---- showing --------------------------------------------------------------------------------

    /// <summary>The painted ground in the view, y down: it covers all, with the pitch between title and caption.</summary>
    public static Rect GroundRect(Frame frame, Vector2 view, float bar)
    {
        float scale = MathF.Max(view.X / frame.width, view.Y / frame.height);
        float x = (view.X - frame.width * scale) / 2, y = (view.Y + bar - Caption) / 2 - scale * frame.middle;
        return new(x, Math.Clamp(y, MathF.Min(0, view.Y - frame.height * scale), 0), frame.width * scale, frame.height * scale);
    }

    /// <param name="bar">What the title covers of the view.</param>
    public void Show(bool on, PitchConditions surface, int strength, Vector2 view, float bar)
    {
        target = on && Layout != null ? 1 : 0;
        if (Layout is { } frame && (target > 0 || Alpha > 0))
        {
            ground.Texture ??= Resources.Texture(Root + "ground");
            if (Name(surface, strength) is var name && name != Shown) Swap(name);
            var place = GroundRect(frame, view, bar);
            float scale = place.width / frame.width;
            ground.Node.PlaceFromCorner(place.x, place.y, place.width, place.height);
            foreach (var strip in new[] { band, fading })
                strip.Node.PlaceFromCorner(place.x, place.y + scale * frame.bandTop, place.width, scale * frame.bandHeight);
            if (ReducedMotion.Enabled) Alpha = target;
        }
        Apply();
    }

    private void Swap(string name)
    {
        if (Shown != null && Alpha > 0 && !ReducedMotion.Enabled)
        {
            (fading.Texture, fading.Enabled, band.DrawOpacity) = (band.Texture, true, 0);
            swapStart = MotionClock.Now;
        }
        (band.Texture, Shown) = (Resources.Texture($"{Root}strip-{name}"), name);
    }

    protected override void Step()
    {
        if (Alpha != target)
        {
            float by = (float)StageClock.RealDelta / FadeSeconds;
            Alpha += Math.Clamp(target - Alpha, -by, by);
            Apply();
        }
        if (swapStart < 0) return;
        float t = Math.Clamp((float)(MotionClock.Now - swapStart) / SwapSeconds, 0, 1);
        band.DrawOpacity = Blend.Smooth(t);
        if (t >= 1) EndSwap();
    }

    private void Apply()
    {
        group.Opacity = Blend.Smooth(Alpha);
        bool seen = Alpha > 0 || target > 0;
        ground.Enabled = band.Enabled = seen;
        if (seen) return;
        EndSwap();
        Release();
    }

    private void EndSwap() => (swapStart, band.DrawOpacity, fading.Enabled, fading.Texture) = (-1, 1, false, null);

    private void Release()
    {
        foreach (var layer in new[] { ground, band })
        {
            if (layer.Texture is { } texture) Resources.Release(texture);
            layer.Texture = null;
        }
        Shown = null;
    }

    protected override void Destroyed() => Release();
}
