/*
 * Opens the popup for a knockout fixture and gathers what it tells. Register has to have run
 * before Opened can load the template; Opened then finds the panel on which all parts are drawn.
 * load works out the stage and passes it to Show, which hands Build to Fill, and Fill clears the
 * old speech before the parts are drawn. The methods below Build search the season's scorecards
 * for earlier play-offs and for meetings of the two clubs.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Tells of the next knockout match: the road behind and ahead, both clubs face to face, their meetings of the season and
/// the coach's word. News of the cups take the same form (PlayoffQualificationOverlay.Cups.cs); the parts are drawn in
/// PlayoffQualificationOverlay.Parts.cs.
/// </summary>
public sealed partial class PlayoffQualificationOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/playoff_qualification_overlay";

    private const float Inset = 14, Pad = 14, PadTop = 16, Gap = 10;

    /// <summary>The player looks at a club's squad first: what stands here has to be told again when he comes back.</summary>
    public Action? looksAway;

    /// <summary>
    /// Set by Opened; until then neither it nor the two widths below can be read.
    /// </summary>
    private Node panel = null!;
    private float width => panel.Width;
    private float inner => width - 2 * Inset;
    private readonly List<Node> bubbles = [];

    /// <summary>A tie that was just drawn is drawn before the player's eyes.</summary>
    private bool drawing;
    /// <summary>
    /// Filled by SideCards for the draw, together with versus.
    /// </summary>
    private Node[] sideCards = [];
    private Node versus = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("playoff_qualification_overlay", 150);
        var popup = new PlayoffQualificationOverlay
        {
            title = SuperOverDraw.Label("title", panel, "", 18, VornColor.TEXT_GOOD, Align.MiddleCentre),
            acknowledgeButton = SlabLayout.Create(panel, "done_button", "Continue", SlabButton.Size.Large, SlabLayout.Role.Go, null),
        };
        // The click is bound by the name of the method, so the handler has to exist under that
        // name on the popup.
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    });

    public static PlayoffQualificationOverlay load(MatchDayCalendarItem fixture)
    {
        var season = GameManager.currentSeason;
        return Show(fixture, season, PlayoffQualificationSummary.StageOf(season, fixture));
    }

    /// <summary>
    /// Takes the season and the stage from the caller, where load reads them from the present game.
    /// </summary>
    public static PlayoffQualificationOverlay Show(MatchDayCalendarItem fixture, Season season, PlayoffQualificationSummary.Stage stage)
    {
        var popup = Opened();
        popup.Fill(() => popup.Build(fixture, season, stage));
        return popup;
    }

    private static PlayoffQualificationOverlay Opened()
    {
        var popup = Prefabs.loadOverlay<PlayoffQualificationOverlay>(TEMPLATE);
        // The panel made in Register is only a local there, so each opened popup looks up its own
        // by name.
        popup.panel = popup.Node.Child(PopupEntrance.PanelName)!;
        return popup;
    }

    /// <summary>
    /// Speech is stopped and forgotten before the parts run, because Coach adds to the same list
    /// and PlayDraw goes through all of it. The title and the button come from the template and are
    /// only restyled by the parts, so they are named to FillPanel apart.
    /// </summary>
    private void Fill(Action parts) => FillPanel(() =>
    {
        SpeechRow.Stop(bubbles);
        bubbles.Clear();
        parts();
    }, title!.Node, acknowledgeButton!.Node);

    private void Build(MatchDayCalendarItem fixture, Season season, PlayoffQualificationSummary.Stage stage)
    {
        // If the home side is not the user's, the away side is taken to be his. From here on the
        // user comes first, wherever the match is played.
        var (user, opponent) = fixture.homeTeam.isUserTeam() ? (fixture.homeTeam, fixture.awayTeam) : (fixture.awayTeam, fixture.homeTeam);
        var table = season.getTeamsSortedByPoints();
        bool isDivision = PlayoffQualificationSummary.IsDivisionPlayOff(stage);
        var played = isDivision ? PlayedPlayOffs(season, user) : [];
        // True when the first play-off the user played was a lost Qualifier 1 and this is
        // Qualifier 2, which makes it his second chance. Later entries in the list do not matter.
        bool second = stage == PlayoffQualificationSummary.Stage.Qualifier2 && played is [(PlayoffQualificationSummary.Stage.Qualifier1, false), ..];
        int division = season.division.divisonNumber;

        // No summary is given, so its colour is never used.
        float y = Head(PlayoffQualificationSummary.Competition(stage, division), PlayoffQualificationSummary.Title(stage, second), null, default);
        y += Road(isDivision ? PlayoffQualificationSummary.DivisionRoad(stage, played) : PlayoffQualificationSummary.Road(stage, division), y) + Gap;
        y += SideCards([user, opponent], [ClubShortName.Town(user), ClubShortName.Town(opponent)],
            [PlaceLine(stage, season, table, user), PlaceLine(stage, season, table, opponent)], y) + Gap;
        var meetings = MeetingsBetween(season, user, opponent);
        // Clubs that have not met yet get neither the heading nor the gap.
        if (meetings.Count > 0) y += Meetings(meetings, y) + Gap;
        // The smaller index is the better place in the table. Ties are left out of the losses
        // counted for the coach.
        y += Coach(PlayoffQualificationSummary.CoachLine(stage, "the " + opponent.name, table.IndexOf(user) < table.IndexOf(opponent), meetings.Count,
            meetings.Count(meeting => !meeting.won && !meeting.tied), ChampionsLeague.getNumCLSpotsForCurrentLeague(), second), y) + Gap;
        Buttons(y, null, null);
    }

    /// <summary>How a club came here.</summary>
    private static string PlaceLine(PlayoffQualificationSummary.Stage stage, Season season, List<Team> table, Team club)
    {
        // A null from any arm, also when no earlier play-off is found, falls back to the place in
        // the table, where index 0 is told as place 1.
        string? came = stage switch
        {
            PlayoffQualificationSummary.Stage.Qualifier2 or PlayoffQualificationSummary.Stage.DivisionFinal => PlayoffQualificationSummary.LastPlayOffResult(season, club),
            PlayoffQualificationSummary.Stage.ChampionsLeagueFinal when PlayOffs(season, club).LastOrDefault() is { } semi => Semi(semi.getMargin(), semi),
            _ => null,
        };
        return came ?? PlayoffQualificationSummary.Place(stage, table.IndexOf(club) + 1, season.getPoints(club));

        // Only one of the two numbers is set: a win by 5 wickets passes 0 runs and 5 wickets.
        static string Semi(Scorecard.Margin margin, Scorecard card) => PlayoffQualificationSummary.SemiLine(card.getWinningTeamOrNullIfTie() == null,
            margin.byRuns ? margin.value : 0, margin.byRuns ? 0 : margin.value, card.wasDecidedBySuperOver());
    }

    /// <summary>
    /// A card without a second innings is passed over. The order is that of the season's
    /// scorecards, on which the callers rely for the first and the last.
    /// </summary>
    private static IEnumerable<Scorecard> PlayOffs(Season season, Team club) =>
        season.scorecards.Where(card => card.matchDayItem.matchType.isLeaguePlayoffMatch() && card.isTeamPlaying(club) && card.secondInning != null);

    private static List<(PlayoffQualificationSummary.Stage stage, bool won)> PlayedPlayOffs(Season season, Team user) =>
        [.. PlayOffs(season, user).Select(card => (PlayoffQualificationSummary.StageOf(season, card.matchDayItem), season.resolveKnockoutMatchWinner(card) == user))];

    /// <summary>The last two league matches of the season between both.</summary>
    private static List<PlayoffQualificationSummary.Meeting> MeetingsBetween(Season season, Team user, Team opponent)
    {
        // The play-offs are taken out so that the position in this list is the match number: index
        // 6 becomes match 7. A card whose fixture is not in it gives -1 + 1 = 0 and is dropped
        // below.
        var league = season.getPlayerCalendar(user).FindAll(fixture => !fixture.matchType.isLeaguePlayoffMatch());
        var met = from card in season.scorecards
                  where !card.matchDayItem.matchType.isLeaguePlayoffMatch() && card.isTeamPlaying(user) && card.isTeamPlaying(opponent) && card.secondInning != null
                  let match = league.IndexOf(card.matchDayItem) + 1
                  where match > 0
                  let winner = card.getWinningTeamOrNullIfTie()
                  select new PlayoffQualificationSummary.Meeting(match, winner == user, winner == null, MarginWords(card, winner == user));
        return [.. met.TakeLast(2)];
    }

    /// <summary>Shorter than the calendar's: two stand side by side.</summary>
    private static string MarginWords(Scorecard card, bool won)
    {
        var margin = card.getMargin();
        // Asked first, because without a result there is no margin to put into words.
        if (margin.noResult) return "No result";
        bool superOver = card.wasDecidedBySuperOver();
        string words = PlayoffQualificationSummary.Margin(won, card.getWinningTeamOrNullIfTie() == null, margin.byRuns ? margin.value : 0, margin.byRuns ? 0 : margin.value, superOver);
        // The mark is left out after a super over, which decided the match itself.
        return margin.dls && !superOver ? words + " (DLS)" : words;
    }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        // Stops the speech when the popup goes off, as Fill does before it draws anew.
        SpeechRow.Stop(bubbles);
    }
}
