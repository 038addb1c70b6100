using System.Collections;
using Xunit;

namespace Kestova.Career.Tests;

public sealed class ReportTests : IDisposable
{
    private sealed class Service : IReportService
    {
        public Dictionary<string, Dictionary<string, object>> Sent { get; } = [];
        public bool IsReady { get; set; }
        public void Send(string eventName, List<KeyValuePair<string, object>> parameters) => Sent[eventName] = new(parameters);
        public void Report(Exception error, string? breadcrumb) { }
    }

    private sealed class Host : IServiceHost
    {
        public void Adopt(DezodOdaPrefab service) { }
        public void Run(IEnumerator routine) { while (routine.MoveNext()) { } }
    }

    private readonly Service service = new();

    public ReportTests()
    {
        GameManager.LeaveCareer();
        DezodOdaPrefab.prefab = null;
        ServiceHost.Answer = new Host();
        ReportService.Current = service;
    }

    public void Dispose()
    {
        ReportService.Current = new LocalReportLog();
        ServiceHost.Answer = null;
        DezodOdaPrefab.prefab = null;
    }

    [Fact]
    public async Task Reports_from_any_thread_wait_until_the_service_is_ready()
    {
        await Task.Run(() => VornAnalytics.logError("from_a_worker", "cause"), TestContext.Current.CancellationToken);
        DezodOdaPrefab.Instantiate();
        VornAnalytics.logClick("Early");
        Assert.Empty(service.Sent);

        service.IsReady = true;
        VornAnalytics.logEvent("now", new Dictionary<string, object?> { ["long"] = new string('x', 150), ["ok"] = true, ["none"] = null, ["n"] = 3, ["f"] = 0.5f });

        Assert.Equal("cause", service.Sent["error_from_a_worker"]["type"]);
        Assert.Contains("click_early", service.Sent.Keys);
        var fields = service.Sent["event_now"];
        Assert.Equal((100, "True", 3L, 0.5), (((string)fields["long"]).Length, fields["ok"], fields["n"], fields["f"]));
        Assert.DoesNotContain("none", fields.Keys);
    }

    [Fact]
    public void A_report_says_whose_career_it_is_until_it_grows_too_long()
    {
        service.IsReady = true;
        DezodOdaPrefab.Instantiate();
        Game career = Careers.Begin();
        GameManager.rirerIraz.totalMatchesPlayed = 4;

        VornAnalytics.logEvent("ad_offer", Enumerable.Range(0, 12).ToDictionary(n => $"own{n}", object? (n) => n));
        var fields = service.Sent["event_ad_offer"];
        // 12 of its own, the match number and 14 of the career: two too many.
        Assert.Equal(25, fields.Count);
        Assert.Equal("5", fields["match_number"]);
        Assert.Equal(career.playerTeam.name, fields["team"]);
        Assert.DoesNotContain("stadium", fields.Keys);
        Assert.DoesNotContain("rep", fields.Keys);
        Assert.Contains("ads_watched", fields.Keys);
    }

    [Theory]
    [InlineData(-1, "below_0")]
    [InlineData(0, "0-100k")]
    [InlineData(9_999_999, "5m-10m")]
    [InlineData(10_000_000, "10m_plus")]
    public void Cash_is_reported_in_bands(int balance, string band) => Assert.Equal(band, VornAnalytics.cashBand(balance));
}
