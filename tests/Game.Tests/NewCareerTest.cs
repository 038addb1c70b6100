using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A new player goes from the choice of a league to the first season.</summary>
public sealed class NewCareerTest : IDisposable
{
    private HeadlessHost host = null!;

    private static Node Canvas => GameManager.canvas;

    public void Dispose()
    {
        host?.Dispose();
        NewProcess.Begin();
    }

    private void Start(float width = 337, float height = 600)
    {
        host = new(width, 2, height) { Draws = false };
        GameStart.Register();
        foreach (var scene in new[] { Scene.START_MENU_QOV, Scene.MAIN_MENU }) Pages.Register(scene.name, () => new Node(scene.name));
        PickLeagueScene.resetOnboardingState();
        PickCityScene.resetOnboardingState();
        BuildTeamQovScene.resetOnboardingState();
        GameManager.rirerIraz = new RirerIrazAppStateEntity { coins = 3, hasCoinsBeenMigratedToRirerIraz = true };
        (DeviceFacts.Language, DeviceFacts.Country) = ("en", "AU");
        Scene.load(Scene.START_MENU_QOV);
        host.Frame();
        Scene.loadAdditive(Scene.PICK_LEAGUE);
        host.Run(.3);
    }

    private void Press(string name) => host.Tap(Canvas.Named(name) ?? throw new InvalidOperationException($"{Scene.currentScene} has no \"{name}\"."));

    private void Next() { Press("next_button"); host.Run(.2); }

    private static string Text(string name) => Canvas.Named(name)!.Find<TextGraphic>()!.Text;

    private void WaitFor(Func<bool> there)
    {
        var patience = System.Diagnostics.Stopwatch.StartNew();
        while (!there()) { Assert.True(patience.Elapsed.TotalSeconds < 60, "It never came."); host.Frame(); }
    }

    [Fact]
    public void The_nearest_rival_is_named_whole_in_the_narrowest_window()
    {
        Start(GameArea.LEAST_UNITS_WIDE);
        host.Run(2.5);
        Press("primary_button");
        host.Run(2);
        Press("league West Indies");
        host.Run(.2);
        Next();
        host.Run(4);
        var view = Canvas.Find<PickCityView>()!;
        for (int town = PickCityScene.Cities(LeagueType.WEST_INDIES).Count - 1; town >= 0; town--)
        {
            view.Show(town, animate: false);
            Assert.DoesNotContain("…", Canvas.Named("rival")!.Find<TextGraphic>()!.Laid.Text);
        }
    }

    [Theory]
    [InlineData(337, 600)]
    [InlineData(337, 730)]
    [InlineData(277, 600)]
    public void A_new_player_taps_his_way_to_the_first_season(float width, float height)
    {
        Start(width, height);
        string size = $"{width}x{height}";
        Assert.Equal("Australia", PickLeagueScene.Leagues[PickLeagueScene.indexRegionSelected].name);
        host.Run(2.5);
        Write("league-coach-" + size);
        Press("primary_button");
        host.Run(.35);
        Write("league-climb-" + size);
        host.Run(2);
        Write("league-" + size);
        Press("league New Zealand");
        host.Run(1.5);
        Assert.Equal("4", Text("divisions"));
        Write("league-nz-" + size);
        Press("league India");
        host.Run(.2);
        Next();

        host.Run(.6);
        Write("city-flight-" + size);
        host.Run(.55);
        Write("city-bowl-" + size);
        host.Run(4);
        Write("city-" + size);
        Assert.Equal(("Mumbai", "Pune"), (PickCityScene.selectedLocationState!.town, Text("rival")));
        Press("J");
        host.Run(.5);
        Press("city Jaipur");
        host.Run(.36);
        Write("city-change-" + size);
        host.Run(1);
        Assert.Equal("Jaipur", PickCityScene.selectedLocationState!.town);
        Next();

        host.Run(.9);
        Write("team-typing-" + size);
        host.Run(3);
        Write("team-" + size);
        Assert.Equal("Jaipur Bees", Canvas.Find<CreateTeamView>()!.teamField.Text);
        Press("see all");
        host.Run(.5);
        Write("crests-" + size);
        Press("crest Dragons");
        host.Run(.3);
        Write("team-dressing-" + size);
        host.Run(1.5);
        Press("colour 4");
        host.Run(.6);
        host.Tap(Canvas.Find<CreateTeamView>()!.managerField.Node);
        host.Type(" Ada Moss ");
        host.Run(.2);
        Write("team-done-" + size);
        Next();
        Write("creating-" + size);
        WaitFor(() => Scene.activeScene == Scene.SHOW_DIVSIONS);

        host.Run(.5);
        Write("divisions-climb-" + size);
        host.Run(3);
        Write("divisions-coach-" + size);
        Press("primary_button");
        host.Run(1);
        Write("divisions-" + size);
        var career = GameManager.currentGame!;
        Assert.Equal(("Jaipur Dragons", ClubColours.Row[4], "Ada Moss", 25), (career.playerTeam.name, career.playerTeam.color, GameManager.rirerIraz.playerName, GameManager.rirerIraz.coins));
        Assert.True(SaveGameCheckpoint.yesPleaseSave);
        Assert.NotNull(career.currentSeason.getPlayerNextGame());
        Press("division 3 tap");
        host.Run(.6);
        Write("divisions-three-" + size);
        Assert.Equal("3 steps up", Text("standing"));
        Next();
        Assert.Equal(Scene.MAIN_MENU, Scene.activeScene);
    }

    [Fact, ProvokesErrors]
    public void A_creation_that_fails_leaves_nothing_behind_and_can_be_tried_again()
    {
        Start();
        PickCityScene.selectLeague(LeagueType.SRI_LANKA);
        GameManager.LeaveCareer();
        BuildTeamQovScene.leagueType = LeagueType.SRI_LANKA;
        BuildTeamQovScene.citySelected = PickCityScene.DefaultCity(LeagueType.SRI_LANKA);
        Scene.loadAdditive(Scene.BUILD_TEAM_QOV);
        host.Run(.3);
        Press("next_button");
        Assert.Equal("Colombo Bees", GameManager.currentGame!.playerTeam.name);
        // The world that the first season needs goes missing while the cover is up.
        GameManager.currentGame.league = null!;
        SaveGameCheckpoint.yesPleaseSave = true;
        WaitFor(() => Canvas.Find<AlertOverlay>() is { } notice and not FullScreenOverlay && notice.IsRunning);
        host.Run(.5);
        Write("creation-failed");
        Assert.Equal((null, false, Scene.BUILD_TEAM_QOV), (GameManager.currentGame, SaveGameCheckpoint.yesPleaseSave, Scene.activeScene));
        Press("ok");
        host.Run(.4);
        Press("next_button");
        WaitFor(() => Scene.activeScene == Scene.SHOW_DIVSIONS);
        Assert.Equal("Colombo Bees", GameManager.currentGame!.playerTeam.name);
    }

    [Theory]
    [InlineData("dailyBonusPaidAt", 23)]
    [InlineData("unknown to an older game", 0)]
    public void The_second_club_founded_on_a_day_gets_no_second_bonus(string field, int hours)
    {
        Start();
        var noon = new DateTime(2026, 5, 2, 12, 0, 0, DateTimeKind.Utc);
        Assert.True(new DailyBonusManager().tryConsumeDay(0, noon, () => { }));
        GameManager.rirerIraz = JsonRirerIrazDeserializer.Deserialize(JsonRirerIrazSerializer.Serialize(GameManager.rirerIraz).Replace("dailyBonusPaidAt", field));
        BuildTeamQovScene.leagueType = LeagueType.SRI_LANKA;
        BuildTeamQovScene.citySelected = PickCityScene.DefaultCity(LeagueType.SRI_LANKA);
        Scene.loadAdditive(Scene.BUILD_TEAM_QOV);
        host.Run(.3);
        Press("next_button");
        Assert.Equal(hours, Math.Max(0, DailyBonusModel.SecondsUntilDue(GameManager.currentGame!.dailyBonusManager, noon.AddHours(1)) / 3600));
        WaitFor(() => Scene.activeScene == Scene.SHOW_DIVSIONS);
    }

    [Fact]
    public void Typed_names_and_picked_colours_stay_when_the_crest_changes()
    {
        Start();
        BuildTeamQovScene.leagueType = LeagueType.UNITED_KINGDOM;
        BuildTeamQovScene.citySelected = PickCityScene.DefaultCity(LeagueType.UNITED_KINGDOM);
        Scene.loadAdditive(Scene.BUILD_TEAM_QOV);
        host.Run(2);
        var view = Canvas.Find<CreateTeamView>()!;
        Press("tile Bulls");
        host.Run(1);
        Assert.Equal("London Bulls", view.teamField.Text);
        host.Tap(view.teamField.Node);
        // A gap between letters, as wide as one, is no name.
        view.teamField.SelectAll();
        host.Type("\u2003\u200B\u2800");
        Assert.False(Canvas.Named("next_button")!.Get<Button>()!.Interactable);
        view.teamField.SelectAll();
        host.Type("Thames <b>Eleven</b>");
        Press("colour 6");
        Press("tile Bull Dogs");
        host.Run(1);
        Assert.Equal(("Thames <b>Eleven</b>", ClubColours.Row[6]), (view.teamField.Text, BuildTeamQovScene.teamColourTemp));
        // Back and on again finds it all in place.
        Press("back_button");
        host.Run(.3);
        Scene.loadAdditive(Scene.BUILD_TEAM_QOV);
        host.Run(.3);
        Assert.Equal("Thames <b>Eleven</b>", Canvas.Find<CreateTeamView>()!.teamField.Text);
        // The longest name is read whole in the narrowest window, too.
        view = Canvas.Find<CreateTeamView>()!;
        Stage.Resize((int)(GameArea.LEAST_UNITS_WIDE * Stage.AreaSize.Y / 600), (int)Stage.AreaSize.Y);
        view.ShowName("Thiruvananthapuram Chameleons", animate: false);
        host.Run(.2);
        Assert.True(view.teamField.Label!.TextWidth <= view.teamField.Node.Width);
        // The generated name, typed back, follows the crest again.
        view = Canvas.Find<CreateTeamView>()!;
        host.Tap(view.teamField.Node);
        view.teamField.SelectAll();
        host.Type("London Bull Dogs");
        Press("tile Bulls");
        host.Run(1);
        Assert.Equal("London Bulls", view.teamField.Text);
    }

    [Fact]
    public void Every_league_offers_all_its_towns_and_the_neighbours_that_people_expect()
    {
        Start();
        var found = PickLeagueScene.Leagues.Select(league => (PickCityScene.Cities(league.type).Count, PickLeagueScene.Divisions(league.type),
            PickCityScene.NearestRival(league.type, PickCityScene.DefaultCity(league.type))!.town));
        Assert.Equal(
        [
            (38, 6, "Pune"), (24, 4, "Hyderabad"), (24, 4, "Tongi"), (30, 5, "Newcastle"), (24, 4, "Hamilton"), (32, 5, "South London"),
            (24, 4, "Vereeniging"), (24, 4, "Mt. Lavinia"), (24, 4, "Jalalabad"), (24, 4, "Spanish Town"),
        ], found);
    }

    [Theory]
    [InlineData("en-GB", 0, "UK & Ireland")]
    [InlineData("en-US", -300, "India")]
    [InlineData("en", 345, "India")]
    [InlineData("ps_af", 0, "Afghanistan")]
    [InlineData("en-Latn", 270, "Afghanistan")]
    [InlineData("en-JM", -300, "West Indies")]
    public void The_league_at_home_is_offered_first(string culture, int minutes, string league) =>
        Assert.Equal(league, PickLeagueScene.Leagues[PickLeagueScene.HomeLeague(TimeSpan.FromMinutes(minutes), PickLeagueScene.RegionOf(culture))].name);

    [Theory]
    [InlineData("SYDNEY", 242, 20, -1)]
    [InlineData("BRIGHTON & HOVE", 242, 14, -1)]
    [InlineData("PALMERSTON NORTH", 242, 13, -1)]
    [InlineData("PALMERSTON NORTH", 212, 16, 10)]
    public void The_board_finds_room_for_every_name(string word, float room, float tile, int breakAt)
    {
        var plan = FlapBoard.Plan(word, room);
        Assert.Equal((tile, breakAt), (plan.width, plan.breakAt));
    }

    [Fact]
    public void A_shorter_name_stands_in_the_middle_of_the_board_from_its_first_letter_on()
    {
        Start();
        var board = new Node("board", Canvas).Add<FlapBoard>();
        board.LayOut(337, 300);
        board.FlapTo("PALMERSTON NORTH", animate: false);
        board.FlapTo("NELSON", animate: true);
        host.Run(.1);
        Assert.Equal(6, board.Node.Children.Count);
        Assert.Equal(host.Middle(board.Node).X, (host.Middle(board.Node.Children[0]).X + host.Middle(board.Node.Children[^1]).X) / 2, .1f);
    }

    [Fact]
    public void Stairs_keep_clear_of_their_headline_and_never_leave_the_page()
    {
        CsCheck.Check.Sample(CsCheck.Gen.Select(CsCheck.Gen.Float[250, 400], CsCheck.Gen.Float[230, 420], CsCheck.Gen.Int[4, 6], CsCheck.Gen.Float[110, 200]), (width, height, divisions, headWidth) =>
        {
            var head = new System.Numerics.Vector2(headWidth, 110);
            var steps = DivisionStaircase.Lay(new(width, height), divisions, head, 0, 22);
            for (int i = 0; i < steps.Length; i++)
            {
                var step = steps[i];
                float left = step.centre - DivisionStaircase.TrophyWidth(step) / 2, top = step.top - DivisionStaircase.TrophyHeight(step);
                Assert.True(left >= 0 && left + DivisionStaircase.TrophyWidth(step) <= width && top >= 0, $"step {i} leaves the page");
                Assert.True(left >= head.X || top >= head.Y, $"step {i} covers the headline");
                Assert.True(i == 0 || step.top < steps[i - 1].top, $"step {i} doesn't rise");
            }
        });
    }

    [Fact]
    public void A_divisions_rules_and_the_team_photo_fit_their_places()
    {
        Start();
        CoachSpeechOverlay.CloseAll();
        var rules = DivisionRulesOverlay.load(["1. Play-off for the top two teams", "2. Play-off winner gets promoted to Division 1, and may then play for a place in the Champions League",
            "3. Last place gets relegated to Division 3", "4. Points: Win - 3; Tie - 1; Loss - 0"]);
        host.Run(.5);
        Write("rules");
        var rows = rules.content.Children;
        var button = rules.acknowledgeButton!.Node.WorldBounds();
        Assert.All(rows, row => Assert.True(row.WorldBounds().y >= button.Top));
        Assert.Equal(((0f, 0f), (25f, 64f)), ((GreatestElevenPhoto.Slot(0, 11, 300, 44).x, GreatestElevenPhoto.Slot(0, 11, 300, 44).y),
            (GreatestElevenPhoto.Slot(6, 11, 300, 44).x, GreatestElevenPhoto.Slot(6, 11, 300, 44).y)));
    }

    private void Write(string name)
    {
        var folder = System.IO.Path.Combine(AppContext.BaseDirectory, "pictures");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(System.IO.Path.Combine(folder, name + ".png"), host.Png());
    }
}
