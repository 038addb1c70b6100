/*
 * Puts the coach's opinion of a sponsor's offer into words. The money to expect from a match, as a
 * percent of the going rate, gives a verdict; PointOf combines that with the length of the deal,
 * the club's record and the matches left to choose a topic. Word then picks a line on it by the
 * sponsor's logo, fills in the numbers and adds a remark on the bonus. A pink day offer skips the
 * verdict and takes its lines from ThemedDay.
 */
using System.Globalization;

namespace Kestova.Career;

public static partial class SponsorMarket
{
    /// <summary>
    /// Tag shows these names as they are, so renaming one changes the text on the offer.
    /// </summary>
    public enum Verdict { Lowball, Fair, Good, Great }

    /// <summary>What the coach talks about.</summary>
    public enum Point { Great, WinOnly, WinOnlyNew, LowballShort, Lowball, LongClimb, GoodLast, Good, Fair, WinOnlyLow }

    /// <summary>
    /// Each point needs an entry with at least one line, because Word takes the seed modulo the
    /// number of lines. Adding or removing a line can change which one a sponsor gets. Word
    /// supplies rate, won, played and seasons; a new placeholder needs its value added there.
    /// </summary>
    public static readonly IReadOnlyDictionary<Point, string[]> LINES = new Dictionary<Point, string[]>
    {
        [Point.Great] =
        [
            "They want us badly, boss. I'd sign before they change their minds.",
            "We won't see better money than this, boss. Sign it.",
            "That's well over the going rate, boss. Take it.",
        ],
        [Point.WinOnly] =
        [
            "They only pay when we win, boss, and we've won {won} of {played}. I'd wait.",
            "Nothing unless we win, boss. We've won {won} of {played}. Too big a risk for me.",
        ],
        [Point.WinOnlyLow] =
        [
            "They only pay when we win, boss. Even winning {won} of {played}, it's under the going rate.",
            "Nothing unless we win, boss, and not much then. Even at {won} of {played}, I'd wait.",
        ],
        [Point.WinOnlyNew] =
        [
            "They only pay when we win, boss. We'd have to win most weeks to make it pay.",
            "Nothing unless we win, boss. A big risk before we know how good we are.",
        ],
        [Point.LowballShort] =
        [
            "It's a lowball, boss, but it's only one season. It'll do until better comes along.",
            "Low money, boss, but we're free of it in a season. Your call.",
        ],
        [Point.Lowball] =
        [
            "This is a lowball offer, boss. A club like ours should get about {rate} a match. I'd wait.",
            "They're trying it on, boss. The going rate is {rate} a match, and this is {seasons} seasons.",
            "Too low, boss. The going rate is about {rate} a match. Something better will come.",
        ],
        [Point.LongClimb] =
        [
            "{Seasons} seasons is a long time, boss. If we go up, sponsors will pay more than this.",
            "Good money today, boss, but go up and we're worth more. I'd want a shorter deal.",
        ],
        [Point.GoodLast] =
        [
            "A good offer, boss, and it's gone after the next match.",
            "Better than most, boss. They want an answer before the next match.",
        ],
        [Point.Good] =
        [
            "A good offer, boss. Better than most we'll get.",
            "That's above the going rate, boss. I'd take it.",
        ],
        [Point.Fair] =
        [
            "A fair offer, boss. About what a club like ours gets.",
            "Nothing wrong with it, boss. It's the going rate.",
        ],
    };

    public static string[] Lines(Point point) => LINES[point];

    /// <summary>
    /// Too few matches count as an even record, so that one early result does not sway the verdict.
    /// After that halves round up: 5 wins in 8 matches are 62.5, which gives 63.
    /// </summary>
    public static int WinPercent(Club club) => club.played < MATCHES_TO_JUDGE
        ? 50
        : (int)Math.Round(club.won * 100.0 / club.played, MidpointRounding.AwayFromZero);

    /// <summary>The money to expect from a match, as a percent of the going rate.</summary>
    public static int Percent(Sponsor offer, int rate, Club club) =>
        (int)Math.Round((offer.moneyPerWin * (double)WinPercent(club) / 100 + offer.moneyPerGame) * 100 / Math.Max(1, rate), MidpointRounding.AwayFromZero);

    /// <summary>
    /// Each threshold belongs to the better verdict, so exactly FAIR_FROM is Fair. For example,
    /// 1200 a win and 400 a match at a 50 percent win rate come to 1000 a match, which is 100
    /// percent of a rate of 1000.
    /// </summary>
    public static Verdict VerdictOn(Sponsor offer, int rate, Club club) => Percent(offer, rate, club) switch
    {
        < FAIR_FROM => Verdict.Lowball,
        < GOOD_FROM => Verdict.Fair,
        < GREAT_FROM => Verdict.Good,
        _ => Verdict.Great,
    };

    public static string Tag(Sponsor offer, int rate, Club club)
    {
        var verdict = VerdictOn(offer, rate, club);
        // A lowball that pays nothing per match is low only by the expected wins, so it is tagged
        // as a gamble.
        return verdict == Verdict.Lowball && offer.moneyPerGame == 0 ? "Risky" : verdict.ToString();
    }

    public static Point PointOf(Sponsor offer, int rate, Club club, int matchesLeft)
    {
        switch (VerdictOn(offer, rate, club))
        {
            case Verdict.Great: return Point.Great;
            // The condition covers both verdicts, and the case has to stand before the plain Good
            // and Fair ones, which would otherwise take these offers. A deal of three seasons
            // qualifies, one of two does not.
            case Verdict.Fair or Verdict.Good when offer.seasonsLeft > 2 && club.climbing: return Point.LongClimb;
            // With one match left or fewer, the line must warn that the offer is about to lapse.
            case Verdict.Good: return matchesLeft > 1 ? Point.Good : Point.GoodLast;
            case Verdict.Fair: return Point.Fair;
        }
        // Only lowballs get this far, since the other verdicts have all returned.
        if (offer.moneyPerGame > 0) return offer.seasonsLeft == 1 ? Point.LowballShort : Point.Lowball;
        // The middle test asks whether more than half the matches were won: 5 of 9 passes, as 9 is
        // below 10, but 4 of 8 does not. For such a club the low money is the objection, not the
        // risk of losing.
        return club.played < MATCHES_TO_JUDGE ? Point.WinOnlyNew
            : club.played < 2 * club.won ? Point.WinOnlyLow
            : Point.WinOnly;
    }

    /// <summary>Picks a sponsor's line, so that he always gets the same one.</summary>
    public static int Seed(SponsorInfo? info)
    {
        // Without a path the sum is 0, which picks the first line.
        string path = info?.spritePath ?? "";
        // Adds up the character codes after the last slash; with no slash, LastIndexOf gives -1
        // and the whole path counts. For sponsors/whiskey the sum is 772, so out of three lines it
        // picks index 1.
        return path[(path.LastIndexOf('/') + 1)..].Sum(unit => unit);
    }

    /// <summary>The coach on an offer.</summary>
    public static string Word(Sponsor offer, int rate, Club club, int matchesLeft)
    {
        bool pink = offer.sponsorBonus is PinkDayBonus;
        var lines = !pink ? Lines(PointOf(offer, rate, club, matchesLeft)) : club.soldOut ? ThemedDay.SAYS_SOLD_OUT : ThemedDay.SAYS;
        string line = lines[Seed(offer.info) % lines.Length];
        // Leaves before the money placeholders are filled and before any remark on the bonus.
        if (pink) return line;

        line = Braces.Fill(line, ("rate", utils.getMoneyForDisplay(rate)), ("won", club.won == 0 ? "none" : NumberWords.Of(club.won)),
            ("played", NumberWords.Of(club.played)), ("seasons", NumberWords.Of(offer.seasonsLeft)));
        // A null remark leaves the line as it is, without a trailing space.
        return BonusWord(offer.sponsorBonus, club) is { } bonus ? $"{line} {bonus}" : line;
    }

    /// <summary>How near the club has come to the bonus this season; null when there is nothing to say yet.</summary>
    public static string? BonusWord(AbstractSponsorBonus? bonus, Club club)
    {
        var best = club.best;
        // The season's bests mean something only once they have been read and enough matches
        // played; until then Word gives its line alone.
        if (!best.read || club.played < MATCHES_TO_JUDGE) return null;
        switch (bonus)
        {
            case WinXMatchesInARowSponsorBonus wins:
                string row = $"The bonus wants {NumberWords.Of(wins.TargetWins)} wins in a row";
                // Three stages: no win yet, a run short of the target, and the target reached.
                // This is the season's best run, not the streak that the bonus itself counts.
                return best.run == 0 ? row + ", and we've not won one yet this season."
                    : best.run < wins.TargetWins ? $"{row}: our best run this season is {NumberWords.Of(best.run)}."
                    : $"{row}, and we've had {NumberWords.Of(best.run)} this season.";

            case ScoreXPlusRunsInAMatch runs:
                string total = $"The bonus wants {Digits(runs.TargetRuns)} in a match";
                // Equalling the target counts as reaching it, as it does when the bonus is judged.
                return best.total < runs.TargetRuns ? $"{total}: our best this season is {Digits(best.total)}."
                    : $"{total}, and we've made {Digits(best.total)} this season.";

            case Hit10SixesInAMatchSponsorBonus:
                const string sixes = "The bonus wants ten sixes in a match";
                return best.sixes == 0 ? sixes + ", and we've not hit one yet this season."
                    : best.sixes < 10 ? $"{sixes}: our most this season is {NumberWords.Of(best.sixes)}."
                    : $"{sixes}, and we've hit {NumberWords.Of(best.sixes)} this season.";

            case TakeFiveWicketsSponsorBonus:
                const string haul = "The bonus wants a five-wicket haul";
                return best.haul < 5 ? $"{haul}: our best this season is {NumberWords.Count(best.haul, "wicket", "wickets")}."
                    : haul + ", and we've had one this season.";

            case TakeAllTenWicketsInMatchSponsorBonus:
                const string wickets = "The bonus wants all ten wickets";
                // Counts how often a side was bowled out rather than the most wickets in a match,
                // so there is no near miss to report.
                return best.bowledOut == 0 ? wickets + ", and we've not bowled a side out yet this season."
                    : $"{wickets}: we've bowled {(best.bowledOut == 1 ? "a side out once" : $"sides out {NumberWords.Of(best.bowledOut)} times")} this season.";

            case ScoreCenturySponsorBonus:
                const string century = "The bonus wants a century";
                return best.top < 100 ? $"{century}: our top score this season is {Digits(best.top)}."
                    : century + ", and we've had one this season.";

            // Bonuses with no season's best to compare, such as the sponsor's board, end here, and
            // so does a null bonus.
            default:
                return null;
        }
    }

    /// <summary>
    /// One match left, or none, reads as the next match; only from two on is the number written
    /// out.
    /// </summary>
    public static string Clock(int matchesLeft, string opening) =>
        $"{opening} {(matchesLeft > 1 ? NumberWords.Of(matchesLeft) + " matches" : "the next match")}";

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
