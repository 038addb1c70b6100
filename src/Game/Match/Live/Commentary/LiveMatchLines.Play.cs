using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How play stands after a ball: stands, overs and spells that end, boundaries in a row, a chase that gets tight.</summary>
public static partial class LiveMatchLines
{
    public const int BigOver = 18, DotsRunning = 3, WithinRuns = 10, AnnouncedTo = 6;

    /// <summary>A chase is behind when it needs more than these runs an over.</summary>
    public const int BehindRate = 10;

    /// <summary>How a finished spell is judged, in runs an over.</summary>
    public const int SpellWickets = 3, SpellCheap = 5, SpellFair = 9, SpellDear = 12;

    public static readonly int[] TeamLandmarks = [50, 100, 150, 200, 250, 300];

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

    // ---- which moment it is -------------------------------------------------------------------------------------

    public static Moment? momentOf(Play play)
    {
        var spell = play.endsOver && play.spellDone && !string.IsNullOrEmpty(play.bowler) ? spellOf(play) : null;
        if (play.wicket)
            return play.batterRuns is >= 90 and < 100 ? Moment.ShortOfHundred
                : play.batterRuns is >= 40 and < 50 ? Moment.ShortOfFifty
                : play.standBefore >= 50 ? Moment.StandBroken
                : play.batterRuns == 0 && play.batterBalls >= 2 ? Moment.Duck
                : spell ?? (IsAnnounced(play.incoming, play.incomingAt) ? Moment.NewBatter : null);

        if (play.needBefore >= 2)
        {
            if (play.needAfter == 1 && !play.targetMoved) return Moment.ScoresLevel;
            if (play.needBefore > WithinRuns && play.needAfter is >= 2 and <= WithinRuns) return isBehind(play) ? Moment.NeedOff : Moment.WithinTen;
        }
        switch (StandMoment.Reached(play.standBefore, play.standAfter))
        {
            case StandMoment.HUNDRED: return isBehind(play) ? Moment.HundredStandBehind : Moment.HundredStand;
            case StandMoment.FIFTY: return isBehind(play) ? Moment.FiftyStandBehind : Moment.FiftyStand;
        }
        if (landmarkOf(play) > 0) return Moment.TeamLandmark;
        bool bowlerKnown = !string.IsNullOrEmpty(play.bowler), batterKnown = !string.IsNullOrEmpty(play.batter);
        if (play.endsOver)
        {
            if (play.endsPowerplay) return Moment.PowerplayEnd;
            if (play.opensDeath) return Moment.DeathOvers;
            if (spell != null) return spell;
            if (bowlerKnown && play.overRuns >= BigOver) return Moment.BigOver;
            if (bowlerKnown && play.overRuns == play.overByes) return Moment.Maiden;
        }
        if (batterKnown && play.boundaries >= 3) return Moment.InARow;
        if (batterKnown && play.boundaries == 2) return Moment.BackToBack;
        return bowlerKnown && play.dots == DotsRunning ? Moment.ThreeDots : null;
    }

    public static Moment? spellOf(Play play)
    {
        bool tookMany = play.bowlerWickets >= SpellWickets, dear = play.bowlerRuns >= play.bowlerOvers * SpellDear;
        if (dear) return tookMany ? null : Moment.SpellDear;
        if (play.bowlerRuns <= play.bowlerOvers * (tookMany ? SpellFair : SpellCheap)) return Moment.SpellGood;
        return tookMany ? Moment.SpellMixed : null;
    }

    public static bool isBehind(Play play) => play.needAfter >= 1 && play.ballsLeft * BehindRate < play.needAfter * 6;

    /// <summary>The highest that the ball brought up; 0 for none.</summary>
    public static int landmarkOf(Play play) => TeamLandmarks.LastOrDefault(runs => play.teamBefore < runs && play.teamAfter >= runs);

    public static string whatOf(Play play) => play.fours >= play.boundaries ? "fours" : play.sixes >= play.boundaries ? "sixes" : "boundaries";

    /// <summary>These go before anything else that could be said of the ball.</summary>
    public static bool Outranks(Moment? moment) => moment is Moment.PowerplayEnd or Moment.DeathOvers or Moment.WithinTen or Moment.ScoresLevel or Moment.NeedOff;

    public static bool IsStand(Moment? moment) => moment is Moment.FiftyStand or Moment.HundredStand or Moment.FiftyStandBehind or Moment.HundredStandBehind;

    /// <summary>These go before how far a six went, and who caught it.</summary>
    public static bool OutranksSix(Moment? moment) => Outranks(moment) || IsStand(moment)
        || moment is Moment.TeamLandmark or Moment.BigOver or Moment.StandBroken or Moment.SpellGood or Moment.SpellMixed or Moment.SpellDear;

    // ---- saying it --------------------------------------------------------------------------------------------------

    public static PlayLine? sayPlay(Play play)
    {
        if (momentOf(play) is not { } moment) return null;
        string bowler = play.bowler ?? "", score = $"{play.teamAfter} for {play.wickets}";
        var (line, tone) = moment switch
        {
            Moment.BackToBack or Moment.InARow => (SayWith(moment, play.batter, [("what", whatOf(play)), .. Counted(play.boundaries)]), Tone.None),
            Moment.ThreeDots or Moment.Maiden => (SayWith(moment, bowler), Tone.None),
            Moment.BigOver => (SayWith(moment, bowler, ("n", play.overRuns)), Tone.Good),
            Moment.SpellGood or Moment.SpellDear or Moment.SpellMixed =>
                (SayWith(moment, bowler, ("figures", $"{play.bowlerWickets} for {play.bowlerRuns}")), moment == Moment.SpellGood ? Tone.Good : Tone.None),
            Moment.TeamLandmark => (SayWith(moment, "", ("n", landmarkOf(play)), ("over", ordinal(play.over))), Tone.Good),
            Moment.PowerplayEnd => (SayWith(moment, "", ("score", score)), Tone.None),
            Moment.DeathOvers => (SayWith(moment, "", [("score", score), .. Counted(play.oversLeft)]), Tone.None),
            Moment.ShortOfHundred => (SayWith(moment, play.batter, ("n", 100 - play.batterRuns)), Tone.Bad),
            Moment.ShortOfFifty => (SayWith(moment, play.batter, ("n", 50 - play.batterRuns)), Tone.Bad),
            Moment.StandBroken => (SayWith(moment, "", ("n", play.standBefore)), Tone.Bad),
            Moment.Duck => (SayWith(moment, play.batter), Tone.Bad),
            Moment.NewBatter => (NewBatter(play.incoming!, play.incomingAt)!, Tone.None),
            Moment.FiftyStand or Moment.HundredStand => (SayWith(moment, ""), Tone.Good),
            Moment.WithinTen or Moment.ScoresLevel or Moment.NeedOff or Moment.FiftyStandBehind or Moment.HundredStandBehind =>
                (SayWith(moment, "", ("n", play.needAfter), ("left", utils.countOf(play.ballsLeft, "ball"))), Tone.None),
            _ => throw new UnexpectedSwitchCaseException(),
        };
        return new() { moment = moment, line = line, tone = tone };
    }

    /// <summary>None below the first six of the order, and for the openers.</summary>
    public static string? NewBatter(string name, int place) => IsAnnounced(name, place) ? SayWith(Moment.NewBatter, name, ("position", Positions[place])) : null;

    public static PlayLine? playAfter(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        StillPlayed(inning, ball, striker, teamBefore, scorecard) is { } play ? sayPlay(play) : null;

    public static Moment? playMomentAfter(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        StillPlayed(inning, ball, striker, teamBefore, scorecard) is { } play ? momentOf(play) : null;

    /// <summary>The last ball of an innings gets a closing line in place of one on how play stands.</summary>
    private static Play? StillPlayed(Inning? inning, Ball? ball, Batter? striker, int teamBefore, Scorecard? scorecard) =>
        inning is not { isSuperOver: false } || ball == null || inning.isEndOfInning() ? null : playOf(inning, ball, striker, teamBefore, scorecard);

    private static bool IsAnnounced(string? name, int place) => !string.IsNullOrEmpty(name) && place is >= 3 and <= AnnouncedTo;

    private static (string, object)[] Counted(int count) => [("Count", countWord(count)), ("count", countWord(count).ToLowerInvariant())];
}
