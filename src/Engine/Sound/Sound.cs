namespace Kestova.Engine;

/// <summary>Where sounds are heard. Without a device the stand-in keeps time in silence.</summary>
public interface ISoundOutput
{
    /// <summary>Answers a handle for the other calls.</summary>
    object Start(SoundClip clip, float volume, bool loop);
    void Stop(object playing);
    void SetVolume(object playing, float volume);
    bool IsPlaying(object playing);

    /// <summary>The game is in the background.</summary>
    void Hold(bool still);
}

/// <summary>
/// A sound of a node: its file, volume and loop come with the template. It can be started again while
/// it still rings, and then rings twice.
/// </summary>
public sealed class SoundSource : Component
{
    [NotCopied] private List<object> ringing = [];
    private float volume = 1;

    /// <summary>Resource path of the .wav.</summary>
    public string Path = "";

    public bool Loop;

    public float Volume
    {
        get => volume;
        set { volume = value; foreach (var playing in ringing) Sound.Output.SetVolume(playing, value); }
    }

    public bool IsPlaying
    {
        get
        {
            // Asked every frame: no delegate may be made here.
            foreach (var playing in ringing) if (Sound.Output.IsPlaying(playing)) return true;
            return false;
        }
    }

    /// <summary>From the beginning.</summary>
    public void Play()
    {
        ringing.RemoveAll(playing => !Sound.Output.IsPlaying(playing));
        if (SoundClip.Load(Path) is { } clip) ringing.Add(Sound.Output.Start(clip, volume, Loop));
    }

    public void Stop()
    {
        foreach (var playing in ringing) Sound.Output.Stop(playing);
        ringing.Clear();
    }

    protected override void SwitchedOff() => Stop();
}

/// <summary>The way to the loudspeaker.</summary>
public static class Sound
{
    public static ISoundOutput Output { get; set; } = new SilentOutput();
}

/// <summary>Plays nothing, truthfully: a sound is over when it would have been.</summary>
public sealed class SilentOutput : ISoundOutput
{
    private sealed class Ring { public double Until; }

    public object Start(SoundClip clip, float volume, bool loop) => new Ring { Until = loop ? double.PositiveInfinity : StageClock.RealTime + clip.Seconds };
    public void Stop(object playing) => ((Ring)playing).Until = double.NegativeInfinity;
    public void SetVolume(object playing, float volume) { }
    public bool IsPlaying(object playing) => StageClock.RealTime < ((Ring)playing).Until;
    public void Hold(bool still) { }
}
