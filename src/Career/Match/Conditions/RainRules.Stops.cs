/*
 * Carries out the one rain stop of a match and tells the live pages what rain is still to come.
 * Apply turns the plan into a RainStop, stores it on the scorecard and shortens or closes the
 * innings; the Outcome says which. That stored stop also marks the rain as fallen: once it is set,
 * IsComing and the controller's Due report nothing more. EndsInnings works out beforehand whether
 * the stop will end the innings and changes nothing, so its conditions have to match those in
 * Apply.
 */
namespace Kestova.Career;

/// <summary>Rain in a running match: one stop at most, always at the end of an over.</summary>
public static partial class RainRules
{
    /// <summary>What a stop did.</summary>
    public enum Kind { Resume, InningsOver, TargetReached, NoMorePlay, NoResult }

    public enum Sky { Sunny, SunAndCloud, Cloud, DarkCloud, Rain, Sunset, Moon, MoonAndCloud }

    /// <param name="overs">The innings' overs after the stop; 0 when play ended.</param>
    /// <param name="targetWas">With <paramref name="oversWas"/> and <paramref name="target"/> for a stop in the chase only.</param>
    public readonly record struct Outcome(Kind kind, RainPlan plan, int overs, int lost, int targetWas = 0, int oversWas = 0, int target = 0)
    {
        public bool beforeStart => plan.when == RainPlan.When.Before;

        public bool inChase => plan.when == RainPlan.When.Second;
    }

    /// <summary>Rain still to come, as the live pages show it.</summary>
    /// <param name="legal">Legal balls of the innings in play.</param>
    /// <param name="start">The minute of the day at which the match starts.</param>
    /// <param name="userChases">The user's club bats second.</param>
    /// <param name="first">Short name of the club that bats first.</param>
    public sealed record Forecast(
        RainPlan plan, int format, int legal, int start, bool chase, bool userChases, string first, string second)
    {
        /// <summary>
        /// Due makes no Forecast for rain before the start, so the plan here belongs to one of the
        /// innings; the value is taken without a check.
        /// </summary>
        public MatchClock.Stretch rain => MatchClock.StretchOf(plan, format)!.Value;

        /// <summary>Overs of the match timeline.</summary>
        public double now => (chase ? format : 0) + legal / 6.0;

        /// <summary>Overs until the rain.</summary>
        public double away => rain.from - now;

        public double rainAt => MatchClock.RainAt(plan, format, start);

        public double nowAt => MatchClock.Now(chase, legal, format, start);
    }

    /// <summary>Stops play as planned, and either shortens the match or ends it.</summary>
    public static Outcome Apply(MatchController controller, RainPlan plan)
    {
        var scorecard = controller.scorecard;
        var inning = controller.currentInning ?? throw new InvalidOperationException("Rain can only stop a match that has begun.");
        int format = FormatOf(scorecard), least = RainForecast.MinimumOvers(format);
        var stop = StopOf(inning, plan, format);
        return plan.when == RainPlan.When.Second ? StopChase() : StopEarlier();

        Outcome StopChase()
        {
            // Counted from the overs this innings had, which may be fewer than the format's.
            int after = plan.noMorePlay ? 0 : stop.oversBefore - plan.lost;
            int targetWas = scorecard.getTarget();
            // Play ends if too few overs are left for a result, or if the chase has already faced
            // all it would keep. With 8 of 20 overs lost, 12 remain, so a stop at 72 balls or
            // later ends it.
            if (after < least || stop.balls >= after * 6)
            {
                stop.noMorePlay = true;
                // A chase that has faced the minimum, 30 balls in a match of 20 overs, still gets
                // a result, decided by par.
                stop.noResult = stop.balls < least * 6;
                if (!stop.noResult) stop.par = Par(scorecard);
                scorecard.rain = stop;
                inning.closeForRain();
                return new(stop.noResult ? Kind.NoResult : Kind.NoMorePlay, plan, 0, plan.lost, targetWas, stop.oversBefore);
            }
            stop.oversAfter = after;
            scorecard.rain = stop;
            inning.shortenTo(after);
            // Target reads the stop from the scorecard, so oversAfter must be set and the stop
            // stored before this call.
            int target = Target(scorecard);
            ((SecondInning)inning).setRunsToWin(target);
            // The balls checked above leave some of the innings to play, but the lowered target
            // may already have been passed by the runs on the board.
            return new(inning.isEndOfInning() ? Kind.TargetReached : Kind.Resume, plan, after, plan.lost, targetWas, stop.oversBefore, target);
        }

        Outcome StopEarlier()
        {
            // Both sides lose these overs, so the count starts from the format. Too few for a
            // result means none at all, however much of the first innings has been bowled.
            int after = plan.noMorePlay ? 0 : format - plan.lost;
            if (after < least)
            {
                stop.noMorePlay = stop.noResult = true;
                scorecard.rain = stop;
                NoResult(controller);
                return new(Kind.NoResult, plan, 0, plan.lost);
            }
            stop.oversAfter = after;
            scorecard.rain = stop;
            inning.shortenTo(after);
            // The first innings may already have had more than it keeps: cut to 12 overs after 15
            // were bowled, it is over at once.
            return new(inning.isEndOfInning() ? Kind.InningsOver : Kind.Resume, plan, after, plan.lost);
        }
    }

    /// <summary>Closes both innings of a washed-out match, which ends it.</summary>
    public static void NoResult(MatchController controller)
    {
        var scorecard = controller.scorecard;
        var first = scorecard.firstInning ?? throw new InvalidOperationException("A match that has not begun cannot be washed out.");
        first.closeForRain();
        // Without a chase so far, one is started only to be closed, with the first innings' runs
        // plus one to win.
        var second = scorecard.secondInning ?? scorecard.startSecondInnings(first.runsScored + 1);
        controller.currentInning = first;
        second.closeForRain();
    }

    /// <summary>Whether the rain due now ends this innings.</summary>
    public static bool EndsInnings(MatchController? controller, Inning? inning)
    {
        // Answers only for the innings in play and only at the moment the rain is due; otherwise
        // the rain ends nothing.
        if (controller == null || inning == null || !ReferenceEquals(inning, controller.currentInning) || !controller.isRainDue()) return false;
        if (controller.rainPlan is not { } plan) return false;
        var scorecard = controller.scorecard;
        int format = FormatOf(scorecard), least = RainForecast.MinimumOvers(format);
        if (plan.when != RainPlan.When.Second)
        {
            int kept = plan.noMorePlay ? 0 : format - plan.lost;
            return kept < least || inning.getOversCompleted() >= kept;
        }
        int after = plan.noMorePlay ? 0 : inning.getNumOversInMatch() - plan.lost;
        if (after < least || inning.getBallsBowled() >= after * 6) return true;
        // The trial stop is handed to Target in place of the scorecard's, so the revised target is
        // known before anything is stored.
        var trial = StopOf(inning, plan, format);
        trial.oversAfter = after;
        return inning.runsScored >= Target(scorecard, trial);
    }

    public static Forecast? Due(RainPlan? plan, bool chase, int legal, int format, bool userChases, string first, string second)
    {
        // Rain planned for the chase is already reported during the first innings, because
        // PastItsOver is false while the other innings is in play.
        if (plan == null || plan.when == RainPlan.When.Before || plan.when == RainPlan.When.First && chase) return null;
        return PastItsOver(plan, chase, legal) ? null : new(plan, format, legal, MatchClock.Start, chase, userChases, first, second);
    }

    public static Forecast? Due(MatchController? controller)
    {
        if (controller?.scorecard is not { rain: null, firstInning: { } first } scorecard) return null;
        if (controller.currentInning is not { isSuperOver: false } inning) return null;
        var chaser = first.bowlingTeam;
        var forecast = Due(
            controller.rainPlan, !ReferenceEquals(inning, first), inning.getBallsBowled(), FormatOf(scorecard),
            chaser?.isUserTeam() == true, ClubShortName.Of(first.battingTeam), ClubShortName.Of(chaser));
        // The shared overload fills in the default start; here the fixture's own time replaces it.
        return forecast == null ? null : forecast with { start = MatchTime.StartOf(MatchTime.Of(controller.calendarItem ?? scorecard.matchDayItem)) };
    }

    /// <summary>
    /// Strictly less: with rain after over 10, ball 60 is the moment it is due and only ball 61 is
    /// past it.
    /// </summary>
    public static bool PastItsOver(RainPlan? plan, bool chase, int legal) =>
        plan != null && plan.when == (chase ? RainPlan.When.Second : RainPlan.When.First) && plan.over * 6 < legal;

    /// <summary>The cloud cover over the live field, 0 to 1: it closes in during the last over before the rain.</summary>
    public static float CloudsNear(MatchController? controller)
    {
        if (!IsComing(controller, out var plan, out var inning)) return 0;
        int balls = inning.getBallsBowled(), into = balls - (plan.over - 1) * 6;
        // For rain after over 8 the cover is 0.5 at ball 42, 0.75 at ball 45 and 1 at ball 48, and
        // 0 outside that over. The check on balls keeps the sky clear before the first ball when
        // the rain comes after over 1.
        return balls > 0 && into is >= 0 and <= 6 ? Math.Min(1, 0.5f + into * 0.5f / 6) : 0;
    }

    /// <summary>The over just ended is the last but one before the rain.</summary>
    public static bool WarningDue(MatchController? controller) =>
        IsComing(controller, out var plan, out var inning)
        && inning.isEndOfOver() && !inning.isEndOfInning()
        && inning.getOversCompleted() >= 1 && plan.over == inning.getOversCompleted() + 1;

    public static Sky SkyOf(MatchController controller, bool raining)
    {
        if (raining) return Sky.Rain;
        if (IsComing(controller, out var plan, out var stopped))
        {
            int completed = stopped.getOversCompleted();
            // Rain after over 10 gives Cloud once 8 overs are completed and DarkCloud from 9 overs
            // up to ball 60. Outside that span the time of day decides.
            if (completed >= plan.over - 2 && stopped.getBallsBowled() <= plan.over * 6)
                return completed == plan.over - 2 ? Sky.Cloud : Sky.DarkCloud;
        }
        var fixture = controller.calendarItem ?? controller.scorecard?.matchDayItem;
        var inning = controller.currentInning;
        int format = fixture?.matchType?.getNumOversInMatch() ?? 20;
        bool chase = inning != null && !ReferenceEquals(inning, controller.scorecard?.firstInning);
        int minute = (int)MatchClock.Now(chase, MatchClock.LegalOf(inning, format), format, MatchTime.StartOf(MatchTime.Of(fixture)));
        // A match with a rain plan doesn't count as sunny, even when its weather says so.
        bool sunny = controller.rainPlan == null && fixture?.weatherConditions?.isSunny() == true;
        return MatchClock.SkyAt(minute, sunny);
    }

    /// <summary>Play went on after rain: sawdust lies on the run-ups.</summary>
    public static bool SawdustDue(Scorecard? scorecard) => scorecard?.rain is { noMorePlay: false };

    /// <summary>
    /// Par is shown only while rain planned for the chase is still ahead, and only from the ball at
    /// which a final stop would give a result instead of none.
    /// </summary>
    public static bool ParShown(MatchController? controller) =>
        Due(controller) is { } forecast
        && controller!.scorecard.secondInning is { } chase && ReferenceEquals(chase, controller.currentInning) && !chase.isEndOfInning()
        && chase.getBallsBowled() >= RainForecast.MinimumOvers(forecast.format) * 6;

    /// <summary>Rain is planned for the innings in play and has not fallen yet.</summary>
    private static bool IsComing(
        MatchController? controller,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out RainPlan? plan,
        [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Inning? inning)
    {
        plan = controller?.rainPlan;
        inning = controller?.currentInning;
        if (plan == null || inning == null || inning.isSuperOver || controller!.scorecard is not { rain: null } scorecard) return false;
        // Unlike Due, this is false for rain in the chase while the first innings is still on, and
        // for rain before the start.
        return plan.when switch
        {
            RainPlan.When.First => ReferenceEquals(inning, scorecard.firstInning),
            RainPlan.When.Second => ReferenceEquals(inning, scorecard.secondInning),
            _ => false,
        };
    }

    /// <summary>
    /// Records the innings as it stands; the caller fills in what follows from the stop. An innings
    /// cut before counts with its reduced overs, a super over with 1.
    /// </summary>
    private static RainStop StopOf(Inning inning, RainPlan plan, int format) => new()
    {
        innings = (int)plan.when,
        balls = inning.getBallsBowled(),
        wickets = inning.wickets,
        oversBefore = inning.isSuperOver ? 1 : inning.rainOvers >= 1 ? inning.rainOvers : format,
    };
}
