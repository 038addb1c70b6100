using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The back key: first for a text field that is being typed in, then for the topmost popup, then for
/// the page's own back control.
/// </summary>
public abstract partial class SceneBaseBehavior
{
    public const double BACK_DEBOUNCE_SECONDS = .25;

    private static int popupBackFrame = -1, sceneBackFrame = -1;
    private static double popupBackAt = -1;

    private bool backNavigationStarted, inputWasFocusedLastFrame;
    private double lastBackHandledAt = -1;

    internal static void forgetBack()
    {
        (popupBackFrame, sceneBackFrame, popupBackAt, keyFrame) = (-1, -1, -1, -1);
        walked.Clear();
        (kept, walkedIn) = (null, null);
    }

    protected override void Step()
    {
        keepChosen();
        answerKeys();
        bool inputIsFocused = hasFocusedInputField();
        if (!Keyboard.WasReleased(Key.Escape) || StageClock.RealTime - lastBackHandledAt < BACK_DEBOUNCE_SECONDS)
        {
            inputWasFocusedLastFrame = inputIsFocused;
            return;
        }
        bool forField = inputIsFocused || inputWasFocusedLastFrame;
        inputWasFocusedLastFrame = inputIsFocused && !forField;
        if (Blockers().Count > 0)
        {
            if (forField) dismissFocusedInputField(); else tapTopPopupWayOut();
            return;
        }
        var target = findAndroidBackTarget();
        if (target == null || backNavigationStarted) return;
        lastBackHandledAt = StageClock.RealTime;
        if (forField) { dismissFocusedInputField(); return; }
        if (Node.Find<OpenMenu>() is { } menu) { menu.Close(); return; }
        sceneBackFrame = StageClock.Frame;
        target.tryHandleAndroidBack();
    }

    /// <summary>The page's own way back; a page goes back once.</summary>
    public virtual void unloadActiveScene()
    {
        if (backNavigationStarted)
        {
            VornAnalytics.logEvent(LogKeys.EVENT_BACK_BUTTON_IGNORED);
            Log.Info("Back button clicked twice... ignoring");
            return;
        }
        backNavigationStarted = true;
        ButtonClickSound.Play();
        Scene.unloadActiveScene();
    }

    private static bool hasFocusedInputField() => Pointer.Selected?.Above<TextField>() is { IsEditing: true };

    private static void dismissFocusedInputField() => Pointer.Select(null);

    private IAndroidBackTarget? findAndroidBackTarget() =>
        Node.FindAll<IAndroidBackTarget>().Find(target => ((Component)target).IsRunning && target.isAndroidBackAvailable());

    private static List<Component> Blockers() =>
        [.. Stage.Roots.SelectMany(root => root.FindAll<IAndroidBackBlocker>()).Cast<Component>().Where(c => c.IsRunning && AndroidBackBlocking.blocks(c))];

    private static void tapTopPopupWayOut()
    {
        // Two page components of one frame must not both answer the same key.
        if (StageClock.Frame == popupBackFrame || StageClock.Frame == sceneBackFrame || StageClock.RealTime - popupBackAt < BACK_DEBOUNCE_SECONDS) return;
        var owner = topPopupForBack(Blockers());
        var button = owner?.AndroidBackWayOut();
        if (owner is not { IsYetToBeSeen: false } || !AndroidBackControlVisibility.isVisibleAndInteractable(owner, button)) return;
        popupBackFrame = StageClock.Frame;
        popupBackAt = StageClock.RealTime;
        button!.Click.Invoke();
    }

    /// <summary>The popup drawn on top; none when something that isn't a popup lies above it.</summary>
    internal static Overlay? topPopupForBack(List<Component> showing)
    {
        Overlay? top = null;
        foreach (var popup in showing.OfType<Overlay>())
            if (top == null || drawsAbove(popup.Node, top.Node)) top = popup;
        return top == null || showing.Exists(other => other is not Overlay && drawsAbove(other.Node, top.Node)) ? null : top;
    }

    internal static bool drawsAbove(Node a, Node b)
    {
        int orderA = RootOrder(a), orderB = RootOrder(b);
        if (orderA != orderB) return orderA > orderB;
        var pathA = siblingPath(a);
        var pathB = siblingPath(b);
        for (int i = 0; i < Math.Min(pathA.Count, pathB.Count); i++)
            if (pathA[i] != pathB[i]) return pathA[i] > pathB[i];
        return pathA.Count > pathB.Count;
    }

    private static int RootOrder(Node node) => node.Root.Get<Canvas>()?.Order ?? 0;

    private static List<int> siblingPath(Node? node)
    {
        var path = new List<int>();
        for (; node != null; node = node.Parent) path.Insert(0, node.SiblingIndex);
        return path;
    }
}

/// <summary>While it is on screen the back key doesn't reach the page.</summary>
public interface IAndroidBackBlocker;

/// <summary>Blocks only while it says so.</summary>
public interface IConditionalAndroidBackBlocker : IAndroidBackBlocker { bool blocksAndroidBack { get; } }

public interface IAndroidBackTarget
{
    bool isAndroidBackAvailable();
    bool tryHandleAndroidBack();
}

public static class AndroidBackBlocking
{
    public static bool blocks(Component component) => component switch
    {
        IConditionalAndroidBackBlocker conditional => conditional.blocksAndroidBack,
        _ => component is IAndroidBackBlocker,
    };
}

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
