/*
 * Builds the list row for a season and fills it in. Register hands Templates a factory that lays
 * out the labels and badges and ties the tap to the item. Initialize must then run for each row
 * before a tap, as it sets the season that onClick opens and picks the badges to show. The list
 * marks its two ends through setAsFirstElement and setAsLastElement.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One of the career's seasons in a list of them: where the club finished and what came of it. A tap opens its table.</summary>
public sealed class SeasonViewItemPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/division/season_view_item";

    public Label seasonYear = null!, division = null!, position = null!, positionSuperScript = null!;
    public Node championsLeague = null!, inProgress = null!, promoted = null!, relegated = null!, lostPlayoffs = null!;
    public FadeGroup upLineSegment = null!, downLineSegement = null!;

    private Season season = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        // Badges share one column. A lone one stands at 14; the two that can appear together stand
        // 9 above and 9 below that.
        const float badges = 214, badge = 92;
        var row = new LinedRow("season_view_item", 44);
        var item = new SeasonViewItemPrefab
        {
            upLineSegment = row.Up, downLineSegement = row.Down,
            seasonYear = row.Words("year", 34, 40, 14, Color.White, Align.MiddleLeft),
            division = row.Words("division", 78, 96, 12, SuperOverDraw.Muted, Align.MiddleLeft),
            position = row.Words("position", 172, 20, 18, Color.White, Align.MiddleRight),
            positionSuperScript = row.Words("place", 193, 16, 10, SuperOverDraw.Muted, Align.MiddleLeft, y: 8, tall: 16),
            // No season earns the champions league and something else, except after a lost final: two stand below each other.
            championsLeague = row.Badge("champions_league", "Champions League", VornColor.CHAMPIONS_PURPLE, badges, 5, badge).Node,
            lostPlayoffs = row.Badge("lost_playoffs", "Lost play-offs", VornColor.BANNER_NEGATIVE, badges, 23, badge).Node,
            inProgress = row.Badge("in_progress", "In progress", SuperOverDraw.PanelFill, badges, 14, badge).Node,
            promoted = row.Badge("promoted", "Promoted", VornColor.GREEN, badges, 14, badge).Node,
            relegated = row.Badge("relegated", "Relegated", VornColor.BANNER_NEGATIVE, badges, 14, badge).Node,
        };
        row.Root.Add(new Image { Color = Color.Clear });
        row.Root.Add<SButton>().Click.Bind(item, nameof(onClick));
        row.Root.Add(item);
        return row.Root;
    });

    public void Initialize(Season season)
    {
        this.season = season;
        Team club = game.playerTeam;
        // IndexOf counts from 0, so the top club gets place 1. The club has to be in this season's
        // table, as -1 for an absent one would give place 0.
        int place = season.getTeamsSortedByPoints().IndexOf(club) + 1;
        (seasonYear.Text, division.Text, position.Text) = ($"{season.year}", season.division.printableDivsionTitle, $"{place}");
        // Fits places 1 to 20, with 11, 12 and 13 rightly taking "th".
        positionSuperScript.Text = place switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" };
        bool over = season.isEndOfSeason();
        // A place within the spots counts only once the season is over, only in the first division
        // and only if the app has a Champions League at all.
        championsLeague.On = over && season.division.isFirstDivision() && GameManager.app.hasChampionsLeague() && place <= ChampionsLeague.getNumCLSpotsForCurrentLeague();
        inProgress.On = !over;
        promoted.On = season.isUserTeamPromoted();
        relegated.On = season.isUserTeamRelegated();
        lostPlayoffs.On = over && LostPlayOffs();
    }

    /// <summary>
    /// Each stage has its own test. After a group season the cup run for that year decides, and a
    /// year without a run counts as not lost, because null fails the pattern. A Champions League
    /// season needs a knockout the user's team took part in, a division one play-offs it qualified
    /// for. In both, not having won then means lost.
    /// </summary>
    private bool LostPlayOffs() => season.isChampionsLeagueGroup() ? game.knockoutCupManager.championsLeagueRunFor(season.year) is { won: false }
        : season.isChampionsLeague() ? season.hasChampionsLeagueKnockout() && season.isUserTeamInChampionsLeagueKnockout() && !season.didUserTeamWinChampionsLeague()
        : season.division.arePlayoffsSupported() && season.isUserTeamQualifiedForPlayoffs() && !season.didUserTeamWinPlayOffs();

    /// <summary>
    /// Hides the piece of line that would join this row to one above it; Initialize doesn't bring
    /// it back.
    /// </summary>
    public void setAsFirstElement() => utils.hide(upLineSegment);

    public void setAsLastElement() => utils.hide(downLineSegement);

    public void onClick() => loadStandings(season);
}
