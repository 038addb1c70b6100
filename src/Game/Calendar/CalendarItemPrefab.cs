/*
 * Builds and fills the rows of a plain fixture list: one kind for a match of the user's club, one
 * for a play-off without known clubs. Each kind registers a template that lays out its nodes and
 * attaches the component with its fields set. After a row is made from it, the initialising method
 * must run before a tap, as it stores the item and season that the scorecard lookup needs. The
 * list then marks the ends, which hides the line segment that would lead past them.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A row of a plain list of fixtures.</summary>
public abstract class CalendarItemPrefab : ProjectBaseBehavior
{
    /// <summary>
    /// The invariant culture keeps the month in English whatever the device is set to, as in "Mar
    /// 5".
    /// </summary>
    protected static string DateOf(DateTime day) => day.ToString("MMM d", CultureInfo.InvariantCulture);
}

/// <summary>One of the club's fixtures, with its result once it is played.</summary>
public sealed class MatchDayCalendarItemPrefab : CalendarItemPrefab
{
    public const string TEMPLATE = "prefabs/calendar/match_day";

    public Label teamAgainst = null!, type = null!, stadium = null!, date = null!, resultText = null!;
    public Image logo = null!, resultBanner = null!;
    public Button underlayButton = null!, scorecardViewArrow = null!;
    public Node clBanner = null!;
    public FadeGroup upLineSegment = null!, downLineSegment = null!;

    public MatchDayCalendarItem item { get; private set; } = null!;
    public Season season { get; private set; } = null!;

    /// <summary>
    /// Registration has to come before a row is asked for by this template's name. The component
    /// goes on the root only after its labels, images and buttons are set.
    /// </summary>
    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        const float height = 52, right = 241;
        var row = new LinedRow("match_day", height);
        var banner = row.Badge("result", "", SuperOverDraw.PanelFill, right, 9, 48);
        var prefab = new MatchDayCalendarItemPrefab
        {
            upLineSegment = row.Up, downLineSegment = row.Down,
            date = row.Words("date", 32, 44, 12, SuperOverDraw.Muted, Align.MiddleLeft),
            logo = SuperOverDraw.Place(new Node("logo", row.Root), 78, 11, 30, 30).Add(new Image { KeepAspect = true, TakesTaps = false }),
            teamAgainst = row.Words("team", 116, right - 120, 14, Color.White, Align.MiddleLeft, y: 8, tall: 18),
            type = row.Words("type", 116, 60, 10, SuperOverDraw.Muted, Align.MiddleLeft, y: 28, tall: 14),
            stadium = row.Words("stadium", 178, 90, 10, SuperOverDraw.Muted, Align.MiddleLeft, y: 28, tall: 14),
            resultBanner = banner, resultText = banner.Node.Find<Label>()!,
            clBanner = SuperOverDraw.Picture("champions_league", row.Root, Prefabs.loadSprite("Calendar/Trophies/champions-cup"), 272, 28, 16).Node,
        };
        row.Root.Add(new Image { Color = Color.Clear });
        prefab.underlayButton = row.Root.Add<SButton>();
        var arrow = SuperOverDraw.Picture("arrow", row.Root, Prefabs.loadSprite("icons/arrow_next"), 293, 19, 14);
        // The arrow carries a button of its own, so its picture has to receive taps; the logo
        // above is told not to, which leaves them to the row.
        arrow.TakesTaps = true;
        prefab.scorecardViewArrow = arrow.Node.Add<SButton>();
        // Row and arrow share one handler, so a tap on either opens the same scorecard.
        foreach (var button in new[] { prefab.underlayButton, prefab.scorecardViewArrow }) button.Click.Bind(prefab, nameof(viewScorecard));
        row.Root.Add(prefab);
        return row.Root;
    });

    public void Initialize(MatchDayCalendarItem item, Season season)
    {
        (this.item, this.season) = (item, season);
        // Expects the user's club on one of the two sides. If it isn't the home team, the home
        // team is taken as the rival.
        bool home = item.homeTeam.isUserTeam(), league = season.isChampionsLeague();
        Team rival = home ? item.awayTeam : item.homeTeam;
        (date.Text, stadium.Text, teamAgainst.Text, logo.Sprite) = (DateOf(item.dateTime), item.homeTeam.location.town, rival.name, rival.sprite);
        // Only the Champions League tells its play-offs apart, by match number: with 14 league
        // games, match 16 is the final and match 15 a semi-final. Elsewhere any play-off match
        // reads "PLAY-OFF".
        type.Text = !item.matchType.isLeaguePlayoffMatch() ? home ? "HOME" : "AWAY"
            : !league ? "PLAY-OFF" : item.matchNumber == season.numGames + 2 ? "FINAL" : "SEMI-FINAL";
        clBanner.On = league;

        // A row is in one of three states. The next match shows its banner and town, a played one
        // its banner and arrow, and a later one the town alone. The next match is never looked up
        // for a scorecard.
        bool next = season.getPlayerNextGame() == item;
        var played = next ? null : season.getScorecardForMatchDay(item.matchNumber);
        resultBanner.Node.On = next || played != null;
        scorecardViewArrow.Node.On = played != null;
        stadium.Node.On = played == null;
        if (next) resultText.Text = "NEXT";
        // Without a result there is nothing to colour, so the banner of the next match keeps the
        // fill it has.
        if (played == null) return;
        var winner = played.getWinningTeamOrNullIfTie();
        resultText.Text = winner == null ? "TIE" : winner.isUserTeam() ? "WIN" : "LOSS";
        // A tie leaves the banner's colour as it is, which on a new row is the panel fill from the
        // template.
        if (winner != null) resultBanner.Color = winner.isUserTeam() ? VornColor.LIST_BACKGROUND_GREEN : VornColor.LIST_BACKGROUND_RED;
    }

    public void viewScorecard()
    {
        // Looks the card up at the time of the tap. The whole row is a button even before the
        // match, and then finds no card and does nothing.
        if (season.getScorecardForMatchDay(item.matchNumber) is { } card) Scene.loadScorecardAdditive("Back", card, seen: false);
    }

    /// <summary>
    /// The first row has nothing above it to join up with, so the upper piece of the connecting
    /// line goes.
    /// </summary>
    public void setAsFirstElement() => utils.hide(upLineSegment);

    public void setAsLastElement() => utils.hide(downLineSegment);
}

/// <summary>A play-off whose clubs aren't known yet.</summary>
public sealed class MatchDayEmptyPlayoffCalendarItem : CalendarItemPrefab
{
    public const string TEMPLATE = "prefabs/calendar/empty_playoff";

    public Label playoffDate = null!, promotionText = null!, typeText = null!;
    public Node downLineSegment = null!;

    /// <summary>
    /// Holds no button and no result: until the clubs are known there is only a date, a name and
    /// what is at stake.
    /// </summary>
    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var row = new LinedRow("empty_playoff", 52);
        row.Root.Add(new MatchDayEmptyPlayoffCalendarItem
        {
            downLineSegment = row.Down.Node,
            playoffDate = row.Words("date", 32, 44, 12, SuperOverDraw.Muted, Align.MiddleLeft),
            typeText = row.Words("type", 78, 225, 14, SuperOverDraw.Gold, Align.MiddleLeft, y: 8, tall: 18),
            promotionText = row.Words("promotion", 78, 225, 10, SuperOverDraw.Muted, Align.MiddleLeft, y: 28, tall: 14),
        });
        return row.Root;
    });

    /// <summary>
    /// For a promotion play-off of the current season. The winner moves up to the next lower
    /// number, so in division 3 the text names division 2.
    /// </summary>
    public void Initialise(DateTime datetime) =>
        Initialise(datetime, "Play-off", $"WINNER GETS PROMOTED TO DIVISION {game.currentSeason.division.divisonNumber - 1}");

    /// <summary>
    /// For a play-off with another name or another prize; it sets the texts exactly as given, apart
    /// from formatting the date.
    /// </summary>
    public void Initialise(DateTime datetime, string typeLabel, string description) =>
        (playoffDate.Text, typeText.Text, promotionText.Text) = (DateOf(datetime), typeLabel, description);

    public void setAsLastElement() => downLineSegment.On = false;
}
