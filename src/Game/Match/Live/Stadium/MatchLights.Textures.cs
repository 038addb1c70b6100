using System.Collections.Concurrent;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The pictures of light. Each is worked out once and kept for the whole game.</summary>
public sealed partial class MatchLights
{
    private static readonly float[] NightRadii = [160, 176, 200, 240, 290, 360], DuskRadii = [160, 240, 380];
    private static readonly Color[] LeagueNight = Hex("ECEAE4 C2BFB7 94918A 68665F 484743 2C2B29");
    private static readonly Color[] ChampionsNight = Hex("DCE1F0 A7B0D6 7580B4 4F5A8E 343C6C 232A52");
    private static readonly Color[] Dusk = Hex("FFEDD6 F8D8B2 D8A788");
    private static readonly Vector2 awayFromSun = Toward(SunFrom + 180);
    private static readonly Color DuskGrass = Color.Hex("#FFEFD6"), ShadeColour = Color.Bytes(70, 52, 96);

    /// <summary>Light that fades across the ground, away from the sun.</summary>
    /// <param name="Half">Half the way, in units of the ground.</param>
    /// <param name="Stops">Shares of the way, with the opacity at each.</param>
    private sealed record Sunlight(float Half, Color Colour, float[] Stops, float[] Opacities, bool OnGrass)
    {
        public Texture Picture => Made($"sunlight {Half}", LinearSize, (u, v) =>
        {
            float opacity = Between(Stops, Opacities, FromSun(OnGrass ? 1 : Extent / Half, u, v));
            return Colour.WithAlpha(OnGrass ? opacity * Edge(Far(u, v)) : opacity);
        });
    }

    private static readonly Sunlight onStands = new(SunReach, Color.Bytes(255, 168, 84), [0, .38f, .62f], [Wash, .35f * Wash, 0], OnGrass: false);
    private static readonly Sunlight onGrass = new(Grass, Color.Bytes(255, 190, 110), [0, .7f], [GrassWash, 0], OnGrass: true);

    private static readonly ConcurrentDictionary<string, Lazy<Texture>> made = [];

    /// <summary>Has a worker paint the light of both innings: it takes as long as the rest of the page's opening.</summary>
    public static void PaintAhead(MatchDayCalendarItem fixture)
    {
        var slot = MatchTime.Of(fixture);
        MatchTime.Light first = MatchTime.LightOf(slot, chase: false), second = MatchTime.LightOf(slot, chase: true);
        if (second == MatchTime.Light.Day) return;
        int level = StadiumView.GroundLevel(fixture.homeTeam);
        var (towers, night) = (LampsOf(level), NightColours(MatchTime.IsChampionsLeague(fixture)));
        Task.Run(() =>
        {
            if (first == MatchTime.Light.Dusk || second == MatchTime.Light.Dusk) _ = (EveningSky, Disc(DuskGrass), onStands.Picture, onGrass.Picture);
            if (second != MatchTime.Light.Night) return;
            _ = (Ramp(NightRadii, night), Pools(level, towers), Spill, Glow);
            // The evening goes as the towers come on.
            if (first == MatchTime.Light.Dusk) Ramp(DuskRadii, Dusk);
        });
    }

    private static Color[] Hex(string colours) => [.. colours.Split(' ').Select(one => Color.Hex("#" + one))];

    /// <summary>A square texture whose points run from -1 to 1 both ways. Whoever asks for it while another thread paints it waits.</summary>
    internal static Texture Made(string key, int size, Func<float, float, Color> colourAt)
    {
        if (made.TryGetValue(key, out var known) && known is { IsValueCreated: true, Value.Exists: false }) made.TryRemove(key, out _);
        return made.GetOrAdd(key, _ => new(() => Paint(key, size, colourAt))).Value;
    }

    private static Texture Paint(string key, int size, Func<float, float, Color> colourAt)
    {
        var pixels = new byte[size * size * 4];
        // Rows are worked out side by side; each writes only its own pixels.
        Parallel.For(0, size, i =>
        {
            for (int j = 0; j < size; j++)
            {
                Color32 colour = colourAt(2 * (j + .5f) / size - 1, 2 * (i + .5f) / size - 1);
                int at = (i * size + j) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (colour.r, colour.g, colour.b, colour.a);
            }
        });
        var texture = Texture.FromPixels(size, size, pixels);
        (texture.name, texture.Mipmaps) = (key, false);
        return texture;
    }

    private static float Far(float u, float v) => MathF.Sqrt(u * u + v * v);

    /// <summary>The smooth rim of a disc that fills the texture.</summary>
    public static float Edge(float r) => Math.Clamp((1 - r) * Grass * 2, 0, 1);

    public static Color RampAt(float[] radii, Color[] colours, float r)
    {
        for (int i = 0; i < radii.Length; i++)
            if (r <= radii[i]) return i == 0 ? colours[0] : Color.Lerp(colours[i - 1], colours[i], (r - radii[i - 1]) / (radii[i] - radii[i - 1]));
        return colours[^1];
    }

    internal static Texture Ramp(float[] radii, Color[] colours) =>
        Made("ramp " + string.Join(",", colours), 256, (u, v) => RampAt(radii, colours, Extent * Far(u, v)));

    /// <summary>
    /// Darker on the side away from the sun. One layer does both: each one that lies over the whole window is painted anew in
    /// every frame.
    /// </summary>
    private static Texture EveningSky => Made("evening sky", 256, (u, v) =>
        RampAt(DuskRadii, Dusk, Extent * Far(u, v)) * Color.Lerp(Color.White, ShadeColour, Between([.4f, 1], [0, Shade], FromSun(Extent / SunReach, u, v))));

    private static Texture Disc(Color colour) => Made("disc " + colour, 256, (u, v) => colour.WithAlpha(Edge(Far(u, v))));

    /// <summary>How far a point of a texture lies away from the sun, from 0 to 1.</summary>
    private static float FromSun(float scale, float u, float v) => ((awayFromSun.X * u + awayFromSun.Y * v) * scale + 1) / 2;

    private static float Between(float[] stops, float[] values, float t)
    {
        for (int i = 0; i < stops.Length; i++)
            if (t <= stops[i]) return i == 0 ? values[0] : values[i - 1] + (values[i] - values[i - 1]) * (t - stops[i - 1]) / (stops[i] - stops[i - 1]);
        return values[^1];
    }

    /// <summary>The light of the towers on the grass.</summary>
    private static Texture Pools(int level, List<Vector2> lamps)
    {
        var towers = lamps.ConvertAll(Vector2.Normalize);
        return Made("pools " + level, 256, (u, v) =>
        {
            float r = Far(u, v), all = r < .96f ? .08f - .04f * (r / .96f) : .04f - .04f * Math.Clamp((r - .96f) / .04f, 0, 1), pools = 0;
            foreach (var tower in towers) pools += Math.Clamp(1 - Far(u - PoolAt * tower.X, v - PoolAt * tower.Y) / PoolSize, 0, 1) * PoolAlpha;
            // Where pools lie on each other they add less, or six towers would bleach the grass. White light would turn it to mint.
            return new(.46f, .42f, .16f, Edge(r) * (all + pools / (1 + 3 * pools)));
        });
    }

    private static readonly float[] glowAt = [GlowCore / GlowHalo, .18f, .68f, 1.2f];
    private static readonly Color[] glowColours = [new(1, .97f, .86f, .42f), new(1, .95f, .78f, .36f), new(1, .91f, .67f, .12f), new(1, .89f, .63f, .04f)];

    /// <summary>
    /// The halo of a tower, so weak that its lamps can be counted through it. It is faded out before the picture ends, or it would show
    /// as a square.
    /// </summary>
    private static Texture Glow => Made("glow", 128, (u, v) =>
    {
        float r = Far(u, v);
        var colour = RampAt(glowAt, glowColours, r);
        return colour.WithAlpha(colour.a * (float)Blend.Smooth((1 - r) / .7f));
    });

    private static Texture Spill => Made("spill", 128, (u, v) =>
    {
        float d = Far((u + 1) / 2, v);
        return new(1, .965f, .84f, d <= .55f ? (.34f - .2f * (d / .55f)) * Math.Clamp(d / .14f, 0, 1) : .14f - .14f * Math.Clamp((d - .55f) / .45f, 0, 1));
    });

    /// <summary>A soft disc, for shadows.</summary>
    private static Texture Soft => Made("soft", 64, (u, v) => Color.White.WithAlpha(Math.Clamp((1 - Far(u, v)) / .3f, 0, 1)));

    /// <summary>A camera's flash: a glow with a cross.</summary>
    private static Texture FlashPicture => Made("flash", 64, (u, v) =>
    {
        float r = Far(u, v), glow = r < .15f ? 1 - .4f * r / .15f : .6f - .6f * Math.Clamp((r - .15f) / .6f, 0, 1);
        float end = Math.Clamp((MathF.Max(MathF.Abs(u), MathF.Abs(v)) - .75f) * 4, 0, 1);
        float spikes = Math.Clamp(1 - MathF.Min(MathF.Abs(u), MathF.Abs(v)) / .045f, 0, 1) * .7f * (1 - end * end * (3 - 2 * end));
        return new(.95f, .97f, 1, MathF.Max(glow, spikes));
    });
}
