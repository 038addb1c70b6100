/*
 * Fades between panels and draws a tick box. enablePanel records which panel is wanted and who
 * takes taps; Step then moves the opacities there frame by frame, or ShowNow sets them at once
 * where motion is off. The tick box keeps its state in one field, and the IsOn setter repaints and
 * tells listeners.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows one of several panels and fades between them; only the one shown takes taps.</summary>
public sealed class VornMultiPanel : ProjectBaseBehavior
{
    public const float FadeIn = .2f, FadeOut = .15f, FirstDelay = .2f;

    public List<FadeGroup> panels = [];

    /// <summary>The first panel fades in, too.</summary>
    public bool animateOnStart = true;

    /// <summary>Unset follows the player's wish for less motion.</summary>
    public bool? Motion;

    private float wait;

    /// <summary>-1 before the first.</summary>
    public int Showing { get; private set; } = -1;

    public void enablePanel(int index)
    {
        // An index out of range leaves the present panel as it is.
        if (index < 0 || index >= panels.Count) return;
        bool first = Showing < 0;
        Showing = index;
        for (int i = 0; i < panels.Count; i++) panels[i].TakesTaps = i == index;
        if (first)
        {
            foreach (var panel in panels) panel.Opacity = 0;
            wait = animateOnStart ? FirstDelay : 0;
            if (!animateOnStart) { ShowNow(); return; }
        }
        if (Motion ?? !ReducedMotion.Enabled) return;
        wait = 0;
        ShowNow();
    }

    private void ShowNow() { for (int i = 0; i < panels.Count; i++) panels[i].Opacity = i == Showing ? 1 : 0; }

    protected override void Step()
    {
        if (Showing < 0) return;
        float delta = (float)StageClock.RealDelta;
        // Time left over from the delay goes into the fade: with .05 to wait and a frame of .08,
        // the fade gets .03.
        if (wait > 0)
        {
            wait -= delta;
            if (wait > 0) return;
            (delta, wait) = (-wait, 0);
        }
        for (int i = 0; i < panels.Count; i++)
        {
            if (!panels[i].Exists) continue;
            // Both start from the present opacity, so a panel called back halfway through its
            // fade-out climbs from there without a jump.
            panels[i].Opacity = i == Showing ? MathF.Min(1, panels[i].Opacity + delta / FadeIn) : MathF.Max(0, panels[i].Opacity - delta / FadeOut);
        }
    }
}

/// <summary>A box that is ticked or not.</summary>
public sealed class VornCheckbox : SButton
{
    public Image yes = null!, no = null!;

    public event Action<bool>? ValueChanged;

    private bool isOn;

    public bool IsOn
    {
        get => isOn;
        // The field is stored before anyone is told, so a listener that reads IsOn gets the new
        // value; setting the same value again tells nobody.
        set { if (isOn == value) return; isOn = value; onChange(value); ValueChanged?.Invoke(value); }
    }

    public static VornCheckbox Create(Node parent, bool on, Action<bool>? changed, float size = 24)
    {
        var root = new Node("checkbox", parent) { Growth = new(size) };
        root.Add(new RoundedBox { Radius = 5, Color = Palette.Raised, TakesTaps = true });
        // on goes straight into the field, so changed is not called for the starting value;
        // Started paints it.
        var box = new VornCheckbox { isOn = on, yes = Part("yes", VornColor.GREEN, "sprites/check"), no = Part("no", Color.Clear, null) };
        if (changed != null) box.ValueChanged += changed;
        return root.Add(box);

        Image Part(string name, Color colour, string? sprite) => new Node(name, root).Fill(size * .2f, size * .2f, size * .2f, size * .2f)
            .Add(new Image { Color = colour, Sprite = sprite == null ? null : Prefabs.loadSprite(sprite), KeepAspect = true, TakesTaps = false });
    }

    protected override void Started()
    {
        onChange(isOn);
        base.Started();
        Click.Add(() => IsOn = !IsOn);
    }

    public void onChange(bool value)
    {
        if (value) utils.show(yes); else utils.hide(yes);
        // Without a sprite the image must stay clear, and show would raise its alpha to 1.
        if (no.Sprite != null) { if (value) utils.hide(no); else utils.show(no); }
    }
}
