using System.Numerics;
using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The lines of the night stadium's stand, in pixels of a frame of 1080 x 1920, y down. The picture is
/// painted from the same table, so whoever moves a step moves both.
/// </summary>
public partial class StartMenuCards
{
    /// <param name="top">The upper edge at each x.</param>
    /// <param name="stairs">Where each aisle meets the tier's upper and lower edge.</param>
    /// <param name="doors">Entrances without seats: left, top, right, bottom.</param>
    private sealed record Tier(int rows, float[] top, float[] bottom, float[][] stairs, float[][] doors);

    /// <param name="crop">The part of the frame that the picture shows: left, top, width, height.</param>
    private sealed record Stand(int[] crop, float[] x, Tier[] tiers);

    private static readonly Stand stand = JsonSerializer.Deserialize<Stand>(Resources.Text("StartMenu/stand") ?? throw new InvalidOperationException("The table of the stand is missing."))!;

    public static readonly int CropLeft = stand.crop[0], CropTop = stand.crop[1], CropWidth = stand.crop[2], CropHeight = stand.crop[3];

    public const int Blocks = 6, Across = 16;

    /// <summary>Half the width of an aisle.</summary>
    public const float StairHalf = 2.9f;

    /// <summary>Rows of seats in each tier, back to front.</summary>
    public static readonly int[] TierRows = [.. stand.tiers.Select(tier => tier.rows)];

    public static readonly float[] TierX = stand.x;

    public static readonly float[][] TierTop = [.. stand.tiers.Select(tier => tier.top)], TierBottom = [.. stand.tiers.Select(tier => tier.bottom)];

    public static readonly (float Top, float Bottom)[][] Stairs = [.. stand.tiers.Select(tier => tier.stairs.Select(aisle => (aisle[0], aisle[1])).ToArray())];

    public static readonly (float Left, float Top, float Right, float Bottom)[][] Doors =
        [.. stand.tiers.Select(tier => tier.doors.Select(door => (door[0], door[1], door[2], door[3])).ToArray())];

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
