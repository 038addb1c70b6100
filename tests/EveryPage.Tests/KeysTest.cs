// It goes where the developers' tour goes, which player builds don't have.
#if DEBUG
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Hands that press too soon, too often or in passing, wherever a player can be. The next page is tried without a word about it here.</summary>
public sealed class KeysTest() : PageTest("mid-season")
{
    private static readonly Key[][] hands = [[Key.Enter, Key.Enter], [Key.Right, Key.Enter], [Key.Left, Key.Enter], [Key.Tab, Key.Enter], [Key.Escape]];

    /// <summary>For developers, or slow to open and tried by tests of their own.</summary>
    private static readonly string[] left =
    [
        "auction", "crew", "faces", "gallery", "ground", "one_ball", "share", "picker",
        "academy 4", "academy 8", "backup", "daily bonus", "drill", "expenses", "floodlights", "income", "restore", "stadium ", "supporter rewards", "training 4", "training 8",
    ];

    /// <summary>What keys are there for.</summary>
    private static readonly string[] meant =
    [
        "training focus: Enter Enter changes the training",
        // Which way leads to whom differs from career to career.
        .. from what in (string[])["the window shuts: {0} Enter changes the market", "training focus: {0} Enter changes the training", "squad swap: {0} Enter changes the squad"]
           from way in hands.Select(keys => keys[0]).Where(key => key is not (Key.Enter or Key.Escape)) select string.Format(null, what, way),
    ];

    private sealed record Stop(string Name, string State, Action Open, bool Changes = false);

    private IEnumerable<Stop> PagesAndCareers() =>
    [
        .. from page in Pages.Names.Order() select new Stop(page, "mid-season", () => PageVisits.Open(page)),
        .. from state in PlayedCareers.States where state is not ("ten-seasons" or "champions-league") select new Stop(state, state, () => PageVisits.Open(PageVisits.WhereTheGameIs.name)),
        new("the window shuts", "window-shutting", () => PageVisits.Open(Scene.MARKET.name)),
        new("a gap in the plan", "mid-season", () => { career.bowlingLineup.toggleOver(career.bowlingLineup.lineup[5]!, 6, 1); PageVisits.Open(Scene.BOWLING_LINEUP.name); }, Changes: true),
    ];

    private IEnumerable<Stop> PopupsAndTheTour() =>
    [
        .. from popup in GalleryExhibits.Popups select new Stop(popup.Name, "mid-season", () => { PageVisits.Open(Scene.SETTINGS.name); host.Run(.2); popup.Open(); }),
        .. from stop in TourStops.All where stop.State != "ten-seasons" select new Stop(stop.Name, stop.State, () => { PageVisits.Open(stop.Page.name); host.Run(.5); stop.Act(); }, Changes: true),
    ];

    [Theory]
    [InlineData(false), InlineData(true)]
    public void No_key_pays_signs_or_plans_but_where_it_is_meant_to(bool popups)
    {
        // Rough steps are quicker, and hands don't feel them.
        host.FrameSeconds = .1;
        SortedSet<string> found = [];
        string state = "mid-season";
        var before = Facts(career);
        foreach (var stop in (popups ? PopupsAndTheTour() : PagesAndCareers()).Where(stop => !Array.Exists(left, stop.Name.StartsWith)))
        {
            string there = "";
            foreach (var keys in hands)
            {
                bool isAsItWas = GameManager.currentGame is { } now && before.SequenceEqual(Facts(now));
                if (there != Where || !isAsItWas)
                {
                    if (stop.Changes || stop.State != state || !isAsItWas) PlayedCareers.Open(state = stop.State);
                    stop.Open();
                    host.Run(.5);
                    (there, before) = (Where, Facts(career));
                }
                var game = career;
                foreach (var key in keys) { host.TapKey(key); host.Run(.4); }
                found.UnionWith(before.Zip(Facts(game)).Where(fact => fact.First.What == "money" ? fact.Second.Value < fact.First.Value : fact.Second != fact.First)
                    .Select(fact => $"{stop.Name}: {string.Join(' ', keys)} changes the {fact.First.What}"));
            }
        }
        found.ExceptWith(meant);
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>What each of them marks.</summary>
    private string?[] Way(params Key[] keys) => [.. keys.Select(key => { host.TapKey(key); return Marked; })];

    private static string Where => $"{Pages.Name} {string.Join(' ', Overlay.AllOpen.Select(popup => popup.GetHashCode()))}";

    private static (string What, long Value)[] Facts(Game game)
    {
        var club = game.playerTeam;
        return
        [
            // Rewards may be taken by key.
            ("money", game.bankBalance), ("money", game.coinManager.coins),
            ("squad", Sum(club.players.Select(player => player.name))),
            ("contracts", Sum(club.players.Select(player => $"{player.currentContract?.contractCost} {player.currentContract?.yearContractExpiring}"))),
            ("season", game.currentYear * 100 + game.currentSeason.nextGame),
            ("sponsors", Sum(game.sponsoring.sponsors.Select(sponsor => sponsor?.info.ToString()))),
            ("bowling plan", Sum(game.bowlingLineup.lineup.Select(player => player?.name))),
            ("training", game.training.getCurrentPlayersBeingTrained().Count),
            ("grounds", Sum([$"{game.stadium.level} {game.stadium.selectedPitchConditions.type} {game.training.getTrainingLevel()} {game.youthAcademyManager.currentLevel}"])),
            ("market", game.transferMarket.listings.Count),
        ];

        static long Sum(IEnumerable<string?> words) => string.Join(',', words).GetHashCode();
    }

    [Fact]
    public void Tab_leads_to_all_that_a_tap_reaches_and_the_arrows_go_on_from_there()
    {
        Open(Scene.MAIN_MENU);
        ClosePopups();
        List<string> marked = [];
        for (int buttons = Button.Pressable().Count; marked.Count < buttons; marked.Add(Marked!)) host.TapKey(Key.Tab);
        Assert.Equal(Button.Pressable().Select(button => button.Node.name).Order(), marked.Order());

        while (Marked != "squad") host.TapKey(Key.Tab);
        Assert.Equal(["market", "training", "standings", "squad"], Way(Key.Down, Key.Right, Key.Up, Key.Left));

        host.TapKey(Key.Enter);
        host.Run(1);
        ClosePopups();
        Back();
        host.Run(1);
        ClosePopups();
        host.TapKey(Key.Tab);
        Assert.Equal("standings", Marked);
    }

    [Theory]
    [InlineData(2, false, false), InlineData(2, true, false), InlineData(1, false, true), InlineData(1, true, true)]
    public void A_button_stays_chosen_but_where_it_comes_to_spend(int presses, bool isBuiltAnew, bool spends)
    {
        int pressed = 0;
        Open(Scene.SETTINGS);
        Build();
        host.Run(.5);
        while (Marked != "next") host.TapKey(Key.Tab);
        for (int times = 0; times < 2; times++) { host.TapKey(Key.Enter); host.Run(.6); }
        Assert.Equal(presses, pressed);

        Button Build() => SlabLayout.Create(Pages.Root!, "next", "Next", SlabButton.Size.Regular, SlabLayout.Role.Back, () =>
        {
            pressed++;
            var button = Named("next").Get<Button>()!;
            if (isBuiltAnew) { button.Node.Destroy(); button = Build(); }
            if (spends) ByHandOnly.Mark(button);
        });
    }

    [Fact]
    public void A_button_that_spends_is_pressed_once_and_the_arrows_go_on_from_there()
    {
        int spent = 0;
        Open(Scene.SETTINGS);
        ByHandOnly.Mark(SlabLayout.Create(Pages.Root!, "spends", "Spend", SlabButton.Size.Regular, SlabLayout.Role.Go, () => spent++));
        host.Run(.5);
        while (Marked != "spends") host.TapKey(Key.Tab);
        for (int times = 0; times < 2; times++) { host.TapKey(Key.Enter); host.Run(.6); }
        Assert.Equal((1, "on"), (spent, Way(Key.Up)[0]));
        // Whoever has taken the mouse begins anew.
        host.Tap(3, 3);
        Assert.Equal([null, "back_button"], (string?[])[Marked, .. Way(Key.Up)]);
    }

    [Fact]
    public void Two_quick_presses_are_one()
    {
        int pressed = 0;
        Open(Scene.SETTINGS);
        SlabLayout.Create(Pages.Root!, "main", "Go on", SlabButton.Size.Large, SlabLayout.Role.Go, () => pressed++);
        host.Run(.5);
        Twice(Key.Enter);
        Assert.Equal(1, pressed);

        for (int popups = 0; popups < 2; popups++) AlertOverlay.load("Saved", "Everything is on disk.", null);
        host.Run(.5);
        Twice(Key.Escape);
        Assert.Single(Overlay.AllOpen);

        AlertOverlay.load("News", "It comes by itself.", null).WaitToBeSeen();
        Twice(Key.Escape);
        Assert.Equal(2, Overlay.AllOpen.Count);

        void Twice(Key key) { host.TapKey(key); host.TapKey(key); host.Run(.6); }
    }

    [Fact]
    public void Whoever_goes_back_twice_in_a_moment_goes_back_once()
    {
        Open(Scene.MAIN_MENU);
        ClosePopups();
        foreach (var page in (Scene[])[Scene.SETTINGS, Scene.FINANCES]) { Scene.loadAdditive(page); host.Run(.5); }
        for (int times = 0; times < 2; times++) GameManager.scene!.unloadActiveScene();
        host.Run(.5);
        Assert.Equal(Scene.SETTINGS.name, Pages.Name);

        Back();
        ClosePopups();
        for (int times = 0; times < 2; times++) Named("back_button").Get<Button>()!.Press();
        Assert.Single(Overlay.AllOpen);
    }

    [Fact]
    public void What_lies_on_top_has_the_keys()
    {
        TossView.Open(career.getUserNextFixture()!, null, null, theyBowlFirst: false);
        Open(Scene.SETTINGS);
        AlertOverlay.load("Saved", "Everything is on disk.", null);
        host.Run(1);
        Back();
        Assert.Equal(nameof(AlertOverlay), Popup);
        var toss = TossView.Current!.Node;
        foreach (var key in (Key[])[Key.Left, Key.Up]) host.TapKey(key);
        Assert.Equal("tails", toss.Named("chosen_answer")?.Parent!.name);
        toss.Destroy();
        Back();
        Assert.Null(Popup);
    }

    [Fact]
    public void A_wider_window_leaves_the_answer_chosen()
    {
        Open(Scene.SETTINGS);
        RequestFeedbackOverlay.load(null, null);
        host.Run(.5);
        string? chosen = Way(Key.Down, Key.Right)[1];
        Stage.Resize(900, 1200);
        host.Run(.2);
        Assert.Equal(chosen, Marked);
    }

    [Fact]
    public void A_list_shows_all_that_it_has_before_the_mark_leaves_it()
    {
        Open(Scene.ROSTER_USER);
        while (Marked != "open player") host.TapKey(Key.Tab);
        HashSet<Node> rows = [];
        for (; Marked == "open player"; host.TapKey(Key.Down)) rows.Add(Find("chosen_answer")!.Parent!);
        Assert.Equal(career.playerTeam.players.Count, rows.Count);
    }

    [Theory]
    // "Skip" shuts the transfer window for good, and a club's city stays.
    [InlineData("window-shutting", "main_menu", "market"), InlineData("mid-season", "pick_city", "build_team_qov")]
    public void Who_taps_his_way_on_decides_nothing_unseen(string state, string from, string to)
    {
        PlayedCareers.Open(state);
        PageVisits.Open(from);
        host.Run(2);
        ClosePopups();
        var next = host.Middle(Named("next_button"));
        for (int taps = 0; taps < 3; taps++) { host.Tap(next.X, next.Y); host.Run(.6); }
        Assert.Equal((to, null), (Pages.Name, Popup));
    }

    [Fact]
    public void A_coach_who_asks_for_a_tap_on_the_page_can_be_answered_by_keys()
    {
        PlayedCareers.Open("mid-match-batting");
        PageVisits.Open(Scene.BATTING_VIEW.name);
        host.Run(1);
        GameplayTutorial.Show((GamePlayScene)GameManager.scene!);
        // To a bar and move it, then up to the button that comes for it; the other steps have theirs at once.
        Key[] keys = [Key.Right, Key.Enter, Key.Up, Key.Enter];
        for (int at = 0; at < 20 && Popup != null; at++) { host.TapKey(keys[at % keys.Length]); host.Run(.6); }
        Assert.Null(Popup);
    }

    [Theory]
    [InlineData("roster_user"), InlineData("youth_academy")]
    public void The_arrows_go_through_the_menu_that_is_open(string page)
    {
        PageVisits.Open(page);
        host.Run(1);
        while (Marked != "more") host.TapKey(Key.Tab);
        host.TapKey(Key.Enter);
        host.Run(.6);
        var list = Pages.Root!.FindAll<ScrollView>().Select(view => view.Offset).ToArray();
        List<string?> rows = [];
        for (int i = 0; i < 2; i++) { host.TapKey(Key.Down); rows.Add(Marked); }
        Assert.Equal(Pages.Root.Find<OpenMenu>()!.Node.FindAll<Button>().Take(2).Select(row => row.Node.name), rows);
        Assert.Equal(list, Pages.Root.FindAll<ScrollView>().Select(view => view.Offset));
        host.TapKey(Key.Escape);
        Back();
        Assert.Equal((page, null), (Pages.Name, Pages.Root.Find<OpenMenu>()));
    }

    [Theory]
    // The second one lies under the first there.
    [InlineData("mid-match-bowling", "bowling_view", "speed", Key.Left, "play"), InlineData("mid-season", "preview", "back_button", Key.Right, "next_button")]
    public void An_arrow_leads_to_what_lies_beside(string state, string page, string from, Key way, string to)
    {
        PlayedCareers.Open(state);
        PageVisits.Open(page);
        host.Run(2);
        ClosePopups();
        while (Marked != from) host.TapKey(Key.Tab);
        host.TapKey(way);
        Assert.Equal(to, Marked);
    }

    [Theory]
    [InlineData("roster_user"), InlineData("player_view"), InlineData("statistics"), InlineData("preview"), InlineData("bowling_view", "lineup"), InlineData("bowling_view", "info")]
    public void The_frame_about_what_is_chosen_is_seen_whole(string page, string? card = null)
    {
        if (card != null) PlayedCareers.Open("mid-match-bowling");
        PageVisits.Open(page);
        host.Run(1);
        ClosePopups();
        if (card != null) Tap(card, 1);
        List<string> cut = [];
        for (int buttons = Button.Pressable().Count; buttons > 0; buttons--)
        {
            host.TapKey(Key.Tab);
            var frame = Pages.Root!.Named("chosen_answer")!;
            // Half of its line lies outside.
            var box = frame.Rect.Grown(Edges.All(1.9f));
            for (var at = frame.Parent; at != null; at = at.Parent)
                if ((at.Parent == null ? at.Rect : at.Get<RectClip>() is { Enabled: true } clip ? clip.Window : null as Rect?) is { } window
                    && !(window.Contains(frame.PointIn(at, box.Min)) && window.Contains(frame.PointIn(at, box.Max)))) cut.Add(Marked!);
        }
        Assert.Empty(cut);
    }

    [Fact]
    public void Left_and_right_end_with_their_row_but_where_up_and_down_scroll()
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName);
        Open(Scene.SETTINGS);
        Tap(Named("backup").Find<Button>()!.Node);
        Until(() => Find("back_up_now") != null);
        host.Run(.6);
        Assert.Equal(["other_folder", "back_up_now", "back_up_now", "close", "close", "other_folder"], Way(Key.Down, Key.Down, Key.Right, Key.Left, Key.Left, Key.Up));

        Open(Scene.YOUTH_CANDIDATES);
        ClosePopups();
        Assert.Equal(["back_button", "sign", "sign"], Way(Key.Left, Key.Left, Key.Down));
    }

    [Fact]
    public void A_hand_that_still_moves_clicks_wherever_nothing_scrolls()
    {
        List<string> lost = [];
        int clicks = 0;
        foreach (string page in Pages.Names.Order().Where(page => !Array.Exists(left, page.StartsWith)).ToArray())
        {
            PageVisits.Open(page);
            host.Run(1.5);
            ClosePopups();
            foreach (var button in Button.Pressable())
            {
                button.Click = new();
                button.OnClick(() => clicks++);
                foreach (var way in (Vector2[])[new(4, 0), new(0, 4)])
                {
                    var place = host.Middle(button.Node);
                    if (!IsOn(button, way) || !IsOn(button, -way)) continue;
                    clicks = 0;
                    // A press on what still glides only stops it.
                    Pages.Root!.FindAll<ScrollView>().ForEach(list => list.Stop());
                    host.Drag(place - way, place + way, steps: 2);
                    if (clicks == 0 && (host.Middle(button.Node) - place).Length() < .5f) lost.Add($"{page}: {button.Node.name}");
                }
            }
        }
        Assert.True(lost.Count == 0, string.Join('\n', lost));

        // What is dragged itself, such as the grip of a ground or a text, is no button alone.
        static bool IsOn(Button button, Vector2 way) => Pointer.HitTest(button.Node.WorldBounds().Centre + 2 * way) is { } hit
            && Pointer.Above<IClicked>(hit) == button.Node && Pointer.Above<IDragged>(hit)?.IsBelow(button.Node) != true;
    }
}
#endif
