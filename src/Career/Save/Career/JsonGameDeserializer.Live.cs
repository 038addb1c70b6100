/*
 * Restores what a career holds of single matches: the user's match in progress and the legends
 * match. RestoreCurrentUserMatchController asks LiveScorecard for the scorecard, which comes from
 * the loaded seasons by index or else from the embedded copy, read against a fixture that the
 * saved context leads to. That search looks into the game's seasons, tournaments, legends match
 * and cup, so these must already be on the game. Matches against an opponent outside the shared
 * registry get a two-club registry from LiveMatchDeserializer.
 */
using System.Globalization;

namespace Kestova.Career;

public static partial class JsonGameDeserializer
{
    /// <summary>Leaves the career without a live match when its fixture can't be found again.</summary>
    private static void RestoreCurrentUserMatchController(Game game, JsonSeasonDeserializer registry, Dictionary<string, object?>? map)
    {
        if (map == null || LiveScorecard(game, registry, map) is not { } card) return;
        var match = JsonHydrate.Alloc<MatchController>();
        match.scorecard = card;
        match.calendarItem = card.matchDayItem;
        // The tag is looked up in the restored card, so match and card share one inning object. An
        // absent or unknown tag leaves null here, whatever the operator suggests.
        match.currentInning = CurrentInning(card, J.Str(J.Get(map, "currentInning")))!;
        match.reviewsLeft = J.Int(J.Get(map, "reviewsLeft"), 1);
        match.pendingReview = J.Int(J.Get(map, "pendingReview"));
        match.rivalReviewsLeft = J.Int(J.Get(map, "rivalReviewsLeft"), 1);
        match.interstitialAdShown = J.Bool(J.Get(map, "interstitialAdShown"));
        match.boardHits = J.Int(J.Get(map, "boardHits"));
        game.currentUserMatchController = match;
    }

    private static Scorecard? LiveScorecard(Game game, JsonSeasonDeserializer registry, Dictionary<string, object?> map)
    {
        // Both indices fall back to -1, which At turns into null, so an unfiled match drops
        // through to the embedded copy. With seasonIndex 2 and scorecardIndex 5 the result is the
        // object in the season's own list, and play goes on in that one.
        if (At(game.seasonManager?.seasons, J.Int(J.Get(map, "seasonIndex"), -1)) is { } season
            && At(season.scorecards, J.Int(J.Get(map, "scorecardIndex"), -1)) is { } filed) return filed;
        if (J.Obj(J.Get(map, "midMatchScorecard")) is not { } saved) return null;
        // The serializer leaves the context out for league matches alone, so a card without one is
        // read against the current season.
        if (J.Obj(J.Get(map, "midMatchContext")) is not { } context)
            return game.currentSeason == null ? null : registry.ScorecardFromJson(saved, game.currentSeason);

        Team club = game.league.playerTeam;
        switch (J.Str(J.Get(context, "kind")))
        {
            case "tournament":
                var round = FindTournamentRound(game.tournamentManager, J.Str(J.Get(context, "matchType")), J.Int(J.Get(context, "roundNumber"), -1));
                // Both opponent and fixture must be there: the registry needs the two clubs, and
                // the card is tied to the fixture object the round already holds.
                return round is { opponent: { } rival, calendarItem: { } fixture }
                    ? LiveMatchDeserializer(club, rival).ScorecardForMatchDayFromJson(saved, fixture)
                    : null;
            case "legends":
                return game.legendsGameManager?.currentMatch is { opponentTeam: { } legends, calendarItem: { } exhibition }
                    ? LiveMatchDeserializer(club, legends).ScorecardForMatchDayFromJson(saved, exhibition)
                    : null;
            case "cup":
                var rounds = game.knockoutCupManager?.current?.rounds;
                // The nested At calls turn a missing cup, round or tie into null, and a tie
                // without a fixture also ends the search.
                if (At(At(rounds, J.Int(J.Get(context, "round"), -1))?.ties, J.Int(J.Get(context, "tie"), -1)) is not { fixture: { } tieFixture } tie) return null;
                // A card the tie already has wins over the saved copy, so that tie and match don't
                // end up with two.
                return tie.scorecard ?? registry.ScorecardForMatchDayFromJson(saved, tieFixture);
            case "pvp":
                if (J.Obj(J.Get(context, "opponentTeam")) is not { } team || J.Obj(J.Get(context, "matchDay")) is not { } matchDay) return null;
                // This opponent is rebuilt from the context itself. One registry has to read both
                // the fixture and the card, so that they refer to the same teams and players.
                var two = LiveMatchDeserializer(club, JsonPlayerDeserializer.TeamFromJson(team));
                return two.ScorecardForMatchDayFromJson(saved, two.TournamentMatchDayFromJson(matchDay));
            default: return null;
        }
    }

    private static TournamentRound? FindTournamentRound(TournamentManager? manager, string? matchType, int number)
    {
        Tournament? tournament =
            matchType == MatchType.DAILY_TOURNAMENT.type ? manager?.dailyTournament
            : matchType == MatchType.WEEKEND_TOURNAMENT.type ? manager?.weekendTournament
            : matchType == MatchType.T10_TOURNAMENT.type ? manager?.t10Tournament
            : null;
        return tournament?.rounds?.Find(round => round.roundNumber == number);
    }

    private static Inning? CurrentInning(Scorecard card, string? tag)
    {
        const string superOver = "superOver:";
        // "superOver:1" gives the second super over. NumberStyles.None refuses signs and spaces,
        // so "superOver:-1" gives null, and At does the same for an index past the end.
        return tag switch
        {
            "first" => card.firstInning,
            "second" => card.secondInning,
            _ when tag?.StartsWith(superOver, StringComparison.Ordinal) == true
                && int.TryParse(tag.AsSpan(superOver.Length), NumberStyles.None, CultureInfo.InvariantCulture, out int index)
                => At(card.superOverInnings, index),
            _ => null,
        };
    }

    private static MatchCenterLegendsGameManager LegendsManagerFromJson(Dictionary<string, object?> map, Team club)
    {
        var manager = new MatchCenterLegendsGameManager { indexOfNextLegendsMatch = J.Int(J.Get(map, "indexOfNextLegendsMatch"), -1) };
        var saved = J.Obj(J.Get(map, "currentMatch"));
        string? type = J.Str(J.Get(saved, "opponentType"));
        // The side is found by its class name, so renaming a legends class cuts off the matches
        // saved under the old name.
        LegendaryTeam? side = MatchCenterLegendsGameManager.getEligibleLegendsTeams().Find(team => team.GetType().Name == type);
        // Without a known side or a saved opponent team, only the index of the next match is
        // restored.
        if (side == null || J.Obj(J.Get(saved, "opponentTeam")) is not { } team) return manager;

        Team opponent = JsonPlayerDeserializer.TeamFromJson(team);
        JsonSeasonDeserializer registry = LiveMatchDeserializer(club, opponent);
        var match = JsonHydrate.Alloc<MatchCenterLegendsMatch>();
        match.startTime = J.Date(J.Get(saved, "startTime"), J.Epoch);
        match.endTime = J.Date(J.Get(saved, "endTime"), J.Epoch);
        match.opponent = side;
        match.opponentTeam = opponent;
        match.rewardsClaimed = J.Bool(J.Get(saved, "rewardsClaimed"));
        if (J.Obj(J.Get(saved, "calendarItem")) is { } fixture)
        {
            match.calendarItem = registry.TournamentMatchDayFromJson(fixture);
            // The card is read only together with its fixture, which it is attached to.
            if (J.Obj(J.Get(saved, "scorecard")) is { } card) match.scorecard = registry.ScorecardForMatchDayFromJson(card, match.calendarItem);
        }
        manager.currentMatch = match;
        return manager;
    }

    private static JsonSeasonDeserializer LiveMatchDeserializer(Team club, Team opponent)
    {
        var registry = new JsonSeasonDeserializer([club, opponent]);
        registry.RegisterRosterPlayers();
        return registry;
    }

    private static T? At<T>(List<T>? list, int index) where T : class => list != null && index >= 0 && index < list.Count ? list[index] : null;
}
