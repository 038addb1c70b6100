using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A player's rating over his last seasons as steps: x counts seasons, y is the rating.</summary>
public sealed class PlayerOvrStepLine
{
    public const int MaxSeasons = 5;

    public readonly List<int> years = [], ticks = [];
    public readonly List<Vector2> points = [];
    public int low, high;

    public bool IsFlat => points.TrueForAll(point => point.Y == points[0].Y);

    public int Now => (int)MathF.Round(points[^1].Y, MidpointRounding.ToEven);

    /// <summary>The points of a season share its column evenly, and each holds until the next.</summary>
    public static PlayerOvrStepLine From(List<PlayerOvrSnapshot> history)
    {
        var line = new PlayerOvrStepLine();
        foreach (var season in history.Where(point => point != null).GroupBy(point => point.year).OrderBy(season => season.Key).TakeLast(MaxSeasons))
        {
            var points = season.OrderBy(point => point.sequence).ToArray();
            for (int j = 0; j < points.Length; j++) line.points.Add(new(line.years.Count + (float)j / points.Length, points[j].ovr));
            line.years.Add(season.Key);
        }
        if (line.points.Count == 0) return line;
        line.points.Add(new(line.years.Count, line.points[^1].Y));
        line.Scale();
        return line;
    }

    public float HighestSince(float x) => points.Where((_, i) => i == points.Count - 1 || points[i + 1].X > x).Max(point => point.Y);

    private void Scale()
    {
        float least = points.Min(point => point.Y) - 3, most = points.Max(point => point.Y) + 3;
        if (most - least < 10) (least, most) = ((least + most) / 2 - 5, (least + most) / 2 + 5);
        low = Math.Max(0, 5 * (int)MathF.Floor(least / 5));
        high = Math.Min(100, 5 * (int)MathF.Ceiling(most / 5));
        int step = high - low <= 30 ? 5 : 10;
        for (int tick = (low + step - 1) / step * step; tick <= high; tick += step) ticks.Add(tick);
    }
}
