/*
 * Shows the user's next fixture and leads on to picking the eleven. Register builds the page and
 * hands its foot bar to the component. Started then asks for the match ahead, restyles the foot
 * with LayFooter and builds the match view above it. If the page arrives with motion, the foot
 * waits below the edge until the view calls Arrive.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What is known before the user's next match. From here he picks his eleven.</summary>
public sealed partial class Preview : SceneBaseBehavior, BackButtonInterface, NextButtonInterface, IShowAssistantOverlayOnFirstVisit
{
    private const string SelectLineup = "Select lineup";

    private static MatchDayCalendarItem? item => Scene.PREVIEW.About<MatchDayCalendarItem>();

    private Node footer = null!;
    private bool arrives;

    public static void Register() => Pages.Register(Scene.PREVIEW.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.PREVIEW.name, Palette.Page);
        TopBannerPrefab.Add(safeArea);
        root.Add(new Preview { footer = FootBar.AddNext(safeArea).Node });
        return root;
    });

    protected override void Started()
    {
        MatchAhead.Ask(item!);
        // Coming back or reduced motion skips the entrance: the foot then stays in place and
        // arrivesFor is 0.
        arrives = !Scene.cameBack && !ReducedMotion.Enabled;
        var safeArea = Node.Child("safe_area")!;
        LayFooter(footer, SelectLineup);
        // SlideUp sets this same place, but runs only from Arrive; without this line the foot
        // would show before its entrance.
        if (arrives) footer.Y = -FooterHeight;
        var host = new Node("Match preview host", safeArea).Fill(bottom: FooterHeight);
        host.MoveFirst();
        MatchPreviewView.Create(host).Show(MatchPreviewModelBuilder.Build(item!, game), arrives, team => loadRoster(team, item!.getPitchConditions()?.type), Arrive);
    }

    private void Arrive()
    {
        SlideUp(footer);
        Run(SwooshSound.Play(MatchPreviewView.FooterBeat.At));
    }

    protected override string getAssistantOverlayText() => Assistant.PREVIEW;

    protected override double arrivesFor => arrives ? MatchPreviewView.ArrivesFor : 0;

    public string getNextButtonTitle() => SelectLineup;

    public void onClickBack() => unloadActiveScene();

    public void onClickNext()
    {
        // The bank is offered before the townsmen, who come up only when CanBorrow is false. Join
        // runs from the popup's button, so "Not now" leaves the squad as it was.
        int lacking = TownCricketers.Lacking(game);
        if (lacking == 0) loadPreviewSelectLineup(item!);
        else if (game.loanManager.CanBorrow) NoEleven("Let's ask the bank.", "Bank", loadLoansScene);
        else NoEleven((lacking == 1 ? "Somebody from the town" : NumberWords.Capital(NumberWords.Of(lacking)) + " men from the town") + " will help us for nothing until the season ends.", "Let them play", () =>
        {
            TownCricketers.Join(lacking, game);
            loadPreviewSelectLineup(item!);
        });

        static void NoEleven(string wayOut, string go, Action onGo) =>
            CoachSpeechOverlay.Show("No eleven", "We can't put eleven out, boss, and we can't pay anybody. " + wayOut, go, onGo, "Not now").BadNews();
    }
}
