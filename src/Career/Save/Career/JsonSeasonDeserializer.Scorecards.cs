/*
 * Rebuilds scorecards from parsed JSON. ScorecardFromJson finds the fixture and passes it to
 * ScorecardForMatchDayFromJson, which fills the card and calls InningFromJson for the two innings
 * and each super over. Players are saved as ids, while overs and batters within an innings are
 * referred to by position, so an innings builds its lists first and then resolves the positions
 * against them. That way the current bowler or the last wicket is the very object in the list, not
 * a second one. Unknown tags and positions outside a list throw rather than being replaced by a
 * default.
 */
namespace Kestova.Career;

public sealed partial class JsonSeasonDeserializer
{
    /// <summary>
    /// With a calIdx the card shares the fixture object in the season's calendar; without one, the
    /// fixture is built from the matchDay object saved with the card. A calIdx outside the calendar
    /// throws and does not fall back to matchDay.
    /// </summary>
    public Scorecard ScorecardFromJson(Dictionary<string, object?>? map, Season season) => ScorecardForMatchDayFromJson(map,
        J.IntOrNull(J.Get(map, "calIdx")) is { } index
            ? At(season.calendar, index, "fixture")
            : MatchDayFromJson(J.Obj(J.Get(map, "matchDay"))));

    /// <summary>
    /// Takes a fixture that is already known. Its two teams and its match type are needed for the
    /// innings, so they must be set before the call.
    /// </summary>
    public Scorecard ScorecardForMatchDayFromJson(Dictionary<string, object?>? map, MatchDayCalendarItem fixture)
    {
        var card = JsonHydrate.Alloc<Scorecard>();
        card.matchDayItem = fixture;
        card.teamBattingFirst = Team(map, "battingFirst");
        // The side batting second is not read but derived: if the home team bats first it is the
        // away team, otherwise the home team.
        card.teamBattingSecond = card.teamBattingFirst == fixture.homeTeam ? fixture.awayTeam : fixture.homeTeam;
        card.SCORECARD_STATE = ScorecardStateFromVelk(J.Str(J.Get(map, "state")));
        card.pitchBattingOVRBoost = J.Int(J.Get(map, "pitchBattingOVRBoost"));
        card.pitchSurfaceBoost = J.Int(J.Get(map, "pitchSurfaceBoost"));
        card.pitchBoostSurface = J.Str(J.Get(map, "pitchBoostSurface")) ?? "";
        card.matchStartTime = (float)J.Dbl(J.Get(map, "matchStartTime"));
        card.matchEndTime = (float)J.Dbl(J.Get(map, "matchEndTime"));
        card.playersInjured = J.ArrOrEmpty(J.Get(map, "playersInjured")).ConvertAll(item => PlayerById(J.Int(item)));
        // Has to come before the second innings, whose default target uses these runs. The 0 is
        // not used, because only a SecondInning takes runsToWin.
        if (J.Obj(J.Get(map, "first")) is { } first) card.firstInning = InningFromJson(first, fixture.matchType, true, 0);
        // A saved target wins, which matters when it is not simply one more than the first score.
        // Without one it is worked out: 150 runs give 151, and no first innings gives 1.
        if (J.Obj(J.Get(map, "second")) is { } second)
            card.secondInning = InningFromJson(second, fixture.matchType, false, J.Int(J.Get(second, "target"), (card.firstInning?.runsScored ?? 0) + 1));
        if (J.IntOrNull(J.Get(map, "motm")) is { } motm) card.MOTM = PlayerById(motm);
        card.superOverInnings = [];
        // The count before adding tells which half of a super over this is: entries 0 and 2 become
        // first innings, 1 and 3 second. The saved order must therefore be kept. A missing target
        // stays UnknownTarget and is not worked out from the innings before.
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "superOvers")))
        {
            var inning = J.Obj(item);
            card.superOverInnings.Add(InningFromJson(inning, fixture.matchType, card.superOverInnings.Count % 2 == 0,
                J.Int(J.Get(inning, "target"), SecondInning.UnknownTarget)));
        }
        if (J.Obj(J.Get(map, "rain")) is { } rain) card.rain = RainFromJson(rain);
        card.longestSix = J.Int(J.Get(map, "longestSix"));
        return card;
    }

    /// <summary>
    /// A missing tag arrives as null and throws like an unknown one; there is no default state. The
    /// same holds for the three tag readers below.
    /// </summary>
    public static Scorecard.State ScorecardStateFromVelk(string? tag) => tag switch
    {
        "matchNotStarted" => Scorecard.State.MATCH_NOT_STARTED,
        "firstInnings" => Scorecard.State.FIRST_INNINGS,
        "secondInnings" => Scorecard.State.SECOND_INNINGS,
        "matchEnded" => Scorecard.State.MATCH_ENDED,
        _ => throw new InvalidOperationException($"Unknown ScorecardState: {tag}"),
    };

    public static Batter.BattingStatus BattingStatusFromVelk(string? tag) => tag switch
    {
        "notBatting" => Batter.BattingStatus.NOT_BATTING,
        "onStrike" => Batter.BattingStatus.ON_STRIKE,
        "offStrike" => Batter.BattingStatus.OFF_STRIKE,
        "out" => Batter.BattingStatus.OUT,
        _ => throw new InvalidOperationException($"Unknown BattingStatus: {tag}"),
    };

    public static ExtrasRuns ExtrasRunsFromVelk(string? tag) => tag switch
    {
        "wide" => ExtrasRuns.WIDE,
        "byes" => ExtrasRuns.BYES,
        "legByes" => ExtrasRuns.LEG_BYES,
        "noBall" => ExtrasRuns.NO_BALL,
        _ => throw new InvalidOperationException($"Unknown ExtrasRuns: {tag}"),
    };

    public static WicketReason WicketReasonFromVelk(string? tag) => tag switch
    {
        "caught" => WicketReason.CAUGHT,
        "bowled" => WicketReason.BOWLED,
        "lbw" => WicketReason.LBW,
        "runOut" => WicketReason.RUN_OUT,
        _ => throw new InvalidOperationException($"Unknown WicketReason: {tag}"),
    };

    /// <summary>
    /// Checks the range itself so that a damaged save is reported with the name of the list:
    /// position 7 of 5 overs gives "There is no over number 7 among 5". A missing list counts as 0
    /// entries.
    /// </summary>
    private static T At<T>(List<T>? list, int index, string what) => list != null && index >= 0 && index < list.Count
        ? list[index]
        : throw new FormatException($"There is no {what} number {index} among {list?.Count ?? 0}");

    /// <summary>What stands at the saved position; none for -1.</summary>
    private static T? AtOrNull<T>(List<T> list, Dictionary<string, object?>? map, string key) where T : class =>
        J.Int(J.Get(map, key), -1) is not -1 and var position ? At(list, position, key) : null;

    /// <summary>
    /// The flag first selects the class of the innings, and runsToWin has an effect only when it is
    /// false.
    /// </summary>
    private Inning InningFromJson(Dictionary<string, object?>? map, MatchType matchType, bool first, int runsToWin)
    {
        Team batting = Team(map, "batting"), bowling = Team(map, "bowling");
        List<Over> overs = J.ArrOrEmpty(J.Get(map, "overs")).ConvertAll(item => OverFromJson(J.Obj(item)));
        List<Batter> batters = J.ArrOrEmpty(J.Get(map, "batters")).ConvertAll(item => BatterFromJson(J.Obj(item)));
        // Needs the finished overs, since each bowler is given his overs out of that list.
        List<Bowler> bowlers = J.ArrOrEmpty(J.Get(map, "bowlers")).ConvertAll(item => BowlerFromJson(J.Obj(item), overs));

        Inning inning = first ? JsonHydrate.Alloc<FirstInning>() : JsonHydrate.Alloc<SecondInning>();
        (inning.battingTeam, inning.bowlingTeam) = (batting, bowling);
        inning.battingEleven = JsonHydrate.Alloc<BattingEleven>();
        inning.battingEleven.batters = batters;
        inning.bowlingEleven = JsonHydrate.Alloc<BowlingEleven>();
        // Holds just the players in the saved bowlers list, in the same order.
        inning.bowlingEleven.players = bowlers.ConvertAll(bowler => bowler.player);
        inning.bowlingEleven.bowlers = bowlers;
        inning.overs = overs;
        inning.matchType = matchType;
        inning.runsScored = J.Runs(J.Get(map, "runsScored"));
        inning.wickets = J.Int(J.Get(map, "wickets"));
        inning.bat1AggressionValue = J.Int(J.Get(map, "bat1AggressionValue"));
        inning.bat2AggressionValue = J.Int(J.Get(map, "bat2AggressionValue"));
        inning.nextBatsman = J.Int(J.Get(map, "nextBatsman"));
        // One past the last batter is allowed: with 11 batters, 11 passes and 12 throws.
        if (inning.nextBatsman < 0 || inning.nextBatsman > batters.Count) throw new FormatException($"Batter {inning.nextBatsman} of {batters.Count} is next");
        inning.previousBallBowledDescription = J.Str(J.Get(map, "previousBallBowledDescription"))!;
        inning.previousBallBowledResult = J.Int(J.Get(map, "previousBallBowledResult"));
        // A missing key reads as -1 and leaves null here, for example before anyone has gone in to
        // bat.
        inning.bat1 = AtOrNull(batters, map, "bat1")!;
        inning.bat2 = AtOrNull(batters, map, "bat2")!;
        if (J.Obj(J.Get(map, "battingState")) is { } state) inning.battingState = BattingStateFromJson(state, batters);
        // Without a saved plan no lineup is made, and the by-hand mark is not read either.
        if (J.Arr(J.Get(map, "bowlingLineup")) is { } plan)
        {
            inning.bowlingLineup = JsonHydrate.Alloc<BowlingLineup>();
            // Null entries are kept, so that the players after a gap do not move up to another
            // place in the plan.
            inning.bowlingLineup.lineup = plan.ConvertAll(item => item == null ? null : PlayerById(J.Int(item)));
            inning.bowlingLineup.isByHand = J.Bool(J.Get(map, "bowlingLineupByHand"));
        }
        inning.needsToRunCleanup = J.Bool(J.Get(map, "needsToRunCleanup"));
        inning.startInningsApplauseDone = J.Bool(J.Get(map, "startInningsApplauseDone"));
        // These three point into the lists built above, so what later happens to the current over
        // or bowler shows in the innings' lists too.
        inning.currentOver = AtOrNull(overs, map, "currentOver");
        inning.currentBowler = AtOrNull(bowlers, map, "currentBowler");
        inning.lastWicket = AtOrNull(batters, map, "lastWicket");
        if (inning is SecondInning chase) chase.runsToWin = runsToWin;
        inning.isSuperOver = J.Bool(J.Get(map, "superOver"));
        inning.rainOvers = J.Int(J.Get(map, "rainOvers"));
        inning.closedByRain = J.Bool(J.Get(map, "closedByRain"));
        inning.lastBallWords = J.Str(J.Get(map, "lastBallWords"));
        inning.overBeingChosen = J.Int(J.Get(map, "overBeingChosen"));
        // Partnerships name their batters by position, so they are read against the finished
        // batters list.
        if (J.Obj(J.Get(map, "partnershipsManager")) is { } partnerships) inning.partnershipsManager = PartnershipsFromJson(partnerships, batters);
        return inning;
    }

    /// <summary>
    /// A side whose field setting is absent gets null, and so does a batter saved as -1.
    /// </summary>
    private static StaticInningState BattingStateFromJson(Dictionary<string, object?> map, List<Batter> batters) => new()
    {
        onStrike = AtOrNull(batters, map, "onStrike")!,
        offStrike = AtOrNull(batters, map, "offStrike")!,
        onStrikeField = J.Obj(J.Get(map, "onStrikeField")) is { } on ? JsonPlayerDeserializer.FieldSetupFromJson(on) : null!,
        offStrikeField = J.Obj(J.Get(map, "offStrikeField")) is { } off ? JsonPlayerDeserializer.FieldSetupFromJson(off) : null!,
    };

    /// <summary>
    /// A missing partnerships array leaves the list null, not empty. A position beyond the batters
    /// throws.
    /// </summary>
    private static PartnershipsManager PartnershipsFromJson(Dictionary<string, object?> map, List<Batter> batters) => new()
    {
        partnerships = J.Arr(J.Get(map, "partnerships"))?.ConvertAll(item => new Partnership
        {
            bat1 = AtOrNull(batters, J.Obj(item), "bat1")!,
            bat2 = AtOrNull(batters, J.Obj(item), "bat2")!,
            runs = J.Int(J.Get(J.Obj(item), "runs")),
            balls = J.Int(J.Get(J.Obj(item), "balls")),
        }),
        overIndex = J.Int(J.Get(map, "overIndex")),
        ballsIndex = J.Int(J.Get(map, "ballsIndex")),
        nextBatsmanIndex = J.Int(J.Get(map, "nextBatsmanIndex")),
    };

    private Over OverFromJson(Dictionary<string, object?>? map)
    {
        // The over carries its own saved number, which is separate from its position in the list
        // that bowlers and currentOver use.
        var over = new Over(J.Int(J.Get(map, "n")));
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "balls"))) over.balls.Add(BallFromJson(J.Obj(item)));
        return over;
    }

    private Ball BallFromJson(Dictionary<string, object?>? map)
    {
        // A wicket is looked for first, then extras, and plain runs are what remains. A ball with
        // r 1 and a wicket keeps both, as in a run out after one run; for extras only the kind is
        // passed on and r is not used.
        int runs = J.Int(J.Get(map, "r"));
        if (J.Obj(J.Get(map, "w")) is { } wicket) return new Ball(runs, WicketFromJson(wicket));
        return J.Str(J.Get(map, "e")) is { } extras ? new Ball(ExtrasRunsFromVelk(extras)) : new Ball(runs);
    }

    /// <summary>
    /// An unknown status tag throws, while an absent wicket simply leaves wicketTaken null.
    /// </summary>
    private Batter BatterFromJson(Dictionary<string, object?>? map) => new(PlayerById(J.Int(J.Get(map, "p"))))
    {
        runsScored = J.Int(J.Get(map, "runs")),
        ballsFaced = J.Int(J.Get(map, "balls")),
        fours = J.Int(J.Get(map, "fours")),
        sixes = J.Int(J.Get(map, "sixes")),
        status = BattingStatusFromVelk(J.Str(J.Get(map, "status"))),
        wicketTaken = J.Obj(J.Get(map, "wicket")) is { } wicket ? WicketFromJson(wicket) : null,
    };

    private Bowler BowlerFromJson(Dictionary<string, object?>? map, List<Over> overs)
    {
        var bowler = new Bowler(PlayerById(J.Int(J.Get(map, "p"))));
        // The bowler receives the same Over objects that the innings holds, in the order saved.
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "overs"))) bowler.addOver(At(overs, J.Int(item), "over"));
        return bowler;
    }

    private Wicket WicketFromJson(Dictionary<string, object?> map)
    {
        var wicket = JsonHydrate.Alloc<Wicket>();
        wicket.reason = WicketReasonFromVelk(J.Str(J.Get(map, "reason")));
        wicket.batsman = PlayerById(J.Int(J.Get(map, "batsman")));
        // The bowler and the other player are optional and are set only when an id was saved; the
        // reason and the batsman are read in any case.
        if (J.IntOrNull(J.Get(map, "bowler")) is { } bowler) wicket.bowlerInvolved = PlayerById(bowler);
        if (J.IntOrNull(J.Get(map, "other")) is { } other) wicket.otherPlayerInvolved = PlayerById(other);
        return wicket;
    }

    /// <summary>
    /// A missing par becomes -1, which keeps it apart from a saved par of 0.
    /// </summary>
    private static RainStop RainFromJson(Dictionary<string, object?> map) => new()
    {
        innings = J.Int(J.Get(map, "innings")),
        balls = J.Int(J.Get(map, "balls")),
        wickets = J.Int(J.Get(map, "wickets")),
        oversBefore = J.Int(J.Get(map, "oversBefore")),
        oversAfter = J.Int(J.Get(map, "oversAfter")),
        noMorePlay = J.Bool(J.Get(map, "noMorePlay")),
        noResult = J.Bool(J.Get(map, "noResult")),
        par = J.Int(J.Get(map, "par"), -1),
    };
}
