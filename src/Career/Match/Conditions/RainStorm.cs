namespace Kestova.Career;

/// <summary>Thunderstorms among the rain.</summary>
public static partial class RainStorm
{
    /// <summary>Whether the rain of the fixture with this rain key is a thunderstorm.</summary>
    public static bool IsStorm(string key) => new DrsAnswer.Random(DrsAnswer.Hash("storm:" + key)).Next() < 1 / 3.0;
}
