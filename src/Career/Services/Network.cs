using System.Collections;
using System.Globalization;
using System.Net.Http;
using System.Reflection;
using System.Runtime.InteropServices;
using Kestova.Engine;

namespace Kestova.Career;

using ReportForm = List<KeyValuePair<string, string>>;

/// <summary>How a web request ended.</summary>
public enum WebOutcome { Success, ConnectionError, ProtocolError, DataProcessingError }

/// <summary>
/// The little that the game asks of the web: the time, and a place for debug logs. Requests are routines of the main
/// thread. What answers sets the clock that pays rewards, so only encrypted requests go out and none is redirected.
/// </summary>
public static class Network
{
    public const int NETWORK_TIMEOUT_SECONDS = 8;
    private const int LongestAnswer = 1 << 20;
    private const string NoConnection = "No connection";
    private const string TryAgain = "Can't reach the server. Check your connection and try again.";

    private static HttpClient client = ClientOver(new SocketsHttpHandler { AllowAutoRedirect = false, UseCookies = false });

    /// <summary>Shows an alert with a title and a text.</summary>
    public static Action<string, string>? Alert;

    /// <summary>Sends the requests another way; for tests.</summary>
    public static void SendThrough(HttpMessageHandler handler) => client = ClientOver(handler);

    private static HttpClient ClientOver(HttpMessageHandler handler) =>
        new(handler) { Timeout = TimeSpan.FromSeconds(NETWORK_TIMEOUT_SECONDS), MaxResponseContentBufferSize = LongestAnswer };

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
        var request = Send(HttpMethod.Get, RemoteSettingsManager.timeURI, null,
            answer => Task.FromResult(answer.Headers.TryGetValues("date", out var dates) ? dates.FirstOrDefault() : null));
        while (!request.IsCompleted) yield return null;
        var (outcome, date) = request.Result;
        if (outcome == WebOutcome.Success)
        {
            successAction?.Invoke(date);
            yield break;
        }
        // Being offline is no news.
        if (outcome != WebOutcome.ConnectionError) VornAnalytics.logError(LogKeys.ERROR_NETWORK, outcome.ToString(), callsite);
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
        var request = Send(HttpMethod.Post, uri, form, async answer => (string?)await answer.Content.ReadAsStringAsync());
        while (!request.IsCompleted) yield return null;
        var (outcome, text) = request.Result;
        Log.Info($"[Network] {callsite}: {outcome}");
        if (outcome == WebOutcome.Success)
        {
            successAction?.Invoke(text ?? "");
            yield break;
        }
        VornAnalytics.logError(LogKeys.ERROR_NETWORK, outcome.ToString(), callsite);
        failureAction?.Invoke();
    }

    private static async Task<(WebOutcome outcome, string? result)> Send(HttpMethod method, string uri, ReportForm? form, Func<HttpResponseMessage, Task<string?>> read)
    {
        try
        {
            if (!Uri.TryCreate(uri, UriKind.Absolute, out var address) || address.Scheme != Uri.UriSchemeHttps) return (WebOutcome.ProtocolError, null);
            using var request = new HttpRequestMessage(method, address);
            if (form != null) request.Content = new FormUrlEncodedContent(form);
            var reading = form == null ? HttpCompletionOption.ResponseHeadersRead : HttpCompletionOption.ResponseContentRead;
            using var answer = await client.SendAsync(request, reading).ConfigureAwait(false);
            return answer.IsSuccessStatusCode ? (WebOutcome.Success, await read(answer).ConfigureAwait(false)) : (WebOutcome.ProtocolError, null);
        }
        catch (Exception error) when (error is HttpRequestException or OperationCanceledException or IOException)
        {
            return (WebOutcome.ConnectionError, null);
        }
        catch (Exception error)
        {
            Log.Exception(error, "web request");
            return (WebOutcome.DataProcessingError, null);
        }
    }

    /// <summary>Who reports, without anything that tells the machine or its owner.</summary>
    public static ReportForm getNewForm()
    {
        ReportForm form = [];
        void Add(string field, string value) => form.Add(new(field, value));
        if (GameManager.currentGame is { } game) Add("guid", game.leaderboardID);
        Add("app_version", typeof(Network).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "");
        Add("game_id", "kestova");
        Add("installer", "");
        Add("language", CultureInfo.InstalledUICulture.EnglishName);
        Add("device_id", InstallationId);
        Add("device_model", RuntimeInformation.OSArchitecture.ToString());
        Add("device_os", RuntimeInformation.OSDescription);
        return form;
    }

    private static string InstallationId
    {
        get
        {
            const string key = "installation_id";
            if (!DeviceSettings.Has(key)) DeviceSettings.Set(key, Guid.NewGuid().ToString("N"));
            return DeviceSettings.GetText(key);
        }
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
