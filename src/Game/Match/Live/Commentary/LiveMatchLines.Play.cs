using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What is known of a ball that may give something to say.</summary>
public static partial class LiveMatchLines
{
    /// <summary>The facts of one ball, as the innings stands just after it.</summary>
    public record struct Play
    {
        public bool wicket;
        public int teamBefore, teamAfter, wickets;

        /// <summary>Runs since the last wicket; none after a ball that took one.</summary>
        public int standBefore, standAfter;

        public string batter;
        public int batterRuns, batterBalls;

        /// <summary>Counted from 1.</summary>
        public int over;
        public int overRuns, overByes, oversLeft;
        public bool endsOver, endsPowerplay, opensDeath;

        /// <summary>In a row up to this ball, within the over.</summary>
        public int fours, sixes, boundaries, dots;

        /// <summary>Of a chase only.</summary>
        public int needBefore, needAfter, ballsLeft;
        public bool targetMoved;

        public string? bowler;
        public bool spellDone;
        public int bowlerWickets, bowlerRuns, bowlerOvers;

        /// <summary>Who comes in after a wicket, and his place in the order.</summary>
        public string? incoming;
        public int incomingAt;
    }

    /// <param name="ball">The innings' last ball.</param>
    /// <param name="teamBefore">The total before it.</param>
    public static Play? playOf(Inning inning, Ball ball, Batter? striker, int teamBefore, Scorecard? scorecard)
    {
        if (striker == null || inning.currentOver is not { } over) return null;
        var balls = inning.overs.SelectMany(one => one.balls).ToList();
        if (balls.Count == 0 || balls[^1] != ball) return null;

        bool wicket = ball.isWicketTaken(), endsOver = over.isEndOfOver() && ball.IsLegal;
        int stand = 0, number = inning.overs.Count, overRuns = over.balls.Sum(worth);
        for (int i = balls.Count - 2; i >= 0 && !balls[i].isWicketTaken(); i--) stand += worth(balls[i]);
        var play = new Play
        {
            wicket = wicket, teamBefore = teamBefore, teamAfter = inning.runsScored, wickets = inning.wickets,
            standBefore = stand, standAfter = wicket ? 0 : stand + worth(ball),
            batter = striker.batsman.name, batterRuns = striker.runsScored, batterBalls = striker.ballsFaced,
            over = number, overRuns = overRuns, overByes = overRuns - over.getBowlerRunsConceded(), oversLeft = inning.getNumOversInMatch() - number,
            endsOver = endsOver, endsPowerplay = endsOver && number == inning.getNumPowerPlayOvers(), opensDeath = endsOver && number + 1 == inning.getDeathOversStart(),
            fours = running(over.balls, 4, 4), sixes = running(over.balls, 6, 6), boundaries = running(over.balls, 4, 6), dots = running(over.balls, 0, 0),
        };
        if (scorecard != null && inning == scorecard.secondInning)
        {
            play.needAfter = scorecard.getRunsToWin();
            play.needBefore = play.needAfter + worth(ball);
            play.ballsLeft = inning.getBallsLeft();
            play.targetMoved = TargetMoved(scorecard);
        }
        if (inning.getLastBallBowler() is { } bowler)
        {
            (play.bowler, play.bowlerWickets, play.bowlerRuns, play.bowlerOvers) = (bowler.player.name, bowler.getWicketsTaken(), bowler.getRunsConceded(), bowler.overs.Count);
            play.spellDone = endsOver && play.bowlerOvers >= inning.bowlingLineup.getNumOversPerBowler();
        }
        if (wicket && inning.getIncomingBatter() is { } next) (play.incoming, play.incomingAt) = (next.batsman.name, inning.wickets + 2);
        return play;
    }

    /// <summary>What a ball added to the total.</summary>
    public static int worth(Ball ball) => ball.extrasRuns != null ? 1 : ball.runsScored;

    /// <summary>How many of the last balls, without a break, went for one or the other number of runs.</summary>
    public static int running(List<Ball> balls, int either, int or)
    {
        int others = balls.FindLastIndex(ball => ball.extrasRuns != null || ball.isWicketTaken() || ball.runsScored != either && ball.runsScored != or);
        return balls.Count - 1 - others;
    }

    public static PlayLine? playAfter(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        StillPlayed(inning, ball, striker, teamBefore, scorecard) is { } play ? sayPlay(play) : null;

    public static Moment? playMomentAfter(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        StillPlayed(inning, ball, striker, teamBefore, scorecard) is { } play ? momentOf(play) : null;

    /// <summary>The last ball of an innings gets a closing line in place of one on how play stands.</summary>
    private static Play? StillPlayed(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        inning is not { isSuperOver: false } || ball == null || inning.isEndOfInning() ? null : playOf(inning, ball, striker, teamBefore, scorecard);
}
