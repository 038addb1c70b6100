using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class MemoryTest : IDisposable, IReportService
{
    private readonly HeadlessHost host = new() { Draws = false, FrameSeconds = .1 };
    private readonly List<string> reports = [];

    public MemoryTest()
    {
        GameStart.Register();
        MemoryRelief.StartOver();
        ReportService.Current = this;
        DezodOdaPrefab.Instantiate();
    }

    public void Dispose() { ReportService.Current = new LocalReportLog(); host.Dispose(); }

    bool IReportService.IsReady => true;
    void IReportService.Report(Exception error, string? breadcrumb) => throw error;

    void IReportService.Send(string eventName, List<KeyValuePair<string, object>> parameters)
    {
        if (eventName.EndsWith(LogKeys.EVENT_PERF_LOW_MEMORY)) reports.Add(parameters.Exists(pair => pair is { Key: "relieved", Value: true or "True" }) ? "relieved" : "heard");
    }

    [Fact]
    public void Low_memory_is_relieved_once_a_page_and_reported_at_most_every_ten_seconds()
    {
        foreach (var (wait, level) in new[] { (1, MemoryLevel.Medium), (1, MemoryLevel.High), (5, MemoryLevel.Critical), (20, MemoryLevel.High) })
        {
            host.Run(wait);
            MemoryNotices.Raise(level);
        }
        MemoryRelief.PageClosing();
        host.Run(20);
        MemoryNotices.Raise(MemoryLevel.Critical);
        Assert.Equal(["relieved", "heard", "relieved"], reports);
    }

    [Fact]
    public void All_shaders_are_there_and_compile()
    {
        while (!ShaderWarmUp.Step()) { }
        Assert.Empty(ShaderWarmUp.Missing);
    }
}
