using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Letters to us. Each is written to disk before it is sent, waits there for as long as nobody can take it, and carries a
/// name of its own, so that one which arrived before is known again. Main thread only.
/// </summary>
public static class FeedbackOutbox
{
    public sealed record Letter(string id, string collection, string body);

    public enum Outcome { Sent = 0, Refused = 1, Later = 2 }

    public const string FILE = DataFiles.Letters, DAMAGED = DataFiles.Corrupt;
    private const long MOST_BYTES = 16 << 20;
    private const string ID_LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    private const int ID_LENGTH = 20, TIMEOUT_SECONDS = 30, FIRST_RETRY_MS = 15_000, LAST_RETRY_MS = 300_000;

    private static readonly JsonSerializerOptions plain = new() { IncludeFields = true };
    private static readonly Dictionary<string, TaskCompletionSource> waiting = [];
    private static bool sending, retrying;
    private static int retryMs = FIRST_RETRY_MS;

    /// <summary>Waits between two tries; tests wait less.</summary>
    public static Func<int, Task> Pause { get; set; } = Task.Delay;

    /// <summary>Somebody reads what is written.</summary>
    public static bool IsOpen => Publisher.Feedback != null;

    public static string FilePath => Path.Combine(Files.DataFolder, FILE);

    /// <summary>Completes when the letter has arrived, and fails when it was turned down or can't be kept. Until then it waits, perhaps for another day.</summary>
    public static Task Send(string collection, IReadOnlyDictionary<string, object?> fields)
    {
        var letter = new Letter(NewId(), collection, Body(fields));
        try { Write([.. Read(), letter]); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning("[Feedback] outbox can't be written: " + error.Message);
            return Task.FromException(error);
        }
        var arrives = waiting[letter.id] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Flush();
        return arrives.Task;
    }

    /// <summary>Sends what waits, oldest first.</summary>
    public static async void Flush()
    {
        if (sending || !IsOpen) return;
        sending = true;
        bool later = false;
        try
        {
            while (!later && Read() is [var letter, ..])
            {
                var outcome = await Post(letter);
                later = outcome == Outcome.Later;
                if (later) break;
                Write([.. Read().Where(other => other.id != letter.id)]);
                retryMs = FIRST_RETRY_MS;
                Finish(letter.id, outcome == Outcome.Refused ? new InvalidOperationException("The feedback was turned down.") : null);
            }
        }
        catch (Exception error)
        {
            Log.Exception(error, "[Feedback] outbox");
            later = true;
        }
        sending = false;
        if (later) RetryLater();
    }

    private static async void RetryLater()
    {
        if (retrying) return;
        int pause = retryMs;
        (retrying, retryMs) = (true, Math.Min(2 * retryMs, LAST_RETRY_MS));
        await Pause(pause);
        retrying = false;
        Flush();
    }

    private static async Task<Outcome> Post(Letter letter)
    {
        if (Publisher.Feedback?.TrimEnd('/') is not { } address) return Outcome.Later;
        string place = string.Join('/', letter.collection.Split('/').Select(Uri.EscapeDataString));
        var answer = await Web.PostJson($"{address}/{place}?documentId={letter.id}", letter.body, TIMEOUT_SECONDS);
        // 409: it is there already, and only the answer was lost.
        if (answer.Outcome == WebOutcome.Success || answer.Status == 409) return Outcome.Sent;
        if (answer.Status is < 400 or 401 or 408 or 429 or >= 500)
        {
            Log.Info($"[Feedback] not sent yet ({(answer.Status == 0 ? answer.Error : answer.Status)}), will try again");
            return Outcome.Later;
        }
        Log.Error($"[Feedback] turned down with {answer.Status}: {answer.Text}");
        return Outcome.Refused;
    }

    private static void Finish(string id, Exception? failed)
    {
        if (!waiting.Remove(id, out var sender)) return;
        if (failed == null) sender.SetResult(); else sender.SetException(failed);
    }

    // ---- the file ---------------------------------------------------------------------------------------------

    /// <summary>A file that can't be understood is laid aside, never written over; one that can't be reached raises.</summary>
    private static List<Letter> Read()
    {
        if (!Files.Exists(FilePath)) return [];
        try { return JsonNode.Parse(Files.Read(FilePath, MOST_BYTES))?["letters"].Deserialize<List<Letter>>(plain) ?? []; }
        catch (Exception error) when (error is JsonException or InvalidOperationException or InvalidDataException)
        {
            Log.Warning("[Feedback] outbox unreadable, laid aside: " + error.Message);
            Files.SetAside(FilePath, DAMAGED);
            return [];
        }
    }

    private static void Write(List<Letter> letters) => Files.WriteAtomically(FilePath, JsonSerializer.SerializeToUtf8Bytes(new { letters }, plain));

    // ---- a letter ---------------------------------------------------------------------------------------------

    private static string NewId()
    {
        byte[] random = [.. Guid.NewGuid().ToByteArray(), .. Guid.NewGuid().ToByteArray()];
        return string.Concat(random.Take(ID_LENGTH).Select(number => ID_LETTERS[number % ID_LETTERS.Length]));
    }

    public static string Body(IReadOnlyDictionary<string, object?> fields) =>
        new JsonObject { ["fields"] = new JsonObject(fields.Select(field => KeyValuePair.Create(field.Key, (JsonNode?)Value(field.Value)))) }.ToJsonString();

    private static JsonObject Value(object? value) => value switch
    {
        null => new() { ["nullValue"] = null },
        bool yes => new() { ["booleanValue"] = yes },
        int or long => new() { ["integerValue"] = Convert.ToString(value, CultureInfo.InvariantCulture) },
        float or double => new() { ["doubleValue"] = Convert.ToDouble(value, CultureInfo.InvariantCulture) },
        _ => new() { ["stringValue"] = value.ToString() },
    };
}

/// <summary>What a letter tells beside the player's own words.</summary>
public static class VornCloudDBQueries
{
    /// <param name="referrer">The popup in which it was written.</param>
    public static Task saveUserFeedback(string feedback, string emailProvided, string referrer)
    {
        if (DeviceQAFixtureRuntime.BlockExternalWrite("feedback submission")) return Task.CompletedTask;
        var fields = new Dictionary<string, object?>
        {
            ["email"] = emailProvided,
            ["feedback"] = feedback,
            ["timestamp"] = DezodOdaPrefab.Now.ToString("u", CultureInfo.InvariantCulture),
            ["device_os"] = System.Runtime.InteropServices.RuntimeInformation.OSDescription,
            // Anybody can type somebody else's address: only letters of the same device are deleted on request.
            ["device_id"] = DeviceFacts.InstallationId,
        };
        if (GameManager.rirerIraz is { } profile) fields["num_matches"] = profile.totalMatchesPlayed;
        return FeedbackOutbox.Send($"feedback_desktop/{DeviceFacts.AppVersion}/{referrer}", fields);
    }
}
