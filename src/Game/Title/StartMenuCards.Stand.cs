using System.Numerics;

namespace Kestova.Screens;

/// <summary>
/// The lines of the night stadium's stand, in pixels of a frame of 1080 x 1920, y down. The picture is
/// painted from them and the crowd sits on them, so whoever moves a step moves both.
/// </summary>
public partial class StartMenuCards
{
    /// <summary>The part of the frame that the picture shows.</summary>
    public const int CropLeft = 204, CropTop = 426, CropWidth = 672, CropHeight = 1184;

    public const int Blocks = 6, Across = 16;

    /// <summary>Half the width of an aisle.</summary>
    public const float StairHalf = 2.9f;

    /// <summary>Rows of seats in each tier, back to front.</summary>
    public static readonly int[] TierRows = [12, 16, 14];

    public static readonly float[] TierX = [315, 330, 380, 450, 520, 600, 680, 750, 820];

    public static readonly float[][] TierTop =
    [
        [650, 646, 634, 626, 621, 620, 623, 634, 648],
        [715, 712, 702, 693, 688, 687, 690, 701, 716],
        [786, 786, 785, 774, 769, 768, 773, 781, 800],
    ];

    public static readonly float[][] TierBottom =
    [
        [705, 702, 692, 684, 679, 678, 681, 691, 705],
        [777, 777, 776, 765, 760, 759, 764, 772, 790],
        [848, 847, 845, 839, 834, 833, 836, 841, 826],
    ];

    /// <summary>Where each aisle meets the tier's upper and lower edge.</summary>
    public static readonly (float Top, float Bottom)[][] Stairs =
    [
        [(329.5f, 359.5f), (398.25f, 421), (472.5f, 486.5f), (552.25f, 554.5f), (630.5f, 623.75f), (707.25f, 690.5f), (780.5f, 755.5f)],
        [(344.75f, 385.25f), (410.75f, 439), (480.5f, 497.75f), (552.5f, 558.75f), (626.5f, 618.25f), (697.5f, 677.5f), (765.75f, 733.75f)],
        [(369.75f, 401.25f), (429, 454), (493, 504.75f), (557, 559), (621, 614), (684.25f, 667), (746.25f, 718)],
    ];

    /// <summary>Entrances without seats.</summary>
    public static readonly (float Left, float Top, float Right, float Bottom)[][] Doors =
    [
        [(442.5f, 662.5f, 454, 670), (585, 657, 595, 663.5f), (724, 666.5f, 735, 674)],
        [(457.5f, 742.5f, 469, 750), (583, 738.5f, 593.5f, 744.5f), (706.5f, 746, 717.5f, 753.5f)],
        [(473.5f, 823.5f, 484.5f, 829.5f), (582, 818.5f, 592.5f, 825), (688.5f, 826.5f, 699.5f, 833.5f)],
    ];

    /// <summary>Height of an edge at x, straight between the given places.</summary>
    public static float Along(float[] ys, float x)
    {
        if (x <= TierX[0]) return ys[0];
        for (int k = 0; k + 1 < TierX.Length; k++)
            if (x <= TierX[k + 1]) return ys[k] + (ys[k + 1] - ys[k]) * (x - TierX[k]) / (TierX[k + 1] - TierX[k]);
        return ys[^1];
    }

    public static float StandTop(float x) => Along(TierTop[0], x);

    public static float StandBottom(float x) => Along(TierBottom[2], x);

    /// <summary>A point of a block between two aisles: u runs across, v from the back row down.</summary>
    public static Vector2 SeatPoint(int tier, int block, float u, float v)
    {
        (u, v) = (Math.Clamp(u, 0, 1), Math.Clamp(v, 0, 1));
        var (left, right) = (Stairs[tier][block], Stairs[tier][block + 1]);
        float top = Between(left.Top + StairHalf, right.Top - StairHalf, u), bottom = Between(left.Bottom + StairHalf, right.Bottom - StairHalf, u);
        return Vector2.Lerp(new(top, Along(TierTop[tier], top)), new(bottom, Along(TierBottom[tier], bottom)), v);
    }

    public static bool InDoor(int tier, float x, float y) => Array.Exists(Doors[tier], door =>
        x > door.Left - .5f && x < door.Right + .5f && y > door.Top - .5f && y < door.Bottom + .5f);

    /// <summary>Whether a door takes the place of a seat; rows count from the back.</summary>
    public static bool InDoor(int column, int row)
    {
        int tier = 0;
        while (row >= TierRows[tier]) row -= TierRows[tier++];
        var middle = SeatPoint(tier, column / Across, (column % Across + .5f) / Across, (row + .5f) / TierRows[tier]);
        return InDoor(tier, middle.X, middle.Y);
    }

    /// <summary>Between the outer aisles of the tier that lies at this height.</summary>
    public static bool OnStand(float x, float y)
    {
        for (int tier = 0; tier < TierRows.Length; tier++)
        {
            float top = Along(TierTop[tier], x), bottom = Along(TierBottom[tier], x);
            if (y < top || y > bottom) continue;
            float v = Math.Clamp((y - top) / (bottom - top), 0, 1);
            var (first, last) = (Stairs[tier][0], Stairs[tier][Blocks]);
            return x >= Between(first.Top, first.Bottom, v) && x <= Between(last.Top, last.Bottom, v);
        }
        return false;
    }

    private static float Between(float from, float to, float t) => from + (to - from) * t;
}
