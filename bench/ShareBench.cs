/*
 * Times the drawing of one picture to share, once for each kind of stage. One benchmark stops as
 * soon as the drawing has been asked for, the other when the picture is there. Both keep their
 * task in the same field, from which the cleanup finishes and disposes of the picture before the
 * next iteration.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>A picture to share, 1080 px wide: what it costs the page, and how long the player waits for it.</summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 5, iterationCount: 30, invocationCount: 1)]
public class ShareBench
{
    private HeadlessHost host = null!;
    private ResultShareCard.Stage stage = null!;

    [Params("hundred", "six", "staircase")]
    public string Kind = "";

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        var game = Careers.Begin();
        var club = game.playerTeam;
        var player = club.players[0];
        var season = new SeasonCelebration.Finish { kind = SeasonCelebration.Kind.Title, year = 2030, division = 4, divisions = 6 };
        // The last arm serves "staircase", and would serve any other word too.
        stage = Kind switch
        {
            "hundred" => SharePictures.PlayerStage("Hundred!", "104*", "off 58 balls", player, club, MilestoneMoment.Pose.Both),
            "six" => SharePictures.SixStage(new() { place = SixLandings.Place.PAVILION, tile = "pavilion-3", masks = true, turn = 30, metres = 104, batter = player, team = club }),
            _ => SeasonPosters.UpTheStairs(SeasonPosters.WordsFor(game, season), club, season),
        };
    }

    private Task<Texture?> Begin() => ResultShareCard.draw(stage, "Managed by somebody");

    /// <summary>On the main thread: at most 8 ms.</summary>
    [Benchmark]
    public void Asked() => late = Begin();

    /// <summary>
    /// Starts out completed and empty, so that the cleanup has nothing to wait for or dispose of
    /// until a benchmark has run.
    /// </summary>
    private Task<Texture?> late = Task.FromResult<Texture?>(null);

    /// <summary>
    /// After Asked the picture is still being drawn, so the rest is done here, outside the measured
    /// time. The loop runs the main thread's queue instead of blocking on the task, which could
    /// wait for work queued to this very thread.
    /// </summary>
    [IterationCleanup]
    public void Clear()
    {
        while (!late.IsCompleted) MainThread.RunQueued();
        late.Result?.Dispose();
        late = Task.FromResult<Texture?>(null);
    }

    /// <summary>Until it is there: at most 300 ms.</summary>
    [Benchmark]
    public void Drawn()
    {
        late = Begin();
        while (!late.IsCompleted) MainThread.RunQueued();
    }
}
