namespace Kestova.Art;

/// <summary>
/// The menus' music: a slow summer afternoon in D. A felt piano has the tune, a flute answers, a guitar is alone for a
/// while under borrowed chords, and the tune comes home over other harmony. Small bells take it up once more and lead to a
/// last verse; then it goes round without a seam.
/// </summary>
public sealed class MenuMusic
{
    private const int BARS = 48;
    private const double BEAT = 60 / 86.0, BAR = BEAT * 4;

    // A bass and four voices that move by steps; a comma parts a bar in halves.
    private static readonly string[] harmony = Score.Bars("""
        D3 F#3 A3 B3 E4 | G2 F#3 A3 B3 D4 | E3 G3 A3 B3 D4 | A2 G3 A3 D4 E4, A2 G3 A3 C#4 E4
        B2 F#3 A3 B3 D4 | F#2 F#3 A3 C#4 E4 | G2 F#3 A3 B3 D4 | A2 G3 A3 D4 E4, A2 G3 A3 C#4 E4
        G2 F#3 B3 D4 F#4 | G2 G3 A3 C#4 E4 | F#2 E3 A3 C#4 E4 | B2 F#3 A3 D4 F#4
        E3 G3 B3 D4 E4 | A2 G3 B3 C#4 E4 | D3 A3 C#4 E4 F#4 | D3 A3 C4 E4 G4, D3 A3 C4 E4 F#4
        G2 F#3 B3 D4 F#4 | G2 G3 A#3 D4 E4 | A2 F#3 A3 D4 F#4 | B2 F#3 A3 D#4 F#4
        E3 G3 B3 D4 E4 | C3 G3 B3 E4 G4 | A2 G3 B3 D4 G4 | A2 G3 A3 C#4 E4
        B2 F#3 A3 D4 E4 | G2 F#3 A3 B3 D4 | E3 G3 B3 D4 E4 | A2 G3 B3 D4 E4, A2 G3 B3 C#4 E4
        F#2 F#3 A3 D4 E4 | G2 F#3 B3 D4 F#4 | E3 G3 B3 D4 E4, A2 G3 A3 C#4 E4 | D3 F#3 A3 D4 E4, D3 G3 B3 D4 E4
        G2 F#3 B3 D4 F#4 | A2 G3 B3 C#4 E4 | F#2 E3 A3 C#4 E4 | B2 F#3 A3 D4 F#4
        E3 G3 B3 D4 F#4 | F#2 E3 A3 C#4 E4 | G2 F#3 A3 B3 D4 | A2 G3 A3 D4 E4, A2 G3 A3 C#4 E4
        D3 F#3 A3 C#4 E4 | B2 F#3 A3 D4 F#4 | G2 F#3 B3 D4 F#4 | G2 G3 A#3 D4 E4
        F#2 F#3 A3 D4 E4 | B2 F#3 A3 D#4 F#4 | E3 G3 B3 D4 E4, A2 G3 A3 C#4 E4 | D3 F#3 A3 D4 E4
        """);

    private const string TUNE = """
        -:1 A4:.5 D5:.5 F#5:1.5 E5:.5 | D5:2.5 -:1.5 | -:1 B4:.5 D5:.5 G5:1.5 F#5:.5 | E5:3 -:1
        -:.5 F#5:.5 A5:1.5 F#5:.5 E5:1 | C#5:1.5 -:.5 E5:2 | D5:1 B4:1 A4:1.5 B4:.5 | A4:2.5 -:1.5
        """;

    private const string ANSWER = """
        B4:1.5 D5:.5 F#5:2 | E5:3 -:1 | A4:1 C#5:1 E5:2 | D5:3 -:1
        G4:1 B4:1 D5:1 F#5:1 | E5:2 -:.5 C#5:.5 B4:1 | A4:3.5 -:.5 | -:4
        """;

    private const string ALONE = """
        -:1 B4:1 A4:2 | A#4:4 | A4:1 D5:1 F#5:2 | F#5:1 D#5:3
        E5:1 G5:1 F#5:2 | E5:4 | -:2 B4:1 D5:1 | C#5:4
        """;

    private const string HOME = """
        -:1 A4:.5 D5:.5 F#5:1.5 E5:.5 | D5:1.5 E5:.5 B4:1.5 -:.5 | -:1 B4:.5 D5:.5 G5:1 A5:1 | F#5:1 E5:2 -:1
        -:.5 F#5:.5 A5:1.5 F#5:.5 D5:1 | B4:1 D5:1 F#5:1.5 E5:.5 | D5:1 B4:1 -:.5 B4:.5 C#5:1 | D5:3 -:1
        """;

    private const string RINGING = """
        D5:.5 F#5:.5 B5:1 A5:1 F#5:1 | E5:1.5 C#5:.5 E5:2 | C#5:.5 E5:.5 A5:1 G5:.5 F#5:.5 E5:1 | F#5:3 -:1
        B4:.5 E5:.5 G5:1 F#5:1 E5:1 | E5:1 C#5:1 A4:2 | B4:1 D5:1 F#5:1.5 E5:.5 | E5:3 -:1
        """;

    private const string LAST = """
        -:1 A4:.5 D5:.5 F#5:1 E5:1 | D5:1 F#5:.5 A5:1.5 F#5:1 | -:.5 B4:.5 D5:.5 G5:1.5 F#5:1 | E5:1 D5:1 A#4:2
        A4:1 D5:1 F#5:1.5 E5:.5 | D#5:1 F#5:1 A5:1 F#5:1 | G5:1 F#5:.5 E5:.5 C#5:1 E5:1 | D5:3.5 -:.5
        """;

    // The flute holds a line below the last phrases.
    private const string BELOW = "A4:3.5 -:.5 | F#4:3.5 -:.5 | G4:2 E4:1.75 -:.25 | F#4:2 G4:1.5 -:.5", BELOW_LAST = "F#4:3.5 -:.5 | F#4:2 D#4:1.75 -:.25 | E4:2 G4:1.75 -:.25 | F#4:3.5 -:.5";

    // How loud a bar is: every part breathes in and out, and the whole does too.
    private static readonly double[] breath =
    [
        .74, .78, .84, .8, .9, .86, .82, .74, .86, .92, .94, .96, 1, .96, .88, .78,
        .66, .68, .74, .76, .82, .78, .7, .66, .84, .9, .98, .96, 1, .94, .84, .7,
        .74, .76, .82, .84, .88, .84, .82, .78, .84, .9, .96, .94, 1, .98, .86, .7,
    ];

    private readonly Ensemble players = new(BAR * BARS, SoundFiles.RATE);
    private readonly Random hands = new(86);

    /// <summary>Left and right.</summary>
    public static Synth[] Make()
    {
        var music = new MenuMusic();
        for (int bar = 0; bar < BARS; bar++) music.Accompany(bar);
        music.Play(TUNE, 0, (at, note, length, level) => music.players.Piano(at, note, length, .15 * level, .12));
        music.Play(ANSWER, 8, (at, note, length, level) => music.players.Flute(at, note, length, .1 * level, -.25));
        music.Play(ALONE, 16, (at, note, length, level) => music.players.Guitar(at, note, length + .1, .19 * level, .1));
        music.Play(HOME, 24, (at, note, length, level) => music.players.Piano(at, note, length, .15 * level, .12));
        music.Play(BELOW, 28, (at, note, length, level) => music.players.Flute(at, note, length, .05 * level, -.35));
        music.Play(RINGING, 32, (at, note, length, level) => music.players.Bells(at, note + 12, .085 * level, .2));
        music.Play(LAST, 40, (at, note, length, level) => music.players.Piano(at, note, length, .15 * level, .12));
        music.Play(BELOW_LAST, 44, (at, note, length, level) => music.players.Flute(at, note, length, .05 * level, -.35));
        // They shine on the tune whenever it comes back.
        foreach (var (tune, bar) in new[] { (HOME, 24), (LAST, 40) })
            music.Play(tune, bar, (at, note, length, level) => { if (length > BEAT) music.players.Bells(at, note + 12, .03 * level, .3); });
        var heard = music.players.Play();
        Room.Around(heard, .06, 1.4, 1, loops: true);
        return heard.Level(.75);
    }

    /// <summary>A tune from a bar on. Its high notes are played a little louder, and no finger falls quite on the beat.</summary>
    private void Play(string tune, int bar, Action<double, int, double, double> instrument)
    {
        foreach (var (beat, note, length) in Score.Line(tune))
            instrument(bar * BAR + beat * BEAT + Late(.022), note, length * BEAT, breath[bar + (int)(beat / 4)] * (.8 + .018 * (note - 10)) * (.94 + .12 * hands.NextDouble()));
    }

    private double Late(double most) => most * hands.NextDouble();

    /// <summary>The quiet part, which belongs to the guitar.</summary>
    private static bool IsAlone(int bar) => bar is >= 16 and < 24;

    private void Accompany(int bar)
    {
        string[] chords = harmony[bar].Split(", ");
        double length = BAR / chords.Length, loud = breath[bar];
        for (int half = 0; half < chords.Length; half++)
        {
            int[] notes = Score.Chord(chords[half]);
            double at = bar * BAR + half * length;
            Hold(bar, half, at, length, notes, loud);
            Walk(bar, at, length, notes[0], chords.Length == 1, loud);
        }
        Break(bar, [.. chords.Select(Score.Chord)], loud);
        Brush(bar, loud);
    }

    /// <summary>The chord lies under everything and is still there when the next one begins.</summary>
    private void Hold(int bar, int half, double at, double length, int[] notes, double loud)
    {
        // Strings are felt more than heard. They wait until the tune has begun, and carry the guitar's first line without the keys.
        double strings = bar switch { < 2 => 0, < 4 => .024, < 8 => .03, < 16 => .026, < 20 => .05, < 24 => .042, < 30 => .026, _ => .03 };
        bool keys = bar is < 16 or >= 20;
        for (int i = 1; i < notes.Length; i++)
        {
            double side = (2.5 - i) * .45;
            if (strings > 0) players.Strings(at, notes[i] + (i < 3 ? 12 : 0), length, strings * loud, -side);
            if (keys) players.Keys(at + i * (IsAlone(bar) ? .045 : .016) + Late(.01), notes[i], length, (i < 3 ? .026 : .042) * loud, side);
            // Now and then the upper fingers come back.
            if (i > 2 && half == 0 && bar % 16 < 15 && bar % 3 != 2 && !IsAlone(bar)) players.Keys(at + BEAT * 2.5 + Late(.015), notes[i], BEAT * 1.4, .03 * loud, side);
        }
    }

    private void Walk(int bar, double at, double length, int low, bool whole, double loud)
    {
        bool quiet = IsAlone(bar) || bar is 31 or 47;
        players.Bass(at + Late(.012), low, length * (quiet || !whole ? .92 : .58), .058 * loud);
        if (whole && !quiet && bar % 4 != 1) players.Bass(at + BEAT * (bar % 2 == 0 ? 2.5 : 3), bar % 4 != 2 ? low : low > -9 ? low - 5 : low + 7, BEAT * .9, .042 * loud);
    }

    /// <summary>The guitar breaks the chord below the tune, each bar in another order; the first bars are the piano's.</summary>
    private void Break(int bar, int[][] chords, double loud)
    {
        int[][] orders = [[1, 3, 4, 2, 3, 4, 2, 3], [1, 2, 4, 3, -1, 4, 3, 2], [2, 4, 3, -1, 4, 3, 2, -1], [1, 3, -1, 4, 2, -1, 3, -1]];
        if (bar is < 4 or 15 or 23 or 31 or 47) return;
        int[] order = orders[(bar * 5 + bar / 4) % 4];
        for (int step = 0; step < 8; step++)
        {
            int voice = order[step], each = 8 / chords.Length;
            // While it has the tune, it has no time between the beats.
            if (voice < 0 || (IsAlone(bar) && step % 2 == 1)) continue;
            int note = chords[step / each][voice] + (voice < 3 ? 12 : 0);
            // The fingers leave the strings for the next chord.
            double length = Math.Min(BEAT * 2, (each - step % each) * BEAT / 2 + .15);
            players.Guitar(bar * BAR + step * BEAT / 2 + Late(.016), note, length, (step % 4 == 0 ? .042 : .03) * loud * (.85 + .3 * hands.NextDouble()), .55);
        }
    }

    /// <summary>Brushes on a drum's skin, where the music walks.</summary>
    private void Brush(int bar, double loud)
    {
        if (IsAlone(bar) || bar is < 4 or 7 or 15 or 30 or 31 or >= 46) return;
        for (int beat = 0; beat < 4; beat++)
        {
            double at = bar * BAR + beat * BEAT;
            players.Brush(at + Late(.01), beat % 2 == 0 ? .24 : .13, (beat % 2 == 0 ? .07 : .1) * loud, beat % 2 == 0 ? 2600 : 3400, .35);
            if (hands.Next(3) > 0) players.Brush(at + BEAT * .6 + Late(.014), .08, .055 * loud, 4200, .5);
        }
    }
}
