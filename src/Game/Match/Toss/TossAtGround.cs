using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The toss at the ground as a timeline: for any instant, what is to be seen and where. Three clocks of seconds run
/// one after another; -1 means that one hasn't begun.
/// </summary>
public static class TossAtGround
{
    /// <param name="arrive">Since the ground came into view.</param>
    /// <param name="toss">Since the call.</param>
    /// <param name="after">Since it was settled who bats.</param>
    public readonly record struct Clocks(float arrive, float toss, float after);

    /// <param name="cover">The dark over the ground at first.</param>
    /// <param name="lost">How far the losing captain has faded.</param>
    /// <param name="gone">How far the ground has faded, to give way to the match's own page.</param>
    /// <param name="down">The coin lies still.</param>
    /// <param name="told">The rival's choice is known.</param>
    /// <param name="readTheirs">The pitch report speaks of the rival's choice.</param>
    public readonly record struct Frame(float cover, float card, float ask, float called, float choose, float chosen, float theirs, float coin, float lost, float gone,
        bool down, bool told, float read, float readLine, bool readTheirs);

    /// <summary>A captain on his way.</summary>
    public readonly record struct Token(Vector2 at, float alpha, float named);

    public readonly record struct Coin(Vector2 at, Vector2 shadow, float width, float scale);

    // Seconds.
    public const float ARRIVE = 1.9f, WALK = 1.4f, BACK = 1.3f, DECIDE = .5f, WORD = .8f, AFTER = 2.15f, LEAVE = .25f,
        RESULT = CoinFlipMotion.AtRest, CHOICE = RESULT + 1, CHOICE_IN = CHOICE + .45f, LOST_TOTAL = CHOICE + DECIDE + 1.8f;

    private const float Cover = .25f, WalkYou = .15f, WalkThem = .3f, Named = .2f, BackFade = .25f, NameOut = .15f, Prompt = 1.2f, Mood = .25f, SayShow = .2f, SayHide = .15f,
        Called = .35f, Give = .35f, Given = .25f, CardIn = .2f, CoinOut = .25f;

    /// <summary>What is left of the losing captain's face and name.</summary>
    public const float LOST_FACE = .4f, LOST_NAME = .5f;

    private const int ChooseMost = 60;
    public const string ASK = "Heads or tails, boss?", CHOOSE = "What'll it be, boss?", THE_TOSS = "THE TOSS", YOU_WON = "You won the toss",
        HEADS = "Heads", TAILS = "Tails", BAT = "Bat", BOWL = "Bowl";

    /// <summary>Where the captains stand, and the coin's way, on the field.</summary>
    public static readonly Vector2 YOU = new(-33, 16), THEM = new(33, 16), COIN_FROM = new(0, 16), COIN_TO = new(0, -76);

    /// <summary>The after-time from which the match's page may take over.</summary>
    public static float GoesAt(bool won) => won ? WORD : 0;

    // ---- words ------------------------------------------------------------------------------------------

    /// <param name="call">What the coach would do: 1 bats, -1 bowls, 0 has no view.</param>
    public static string Choose(string? coach, int call)
    {
        if (call == 0 || string.IsNullOrEmpty(coach)) return CHOOSE;
        string words = $"{CHOOSE}\n{coach} said {(call > 0 ? "bat" : "bowl")}.";
        return words.Length > ChooseMost ? CHOOSE : words;
    }

    public static string Call(bool heads) => heads ? "Heads!" : "Tails!";

    public static string Chosen(bool bat) => bat ? "We'll have a bat." : "We'll have a bowl.";

    public static string TheyWon(string club) => club + " won the toss";

    public static string YouAre(bool batting) => batting ? "You are batting first" : "You are bowling first";

    // ---- the timeline -----------------------------------------------------------------------------------

    public static float Fade(float t, float from, float seconds) => seconds <= 0 ? t >= from ? 1 : 0 : Math.Clamp((t - from) / seconds, 0, 1);

    private static float Out(float t, float from, float seconds) => 1 - Fade(t, from, seconds);

    /// <summary>A bubble grows as it shows.</summary>
    public static float SayScale(float shown) => .9f + .1f * InningsWalkout.OutCubic(shown);

    public static Frame At(Clocks clocks, bool won)
    {
        var (arrive, toss, after) = clocks;
        bool called = toss >= 0, settled = after >= 0, told = !won && toss >= CHOICE;
        float gone = settled ? Fade(after, GoesAt(won) + Give, Given) : 0, leaving = settled ? Out(after, 0, SayHide) : 1;
        return new(
            cover: Out(arrive, 0, Cover),
            card: Fade(arrive, 0, CardIn) * (1 - gone),
            ask: called ? Out(toss, 0, SayHide) : Fade(arrive, Prompt, SayShow),
            called: called ? Fade(toss, 0, SayShow) * Out(toss, Called, SayHide) : 0,
            choose: !won ? 0 : settled ? leaving : Fade(toss, CHOICE, SayShow),
            chosen: won && settled ? Fade(after, SayHide, SayShow) * Out(after, WORD, SayHide) : 0,
            theirs: won ? 0 : Fade(toss, CHOICE, SayShow) * leaving,
            coin: !called ? 0 : settled ? Out(after, 0, CoinOut) : 1,
            lost: Fade(toss, RESULT, Mood), gone: gone, down: toss >= RESULT, told: !won && toss >= CHOICE + DECIDE,
            read: Fade(arrive, Prompt, SayShow) * leaving,
            readLine: !called || won ? 1 : told ? Fade(toss, CHOICE, SayShow) : Out(toss, CHOICE - SayHide, SayHide),
            readTheirs: told);
    }

    /// <summary>A captain's way from the players' door of a ground to the middle.</summary>
    public static InningsWalkout.Walk WalkOf(bool yours, int level)
    {
        var walk = InningsWalkout.WalkTo(yours ? "you" : "them", yours ? YOU : THEM, level);
        (walk.start, walk.duration) = (yours ? WalkYou : WalkThem, WALK);
        return walk;
    }

    public static Token TokenAt(InningsWalkout.Walk walk, bool won, Clocks clocks)
    {
        if (clocks.after < 0)
            return new(walk.At(clocks.arrive), walk.Alpha(clocks.arrive), Fade(clocks.arrive, walk.start + walk.duration, Named));
        float goes = GoesAt(won), left = Out(clocks.after, goes, BACK);
        return new(walk.Along(walk.length * left * left), Out(clocks.after, goes + BACK - BackFade, BackFade), Out(clocks.after, goes, NameOut));
    }

    /// <param name="stage">The screen's size; <paramref name="from"/> and <paramref name="to"/> are places on it.</param>
    public static Coin CoinAt(CoinFlipMotion.Frame frame, Vector2 from, Vector2 to, Vector2 stage)
    {
        // The ground fills a wide window, but the captains grow no larger there: nor may the coin, which would cover their names.
        float wide = MathF.Min(stage.X, stage.Y * 9 / 16);
        float flight = Math.Clamp(frame.flight, 0, 1), h = frame.height, width = wide * (.042f + .118f * flight), k = MathF.Min(1, width / 60);
        return new(Vector2.Lerp(from, to, flight) + new Vector2(0, stage.Y * .09f * h), k * new Vector2(3 + wide * .05f * h, -5 - stage.Y * .04f * h),
            width, frame.squeeze * (1 + 2.6f * h));
    }
}
