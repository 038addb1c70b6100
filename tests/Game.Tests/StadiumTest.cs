using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The ground is looked at, grown and prepared, and each payment is made once.</summary>
public sealed class StadiumTest() : PageTest("mid-season")
{
    private static StadiumCameraView View => Pages.Root!.Find<StadiumCameraView>()!;

    private void Open(int level, int balance = 50_000_000)
    {
        (career.stadium.level, career.bank.balance) = (level, balance);
        Open(Scene.STADIUM);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(9)]
    public void The_next_level_is_looked_at_paid_once_and_built(int level)
    {
        Open(level);
        Tap("Preview stadium upgrade");
        Assert.Equal((level + 1, level), (View.Level, career.stadium.level));
        var confirm = Named("Confirm upgrade").Get<Button>()!;
        confirm.Click.Invoke();
        confirm.Click.Invoke();
        Assert.Equal((level + 1, 50_000_000 - StadiumTransactions.UpgradeCost(level)), (career.stadium.level, career.bankBalance));
        host.Run(1);
        Assert.True(View.IsBuildingIn);
        Open(Scene.STADIUM);
        Assert.Equal((level + 1, false), (View.Level, View.IsBuildingIn));
        // Who left before the lights came on sees it now.
        host.Run(1);
        Assert.Equal(level == 4 ? nameof(FloodlightsPopup) : null, Popup);
    }

    /// <summary>At one side of the ground.</summary>
    private void LookClosely()
    {
        Open(3);
        Tap("Zoom in");
        Tap("Zoom in");
        host.Drag(new(200, 200), new(200, 130));
        host.Run(1);
    }

    [Fact]
    public void The_new_stand_is_seen_while_it_is_built()
    {
        LookClosely();
        Tap("Preview stadium upgrade");
        Tap("Confirm upgrade", 1);
        Assert.True(View.IsBuildingIn);
        Assert.Equal(StadiumCameraView.OpeningZoom, View.Zoom, .01f);
    }

    [Fact]
    public void A_click_on_change_pitch_changes_the_pitch_however_close_he_looks()
    {
        LookClosely();
        Tap("Edit pitch pill", 1.5);
        Assert.NotNull(Find("Pitch choice mixed"));
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void The_floodlights_are_not_closed_by_who_meant_the_page(Key key)
    {
        FloodlightsPopup.Owe(career.stadium);
        Open(5);
        Until(() => Popup != null);
        host.TapKey(key);
        Assert.Equal(nameof(FloodlightsPopup), Popup);
        host.Run(.5);
        host.TapKey(key);
        Assert.Null(Popup);
    }

    [Fact]
    public void Levels_further_ahead_can_only_be_dreamt_of()
    {
        Open(3);
        Tap("Preview stadium upgrade");
        var plus = host.Middle(Named("Preview stadium upgrade"));
        for (int i = 0; i < 2; i++) { host.Tap(plus.X, plus.Y); host.Run(.05); }
        host.Run(.5);
        Assert.Equal(6, View.Level);
        Assert.Null(Find("Confirm upgrade"));
        Assert.Equal(utils.getMoneyForDisplay(4_500_000), Text("Ladder cost"));
        var back = host.Middle(Named("Back to next level"));
        for (int i = 0; i < 2; i++) { host.Tap(back.X, back.Y); host.Run(.1); }
        Assert.Equal((4, 3), (View.Level, career.stadium.level));
        Back();
        Assert.Equal((3, Scene.STADIUM), (View.Level, Scene.currentScene));
    }

    [Fact]
    public void A_double_click_and_a_key_only_look()
    {
        Open(1);
        var upgrade = host.Middle(Named("Preview stadium upgrade"));
        host.Tap(upgrade.X, upgrade.Y);
        host.Run(.2);
        host.Tap(upgrade.X, upgrade.Y);
        host.Run(.5);
        host.TapKey(Key.Enter);
        Assert.NotNull(Find("Confirm upgrade"));
        career.stadium.level = 2;
        Open(Scene.STADIUM);
        Tap("Edit pitch");
        Tap("Pitch choice flat");
        host.TapKey(Key.Enter);
        Assert.Equal(50_000_000, career.bankBalance);
    }

    [Fact]
    public void Who_can_t_pay_hears_it_and_keeps_all()
    {
        Open(1, balance: 100);
        Tap("Preview stadium upgrade");
        Tap("Confirm upgrade");
        Assert.NotNull(Popup);
        Assert.Equal((1, 100), (career.stadium.level, career.bankBalance));
        ClosePopups();
        Assert.NotNull(Find("Confirm upgrade"));
    }

    [Fact]
    public void A_pitch_is_laid_once_and_the_next_match_is_played_on_it()
    {
        Open(4);
        Tap("Edit pitch");
        Tap("Pitch choice green");
        Assert.NotNull(Popup);
        ClosePopups();
        Assert.Null(Find("Resurface pitch card"));
        Tap("Pitch choice cracked");
        Named("Pitch strength slider").Get<Slider>()!.Value = 4;
        host.Run(.1);
        var pay = Named("next_button").Get<Button>()!;
        pay.Click.Invoke();
        pay.Click.Invoke();
        Assert.Equal((PitchConditions.CRACKED_AND_UNEVEN, 4, 50_000_000 - 30_000),
            (career.stadium.selectedPitchConditions, career.stadium.PitchStrength(PitchConditions.CRACKED_AND_UNEVEN), career.bankBalance));
        host.Run(4);
        Assert.Null(Find("next_button"));
        Back();
        Assert.NotNull(Find("Edit pitch"));
        Open(Scene.PREVIEW, StadiumCrowd.NextHomeFixture(career));
        Assert.Equal(PitchConditions.CRACKED_AND_UNEVEN.Name, Named("Pitch report").Named("Type")!.Find<Label>()!.Text);
    }

    [Fact]
    public void What_the_groundsmen_did_stays_done()
    {
        career.stadium.flatTrackStrength = 4;
        Open(4);
        Tap("Edit pitch");
        Tap("Pitch choice flat");
        var strength = Named("Pitch strength slider").Get<Slider>()!;
        strength.Value = 2;
        Assert.Equal(4, strength.Value);
        // Nobody has paid for a fifth step yet.
        (career.stadium.isPitchCustomisationUnlocked, career.stadium.selectedPitchConditions) = (true, PitchConditions.FLAT_TRACK);
        Open(4);
        Tap("Edit pitch");
        Tap("Pitch choice flat");
        Assert.False(Named("Pitch status").On);
        Named("Pitch strength slider").Get<Slider>()!.Value = 5;
        Assert.True(Named("Pitch status").On);
    }

    [Fact]
    public void Nothing_lies_on_the_grass_where_motion_is_reduced()
    {
        var asked = ReducedMotion.Read;
        ReducedMotion.Read = () => true;
        try
        {
            Open(1);
            Assert.False(Named("Changed stand outline").On);
        }
        finally { ReducedMotion.Read = asked; }
    }

    [Fact]
    public void No_label_hides_the_head_of_who_rolls_the_pitch()
    {
        Open(1);
        for (; View.CanZoomIn; Tap("Zoom in", 1))
        {
            float foot = host.Middle(Named("Edit pitch pill")).Y + 16, top = host.Middle(View.Node).Y - View.Node.Height / 2;
            Assert.True(View.Framing(out var camera, out var at, out float s));
            for (float t = 0; t < GroundCare.OverOf(1); t += .5f)
                if (GroundCare.Roller(t, out var man) && man.phase == GroundCare.Phase.Rolling)
                    Assert.True(top + new StadiumGroundCare.Frame(camera, at, s).View(GroundCare.FigureBox(man).least).Y > foot, $"at {t} s, {s} u to a unit");
        }
    }

    [Fact]
    public void The_page_promises_the_gate_that_the_next_home_match_brings()
    {
        career.youthAcademyManager.currentLevel = 9;
        Open(1);
        Assert.True(StadiumCrowd.Wanted(career.getReputation(), StadiumCrowd.DrawFor(career, StadiumCrowd.NextHomeFixture(career)).percent) > 5000, "not sold out");
        Assert.Equal(utils.getMoneyForDisplay(career.stadium.getExpectedIncome()), Text("Income"));
    }

    [Fact]
    public void A_level_with_lights_counts_the_evening_that_they_bring()
    {
        var fixture = StadiumCrowd.NextHomeFixture(career)!;
        while (MatchTime.Of(fixture, 5) != MatchTime.Time.Night) fixture.dateTime = fixture.dateTime.AddDays(1);
        Open(4);
        Tap("Preview stadium upgrade");
        string promised = Text("Income").Split(' ')[^1];
        Tap("Confirm upgrade");
        Assert.Equal((promised, "Night match"), (Text("Income"), StadiumCrowd.DrawFor(career, fixture).reasons.Last(reason => reason.percent == StadiumCrowd.NIGHT_PERCENT).label));
    }

    [Fact]
    public void The_first_evening_under_new_lights_is_at_home()
    {
        // There the others have lights, too.
        PlayedCareers.Open("champions-league");
        career.stadium.level = 5;
        var matches = career.currentSeason.getPlayerCalendar(career.playerTeam);
        var (home, away) = (matches.Find(match => match.homeTeam == career.playerTeam)!, matches.Find(match => match.awayTeam == career.playerTeam)!);
        while (MatchTime.Of(home) != MatchTime.Time.Night) home.dateTime = home.dateTime.AddDays(1);
        for (away.dateTime = matches[0].dateTime; MatchTime.Of(away) != MatchTime.Time.Night; away.dateTime = away.dateTime.AddDays(-1)) { }
        Assert.Equal(career.playerTeam, FloodlightsPopup.FirstEvening(career)!.homeTeam);
    }

    [Fact]
    public void The_ground_slides_away_under_a_tap_and_comes_back_with_a_drag()
    {
        Open(1);
        float before = host.Middle(Named("Turnout")).Y;
        Tap("Hide ground");
        Assert.True(host.Middle(Named("Turnout")).Y < before - 200);
        var grip = host.Middle(Named("Show ground"));
        host.Drag(grip, grip + new Vector2(0, 130));
        host.Run(.6);
        Assert.Equal(before, host.Middle(Named("Turnout")).Y, 1f);
    }

    [Fact]
    public void New_boards_are_carried_in_and_hang_in_the_end()
    {
        career.sponsoring.ensureOffers();
        var offer = career.sponsoring.offersFor(SponsorSlotEnum.SLOT_3)[0];
        Assert.True(career.sponsoring.sign(SponsorSlotEnum.SLOT_3, offer, career));
        BoardFitters.Signed(career, offer.info.name);
        Open(5);
        int Hanging() => Named("Boards").Children.Count(board => board.On && board.name.StartsWith("Board ", StringComparison.Ordinal));
        Assert.Equal(0, Hanging());
        host.Run(4);
        Assert.True(Hanging() > 0);
        Assert.Contains(Named("Boards").Children, board => board.On && board.name == "Carried board");
        host.Run(22);
        Assert.DoesNotContain(Named("Boards").Children, board => board.On == (board.name == "Carried board"));
    }

    [Theory]
    [InlineData(337, 258)]
    [InlineData(250, 500)]
    public void The_camera_shows_nothing_beside_the_picture(float width, float height)
    {
        var size = new Vector2(width, height);
        foreach (var wish in new Vector3[] { new(864, 545, 1.6f), new(-500, 9000, .1f), new(5000, -70, 50) })
        {
            var camera = StadiumCameraView.ClampCamera(wish, size, 6);
            var half = size / (2 * camera.Z * MathF.Max(width / 1440, height / 1120));
            Assert.True(camera.X - half.X >= 0 && camera.X + half.X <= 1440 && camera.Y - half.Y >= 0 && camera.Y + half.Y <= 1120, $"{wish} gives {camera}");
        }
    }
}
