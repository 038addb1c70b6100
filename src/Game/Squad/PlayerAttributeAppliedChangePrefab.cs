/*
 * Lays a dark overlay with the player's portrait and either a banner or a line of text over the
 * canvas, then removes it. The load overloads all end in Ask, which waits out the delay, loads a
 * new overlay from the template, fills it with Initialise and starts Show. Register has to run
 * first, as it supplies that template. Catch runs an action with overlays held back and learns
 * through two static flags whether Ask was called.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Covers the screen for a moment to show what a player was given, or what befell him.</summary>
public sealed class PlayerAttributeAppliedChangePrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/player_attribute_applied_change";
    private const float FadeFor = .5f, Stay = 2, Face = 96;

    private static bool catching, wasCaught;

    private FadeGroup background = null!;
    private PlayerAvatarPrefab playerAvatarPrefab = null!;
    private BannerSinglePrefab bannerPrefab = null!;
    private Label otherTextGain = null!;

    /// <summary>
    /// Static flags outlive any single overlay, so both are set back whenever Leftovers.Forget is
    /// raised.
    /// </summary>
    static PlayerAttributeAppliedChangePrefab() => Leftovers.Forget += () => (catching, wasCaught) = (false, false);

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("player_attribute_applied_change").Fill();
        root.Add(new Image { Color = Color.Black.WithAlpha(.8f) });
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(root, keepPlace: false);
        (portrait.Anchor, portrait.Size, portrait.Position) = (new(.5f), new(Face), new(0, 62));
        var name = Line("name", 0, 18);
        var card = root.Add(new PlayerAvatarPrefab { customAvatar = portrait.Get<CustomAvatarPrefab>(), playerName = name });
        var change = new PlayerAttributeAppliedChangePrefab
        {
            background = root.Add(new FadeGroup { Opacity = 0, TakesTaps = false }), playerAvatarPrefab = card,
            bannerPrefab = BannerSinglePrefab.Create(root), otherTextGain = Line("gain", -32, 14),
        };
        change.bannerPrefab.Node.Position = new(0, -36);
        return root.Add(change).Node;

        Label Line(string called, float y, int size) => new Node(called, root) { Growth = new(PopupWidth.Widest, 40), Position = new(0, y) }
            .Add(new Label { Size = size, Align = Align.MiddleCentre, TakesTaps = false });
    });

    public static void load(Player player, PlayerAttribute attribute, float delay) => load(player, BannerPlayerAttributesConfig.getEmptyPlayerAtttributesConfig(attribute), delay);

    public static void load(Player player, BannerConfig config, float delay) => Ask(player, config, null, delay);

    public static void load(Player player, string gain, float delay) => Ask(player, null, gain, delay);

    /// <summary>Runs something without showing the changes that it makes; true when there was one.</summary>
    public static bool Catch(Action pick)
    {
        (catching, wasCaught) = (true, false);
        // If pick throws, the exception still goes on to the caller, but catching is cleared
        // first; left set, it would swallow every later overlay.
        try { pick(); }
        finally { catching = false; }
        return wasCaught;
    }

    // The page that asked may be gone by then.
    private static void Ask(Player player, BannerConfig? config, string? gain, float delay)
    {
        // Tested when the overlay is asked for, not when it is due, so a delayed one asked for
        // inside Catch is dropped too.
        if (catching) { wasCaught = true; return; }
        // A delay of zero or less becomes a millionth of a second, so the tween is given a
        // positive time.
        Tween.After(Math.Max(delay, 1e-6), () =>
        {
            if (Pages.Root == null) return;
            var shown = Prefabs.load<PlayerAttributeAppliedChangePrefab>(TEMPLATE, GameManager.canvas);
            shown.Initialise(player, config, gain);
            shown.Run(shown.Show());
        }).RealTime();
    }

    private void Initialise(Player player, BannerConfig? config, string? gain)
    {
        bannerPrefab.Node.On = config != null;
        otherTextGain.Node.On = config == null;
        // One of config and gain must be given. A config wins and hides the text line; with
        // neither, this throws.
        if (config != null) bannerPrefab.Initialize(config);
        else otherTextGain.Text = gain ?? throw new VornShouldNotBeHereException();
        // Bad news gets a gutted face. The look is set ahead of Initialize, which is handed only
        // the player.
        if (config is BannerUnhappyConfig or BannerSicknessConfig) playerAvatarPrefab.look = AvatarLook.Of(AvatarMood.Gutted);
        playerAvatarPrefab.Initialize(player);
    }

    private IEnumerator Show()
    {
        Tween.Fade(background, 1, FadeFor).RealTime();
        // The wait has to cover the fade as well, which runs alongside: .5 + 2 = 2.5 seconds, then
        // .5 to fade out, 3 in all. Fades and waits both use real time and so stay in step.
        yield return Wait.RealSeconds(FadeFor + Stay);
        Tween.Fade(background, 0, FadeFor).RealTime();
        yield return Wait.RealSeconds(FadeFor);
        Node.Destroy();
    }
}
