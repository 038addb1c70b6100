/*
 * Holds the layers of one face and fills them from a look by the rules in AvatarArt. Take receives
 * the layers, and those that are not nullable have to be there before the first draw. Initialise
 * ends any fade and then draws, while Change calls draw between noting the old state and blending.
 * Blinking, fading and the cap's fall each run as a routine with a field of its own, and redrawing
 * or switching off and on has to bring their layers back to rest.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws a player as a layered face, from his saved look, his kit's colour, his age and how he looks just
/// now. Cross-fades stand in CustomAvatarPrefab.Fades.cs, the falling cap in CustomAvatarPrefab.Cap.cs.
/// </summary>
public sealed partial class CustomAvatarPrefab : ProjectBaseBehavior
{
    public Image stash = null!, mouth = null!, nose = null!, lashes = null!, glasses = null!, headgear = null!, face = null!, neck = null!;
    public MaskedImage hair = null!, beard = null!;
    public Image? jersey, eyes, ground;

    public const string GroundName = "ground";
    private const string CapHairName = "hair-under-cap";

    /// <summary>
    /// Made by Extra on first need and afterwards switched off, not destroyed, so null means not
    /// needed so far.
    /// </summary>
    private Image? zinc, laugh, injury, injuryBody, injuryHand, injuryMouth;
    private AvatarTipsFade? tips;
    /// <summary>
    /// What the eyes go back to after a blink or when the portrait is switched off.
    /// </summary>
    private Sprite? openEyes;
    private Routine? blinking;
    private bool blinks;
    private PictureMask? capHairMask;
    private Image? capHair;

    /// <summary>The leader's cap on the head now.</summary>
    public LeaderCap capDrawn { get; private set; }

    /// <summary>
    /// Hair and beard have to arrive as MaskedImage, or the cast throws. An unknown name throws as
    /// well, so a new layer needs a case here.
    /// </summary>
    internal void Take(string layer, Image image)
    {
        switch (layer)
        {
            case "jersey": jersey = image; break;
            case "neck": neck = image; break;
            case "face": face = image; break;
            case "eyes": eyes = image; break;
            case "lashes": lashes = image; break;
            case "nose": nose = image; break;
            case "beard": beard = (MaskedImage)image; break;
            case "mouth": mouth = image; break;
            case "stash": stash = image; break;
            case "hair": hair = (MaskedImage)image; break;
            case "glasses": glasses = image; break;
            case "headgear": headgear = image; break;
            default: throw new ArgumentException($"A portrait has no layer \"{layer}\".");
        }
    }

    public void Initialise(CustomAvatar avatar, VornColor jerseyColor, int age, AvatarLook look) { settle(); draw(avatar, jerseyColor, age, look); }

    /// <summary>Sets every layer at once.</summary>
    public void draw(CustomAvatar avatar, VornColor jerseyColor, int age, AvatarLook look)
    {
        // A head injury comes before a leader's cap, that before the themed day's cap, and that
        // before the player's own headgear.
        bool covered = AvatarArt.InjuryCoversHead(look.injury);
        capDrawn = LeadersCaps.OnFace(GameManager.currentGame, avatar);
        var leader = covered ? null : AvatarArt.LeaderCapFor(capDrawn, avatar.headgear);
        var themed = ThemedDay.CapOn(avatar);
        bool hasHair = Has(avatar.hair), hasHeadgear = Has(avatar.headgear), hairUnderCap = false, hairShown;
        if (leader != null)
        {
            Show(headgear, leader);
            // Under a leader's cap hair shows through a mask on nodes of its own; under a turban
            // none shows. The ordinary hair layer is off in both cases.
            hairUnderCap = hasHair && !AvatarArt.IsTurban(avatar.headgear);
            hairShown = false;
        }
        else
        {
            if (covered || (themed == null && !hasHeadgear)) headgear.Node.On = false;
            else if (themed != null) { Show(headgear, AvatarArt.CapRed); AvatarArt.Paint(headgear, AvatarArt.CapRedTone, themed.color); }
            else Show(headgear, avatar.headgear);
            hairShown = hasHair && (covered || (themed == null && !hasHeadgear));
        }
        // Checked once the headgear is set: a fall goes on through a redraw that keeps the same
        // sprite, and ends if the cap is gone or has changed.
        if (dropping != null && (!headgear.Node.On || headgear.Sprite != droppingSprite)) stopDrop();

        Show(hair, avatar.hair, hairShown);
        hair.Mask = covered ? Prefabs.loadSprite(AvatarArt.PressedHair) : null;
        Show(beard, avatar.beard, Has(avatar.beard));
        Show(glasses, avatar.glasses, Has(avatar.glasses));
        // Any injury counts as Gutted, so an injured player neither laughs nor raises his brows,
        // even if the look says Happy.
        var mood = look.injury != AvatarInjury.None ? AvatarMood.Gutted : look.mood;
        Show(mouth, AvatarArt.MouthFor(avatar.mouth, mood), mood != AvatarMood.Happy && AvatarArt.InjuryMouth(look.injury) == null);
        Show(nose, avatar.nose);
        Show(lashes, AvatarArt.BrowsFor(avatar.lashes, mood));
        Show(face, AvatarArt.FaceFor(avatar, age));
        Show(stash, avatar.stash, Has(avatar.stash));

        Color hairTone = AvatarArt.Tone(avatar.hairColor), skinTone = AvatarArt.Tone(avatar.skinColor);
        var greying = AvatarArt.GreyingFor(avatar, age);
        float thickness = AvatarArt.FacialHairFor(age);
        // Paint has to follow Show, which sets the material to null and the colour to white.
        AvatarArt.Paint(lashes, AvatarArt.Hair, AvatarArt.Aged(hairTone, greying.brows, 1));
        AvatarArt.Paint(beard, AvatarArt.Hair, AvatarArt.Aged(hairTone, greying.hair, thickness));
        beard.Mask = Prefabs.loadSprite(AvatarArt.JawFor(AvatarArt.FaceFor(avatar, age), avatar.beard, age));
        AvatarArt.Paint(stash, AvatarArt.Hair, AvatarArt.Aged(hairTone, greying.hair, thickness));
        AvatarArt.Paint(hair, AvatarArt.Hair, AvatarArt.Aged(hairTone, greying.hair, 1));
        ShowHairUnderCap(hairUnderCap ? avatar.hair : null, AvatarArt.Aged(hairTone, greying.hair, 1));
        AvatarArt.Paint(face, AvatarArt.Skin, skinTone);
        AvatarArt.Paint(neck, AvatarArt.Skin, skinTone);

        DrawEyes(look);
        Extra(ref zinc, "zinc", face, avatar.zinc ? AvatarArt.Zinc : null);
        Extra(ref laugh, "laugh", beard, mood == AvatarMood.Happy ? AvatarArt.Laugh : null);
        // Has to follow the hair, whose sprite and mask the tips take over.
        DrawTips(avatar.hairTips && hairShown);
        animateJersey(jerseyColor);
        var art = AvatarArt.InjurySprite(look.injury);
        bool below = AvatarArt.InjuryBelowFace(look.injury);
        // One of the two layers gets the picture and the other null, so a change from Arm to Leg
        // also switches the old one off.
        Extra(ref injuryBody, "injury-body", neck, below ? art : null);
        Extra(ref injury, "injury", headgear, below ? null : art);
        if (injuryBody != null) injuryBody.Node.MoveBefore(face.Node);
        ShowHand(AvatarArt.InjuryHand(look.injury), below, skinTone);
        Extra(ref injuryMouth, "injury-mouth", stash, AvatarArt.InjuryMouth(look.injury));
    }

    public void animateJersey(VornColor color)
    {
        if (jersey != null) AvatarArt.Paint(jersey, AvatarArt.Kit, color.color);
        if (ground != null) ground.Color = AvatarArt.GroundFor(color);
    }

    /// <summary>
    /// SwitchedOff only forgets the fade routine, so ghosts and half-faded layers may still stand;
    /// settle brings them to their end. Blinking starts anew if the last draw wanted it.
    /// </summary>
    protected override void SwitchedOn() { settle(); RestartBlinking(); }

    protected override void SwitchedOff()
    {
        blinking = fading = null;
        if (dropping != null) stopDrop();
        // The blink may have been cut off with the eyes shut.
        if (eyes != null) eyes.Sprite = openEyes;
    }

    private static bool Has(string? path) => !string.IsNullOrEmpty(path);

    /// <summary>
    /// A layer without a path or a sprite is switched off even if shown is true.
    /// </summary>
    private static void Show(Image layer, string? path, bool shown = true)
    {
        layer.Sprite = Has(path) ? Prefabs.loadSprite(path!) : null;
        layer.Material = null;
        layer.Color = Color.White;
        layer.Node.On = shown && layer.Sprite != null;
    }

    /// <summary>A layer that is made only when it has something to show, just above its neighbour.</summary>
    private static void Extra(ref Image? layer, string name, Image neighbour, string? path)
    {
        if (path == null) { if (layer != null) layer.Node.On = false; return; }
        if (layer == null)
        {
            layer = new Node(name, neighbour.Node.Parent).Fill().Add(new Image { TakesTaps = false });
            // Placed only once, when made; a layer that belongs elsewhere is moved by the caller.
            layer.Node.MoveAfter(neighbour.Node);
        }
        Show(layer, path);
    }

    /// <summary>A hand lies in the sling, but around the crutch.</summary>
    private void ShowHand(string? path, bool below, Color skinTone)
    {
        Extra(ref injuryHand, "injury-hand", face, path);
        if (path == null) return;
        AvatarArt.Paint(injuryHand!, AvatarArt.Skin, skinTone);
        // InjuryHand gives a path for Arm, which has filled injuryBody, and for Leg, which has
        // filled injury, so the one used here is not null. Moving before a node puts the hand
        // beneath it, moving after puts it on top.
        if (below) injuryHand!.Node.MoveBefore(injuryBody!.Node);
        else injuryHand!.Node.MoveAfter(injury!.Node);
    }

    private void DrawEyes(AvatarLook look)
    {
        if (eyes == null) return;
        var hurt = AvatarArt.InjuryEyes(look.injury);
        openEyes = Prefabs.loadSprite(hurt ?? (look is { mood: AvatarMood.Happy, injury: AvatarInjury.None } ? AvatarArt.HappyEyes : AvatarArt.Eyes));
        eyes.Sprite = openEyes;
        blinks = look.blink && hurt == null;
        RestartBlinking();
    }

    /// <summary>
    /// Stops the old loop first, so that two never run together. While the portrait is not running,
    /// blinks keeps the wish until SwitchedOn calls here again.
    /// </summary>
    private void RestartBlinking()
    {
        blinking?.Stop();
        blinking = blinks && IsRunning ? Run(Blink()) : null;
    }

    private IEnumerator Blink()
    {
        var shut = Prefabs.loadSprite(AvatarArt.ShutEyes);
        while (true)
        {
            // Open for 4.07 s and shut for .13 s, which makes one blink every 4.2 s.
            yield return Wait.RealSeconds(AvatarArt.BlinkEvery - AvatarArt.BlinkFor);
            eyes!.Sprite = shut;
            yield return Wait.RealSeconds(AvatarArt.BlinkFor);
            eyes.Sprite = openEyes;
        }
    }

    private void DrawTips(bool shown)
    {
        if (!shown) { if (tips != null) tips.Node.On = false; return; }
        if (tips == null)
        {
            tips = new Node("tips", hair.Node.Parent).Fill().Add(new AvatarTipsFade { TakesTaps = false });
            tips.Node.MoveAfter(hair.Node);
        }
        tips.Node.On = true;
        tips.FitTo(hair.Sprite);
        tips.Mask = hair.Mask;
        AvatarArt.Paint(tips, AvatarArt.Hair, AvatarArt.TipsColour);
    }

    private void ShowHairUnderCap(string? path, Color color)
    {
        if (path == null) { if (capHairMask != null) capHairMask.Node.On = false; return; }
        if (capHairMask == null)
        {
            // This node's Image gives the mask its shape, and the hair hangs below it as a child.
            // Layers knows both by CapHairName, on the node itself or on its parent, and keeps
            // them out of the fades.
            var shape = new Node(CapHairName, hair.Node.Parent).Fill();
            shape.MoveAfter(hair.Node);
            shape.Add(new Image { TakesTaps = false, Sprite = Prefabs.loadSprite(AvatarArt.LeaderCapHair) });
            capHairMask = shape.Add<PictureMask>();
            capHair = new Node("hair", shape).Fill().Add(new Image { TakesTaps = false });
        }
        capHairMask.Node.On = true;
        // A redraw in mid-fall leaves the mask off; Drop turns it on when the cap lands.
        MaskCapHair(!falling);
        Show(capHair!, path);
        AvatarArt.Paint(capHair!, AvatarArt.Hair, color);
    }

    /// <summary>
    /// The Image goes on and off with the mask, as the bare shape would otherwise be drawn as a
    /// picture.
    /// </summary>
    private void MaskCapHair(bool on)
    {
        if (capHairMask == null) return;
        capHairMask.Enabled = on;
        capHairMask.Node.Get<Image>()!.Enabled = on;
    }
}
