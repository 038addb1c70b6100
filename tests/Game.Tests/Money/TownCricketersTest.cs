using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A club of eleven without cash, coins, bank or network, and not all of them can play.</summary>
public sealed class TownCricketersTest : PageTest
{
    public TownCricketersTest()
    {
        career.loanManager.Borrow(1, 0);
        (career.bank.balance, career.coinManager.coins) = (0, 0);
    }

    private static void EndContract(Player player) => player.currentContract = PlayerContract.ForSeasons(career.currentYear - 1, 1, 0);

    private static readonly Dictionary<string, Action<List<Player>>> troubles = new()
    {
        ["the keeper is hurt"] = squad => squad.Find(player => player.isWicketKeeper())!.injuryStatus.generateInjury(),
        ["a bowler is out of contract"] = squad => EndContract(squad[^1]),
        ["four are out of contract"] = squad => squad[3..7].ForEach(EndContract),
    };

    public static TheoryData<string> Troubles => [.. troubles.Keys];

    [Theory, MemberData(nameof(Troubles))]
    public void There_is_always_a_way_on(string trouble)
    {
        var squad = career.playerTeam.players;
        Assert.Equal(11, squad.Count);
        troubles[trouble](squad);
        int unfit = squad.Count(player => !LineupPick.CanPlay(player));

        for (int match = 0; match < 3; match++)
        {
            Open(Scene.PREVIEW, career.getUserNextFixture());
            host.Run(3);
            ClosePopups();
            Tap("next_button", 1);
            Assert.Equal(match == 0 ? nameof(CoachSpeechOverlay) : null, Popup);
            if (match == 0)
            {
                Picture("town-cricketers");
                Tap("primary_button", 1);
            }
            Assert.Equal(Scene.PREVIEW_SELECT_LINEUP, Scene.currentScene);
            if (match == 0)
            {
                Assert.Equal(11 + unfit, squad.Count);
                Tap("next_button", 1);
                Tap("pick_for_me", 1);
            }
            Tap("next_button", 1);
            Assert.NotNull(TossView.Current);
            TossView.Current.Node.Destroy();
            new MatchController(career.getUserNextFixture()!, career.playerTeam).simulateGame();
        }
    }

    [Fact]
    public void Who_can_pay_somebody_else_is_offered_nobody()
    {
        career.playerTeam.players[0].injuryStatus.generateInjury();
        Assert.Equal(1, TownCricketers.Lacking(career));
        career.coinManager.coins = CoinManager.HEAL_INJURY_COST;
        Assert.Equal(0, TownCricketers.Lacking(career));
        (career.coinManager.coins, career.bank.balance) = (0, Money.HALF_MILLION);
        Assert.Equal(0, TownCricketers.Lacking(career));
    }

    [Fact]
    public void The_bank_comes_first()
    {
        career.loanManager.smallLoan = null;
        career.playerTeam.players[0].injuryStatus.generateInjury();
        Open(Scene.PREVIEW, career.getUserNextFixture());
        host.Run(3);
        ClosePopups();
        Tap("next_button", 1);
        Tap("primary_button", 1);
        Assert.Equal(Scene.LOANS, Scene.currentScene);
    }

    [Fact]
    public void They_are_worth_nothing_to_anybody_and_the_same_ones_come_back()
    {
        var squad = career.playerTeam.players;
        TownCricketers.Join(3, career);
        Assert.All(squad[11..], player => Assert.Equal((0, 0), (PlayerContract.getPlayerContractValueRemaining(player), TransferMarket.SaleWorth(player, career))));
        Routine.RunToEnd(career.seasonManager.initNewSeason());
        Assert.All(squad[11..], player => Assert.False(career.transferMarket.CanPutUpForSale(career, player)));
        TownCricketers.Join(3, career);
        Assert.Equal((14, 3), (squad.Count, squad[11..].Count(LineupPick.CanPlay)));
    }
}
