namespace Kestova.Career;

/// <summary>What is kept of an old season: a line per player of the user's club and a line per match.</summary>
public class SeasonTotals
{
    public List<PlayerSeasonLine> players = [];
    public List<ClubMatchLine> matches = [];

    public PlayerSeasonLine? lineOf(Player? player) => player is null ? null : players.Find(line => ReferenceEquals(line.player, player));
}

public class PlayerSeasonLine
{
    public Player player = null!;
    /// <summary>The order in which the club's players first bowled in the season.</summary>
    public int bowlOrder;
    public int matches, won, innings, runs, balls, outs, notOuts, fours, sixes, fifties, hundreds, ducks, high;
    public bool highNotOut;
    public int bestRuns, bestBalls, bestFours, bestSixes;
    public bool bestNotOut;
    public Team? bestAgainst;
    public int outCaught, outBowled, outLbw, outRunOut;
    public int bowledIn, ballsBowled, runsConceded, wickets, maidens, dots, wides, noBalls, fourWickets, fiveWickets;
    public int tookCaught, tookBowled, tookLbw;
    public int bestWickets, bestConceded, bestSpellBalls;
    public Team? bestSpellAgainst;
    public int catches, runOuts, motm;
}

/// <summary>One match of the club. Its own players are references, the opponents' only names, so that those may be forgotten.</summary>
public class ClubMatchLine
{
    public int number;
    public DateTime date = DateTime.UnixEpoch;
    public string type = "";
    public Team opponent = null!;
    public bool home, battedFirst;
    public int runs, wickets, balls, theirRuns, theirWickets, theirBalls;
    public int result;
    public bool byRuns;
    public int margin;
    public bool superOver, dls;
    public Player? motm;
    public string motmName = "";
    public Player? topBat;
    public int topBatRuns, topBatBalls;
    public bool topBatNotOut;
    public Player? topBowl;
    public int topBowlWickets, topBowlRuns;
    public string theirTopBat = "";
    public int theirTopBatRuns, theirTopBatBalls;
    public string theirTopBowl = "";
    public int theirTopBowlWickets, theirTopBowlRuns;
}

/// <summary>The final table of a season whose other clubs' scorecards are gone.</summary>
public class ScrubbedSeasonCache
{
    public Team? playoffWinner;
    public List<Team> leaguePositions = [];
    public Dictionary<Team, int> pointsScored = [];
    public Dictionary<Team, int> matchesPlayed = [];
    public Dictionary<Team, int> matchesWon = [];
    public Dictionary<Team, int> matchesLost = [];
    public Dictionary<Team, float> nrr = [];
    /// <summary>Only clubs with at least one match without a result.</summary>
    public Dictionary<Team, int>? matchesNoResult = [];

    public int noResultsOf(Team? club) => club is null ? 0 : matchesNoResult?.GetValueOrDefault(club) ?? 0;
}
