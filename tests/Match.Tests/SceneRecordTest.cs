using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>
/// The live match shows what the engine records and decides nothing. A match played on the page, at changing
/// speeds, stopped, restarted, interrupted by popups, by errors and by the end of the program, must end as the
/// engine alone plays it with the same chance.
/// </summary>
public sealed class SceneRecordTest : IDisposable
{
    private const string StartPage = "start";

    private readonly HeadlessHost host = new() { Draws = false };

    public void Dispose() { host.Dispose(); GameManager.LeaveCareer(); }

    [Theory]
    [InlineData(false, 12, 0)]
    [InlineData(false, 4, 200)]
    [InlineData(true, 2, 2000)]
    public void A_match_on_the_page_gives_the_record_of_the_engine_alone(bool withField, int matches, int framesToAKill) => Compare(withField, matches, framesToAKill, isBroken: false);

    [Fact, ProvokesErrors]
    public void Whatever_fails_on_the_field_every_ball_is_settled_once() => Compare(withField: true, matches: 1, framesToAKill: 0, isBroken: true);

    private void Compare(bool withField, int matches, int framesToAKill, bool isBroken)
    {
        GameStart.Register();
        if (!withField)
        {
            Bare<BattingViewScene>(Scene.BATTING_VIEW);
            Bare<BowlingViewScene>(Scene.BOWLING_VIEW);
        }
        Pages.Register(StartPage, () => new Node(StartPage));
        var career = Careers.Begin();
        var hand = new SeededRandom(matches);
        for (int played = 0; played < matches; played++)
        {
            if (career.getUserNextFixture() is not { } fixture) (career, played) = (Careers.Begin(seed: (uint)played), played - 1);
            else
            {
                uint chance = (uint)(1000 * played);
                var first = played % 2 == 0 ? fixture.homeTeam : fixture.awayTeam;
                string alone = Record(PlayAlone(fixture, first, chance));
                MatchEntrance.Start(fixture, first);
                var reads = CommentaryShot.BaseLineOf;
                if (isBroken) CommentaryShot.BaseLineOf = line => hand.Next(30) == 0 ? throw new InvalidOperationException("The field fails.") : reads(line);
                try { PlayOnThePage(chance, hand, framesToAKill); }
                finally { CommentaryShot.BaseLineOf = reads; }
                career = GameManager.currentGame;
                Assert.Equal(alone, Record(career.currentUserMatchController.scorecard));
            }
        }
    }

    /// <summary>The page without header, field and rows.</summary>
    private static void Bare<T>(Scene scene) where T : GamePlayScene, new() => Pages.Register(scene.name, () =>
    {
        var root = new Node(scene.name);
        root.Add<Canvas>();
        root.Add<T>();
        return root;
    });

    private static int Balls(Scorecard card) =>
        new[] { card.firstInning, card.secondInning }.Concat(card.superOvers).OfType<Inning>().Sum(GamePlayScene.ballsBowled);

    private static string Record(Scorecard card) => string.Join('\n', new[] { card.firstInning, card.secondInning }.Concat(card.superOvers).OfType<Inning>().Select(inning =>
        $"{inning.battingTeam.name} {inning.runsScored}/{inning.wickets}: " + string.Join(" | ", inning.overs.Select(over => string.Join(' ', over.balls.Select(ball =>
            ball.wicket is { } wicket ? wicket.generateReasonString().Replace(' ', '_') : ball.extrasRuns?.ToString() ?? ball.runsScored.ToString()))))));

    private static Scorecard PlayAlone(MatchDayCalendarItem fixture, Team battingFirst, uint chance)
    {
        var match = new MatchController(fixture, battingFirst);
        match.beginMatch();
        match.currentInning = match.scorecard.startFirstInnings();
        match.rainBeforeStart();
        if (match.getMatchState() != MatchState.END_MATCH) match.currentInning.prepareAIBowlerForNextOver(match.scorecard, false);
        while (true)
            switch (match.getMatchState())
            {
                case MatchState.REGULAR when match.isRainDue():
                    match.rainStops();
                    if (!match.currentInning.isEndOfInning()) match.currentInning.prepareAIBowlerForNextOver(match.scorecard, false);
                    break;
                case MatchState.REGULAR:
                    if (match.currentInning.bowlingTeam.isUserTeam()) BowlerChoice.Open(match.currentInning, match.scorecard);
                    FreeHit.Sync(match.currentInning, match.currentInning.battingTeam.isUserTeam());
                    Chance.Seed(chance + (uint)Balls(match.scorecard));
                    match.bowlOneBall();
                    match.resolveRivalReview(RivalReview.ForLastBall(match));
                    match.postBallCleanup();
                    break;
                case MatchState.SUPER_OVER_START: match.startSuperOverWithSuggestions(); break;
                case MatchState.SUPER_OVER_BREAK: match.advanceToSuperOverChase(); break;
                case MatchState.END_MATCH: return match.scorecard;
                default: match.advanceToSecondInnings(); break;
            }
    }

    private void PlayOnThePage(uint chance, SeededRandom hand, int framesToAKill)
    {
        for (int frames = 0; frames < 2 || Pages.Name != Scene.ATTRIBUTE_GROWTH.name; frames++)
        {
            // Who ends the program after the last ball goes on from the menu.
            if (framesToAKill > 0 && hand.Next(framesToAKill) == 0 && MatchController.currentMatchController!.getMatchState() != MatchState.END_MATCH) EndAndContinue();
            var match = MatchController.currentMatchController!;
            var (settings, card) = (GameManager.currentGame.simulationSettings, match.scorecard);
            Assert.True(frames < 60_000, $"the match hangs after {Balls(card)} balls, {match.getMatchState()}, popup {Overlay.AllOpen.LastOrDefault()?.Node.name}");
            // A frame is shorter than a step of the pace: what is shown of one ball draws nothing from the next one's chance.
            Chance.Seed(chance + (uint)Balls(card));
            host.Frame(.1);
            int roll = hand.Next(100);
            if (Overlay.AllOpen is [.., var top])
            {
                if (roll < 30) Press(top);
                // The break waits for a real save.
                if (top is InningsCompletedOverlay) Thread.Sleep(1);
            }
            else if (GamePlayScene.live is not { } scene) continue;
            else if (roll == 0) NoticeOverlay.load("A popup", "at any time");
            else if (roll == 1) scene.onClickSettings();
            else if (roll == 2) scene.onClickNext();
            else if (roll == 3) settings.speed = (SimulationSpeed)hand.Next(4);
            else if (roll == 4) (settings.stopOnFallOfWicket, settings.stopAtEndOfOver, settings.skipSlowMoments) = (hand.Next(2) == 0, hand.Next(4) == 0, hand.Next(2) == 0);
            else if (roll < 50 && !scene.isPlaying) scene.onClickNext();
        }
    }

    /// <summary>The program ends as it stands, and the career is opened from the start page again.</summary>
    private void EndAndContinue()
    {
        string saved = JsonGameSerializer.ToJsonString(GameManager.currentGame);
        Pages.Open(StartPage);
        host.Frame();
        GameManager.LeaveCareer();
        var career = GameManager.OpenCareer(JsonSaveImporter.Deserialize(saved));
        var match = career.currentUserMatchController;
        PlayerPerformanceProgression.resumeUserMatch(match.scorecard);
        QovSaveGameSlot.Resume(career, match, Scene.load);
        host.Frame();
    }

    /// <summary>Declines what may be declined, and confirms the rest.</summary>
    private static void Press(Overlay popup) =>
        (popup.ButtonCalling("onClickSkipReview", nameof(YesNoOverlay.onClickNo)) ?? popup.AndroidBackWayOut()
            // The first ones there change who plays the super over.
            ?? (popup is SuperOverOverlay ? popup.Node.FindAll<Button>().LastOrDefault() : popup.Node.Find<Button>()))?.Press();
}
