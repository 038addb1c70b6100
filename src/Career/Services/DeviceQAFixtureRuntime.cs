using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// A marker file in the data folder turns a debug build into a test fixture, in which nothing is written to the outside world.
/// Writers ask right before they write.
/// </summary>
public static class DeviceQAFixtureRuntime
{
    public const string MarkerFileName = "deviceqa_fixture.json";
    public const string MarkerSchema = "vorn-deviceqa-fixture/v1";
    private const long MOST_BYTES = 1 << 16;
    private const string InvalidMarker = "invalid-marker";

    /// <summary>Once on, it stays on while the program runs.</summary>
    public static bool Active { get; private set; }

    public static string? FixtureId { get; private set; }

    public sealed record Marker(string? schema = null, string? fixtureId = null, bool allowExternalWrites = false);

    /// <summary>Any marker blocks the writes, also one that can't be read.</summary>
    public static void Initialize()
    {
        (Active, FixtureId) = (false, null);
        if (!DeviceFacts.IS_DEBUG_BUILD) return;
        string path = Path.Combine(GameManager.persistentPath, MarkerFileName);
        if (!Files.Exists(path)) return;
        try
        {
            if (JsonSerializer.Deserialize<Marker>(Files.ReadText(path, MOST_BYTES)) is { schema: MarkerSchema, fixtureId.Length: > 0, allowExternalWrites: false } marker)
            {
                (Active, FixtureId) = (true, marker.fixtureId);
                Log.Info($"[DeviceQA] fixture={FixtureId} ready; external writes blocked");
                return;
            }
            Log.Error("[DeviceQA] fixture marker rejected; external writes remain blocked.");
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"[DeviceQA] fixture marker failed to parse; external writes blocked: {error.Message}");
        }
        (Active, FixtureId) = (true, InvalidMarker);
    }

    /// <summary>True, with a warning, when this write must not happen.</summary>
    public static bool BlockExternalWrite(string operation)
    {
        if (Active) Log.Warning($"[DeviceQA] blocked external write: {operation} fixture={FixtureId ?? "unknown"}");
        return Active;
    }

    public static void ReportSaveAvailability(bool available)
    {
        if (Active) Log.Info($"[DeviceQA] fixture={FixtureId ?? "unknown"} {(available ? "save-ready" : "save-missing")}");
    }
}
