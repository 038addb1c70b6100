using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A shader with its keywords and named inputs, which may change at any time. Materials are shared or
/// belong to one view, and are released by whoever made them.
/// </summary>
public sealed class Material : IDisposable
{
    private const int MOST_FILTERS = 64;

    private readonly Dictionary<string, Vector4> numbers = [];
    private readonly Dictionary<string, Texture?> textures = [];
    private readonly HashSet<string> keywords = [];
    private readonly Dictionary<uint, SKColorFilter> filters = [];
    private ShaderSource? source;
    private SKBlender? blender;
    private SKShader? shader;
    private (SKImage? Image, Rect Rect, uint Color) shaderFor;
    private int texturesSeen, changedIn;

    public Material(ShaderSource? source, params ReadOnlySpan<string> keywords)
    {
        this.source = source;
        foreach (var word in keywords) this.keywords.Add(word);
    }

    /// <summary>A shader by its resource path; a missing one draws the plain picture.</summary>
    public Material(string path, params ReadOnlySpan<string> keywords) : this(Resources.Shader(path), keywords) => name = path;

    /// <summary>A copy with inputs of its own.</summary>
    public Material(Material other)
    {
        (name, source) = (other.name, other.source);
        foreach (var (key, value) in other.numbers) numbers[key] = value;
        foreach (var (key, value) in other.textures) textures[key] = value;
        keywords.UnionWith(other.keywords);
    }

    public string name = "";

    public ShaderSource? Shader { get => source; set { source = value; Changed(); } }

    /// <summary>Whether the shader has an input of this name, or one was set.</summary>
    public bool Has(string input) => numbers.ContainsKey(input) || textures.ContainsKey(input)
        || source != null && source.Compile(keywords) is var effect && (effect.Uniforms.Contains(input) || effect.Children.Contains(input));

    public Material Set(string input, float value) => Set(input, new Vector4(value, 0, 0, 0));
    public Material Set(string input, Color value) => Set(input, new Vector4(value.r, value.g, value.b, value.a));

    public Material Set(string input, Vector4 value)
    {
        if (numbers.TryGetValue(input, out var old) && old == value) return this;
        numbers[input] = value;
        Changed();
        return this;
    }

    public Material Set(string input, Texture? value) { textures[input] = value; Changed(); return this; }

    public Material Switch(string keyword, bool on = true)
    {
        if (on ? keywords.Add(keyword) : keywords.Remove(keyword)) Changed();
        return this;
    }

    /// <summary>Art drawn in the base tone appears in exactly the graphic's colour.</summary>
    public static Material Tonal(Color toneBase) => new Material("shaders/AvatarTonal").Set("_TintBase", toneBase);

    /// <summary>The graphic's colour in the shape of its picture.</summary>
    public static Material Silhouette() => new("shaders/UISilhouette");

    /// <summary>Saturation 0 is grey; brightness 1 is unchanged.</summary>
    public static Material Muted(float saturation, float brightness) =>
        new Material("shaders/UIMuted").Set("_Saturation", saturation).Set("_Brightness", brightness);

    /// <summary>Darkens what lies below by the colour, as far as the alpha says.</summary>
    public static Material Multiply() => new("shaders/UIMultiply");

    /// <summary>Adds its light to what lies below.</summary>
    public static Material Add() => new("StartMenu/UIAdditive");

    /// <summary>Lightens what lies below by the colour's opacity.</summary>
    public static Material Lightning() => new("shaders/UILightning");

    // ---- drawing ----------------------------------------------------------------------------

    /// <summary>Whether the shader paints the picture itself; see <see cref="PictureShader"/>.</summary>
    internal bool Paints => source is { ChangesColours: false, IsBlender: false };

    /// <summary>Whether it does the same to a picture now as in the one before, and to each pixel by itself.</summary>
    internal bool TonesAlike => source is { ChangesColours: true, IsBlender: false, Blend: SKBlendMode.SrcOver } && Stage.Pictures > changedIn + 1;

    /// <summary>How it is laid on what lies below.</summary>
    internal SKBlendMode Blend => source?.Blend ?? SKBlendMode.SrcOver;

    /// <summary>Whether it works on the pixels below; then nothing of it can be drawn ahead.</summary>
    internal bool ReadsBelow => source is { IsBlender: true };

    /// <summary>Whether it changes what lies below; then it can't be part of a picture that lies there later.</summary>
    internal bool NeedsBelow => ReadsBelow || Blend != SKBlendMode.SrcOver;

    /// <summary>Whether it multiplies what lies below, or adds to it.</summary>
    internal bool IsLight => NeedsBelow && !ReadsBelow;

    /// <summary>Changes with every input, new pixels of its textures included.</summary>
    internal int InputsSeen
    {
        get
        {
            int seen = Version;
            foreach (var (_, texture) in textures) seen = seen * 31 + (texture?.Version ?? 0);
            return seen;
        }
    }

    /// <summary>Readies a paint for a picture or shape in a colour. The paint carries the opacity, so that a fade makes no new filters.</summary>
    internal static void Ready(SKPaint paint, Material? material, Color color)
    {
        paint.Color = new SKColor(255, 255, 255, Color.Channel(color.a));
        var solid = color.WithAlpha(1);
        if (material?.source is not { } source)
        {
            paint.BlendMode = SKBlendMode.SrcOver;
            paint.ColorFilter = Tints.For(solid);
            return;
        }
        paint.BlendMode = source.Blend;
        if (source.IsBlender) paint.Blender = material.blender ??= source.Compile(material.keywords).ToBlender();
        paint.ColorFilter = source.ChangesColours && !source.IsBlender ? material.FilterFor(solid) : Tints.For(solid);
    }

    /// <summary>The same for what has one colour throughout, such as letters: without a material it needs no filter.</summary>
    internal static void ReadyPlain(SKPaint paint, Material? material, Color color)
    {
        if (material != null) { Ready(paint, material, color); return; }
        paint.Color = Tints.Plain(color);
        paint.ColorFilter = null;
        paint.BlendMode = SKBlendMode.SrcOver;
    }

    private SKColorFilter FilterFor(Color color)
    {
        var key = (uint)Tints.Plain(color);
        if (filters.TryGetValue(key, out var filter)) return filter;
        if (filters.Count >= MOST_FILTERS) filters.Clear();
        var effect = source!.Compile(keywords);
        using var inputs = Inputs(effect, color);
        return filters[key] = effect.ToColorFilter(inputs);
    }

    /// <summary>The painted picture over a rectangle of the local frame.</summary>
    internal SKShader? PictureShader(SKImage? image, TextureWrap wrap, SKSamplingOptions sampling, Rect rect, Color color)
    {
        int seen = InputsSeen;
        var wanted = (image, rect, (uint)Tints.Plain(color));
        if (shader != null && shaderFor == wanted && seen == texturesSeen) return shader;
        texturesSeen = seen;
        shaderFor = wanted;
        var effect = source!.Compile(keywords);
        using var inputs = Inputs(effect, color);
        using var children = new SKRuntimeEffectChildren(effect);
        foreach (var child in effect.Children)
        {
            var mode = wrap == TextureWrap.Repeat ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
            children[child] = child == "_MainTex"
                ? image?.ToShader(mode, mode, sampling, new SKMatrix(1f / image.Width, 0, 0, 0, -1f / image.Height, 1, 0, 0, 1)) ?? SKShader.CreateColor(SKColors.White)
                : textures.GetValueOrDefault(child)?.UnitShader() ?? SKShader.CreateColor(SKColors.Transparent);
        }
        shader?.Dispose();
        return shader = effect.ToShader(inputs, children, new SKMatrix(rect.width, 0, rect.x, 0, rect.height, rect.y, 0, 0, 1));
    }

    private SKRuntimeEffectUniforms Inputs(SKRuntimeEffect effect, Color color)
    {
        var inputs = new SKRuntimeEffectUniforms(effect);
        foreach (var input in effect.Uniforms)
        {
            var v = input == "_Color" ? Clamped(color) : numbers.GetValueOrDefault(input);
            inputs[input] = source!.SizeOf(input) switch { 1 => v.X, 2 => new[] { v.X, v.Y }, 3 => new[] { v.X, v.Y, v.Z }, _ => new[] { v.X, v.Y, v.Z, v.W } };
        }
        return inputs;
    }

    private static Vector4 Clamped(Color c) => Vector4.Clamp(new(c.r, c.g, c.b, c.a), Vector4.Zero, Vector4.One);

    /// <summary>Counts the changes of all materials and textures: they don't know who shows them.</summary>
    internal static int InputChanges { get; set; }

    /// <summary>Grows with every change of an input.</summary>
    internal int Version { get; private set; }

    private void Changed()
    {
        Version++;
        InputChanges++;
        changedIn = Stage.Pictures;
        filters.Clear();
        blender = null;
        shader?.Dispose();
        shader = null;
        Stage.PictureChanged();
    }

    public void Dispose() => Changed();
}
