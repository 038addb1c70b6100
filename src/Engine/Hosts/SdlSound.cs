using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>Each sound is a stream of its own; the library mixes them.</summary>
internal sealed unsafe class SdlSound : ISoundOutput, IDisposable
{
    private sealed class Ring
    {
        public required SoundClip Clip;
        public SDL_AudioStream* Stream;
        public bool Loop;
        public float Volume;
    }

    /// <summary>Frames in which a stopped sound fades: one that is cut off ends with a tick.</summary>
    private const int FRAMES_TO_FADE = 12;

    private readonly List<Ring> ringing = [];
    private readonly List<(Ring Ring, int Frames)> fading = [];
    private readonly SDL_AudioDeviceID device;

    private SdlSound(SDL_AudioDeviceID device) => this.device = device;

    /// <summary>None without a sound device.</summary>
    public static SdlSound? Open()
    {
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) return null;
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        return device == 0 ? null : new(device);
    }

    public object Start(SoundClip clip, float volume, bool loop)
    {
        var ring = new Ring { Clip = clip, Loop = loop, Volume = volume };
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_S16LE, channels = clip.Channels, freq = clip.Rate };
        ring.Stream = SDL_CreateAudioStream(&spec, null);
        if (ring.Stream == null) return ring;
        SDL_SetAudioStreamGain(ring.Stream, volume);
        Feed(ring);
        if (loop) Feed(ring); else SDL_FlushAudioStream(ring.Stream);
        SDL_BindAudioStream(device, ring.Stream);
        ringing.Add(ring);
        return ring;
    }

    public void Stop(object playing) { if (ringing.Remove((Ring)playing)) fading.Add(((Ring)playing, FRAMES_TO_FADE)); }

    public void SetVolume(object playing, float volume)
    {
        var ring = (Ring)playing;
        ring.Volume = volume;
        if (ring.Stream != null) SDL_SetAudioStreamGain(ring.Stream, volume);
    }

    public bool IsPlaying(object playing) => ringing.Contains((Ring)playing);

    public void Hold(bool still) { if (still) SDL_PauseAudioDevice(device); else SDL_ResumeAudioDevice(device); }

    /// <summary>Lets go of what is over and keeps loops a round ahead. Called every frame.</summary>
    public void Refill()
    {
        for (int i = ringing.Count - 1; i >= 0; i--)
        {
            var ring = ringing[i];
            if (ring.Loop) { if (SDL_GetAudioStreamQueued(ring.Stream) < ring.Clip.Samples.Length) Feed(ring); }
            else if (SDL_GetAudioStreamAvailable(ring.Stream) <= 0) { ringing.RemoveAt(i); End(ring); }
        }
        for (int i = fading.Count - 1; i >= 0; i--)
        {
            var (ring, frames) = fading[i];
            if (frames == 0) { fading.RemoveAt(i); End(ring); continue; }
            fading[i] = (ring, frames - 1);
            SDL_SetAudioStreamGain(ring.Stream, ring.Volume * (frames - 1) / FRAMES_TO_FADE);
        }
    }

    public void Dispose()
    {
        foreach (var ring in ringing.Concat(fading.Select(last => last.Ring))) End(ring);
        ringing.Clear();
        fading.Clear();
        SDL_CloseAudioDevice(device);
    }

    private static void Feed(Ring ring) { fixed (byte* samples = ring.Clip.Samples.Span) SDL_PutAudioStreamData(ring.Stream, (nint)samples, ring.Clip.Samples.Length); }

    private static void End(Ring ring) { SDL_DestroyAudioStream(ring.Stream); ring.Stream = null; }
}
