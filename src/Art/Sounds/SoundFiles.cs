using static Kestova.Art.Synth;

namespace Kestova.Art;

/// <summary>The game's sounds, made from tones and noise: short, never harsh. What is heard often has several files.</summary>
public static class SoundFiles
{
    /// <summary>Samples a second of music and crowds: nothing in them is so high that it asked for more.</summary>
    public const int RATE = 32000;

    public static void Write(Output output)
    {
        var sounds = new (string Name, Func<Synth[]> Make)[]
        {
            ("menu_music", MenuMusic.Make), ("crowd", Crowd),
            ("crowd_cheer_once", () => Cheer(9, 1)), ("crowd_cheer_once_2", () => Cheer(10, .8)), ("crowd_cheer_once_3", () => Cheer(11, 1.15)),
            ("crowd_cheer_once_4", () => Cheer(12, .9)), ("crowd_cheer_once_5", () => Cheer(13, 1.05)),
            ("applause", () => Applause(7.5, 3.5, 3)),
            ("applause_short", () => Applause(3, 1.4, 4)), ("applause_short_2", () => Applause(3, 1.7, 5)), ("applause_short_3", () => Applause(2.8, 1.2, 6)),
            ("button_click", () => [Click(1)]), ("button_click_low", () => [Click(.965)]), ("button_click_high", () => [Click(1.03)]),
            ("bubble", () => [Bubble(1)]), ("bubble_low", () => [Bubble(.97)]), ("bubble_high", () => [Bubble(1.03)]),
            ("far_bird_1", () => [FarBird(1)]), ("far_bird_2", () => [FarBird(2)]), ("far_bird_3", () => [FarBird(3)]),
            ("roster_drag", () => [Drag()]), ("swoosh", () => [Swoosh()]), ("construct", () => [Construct()]), ("spin", () => [Spin()]), ("money_flick", () => [Money()]),
        };
        Parallel.ForEach(sounds, sound => output.Bytes("sound/" + sound.Name, ".wav", Synth.Wav(sound.Make())));
    }

    // A ball on the middle of the bat, small: the blow itself, then the wood.
    private static Synth Click(double pitch) => new Synth(.08)
        .Hiss(0, .006, 1.2, _ => 3100 * pitch, .9, t => Pluck(t, .0002, 620))
        .Add(0, .07, .8, t => Tone(t, 742 * pitch) * Pluck(t, .0006, 115))
        .Add(0, .05, .42, t => Tone(t, 1384 * pitch) * Pluck(t, .0004, 160))
        .Add(0, .03, .25, t => Tone(t, 2510 * pitch) * Pluck(t, .0003, 210)).Level(.89).EndSoftly(.01);

    private static Synth Drag() => new Synth(.12)
        .Hiss(0, .12, .6, t => 1100 + 5200 * t, .45, t => Pluck(t, .014, 26) * (.8 + .2 * Tone(t, 118)))
        .Add(0, .05, .1, t => Tone(t, 240) * Pluck(t, .003, 70)).Level(.57).EndSoftly(.03);

    // Air that passes: it swells, brightens and is gone.
    private static Synth Swoosh() => new Synth(.36)
        .Hiss(0, .36, 1, t => 380 + 1100 * Math.Sin(Math.PI * Math.Min(1, t / .34)), .22, t => Math.Pow(Math.Sin(Math.PI * t / .36), 1.8)).Level(.53).EndSoftly();

    // Hammer, saw and ratchet, one after the other.
    private static Synth Construct()
    {
        var sound = new Synth(2.5);
        var chance = new Random(17);
        foreach (var (at, pitch) in new (double, double)[] { (0, 158), (.27, 181), (.52, 146), (.8, 214) })
        {
            // Each blow meets the wood elsewhere.
            double force = .6 + .2 * chance.NextDouble();
            sound.Hiss(at, .02, 1.6 * force, _ => 2600, .8, t => Pluck(t, .0002, 230));
            foreach (var (ratio, level, speed) in new[] { (1.0, .5, 42.0), (2.31, .42, 56), (3.87, .36, 72), (6.13, .26, 95), (9.4, .17, 130) })
                sound.Add(at, .25, level * force, t => Tone(t, pitch * ratio * (.98 + .04 * force)) * Pluck(t, .0005, speed));
        }
        // Two strokes: away from the body, and back.
        foreach (var (at, length, from, to) in new[] { (1.12, .3, 900.0, 2300.0), (1.46, .34, 1100.0, 2900.0) })
        {
            double teeth = 0;
            sound.Hiss(at, length, .75, t => from + (to - from) * t / length, .42, t =>
            {
                teeth += (62 + 75 * t / length) / sound.Rate;
                return Math.Pow(Math.Sin(Math.PI * t / length), .7) * Math.Pow(.5 + .5 * Math.Sin(2 * Math.PI * teeth), 1.6);
            });
        }
        double gap = .075;
        for (double at = 1.9; at < 2.4; at += gap, gap *= .93)
        {
            double pitch = 1 + .05 * chance.NextDouble();
            sound.Hiss(at, .01, .85, _ => 3000, .9, t => Pluck(t, .0002, 420))
                .Add(at, .03, .36, t => Tone(t, 1130 * pitch) * Pluck(t, .0004, 150))
                .Add(at, .03, .22, t => Tone(t, 2690 * pitch) * Pluck(t, .0004, 190));
        }
        return sound.Level(.97).EndSoftly();
    }

    // A name is written with a pen, then a bright run upwards: somebody has signed.
    private static Synth Spin()
    {
        var sound = new Synth(1.5);
        foreach (var (at, length, from, to) in new[] { (0.0, .13, 2300.0, 3300.0), (.14, .09, 3200.0, 2500.0), (.24, .2, 2400.0, 3900.0), (.46, .12, 3600.0, 2600.0) })
            sound.Hiss(at, length, .24, t => from + (to - from) * t / length, .6, t => Math.Sin(Math.PI * t / length) * (.75 + .25 * Math.Sin(2 * Math.PI * 74 * t)));
        // In the key of the menus' music, over which it is heard.
        double[] run = [587.33, 739.99, 880, 987.77, 1174.66, 1479.98];
        for (int i = 0; i < run.Length; i++)
        {
            double note = run[i];
            bool last = i == run.Length - 1;
            sound.Add(.6 + i * .062, last ? .58 : .34, last ? .42 : .3, t =>
                (Tone(t, note) + .3 * Tone(t, note * 2) * Fall(t, 9) + .12 * Tone(t, note * 3.9) * Fall(t, 30)) * Pluck(t, .003, last ? 5.5 : 10));
        }
        return sound.Level(.8).EndSoftly(.2);
    }

    private static Synth Bubble(double pitch)
    {
        double turn = 0;
        var sound = new Synth(.22);
        return sound.Hiss(0, .008, .35, _ => 1500, .8, t => Pluck(t, .0004, 420))
            .Add(0, .2, .9, t =>
            {
                turn += pitch * (340 + 620 * (1 - Math.Exp(-t * 22))) / sound.Rate;
                return (Math.Sin(2 * Math.PI * turn) + .16 * Math.Sin(4 * Math.PI * turn)) * Pluck(t, .004, 21);
            }).Level(.75).EndSoftly();
    }

    // Notes are riffled with the thumb, faster and faster, and the heap is tapped on the table.
    private static Synth Money()
    {
        var sound = new Synth(.7);
        var chance = new Random(4);
        double gap = .052;
        for (double at = 0; at < .52; at += gap, gap *= .945)
        {
            double colour = 2100 + 1500 * at + 700 * chance.NextDouble(), strength = .4 + .3 * chance.NextDouble();
            sound.Hiss(at, .045, strength, t => colour + 9000 * t, .7, t => Pluck(t, .0012, 95));
        }
        sound.Hiss(.57, .08, .9, _ => 1250, .6, t => Pluck(t, .0008, 70)).Add(.57, .1, .35, t => Tone(t, 205) * Pluck(t, .001, 48));
        return sound.Level(.71).EndSoftly(.04);
    }

    private static Synth[] Applause(double seconds, double fade, int seed) => Stand(seconds, seed, .8, (block, chance) =>
        Voices.Clap(block, chance, 17, 0, seconds - .25, 1, fade));

    // Everybody shouts within a moment of each other; hands take over while the voices fall.
    private static Synth[] Cheer(int seed, double joy) => Stand(4.4, seed, .89, (block, chance) =>
    {
        Voices.Murmur(block, 12, .05, t => Math.Min(1, t / .25) * Math.Exp(-Math.Max(0, t - .8 * joy) * 1.3), false, chance.Next());
        for (int i = 0; i < 14; i++)
        {
            double late = i % 4 == 0 ? .9 * chance.NextDouble() : 0, pitch = i % 3 == 0 ? 380 + 260 * chance.NextDouble() : 190 + 220 * chance.NextDouble();
            Voices.Call(block, chance, .02 + .3 * Math.Pow(chance.NextDouble(), 1.4) + late, joy * (.7 + 1.5 * chance.NextDouble()), pitch, .09 + .09 * chance.NextDouble(), 1, .15);
        }
        if (chance.Next(3) == 0)
        {
            double at = .35 + 1.1 * chance.NextDouble(), note = 1700 + 500 * chance.NextDouble(), turn = 0;
            block.Add(at, .5, .045, t =>
            {
                turn += (note + 500 * Math.Sin(Math.PI * Math.Min(1, t / .4))) / block.Rate;
                return Math.Sin(2 * Math.PI * turn) * Math.Sin(Math.PI * t / .5);
            });
        }
        Voices.Clap(block, chance, 18, .2 + .7 * chance.NextDouble(), 4.1, 4.5, 1.8);
    });

    /// <summary>Five blocks of a stand, from left to right, each with its own people; the ground throws back what they do.</summary>
    private static Synth[] Stand(double seconds, int seed, double peak, Action<Synth, Random> people)
    {
        var heard = new Stereo(seconds, RATE);
        for (int i = 0; i < 5; i++)
        {
            var block = new Synth(seconds, RATE, (uint)(seed * 7919 + i * 104729) | 1);
            people(block, new(seed * 10 + i));
            heard.Mix(0, block.Samples, -.84 + .42 * i);
        }
        Room.Across(heard);
        Room.Around(heard, .07, 1.1, 2.3, loops: false);
        return [.. heard.Level(peak).Select(side => side.EndSoftly(.3))];
    }

    /// <summary>A full ground between two balls: talk, a call, a clap, to all sides; it goes round without a seam.</summary>
    private static Synth[] Crowd()
    {
        const int LONG = 40;
        var crowd = new Stereo(LONG, RATE);
        Parallel.ForEach([(crowd.Left, 21), (crowd.Right, 22)], one =>
        {
            var (side, seed) = one;
            var sea = new Synth(LONG + 1, RATE, (uint)seed * 7919);
            Voices.Murmur(sea, 12, .1, _ => 1, true, seed);
            Array.Copy(sea.Samples, side.Samples, side.Samples.Length);
            // Noise has no period of its own: blend the last second into the first.
            for (int i = 0; i < RATE; i++)
            {
                double t = i / (double)RATE;
                side.Samples[i] = (float)(side.Samples[i] * Math.Sqrt(t) + sea.Samples[LONG * RATE + i] * Math.Sqrt(1 - t));
            }
        });
        // Talk comes in waves, and somebody near is heard now and then.
        var chance = new Random(33);
        for (int i = 0; i < 230; i++)
        {
            int syllables = 3 + chance.Next(7);
            double length = syllables / (3.2 + 2.6 * chance.NextDouble());
            var said = new Synth(length + .1, RATE, (uint)i * 104729 + 1);
            Voices.Call(said, chance, 0, length, 95 + 150 * chance.NextDouble(), i % 6 == 0 ? .085 : .055, syllables);
            double turn = 2 * Math.PI * chance.NextDouble(), wave = .8 * Math.Sin(3 * turn + 2) + .25 * Math.Sin(7 * turn + 1);
            crowd.Mix((LONG * turn / (2 * Math.PI) + wave + LONG) % LONG, said.Samples, 1.7 * chance.NextDouble() - .85);
        }
        for (int i = 0; i < 9; i++)
        {
            double at = 38 * chance.NextDouble(), colour = 900 + 900 * chance.NextDouble(), place = 1.6 * chance.NextDouble() - .8;
            for (int clap = chance.Next(1, 5); clap > 0; clap--, at += .24 + .05 * chance.NextDouble())
                crowd.Mix(at, new Synth(.05, RATE, SeedAt(at)).Hiss(0, .04, .3, _ => colour, .5, t => Pluck(t, .0008, 110)).Samples, place);
        }
        Room.Across(crowd);
        Room.Around(crowd, .07, 1.2, 2.3, loops: true);
        return crowd.Level(.53);
    }

    // A phrase from the trees behind the village green; what comes back from the houses is softer still.
    private static Synth FarBird(int song)
    {
        var sound = new Synth(1.9);
        (double At, double Long, double From, double To)[] notes = song switch
        {
            1 => [(0, .13, 2350, 2500), (.17, .11, 2900, 2780), (.31, .2, 2480, 2150), (.62, .1, 2700, 3050), (.75, .24, 2250, 2320)],
            2 => [(0, .09, 3150, 3450), (.16, .09, 2700, 2650), (.32, .09, 3150, 3450), (.48, .09, 2700, 2650), (.64, .09, 3150, 3450), (.8, .12, 2700, 2600)],
            _ => [(0, .3, 2050, 2180), (.36, .16, 2600, 2440), (.56, .1, 2900, 3300), (.7, .07, 3500, 3150), (.79, .07, 3500, 3100), (1.2, .26, 2100, 1980)],
        };
        foreach (var (delay, share) in new[] { (0, 1), (.21, .24), (.37, .1) })
            foreach (var (at, length, from, to) in notes)
            {
                double turn = 0;
                sound.Add(at + delay, length, share, t =>
                {
                    turn += (from + (to - from) * t / length + 45 * Math.Sin(2 * Math.PI * 27 * t)) / sound.Rate;
                    return Math.Sin(2 * Math.PI * turn) * Math.Pow(Math.Sin(Math.PI * t / length), 1.3);
                });
            }
        return sound.Level(.21).EndSoftly(.2);
    }
}
