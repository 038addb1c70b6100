using System.Diagnostics;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Reads the career file. Runs on workers, next to an open career.</summary>
public static class JsonSaveImporter
{
    /// <summary>Times in ms; the size is the text's length.</summary>
    public sealed record LoadStats(long readMs, long parseMs, long hydrateMs, int sizeBytes);

    public static LoadStats? lastLoadStats { get; private set; }

    public static string PathForSlot(SaveGameSlot slot) => JsonSaveExporter.PathForSlot(slot);

    /// <summary>None without a file, and for a file that does not read: a copy of that one is set aside and the failure is reported.</summary>
    public static Game? Import(SaveGameSlot slot)
    {
        string path = PathForSlot(slot);
        try
        {
            if (!File.Exists(path)) return null;
            var watch = Stopwatch.StartNew();
            string text = File.ReadAllText(path);
            long read = watch.ElapsedMilliseconds;
            var root = JsonReader.ParseObject(text);
            long parsed = watch.ElapsedMilliseconds;
            Game game = JsonGameDeserializer.FromJson(root);
            lastLoadStats = new LoadStats(read, parsed - read, watch.ElapsedMilliseconds - parsed, text.Length);
            return game;
        }
        catch (Exception error)
        {
            Log.Error($"[JsonSaveImporter] JSON read failed for slot {slot} — quarantining. The load will fail loudly (no binary fallback).");
            VornAnalytics.logHandledException(error);
            QuarantineCorruptFile(path);
            VornAnalytics.logError(LogKeys.ERROR_JSON_LOAD_FALLBACK, slot.ToString());
            Log.Exception(error, $"JSON save failed to parse for slot {slot} — quarantined; load fails without binary fallback.");
            return null;
        }
    }

    public static Game Deserialize(string json) => JsonGameDeserializer.FromJsonString(json);

    /// <summary>Copies the file: it stays in place, so that the player sees that there was a career.</summary>
    public static void QuarantineCorruptFile(string path)
    {
        try
        {
            if (File.Exists(path)) Files.Copy(path, path + ".corrupt");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            VornAnalytics.logHandledException(error);
        }
    }
}
