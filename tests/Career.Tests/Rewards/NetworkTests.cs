/*
 * Tests how the time is fetched from the network and how a connection is opened, mostly without
 * leaving the process. Web.Use puts a fake handler under the requests, and Finish runs the game's
 * coroutines to their end. Answering gives the same reply to each request, while Keepers gives
 * each one its own, so a test can follow the move from one time server to the next. The last two
 * tests deal with choosing among several addresses, one of them over a real local socket.
 */
using System.Collections;
using System.Net;
using System.Net.Http;
using System.Net.Sockets;
using Kestova.Engine;

namespace Kestova.Career.Tests;

public class NetworkTests
{
    private sealed class Answering(HttpStatusCode status, string? date, Exception? error = null) : HttpMessageHandler
    {
        public int Asked;

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            // Counted before the error is thrown, so a failed request counts as asked too.
            Asked++;
            if (error != null) throw error;
            var answer = new HttpResponseMessage(status);
            // Added without validation so that dates in a wrong format reach the code under test
            // instead of being rejected here.
            if (date != null) answer.Headers.TryAddWithoutValidation("date", date);
            return Task.FromResult(answer);
        }
    }

    /// <summary>
    /// Stands in for the game loop. The pause gives the request, which runs on other threads, time
    /// to finish between two steps.
    /// </summary>
    private static void Finish(IEnumerator routine)
    {
        while (routine.MoveNext()) Thread.Sleep(1);
    }

    /// <summary>
    /// A date counts only with a successful status and in the usual HTTP form; spaces around it
    /// don't matter. A redirect or server error is refused even with a good date, and so is the
    /// year 9999 despite its correct form. Null means that the failure callback is expected.
    /// </summary>
    [Theory]
    [InlineData(HttpStatusCode.NoContent, " Sun, 06 Nov 1994 08:49:37 GMT ", 784_111_777L)]
    [InlineData(HttpStatusCode.OK, "1994-11-06T08:49:37Z", null)]
    [InlineData(HttpStatusCode.OK, "Fri, 31 Dec 9999 23:59:59 GMT", null)]
    [InlineData(HttpStatusCode.OK, null, null)]
    [InlineData(HttpStatusCode.Found, "Sun, 06 Nov 1994 08:49:37 GMT", null)]
    [InlineData(HttpStatusCode.InternalServerError, "Sun, 06 Nov 1994 08:49:37 GMT", null)]
    public void Only_a_straight_answer_sets_the_clock(HttpStatusCode status, string? date, long? seconds)
    {
        Web.Use(new Answering(status, date));
        // Both callbacks write to one list, so comparing it with a single entry also proves that
        // exactly one of them ran, once.
        List<long?> heard = [];
        Finish(Network.getTimestamp(time => heard.Add(time), () => heard.Add(null)));
        Assert.Equal([seconds], heard);
    }

    [Fact]
    public void Without_a_connection_the_caller_hears_it_once_and_nothing_goes_out_unencrypted()
    {
        Web.Use(new Answering(HttpStatusCode.OK, null, new HttpRequestException("offline")));
        int failed = 0;
        Finish(Network.getTimestamp(_ => { }, () => failed++));
        Assert.Equal(1, failed);

        var server = new Answering(HttpStatusCode.OK, null);
        Web.Use(server);
        Finish(Network.processWebPostRequest("http://kestova.example.org/log", "test", Network.getNewForm(), null, () => failed++));
        // The unencrypted address fails before the handler is reached: nothing was asked, and the
        // failure count went from 1 to 2.
        Assert.Equal((0, 2), (server.Asked, failed));
    }

    /// <summary>Answers each address in its own way: none is as silent as a keeper who has given up.</summary>
    private sealed class Keepers(params string?[] dates) : HttpMessageHandler
    {
        public readonly List<string> Asked = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            Asked.Add(request.RequestUri!.Host);
            Assert.Empty(request.Headers);
            if (dates[Asked.Count - 1] is not { } date) throw new HttpRequestException("silent");
            var answer = new HttpResponseMessage(HttpStatusCode.NoContent);
            answer.Headers.TryAddWithoutValidation("date", date);
            // Packed, it says, and isn't.
            if (date.Length == 0) answer.Content = new Torn();
            return Task.FromResult(answer);
        }
    }

    private sealed class Torn : HttpContent
    {
        protected override Task SerializeToStreamAsync(Stream stream, TransportContext? context) => throw new InvalidDataException("torn");
        /// <summary>
        /// Sets the length to 0 and returns false, which tells the caller that the length isn't
        /// known, so the content has to be read and then throws.
        /// </summary>
        protected override bool TryComputeLength(out long length) => (length = 0) != 0;
    }

    [Fact]
    public void The_next_keeper_is_asked_when_one_is_silent_or_talks_nonsense()
    {
        var keepers = new Keepers(null, "", "Sun, 06 Nov 1994 08:49:37 GMT");
        Web.Use(keepers);
        List<long?> heard = [];
        Finish(Network.getTimestamp(time => heard.Add(time), () => heard.Add(null)));
        Assert.Equal([784_111_777L], heard);
        // Compares the last two labels of each host name, so two servers under one domain would
        // count as one. Asking the same domain again would help little when it is down.
        Assert.Equal(3, keepers.Asked.Select(host => string.Join('.', host.Split('.')[^2..])).Distinct().Count());
    }

    /// <summary>
    /// Another server must be a full https address. A bare host name, plain http or an empty
    /// setting must not yield it as the one entry.
    /// </summary>
    [Theory]
    [InlineData("https://time.example.org/", true)]
    [InlineData("time.example.org", false)]
    [InlineData("http://time.example.org/", false)]
    [InlineData("", false)]
    public void Another_keeper_of_the_time_is_asked_only_where_he_can_be(string other, bool isAsked) =>
        Assert.Equal(isAsked, RemoteSettingsManager.timeURIsOf(other) is [var only] && only == other);

    [Fact]
    public async Task An_address_that_never_answers_holds_up_no_other()
    {
        var late = new TaskCompletionSource<Stream>();
        // Four addresses, four behaviours: 1 hangs and ignores the stop signal, 2 refuses, 3
        // opens, and 4 waits until it is told to stop. The byte in the stream tells which one won.
        var opened = await Web.FirstToOpen<int, Stream>([1, 2, 3, 4], async (address, stop) =>
        {
            if (address == 1) return await late.Task;
            if (address == 2) throw new IOException("refused");
            if (address == 4) await Task.Delay(-1, stop);
            return new MemoryStream([(byte)address]);
        }, 5, TestContext.Current.CancellationToken);
        Assert.Equal(3, opened.ReadByte());
        // Whoever comes too late is sent away.
        var unused = new MemoryStream();
        late.SetResult(unused);
        // The late stream is closed on another thread some time after it arrives, so the test
        // looks repeatedly, up to a thousand times, before judging.
        for (int i = 0; unused.CanRead && i < 1000; i++) await Task.Delay(1, TestContext.Current.CancellationToken);
        Assert.False(unused.CanRead);
        // When all addresses fail, the caller gets the error itself.
        await Assert.ThrowsAsync<IOException>(() => Web.FirstToOpen<int, Stream>([1, 2], (_, _) => throw new IOException("refused"), 5, TestContext.Current.CancellationToken));
    }

    [Fact]
    public async Task A_host_is_reached_at_the_one_of_its_addresses_that_answers()
    {
        var cancel = TestContext.Current.CancellationToken;
        // Nobody listens at the other kind of this machine's own address.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        Web.Use(null);
        // Not awaited yet, because the test must first accept the connection that this request
        // opens. Port 0 above let the system choose a free port, which is read back here.
        var asked = Web.Get($"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/", 10);
        using (var caller = await listener.AcceptTcpClientAsync(cancel))
        {
            const int greeting = 22;
            // One byte is enough: an https client speaks first, and its greeting starts with 22.
            // Leaving the block closes the connection in the middle of that greeting, so the
            // request ends in a connection error.
            byte[] first = new byte[1];
            await caller.GetStream().ReadExactlyAsync(first, cancel);
            Assert.Equal(greeting, first[0]);
        }
        Assert.Equal(WebOutcome.ConnectionError, (await asked).Outcome);
    }
}
