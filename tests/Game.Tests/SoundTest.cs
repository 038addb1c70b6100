using System.Runtime.InteropServices;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class SoundTest : PageTest
{
    /// <summary>Writes down what would be heard.</summary>
    private sealed class Ear : ISoundOutput
    {
        private readonly SilentOutput silent = new();
        private readonly Dictionary<object, SoundClip> ringing = [];

        public readonly List<SoundClip> Heard = [];

        public bool Rings(string file) => ringing.Any(ring => ring.Value == SoundClip.Load("sound/" + file) && silent.IsPlaying(ring.Key));

        public object Start(SoundClip clip, float volume, bool loop)
        {
            var playing = silent.Start(clip, volume, loop);
            Heard.Add(ringing[playing] = clip);
            return playing;
        }

        public void Stop(object playing) => silent.Stop(playing);
        public void SetVolume(object playing, float volume) { }
        public bool IsPlaying(object playing) => silent.IsPlaying(playing);
        public void Hold(bool still) { }
    }

    private readonly ISoundOutput before = Sound.Output;
    private readonly Ear ear = new();

    public SoundTest() => Sound.Output = ear;

    public override void Dispose() { base.Dispose(); Sound.Output = before; }

    [Fact]
    public void Every_sound_has_its_files()
    {
        HashSet<string> files = [.. FarBird.Paths];
        foreach (string path in typeof(Prefabs).GetFields().Select(field => field.GetValue(null)).OfType<string>().Where(path => path.StartsWith("prefabs/sound/", StringComparison.Ordinal)))
            // Files take turns; no sound has more than nine.
            for (int turn = 0; turn < 9; turn++)
                files.UnionWith((Templates.Load(path) ?? throw new ArgumentException($"There is no template \"{path}\".")).FindAll<SoundSource>().Select(source => source.Path));
        Assert.True(files.Count > 20);
        Assert.Equal("", string.Join(", ", files.Where(file => SoundClip.Load(file) == null)));
    }

    /// <summary>Music and crowd lie under all sounds; what is louder clips together with them.</summary>
    [Fact]
    public void Every_sound_leaves_room_for_the_music()
    {
        foreach (string path in typeof(Prefabs).GetFields().Select(field => field.GetValue(null)).OfType<string>().Where(path => path.StartsWith("prefabs/sound/", StringComparison.Ordinal)))
            foreach (var source in Templates.Load(path)!.FindAll<SoundSource>())
            {
                var samples = MemoryMarshal.Cast<byte, short>(SoundClip.Load(source.Path)!.Samples.Span);
                float peak = 0;
                foreach (short sample in samples) peak = MathF.Max(peak, MathF.Abs(sample / 32768f));
                Assert.True(peak * source.Volume < .8f, source.Path);
            }
    }

    /// <summary>At the highest speed the ground cheers a dozen times a minute, and whoever finds that too loud turns all sound off.</summary>
    /// <param name="most">dB that the loudest moment adds to the crowd, which is always there</param>
    [Theory]
    [InlineData(Prefabs.CROWD_CHEER_ONCE_SOUND, 9)]
    [InlineData(Prefabs.APPLAUSE_SHORT_SOUND, 6)]
    public void What_is_heard_often_in_a_match_stays_near_its_crowd(string path, double most)
    {
        double crowd = Loudest(Templates.Load(Prefabs.GATHERING_DATA_MUSIC)!.Get<BackgroundMusic>()!.crowdCheerSource, seconds: 20);
        for (int turn = 0; turn < 5; turn++)
        {
            var source = Templates.Load(path)!.Find<SoundSource>()!;
            Assert.True(10 * Math.Log10(1 + Loudest(source, seconds: .4) / crowd) < most, source.Path);
        }

        static double Loudest(SoundSource source, double seconds)
        {
            var clip = SoundClip.Load(source.Path)!;
            var samples = MemoryMarshal.Cast<byte, short>(clip.Samples.Span).ToArray();
            return samples.Chunk((int)(seconds * clip.Rate * clip.Channels)).Max(part => part.Average(sample => (double)sample * sample)) * source.Volume * source.Volume;
        }
    }

    [Fact]
    public void A_track_goes_on_over_pages_and_nothing_sounds_while_sound_is_off()
    {
        Open(Scene.MAIN_MENU);
        Open(Scene.STANDINGS);
        Assert.Single(ear.Heard, SoundClip.Load("sound/menu_music"));
        ApplauseSound.Play();
        Assert.True(ear.Rings("menu_music") && ear.Rings("applause"));
        GameManager.soundEnabled = false;
        host.Frame();
        Assert.False(ear.Rings("menu_music") || ear.Rings("applause"));
        int heard = ear.Heard.Count;
        CrowdCheerOnceSound.InstantiateAndPlayAndDestroy();
        ButtonClickSound.Play();
        host.Run(6);
        Assert.Equal(heard, ear.Heard.Count);
        Assert.Null(Find("crowd_cheer_once"));
        GameManager.soundEnabled = true;
        Open(Scene.MAIN_MENU);
        Assert.True(ear.Rings("menu_music"));
    }

    [Fact]
    public void A_button_that_leaves_its_page_clicks_once()
    {
        Open(Scene.MAIN_MENU);
        GameManager.scene!.loadSettings();
        host.Run(1);
        ear.Heard.Clear();
        Tap("back_button");
        Assert.Single(ear.Heard);
    }
}
