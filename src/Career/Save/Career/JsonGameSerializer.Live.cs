/*
 * Writes the match in progress and the legends match in the form that JsonGameDeserializer reads
 * back. MatchControllerToJson first looks for the scorecard in the seasons and saves two indices
 * if it is there; otherwise Embed writes the card and the context for its kind of match. The kind
 * names, context keys and inning tags are a contract with LiveScorecard and CurrentInning, so both
 * sides must change together. A null result means that no match in progress is saved.
 */
namespace Kestova.Career;

/// <summary>The match in progress and the legends match.</summary>
public static partial class JsonGameSerializer
{
    /// <summary>A match filed in a season is referred to; any other one is written here, with what finds its fixture again.</summary>
    public static JObj? MatchControllerToJson(Game game, JsonSeasonSerializer registry)
    {
        if (game.currentUserMatchController is not { scorecard: { } card } match || game.seasonManager?.seasons == null) return null;
        // FindIndex gives -1 when no season holds the card, and the card's index then becomes -1
        // as well. These are the values that send the loader to the embedded copy.
        int season = game.seasonManager.seasons.FindIndex(s => s.scorecards != null && ReferenceIndexOf(s.scorecards, card) >= 0);
        int index = season < 0 ? -1 : ReferenceIndexOf(game.seasonManager.seasons[season].scorecards, card);
        JObj? embedded = null, context = null;
        // Embed runs only for an unfiled card. If it refuses, the whole controller is left out,
        // since a match whose fixture can't be named couldn't be resumed.
        if (season < 0 && !Embed(game, registry, match, out embedded, out context)) return null;
        return new JObj(10)
            .Set("seasonIndex", season)
            .Set("scorecardIndex", index)
            .Set("currentInning", InningTag(card, match.currentInning))
            .Set("reviewsLeft", match.reviewsLeft)
            .Set("pendingReview", match.pendingReview)
            .Set("rivalReviewsLeft", match.rivalReviewsLeft)
            .Set("interstitialAdShown", match.interstitialAdShown)
            .Set("midMatchScorecard", embedded)
            .Set("midMatchContext", context)
            .Set("boardHits", match.boardHits);
    }

    /// <summary>
    /// Whenever this returns false, both out values are still null, because each refusal comes
    /// before anything is assigned to them.
    /// </summary>
    private static bool Embed(Game game, JsonSeasonSerializer registry, MatchController match, out JObj? embedded, out JObj? context)
    {
        embedded = context = null;
        Scorecard card = match.scorecard;
        MatchDayCalendarItem? fixture = match.calendarItem ?? card.matchDayItem;
        // The controller's fixture is preferred over the card's. A card without a first inning, or
        // without a fixture of known type, isn't saved.
        if (card.firstInning == null || fixture?.matchType is not { } type) return false;
        if (type.isLeagueMatch())
        {
            if (game.currentSeason == null) return false;
            // The context stays null on purpose: the loader takes a card without one for a league
            // match of the current season.
            embedded = registry.ScorecardToJson(card, game.currentSeason);
            return true;
        }
        if (type.isKnockoutCupMatch())
        {
            // Round and tie are positions, which the loader uses to find the same fixture in the
            // restored cup.
            if (game.knockoutCupManager?.current is not { } cup || !cup.locate(fixture, out int round, out int tie)) return false;
            context = new JObj(3).Set("kind", "cup").Set("round", round).Set("tie", tie);
            embedded = registry.ScorecardForMatchDayToJson(card);
            return true;
        }
        Team club = game.league.playerTeam;
        Team? opponent = fixture.opponentOf(club);
        // League and cup matches have returned by now, so only the remaining kinds are dropped
        // once ended or when the club isn't playing in the fixture.
        if (card.SCORECARD_STATE == Scorecard.State.MATCH_ENDED || opponent == null) return false;
        JsonSeasonSerializer two = TwoClubs(club, opponent);
        // Tournament and legends matches only need to be pointed at, as the loader finds opponent
        // and fixture in their managers. The fixture's matchNumber is compared with roundNumber
        // there, so the two must agree. A PVP match has no such home and carries both in its
        // context.
        if (type.isTournamentMatch())
            context = new JObj(3).Set("kind", "tournament").Set("matchType", type.type).Set("roundNumber", fixture.matchNumber);
        else if (type.isLegendsMatch())
            context = new JObj(1).Set("kind", "legends");
        else if (type.isPVPExhibitionMatch())
            context = new JObj(3).Set("kind", "pvp")
                .Set("opponentTeam", JsonPlayerSerializer.TeamToJson(opponent))
                .Set("matchDay", two.TournamentMatchDayToJson(fixture, card));
        else return false;
        embedded = two.ScorecardForMatchDayToJson(card);
        return true;
    }

    private static string? InningTag(Scorecard card, Inning? current)
    {
        if (current == null) return null;
        if (current == card.firstInning) return "first";
        if (current == card.secondInning) return "second";
        // A current inning that isn't on the card gives no tag, and the match is then restored
        // without one. The second super over is written as "superOver:1", independent of the
        // device's culture.
        int superOver = ReferenceIndexOf(card.superOverInnings ?? [], current);
        return superOver < 0 ? null : FormattableString.Invariant($"superOver:{superOver}");
    }

    private static JsonSeasonSerializer TwoClubs(Team club, Team opponent)
    {
        var registry = new JsonSeasonSerializer([club, opponent]);
        registry.RegisterRosterPlayers();
        return registry;
    }

    public static JObj LegendsManagerToJson(MatchCenterLegendsGameManager manager, Team club) => new JObj(2)
        .Set("indexOfNextLegendsMatch", manager.indexOfNextLegendsMatch)
        .Set("currentMatch", manager.currentMatch == null ? null : LegendsMatchToJson(manager.currentMatch, manager.indexOfNextLegendsMatch, club));

    private static JObj LegendsMatchToJson(MatchCenterLegendsMatch match, int next, Team club)
    {
        JsonSeasonSerializer? registry = match.opponentTeam == null ? null : TwoClubs(club, match.opponentTeam);
        JObj? card = match.scorecard == null ? null : registry?.ScorecardForMatchDayToJsonIfHeld(match.scorecard);
        // Counts as played if there is a scorecard and, where an opponent team exists, the
        // registry could also write it. The winner is asked for only in that case, so a missing
        // card is never touched.
        bool played = match.scorecard != null && (registry == null || card != null);
        int sides = MatchCenterLegendsGameManager.getEligibleLegendsTeams().Count;
        // The double remainder keeps opponentIndex in range for negative values, since the
        // remainder in C# keeps the sign: with 4 sides, -1 gives (-1 + 4) % 4 = 3, and 5 gives 1.
        // The list of sides must not be empty.
        var json = new JObj(10)
            .Set("endTime", JsonWriter.Iso(match.endTime))
            .Set("opponentIndex", (next % sides + sides) % sides)
            .Set("played", played)
            .Set("userWon", played && match.scorecard!.didUserTeamWin())
            .Set("rewardsClaimed", match.rewardsClaimed)
            .Set("startTime", JsonWriter.Iso(match.startTime))
            .Set("opponentType", match.opponent?.GetType().Name);
        if (registry == null) return json;
        // The fixture is given the scorecard only if the card itself was written, so that it
        // doesn't refer to one the document lacks.
        return json
            .Set("opponentTeam", JsonPlayerSerializer.TeamToJson(match.opponentTeam!))
            .Set("calendarItem", match.calendarItem == null ? null : registry.TournamentMatchDayToJson(match.calendarItem, card == null ? null : match.scorecard))
            .Set("scorecard", card);
    }
}
