using System.Buffers;
using System.Globalization;
using System.Text;

namespace Kestova.Career;

/// <summary>Writes trees of <see cref="JObj"/> and <see cref="JArr"/> as compact JSON, into a string or as UTF-8 into a stream.</summary>
public static class JsonWriter
{
    private static readonly SearchValues<char> escaped = SearchValues.Create([.. Enumerable.Range(0, 32).Select(c => (char)c), '"', '\\']);

    public static string Serialize(object? value)
    {
        // A larger one would be garbage until the runtime's next full collection.
        var text = new StringWriter(new StringBuilder(16384), CultureInfo.InvariantCulture);
        var sink = new Sink(text);
        WriteValue(sink, value);
        sink.Flush();
        return text.ToString();
    }

    /// <summary>Leaves the stream open. The result is the length of the text in characters, not in bytes.</summary>
    /// <param name="edges">Gets the places in the stream at which passing members begin and end.</param>
    public static int Serialize(object? value, Stream stream, List<int>? edges = null)
    {
        using var text = new StreamWriter(stream, new UTF8Encoding(false), 16384, leaveOpen: true);
        var sink = new Sink(text, edges == null ? null : () => edges.Add((int)stream.Position));
        WriteValue(sink, value);
        sink.Flush();
        return sink.Written;
    }

    /// <summary>A point in time as careers store it: UTC, to the millisecond. A time of unspecified kind is taken as UTC.</summary>
    public static string Iso(DateTime time)
    {
        if (time.Kind == DateTimeKind.Local) time = time.ToUniversalTime();
        return time == DateTime.UnixEpoch ? J.EpochIso : time.ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", CultureInfo.InvariantCulture);
    }

    private static void WriteValue(Sink sink, object? value)
    {
        switch (value)
        {
            case null: sink.Write("null"); break;
            case JObj obj: WriteObject(sink, obj); break;
            case JArr arr: WriteArray(sink, arr); break;
            case JPassing passing: WriteValue(sink, passing.Value); break;
            case JRaw raw: sink.WriteLong(raw.Json); break;
            case string text: WriteString(sink, text); break;
            case bool b: sink.Write(b ? "true" : "false"); break;
            case int n: sink.Write(n); break;
            case long n: sink.Write(n); break;
            case float f: WriteDouble(sink, f); break;
            case double d: WriteDouble(sink, d); break;
            case Enum e:
                throw new InvalidOperationException(
                    $"Enum '{e.GetType().Name}.{e}' reached the JSON writer un-mapped. Convert it to the Velk-expected string tag at the call site.");
            default: throw new InvalidOperationException($"Unsupported JSON value type: {value.GetType().FullName}");
        }
    }

    private static void WriteObject(Sink sink, JObj obj)
    {
        char before = '{';
        foreach (var (key, value) in obj.Entries)
        {
            if (value is JPassing) sink.Edge();
            sink.Write(before);
            WriteString(sink, key);
            sink.Write(':');
            WriteValue(sink, value);
            if (value is JPassing) sink.Edge();
            before = ',';
        }
        sink.Write(before == '{' ? "{}" : "}");
    }

    private static void WriteArray(Sink sink, JArr arr)
    {
        char before = '[';
        foreach (object? item in arr.Items)
        {
            sink.Write(before);
            WriteValue(sink, item);
            before = ',';
        }
        sink.Write(before == '[' ? "[]" : "]");
    }

    private static void WriteString(Sink sink, ReadOnlySpan<char> text)
    {
        sink.Write('"');
        for (int next; (next = text.IndexOfAny(escaped)) >= 0; text = text[(next + 1)..])
        {
            sink.WriteLong(text[..next]);
            sink.Write(text[next] switch
            {
                '"' => "\\\"",
                '\\' => "\\\\",
                '\b' => "\\b",
                '\t' => "\\t",
                '\n' => "\\n",
                '\f' => "\\f",
                '\r' => "\\r",
                var control => $"\\u{(int)control:x4}",
            });
        }
        sink.WriteLong(text);
        sink.Write('"');
    }

    /// <summary>15 digits where they read back as the same number, else 17. What is not finite has no JSON form and becomes 0.</summary>
    private static void WriteDouble(Sink sink, double number)
    {
        if (!double.IsFinite(number)) { sink.Write('0'); return; }
        Span<char> digits = stackalloc char[32];
        number.TryFormat(digits, out int length, "G15", CultureInfo.InvariantCulture);
        if (double.Parse(digits[..length], NumberStyles.Float, CultureInfo.InvariantCulture) != number)
            number.TryFormat(digits, out length, "G17", CultureInfo.InvariantCulture);
        sink.Write(digits[..length]);
    }

    /// <summary>Gathers small pieces before they go to the writer.</summary>
    private sealed class Sink(TextWriter target, Action? atEdge = null)
    {
        private readonly char[] buffer = new char[16384];
        private int used;

        public int Written { get; private set; }

        public void Write(char c)
        {
            if (used == buffer.Length) Flush();
            buffer[used++] = c;
        }

        public void Write(long number)
        {
            if (buffer.Length - used < 24) Flush();
            number.TryFormat(buffer.AsSpan(used), out int length, default, CultureInfo.InvariantCulture);
            used += length;
        }

        /// <summary>A piece that is sure to fit into an empty buffer.</summary>
        public void Write(ReadOnlySpan<char> piece)
        {
            if (buffer.Length - used < piece.Length) Flush();
            piece.CopyTo(buffer.AsSpan(used));
            used += piece.Length;
        }

        public void WriteLong(ReadOnlySpan<char> piece)
        {
            if (piece.Length <= 1024) { Write(piece); return; }
            Flush();
            target.Write(piece);
            Written += piece.Length;
        }

        public void Edge()
        {
            if (atEdge == null) return;
            Flush();
            target.Flush();
            atEdge();
        }

        public void Flush()
        {
            target.Write(buffer, 0, used);
            Written += used;
            used = 0;
        }
    }
}
