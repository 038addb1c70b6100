using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Plays matches, ends the program without a word at random moments, as a power cut does, and continues. Whoever comes
/// back must have lost an over at the most, and must stand where he has already stood: nothing counts twice.
/// The same seed does the same things.
/// </summary>
public sealed partial class PowerCuts : IDisposable
{
    /// <summary>Where matches are joined: their seams are cut more often than they would be by chance.</summary>
    private static readonly string[] states = ["match-day", "last-over", "super-over", "mid-match-batting", "rain-delay", "mid-match-bowling", "first-ball", "farewell"];

    private const int LEGAL_BALLS_OF_AN_OVER = 6, FOLLOW_WITHIN = 4;

    private readonly Random random;
    private readonly Dictionary<string, int> places = [];
    private HeadlessHost host;

    /// <summary>Where the career has stood, and how many balls had been bowled by then.</summary>
    private readonly Dictionary<string, int> stood = [];
    private int bowled, ballsThen, mostLost, mayLose, follows;
    private (Inning?, int, int, int, string, Overlay?) lookedAt;

    public PowerCuts(int seed)
    {
        random = new Random(seed);
        host = Relaunch.Open();
    }

    public string Summary => $"at most {mostLost} balls were lost. Cut at: " + string.Join(", ", places.OrderByDescending(one => one.Value).Select(one => $"{one.Key} {one.Value}"));

    /// <summary>Raises at the first loss.</summary>
    public void Run(int cuts, int cutsInACareer = 12)
    {
        for (int cut = 0, careers = 0, left = 0; cut < cuts; cut++, left--)
        {
            // The end of a season pays, and is no longer about a match.
            if (left == 0 || GameManager.career.isSeasonComplete())
            {
                Begin(states[careers++ % states.Length], (uint)(7 + cut));
                left = cutsInACareer;
            }
            PlayOn();
            Cut();
        }
    }

    private void Begin(string state, uint seed)
    {
        host.Dispose();
        host = Relaunch.Open();
        (host.WaitsForWorkers, host.FrameSeconds) = (true, .05);
        RepeatableRun.Seed(seed);
        var career = PlayedCareers.Open(state, seed);
        career.simulationSettings.speed = SimulationSpeed.VERY_FAST;
        if (!SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite: true).Result) throw new InvalidOperationException("The career wasn't saved.");
        stood.Clear();
        ballsThen = Balls(career);
        lookedAt = default;
        PageVisits.Open(PageVisits.WhereTheGameIs.name);
        Look();
    }

    // ---- playing ------------------------------------------------------------------------------------------

    /// <summary>For a while, or until a moment after the next popup, page, innings or match.</summary>
    private void PlayOn()
    {
        Func<object?>? seam = random.Next(6) switch
        {
            0 or 1 => () => (Pages.Root, Overlay.AllOpen.LastOrDefault()),
            2 => () => GameManager.career.currentUserMatchController?.currentInning,
            3 => () => GameManager.rirerIraz.totalMatchesPlayed,
            _ => null,
        };
        object? before = seam?.Invoke();
        for (int left = seam == null ? random.Next(1500) : 20_000; left > 0; left--)
        {
            Frame();
            if (seam != null && !Equals(seam(), before)) (seam, left) = (null, random.Next(25));
        }
    }

    private void Frame()
    {
        host.Frame();
        Look();
        if (random.Next(8) != 0) return;
        if (Overlay.AllOpen is [.., var top])
        {
            var ways = top.Node.FindAll<Button>().Where(button => button.CanAct).ToList();
            if (ways.Count > 0) ways[random.Next(ways.Count)].Press();
        }
        else if (TossView.Current is { } toss)
        {
            toss.Call(heads: true);
            toss.Choose(bat: random.Next(2) == 0);
        }
        else if (GamePlayScene.live is { } match) { if (!match.isPlaying) match.onClickNext(); }
        else if (Pages.Name != Scene.MAIN_MENU.name) Scene.load(Scene.MAIN_MENU);
        else if (NextMatch(GameManager.career) is { } fixture) MatchEntrance.Toss(fixture);
    }

    private MatchDayCalendarItem? NextMatch(Game career)
    {
        if (career.isSeasonComplete()) return null;
        switch (random.Next(4))
        {
            case 0:
                career.tournamentManager.dailyTournament = new Tournament(new DailyTournamentConfig(), StageClock.UtcNow.AddDays(1));
                return career.tournamentManager.dailyTournament.getTournamentRounds()[0].calendarItem;
            case 1:
                career.legendsGameManager.scheduleNextMatch(StageClock.UtcNow);
                return career.legendsGameManager.currentMatch!.calendarItem;
            default: return career.getUserNextFixture();
        }
    }

    // ---- looking ------------------------------------------------------------------------------------------

    /// <summary>Remembers where the career stands whenever that may have changed.</summary>
    private void Look()
    {
        var career = GameManager.career;
        int balls = Balls(career);
        var now = (career.currentUserMatchController?.currentInning, balls, GameManager.rirerIraz.coins, career.bankBalance, Pages.Name, Overlay.AllOpen.LastOrDefault());
        // Pages and players take a moment to follow.
        if (now != lookedAt) follows = FOLLOW_WITHIN;
        if (follows-- <= 0) return;
        lookedAt = now;
        bowled += Math.Max(0, balls - ballsThen);
        ballsThen = balls;
        stood.TryAdd(Stand(career), bowled);
    }

    private static int Balls(Game career) => career.currentUserMatchController?.scorecard is not { firstInning: not null } card ? 0
        : new[] { card.firstInning, card.secondInning }.Concat(card.superOvers).Sum(inning => inning?.getBallsBowled() ?? 0);

    /// <summary>All that a match changes: what was bowled, and what career, club and profile make of it.</summary>
    private static string Stand(Game career)
    {
        // A match that is over is kept where it was filed.
        var card = MatchController.isUserMatchLive() ? career.currentUserMatchController.scorecard : null;
        int rounds = career.tournamentManager.dailyTournament?.getTournamentRounds().Count(round => round.scorecard != null) ?? 0;
        bool legends = career.legendsGameManager.currentMatch?.scorecard != null;
        var innings = card?.firstInning == null ? [] : new[] { card.firstInning, card.secondInning }.Concat(card.superOvers).Where(inning => inning != null);
        return string.Create(CultureInfo.InvariantCulture, $"""
            {career.leaderboardID} {career.currentYear} game {career.currentSeason.nextGame} of {career.currentSeason.scorecards.Count} filed, {rounds} rounds of the tournament, legends {legends}, money {career.bankBalance}, points {career.points}, coins {GameManager.rirerIraz.coins}
            {card?.matchDayItem.matchNumber} {card?.SCORECARD_STATE} {string.Join(", ", innings.Select(inning => $"{inning.runsScored}/{inning.wickets} {inning.getOversReadable()}"))}
            {JsonWriter.Serialize(JsonBoardSerializer.ToJson(career.boardObjectives) ?? new JObj(0))}
            {JsonWriter.Serialize(new JsonChallengeSerializer(career.playerTeam.players).ManagerToJson(career.dailyChallengeManager))}
            {string.Join('\n', career.playerTeam.players.Select(player => SeasonStart().Replace(JsonWriter.Serialize(JsonPlayerSerializer.PlayerToJson(player)), "")))}
            """);
    }

    /// <summary>Until a career is opened for the first time, it shares its traits with the present skill.</summary>
    [GeneratedRegex("\"seasonStartSkill\":.*?\\]},")]
    private static partial Regex SeasonStart();

    // ---- the cut ------------------------------------------------------------------------------------------

    private void Cut()
    {
        string place = Overlay.AllOpen.LastOrDefault()?.GetType().Name ?? (TossView.Current != null ? "toss" : Pages.Name);
        places[place] = places.GetValueOrDefault(place) + 1;
        // Who hides the window, logs off or shuts down is heard, and loses nothing.
        bool told = random.Next(4) == 0;
        if (told)
        {
            stood[Stand(GameManager.career)] = bowled;
            AppLife.GoToBackground();
        }
        mayLose = told ? 0 : LEGAL_BALLS_OF_AN_OVER;
        var files = Saved();
        // What the old program still does is undone.
        Relaunch.FinishSaving(host);
        host.Dispose();
        foreach (string path in Saved().Keys) File.Delete(path);
        foreach (var (path, bytes) in files) File.WriteAllBytes(path, bytes);

        host = Relaunch.Open();
        (host.WaitsForWorkers, host.FrameSeconds) = (true, .05);
        Pages.Open(Scene.START_MENU_QOV.name);
        Until(() => QovSaveGameSlot.shown is { continueButton.On: true });
        QovSaveGameSlot.shown!.continueGame();
        Until(() => GameManager.currentGame != null);
        Check(place, "was saved");
        var begun = Live();
        Until(() => Pages.Name != Scene.START_MENU_QOV.name || Overlay.AllOpen.LastOrDefault() is InningsCompletedOverlay);
        host.Frame();
        // A match or an innings that only had to be closed is closed now, and what that brings is partly chance. The other side's review is decided, too.
        if (begun == Live() && !GameManager.career.isSeasonComplete()) Check(place, "was taken up");
        (ballsThen, lookedAt) = (Balls(GameManager.career), default);
        Look();

        static (bool, Inning?, int?) Live() => GameManager.career.currentUserMatchController is var match ? (MatchController.isUserMatchLive(), match?.currentInning, match?.pendingReview) : default;
    }

    /// <summary>What lies on disk at one moment, without half-written files, which are of no use to anybody.</summary>
    private static Dictionary<string, byte[]> Saved()
    {
        lock (JsonSaveExporter.Together)
            return Directory.GetFiles(Files.DataFolder, "*.json*", SearchOption.AllDirectories).Where(path => !path.EndsWith("_temp", StringComparison.Ordinal))
                .ToDictionary(path => path, File.ReadAllBytes);
    }

    private void Check(string place, string how)
    {
        string now = Stand(GameManager.career);
        if (!stood.TryGetValue(now, out int then))
        {
            string folder = Directory.CreateTempSubdirectory("power-cut-").FullName;
            File.WriteAllText(Path.Combine(folder, "now"), now);
            File.WriteAllLines(Path.Combine(folder, "stood"), stood.Select(one => one.Value + " " + string.Join(" | ", one.Key.Split('\n')[..2])));
            File.WriteAllText(Path.Combine(folder, "before"), stood.Keys.LastOrDefault(one => one.Split('\n')[1] == now.Split('\n')[1]) ?? stood.Keys.Last());
            throw new InvalidOperationException($"Cut at {place}: the career {how} as it has never stood before. See {folder}.");
        }
        mostLost = Math.Max(mostLost, bowled - then);
        if (bowled - then > mayLose) throw new InvalidOperationException($"Cut at {place}: {bowled - then} balls are lost.");
        bowled = then;
    }

    private void Until(Func<bool> so)
    {
        // Files take their own time.
        for (var patience = Stopwatch.StartNew(); !so(); Thread.Sleep(1))
        {
            if (patience.Elapsed.TotalSeconds > 30) throw new InvalidOperationException($"The game never came back from \"{Pages.Name}\": {string.Join(", ", Overlay.AllOpen.Select(popup => popup.title?.Text ?? popup.GetType().Name))}.");
            host.Frame();
        }
    }

    public void Dispose() => host.Dispose();
}
