namespace Kestova.Career;

/// <summary>
/// What the pitch does at any ball of a match: how much it helps seam and spin, and why. Worked out
/// from the match's facts alone, so the same ball always gives the same answer.
/// </summary>
public static class PitchPhase
{
    public enum Kind { None, Seaming, Wearing, Turning, Gripping, Dew, Wet }

    public readonly record struct Surface(int seam, int turn, int grip);

    /// <param name="seam">Skill points for seam bowlers.</param>
    /// <param name="spin">Skill points for spin bowlers; below 0 when they cannot grip a wet ball.</param>
    /// <param name="own">The figure of the phase itself.</param>
    /// <param name="building">The phase is still growing.</param>
    /// <param name="newBall">The chase's new ball.</param>
    public readonly record struct Now(Kind kind, int seam, int spin, int own, bool wet, bool building, bool newBall);

    /// <summary>What a wet ball costs spin at first.</summary>
    public const int WetSpin = -4;
    /// <summary>Legal balls until a wet ball is dry.</summary>
    public const int DryBalls = 48;

    private static readonly Surface Mixed = new(4, 2, 4), Green = new(6, 1, 2), Cracked = new(2, 3, 6), Flat = new(2, 1, 2);

    /// <summary>The last match whose time of day was asked for: it is asked for every ball.</summary>
    private sealed record Timed(Scorecard scorecard, MatchTime.Time? pinned, MatchTime.Time time);

    private static Timed? timed;

    static PitchPhase() => Leftovers.Forget += () => timed = null;

    public static Surface SurfaceOf(string? pitchType) =>
        pitchType == PitchConditions.GREEN_BELT.type ? Green
        : pitchType == PitchConditions.CRACKED_AND_UNEVEN.type ? Cracked
        : pitchType == PitchConditions.FLAT_TRACK.type ? Flat
        : Mixed;

    public static int NewBallOvers(int format) => Math.Max(1, format / 10);

    /// <summary>Balls of the first innings during which the pitch seams.</summary>
    public static int SeamingBalls(int format, bool cloudy) => cloudy ? format * 24 / 5 : format * 3;

    public static int FirstGripOver(int format, bool cloudy) => Math.Max(format * 3 / 4, SeamingBalls(format, cloudy) / 6);

    /// <summary>The ball of the chase from which dew lies in an evening match.</summary>
    public static int LateBalls(int format) => format * 3;

    public static int DewDownBalls(int format) => LateBalls(format) + 18;

    public static bool Evening(MatchTime.Time time) => time is MatchTime.Time.DayNight or MatchTime.Time.Night;

    public static bool Cloudy(MatchDayCalendarItem? fixture) => fixture?.weatherConditions is { } weather && !weather.isSunny();

    /// <summary>Seam fades in a straight line over the given overs, rounded up.</summary>
    public static int SeamFor(int seam, int over, int overs) =>
        seam < 1 || over < 0 || over >= overs ? 0 : (overs + (overs - over) * seam - 1) / overs;

    public static int NewBallSeam(Surface surface) => (surface.seam + 2) / 3;

    public static int NewBallFor(Surface surface, int over, int format) => SeamFor(NewBallSeam(surface), over, NewBallOvers(format));

    /// <summary>Spin in the chase: from the surface's turn to its grip, rounded half up.</summary>
    public static int TurnFor(Surface surface, int over, int format)
    {
        int from = NewBallOvers(format), span = format - (from + 1);
        if (over < from) return 0;
        if (over >= format - 1 || span <= 0) return surface.grip;
        return surface.turn + (span + (over - from) * (surface.grip - surface.turn) * 2) / (2 * span);
    }

    /// <summary>Spin late in the first innings: up to one point below the surface's turn.</summary>
    public static int GripFor(Surface surface, int over, int format, bool cloudy)
    {
        int most = surface.turn - 1, from = FirstGripOver(format, cloudy), span = format - (from + 1);
        if (most < 1 || over < from) return 0;
        if (over >= format - 1 || span <= 0) return most;
        return ((over - from) * (2 * surface.turn - 4) + span) / (2 * span) + 1;
    }

    /// <summary>The first over of the chase, from 0, at which the ball grips in full.</summary>
    public static int GripsFrom(Surface surface, int format)
    {
        for (int over = 0; over < format; over++)
            if (TurnFor(surface, over, format) >= surface.grip) return over;
        return Math.Max(0, format - 1);
    }

    /// <summary>What a rain-wet ball costs spin, so many legal balls after play resumed.</summary>
    public static int RainFor(int since) => Math.Min(0, Math.Max(0, since) / 12 + WetSpin);

    /// <summary>What dew costs spin in its n-th over, from 0.</summary>
    public static int DewFor(int over) => Math.Max(WetSpin, -1 - Math.Max(0, over));

    /// <param name="innings">0 the first, 1 the chase.</param>
    /// <param name="legal">The legal ball of the innings, from 0.</param>
    /// <param name="rained">Rain has fallen in this innings before the ball, or right before the innings.</param>
    /// <param name="sinceRain">Legal balls since play resumed.</param>
    public static Now At(string? pitchType, MatchTime.Time time, int format, int innings, int legal, bool rained, bool cloudy, int sinceRain)
    {
        var surface = SurfaceOf(pitchType);
        int over = legal / 6, late = LateBalls(format), seam, spin, dry;
        bool newBall = false, building;
        Kind kind;
        if (innings == 1)
        {
            newBall = over < NewBallOvers(format);
            seam = NewBallFor(surface, over, format);
            spin = TurnFor(surface, over, format);
            building = !newBall && spin < surface.grip;
            kind = newBall ? Kind.Seaming : building ? Kind.Turning : Kind.Gripping;
            dry = newBall ? seam : spin;
            if (Evening(time) && legal >= late) kind = Kind.Dew;
        }
        else if (innings == 0)
        {
            int seaming = SeamingBalls(format, cloudy);
            seam = SeamFor(surface.seam, over, seaming / 6);
            spin = GripFor(surface, over, format, cloudy);
            building = legal >= seaming && spin > 0;
            kind = legal < seaming ? Kind.Seaming : Kind.Wearing;
            dry = kind == Kind.Seaming ? seam : spin;
        }
        else return default;

        int rain = rained ? RainFor(sinceRain) : 0;
        if (kind == Kind.Dew)
        {
            int dew = Math.Min(rain, DewFor((legal - late) / 6));
            return new(kind, seam, spin + dew, dew, true, dew >= -3, newBall);
        }
        return rain < 0
            ? new(Kind.Wet, seam, spin + rain, rain, true, false, newBall)
            : new(kind, seam, spin, dry, false, building, newBall);
    }

    public static Now From(Scorecard scorecard, int innings, int legal)
    {
        if (scorecard.matchDayItem is not { homeTeam: not null } fixture) return default;
        bool wet = RainStop.WetFrom(scorecard.rain, out int wetInnings, out int wetBall) && wetInnings == innings && legal >= wetBall;
        return At(
            PitchOf(scorecard), TimeOf(scorecard), scorecard.getFormatOvers(), innings, legal, wet, Cloudy(fixture), wet ? legal - wetBall : 0);
    }

    public static Now Of(Scorecard? scorecard, Inning? inning, int legal)
    {
        if (scorecard == null || inning == null || inning.isSuperOver) return default;
        return ReferenceEquals(inning, scorecard.firstInning) ? From(scorecard, 0, legal)
            : ReferenceEquals(inning, scorecard.secondInning) ? From(scorecard, 1, legal)
            : default;
    }

    public static Now Of(Scorecard? scorecard)
    {
        if (scorecard == null) return default;
        if (scorecard.SCORECARD_STATE == Scorecard.State.MATCH_NOT_STARTED) return From(scorecard, 0, 0);
        var inning = scorecard.currentInning;
        return Of(scorecard, inning, inning == null ? 0 : inning.getBallsBowled());
    }

    /// <summary>The type of the pitch a match is played on.</summary>
    public static string PitchOf(Scorecard? scorecard) =>
        !string.IsNullOrEmpty(scorecard?.pitchBoostSurface) ? scorecard.pitchBoostSurface
        : scorecard?.matchDayItem?.getPitchConditions()?.type ?? PitchConditions.MIXED.type;

    public static MatchTime.Time TimeOf(Scorecard scorecard)
    {
        var known = timed;
        if (known == null || !ReferenceEquals(known.scorecard, scorecard) || known.pinned != MatchTime.Pinned)
            timed = known = new(scorecard, MatchTime.Pinned, MatchTime.Of(scorecard.matchDayItem));
        return known.time;
    }

    public static int LiftOf(Now now, BowlingStyle? style) =>
        style == null ? 0 : style.isSpin() ? now.spin : style.isSeam() ? now.seam : 0;

    public static int Lift(Scorecard? scorecard, BowlingStyle? style) => style == null ? 0 : LiftOf(Of(scorecard), style);

    /// <param name="overNumber">Counted from 1.</param>
    public static int LiftForOver(Scorecard? scorecard, Inning? inning, int overNumber, BowlingStyle? style) =>
        style == null ? 0 : LiftOf(Of(scorecard, inning, overNumber * 6 - 6), style);
}
