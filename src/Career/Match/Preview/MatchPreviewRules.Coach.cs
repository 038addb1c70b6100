namespace Kestova.Career;

/// <summary>What the coach says about the coming match: one of all the points that he could make.</summary>
public static partial class MatchPreviewRules
{
    /// <summary>He begins with one of these when the match is as good as decided.</summary>
    public static readonly string[] LongOdds = ["Big ask, boss.", "Tough one, boss.", "We're up against it, boss."],
        ShortOdds = ["We should win this, boss.", "This one's ours to lose, boss.", "We're big favourites, boss."];

    public static readonly string[] Words = ["no", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven"];

    public static string Word(int n) => n >= 0 && n < Words.Length ? Words[n] : Digits(n);

    public static string Cap(string text) => text.Length == 0 ? text : char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>"1 wicket", "212 runs".</summary>
    public static string Count(int n, string one) => utils.countOf(n, one);

    /// <summary>Up to three by name; more are "four of our XI".</summary>
    /// <param name="opens">They open a sentence.</param>
    public static string Names(List<string> names, string whose, bool opens) => names.Count switch
    {
        11 => $"{(opens ? "All" : "all")} of {whose}",
        > 3 => $"{(opens ? Cap(Word(names.Count)) : Word(names.Count))} of {whose}",
        > 1 => string.Join(", ", names[..^1]) + " and " + names[^1],
        _ => names.FirstOrDefault() ?? "",
    };

    public static string Verb(List<string> names, string one, string many) => names.Count == 1 ? one : many;

    public static string? PitchWords(string art) => art switch { "flat" => "a flat track", "green" => "a green belt", "cracked" => "a cracked pitch", _ => null };

    /// <summary>What a leader does for his side.</summary>
    public static string? Lift(string? kind) => kind switch
    {
        "born" => "lifts every player in the side",
        "aggressive" => "gets the whole side going for runs and wickets",
        "miserly" => "makes the whole side tighter with bat and ball",
        _ => null,
    };

    /// <summary>How many more would rather see us bat first than chase.</summary>
    public static int TossLean(MatchPreviewCoachFacts us, MatchPreviewCoachFacts them) => us.BatFirst.Count + them.BatFirst.Count - us.Chase.Count - them.Chase.Count;

    public static string[] OddsLines(int chance, int batEdge, int bowlEdge, bool opening) => CoachTalk.OddsLines(chance, batEdge, bowlEdge, opening);

    public static List<CoachPoint> CoachPoints(MatchPreviewCoachFacts us, MatchPreviewCoachFacts them, int chance, bool youHome, string pitchArt,
        int yourBatting, int yourBowling, int theirBatting, int theirBowling, bool opening, uint seed) =>
        new CoachTalk(us, them, seed).Collect(chance, youHome, pitchArt, yourBatting - theirBowling, yourBowling - theirBatting, opening);

    /// <summary>The same fixture always hears the same.</summary>
    /// <param name="match">Its number in the season.</param>
    /// <param name="opening">It is the first league match of the season.</param>
    public static CoachSaid CoachPick(MatchPreviewCoachFacts us, MatchPreviewCoachFacts them, int chance, bool youHome, string pitchArt,
        int yourBatting, int yourBowling, int theirBatting, int theirBowling, int match, bool opening, string opponent, int year)
    {
        uint fixture = CoachSeed(opponent, year, match), season = CoachSeed("Corvin", year, 0);
        var points = CoachPoints(us, them, chance, youHome, pitchArt, yourBatting, yourBowling, theirBatting, theirBowling, opening, fixture);
        if (points.Exists(point => point.Urgent)) points.RemoveAll(point => !point.Urgent);
        var chosen = Drawn(points, unchecked(season + (uint)match * 0x9E3779B9));
        int n = chosen.Lines.Length;
        string line = Wording(chosen.Lines, (Roll(season, 2, n) + match) % n);

        string[]? phrases = chance <= 20 ? LongOdds : chance >= 80 ? ShortOdds : null;
        if (phrases != null && chosen is { Urgent: false, Rule: not "odds" })
        {
            string phrase = phrases[Roll(fixture, 4, phrases.Length)];
            if (line.Contains("boss")) phrase = phrase.Replace(", boss.", ".");
            if (phrase.Length + 1 + line.Length <= CoachLineMax) line = $"{phrase} {line}";
        }
        return new(chosen.Rule, line, chosen.Eleven, chosen.Toss);
    }

    private static CoachPoint Drawn(List<CoachPoint> points, uint turn)
    {
        long left = (long)turn * points.Sum(point => point.Weight) >> 32;
        foreach (var point in points)
        {
            if (left < point.Weight) return point;
            left -= point.Weight;
        }
        return points[0];
    }
}
