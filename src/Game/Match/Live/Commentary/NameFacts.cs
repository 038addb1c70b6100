/*
 * Gathers what past scorecards tell of a player into the TapAnswers.Who from which
 * TapAnswers.FactFor picks its one fact. The constructor adds up this year's runs and wickets and
 * the club's matches once, and Of answers from those sums. The last meeting, a player's matches
 * and the other side's captain are looked up when first asked for and then kept. Nothing is
 * refreshed afterwards, so an instance serves one match and the standing before it.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the career knows of the players of a live match. The match itself doesn't count yet.</summary>
public sealed class NameFacts
{
    private readonly MatchController match;
    private readonly Game game;
    private readonly Team yours;

    /// <summary>Of this year: in all matches, and in those of the league alone.</summary>
    private readonly Dictionary<Player, int> runs = Sums(), wickets = Sums(), leagueRuns = Sums(), leagueWickets = Sums();
    /// <summary>
    /// Zero where the league has no figures yet; Of then names nobody as having the most.
    /// </summary>
    private readonly int mostRuns, mostWickets;
    private readonly int clubPlayed;

    private readonly Dictionary<Player, int> playedOf = Sums();
    private readonly Dictionary<Team, Player?> tossers = [];
    private Scorecard? lastMet;
    private bool lastMetRead;

    /// <summary>
    /// The fields are set first because Whole reads match and Cards reads game.
    /// </summary>
    public NameFacts(Game game, MatchController match)
    {
        (this.game, this.match, yours) = (game, match, game.playerTeam!);
        var year = game.currentSeason is { } current ? game.seasonManager.getSeason(current.year) : [];
        Sum(year, runs, wickets, withCup: true);
        Sum(year.Where(season => !season.isChampionsLeague()), leagueRuns, leagueWickets, withCup: false);
        // DefaultIfEmpty supplies a 0, as Max would throw on an empty sequence at the start of a
        // season.
        mostRuns = leagueRuns.Values.DefaultIfEmpty().Max();
        mostWickets = leagueWickets.Values.DefaultIfEmpty().Max();
        clubPlayed = Cards().Count(card => card.isTeamPlaying(yours)) + Folded().Sum(totals => totals.matches.Count);
    }

    /// <summary>
    /// Without a player or team the answer is empty, and FactFor finds nothing to say. For the
    /// other side played, clubPlayed and lastMatch stay at their defaults, and the captain is the
    /// one TossView gives.
    /// </summary>
    public TapAnswers.Who Of(Player? player, Team? team)
    {
        if (player == null || team == null) return default;
        var who = new TapAnswers.Who
        {
            yours = team == yours, runs = Got(runs, player), wickets = Got(wickets, player),
            leadsRuns = Leads(runs, player, team), leadsWickets = Leads(wickets, player, team),
            mostRuns = mostRuns > 0 && Got(leagueRuns, player) >= mostRuns, mostWickets = mostWickets > 0 && Got(leagueWickets, player) >= mostWickets,
        };
        Met(player, team, ref who);
        if (!who.yours) return who with { captain = player == Tosser(team) };
        return who with
        {
            lastMatch = GuardOfHonour.Honours(player, match.calendarItem), clubPlayed = clubPlayed, played = Played(player), captain = player == team.teamCaptain,
        };
    }

    // ---- sums ---------------------------------------------------------------------------------------

    private static Dictionary<Player, int> Sums() => new(ReferenceEqualityComparer.Instance);

    private static int Got(Dictionary<Player, int> sums, Player player) => sums.GetValueOrDefault(player);

    /// <summary>
    /// Level with a team-mate still leads: two men on 300 both do, until another has 301. Nobody
    /// leads with 0.
    /// </summary>
    private static bool Leads(Dictionary<Player, int> sums, Player player, Team team) =>
        Got(sums, player) is >= 1 and var own && team.players?.Exists(mate => Got(sums, mate) > own) != true;

    private void Sum(IEnumerable<Season> seasons, Dictionary<Player, int> bats, Dictionary<Player, int> takes, bool withCup)
    {
        // A folded season keeps its cup cards and has no others.
        foreach (var season in seasons.Where(season => season.scorecards != null))
            foreach (var card in (withCup ? season.getScorecardsWithCup() : season.scorecards).Where(Whole))
                foreach (var inning in new[] { card.firstInning, card.secondInning })
                {
                    // Got gives 0 for a player not yet entered, so innings of 40 and 25 leave 65.
                    foreach (var batter in Batters(inning)) bats[batter.batsman] = Got(bats, batter.batsman) + batter.runsScored;
                    foreach (var bowler in Bowlers(inning)) takes[bowler.player] = Got(takes, bowler.player) + bowler.getWicketsTaken();
                }
    }

    // ---- the past ------------------------------------------------------------------------------------

    private bool Whole(Scorecard? card) => card is { firstInning: not null, secondInning: not null } && card != match.scorecard;

    /// <summary>
    /// Follows the order of the seasons list, on which LastMet relies for the latest meeting.
    /// </summary>
    private IEnumerable<Scorecard> Cards() => game.seasonManager.seasons.SelectMany(season => season.getScorecardsWithCup()).Where(Whole);

    /// <summary>
    /// OfType drops the seasons whose totals are null.
    /// </summary>
    private IEnumerable<SeasonTotals> Folded() => game.seasonManager.seasons.Select(season => season.totals).OfType<SeasonTotals>();

    /// <summary>
    /// Entries without a player are left out, since a null can't be a dictionary key.
    /// </summary>
    private static IEnumerable<Batter> Batters(Inning? inning) => inning?.battingEleven?.batters.Where(batter => batter.batsman != null) ?? [];

    private static IEnumerable<Bowler> Bowlers(Inning? inning) => inning?.bowlingEleven?.bowlers.Where(bowler => bowler.player != null) ?? [];

    /// <summary>
    /// Any team that didn't bat first gets the second innings, so callers check isTeamPlaying
    /// beforehand.
    /// </summary>
    private static Inning BattedBy(Scorecard card, Team team) => card.teamBattingFirst == team ? card.firstInning : card.secondInning;

    private Scorecard? LastMet()
    {
        // The flag is kept apart from the card because null is a valid answer: the clubs haven't
        // met, and the search needn't run again.
        if (!lastMetRead) lastMet = Cards().LastOrDefault(card => card.isTeamPlaying(match.scorecard.teamBattingFirst) && card.isTeamPlaying(match.scorecard.teamBattingSecond));
        lastMetRead = true;
        return lastMet;
    }

    private void Met(Player player, Team team, ref TapAnswers.Who who)
    {
        if (LastMet() is not { } card || !card.isTeamPlaying(team)) return;
        var batted = BattedBy(card, team);
        // Being listed in the team's batting eleven is what counts as having played; otherwise who
        // stays untouched.
        if (Batters(batted).FirstOrDefault(batter => batter.batsman == player) is not { } then) return;
        (who.met, who.metRuns, who.metNotOut) = (true, then.hasNotBatted() ? 0 : then.runsScored, then.isBatting());
        // His bowling stands in the innings his team didn't bat.
        var bowled = batted == card.firstInning ? card.secondInning : card.firstInning;
        if (Bowlers(bowled).FirstOrDefault(bowler => bowler.player == player) is { } spell && spell.getBallsBowled() > 0)
            (who.metWickets, who.metConceded) = (spell.getWicketsTaken(), spell.getRunsConceded());
    }

    private int Played(Player player)
    {
        if (playedOf.TryGetValue(player, out int known)) return known;
        int cards = Cards().Count(card => card.isTeamPlaying(yours) && !card.firstInning.neverStarted() && Batters(BattedBy(card, yours)).Any(batter => batter.batsman == player));
        // Folded seasons add the matches of his line in their totals: 3 cards and a line of 12
        // make 15.
        return playedOf[player] = cards + Folded().Sum(totals => totals.lineOf(player)?.matches ?? 0);
    }

    private Player? Tosser(Team team)
    {
        // A null captain is stored too, so each team is looked up once.
        if (!tossers.TryGetValue(team, out var captain)) tossers[team] = captain = TossView.CaptainOf(team, PitchPhase.PitchOf(match.scorecard));
        return captain;
    }
}
