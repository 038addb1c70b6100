using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The hub of a career, visited and left as a player does.</summary>
public sealed class MainMenuTest : PageTest
{
    public MainMenuTest() => Open(Scene.MAIN_MENU);

    [Fact]
    public void Every_tile_answers_a_tap()
    {
        ClosePopups();
        foreach (string tile in new[] { "squad", "standings", "calendar", "market", "training", "academy", "stadium", "sponsors", "objectives", "club", "statistics", "shop", "next_game" })
        {
            Tap(tile);
            Assert.True(Popup != null || Scene.currentScene != Scene.MAIN_MENU, tile + " does nothing");
            ClosePopups();
            if (Scene.currentScene != Scene.MAIN_MENU) Open(Scene.MAIN_MENU);
            ClosePopups();
        }
    }

    [Theory]
    [InlineData("stadium")]
    [InlineData("academy")]
    [InlineData("training")]
    public void A_place_of_the_club_is_there_in_the_first_picture_of_its_page(string tile)
    {
        ClosePopups();
        // However long he was on the menu.
        host.FrameSeconds = 1;
        host.Run(2 * MemoryRelief.KeepSeconds);
        Named(tile).Get<Button>()!.Press();
        host.Frame();
        // Nothing else is painted so large.
        Assert.Contains(Pages.Root!.FindAll<TextureView>(), view => view is { Texture.Width: > 2000, Color.a: 1 });
    }

    [Fact]
    public void Nobody_leaves_a_career_that_could_not_be_saved()
    {
        List<string> done = [];
        MainMenu.leaveIfSaved(false, () => done.Add("left"), done.Add);
        Assert.Equal([SaveGameOverlay.NotSavedToast], done);
    }

    [Fact]
    public void What_is_paid_in_a_popup_over_the_menu_leaves_the_purse()
    {
        career.bank.processOtherExpenditureAllowingNegativeBalance(career.bankBalance - 1234);
        host.Run(.1);
        Assert.Equal(ClubCashWallet.Words(1234), Text("cash"));
    }

    [Fact]
    public void The_board_s_tile_is_marked_until_its_objectives_were_seen()
    {
        Assert.True(Named("objectives").Named("alert")!.On);
        ClosePopups();
        Tap("objectives");
        ClosePopups();
        Open(Scene.MAIN_MENU);
        Assert.False(Named("objectives").Named("alert")!.On);
        // A stand that was built since the last match may have met one.
        (career.boardObjectives.current[2].kind, career.boardObjectives.current[2].target) = (BoardRules.StadiumLevel, career.stadium.level);
        Open(Scene.MAIN_MENU);
        Assert.True(Named("objectives").Named("alert")!.On);
    }

    [Fact]
    public void A_free_place_for_a_trainee_or_a_youngster_is_marked_here_as_on_the_club_s_page()
    {
        career.youthAcademyManager.generateIntake(career.currentYear);
        for (int step = 0; step < 3; step++)
        {
            if (step == 1) career.training.Assign(career.playerTeam.players[0], 0);
            if (step == 2) career.youthAcademyManager.signIntakeCandidate(career.youthAcademyManager.currentIntake()[0]);
            Open(Scene.MAIN_MENU);
            bool[] here = [.. new[] { "training", "academy" }.Select(tile => Named(tile).Named("alert")!.On)];
            Open(Scene.MY_CLUB);
            Assert.Equal(new[] { "training", "academy" }.Select(ground => Named(ground).Child("reminder") != null), here);
            Assert.Equal([step < 1, step < 2], here);
        }
    }

    [Fact]
    public void A_free_place_for_a_sponsor_is_marked_and_those_signed_take_turns()
    {
        var sponsoring = career.sponsoring;
        foreach (var slot in new[] { SponsorSlotEnum.SLOT_1, SponsorSlotEnum.SLOT_2, SponsorSlotEnum.SLOT_3 })
        {
            Assert.True(Named("sponsors").Named("alert")!.On);
            Assert.True(sponsoring.sign(slot, sponsoring.offersFor(slot)[0], career));
            Open(Scene.MAIN_MENU);
        }
        Assert.False(Named("sponsors").Named("alert")!.On);
        var logo = Named("sponsors").Named("logo")!.Get<Image>()!;
        foreach (var deal in sponsoring.sponsors.Append(sponsoring.sponsors[0]))
        {
            Until(() => logo is { Node.On: true, Color.a: 1 } && logo.Sprite == Prefabs.loadSprite(deal!.info.spritePath));
            host.Run(1);
        }
    }

    [Fact]
    public void A_club_in_the_red_is_held_until_it_has_borrowed()
    {
        ClosePopups();
        career.bank.balance = -150_000;
        career.coinManager.coins = 0;
        Assert.False(MainMenu.StraightToTheMatch(career));
        Tap("next_game");
        Tap("primary_button", 1);
        Assert.Equal(Scene.LOANS, Scene.currentScene);
        Tap(Named("$100,000 loan").Named("Borrow")!);
        Tap("yes_button");
        Assert.Equal((-50_000, true), (career.bankBalance, MainMenu.StraightToTheMatch(career)));
    }

    [Fact]
    public void Who_keeps_an_opened_pack_for_later_gets_past_its_reminder()
    {
        AttributePack.BATTING.grant();
        for (int visit = 0; visit < 2; visit++)
        {
            Open(Scene.MAIN_MENU);
            Assert.Equal(nameof(AttributePackOverlay), Popup);
            Tap("action_button", 1);
            Assert.Equal(Scene.PLAYER_SELECT, Scene.currentScene);
            Back();
            Assert.Equal(Scene.MAIN_MENU, Scene.currentScene);
            Assert.NotEqual(nameof(AttributePackOverlay), Popup);
        }
        // Another pack is another matter.
        AttributePack.BOWLING.grant();
        Scene.reopen();
        host.Run(1);
        Assert.Equal(nameof(AttributePackOverlay), Popup);
    }

    [Fact]
    public void Next_leads_to_the_academy_s_new_talents_before_the_match()
    {
        ClosePopups();
        for (int match = 0; !career.youthAcademyManager.isIntakeDue(); match++)
        {
            Assert.True(match < 40, "No intake comes.");
            new MatchController(career.getUserNextFixture()!, career.playerTeam).simulateGame();
            career.playerTeam.players.ForEach(player => player.injuryStatus = new());
        }
        Stub(Scene.YOUTH_CANDIDATES);
        Tap("next_button");
        host.Run(1);
        Assert.Equal(Scene.YOUTH_CANDIDATES, Scene.currentScene);
    }

    [Fact, ProvokesErrors]
    public void A_repair_that_fails_keeps_nobody_from_the_menu()
    {
        career.boardObjectives = null!;
        career.sponsoring.matchesToNextOffers = 0;
        Open(Scene.MAIN_MENU);
        ClosePopups();
        Tap("club");
        // Those behind it run as well.
        Assert.NotEqual(0, career.sponsoring.matchesToNextOffers);
        Assert.True(Popup != null || Scene.currentScene != Scene.MAIN_MENU);
    }

    [Fact]
    public void The_back_key_asks_before_it_leaves()
    {
        ClosePopups();
        host.TapKey(Key.Escape);
        host.Run(.5);
        Assert.Equal("Exit to start menu", Overlay.AllOpen[^1].title!.Text);
    }

    [Fact, ProvokesErrors]
    public void The_window_stays_open_while_the_disk_refuses_the_career()
    {
        ClosePopups();
        string inTheWay = Files.BesideOf(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1));
        Directory.CreateDirectory(inTheWay);
        host.Close();
        host.Close();
        Assert.False(AppLife.IsClosing);
        Assert.Equal("Your game could not be saved. Close anyway?", Assert.Single(Overlay.AllOpen).overlayText!.Text);
        Directory.Delete(inTheWay);
        host.Close();
        Assert.True(AppLife.IsClosing);
    }

    [Fact]
    public void Older_contracts_are_counted_in_seasons_once()
    {
        var player = career.playerTeam.players[0];
        int year = career.currentYear;
        var contract = player.currentContract;
        (contract.lastSeason, contract.hasBeenUpgradedToNewMatchesContract, contract.yearContractExpiring) = (0, false, year + 1);
        Open(Scene.MAIN_MENU);
        Assert.Equal((year + 1, 2 * player.marketCost, true), (contract.lastSeason, contract.amountPaid, contract.isSeasonContract));
        Assert.Empty(SeasonContractConversion.Convert(career));
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
    }

    [Fact]
    public void Players_of_an_older_career_may_lack_a_list_of_traits()
    {
        foreach (var each in career.playerTeam.players) each.currentSkill.attributes = null;
        Open(Scene.MAIN_MENU);
        Assert.NotNull(Find("coach_news"));
        var player = career.playerTeam.players[0];
        new BigHitterAttribute().giveTo(player);
        Assert.Single(player.currentSkill.attributes);
    }
}
