using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the page knows of the last ball. The next one begins with a new one: nothing has to be put back.</summary>
/// <param name="before">None for a ball that the page hasn't bowled itself.</param>
public sealed class LastBall(Inning? inning, LastBall.Before? before = null)
{
    /// <summary>What the match was before it.</summary>
    public sealed record Before(Batter striker, Batter partner, int strikerRuns, int runs, int wickets, bool isFreeHit);

    public readonly Inning? inning = inning;
    public readonly Before? before = before;

    /// <summary>As it was scored; a review may turn it into another.</summary>
    public Ball? scoredBall;

    /// <summary>How hard the striker went at it.</summary>
    public AggressionLevel? ballStrikerBar;

    /// <summary>The player will be asked for a review of it, which his side appeals for.</summary>
    public bool isAppealedFor;
    public RivalReview? rivalReview;

    /// <summary>A review of it was played, his or the rival's.</summary>
    public bool wasReviewed { get => field || rivalReview != null; set; }

    /// <summary>The innings' closing line was said after it.</summary>
    public bool isClosed;

    /// <summary>It has its last line. A review that changed it is its news: another would take the answer's place beside "Not out".</summary>
    public bool isTold => isClosed || rivalReview is { overturned: true };

    /// <summary>The next batter is named once the wicket is acknowledged.</summary>
    public bool namesWhoGoesIn;

    public static LastBall Next(Inning inning)
    {
        var striker = inning.battingState.onStrike;
        return new(inning, new(striker, inning.bat1 == striker ? inning.bat2 : inning.bat1, striker.runsScored, inning.runsScored, inning.wickets, FreeHit.IsNext(inning)));
    }
}
