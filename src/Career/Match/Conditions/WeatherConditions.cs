using Kestova.Engine;

namespace Kestova.Career;

public sealed class WeatherConditions(string type, int temperature) : MatchDayConditions(type)
{
    public const string Sunny = "Sunny", Cloudy = "Cloudy";

    /// <summary>Degrees Celsius of the afternoon.</summary>
    public int temperature = temperature;

    public bool isSunny() => type == Sunny;

    public static WeatherConditions generateRandomWeatherConditions() => Chance.Below(0, 2) == 0
        ? new(Sunny, Chance.Within(20, 34))
        : new(Cloudy, Chance.Within(10, 21));
}
