using Kestova.Career;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A club of eleven without cash, coins, bank or network, and not all of them can play.</summary>
public sealed class TownCricketerTest : PageTest
{
    public TownCricketerTest()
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
            for (int men = 0; Popup == nameof(CoachSpeechOverlay); men++)
            {
                Assert.True(match == 0 && men < unfit, "Nobody more is needed");
                if (men == 0) Picture("town-cricketer");
                Tap("primary_button", 1);
            }
            Assert.Equal(Scene.PREVIEW_SELECT_LINEUP, Scene.currentScene);
            if (match == 0)
            {
                Assert.Equal(11 + unfit, squad.Count);
                Assert.True(career.bankBalance < 0, "They are owed their money");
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
        var squad = career.playerTeam.players;
        squad[0].injuryStatus.generateInjury();
        Assert.True(TownCricketer.IsNeeded(career));
        career.coinManager.coins = CoinManager.HEAL_INJURY_COST;
        Assert.False(TownCricketer.IsNeeded(career));
        (career.coinManager.coins, career.bank.balance) = (0, Money.HALF_MILLION);
        Assert.False(TownCricketer.IsNeeded(career));
    }
}
