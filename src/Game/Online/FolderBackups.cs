using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The cloud of a computer: a folder that the player's devices share. Whoever set that folder is signed in,
/// under the name of the setting or a common one.
/// </summary>
public sealed class FolderBackups : ICloudBackups
{
    private const string UserSetting = "cloud_user", UploadSetting = "cloud_last_upload", AnyUser = "player";

    public string? UserId => !CloudFileStore.IsAvailable ? null : DeviceSettings.GetText(UserSetting) is { Length: > 0 } name ? name : AnyUser;

    /// <summary>Only backups that run by themselves need to know of careers that come and go meanwhile.</summary>
    public int NewCareers => 0;

    public bool WritesBlocked(string operation) => DeviceQAFixtureRuntime.BlockExternalWrite(operation);

    public void Uploaded(string path, string? generation, string? careerId) => DeviceSettings.Set(UploadSetting, $"{path}|{generation}|{careerId}");

    public void BackedUp(string? careerId) => SaveGameUploadManager.BackedUp(careerId);

    public string? CareerUploaded(string note, string path, string? generation) =>
        note.Split('|') is [var notedPath, var notedGeneration, { Length: > 0 } career] && notedPath == path && notedGeneration == generation ? career : null;

    public void RememberLanding() { }

    public void TransferFailed(Exception error, string what) => Log.Warning($"[CloudSave] {what} failed: {error.Message}");
}
