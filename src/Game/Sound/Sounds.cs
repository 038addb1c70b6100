using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Makes the kept sound objects, and knows the sound templates.</summary>
public static class Sounds
{
    public static void InstantiateFirst() { BackgroundMusic.Instantiate(); ItemDragSound.Instantiate(); ButtonClickSound.Instantiate(); }

    public static void InstantiateRest() { SpinSound.Instantiate(); ConstructSound.Instantiate(); SwooshSound.Instantiate(); ApplauseSound.Instantiate(); }

    public static void Register()
    {
        Templates.Register(Prefabs.BUTTON_CLICK_SOUND, () =>
        {
            var root = new Node("button_click");
            var click = new ButtonClickSound();
            click.others = [.. new[] { "button_click_low", "button_click_high" }.Select(file => root.Add(new SoundSource { Path = "sound/" + file, Volume = .55f }))];
            click.source = root.Add(new SoundSource { Path = "sound/button_click", Volume = .55f });
            root.Add(click);
            return root;
        });
        Template<ItemDragSound>(Prefabs.ROSTER_DRAG_SOUND, "roster_drag", .6f);
        Template<ConstructSound>(Prefabs.CONSTRUCT_SOUND, "construct", .8f);
        Template<SpinSound>(Prefabs.SPIN_SOUND, "spin", .7f);
        Template<SwooshSound>(Prefabs.SWOOSH_SOUND, "swoosh", .5f);
        Templates.Register(Prefabs.BUBBLE_SOUND, () =>
        {
            var root = new Node("bubble");
            root.Add(new BubbleSound { source = root.Add(new SoundSource { Path = BubbleSound.NextPath(), Volume = .6f }) });
            return root;
        });
        Template<ApplauseSound>(Prefabs.APPLAUSE_SOUND, "applause", .7f);
        Template<ApplauseShortSound>(Prefabs.APPLAUSE_SHORT_SOUND, "applause_short", .7f);
        Template<CrowdCheerOnceSound>(Prefabs.CROWD_CHEER_ONCE_SOUND, "crowd_cheer_once", .8f);
        Templates.Register(Prefabs.GATHERING_DATA_MUSIC, () =>
        {
            var root = new Node("gathering_data_music");
            root.Add(new BackgroundMusic
            {
                introSource = root.Add(new SoundSource { Path = "sound/menu_music", Loop = true, Volume = .45f }),
                crowdCheerSource = root.Add(new SoundSource { Path = "sound/crowd", Loop = true, Volume = .6f }),
            });
            return root;
        });
    }

    private static void Template<T>(string path, string file, float volume) where T : GameSound, new() => Templates.Register(path, () =>
    {
        var root = new Node(file);
        root.Add(new T { source = root.Add(new SoundSource { Path = "sound/" + file, Volume = volume }) });
        return root;
    });

    /// <summary>The one object of a kind, which outlives the pages.</summary>
    internal static T Kept<T>(ref T? holder, string path) where T : Component
    {
        if (holder is { Exists: true }) return holder;
        holder = Prefabs.loadWithoutSettingParent<T>(path);
        holder.Node.Survive();
        return holder;
    }

    /// <summary>A sound made for one use and gone after its time.</summary>
    internal static void Once<T>(string path, float seconds) where T : GameSound
    {
        var sound = Prefabs.loadWithoutSettingParent<T>(path);
        Stage.AddRoot(sound.Node);
        if (GameManager.soundEnabled) sound.source.Play();
        sound.Run(Gone(sound, seconds));
    }

    private static IEnumerator Gone(GameSound sound, float seconds)
    {
        yield return Wait.Seconds(seconds);
        sound.Node.Destroy();
    }
}

public abstract class GameSound : Component { public SoundSource source = null!; }

/// <summary>One music object plays the track of the page's music mode; the same mode plays on without a break.</summary>
public sealed class BackgroundMusic : Component
{
    private static BackgroundMusic? backgroundMusic;

    public SoundSource introSource = null!, crowdCheerSource = null!;

    public static void Instantiate() => Sounds.Kept(ref backgroundMusic, Prefabs.GATHERING_DATA_MUSIC);

    protected override void Step()
    {
        if (!GameManager.soundEnabled || !Pages.Has(Pages.Name)) { PlayOnly(null); return; }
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
    public static void Play() { if (GameManager.soundEnabled) Sounds.Kept(ref buttonClickSound, Prefabs.BUTTON_CLICK_SOUND).PlayNext(); }

    /// <summary>The same click in other pitches: it is heard thousands of times.</summary>
    public SoundSource[] others = [];
    private int played;

    private void PlayNext()
    {
        int at = played++ % (others.Length + 1);
        (at == 0 ? source : others[at - 1]).Play();
    }
}

public sealed class ItemDragSound : GameSound
{
    private static ItemDragSound? itemDragSound;
    public static void Instantiate() => Sounds.Kept(ref itemDragSound, Prefabs.ROSTER_DRAG_SOUND);
    public static void Play() { if (GameManager.soundEnabled) Sounds.Kept(ref itemDragSound, Prefabs.ROSTER_DRAG_SOUND).source.Play(); }
}

public sealed class ConstructSound : GameSound
{
    private static ConstructSound? constructSound;
    public static void Instantiate() => Sounds.Kept(ref constructSound, Prefabs.CONSTRUCT_SOUND);
    public static void Play() { if (GameManager.soundEnabled) constructSound?.source.Play(); }
}

public sealed class SpinSound : GameSound
{
    private static SpinSound? spinSound;
    public static void Instantiate() => Sounds.Kept(ref spinSound, Prefabs.SPIN_SOUND);
    public static void Play() { if (GameManager.soundEnabled) spinSound?.source.Play(); }
}

public sealed class SwooshSound : GameSound
{
    private static SwooshSound? buttonClickSound;
    public static void Instantiate() => Sounds.Kept(ref buttonClickSound, Prefabs.SWOOSH_SOUND);
    public static void Play() { if (GameManager.soundEnabled) buttonClickSound?.source.Play(); }

    /// <summary>For the caller to run.</summary>
    public static IEnumerator Play(float delay)
    {
        yield return Wait.Seconds(delay);
        Play();
    }
}

public sealed class BubbleSound : GameSound
{
    private static readonly string[] paths = ["sound/bubble", "sound/bubble_low", "sound/bubble_high"];
    private static int made;

    internal static string NextPath() => paths[made++ % paths.Length];

    public static void InstantiateAndPlayAndDestroy() => Sounds.Once<BubbleSound>(Prefabs.BUBBLE_SOUND, 10);
}

public sealed class CrowdCheerOnceSound : GameSound { public static void InstantiateAndPlayAndDestroy() => Sounds.Once<CrowdCheerOnceSound>(Prefabs.CROWD_CHEER_ONCE_SOUND, 5); }

public sealed class ApplauseSound : GameSound
{
    private static ApplauseSound? applauseSound;
    public static void Instantiate() => Sounds.Kept(ref applauseSound, Prefabs.APPLAUSE_SOUND);
    public static void Play() { if (GameManager.soundEnabled) applauseSound?.source.Play(); }
}

public sealed class ApplauseShortSound : GameSound
{
    public static void InstantiateAndPlayAndDestroy() => Sounds.Once<ApplauseShortSound>(Prefabs.APPLAUSE_SHORT_SOUND, 10);
}
