/*
 * Shows the running match on one page and keeps it in step with the live match controller.
 * UpdateUI reduces the match to a small shape tuple, and Draw rebuilds the nodes when that tuple
 * differs from the last one drawn. Otherwise the labels kept in clubs and chase just get new
 * words. Draw leaves those labels blank, so the filling that follows it in UpdateUI has to run
 * after it. Arrive then animates the nodes held in stamps and strips, and StopMoving kills those
 * tweens before a rebuild or when the page is destroyed.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The match at a glance: both clubs and what they do, the chase, pitch and weather. The cards stand in MatchInfoPage.Cards.cs.</summary>
public sealed partial class MatchInfoPage : GameplayViewBaseBehavior, LiveChipCard.IPage
{
    private const float Gap = 8, ChaseHeight = 14, LinksGap = 10;

    /// <summary>
    /// Kept so that StopMoving can kill tweens whose nodes are about to be cleared.
    /// </summary>
    private readonly List<Tween> tweens = [];

    /// <summary>What pops in when the page arrives, and the strips that grow.</summary>
    private readonly List<Node> stamps = [], strips = [];
    /// <summary>
    /// The two labels of each club, so that Say can rewrite them without a rebuild.
    /// </summary>
    private readonly Dictionary<Team, (Label State, Label Score)> clubs = [];
    private Node content = null!;
    private Label? chase;

    /// <summary>What decides the page's shape; between its changes only words change.</summary>
    private (bool First, bool Second, bool Chase, bool Live, bool SuperOver)? drawn;

    /// <summary>
    /// Read afresh at each use, so the page never holds on to a controller, and null has to be
    /// handled wherever it is read.
    /// </summary>
    private static MatchController? match => MatchController.currentMatchController;

    public static MatchInfoPage Create(Node body)
    {
        var node = new Node("match_info_page", body);
        var page = node.Add(new MatchInfoPage { content = LiveChipCard.ScrollContent(node) });
        // The links and the chase line are fitted to the width, so a new width needs a rebuild
        // even when the shape is the same.
        FollowsWidth.Later(page.content, _ => page.DrawAnew());
        return page;
    }

    /// <summary>
    /// The order of the tests matters: wickets count only once the club has batted. With 10 wickets
    /// a finished innings reads "All out", with 7 "Innings done", while a club with no innings yet
    /// falls to "Bowling".
    /// </summary>
    public static string StateOf(bool batting, bool batted, int wickets) => batting ? "Batting" : !batted ? "Bowling" : wickets > 9 ? "All out" : "Innings done";

    /// <summary>Rich text.</summary>
    public static string ScoreText(string? score, string overs) =>
        score == null ? LiveMatchLines.YetToBat : score.Replace(" ", "") + Markup.Sized(Markup.Colored(" " + overs, VornColor.TEXT_MUTED), 12);

    /// <summary>Rich text. The club's name is its owner's.</summary>
    public static string ChaseText(string club, int runs, int balls, double rate) => $"{Markup.Literal(club)} need {runs} off {utils.countOf(balls, "ball")}"
        + Markup.Colored($" · {utils.getNumberWithDecimalPointForDisplay(rate)} an over", VornColor.TEXT_MUTED);

    /// <summary>
    /// Needs the second innings to be the current one and not yet ended; the runs, balls and
    /// wickets then go to isLiveChase for the last word.
    /// </summary>
    public static bool LiveChase(MatchController match) => match.currentInning is { } inning && inning == match.scorecard.secondInning && !inning.isEndOfInning()
        && LiveMatchLines.isLiveChase(match.scorecard.getRunsToWin(), inning.getBallsLeft(), inning.wickets);

    /// <summary>
    /// The width is ignored: this is the height the last Draw worked out, so it is stale until
    /// UpdateUI has run.
    /// </summary>
    public float PreferredHeight(float width) => content.Height;

    public override void UpdateUI()
    {
        // Without a match nothing is touched, and drawn keeps its value.
        if (match is not { scorecard: { } scorecard } controller) return;
        bool chasing = LiveChase(controller);
        string? superOver = SuperOverWords.InfoLine(scorecard);
        var shape = (scorecard.firstInning != null, scorecard.secondInning != null, controller.currentInning == scorecard.secondInning, chasing, superOver != null);
        // A null drawn differs from any shape, so the first call draws. The chase line gets its
        // room for a super over too.
        if (drawn != shape) Draw(controller, chasing || superOver != null);
        drawn = shape;
        foreach (var (club, (state, score)) in clubs) Say(controller, club, state, score);
        if (chase == null) return;
        // The super over's line goes before the chase when both are there. The label reads markup,
        // hence Literal.
        if (superOver != null) chase.Text = Markup.Literal(superOver);
        else if (chasing) SayChase(chase, controller.currentInning!, scorecard);
    }

    private void DrawAnew()
    {
        // Forgetting the shape is what makes UpdateUI draw again. The card above is refreshed
        // last, because the height it may ask for comes from that Draw.
        drawn = null;
        UpdateUI();
        Node.Above<LiveChipCard>()?.Refresh();
    }

    /// <summary>A narrow page gets the club's short name.</summary>
    private static void SayChase(Label chase, Inning inning, Scorecard scorecard)
    {
        // Tries the full name, then the short one, and measures after setting the text. If neither
        // fits, the line below the loop does without a club.
        foreach (string club in new[] { inning.battingTeam.name, ClubShortName.Of(inning.battingTeam) })
        {
            chase.Text = ChaseText(club, scorecard.getRunsToWin(), inning.getBallsLeft(), scorecard.getRequiredRunRate());
            if (chase.TextWidth <= chase.Node.Width) return;
        }
        chase.Text = LiveMatchLines.chaseLine(scorecard.getRunsToWin(), inning.getBallsLeft());
    }

    private static void Say(MatchController match, Team club, Label state, Label score)
    {
        var innings = MatchHeaderClubs.InningsOf(match.scorecard, club);
        // The current innings counts as batting even if it has ended, so batted needs an ended
        // innings that is no longer current. Both are false when the club has no innings, which is
        // why the score may be read wherever scored is true.
        bool batting = innings != null && innings == match.currentInning, batted = !batting && innings?.isEndOfInning() == true;
        (state.Text, state.Color) = (StateOf(batting, batted, innings?.wickets ?? 0), batting ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED);
        bool scored = batting || batted;
        (score.Text, score.Size, score.Color) = (ScoreText(scored ? innings!.getScoreForDisplay() : null, innings?.getOversReadable() ?? ""), scored ? 18 : 12,
            scored ? Color.White : VornColor.TEXT_MUTED);
    }

    private void Draw(MatchController controller, bool withChase)
    {
        // The tweens go first, since they move nodes that the next line clears. The lists and
        // labels must be emptied with them, or later updates would write to nodes that are gone.
        StopMoving();
        content.Clear();
        stamps.Clear();
        strips.Clear();
        clubs.Clear();
        chase = null;

        float y = AddClubs(controller);
        if (withChase)
        {
            chase = AcademyRows.Label(content, "", 0, 0, 0, 0, 12, Color.White, Align.MiddleCentre);
            (chase.Node.name, chase.Markup) = ("chase", true);
            LiveChipCard.Span(chase.Node, 0, 0, y + Gap, ChaseHeight);
            // The chase line pushes all below it down by 8 + 14 = 22.
            y += Gap + ChaseHeight;
        }
        y += Gap;
        y += AddConditions(controller, y) + LinksGap;

        var scorecard = Link("scorecard", "Scorecard", () => Scene.loadLiveScorecard(controller.scorecard));
        var table = Link("league_table", "League table", () => loadStandings(GameManager.currentSeason));
        // Each link gets at most half of what the gap leaves: on a width of 300 that is (300 - 10)
        // / 2 = 145.
        foreach (var link in new[] { scorecard, table }) link.Width = MathF.Min(link.Width, (content.Width - LinksGap) / 2);
        // Centres the pair as one block. With widths 100 and 90, half is 100, so the middles lie
        // at -50 and 55, and the links cover -100 to 0 and 10 to 100.
        float half = (scorecard.Width + LinksGap + table.Width) / 2;
        LiveChipCard.FromMiddle(scorecard, scorecard.Width / 2 - half, y, scorecard.Width, scorecard.Height);
        LiveChipCard.FromMiddle(table, half - table.Width / 2, y, table.Width, table.Height);
        content.Height = y + scorecard.Height;

        Node Link(string name, string words, Action action) => SlabLayout.Create(content, name, words, SlabButton.Size.Regular, SlabLayout.Role.Go, action).Node;
    }

    // ---- arriving -------------------------------------------------------------------------------------------------

    public void Arrive()
    {
        foreach (var strip in strips)
        {
            strip.Scale = new(0, 1);
            tweens.Add(Tween.Scale(strip, 1, .5, .05).Ease(Ease.OutCubic));
        }
        for (int i = 0; i < stamps.Count; i++)
        {
            // The last stamp is timed differently: it starts at .3 and ends at .66, when the
            // others are done at .54. Whatever fills stamps must therefore add that one last.
            bool versus = i == stamps.Count - 1;
            double length = versus ? .36 : .42, delay = versus ? .3 : .12;
            var group = stamps[i].FindOrAdd<FadeGroup>();
            (stamps[i].Scale, group.Opacity) = (new(1.3f), 0);
            tweens.Add(Tween.Scale(stamps[i], 1, length, delay).Ease(Ease.OutBack));
            tweens.Add(Tween.Fade(group, 1, length * .6, delay));
        }
    }

    private void StopMoving()
    {
        foreach (var tween in tweens) tween.Kill();
        tweens.Clear();
    }

    protected override void Destroyed() => StopMoving();
}
