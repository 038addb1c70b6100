using System.Collections;
using System.Net;
using System.Net.Http;
using Kestova.Engine;

namespace Kestova.Career.Tests;

public class NetworkTests
{
    private sealed class Answering(HttpStatusCode status, string? date, Exception? error = null) : HttpMessageHandler
    {
        public int Asked;

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            Asked++;
            if (error != null) throw error;
            var answer = new HttpResponseMessage(status);
            if (date != null) answer.Headers.TryAddWithoutValidation("date", date);
            return Task.FromResult(answer);
        }
    }

    private static void Finish(IEnumerator routine)
    {
        while (routine.MoveNext()) Thread.Sleep(1);
    }

    [Theory]
    [InlineData(HttpStatusCode.NoContent, " Sun, 06 Nov 1994 08:49:37 GMT ", 784_111_777L)]
    [InlineData(HttpStatusCode.OK, "1994-11-06T08:49:37Z", null)]
    [InlineData(HttpStatusCode.OK, null, null)]
    [InlineData(HttpStatusCode.Found, "Sun, 06 Nov 1994 08:49:37 GMT", null)]
    [InlineData(HttpStatusCode.InternalServerError, "Sun, 06 Nov 1994 08:49:37 GMT", null)]
    public void Only_a_straight_answer_sets_the_clock(HttpStatusCode status, string? date, long? seconds)
    {
        Web.Use(new Answering(status, date));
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
        Assert.Equal((0, 2), (server.Asked, failed));
    }
}
