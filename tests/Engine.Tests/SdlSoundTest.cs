using System.Net.Sockets;
using System.Runtime.InteropServices;
using SDL;
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class SdlSoundTest
{
    private static readonly SoundClip clip = SoundClip.Read((byte[])[.. "RIFF"u8, 0, 0, 0, 0, .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 1, 0, 0x40, 0x1F, 0, 0, 0x80, 0x3E, 0, 0, 2, 0, 16, 0, .. "data"u8, 0x80, 0x0C, 0, 0, .. new byte[3200]])!;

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
        for (int frame = 0; frame < 50; frame++) { Thread.Sleep(10); sound.Refill(); }
        Assert.True(sound.IsPlaying(once));
        sound.Hold(false);
        for (int frame = 0; frame < 500 && sound.IsPlaying(once); frame++) { Thread.Sleep(10); sound.Refill(); }
        Assert.Equal((false, true), (sound.IsPlaying(once), sound.IsPlaying(round)));
    }

    [Fact]
    public void A_sound_server_that_hangs_keeps_nobody_waiting()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libpulse.so.0", out _), "needs the library of a sound server");
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        string door = Path.Combine(Path.GetTempPath(), $"hangs-{Environment.ProcessId}");
        using var server = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        server.Bind(new UnixDomainSocketEndPoint(door));
        server.Listen();
        SDL3.SDL_setenv_unsafe("PULSE_SERVER", $"unix:{door}", 1);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "pulseaudio"u8);
        using var sound = SdlSound.Open();
        object round = sound.Start(clip, 1, loop: true);
        sound.Refill();
        Assert.Equal((true, true), (sound.Hangs, sound.IsPlaying(round)));
        server.Dispose();
        File.Delete(door);
        SDL3.SDL_unsetenv_unsafe("PULSE_SERVER");
        Assert.True(SpinWait.SpinUntil(() => !sound.Hangs, 10_000));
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
