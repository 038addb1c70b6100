/*
 * Follows the cap of the season's leading run scorer through two matches. The first is filed and
 * gives the opener 120 runs. During the second, LeadersCaps compares live scores with those filed
 * totals, and a change shows only after Land. The page object passed to Begin is the owner that
 * End checks.
 */
using Xunit;

namespace Kestova.Career.Tests;

public class LeadersCapsTests
{
    [Fact]
    public void A_cap_changes_heads_only_when_its_wearer_is_passed()
    {
        using HeadlessCareer career = new();
        Game game = career.Game;
        Begin(game, out Scorecard first);
        object page = new();
        LeadersCaps.Begin(page, game, first, counts: true);
        Batter opener = first.firstInning.battingEleven[0], second = first.firstInning.battingEleven[1];
        opener.runsScored = 120;
        // No card has been filed yet, so 120 runs here take no cap from anyone.
        Assert.Empty(LeadersCaps.Current!.After());
        LeadersCaps.End(page);
        first.startSecondInnings(121);
        first.endMatch();
        career.Season.scorecards.Add(first);
        Assert.Equal(LeaderCap.Runs, LeadersCaps.On(game, opener.batsman));

        MatchController match = Begin(game, out Scorecard card);
        LeadersCaps.Begin(page, game, card, counts: true);
        LeadersCaps.Live live = LeadersCaps.Current!;
        // Each card has its own Batter objects, so the rival is found by the player behind them.
        Batter rival = card.firstInning.battingEleven.batters.Find(batter => batter.batsman == second.batsman)
            ?? throw new InvalidOperationException("The same side bats first in both matches of this test.");
        // 120 only draws level with the opener, which moves nothing. One more run passes him.
        rival.runsScored = 120;
        Assert.Empty(live.After());
        rival.runsScored = 121;
        Assert.Equal([new LeadersCaps.Take(rival.batsman, LeaderCap.Runs, level: false)], live.After());

        // What is shown runs a ball behind what is known.
        Assert.Equal(LeaderCap.None, LeadersCaps.On(game, rival.batsman));
        Assert.True(live.Pending);
        live.Land();
        Assert.Equal(LeaderCap.Runs, LeadersCaps.On(game, rival.batsman));

        // Leaving the page takes no cap off; another page cannot end it; the end of the match does.
        LeadersCaps.End(new object());
        Assert.Same(live, LeadersCaps.Current);
        LeadersCaps.End(page);
        Assert.Equal(121, LeadersCaps.Total(game, rival.batsman, LeaderCap.Runs));
        card.startSecondInnings(122);
        card.endMatch();
        // Unlike the first card, this one is never added to the season's scorecards. Once its
        // match ends, the filed 120 leads again.
        Assert.Equal(LeaderCap.Runs, LeadersCaps.On(game, opener.batsman));
    }

    private static MatchController Begin(Game game, out Scorecard card)
    {
        MatchDayCalendarItem fixture = game.currentSeason.getPlayerNextGame()!;
        MatchController match = new(fixture, game.playerTeam);
        card = match.scorecard;
        card.startFirstInnings();
        return match;
    }
}
