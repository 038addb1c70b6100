using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Evening or night over the picture of a match, and the soft shades of the calendar. Each is worked out once.</summary>
public static class CalendarNight
{
    private const float LampSize = 30;
    private static readonly (float X, float Y)[] Lamps = [(.88f, .13f), (.05f, .3f), (.12f, .86f), (.9f, .84f)];
    private static readonly float[] NightAt = [0, .66f, .78f, .88f, 1], EveningAt = [0, .55f, .8f, 1], LampAt = [.12f, .22f, .46f, .7f];
    private static readonly Color[] LeagueNight = Colours("eeece6 dcd9d1 86837c 3f3e3a 22211f"), ChampionsNight = Colours("e6eaf6 d4daee 6b76a8 2f3764 1b2040"),
        Evening = Colours("fff3e0 ffe6c6 f2c99c d8a788"),
        Lamp = [Color.Bytes(255, 253, 242), Color.Bytes(255, 244, 205).WithAlpha(.75f), Color.Bytes(255, 232, 170).WithAlpha(.28f), Color.Bytes(255, 232, 170).WithAlpha(0)];

    private static Color[] Colours(string hex) => [.. hex.Split(' ').Select(one => Color.Hex("#" + one))];

    /// <summary>What lies over a picture, for whoever lets the night fall.</summary>
    public sealed record Layers(Graphic sky, Graphic glow, Graphic[] lamps);

    /// <summary>Adds the light of a match's time; nothing by day.</summary>
    /// <param name="ground">It is the club's own ground, whose floodlights burn.</param>
    public static Layers? Over(Node card, float width, float height, MatchTime.Time time, bool championsLeague, bool ground)
    {
        if (time == MatchTime.Time.Day) return null;
        bool night = time == MatchTime.Time.Night;
        var sky = !night ? Ramp("evening", .6f, .66f, EveningAt, Evening) : championsLeague ? Ramp("champions night", .52f, .6f, NightAt, ChampionsNight)
            : Ramp("league night", .52f, .6f, NightAt, LeagueNight);
        return new(Lay("sky", card, 0, 0, width, height, sky, Material.Multiply()),
            Lay("glow", card, 0, 0, width, height, night ? NightGlow() : EveningGlow(width, height), Material.Add()),
            !night || !ground ? [] : Array.ConvertAll(Lamps, at => Lay("lamp", card, at.X * width - LampSize / 2, at.Y * height - LampSize / 2, LampSize, LampSize, LampGlow(), Material.Add())));
    }

    /// <summary>From one colour above to another below.</summary>
    public static Texture Shade(Color top, Color bottom) => MatchLights.Made($"shade {top} {bottom}", 64, (_, v) => Color.Lerp(bottom, top, (v + 1) / 2));

    /// <summary>From a colour in a point to another one at the farthest corner's share of the way.</summary>
    public static Texture Wash(Color inner, Color outer, float width, float height, float cx, float cy, float stop)
    {
        float x = cx * width, y = cy * height, reach = stop * MathF.Max(Far(x, y), MathF.Max(Far(width - x, y), MathF.Max(Far(x, height - y), Far(width - x, height - y))));
        return MatchLights.Made($"wash {inner} {outer} {width:0}x{height:0}", 96, (u, v) =>
            Color.Lerp(inner, outer, Math.Clamp(Far((u + 1) / 2 * width - x, (1 - v) / 2 * height - y) / reach, 0, 1)));
    }

    private static Graphic Lay(string name, Node parent, float x, float y, float w, float h, Texture texture, Material material) =>
        new Node(name, parent).PlaceFromCorner(x, y, w, h).Add(new TextureView { Texture = texture, Material = material, TakesTaps = false });

    private static float Far(float x, float y) => MathF.Sqrt(x * x + y * y);

    private static Texture Ramp(string key, float wide, float tall, float[] at, Color[] colours) =>
        MatchLights.Made("calendar " + key, 96, (u, v) => MatchLights.RampAt(at, colours, Far(u / 2 / wide, v / 2 / tall)));

    private static Texture NightGlow() => MatchLights.Made("calendar night glow", 96, (u, v) =>
    {
        float e = Far(u / .84f, v / .96f);
        return Color.Bytes(255, 255, 244).WithAlpha(e <= .8f ? .14f - .1f * e : e <= 1 ? .06f - .3f * (e - .8f) : 0);
    });

    /// <summary>The low sun from the upper right.</summary>
    private static Texture EveningGlow(float width, float height) => MatchLights.Made($"calendar evening glow {width:0}", 96, (u, v) =>
    {
        const float X = -.34202015f, Y = .9396926f;
        float half = (MathF.Abs(width * X) + MathF.Abs(height * Y)) / 2, s = ((u * width * X - v * height * Y) / 2 / half + 1) / 2;
        return Color.Bytes(255, 178, 84).WithAlpha(.2f * (1 - Math.Clamp(s / .55f, 0, 1)));
    });

    private static Texture LampGlow() => MatchLights.Made("calendar lamp", 48, (u, v) => MatchLights.RampAt(LampAt, Lamp, Far(u, v) / 2 / .7071f));
}
