using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws where a sponsor will be seen: the shirt in the changing room, the kit at the nets, the boards at the ground.
/// All wear the club's colour, and the sponsor's logo under the folds and the light.
/// </summary>
public static class SponsorCartoon
{
    public const float Wide = 240, High = 180;

    /// <summary>By sponsor slot.</summary>
    public static readonly string[] Slots = ["shirt", "equipment", "stadium"];

    private const int Stadium = 2, EdgePrints = 8;
    private static readonly string[] Tinted = ["shirt-tint", "kit-tint", "boards-tint"], HasPink = ["ground", "boards-under"];

    private static SponsorCartoonPlan? plan;

    /// <summary>False while any of its pictures is missing.</summary>
    public static bool CartoonReady()
    {
        plan ??= SponsorCartoonPlan.Read();
        return plan != null && plan.Sprites.Keys.All(name => CartoonSprite(name) != null);
    }

    /// <summary>The next look reads everything anew.</summary>
    public static void Forget() => plan = null;

    private static Sprite? CartoonSprite(string name) => Prefabs.loadSprite("SponsorArt/" + name);

    /// <summary>The whole picture of a slot, over all of a panel that clips it. Returns the logos on it.</summary>
    public static List<Node> CartoonScene(Node panel, float w, float h, int slot, SponsorInfo? sponsor, Team club, bool pink)
    {
        var layout = plan!.Layout;
        string key = Slots[slot];
        float cover = MathF.Max(w / Wide, h / High), s = MathF.Min(w / Wide, h / High);
        Picture(panel, Dressed(layout.Backs[key], pink), (w - Wide * cover) / 2, (h - High * cover) / 2, cover, Color.White);

        var subject = layout.Subjects[key];
        float share = subject.Scene.Align switch { "top" => 0, "bottom" => 1, _ => .5f };
        Vector2 corner = new((w - Wide * s) / 2, (h - High * s) * share);
        if (layout.Props.TryGetValue(key, out var props)) Props(panel, props, corner, s, w, h, pink);
        return Subject(panel, slot, sponsor, subject.Layers.Scene, corner + s * Point(subject.Scene.Translate), subject.Scene.Scale * s, club, withCrest: true, pink);
    }

    /// <summary>The small picture on a slot's tab.</summary>
    public static void CartoonTab(Node box, float w, float h, int slot, SponsorInfo? sponsor, Team club)
    {
        float s = MathF.Min(w / Wide, h / High);
        Vector2 corner = new((w - Wide * s) / 2, (h - High * s) / 2);
        var subject = plan!.Layout.Subjects[Slots[slot]];
        if (subject.Shadow is { } shade)
            new Node("shadow", box).Place(corner.X + (shade.Cx - shade.Rx) * s, corner.Y + (shade.Cy - shade.Ry) * s, 2 * shade.Rx * s, 2 * shade.Ry * s)
                .Add(new Image { Sprite = CartoonSprite("ellipse"), Color = Color.Black.WithAlpha(shade.Alpha), TakesTaps = false });
        Subject(box, slot, sponsor, subject.Layers.Page, corner, s, club, withCrest: false, pink: false);
    }

    private static string Dressed(string name, bool pink) => pink && HasPink.Contains(name) ? name + "-pink" : name;

    private static void Props(Node panel, SponsorCartoonPlan.Props props, Vector2 corner, float s, float w, float h, bool pink)
    {
        if (props.Rope is { } rope)
        {
            Vector2 from = corner + s * Point(rope.From), control = corner + s * Point(rope.Control), to = corner + s * Point(rope.To);
            var points = new Vector2[97];
            for (int i = 0; i < points.Length; i++)
            {
                float t = i / 96f;
                var at = Vector2.Lerp(Vector2.Lerp(from, control, t), Vector2.Lerp(control, to, t), t);
                points[i] = new(at.X, -at.Y);
            }
            new Node("Boundary rope", panel).PlaceFromCorner(0, 0, w, h).Add(new Polyline { Points = points, Width = s * rope.Width, Color = pink ? ThemedDay.PINK : Color.Hex(rope.Color) });
            return;
        }
        foreach (var band in props.Bands ?? [])
        {
            float top = corner.Y + s * band.Y;
            SuperOverDraw.Fill("Prop", panel, Color.Hex(band.Color), 0, top, w, band.To == null ? s * band.H : h - top);
        }
    }

    private static List<Node> Subject(Node parent, int slot, SponsorInfo? sponsor, string[] layers, Vector2 at, float s, Team club, bool withCrest, bool pink)
    {
        var subject = plan!.Layout.Subjects[Slots[slot]];
        Color colour = pink ? ThemedDay.PINK : club.color;
        foreach (string name in layers) Picture(parent, Dressed(name, pink), at.X, at.Y, s, Tinted.Contains(name) ? colour : Color.White);
        if (withCrest && subject.Crest is { } crest)
            SuperOverDraw.Crest("Crest", parent, club, at.X + crest[0] * s, at.Y + crest[1] * s, crest[2] * s, onColour: slot != Stadium);
        List<Node> logos = sponsor == null ? [] : [.. subject.Logos.Select(place => Logo(parent, sponsor, place, at, s))];
        foreach (string name in subject.Layers.Light) Picture(parent, name, at.X, at.Y, s, Color.White);
        return logos;
    }

    private static Node Logo(Node parent, SponsorInfo sponsor, SponsorCartoonPlan.Logo place, Vector2 at, float s)
    {
        Vector2 corner = at + s * Point(place.Rect);
        if (place.Pivot is { } pivot)
        {
            Vector2 about = at + s * Point(pivot);
            parent = new Node("Turned logo", parent).Place(about.X, about.Y, 0, 0);
            parent.Turn = -place.Rotate;
            corner -= about;
        }
        float w = place.Rect[2] * s, h = place.Rect[3] * s;
        var logo = new Node("Logo " + sponsor.name, parent).Place(corner.X, corner.Y, w, h);
        logo.Add<FadeGroup>();
        var sprite = Prefabs.loadSprite(sponsor.spritePath);
        if (place.Edge is { } edge)
            for (int i = 0; i < EdgePrints; i++)
            {
                var (y, x) = MathF.SinCos(i * MathF.Tau / EdgePrints);
                Print(x * edge.Distance * s, y * edge.Distance * s, Color.Hex(edge.Color), SilhouetteMaterial.Shared);
            }
        Print(0, 0, Color.White, null);
        return logo;

        void Print(float x, float y, Color color, Material? look) =>
            new Node("print", logo).Place(x, y, w, h).Add(new Image { Sprite = sprite, KeepAspect = true, Color = color, Material = look, TakesTaps = false });
    }

    private static void Picture(Node parent, string name, float x, float y, float s, Color colour)
    {
        var rect = plan!.Sprites[name].Rect;
        new Node(name, parent).Place(x + rect[0] * s, y + rect[1] * s, rect[2] * s, rect[3] * s).Add(new Image { Sprite = CartoonSprite(name), Color = colour, TakesTaps = false });
    }

    private static Vector2 Point(float[] pair) => new(pair[0], pair[1]);
}
