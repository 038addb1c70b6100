using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Where the player's backups lie: on a computer his account is a folder, and choosing it signs him in.</summary>
public sealed class SignInOverlay : CloudPopup
{
    public const string TEMPLATE = "prefabs/UI/Overlay/sign_in_overlay", Title = "Your backup folder";

    private const string NoFolderYet = "Backups lie in a folder that your devices share, such as one that your own cloud keeps in step.";

    private Action? onSuccessfulSignIn;

    public static void Register() => Register<SignInOverlay>(TEMPLATE, "sign_in_overlay");

    /// <param name="onSuccessfulSignIn">What the folder is needed for.</param>
    public static SignInOverlay load(Action onSuccessfulSignIn)
    {
        var popup = Prefabs.loadOverlay<SignInOverlay>(TEMPLATE);
        popup.onSuccessfulSignIn = onSuccessfulSignIn;
        popup.Offer();
        return popup;
    }

    private void Offer()
    {
        if (!VornCloudUtils.isUserSignedIn())
        {
            Rest(Title, NoFolderYet, "Cancel", "Choose folder", Choose);
            return;
        }
        Rest(Welcome, "Your backups lie in this folder:", "Cancel", "Continue", Continue, change: Choose);
    }

    private void Choose()
    {
        // The desktop's dialog may never answer, and what stands here must still have its way out.
        Rest(Title, "Waiting for your folder", "Cancel", "Choose folder", Choose);
        FolderDialog.Show(folder =>
        {
            if (!Exists) return;
            if (folder == null) Rest(VornCloudUtils.NoFolderTitle, VornCloudUtils.CannotAsk, "Close", bad: true);
            else
            {
                if (folder.Length > 0) VornCloudUtils.SignIn(folder);
                Offer();
            }
        });
    }

    private void Continue()
    {
        Node.Destroy();
        onSuccessfulSignIn?.Invoke();
    }
}
