using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>One player's record, season by season, read from the career when his page opens. How matches add up stands in PlayerStatsPage.Tally.cs.</summary>
public sealed partial class PlayerStatsPage
{
    public enum Competition { League = 0, Cup = 1, ChampionsLeague = 2 }

    /// <summary>The option that stands for all seasons.</summary>
    public const int Career = 0;
    public const string Dash = "–";

    /// <param name="scorecard">None for the best spell of a season whose scorecards are gone.</param>
    public sealed record Match(Scorecard? scorecard, Competition competition, Team opponent, bool batted, bool notOut, int runs, int balls, int fours, int sixes,
        int ballsBowled, int runsConceded, int wickets, bool motm)
    {
        public bool bowled => ballsBowled > 0;
        public bool Out => batted && !notOut;
        public bool Duck => Out && runs == 0;
    }

    public sealed record Year(int year, List<Match> matches, Tally tally);

    public sealed record Group(Competition? heading, List<Match> matches);

    public readonly Player player;

    /// <summary>Newest first.</summary>
    public readonly List<Year> years = [];

    /// <summary>What the page's pills offer.</summary>
    public readonly List<int> options = [];
    public readonly int opensOn;
    public readonly Tally career = new();

    public bool AnyMatches => career.matches > 0;
    public bool LeadsWithBowling => player.isBowler();

    private PlayerStatsPage(Game game, Player player)
    {
        this.player = player;
        Team? team = player.getPlayerTeamForStats();
        if (player.wasEverUserTeamPlayer())
        {
            options.Add(Career);
            int first = Math.Max(player.originalSigningYear, game.startingYear);
            for (int year = player.getLastYearActive(); year >= first; year--) years.Add(YearFrom(year, game.seasonManager.getSeason(year), player, team));
        }
        else
        {
            // Other clubs' matches are forgotten after two seasons.
            var kept = game.seasonManager.seasons.FindAll(season => season.scrubbedSeasonCache == null && season.year >= player.originalSigningYear);
            foreach (int year in kept.Select(season => season.year).Distinct().OrderDescending().DefaultIfEmpty(game.currentYear))
                years.Add(YearFrom(year, kept.FindAll(season => season.year == year), player, team));
        }
        options.AddRange(years.Select(year => year.year));
        foreach (var year in years) career.Add(year.tally);
        opensOn = (years.Find(year => year.tally.matches > 0) ?? years.FirstOrDefault())?.year ?? 0;
    }

    public static PlayerStatsPage From(Game game, Player player) => new(game, player);

    public Year? YearOf(int year) => years.Find(one => one.year == year);

    public static Year YearFrom(int year, List<Season> seasons, Player player, Team? team)
    {
        Year made = new(year, [], new());
        foreach (Season season in seasons)
        {
            if (season.totals is { } totals)
            {
                if (totals.lineOf(player) is { } line) made.tally.Add(TallyFrom(line));
                continue;
            }
            if (team == null) continue;
            HashSet<Scorecard> cups = [.. season.getCupScorecards()];
            List<Match> matches = [];
            foreach (var card in season.getScorecardsWithCup())
            {
                if (card == null || !card.isTeamPlaying(team) || MatchFrom(card, player, team) is not { } match) continue;
                matches.Add(match with { competition = season.isChampionsLeague() ? Competition.ChampionsLeague : cups.Contains(card) ? Competition.Cup : Competition.League });
            }
            made.matches.AddRange(matches);
            made.tally.Add(TallyOf(matches));
        }
        return made;
    }

    /// <summary>None unless he was in the club's eleven.</summary>
    public static Match? MatchFrom(Scorecard card, Player player, Team team)
    {
        if (card.firstInning is not { } first || card.secondInning is not { } second || first.neverStarted()) return null;
        Inning? batting = first.battingTeam == team ? first : second.battingTeam == team ? second : null;
        Inning? bowling = first.bowlingTeam == team ? first : second.bowlingTeam == team ? second : null;
        if (batting?.battingEleven.FirstOrDefault(one => one.batsman == player) is not { } batter) return null;
        bool played = !batting.neverStarted();
        Team opponent = team == card.teamBattingFirst ? card.teamBattingSecond : card.teamBattingFirst;
        var bowler = bowling?.bowlingEleven.FirstOrDefault(one => one.player == player);
        int balls = bowler?.getBallsBowled() ?? 0;
        return new(card, Competition.League, opponent, played && !batter.hasNotBatted(), played && batter.isBatting(), batter.runsScored, batter.ballsFaced, batter.fours,
            batter.sixes, balls, balls > 0 ? bowler!.getRunsConceded() : 0, balls > 0 ? bowler!.getWicketsTaken() : 0, card.MOTM == player);
    }

    /// <summary>One group without a heading when all were league matches.</summary>
    public static List<Group> ByCompetition(List<Match> matches) => matches.TrueForAll(match => match.competition == Competition.League)
        ? [new(null, matches)]
        : [.. matches.GroupBy(match => match.competition).OrderBy(group => group.Key).Select(group => new Group(group.Key, [.. group]))];

    // ---- words --------------------------------------------------------------------------------------------

    public static string OneDecimal(float? value) => value is { } number ? utils.getNumberWithDecimalPointForDisplay(number) : Dash;

    public static string Overs(int balls) => ScorecardFacts.OversText(balls);

    public static string Figures(Match spell) => $"{spell.wickets}/{spell.runsConceded}";

    public static string Score(Match match) => $"{match.runs}{(match.notOut ? "*" : "")}";

    public static string HighScore(Tally tally) => tally.high is { } high ? $"{high}{(tally.highNotOut ? "*" : "")}" : Dash;

    public static string PillWord(int option) => option == Career ? "Career" : option.ToString(CultureInfo.InvariantCulture);

    public static string Heading(Competition competition) => competition switch
    {
        Competition.Cup => "KNOCKOUT CUP",
        Competition.ChampionsLeague => "CHAMPIONS LEAGUE",
        _ => "LEAGUE",
    };
}
