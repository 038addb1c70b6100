using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Kestova.Art;

/// <summary>A colour that stands for another: drawings are made in the first, and worn in the second.</summary>
public readonly record struct Tint(string Base, string Worn);

/// <summary>The drawings as the game would show them, tinted where it tints them.</summary>
public sealed partial class Drawings(string folder)
{
    private readonly Dictionary<(string, Tint?, bool), SKPicture> known = [];

    /// <summary>The paths of a family, numbers in order.</summary>
    public string[] In(string family) =>
    [
        .. Directory.EnumerateFiles(Path.Combine(folder, family), "*.svg").Select(file => family + "/" + Path.GetFileNameWithoutExtension(file))
            .OrderBy(path => Digits().Replace(path, number => number.Value.PadLeft(3, '0')), StringComparer.Ordinal),
    ];

    public void Draw(SKCanvas canvas, string path, SKRect box, Tint? tint = null, bool onColour = false)
    {
        var picture = Read(path, tint, onColour);
        var frame = picture.CullRect;
        float scale = Math.Min(box.Width / frame.Width, box.Height / frame.Height);
        canvas.Save();
        canvas.Translate(box.MidX - frame.Width * scale / 2, box.MidY - frame.Height * scale / 2);
        canvas.Scale(scale);
        canvas.Translate(-frame.Left, -frame.Top);
        canvas.ClipRect(frame);
        canvas.DrawPicture(picture);
        canvas.Restore();
    }

    private SKPicture Read(string path, Tint? tint, bool onColour)
    {
        if (known.TryGetValue((path, tint, onColour), out var picture)) return picture;
        string text = File.ReadAllText(Path.Combine(folder, path + ".svg"));
        if (onColour) text = CompiledDrawings.WithoutRim(text) ?? text;
        if (tint is { } t) text = Colour().Replace(text, colour => Tinted(colour.Value, t));
        return known[(path, tint, onColour)] = new SKSvg().FromSvg(text) ?? throw new InvalidDataException($"{path} is no drawing.");
    }

    /// <summary>The base tone becomes exactly the worn one; darker tones run on to black, lighter ones to white.</summary>
    private static string Tinted(string colour, Tint tint)
    {
        int result = 0;
        for (int at = 1; at < 7; at += 2)
        {
            double tone = Channel(colour, at), from = Math.Clamp(Channel(tint.Base, at), .004, .996), to = Channel(tint.Worn, at);
            double worn = tone <= from ? to * tone / from : to + (1 - to) * (tone - from) / (1 - from);
            result = result << 8 | (int)Math.Round(worn * 255);
        }
        return "#" + result.ToString("X6", CultureInfo.InvariantCulture);
    }

    private static double Channel(string colour, int at) => int.Parse(colour.AsSpan(at, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture) / 255.0;

    [GeneratedRegex("#[0-9A-Fa-f]{6}\\b")] private static partial Regex Colour();
    [GeneratedRegex("[0-9]+")] private static partial Regex Digits();
}
