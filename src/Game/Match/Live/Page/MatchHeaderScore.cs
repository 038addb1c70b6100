using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the score in the header is written, and how long it takes to count up after a ball. Times in seconds.</summary>
public static class MatchHeaderScore
{
    public const float Step = .09f, CountShare = .6f, LeastBump = .12f, Bump = .25f, BumpScale = 1.18f, Drop = .35f, Red = .9f, Fade = .3f;

    /// <summary>u above its place from which a new wicket drops.</summary>
    public const float Rise = 14;

    /// <summary>Hides a part of a line and keeps its width.</summary>
    public const string Clear = "#FFFFFF00";
    private const int OversSize = 14;

    public static string WithOvers(string score, string? overs, string hex) =>
        string.IsNullOrEmpty(overs) ? score : score + $"<size={OversSize}><color={hex}>  {overs}</color></size>";

    public static string Paint(string part, string? hex) => hex == null ? part : $"<color={hex}>{part}</color>";

    public static string Line(int runs, int wickets, bool reversed, string? overs, string quietHex, string? runsHex, string? wicketsHex, string? restHex)
    {
        string scored = Paint(runs.ToString(), runsHex), down = Paint(wickets.ToString(), wicketsHex), slash = Paint("/", restHex);
        return WithOvers(reversed ? down + slash + scored : scored + slash + down, overs, restHex ?? quietHex);
    }

    /// <summary>What the count shows some time after it began.</summary>
    public static int CountAt(int from, int to, float seconds, float step) =>
        from >= to || step <= 0 ? to : Math.Min(to, from + (int)MathF.Floor(seconds / step + .0001f));

    /// <summary>The score must stand before the ball after next.</summary>
    public static float Budget(float tickSeconds) => 2.25f * tickSeconds;

    public static float StepSeconds(int runs, float tickSeconds) => runs < 1 ? 0 : MathF.Min(Step, Budget(tickSeconds) * CountShare / runs);

    public static bool IsSix(Ball? ball) => ball is { extrasRuns: null, runsScored: 6 };
}
