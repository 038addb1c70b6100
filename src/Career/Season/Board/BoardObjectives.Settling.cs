/*
 * Moves the season's objectives from OPEN to MET or MISSED. A finished match enters through
 * OnUserMatchEnd, which adds it to the running counts, settles what that match proves and then
 * calls Refresh. Refresh reads the table, cup, calendar and stadium, and with finishing set it
 * closes whatever is still open. Both walk the shared current list, skip settled objectives and
 * write results through Settle, so a result stands once it is given.
 */
namespace Kestova.Career;

/// <summary>How objectives are counted and settled as the season goes on.</summary>
public partial class BoardObjectives
{
    /// <summary>
    /// Kinds whose progress grows only in OnUserMatchEnd and which are met there on reaching the
    /// target. LeagueWins has progress too but is left out, because Refresh recounts it from the
    /// season.
    /// </summary>
    public static bool IsCount(string kind) =>
        kind is BoardRules.FirstCrowd or BoardRules.Crowd or BoardRules.HomeWins or BoardRules.HomeSixes or BoardRules.Streak;

    public void OnUserMatchEnd(Game game, Scorecard? scorecard)
    {
        if (scorecard?.matchDayItem is not { } fixture || !IsFor(game.currentSeason)) return;
        if (!fixture.matchType.isLeagueMatch() && !fixture.matchType.isKnockoutCupMatch()) return;

        Team user = game.playerTeam;
        bool won = scorecard.didUserTeamWin(), home = fixture.homeTeam == user;
        Team opponent = home ? fixture.awayTeam : fixture.homeTeam;
        foreach (BoardObjective objective in current)
        {
            if (objective.result != OPEN) continue;
            switch (objective.kind)
            {
                case BoardRules.FirstCrowd or BoardRules.Crowd when home:
                    objective.progress += game.stadium.CrowdFor(fixture);
                    break;
                case BoardRules.HomeWins when home && won:
                    objective.progress++;
                    break;
                case BoardRules.HomeSixes when home:
                    objective.progress += SixesFor(scorecard, user);
                    break;
                case BoardRules.Streak:
                    // Keeps the best run, so a later defeat cannot take it back: after a run of 3
                    // and then one of 1, progress stays 3.
                    objective.progress = Math.Max(objective.progress, RunThisSeason(game));
                    break;
                case BoardRules.BeatTop when won && opponent.name == objective.team:
                    Settle(objective, true, $"Beat {objective.team} {MarginOf(scorecard)}");
                    break;
            }
            // Checked after the switch so that this match counts. Progress may pass the target: 18
            // sixes plus 5 meets a target of 20, and the line says 23.
            if (objective.result == OPEN && IsCount(objective.kind) && objective.progress >= objective.target)
                Settle(objective, true, MetLine(objective, fixture));
        }
        // Has to come last. After the final match, or the last meeting with the club to beat,
        // Refresh marks open objectives as missed, so a win or a full count must be settled before
        // it.
        Refresh(game, finishing: false);
    }

    /// <summary>Settles what the season has decided.</summary>
    /// <param name="finishing">The season is being left: whatever is still open is decided now.</param>
    public void Refresh(Game game, bool finishing)
    {
        if (game.currentSeason is not { } season || !IsFor(season)) return;
        PlayOffTitle(season);
        Reprice(season);
        Team user = game.playerTeam;
        bool over = finishing || game.isSeasonComplete();
        // With numGames 14, nextGame 13 leaves one league match to play and 14 leaves none, even
        // if play-offs follow. Leaving the season ends the league at once.
        bool leagueGoesOn = !over && season.nextGame < season.numGames;
        foreach (BoardObjective objective in current)
        {
            if (objective.result != OPEN) continue;
            int target = objective.target;
            switch (objective.kind)
            {
                case BoardRules.CupRound:
                    SettleCup(game, objective, over);
                    break;
                case BoardRules.BeatTop:
                    // Any one of three routes keeps the objective open: a league meeting left, a
                    // cup tie or a play-off. A win is settled in OnUserMatchEnd, so here it can
                    // only fail.
                    bool mayMeet = MeetingsLeft(season, user, objective.team) > 0 || CupTieAgainst(game, objective.team)
                        || PlayOffCouldBring(season, user, objective.team);
                    if (over || !mayMeet) Settle(objective, false, $"No win against {objective.team}");
                    break;
                case BoardRules.LeagueWins:
                    // Read afresh from the season instead of added up, so repeated calls cannot
                    // count a win twice. Success can come early; failure waits until the league is
                    // done.
                    objective.progress = season.getGamesWonFor(user);
                    if (objective.progress >= target)
                        Settle(objective, true, "Won " + NumberWords.Count(objective.progress, "league match", "league matches"));
                    else if (!leagueGoesOn) Settle(objective, false, $"{objective.progress} of {target} wins");
                    break;
                case BoardRules.LeaguePlace or BoardRules.ClPlace:
                    if (leagueGoesOn) break;
                    int place = season.getUserTeamLeaguePosition();
                    string finished = "Finished " + BoardRules.Ordinal(place);
                    Settle(objective, place <= target, place <= target ? finished : $"{finished} of {season.teams.Count}");
                    break;
                case BoardRules.StadiumLevel:
                    if (game.stadium.level >= target) Settle(objective, true, $"Level {target} built");
                    else if (over) Settle(objective, false, $"Still level {game.stadium.level}");
                    break;
                case BoardRules.ClFinal:
                    SettleClFinal(season, user, objective, over);
                    break;
                default:
                    if (over) Settle(objective, false, MissedCountLine(objective));
                    break;
            }
        }
    }

    /// <summary>
    /// Does not look at the old result, so callers must pass only open objectives. MET is what
    /// makes the reward claimable.
    /// </summary>
    private static void Settle(BoardObjective objective, bool met, string line)
    {
        objective.result = met ? MET : MISSED;
        objective.doneLine = line;
    }

    /// <summary>
    /// Target is the index of the round to reach, counted from 0, so the tie that leads there is in
    /// round target - 1. For target 2, a win in round 1 is enough, even before the club stands in
    /// round 2. Both ways of meeting it are tried before the knocked-out check, since a club beaten
    /// in round 3 has still reached round 2.
    /// </summary>
    private static void SettleCup(Game game, BoardObjective objective, bool over)
    {
        if (game.knockoutCupManager.current is not { } cup)
        {
            if (over) Settle(objective, false, "");
            return;
        }
        if (cup.isUserOutInGroup)
        {
            Settle(objective, false, "Out in the group stage");
            return;
        }
        int target = objective.target, last = cup.userLastRound;
        KnockoutCupTie? way = cup.userTie(target - 1);
        if (way is { isPlayed: true } && (last >= target || way.winner!.isUserTeam()))
            Settle(objective, true, $"Beat {way.opponentOf(game.playerTeam).name} "
                + (way.decidedBySuperOver ? "in a super over" : KnockoutCupWords.By(way.marginRuns, way.marginWickets)));
        else if (last >= target)
            Settle(objective, true, "Reached " + KnockoutCupRules.RoundInWords(target, cup.roundCount));
        else if (cup.isUserOut)
            Settle(objective, false, $"Out in {KnockoutCupRules.RoundInWords(last, cup.roundCount)} to {cup.userTie(last)!.opponentOf(game.playerTeam).name}");
        else if (over)
            Settle(objective, false, "");
    }

    /// <summary>Only for a champions league played as one table: two semi-finals, then the final.</summary>
    private static void SettleClFinal(Season season, Team user, BoardObjective objective, bool over)
    {
        // The final stands after numGames league matches and two semi-finals: with 14 matches that
        // is index 16. As long as the calendar is shorter, ElementAtOrDefault gives null and the
        // checks below decide.
        if (season.calendar!.ElementAtOrDefault(season.numGames + 2) is { } final && final.isUserTeamGame())
        {
            Settle(objective, true, "Through to the final");
            return;
        }
        Scorecard? semi = season.scorecards.Find(card => card.matchDayItem.matchNumber >= season.numGames && card.isTeamPlaying(user));
        if (semi != null && season.resolveKnockoutMatchWinner(semi) != user)
        {
            Settle(objective, false, "Out in the semi-finals");
            return;
        }
        int place = season.getUserTeamLeaguePosition();
        // Only four go through, so 5th or lower fails as soon as the league matches end, while 4th
        // stays open for the semi-final.
        if (season.nextGame >= season.numGames && place > 4)
            Settle(objective, false, $"Finished {BoardRules.Ordinal(place)}, out of the top four");
        else if (over) Settle(objective, false, "");
    }

    private static string MetLine(BoardObjective objective, MatchDayCalendarItem fixture) => objective.kind switch
    {
        BoardRules.FirstCrowd => $"{BoardRules.Thousands(objective.progress)} came to see {fixture.awayTeam.name}",
        BoardRules.Crowd => $"{BoardRules.Thousands(objective.progress)} through the gates",
        BoardRules.HomeWins => NumberWords.Capital(NumberWords.Count(objective.progress, "home win", "home wins")),
        BoardRules.HomeSixes => $"{objective.progress} sixes at home",
        _ => $"Won {NumberWords.Of(objective.target)} in a row",
    };

    private static string MissedCountLine(BoardObjective objective) => objective.kind switch
    {
        BoardRules.FirstCrowd or BoardRules.Crowd => $"{BoardRules.Thousands(objective.progress)} of {BoardRules.Thousands(objective.target)}",
        BoardRules.HomeWins => $"{objective.progress} of {objective.target} home wins",
        BoardRules.HomeSixes => $"{objective.progress} of {objective.target} sixes at home",
        BoardRules.Streak => $"Best run: {objective.progress} of {objective.target}",
        _ => "",
    };

    private static string MarginOf(Scorecard scorecard)
    {
        if (scorecard.wasDecidedBySuperOver()) return "in a super over";
        if (scorecard.firstInning == null || scorecard.secondInning == null) return "";
        Scorecard.Margin margin = scorecard.getMargin();
        // By takes runs and wickets, and the one that does not apply is 0. Wickets are raised to
        // at least 1, so a chase never passes 0 for both.
        string by = margin.byRuns ? KnockoutCupWords.By(margin.value, 0) : KnockoutCupWords.By(0, Math.Max(1, margin.value));
        return margin.dls ? by + " on DLS" : by;
    }

    /// <summary>
    /// The team must have played in this match: any side but the one batting first is given the
    /// second innings. A missing innings counts as 0.
    /// </summary>
    private static int SixesFor(Scorecard card, Team team)
    {
        Inning? innings = card.teamBattingFirst == team ? card.firstInning : card.secondInning;
        return innings?.battingEleven.batters.Sum(batter => batter.sixes) ?? 0;
    }

    /// <summary>The winning run as far as it belongs to this season's matches.</summary>
    public static int RunThisSeason(Game game)
    {
        if (game.currentSeason is not { } season || game.playerTeam == null) return 0;
        int played = season.scorecards.Count(card => card.isTeamPlaying(game.playerTeam));
        if (game.knockoutCupManager.cupOf(season) is { } cup)
            played += Enumerable.Range(0, cup.roundCount).Count(round => cup.userTie(round) is { isPlayed: true });
        // The streak may have begun before this season, so it is capped by the matches played in
        // it: a streak of 7 after 3 league matches and 1 cup tie counts as 4. A match just ended
        // counts in full only when both the streak and its scorecard or tie are already recorded.
        return Math.Min(game.currentWinningStreak, played);
    }
}
