using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The keys at the foot of a live match, made of the page's own pair of buttons: settings, play, and speed.
/// The play key fills while it counts down to a ball, and glows while it waits. How it is built stands in
/// PlayBar.Dress.cs.
/// </summary>
public sealed partial class PlayBar : ProjectBaseBehavior, IHasMainButton
{
    private TextGraphic oldWord = null!;
    private Func<SimulationSettings?>? settings;
    private Action? speedChanged;
    private double fillFrom;
    private bool breathAsked;

    public Button? mainButton => playKey;
    public string? label { get; private set; }
    public PlayBarRules.Shown shown { get; private set; }

    /// <summary>Seconds of the running countdown; 0 without one.</summary>
    public float fillingFor { get; private set; }
    public float fillShare => fill == null || face.Width <= 0 ? 0 : fill.Width / face.Width;
    public bool breathing => Glow is { Node.On: true };

    /// <summary>Dresses the pair of buttons above a word, once; none where there is no such pair.</summary>
    public static PlayBar? On(TextGraphic word, Func<SimulationSettings?>? settings, Action? speedChanged)
    {
        if (word.Node.Above<DefaultLowerDualButton>() is not { } buttons) return null;
        var bar = buttons.Node.Get<PlayBar>();
        if (bar == null)
        {
            bar = new() { oldWord = word };
            bar.Dress(buttons);
            buttons.Node.Add(bar);
        }
        (bar.settings, bar.speedChanged) = (settings, speedChanged);
        bar.PaintSpeed();
        return bar;
    }

    /// <param name="label">What the play button stands for; texts that begin with "Stop" mean a running match.</param>
    public void Show(string? label)
    {
        this.label = label;
        shown = PlayBarRules.Says(label);
        if (Word == null) { oldWord.Text = label ?? ""; return; }
        Word.Text = oldWord.Text = shown.word;
        bool hasGlyph = shown.glyph != PlayBarRules.Glyph.None;
        const float half = (PlayBarRules.GLYPH_WIDTH + PlayBarRules.GLYPH_GAP) / 2;
        Word.Node.X = hasGlyph ? half : 0;
        wordGlyph!.Node.On = hasGlyph;
        if (hasGlyph)
        {
            wordGlyph.Shape = shown.glyph;
            wordGlyph.Node.X = -(Word.TextWidth / 2 + PlayBarRules.GLYPH_GAP + PlayBarRules.GLYPH_WIDTH / 2);
        }
        if (!PlayBarRules.KeepsFill(label)) Empty();
        if (shown.running) Breathe(false);
        PaintSpeed();
    }

    /// <summary>Fills the play key while the match waits for its next ball.</summary>
    public void Fill(float seconds)
    {
        Empty();
        if (seconds <= 0 || fill == null || ReducedMotion.Enabled) return;
        (fillingFor, fillFrom) = (seconds, StageClock.GameTime);
    }

    public void Fill(float share, bool running)
    {
        if (fill == null) return;
        fill.Width = share * face.Width;
        lit!.Width = face.Width;
        fill.On = running;
    }

    public void Empty()
    {
        fillingFor = 0;
        Fill(0, false);
    }

    public static float ShareAfter(float elapsed, float seconds) => seconds <= 0 ? 0 : Math.Clamp(elapsed / seconds, 0, 1);

    /// <summary>A glow round the play key, for a player who seems to wait for the match.</summary>
    public void Breathe(bool on)
    {
        if (Glow == null || on == breathAsked) return;
        breathAsked = on;
        Glow.Node.On = on && !ReducedMotion.Enabled;
    }

    public void StepSpeed()
    {
        if (settings?.Invoke() is not { } now) return;
        now.speed = PlayBarRules.NextSpeed(now.speed);
        VornAnalytics.logEvent(LogKeys.EVENT_SIM_SETTING, "speed", now.speed.ToString().ToLowerInvariant());
        PaintSpeed();
        speedChanged?.Invoke();
    }

    protected override void Step()
    {
        if (fillingFor > 0) Fill(ShareAfter((float)(StageClock.GameTime - fillFrom), fillingFor), true);
    }

    private void PaintSpeed()
    {
        if (speedName == null || settings?.Invoke() is not { } now) return;
        speedName.Text = PlayBarRules.SpeedName(now.speed);
        speedChevrons!.Lit = PlayBarRules.ChevronsLit(now.speed);
    }
}
