/*
 * Draws new match tasks that suit the club's recent form. Make goes through LADDER and WINS, drops
 * what is taken, impossible or wrong for the tier, and picks one of the rest by chance; Backstop
 * gives a score task that needs no player or fixture. Targets come from TargetFor, fed with the
 * values of a Form built from the newest ten club matches. ValueOf, TailAt and the fixture lookups
 * also serve the counting and the progress lines, so a change to them alters tasks already under
 * way.
 */
using Kestova.Engine;

namespace Kestova.Career;

public static partial class ChallengeTasks
{
    /// <summary>
    /// An index from zero: 5 is the batter at number six.
    /// </summary>
    private const int TailFrom = 5;

    /// <summary>
    /// Reverses the seasons and the cards in each, which relies on both being stored oldest first.
    /// OfType drops the cards that ClubMatch.Of turns down. It runs lazily, so FormOf stops reading
    /// at its tenth match.
    /// </summary>
    public static IEnumerable<ClubMatch> ClubMatchesNewestFirst(Game? game) =>
        (game?.seasonManager?.seasons ?? []).AsEnumerable().Reverse()
            .SelectMany(season => (season.scorecards ?? []).AsEnumerable().Reverse())
            .Select(ClubMatch.Of).OfType<ClubMatch>();

    public static Form FormOf(Game? game) => new(game, [.. ClubMatchesNewestFirst(game).Take(FORM)]);

    /// <summary>
    /// An unknown kind gives 0 rather than an error, and so do "batter" and "bowler", which depend
    /// on a player. DefaultIfEmpty is there because Max throws on an empty list of numbers.
    /// </summary>
    public static int ValueOf(string kind, ClubMatch match)
    {
        var batters = match.batting.battingEleven.batters;
        var bowlers = match.bowling.bowlingEleven.bowlers;
        return kind switch
        {
            "sixes" => batters.Sum(batter => batter.sixes),
            "total" => match.batting.runsScored,
            "dots" => bowlers.Sum(bowler => bowler.getDotBalls()),
            "haul" => bowlers.Select(bowler => bowler.getWicketsTaken()).DefaultIfEmpty().Max(),
            "wickets" => match.bowling.wickets,
            "tail" => TailAt(batters) is var at and >= 0 ? batters[at].runsScored : 0,
            _ => 0,
        };
    }

    /// <summary>The position of the best batter from number six down; -1 when there is none.</summary>
    public static int TailAt(List<Batter> batters)
    {
        int best = -1;
        for (int i = TailFrom; i < batters.Count; i++)
            if (best < 0 || batters[i].runsScored > batters[best].runsScored) best = i;
        return best;
    }

    public static bool Available(Player player) => !player.injuryStatus.isCurrentlyInjured;

    /// <summary>One of the best three of the top six.</summary>
    public static Player? NamedBatter(Game? game) =>
        OneOf((game?.playerTeam?.getStartingEleven() ?? []).Take(6).Where(player => player != null && Available(player))
            .OrderByDescending(player => player.getBattingOVR()));

    /// <summary>One of the three who bowl most.</summary>
    public static Player? NamedBowler(Game? game) =>
        OneOf((game?.playerTeam?.getStartingEleven() ?? []).Where(player => player != null && Available(player) && BowlingLineup.isEligibleBowler(player))
            .OrderByDescending(player => game!.bowlingLineup?.lineup.Count(bowler => bowler == player) ?? 0)
            .ThenByDescending(player => player.getBowlingOVR()));

    /// <summary>
    /// Expects the candidates best first. With fewer than three it picks among those there are, and
    /// with none it returns null.
    /// </summary>
    private static Player? OneOf(IEnumerable<Player> best)
    {
        var three = best.Take(3).ToList();
        return three.Count == 0 ? null : three[Chance.Below(0, three.Count)];
    }

    public static Team? Opponent(MatchDayCalendarItem fixture, Team team) => fixture.opponentOf(team);

    /// <summary>
    /// Takes the lowest match number from nextGame on. A fixture without a match type counts as a
    /// league match. The caller's test runs last, so it can rely on both teams being set and one of
    /// them being this team.
    /// </summary>
    public static MatchDayCalendarItem? NextLeagueFixture(Season? season, Team? team, Predicate<MatchDayCalendarItem> wanted) =>
        season == null || team == null
            ? null
            : season.calendar?
                .Where(fixture => fixture is { homeTeam: not null, awayTeam: not null } && fixture.matchNumber >= season.nextGame
                    && (fixture.homeTeam == team || fixture.awayTeam == team)
                    && (fixture.matchType == null || fixture.matchType.isLeagueMatch()) && wanted(fixture))
                .MinBy(fixture => fixture.matchNumber);

    public static MatchDayCalendarItem? NextAwayFixture(Game? game) =>
        NextLeagueFixture(game?.currentSeason, game?.playerTeam, fixture => fixture.awayTeam == game!.playerTeam);

    public static MatchDayCalendarItem? NextFixtureAbove(Game? game)
    {
        if (game is not { currentSeason: { } season, playerTeam: { } club } || season.getGamesPlayedBy(club) < 1) return null;
        var table = season.getTeamsSortedByPoints();
        // The sides before the club in the table: at index 2 these are the first two. A leader, or
        // a club missing from the table (-1), gets an empty set and so no fixture.
        var above = table.Take(Math.Max(0, table.IndexOf(club))).ToHashSet();
        return above.Count == 0 ? null : NextLeagueFixture(season, club, fixture => above.Contains(Opponent(fixture, club)!));
    }

    public static bool Fits(string id, Game? game) => id switch
    {
        ABOVE => NextFixtureAbove(game) != null,
        AWAY => NextAwayFixture(game) != null,
        _ => true,
    };

    /// <summary>
    /// The drawn tier is stored because TierOf prefers it to the catalogue's: sixes-8 is Easy
    /// there, but drawn as Hard it stays Hard and earns 100 points.
    /// </summary>
    public static MatchTaskChallenge Challenge(string id, Tier tier, int target, int rewardMoney, Player? named) =>
        new(id, target, rewardMoney, Points(tier), named) { tier = (int)tier };

    public static MatchTaskChallenge FirstMatch(int rewardMoney) => Challenge(FIRST_MATCH, Tier.Easy, 1, rewardMoney, null);

    /// <summary>A random task of a tier, of no kind that is taken; null when the tier has none left.</summary>
    public static MatchTaskChallenge? Make(Tier tier, IEnumerable<string> taken, Game? game, int rewardMoney, Form? form)
    {
        form ??= FormOf(game);
        // Compares kinds, not ids, so a held score-200 also rules out score-150. Win tasks are
        // each their own kind.
        var takenKinds = taken.Select(KindOf).ToHashSet();
        List<MatchTaskChallenge> candidates = [];
        foreach (var rung in LADDER)
        {
            if (!rung.Offers(tier) || takenKinds.Contains(rung.kind)) continue;
            bool names = rung.task is NAMED_50 or NAMED_3W;
            // NamedBatter cuts to the top six before it drops the injured, so number seven never
            // moves up. With nobody fit the rung is skipped.
            var named = rung.task switch { NAMED_50 => NamedBatter(game), NAMED_3W => NamedBowler(game), _ => null };
            if (names && named == null) continue;
            var values = named != null ? form.PlayerValues(named, rung.task == NAMED_50) : form.Values(rung.kind);
            // Strict, so a rung whose target would be too easy or too hard for the tier gives -1.
            // Totals of 135 to 180 in steps of five give 165 for Medium, reached in four of the
            // ten.
            int target = TargetFor(rung.kind, values, tier, true);
            if (target < 0) continue;
            string id = rung.task == WICKETS_6 && target >= Inning.WICKETS ? ALL_OUT : rung.task;
            candidates.Add(Challenge(id, tier, target, rewardMoney, named));
        }
        foreach (string id in WINS)
        {
            // With five wins in ten, WIN is Easy and the other three are Medium. No win task is
            // ever Hard.
            var winTier = id == WIN ? WinTier(form.wins, form.played) : WinFamilyTier(form.wins, form.played);
            if (winTier == tier && !takenKinds.Contains(id) && Fits(id, game)) candidates.Add(Challenge(id, tier, 1, rewardMoney, null));
        }
        return candidates.Count == 0 ? null : candidates[Chance.Below(0, candidates.Count)];
    }

    /// <summary>
    /// Not strict, and the total rung covers each tier without a cap, so there is always a target.
    /// It isn't told which kinds are taken; that is left to the caller.
    /// </summary>
    public static MatchTaskChallenge Backstop(Tier tier, Game? game, int rewardMoney, Form? form) =>
        Challenge(SCORE_150, tier, TargetFor("total", (form ?? FormOf(game)).Values("total"), tier, false), rewardMoney, null);

    /// <summary>What a club's town is called when the club is meant.</summary>
    public static string Town(Team team) => team.location?.teamPrefix is { Length: > 0 } prefix ? prefix : team.name;
}
