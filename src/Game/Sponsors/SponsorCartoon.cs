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

    private const int Stadium = 2, RimPrints = 8, RopeParts = 96;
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
        var cartoon = plan!.Slots[slot];
        float cover = MathF.Max(w / Wide, h / High), s = MathF.Min(w / Wide, h / High);
        Vector2 corner = new((w - Wide * s) / 2, (h - High * s) * cartoon.Share);
        var resting = Resting(panel, w, h);
        Picture(resting, Dressed(cartoon.Back, pink), new((w - Wide * cover) / 2, (h - High * cover) / 2), cover, Color.White);
        if (cartoon.Rope is { } rope) Rope(resting, rope, corner, s, pink);
        foreach (var band in cartoon.Bands)
        {
            float top = corner.Y + s * band.Y;
            SuperOverDraw.Fill("Prop", resting, band.Color, 0, top, w, band.ToFoot ? h - top : s * band.Height);
        }

        corner += s * cartoon.Move;
        s *= cartoon.Scale;
        Subject(resting, cartoon.Scene, corner, s, club, pink);
        var crest = cartoon.Crest;
        SuperOverDraw.Crest("Crest", resting, club, corner.X + crest.x * s, corner.Y + crest.y * s, crest.width * s, onColour: slot != Stadium);
        return Sponsored(panel, cartoon, sponsor, corner, s);
    }

    /// <summary>The small picture on a slot's tab.</summary>
    public static void CartoonTab(Node box, float w, float h, int slot, SponsorInfo? sponsor, Team club)
    {
        var cartoon = plan!.Slots[slot];
        float s = MathF.Min(w / Wide, h / High);
        Vector2 corner = new((w - Wide * s) / 2, (h - High * s) / 2);
        var resting = Resting(box, w, h);
        Put(new("shadow", resting), cartoon.Shadow, corner, s).Add(new Image { Sprite = CartoonSprite("ellipse"), Color = Color.Black.WithAlpha(cartoon.ShadowAlpha), TakesTaps = false });
        Subject(resting, cartoon.Page, corner, s, club, pink: false);
        Sponsored(resting, cartoon, sponsor, corner, s);
    }

    /// <summary>Its many layers are copied as one picture.</summary>
    private static Node Resting(Node parent, float w, float h)
    {
        var node = new Node("resting", parent).Place(0, 0, w, h);
        node.Add<Flattened>();
        return node;
    }

    private static string Dressed(string name, bool pink) => pink && HasPink.Contains(name) ? name + "-pink" : name;

    private static void Rope(Node parent, SponsorCartoonPlan.Rope rope, Vector2 corner, float s, bool pink)
    {
        var points = new Vector2[RopeParts + 1];
        for (int i = 0; i <= RopeParts; i++)
        {
            float t = i / (float)RopeParts;
            var at = corner + s * Vector2.Lerp(Vector2.Lerp(rope.From, rope.Control, t), Vector2.Lerp(rope.Control, rope.To, t), t);
            points[i] = new(at.X, -at.Y);
        }
        new Node("Boundary rope", parent).PlaceFromCorner(0, 0, parent.Width, parent.Height).Add(new Polyline { Points = points, Width = s * rope.Width, Color = pink ? ThemedDay.PINK : rope.Color });
    }

    private static void Subject(Node parent, string[] layers, Vector2 at, float s, Team club, bool pink)
    {
        Color colour = pink ? ThemedDay.PINK : club.color;
        foreach (string name in layers) Picture(parent, Dressed(name, pink), at, s, Tinted.Contains(name) ? colour : Color.White);
    }

    /// <summary>The logos, and over them the light that falls on all.</summary>
    private static List<Node> Sponsored(Node parent, SponsorCartoonPlan.Slot cartoon, SponsorInfo? sponsor, Vector2 at, float s)
    {
        List<Node> logos = sponsor == null ? [] : [.. cartoon.Logos.Select(logo => Logo(parent, sponsor, logo, at, s))];
        foreach (string name in cartoon.Light) Picture(parent, name, at, s, Color.White);
        return logos;
    }

    private static Node Logo(Node parent, SponsorInfo sponsor, SponsorCartoonPlan.Logo look, Vector2 at, float s)
    {
        var logo = Put(new("Logo " + sponsor.name, parent), look.Place, at, s);
        logo.Turn = -look.Turn;
        logo.Add(new FadeGroup { AsOne = true });
        logo.Add(new Flattened { FadesWhole = true });
        var sprite = Prefabs.loadSprite(sponsor.spritePath);
        for (int i = 0; i < RimPrints; i++)
        {
            var (y, x) = MathF.SinCos(i * MathF.Tau / RimPrints);
            Print(x * look.Rim * s, y * look.Rim * s, look.RimColor, SilhouetteMaterial.Shared);
        }
        Print(0, 0, Color.White, null);
        return logo;

        void Print(float x, float y, Color color, Material? material) =>
            new Node("print", logo).Place(x, y, logo.Width, logo.Height).Add(new Image { Sprite = sprite, KeepAspect = true, Color = color, Material = material, TakesTaps = false });
    }

    private static void Picture(Node parent, string name, Vector2 at, float s, Color colour) =>
        Put(new(name, parent), plan!.Sprites[name], at, s).Add(new Image { Sprite = CartoonSprite(name), Color = colour, TakesTaps = false });

    private static Node Put(Node node, Rect place, Vector2 at, float s) => node.Place(at.X + place.x * s, at.Y + place.y * s, place.width * s, place.height * s);
}
