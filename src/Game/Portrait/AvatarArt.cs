/*
 * Turns a saved look, an age, a mood and an injury into sprite paths, colours and shared
 * materials. CustomAvatarPrefab asks for these while it draws and puts them on its layers. The
 * only state kept is the materials, which are made on first use and then shared, so a player's own
 * colour goes on the image and not on the material. A null path means that there is nothing to
 * show for that layer.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// None has to stay zero: default(AvatarLook) stands for a plain face, and WithInjury tests for it.
/// </summary>
public enum AvatarMood { None = 0, Happy = 1, Gutted = 2, Focused = 3 }

/// <summary>
/// None has to stay zero, because InjuryNamed gets the default value for a name that is not in its
/// table. No name there leads to IcePack or Strapping, so a caller has to ask for those through
/// AvatarLook.
/// </summary>
public enum AvatarInjury { None = 0, IcePack = 1, Strapping = 2, Flu = 3, FoodPoisoning = 4, Neck = 5, Arm = 6, Back = 7, Leg = 8 }

/// <summary>How a face looks just now.</summary>
public readonly record struct AvatarLook(AvatarMood mood, bool blink, AvatarInjury injury)
{
    public static AvatarLook Of(AvatarMood mood, bool blink = false, AvatarInjury injury = AvatarInjury.None) => new(mood, blink, injury);

    /// <summary>A player's own injury shows only where the caller chose neither mood nor injury.</summary>
    public AvatarLook WithInjury(PlayerInjuryStatus? status) =>
        mood == AvatarMood.None && injury == AvatarInjury.None ? this with { injury = AvatarArt.InjuryFor(status) } : this;
}

/// <summary>The rules by which a saved look becomes a drawing: which picture each layer shows, and in which tone.</summary>
public static class AvatarArt
{
    public const string CapRed = "avatar/headgear/headgear_cap_red", LeaderCapRuns = "avatar/headgear/leaders_cap_runs",
        LeaderCapWickets = "avatar/headgear/leaders_cap_wickets", LeaderCapBoth = "avatar/headgear/leaders_cap_both",
        LeaderTurbanRuns = "avatar/headgear/leaders_turban_runs", LeaderTurbanWickets = "avatar/headgear/leaders_turban_wickets",
        LeaderCapHair = "avatar/headgear/leaders_cap_hair", Face = "avatar/face", BroadFace = "avatar/face_broad", MatureFace = "avatar/face_mature",
        Eyes = "avatar/eyes", HappyEyes = "avatar/eyes_happy", ShutEyes = "avatar/eyes_shut", Laugh = "avatar/mouth/mouth_laugh",
        Frown = "avatar/mouth/mouth_frown", FocusedMouth = "avatar/mouth/mouth_4", Zinc = "avatar/extras/zinc",
        IcePack = "avatar/extras/ice_pack", Strapping = "avatar/extras/strapping";

    /// <summary>Where hair still shows when a bandage presses it to the head.</summary>
    public const string PressedHair = "avatar/extras/pressed_hair";

    public const int MatureAge = 33;
    public const float TipsSolid = .1575f, TipsFade = .45f, BlinkEvery = 4.2f, BlinkFor = .13f;

    public static readonly Color SkinBase = Color.Bytes(216, 138, 76), HairBase = Color.Bytes(53, 46, 46), KitBase = Color.Bytes(41, 159, 157),
        CapRedBase = Color.Bytes(179, 39, 45), Grey = Color.Bytes(176, 172, 166), TipsColour = Color.Hex("#E6DCCB"),
        BareGround = Color.Hex("#5C6265");

    public static readonly VornColor GoGrey = new("#b0aca6");

    /// <summary>
    /// Saved tones and the colours drawn for them. The look-up is case-sensitive, so a new key has
    /// to be spelt just as ToHexRGB spells it. A tone that is not listed is drawn as saved.
    /// </summary>
    private static readonly Dictionary<string, Color> Tones = new()
    {
        ["#FFCCB1"] = Color.Hex("#F1CFAE"), ["#FFB994"] = Color.Hex("#ECC29D"), ["#FFB499"] = Color.Hex("#E3B58C"), ["#D69E78"] = Color.Hex("#C99262"),
        ["#B48462"] = Color.Hex("#C18A5E"), ["#CA825B"] = Color.Hex("#BA8053"), ["#B7643D"] = Color.Hex("#A8714A"), ["#96562B"] = Color.Hex("#86583A"),
        ["#824720"] = Color.Hex("#62432F"), ["#141414"] = Color.Hex("#352E2E"), ["#201000"] = Color.Hex("#3D2F28"), ["#5C3814"] = Color.Hex("#4B362B"),
        ["#805325"] = Color.Hex("#765137"), ["#A37035"] = Color.Hex("#8F6A43"), ["#AE7D44"] = Color.Hex("#A77D49"), ["#C88E49"] = Color.Hex("#C49B63"),
    };

    /// <summary>
    /// Keys have to be in lower case without outer spaces, since InjuryNamed trims and lowers a
    /// name before it looks: " Torn ACL " finds "torn acl" and gives Leg.
    /// </summary>
    private static readonly Dictionary<string, AvatarInjury> injuries = new()
    {
        ["flu"] = AvatarInjury.Flu, ["food poisoning"] = AvatarInjury.FoodPoisoning, ["neck strain"] = AvatarInjury.Neck, ["neck sprain"] = AvatarInjury.Neck,
        ["tennis elbow"] = AvatarInjury.Arm, ["rotator cuff syndrome"] = AvatarInjury.Arm, ["dislocated shoulder"] = AvatarInjury.Arm,
        ["torn rotator cuff"] = AvatarInjury.Arm, ["bicep tendonitis"] = AvatarInjury.Arm, ["pinched nerve"] = AvatarInjury.Back,
        ["back muscle pain"] = AvatarInjury.Back, ["side stitch"] = AvatarInjury.Back, ["lower back pain"] = AvatarInjury.Back,
        ["torn hamstring"] = AvatarInjury.Leg, ["ankle sprain"] = AvatarInjury.Leg, ["torn acl"] = AvatarInjury.Leg, ["broken ankle"] = AvatarInjury.Leg,
        ["torn calf muscle"] = AvatarInjury.Leg, ["shin splints"] = AvatarInjury.Leg, ["thigh strain"] = AvatarInjury.Leg, ["hamstring strain"] = AvatarInjury.Leg,
        ["broken leg"] = AvatarInjury.Leg, ["torn meniscus"] = AvatarInjury.Leg, ["plantar fasciitis"] = AvatarInjury.Leg, ["knee bursitis"] = AvatarInjury.Leg,
    };

    private static Material? skin, hair, kit, capRed;

    /// <summary>
    /// One material for each part serves all portraits. Cross-fades compare materials to tell
    /// whether a layer changed, which works because the same instance comes back each time.
    /// </summary>
    public static Material Skin => skin ??= Tonal("skin", SkinBase);
    public static Material Hair => hair ??= Tonal("hair", HairBase);
    public static Material Kit => kit ??= Tonal("kit", KitBase);
    public static Material CapRedTone => capRed ??= Tonal("cap", CapRedBase);

    public readonly record struct Greying(float hair, float brows);

    public static Material Tonal(string part, Color tintBase)
    {
        var material = Material.Tonal(tintBase);
        material.name = "Avatar " + part;
        return material;
    }

    public static void Paint(Image image, Material material, Color colour) { image.Material = material; image.Color = colour; }

    /// <summary>What stands behind a head, so that dark hair shows on dark cards.</summary>
    public static Color GroundFor(VornColor jersey) => Color.Lerp(BareGround, jersey.color, .35f);

    /// <summary>The colour in which a saved skin or hair tone is drawn.</summary>
    public static Color Tone(VornColor? saved) =>
        saved == null ? Color.White : Tones.GetValueOrDefault(saved.color.ToHexRGB(), saved.color);

    /// <summary>The same look always has the same face.</summary>
    public static string FaceFor(CustomAvatar avatar, int age) =>
        age >= MatureAge ? MatureFace : StableHash.Of(avatar.nose + "|" + avatar.mouth) % 3 == 0 ? BroadFace : Face;

    /// <summary>
    /// Happy keeps the saved mouth, since the prefab hides that layer and draws Laugh on another.
    /// </summary>
    public static string? MouthFor(string? mouth, AvatarMood mood) => mood switch { AvatarMood.Focused => FocusedMouth, AvatarMood.Gutted => Frown, _ => mouth };

    /// <summary>
    /// Only paths with this prefix have mood versions: "avatar/lashes/lashes_2" becomes
    /// "avatar/lashes/lashes_2_worried" when Gutted. Other paths, null and the mood None bring back
    /// the path unchanged. A new picture with the prefix needs a raised, a worried and a focused
    /// version beside it.
    /// </summary>
    public static string? BrowsFor(string? lashes, AvatarMood mood) =>
        lashes == null || mood == AvatarMood.None || !lashes.StartsWith("avatar/lashes/lashes_", StringComparison.Ordinal) ? lashes
        : lashes + mood switch { AvatarMood.Happy => "_raised", AvatarMood.Gutted => "_worried", _ => "_focused" };

    public static bool IsTurban(string? headgear) => headgear?.Contains("headgear_turban_", StringComparison.Ordinal) == true;

    public static bool HidesHair(CustomAvatar avatar) => !string.IsNullOrEmpty(avatar.headgear);

    /// <summary>
    /// The order of the arms matters. For a turban wearer Wickets has its own picture, and the
    /// other honours share LeaderTurbanRuns; the last three arms are reached only by heads without
    /// a turban.
    /// </summary>
    public static string? LeaderCapFor(LeaderCap cap, string? ownHeadgear) => (cap, IsTurban(ownHeadgear)) switch
    {
        (LeaderCap.None, _) => null,
        (LeaderCap.Wickets, true) => LeaderTurbanWickets,
        (_, true) => LeaderTurbanRuns,
        (LeaderCap.Runs, _) => LeaderCapRuns,
        (LeaderCap.Wickets, _) => LeaderCapWickets,
        _ => LeaderCapBoth,
    };

    public static Greying GreyingFor(CustomAvatar avatar, int age) => avatar.keepsHairColour ? default : GreyingFor(age);

    /// <summary>
    /// The arms run from oldest to youngest, as the first match wins. At 34 hair goes 55% of the
    /// way to Grey and brows 20%; at 31 hair goes 20% and brows keep their colour.
    /// </summary>
    public static Greying GreyingFor(int age) => age switch { >= 36 => new(.9f, .45f), >= 33 => new(.55f, .2f), >= 30 => new(.2f, 0), _ => default };

    /// <summary>
    /// Shares its limit of 30 with the lowest step of GreyingFor, so change both together. It knows
    /// the age only, not keepsHairColour.
    /// </summary>
    public static bool IsGreying(int age) => age >= 30;

    /// <summary>Young beards are thin.</summary>
    public static float FacialHairFor(int age) => age switch { <= 0 => 1, < 18 => .25f, 18 => .35f, 19 => .45f, 20 => .6f, 21 => .8f, _ => 1 };

    /// <summary>Where a beard may show: beards are drawn wider than any jaw. Once grown, a full one stands out beyond jaw and chin.</summary>
    public static string JawFor(string face, string? beard, int age) =>
        "avatar/extras/jaws/" + Path.GetFileName(face) + (Hangs(beard) && FacialHairFor(age) == 1 ? "_hanging" : "");

    /// <summary>
    /// JawFor adds "_hanging" for these beards only at full thickness, which is from 22 on or at an
    /// age of zero or less: beard_3 on Face at 25 gives "avatar/extras/jaws/face_hanging".
    /// </summary>
    private static bool Hangs(string? beard) => beard is "avatar/beard/beard_3" or "avatar/beard/beard_6" or "avatar/beard/beard_10" or "avatar/beard/beard_11";

    /// <summary>
    /// Thickness becomes the alpha, so a thin beard lets the skin through: at 19 the hair colour is
    /// not greyed and is drawn at .45.
    /// </summary>
    public static Color Aged(Color hairColour, float grey, float thickness) => Color.Lerp(hairColour, Grey, grey).WithAlpha(thickness);

    public static AvatarInjury InjuryFor(PlayerInjuryStatus? status) =>
        status == null || !status.isCurrentlyInjured ? AvatarInjury.None : InjuryNamed(status.injuryName);

    public static AvatarInjury InjuryNamed(string? name) => injuries.GetValueOrDefault((name ?? "").Trim().ToLowerInvariant());

    /// <summary>
    /// For these the prefab takes off all headgear, a leader's cap included, and masks the hair
    /// with PressedHair.
    /// </summary>
    public static bool InjuryCoversHead(AvatarInjury injury) => injury is AvatarInjury.IcePack or AvatarInjury.Strapping;

    /// <summary>
    /// Neck and Arm are drawn beneath the face; the other injury pictures go above the headgear
    /// layer.
    /// </summary>
    public static bool InjuryBelowFace(AvatarInjury injury) => injury is AvatarInjury.Neck or AvatarInjury.Arm;

    /// <summary>
    /// Flu gives null, as it shows only in the eyes and the mouth.
    /// </summary>
    public static string? InjurySprite(AvatarInjury injury) => injury switch
    {
        AvatarInjury.IcePack => IcePack,
        AvatarInjury.Strapping => Strapping,
        AvatarInjury.FoodPoisoning => "avatar/injuries/food-sweat",
        AvatarInjury.Neck => "avatar/injuries/neck-brace",
        AvatarInjury.Arm => "avatar/injuries/arm",
        AvatarInjury.Back => "avatar/injuries/back-sweat",
        AvatarInjury.Leg => "avatar/injuries/leg",
        _ => null,
    };

    /// <summary>The hand that belongs to the drawing, in the player's own skin.</summary>
    public static string? InjuryHand(AvatarInjury injury) => injury switch
    {
        AvatarInjury.Arm => "avatar/injuries/arm-hand",
        AvatarInjury.Leg => "avatar/injuries/leg-hand",
        _ => null,
    };

    /// <summary>
    /// Null leaves the choice to DrawEyes. Where there is a picture the prefab does not blink,
    /// since ShutEyes would replace it.
    /// </summary>
    public static string? InjuryEyes(AvatarInjury injury) => injury switch
    {
        AvatarInjury.Flu => "avatar/injuries/flu-eyes",
        AvatarInjury.FoodPoisoning => "avatar/injuries/food-eyes",
        AvatarInjury.Back => "avatar/injuries/back-eyes",
        _ => null,
    };

    /// <summary>
    /// An injury without a mouth here gets Frown, as the prefab treats an injured player as Gutted.
    /// </summary>
    public static string? InjuryMouth(AvatarInjury injury) => injury switch
    {
        AvatarInjury.Flu => "avatar/injuries/flu-mouth",
        AvatarInjury.FoodPoisoning => "avatar/injuries/food-mouth",
        _ => null,
    };
}

/// <summary>Draws pictures as flat shapes.</summary>
public static class SilhouetteMaterial
{
    private static Material? shared;
    public static Material Shared => shared ??= Material.Silhouette();
}
