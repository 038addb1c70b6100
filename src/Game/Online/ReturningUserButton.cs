namespace Kestova.Screens;

/// <summary>Brings a backed-up career onto a device that has none.</summary>
public sealed class ReturningUserButton : ProjectBaseBehavior
{
    /// <summary>Called when a career is back on this device.</summary>
    public Action? restored;

    public void onClick() => VornCloudUtils.signInAndDownloadSaveFile(restored);
}
