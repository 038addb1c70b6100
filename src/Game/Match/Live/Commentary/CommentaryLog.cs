using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the commentary has said in the current innings: the last six balls, what followed them, and one note above all.</summary>
public sealed class CommentaryLog
{
    public enum Tone { None, Green, Red, Orange, Gold, Purple }

    public readonly record struct Line(string text, string place, Tone tone);

    public sealed class Said
    {
        public int key;
        public string place = "", text = "";
        public string? after;
        public Tone tone, afterTone;
    }

    public const int BALLS = 6;

    public static CommentaryLog? current;
    public static Inning? currentInning;

    public readonly List<Said> balls = [];
    public string? note;
    public Tone noteTone;

    public int count => balls.Count;

    public Line top => note != null ? new(note, "", noteTone)
        : balls is not [.., var last] ? new("", "", Tone.None)
        : last.after != null ? new(last.after, "", last.afterTone)
        : new(last.text, last.place, last.tone);

    public static CommentaryLog For(Inning inning)
    {
        if (current == null || currentInning != inning) (current, currentInning) = (new(), inning);
        return current;
    }

    public static void Forget() => (current, currentInning) = (null, null);

    /// <summary>True for a new ball; a known one is said anew in its place.</summary>
    public bool Ball(int key, string place, string text, Tone tone)
    {
        bool known = balls is [.., var last] && last.key == key;
        var said = known ? balls[^1] : new Said { key = key };
        (said.place, said.text, said.tone) = (place, text, tone);
        if (known) return false;
        balls.Add(said);
        if (balls.Count > BALLS) balls.RemoveAt(0);
        return true;
    }

    public bool After(string? text, Tone tone)
    {
        if (text == null || balls is not [.., var last]) return false;
        bool isNew = last.after != text;
        (last.after, last.afterTone) = (text, tone);
        return isNew;
    }

    public bool Note(string? text, Tone tone)
    {
        bool isNew = text != null && note != text;
        (note, noteTone) = (text, tone);
        return isNew;
    }

    public List<Line> Older()
    {
        var lines = new List<Line>();
        foreach (var said in balls)
        {
            bool last = said == balls[^1];
            if (!last || note != null || said.after != null) lines.Add(new(said.text, said.place, said.tone));
            if (said.after != null && (!last || note != null)) lines.Add(new(said.after, "", said.afterTone));
        }
        return lines;
    }

    public static Ball? LastBall(Inning? inning) => inning?.currentOver?.balls is [.., var last] ? last : null;

    public static int KeyOf(Inning inning) => (inning.currentOver?.balls.Count ?? 0) + 100 * inning.overs.Count;

    public static string PlaceOf(Inning inning) => PlaceOf(inning.overs.Count - 1, inning.currentOver!.balls.SkipLast(1).Count(IsLegal));

    public static string PlaceOf(int oversBefore, int legalBefore) => $"{oversBefore}.{legalBefore + 1}";

    public static bool IsLegal(Ball ball) => ball.extrasRuns is null or ExtrasRuns.BYES or ExtrasRuns.LEG_BYES;

    public static Tone ToneOf(Ball? ball, bool savedByFreeHit) => ball switch
    {
        null => Tone.None,
        _ when ball.isWicketTaken() => Tone.Red,
        _ when savedByFreeHit => Tone.Gold,
        { extrasRuns: null, runsScored: 4 or 6 } => Tone.Green,
        { extrasRuns: ExtrasRuns.WIDE or ExtrasRuns.BYES or ExtrasRuns.NO_BALL } => Tone.Orange,
        _ => Tone.None,
    };
}
