using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>
/// The menus' music: a slow summer afternoon. Soft keys over held chords, a light bass, brushes, and a small tune that
/// goes from bells to a flute to a guitar and is never quite the same; it goes round without a seam.
/// </summary>
public sealed class MenuMusic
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
        (8, 12, 1), (9.5, 10, .5), (10, 8, 1.5), (12.5, 10, .5), (13, 13, 1), (14.5, 10, 1.2),
        (16, 15, 1), (17.5, 17, .5), (18, 19, 1.5), (20.5, 15, .5), (21, 12, 1), (22.5, 10, 1.3),
        (24, 8, 1), (25.5, 10, .5), (26, 12, 1.5), (28, 10, 2.5),
    ];

    private static readonly (double At, int Note, double Long)[] middleTune =
    [
        (0, 12, 2), (2.5, 15, 1), (4, 14, 2.5), (8, 12, 2), (10.5, 8, 1), (12, 10, 2.5),
        (16, 15, 2), (18.5, 12, 1), (20, 14, 1.5), (22, 10, 1.5), (24, 12, 3), (28, 10, 1), (29.5, 8, .8), (30.5, 10, 1.3),
    ];

    // The flute's own line below the second tune; two bars pass before it comes in.
    private static readonly (double At, int Note, double Long)[] counterTune =
    [
        (8, 8, 1.5), (10, 12, 1.8), (12, 13, 1.5), (14, 10, 1.8), (16, 10, 1), (17, 7, 2.6), (20, 15, 2.5), (23, 12, 1), (24, 12, 1.5), (26, 8, 1.8), (28, 10, 3.2),
    ];

    // The last time round the guitar has it, with quicker steps.
    private static readonly (double At, int Note, double Long)[] lastTune =
    [
        (0, 19, .5), (.5, 17, .5), (1, 15, 1.2), (2.5, 12, .5), (3, 15, 1), (4, 12, .5), (4.5, 15, .5), (5, 20, 1.8), (7, 17, 1),
        (8, 17, 1), (9, 15, .5), (9.5, 12, 1.3), (11, 8, 1), (12, 10, .5), (12.5, 13, .5), (13, 17, 1.8), (15, 15, .5), (15.5, 13, .5),
        (16, 15, 1.8), (18, 10, .5), (18.5, 12, .5), (19, 15, 1), (20, 19, 1.3), (21.5, 15, .5), (22, 12, 2),
        (24, 17, 1), (25.5, 15, .5), (26, 12, 1), (27, 8, 1), (28, 10, 3.5),
    ];

    // The last time round other chords carry the same tune home.
    private static readonly int[][] lastChords =
    [
        [0, 3, 7, 10], [-7, -4, 0, 3], [-4, 0, 3, 8], [-2, 1, 5, 8],
        [-9, -2, 3, 7], [-5, -2, 3, 7], [-7, -4, 0, 5], [-2, 3, 5, 10],
    ];
    private static readonly int[] lastBass = [-24, -19, -16, -14, -21, -17, -19, -14];

    private readonly Stereo heard = new(BAR * 32, RATE);

    /// <summary>Left and right: the tune, an answer to it with room around, the quiet middle, the tune in other hands.</summary>
    public static Synth[] Make()
    {
        var music = new MenuMusic();
        for (int bar = 0; bar < 32; bar++) music.Accompany(bar);
        foreach (var (beat, note, length) in tune)
        {
            music.Bell(beat * BEAT, note, length * BEAT, .086);
            // The second time the tune leaves room, and the flute answers.
            if (beat >= 8 && beat % 8 < 3) music.Bell(BAR * 8 + beat * BEAT, note + 12, length * BEAT, .034);
        }
        foreach (var (beat, note, length) in counterTune) music.Flute(BAR * 8 + beat * BEAT, note, length * BEAT, .06);
        // The middle ends with two bars that belong to nobody.
        foreach (var (beat, note, length) in middleTune)
            if (beat < 24) music.Flute(BAR * 16 + beat * BEAT, note, length * BEAT, .062);
        foreach (var (beat, note, length) in lastTune)
        {
            music.Guitar(BAR * 24 + beat * BEAT, note, length * BEAT + .5, .1, .35);
            if (beat >= 16 && length >= 1) music.Bell(BAR * 24 + beat * BEAT, note + 12, length * BEAT, .026);
        }
        music.Room();
        return music.heard.Level(.42);
    }

    private void Accompany(int bar)
    {
        double at = bar * BAR;
        int part = bar / 8;
        bool quiet = part == 2;
        var chord = (part switch { 2 => middleChords, 3 => lastChords, _ => chords })[bar % 8];
        int low = (part switch { 2 => middleBass, 3 => lastBass, _ => bass })[bar % 8];
        for (int i = 0; i < chord.Length; i++)
        {
            double side = -.75 + i / 2.0;
            // The answer is played with the chord's lowest note on top.
            int key = chord[i] + (part == 1 && i == 0 ? 24 : 12);
            // Held until the next chord stands, so that no bar dies away.
            Pad(at, chord[i] + (i == 0 || (part == 1 && i == 1) ? 12 : 0), BAR, quiet ? .034 : .026, -side);
            Keys(at + i * (quiet ? .05 : .018), key, BAR, quiet ? .05 : .056, side * .7);
            if (part is 0 or 3) Keys(at + BEAT * 2.5 + i * .014, key, BEAT * 1.6, .034, side * .7);
        }
        // Broken chords on the guitar where there is no beat to lean on.
        if (part is 1 or 2)
            for (int step = 0; step < 8; step++)
                if (step != 0 || !quiet) Guitar(at + step * BEAT / 2, chord[(step * 3 + bar) % 4] + (step % 4 == 3 ? 24 : 12), BEAT * 1.5, .032 + (step % 4 == 0 ? .012 : 0), -.55);
        Bass(at, low + 12, BEAT * (quiet ? 3.4 : 1.9));
        if (!quiet) Bass(at + BEAT * 2.5, low + (bar % 2 == 0 ? 19 : 12), BEAT * 1.3);
        for (int beat = 0; beat < 4; beat++)
        {
            double b = at + beat * BEAT;
            // Brushes swing a little behind the beat.
            Hiss(b, .07, .034, 5200, 55, .4);
            Hiss(b + BEAT * .58, .06, .024, 5600, 65, .6);
            if (quiet) continue;
            if (beat % 2 == 0) Add(b, .2, .13, 0, t => Math.Sin(2 * Math.PI * (62 * t - 3 * Math.Exp(-t * 28))) * Pluck(t, .003, 17));
            else Hiss(b, .2, .04, 1900, 20, -.2);
        }
    }

    private static double Frequency(int note) => 220 * Math.Pow(2, note / 12.0);

    /// <summary>Adds a voice at a place between left (-1) and right (1).</summary>
    private void Add(double at, double length, double level, double side, Func<double, double> voice)
    {
        heard.Mix(at, new Synth(length + 1.0 / RATE, RATE).Add(0, length, level, voice, true).Samples, side);
    }

    private void Hiss(double at, double length, double level, double frequency, double speed, double side)
    {
        var noise = new Synth(length, RATE, (uint)(at * 7919) * 2 + 1).Hiss(0, length, 1, _ => frequency, .7, t => Pluck(t, .004, speed)).Samples;
        Add(at, length, level, side, t => noise[Math.Min((int)(t * RATE), noise.Length - 1)]);
    }

    /// <summary>A small wooden room: a few reflections that go round with the loop.</summary>
    private void Room()
    {
        Reflect(heard.Left, heard.Right, [(.0311, .17), (.0473, .13), (.0797, .09), (.1213, .06), (.181, .035)]);
    }

    private static void Reflect(Synth left, Synth right, (double Delay, double Share)[] walls)
    {
        float[] l = [.. left.Samples], r = [.. right.Samples];
        int loop = l.Length;
        foreach (var (delay, share) in walls)
        {
            int near = (int)(delay * RATE), far = (int)(delay * 1.17 * RATE);
            float strength = (float)share;
            // Each wall throws the sound to the other side, and swallows what is bright.
            float dullLeft = 0, dullRight = 0;
            for (int i = 0; i < loop; i++)
            {
                dullLeft += .45f * (r[(i + loop - near) % loop] - dullLeft);
                dullRight += .45f * (l[(i + loop - far) % loop] - dullRight);
                left.Samples[i] += strength * dullLeft;
                right.Samples[i] += strength * dullRight;
            }
        }
    }

    private void Keys(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        // A tine piano: a pure tone, a bright moment at the start, a slow tremble.
        Add(at, length + .6, level, side, t =>
        {
            double tine = Math.Sin(2 * Math.PI * f * t + .9 * Math.Exp(-t * 5) * Tone(t, f)) + .2 * Tone(t, f * 4) * Fall(t, 5) + .07 * Tone(t, f * 7.02) * Fall(t, 16);
            return tine * Pluck(t, .006, .75) * (1 + .12 * Math.Sin(2 * Math.PI * 3.2 * t)) * Math.Clamp((length + .55 - t) / .5, 0, 1);
        });
    }

    /// <summary>Soft strings that are still there when the next chord begins.</summary>
    private void Pad(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Add(at, length + .9, level, side, t =>
        {
            double value = 0;
            foreach (double apart in new[] { .9971, 1.0034 }) value += .55 * Tone(t, f * apart) + .5 * Tone(t, 2 * f * apart) + .32 * Tone(t, 3 * f * apart) + .14 * Tone(t, 5 * f * apart);
            return value * Math.Min(1, t / .7) * Math.Clamp((length + .85 - t) / .85, 0, 1);
        });
    }

    private void Bell(double at, int note, double length, double level)
    {
        double f = Frequency(note);
        Add(at, length + 1, level, .18, t =>
            (Tone(t, f) + .4 * Tone(t, f * 2) * Fall(t, 3) + .2 * Tone(t, f * 4.1) * Fall(t, 9)) * Pluck(t, .008, 2.2) * Math.Clamp((length + .9 - t) / .5, 0, 1));
    }

    private void Flute(double at, int note, double length, double level)
    {
        double f = Frequency(note), turn = 0;
        var breath = new Synth(length + .2, RATE).Hiss(0, length + .2, 1, _ => Math.Min(f * 2, 2400), .3, _ => 1, true).Samples;
        Add(at, length + .15, level, -.25, t =>
        {
            turn += f * (1 + .0055 * Math.Min(1, t / .5) * Math.Sin(2 * Math.PI * 4.9 * t)) / RATE;
            double tone = Math.Sin(2 * Math.PI * turn) + .32 * Math.Sin(4 * Math.PI * turn) + .1 * Math.Sin(6 * Math.PI * turn);
            tone += .12 * breath[Math.Min((int)(t * RATE), breath.Length - 1)];
            return tone * Math.Min(1, t / .07) * Math.Clamp((length + .13 - t) / .16, 0, 1) * (.86 + .14 * Math.Sin(Math.PI * t / length));
        });
    }

    /// <summary>A nylon string: the higher a partial, the sooner it is gone.</summary>
    private void Guitar(double at, int note, double length, double level, double side)
    {
        double f = Frequency(note);
        Add(at, length, level, side, t =>
        {
            double value = 0;
            for (int n = 1; n <= 7; n++) value += Math.Sin(2 * Math.PI * n * f * (1 + .00012 * n * n) * t) * Math.Exp(-t * (1.9 + 1.5 * n)) / n * (n % 4 == 0 ? .3 : 1);
            return value * Math.Min(1, t / .002) * Math.Clamp((length - t) / .12, 0, 1);
        });
    }

    private void Bass(double at, int note, double length)
    {
        double f = Frequency(note);
        Add(at, length + .1, .085, 0, t => (Tone(t, f) + .4 * Tone(t, f * 2) * Fall(t, 4) + .15 * Tone(t, f * 3) * Fall(t, 8)) * Pluck(t, .012, 1.1) * Math.Clamp((length + .08 - t) / .1, 0, 1));
    }
}
