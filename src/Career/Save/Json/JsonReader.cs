/*
 * Parses a whole JSON text in one pass by recursive descent, for callers that then pick values out
 * of the resulting tree. Parse makes a Parser for each text, and Whole reads one value and refuses
 * anything but space after it. Value looks at one character and hands over to the method for that
 * kind, while Object and Array call Value again for what they contain. All of them move the same
 * cursor, and each leaves it just behind what it has read. Short strings without escapes pass
 * through an InternTable that lives as long as its Parser.
 */
using System.Globalization;
using System.Text;

namespace Kestova.Career;

/// <summary>
/// Turns a JSON text into plain values: <c>Dictionary&lt;string, object?&gt;</c> (members in the order of
/// the text), <c>List&lt;object?&gt;</c>, <c>string</c>, <c>long</c>, <c>double</c>, <c>bool</c> and null.
/// Strict, without comments or trailing commas; every error is a <see cref="FormatException"/> that says where.
/// </summary>
public static class JsonReader
{
    /// <summary>Longer texts are seldom repeated, so they are not shared.</summary>
    public const int MaxInternLength = 64;

    /// <summary>Keeps a hostile file from overflowing the stack, which nothing could catch.</summary>
    public const int MaxDepth = 200;

    /// <summary>Ten times what the oldest careers hold. Small values of a hostile file would fill the memory.</summary>
    public const int MaxValues = 2_000_000;

    /// <summary>The members of the top-level object; null for the text "null".</summary>
    public static Dictionary<string, object?>? ParseObject(string text) => Parse(text) switch
    {
        null => null,
        Dictionary<string, object?> members => members,
        _ => throw new FormatException("Something else than an object"),
    };

    public static object? Parse(string text)
    {
        ArgumentNullException.ThrowIfNull(text);
        return new Parser(text).Whole();
    }

    /// <summary>
    /// Good for a single text: the cursor and the counters start at zero and are not reset.
    /// </summary>
    private sealed class Parser(string text)
    {
        private static readonly object True = true, False = false;
        /// <summary>
        /// Boxes for -1 to 1024, so that common numbers need no new object. The value n stands at
        /// index n + 1: -1 at 0, 1024 at 1025.
        /// </summary>
        private static readonly object[] smallNumbers = [.. Enumerable.Range(-1, 1026).Select(n => (object)(long)n)];

        private readonly InternTable interned = new();
        private int at, depth, values;

        public object? Whole()
        {
            object? value = Value();
            SkipSpace();
            return at == text.Length ? value : throw new FormatException($"Trailing characters at index {at}");
        }

        /// <summary>
        /// Containers count as well as their contents, but keys do not: [1,2] makes three values.
        /// The count runs over the whole document and never goes down, unlike the depth.
        /// </summary>
        private object? Value()
        {
            if (++values > MaxValues) throw new FormatException($"More than {MaxValues} values at {at}");
            SkipSpace();
            NeedMore();
            switch (text[at])
            {
                case '"': return Text();
                case '{': return Object();
                case '[': return Array();
                case 't': Expect("true"); return True;
                case 'f': Expect("false"); return False;
                case 'n': Expect("null"); return null;
                // Whatever starts no other kind ends here, so a stray letter or bracket is
                // reported as an invalid number.
                default: return Number();
            }
        }

        private Dictionary<string, object?> Object()
        {
            var members = new Dictionary<string, object?>(StringComparer.Ordinal);
            Enter();
            SkipSpace();
            // The closing brace is accepted only here and after a value. After a comma the loop
            // demands a key, so {"a":1,} fails in Text.
            if (at < text.Length && text[at] == '}') { Leave(); return members; }
            while (true)
            {
                SkipSpace();
                string key = Text();
                SkipSpace();
                NeedMore();
                if (text[at] != ':') throw new FormatException($"Expected ':' at {at}");
                at++;
                // A repeated key does not raise; its last value replaces the earlier one.
                members[key] = Value();
                SkipSpace();
                NeedMore();
                if (text[at] == '}') { Leave(); return members; }
                if (text[at] != ',') throw new FormatException($"Expected ',' or '}}' at {at}");
                at++;
            }
        }

        private List<object?> Array()
        {
            var items = new List<object?>();
            Enter();
            SkipSpace();
            if (at < text.Length && text[at] == ']') { Leave(); return items; }
            while (true)
            {
                // After a comma a value must follow: in [1,] the bracket reaches Number, which
                // raises.
                items.Add(Value());
                SkipSpace();
                NeedMore();
                if (text[at] == ']') { Leave(); return items; }
                if (text[at] != ',') throw new FormatException($"Expected ',' or ']' at {at}");
                at++;
            }
        }

        /// <summary>
        /// Steps over the opening bracket and counts the level; Leave does both in reverse at the
        /// closing one. Each successful way out of Object and Array has to pass through Leave, or
        /// siblings would add up as if they were nested.
        /// </summary>
        private void Enter()
        {
            if (++depth > MaxDepth) throw new FormatException($"Nested more than {MaxDepth} levels deep at {at}");
            at++;
        }

        private void Leave()
        {
            depth--;
            at++;
        }

        private string Text()
        {
            NeedMore();
            if (text[at] != '"') throw new FormatException($"Expected string at {at}");
            int start = at + 1;
            // Looks for whichever comes first, the closing quote or a backslash. Without a
            // backslash the text is one slice of the source and needs no builder.
            int length = text.AsSpan(start).IndexOfAny('"', '\\');
            if (length < 0) throw new FormatException($"Unterminated string starting at {at}");
            at = start + length;
            if (text[at] == '\\') return EscapedText(start);
            at++;
            return length == 0 ? "" : length <= MaxInternLength ? interned.Get(text.AsSpan(start, length)) : text.Substring(start, length);
        }

        /// <summary>
        /// Takes over with the cursor on the first backslash and copies what stood before it. These
        /// strings are not interned, whatever their length.
        /// </summary>
        private string EscapedText(int start)
        {
            var built = new StringBuilder().Append(text, start, at - start);
            while (true)
            {
                NeedMore();
                char unit = text[at++];
                if (unit == '"') return built.ToString();
                if (unit != '\\') { built.Append(unit); continue; }
                NeedMore();
                char letter = text[at++];
                built.Append(letter switch
                {
                    '"' or '/' or '\\' => letter,
                    'b' => '\b',
                    'f' => '\f',
                    'n' => '\n',
                    'r' => '\r',
                    't' => '\t',
                    'u' => Unit(),
                    _ => throw new FormatException($"Bad escape \\{letter} at {at - 1}"),
                });
            }
        }

        /// <summary>
        /// Reads one UTF-16 unit, so a character beyond the basic plane comes as two escapes whose
        /// halves are appended one after the other.
        /// </summary>
        private char Unit()
        {
            if (at + 4 > text.Length) throw new FormatException("Unexpected end of JSON");
            at += 4;
            return (char)int.Parse(text.AsSpan(at - 4, 4), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        }

        /// <summary>
        /// Gathers the run of characters that may occur in a number and leaves their order to the
        /// parsing below: 1-2 is taken as one run and then raises a FormatException in
        /// double.Parse.
        /// </summary>
        private object Number()
        {
            int start = at;
            bool real = false;
            for (; at < text.Length; at++)
            {
                char c = text[at];
                if (c is '.' or 'e' or 'E') real = true;
                else if (c is not ((>= '0' and <= '9') or '-' or '+')) break;
            }
            if (at == start) throw new FormatException($"Invalid number at {start}");
            var run = text.AsSpan(start, at - start);
            if (!real && WholeNumber(run, out long whole))
                return whole is >= -1 and < 1025 ? smallNumbers[whole + 1] : whole;
            // Also reached by whole numbers that do not fit into a long; they become doubles and
            // may lose digits.
            return double.Parse(run, NumberStyles.Float, CultureInfo.InvariantCulture);
        }

        private static bool WholeNumber(ReadOnlySpan<char> run, out long value)
        {
            var digits = run[0] == '-' ? run[1..] : run;
            value = 0;
            // Up to 18 digits cannot overflow a long, so the loop below needs no check. Longer
            // runs, a leading plus and a lone minus go to TryParse, where false sends the caller
            // on to double.
            if (digits.Length is 0 or > 18 || digits.ContainsAnyExceptInRange('0', '9'))
                return long.TryParse(run, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out value);
            foreach (char digit in digits) value = value * 10 + (digit - '0');
            if (digits.Length != run.Length) value = -value;
            return true;
        }

        private void Expect(string literal)
        {
            // Only the literal itself is compared. In "truex" the x is left for the caller, which
            // finds no comma, bracket or end there and raises.
            if (!text.AsSpan(at).StartsWith(literal, StringComparison.Ordinal)) throw new FormatException($"Expected '{literal}' at {at}");
            at += literal.Length;
        }

        private void SkipSpace()
        {
            while (at < text.Length && text[at] is ' ' or '\t' or '\n' or '\r') at++;
        }

        /// <summary>
        /// To be called before text[at] is read where the text may have ended, so that a cut-off
        /// file gives a FormatException and not an IndexOutOfRangeException.
        /// </summary>
        private void NeedMore()
        {
            if (at >= text.Length) throw new FormatException("Unexpected end of JSON");
        }
    }

    /// <summary>A career repeats the same keys and short texts thousands of times; within one document they share a string.</summary>
    private sealed class InternTable
    {
        private readonly Dictionary<uint, string> entries = new(512);

        public string Get(ReadOnlySpan<char> slice)
        {
            uint hash = StableHash.Of(slice);
            // Equal hashes do not prove equal texts, so the characters are compared. On a clash of
            // the same length the known entry stays and the newcomer gets a string of its own;
            // with another length it replaces the entry. Either way the result is right, and only
            // sharing is lost.
            if (entries.TryGetValue(hash, out string? known) && known.Length == slice.Length)
                return slice.SequenceEqual(known) ? known : slice.ToString();
            return entries[hash] = slice.ToString();
        }
    }
}
