using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The cloud of a computer: a folder that the player's devices share. Whoever set that folder is signed in,
/// under the name of the setting or a common one.
/// </summary>
public sealed class FolderBackups : ICloudBackups
{
    private const string UserSetting = "cloud_user", AnyUser = "player";

    public string? UserId => DeviceQAFixtureRuntime.Active ? null : !CloudFileStore.IsAvailable ? null : DeviceSettings.GetText(UserSetting) is { Length: > 0 } name ? name : AnyUser;

    public int NewCareers => SaveGameUploadManager.NewCareers;

    public bool WritesBlocked(string operation) => DeviceQAFixtureRuntime.BlockExternalWrite(operation);

    public void RememberLanding()
    {
        SaveGameUploadManager.ProfileRestored();
        SaveGameUploadManager.RememberLanding();
    }

    public void TransferFailed(Exception error, string what) => VornCloudStorageQueries.logFailure(error, what);
}
