using System.Text.Json;

namespace Kestova.Engine;

/// <summary>
/// Small settings of this device: whole numbers and texts under a key. "Absent" differs from 0 and
/// from "". A change is on disk when the call returns; without a file, or with one that the disk refuses, it lives in memory.
/// </summary>
public static class DeviceSettings
{
    public const long MOST_BYTES = 1 << 20;

    /// <summary>What a damaged file ends in that was set aside.</summary>
    public const string DAMAGED = ".damaged";

    /// <summary>Some settings have no button, and a player writes them into the file.</summary>
    private static readonly JsonDocumentOptions byHand = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    private static readonly Lock gate = new();
    private static readonly SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    private static string? file;
    private static bool refusalTold;

    /// <summary>Another program keeps the file shut: what it holds is read before anything is written over it.</summary>
    private static bool isUnread;

    /// <summary>Reads the settings of a file. A damaged one counts as empty and is set aside.</summary>
    public static void Open(string? path)
    {
        lock (gate)
        {
            values.Clear();
            file = path;
            refusalTold = false;
            isUnread = false;
            if (path == null || !Files.Exists(path)) return;
            try
            {
                Files.Patiently(Read);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                isUnread = true;
                Log.Error($"The settings can't be opened, so this run starts without them: {error.Message}");
            }
        }
    }

    /// <summary>Adds what the file holds to what was set in this run.</summary>
    private static void Read()
    {
        try
        {
            // As text: an editor may have written a folder's name in letters of its own, and that costs no other line.
            using var document = JsonDocument.Parse(Files.ReadText(file!, MOST_BYTES), byHand);
            var read = new Dictionary<string, object>();
            foreach (var entry in document.RootElement.EnumerateObject())
                read[entry.Name] = entry.Value.ValueKind switch
                {
                    JsonValueKind.Number when entry.Value.TryGetInt32(out int number) => number,
                    JsonValueKind.True => 1,
                    JsonValueKind.False => 0,
                    JsonValueKind.String or JsonValueKind.Null => entry.Value.GetString() ?? "",
                    // No setting is like that, such as a fraction. It counts as absent, and stays in the file for whoever wrote it.
                    _ => entry.Value.Clone(),
                };
            foreach (var (key, value) in read) values.TryAdd(key, value);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or InvalidDataException)
        {
            Log.Exception(error, "device settings");
            SetAside(file!);
        }
        isUnread = false;
    }

    public static bool Has(string key) { lock (gate) return values.GetValueOrDefault(key) is int or string; }

    public static int GetInt(string key, int absent = 0) { lock (gate) return values.TryGetValue(key, out var v) && v is int n ? n : absent; }

    public static string GetText(string key, string absent = "") { lock (gate) return values.TryGetValue(key, out var v) && v is string s ? s : absent; }

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key) { lock (gate) if (values.Remove(key)) Write(); }

    public static void DeleteAll() { lock (gate) { values.Clear(); Write(); } }

    private static void Put(string key, object value)
    {
        lock (gate)
        {
            if (values.TryGetValue(key, out var old) && old.Equals(value)) return;
            values[key] = value;
            Write();
        }
    }

    private static void SetAside(string damaged)
    {
        try
        {
            Files.SetAside(damaged, DAMAGED);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The damaged settings stay where they are: {error.Message}");
        }
    }

    private static void Write()
    {
        if (file == null) return;
        try
        {
            // Whoever held it may have taken it away.
            if (isUnread && Files.Exists(file)) Read();
            isUnread = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return; }
        using var buffer = new MemoryStream();
        using (var writer = new Utf8JsonWriter(buffer, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in values)
                if (value is int number) writer.WriteNumber(key, number);
                else if (value is string text) writer.WriteString(key, text);
                else { writer.WritePropertyName(key); ((JsonElement)value).WriteTo(writer); }
            writer.WriteEndObject();
        }
        try
        {
            Files.WriteAtomically(file, buffer.ToArray());
            refusalTold = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!refusalTold) Log.Error($"The settings can't be saved just now: {error.Message}");
            refusalTold = true;
        }
    }
}
