using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The league table as a player reads it.</summary>
public sealed class StandingsTest() : PageTest("mid-season")
{
    private static List<StandingsTeamItem> Rows => Pages.Root!.FindAll<StandingsTeamItem>();

    [Theory]
    [InlineData(337)]
    [InlineData(250)]
    public void Clubs_slide_to_their_new_places_on_the_first_visit_only(float width)
    {
        Resize(width);
        var order = career.currentSeason.getTeamsSortedByPoints();
        Scene.load(Scene.STANDINGS);
        host.Run(.2);
        Strip($"standings {width}", 8, .25);
        host.Run(2);
        Assert.Equal(order.Select(team => team.name), Rows.OrderByDescending(row => row.Node.Y).Select(row => row.teamName.Text));
        Assert.Equal(order.Count, Rows.Count(row => MathF.Abs(row.Node.WorldBounds().Centre.Y - row.position.Node.WorldBounds().Centre.Y) < 1));
        Picture($"standings end {width}");
        Assert.Empty(WordClashes.Now());
        Assert.False(LeagueMoves.FirstOnStandings(career.currentSeason));
    }

    [Fact]
    public void A_tap_opens_the_squad_but_not_the_own_one_during_a_match()
    {
        Assert.True(StandingsScene.CanOpen(career.playerTeam));
        Assert.True(PlayedCareers.PlayInto(career, userBatsFirst: true, chase: false, overs: 1));
        Assert.False(StandingsScene.CanOpen(career.playerTeam));
    }

    [Fact]
    public void The_measures_fill_the_window()
    {
        var m = StandingsStand.Measure(8, 400, 700, stand: true);
        Assert.Equal((40, 334, 190, 44, 38, 94), (m.row, m.rows, m.chart, m.column, m.crest, m.reach));
        Assert.Equal([4, 34, 64, 94], new[] { 0, 1, 2, 3 }.Select(points => StandingsStand.BarHeight(points, 2, 94, false)));
    }
}
