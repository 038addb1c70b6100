using System.Numerics;
using System.Text.RegularExpressions;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A ball that the match has bowled: all that the field must know to play it.</summary>
/// <param name="shot">Read from the ball's line.</param>
/// <param name="places">Where the fielders stand; without them nobody goes for the ball.</param>
/// <param name="tick">Seconds of one step of the pace.</param>
/// <param name="number">Legal balls of the innings before this one.</param>
public sealed record BowledBall(CommentaryShot.Shot shot, Ball ball, List<Vector2>? places, Player? bowler, float tick, int number)
{
    /// <summary>Who plays it. The match has changed their ends long before they have run.</summary>
    public (Batter Striker, Batter Partner)? faces { get; init; }

    public bool overEnded { get; init; }

    /// <summary>A wicket of this ball is played on the field: somebody walks off, and the match goes on.</summary>
    public bool seeWicket { get; init; }

    /// <summary>The batters stay at their ends after the over, until a review is settled.</summary>
    public bool holdEnds { get; init; }

    /// <summary>The four hits the sponsor's board.</summary>
    public bool hitsBoard { get; init; }

    public SpeedGun.Change paceChange { get; init; }

    /// <summary>The answer that the ball is sent upstairs for.</summary>
    public ThirdUmpire.Answer refer { get; init; }

    /// <summary>Where it ends when it passes the bat.</summary>
    public Vector2 keeper => BowlerLooks.For(bowler).keeper;
}

/// <summary>How the field plays a ball: the page waits by its times, and says what was seen. Seconds.</summary>
/// <param name="shot">To where the ball is fielded, dropped or lands.</param>
/// <param name="travel">From the bat to there.</param>
/// <param name="lasts">From the bowler's hand until the ball has come to its end.</param>
public sealed record PlayedBall(CommentaryShot.Shot shot, float travel, float lasts)
{
    /// <summary>From the end of the ball's flight to the wicket, and to the throw that the third umpire looks at.</summary>
    public float wicketAt { get; init; }
    public float upstairsAt { get; init; }

    /// <summary>The answer that the ball really gets.</summary>
    public ThirdUmpire.Answer upstairs { get; init; }
    public bool stumpsLit { get; init; }

    /// <summary>Wordings that would contradict what the field shows.</summary>
    public Regex? avoidWords { get; init; }

    /// <summary>How its catch went over the rope and back.</summary>
    public RelayCatch.Look? relayLook { get; init; }
}
