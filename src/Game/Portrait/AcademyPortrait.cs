/*
 * Makes portrait nodes for youngsters and players. Both short overloads of Build work out look,
 * kit colour and age and pass them to the long one, which fills a clipped square with a portrait
 * from PortraitTemplate.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A square, clipped portrait that takes no taps, placed by its upper left corner.</summary>
public static class AcademyPortrait
{
    public static Node Build(Node parent, string name, CustomAvatar look, VornColor jersey, int age, float x, float y, float size, AvatarLook mood)
    {
        var square = Rect(name, parent, x, y, size, size);
        // CustomAvatarPrefab finds this clip above a falling cap and then sets none of its own.
        square.Add<RectClip>();
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(square, keepPlace: false);
        portrait.Fill();
        portrait.Get<CustomAvatarPrefab>()!.Initialise(look, jersey, age, mood);
        return square;
    }

    public static Node Build(Node parent, YouthPlayer youngster, float x, float y, float size) =>
        Build(parent, "Youth portrait", youngster.profile.getCustomAvatar(), VornColor.JERSEY_UNASSIGNED, youngster.age, x, y, size, default);

    /// <summary>
    /// A player without a team, or whose club yields no colour, wears JERSEY_UNASSIGNED. The
    /// default look has neither mood nor injury, so WithInjury lets a current injury show.
    /// </summary>
    public static Node Build(Node parent, Player player, float x, float y, float size) =>
        Build(parent, "Portrait", player.profile.getCustomAvatar(), (player.team is { } club ? ClubColours.Shown(club) : null) ?? VornColor.JERSEY_UNASSIGNED,
            player.age, x, y, size, default(AvatarLook).WithInjury(player.injuryStatus));

    public static Node Rect(string name, Node parent, float x, float y, float w, float h) => Place(new Node(name, parent), x, y, w, h);

    public static Node Place(Node node, float x, float y, float w, float h) => node.PlaceFromCorner(x, y, w, h);
}
