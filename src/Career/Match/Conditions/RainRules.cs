/*
 * Decides whether a fixture gets rain and which plan it follows. PlanOf is the main path: a pinned
 * plan wins, otherwise ChanceOf gives the per cent, RainForecast draws from the fixture's key, and
 * WithoutWashout softens the plan where a winner is needed. Nothing is stored per fixture, so the
 * same key, chance and format give the same plan on every call.
 */
namespace Kestova.Career;

/// <summary>What rain does to a match: which fixtures it visits, what it takes and how the target follows.</summary>
public static partial class RainRules
{
    /// <summary>The user's first league fixtures of a career are always dry.</summary>
    public const int DryStartMatches = 3;

    // Set by hand while developing; never by the game.
    public static int PinnedChance { get; set => field = GameManager.ForDevelopers ? value : 0; }
    /// <summary>
    /// Unless ForDevelopers is set this stays null, so IsPinned is false and the unguarded
    /// pinnedPlan and pinnedStorm have no effect here.
    /// </summary>
    public static string? pinnedKey { get; set => field = GameManager.ForDevelopers ? value : null; }
    public static RainPlan? pinnedPlan;
    public static bool? PinnedStorm { get; set => field = GameManager.ForDevelopers ? value : null; }
    public static bool pinnedStorm;

    static RainRules() => Leftovers.Forget += () => PinRain(null, null, false);

    public static bool CanRain(MatchDayCalendarItem? fixture) =>
        fixture?.matchType is { } type && !type.isLegendsMatch() && !type.isPVPExhibitionMatch();

    /// <summary>In per cent.</summary>
    public static int ChanceOf(MatchDayCalendarItem? fixture)
    {
        // The order matters: both pins come before the weather and the dry start, so they can
        // bring rain to a sunny fixture.
        if (!CanRain(fixture)) return 0;
        if (PinnedChance > 0) return PinnedChance;
        if (IsPinned(fixture)) return 60;
        if (fixture!.weatherConditions is not { } weather || weather.isSunny() || IsDryStart(fixture)) return 0;
        return RainForecast.ShowersChance(RainForecast.KeyOf(fixture));
    }

    public static bool IsDryStart(MatchDayCalendarItem? fixture)
    {
        if (GameManager.currentGame is not { } game || fixture == null) return false;
        if (fixture.matchType?.isTournamentMatch() == true || !fixture.isUserTeamGame()) return false;
        var season = game.seasonManager?.seasons?.Find(season => season.year == game.startingYear && !season.isChampionsLeague());
        if (season?.calendar == null) return false;
        var last = season.calendar
            .Where(item => item.matchType?.isLeagueMatch() == true && item.isUserTeamGame())
            .OrderBy(item => item.dateTime)
            .ElementAtOrDefault(DryStartMatches - 1);
        // Compares dates with the user's third league match of the starting season, so a cup match
        // before it is dry too. With fewer than three such matches nothing counts as a dry start.
        return last != null && fixture.dateTime <= last.dateTime;
    }

    public static RainPlan? PlanOf(MatchDayCalendarItem? fixture)
    {
        // A pinned plan is returned as it is: null means dry, and a washout stays one even in a
        // knockout.
        if (CanRain(fixture) && IsPinned(fixture)) return pinnedPlan;
        int chance = ChanceOf(fixture);
        if (chance < 1) return null;
        var type = fixture!.matchType!;
        int format = type.getNumOversInMatch();
        var plan = RainForecast.PlanFor(RainForecast.KeyOf(fixture), chance, format);
        return NeverWashesOut(type) ? WithoutWashout(plan, format) : plan;
    }

    public static bool RainDue(MatchDayCalendarItem? fixture) => PlanOf(fixture) != null;

    /// <summary>Matches that must have a winner.</summary>
    public static bool NeverWashesOut(MatchType type) =>
        type.isTournamentMatch() || type.isKnockoutCupMatch() || type.isLeaguePlayoffMatch();

    public static RainPlan? WithoutWashout(RainPlan? plan, int format)
    {
        if (plan is not { noMorePlay: true }) return plan;
        // The chase has had enough overs by then: par names the winner.
        if (plan.when == RainPlan.When.Second && plan.over >= RainForecast.MinimumOvers(format)) return plan;
        // In a match of 20 overs this takes 8 and leaves 12, well above the minimum of 5.
        return plan with { lost = RainForecast.MostOversLost(format) };
    }

    public static bool IsStorm(MatchDayCalendarItem? fixture)
    {
        if (fixture == null) return false;
        // PinnedStorm overrules everything, then the fixture's pin, then the draw.
        return PinnedStorm ?? (IsPinned(fixture) ? pinnedStorm : RainStorm.IsStorm(RainForecast.KeyOf(fixture)));
    }

    public static void PinRain(MatchDayCalendarItem? fixture, RainPlan? plan, bool storm)
    {
        pinnedKey = fixture == null ? null : RainForecast.KeyOf(fixture);
        pinnedPlan = plan;
        pinnedStorm = storm;
    }

    public static bool IsPinned(MatchDayCalendarItem? fixture) => pinnedKey != null && pinnedKey == RainForecast.KeyOf(fixture);
}
