/*
 * Shows a smoothed frame time in a strip at the top and, below it, a log console that starts
 * hidden. Register stores the builder under TEMPLATE and has to run before Instantiate loads it.
 * While switched on, the component listens to Log.Written, and Hear opens the console and adds the
 * text of warnings and errors until a tap clears it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The frame time, and a console of warnings and errors, over any page.</summary>
public sealed class DebuggingStatsPrefab : Component
{
    public const string TEMPLATE = "prefabs/debugging_stats_prefab";
    private const float Smoothing = .1f;

    public Label text = null!, consoleErrors = null!;

    /// <summary>Smoothed, in seconds.</summary>
    public float deltaTime;

    private Node console = null!;

    internal static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("debugging_stats") { Size = new(320, 90) };
        var stats = new DebuggingStatsPrefab
        {
            text = SuperOverDraw.Label("frame_time", root, "", 11, Color.White, Align.MiddleCentre),
            console = new Node("console", root).Fill(top: 16),
        };
        stats.text.Node.Band(0, 16);
        stats.console.Add(new Image { Color = new(0, 0, 0, .75f) });
        stats.console.Add<RectClip>();
        stats.consoleErrors = SuperOverDraw.Label("errors", stats.console, "", 9, Color.White, Align.LowerLeft);
        stats.consoleErrors.Node.Fill(4, 4, 4, 4);
        stats.console.Add<SButton>().Click.Bind(stats, nameof(onClickClearConsole));
        root.Add(stats);
        return root;
    });

    /// <summary>Only while the developers' switch for it is on.</summary>
    public static void Instantiate(Node canvas)
    {
        if (!GameManager.debuggingStatsEnabled) return;
        var root = Prefabs.load(TEMPLATE, canvas);
        root.Position = new(0, -245);
        root.Get<DebuggingStatsPrefab>()!.console.On = false;
    }

    public void onClickClearConsole() => consoleErrors.Text = "";

    /// <summary>
    /// Paired with SwitchedOff: a subscription left behind would keep a removed overlay in memory
    /// and still call it.
    /// </summary>
    protected override void SwitchedOn() => Log.Written += Hear;

    protected override void SwitchedOff() => Log.Written -= Hear;

    protected override void Step()
    {
        // Each frame closes a tenth of the gap to the real frame time. From 0.016 s, a frame of
        // 0.036 s gives 0.018, shown as 18.0 ms (56 fps), so a single slow frame barely moves the
        // figure.
        deltaTime += ((float)StageClock.RealDelta - deltaTime) * Smoothing;
        text.Text = FormattableString.Invariant($"{deltaTime * 1000:0.0} ms ({1 / deltaTime:0.} fps)");
    }

    private void Hear(LogLine line)
    {
        // Labels are changed on the main thread, so a line from another thread is posted there.
        // Exists is asked when the post runs, because the overlay may be gone by then.
        if (!MainThread.IsCurrent) { MainThread.Post(() => { if (Exists) Hear(line); }); return; }
        console.On = true;
        if (line.Kind != LogKind.Info) consoleErrors.Text += $"\n{line.Text}\n{line.Stack}";
    }
}
