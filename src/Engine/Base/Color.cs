using System.Globalization;

namespace Kestova.Engine;

/// <summary>Four floats with straight alpha. Channels may exceed 1 until they are drawn.</summary>
public readonly struct Color(float r, float g, float b, float a = 1) : IEquatable<Color>
{
    public readonly float r = r, g = g, b = b, a = a;

    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public static Color Grey(int value, int a = 255) => Bytes(value, value, value, a);

    public Color WithAlpha(float alpha) => new(r, g, b, alpha);

    /// <summary>Between two colours; <paramref name="t"/> is held to 0..1.</summary>
    public static Color Lerp(Color from, Color to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new(from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t, from.a + (to.a - from.a) * t);
    }

    public static Color operator *(Color x, Color y) => new(x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a);
    public static Color operator *(Color x, float k) => new(x.r * k, x.g * k, x.b * k, x.a * k);
    public static Color operator +(Color x, Color y) => new(x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a);
    public static Color operator -(Color x, Color y) => new(x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA" in either case; false for anything else.</summary>
    public static bool TryParse(string? text, out Color color)
    {
        color = White;
        if (text is not { Length: 7 or 9 } || text[0] != '#') return false;
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value)) return false;
        if (text.Length == 7) value = value << 8 | 0xFF;
        color = Bytes((int)(value >> 24), (int)(value >> 16 & 0xFF), (int)(value >> 8 & 0xFF), (int)(value & 0xFF));
        return true;
    }

    /// <summary>The colour of a literal that is known to be good.</summary>
    public static Color Hex(string text) =>
        TryParse(text, out var color) ? color : throw new FormatException($"\"{text}\" is not a colour.");

    /// <summary>"#RRGGBB" in upper case.</summary>
    public string ToHexRGB() => $"#{Channel(r):X2}{Channel(g):X2}{Channel(b):X2}";

    /// <summary>"#RRGGBBAA" in upper case.</summary>
    public string ToHexRGBA() => $"{ToHexRGB()}{Channel(a):X2}";

    /// <summary>A channel as a byte: halves go to the even number.</summary>
    public static byte Channel(float value) =>
        (byte)Math.Clamp(Math.Round(value * 255f, MidpointRounding.ToEven), 0, 255);

    public bool Equals(Color other)
    {
        Color d = this - other;
        return d.r * d.r + d.g * d.g + d.b * d.b + d.a * d.a < 1e-10f;
    }

    public override bool Equals(object? other) => other is Color color && Equals(color);
    // Nearly equal colours are equal, so no finer hash than this is safe.
    public override int GetHashCode() => 0;
    public static bool operator ==(Color x, Color y) => x.Equals(y);
    public static bool operator !=(Color x, Color y) => !x.Equals(y);
    public override string ToString() => ToHexRGBA();
}
