using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page with a back control.</summary>
public interface BackButtonInterface
{
    void onClickBack();
    string getBackButtonText() => "Back";
    bool shouldHandleAndroidBack() => getBackButtonText().Equals("Back", StringComparison.OrdinalIgnoreCase);
}

/// <summary>A page with a next button.</summary>
public interface NextButtonInterface
{
    void onClickNext();

    /// <summary>None keeps the bar's own label.</summary>
    string? getNextButtonTitle() => null;
}

/// <summary>What the back key presses on a page.</summary>
public interface IAndroidBackTarget
{
    bool isAndroidBackAvailable();
    bool tryHandleAndroidBack();
}

/// <summary>While it is on screen the back key doesn't reach the page.</summary>
public interface IAndroidBackBlocker;

/// <summary>Blocks only while it says so.</summary>
public interface IConditionalAndroidBackBlocker : IAndroidBackBlocker { bool blocksAndroidBack { get; } }

public static class AndroidBackControlVisibility
{
    /// <summary>A control counts for the back key when the player could press it now.</summary>
    public static bool isVisibleAndInteractable(Component? owner, Button? button)
    {
        if (owner is not { IsRunning: true } || button is not { Exists: true, Interactable: true } || !button.Node.OnInTree) return false;
        if (owner.Node.Above<TBottonSlideUp>() is { isPresented: false }) return false;
        for (var node = button.Node; node != null; node = node.Parent)
            if (node.Get<FadeGroup>() is { } group)
            {
                if (group.Opacity <= .001f || !group.Interactable || !group.TakesTaps) return false;
                if (group.IgnoresAbove) break;
            }
        return true;
    }
}

/// <summary>Presses the page's way back, once.</summary>
public abstract class BackControl : ProjectBaseBehavior, IAndroidBackTarget
{
    public bool allowOnlyOneBackButtonClick = true;
    private bool isClicked;

    protected abstract Button? back { get; }

    public bool tryInvokeBack()
    {
        if (isClicked && allowOnlyOneBackButtonClick) return false;
        isClicked = true;
        ((BackButtonInterface)(object)scene!).onClickBack();
        return true;
    }

    /// <summary>The page handled back by itself, without leaving.</summary>
    public void resetAfterLocalAction() => isClicked = false;

    public bool isAndroidBackAvailable() =>
        scene is BackButtonInterface page && page.shouldHandleAndroidBack() && !(isClicked && allowOnlyOneBackButtonClick) && isBackButtonVisibleAndInteractable(page);

    private bool isBackButtonVisibleAndInteractable(BackButtonInterface page) =>
        AndroidBackControlVisibility.isVisibleAndInteractable(this, back) && back!.Node.Find<Label>() is { IsRunning: true } label
            && label.Text.Trim() is var words && (words.Equals("Back", StringComparison.OrdinalIgnoreCase) || words == page.getBackButtonText());

    public bool tryHandleAndroidBack()
    {
        if (!isAndroidBackAvailable()) return false;
        back!.Click.Invoke();
        return true;
    }
}

/// <summary>A single back button of a page.</summary>
public sealed class DefaultBackButton : BackControl
{
    protected override Button? back => Node.Get<Button>();

    protected override void Started() { if (Node.Find<Label>(withOff: true) is { } label) label.Text = ((BackButtonInterface)(object)scene!).getBackButtonText(); }

    public void onClick() => tryInvokeBack();
}

/// <summary>The lower bar of a page, with a back button and a next button.</summary>
public sealed class DefaultLowerDualButton : BackControl
{
    public Label nextText = null!;

    protected override Button? back => Node.Child("back_button")?.Get<Button>();

    protected override void Started() => refreshTitle();

    public void refreshTitle()
    {
        if (scene is NextButtonInterface page && page.getNextButtonTitle() is { } title) nextText.Text = title;
    }

    public static void refreshAllTitles() => All(bar => bar.refreshTitle());

    public void onClickNext() => ((NextButtonInterface)(object)scene!).onClickNext();

    public void onClickBack() => tryInvokeBack();

    public static void resetAllAfterLocalAction() => All(bar => bar.resetAfterLocalAction());

    private static void All(Action<DefaultLowerDualButton> call) => GameManager.canvas.FindAll<DefaultLowerDualButton>().ForEach(call);
}
