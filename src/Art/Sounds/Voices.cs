using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>People heard from afar: what they say can't be made out, but that they speak can.</summary>
public static class Voices
{
    // The two bands that make an open mouth sound like a, e, i, o, u.
    private static readonly (double Low, double High)[] vowels = [(760, 1220), (520, 1780), (330, 2150), (470, 880), (360, 760)];

    // Nobody cheers with a closed mouth.
    private static readonly (double Low, double High)[] wide = [(840, 1260), (620, 1720), (700, 1150), (500, 900)];

    /// <summary>A few syllables of one person, or one long shout when there is only one. Between the syllables tongue and teeth are heard.</summary>
    /// <param name="rise">By how much the pitch rises, such as .15; a shout falls again when the breath ends.</param>
    public static void Call(Synth sound, Random chance, double at, double length, double pitch, double level, int syllables, double rise = 0)
    {
        bool shouts = syllables == 1;
        var mouths = shouts ? wide : vowels;
        var said = Enumerable.Range(0, syllables + 1).Select(_ => mouths[chance.Next(mouths.Length)]).ToArray();
        var melody = Enumerable.Range(0, syllables + 1).Select(_ => 1 + (shouts ? .2 : .4) * (chance.NextDouble() - .5)).ToArray();
        double turn = 0, rough = .8 + .6 * chance.NextDouble(), shake = shouts ? .016 : .004, pace = 5 + 6 * chance.NextDouble(), bright = shouts ? 1 : .5;
        // A mouth moves slowly: how strong each overtone is holds for a few samples.
        var strengths = new double[72];
        int overtones = 0, sample = 0;
        sound.Add(at, length, level, t =>
        {
            double place = t / length * syllables;
            int now = Math.Min((int)place, syllables - 1);
            double within = place - now, slide = within * within * (3 - 2 * within);
            double low = said[now].Low + (said[now + 1].Low - said[now].Low) * slide, high = said[now].High + (said[now + 1].High - said[now].High) * slide;
            double f = pitch * (melody[now] + (melody[now + 1] - melody[now]) * slide);
            f *= 1 + rise * Math.Min(1, 2 * t / length) - (shouts ? .22 * Math.Pow(t / length, 3) : 0) + shake * Tone(t, pace) + shake * Tone(t, pace * 3.7);
            turn += f / sound.Rate;
            if (sample++ % 64 == 0)
                for (overtones = 1; overtones * f < 5600 && overtones <= strengths.Length; overtones++)
                {
                    double tone = overtones * f, a = (tone - low) / (150 * rough), b = (tone - high) / (240 * rough), c = (tone - 2850) / (tone < 2850 ? 560 : 1150);
                    strengths[overtones - 1] = Math.Exp(-a * a) + bright * (.5 * Math.Exp(-b * b) + .16 * Math.Exp(-c * c)) + .25 * Math.Exp(-tone * tone / 90000);
                }
            return Overtones(turn, strengths.AsSpan(0, overtones - 1)) * (shouts ? Shout(t / length, t) : Math.Pow(Math.Sin(Math.PI * within), .6) * Math.Min(1, (length - t) / .06));
        });
        // Who shouts is heard to breathe.
        if (shouts) sound.Hiss(at, length, level * .4, t => 1500 + 1900 * Math.Min(1, t / .3), .8, t => Shout(t / length, t));
        for (int i = shouts ? 1 : 0; i < syllables; i++)
        {
            double hiss = 2600 + 2600 * chance.NextDouble(), soft = 1.1 * chance.NextDouble();
            sound.Hiss(at + length * i / syllables, .07, level * soft, _ => hiss, .6, t => Math.Sin(Math.PI * t / .07));
        }
    }

    private static double Shout(double share, double t) => Math.Min(1, t / .06) * Math.Pow(Math.Max(0, 1 - share), .7);

    /// <summary>The sea of all who are too many to be told apart.</summary>
    public static void Murmur(Synth sound, int people, double level, Func<double, double> swell, bool loops, int seed)
    {
        var chance = new Random(seed);
        for (int i = 0; i < people; i++)
        {
            double centre = new[] { 420.0, 560, 720, 930, 1300, 1900 }[i % 6] * (.9 + .2 * chance.NextDouble()), slow = .15 + chance.NextDouble() * .9, phase = chance.NextDouble() * 6.3;
            // Whole turns in a loop, so that its seam can't be heard.
            if (loops) slow = Math.Round(slow * sound.Length) / sound.Length;
            sound.Hiss(0, sound.Length, level * (i % 6 > 3 ? .5 : 1), t => centre * (1 + .12 * Math.Sin(2 * Math.PI * slow * t + phase)), .2,
                t => swell(t) * (.6 + .4 * Math.Sin(2 * Math.PI * slow * t + phase * 2)), loops);
        }
    }

    /// <summary>Clapping hands: each pair has its colour, keeps its own time, and tires.</summary>
    public static void Clap(Synth sound, Random chance, int people, double from, double to, double level, double fade)
    {
        for (int person = 0; person < people; person++)
        {
            // A third clap with hollow hands.
            bool hollow = person % 3 == 0;
            double gap = .16 + chance.NextDouble() * .15, colour = hollow ? 380 + chance.NextDouble() * 420 : 950 + chance.NextDouble() * 1700, own = .1 + .32 * chance.NextDouble();
            double stops = to - fade * chance.NextDouble() * 1.3;
            for (double at = from + Math.Pow(chance.NextDouble(), 2) * .7; at < stops - .05; at += gap * (.9 + .2 * chance.NextDouble()))
            {
                gap *= 1.006;
                double tired = .35 + .65 * Math.Min(1, (stops - at) / fade), strength = own * tired * (.7 + .5 * chance.NextDouble()) * Math.Min(1, (at - from) / .3 + .35);
                sound.Hiss(at, .045, level * strength * (hollow ? .8 : 1), _ => colour, hollow ? .3 : .5, t => Pluck(t, .0007, hollow ? 85 : 130));
            }
        }
    }
}
