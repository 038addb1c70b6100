using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The game's button: it sounds, tints all that it shows, sinks, and can repeat while it is held.</summary>
public class SButton : Button
{
    public bool playDragSound;

    /// <summary>Its own tint says that it can't be pressed; a page fades the others.</summary>
    public bool fadesItself;
    public bool pressChecked;
    public Action? callbackWhenHeldDown, callbackWhenHeldDownComplete;

    private SlabButton? slab;
    private PressDip? dip;
    private Routine? holding;
    private ButtonState state;

    // Last of the listeners that are there when the button starts.
    protected override void Started() => Click.Add(maybePlayAudioClip);

    public void maybePlayAudioClip() { if (playDragSound) ItemDragSound.Play(); else ButtonClickSound.Play(); }

    protected override void StateShown(ButtonState state, bool instant)
    {
        if (ShowsStates)
        {
            var tint = TintOf(state);
            foreach (var graphic in Node.FindAll<Graphic>()) TintFade.To(graphic, tint, instant ? 0 : FadeSeconds);
        }
        ShowPress(state);
    }

    public void ShowPress(ButtonState state)
    {
        this.state = state;
        if (!pressChecked)
        {
            slab = Node.Get<SlabButton>() ?? FootSlab();
            dip = Node.Get<PressDip>();
            pressChecked = true;
        }
        slab?.Show(state is ButtonState.Pressed or ButtonState.Disabled);
        dip?.Show(state == ButtonState.Pressed);
    }

    /// <summary>The foot of this tile that sinks with it.</summary>
    public SlabButton? FootSlab() => Node.FindAll<SlabButton>(withOff: true).Find(slab => slab.sinksWithTile && slab.Node.Above<Button>() == this);

    public void ForgetPress() { pressChecked = false; ShowPress(state); }

    public override void PointerDown(PointerEvent e)
    {
        base.PointerDown(e);
        if (callbackWhenHeldDown != null && CanAct) holding = Run(onButtonHeldDown());
    }

    public override void PointerUp(PointerEvent e)
    {
        base.PointerUp(e);
        if (callbackWhenHeldDown == null) return;
        holding?.Stop();
        callbackWhenHeldDownComplete?.Invoke();
    }

    // Slow at first, so that one can stop at a number; then every frame.
    private IEnumerator onButtonHeldDown()
    {
        for (int calls = 1; ; calls++)
        {
            callbackWhenHeldDown!();
            if (!Interactable) yield break;
            yield return Wait.Seconds(calls <= 4 ? .2 : calls <= 9 ? .1 : .002);
        }
    }
}

/// <summary>The button of the play bar's keys.</summary>
public sealed class MultiImageButton : SButton;

/// <summary>Moves a graphic's state tint from one colour to the next, in real time.</summary>
internal static class TintFade
{
    private static readonly System.Runtime.CompilerServices.ConditionalWeakTable<Graphic, Tween> running = [];

    public static void To(Graphic graphic, Color to, float seconds)
    {
        if (running.TryGetValue(graphic, out var last)) last.Kill();
        var from = graphic.Tint;
        if (seconds <= 0 || from == to) { graphic.Tint = to; return; }
        running.AddOrUpdate(graphic, Tween.Number(0f, 1f, seconds, t => graphic.Tint = Color.Lerp(from, to, t)).RealTime().BoundTo(graphic.Node).Ease(Ease.Linear));
    }
}

/// <summary>Nudges labels down while their button is pressed.</summary>
public sealed class PressDip : Component
{
    public List<Node> labels = [];
    public float dip = 3;
    private bool dipped;
    private Vector2[] steps = [];

    protected override void SwitchedOff() => Show(false);

    public void Show(bool pressed)
    {
        if (pressed == dipped) return;
        dipped = pressed;
        if (pressed) steps = [.. labels.Select(Down)];
        for (int i = 0; i < steps.Length; i++)
            if (labels[i].Exists) labels[i].Position += pressed ? steps[i] : -steps[i];
    }

    // Down on the screen, whichever way the label's parent is turned.
    private Vector2 Down(Node label)
    {
        if (label.Parent == null || !Matrix3x2.Invert(label.Parent.ToWorld, out var back)) return new(0, -dip);
        return Vector2.Normalize(Vector2.TransformNormal(new(0, -1), back)) * dip;
    }
}
