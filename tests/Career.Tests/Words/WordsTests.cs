/*
 * Checks the words and numbers that the player reads: money, ordinals, names, clocks, counts,
 * spoken lines and the coach's advice. Nearly all of it calls static helpers with fixed input and
 * compares whole strings, so a change of wording or rounding fails here. ReleaseSays remembers
 * what was said between calls, which is why its test clears that first. The last theory collects
 * the texts of several classes by reflection and fills their braces.
 */
using System.Reflection;
using System.Collections;
namespace Kestova.Career.Tests;

public class WordsTests
{
    /// <summary>
    /// The minus is the sign "−", not a hyphen, and stands before the dollar. Halves round away
    /// from zero: 10,500 is 10.5k and shows as $11k. The unit depends on the rounded number:
    /// 999,499 is still $999k, but 999,500 would round to 1000k and becomes $1M. Below ten thousand
    /// one decimal is kept unless it is zero, so 1,550 gives $1.6k and 9,999 gives $10k.
    /// int.MinValue has no positive counterpart in an int, so its sign cannot be dropped by plain
    /// negation.
    /// </summary>
    [Theory]
    [InlineData(1234567, "$1,234,567", "$1.23M")]
    [InlineData(1250000, "$1,250,000", "$1.25M")]
    [InlineData(999500, "$999,500", "$1M")]
    [InlineData(999499, "$999,499", "$999k")]
    [InlineData(12345, "$12,345", "$12k")]
    [InlineData(10500, "$10,500", "$11k")]
    [InlineData(9999, "$9,999", "$10k")]
    [InlineData(1550, "$1,550", "$1.6k")]
    [InlineData(0, "$0", "$0")]
    [InlineData(-800, "−$800", "−$800")]
    [InlineData(int.MinValue, "−$2,147,483,648", "−$2147.48M")]
    public void Money_reads_the_same_everywhere(int amount, string whole, string brief) =>
        Assert.Equal((whole, brief), (utils.getMoneyForDisplay(amount), utils.getMoneyForDisplayShort(amount)));

    /// <summary>
    /// The last two digits decide before the last one: 111 ends in 11 and takes "th", while 101
    /// ends in 01 and takes "st".
    /// </summary>
    [Fact]
    public void Ordinals_know_the_teens() =>
        Assert.Equal("0th 1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 33rd 101st 111th",
            string.Join(' ', new[] { 0, 1, 2, 3, 4, 11, 12, 13, 21, 22, 33, 101, 111 }.Select(n => n + utils.getSuperscript(n))));

    /// <summary>
    /// ACL keeps its capitals, but the single capitals in "A" and "B2" are lowered. Spaces at the
    /// ends go, the double one inside stays.
    /// </summary>
    [Theory]
    [InlineData("Back Muscle Pain", "Back muscle pain")]
    [InlineData("Torn ACL", "Torn ACL")]
    [InlineData(" side A  B2 ", "Side a  b2")]
    public void Names_of_things_are_put_in_sentence_case(string name, string shown) => Assert.Equal(shown, SentenceCase.Of(name));

    /// <summary>
    /// Fractions are cut, not rounded, so 59.9 never shows a minute too early, and a time that has
    /// passed reads as zero. 90,061 is 86,400 + 3,600 + 60 + 1: a day, an hour, a minute and a
    /// second.
    /// </summary>
    [Theory]
    [InlineData(-5, "0:00:00")]
    [InlineData(59.9, "0:00:59")]
    [InlineData(3725, "1:02:05")]
    [InlineData(86400, "1d 0:00:00")]
    [InlineData(90061, "1d 1:01:01")]
    public void Time_left_shows_as_a_clock(double seconds, string clock) => Assert.Equal(clock, Countdown.Clock(seconds));

    [Fact]
    public void The_next_monday_may_be_today()
    {
        // A Monday evening. The answer for Monday is the same date at midnight, which lies before
        // the given time; Sunday is six days on.
        var monday = new DateTime(2026, 5, 4, 18, 30, 0);
        Assert.Equal(new DateTime(2026, 5, 4), utils.getDateTimeOfNextDay(monday, DayOfWeek.Monday));
        Assert.Equal(new DateTime(2026, 5, 10), utils.getDateTimeOfNextDay(monday, DayOfWeek.Sunday));
    }

    /// <summary>
    /// Fifteen characters stay whole and sixteen are cut. Only the first word shrinks, so "De
    /// Silva" survives, and a name without a space has nothing to cut. The astronaut is one visible
    /// sign made of several chars: taking the first char as the initial would break it.
    /// </summary>
    [Theory]
    [InlineData("Short Name Only", "Short Name Only")]
    [InlineData("Sixteen Letters!", "S. Letters!")]
    [InlineData("Nuwanthika De Silva", "N. De Silva")]
    [InlineData("Wickramasinghearachchi", "Wickramasinghearachchi")]
    [InlineData("👩‍🚀Astronaut Player", "👩‍🚀. Player")]
    public void Long_names_are_cut_to_an_initial(string full, string shown) => Assert.Equal(shown, PlayerProfile.ShortOf(full));

    [Fact]
    public void A_player_says_nothing_twice_in_a_row_and_prefers_what_fits_him()
    {
        // What was said lately is kept between calls, so lines left from an earlier use would
        // shift the draws.
        ReleaseSays.Forget();
        var captain = new ReleaseSays.Facts { known = [ReleaseSays.Fact.Captain, ReleaseSays.Fact.LongServing], seasons = 5 };
        Assert.Equal(13, ReleaseSays.Eligible(ReleaseSays.Moment.Release, captain).Count);

        var anybody = new ReleaseSays.Facts();
        string[] said = [.. Enumerable.Range(0, 100).Select(roll => ReleaseSays.Say(ReleaseSays.Moment.Kept, anybody, roll * 7919))];
        // Starts at the seventh line, the first with six before it; the range leaves out the line
        // itself.
        for (int i = 6; i < said.Length; i++) Assert.DoesNotContain(said[i], said[(i - 6)..i]);

        // With every line said lately, only the last one is still avoided.
        List<string> all = [.. ReleaseSays.Eligible(ReleaseSays.Moment.Kept, anybody).Select(line => line.text)];
        Assert.DoesNotContain(all[^1], Enumerable.Range(0, 50).Select(roll => ReleaseSays.Draw(ReleaseSays.Moment.Kept, anybody, all, roll)));
        // The index ties this to the order of the Release pool: another line put in before the
        // thirteenth breaks it.
        Assert.Equal("5 seasons here, and it ends like this?", ReleaseSays.Fill(ReleaseSays.Pools[ReleaseSays.Moment.Release][12].text, captain));
    }

    [Fact]
    public void The_coach_explains_the_divisions()
    {
        // Only the part that depends on the arguments is compared: with 3 first, the top two play
        // off; with 1 first, the way leads to the Champions League.
        Assert.EndsWith("The top two play off to go up, and last place goes down. Let's see how far we can go!", Assistant.ShowDivisions(3, false, 1, false, false));
        Assert.Contains("The top two reach the Champions League, and", Assistant.ShowDivisions(1, false, 2, false, false));
        Assert.Contains("The champions reach the Champions League.", Assistant.ShowDivisions(1, true, 1, false, false));
        Assert.Contains("five who can bowl", Assistant.ROSTER_VIEW);
        Assert.Contains("Win him back for 10 coins", Assistant.PLAYER_CONTRACT_UNWILLING);
    }

    /// <summary>
    /// Only 1 takes the singular, zero does not; "match" needs "es".
    /// </summary>
    [Theory]
    [InlineData(1, "match", "1 match"), InlineData(2, "match", "2 matches"), InlineData(0, "run", "0 runs")]
    public void What_is_counted_has_its_plural(int count, string singular, string words) => Assert.Equal(words, utils.countOf(count, singular));

    [Fact]
    public void A_bowler_who_cant_bowl_is_still_a_bowler()
    {
        // Without a usable bowling type the bare role is left. The lines below show that a
        // keeper's batting and a batsman's bowling are not mentioned.
        Assert.Equal("Bowler", RoleWords.Of(PlayerRole.BOWLER, null, BowlerType.NA));
        Assert.Equal("Left-arm wrist spin", RoleWords.Of(PlayerRole.BOWLER, null, BowlerType.LEFT_ARM_CHINAMAN));
        Assert.Equal("Wicketkeeper", RoleWords.Of(PlayerRole.WICKET_KEEPER, BatsmanType.TOP_ORDER_LEFT_HAND, null));
        Assert.Equal("Middle-order bat", RoleWords.Of(PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.OFF_SPIN));
    }

    /// <summary>Some lines are said once in a hundred matches, and a misspelt word in one would be read as "{ovr}".</summary>
    [Theory]
    [InlineData(typeof(RainWords), "over innings lost overs left target need per pp")]
    [InlineData(typeof(PitchWords), "late grip seam over club bowler")]
    [InlineData(typeof(SponsorMarket), "rate won played seasons")]
    [InlineData(typeof(ReleaseSays), "age seasons club")]
    [InlineData(typeof(TransferTalk), "price player")]
    [InlineData(typeof(SeasonContract), "offer")]
    [InlineData(typeof(MarketPitch), "age")]
    [InlineData(typeof(RivalReviewWords), "team")]
    public void Every_word_in_braces_is_one_that_is_filled(Type sayings, string words)
    {
        // Each listed word gets a value, so a brace that is left after filling surrounds a word
        // missing from the list.
        var known = words.Split(' ').Select(word => (word, (object)"")).ToArray();
        string[] lines = [.. sayings.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic).SelectMany(field => Lines(field.GetValue(null))).Where(line => line.Contains('{'))];
        // Without this the test would pass on nothing if the texts moved to a field of a type that
        // Lines does not open.
        Assert.NotEmpty(lines);
        // One that nobody fills is logged as an error.
        Assert.All(lines, line => Assert.DoesNotContain("{", Braces.Fill(line, known)));

        // The order of the cases matters. A string is also a sequence of chars and a dictionary a
        // sequence of pairs; taken as IEnumerable, both would end in the empty last case and their
        // texts would be skipped.
        static IEnumerable<string> Lines(object? value) => value switch
        {
            string line => [line],
            IDictionary pools => pools.Values.Cast<object>().SelectMany(Lines),
            IEnumerable many => many.Cast<object>().SelectMany(Lines),
            ReleaseSays.Line said => [said.text],
            _ => [],
        };
    }
}
