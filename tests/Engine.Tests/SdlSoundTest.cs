/*
 * Checks SdlSound against real SDL audio drivers, chosen by a hint before the sound is opened.
 * Where the driver must change, the audio subsystem is shut first, since SDL reads the hint when
 * it starts that subsystem. Start gives back an object by which IsPlaying and Stop know the sound,
 * and the tests call Refill again and again as a game would once a frame. Hints, the environment
 * and the clock belong to the process, so their order and their restoring matter.
 */
using System.Net.Sockets;
using System.Runtime.InteropServices;
using SDL;
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class SdlSoundTest
{
    /// <summary>
    /// At two bytes a sample, clip lasts 3200 / 2 / 8000 = .2 s and tone .5 s. The clip is silent;
    /// no sample of the tone is zero, which lets Heard() count it.
    /// </summary>
    private static readonly SoundClip clip = Clip(new byte[3200]), tone = Clip([.. Enumerable.Repeat((byte)0x20, 8000)]);

    /// <summary>8000 samples a second.</summary>
    private static SoundClip Clip(byte[] samples) => SoundClip.Read((byte[])[.. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 0x40, 0x1F, 0, 0, 0x80, 0x3E, 0, 0, 2, 0, 16, 0, .. "data"u8, .. BitConverter.GetBytes(samples.Length), .. samples])!;

    [Fact]
    public void Without_a_device_time_goes_on_until_one_appears()
    {
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "none"u8);
        using var sound = SdlSound.Open();
        object round = sound.Start(clip, 1, loop: true);
        sound.Refill();
        Assert.True(sound.IsPlaying(round));
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        // It is held while the window is hidden, also on a device that appears meanwhile.
        sound.Hold(true);
        sound.LookForDevice();
        object once = sound.Start(clip, 1, loop: false);
        // Fifty rounds of 10 ms are at least .5 s, more than the .2 s of the clip, so only the
        // hold can explain that it still plays.
        for (int frame = 0; frame < 50; frame++) { Thread.Sleep(10); sound.Refill(); }
        Assert.True(sound.IsPlaying(once));
        sound.Hold(false);
        // Gives up after 500 rounds, about 5 s, so that a sound that never ends fails the test and
        // does not block it.
        for (int frame = 0; frame < 500 && sound.IsPlaying(once); frame++) { Thread.Sleep(10); sound.Refill(); }
        Assert.Equal((false, true), (sound.IsPlaying(once), sound.IsPlaying(round)));
    }

    [Fact]
    public void A_sound_server_that_hangs_keeps_nobody_waiting()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libpulse.so.0", out _), "needs the library of a sound server");
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        // The process id keeps test runs at the same time from binding the same path.
        string door = Path.Combine(Path.GetTempPath(), $"hangs-{Environment.ProcessId}");
        using var server = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        server.Bind(new UnixDomainSocketEndPoint(door));
        // Connections are let in but never accepted, so a client gets through and then waits for
        // an answer that does not come.
        server.Listen();
        // Written into the native environment, where the sound library looks; on Unix,
        // Environment.SetEnvironmentVariable would not reach it.
        SDL3.SDL_setenv_unsafe("PULSE_SERVER", $"unix:{door}", 1);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pulseaudio"u8);
        using var sound = SdlSound.Open();
        object round = sound.Start(clip, 1, loop: true);
        sound.Refill();
        Assert.Equal((true, true), (sound.Hangs, sound.IsPlaying(round)));
        // Closing the socket breaks the waiting connection off, which must end the hang within the
        // 10 s below.
        server.Dispose();
        File.Delete(door);
        SDL3.SDL_unsetenv_unsafe("PULSE_SERVER");
        Assert.True(SpinWait.SpinUntil(() => !sound.Hangs, 10_000));
    }

    /// <summary>
    /// Runs ahead of the real clock by By seconds, so that a test can let seconds pass without
    /// waiting. Only Seconds is moved; the dates and TickCount stay real.
    /// </summary>
    private sealed class Ahead(ITimeSource real) : ITimeSource
    {
        public double By;
        public double Seconds => real.Seconds + By;
        public DateTime UtcNow => real.UtcNow;
        public DateTime LocalNow => real.LocalNow;
        public long TickCount => real.TickCount;
    }

    /// <summary>What the device plays goes into a file here, which is begun anew with each opening and grows until the device is closed.</summary>
    [Fact]
    public void The_device_is_closed_in_silence_and_nothing_is_lost_of_what_comes_then()
    {
        string file = Path.GetTempFileName();
        // Wraps the source in use at this moment, so it has to be made before the next line puts
        // it in that place.
        var clock = new Ahead(StageClock.Source);
        (var real, StageClock.Source) = (StageClock.Source, clock);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        try
        {
            using var sound = SdlSound.Open();
            FallSilent();
            object first = sound.Start(tone, 1, loop: false);
            // The tone lasts .5 s; .49 leaves room for a little lost at its edges.
            Until(() => !sound.IsPlaying(first) && Heard() > .49);

            // Minimised in the middle of a sound, and once more before the device is open again.
            object second = sound.Start(tone, 1, loop: false);
            // The file still holds the .5 s of the first tone, so .6 means that about .1 s of the
            // second has been played.
            Until(() => Heard() > .6);
            sound.Hold(true);
            FallSilent();
            // Kept because the next opening empties the file. Both tones together make 1 s, so
            // this and what is heard afterwards must come to more than .98.
            double before = Heard();
            foreach (bool isHeld in (bool[])[false, true, false]) sound.Hold(isHeld);
            Until(() => !sound.IsPlaying(second) && before + Heard() > .98);

            // However often the device is opened, the library is begun once: it has room for 255.
            SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            // SDL counts how often a subsystem was begun. A single quit brings the count to zero
            // only if it was begun once.
            Assert.Equal(default, SDL3.SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO));

            void Until(Func<bool> isSo) => Assert.True(SpinWait.SpinUntil(() => { Thread.Sleep(10); sound.Refill(); return isSo(); }, 10_000), $"{Heard()} s were heard.");

            // Rests once while the device still writes, moves the clock on by 4 s and rests again;
            // only then may the file stop growing. The first check shows that the device was open,
            // without which the second would prove nothing.
            void FallSilent()
            {
                sound.Rest();
                Assert.True(Grows());
                clock.By += 4;
                sound.Rest();
                Assert.True(SpinWait.SpinUntil(() => !Grows(), 10_000));
            }
        }
        finally
        {
            // The sound was declared within the try block, so it is already disposed here and the
            // device no longer writes into the file.
            StageClock.Source = real;
            SDL3.SDL_ResetHint(SDL3.SDL_HINT_AUDIO_DISK_OUTPUT_FILE);
            File.Delete(file);
        }

        bool Grows()
        {
            long before = new FileInfo(file).Length;
            // Long enough that an open device is sure to have written something more, even if it
            // writes in blocks.
            Thread.Sleep(300);
            return new FileInfo(file).Length > before;
        }

        double Heard()
        {
            // Shared for writing too, because the device may still have the file open.
            using var played = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var bytes = new MemoryStream();
            played.CopyTo(bytes);
            // A frame is four bytes, 44100 of them a second, and a frame half written at the end
            // is left out. Silence is zero and not counted, so the tone of .5 s gives about 22050
            // frames.
            return MemoryMarshal.Cast<byte, int>(bytes.ToArray().AsSpan(0, (int)bytes.Length & ~3)).ToArray().Count(frame => frame != 0) / 44100.0;
        }
    }

    [Fact]
    public void A_sound_rings_for_its_time_and_a_loop_until_it_is_stopped()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        using var sound = SdlSound.Open();
        // Held, or it could be over before a busy machine looks.
        sound.Hold(true);
        object once = sound.Start(clip, 1, loop: false), round = sound.Start(clip, 1, loop: true);
        sound.Refill();
        Assert.True(sound.IsPlaying(once));
        sound.Hold(false);
        for (int frame = 0; frame < 500 && sound.IsPlaying(once); frame++) { Thread.Sleep(10); sound.Refill(); }
        Assert.False(sound.IsPlaying(once));
        Assert.True(sound.IsPlaying(round));
        sound.Stop(round);
        Assert.False(sound.IsPlaying(round));
    }
}
