/*
 * Asks what would improve the game and sends the answer as a letter. It has two states: Ask shows
 * a grid of ready answers, and Write swaps that for a message box and an optional address. A ready
 * answer and the Send button both go through the inherited onClickYes, and onClickSubmitFeedback,
 * handed over in load, does the sending. The layout depends on the panel's width, so a change of
 * width lays out again whichever state is showing.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What would make the game better: three quick answers, or the player's own words.</summary>
public sealed class RequestFeedbackOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/request_feedback_overlay", Question = "What would make the game better, boss?", SomethingElse = "Something else",
        EmailHint = "Email (optional), so we can reply", Referrer = "request_feedback_overlay";
    private const float Top = 20, AnswersGap = 14, RowGap = 10, NotNowGap = 16, BottomPad = 15, BoxGap = 12, BoxHeight = 110, EmailGap = 10, EmailHeight = 32, Side = 16;

    public static readonly string[] Answers = ["Quicker matches", "More to manage", "Easier to follow"];

    private readonly List<Button> answerButtons = [];
    private TextField feedbackInputField = null!, emailInputField = null!;
    /// <summary>
    /// The caller's thanks for an answer, such as the cash from RequestFeedbackCheckPoint.
    /// </summary>
    private Action? action;
    private Node panel = null!;
    /// <summary>
    /// Goes from false to true once, in Write. It decides which layout a new width calls for and
    /// whether Step looks after Send.
    /// </summary>
    private bool writing;
    /// <summary>
    /// The ready answer that was picked; null means that the player's own words are sent.
    /// </summary>
    private string? tapped;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("request_feedback_overlay", 200);
        var popup = new RequestFeedbackOverlay { panel = panel, overlayText = SuperOverDraw.Label("help_text", panel, Question, 18, Color.White, Align.UpperCentre) };
        popup.feedbackInputField = LetterField.Create(panel, "feedback", "Your message", tall: true);
        popup.emailInputField = LetterField.Create(panel, "email", EmailHint, tall: false);
        popup.noButton = SlabLayout.Create(panel, "no", "Not now", SlabButton.Size.Regular, SlabLayout.Role.Back, null);
        popup.yesButton = SlabLayout.Create(panel, "yes", "Send", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
        popup.yesButton.Click.Bind(popup, nameof(onClickYes));
        popup.noButton.Click.Bind(popup, nameof(onClickNo));
        root.Add(popup);
        return root;
    });

    /// <param name="action">Runs when he answers.</param>
    public static RequestFeedbackOverlay load(Action? action, Action? failureAction)
    {
        var popup = Prefabs.loadOverlay<RequestFeedbackOverlay>(TEMPLATE);
        popup.Initialize(null, Question, popup.onClickSubmitFeedback, failureAction);
        popup.action = action;
        popup.Ask();
        // Ask builds its buttons anew, which would throw the player out of the form, so once he is
        // writing only the places are updated.
        FollowsWidth.Later(popup.Node, _ => { if (popup.writing) popup.PlaceForm(); else popup.Ask(); });
        return popup;
    }

    /// <summary>
    /// Returns the bottom edge of the question, from which both layouts go on. A narrow panel wraps
    /// the question into more lines and pushes everything below it down.
    /// </summary>
    private float PlaceQuestion()
    {
        float inner = panel.Width - 2 * Side, tall = MathF.Ceiling(SuperOverDraw.Height(overlayText!, inner));
        overlayText!.Node.Place(Side, Top, inner, tall);
        return Top + tall;
    }

    private void Ask()
    {
        float y = PlaceQuestion() + AnswersGap, inner = panel.Width - 2 * Side, wide = (inner - SlabLayout.PairGap) / 2, tall = SlabButton.Height(SlabButton.Size.Regular);
        feedbackInputField.Node.On = emailInputField.Node.On = yesButton!.Node.On = false;
        // Ask runs again at each change of width, so the earlier buttons have to go first or they
        // would pile up.
        foreach (var old in answerButtons) old.Node.Destroy();
        answerButtons.Clear();
        // Two columns only if the widest label, with 8 to spare, fits into half the row; one label
        // that is too long puts them all into a single column.
        int columns = Answers.Append(SomethingElse).Max(words => Typesetter.Width(words, SlabButton.FontSize(SlabButton.Size.Regular))) + 8 <= wide ? 2 : 1;
        foreach (string words in (string[])[.. Answers, SomethingElse])
        {
            int i = answerButtons.Count;
            var button = SlabLayout.Create(panel, AnswerKey(words), words, SlabButton.Size.Regular, SlabLayout.Role.Go, () => onAnswer(words));
            // Filled row by row: in two columns the third answer, i = 2, lands in column 0 of row
            // 1.
            button.Node.Place(Side + i % columns * (wide + SlabLayout.PairGap), y + i / columns * (tall + RowGap), columns == 1 ? inner : wide, tall);
            answerButtons.Add(button);
        }
        // Four buttons make two rows of two or four rows of one. The division drops a remainder,
        // so the number of buttons must stay a multiple of the columns. The last row has no RowGap
        // below it, hence the subtraction.
        y += answerButtons.Count / columns * (tall + RowGap) - RowGap + NotNowGap;
        noButton!.Node.Place((panel.Width - wide) / 2, y, wide, tall);
        panel.Height = y + tall + BottomPad;
    }

    private void onAnswer(string answer)
    {
        if (answer == SomethingElse) { Write(); return; }
        tapped = answer;
        onClickYes();
    }

    private void Write()
    {
        writing = true;
        foreach (var button in answerButtons) button.Node.On = false;
        feedbackInputField.Node.On = emailInputField.Node.On = yesButton!.Node.On = true;
        PlaceForm();
        // The message is still empty; from now on Step decides.
        yesButton.Interactable = false;
        feedbackInputField.Activate();
    }

    /// <summary>
    /// Moves things without touching the typed text, so it can run while the player is writing.
    /// </summary>
    private void PlaceForm()
    {
        float y = PlaceQuestion() + BoxGap, inner = panel.Width - 2 * Side, wide = (inner - SlabLayout.PairGap) / 2, tall = SlabButton.Height(SlabButton.Size.Regular);
        feedbackInputField.Node.Place(Side, y, inner, BoxHeight);
        // y moves on inside the call: the address field starts 120 below the top of the message
        // box, its 110 and a gap of 10.
        emailInputField.Node.Place(Side, y += BoxHeight + EmailGap, inner, EmailHeight);
        y += EmailHeight + NotNowGap;
        noButton!.Node.Place(Side, y, wide, tall);
        yesButton!.Node.Place(Side + wide + SlabLayout.PairGap, y, wide, tall);
        panel.Height = y + tall + BottomPad;
    }

    protected override void Step() { if (writing) yesButton!.Interactable = CanSubmit(feedbackInputField.Text, emailInputField.Text); }

    /// <summary>
    /// "Quicker matches" becomes "quicker_matches". It names the button's node and is the value
    /// logged for the answer, so rewording an answer changes its key as well.
    /// </summary>
    public static string AnswerKey(string words) => words.Trim().ToLowerInvariant().Replace(' ', '_');

    /// <summary>
    /// The message is required and the address isn't, but one that is given must pass: a blank one
    /// does, "boss" without an @ doesn't.
    /// </summary>
    public static bool CanSubmit(string feedback, string email) => !string.IsNullOrWhiteSpace(feedback) && (string.IsNullOrWhiteSpace(email) || LetterField.IsAddress(email.Trim()));

    private void onClickSubmitFeedback()
    {
        // Comes before the sending and doesn't depend on it: the player is thanked even if the
        // letter fails.
        action?.Invoke();
        // A ready answer is sent without an address. An empty one doesn't overwrite the address in
        // the profile.
        string email = tapped != null ? "" : emailInputField.Text.Trim();
        if (email.Length > 0) GameManager.rirerIraz.playerEmail = email;
        SaveGameCheckpoint.saveSoon();
        // Own words are logged only as "something_else"; the text itself goes into the letter
        // alone.
        VornAnalytics.logEvent(LogKeys.EVENT_FEEDBACK_ANSWER, AnswerKey(tapped ?? SomethingElse));
        var letter = VornCloudDBQueries.saveUserFeedback(tapped ?? feedbackInputField.Text.Trim(), email, Referrer);
        // Nobody waits for the letter, so a failure is logged and the player isn't told.
        _ = letter.ContinueWith(failed => Log.Warning("Feedback not taken: " + failed.Exception?.InnerException?.Message), TaskContinuationOptions.OnlyOnFaulted);
    }
}
