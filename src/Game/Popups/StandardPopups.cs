/*
 * Runs the life of the standard popups: one-button alerts, notices laid out by groups, yes/no
 * questions and the full-screen cover for long work. A static load makes the popup from its
 * registered template, fills in words and callbacks and, for alerts and questions, fits it to its
 * text. Each popup then ends through one guarded step, closeOnce or Answer, which destroys the
 * node before the callback runs, so a second click does nothing. Questions also share the static
 * field answered, which lets RefuseToSell stop a sale during a callback that a key may have
 * started.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A message with one button. All buttons of the standard popups act once.</summary>
public class AlertOverlay : Overlay
{
    public Action? callback;
    public Button? acknowledgeButton;
    /// <summary>
    /// Set by closeOnce and not reset, so a popup object serves for one showing.
    /// </summary>
    protected bool actionFired;

    /// <summary>
    /// The Android back button presses the same button a finger would, so the callback runs as
    /// usual. The search by method name serves popups whose acknowledgeButton isn't set.
    /// </summary>
    public override Button? AndroidBackWayOut() => acknowledgeButton ?? ButtonCalling("onClickAcknowledgeButton", "onClickClose");

    public static AlertOverlay load(string title, string? helpText, Action? callback)
    {
        var popup = Prefabs.loadOverlay<AlertOverlay>(Prefabs.ALERT_OVERLAY);
        popup.Initialize(title, helpText);
        popup.callback = callback;
        popup.Fit(() => popup.fitBoxToMessage(popup.acknowledgeButton));
        return popup;
    }

    public void Initialize(string? title, string? helpText, Action? callback, string buttonText)
    {
        Initialize(title, helpText, callback);
        // The label is found even while switched off. A popup without a button or label keeps its
        // words and nothing fails.
        if (acknowledgeButton?.Node.Find<Label>(withOff: true) is { } label) label.Text = buttonText;
    }

    public void Initialize(string? title, string? helpText, Action? callback)
    {
        Initialize(title, helpText);
        this.callback = callback;
    }

    public void InitialiseCallbackOnly(Action? callback) => this.callback = callback;

    /// <summary>
    /// The callback runs after the popup is destroyed, and only for the call that closed it.
    /// </summary>
    public void onClickAcknowledgeButton() { if (closeOnce()) callback?.Invoke(); }

    public void closeWithoutCallback() => closeOnce();

    /// <summary>False when the popup has acted already.</summary>
    protected internal bool closeOnce()
    {
        if (actionFired) return false;
        // Set before anything else happens, so a call that comes back in while the popup is being
        // destroyed is turned away.
        actionFired = true;
        if (acknowledgeButton != null) acknowledgeButton.Interactable = false;
        Node.Destroy();
        return true;
    }
}

/// <summary>The alert with "OK", its error form, and an optional second button.</summary>
public sealed class NoticeOverlay : AlertOverlay
{
    public const string MessageUsWords = "Message us";

    public static AlertOverlay load(string title, string helpText) => load(title, helpText, null);

    public static new AlertOverlay load(string title, string? helpText, Action? callback) => load(title, helpText, callback, "OK");

    public static AlertOverlay load(string title, string? helpText, Action? callback, string buttonText)
    {
        // The template holds an AlertOverlay, so that type is loaded. No fitting follows, since
        // the template's column and Fitter size the panel.
        var popup = Prefabs.loadOverlay<AlertOverlay>(Prefabs.NOTICE_OVERLAY);
        popup.Initialize(title, helpText, callback, buttonText);
        return popup;
    }

    public static AlertOverlay loadBad(string title, string helpText)
    {
        var popup = load(title, helpText);
        if (popup.title != null) popup.title.Color = VornColor.TEXT_BAD.color;
        // The path follows the node names of the template; where it isn't found, the notice
        // appears without an icon.
        if (popup.Node.Child("smaller_outline/title/alert_icon") is { } icon)
        {
            icon.On = true;
            icon.Get<Image>()!.Sprite = Prefabs.loadSprite("icons/alert");
        }
        return popup;
    }

    /// <summary>The error form from which the player can write to us, where anybody reads that.</summary>
    /// <param name="referrer">Where it went wrong.</param>
    public static AlertOverlay loadBadWithMessageUs(string title, string helpText, string referrer)
    {
        var popup = loadBad(title, helpText);
        // If writing isn't possible, the player gets the ordinary error with its single button.
        if (GetInTouchOverlay.IsPossible) AddPairedAction(popup, MessageUsWords, () => GetInTouchOverlay.MessageUs(referrer));
        return popup;
    }

    /// <summary>Turns the single button into a pair: the old one grey on the left, the new one on the right.</summary>
    public static Button AddPairedAction(AlertOverlay overlay, string words, Action action)
    {
        // Needs an acknowledge button, and a parent that lays out its children, because the row
        // reports its size through a LayoutItem.
        var ok = overlay.acknowledgeButton!;
        float height = SlabButton.Height(SlabButton.Size.Regular);
        // The row takes over the button's index among its siblings, so it stands in the same place
        // of the column; the button then moves into the row.
        var row = new Node("buttons", ok.Node.Parent) { SiblingIndex = ok.Node.SiblingIndex };
        var item = row.Add(new LayoutItem { PreferredHeight = height, LeastHeight = height });
        ok.Node.SetParent(row, keepPlace: false);
        // Declared before it is assigned, because the click handler below refers to the button
        // that is still being created.
        Button? added = null;
        added = SlabLayout.Create(row, words.ToLowerInvariant().Replace(' ', '_'), words, SlabButton.Size.Regular, SlabLayout.Role.Go, () =>
        {
            added!.Interactable = false;
            // Both buttons go through closeOnce, so either the alert's own callback runs or this
            // action, not both.
            if (overlay.closeOnce()) action();
        });
        foreach (var button in new[] { ok, added })
        {
            // Both buttons get the same centred anchor, pivot and height, so that no placing from
            // their former parent is left when FitPair arranges them.
            button.Node.Pivot = new(.5f);
            button.Node.Anchor = new(.5f);
            button.Node.Position = default;
            button.Node.Height = height;
        }
        SlabLayout.SizeLabels(ok, SlabButton.Size.Regular);
        SlabLayout.Paint(ok, SlabLayout.Role.Back);
        FollowsWidth.Of(overlay.Node, page =>
        {
            // Worked out from the page each time its width is reported. The row and its LayoutItem
            // get the same width, so that the column gives the row the room the pair is fitted to.
            float room = PopupWidth.For(page) - 2 * PopupWidth.ButtonInset;
            row.Size = new(room, height);
            item.PreferredWidth = item.LeastWidth = room;
            SlabLayout.FitPair(ok, added, room);
        });
        return added;
    }
}

/// <summary>A question with two answers. Enter may give them, so nothing can be bought by one: <see cref="PurchaseWithCoinsOverlay"/> and <see cref="PurchaseWithCashOverlay"/> ask for that.</summary>
public partial class YesNoOverlay : Overlay
{
    /// <summary>The title of the question that is being answered by a button which a key may press.</summary>
    private static string? answered;

    public Action? yesCallback, noCallback;
    public Button? yesButton, noButton;
    /// <summary>
    /// Separate from the flag in AlertOverlay, as this class derives from Overlay directly.
    /// </summary>
    private bool actionFired;

    /// <summary>
    /// Going back counts as "no": it runs noCallback and is logged like a tap.
    /// </summary>
    public override Button? AndroidBackWayOut() => noButton ?? ButtonCalling("onClickNo", "onClickClose");

    public static YesNoOverlay load(string title, string helpText, Action? yesCallback, Action? noCallback, string yesButtonText = "Yes", string noButtonText = "No")
    {
        var popup = Prefabs.load<YesNoOverlay>(Prefabs.YESNO_OVERLAY, GameManager.canvas);
        popup.Initialize(title, helpText, yesCallback, noCallback, yesButtonText, noButtonText);
        popup.Fit(() =>
        {
            SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent));
            popup.fitBoxToMessage(popup.yesButton);
        });
        return popup;
    }

    public void Initialize(string? title, string? helpText, Action? yesCallback, Action? noCallback)
    {
        Initialize(title, helpText);
        this.yesCallback = yesCallback;
        this.noCallback = noCallback;
    }

    public void Initialize(string? title, string? helpText, Action? yesCallback, Action? noCallback, string yesButtonText, string noButtonText)
    {
        Initialize(title, helpText, yesCallback, noCallback);
        if (yesButton?.Node.Find<Label>(withOff: true) is { } yes) yes.Text = yesButtonText;
        if (noButton?.Node.Find<Label>(withOff: true) is { } no) no.Text = noButtonText;
    }

    /// <summary>Red, for answers that can't be taken back.</summary>
    public YesNoOverlay Destructive()
    {
        // Called on a loaded popup; it changes colours alone, and returns the popup so that calls
        // can be chained.
        SlabLayout.Paint(yesButton, SlabLayout.Role.Danger);
        if (title != null) title.Color = VornColor.TEXT_BAD.color;
        return this;
    }

    /// <summary>
    /// A derived popup returns false to keep its answers out of the analytics.
    /// </summary>
    protected virtual bool shouldLogOverlayClick() => true;

    /// <summary>
    /// An override has to call the base method, because Answer is private and is what closes the
    /// popup and runs the callback.
    /// </summary>
    public virtual void onClickYes() => Answer(true, yesCallback);

    public virtual void onClickNo() => Answer(false, noCallback);

    private void Answer(bool yes, Action? callback)
    {
        if (actionFired) return;
        actionFired = true;
        if (yesButton != null) yesButton.Interactable = false;
        if (noButton != null) noButton.Interactable = false;
        if (shouldLogOverlayClick()) VornAnalytics.logClick(LogKeys.CLICK_OVERLAY, GetType().Name, yes);
        // Kept because a callback may itself answer another question; the outer title is put back
        // when the inner answer is done.
        var before = answered;
        // A button marked ByHandOnly leaves null, which permits a sale. An unmarked or missing
        // button leaves the title, or a non-null text if there is none. A yes to "Release him?"
        // thus makes RefuseToSell throw, while a yes in the cash popup doesn't. The title and the
        // mark are read before the node is destroyed.
        answered = (yes ? yesButton : noButton)?.Node.Get<ByHandOnly>() == null ? title?.Text ?? "" : null;
        Node.Destroy();
        // Restored even when the callback throws. This covers the callback's synchronous part:
        // what an async callback does after its first real wait runs with the earlier value.
        try { callback?.Invoke(); }
        finally { answered = before; }
    }

    /// <summary>
    /// Meant to be called where something is about to be paid. It returns quietly when no unmarked
    /// answer is being handled.
    /// </summary>
    public static void RefuseToSell() { if (answered != null) throw new VornShouldNotBeHereException($"\"{answered}\" isn't a question about coins or cash: a key pressed once too often would pay."); }
}

/// <summary>Covers the screen while something long runs. It can't be left, and stays long enough to be seen.</summary>
public sealed class FullScreenOverlay : AlertOverlay
{
    public const double MinSeconds = .7;

    private IEnumerator? processToRun;
    private Action? callbackOnFailure;
    /// <summary>
    /// Read from StageClock.Running, in the same seconds as MinSeconds.
    /// </summary>
    private double shownAt;

    public override Button? AndroidBackWayOut() => null;

    public static FullScreenOverlay load(string title, IEnumerator? processToRun, Action? callbackOnSuccess, Action? callbackOnFailure)
    {
        var cover = Cover(title, callbackOnSuccess);
        // Work reads both fields, so they are set before it is started.
        cover.processToRun = processToRun;
        cover.callbackOnFailure = callbackOnFailure;
        cover.Run(cover.Work());
        return cover;
    }

    /// <summary>Ends when the task has ended and the cover is gone; a failing task fails this one.</summary>
    public static Task<FullScreenOverlay> loadAsync(string title, Func<Task> actionToRun, Action? callbackOnSuccess) => loadAsync(title, _ => actionToRun(), callbackOnSuccess);

    /// <param name="actionToRun">Gets the cover, to tell how far it is or to make way for a question.</param>
    public static async Task<FullScreenOverlay> loadAsync(string title, Func<FullScreenOverlay, Task> actionToRun, Action? callbackOnSuccess)
    {
        var cover = Cover(title, callbackOnSuccess);
        try { await actionToRun(cover); }
        catch
        {
            // The cover goes without its success callback and without waiting out the minimum
            // time; the caller gets the exception.
            cover.closeWithoutCallback();
            throw;
        }
        while (StillToShow(cover.shownAt, StageClock.Running) > 0 && cover.Exists) await MainThread.NextFrame();
        // Runs the success callback. If actionToRun has closed the cover through closeOnce
        // already, nothing happens here. The cover that is returned has closed.
        cover.onClickAcknowledgeButton();
        return cover;
    }

    /// <summary>
    /// Seconds left of the minimum: shown at 10 and asked at 10.3 it gives about 0.4, asked at 11
    /// it gives 0.
    /// </summary>
    public static double StillToShow(double shownAt, double now) => Math.Max(0, shownAt + MinSeconds - now);

    private static FullScreenOverlay Cover(string title, Action? callbackOnSuccess)
    {
        var cover = Prefabs.loadOverlay<FullScreenOverlay>(Prefabs.FULLSCREEN_OVERLAY);
        cover.Initialize(title, null, callbackOnSuccess);
        cover.shownAt = StageClock.Running;
        cover.Run(ShaderWarmUp.WhileShown());
        return cover;
    }

    private IEnumerator Work()
    {
        // Steps the process by hand, so that its exceptions can be caught here. Without a process
        // the loop is skipped and the cover closes as a success after the minimum time.
        while (processToRun != null)
        {
            object? step = null;
            Exception? failure = null;
            bool more = false;
            // C# allows no yield return inside a try with a catch, so the step and the failure are
            // carried out in locals and dealt with below.
            try { more = processToRun.MoveNext(); if (more) step = processToRun.Current; }
            catch (Exception error) { failure = error; }
            if (failure != null)
            {
                VornAnalytics.logHandledException(failure);
                // Closing first uses up the one action, so the success callback can't run any
                // more; the failure callback then finds the cover gone.
                closeWithoutCallback();
                callbackOnFailure?.Invoke();
                yield break;
            }
            if (!more) break;
            // Passes on whatever the process yielded, so its own waits are kept.
            yield return step;
        }
        while (StillToShow(shownAt, StageClock.Running) > 0) yield return null;
        // Reached when the process has finished without an exception; closes the cover and runs
        // the success callback.
        onClickAcknowledgeButton();
    }
}
