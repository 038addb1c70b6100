using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What each sponsor cartoon is made of, read from the manifest beside the pictures. Places are in a frame of 240 x 180, y down.
/// </summary>
/// <param name="Sprites">Each picture's place.</param>
/// <param name="Slots">By sponsor slot.</param>
public sealed record SponsorCartoonPlan(Dictionary<string, Rect> Sprites, SponsorCartoonPlan.Slot[] Slots)
{
    /// <param name="Share">Of the room above and below the subject, what is above it.</param>
    /// <param name="Light">Folds, shade and gloss that lie over logos and crest.</param>
    public sealed record Slot(string Back, Rope? Rope, Band[] Bands, float Share, Vector2 Move, float Scale, string[] Scene, string[] Page, string[] Light,
        Rect Crest, Rect Shadow, float ShadowAlpha, Logo[] Logos);

    /// <summary>The ground's boundary, as a quadratic curve.</summary>
    public sealed record Rope(Vector2 From, Vector2 Control, Vector2 To, float Width, Color Color);

    /// <param name="ToFoot">It reaches the picture's foot, however high that is.</param>
    public sealed record Band(float Y, float Height, bool ToFoot, Color Color);

    /// <param name="Turn">Clockwise, in degrees.</param>
    /// <param name="Rim">Keeps it apart from what it is printed on, whatever the club's colour is.</param>
    public sealed record Logo(Rect Place, float Turn, float Rim, Color RimColor);

    private const string Path = "SponsorArt/manifest";

    /// <summary>None when it is missing, or wrong in any part.</summary>
    public static SponsorCartoonPlan? Read() => ArtObject.Read(Path, Parse);

    private static SponsorCartoonPlan Parse(string text)
    {
        var all = ArtObject.Parse(text);
        var (sprites, layout) = (all.Object("sprites"), all.Object("layout"));
        return new SponsorCartoonPlan(sprites.Keys.ToDictionary(name => name, name => Box(sprites.Object(name), "rect")), [.. SponsorCartoon.Slots.Select(slot => ReadSlot(layout, slot))]);
    }

    private static Slot ReadSlot(ArtObject layout, string slot)
    {
        var subject = layout.Object("subjects").Object(slot);
        var (props, scene, shade, layers) = (layout.Object("props").Object(slot), subject.Object("scene"), subject.Object("shadow"), subject.Object("layers"));
        Vector2 middle = new(shade.Float("cx"), shade.Float("cy")), radii = new(shade.Float("rx"), shade.Float("ry"));
        return new(layout.Object("backs").Text(slot),
            props.Maybe("rope") is { } rope ? new(rope.Pair("from"), rope.Pair("control"), rope.Pair("to"), rope.Float("width"), rope.Colour("color")) : null,
            props.Has("bands") ? [.. props.Objects("bands").Select(band => new Band(band.Float("y"), band.Float("h"), band.Has("to"), band.Colour("color")))] : [],
            scene.Text("align") switch { "top" => 0, "bottom" => 1, _ => .5f }, scene.Pair("translate"), scene.Float("scale"),
            [.. layers.Texts("scene")], [.. layers.Texts("page")], [.. layers.Texts("light")], Box(subject, "crest"), Rect.Between(middle - radii, middle + radii), shade.Float("alpha"),
            [.. subject.Objects("logos").Select(logo => new Logo(Box(logo, "rect"), logo.Has("rotate") ? logo.Float("rotate") : 0, logo.Float("rim"), logo.Colour("rimColor")))]);
    }

    private static Rect Box(ArtObject holder, string key)
    {
        var sides = holder.Doubles(key);
        return new((float)sides[0], (float)sides[1], (float)sides[2], (float)sides[3]);
    }
}
