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
    public const string NoConnection = "No connection";
    public const string TryAgain = "Can't reach the server. Check your connection and try again.";

    /// <summary>Shows an alert with a title and a text.</summary>
    public static Action<string, string>? Alert;

    /// <param name="successCallback">Takes the seconds since 1970, universal time.</param>
    public static IEnumerator getTimestamp(Action<long> successCallback, Action? errorCallback) =>
        processWebGetRequestTimestamp("google-timestamp", header =>
        {
            long? seconds = timestampOfDateHeader(header);
            Log.Info($"[Network] date \"{header}\" is {seconds?.ToString(CultureInfo.InvariantCulture) ?? "no time"}");
            if (seconds is { } time) successCallback(time);
            else errorCallback?.Invoke();
        }, errorCallback);

    /// <param name="successAction">Takes the answer's date header; null without one.</param>
    public static IEnumerator processWebGetRequestTimestamp(string callsite, Action<string?>? successAction, Action? failureAction)
    {
        var request = Web.Get(RemoteSettingsManager.timeURI, NETWORK_TIMEOUT_SECONDS);
        while (!request.IsCompleted) yield return null;
        var answer = request.Result;
        if (answer.Outcome == WebOutcome.Success)
        {
            successAction?.Invoke(answer.Headers.GetValueOrDefault("date"));
            yield break;
        }
        // Being offline is no news.
        if (answer.Outcome != WebOutcome.ConnectionError) VornAnalytics.logError(LogKeys.ERROR_NETWORK, answer.Outcome.ToString(), callsite);
        failureAction?.Invoke();
    }

    public static long? timestampOfDateHeader(string? header) =>
        !string.IsNullOrEmpty(header) && DateTime.TryParseExact(header.Trim(), "r", CultureInfo.InvariantCulture,
            DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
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
        ServiceHost.Answer?.Run(sendServerLogAsync(logMessage));
    }

    public static IEnumerator sendServerLogAsync(string log)
    {
        var form = getNewForm();
        form.Add(new("log_message", log));
        return processWebPostRequest(RemoteSettingsManager.loggingURI, "server_log", form, null, complainAboutError);
    }

    public static void complainAboutError() => Alert?.Invoke(NoConnection, TryAgain);
}
