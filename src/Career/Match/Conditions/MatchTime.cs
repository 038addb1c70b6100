using System.Globalization;

namespace Kestova.Career;

/// <summary>The time of day at which a fixture is played, with its light, its sky and its cooler air.</summary>
public static class MatchTime
{
    public enum Time { Day, DayNight, Night, Late }

    public enum Light { Day, Dusk, Night }

    public enum Sky { Sun, Sunset, Moon }

    /// <summary>The stage of a fixture.</summary>
    public enum Kind { League, Cup, ChampionsLeague, Final }

    // Minutes after midnight.
    public const int DayStart = 840, DayNightStart = 1050, NightStart = 1170, LateStart = 960;
    public const int Sunset = 1130;
    /// <summary>The ground level from which a ground has floodlights.</summary>
    public const int LightsFrom = 5;
    /// <summary>The slot is thrown with a die of this many sides.</summary>
    public const int Sides = 6;
    public const int WeightDay = 2, WeightDayNight = 2;
    /// <summary>Sides that mean a day match on a ground without lights.</summary>
    public const int SmallDay = 4;
    // Degrees off the afternoon's temperature.
    public const int CoolerDayNight = 4, CoolerNight = 7, CoolerLate = 2;
    /// <summary>No cooling goes below this.</summary>
    public const int Coolest = 4;

    // Set by hand while developing; never by the game.
    public static Time? Pinned { get; set => field = GameManager.ForDevelopers ? value : null; }
    public static bool? PinnedChampionsLeague { get; set => field = GameManager.ForDevelopers ? value : null; }

    public static int StartOf(Time time) => time switch
    {
        Time.DayNight => DayNightStart,
        Time.Night => NightStart,
        Time.Late => LateStart,
        _ => DayStart,
    };

    public static string NameOf(Time time) => time switch
    {
        Time.DayNight => "Day/night",
        Time.Night => "Night",
        Time.Late => "Late afternoon",
        _ => "Day",
    };

    public static string StartText(Time time) => MatchClock.TimeText(StartOf(time), true);

    public static Sky SkyOf(Time time) => time switch
    {
        Time.Night => Sky.Moon,
        Time.Day => Sky.Sun,
        _ => Sky.Sunset,
    };

    public static Sky SkyAt(int minute) => minute + 30 <= Sunset ? Sky.Sun : minute <= Sunset ? Sky.Sunset : Sky.Moon;

    public static Light LightOf(Time time, bool chase) => time switch
    {
        Time.DayNight => chase ? Light.Night : Light.Dusk,
        Time.Night => Light.Night,
        Time.Late => chase ? Light.Dusk : Light.Day,
        _ => Light.Day,
    };

    /// <summary>The temperature shown for a match at this time, in degrees Celsius.</summary>
    public static int ShownTemperature(int afternoon, Time time)
    {
        int cooler = time switch
        {
            Time.DayNight => CoolerDayNight,
            Time.Night => CoolerNight,
            Time.Late => CoolerLate,
            _ => 0,
        };
        return afternoon <= Coolest ? afternoon : Math.Max(Coolest, afternoon - cooler);
    }

    public static int ShownTemperature(MatchDayCalendarItem? fixture) =>
        ShownTemperature(fixture?.weatherConditions?.temperature ?? 25, Of(fixture));

    /// <param name="aheadOn">The ground's level if it were built further; 0 takes it as it is.</param>
    public static Time Of(MatchDayCalendarItem? fixture, int aheadOn = 0)
    {
        if (fixture == null) return Time.Day;
        if (Pinned is { } pinned) return pinned;
        if (fixture is not { homeTeam: { } home, awayTeam: { } away, matchType: { } type }) return Time.Day;
        if (!type.isLeagueMatch() && !type.isKnockoutCupMatch()) return Time.Day;

        uint draw = Hash($"{DateKey(fixture.dateTime)}|{RainForecast.TeamKey(home)}|{RainForecast.TeamKey(away)}") % Sides;
        // The level stamped when the match began counts: a later upgrade must not move a match that has been played.
        int level = fixture.groundLevel > 0 ? fixture.groundLevel : aheadOn > 0 ? aheadOn : GroundLevel.Of(home);
        if (level < LightsFrom) return draw < SmallDay ? Time.Day : Time.Late;
        if (KindOf(fixture) == Kind.Final) return Time.Night;
        return draw < WeightDay ? Time.Day : draw < WeightDay + WeightDayNight ? Time.DayNight : Time.Night;
    }

    public static Kind KindOf(MatchDayCalendarItem fixture)
    {
        var season = CurrentSeason;
        if (fixture.matchType?.isLeaguePlayoffMatch() == true)
        {
            if (season == null || !IsChampionsLeague(fixture)) return Kind.Final;
            return season.getKnockoutStage(fixture) == Season.KnockoutStage.Final ? Kind.Final : Kind.ChampionsLeague;
        }
        if (fixture.matchType?.isKnockoutCupMatch() != true) return IsChampionsLeague(fixture) ? Kind.ChampionsLeague : Kind.League;
        if (season == null || GameManager.currentGame?.knockoutCupManager?.cupOf(season) is not { } cup) return Kind.Cup;
        if (cup.locate(fixture, out int round, out _) && round + 1 == cup.roundCount) return Kind.Final;
        return IsChampionsLeague(fixture) ? Kind.ChampionsLeague : Kind.Cup;
    }

    public static bool IsChampionsLeague(MatchDayCalendarItem? fixture)
    {
        if (PinnedChampionsLeague is { } pinned) return pinned;
        if (fixture?.matchType == null || CurrentSeason is not { } season) return false;
        return fixture.matchType.isKnockoutCupMatch()
            ? GameManager.currentGame?.knockoutCupManager?.cupOf(season)?.championsLeague == true
            : season.isChampionsLeague();
    }

    /// <summary>
    /// The hash of the repeatable draws, stirred once more so that near keys land far apart. Not
    /// every draw uses it: which one does is part of what saved careers rely on.
    /// </summary>
    public static uint Hash(string? text) => StableHash.Stir(StableHash.Of(text));

    public static string DateKey(DateTime date) =>
        new DateTime(DrsAnswer.DayTicks(date)).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private static Season? CurrentSeason => GameManager.currentGame == null ? null : GameManager.currentSeason;
}
