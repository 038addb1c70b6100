/*
 * Feeds FramePace with made-up times and checks that motion stays even. Follow takes the screen's
 * rate first; then Period gives the time per frame, Shown evens out a measured step, and Shift
 * moves the next start. The random seed is fixed, so each run sees the same times.
 */
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class FramePaceTest
{
    /// <summary>Frames begin a little early or late; what slides must not show it, and no time may be lost.</summary>
    [Theory]
    [InlineData(60, 60), InlineData(75, 75), InlineData(90, 90), InlineData(120, 60), InlineData(144, 72), InlineData(165, 55), InlineData(240, 60), InlineData(0, 60)]
    public void Each_frame_shows_the_same_whole_number_of_refreshes(double screen, double frames)
    {
        var pace = new FramePace();
        pace.Follow(screen);
        double period = pace.Period(60), began = 0, shown = 0;
        // A frame lasts whole refreshes: three at 165 Hz make 55 frames a second. A rate of 0
        // counts as 60.
        Assert.Equal(1 / frames, period, 6);
        var random = new Random(3);
        for (int i = 1; i <= 1000; i++)
        {
            double begins = i * period + (random.NextDouble() - .5) * .6 * pace.Refresh, step = pace.Shown(begins - began);
            began = begins;
            Assert.Equal(period, step, 6);
            shown += step;
        }
        // The last argument is a tolerance: the sums may differ by one refresh at most.
        Assert.Equal(began, shown, pace.Refresh);
    }

    /// <summary>A screen is never quite as fast as it says, and pictures take their time.</summary>
    [Theory]
    [InlineData(60, 59.95), InlineData(60, 60.04), InlineData(144, 143.9)]
    public void Pictures_keep_clear_of_the_refreshes(double told, double real)
    {
        var pace = new FramePace();
        pace.Follow(told);
        var random = new Random(3);
        double next = 0, refresh = 1 / real;
        var seen = new List<double>();
        for (int i = 0; i < 20_000; i++)
        {
            next += pace.Period(60);
            double ready = next + .003 + random.NextDouble() * .002, shown = Math.Ceiling(ready / refresh);
            // Shift hears how long the picture waited for its refresh. With 60 told and 59.95
            // real, uncorrected starts would slip by a refresh about every 1200 frames.
            next += pace.Shift(shown * refresh - ready);
            if (i > 500) seen.Add(shown);
        }
        Assert.Single(seen.Zip(seen.Skip(1), (one, other) => other - one).Distinct());
    }
}
