/*
 * Turns the outcome of a finished season into what its end screen says and moves: the words, the
 * tag's move between steps and the road to the next aim. WordsFor, MoveFor and AheadFor each take
 * the same Finish and branch on its kind; AheadFor builds on MoveFor, so both agree on where the
 * tag lands. These methods keep no state, so they can be called in any order and again. The time
 * constants form one timeline, counted from the start of the climb, which the view reads on each
 * frame.
 */
using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How the user's season ended and what the celebration makes of it. Steps of the staircase count from the lowest division, 0.</summary>
public static partial class SeasonCelebration
{
    public enum Kind { Title, Champions, Qualified, ClWinners, LostFinal, ClLostFinal, ClLostSemi, ClOut, Stayed, Relegated, LostPlayOff }

    public enum Tone { Plain, Gold, Good, Bad }

    public enum TagMove { Hop, Bounce, Drop, Nearly }

    /// <param name="cup">None when the knockout cup wasn't won.</param>
    public readonly record struct Words(string year, string division, string shout, string line, Tone tone, bool goodLine, string? cup);

    /// <param name="won">The step whose trophy was won, or -1.</param>
    public readonly record struct Move(int from, int to, int won, TagMove motion, float duration);

    /// <summary>The way to the next aim.</summary>
    /// <param name="after">Seconds after <see cref="Moment"/>.</param>
    public sealed record Ahead(int from, int to, string tag, float after);

    // Seconds after the staircase starts.
    public const float Moment = .9f, ShoutAt = 1.5f, LineAt = 1.7f, CupAt = 1.9f, PrizeAt = 1.9f, ReadyAt = 2.6f;

    /// <summary>
    /// Lengths, not points in time. AheadTime is the fade of the road ahead, ShakeGap the pause
    /// between the end of a drop and the start of the road back.
    /// </summary>
    public const float CountTime = .9f, HopTime = .56f, BounceTime = .56f, DropTime = .7f, NearlyTime = 1.1f, AheadTime = .5f, ShakeGap = .25f;
    public const string CupLine = "Knockout Cup winners", CupShout = "Cup winners!";

    /// <summary>
    /// Division numbers fall as the steps rise. With 5 divisions, Division 5 is step 0, Division 1
    /// is step 4 and the Champions League, division 0, is step 5.
    /// </summary>
    public static int StepOf(Finish finish, int division) => finish.divisions - division;

    public static float DurationOf(TagMove motion) => motion switch { TagMove.Nearly => NearlyTime, TagMove.Drop => DropTime, TagMove.Hop => HopTime, _ => BounceTime };

    /// <summary>
    /// A hop lands at .9 + .56 = 1.46 and a drop at .9 + .7 = 1.6; the fireworks and the shake wait
    /// for this moment.
    /// </summary>
    public static float LandAt(Move move) => move.duration + Moment;

    public static string DivisionName(int division) => division == 0 ? ChampionsLeagueRules.Name : $"Division {division}";

    /// <summary>
    /// The invariant culture keeps the grouping the same whatever the device's language: 1500000
    /// gives +$1,500,000.
    /// </summary>
    public static string Money(int amount) => "+$" + amount.ToString("N0", CultureInfo.InvariantCulture);

    public static Words WordsFor(Finish finish)
    {
        string place = "Finished " + CalendarWords.Ordinal(finish.position), here = DivisionName(finish.division);
        // The order of the arms matters for ClOut: with an opponent it is a lost quarter-final,
        // and only without one does it fall through to the place in the group. An unknown opponent
        // merely shortens a line, since To() then gives an empty string.
        var (shout, tone, line) = finish.kind switch
        {
            Kind.Title => ("Champions!", Tone.Gold, "Promoted to " + DivisionName(finish.division - 1)),
            Kind.Champions => ("Champions!", Tone.Gold, "Into the Champions League"),
            Kind.Qualified => ("You're in!", Tone.Good, "Into the Champions League"),
            Kind.ClWinners => ("Winners!", Tone.Gold, finish.opponent == null ? "Top of the Champions League" : $"Beat {finish.opponent} in the final"),
            Kind.LostFinal or Kind.ClLostFinal => ("So close!", Tone.Plain, "Lost the final" + To()),
            Kind.ClLostSemi => ("So close!", Tone.Plain, "Lost the semi-final" + To()),
            Kind.ClOut when finish.opponent != null => ("Knocked out", Tone.Plain, "Lost the quarter-final" + To()),
            Kind.ClOut => (finish.group == null ? place : ChampionsLeagueWords.PlaceInGroup(finish.position, finish.group), Tone.Plain, "Back to Division 1"),
            Kind.Relegated => ("Oh, no!", Tone.Bad, "Relegated to " + DivisionName(finish.division + 1)),
            Kind.LostPlayOff => ("So close!", Tone.Plain, "Lost " + (finish.lostIn ?? "the play-off") + To()),
            _ => (place, Tone.Plain, "Staying in " + here),
        };
        // Taken before the cup can turn the tone to gold, so the line keeps its muted colour under
        // the gold cup shout. For a club that stayed, that shout pushes out the place, so the line
        // takes it over: "Finished 4th in Division 3".
        bool good = tone is Tone.Gold or Tone.Good;
        // The cup is the better news.
        if (finish.cupWon && !good)
            (shout, tone, line) = (CupShout, Tone.Gold, finish.kind == Kind.Stayed ? $"{place} in {here}" : line);
        // The cup's own row comes with each cup win, also when the league result was good enough
        // to keep the shout.
        return new($"{finish.year}", here.ToUpperInvariant(), shout, line, tone, good, finish.cupWon ? CupLine : null);

        string To() => finish.opponent == null ? "" : " to " + finish.opponent;
    }

    /// <summary>
    /// The switch binds tighter than the plus, so the place stands in front of each ending. Kinds
    /// that change no division, a lost final among them, read as staying.
    /// </summary>
    public static string UnderTitle(Finish finish) => $"Finished {CalendarWords.Ordinal(finish.position)} · " + finish.kind switch
    {
        Kind.Champions or Kind.Qualified => "Into the Champions League",
        Kind.Title => "Promoted to " + DivisionName(finish.division - 1),
        Kind.Relegated => "Relegated to " + DivisionName(finish.division + 1),
        _ => "Staying in " + DivisionName(finish.division),
    };

    public static Move MoveFor(Finish finish)
    {
        // A trophy belongs to the step being left, not the one reached. A title in Division 3 of 5
        // goes from step 2 to step 3 with won = 2.
        int at = StepOf(finish, finish.division);
        return finish.kind switch
        {
            Kind.Title => Moving(at, at + 1, at, TagMove.Hop),
            Kind.Champions => Moving(at, finish.divisions, at, TagMove.Hop),
            Kind.Qualified => Moving(at, finish.divisions, -1, TagMove.Hop),
            Kind.ClWinners => Moving(at, at, at, TagMove.Bounce),
            Kind.LostFinal => Moving(at, at, -1, TagMove.Nearly),
            Kind.Relegated => Moving(at, at - 1, -1, TagMove.Drop),
            _ => Moving(at, at, -1, TagMove.Bounce),
        };
    }

    public static Move Moving(int from, int to, int won, TagMove motion) => new(from, to, won, motion, DurationOf(motion));

    public static Ahead? AheadFor(Finish finish)
    {
        // A club that stayed on the top step has nothing above it and gets no road. After a
        // relegation the road leads back to the old step and waits .7 + .25 = .95, so that it
        // starts only once the tag has landed.
        var move = MoveFor(finish);
        return finish.kind switch
        {
            Kind.Stayed when move.to < finish.divisions =>
                new(move.to, move.to + 1, finish.gap switch { 0 => "LEVEL", 1 => "1 PT", _ => $"{finish.gap} PTS" }, BounceTime),
            Kind.Relegated => new(move.to, move.from, "WAY BACK", DropTime + ShakeGap),
            _ => null,
        };
    }
}
