/*
 * Gives the running game a panel for trying things out, and a small button that opens it. AddTo
 * puts the button on a canvas, a tap on it calls load, and the panel's handlers either pass the
 * work to DeveloperTools or do it here, as with the clock and the delayed screenshot. Outside
 * debug mode the button removes its own node when it starts, so AddTo itself doesn't ask for the
 * mode.
 */
using System.Collections;
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A scrolling panel of buttons and switches that change the open career. What they do stands in <see cref="DeveloperTools"/>.</summary>
public sealed partial class DebuggingOverlay : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/Overlay/debugging_overlay";
    private const int Countdown = 8;

    public TextField dateTimeInputField = null!;
    public ScrollView scrollRect = null!;

    public static DebuggingOverlay load() => Prefabs.loadOverlay<DebuggingOverlay>(TEMPLATE);

    private void StartChampionsLeague() { DeveloperTools.StartChampionsLeague(); Node.Destroy(); }

    private void TakeScreenshot() => Run(ScreenshotSoon());

    private static IEnumerator ScreenshotSoon()
    {
        // Zero is counted too: nine messages and nine waits of a second pass before the picture is
        // taken.
        for (int left = Countdown; left >= 0; left--)
        {
            Log.Info($"Screenshot in {left} seconds");
            yield return Wait.RealSeconds(1);
        }
        DeveloperTools.TakeScreenshot();
    }

    private static void TriggerCrash() => throw new InvalidOperationException("Manual Crash Triggered -- oh no!");

    public void onClickSetDateTime()
    {
        // The invariant culture reads the text alike under any system language, with the month
        // before the day. A text that doesn't parse leaves the clock alone and reddens the label
        // until a valid one whitens it.
        bool reads = DateTime.TryParse(dateTimeInputField.Text, CultureInfo.InvariantCulture, DateTimeStyles.None, out var time);
        dateTimeInputField.Label!.Color = reads ? Color.White : new(1, .35f, .35f);
        if (!reads) Log.Warning($"Could not set debug date/time: '{dateTimeInputField.Text}' is not a valid date.");
        else if (DezodOdaPrefab.prefab is { } service) service.currentDatetime = time;
    }

    public void onClickClose() => DeveloperTools.ReloadPage();
}

/// <summary>A small button in a page's corner that opens the overlay. It is there only while the developers' mode is on.</summary>
public sealed class DebuggingOverlayButton : ProjectBaseBehavior
{
    private const float Size = 22;

    public static void AddTo(Node canvas)
    {
        var node = new Node("debugging_overlay_button", canvas) { Anchor = new(1, .5f), Pivot = new(1, .5f), Size = new(Size), Position = new(-2, 0) };
        node.Add(new RoundedBox { Radius = 6, Color = DebuggingOverlay.ACTION_COLOR, TakesTaps = true });
        var button = new DebuggingOverlayButton();
        node.Add<SButton>().Click.Bind(button, nameof(onClick));
        // Started runs only for a component that sits on a node, so without this the button would
        // stay outside debug mode.
        node.Add(button);
    }

    protected override void Started() { if (!GameManager.DEBUG_isDebugMode) Node.Destroy(); }

    public void onClick() => DebuggingOverlay.load();
}
