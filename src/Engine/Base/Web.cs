/*
 * Sends https requests and turns failures of network, protocol or data into a WebAnswer with an
 * outcome instead of an exception. Get, PostForm and PostJson go through Send, which follows
 * redirects itself over one handler shared by the calls. That handler opens its connections by
 * Connect, which races a host's addresses through FirstToOpen. Links stands apart: it checks an
 * address and passes it to the Opener that was set.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace Kestova.Engine;

public enum WebOutcome { Success, ConnectionError, ProtocolError, DataError }

/// <summary>
/// Status is 0 when no answer came and also after too many redirects. An answer such as 404 keeps
/// its headers and body beside the ProtocolError; on success Error is empty.
/// </summary>
public sealed record WebAnswer(WebOutcome Outcome, int Status, IReadOnlyDictionary<string, string> Headers, byte[] Body, string Error)
{
    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>Requests over https. Answers arrive on the main thread; certificates are checked, and no redirect leads to another host.</summary>
public static class Web
{
    private const int MOST_REDIRECTS = 5;
    private const int LARGEST = 64 << 20;

    /// <summary>What one address of a host has before the next is tried beside it.</summary>
    private const int HEAD_START_MS = 250;

    /// <summary>On Linux the runtime encrypts by OpenSSL, of which it knows these versions. Asked without one, it ends the program.</summary>
    private static readonly Lazy<bool> encrypts = new(() => !OperatingSystem.IsLinux() || Array.Exists(["libssl.so.3", "libssl.so.1.1"], version => NativeLibrary.TryLoad(version, out _)));

    /// <summary>
    /// Its connection pool outlives the single calls, so later requests to a host can reuse a
    /// connection.
    /// </summary>
    private static HttpMessageHandler handler = NewHandler();

    /// <summary>Replaces the network; for tests.</summary>
    public static void Use(HttpMessageHandler? other) => handler = other ?? NewHandler();

    public static Task<WebAnswer> Get(string url, double timeLimit = 30, IReadOnlyDictionary<string, string>? headers = null) =>
        Send(HttpMethod.Get, url, null, timeLimit, headers);

    /// <summary>
    /// The body is passed as a function, so it is built only once the address has passed the
    /// checks, and the request that holds it disposes of it.
    /// </summary>
    public static Task<WebAnswer> PostForm(string url, IEnumerable<KeyValuePair<string, string>> fields, double timeLimit = 30, IReadOnlyDictionary<string, string>? headers = null) =>
        Send(HttpMethod.Post, url, () => new FormUrlEncodedContent(fields), timeLimit, headers);

    public static Task<WebAnswer> PostJson(string url, string json, double timeLimit = 30, IReadOnlyDictionary<string, string>? headers = null) =>
        Send(HttpMethod.Post, url, () => new StringContent(json, Encoding.UTF8, "application/json"), timeLimit, headers);

    private static async Task<WebAnswer> Send(HttpMethod method, string url, Func<HttpContent>? body, double timeLimit, IReadOnlyDictionary<string, string>? headers)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var at) || at.Scheme != Uri.UriSchemeHttps)
            return Failed(WebOutcome.ConnectionError, 0, "Only https addresses are opened.");
        if (!encrypts.Value) return Failed(WebOutcome.ConnectionError, 0, "Without OpenSSL nothing can be asked of the web.");
        // The client is made anew for each call because the limit differs, and must leave the
        // shared handler open. The limit holds for each request, not for the whole chain: at 30
        // seconds, six requests may take up to 180.
        using var client = new HttpClient(handler, disposeHandler: false) { Timeout = TimeSpan.FromSeconds(timeLimit), MaxResponseContentBufferSize = LARGEST };
        try
        {
            // The first request and up to five redirects make six rounds; a sixth redirect ends
            // the loop without an answer.
            for (int hop = 0; hop <= MOST_REDIRECTS; hop++)
            {
                using var request = new HttpRequestMessage(method, at) { Content = body?.Invoke() };
                // Names that belong to the content, such as Content-Type, are not accepted here
                // and drop out silently.
                if (headers != null)
                    foreach (var (name, value) in headers) request.Headers.TryAddWithoutValidation(name, value);
                using var response = await client.SendAsync(request);
                int status = (int)response.StatusCode;
                // A redirect status without a Location falls through and is returned as an
                // ordinary ProtocolError, body included.
                if (status is 301 or 302 or 303 or 307 or 308 && response.Headers.Location is { } next)
                {
                    // A relative Location is resolved against the current address: "d" seen from
                    // /b/c leads to /b/d.
                    next = new Uri(at, next);
                    // A redirected post is refused even on the same host, so its body is never
                    // sent a second time.
                    if (next.Host != at.Host || next.Scheme != Uri.UriSchemeHttps || method != HttpMethod.Get)
                        return Failed(WebOutcome.ProtocolError, status, "A redirect to another place was refused.");
                    at = next;
                    continue;
                }
                byte[] bytes;
                try { bytes = await response.Content.ReadAsByteArrayAsync(); }
                catch (HttpRequestException error) { return Failed(WebOutcome.DataError, status, error.Message); }
                // The library keeps content headers such as Content-Type apart from the others, so
                // both sets are joined for the caller, who may look names up in any case.
                var answered = All(response.Headers).Concat(All(response.Content.Headers)).ToDictionary(StringComparer.OrdinalIgnoreCase);
                return new(response.IsSuccessStatusCode ? WebOutcome.Success : WebOutcome.ProtocolError, status, answered, bytes,
                    response.IsSuccessStatusCode ? "" : $"{status} {response.ReasonPhrase}");
            }
            return Failed(WebOutcome.ProtocolError, 0, "Too many redirects.");
        }
        catch (OperationCanceledException) { return Failed(WebOutcome.ConnectionError, 0, "No answer in time."); }
        catch (InvalidDataException error) { return Failed(WebOutcome.DataError, 0, error.Message); }
        catch (Exception error) when (error is HttpRequestException or IOException) { return Failed(WebOutcome.ConnectionError, 0, error.Message); }
    }

    private static IEnumerable<KeyValuePair<string, string>> All(HttpHeaders headers) =>
        headers.Select(header => KeyValuePair.Create(header.Key, string.Join(", ", header.Value)));

    private static WebAnswer Failed(WebOutcome outcome, int status, string error) => new(outcome, status, new Dictionary<string, string>(), [], error);

    /// <summary>
    /// Redirects are left to Send, which must see each one to check it. Connect supplies only the
    /// bare TCP stream; the handler lays the encryption over it.
    /// </summary>
    private static SocketsHttpHandler NewHandler() => new() { AllowAutoRedirect = false, AutomaticDecompression = DecompressionMethods.All, UseCookies = false, ConnectCallback = Connect };

    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel)
    {
        var (host, port) = (context.DnsEndPoint.Host, context.DnsEndPoint.Port);
        // Addresses found as 6a, 6b, 6c, 4a are tried as 6a, 4a, 6b, 6c: sorting by the index
        // within each kind is stable, so the kind listed first also leads each turn.
        var addresses = await Dns.GetHostAddressesAsync(host, cancel);
        // Both kinds by turns: a router that knows only one of them lets all of the other wait.
        var byTurns = addresses.GroupBy(address => address.AddressFamily).SelectMany(kind => kind.Index()).OrderBy(one => one.Index).Select(one => one.Item);
        return await FirstToOpen(byTurns, Open, HEAD_START_MS, cancel);

        async Task<Stream> Open(IPAddress address, CancellationToken stop)
        {
            var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            try
            {
                await socket.ConnectAsync(address, port, stop);
                // The stream owns the socket, so closing a connection that came too late in
                // FirstToOpen closes its socket as well.
                return new NetworkStream(socket, ownsSocket: true);
            }
            catch
            {
                // No stream owns the socket yet after a failed or cancelled attempt, so it has to
                // be closed here.
                socket.Dispose();
                throw;
            }
        }
    }

    /// <summary>Tries the next one as soon as one fails or the head start is over, side by side, and closes all but the first that opens.</summary>
    public static async Task<TOpen> FirstToOpen<T, TOpen>(IEnumerable<T> all, Func<T, CancellationToken, Task<TOpen>> open, int headStartMs, CancellationToken cancel) where TOpen : IDisposable
    {
        // Linked, so that the caller's cancelling and a winner both stop the attempts still
        // running and the pending delay.
        using var decided = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        using var next = all.GetEnumerator();
        List<Task<TOpen>> tried = [];
        // Thrown as it stands only when there was nothing to try; otherwise the latest failure
        // replaces it.
        Exception failure = new SocketException((int)SocketError.HostNotFound);
        for (bool more = true; ;)
        {
            // Each round starts at most one attempt. With a head start of 250 ms, A starts at 0
            // and B at 250; if A fails at 300, C starts then and not at 500. Once the list has
            // ended, more stays false and MoveNext isn't called again.
            if (more && (more = next.MoveNext())) tried.Add(open(next.Current, decided.Token));
            if (tried.Count == 0) throw failure;
            // The delay takes part only while something may be left to try; after that just the
            // attempts themselves are awaited.
            var first = await Task.WhenAny(more ? [.. tried, Task.Delay(headStartMs, decided.Token)] : tried);
            // Only the delay is not a Task<TOpen>: the head start is over, and the running
            // attempts stay in the list.
            if (first is not Task<TOpen> ended) continue;
            tried.Remove(ended);
            if (ended.IsCompletedSuccessfully)
            {
                decided.Cancel();
                // An attempt may still open despite the cancelling. Its result is disposed of
                // whenever it arrives, without holding up the winner, which has already left the
                // list.
                foreach (var late in tried) _ = late.ContinueWith(one => one.Result.Dispose(), CancellationToken.None, TaskContinuationOptions.OnlyOnRanToCompletion, TaskScheduler.Default);
                return ended.Result;
            }
            // A cancelled task carries no exception, so one is made for it.
            failure = ended.Exception?.InnerException ?? new OperationCanceledException(cancel);
        }
    }
}

/// <summary>Opens fixed https addresses in the system's browser.</summary>
public static class Links
{
    /// <summary>Set by the window host; without one nothing opens.</summary>
    public static Func<string, bool>? Opener { get; set; }

    /// <summary>
    /// The opener gets the normalised address from Safe, not the text passed in; a refused address
    /// or a missing opener gives false.
    /// </summary>
    public static bool Open(string url) => Safe(url) is { } at && Opener?.Invoke(at) == true;

    /// <summary>The address, if it is one that may be opened.</summary>
    public static string? Safe(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var at) && at.Scheme == Uri.UriSchemeHttps && at.UserInfo.Length == 0 ? at.AbsoluteUri : null;
}
