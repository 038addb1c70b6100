using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>
/// The menus' music: a slow summer afternoon. Soft keys, a round bass, brushes, and a small tune that
/// comes back changed; it goes round without a seam.
/// </summary>
public static class MenuMusic
{
    private const int RATE = 32000;
    private const double BEAT = 60 / 86.0, BAR = BEAT * 4;

    // Eight bars of harmony for the tune, eight for the quiet middle; notes are halftones from the A of 220.
    private static readonly int[][] chords =
    [
        [-9, -2, 3, 7], [-4, 0, 3, 8], [-7, -4, 0, 5], [-2, 1, 5, 8],
        [-9, -2, 3, 7], [0, 3, 7, 10], [-7, -4, 0, 3], [-2, 3, 5, 10],
    ];
    private static readonly int[] bass = [-21, -16, -19, -14, -21, -24, -19, -14];

    private static readonly int[][] middleChords =
    [
        [-4, 0, 3, 7], [-5, -2, 2, 7], [-7, -4, 0, 3], [-9, -2, 3, 7],
        [-4, 0, 3, 7], [-5, -2, 2, 7], [0, 3, 7, 10], [-2, 3, 5, 10],
    ];
    private static readonly int[] middleBass = [-16, -17, -19, -21, -16, -17, -24, -14];

    // Beat, note, length; the second time round another ending.
    private static readonly (double At, int Note, double Long)[] tune =
    [
        (0, 15, 1), (1.5, 12, .5), (2, 10, 1.5), (4.5, 8, .5), (5, 10, 1), (6.5, 12, 1.3),
        (8, 12, 1), (9.5, 10, .5), (10, 8, 1.5), (12.5, 10, .5), (13, 13, 1), (14.5, 12, 1.2),
        (16, 15, 1), (17.5, 17, .5), (18, 19, 1.5), (20.5, 15, .5), (21, 12, 1), (22.5, 10, 1.3),
        (24, 8, 1), (25.5, 10, .5), (26, 12, 1.5), (28, 10, 2.5),
    ];

    private static readonly (double At, int Note, double Long)[] middleTune =
    [
        (0, 12, 2), (2.5, 15, 1), (4, 14, 2.5), (8, 12, 2), (10.5, 8, 1), (12, 10, 2.5),
        (16, 15, 2), (18.5, 12, 1), (20, 14, 1.5), (22, 10, 1.5), (24, 12, 3), (28, 10, 1), (29.5, 8, .8), (30.5, 10, 1.3),
    ];

    /// <summary>The tune, the tune with room around it, the quiet middle, the tune once more.</summary>
    public static Synth Make()
    {
        var music = new Synth(BAR * 32, RATE);
        for (int bar = 0; bar < 32; bar++)
        {
            double at = bar * BAR;
            int part = bar / 8;
            bool quiet = part == 2;
            var chord = (quiet ? middleChords : chords)[bar % 8];
            int low = (quiet ? middleBass : bass)[bar % 8];
            for (int i = 0; i < chord.Length; i++)
            {
                Keys(music, at + i * (quiet ? .05 : .018), chord[i], BAR * .9, .085);
                if (!quiet) Keys(music, at + BEAT * 2.5 + i * .014, chord[i], BEAT * 1.4, .05);
            }
            Bass(music, at, low, BEAT * (quiet ? 3.2 : 1.7));
            if (!quiet) Bass(music, at + BEAT * 2.5, low + (bar % 2 == 0 ? 7 : 12), BEAT * 1.2);
            for (int beat = 0; beat < 4; beat++)
            {
                double b = at + beat * BEAT;
                // Brushes swing a little behind the beat.
                music.Hiss(b, .07, .022, _ => 5200, .7, t => Pluck(t, .004, 55), true);
                music.Hiss(b + BEAT * .58, .06, .014, _ => 5200, .7, t => Pluck(t, .004, 65), true);
                if (quiet) continue;
                if (beat % 2 == 0) music.Add(b, .22, .24, t => Math.Sin(2 * Math.PI * (48 * t - 3 * Math.Exp(-t * 28))) * Pluck(t, .003, 15), true);
                else music.Hiss(b, .2, .055, _ => 1900, .6, t => Pluck(t, .004, 20), true);
            }
            if (part == 1) Keys(music, at + BEAT * 3.5, chord[3] + 12, BEAT, .028);
        }
        foreach (var (beat, note, length) in tune)
        {
            Bell(music, beat * BEAT, note, length * BEAT, .075);
            // The second time the tune leaves room and answers itself lower.
            if (beat % 8 < 5) Bell(music, BAR * 8 + beat * BEAT, note - (beat % 16 < 8 ? 0 : 12), length * BEAT, .06);
            Bell(music, BAR * 24 + beat * BEAT, note, length * BEAT, .065);
        }
        foreach (var (beat, note, length) in middleTune) Bell(music, BAR * 16 + beat * BEAT, note, length * BEAT, .06);
        return music.Level(.42);
    }

    private static double Frequency(int note) => 220 * Math.Pow(2, note / 12.0);

    private static void Keys(Synth music, double at, int note, double length, double level)
    {
        double f = Frequency(note);
        // A tine piano: a pure tone, a bright moment at the start, a slow tremble.
        music.Add(at, length + .5, level, t =>
            Math.Sin(2 * Math.PI * f * t + .9 * Math.Exp(-t * 5) * Tone(t, f)) * Pluck(t, .006, 1.5) * (1 + .12 * Math.Sin(2 * Math.PI * 3.2 * t)) * Math.Clamp((length + .45 - t) / .35, 0, 1), true);
    }

    private static void Bell(Synth music, double at, int note, double length, double level)
    {
        double f = Frequency(note);
        music.Add(at, length + 1, level, t =>
            (Tone(t, f) + .28 * Tone(t, f * 2) * Fall(t, 4) + .1 * Tone(t, f * 4.1) * Fall(t, 14)) * Pluck(t, .008, 2.2) * Math.Clamp((length + .9 - t) / .5, 0, 1), true);
    }

    private static void Bass(Synth music, double at, int note, double length)
    {
        double f = Frequency(note);
        music.Add(at, length + .1, .2, t => (Tone(t, f) + .25 * Tone(t, f * 2) * Fall(t, 6)) * Pluck(t, .012, 1.1) * Math.Clamp((length + .08 - t) / .1, 0, 1), true);
    }
}
