using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Remembers which career was backed up, and when.</summary>
public static class SaveGameUploadManager
{
    private const string CareerSetting = "cloud_career";

    public static void BackedUp(string? careerId)
    {
        DeviceSettings.Set(CareerSetting, careerId ?? "");
        if (GameManager.rirerIraz is { } profile) profile.lastSaveUploadTime = StageClock.UtcNow;
    }

    public static void Forget() => DeviceSettings.Delete(CareerSetting);

    /// <summary>Of the open career: another one's backup doesn't count.</summary>
    public static bool hasNeverBackedUp() => GameManager.currentGame is not { } career || DeviceSettings.GetText(CareerSetting) != career.leaderboardID;

    public static string getLastUploadTimeReadable() =>
        hasNeverBackedUp() || GameManager.rirerIraz is not { } profile ? "Never" : Ago(StageClock.UtcNow - profile.lastSaveUploadTime);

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
