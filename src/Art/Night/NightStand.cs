using System.Text.Json;

namespace Kestova.Art;

/// <summary>The stand's lines in a frame of 1080 x 1920. The game seats its crowd on the same table.</summary>
internal sealed record NightStand(int[] crop, float[] x, NightStand.Tier[] tiers)
{
    internal sealed record Tier(int rows, float[] top, float[] bottom, float[][] stairs, float[][] doors)
    {
        /// <summary>Where each aisle meets the tier's upper and lower edge.</summary>
        public readonly (float Top, float Bottom)[] Stairs = [.. stairs.Select(aisle => (aisle[0], aisle[1]))];

        public readonly (float Left, float Top, float Right, float Bottom)[] Doors = [.. doors.Select(door => (door[0], door[1], door[2], door[3]))];
    }

    private const float STAIR_HALF = 2.9f;

    public static readonly NightStand Lines = JsonSerializer.Deserialize<NightStand>(Assets.Text("StartMenu/stand.json"))!;

    /// <summary>Height of an edge at x, straight between the given places.</summary>
    public float Along(float[] ys, float at)
    {
        if (at <= x[0]) return ys[0];
        for (int k = 0; k + 1 < x.Length; k++)
            if (at <= x[k + 1]) return ys[k] + (ys[k + 1] - ys[k]) * (at - x[k]) / (x[k + 1] - x[k]);
        return ys[^1];
    }

    /// <summary>A point of a block between two aisles: u runs across, v from the back row down.</summary>
    public (float X, float Y) Seat(int tier, int block, float u, float v)
    {
        (u, v) = (Math.Clamp(u, 0, 1), Math.Clamp(v, 0, 1));
        var (left, right) = (tiers[tier].Stairs[block], tiers[tier].Stairs[block + 1]);
        float top = float.Lerp(left.Top + STAIR_HALF, right.Top - STAIR_HALF, u), bottom = float.Lerp(left.Bottom + STAIR_HALF, right.Bottom - STAIR_HALF, u);
        return (float.Lerp(top, bottom, v), float.Lerp(Along(tiers[tier].top, top), Along(tiers[tier].bottom, bottom), v));
    }
}
