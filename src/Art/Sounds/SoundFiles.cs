using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>The game's sounds, made from tones and noise: short and dry, never harsh.</summary>
public static class SoundFiles
{
    public static void Write(Output output)
    {
        var sounds = new (string Name, Func<Synth> Make)[]
        {
            ("button_click", Click), ("roster_drag", Drag), ("swoosh", Swoosh), ("construct", Construct), ("spin", Spin), ("bubble", Bubble),
            ("money_flick", Money), ("applause", () => Applause(7.5, 3.5)), ("applause_short", () => Applause(3, 1.2)),
            ("crowd_cheer_once", Cheer), ("crowd", Crowd), ("menu_music", MenuMusic.Make),
        };
        Parallel.ForEach(sounds, sound => output.Bytes("sound/" + sound.Name, ".wav", sound.Make().Wav()));
    }

    // A ball on the middle of the bat, small.
    private static Synth Click() => new Synth(.09)
        .Add(0, .08, .8, t => Tone(t, 620 - 2600 * t) * Pluck(t, .0015, 70))
        .Add(0, .03, .35, t => Tone(t, 1730) * Pluck(t, .0008, 190))
        .Hiss(0, .02, .2, _ => 2600, .8, t => Pluck(t, .0005, 260)).Level(.5).EndSoftly(.01);

    private static Synth Drag() => new Synth(.12)
        .Hiss(0, .12, .6, t => 900 + 5200 * t, .5, t => Pluck(t, .012, 38))
        .Add(0, .06, .3, t => Tone(t, 340) * Pluck(t, .003, 60)).Level(.32).EndSoftly();

    private static Synth Swoosh() => new Synth(.42)
        .Hiss(0, .42, 1, t => 420 + 2300 * Math.Sin(Math.PI * Math.Min(1, t / .4)), .55, t => Math.Pow(Math.Sin(Math.PI * Math.Min(1, t / .42)), 1.8)).Level(.36).EndSoftly();

    // Hammer, saw and ratchet, one after the other.
    private static Synth Construct()
    {
        var sound = new Synth(2.5);
        double[] hits = [0, .24, .48, .72];
        for (int i = 0; i < hits.Length; i++)
        {
            double pitch = i < 3 ? 1 : 1.18;
            sound.Add(hits[i], .3, .7, t => Tone(t, 190 * pitch) * Pluck(t, .001, 26)).Add(hits[i], .2, .35, t => Tone(t, 873 * pitch) * Pluck(t, .001, 44))
                .Hiss(hits[i], .05, .5, _ => 1900, .7, t => Pluck(t, .0006, 110));
        }
        for (int stroke = 0; stroke < 4; stroke++)
        {
            double middle = stroke % 2 == 0 ? 1500 : 1150;
            // The teeth are heard as a quick flutter of the stroke.
            sound.Hiss(1 + stroke * .2, .19, .5, t => middle + 1600 * t, .5, t => Math.Sin(Math.PI * t / .19) * (.65 + .35 * Math.Sin(2 * Math.PI * 95 * t)));
        }
        for (int tick = 0; tick < 9; tick++)
            sound.Add(1.9 + tick * .05, .04, .4, t => Tone(t, 1180 + 30 * tick) * Pluck(t, .0006, 120)).Hiss(1.9 + tick * .05, .015, .3, _ => 2800, .7, t => Pluck(t, .0005, 260));
        return sound.Level(.5).EndSoftly();
    }

    // A wheel that clicks past its pegs and comes to rest on a bell.
    private static Synth Spin()
    {
        var sound = new Synth(1.9);
        double at = 0;
        for (int i = 0; i < 22; i++)
        {
            sound.Add(at, .03, .5, t => Tone(t, 1250) * Pluck(t, .0006, 170));
            at += .028 + i * i * .00023;
        }
        foreach (var (delay, note) in new[] { (0.0, 1046.5), (.07, 1318.5), (.14, 1568.0) })
            sound.Add(at + delay, .7, .5, t => (Tone(t, note) + .3 * Tone(t, note * 2.01)) * Pluck(t, .003, 6.5));
        return sound.Level(.45).EndSoftly(.25);
    }

    private static Synth Bubble() => new Synth(.2)
        .Add(0, .19, .9, t => Math.Sin(2 * Math.PI * (380 * t + 1500 * t * t)) * Pluck(t, .006, 19)).Level(.42).EndSoftly();

    private static Synth Money()
    {
        var sound = new Synth(.7);
        for (int i = 0; i < 9; i++)
            sound.Hiss(i * .045, .05, .5, _ => 3200 + i * 160, .6, t => Pluck(t, .002, 70));
        foreach (var (at, note) in new[] { (.42, 1975.5), (.49, 2637.0) })
            sound.Add(at, .22, .32, t => (Tone(t, note) + .4 * Tone(t, note * 1.5)) * Pluck(t, .001, 17));
        return sound.Level(.4).EndSoftly(.12);
    }

    /// <summary>Many hands, each clap a short burst with a colour of its own.</summary>
    private static Synth Applause(double seconds, double fade)
    {
        var sound = new Synth(seconds);
        var chance = new Random(3);
        for (int person = 0; person < 60; person++)
        {
            double gap = .17 + chance.NextDouble() * .13, colour = 900 + chance.NextDouble() * 1500, level = .12 + .3 * chance.NextDouble();
            for (double at = chance.NextDouble() * .45; at < seconds - .05; at += gap * (.93 + .14 * chance.NextDouble()))
            {
                double swell = Math.Min(1, at / .35 + .3) * Math.Min(1, (seconds - at) / fade);
                sound.Hiss(at, .035, level * swell, _ => colour, .45, t => Pluck(t, .0008, 120));
            }
        }
        return sound.Level(.5).EndSoftly(.2);
    }

    private static void Voices(Synth sound, int people, double level, Func<double, double> swell, bool loops, int seed)
    {
        // A crowd is many open vowels that never quite agree.
        var chance = new Random(seed);
        for (int i = 0; i < people; i++)
        {
            double centre = new[] { 480.0, 620, 760, 950, 1180 }[i % 5] * (.9 + .2 * chance.NextDouble()), slow = .15 + chance.NextDouble() * .5, phase = chance.NextDouble() * 6.3;
            // Whole turns in a loop, so that its seam can't be heard.
            if (loops) slow = Math.Round(slow * sound.Length) / sound.Length;
            sound.Hiss(0, sound.Length, level, t => centre * (1 + .07 * Math.Sin(2 * Math.PI * slow * t + phase)), .16, t => swell(t) * (.7 + .3 * Math.Sin(2 * Math.PI * slow * t + phase * 2)), loops);
        }
    }

    private static Synth Cheer()
    {
        var sound = new Synth(3.6);
        Voices(sound, 10, .5, t => Math.Min(1, t / .22) * Math.Exp(-Math.Max(0, t - .9) * 1.15), false, 5);
        var chance = new Random(9);
        for (int i = 0; i < 4; i++)
        {
            double at = .15 + chance.NextDouble(), note = 1500 + 500 * chance.NextDouble();
            sound.Add(at, .4, .03, t => Tone(t, note + 240 * Math.Sin(t * 9)) * Pluck(t, .04, 7));
        }
        return sound.Level(.5).EndSoftly(.4);
    }

    /// <summary>The murmur of a full ground between two balls; it goes round without a seam.</summary>
    private static Synth Crowd()
    {
        var sound = new Synth(41, 32000);
        Voices(sound, 12, .3, _ => 1, true, 21);
        // Noise has no period of its own: blend the last second into the first.
        int over = 32000;
        var end = sound.Samples.AsSpan(^over..).ToArray();
        var looped = new Synth(40, 32000);
        Array.Copy(sound.Samples, looped.Samples, looped.Samples.Length);
        for (int i = 0; i < over; i++)
        {
            double t = i / (double)over;
            looped.Samples[i] = (float)(looped.Samples[i] * Math.Sqrt(t) + end[i] * Math.Sqrt(1 - t));
        }
        return looped.Level(.3);
    }
}
