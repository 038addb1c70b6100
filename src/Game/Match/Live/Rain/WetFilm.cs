using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The darkness of wet grass, as a small picture that is stretched over the field and the green around it. It is worked
/// out point by point here: a shader over the whole ground would take a tenth of a second for each step of the drying.
/// </summary>
public sealed class WetFilm
{
    public const string NAME = "wet_grass";

    /// <summary>Pixels a side, and field units from the middle to its edge.</summary>
    private const int Side = 144;
    public const float Reach = 172, Fades = 8;
    private const float SquareEdge = 3, RollerDries = .75f;

    /// <summary>The green on which the film gives the colour of the wet ground exactly.</summary>
    private static readonly Color Grass = Color.Bytes(66, 170, 78);

    /// <param name="patch">Low ones dry first.</param>
    /// <param name="covered">How much it lies under the covers.</param>
    /// <param name="shown">0 beyond the boards.</param>
    /// <param name="sweptAt">The share of the lap at which the roller comes by.</param>
    private readonly record struct Point(float patch, float covered, float shown, float sweptAt, float swept);

    private readonly RainGround rules;
    private readonly float soft;
    private readonly Point[] points = new Point[Side * Side];
    private readonly byte[] pixels = new byte[4 * Side * Side];
    private readonly Texture picture = new(Side, Side) { Mipmaps = false };
    private readonly float most;
    private (float soaked, float coveredSoak, float dried, float lap) shown = (-1, 0, 0, 0);

    public Node Node { get; }

    /// <param name="sweep">When the roller sweeps each point; none without one.</param>
    public WetFilm(Node field, Vector2 middle, RainGround rules, Texture patches, RainSopper? sopper, Texture? sweep)
    {
        this.rules = rules;
        soft = sopper == null ? 1 : sopper.soft / sopper.total;
        // Off until it is painted: a picture without pixels is white.
        Node = new(NAME, field) { Growth = new(2 * Reach), Position = middle, On = false };
        Node.Add(new TextureView { Texture = picture, TakesTaps = false });

        var tone = rules.tone;
        float least = MathF.Min(tone.r, MathF.Min(tone.g, tone.b));
        most = 1 - least;
        var colour = new Color(Grass.r * (tone.r - least) / most, Grass.g * (tone.g - least) / most, Grass.b * (tone.b - least) / most);
        var (patch, trail) = (patches.GetPixels(), sweep?.GetPixels());
        var square = rules.covered.Count > 0 ? rules.covered[0] : default;
        for (int i = 0; i < points.Length; i++)
        {
            // Up the page, as the rows of a picture go.
            var at = (new Vector2(i % Side + .5f, i / Side + .5f) / Side * 2 - Vector2.One) * Reach;
            float inside = Inside(at.X, square.x, square.Right) * Inside(-at.Y, square.y, square.Top);
            points[i] = new(Number(patch, patches, at, rules.patchesExtent, 0), inside, 1 - RainGround.Smooth(Reach - Fades, Reach, at.Length()),
                trail == null ? 1 : Number(trail, sweep!, at, sopper!.sweepExtent, 0), trail == null ? 0 : Number(trail, sweep!, at, sopper!.sweepExtent, 1));
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2]) = ((byte)(colour.r * 255), (byte)(colour.g * 255), (byte)(colour.b * 255));
        }
    }

    private static float Inside(float at, float from, float to) => RainGround.Smooth(-SquareEdge, SquareEdge, at - from) * RainGround.Smooth(-SquareEdge, SquareEdge, to - at);

    /// <summary>What a data picture says of a point of the field.</summary>
    private static float Number(byte[] numbers, Texture of, Vector2 at, float extent, int channel)
    {
        int x = Math.Clamp((int)((at.X / extent + 1) / 2 * of.Width), 0, of.Width - 1), y = Math.Clamp((int)((at.Y / extent + 1) / 2 * of.Height), 0, of.Height - 1);
        return numbers[4 * (y * of.Width + x) + channel] / 255f;
    }

    /// <param name="lap">The part of its lap that the roller has done; below 0 for none.</param>
    public void Paint(float soaked, float coveredSoak, float dried, float lap)
    {
        if (shown == (soaked, coveredSoak, dried, lap)) return;
        shown = (soaked, coveredSoak, dried, lap);
        Node.On = soaked > 0 || coveredSoak > 0;
        for (int i = 0; i < points.Length; i++)
        {
            ref readonly var point = ref points[i];
            float wet = point.shown <= 0 ? 0 : point.shown * rules.WetAt(point.patch, soaked + (coveredSoak - soaked) * point.covered, dried);
            if (lap > point.sweptAt) wet *= 1 - RollerDries * point.swept * RainGround.Smooth(0, soft, lap - point.sweptAt);
            pixels[4 * i + 3] = (byte)(wet * most * 255 + .5f);
        }
        picture.SetPixels(pixels);
    }

    public void Remove()
    {
        Node.Destroy();
        picture.Dispose();
    }
}
