/*
 * Turns a scorecard into a JSON tree: the card's own fields, then each innings with its batters,
 * bowlers, overs and balls. Clubs and players are written as registry numbers, while things inside
 * an innings refer to each other by position in that innings' lists, so those lists must be
 * written in the same order. The public methods differ in who writes the fixture and in how an
 * unknown player is treated; all of them end in AddCard. Several keys are written only when they
 * hold something unusual, so a missing key has a meaning of its own.
 */
namespace Kestova.Career;

public sealed partial class JsonSeasonSerializer
{
    // Most balls are plain, and a tree is only read once it is built, so they can share their objects.
    private static readonly JObj[] plainBalls = [.. Enumerable.Range(0, 7).Select(runs => new JObj(1).Set("r", runs))];
    /// <summary>
    /// BallToJson picks from this array with the enum's integer value, so the members of ExtrasRuns
    /// must run 0, 1, 2 and so on without gaps. A member without a word in ExtrasRunsToVelk would
    /// throw here, while the class is being initialised.
    /// </summary>
    private static readonly JObj[] extraBalls = [.. Enum.GetValues<ExtrasRuns>().Select(kind => new JObj(2).Set("r", 0).Set("e", ExtrasRunsToVelk(kind)))];

    /// <summary>A scorecard of a season. Its fixture is the calendar's, or written with it when the calendar does not hold it.</summary>
    public JObj ScorecardToJson(Scorecard card, Season season)
    {
        // Gives -1 when the season has no calendar or the calendar holds another object; the
        // fixture is then written inside the card.
        int index = FixtureIndex(card, season);
        var json = new JObj(16);
        // Both keys are written in either case, one of them null. A card for the third fixture of
        // the calendar gets calIdx 2 and a null matchDay.
        if (index >= 0) json.Set("calIdx", index).Set("matchDay", null);
        else json.Set("calIdx", null).Set("matchDay", MatchDayToJson(card.matchDayItem, Begun(card)));
        return AddCard(json, card);
    }

    /// <summary>A scorecard whose fixture the caller writes.</summary>
    public JObj ScorecardForMatchDayToJson(Scorecard card) => AddCard(new JObj(14), card);

    /// <summary>None when the card names a player this registry does not hold.</summary>
    public JObj? ScorecardForMatchDayToJsonIfHeld(Scorecard card)
    {
        (writingIfHeld, missed) = (true, false);
        try
        {
            JObj json = ScorecardForMatchDayToJson(card);
            // The flag can be judged only once the tree is finished, since a player may be named
            // in any part of it. A tree with a miss is thrown away whole.
            return missed ? null : json;
        }
        finally
        {
            // Reset even when writing throws, so that later ordinary writes do not run in this
            // mode.
            writingIfHeld = false;
        }
    }

    /// <summary>
    /// These words are the stored format, independent of the enum's names and numbers. Renaming a
    /// member is harmless, but changing a word breaks documents already written.
    /// </summary>
    public static string ScorecardStateToVelk(Scorecard.State state) => state switch
    {
        Scorecard.State.MATCH_NOT_STARTED => "matchNotStarted",
        Scorecard.State.FIRST_INNINGS => "firstInnings",
        Scorecard.State.SECOND_INNINGS => "secondInnings",
        Scorecard.State.MATCH_ENDED => "matchEnded",
        _ => throw new InvalidOperationException($"Unknown ScorecardState: {state}"),
    };

    /// <summary>
    /// A status without a word stops the write with an exception instead of storing something no
    /// reader would recognise.
    /// </summary>
    public static string BattingStatusToVelk(Batter.BattingStatus status) => status switch
    {
        Batter.BattingStatus.NOT_BATTING => "notBatting",
        Batter.BattingStatus.ON_STRIKE => "onStrike",
        Batter.BattingStatus.OFF_STRIKE => "offStrike",
        Batter.BattingStatus.OUT => "out",
        _ => throw new InvalidOperationException($"Unknown BattingStatus: {status}"),
    };

    /// <summary>
    /// Called while extraBalls is built, so a new member of the enum needs its word here before the
    /// class can be used at all.
    /// </summary>
    public static string ExtrasRunsToVelk(ExtrasRuns extras) => extras switch
    {
        ExtrasRuns.WIDE => "wide",
        ExtrasRuns.BYES => "byes",
        ExtrasRuns.LEG_BYES => "legByes",
        ExtrasRuns.NO_BALL => "noBall",
        _ => throw new InvalidOperationException($"Unknown ExtrasRuns: {extras}"),
    };

    /// <summary>
    /// A reason outside these four throws, so a new way of getting out needs a word here and in the
    /// reader.
    /// </summary>
    public static string WicketReasonToVelk(WicketReason reason) => reason switch
    {
        WicketReason.CAUGHT => "caught",
        WicketReason.BOWLED => "bowled",
        WicketReason.LBW => "lbw",
        WicketReason.RUN_OUT => "runOut",
        _ => throw new InvalidOperationException($"Unknown WicketReason: {reason}"),
    };

    /// <summary>
    /// Compares by identity: a fixture with the same clubs and date but a different object does not
    /// count. A null calendar also ends as -1.
    /// </summary>
    private static int FixtureIndex(Scorecard card, Season season) =>
        season.calendar?.FindIndex(fixture => ReferenceEquals(fixture, card.matchDayItem)) ?? -1;

    private JObj AddCard(JObj json, Scorecard card)
    {
        // The second innings is given the first's runs plus one as its plain target: 150 runs make
        // 151. Without a first innings the sum is null, and there is no plain target to compare
        // with.
        json.Set("battingFirst", TeamIndex(card.teamBattingFirst))
            .Set("state", ScorecardStateToVelk(card.SCORECARD_STATE))
            .Set("motm", PlayerOrNull(card.MOTM))
            .Set("pitchBattingOVRBoost", card.pitchBattingOVRBoost)
            .Set("pitchSurfaceBoost", card.pitchSurfaceBoost)
            .Set("pitchBoostSurface", card.pitchBoostSurface)
            .Set("matchStartTime", card.matchStartTime)
            .Set("matchEndTime", card.matchEndTime)
            .Set("playersInjured", JArr.Map(card.playersInjured, player => PlayerId(player)))
            .Set("first", InningToJson(card.firstInning, null))
            .Set("second", InningToJson(card.secondInning, card.firstInning?.runsScored + 1));
        // Null and empty lists leave the key out. These innings get no plain target, because a
        // super over writes its own.
        if (card.superOverInnings is { Count: > 0 } innings) json.Set("superOvers", JArr.Map(innings, inning => InningToJson(inning, null)));
        if (card.rain != null) json.Set("rain", RainToJson(card.rain));
        // Zero, meaning nothing to record, is left out.
        if (card.longestSix > 0) json.Set("longestSix", card.longestSix);
        return json;
    }

    /// <param name="plainTarget">What wins without rain; a target is written only when it differs.</param>
    private JObj? InningToJson(Inning? inning, int? plainTarget)
    {
        // An innings that does not exist is kept as an explicit null under its key.
        if (inning == null) return null;
        // These two lists are the base for the positions below; the same lists, in the same order,
        // must go out as "batters" and "bowlers".
        List<Batter> batters = inning.battingEleven.batters;
        List<Bowler> bowlers = inning.bowlingEleven.bowlers;
        var json = new JObj(26)
            .Set("batting", TeamIndex(inning.battingTeam))
            .Set("bowling", TeamIndex(inning.bowlingTeam))
            .Set("runsScored", inning.runsScored)
            .Set("wickets", inning.wickets)
            .Set("bat1AggressionValue", inning.bat1AggressionValue)
            .Set("bat2AggressionValue", inning.bat2AggressionValue)
            .Set("nextBatsman", inning.nextBatsman)
            .Set("previousBallBowledDescription", inning.previousBallBowledDescription)
            .Set("previousBallBowledResult", inning.previousBallBowledResult)
            .Set("needsToRunCleanup", inning.needsToRunCleanup)
            .Set("startInningsApplauseDone", inning.startInningsApplauseDone)
            .Set("currentOver", Position(inning.overs, inning.currentOver))
            .Set("currentBowler", Position(bowlers, inning.currentBowler))
            .Set("lastWicket", Position(batters, inning.lastWicket))
            .Set("bat1", Position(batters, inning.bat1))
            .Set("bat2", Position(batters, inning.bat2))
            .Set("battingState", BattingStateToJson(inning.battingState, batters))
            .Set("bowlingLineup", JArr.Map(inning.bowlingLineup?.lineup, PlayerOrNull))
            .Set("batters", JArr.MapRequired(batters, BatterToJson))
            .Set("bowlers", JArr.MapRequired(bowlers, bowler => BowlerToJson(bowler, inning.overs)))
            .Set("overs", JArr.MapRequired(inning.overs, OverToJson))
            .Set("partnershipsManager", PartnershipsManagerToJson(inning.partnershipsManager, batters));

        // Null for any innings that is not a SecondInning, and so has nothing to chase.
        int? target = (inning as SecondInning)?.runsToWin;
        if (inning.isSuperOver)
        {
            json.Set("superOver", true);
            // Three cases stay apart: no key for an innings without a target, a null for a chase
            // whose target is not known yet, and otherwise the number.
            if (target != null) json.Set("target", target == SecondInning.UnknownTarget ? null : target);
        }
        if (inning.rainOvers > 0) json.Set("rainOvers", inning.rainOvers);
        if (inning.closedByRain) json.Set("closedByRain", true);
        // Kept only while the innings is still going on.
        if (inning.lastBallWords != null && !inning.isEndOfInning()) json.Set("lastBallWords", inning.lastBallWords);
        if (inning.bowlingLineup?.isByHand == true) json.Set("bowlingLineupByHand", true);
        if (inning.overBeingChosen != 0) json.Set("overBeingChosen", inning.overBeingChosen);
        // After 150 in the first innings the plain target is 151. If runsToWin is 151 nothing is
        // written; if rain has made it 121, that number is. Super overs are excluded because their
        // target was handled above.
        if (!inning.isSuperOver && target != null && plainTarget != null && target != plainTarget) json.Set("target", target);
        return json;
    }

    /// <summary>
    /// Finds the object itself, not an equal one. The third over gives 2; both null and an object
    /// the list does not hold give -1.
    /// </summary>
    private static int Position<T>(List<T> list, T? item) where T : class =>
        item == null ? -1 : list.FindIndex(other => ReferenceEquals(other, item));

    /// <summary>
    /// The batters must be those of the same innings, or the positions would point at other people.
    /// </summary>
    private static JObj? BattingStateToJson(StaticInningState? state, List<Batter> batters) => state == null ? null : new JObj(4)
        .Set("onStrike", Position(batters, state.onStrike))
        .Set("offStrike", Position(batters, state.offStrike))
        .Set("onStrikeField", FieldOrNull(state.onStrikeField))
        .Set("offStrikeField", FieldOrNull(state.offStrikeField));

    private static JObj? FieldOrNull(FieldSetup? field) => field == null ? null : JsonPlayerSerializer.FieldSetupToJson(field);

    /// <summary>
    /// The short key "p" holds the player's registry number; the innings refers to this batter by
    /// his place in the list instead.
    /// </summary>
    private JObj BatterToJson(Batter batter) => new JObj(7)
        .Set("p", PlayerId(batter.batsman))
        .Set("runs", batter.runsScored)
        .Set("balls", batter.ballsFaced)
        .Set("fours", batter.fours)
        .Set("sixes", batter.sixes)
        .Set("status", BattingStatusToVelk(batter.status))
        .Set("wicket", WicketToJson(batter.wicketTaken));

    /// <summary>An over that the innings does not hold is left out: no reader could find it again.</summary>
    private JObj BowlerToJson(Bowler bowler, List<Over> overs) => new JObj(2)
        .Set("p", PlayerId(bowler.player))
        .Set("overs", JArr.Map(bowler.overs.Select(over => Position(overs, over)).Where(position => position >= 0), position => position));

    private JObj OverToJson(Over over) => new JObj(2)
        .Set("n", over.overNumber)
        .Set("balls", JArr.Map(over.balls, BallToJson));

    private JObj BallToJson(Ball ball)
    {
        // Tested first because the shared objects have no place for a wicket; each such ball needs
        // an object of its own.
        if (ball.wicket != null) return new JObj(2).Set("r", ball.runsScored).Set("w", WicketToJson(ball.wicket));
        if (ball.extrasRuns is { } extras) return extraBalls[(int)extras];
        // Runs from 0 to 6 share an object; 7 or a negative number gets a new one. Never call Set
        // on what this method returns, as the change would appear in every ball sharing it.
        return ball.runsScored is >= 0 and < 7 ? plainBalls[ball.runsScored] : new JObj(1).Set("r", ball.runsScored);
    }

    /// <summary>
    /// The batsman is required, while the bowler and the other player may be missing, as the bowler
    /// can be in a run out.
    /// </summary>
    private JObj? WicketToJson(Wicket? wicket) => wicket == null ? null : new JObj(4)
        .Set("reason", WicketReasonToVelk(wicket.reason))
        .Set("batsman", PlayerId(wicket.batsman))
        .Set("bowler", PlayerOrNull(wicket.bowlerInvolved))
        .Set("other", PlayerOrNull(wicket.otherPlayerInvolved));

    /// <summary>
    /// Partners are stored as positions in the innings' batters, not as player numbers, so they can
    /// be tied back to the same Batter objects.
    /// </summary>
    private static JObj? PartnershipsManagerToJson(PartnershipsManager? manager, List<Batter> batters) => manager == null ? null : new JObj(4)
        .Set("partnerships", JArr.Map(manager.partnerships, partnership => new JObj(4)
            .Set("bat1", Position(batters, partnership.bat1))
            .Set("bat2", Position(batters, partnership.bat2))
            .Set("runs", partnership.runs)
            .Set("balls", partnership.balls)))
        .Set("overIndex", manager.overIndex)
        .Set("ballsIndex", manager.ballsIndex)
        .Set("nextBatsmanIndex", manager.nextBatsmanIndex);

    /// <summary>
    /// AddCard calls this only when there is rain; all eight values are then written, zeros and
    /// false included.
    /// </summary>
    private static JObj RainToJson(RainStop rain) => new JObj(8)
        .Set("innings", rain.innings)
        .Set("balls", rain.balls)
        .Set("wickets", rain.wickets)
        .Set("oversBefore", rain.oversBefore)
        .Set("oversAfter", rain.oversAfter)
        .Set("noMorePlay", rain.noMorePlay)
        .Set("noResult", rain.noResult)
        .Set("par", rain.par);
}
