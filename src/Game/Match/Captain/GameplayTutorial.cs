using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>In a first match the coach offers to show the controls: each step lights the part that it speaks of, and some ask to try it.</summary>
public static class GameplayTutorial
{
    public enum Light { Batters, Field, FieldBar, Simulate }

    /// <param name="taps">The step waits until a bar was moved.</param>
    public sealed record Step(string[] says, string button, Light[] lights, bool taps = false);

    private const string Next = "Next", Play = "Let's play", OurOpener = "our opener",
        Attacking = "An attacking field takes more wickets but leaks more runs, just like the real thing.";

    public static readonly Step SimulationStep = new(["These buttons run the match: play or pause it, and set how fast it goes.", "That's all for now, boss. Enjoy it!"], Play, [Light.Simulate]),
        ChooseBowlerStep = new(["These buttons run the match and set its speed. First, choose a bowler.", "Then press Play. Enjoy it, boss!"], Play, [Light.Simulate]);

    public static CoachSpeechOverlay Offer(GamePlayScene scene) => CoachSpeechOverlay.Show("Match controls tutorial",
        "First match in charge, boss. Want a quick look at the controls before we start?",
        "Show me", () =>
        {
            VornAnalytics.logClick(LogKeys.CLICK_TUTORIAL_OPT_IN);
            Show(scene);
        },
        "Not now", () =>
        {
            VornAnalytics.logClick(LogKeys.CLICK_TUTORIAL_OPT_OUT);
            Answered();
        });

    public static void Show(GamePlayScene scene)
    {
        // An open chip page would cover what is explained, and the bars that are to be tried.
        scene.viewSwitcher?.closeSheetIfOpen();
        Show(scene, StepsFor(scene), 0);
    }

    public static CoachSpeechOverlay Show(GamePlayScene scene, IReadOnlyList<Step> steps, int index)
    {
        var step = steps[index];
        var popup = CoachSpeechOverlay.ShowIn(GameManager.canvas, null, step.says, null, step.button, () =>
        {
            bool isLast = index == steps.Count - 1;
            VornAnalytics.logClick(isLast ? LogKeys.CLICK_TUTORIAL_FINISHED : LogKeys.CLICK_TUTORIAL_NEXT);
            if (isLast) Answered(); else Show(scene, steps, index + 1);
        }, null, null, null);
        popup.Node.name = $"tutorial_step_{index + 1}";
        popup.Spotlight(() => Lights(scene, step));
        if (step.taps) TapToGoOn(popup, Page());
        return popup;
    }

    /// <summary>It isn't offered again in this career.</summary>
    public static void Answered()
    {
        if (GameManager.currentGame is not { } career) return;
        career.matchTutorialShown = true;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public static IReadOnlyList<Step> StepsFor(GamePlayScene scene) =>
        scene is BattingViewScene ? BattingFor(Page()?.BatterIn(0)?.name) : BowlingFor(NoBowlerYet());

    public static Step[] BattingFor(string? opener) =>
    [
        new([TapBatter(opener), "Go too hard against good bowlers and he's more likely to get out. New batters get out more easily too."], Next, [Light.Batters], taps: true),
        new(["This is the field they've set."], Next, [Light.Field]),
        new([Attacking], Next, []),
        SimulationStep,
    ];

    public static Step[] BowlingFor(bool chooseBowler) =>
    [
        new(["These are their opening batters, boss.", "Keep an eye on their ability. A strong batter scores faster off a weaker bowler and is harder to get out."], Next, [Light.Batters]),
        new(["This bar sets our field, boss. Tap + to attack: it takes more wickets but leaks more runs."], Next, [Light.FieldBar], taps: true),
        chooseBowler ? ChooseBowlerStep : SimulationStep,
    ];

    public static string TapBatter(string? opener) => $"These are our openers, boss. Tap + on {opener ?? OurOpener}'s bar to send him after the bowling.";

    public static bool NoBowlerYet() => MatchController.currentMatchController is { currentInning: { } inning } && inning.getCurrentBowler() == null;

    public static FieldFirstPage? Page() => View()?.layout;

    private static MainGameplayView? View() => GameManager.canvas.Find<MainGameplayView>();

    // ---- what is lit ------------------------------------------------------------------------------------------------------

    public static IEnumerable<CoachSpeechOverlay.Lit> Lights(GamePlayScene scene, Step step) =>
        step.lights.SelectMany(light => Resolve(light, View(), scene)).Where(lit => lit.points.Length > 0);

    private static IEnumerable<CoachSpeechOverlay.Lit> Resolve(Light light, MainGameplayView? view, GamePlayScene scene)
    {
        switch (light)
        {
            case Light.Batters when view != null:
                foreach (var card in new PlayerAvatarPrefab[] { view.batsman1, view.batsman2 }) yield return Box(0, card.Node.Parent, card.customAvatar?.Node);
                yield return Box(0, view.layout?.battingTab);
                break;
            case Light.Field when view != null:
                yield return CoachSpeechOverlay.Lit.Round(SpotlightDim.Shape.Circle, CoachSpeechOverlay.LitPad, view.field.Node.Child("boundary") ?? view.field.Node);
                break;
            case Light.FieldBar when view is BowlingGameplayView bowling:
                yield return Box(0, bowling.layout?.fieldRow ?? bowling.fieldBar?.Node);
                break;
            case Light.Simulate when scene.simulateButton is { } button:
                yield return Box(0, button.Node.Above<PlayBar>()?.Card ?? button.Node);
                break;
        }

        static CoachSpeechOverlay.Lit Box(float pad, params Node?[] parts) => CoachSpeechOverlay.Lit.Round(SpotlightDim.Shape.Rect, pad, parts);
    }

    /// <summary>Lets the player try the page's bars; the step's button comes once one was moved.</summary>
    public static TutorialTapWait? TapToGoOn(CoachSpeechOverlay popup, FieldFirstPage? page)
    {
        if (page?.Bars() is not { Count: > 0 } bars) return null;
        popup.TapsThrough(bars.SelectMany(bar => bar.TapAreas()));
        return TutorialTapWait.On(popup, bars);
    }
}

/// <summary>Shows a guided step's button a moment after one of its bars was moved by hand.</summary>
public sealed class TutorialTapWait : Component
{
    public const float SHOW = .5f;

    private CoachSpeechOverlay overlay = null!;
    private List<EditableLevelBar> bars = [];
    private double left = -1;

    public bool Shown { get; private set; }
    public bool Moved => Shown || left >= 0;

    public static TutorialTapWait On(CoachSpeechOverlay popup, List<EditableLevelBar> bars)
    {
        var wait = popup.Node.Add(new TutorialTapWait { overlay = popup, bars = bars });
        EditableLevelBar.movedByHand += wait.OnMoved;
        return wait;
    }

    private void OnMoved(EditableLevelBar bar) { if (!Moved && bars.Contains(bar)) left = SHOW; }

    protected override void Step()
    {
        if (Shown || left < 0) return;
        left -= StageClock.RealDelta;
        if (left > 0) return;
        Shown = true;
        overlay.ShowButton();
    }

    protected override void Destroyed() => EditableLevelBar.movedByHand -= OnMoved;
}
