using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class AcademyTest() : PageTest("mid-season")
{
    private static YouthAcademyManager academy => career.youthAcademyManager;

    [Fact]
    public void An_intake_is_revealed_once_and_signed_into_the_free_places()
    {
        academy.currentLevel = 2;
        academy.syncPlacesForLevel();
        Open(Scene.YOUTH_CANDIDATES);
        Assert.Equal(nameof(IntakeRevealPopup), Popup);
        int came = academy.currentIntake().Count;
        host.Run(3);
        Picture("intake day");
        Tap("meet_button");
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
        ClosePopups();
        Picture("intake");

        var (first, second) = (academy.currentIntake()[0], academy.currentIntake()[1]);
        Tap("sign");
        Picture("intake one signed");
        float Last() => host.Middle(Named("candidates").Children[^1]).Y;
        float before = Last();
        Tap("sign");
        Assert.Equal(before, Last());
        Picture("intake full");
        Assert.Equal([first, second], academy.youthAcademySlots.Where(slot => slot.player != null).Select(slot => slot.player).TakeLast(2));
        Assert.Equal("No free places · sign or release to make room", Text("free places"));
        // Every place is taken: the next one isn't signed, and the coach says why.
        Tap(Named("sign").Named(Unavailable.CatcherName)!);
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
        ClosePopups();
        Assert.Equal(came - 2, academy.currentIntake().Count);

        Back();
        Open(Scene.YOUTH_CANDIDATES);
        Assert.Null(Popup);
        Assert.Null(Find(YouthAcademyCandidatesScene.InTheAcademy));

        // The coach explains it once in a career.
        Back();
        academy.generateIntake(career.currentYear + 1);
        Open(Scene.YOUTH_CANDIDATES);
        host.Run(3);
        Tap("meet_button");
        Assert.Null(Popup);
    }

    [Fact]
    public void A_level_is_previewed_paid_and_built()
    {
        career.bank.balance = academy.getUpgradeCost();
        Open(Scene.YOUTH_ACADEMY);
        Tap("preview academy upgrade");
        Picture("academy preview");
        Back();
        Tap("preview academy upgrade");
        Tap("Confirm upgrade", wait: 2);
        Picture("academy building");
        Assert.Equal((2, 0), (academy.currentLevel, career.bankBalance));
        host.Run(5);
        Picture("academy built");

        // The next one is too dear: the page stays as it was.
        Tap("preview academy upgrade");
        Picture("academy too dear");
        Tap("Confirm upgrade");
        Picture("academy too dear popup");
        ClosePopups();
        Assert.Equal((2, 0), (academy.currentLevel, career.bankBalance));
        Assert.NotNull(Find("Confirm upgrade"));
    }

    [Fact]
    public void The_ground_fills_its_picture_however_it_is_zoomed_and_a_new_level_is_seen_whole()
    {
        Open(Scene.YOUTH_ACADEMY);
        var ground = Pages.Root!.Find<AcademyGround>()!;
        for (int i = 0; i < 6; i++) Tap("zoom in", .1);
        for (int i = 0; i < 12; i++) host.Drag(new(100, 100), new(300, 220));
        Tap("zoom out");
        Tap("zoom out");
        var (corner, zoom) = (ground.groundFrame.camera - ground.groundFrame.at / ground.groundFrame.s, ground.groundZoom);
        Assert.True(corner is { X: > -.1f, Y: > -.1f }, $"{corner} is to be seen");
        Named("preview academy upgrade").Above<ScrollView>()!.Offset = 50;
        host.Run(.1);
        Tap("preview academy upgrade");
        Assert.Equal(1, ground.groundZoom);
        Assert.Equal(0, Named("Confirm upgrade").Above<ScrollView>()!.Offset);
        Back();
        Assert.Equal(zoom, ground.groundZoom);
        Assert.Equal(corner, ground.groundFrame.camera - ground.groundFrame.at / ground.groundFrame.s);
    }

    [Fact]
    public void The_scroll_bar_begins_where_the_ground_ends()
    {
        Open(Scene.YOUTH_ACADEMY);
        float Top(string name) => Named(name).WorldBounds().Top;
        float shut = Top("Scrollbar");
        Assert.Equal(Top("below the ground"), shut, 1);
        Tap("hide ground", 1);
        Assert.Equal(Top("below the ground"), Top("Scrollbar"), 1);
        Assert.True(Top("Scrollbar") > shut + 100);
    }

    [Fact]
    public void A_youngster_is_assessed_trained_and_brought_into_the_squad()
    {
        career.bank.balance = 9000000;
        academy.receiveDueIntake();
        var youngster = academy.currentIntake()[0];
        academy.signIntakeCandidate(youngster);
        Open(Scene.YOUTH_ACADEMY);
        Tap("hide ground");
        Assert.Equal("Youngsters (2/2)", Text("heading"));
        Assert.StartsWith("Intake · ", Named("intake").Named("title")!.Get<Label>()!.Text);
        PlayedCareers.PlayNextMatch(career);
        PlayedCareers.PlayNextMatch(career);
        Open(Scene.YOUTH_ACADEMY);
        Tap("hide ground");
        Picture("academy assessed");
        Assert.True(youngster.abilityKnown);
        int before = youngster.currentAbility();
        for (int match = 0; youngster.currentAbility() == before && match < 4; match++) academy.advanceAcademyMatch();
        Assert.True(youngster.currentAbility() > before);

        var player = youngster.getPlayerOrGenerateIfNecessary();
        Tap(Pages.Root!.FindAll<Label>().Single(label => label.Text == player.name).Node.Parent!.Named("more")!);
        Tap("Offer contract", 1);
        Assert.Equal(Scene.PLAYER_CONTRACT_NEGOTITATION, Scene.currentScene);
        ClosePopups();
        Tap("main", 4);
        Assert.Contains(player, career.playerTeam.players);
        Tap("main", 1);
        Assert.Equal(Scene.YOUTH_ACADEMY, Scene.currentScene);
        Assert.Equal("Youngsters (1/2)", Text("heading"));
    }

    [Fact]
    public void The_back_key_closes_an_open_menu_first()
    {
        career.training.Assign(career.playerTeam.players[0], 0);
        foreach (var page in new[] { Scene.YOUTH_ACADEMY, Scene.TRAINING, Scene.ROSTER_USER })
        {
            Open(page);
            Tap("more");
            Assert.NotNull(Pages.Root!.Find<OpenMenu>());
            Back();
            Assert.Equal((page, null), (Scene.currentScene, Pages.Root!.Find<OpenMenu>()));
        }
    }

    [Fact]
    public void Each_youngster_gets_the_card_that_his_time_calls_for()
    {
        academy.currentLevel = 8;
        academy.syncPlacesForLevel();
        academy.receiveDueIntake();
        foreach (var candidate in academy.currentIntake().Take(4).ToArray()) academy.signIntakeCandidate(candidate);
        var youngsters = academy.youthAcademySlots.Select(slot => slot.player).OfType<YouthPlayer>().ToArray();
        youngsters[1].age = 20;
        youngsters[2].age = 19;
        youngsters[3].profile.playerName = "Venkatanarasimharajuvaripeta Krishnamurthy-Subramaniam";
        Open(Scene.YOUTH_ACADEMY);
        Tap("hide ground");
        Picture("academy list");
        var cards = Pages.Root!.FindAll<CustomAvatarPrefab>().Select(face => face.Node.Above<Image>()!.Node).Where(card => card.name == "youngster").Distinct().ToArray();
        Assert.Equal(["Turned 20 · academy over", "Last season · turns 20 at season end"], cards.Take(2).Select(card => card.Named("note")!.Get<Label>()!.Text));
        Assert.Equal([false, true, true], cards.Take(3).Select(card => card.Named("more") != null));
        Assert.Equal([true, false, false], cards.Take(3).Select(card => card.Named("Release") != null));

        // His card stands at the list's lower edge.
        var list = cards[3].Above<ScrollView>()!;
        list.Offset += list.Missing(cards[3]) - 20;
        host.Frame();
        Tap(cards[3].Named("more")!);
        Picture("academy menu");
        Assert.InRange(Named("row menu").WorldBounds().y, list.Node.WorldBounds().y, 1200);
        Tap(Named("row menu").Named("Release")!);
        Assert.Null(Find("row menu"));
        Picture("academy release");
        ((YesNoOverlay)Overlay.AllOpen[^1]).noButton!.Press();
        host.Run(3);
        Assert.Equal(youngsters.Length, academy.youthAcademySlots.Count(slot => slot.player != null));
        Tap("Release");
        ((YesNoOverlay)Overlay.AllOpen[^1]).yesButton!.Press();
        host.Run(3);
        Assert.DoesNotContain(academy.youthAcademySlots, slot => slot.player == youngsters[1]);
        Assert.Null(Find("Release"));
        Assert.False(SaveGameCheckpoint.yesPleaseSave, "A crash would bring him back.");
    }

    [Fact]
    public void A_youngster_whom_nobody_fetches_gives_up_before_he_is_an_old_man()
    {
        var youngster = academy.youthAcademySlots[0].player!;
        for (int year = 0; year < 60; year++) academy.onSeasonEnded();
        Assert.Equal(Player.HARD_CAP_RETIREMENT_AGE, youngster.age);
        Open(Scene.YOUTH_ACADEMY);
        Tap("hide ground");
        Picture("academy gave up");
        Assert.Equal(("Gave up waiting for a contract", null), (Text("note"), Find("Offer contract")));
        Tap("Say goodbye");
        Assert.Null(academy.youthAcademySlots[0].player);
    }

    [Fact]
    public void A_place_that_was_paid_for_stays_open_and_is_filled_once()
    {
        Open(Scene.YOUTH_ACADEMY);
        var list = new Node("places", GameManager.canvas).PlaceFromCorner(0, 0, 337, 300);
        list.Add(new TListViewContent { clearOnStart = false });
        var slot = academy.youthAcademySlots[2];
        career.bank.balance = slot.unlockCost;
        Prefabs.load<YouthFacilityLocked>(AcademyPlaceRows.Locked, list).Initialise(slot);
        Tap("youth_facility_item_locked");
        ((YesNoOverlay)Overlay.AllOpen[^1]).yesButton!.Press();
        host.Run(1);
        Assert.Equal(0, career.bankBalance);
        Assert.NotNull(Find("youth_facility_item_unlocked"));
        academy.syncPlacesForLevel();
        Assert.False(slot.isLocked);

        academy.generateIntake(career.currentYear);
        var (first, second) = (academy.currentIntake()[0], academy.currentIntake()[1]);
        academy.admit(slot, first);
        list.Children[0].Destroy();
        Prefabs.load<YouthCandidatePrefab>(AcademyPlaceRows.Candidate, list).Initialise(second, slot);
        Tap(list.Named("sign")!);
        ((YesNoOverlay)Overlay.AllOpen[^1]).yesButton!.Press();
        host.Run(1);
        Assert.Equal(first, slot.player);
    }

    [Fact]
    public void A_youngster_grows_one_year_older_in_a_year_with_a_champions_league()
    {
        PlayedCareers.Open("champions-league");
        var first = academy.youthAcademySlots[0].player!;
        Assert.Equal(YouthAcademyRules.Doc.ageMin + career.currentYear - first.intakeSeason, first.age);
    }

    [Fact]
    public void A_youngster_is_trained_or_assessed_as_the_player_says()
    {
        var slot = academy.youthAcademySlots[0];
        academy.admit(slot, YouthPlayer.generateYouthPlayer(Country.INDIA, 30));
        Open(Scene.YOUTH_ACADEMY);
        foreach (string mode in new[] { "train", "assess" })
        {
            Named("Mode " + mode).Get<Button>()!.Press();
            host.Run(.3);
            Assert.Equal(mode, slot.player!.developmentMode);
        }
    }

    [Theory]
    [InlineData(new[] { 30f, 40, 50 }, 300, new[] { 100f, 100, 100 })]
    [InlineData(new[] { 30f, 150, 50 }, 300, new[] { 75f, 150, 75 })]
    [InlineData(new[] { 30f, 150, 90 }, 300, new[] { 60f, 150, 90 })]
    [InlineData(new[] { 130f, 150, 90 }, 300, new[] { 130f, 150, 90 })]
    public void Columns_share_what_the_wide_ones_leave(float[] wanted, float free, float[] widths) => Assert.Equal(widths, YouthAcademyScene.AttributeWidths(wanted, free));
}
