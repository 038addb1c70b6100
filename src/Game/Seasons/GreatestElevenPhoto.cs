/*
 * Lays players out in centred rows from the top left corner and draws a portrait with a name for
 * each. Height and Slot both count with PerRow and RowHeight, so they agree as long as they get
 * the same count, width and face. Draw makes a slot for each record and fills it through Figure,
 * which can also fill a free slot later.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A club's greatest eleven as a team photo: rows of players with their names below.</summary>
public static class GreatestElevenPhoto
{
    private const float NameGap = 2, NameRow = 12, RowGap = 6, Wide = 270;

    public static int PerRow(float width) => width >= Wide ? 6 : 4;

    public static float RowHeight(float face) => face + NameGap + NameRow;

    public static float Height(int count, float width, float face)
    {
        // Rounds up: 11 players at six a row give (11 + 5) / 6 = 2 rows. No players give 0, which
        // must not reach the gap count below.
        int rows = (count + PerRow(width) - 1) / PerRow(width);
        return rows == 0 ? 0 : rows * RowHeight(face) + (rows - 1) * RowGap;
    }

    /// <summary>Where a player stands; a row that isn't full stands in the middle.</summary>
    public static (float x, float y, float width) Slot(int index, int count, float width, float face)
    {
        int perRow = PerRow(width), row = index / perRow, inRow = Math.Min(perRow, count - row * perRow);
        float slot = width / perRow;
        // At 300 wide with 11 players, index 8 is third in row 1, which holds 5: 50 * 2 + (300 -
        // 50 * 5) / 2 = 125 from the left.
        return (slot * (index % perRow) + (width - slot * inRow) / 2, (RowHeight(face) + RowGap) * row, slot);
    }

    /// <param name="empty">Places that are left free, to be filled later.</param>
    /// <returns>All places, in order.</returns>
    public static List<Node> Draw(Node parent, IReadOnlyList<GreatestEleven.Record> eleven, VornColor jersey, float x, float y, float width, float face, ISet<int>? empty = null)
    {
        var photo = SuperOverDraw.Place(SuperOverDraw.Rect("photo", parent), x, y, width, Height(eleven.Count, width, face));
        var slots = new List<Node>();
        for (int i = 0; i < eleven.Count; i++)
        {
            var at = Slot(i, eleven.Count, width, face);
            slots.Add(SuperOverDraw.Place(SuperOverDraw.Rect("player " + (i + 1), photo), at.x, at.y, at.width, RowHeight(face)));
            // The slot is listed even when its figure is left out, so a place in the eleven is
            // also an index into the result.
            if (empty?.Contains(i) != true) Figure(slots[i], eleven[i].player, jersey, face, at.width, Color.White);
        }
        return slots;
    }

    public static Node Figure(Node slot, Player player, VornColor jersey, float face, float width, Color nameColour)
    {
        var figure = SuperOverDraw.Place(SuperOverDraw.Rect("figure", slot), 0, 0, width, RowHeight(face));
        AcademyPortrait.Build(figure, "portrait", player.profile.getCustomAvatar(), jersey, player.age, (width - face) / 2, 0, face, default);
        var name = SuperOverDraw.Line("name", figure, "", 10, nameColour, Align.MiddleCentre);
        NameFit.Fit(name, player.getShortName(), null, width, 10);
        SuperOverDraw.Place(name.Node, 0, face + NameGap, width, NameRow);
        return figure;
    }
}
