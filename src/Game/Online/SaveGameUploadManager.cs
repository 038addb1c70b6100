using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Remembers which career was backed up, and when. The device keeps both: a restored profile is older than its own backup.</summary>
public static class SaveGameUploadManager
{
    private const string CareerSetting = "cloud_career", TimeSetting = "cloud_time";

    public static void BackedUp(string? careerId)
    {
        var now = StageClock.UtcNow;
        DeviceSettings.Set(CareerSetting, careerId ?? "");
        DeviceSettings.Set(TimeSetting, now.ToString("O", CultureInfo.InvariantCulture));
        if (GameManager.rirerIraz is { } profile) profile.lastSaveUploadTime = now;
    }

    public static void Forget() { DeviceSettings.Delete(CareerSetting); DeviceSettings.Delete(TimeSetting); }

    /// <summary>"Never", or how long ago the open career was backed up. Another career's backup doesn't count.</summary>
    public static string getLastUploadTimeReadable() =>
        GameManager.currentGame is { } career && DeviceSettings.GetText(CareerSetting) == career.leaderboardID
        && DateTime.TryParseExact(DeviceSettings.GetText(TimeSetting), "O", CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var at)
            ? Ago(StageClock.UtcNow - at) : "Never";

    public static string Ago(TimeSpan span) => span switch
    {
        { TotalSeconds: < 2 } => "Just now",
        { TotalMinutes: < 1 } => $"{(int)span.TotalSeconds} seconds ago",
        { TotalMinutes: < 2 } => "1 minute ago",
        { TotalHours: < 1 } => $"{(int)span.TotalMinutes} minutes ago",
        { TotalHours: < 2 } => "1 hour ago",
        _ => $"{(int)span.TotalHours} hours ago",
    };
}
