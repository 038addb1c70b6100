using Kestova.Career;

namespace Kestova.Screens;

/// <summary>When the live match starts, goes on and waits for the player.</summary>
public static partial class PlayBarRules
{
    public const float BREATHE_AFTER = 3, BEAT = .6f;
    public const string SIMULATE = "Simulate", COUNT_TWO = "Stop (...2)", COUNT_ONE = "Stop (...1)", WICKET = "Stop (Wicket)";

    public static bool PlaysOn(bool playing, bool stops, bool ready) => playing && !stops && ready;

    public static bool StartsItself(bool bowled, bool ready, bool busy, bool running) => !bowled && ready && !busy && !running;

    public static bool Breathes(bool waits, bool covered, float still) => waits && !covered && still >= BREATHE_AFTER;
}
