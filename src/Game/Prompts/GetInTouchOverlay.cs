/*
 * Sends a player's message, with an email address for the reply, through
 * VornCloudDBQueries.saveUserFeedback. Register builds the popup once as a template with three
 * layers in one panel: the form, a loading ball and a thank-you page. load fills in the words and
 * the last known address, and Step keeps Send disabled until the form is complete. Sending fades
 * the form out and races the letter against a timeout. The popup then ends in the thank-you page,
 * in an offline notice that replaces it, or back in the form with an error notice.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A message to us, with an address for the answer.</summary>
public sealed class GetInTouchOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/get_in_touch_overlay", MessageUsTitle = "Get in touch",
        MessageUsLine = "Got a feature request or bug report? We would love to hear from you.", OfflineText = "Your message will send when you're back online.";
    /// <summary>
    /// How long the player waits for an answer; the letter itself isn't cancelled when this runs
    /// out.
    /// </summary>
    private const int SendTimeoutMs = 10_000;
    private const float MessageTall = 110, FieldTall = 34, Gap = 10, Fades = .2f;

    public TextField feedbackInputField = null!, emailInputField = null!;
    private FadeGroup formCG = null!, thanksCG = null!;
    private Node loadingBar = null!;
    private Button close = null!;
    /// <summary>
    /// True from the tap on Send until a failure brings the form back. While it is set, Step leaves
    /// Send alone and further taps do nothing.
    /// </summary>
    private bool submitting;

    /// <summary>What is asked for, where it is more than a message: it stands at the head of the letter, so that nobody takes it for praise.</summary>
    private string? request;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("get_in_touch_overlay", 310);
        var popup = new GetInTouchOverlay();
        var form = new Node("form", panel).Fill();
        popup.formCG = form.Add<FadeGroup>();
        // Running top edge of the next row. It goes 16, 46, 88, 208 and ends at 256 for the
        // buttons, which are 30 tall and so end at 286 inside the 310 of the panel. A taller row
        // needs a taller panel.
        float y = 16;
        popup.title = SuperOverDraw.Label("title", form, "", 18, Color.White, Align.MiddleCentre);
        popup.title.Bold = true;
        popup.title.Node.Band(y, 24, 16, 16);
        popup.overlayText = SuperOverDraw.Label("message", form, "", 14, VornColor.TEXT_MUTED, Align.UpperCentre);
        popup.overlayText.Node.Band(y += 30, 36, 16, 16);
        popup.feedbackInputField = LetterField.Create(form, "feedback", "Your message", tall: true);
        popup.feedbackInputField.Node.Band(y += 42, MessageTall, 16, 16);
        popup.emailInputField = LetterField.Create(form, "email", "Your email, so we can reply", tall: false);
        popup.emailInputField.Node.Band(y += MessageTall + Gap, FieldTall, 16, 16);
        // Each button stops half a gap short of the middle, so that together they leave one whole
        // PairGap.
        const float apart = SlabLayout.PairGap / 2;
        y += FieldTall + 14;
        popup.noButton = SlabLayout.Create(form, "no", "Cancel", SlabButton.Size.Regular, SlabLayout.Role.Back, popup.onClickNo);
        LiveChipCard.Between(popup.noButton.Node, 0, .5f, 16, -apart, y, 30);
        popup.yesButton = SlabLayout.Create(form, "yes", "Send", SlabButton.Size.Regular, SlabLayout.Role.Go, popup.onClickSubmitFeedback);
        LiveChipCard.Between(popup.yesButton.Node, .5f, 1, apart, -16, y, 30);

        // Hangs on the panel and not on the form, or it would fade out together with the form
        // while the letter is under way.
        popup.loadingBar = new Node("loading", panel) { Size = new(LoadingBall.Size), Position = default, On = false };
        popup.loadingBar.Add(new LoadingBall());
        var thanks = new Node("thanks", panel) { On = false }.Fill();
        // Starts switched off and fully transparent; a successful send has to undo both, first the
        // node and then the opacity.
        popup.thanksCG = thanks.Add(new FadeGroup { Opacity = 0 });
        var heading = SuperOverDraw.Label("thanks_title", thanks, HavingFunOverlay.Thanks, 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        heading.Bold = true;
        heading.Node.Band(96, 24, 16, 16);
        SuperOverDraw.Label("thanks_words", thanks, "Your message has arrived. We read every one.", 14, VornColor.TEXT_MUTED, Align.UpperCentre).Node.Band(128, 40, 16, 16);
        popup.close = SlabLayout.Create(thanks, "close", "Close", SlabButton.Size.Regular, SlabLayout.Role.Go, () => popup.Node.Destroy());
        // Uses the final y of the form, so Close takes the row where Cancel and Send were.
        LiveChipCard.FromMiddle(popup.close.Node, 0, y, 140, 30);
        root.Add(popup);
        return root;
    });

    /// <summary>Somebody reads what players write.</summary>
    public static bool IsPossible => FeedbackOutbox.IsOpen || Publisher.Support != null;

    /// <summary>The last sentence of a notice about careers that the game can't bring back by itself.</summary>
    public static string LastResort => !IsPossible ? $"\n\nYour careers lie in\n{GameManager.persistentPath}"
        : Publisher.Support is { } address ? $"Otherwise tap {NoticeOverlay.MessageUsWords} or email {address}." : $"Otherwise tap {NoticeOverlay.MessageUsWords}.";

    /// <summary>Where nobody takes messages by the form, the player hears where to write.</summary>
    public static void MessageUs(string referrer)
    {
        // The form is of use only while the outbox takes letters; otherwise a plain notice names
        // the support contact.
        if (FeedbackOutbox.IsOpen) load(MessageUsTitle, MessageUsLine);
        else NoticeOverlay.load(MessageUsTitle, $"{MessageUsLine} Write to {Publisher.Support}.");
    }

    /// <summary>Asks us to delete what we were sent.</summary>
    public static void AskToDelete() => load("Delete account", "Deletion requests will be processed within seven days.").request = "Delete account";

    /// <summary>
    /// Returns the popup so that a caller can still set more on it, as AskToDelete does with
    /// request.
    /// </summary>
    public static GetInTouchOverlay load(string title, string desc)
    {
        var popup = Prefabs.loadOverlay<GetInTouchOverlay>(TEMPLATE);
        (popup.title!.Text, popup.overlayText!.Text) = (title, desc);
        // There may be no profile yet, in which case null is passed on. Otherwise the address is
        // the one kept from an earlier letter.
        popup.emailInputField.SetQuietly(GameManager.rirerIraz?.playerEmail);
        return popup;
    }

    /// <summary>
    /// On the thank-you page the form's Cancel is hidden, so the way back has to be Close as soon
    /// as that page is in the tree.
    /// </summary>
    public override Button? AndroidBackWayOut() => close.Node.OnInTree ? close : noButton;

    protected override void Step()
    {
        // A request speaks for itself, so its message may stay empty, but an address is needed in
        // both cases. The check pauses during a send, or it would enable Send again at the next
        // step.
        if (!submitting) yesButton!.Interactable = (request != null || !string.IsNullOrWhiteSpace(feedbackInputField.Text)) && LetterField.IsAddress(emailInputField.Text);
    }

    /// <summary>
    /// Runs from a button, so nobody awaits it and failures have to be dealt with in here. Each
    /// await can outlive the popup, which is why Exists is checked before any node is touched
    /// afterwards.
    /// </summary>
    public async void onClickSubmitFeedback()
    {
        if (submitting) return;
        submitting = true;
        yesButton!.Interactable = formCG.TakesTaps = false;
        string email = emailInputField.Text.Trim();
        // Kept even if the sending fails, so that the next popup is filled in with it.
        if (GameManager.rirerIraz is { } profile) profile.playerEmail = email;
        Tween.Fade(formCG, 0, Fades).RealTime();
        loadingBar.On = true;
        string words = feedbackInputField.Text.Trim();
        // With a request and no words the text would be "Delete account" and a line break; TrimEnd
        // takes the break away.
        var letter = VornCloudDBQueries.saveUserFeedback(request == null ? words : $"{request}\n{words}".TrimEnd(), email, "get_in_touch_overlay");
        // WhenAny hands back the task that finished first and doesn't throw when the letter
        // failed, so a failure is read from IsFaulted further down.
        if (await Task.WhenAny(letter, Task.Delay(SendTimeoutMs)) != letter)
        {
            // The letter is still running here. Its later failure is only logged, as the popup
            // will be gone by then.
            _ = letter.ContinueWith(late => Log.Warning("Feedback sent later failed: " + late.Exception?.InnerException?.Message), TaskContinuationOptions.OnlyOnFaulted);
            if (!Exists) return;
            NoticeOverlay.loadBad(Network.NoConnection, OfflineText);
            Node.Destroy();
            return;
        }
        // Logged before the Exists check, so that a failure leaves a trace even when the popup has
        // been closed meanwhile.
        if (letter.IsFaulted) Log.Warning("Failed to submit feedback: " + letter.Exception?.InnerException?.Message);
        if (!Exists) return;
        loadingBar.On = false;
        if (!letter.IsFaulted)
        {
            // The form stays transparent and deaf to taps, so only the thank-you page can be used
            // from here on.
            thanksCG.Node.On = true;
            Tween.Fade(thanksCG, 1, Fades).RealTime();
            return;
        }
        // It may have been turned down before the form was gone.
        Tween.KillOf(formCG);
        (formCG.Opacity, formCG.TakesTaps, submitting) = (1, true, false);
        // The fields still hold what was typed, and with submitting cleared Step enables Send
        // again for another try.
        NoticeOverlay.loadBad("Couldn't send your feedback", "Something went wrong sending your message. Please check your connection and try again.");
    }
}
