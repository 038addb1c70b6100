/*
 * Draws a small group portrait of an intake on a card, either as happy faces or as silhouettes
 * with question marks. Mysteries and Arrived both pass through Draw, which places up to three
 * portraits by a Layout and builds the front one last so that it covers the others. Edge puts a
 * strip of background between overlapping portraits, and Paint recolours their graphics for both
 * edges and silhouettes. The intake popup uses Edge as well, with its own placing.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Up to three youngsters side by side, the first in front: as they arrived, or as silhouettes while nobody knows them.</summary>
public static class IntakeTeamPhoto
{
    /// <summary>Sizes and left edges; the pair edges serve two youngsters.</summary>
    public readonly record struct Layout(float Side, float Middle, float LeftX, float MiddleX, float RightX, float PairLeftX, float PairMiddleX);

    public readonly record struct Face(CustomAvatar Look, int Age);

    /// <summary>
    /// Portraits overlap on purpose: in Calendar the left one spans 6 to 46 and the middle one 26
    /// to 72, so 20 are shared.
    /// </summary>
    public static readonly Layout Calendar = new(40, 46, 6, 26, 52, 12, 36), Academy = new(44, 52, 8, 30, 60, 8, 30);
    public static readonly Color Shape = Color.Grey(77), Mark = Color.Grey(170);
    public static readonly VornColor MysteryShirt = new("#606361");

    private const int MysteryAge = 16;
    private static readonly CustomAvatar[] MysteryLooks =
        [Mystery("hairs_5", "nose_2", "mouth_5"), Mystery("hairs_10", "nose_4", "mouth_3"), Mystery("hairs_14", "nose_1", "mouth_8")];

    public static void Mysteries(Node card, Layout layout, float bottom, Color cardFill) =>
        Draw(card, layout, bottom, cardFill, [.. MysteryLooks.Select(look => new Face(look, MysteryAge))], MysteryShirt, mystery: true);

    public static void Arrived(Node card, Layout layout, float bottom, Color cardFill, IReadOnlyList<Face> youngsters, VornColor shirt) =>
        Draw(card, layout, bottom, cardFill, youngsters, shirt, mystery: false);

    /// <summary>A thin band of the background around a portrait that overlaps its neighbours; built before it.</summary>
    public static void Edge(Node parent, Face face, VornColor shirt, float x, float y, float size, Color fill)
    {
        // Two flat copies, shifted 1.5 to either side, lie under the portrait built next, which
        // leaves only their rims in view. The jersey is painted too, or the shirt would show in
        // the band.
        foreach (float side in new[] { -1.5f, 1.5f })
            Paint(AcademyPortrait.Build(parent, "Intake edge", face.Look, shirt, face.Age, x + side, y, size, default), fill, shirtToo: true);
    }

    private static CustomAvatar Mystery(string hair, string nose, string mouth) => new()
    {
        hair = "avatar/hair/" + hair, lashes = "avatar/lashes/lashes_1", nose = "avatar/nose/" + nose, mouth = "avatar/mouth/" + mouth,
        skinColor = VornColor.SKIN_BROWN_1, hairColor = VornColor.HAIR_BLACK_NEW,
    };

    private static void Draw(Node card, Layout layout, float bottom, Color cardFill, IReadOnlyList<Face> faces, VornColor shirt, bool mystery)
    {
        // The front face is read below without a check, so an empty list has to end here. One
        // youngster gets the middle place alone; those after the third are not drawn.
        if (faces.Count == 0) return;
        bool pair = faces.Count == 2;
        if (faces.Count >= 2) Youngster(card, "Intake left", faces[1], pair ? layout.PairLeftX : layout.LeftX, layout.Side, bottom, shirt, mystery);
        if (faces.Count >= 3) Youngster(card, "Intake right", faces[2], layout.RightX, layout.Side, bottom, shirt, mystery);
        float front = pair ? layout.PairMiddleX : layout.MiddleX;
        // Comes after the side portraits, to cover them, and before the middle one, to stay behind
        // it.
        Edge(card, faces[0], shirt, front, bottom - layout.Middle, layout.Middle, cardFill);
        Youngster(card, "Intake middle", faces[0], front, layout.Middle, bottom, shirt, mystery);
    }

    private static void Youngster(Node card, string name, Face face, float x, float size, float bottom, VornColor shirt, bool mystery)
    {
        // Measured up from a common lower edge, so that different sizes stand level: with bottom
        // 100, size 40 starts at 60 and size 46 at 54.
        float top = bottom - size;
        var portrait = AcademyPortrait.Build(card, name, face.Look, shirt, face.Age, x, top, size, AvatarLook.Of(mystery ? AvatarMood.None : AvatarMood.Happy));
        if (!mystery) return;
        Paint(portrait, Shape, shirtToo: false);
        // The box is 24 high, so taking off 12 centres the mark at 56% of the portrait's height.
        // Both layouts have middle sizes above 45 and side sizes below, so the front mark is the
        // larger.
        AcademyPortrait.Rect("?", card, x, top + .56f * size - 12, size, 24)
            .Write("?", size > 45 ? 18 : 14, Mark, Align.MiddleCentre);
    }

    private static void Paint(Node portrait, Color colour, bool shirtToo)
    {
        foreach (var graphic in portrait.FindAll<Graphic>(withOff: true))
        {
            // Silhouettes leave the jersey alone, so the shirt colour stays visible under the dark
            // head.
            if (!shirtToo && graphic.Node.name == "jersey") continue;
            graphic.Material = SilhouetteMaterial.Shared;
            graphic.Color = colour;
        }
    }
}
