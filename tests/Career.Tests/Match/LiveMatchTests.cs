namespace Kestova.Career.Tests;

/// <summary>The user's match as the live page drives it.</summary>
public sealed class LiveMatchTests : IDisposable
{
    private readonly HeadlessCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_live_match_holds_together_and_ends_as_the_career_needs_it()
    {
        Game game = career.Game;
        var rivals = game.league.teams.FindAll(club => !club.isUserTeam());
        // Close matches need equal sides, whatever the seed: each rival is the club's own double.
        foreach (Team rival in rivals[..5])
        {
            rival.useDefaultTeamLineup = true;
            rival.players = career.Club.players.ConvertAll(player => new Player(PlayerProfile.getRandomProfile(Country.ENGLAND), player.age, player.role, player.batsmanType,
                player.bowlerType, new Skill(player.currentSkill.consistency, player.currentSkill.aggression, player.currentSkill.economy, player.currentSkill.incisiveness, []),
                    LeadershipAttribute.NONE));
        }
        var superOvers = new Dictionary<CloseFinish.Hand, int>();
        int reviewed = 0;
        for (int i = 0; i < 360; i++)
        {
            game.matchesSinceSuperOver = new[] { 0, 10, 30 }[i % 3];
            Team rival = rivals[i % 5], first = i / 3 % 2 == 0 ? career.Club : rival;
            game.bowlingLineup.autoSelect(career.Club.getStartingEleven(), 1);
            var match = new MatchController(new MatchDayCalendarItem(career.Club, rival, i, new DateTime(2026, 5, 2).AddDays(i), MatchType.PVP_EXHIBITION), first);
            reviewed += PlayLive(match, i);

            var card = match.scorecard;
            foreach (var inning in new[] { card.firstInning, card.secondInning }.Concat(card.superOvers)) WholeMatchTests.AssertAddsUp(inning);
            var hand = CloseFinish.HandFor(card, game);
            superOvers[hand] = superOvers.GetValueOrDefault(hand) + (card.superOvers.Count > 0 ? 1 : 0);
        }
        Assert.Equal(0, superOvers[CloseFinish.Hand.Rest]);
        Assert.InRange(superOvers[CloseFinish.Hand.SteerAndLevel], superOvers[CloseFinish.Hand.Steer] + 2, 80);
        Assert.True(reviewed > 100);
        Assert.Empty(career.Troubles);
    }

    private static int PlayLive(MatchController match, int number)
    {
        int reviewed = 0;
        match.startMatch();
        while (true)
        {
            switch (match.getMatchState())
            {
                case MatchState.END_MATCH:
                    return reviewed;
                case MatchState.SUPER_OVER_START:
                    match.startSuperOverWithSuggestions();
                    break;
                case MatchState.SUPER_OVER_BREAK:
                    match.advanceToSuperOverChase();
                    break;
                case MatchState.PLAYER_TEAM_START_BATTING or MatchState.PLAYER_TEAM_START_BOWLING:
                    match.advanceToSecondInnings();
                    break;
            }
            var ball = match.bowlOneBall();
            if (match.currentInning.battingTeam.isUserTeam() && ball.wicket is { reason: WicketReason.LBW } && match.canOfferReview())
            {
                match.offerReview(MatchController.PENDING_BATTING_REVIEW);
                match.resolvePendingReview((DrsAnswer.Result)(number % 3));
                reviewed++;
            }
            else if (RivalReview.ForLastBall(match) is { } review)
            {
                int left = match.rivalReviewsLeft;
                match.resolveRivalReview(review);
                Assert.Equal(review.result == DrsAnswer.Result.Lost ? left - 1 : left, match.rivalReviewsLeft);
                reviewed++;
            }
            match.postBallCleanup();
            if (match.isRainDue()) match.rainStops();
        }
    }
}
