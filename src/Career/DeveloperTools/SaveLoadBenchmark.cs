/*
 * Builds made-up careers of several sizes and puts each through snapshot, stringify, write, read,
 * parse and hydrate, keeping the fastest time of every stage. MaybeRunOnDevice is the coroutine
 * that walks the scales and puts the user's career and profile back after each one. RunScenario
 * does the measuring; it swaps GameManager's open career and profile and does not restore them, so
 * a direct caller must. Its steps depend on each other: the save loop leaves the file that the
 * load loop reads, and the last career loaded is the one used to measure the serialization caches.
 */
using System.Collections;
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Kestova.Career;

/// <summary>
/// Times saving and loading on the device at hand, over careers made up for it. Developers ask for it by a
/// file beside the saves; the user's own career and files are left alone.
/// </summary>
public static class SaveLoadBenchmark
{
    /// <summary>
    /// Looked for in GameManager.persistentPath. Only its presence counts; the contents are not
    /// read.
    /// </summary>
    public const string MarkerFileName = "bench_request.txt";
    public static readonly int[] DefaultScales = [2, 10, 20];
    /// <summary>
    /// Seasons outside the kept history get this fixed number, while newer ones get a card for each
    /// fixture between computer sides.
    /// </summary>
    private const int SCORECARDS_PER_SCRUBBED_SEASON = 12;
    private const int Repetitions = 3;

    /// <summary>
    /// Set before the marker is deleted, so a marker that stays on disk can't start a second run in
    /// the same process.
    /// </summary>
    private static bool ranThisSession;

    /// <summary>Times in ms, each the fastest of its repetitions.</summary>
    public sealed class Result
    {
        public int seasons, scorecards, sizeBytes;
        /// <summary>
        /// Times start at the maximum so that the first measurement always replaces them through
        /// Math.Min.
        /// </summary>
        public long snapshotMs = long.MaxValue, stringifyMs = long.MaxValue, writeMs = long.MaxValue;
        public long readMs = long.MaxValue, parseMs = long.MaxValue, hydrateMs = long.MaxValue;
        /// <summary>
        /// Unlike the times, these are overwritten by every repetition and so describe the last
        /// load only.
        /// </summary>
        public int gc0, gc1, gc2;
        public long coldSnapshotMs = long.MaxValue, warmUpMs = long.MaxValue, warmedSnapshotMs = long.MaxValue;
        public double warmUpLongestPieceMs = double.MaxValue;

        public string Format() => string.Create(CultureInfo.InvariantCulture,
            $"[Bench] seasons={seasons} scorecards={scorecards} size={sizeBytes / 1024}KB"
            + $" | save: snapshot={snapshotMs}ms stringify={stringifyMs}ms write={writeMs}ms"
            + $" | load: read={readMs}ms parse={parseMs}ms hydrate={hydrateMs}ms | load GC gen0/1/2={gc0}/{gc1}/{gc2}"
            + $" | first save: cold snapshot={coldSnapshotMs}ms, warm-up={warmUpMs}ms (longest piece {warmUpLongestPieceMs:0.0}ms), snapshot after it={warmedSnapshotMs}ms");
    }

    /// <summary>Started by the title screen. Does nothing unless a developer asked, and at most once.</summary>
    public static IEnumerator MaybeRunOnDevice(Action<string> print)
    {
        string marker = Path.Combine(GameManager.persistentPath, MarkerFileName);
        if (ranThisSession || !File.Exists(marker)) yield break;
        ranThisSession = true;
        RirerIrazAppStateDefinition.Handled(() => File.Delete(marker));
        print($"[Bench] device benchmark starting (marker was {MarkerFileName}, {RuntimeInformation.OSDescription}, "
            + $"{RuntimeInformation.ProcessArchitecture}, {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20}MB RAM)");
        (Game? career, RirerIrazAppStateEntity? profile) = (GameManager.currentGame, GameManager.rirerIraz);
        // Career and profile were captured before the loop, so every pass restores the same two
        // objects, even after a failed scenario.
        foreach (int scale in DefaultScales)
        {
            // Gives the game a frame between scenarios, as each one blocks until it is done. It
            // stands outside the try because C# allows no yield return in a try that has a catch.
            yield return null;
            try
            {
                print(RunScenario(scale).Format());
            }
            catch (Exception error)
            {
                // A failed scale is logged and the loop goes on to the next, so one bad size
                // doesn't cost the other results.
                Log.Error($"[Bench] scenario seasons={scale} FAILED");
                VornAnalytics.logHandledException(error);
            }
            finally
            {
                // Nothing may save a made-up career between two frames.
                if (career != null) GameManager.OpenCareer(career); else GameManager.LeaveCareer();
                GameManager.rirerIraz = profile;
            }
        }
        print("[Bench] device benchmark complete.");
    }

    /// <summary>
    /// Throws InvalidOperationException when a sanity check fails, so a career that lost seasons or
    /// scorecards yields no timings.
    /// </summary>
    public static Result RunScenario(int numSeasons)
    {
        Game game = BuildBigCareer(numSeasons);
        var result = new Result { seasons = numSeasons, scorecards = game.seasonManager.seasons.Sum(season => season.scorecards.Count) };
        string path = Path.Combine(Path.GetTempPath(), FormattableString.Invariant($"vorn_bench_{numSeasons}.json"));
        Game? loaded = null;
        try
        {
            // Each stage feeds the next, and every repetition writes over the same file. The
            // season caches are not cleared here, so the fastest snapshot may be one that found
            // them filled; the cold case is measured separately further down.
            for (int i = 0; i < Repetitions; i++)
            {
                JObj tree = Timed(ref result.snapshotMs, () => JsonGameSerializer.GameToJson(game));
                string text = Timed(ref result.stringifyMs, () => JsonWriter.Serialize(tree));
                // The 0 is only there because Timed needs work that returns a value.
                Timed(ref result.writeMs, () => { JsonSaveExporter.WriteAtomic(path, text); return 0; });
                result.sizeBytes = text.Length;
            }
            for (int i = 0; i < Repetitions; i++)
            {
                string text = Timed(ref result.readMs, () => File.ReadAllText(path));
                (int gc0, int gc1, int gc2) = (GC.CollectionCount(0), GC.CollectionCount(1), GC.CollectionCount(2));
                // The collection counters were read after the file's text was, so they cover
                // parsing and hydrating but not reading.
                var root = Timed(ref result.parseMs, () => JsonReader.ParseObject(text));
                loaded = Timed(ref result.hydrateMs, () => JsonGameDeserializer.FromJson(root));
                (result.gc0, result.gc1, result.gc2) = (GC.CollectionCount(0) - gc0, GC.CollectionCount(1) - gc1, GC.CollectionCount(2) - gc2);
            }
        }
        finally
        {
            File.Delete(path);
        }
        Require(loaded != null, "deserializer returned null");
        Require(loaded!.seasonManager.seasons.Count == game.seasonManager.seasons.Count, "season history count changed");
        Require(loaded.seasonManager.seasons.Sum(season => season.scorecards.Count) == result.scorecards, "scorecard count changed");

        GameManager.OpenCareer(loaded);
        for (int i = 0; i < Repetitions; i++)
        {
            // Cleared here for a truly cold snapshot, and again below because that snapshot may
            // fill the caches and leave the warm-up nothing to do.
            SeasonSerializationCache.ClearAll();
            Timed(ref result.coldSnapshotMs, () => JsonGameSerializer.GameToJson(loaded));
            SeasonSerializationCache.ClearAll();
            double longest = 0;
            Timed(ref result.warmUpMs, () =>
            {
                using IEnumerator<object?> pieces = JsonGameSerializer.WarmFragmentCaches(loaded);
                // The flag is tested after the piece is timed, so the last MoveNext, which returns
                // false, is measured too.
                for (bool more = true; more;)
                {
                    var piece = Stopwatch.StartNew();
                    more = pieces.MoveNext();
                    longest = Math.Max(longest, piece.Elapsed.TotalMilliseconds);
                }
                return 0;
            });
            // The smallest of the longest pieces: if the repetitions' longest are 9, 7 and 8 ms,
            // this ends as 7.
            result.warmUpLongestPieceMs = Math.Min(result.warmUpLongestPieceMs, longest);
            // No clearing before this one, since it must find what the warm-up left.
            Timed(ref result.warmedSnapshotMs, () => JsonGameSerializer.GameToJson(loaded));
        }
        return result;
    }

    /// <summary>
    /// Lowers the caller's field through the ref and hands on what the work made. Whole
    /// milliseconds are kept, so anything under 1 ms counts as 0. When the work throws, the field
    /// stays as it was.
    /// </summary>
    private static T Timed<T>(ref long fastest, Func<T> work)
    {
        var watch = Stopwatch.StartNew();
        T made = work();
        fastest = Math.Min(fastest, watch.ElapsedMilliseconds);
        return made;
    }

    /// <summary>The career becomes the open one.</summary>
    private static Game BuildBigCareer(int numSeasons)
    {
        GameManager.rirerIraz = new RirerIrazAppStateEntity { playerName = "Bench Manager" };
        var game = GameManager.OpenCareer(new(new Team(TeamName.APES, Location.BANGALORE), LeagueType.INDIA, Country.AUSTRALIA.currencyType, Coach.OSKAR_PELLOW));
        // Runs the coroutine to its end at once; whatever it yields is ignored, so no frames pass.
        for (IEnumerator making = game.seasonManager.initNewSeason(); making.MoveNext();) { }

        SeasonManager manager = game.seasonManager;
        Division division = manager.currentSeason.division;
        // Further seasons reuse the first one's division, and the year is raised before each is
        // built, so years run on without gaps.
        while (manager.seasons.Count < numSeasons)
        {
            manager.currentSeason = new Season(division, ++manager.currentYear, firstSeasonOfCareer: false);
            manager.seasons.Add(manager.currentSeason);
        }
        for (int i = 0; i < manager.seasons.Count; i++)
        {
            Season season = manager.seasons[i];
            // Only the last NUM_SEASONS_HISTORY seasons keep their full shape. A career no longer
            // than that has no old seasons.
            bool old = i < manager.seasons.Count - SeasonManager.NUM_SEASONS_HISTORY;
            // Must come before ScrubShape, which sets the calendar to null that the scorecards are
            // made from.
            AddScorecards(season, old ? SCORECARDS_PER_SCRUBBED_SEASON : season.calendar!.Count(IsAiFixture));
            if (old) ScrubShape(season, division);
        }
        return game;
    }

    private static bool IsAiFixture(MatchDayCalendarItem fixture) => !fixture.isUserTeamGame();

    private static void AddScorecards(Season season, int count)
    {
        List<MatchDayCalendarItem> fixtures = season.calendar!.FindAll(IsAiFixture);
        Require(fixtures.Count > 0, "no AI-vs-AI fixtures in calendar");
        for (int k = 0; k < count; k++)
        {
            // Wraps round when more cards are wanted than there are fixtures: 12 cards over 5
            // fixtures use the first two three times and the rest twice.
            MatchDayCalendarItem fixture = fixtures[k % fixtures.Count];
            string pitch = fixture.pitchConditions.type;
            var card = new Scorecard(fixture, fixture.homeTeam);
            card.firstInning = new FirstInning(fixture.homeTeam, fixture.awayTeam, fixture.matchType, pitch);
            PopulateFullInning(card.firstInning);
            // The first innings must be filled by now, as its runs set the target: 159 gives 160.
            card.secondInning = new SecondInning(fixture.awayTeam, fixture.homeTeam, fixture.matchType, card.firstInning.runsScored + 1, pitch, null, null);
            PopulateFullInning(card.secondInning);
            card.SCORECARD_STATE = Scorecard.State.MATCH_ENDED;
            season.scorecards.Add(card);
        }
    }

    /// <summary>Twenty overs that are the same in every innings: 159 for 7.</summary>
    private static void PopulateFullInning(Inning inning)
    {
        List<Batter> batters = inning.battingEleven.batters;
        List<Bowler> bowlers = inning.bowlingEleven.bowlers;
        Require(batters.Count > 10, "batting XI too small");
        Require(bowlers.Count > 4, "bowling XI too small");
        for (int o = 0, delivery = 0; o < 20; o++)
        {
            var over = new Over(o + 1);
            Bowler bowler = bowlers[o % 5];
            for (int ball = 0; ball < 6; ball++)
            {
                delivery++;
                // Deliveries are numbered 1 to 120 through the innings, wides included. Multiples
                // of 17 give exactly seven wickets, and this test comes first, so ball 119, also a
                // multiple of 7, is a wicket and not a four.
                if (delivery % 17 == 0 && inning.wickets < 7)
                {
                    // Uses the wicket count before raising it: the first to go is index 2 with 10
                    // off 12, the seventh index 8 with 16 off 18. The openers at 0 and 1 are never
                    // out.
                    int place = 2 + inning.wickets++;
                    Batter victim = batters[place];
                    SetBatter(victim, place + 8, place + 10, 1, 0, Batter.BattingStatus.OUT);
                    victim.wicketTaken = new Wicket(WicketReason.CAUGHT, victim, bowler, bowlers[(o + 1) % 5].player);
                    over.wicket(victim.wicketTaken);
                }
                else if (delivery % 23 == 0)
                {
                    over.scoreExtras(ExtrasRuns.WIDE);
                    inning.runsScored++;
                }
                else inning.runsScored += over.scoreRuns(delivery % 7 == 0 ? 4 : delivery % 3).runsScored;
            }
            // Innings and bowler share the same Over object.
            inning.overs.Add(over);
            bowler.addOver(over);
        }
        SetBatter(batters[0], 52, 38, 6, 2, Batter.BattingStatus.ON_STRIKE);
        SetBatter(batters[1], 31, 25, 3, 1, Batter.BattingStatus.OFF_STRIKE);
    }

    private static void SetBatter(Batter batter, int runs, int balls, int fours, int sixes, Batter.BattingStatus status) =>
        (batter.runsScored, batter.ballsFaced, batter.fours, batter.sixes, batter.status) = (runs, balls, fours, sixes, status);

    /// <summary>What a season change leaves of an old season.</summary>
    private static void ScrubShape(Season season, Division division)
    {
        var table = new ScrubbedSeasonCache { leaguePositions = [.. division.teams], playoffWinner = division.teams[0] };
        for (int place = 1; place <= division.teams.Count; place++)
        {
            Team club = division.teams[place - 1];
            table.pointsScored[club] = place;
            table.matchesPlayed[club] = place + 10;
            table.matchesWon[club] = place + 5;
            table.matchesLost[club] = place + 4;
            table.nrr[club] = place + 0.25f;
        }
        // The league order is simply the division's team order, and the figures are filler derived
        // from the place.
        season.scrubbedSeasonCache = table;
        season.calendar = null;
    }

    /// <summary>
    /// In a device run the exception is caught and logged for that scale.
    /// </summary>
    private static void Require(bool condition, string message)
    {
        if (!condition) throw new InvalidOperationException($"[Bench] sanity check failed: {message}");
    }
}
