using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Names the button that Enter presses, where it is no blue slab.</summary>
public interface IHasMainButton { Button? mainButton { get; } }

/// <summary>Enter presses what a player would press next: the main button of the topmost popup, or else of the page.</summary>
public abstract partial class SceneBaseBehavior
{
    private static int enterFrame = -1;

    private void answerEnter()
    {
        // Two page components of one frame must not both answer the same key.
        if (!Keyboard.WasPressed(Key.Enter) || StageClock.Frame == enterFrame) return;
        var popups = Blockers();
        var owner = popups.Count > 0 ? topPopupForBack(popups)?.Node : Node;
        if (owner == null || mainButton(owner) is not { } button) return;
        enterFrame = StageClock.Frame;
        button.Click.Invoke();
    }

    /// <summary>The largest blue slab that a tap would reach; none where two are alike, or where it would destroy something.</summary>
    internal static Button? mainButton(Node owner)
    {
        if (owner.Find<IHasMainButton>()?.mainButton is { CanAct: true } named) return IsWithinReach(named) ? named : null;
        var slabs = owner.FindAll<Button>()
            .Where(button => button.CanAct && button.Node.Get<Image>() is { } face && face.Color == Palette.Action && IsWithinReach(button))
            .OrderByDescending(button => Area(button.Node)).Take(2).ToArray();
        return slabs.Length == 1 || slabs.Length == 2 && Area(slabs[0].Node) > Area(slabs[1].Node) * 1.05f ? slabs[0] : null;
    }

    private static float Area(Node node) => node.Width * node.Height;

    private static bool IsWithinReach(Button button) =>
        Pointer.HitTest(button.Node.WorldBounds().Centre) is { } hit && Pointer.Above<IClicked>(hit) == button.Node;
}
