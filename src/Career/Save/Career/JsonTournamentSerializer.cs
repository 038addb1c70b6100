namespace Kestova.Career;

/// <summary>Writes the short tournaments. Each round knows two clubs only: the user's and the opponent made for it.</summary>
public sealed class JsonTournamentSerializer(Team playerTeam)
{
    public JObj TournamentManagerToJson(TournamentManager manager) => new JObj()
        .Set("dailyTournament", TournamentToJson(manager.dailyTournament))
        .Set("weekendTournament", TournamentToJson(manager.weekendTournament))
        .Set("t10Tournament", TournamentToJson(manager.t10Tournament))
        .Set("_weekendQualificationPoints", manager._weekendQualificationPoints)
        .Set("previousWeekendQualificationPoints", manager.previousWeekendQualificationPoints);

    /// <summary>Rounds that are not drawn yet stay undrawn.</summary>
    private JObj? TournamentToJson(Tournament? tournament) => tournament == null ? null : new JObj()
        .Set("rewardsClaimed", tournament.rewardsClaimed)
        .Set("userHasEntered", tournament.userHasEntered)
        .Set("config", tournament.config.GetType().Name)
        .Set("endTime", JsonWriter.Iso(tournament.endTime))
        .Set("rounds", JArr.Map(tournament.rounds, RoundToJson));

    private JObj RoundToJson(TournamentRound round)
    {
        var registry = new JsonSeasonSerializer([playerTeam, round.opponent]);
        registry.RegisterRosterPlayers();
        JObj? card = round.scorecard == null ? null : registry.ScorecardForMatchDayToJsonIfHeld(round.scorecard);
        return new JObj()
            .Set("opponent", JsonPlayerSerializer.TeamToJson(round.opponent))
            .Set("roundNumber", round.roundNumber)
            .Set("reward", new JObj()
                .Set("qualificationPoints", round.reward.qualificationPoints)
                .Set("coins", round.reward.coins)
                .Set("money", round.reward.money))
            .Set("calendarItem", registry.TournamentMatchDayToJson(round.calendarItem, card == null ? null : round.scorecard))
            .Set("scorecard", card);
    }
}
