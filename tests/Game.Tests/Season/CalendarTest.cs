using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class CalendarTest() : PageTest("mid-season")
{
    private static CalendarView View => Pages.Root!.Find<CalendarView>()!;

    private static readonly CalendarActions None = new(_ => { }, _ => { }, _ => { }, () => { }, () => { });

    [Fact]
    public void The_next_match_moves_into_its_row_when_the_ground_is_hidden()
    {
        Open(Scene.CALENDAR);
        // The page is built anew when a worker has read the ground: a tap in that very frame would be lost.
        Until(() => View.art != CalendarView.ArtState.Loading);
        host.Run(1);
        Assert.NotNull(Find("hide ground"));
        Assert.False(Named("conditions").On);
        Tap("hide ground");
        host.Run(.5);
        Assert.False(Named("hero").On);
        Assert.True(Named("conditions").On);
        Picture("calendar-folded");
        Tap("show ground");
        host.Run(.5);
        Assert.True(Named("hero").On);
        Tap("All seasons tab");
        Assert.NotNull(Find("season " + career.currentYear));
        Picture("calendar-career");
    }

    [Fact]
    public void A_result_arrives_once_and_only_in_its_own_career()
    {
        CalendarScene.ResultPlayed(career);
        Assert.True(CalendarScene.TakeResultToLand(career));
        Assert.False(CalendarScene.TakeResultToLand(career));
        CalendarScene.ResultPlayed(null);
        Assert.False(CalendarScene.TakeResultToLand(career));

        CalendarScene.ResultPlayed(career);
        Open(Scene.CALENDAR);
        host.Run(1);
        View.Show(CalendarModelBuilder.Season(career, None), CalendarModelBuilder.Career(career, None), landResult: true);
        Strip("calendar-result", 6, .2);
        Assert.Equal(18.2f, Named("rolling").Position.Y, .01f);
    }

    [Fact]
    public void A_result_arrives_in_the_letters_in_which_it_stays()
    {
        Open(Scene.CALENDAR);
        for (int width = 240; width <= 337; width += 4)
        {
            Stage.Resize((int)(width * Stage.AreaSize.Y / 600), (int)Stage.AreaSize.Y);
            host.Frame();
            Show(landResult: true);
            int row = Named("rows").Children.ToList().FindIndex(row => row.Named("rolling") != null);
            var arrived = Letters(row);
            Show(landResult: false);
            Assert.Subset(arrived, Letters(row));
        }

        void Show(bool landResult) => View.Show(CalendarModelBuilder.Season(career, None), CalendarModelBuilder.Career(career, None), landResult);

        static HashSet<(string, float)> Letters(int row) => [.. Named("rows").Children[row].FindAll<Label>().Select(label => (label.Text, label.Size))];
    }

    [Theory]
    [InlineData(277)]
    [InlineData(240)]
    public void In_a_narrow_window_a_season_tells_less_and_nothing_by_halves(int width)
    {
        Resize(width);
        Open(Scene.CALENDAR);
        CalendarSeasonHistory champions = new() { Year = 2030, Division = "Division 2", Outcome = "Promoted as champions", Detail = "9W 5L", TrophyKey = "league-d2" },
            second = new() { Year = 2029, Division = "Division 2", Outcome = "Lost the play-off", Detail = "9W 4L 1T · 28 pts", CupLine = "Cup · out in the quarter-finals" };
        View.Show(CalendarModelBuilder.Season(career, None), new("2 seasons", [champions, second]), landResult: false);
        View.SwitchView(true);
        Picture("calendar-career-narrow");
        Assert.DoesNotContain(Named("rows").FindAll<Label>(), label => label.Text.TrimEnd() is [.., '·' or '…']);
    }

    [Fact]
    public void Only_a_match_of_the_calendar_arrives_in_it()
    {
        var card = career.currentSeason.scorecards.FindLast(card => card.matchDayItem.isUserTeamGame())!;
        CalendarScene.ResultPlayed(null);
        foreach (var (type, lands) in new[] { (Career.MatchType.DAILY_TOURNAMENT, false), (Career.MatchType.LEGENDS_MATCH, false), (Career.MatchType.KNOCKOUT_CUP, true),
            (Career.MatchType.LEAGUE_GROUP_MATCH, true) })
        {
            card.matchDayItem.matchType = type;
            career.sendOnUserMatchEndEvent(card);
            Assert.Equal(lands, CalendarScene.TakeResultToLand(career));
        }
    }

    [Fact]
    public void The_career_tells_of_what_was_built()
    {
        career.bank.balance = 50_000_000;
        int told = career.timelineManager.timeline.Count;
        Open(Scene.STADIUM);
        Tap("Preview stadium upgrade");
        Tap("Confirm upgrade");
        Open(Scene.YOUTH_ACADEMY);
        Tap("preview academy upgrade");
        Tap("Confirm upgrade");
        Assert.Equal(told + 2, career.timelineManager.timeline.Count);
        var events = CalendarModelBuilder.Career(career, None).Seasons[0].Events;
        Assert.Equal(["Youth academy upgraded · Academy level: 2", "Stadium upgraded · New capacity: 10,000 people"], events.Take(2));
    }

    [Fact]
    public void The_career_s_line_counts_the_promotions()
    {
        PlayedCareers.Open("ten-seasons");
        int promotions = GameManager.seasons.Count(season => season.isUserTeamPromoted());
        Assert.True(promotions > 0);
        Assert.Contains(utils.countOf(promotions, "promotion"), CalendarModelBuilder.Career(career, None).Line);
    }

    [Fact]
    public void Evening_and_night_lie_over_the_ground()
    {
        Open(Scene.CALENDAR);
        host.Run(1);
        foreach (var time in new[] { MatchTime.Time.Late, MatchTime.Time.Night })
        {
            var model = CalendarModelBuilder.Season(career, None);
            (model.Hero.Time, model.Hero.Kind) = (time, CalendarHeroKind.Home);
            View.Show(model, CalendarModelBuilder.Career(career, None), landResult: false);
            // The ground's picture is read by a worker.
            int lamps = time == MatchTime.Time.Night ? 4 : 0;
            Until(() => Find("art")!.Children.Count(node => node.name == "lamp") == lamps);
            Picture("calendar-" + time);
        }
    }

    [Theory]
    [InlineData(3, 5, 10, 12, "2 pts off 4th", false)]
    [InlineData(3, 2, 14, 12, "2 pts clear of 5th", true)]
    [InlineData(3, 4, 12, 12, "level with 5th", false)]
    [InlineData(0, 1, 0, 0, null, false)]
    public void Play_offs_say_how_far_they_are(int played, int position, int points, int cutoff, string? standing, bool isIn)
    {
        Assert.Equal("Top four qualify", CalendarWords.MilestoneLine(false, 4, played, position, points, cutoff, out var said, out bool inside));
        Assert.Equal((standing, isIn), (said, inside));
    }
}
