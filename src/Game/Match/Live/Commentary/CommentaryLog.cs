using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What was said over the last balls of an innings: a line for each ball, one that followed it, and a note above them all.</summary>
public sealed class CommentaryLog
{
    /// <summary>The colour of a line's edge.</summary>
    public enum Tone { None, Green, Red, Orange, Gold, Purple }

    /// <param name="place">Over and ball, such as 12.4; empty for what was said after a ball.</param>
    public readonly record struct Line(string text, string place, Tone tone);

    private sealed class Said
    {
        public int key;
        public string place = "", text = "";
        public string? after;
        public Tone tone, afterTone;
    }

    public const int BALLS = 6;

    private static CommentaryLog? current;
    private static Inning? currentInning;

    private readonly List<Said> balls = [];
    private string? note;
    private Tone noteTone;

    public int count => balls.Count;

    /// <summary>One log at a time: another innings starts a new one.</summary>
    public static CommentaryLog For(Inning inning)
    {
        if (current != null && currentInning == inning) return current;
        currentInning = inning;
        return current = new();
    }

    /// <summary>Lets go of the innings, when another career is opened.</summary>
    public static void Forget() { current = null; currentInning = null; }

    /// <summary>A ball that is said again, after a review, changes its line in place.</summary>
    /// <returns>Whether the ball is new.</returns>
    public bool Ball(int key, string place, string text, Tone tone)
    {
        bool known = balls.Count > 0 && balls[^1].key == key;
        if (!known) balls.Add(new());
        var said = balls[^1];
        (said.key, said.place, said.text, said.tone) = (key, place, text, tone);
        if (balls.Count > BALLS) balls.RemoveAt(0);
        return !known;
    }

    /// <summary>Says a line after the last ball's.</summary>
    public bool After(string? text, Tone tone)
    {
        if (text == null || balls.Count == 0) return false;
        var said = balls[^1];
        bool isNew = said.after != text;
        (said.after, said.afterTone) = (text, tone);
        return isNew;
    }

    /// <summary>Sets what stands above every ball; none clears it.</summary>
    public bool Note(string? text, Tone tone)
    {
        bool isNew = text != null && text != note;
        (note, noteTone) = (text, tone);
        return isNew;
    }

    /// <summary>The line that shows.</summary>
    public Line top =>
        note != null ? new(note, "", noteTone)
        : balls.Count == 0 ? new("", "", Tone.None)
        : balls[^1] is { after: { } after } last ? new(after, "", last.afterTone)
        : new(balls[^1].text, balls[^1].place, balls[^1].tone);

    /// <summary>All lines below the one that shows, oldest first.</summary>
    public List<Line> Older()
    {
        var lines = new List<Line>();
        for (int i = 0; i < balls.Count; i++)
        {
            var said = balls[i];
            bool earlier = i < balls.Count - 1 || note != null;
            if (earlier || said.after != null) lines.Add(new(said.text, said.place, said.tone));
            if (earlier && said.after != null) lines.Add(new(said.after, "", said.afterTone));
        }
        return lines;
    }

    public static Ball? LastBall(Inning? inning) => inning?.currentOver is { balls: [.., var last] } ? last : null;

    /// <summary>Differs for every ball of an innings.</summary>
    public static int KeyOf(Inning inning) => 100 * inning.overs.Count + (inning.currentOver?.balls.Count ?? 0);

    public static string PlaceOf(Inning inning)
    {
        int legal = 0;
        if (inning.currentOver is { } over)
            for (int i = 0; i < over.balls.Count - 1; i++)
                if (IsLegal(over.balls[i])) legal++;
        return PlaceOf(inning.overs.Count - 1, legal);
    }

    public static string PlaceOf(int oversBefore, int legalBefore) => $"{oversBefore}.{legalBefore + 1}";

    public static bool IsLegal(Ball ball) => ball.extrasRuns is null or ExtrasRuns.BYES or ExtrasRuns.LEG_BYES;

    public static Tone ToneOf(Ball? ball, bool savedByFreeHit) =>
        ball == null ? Tone.None
        : ball.isWicketTaken() ? Tone.Red
        : savedByFreeHit ? Tone.Gold
        : ball.runsScored is 4 or 6 ? Tone.Green
        : ball.extrasRuns is ExtrasRuns.WIDE or ExtrasRuns.BYES or ExtrasRuns.NO_BALL ? Tone.Orange
        : Tone.None;
}
