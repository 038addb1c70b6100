namespace Kestova.Engine;

public enum ButtonState { Normal, Pressed, Disabled, Highlighted }

/// <summary>Tints its graphic by its state and acts on a click.</summary>
public class Button : Component, IPressed, IReleased, IClicked, IHovered
{
    private bool interactable = true, held, over;
    private int cameOn;
    private ButtonState shown = ButtonState.Normal;
    private Tween? fade;

    /// <summary>The graphic that shows the states; none takes the first one on the node.</summary>
    public Graphic? Target;

    /// <summary>Tints for normal, pressed and disabled.</summary>
    public Color[] Tints = [Color.White, Color.Grey(200), Color.Grey(200, 128)];

    /// <summary>Seconds of real time from one tint to the next; 0 changes at once.</summary>
    public float FadeSeconds = .1f;

    /// <summary>False leaves the look to somebody else.</summary>
    public bool ShowsStates = true;

    public ClickEvent Click = new();

    public bool Interactable { get => interactable; set { if (interactable == value) return; interactable = value; ShowState(false); } }

    /// <summary>Its own switch and those of the fade groups above.</summary>
    public bool CanAct => IsRunning && interactable && FadeGroup.InteractableAt(Node);

    /// <summary>Nothing else takes a tap on its middle.</summary>
    public bool IsWithinReach => Pointer.HitTest(Node.WorldBounds().Centre) is { } hit && Pointer.Above<IClicked>(hit) == Node;

    /// <summary>Every button that a tap would press now.</summary>
    public static List<Button> Pressable() => [.. Stage.Roots.SelectMany(root => root.FindAll<Button>()).Where(button => button.CanAct && button.IsWithinReach)];

    public ButtonState State => !CanAct || Pointer.IsRefusedAt(Node) ? ButtonState.Disabled : held ? ButtonState.Pressed : over ? ButtonState.Highlighted : ButtonState.Normal;

    /// <summary>Under the mouse it is half-way to being pressed.</summary>
    protected Color TintOf(ButtonState state) => state == ButtonState.Highlighted ? Color.Lerp(Tints[0], Tints[1], .5f) : Tints[(int)state];

    public Button OnClick(Action listener) { Click.Add(listener); return this; }

    /// <summary>Presses the button from code.</summary>
    public void Press() { if (CanAct) Click.Invoke(); }

    /// <summary>Sees every state that the button takes.</summary>
    protected virtual void StateShown(ButtonState state, bool instant)
    {
        if (!ShowsStates || (Target ??= Node.Get<Graphic>()) is not { } graphic) return;
        fade?.Kill();
        var from = graphic.Tint;
        var to = TintOf(state);
        if (instant || FadeSeconds <= 0 || from == to) { graphic.Tint = to; return; }
        fade = Tween.Number(0f, 1f, FadeSeconds, t => graphic.Tint = Color.Lerp(from, to, t)).RealTime().BoundTo(Node).Ease(Ease.Linear);
    }

    protected override void SwitchedOn()
    {
        held = over = false;
        cameOn = StageClock.Frame;
        ShowState(true);
    }

    protected override void SwitchedOff() { held = over = false; }

    // Fade groups above may change whether the button can act.
    protected override void LateStep() { if (State != shown) ShowState(false); }

    private void ShowState(bool instant)
    {
        if (Node == null || !IsRunning) return;
        shown = State;
        // What its page says of it while it opens was never otherwise.
        StateShown(shown, instant || StageClock.Frame <= cameOn + 1);
    }

    public virtual void PointerDown(PointerEvent e) { if (!CanAct) return; held = true; ShowState(false); }

    public virtual void PointerUp(PointerEvent e) { held = false; ShowState(false); }

    public virtual void PointerClick(PointerEvent e) { if (CanAct && !e.WasDragged) Click.Invoke(); }

    public void PointerOver(bool value) { over = value; ShowState(false); }
}
