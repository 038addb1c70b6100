using System.Numerics;
using Kestova.Career;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Fitters, groundsmen and builders on the stadium page, each in their turn.</summary>
public sealed class StadiumPeopleTest() : PageTest("mid-season")
{
    private static BuildersGraphic Builders => Engine.Pages.Root!.Find<BuildersGraphic>()!;
    private static StadiumGroundCare Care => Engine.Pages.Root!.Find<StadiumGroundCare>()!;

    [Fact]
    public void New_boards_are_hung_before_the_groundsmen_come_and_only_once()
    {
        var sponsor = SponsorInfo.sponsorInfos[0];
        career.sponsoring.sponsors[0] = new Sponsor(sponsor, 0, 0, 1, new HitTheBoardSponsorBonus { agreedReward = Money.FIVE_THOUSAND });
        BoardFitters.Signed(career, sponsor.name);
        Open(Scene.STADIUM);
        host.Run(3);
        Assert.True(Builders.Fitting && !Care.Playing);
        Strip("new boards", 5, 2);
        host.Run(15);
        Assert.True(!Builders.Fitting && Care.Playing);
        Back();
        Open(Scene.STADIUM);
        host.Run(3);
        Assert.True(!Builders.Fitting && Care.Playing);
    }

    [Fact]
    public void Builders_come_after_an_upgrade_and_a_click_swings_their_hook()
    {
        career.stadium.level = 5;
        career.bank.balance = StadiumTransactions.UpgradeCost(5);
        Open(Scene.STADIUM);
        host.Run(1);
        Tap("Preview stadium upgrade", wait: 1);
        Tap("Confirm upgrade", wait: 2.2f);
        Assert.True(Builders.Playing);
        var crane = Builders.framing!()!.Value.View(Builders.site!()!.crane) - new Vector2(0, 15);
        Assert.Equal(-1, Builders.SwingTime);
        var at = host.Middle(Builders.Node) + crane - Builders.Node.Size / 2;
        host.Tap(at.X, at.Y);
        Assert.InRange(Builders.SwingTime, 0, .2f);
        host.Run(4);
        Assert.False(Builders.Playing);
    }
}
