namespace Kestova.Career;

/// <summary>Everything the game says about the champions league. Knockout rounds count from 0, the quarter-finals.</summary>
public static class ChampionsLeagueWords
{
    public const int Rounds = ChampionsLeagueRules.KnockoutRounds;
    public const string GroupStage = "Group stage", GroupStop = "Group", Draw = "Make the draw", OutInGroup = "Out in the group stage",
        YourMatches = "Your matches", Winners = "Champions League winners",
        PlayedOnce = "Four groups of four. You play the other three once.";

    private const int Final = Rounds - 1;

    public static readonly string[] Places = ["", "First", "Second", "Third", "Fourth"];

    public static readonly string[] RuleLines =
    [
        "Sixteen clubs from every league: the top two of six, the champions of four.",
        "Four groups of four. You play the other three home and away.",
        "A win is 3 points. The top two go through; net run rate splits clubs level on points.",
        "Then quarter-finals, semi-finals and a final: one match, and the loser is out.",
        "A group winner plays its quarter-final at home, against the second club of another group.",
        "A level match goes to a super over.",
    ];

    private static string Reaching(int round) => Money(ChampionsLeagueRules.ForReaching(round));
    private static string WinnersMoney => Money(ChampionsLeagueRules.WinnersPrize);

    public static string RoundName(int round) => KnockoutCupRules.RoundName(round, Rounds);

    public static string RoundInWords(int round) => KnockoutCupRules.RoundInWords(round, Rounds);

    public static string Tie(int round) => round switch { 0 => "quarter-final", 1 => "semi-final", _ => "final" };

    public static string Tag(int round) => Tie(round).ToUpperInvariant();

    public static string Wins(int n) => n < 1 ? "no wins" : NumberWords.Count(n, "win", "wins");

    public static string Money(int cash) => utils.getMoneyForDisplay(cash);

    // Labels

    public static string Competition(int round) => $"{ChampionsLeagueRules.Name} · {RoundName(round)}";

    public static string CompetitionGroup(string group) => $"{ChampionsLeagueRules.Name} · Group {group}";

    public static string PreviewBadge(int round) => $"{ChampionsLeagueRules.Name} · {Tie(round)}".ToUpperInvariant();

    public static string PlaceInGroup(int place, string group) => $"{Places[Math.Clamp(place, 0, 4)]} in Group {group}";

    public static string CameThrough(int place, string group) => place == 1 ? $"Won Group {group}" : $"{MatchEndSummary.Ordinal(place)} in Group {group}";

    public static string MatchRow(string opponent, bool home) => $"{opponent} · {(home ? "Home" : "Away")}";

    public static string MilestoneRule(int round) => round switch
    {
        0 => "Top two qualify",
        1 => "Win your quarter-final to get here",
        _ => "Win your semi to get here",
    };

    // The group page

    public static string[] IntroSays() =>
    [
        "Four groups of four, boss. The top two of each go through.",
        $"Then it's knockout: lose and we're out. Every round pays, up to {Money(ChampionsLeagueRules.Total)}.",
    ];

    /// <param name="rank">The user's club's strength rank in its group, 1 the strongest.</param>
    public static string GroupWord(string strongest, int rank) => rank < 2
        ? $"We're the strongest of the four, boss. {strongest} are the ones to watch."
        : $"{strongest} are the side to beat, boss. We're {(rank <= 3 ? Places[rank].ToLowerInvariant() + " strongest" : "the weakest of the four")}.";

    public static string GroupWhen(string group, int match, int matches, bool home) =>
        $"Group {group} · Match {match} of {matches} · {(home ? "Home" : "Away")}".ToUpperInvariant();

    public static string GroupLine(ChampionsLeagueRules.Standing standing) => standing switch
    {
        ChampionsLeagueRules.Standing.Win => "Win and we're in the quarter-finals",
        ChampionsLeagueRules.Standing.Through => "Already through to the quarter-finals",
        ChampionsLeagueRules.Standing.Out => "We can't reach the quarter-finals",
        _ => "The top two reach the quarter-finals",
    };

    public static string PreviewGroupLine(string group, ChampionsLeagueRules.Standing standing) => $"Group {group} · {GroupLine(standing)}";

    public static string OutInGroupNote(int place, string group, int earned) => $"{PlaceInGroup(place, group)} · {Money(earned)} from the Champions League";

    public static string GroupRunLine(int place, string group, int wins, int matches) => $"{PlaceInGroup(place, group)} · {Wins(wins)} from {matches}";

    // The knockout

    public static string HeroWhen(int round, DateTime date, bool home) => KnockoutCupWords.HeroWhen(round, Rounds, date, home);

    public static string HeroStakes(int round) => round >= Final
        ? $"Win for {WinnersMoney} and the Champions League"
        : $"Win for {Reaching(round + 1)} and {RoundInWords(round + 1)}";

    public static string Stakes(int round) => round >= Final
        ? $"Winner takes the Champions League · {WinnersMoney}"
        : $"Winner goes into {RoundInWords(round + 1)} · {Reaching(round + 1)}";

    public static string ResultLine(bool through, int round, string other, bool superOver)
    {
        if (!through) return superOver ? $"{other} go through · super over" : "Out of the Champions League";
        string line = round >= Final ? "Champions League winners!" : "Through to " + RoundInWords(round + 1);
        return superOver ? line + " · super over" : line;
    }

    public static string SuperOverLine(bool won, int round) => won ? ResultLine(true, round, "", false) : "Out of the Champions League";

    public static string OutNote(int wins, int earned) => $"{NumberWords.Capital(Wins(wins))} · {Money(earned)} from the Champions League";

    public static string ReachingPays(int round) => $"Reaching {RoundInWords(round)} pays {Reaching(round)}";

    /// <param name="date">The day of the round before.</param>
    public static string DrawnAfter(int round, DateTime date) =>
        round <= 0 ? "Drawn after the group stage" : $"Drawn after {RoundInWords(round - 1)}, {KnockoutCupWords.Date(date)}";

    public static string Outcome(int lastRound, bool won) => won ? Winners
        : lastRound < 0 ? OutInGroup
        : lastRound < Final ? "Out in " + RoundInWords(lastRound)
        : "Runners-up";

    // The draw

    public static string DrawTitle(int notice, int round) => notice switch
    {
        KnockoutCup.NOTICE_WINNERS => "Champions League winners!",
        KnockoutCup.NOTICE_OUT => "Out of the Champions League",
        _ => round >= Final ? "Into the final" : NumberWords.Capital(Tie(round)) + " draw",
    };

    public static string? DrawSummary(int notice, int round) => notice switch
    {
        KnockoutCup.NOTICE_DRAWN => $"+{Reaching(round)} for reaching {RoundInWords(round)}",
        KnockoutCup.NOTICE_WINNERS => "+" + WinnersMoney,
        _ => null,
    };

    public static List<PlayoffQualificationSummary.Step> DrawRoad(int notice, int round, string trophy)
    {
        List<PlayoffQualificationSummary.Step> road = [new(Stop(round - 1), true, false, null)];
        if (notice == KnockoutCup.NOTICE_WINNERS)
        {
            road.Add(new(Stop(round), true, false, null));
            road.Add(new("Winners", false, true, trophy));
            return road;
        }
        bool lost = notice == KnockoutCup.NOTICE_OUT, final = round >= Final;
        road.Add(new(Stop(round), false, !lost, null) { lost = lost });
        string? prize = lost ? null : final ? WinnersMoney : Reaching(round + 1);
        road.Add(new(final ? "Winners" : Stop(round + 1), false, false, final ? trophy : null) { prize = prize });
        return road;

        static string Stop(int round) => round < 0 ? GroupStage : KnockoutCupRules.RoundShort(round, Rounds);
    }

    public static List<PlayoffQualificationSummary.Step> GroupOutRoad(string trophy) =>
        [new(GroupStage, false, false, null) { lost = true }, new("QF", false, false, null), new("Winners", false, false, trophy)];

    public static int Met(int won, int lost) => Math.Sign(won - lost);

    /// <summary>What the coach knows of the drawn club.</summary>
    /// <param name="met">Above 0 when we beat them in the group, below when they beat us.</param>
    public static string WordOn(bool ownLeague, int met, int place, string group, int chance)
    {
        string word = ownLeague ? "They came through our own league"
            : met > 0 ? "We beat them in the group"
            : met < 0 ? "They beat us in the group"
            : place == 1 ? $"They won Group {group}"
            : $"They were second in Group {group}";
        return $"{word}, boss. {NumberWords.Capital(CoachOdds.Of(chance))}.";
    }

    public static string CoachLine(int notice, string other, string wordOn, bool home, DateTime date, int wins, int earned) => notice switch
    {
        KnockoutCup.NOTICE_OUT => $"{other} knocked us out, boss. {Though(wins, earned)}",
        KnockoutCup.NOTICE_WINNERS => "We've won the Champions League, boss!",
        _ => $"{wordOn} {(home ? "Home" : "Away")}, {KnockoutCupWords.Date(date)}.",
    };

    public static string GroupOutLine(string first, string second, int wins, int earned) => $"{first} and {second} go through, boss. {Though(wins, earned)}";

    private static string Though(int wins, int earned) => $"{NumberWords.Capital(Wins(wins))} and {Money(earned)} from the Champions League, though.";

    /// <param name="legs">How often the clubs of a group meet.</param>
    public static string Rules(int legs)
    {
        string[] lines = [.. RuleLines];
        if (legs == 1) lines[1] = PlayedOnce;
        List<string> prizes = ["Group stage " + Money(ChampionsLeagueRules.GroupStagePrize)];
        for (int round = 0; round < Rounds; round++) prizes.Add($"{RoundName(round)} {Reaching(round)}");
        prizes.Add("Winners " + WinnersMoney);
        return $"{string.Join(' ', lines)}\n\nPrize money for reaching: {string.Join(" · ", prizes)}.";
    }
}
