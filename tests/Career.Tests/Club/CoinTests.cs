using Kestova.Engine;

namespace Kestova.Career.Tests;

public class CoinTests : IDisposable
{
    private readonly Game career = Careers.Begin();
    private CoinManager Purse => career.coinManager;

    public void Dispose()
    {
        ClubScreens.NotEnoughCoins = null;
        DeviceSettings.Delete("coins");
    }

    [Theory]
    [InlineData(null, 40)]
    [InlineData(0, 0)]
    public void Coins_of_older_careers_move_to_the_device_once(int? stored, int expected)
    {
        GameManager.rirerIraz.hasCoinsBeenMigratedToRirerIraz = false;
        Purse._coins = 40;
        if (stored is { } coins) DeviceSettings.Set("coins", coins);
        Assert.Equal(expected, Purse.coins);

        DeviceSettings.Set("coins", 999);
        Assert.Equal(expected, Purse.coins);
    }

    [Fact]
    public void A_pack_s_retry_spends_nothing_once_a_trait_is_owed()
    {
        Action? retry = null;
        ClubScreens.NotEnoughCoins = (_, _, again) => retry = again;
        Purse.coins = 19;
        AttributePack.BATTING.buy(null);
        Assert.Equal((19, null), (Purse.coins, career.training.shopPack));

        Purse.coins = 60;
        AttributePack.BOWLING.buy(null);
        var owed = career.training.shopPack;
        Assert.Equal(AttributePack.BOWLING, AttributePack.kindOf(owed!.attribute));
        retry!();
        Assert.Equal((40, owed), (Purse.coins, career.training.shopPack));

        var taker = AttributePack.owedCanGoTo()[0];
        Assert.False(AttributePack.giveOwedTo(Careers.Player(PlayerRole.BOWLER, 1, 1, 50, 50)));
        Assert.True(AttributePack.giveOwedTo(taker));
        Assert.Contains(owed.attribute, taker.currentSkill.attributes);
        retry();
        Assert.Equal((20, true), (Purse.coins, career.training.shopPack != null));
    }
}
