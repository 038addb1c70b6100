using Kestova.Engine;

namespace Kestova.Career.Tests;

/// <summary>A career that goes to disk comes back the same, whatever it is in the middle of.</summary>
public sealed class RoundTripTests : IDisposable
{
    private readonly HeadlessCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>Worked out anew after a load, or of no meaning beyond the running program.</summary>
    private static readonly HashSet<string> NotSaved =
    [
        "Training.isUnlocked", "Game.sitting", "DailyBonusManager.consumeInProgress",
        // Only careers of older versions had a use for them.
        "Game.editPlayerBought", "Game.newTaviRendoVersionUpgraded", "CoinManager._coins",
        // Until a home match begins its pitch is the one that the stadium prepares.
        "MatchDayCalendarItem.pitchConditions",
        "Player.clubHint", "YouthAcademyManager.lastMatchReport", "PartnershipsManager.reported",
        "MatchController.rainPlanWorkedOut", "MatchController.rainPlanCache", "MatchController.steerOversCache",
        "MatchController.lastBallHitTheBoard", "MatchController.rainBeforeStartToShow",
        "Inning.freeHitBoostedBatter", "Inning.freeHitBarMoved", "Inning.lastBallSavedByFreeHit",
    ];

    private static void AssertComesBackTheSame(Game game)
    {
        GameManager.OpenCareer(game);
        string text = JsonGameSerializer.ToJsonString(game);
        Assert.Equal(text, JsonGameSerializer.ToJsonString(game));
        Assert.Equal(text, JsonGameSerializer.ToJsonString(game));

        // Careers are also read on workers, next to an open one that plays on.
        GameManager.LeaveCareer();
        var chance = Chance.State;
        Game read = JsonGameDeserializer.FromJsonString(text);
        Assert.Equal(chance, Chance.State);
        Assert.False(SaveGameCheckpoint.yesPleaseSave);
        List<string> lost = ObjectGraph.Differences(game, read, NotSaved);
        Assert.True(lost.Count == 0, string.Join("\n", lost));

        GameManager.OpenCareer(read);
        Assert.Equal(text, JsonGameSerializer.ToJsonString(read));
        GameManager.OpenCareer(game);
    }

    [Fact]
    public void Over_the_seasons()
    {
        AssertComesBackTheSame(career.Game);
        for (int season = 0; season < 4; season++)
        {
            for (int match = 0; match < 3; match++) career.PlayNextMatch();
            AssertComesBackTheSame(career.Game);
            career.PlaySeason();
            // What is signed now starts with the next season.
            if (season == 0) Assert.True(career.Game.sponsoring.sign(SponsorSlotEnum.SLOT_1, career.Game.sponsoring.availablePrimarySponsors[0], career.Game));
            AssertComesBackTheSame(career.Game);
            career.ChangeSeason();
        }
        AssertComesBackTheSame(career.Game);
    }

    /// <summary>Twelve years: old seasons are scrubbed to their tables and then folded into totals.</summary>
    [Fact]
    public void Over_a_long_career()
    {
        for (int season = 0; season < 12; season++)
        {
            career.PlaySeason();
            career.ChangeSeason();
        }
        career.PlayNextMatch();
        AssertComesBackTheSame(career.Game);
    }

    /// <summary>What only a tap sets is untouched in the other careers here: it would come back the same without being saved.</summary>
    [Fact]
    public void With_another_value_in_every_field()
    {
        // What a second career holds, too, belongs to all of them.
        HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
        _ = ObjectGraph.Fields(JsonGameDeserializer.FromJsonString(JsonGameSerializer.ToJsonString(career.Game)), seen).Count();
        // Of a scrubbed player hardly anything is left, and nobody retired in the year 1.
        HashSet<string> changed = ["Player.scrubbed", "Player.retirementYear"];
        foreach (var (owner, field) in ObjectGraph.Fields(career.Game, seen).ToArray())
        {
            object? value = field.GetValue(owner);
            // By names others are found.
            if (value is string { Length: > 0 } || ObjectGraph.Another(value, field.FieldType) is not { } other) continue;
            if (changed.Add($"{field.DeclaringType!.Name}.{field.Name}")) field.SetValue(owner, other);
        }
        AssertComesBackTheSame(career.Game);
    }

    public static TheoryData<string> Competitions => ["league", "tournament", "legends"];

    [Theory, MemberData(nameof(Competitions))]
    public void In_the_middle_of_a_match(string competition)
    {
        Game game = career.Game;
        career.PlayNextMatch();
        game.bowlingLineup.isByHand = true;
        MatchDayCalendarItem fixture;
        switch (competition)
        {
            case "tournament":
                game.tournamentManager.dailyTournament = new Tournament(new DailyTournamentConfig(), new DateTime(2026, 5, 1, 0, 0, 0, DateTimeKind.Utc));
                fixture = game.tournamentManager.dailyTournament.getTournamentRounds()[0].calendarItem;
                break;
            case "legends":
                game.legendsGameManager.scheduleNextMatch(new DateTime(2026, 5, 1, 0, 0, 0, DateTimeKind.Utc));
                fixture = game.legendsGameManager.currentMatch!.calendarItem;
                break;
            default: fixture = game.getUserNextFixture()!; break;
        }
        var match = new MatchController(fixture, fixture.homeTeam);
        match.startMatch();
        match.currentInning.completeBowlingLineupForSimulation();
        for (int ball = 1; match.getMatchState() != MatchState.END_MATCH; ball++)
        {
            match.bowlOneBall();
            if (ball % 41 == 0) AssertComesBackTheSame(game);
            match.postBallCleanup();
            if (ball % 53 == 0) AssertComesBackTheSame(game);
            if (match.getMatchState() is not (MatchState.PLAYER_TEAM_START_BATTING or MatchState.PLAYER_TEAM_START_BOWLING)) continue;
            AssertComesBackTheSame(game);
            match.advanceToSecondInnings();
            match.currentInning.completeBowlingLineupForSimulation();
            AssertComesBackTheSame(game);
        }
        match.endMatch();
        // A finished exhibition is of no more use; a league match stays for the pages that follow it.
        if (competition != "league") game.currentUserMatchController = null;
        AssertComesBackTheSame(game);
    }

    [Fact]
    public void In_the_middle_of_a_super_over()
    {
        var match = new MatchController(career.Game.getUserNextFixture()!, career.Game.playerTeam);
        match.startMatch();
        match.currentInning.closedByRain = true;
        match.advanceToSecondInnings();
        match.currentInning.closedByRain = true;
        match.startSuperOverWithSuggestions();
        for (int ball = 0; match.getMatchState() is not MatchState.END_MATCH and not MatchState.SUPER_OVER_START; ball++)
        {
            if (match.getMatchState() == MatchState.SUPER_OVER_BREAK) match.advanceToSuperOverChase();
            match.bowlOneBall();
            match.currentInning.lastBallWords = match.currentInning.isEndOfInning() ? null : $"Ball {ball}, as it was told.";
            match.postBallCleanup();
            AssertComesBackTheSame(career.Game);
        }
    }
}
