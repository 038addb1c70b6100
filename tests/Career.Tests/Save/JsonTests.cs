/*
 * Checks the JSON reader and writer against each other and at their limits: error texts, depth and
 * count of values, the forms of numbers, and text that must survive a round trip. Most tests give
 * one text or value and compare the result, while the round trip draws random trees with CsCheck.
 * The last test covers IdTemplate, which keeps finished text and fills in new ids where markers
 * stood.
 */
using System.Text;
using CsCheck;

namespace Kestova.Career.Tests;

public class JsonTests
{
    /// <summary>
    /// Positions count from 0 and name the offending character, after any blanks: in {"a":1,} the
    /// brace at 7 stands where a key should. An unterminated string and a cut word are reported at
    /// their start instead.
    /// </summary>
    [Theory]
    [InlineData("", "Unexpected end of JSON")]
    [InlineData("{} x", "Trailing characters at index 3")]
    [InlineData("{\"a\":1,}", "Expected string at 7")]
    [InlineData("{\"a\" 1}", "Expected ':' at 5")]
    [InlineData("{\"a\":1 \"b\"}", "Expected ',' or '}' at 7")]
    [InlineData("[1,]", "Invalid number at 3")]
    [InlineData("[1 2]", "Expected ',' or ']' at 3")]
    [InlineData("[// x\n1]", "Invalid number at 1")]
    [InlineData("\"abc", "Unterminated string starting at 0")]
    [InlineData("\"\\x\"", "Bad escape \\x at 2")]
    [InlineData("nul", "Expected 'null' at 0")]
    public void A_syntax_error_says_what_was_expected_and_where(string text, string message) =>
        Assert.Equal(message, Assert.Throws<FormatException>(() => JsonReader.Parse(text)).Message);

    [Fact]
    public void Deep_nesting_is_an_error_and_not_the_end_of_the_process()
    {
        // A stack overflow cannot be caught in .NET, so the reader has to stop by its own count.
        // The next line shows that MaxDepth itself is still allowed.
        Assert.Throws<FormatException>(() => JsonReader.Parse(new string('[', 1_000_000)));
        Assert.NotNull(JsonReader.Parse(new string('[', JsonReader.MaxDepth) + new string(']', JsonReader.MaxDepth)));
    }

    /// <summary>
    /// The text holds MaxValues empty objects and the array around them, one value more than
    /// MaxValues.
    /// </summary>
    [Fact]
    public void Countless_small_values_are_an_error_before_they_fill_the_memory() =>
        Assert.Throws<FormatException>(() => JsonReader.Parse("[" + string.Join(',', Enumerable.Repeat("{}", JsonReader.MaxValues)) + "]"));

    /// <summary>
    /// A point or an exponent makes a double even when the value is whole, as in 1E3. One above
    /// long.MaxValue becomes a double instead of overflowing, and a leading plus or zeros are
    /// accepted.
    /// </summary>
    [Theory]
    [InlineData("9223372036854775807", long.MaxValue)]
    [InlineData("9223372036854775808", 9223372036854775808.0)]
    [InlineData("-0", 0L)]
    [InlineData("+5", 5L)]
    [InlineData("007", 7L)]
    [InlineData("1E3", 1000.0)]
    [InlineData("2.0", 2.0)]
    public void Numbers_are_whole_unless_they_look_real_or_do_not_fit(string text, object expected) =>
        Assert.Equal(expected, JsonReader.Parse(text));

    /// <summary>
    /// JSON has no NaN, so 0 is written. The float 0.1f is widened to double first, which brings
    /// out its extra digits.
    /// </summary>
    [Theory]
    [InlineData(1e14, "100000000000000")]
    [InlineData(1e15, "1E+15")]
    [InlineData(0.0001, "0.0001")]
    [InlineData(0.00001, "1E-05")]
    [InlineData(0.1f, "0.10000000149011612")]
    [InlineData(double.NaN, "0")]
    [InlineData(5.0, "5")]
    public void Reals_are_written_in_their_shortest_exact_form(object number, string text) =>
        Assert.Equal(text, JsonWriter.Serialize(number));

    /// <summary>Texts with quotes, control characters, surrogates and lengths around the writer's buffer come back as they were.</summary>
    [Fact]
    public void What_is_written_reads_back_and_both_ways_of_writing_agree()
    {
        // Characters are drawn one by one, so the halves of the emoji also turn up alone. The
        // repeated a makes stretches without escapes more common.
        var texts = Gen.Char["\"\\/\b\n\t\u0001\u001f é€😀aaaaaaaa"].Array[0, 40].Select(c => new string(c));
        Gen.Select(texts.Array[0, 30], Gen.Double, Gen.Long, Gen.Int[1, 2000]).Sample((words, real, whole, repeats) =>
        {
            var tree = new JObj().Set("real", real).Set("whole", whole).Set("long", string.Concat(Enumerable.Repeat("0123456789", repeats)));
            tree.Set("words", JArr.Map(words, word => word)).Set("raw", new JRaw("[1,2]"));
            string json = JsonWriter.Serialize(tree);

            var read = JsonReader.ParseObject(json)!;
            Assert.Equal(words, J.StrList(read["words"]));
            Assert.Equal(whole, J.Long(read["whole"]));
            Assert.Equal(double.IsFinite(real) ? real : 0, J.Dbl(read["real"]));

            using var stream = new MemoryStream();
            // The stream version returns the number of characters, as the comparison with
            // json.Length shows, while the bytes must equal the UTF-8 form of the string.
            Assert.Equal(json.Length, JsonWriter.Serialize(tree, stream));
            Assert.Equal(Encoding.UTF8.GetBytes(json), stream.ToArray());
        }, iter: 300);
    }

    [Fact]
    public void Kept_text_takes_new_numbers_and_refuses_markers_it_cannot_tell_apart()
    {
        object ada = new(), bo = new();
        string Marker(int k) => (IdTemplate.Base + k).ToString();
        var template = IdTemplate.Of($"[{Marker(0)},-2147,{Marker(1)},{Marker(2)}]", [ada, bo, ada])!;
        // The object given twice is kept once, so Render takes one id for each distinct object: 7
        // fills both the first and the third marker.
        Assert.Equal([ada, bo], template.refs);
        Assert.Equal("[7,-2147,1234,7]", template.Render([7, 1234]));
        Assert.Equal("[10,-2147,0,10]", template.Render([10, 0]));

        // Each marker has to occur exactly once as a whole number. Here it comes twice, then as
        // part of a real number, then not at all, and each time there is no template.
        Assert.Null(IdTemplate.Of($"[{Marker(0)},{Marker(0)}]", [ada]));
        Assert.Null(IdTemplate.Of($"[{Marker(0)}.5]", [ada]));
        Assert.Null(IdTemplate.Of("[]", [ada]));
    }
}
