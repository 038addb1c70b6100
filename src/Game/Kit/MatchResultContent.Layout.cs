using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Builder of the result card. Its layout helpers serve many screens: a block is laid out from top to
/// bottom by adding up heights, x and y counting from the parent's top left corner, y down.
/// </summary>
public partial class MatchResultContent
{
    public static void place(Node rect, float x, float y, float width, float height) => rect.Place(x, y, width, height);

    public static Node rect(string name, Node? parent) => new(name, parent) { layer = Node.INTERFACE_LAYER };

    /// <summary>A wrapped text; the caller places it.</summary>
    public static Label Label(string name, Node parent, string? value, int size, Color colour, Align alignment) =>
        SuperOverDraw.Label(name, parent, value, size, colour, alignment);

    /// <summary>The whole height that a text needs when it wraps at a width.</summary>
    public static float height(TextGraphic text, float width) => SuperOverDraw.Height(text, width);

    /// <summary>A player's face and shirt, cut at the edges of a square; the square stays empty without a player.</summary>
    public static Node Portrait(Node card, Player? player, Team? club, AvatarLook look, float x, float y, float size)
    {
        var square = rect("avatar", card);
        place(square, x, y, size, size);
        square.Add<RectClip>();
        if (player?.profile == null) return square;
        var face = PortraitTemplate.Build(grounded: true);
        face.SetParent(square, keepPlace: false);
        place(face, 0, 0, size, size);
        var kit = (club == null ? null : ClubColours.Shown(club)) ?? VornColor.JERSEY_UNASSIGNED;
        face.Get<CustomAvatarPrefab>()!.Initialise(player.profile.getCustomAvatar(), kit, player.age, look);
        foreach (var graphic in face.FindAll<Graphic>(withOff: true)) graphic.TakesTaps = false;
        return square;
    }
}
