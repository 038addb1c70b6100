using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The text of a shader from assets/. A file whose main takes a colour changes each pixel of whatever
/// is drawn; one whose main takes a point paints the picture itself, over the unit square with y up:
/// <c>_MainTex</c> is the picture, <c>_Color</c> the graphic's colour. Colours in and out are premultiplied,
/// and the opacity of <c>_Color</c> fades the whole: what differs only in that is not painted anew.
/// A comment "// keywords: A B" names switches that read as constants, "// blend: multiply" how it is
/// laid on what lies below.
/// </summary>
public sealed class ShaderSource
{
    private readonly string text;
    private readonly string[] keywords;
    private readonly Dictionary<string, SKRuntimeEffect> compiled = [];
    private readonly Dictionary<string, int> sizes = [];

    public ShaderSource(string path, string text)
    {
        (this.path, this.text) = (path, text);
        keywords = Words("// keywords:");
        ChangesColours = text.Contains("main(half4");
        Blend = Words("// blend:") switch { ["multiply"] => SKBlendMode.Modulate, ["add"] => SKBlendMode.Plus, _ => SKBlendMode.SrcOver };
        IsBlender = text.Contains("main(half4 above, half4 below)");
        // "uniform float2 _Size" takes two.
        foreach (Match input in Regex.Matches(text, @"\buniform\s+[a-z]+([234]?)\s+(\w+)"))
            sizes[input.Groups[2].Value] = input.Groups[1].Length == 0 ? 1 : input.Groups[1].Value[0] - '0';
    }

    public readonly string path;

    public IReadOnlyList<string> Keywords => keywords;

    internal bool ChangesColours { get; }
    internal bool IsBlender { get; }
    internal SKBlendMode Blend { get; }

    /// <summary>How many numbers an input takes.</summary>
    internal int SizeOf(string input) => sizes.GetValueOrDefault(input, 4);

    /// <summary>Compiles with some keywords on; an error in the text raises with its place.</summary>
    public SKRuntimeEffect Compile(IReadOnlySet<string> on)
    {
        var key = string.Join(' ', keywords.Where(on.Contains));
        if (compiled.TryGetValue(key, out var effect)) return effect;
        var whole = new StringBuilder();
        foreach (var word in keywords) whole.Append($"const bool {word} = {(on.Contains(word) ? "true" : "false")};\n");
        if (!IsBlender) whole.Append("uniform half4 _Color;\n");
        if (!ChangesColours && !IsBlender) whole.Append("uniform shader _MainTex;\n");
        whole.Append(text);
        effect = IsBlender ? SKRuntimeEffect.CreateBlender(whole.ToString(), out var errors)
            : ChangesColours ? SKRuntimeEffect.CreateColorFilter(whole.ToString(), out errors)
            : SKRuntimeEffect.CreateShader(whole.ToString(), out errors);
        if (effect == null) throw new InvalidOperationException($"The shader \"{path}\" does not compile: {errors}");
        return compiled[key] = effect;
    }

    private string[] Words(string heading)
    {
        int at = text.IndexOf(heading, StringComparison.Ordinal);
        if (at < 0) return [];
        at += heading.Length;
        int end = text.IndexOf('\n', at);
        return text[at..(end < 0 ? text.Length : end)].Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }
}
