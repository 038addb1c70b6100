using System.Collections;
using System.Globalization;
using System.Runtime.InteropServices;
using Kestova.Engine;

namespace Kestova.Career;

using ReportForm = List<KeyValuePair<string, string>>;

/// <summary>The little that the game asks of the web: the time, and a place for debug logs. Requests are routines of the main thread.</summary>
public static class Network
{
    public const int NETWORK_TIMEOUT_SECONDS = 8;

    /// <summary>In years.</summary>
    private const int A_LIFETIME = 80;

    public const string NoConnection = "No connection";
    public const string TryAgain = "Can't reach the server. Check your connection and try again.";

    /// <summary>Shows an alert with a title and a text.</summary>
    public static Action<string, string>? Alert;

    /// <summary>Asks one address after the other. Nothing is said but the question.</summary>
    /// <param name="successCallback">Takes the seconds since 1970, universal time.</param>
    public static IEnumerator getTimestamp(Action<long> successCallback, Action? errorCallback)
    {
        foreach (string address in RemoteSettingsManager.timeURIs)
        {
            var request = Web.Get(address, NETWORK_TIMEOUT_SECONDS);
            while (!request.IsCompleted) yield return null;
            var answer = request.Result;
            string? header = answer.Headers.GetValueOrDefault("date");
            long? seconds = answer.Outcome == WebOutcome.Success ? timestampOfDateHeader(header) : null;
            Log.Info($"[Network] {new Uri(address).Host}: {answer.Outcome}, date \"{header}\" is {seconds?.ToString(CultureInfo.InvariantCulture) ?? "no time"}");
            if (seconds is { } time)
            {
                successCallback(time);
                yield break;
            }
            // Being offline is no news.
            if (answer.Outcome is not (WebOutcome.Success or WebOutcome.ConnectionError)) VornAnalytics.logError(LogKeys.ERROR_NETWORK, answer.Outcome.ToString(), "timestamp");
        }
        errorCallback?.Invoke();
    }

    /// <summary>A time far from the computer's own is no time: its clock may be wrong, but not by a lifetime.</summary>
    public static long? timestampOfDateHeader(string? header) =>
        !string.IsNullOrEmpty(header) && DateTime.TryParseExact(header.Trim(), "r", CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            && Math.Abs(time.Year - StageClock.UtcNow.Year) < A_LIFETIME
                ? (long)(time - DateTime.UnixEpoch).TotalSeconds
                : null;

    /// <param name="successAction">Takes the answer's text.</param>
    public static IEnumerator processWebPostRequest(string uri, string callsite, ReportForm form, Action<string>? successAction, Action? failureAction)
    {
        var request = Web.PostForm(uri, form, NETWORK_TIMEOUT_SECONDS);
        while (!request.IsCompleted) yield return null;
        var answer = request.Result;
        Log.Info($"[Network] {callsite}: {answer.Outcome}");
        if (answer.Outcome == WebOutcome.Success)
        {
            successAction?.Invoke(answer.Text);
            yield break;
        }
        VornAnalytics.logError(LogKeys.ERROR_NETWORK, answer.Outcome.ToString(), callsite);
        failureAction?.Invoke();
    }

    /// <summary>Who reports, without anything that tells the machine or its owner.</summary>
    public static ReportForm getNewForm()
    {
        ReportForm form = [];
        void Add(string field, string value) => form.Add(new(field, value));
        if (GameManager.currentGame is { } game) Add("guid", game.leaderboardID);
        Add("app_version", DeviceFacts.AppVersion);
        Add("game_id", DeviceFacts.PACKAGE_ID);
        Add("installer", "");
        Add("language", CultureInfo.InstalledUICulture.EnglishName);
        Add("device_id", DeviceFacts.InstallationId);
        Add("device_model", RuntimeInformation.OSArchitecture.ToString());
        Add("device_os", RuntimeInformation.OSDescription);
        return form;
    }

    /// <summary>In debug builds only.</summary>
    public static void sendServerLog(string logMessage)
    {
        if (!GameManager.DEBUG_isDebugMode) return;
        Log.Info(logMessage);
        if (Publisher.Website is { } site) ServiceHost.Answer?.Run(sendServerLogAsync(site, logMessage));
    }

    private static IEnumerator sendServerLogAsync(string site, string log)
    {
        var form = getNewForm();
        form.Add(new("log_message", log));
        return processWebPostRequest(site.TrimEnd('/') + "/log", "server_log", form, null, complainAboutError);
    }

    public static void complainAboutError() => Alert?.Invoke(NoConnection, TryAgain);
}
