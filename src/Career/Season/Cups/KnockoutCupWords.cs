/*
 * Turns the state of a cup into the English lines that screens and the coach show. The methods
 * keep no state: callers pass a round index counted from 0, the number of rounds and the facts of
 * a tie, and get text back. Round names and prize sums come from KnockoutCupRules, so the wording
 * follows its tables, while the private helpers at the top are shared by nearly all the longer
 * lines. Methods that look ahead ask for round + 1 and must first rule out the final, which has no
 * round after it.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>Everything the game says about the national cup.</summary>
public static class KnockoutCupWords
{
    public const string IntroSee = "See the cup", IntroDraw = "Make the draw";

    /// <summary>
    /// Keyed by first and last place as BlockWords builds the key, with a comma and no space. A
    /// pair that is not listed is put into words there instead.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> PlaceWords = new Dictionary<string, string>
    {
        ["1,2"] = "top two",
        ["1,4"] = "top four",
        ["1,6"] = "top six",
        ["3,6"] = "3rd to 6th",
        ["5,10"] = "5th to 10th",
        ["7,8"] = "bottom two",
    };

    /// <summary>
    /// The index is the number itself, so the empty entry at 0 keeps the rest in step. BlockWords
    /// takes the length as its limit, so words reach up to ten.
    /// </summary>
    public static readonly string[] Counts = ["", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"];

    private static string RoundName(int round, int count) => KnockoutCupRules.RoundName(round, count);
    private static string RoundInWords(int round, int count) => KnockoutCupRules.RoundInWords(round, count);
    /// <summary>
    /// Takes the round reached, not the one won, so the reward for winning a tie is asked for with
    /// round + 1. Gives zero money for round 0, since entering pays nothing, and for rounds further
    /// from the end than the prize table goes.
    /// </summary>
    private static string Reaching(int round, int count) => utils.getMoneyForDisplay(KnockoutCupRules.ForReaching(round, count));
    private static string WinnersMoney => utils.getMoneyForDisplay(KnockoutCupRules.Winners);
    /// <summary>
    /// Guards every look at round + 1. In a cup of five rounds the final is index 4, and asking for
    /// the name of index 5 would give "Round 6".
    /// </summary>
    private static bool IsFinal(int round, int count) => round == count - 1;

    /// <summary>
    /// The invariant culture keeps day and month names English, like the text around them, whatever
    /// the language of the device.
    /// </summary>
    public static string Date(DateTime date) => date.ToString("ddd d MMM", CultureInfo.InvariantCulture);

    // Labels

    public static string Competition(int round, int count) => $"{KnockoutCupRules.Name} · {RoundName(round, count)}";

    public static string Tag(int round, int count) => "CUP " + KnockoutCupRules.RoundShort(round, count).ToUpperInvariant();

    public static string HeroWhen(int round, int count, DateTime date, bool home) =>
        $"{RoundName(round, count)} · {Date(date)} · {(home ? "Home" : "Away")}".ToUpperInvariant();

    /// <summary>
    /// Wickets are used only when runs are below 1. With both at zero it would speak of zero
    /// wickets, so callers handle super overs and the tie rule before they come here.
    /// </summary>
    public static string By(int runs, int wickets) => "by " + (runs >= 1 ? utils.countOf(runs, "run") : utils.countOf(wickets, "wicket"));

    // Before and after a tie

    public static string Stakes(int round, int count) => IsFinal(round, count)
        ? $"Winner takes the cup · {WinnersMoney}"
        : $"Winner goes into {RoundInWords(round + 1, count)} · {Reaching(round + 1, count)}";

    public static string ResultLine(bool through, bool tied, int round, int count, string other, bool higherDivision, bool superOver)
    {
        bool level = tied || superOver;
        // Says why the club that went through did so, and is shown only for a level match. The
        // super over is tested first because higherDivision matters only when the tie rule
        // decided. Going through from round 3 of 5 on that rule gives "Through to the final · a
        // division higher".
        string reason = superOver ? "super over" : higherDivision ? "a division higher" : "higher in the table";
        if (!through) return level ? $"{other} go through · {reason}" : "Out of the cup";
        string line = IsFinal(round, count) ? "Cup winners!" : "Through to " + RoundInWords(round + 1, count);
        return level ? $"{line} · {reason}" : line;
    }

    // The draw

    public static string DrawTitle(int notice, int round, int count) => notice switch
    {
        KnockoutCup.NOTICE_WINNERS => "Cup winners!",
        KnockoutCup.NOTICE_OUT => "Out of the cup",
        _ => RoundName(round, count) + " draw",
    };

    /// <summary>
    /// The prize is for the round just drawn, already reached: index 2 of 4 gives 150,000 for the
    /// semi-finals. Joining shows no money because entry pays none, and going out gives null.
    /// </summary>
    public static string? DrawSummary(int notice, int round, int count, int division) => notice switch
    {
        KnockoutCup.NOTICE_JOINS => $"Division {division} joins the cup",
        KnockoutCup.NOTICE_DRAWN => $"+{Reaching(round, count)} for reaching {RoundInWords(round, count)}",
        KnockoutCup.NOTICE_WINNERS => "+" + WinnersMoney,
        _ => null,
    };

    /// <summary>
    /// Builds up to three steps: the round before, the present one and what follows. In the steps
    /// made here the first flag marks a round already passed and the second the place where the
    /// club now stands.
    /// </summary>
    public static List<PlayoffQualificationSummary.Step> DrawRoad(int notice, int round, int count, string trophy)
    {
        List<PlayoffQualificationSummary.Step> road = [];
        // The first round has nothing before it; in a cup of three or more rounds the step would
        // read "R0".
        if (round > 0) road.Add(new(KnockoutCupRules.RoundShort(round - 1, count), true, false, null));
        string now = KnockoutCupRules.RoundShort(round, count);
        if (notice == KnockoutCup.NOTICE_WINNERS)
        {
            road.Add(new(now, true, false, null));
            road.Add(new("Winners", false, true, trophy));
            return road;
        }
        // The winners have returned above, so from here the tie is either lost or still to be
        // played. A loss takes away both the current mark and the prize on the next step.
        bool lost = notice == KnockoutCup.NOTICE_OUT, final = IsFinal(round, count);
        road.Add(new(now, false, !lost, null) { lost = lost });
        string? prize = lost ? null : final ? WinnersMoney : Reaching(round + 1, count);
        road.Add(new(final ? "Winners" : KnockoutCupRules.RoundShort(round + 1, count), false, false, final ? trophy : null) { prize = prize });
        return road;
    }

    /// <summary>
    /// The order of the cases matters: a club that joins has beaten nobody, and By needs a real
    /// margin, so it comes last.
    /// </summary>
    public static string HowTheyGotHere(bool joins, int round, int count, string beaten, bool tied, int runs, int wickets, bool superOver) =>
        joins ? "Joins in " + RoundInWords(round, count)
        : superOver ? $"Beat {beaten} in a super over"
        : tied ? "Through on the tie rule"
        : $"Beat {beaten} {By(runs, wickets)}";

    public static string CoachLine(int notice, int round, int count, string other, int ours, int theirs, bool home, DateTime date, int wins, int earned, int chance)
    {
        if (notice == KnockoutCup.NOTICE_WINNERS) return "We've won the cup, boss!";
        // Only this case reads wins and earned. Without a win there is no prize money to mention,
        // as the entry round pays nothing.
        if (notice == KnockoutCup.NOTICE_OUT)
            return $"{other} knocked us out, boss. " + (wins == 0
                ? "There's always next season."
                : $"{NumberWords.Capital(NumberWords.Count(wins, "win", "wins"))} and {utils.getMoneyForDisplay(earned)} from the cup, though.");
        string final = IsFinal(round, count) ? "Win and the cup is ours. " : "";
        return $"{other} are {DivisionsApart(ours, theirs)}, boss. {final}{NumberWords.Capital(CoachOdds.Of(chance))}. {(home ? "Home" : "Away")}, {Date(date)}.";
    }

    /// <summary>Where a club of division <paramref name="theirs"/> stands, seen from ours; 1 is the top.</summary>
    public static string DivisionsApart(int ours, int theirs)
    {
        int apart = Math.Abs(ours - theirs);
        if (apart == 0) return "in our division";
        string distance = apart switch { 1 => "a division", 2 => "two divisions", 3 => "three divisions", _ => $"{apart} divisions" };
        // Division 1 is the top, so a smaller number stands higher: ours 4 and theirs 2 gives "two
        // divisions above us".
        return distance + (theirs < ours ? " above us" : " below us");
    }

    // The cup page

    public static string[] IntroInvite(int round, int count, bool wentUp)
    {
        string name = RoundName(round, count);
        // Chooses the verb to fit the name. The final is singular and must be caught first, "Round
        // 2" takes "is" without an article, and what remains is plural, as in "The quarter-finals
        // are".
        string what = IsFinal(round, count) ? "The final is"
            : name.StartsWith("Round", StringComparison.Ordinal) ? name + " is"
            : $"The {name.ToLowerInvariant()} are";
        return
        [
            wentUp ? "Going up got us into the Knockout Cup, boss." : "We're in the Knockout Cup this season, boss.",
            what + " about to be drawn. Come and see how it works.",
        ];
    }

    public static string[] IntroSays() =>
    [
        "One match a round, boss. Lose and we're out.",
        $"Every round we reach pays, up to {WinnersMoney}. It's played between our league matches.",
    ];

    /// <summary>
    /// CoachOdds calls us favourites from 60 percent, close from 41 to 59, and underdogs at 40 or
    /// less.
    /// </summary>
    public static string IntroWord(int ours, int theirs, int chance) =>
        $"They're {DivisionsApart(ours, theirs)}, boss. {NumberWords.Capital(CoachOdds.Of(chance))}.";

    public static string HeroStakes(int round, int count) => IsFinal(round, count)
        ? $"Win for the cup and {WinnersMoney}"
        : $"Win for {Reaching(round + 1, count)} and {RoundInWords(round + 1, count)}";

    public static string OutNote(int wins, int earned) => $"{utils.countOf(wins, "win")} · {utils.getMoneyForDisplay(earned)} from the cup";

    /// <param name="date">The day of the round before.</param>
    public static string DrawnAfter(int round, int count, DateTime date) => $"Drawn after {RoundName(round - 1, count)}, {Date(date)}";

    public static string ReachingPays(int round, int count) => $"Reaching {RoundInWords(round, count)} pays {Reaching(round, count)}";

    /// <summary>
    /// A round that no division enters has no blocks, and then only the number of clubs is shown.
    /// </summary>
    public static string RoundSub(KnockoutCupRules.Block[] blocks, int round, int clubs) =>
        Joins(blocks, round) is { Length: > 0 } joins ? $"{joins} · {clubs} clubs" : $"{clubs} clubs";

    /// <summary>
    /// Needs at least one block. One whole division is singular, "Division 5 joins", but places of
    /// a division are several clubs, "Division 1's top four join".
    /// </summary>
    private static bool IsPlural(KnockoutCupRules.Block[] blocks) => blocks.Length >= 2 || !blocks[0].isWholeDivision;

    /// <summary>
    /// The round decides only whether a verb follows. Rules passes 0 for every round to get the
    /// bare subject and adds its own verb.
    /// </summary>
    public static string Joins(KnockoutCupRules.Block[] blocks, int round)
    {
        if (blocks.Length == 0) return "";
        // Whole divisions share one word, as in "Divisions 5, 4 and 3". If any block is only part
        // of a division, each is named in full: "Division 2 and Division 1's 3rd to 6th".
        string who = blocks.Length >= 2 && blocks.All(block => block.isWholeDivision)
            ? $"Divisions {string.Join(", ", blocks[..^1].Select(block => block.division))} and {blocks[^1].division}"
            : string.Join(" and ", blocks.Select(BlockWords));
        return round == 0 ? who : who + (IsPlural(blocks) ? " join" : " joins");
    }

    public static string BlockWords(KnockoutCupRules.Block block)
    {
        if (block.isWholeDivision) return $"Division {block.division}";
        // Unlisted pairs starting at 1 become "top three" and the like while Counts has the word;
        // other ranges use ordinals, with "and" between two neighbouring places.
        if (!PlaceWords.TryGetValue($"{block.from},{block.to}", out string? words))
            words = block.from == 1 && block.to < Counts.Length
                ? "top " + Counts[block.to]
                : MatchEndSummary.Ordinal(block.from) + (block.to == block.from + 1 ? " and " : " to ") + MatchEndSummary.Ordinal(block.to);
        return $"Division {block.division}'s {words}";
    }

    /// <param name="noCupDivision">The division left out of the cup; 0 for none.</param>
    public static string Rules(KnockoutCupRules.Block[][] format, int count, int noCupDivision)
    {
        List<string> sentences = [];
        // Covers only the rounds in which clubs enter, which can be fewer than count. Sizes 8,6,4
        // give two such rounds in a cup of five, while the prize list below runs through all later
        // rounds too.
        for (int round = 0; round < format.Length; round++)
        {
            bool plural = IsPlural(format[round]);
            sentences.Add(Joins(format[round], 0) + (round == 0
                ? $" {(plural ? "play" : "plays")} Round 1."
                : $" {(plural ? "join" : "joins")} in {RoundInWords(round, count)}."));
        }
        if (noCupDivision > 0) sentences.Add($"Division {noCupDivision} has no cup.");
        sentences.Add("Every round draws the nearest divisions together.");
        sentences.Add("One match a tie, the first club drawn at home. A level match goes to a super over.");

        List<string> prizes = [];
        for (int round = 1; round < count; round++) prizes.Add($"{RoundName(round, count)} {Reaching(round, count)}");
        prizes.Add("Winners " + WinnersMoney);
        return $"{string.Join(' ', sentences)}\n\nPrize money for reaching: {string.Join(" · ", prizes)}.";
    }

    // Calendar and career history

    public static string CareerLine(KnockoutCupRun run) => run.won ? "Knockout Cup winners"
        : IsFinal(run.lastRound, run.roundCount) ? "Cup · lost the final"
        : "Cup · out in " + RoundInWords(run.lastRound, run.roundCount);

    /// <summary>
    /// waiting outranks joined, and "into" is left for when neither is set.
    /// </summary>
    public static string CareerLineInProgress(int round, int count, bool waiting, bool joined) =>
        $"Cup · {(waiting ? "joins in " : joined ? "drawn in " : "into ")}{RoundInWords(round, count)}";

    public static (string title, string rule) CalendarDoor(bool waiting, int round, int count, string? winner) => waiting
        ? ("Knockout Cup", "You join in " + RoundInWords(round, count))
        : ("Knockout Cup final", winner != null ? "Won by " + winner : "Out in " + RoundInWords(round, count));

    public static string RunHeadline(KnockoutCupRun run) => run.won ? "Knockout Cup winners"
        : IsFinal(run.lastRound, run.roundCount) ? "Knockout Cup runners-up"
        : "Out in " + RoundInWords(run.lastRound, run.roundCount);

    public static string RunLine(KnockoutCupRun run)
    {
        if (run.opponent == null) return "";
        // The tie rule is tested first, so two zero margins after it can only mean a super over,
        // the same reading as decidedBySuperOver on the run.
        string how = run.tied ? "on the tie rule"
            : run.marginRuns == 0 && run.marginWickets == 0 ? "in a super over"
            : By(run.marginRuns, run.marginWickets);
        if (run.won) return $"Beat {run.opponent} {how} in the final";
        return $"{(IsFinal(run.lastRound, run.roundCount) ? "Lost the final to" : "Lost to")} {run.opponent} {how}";
    }
}

/// <summary>The coach's way of putting a chance of winning.</summary>
public static class CoachOdds
{
    /// <param name="chance">In percent.</param>
    public static string Of(int chance) => chance switch
    {
        > 59 => $"we're favourites at {chance}%",
        > 40 => $"it's close: {chance}% for us",
        _ => $"we're underdogs at {chance}%",
    };
}
