using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class SharingTest : PageTest
{
    private const string caption = "Build your own T20 club in Kestova.";
    private readonly string folder = Directory.CreateTempSubdirectory("shared-").FullName;
    private readonly TrustedTime time = new();

    public SharingTest() : base("mid-season") => Clipboard.Text = "";

    public override void Dispose()
    {
        SaveDialog.Opener = null;
        time.Dispose();
        Directory.Delete(folder, true);
        base.Dispose();
    }

    private Scorecard Shown()
    {
        var match = career.currentSeason.scorecards.FindLast(card => card.isTeamPlaying(career.playerTeam))!;
        Stub(Scene.MAIN_MENU);
        Open(Scene.MAIN_MENU);
        DezodOdaPrefab.Instantiate();
        MatchEndOverlay.load(match, null);
        host.Run(1);
        return match;
    }

    private void Share()
    {
        Tap("share_button");
        Until(() => SharePickerOverlay.Open is { Picture: not null });
        Tap("share");
        Assert.Null(SharePickerOverlay.Open);
    }

    [Fact]
    public void A_picture_is_saved_where_the_player_says_and_pays_once_a_day()
    {
        var match = Shown();
        int coins = career.coinManager.coins;
        string suggested = "";
        SaveDialog.Opener = (path, chosen) => { suggested = path; chosen(Path.Combine(folder, "mine")); };
        Share();
        Until(() => Clipboard.Text.Length > 0);
        Assert.Equal("kestova-result.png", Path.GetFileName(suggested));
        using (var picture = Texture.FromFile(File.ReadAllBytes(Path.Combine(folder, "mine.png"))))
            Assert.Equal((1080, true), (picture!.Width, picture.Height >= 1350));
        // Whoever may see his other files may see it.
        File.WriteAllText(Path.Combine(folder, "other"), "");
        if (!OperatingSystem.IsWindows()) Assert.Equal(File.GetUnixFileMode(Path.Combine(folder, "other")), File.GetUnixFileMode(Path.Combine(folder, "mine.png")));
        Assert.Equal($"{ResultShareCard.Line(match)}. {caption}", Clipboard.Text);
        Assert.Equal(coins + 5, career.coinManager.coins);

        Clipboard.Text = "";
        Share();
        Until(() => Clipboard.Text.Length > 0);
        Assert.Equal((coins + 5, true), (career.coinManager.coins, File.Exists(Path.Combine(folder, "mine 2.png"))));
        var paid = GameManager.rirerIraz.shareCoinsPaidAt;
        foreach (var (hours, offered) in new[] { (-24, true), (-23, false), (1, false), (9000, true) })
        {
            GameManager.rirerIraz.shareCoinsPaidAt = paid.AddHours(hours);
            Assert.Equal(offered, ShareCoins.Offered);
        }
        // The computer's own clock may say anything.
        DezodOdaPrefab.prefab!.timerInitialised = false;
        Assert.False(ShareCoins.Offered);
    }

    [Theory]
    [InlineData("", nameof(MatchEndOverlay))]
    [InlineData(null, nameof(AlertOverlay))]
    [InlineData("no such folder/picture.png", nameof(AlertOverlay))]
    public void Nothing_saved_pays_nothing_and_says_so(string? chosen, string popup)
    {
        Shown();
        int coins = career.coinManager.coins;
        SaveDialog.Opener = (_, answer) => answer(string.IsNullOrEmpty(chosen) ? chosen : Path.Combine(folder, chosen));
        Share();
        Until(() => Find("toast_overlay") != null || Popup == nameof(AlertOverlay));
        Assert.Equal((popup, coins, "", true), (Popup, career.coinManager.coins, Clipboard.Text, ShareCoins.Offered));
    }

    [Fact]
    public void A_picker_closed_while_it_draws_leaves_the_result_as_it_was()
    {
        Shown();
        host.WaitsForWorkers = false;
        Named("share_button").Get<Button>()!.Press();
        host.Run(1 / 60.0);
        var picker = SharePickerOverlay.Open!;
        picker.Send();
        Assert.Equal((true, null), (picker.Exists, picker.Picture));
        picker.Close();
        host.Run(1);
        Assert.Equal((nameof(MatchEndOverlay), 1f), (Popup, Find("smaller_outline")!.Get<FadeGroup>()!.Opacity));
    }

    [Theory]
    [InlineData(240)]
    [InlineData(337)]
    public void What_a_picture_pays_stands_within_its_button_before_and_after(float width)
    {
        Resize(width);
        Open(Scene.INVESTMENTS);
        MatchEndOverlay.load(career.currentSeason.scorecards[0], null);
        host.Run(1);
        Check();
        Picture($"share pays {width}");
        ShareCoins.Answer();
        for (int frame = 0; frame < 60; frame++)
        {
            host.Frame();
            Check();
            var mark = Named("share_button").Named("mark")!;
            var (coin, badge) = (mark.Named("coin")!.WorldBounds(), mark.Find<RoundedBox>()!.Node.WorldBounds());
            Assert.True(badge.Contains(coin.Min) && badge.Contains(coin.Max), $"the coin is at {coin}, its badge at {badge}");
            if (frame == 20) Picture($"share paid {width}");
        }

        void Check()
        {
            var button = Named("share_button").WorldBounds();
            Assert.All(Named("share_button").Child("face")!.Children.Where(part => part.On).Select(part => part.WorldBounds()),
                part => Assert.True(part.x >= button.x + 8 && part.Right <= button.Right - 8, $"{part} sticks to the edge of {button}"));
        }
    }

    [Fact]
    public void Enter_goes_on_from_a_result()
    {
        Open(Scene.INVESTMENTS);
        MatchEndOverlay.load(career.currentSeason.scorecards[0], null);
        host.Run(1);
        host.TapKey(Key.Enter);
        host.Run(1);
        Assert.Null(Popup);
    }

    [Fact]
    public void A_match_offers_what_the_club_did_in_it()
    {
        var match = career.currentSeason.scorecards.FindLast(card => card.isTeamPlaying(career.playerTeam))!;
        var (ours, theirs) = match.firstInning.battingTeam == career.playerTeam ? (match.firstInning, match.secondInning) : (match.secondInning, match.firstInning);
        foreach (var batter in ours.battingEleven.batters.Concat(theirs.battingEleven.batters)) batter.runsScored = Math.Min(batter.runsScored, 99);
        ours.battingEleven.batters[1].runsScored = 100;
        ours.battingEleven.batters[0].runsScored = 104;
        ours.battingEleven.batters[0].status = Batter.BattingStatus.OFF_STRIKE;
        theirs.battingEleven.batters[0].runsScored = 180;
        Wicket wicket = new(WicketReason.BOWLED, ours.battingEleven.batters[5], null, null);
        foreach (var innings in new[] { ours, theirs })
            foreach (var bowler in innings.bowlingEleven.bowlers) bowler.overs.Clear();
        // A wide between the wickets doesn't count, nor does the rival's hat-trick.
        theirs.bowlingEleven.bowlers[3].overs.Add(new(1) { balls = [new(0, wicket), new(0, wicket), new(ExtrasRuns.WIDE), new(0, wicket)] });
        ours.bowlingEleven.bowlers[2].overs.Add(new(1) { balls = [new(0, wicket), new(0, wicket), new(0, wicket), new(0, wicket)] });

        var picks = SharePictures.AfterMatch(match, null);
        Assert.Equal(["result", "hundred", "hat_trick"], picks.Select(pick => pick.id));
        Assert.StartsWith($"{ours.battingEleven.batters[0].batsman.name} hit 104 not out for {career.playerTeam.name}. ", picks[1].caption);
        Assert.StartsWith(theirs.bowlingEleven.bowlers[3].player.name + " took a hat-trick", picks[2].caption);
        ours.battingEleven.batters[0].runsScored = 99;
        Assert.StartsWith(ours.battingEleven.batters[1].batsman.name + " hit 100", SharePictures.AfterMatch(match, null)[1].caption);
    }

    [Fact]
    public void A_title_is_shared_from_its_celebration()
    {
        Stub(Scene.MAIN_MENU);
        Open(Scene.MAIN_MENU);
        string suggested = "";
        SaveDialog.Opener = (path, chosen) => { suggested = path; chosen(Path.Combine(folder, "title.png")); };
        SeasonCelebrationView.Show(GameManager.canvas, new() { kind = SeasonCelebration.Kind.Title, division = 4, divisions = 6, year = career.currentYear }, career.playerTeam.sprite, null).ShowSettled();
        host.Run(4);
        Tap("share");
        Tap("tile season_players");
        Until(() => SharePickerOverlay.Open!.Picture != null);
        Tap(SharePickerOverlay.Open!.Node.Named("share")!);
        Until(() => Clipboard.Text.Length > 0);
        Assert.Equal(("kestova-season-players.png", true), (Path.GetFileName(suggested), File.Exists(Path.Combine(folder, "title.png"))));
        Assert.StartsWith($"{career.playerTeam.name} are Division 4 champions. ", Clipboard.Text);
    }

    [Theory]
    [InlineData(SeasonCelebration.Kind.ClWinners, 0, "Champions League Winners!", "Top of the Champions League", 0)]
    [InlineData(SeasonCelebration.Kind.Champions, 3, "Division 1 Champions", "Top of the table", 1)]
    [InlineData(SeasonCelebration.Kind.Title, 7, "Division 7 Champions", "Top of the table", 7)]
    public void A_season_says_what_was_won(SeasonCelebration.Kind kind, int division, string headline, string line, int trophy)
    {
        var words = SeasonPosters.WordsFor(career, new() { kind = kind, division = division, year = 2031, divisions = 7 });
        Assert.Equal((headline, line, trophy), (words.headline, words.line, words.trophy));
    }
}
