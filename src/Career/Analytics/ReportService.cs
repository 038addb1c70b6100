using System.Globalization;

namespace Kestova.Career;

/// <summary>Takes what the game reports. Values are 64-bit integers, doubles and texts.</summary>
public interface IReportService
{
    /// <summary>Until it is, reports wait in their queue.</summary>
    bool IsReady { get; }

    void Send(string eventName, List<KeyValuePair<string, object>> parameters);

    /// <summary>Something lasting about this installation, never about a person.</summary>
    void SetUserProperty(string name, string value) { }

    /// <summary>An error that the game lived with; <paramref name="breadcrumb"/> says what it was doing.</summary>
    void Report(Exception error, string? breadcrumb);
}

public static class ReportService
{
    public static IReportService Current { get; set; } = new LocalReportLog();
}

/// <summary>Writes reports to the game's own log: nothing leaves this machine.</summary>
public sealed class LocalReportLog : IReportService
{
    public bool IsReady => true;

    public void Send(string eventName, List<KeyValuePair<string, object>> parameters) =>
        Log.Info($"[Report] {eventName} {string.Join(", ", parameters.Select(p => string.Create(CultureInfo.InvariantCulture, $"{p.Key}={p.Value}")))}");

    public void Report(Exception error, string? breadcrumb) { }
}
