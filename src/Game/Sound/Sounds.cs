using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Makes the kept sound objects, and knows the sound templates.</summary>
public static class Sounds
{
    public static void InstantiateFirst() { BackgroundMusic.Instantiate(); ItemDragSound.Instantiate(); ButtonClickSound.Instantiate(); }

    public static void InstantiateRest() { SpinSound.Instantiate(); ConstructSound.Instantiate(); SwooshSound.Instantiate(); ApplauseSound.Instantiate(); }

    // The volumes are set beside each other: music lies under everything, the crowd under its own cheer, and nothing startles.
    public static void Register()
    {
        Templates.Register(Prefabs.BUTTON_CLICK_SOUND, () =>
        {
            var root = new Node("button_click");
            var click = new ButtonClickSound();
            click.others = [.. new[] { "button_click_low", "button_click_high" }.Select(file => root.Add(new SoundSource { Path = "sound/" + file, Volume = .75f }))];
            click.source = root.Add(new SoundSource { Path = "sound/button_click", Volume = .75f });
            root.Add(click);
            return root;
        });
        Template<ItemDragSound>(Prefabs.ROSTER_DRAG_SOUND, .65f, "roster_drag");
        Template<ConstructSound>(Prefabs.CONSTRUCT_SOUND, .8f, "construct");
        Template<SpinSound>(Prefabs.SPIN_SOUND, .5f, "spin");
        Template<SwooshSound>(Prefabs.SWOOSH_SOUND, .65f, "swoosh");
        Template<BubbleSound>(Prefabs.BUBBLE_SOUND, .55f, "bubble", "bubble_low", "bubble_high");
        Template<MoneyFlickSound>(Prefabs.MONEY_FLICK_SOUND, .8f, "money_flick");
        Template<ApplauseSound>(Prefabs.APPLAUSE_SOUND, .85f, "applause");
        Template<ApplauseShortSound>(Prefabs.APPLAUSE_SHORT_SOUND, .55f, "applause_short", "applause_short_2", "applause_short_3");
        Template<CrowdCheerOnceSound>(Prefabs.CROWD_CHEER_ONCE_SOUND, .5f, "crowd_cheer_once", "crowd_cheer_once_2", "crowd_cheer_once_3", "crowd_cheer_once_4", "crowd_cheer_once_5");
        Templates.Register(Prefabs.GATHERING_DATA_MUSIC, () =>
        {
            var root = new Node("gathering_data_music");
            root.Add(new BackgroundMusic
            {
                introSource = root.Add(new SoundSource { Path = "sound/menu_music", Loop = true, Volume = .55f }),
                crowdCheerSource = root.Add(new SoundSource { Path = "sound/crowd", Loop = true, Volume = .6f }),
            });
            return root;
        });
    }

    /// <summary>What is heard often has several files, which take turns with each new object.</summary>
    private static void Template<T>(string path, float volume, params string[] files) where T : GameSound, new()
    {
        int made = 0;
        Templates.Register(path, () =>
        {
            var root = new Node(files[0]);
            root.Add(new T { source = root.Add(new SoundSource { Path = "sound/" + files[made++ % files.Length], Volume = volume }) });
            return root;
        });
    }

    /// <summary>The one object of a kind, which outlives the pages.</summary>
    internal static T Kept<T>(ref T? holder, string path) where T : Component
    {
        if (holder is { Exists: true }) return holder;
        holder = Prefabs.loadWithoutSettingParent<T>(path);
        holder.Node.Survive();
        return holder;
    }

    /// <summary>A sound made for one use and gone after its time, or with its page.</summary>
    internal static void Once<T>(string path, float seconds) where T : GameSound
    {
        var sound = Prefabs.loadWithoutSettingParent<T>(path);
        BelongToPage(sound.Node);
        sound.Ring();
        sound.Run(Gone(sound, seconds));
    }

    internal static void BelongToPage(Node sound) { if (Pages.Root is { Exists: true } page) sound.SetParent(page, keepPlace: false); else Stage.AddRoot(sound); }

    private static IEnumerator Gone(GameSound sound, float seconds)
    {
        yield return Wait.Seconds(seconds);
        sound.Node.Destroy();
    }
}

public abstract class GameSound : Component
{
    private static readonly HashSet<Type> rung = [];
    private static int rungIn;

    static GameSound() => Leftovers.Forget += rung.Clear;

    public SoundSource source = null!;

    protected virtual SoundSource Next => source;

    /// <summary>Nothing while the player wants no sound. Two who ask in one frame, such as a button and the page that it leaves, are heard as one.</summary>
    internal void Ring()
    {
        if (rungIn != StageClock.Frame) rung.Clear();
        rungIn = StageClock.Frame;
        if (GameManager.soundEnabled && rung.Add(GetType())) Next.Play();
    }
}

/// <summary>One music object plays the track of the page's music mode; the same mode plays on without a break.</summary>
public sealed class BackgroundMusic : Component
{
    private static BackgroundMusic? backgroundMusic;

    public SoundSource introSource = null!, crowdCheerSource = null!;
    private bool silenced;

    public static void Instantiate() => Sounds.Kept(ref backgroundMusic, Prefabs.GATHERING_DATA_MUSIC);

    public static void ReadCrowdAhead() { if (GameManager.soundEnabled && backgroundMusic is { } music) SoundClip.LoadAhead(music.crowdCheerSource.Path); }

    protected override void Step()
    {
        if (!GameManager.soundEnabled)
        {
            // Whatever still rings ends with the music.
            if (!silenced) foreach (var source in Stage.Roots.SelectMany(root => root.FindAll<SoundSource>()).ToList()) source.Stop();
            silenced = true;
            return;
        }
        silenced = false;
        if (!Pages.Has(Pages.Name)) { PlayOnly(null); return; }
        switch (Scene.find(Pages.Name)?.musicConfig ?? SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING)
        {
            case SceneMusicConfigEnum.INTRO_MUSIC or SceneMusicConfigEnum.MATCH_PREVIEW_MUSIC: PlayOnly(introSource); break;
            case SceneMusicConfigEnum.IN_MATCH_MUSIC: PlayOnly(crowdCheerSource); break;
            case SceneMusicConfigEnum.CONTINUE_WHATEVER_IS_PLAYING: break;
            case SceneMusicConfigEnum.NO_MUSIC: PlayOnly(null); break;
            default: throw new VornShouldNotBeHereException();
        }
    }

    private void PlayOnly(SoundSource? wanted)
    {
        var other = wanted == introSource ? crowdCheerSource : introSource;
        if (other.IsPlaying) other.Stop();
        if (wanted == null && crowdCheerSource.IsPlaying) crowdCheerSource.Stop();
        if (wanted is { IsPlaying: false }) wanted.Play();
    }
}

public sealed class ButtonClickSound : GameSound
{
    private static ButtonClickSound? buttonClickSound;
    public static void Instantiate() => Sounds.Kept(ref buttonClickSound, Prefabs.BUTTON_CLICK_SOUND);
    public static void Play() => Sounds.Kept(ref buttonClickSound, Prefabs.BUTTON_CLICK_SOUND).Ring();

    /// <summary>The same click in other pitches: it is heard thousands of times.</summary>
    public SoundSource[] others = [];
    private int played;

    protected override SoundSource Next => played++ % (others.Length + 1) is > 0 and var at ? others[at - 1] : source;
}

public sealed class ItemDragSound : GameSound
{
    private static ItemDragSound? itemDragSound;
    public static void Instantiate() => Sounds.Kept(ref itemDragSound, Prefabs.ROSTER_DRAG_SOUND);
    public static void Play() => Sounds.Kept(ref itemDragSound, Prefabs.ROSTER_DRAG_SOUND).Ring();
}

public sealed class ConstructSound : GameSound
{
    private static ConstructSound? constructSound;
    public static void Instantiate() => Sounds.Kept(ref constructSound, Prefabs.CONSTRUCT_SOUND);
    public static void Play() => constructSound?.Ring();
}

public sealed class SpinSound : GameSound
{
    private static SpinSound? spinSound;
    public static void Instantiate() => Sounds.Kept(ref spinSound, Prefabs.SPIN_SOUND);
    public static void Play() => spinSound?.Ring();
}

public sealed class SwooshSound : GameSound
{
    private static SwooshSound? buttonClickSound;
    public static void Instantiate() => Sounds.Kept(ref buttonClickSound, Prefabs.SWOOSH_SOUND);
    public static void Play() => buttonClickSound?.Ring();

    /// <summary>For the caller to run.</summary>
    public static IEnumerator Play(float delay)
    {
        yield return Wait.Seconds(delay);
        Play();
    }
}

public sealed class BubbleSound : GameSound { public static void InstantiateAndPlayAndDestroy() => Sounds.Once<BubbleSound>(Prefabs.BUBBLE_SOUND, 10); }

public sealed class CrowdCheerOnceSound : GameSound { public static void InstantiateAndPlayAndDestroy() => Sounds.Once<CrowdCheerOnceSound>(Prefabs.CROWD_CHEER_ONCE_SOUND, 5); }

public sealed class ApplauseSound : GameSound
{
    private static ApplauseSound? applauseSound;
    public static void Instantiate() => Sounds.Kept(ref applauseSound, Prefabs.APPLAUSE_SOUND);
    public static void Play() => applauseSound?.Ring();
}

public sealed class ApplauseShortSound : GameSound
{
    public static void InstantiateAndPlayAndDestroy() => Sounds.Once<ApplauseShortSound>(Prefabs.APPLAUSE_SHORT_SOUND, 10);
}
