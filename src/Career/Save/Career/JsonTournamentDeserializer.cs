namespace Kestova.Career;

public sealed class JsonTournamentDeserializer(Team playerTeam)
{
    public TournamentManager TournamentManagerFromJson(Dictionary<string, object?> map)
    {
        var manager = new TournamentManager
        {
            dailyTournament = TournamentFromJson(J.Obj(J.Get(map, "dailyTournament"))),
            weekendTournament = TournamentFromJson(J.Obj(J.Get(map, "weekendTournament"))),
            t10Tournament = TournamentFromJson(J.Obj(J.Get(map, "t10Tournament"))),
            _weekendQualificationPoints = J.Int(J.Get(map, "_weekendQualificationPoints")),
            previousWeekendQualificationPoints = J.Int(J.Get(map, "previousWeekendQualificationPoints")),
        };
        return manager;
    }

    public static TournamentConfig ConfigForTag(string? tag) => tag switch
    {
        nameof(DailyTournamentConfig) => new DailyTournamentConfig(),
        nameof(T10TournamentConfig) => new T10TournamentConfig(),
        nameof(WeekendTournamentConfig) => new WeekendTournamentConfig(),
        _ => throw new ArgumentException($"Unknown tournament config tag: {tag}"),
    };

    private Tournament? TournamentFromJson(Dictionary<string, object?>? map) => map == null ? null
        : new Tournament(ConfigForTag(J.Str(J.Get(map, "config"))), J.Date(J.Get(map, "endTime"), J.Epoch))
        {
            rewardsClaimed = J.Bool(J.Get(map, "rewardsClaimed")),
            userHasEntered = J.Bool(J.Get(map, "userHasEntered")),
            rounds = J.Arr(J.Get(map, "rounds"))?.ConvertAll(item => RoundFromJson(J.Obj(item))),
        };

    private TournamentRound RoundFromJson(Dictionary<string, object?>? map)
    {
        // The constructor would make a new fixture, dated now.
        var round = JsonHydrate.Alloc<TournamentRound>();
        round.opponent = JsonPlayerDeserializer.TeamFromJson(J.Obj(J.Get(map, "opponent")));
        round.roundNumber = J.Int(J.Get(map, "roundNumber"));
        var reward = J.Obj(J.Get(map, "reward"));
        round.reward = new TournamentReward(J.Int(J.Get(reward, "qualificationPoints")), J.Int(J.Get(reward, "coins")), J.Int(J.Get(reward, "money")));
        var registry = new JsonSeasonDeserializer([playerTeam, round.opponent]);
        registry.RegisterRosterPlayers();
        round.calendarItem = registry.TournamentMatchDayFromJson(J.Obj(J.Get(map, "calendarItem")));
        if (J.Obj(J.Get(map, "scorecard")) is { } card) round.scorecard = registry.ScorecardForMatchDayFromJson(card, round.calendarItem);
        return round;
    }
}
