using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Fifties, hat-tricks and ducks; and lines that others ask for: caps, long sixes, changes of pace.</summary>
public static partial class LiveMatchLines
{
    /// <summary>A wicket on this total is bad luck at work.</summary>
    public const int Nelson = 111;

    /// <summary>A good batter throws his wicket away: so much better than the bowler, and out for less.</summary>
    public const int WentForItGap = 15, WentForItRuns = 10;

    /// <param name="bowlerLegalBalls">Which of the bowler's legal balls took a wicket of his.</param>
    /// <param name="hundredInReach">Enough balls and runs are left for it.</param>
    /// <param name="hatTrickBall">The bowler has another ball to come.</param>
    public static Moment? momentOf(bool extra, int runsBefore, int runsAfter, bool bowlerWicket, List<bool> bowlerLegalBalls, int bowlerWickets, int inningsWickets,
        bool hundredInReach, bool hatTrickBall)
    {
        bool Reaches(int runs) => !extra && runsBefore < runs && runsAfter >= runs;
        if (Reaches(100)) return Moment.Hundred;
        if (Reaches(50)) return Moment.Fifty;
        if (Reaches(90)) return hundredInReach ? Moment.Nineties : null;
        if (!bowlerWicket) return null;

        int inARow = bowlerLegalBalls.Count - 1 - bowlerLegalBalls.LastIndexOf(false);
        return inARow == 3 ? Moment.HatTrick
            : bowlerWickets == 5 ? Moment.FiveWickets
            : inARow == 2 && inningsWickets < Inning.WICKETS && hatTrickBall ? Moment.OnAHatTrick
            : bowlerWickets == 3 ? Moment.ThreeWickets
            : null;
    }

    public static Moment? momentAfter(Inning inning, Ball ball, Batter striker, int runsBefore)
    {
        var bowler = inning.getLastBallBowler();
        var (hundredInReach, hatTrickBall) = ReachOf(inning, striker.runsScored);
        return momentOf(ball.extrasRuns != null, runsBefore, striker.runsScored, isBowlersWicket(ball), legalBallsOf(bowler), bowler?.getWicketsTaken() ?? 0, inning.wickets,
            hundredInReach, hatTrickBall);
    }

    public static string? milestoneAfter(Inning inning, Ball ball, Batter striker, int runsBefore)
    {
        if (momentAfter(inning, ball, striker, runsBefore) is not { } moment) return null;
        var his = moment switch
        {
            Moment.Fifty or Moment.Nineties or Moment.Hundred => striker.batsman,
            Moment.OnAHatTrick or Moment.HatTrick or Moment.ThreeWickets or Moment.FiveWickets => inning.getLastBallBowler()?.player,
            _ => throw new UnexpectedSwitchCaseException(),
        };
        return Say(moment, his?.name ?? "", striker.ballsFaced);
    }

    /// <param name="runs">The striker's, after the ball.</param>
    public static (bool hundredInReach, bool hatTrickBall) ReachOf(Inning inning, int runs)
    {
        if (inning.isEndOfInning()) return (false, false);
        int missing = 100 - runs;
        // A last six may take a chase five runs beyond its target.
        bool hundred = inning.getBallsLeft() * 6 >= missing && !(inning is SecondInning chase && chase.getRunsRemaining() + 5 < missing);
        bool bowlsOn = !inning.isEndOfOver() || inning.getLastBallBowler() is not { } bowler || bowler.overs.Count < inning.bowlingLineup.getNumOversPerBowler();
        return (hundred, bowlsOn);
    }

    public static List<bool> legalBallsOf(Bowler? bowler) =>
        bowler == null ? [] : [.. bowler.overs.SelectMany(over => over.balls).Where(ball => ball.IsLegal).Select(isBowlersWicket)];

    public static bool isBowlersWicket(Ball ball) => ball.wicket is { } wicket && wicket.reason != WicketReason.RUN_OUT;

    public static bool TookHatTrick(Bowler? bowler)
    {
        int inARow = 0;
        foreach (bool wicket in legalBallsOf(bowler))
        {
            inARow = wicket ? inARow + 1 : 0;
            if (inARow == 3) return true;
        }
        return false;
    }

    // ---- wickets that are no milestone ----------------------------------------------------------------------

    public static string? wicketLine(bool wicket, int runs, int ballsFaced, string batter, int inningsRuns) =>
        !wicket ? null
        : runs == 0 && ballsFaced == 1 ? Say(Moment.GoldenDuck, batter, 0)
        : inningsRuns == Nelson ? Say(Moment.Nelson, "", 0)
        : null;

    /// <param name="bar">How hard the striker went at the ball.</param>
    public static string? wicketLineAfter(Inning inning, Ball ball, Batter striker, AggressionLevel? bar)
    {
        var batter = striker.batsman;
        if (wicketLine(ball.isWicketTaken(), striker.runsScored, striker.ballsFaced, batter.name, inning.runsScored) is { } line) return line;
        return inning.getLastBallBowler() is { } bowler && WentForIt(isBowlersWicket(ball), striker.runsScored, bar, batter.getBattingOVR(), bowler.player.getBowlingOVR())
            ? SayWith(Moment.WentForIt, batter.name)
            : null;
    }

    public static bool WentForIt(bool bowlersWicket, int runs, AggressionLevel? bar, int batterOvr, int bowlerOvr) =>
        bowlersWicket && runs < WentForItRuns && bar != null && (bar.isAggressive() || bar.isVeryAggressive()) && batterOvr - bowlerOvr >= WentForItGap;

    /// <summary>Metres of a six that anybody calls a big one.</summary>
    private const int HugeSix = 95;

    // ---- what others ask for ------------------------------------------------------------------------------------

    /// <param name="cap">2 for the most wickets, else for the most runs.</param>
    /// <param name="level">He only draws level with the one who wore it.</param>
    public static string CapTaken(int cap, string name, bool level) =>
        FitName(SayOnly(cap == 2 ? Moment.PurpleCap : Moment.OrangeCap, name, line => !level || !SaysAhead(line)), name);

    public static string HowFar(int metres, bool longest) =>
        SayWith(longest ? Moment.SixLongest : Moment.SixDistance, "", line => longest || metres >= HugeSix || !line.Contains("What a hit"), ("m", metres));

    public static string? ChangeOfPace(SpeedGun.Change change, SpeedGun.Sort sort, int kmh)
    {
        Moment? moment = (change, sort) switch
        {
            (SpeedGun.Change.SLOWER, SpeedGun.Sort.CAUGHT or SpeedGun.Sort.BOWLED) => Moment.SlowerWicket,
            (SpeedGun.Change.SLOWER, SpeedGun.Sort.DOT) => Moment.SlowerBeaten,
            (SpeedGun.Change.SLOWER, SpeedGun.Sort.SIX) => Moment.SlowerSix,
            (SpeedGun.Change.QUICKER, SpeedGun.Sort.CAUGHT or SpeedGun.Sort.BOWLED) => Moment.QuickerWicket,
            (SpeedGun.Change.QUICKER, SpeedGun.Sort.DOT) => Moment.QuickerBeaten,
            (SpeedGun.Change.TOSSED, SpeedGun.Sort.CAUGHT or SpeedGun.Sort.BOWLED) => Moment.TossedWicket,
            (SpeedGun.Change.TOSSED, SpeedGun.Sort.SIX) => Moment.TossedSix,
            _ => null,
        };
        return moment is { } said ? SayWith(said, "", ("kmh", kmh)) : null;
    }
}
