namespace Kestova.Screens;

/// <summary>What a batter answers when his intent is changed, and how long his bubble shows.</summary>
public static class BatterReplies
{
    public enum Kind { Up, Down, Early, Set }

    // Seconds and units.
    public const float SETTLE = .5f, SHOW = .2f, READ = .65f, HIDE = .15f, LENGTH = SHOW + READ + HIDE, TAIL = 5, PAD_X = 9, PAD_Y = 3, LINE = 15;

    /// <summary>By the step he was raised or lowered to.</summary>
    public static readonly string[]?[] UP =
    [
        null, ["A bit more freedom.", "I'll look for singles."], ["Playing it as it comes.", "Sensible stuff, boss."],
        ["I'll take them on.", "Up a gear, boss.", "Looking for runs."], ["Going for it, boss.", "Big shots it is.", "Let's hit out."],
    ], DOWN =
    [
        ["Shutting up shop, boss.", "They won't get me out.", "Nothing silly, boss."], ["No risks, boss.", "I'll keep it tight.", "Steady does it."],
        ["Playing it as it comes.", "Calming it down, boss."], ["Easing off a touch.", "Still looking for runs."], null,
    ];

    public static readonly string[] EARLY = ["Not got my eye in yet.", "Early for that, boss."], SET = ["Seeing it well, boss.", "About time, boss."];

    /// <param name="bars">Of his form, 1 to 4.</param>
    /// <param name="asked">The coach had the player do it.</param>
    public static string[]? LinesFor(int from, int to, int bars, out Kind kind, bool asked, bool deathOvers, bool faced)
    {
        kind = from >= to ? Kind.Down : Kind.Up;
        if (from == to || to < 0 || to >= UP.Length) return null;
        if (kind == Kind.Down) return DOWN[to];
        if (to >= 3 && bars == 1 && !asked && !deathOvers) kind = Kind.Early;
        else if (to >= 3 && bars == 4 && faced) kind = Kind.Set;
        return kind switch { Kind.Early => EARLY, Kind.Set => SET, _ => UP[to] };
    }

    public static string Say(string[] lines, int n) => lines[n % lines.Length];

    /// <summary>Once an over.</summary>
    /// <param name="quietOver">In which he last answered; -1 when he hasn't.</param>
    public static bool Answers(int quietOver, int over) => quietOver < 0 || quietOver != over;

    /// <summary>The bubble's opacity at its age.</summary>
    public static float Shown(float t) => t is < 0 or >= LENGTH ? 0 : t < SHOW ? t / SHOW : Math.Clamp((LENGTH - t) / HIDE, 0, 1);
}
