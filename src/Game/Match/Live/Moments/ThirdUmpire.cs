namespace Kestova.Screens;

/// <summary>Close run-outs, and singles that were nearly one, go to the third umpire.</summary>
public static partial class ThirdUmpire
{
    public enum Answer { NONE, OUT, NOT_OUT }

    public const int EVERY = 8, AN_INNINGS = 1;
    public const float OPEN = .25f, LAMP = .5f, WAIT = 2, TURN = .2f, READS = 1.5f, LEAVE = .15f, LENGTH = WAIT + READS, FROM = .6f, LAMP_SIZE = 10, LAMP_GAP = 3, PAD = 5, GAP = 6,
        END = 10, TAIL_WIDE = 8, TAIL_TALL = 4, NEAR = 12, GLOW = 6, GLOW_ALPHA = .35f;
    public const string WAITS = "Third umpire...", OUT = "OUT", NOT_OUT = "NOT OUT", ASK = "Close! Was he home?", HOME = "Not out! He's home. One run.";

    public static string Says(Answer answer) => answer switch { Answer.OUT => OUT, Answer.NOT_OUT => NOT_OUT, _ => WAITS };

    public static float Opened(float t) => 1 - MathF.Pow(1 - Math.Clamp(t / OPEN, 0, 1), 2);

    public static bool Answered(float t) => t >= WAIT;

    /// <summary>The lamp that is lit while he looks: 1 red, 2 green.</summary>
    public static int Lit(float t) => (int)(MathF.Max(t, 0) / LAMP) % 2 == 1 ? 2 : 1;

    public static float Turned(float t) => Math.Clamp((t - WAIT) / TURN, 0, 1);

    public static float Left(float t) => 1 - Math.Clamp((t - (LENGTH - LEAVE)) / LEAVE, 0, 1);
}
