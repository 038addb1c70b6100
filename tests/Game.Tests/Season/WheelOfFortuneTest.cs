using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class WheelOfFortuneTest() : PageTest("mid-season")
{
    private static WheelOfFortuneManager Spins => career.wheelOfFortuneManager;

    private void OpenWheel()
    {
        Open(Scene.CHALLENGES);
        BoardObjectivesBoard.openWheel!();
        host.Run(.3);
    }

    [Fact]
    public void The_first_spin_wins_a_pack_which_has_to_be_given_first()
    {
        (Spins.firstSpinTaken, Spins.spinsLeft) = (false, 2);
        OpenWheel();
        Picture("wheel-opens");
        Tap("spin_button", .1);
        Assert.Equal((1, true), (Spins.spinsLeft, Spins.pendingPrizeIndex is 4 or 9));
        Assert.Null(WheelOfFortuneOverlay.liveOverlay!.AndroidBackWayOut());
        Strip("wheel-turns", 8, .5);
        host.Run(1);
        Assert.NotNull(Spins.pendingTrainingPack);
        Assert.NotNull(Find("apply_button"));
        Assert.False(Named("done_button").On);
        Picture("wheel-pack");
        Tap("badge");
        Assert.NotNull(Find("attribute_strip"));
        Picture("wheel-pack-explained");
        Tap("badge");
        Tap("apply_button", 1);
        Assert.Equal(Scene.PLAYER_SELECT.name, Pages.Name);
        Tap("select_button", 2);
        Tap("back_button", 1);
        Assert.Equal((Scene.CHALLENGES.name, null), (Pages.Name, Spins.pendingTrainingPack));
        Assert.True(Named("spin_button").Get<Button>()!.CanAct);
    }

    /// <summary>By half a sector in a frame nobody sees which way it turns.</summary>
    [Fact]
    public void It_turns_so_that_the_eye_can_follow()
    {
        (Spins.firstSpinTaken, Spins.spinsLeft) = (true, 1);
        OpenWheel();
        var disc = Pages.Root!.Find<WheelFace>()!.Node.Named("disc")!;
        float from = disc.Turn, before = from, most = 0;
        Tap("spin_button", 0);
        for (; Spins.pendingPrizeIndex != null; before = disc.Turn)
        {
            host.Frame();
            most = MathF.Max(most, before - disc.Turn);
        }
        Assert.InRange(from - before, 720, 1080);
        Assert.InRange(most, 0, 15);
    }

    [Theory]
    [InlineData(0, "Jackpot!", 100_000, 20)]
    [InlineData(1, "Oh no!", 0, 0)]
    [InlineData(2, "Congrats!", 0, 0, 3)]
    [InlineData(3, "Congrats!", 30_000, 0)]
    [InlineData(5, "Congrats!", 0, 20)]
    [InlineData(6, "Congrats!", 10_000, 0)]
    [InlineData(7, "Congrats!", 0, 10)]
    [InlineData(8, "Congrats!", 50_000, 0)]
    [InlineData(10, "Congrats!", 0, 30)]
    [InlineData(11, "Congrats!", 10_000, 0)]
    public void A_prize_that_was_never_paid_is_paid_at_the_next_look(int prize, string heading, int cash, int coins, int spins = 0)
    {
        (Spins.spinsLeft, Spins.pendingPrizeIndex) = (0, prize);
        int bank = career.bankBalance, purse = career.coinManager.coins;
        OpenWheel();
        Assert.Equal((heading, bank + cash, purse + coins, null), (Text("heading"), career.bankBalance, career.coinManager.coins, Spins.pendingPrizeIndex));
        Assert.Equal((spins, spins == 0), (Spins.spinsLeft, Unavailable.IsSet(Named("spin_button").Get<Button>())));
        Assert.Equal(-30 * prize, Pages.Root!.Find<WheelFace>()!.Node.Named("disc")!.Turn);
        if (prize == 0) Picture("wheel-jackpot");
        Tap("done_button");
        Assert.Null(WheelOfFortuneOverlay.liveOverlay);
    }
}
