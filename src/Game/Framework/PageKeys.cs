using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The keyboard, once on the stage: it asks the page shown, or the topmost popup over it. Arrows choose between answers, Enter
/// and Space press the chosen one, or else what a player would press next, and a list is scrolled by the arrows that go its way.
/// Tab leads to all that can be tapped, and from there the arrows go on to what lies that way. The back key presses the way out.
/// </summary>
public sealed partial class PageKeys : Component
{
    public const double BACK_DEBOUNCE_SECONDS = .25;

    private static readonly Key[] ways = [Key.Tab, Key.Left, Key.Right, Key.Up, Key.Down, Key.PageUp, Key.PageDown, Key.Home, Key.End];

    private double popupBackAt = -1;

    protected override void SwitchedOn() => Pointer.Pressing += Forget;

    protected override void SwitchedOff() => Pointer.Pressing -= Forget;

    protected override void Step()
    {
        KeepChosen();
        if (GameManager.scene is not { } page) return;
        if (Keyboard.WasPressed(Key.Enter) || Keyboard.WasPressed(Key.Space)) Press(OwnerOn(page));
        else if (Array.Find(ways, Keyboard.WasPressedOrHeld) is var way and not default(Key)) Go(OwnerOn(page), way);
        if (Keyboard.WasReleased(Key.Escape)) GoBack(page);
    }

    /// <summary>Whom the keys are for. A page's own part that only keeps the player on it leaves him the keys.</summary>
    private static Node OwnerOn(SceneBaseBehavior page)
    {
        var owner = Blockers().FindLast(blocker => blocker is Overlay or TossView)?.Node ?? page.Node;
        return owner.Find<OpenMenu>()?.Node ?? owner;
    }

    /// <summary>All that keeps the back key from the page; the last one lies on top.</summary>
    private static List<Component> Blockers() =>
        [.. Stage.Roots.OrderBy(root => root.Get<Canvas>()?.Order ?? 0).SelectMany(root => root.FindAll<IAndroidBackBlocker>()).Cast<Component>()
            .Where(blocker => blocker.IsRunning && blocker is not IConditionalAndroidBackBlocker { blocksAndroidBack: false })];

    private void Press(Node owner)
    {
        if (Pointer.HasJustChanged || Pressed(owner) is not { } button) return;
        // Two quick ones are one, wherever the first has led.
        Pointer.EndDoubleClick();
        if (!MayBePressedByKey(button)) Unmark();
        else if (chosen is { IsWalking: true }) Keep(maySpend: false);
        button.Click.Invoke();
    }

    private Button? Pressed(Node owner) =>
        chosen is { Answer: { CanAct: true } answer } && (chosen.IsWalking || answer.Node.IsBelow(owner))
            && (chosen.MaySpend || MayBePressedByKey(answer)) && answer.IsWithinReach ? answer : MainButton(owner);

    /// <summary>The largest blue slab that a tap would reach; none where two are alike, or where it would spend or destroy something.</summary>
    internal static Button? MainButton(Node owner)
    {
        if (owner.Find<IHasMainButton>()?.mainButton is { CanAct: true } named) return named.IsWithinReach ? named : null;
        var slabs = owner.FindAll<Button>()
            .Where(button => button.CanAct && button.Node.Get<Image>() is { } face && face.Color == Palette.Action && button.IsWithinReach)
            .OrderByDescending(button => Area(button.Node)).Take(2).ToArray();
        return slabs.Length > 0 && MayBePressedByKey(slabs[0]) && slabs[0].Node.Get<OnceChosen>() == null && (slabs.Length == 1 || Area(slabs[0].Node) > Area(slabs[1].Node) * 1.05f) ? slabs[0] : null;
    }

    private static bool MayBePressedByKey(Button button) => button.Node.Get<ByHandOnly>() == null && button.Node.Get<Image>()?.Color != SlabLayout.Danger;

    private static float Area(Node node) => node.Width * node.Height;

    /// <summary>For the topmost popup, or else for the page's own back control. A text field that is being typed in has heard the key itself.</summary>
    private void GoBack(SceneBaseBehavior page)
    {
        if (StageClock.RealTime - page.lastBackHandledAt < BACK_DEBOUNCE_SECONDS) return;
        if (Blockers() is [.., var top]) tapTopPopupWayOut(top);
        else if (findAndroidBackTarget(page) is { } target)
        {
            page.lastBackHandledAt = StageClock.RealTime;
            if (page.Node.Find<OpenMenu>() is { } menu) menu.Close(); else target.tryHandleAndroidBack();
        }
    }

    private static IAndroidBackTarget? findAndroidBackTarget(SceneBaseBehavior page) =>
        page.Node.FindAll<IAndroidBackTarget>().Find(target => ((Component)target).IsRunning && target.isAndroidBackAvailable());

    private void tapTopPopupWayOut(Component top)
    {
        if (StageClock.RealTime - popupBackAt < BACK_DEBOUNCE_SECONDS || top is not Overlay { IsYetToBeSeen: false } popup) return;
        var wayOut = popup.AndroidBackWayOut();
        if (!AndroidBackControlVisibility.isVisibleAndInteractable(popup, wayOut)) return;
        popupBackAt = StageClock.RealTime;
        wayOut!.Click.Invoke();
    }
}
