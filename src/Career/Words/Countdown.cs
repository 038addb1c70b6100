using System.Globalization;

namespace Kestova.Career;

/// <summary>The time left as a clock: "1:02:05", "1d 0:00:00".</summary>
public static class Countdown
{
    public static string Clock(double seconds) => Clock(TimeSpan.FromSeconds(Math.Floor(Math.Max(0, seconds))));

    public static string Clock(TimeSpan left)
    {
        if (left < TimeSpan.Zero) left = TimeSpan.Zero;
        string days = left.Days > 0 ? left.Days.ToString(CultureInfo.InvariantCulture) + "d " : "";
        return string.Create(CultureInfo.InvariantCulture, $"{days}{left.Hours}:{left.Minutes:D2}:{left.Seconds:D2}");
    }
}
