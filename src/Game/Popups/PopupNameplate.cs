/*
 * Draws a two-row plate: a flag and a name centred together as one group, with a muted role line
 * below. The public Place overloads reduce a Player or a YouthPlayer to a flag, a name, an
 * optional mark and a role text, and hand these to the private Place, which measures the words and
 * sets the positions. WidthOf works from the same constants and text sizes, so a caller can ask
 * for a plate's width before placing it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's flag and name with his role under them, as popups show it.</summary>
public static class PopupNameplate
{
    private const float NameRow = 18, RoleGap = 2, RoleRow = 15, Flag = 15, InlineGap = 6;
    /// <summary>
    /// The sum of the rows: 18 for the name, 2 between, 15 for the role. It has to follow those
    /// constants.
    /// </summary>
    public const float Height = 35;

    public static void Place(Node parent, Player player, float x, float y, float width) =>
        Place(parent, player.profile.nationality.getFlagSprite(), player.name, PlayerMarks.MarkFor(player), RoleLine(player), x, y, width);

    private static void Place(Node parent, Sprite? flag, string name, string? mark, string role, float x, float y, float width)
    {
        var label = SuperOverDraw.Label("name", parent, "", 14, Color.White, Align.MiddleLeft);
        label.Wrap = false;
        NameFit.Fit(label, name, mark, width - Flag - InlineGap, 14);
        // The label gets its rounded-up text width plus 2, capped at what flag and gap leave. With
        // width 120 and text 50.2 wide, w is 53, the group is 74 wide and starts 23 right of x.
        float w = MathF.Min(MathF.Ceiling(label.TextWidth) + 2, width - Flag - InlineGap), start = x + (width - (w + Flag + InlineGap)) / 2;
        SuperOverDraw.Place(SuperOverDraw.Rect("flag", parent), start, y + 1.5f, Flag, Flag).Add(new Image { Sprite = flag, KeepAspect = true, TakesTaps = false });
        SuperOverDraw.Place(label.Node, start + Flag + InlineGap, y, w, NameRow);
        var line = SuperOverDraw.Label("role", parent, role, 12, VornColor.TEXT_MUTED.color, Align.MiddleCentre);
        line.Wrap = false;
        // His age goes first where there is no room for both.
        if (line.TextWidth > width) line.Text = role[(role.IndexOf('·') + 1)..].TrimStart();
        SuperOverDraw.Place(line.Node, x, y + NameRow + RoleGap, width, RoleRow);
    }

    /// <summary>The width that a player's plate needs.</summary>
    public static float WidthOf(Node parent, Player player) => MathF.Max(
        MathF.Ceiling(Typesetter.Width(PlayerMarks.NameFor(player), 14)) + Flag + InlineGap + 2, MathF.Ceiling(Typesetter.Width(RoleLine(player), 12)) + 2);

    public static void Place(Node parent, YouthPlayer youngster, float x, float y, float width) =>
        Place(parent, youngster.profile.nationality.getFlagSprite(), youngster.profile.playerName, null, RoleLine(youngster), x, y, width);

    public static string RoleLine(YouthPlayer youngster) => youngster.age + " · " + RoleOf(youngster);

    public static string RoleOf(YouthPlayer youngster) => youngster.roleName();

    /// <summary>
    /// An IconPlayer's line has no age in front. If it holds no '·', the shortening in Place gets
    /// index -1, cuts from 0 and so keeps the whole text.
    /// </summary>
    public static string RoleLine(Player player) => player is IconPlayer ? player.getPlayerTypeDescription() : player.age + " · " + player.getPlayerTypeDescription();
}
