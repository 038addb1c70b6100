/*
 * Gives each trait its icon and colour, and writes the sentences about it. LookOf finds the icon
 * and the situation by the trait's type, while Effects reads its modifiers; the text methods join
 * the two. They build a sentence only when Skill can sum the effects up in one word, and otherwise
 * use the trait's own description or a stock line. WhenLine trims what CoachLine wrote, so the
 * wording of both has to change together.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How each trait looks as a badge, and the words for what it does.</summary>
public static class AttributeIcons
{
    /// <param name="when">The situation in which it works; empty for every ball.</param>
    /// <param name="struck">A weakness that mirrors a strength: its icon is struck through.</param>
    public readonly record struct Look(string icon, string when, bool struck = false);

    public enum Tone { Strength, Weakness }

    public const string ResourceFolder = "icons/attributes/", Fallback = "star";
    /// <summary>
    /// Points that one level adds to a shown value. The trait's own modifiers have to grow by the
    /// same step, or the value promised before an upgrade won't match the one shown after it.
    /// </summary>
    private const int PerLevel = 2;

    /// <summary>
    /// Looked up by exact type, so a subclass needs its own entry. The situations are lower case
    /// because they are set into the middle of sentences; Capital raises them where they stand
    /// alone.
    /// </summary>
    private static readonly Dictionary<Type, Look> looks = new()
    {
        [typeof(BigHitterAttribute)] = new("umpire", ""),
        [typeof(TheWallAttribute)] = new("wall", ""),
        [typeof(FinisherAttribute)] = new("flag", "in the death overs"),
        [typeof(ThrivesAgainstSpinAttribute)] = new("spin", "against spin"),
        [typeof(ThrivesAgainstSeamAttribute)] = new("seam", "against seam"),
        [typeof(SpecialistChasingAttribute)] = new("floodlight", "when chasing"),
        [typeof(SpecialistBattingFirstAttribute)] = new("sunrise", "when batting first"),
        [typeof(FlatTrackBully)] = new("flat", "on flat tracks"),
        [typeof(ThrivesOnCrackedPitches)] = new("cracked", "on cracked pitches"),
        [typeof(ThrivesOnGreenBelts)] = new("tuft", "on green belts"),
        [typeof(ThrivesAgainstNewBall)] = new("newball", "in the first six overs"),
        [typeof(MiddleOversMaestroAttribute)] = new("sweetspot", "in the middle overs"),
        [typeof(EyeInAttribute)] = new("eye", "after facing 15 balls"),
        [typeof(PoorAgainstSpinAttribute)] = new("spin", "against spin", true),
        [typeof(PoorAgainstSeamAttribute)] = new("seam", "against seam", true),
        [typeof(PoorAgainstNewBallAttribute)] = new("newball", "in the first six overs", true),
        [typeof(PoorOnCrackedPitchesAttribute)] = new("cracked", "on cracked pitches", true),
        [typeof(PoorOnGreenBeltsAttribute)] = new("tuft", "on green belts", true),
        [typeof(BattingOutOfPositionAttribute)] = new("swap", "in this batting spot"),
        [typeof(InFormBattingAttribute)] = new("flame", "while in form"),
        [typeof(DeathBowlerAttribute)] = new("skull", "in the death overs"),
        [typeof(PartnershipBreakerAttribute)] = new("pair", "once a stand passes 20"),
        [typeof(StockBowlerAttribute)] = new("shield", ""),
        [typeof(SpeedsterBowlerAttribute)] = new("bolt", ""),
        [typeof(PowerplaySpecialistAttribute)] = new("circle", "in the powerplay"),
        [typeof(UnconventionalActionBowler)] = new("loop", "to new batters"),
        [typeof(MiddleOversSqueezeAttribute)] = new("squeeze", "in the middle overs"),
        [typeof(MysterySpinnerAttribute)] = new("mystery", ""),
        [typeof(ErraticBowlerAttribute)] = new("zigzag", ""),
        [typeof(PoorDeathBowlerAttribute)] = new("skull", "in the death overs", true),
        [typeof(PoorPowerPlayBowler)] = new("circle", "in the powerplay", true),
        [typeof(InFormBowlerAttribute)] = new("comet", "while in form"),
        [typeof(InjuryProneAttribute)] = new("bone", ""),
    };

    public static IReadOnlyCollection<Type> KnownTypes => looks.Keys;

    /// <summary>Stored levels start at 0, shown ones at 1.</summary>
    public static int Levels => PlayerAttribute.MAX_UPGRADE_LEVEL_ALLOWED + 1;

    /// <summary>
    /// Null and unlisted types get a star, no situation and no slash, which spares the callers a
    /// null check.
    /// </summary>
    private static Look LookOf(PlayerAttribute? attribute) =>
        attribute != null && looks.TryGetValue(attribute.GetType(), out var look) ? look : new(Fallback, "");

    public static string IconName(PlayerAttribute? attribute) => LookOf(attribute).icon;

    /// <summary>A sign by its name; one that isn't drawn is a star.</summary>
    public static Sprite? Picture(string? icon) => Prefabs.loadSprite(ResourceFolder + icon) ?? Prefabs.loadSprite(ResourceFolder + Fallback);

    /// <summary>
    /// The star comes from LookOf here, for a null or unlisted trait, and not from a second load as
    /// in Picture.
    /// </summary>
    public static Sprite? Icon(PlayerAttribute? attribute) => Prefabs.loadSprite(ResourceFolder + IconName(attribute));
    public static string When(PlayerAttribute? attribute) => LookOf(attribute).when;
    public static bool IsStruck(PlayerAttribute? attribute) => LookOf(attribute).struck;
    public static bool IsBadge(PlayerAttribute? attribute) => attribute is not (null or MentalAttribute);
    public static bool IsCaution(PlayerAttribute? attribute) => attribute is InjuryProneAttribute;
    public static bool HasRing(PlayerAttribute? attribute) => attribute?.isUpgradableAttribute() == true;
    /// <summary>
    /// HasRing goes first: it rules out null, and a trait that can't be upgraded is never at the
    /// top, whatever level it stores.
    /// </summary>
    public static bool IsTopLevel(PlayerAttribute? attribute) => HasRing(attribute) && attribute!.attributeLevel >= PlayerAttribute.MAX_UPGRADE_LEVEL_ALLOWED;
    public static Tone ToneOf(PlayerAttribute? attribute) => attribute?.isNegativeAttribute() == true ? Tone.Weakness : Tone.Strength;

    /// <summary>
    /// Caution is tested before tone, so an injury-prone player's disc is yellow even if the trait
    /// counts as negative.
    /// </summary>
    public static Color DiscColour(PlayerAttribute? attribute) =>
        IsCaution(attribute) ? VornColor.ALERT_YELLOW : ToneOf(attribute) == Tone.Weakness ? VornColor.BANNER_NEGATIVE : VornColor.BANNER_POSITIVE;

    /// <summary>
    /// The cast to long matters for int.MinValue, on which Math.Abs would throw as an int.
    /// </summary>
    public static string Signed(int value) => value > 0 ? "+" + value : "−" + Math.Abs((long)value);

    public static List<(string Skill, int Value)> Effects(PlayerAttribute? attribute)
    {
        if (attribute == null) return [];
        // The order counts: Skill matches Consistency before Aggression and Control before
        // Incisiveness, and the text methods take the first entry as the value to show.
        List<(string, int Value)> all =
        [
            ("Consistency", attribute.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY()), ("Aggression", attribute.getRawAggressionModifier_ONLY_USE_FOR_DISPLAY()),
            ("Control", attribute.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY()), ("Incisiveness", attribute.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY()),
        ];
        // Zeros have to go, because Skill tells the cases apart by the length of the list.
        // Modifiers of 0, 0, 4 and 4 leave two equal entries, which read as "bowling".
        return all.FindAll(effect => effect.Value != 0);
    }

    /// <summary>One word for what it changes, if there is one.</summary>
    private static string? Skill(List<(string Skill, int Value)> effects) => effects switch
    {
        [var only] => only.Skill,
        [("Consistency", var a), ("Aggression", var b)] when a == b => "batting",
        [("Control", var a), ("Incisiveness", var b)] when a == b => "bowling",
        _ => null,
    };

    /// <summary>
    /// Brings its own space, so a trait without a situation leaves no gap before the full stop.
    /// </summary>
    private static string Spaced(string when) => when.Length == 0 ? "" : " " + when;

    private static string Capital(string words) => NumberWords.Capital(words) ?? "";

    /// <summary>
    /// An upgradable trait with 6 on both batting skills, asked for one level up, reads "+8 batting
    /// against seam" if seam is its situation. Without a ring levelsUp changes nothing.
    /// </summary>
    public static string EffectLine(PlayerAttribute? attribute, int levelsUp = 0)
    {
        var effects = Effects(attribute);
        // Also taken when there are no effects or they differ in size. Past this line effects has
        // at least one entry.
        if (Skill(effects) is not { } skill) return attribute?.getDescription() ?? "";
        return $"{Signed(effects[0].Value + (HasRing(attribute) ? PerLevel * levelsUp : 0))} {skill}{Spaced(When(attribute))}";
    }

    /// <summary>
    /// Stored level 1 is shown as 2, so the next one is 3: hence the two added. Meant for a trait
    /// below the top level, since it names the level after the present one.
    /// </summary>
    public static string UpgradeLine(PlayerAttribute attribute) =>
        $"Level {attribute.attributeLevel + 2} of {Levels}: {EffectLine(attribute, 1)}, up from {(Effects(attribute) is [var first, ..] ? Signed(first.Value) : "")}.";

    public static string RemovalLine(PlayerAttribute? attribute)
    {
        if (IsCaution(attribute)) return "He's hurt no more often than anyone, and worth his full price.";
        var effects = Effects(attribute);
        // Only a single loss can be put as a sentence: -4 on both batting skills against spin
        // gives "He stops losing 4 batting against spin." Mixed effects and gains get the stock
        // line.
        return Skill(effects) is not { } skill || effects[0].Value >= 0 ? "Use some coins to remove this negative attribute."
            : $"He stops losing {-effects[0].Value} {skill}{Spaced(When(attribute))}.";
    }

    public static string CoachLine(PlayerAttribute? attribute)
    {
        var effects = Effects(attribute);
        if (Skill(effects) is not { } skill) return attribute?.getDescription() ?? "";
        // One sign speaks for all effects: Skill accepts a pair only if both values are equal, and
        // zeros are already gone.
        bool up = effects[0].Value > 0;
        string when = When(attribute);
        // WhenLine relies on the opening "He " or "It " and on the closing full stop.
        return skill is "batting" or "bowling"
            ? $"He {(skill == "bowling" ? "bowls" : "bats")} {(up ? "better" : "worse")} {(when.Length == 0 ? "every ball" : when)}."
            : $"It {(up ? "lifts" : "lowers")} his {skill}{Spaced(when)}.";
    }

    public static string CoachLine(PlayerAttribute? attribute, Player? player) =>
        CoachLine(attribute) + (Belongs(attribute, player) is { } spot ? $" He's a {spot}." : "");

    /// <summary>Where a batter who stands in the wrong place is at home.</summary>
    private static string? Belongs(PlayerAttribute? attribute, Player? player)
    {
        // Other traits and players without a batting type have no spot to name, and CoachLine then
        // adds nothing.
        if (attribute is not BattingOutOfPositionAttribute || player?.batsmanType is not { } type) return null;
        string role = RoleWords.Batting(type);
        // The empty check must come before role[0] is read. A description that yields no batting
        // position gives null as well.
        return string.IsNullOrEmpty(role) || BatsmanType.parseBattingPosition(type.description) is not { } position ? null
            : $"{char.ToLowerInvariant(role[0])}{role[1..]}, best {BattingSlots.Place(position)}";
    }

    /// <summary>The short line under a card's title.</summary>
    public static string WhenLine(PlayerAttribute? attribute)
    {
        string line = CoachLine(attribute);
        // Both openings are three characters long, so "He bats worse against spin." ends up as
        // "Bats worse against spin". A description standing in for the sentence is trimmed in the
        // same way.
        if (line.StartsWith("He ", StringComparison.Ordinal) || line.StartsWith("It ", StringComparison.Ordinal)) line = Capital(line[3..]);
        return line.EndsWith('.') ? line[..^1] : line;
    }

    /// <summary>
    /// For a batter out of position, his proper spot replaces the usual line.
    /// </summary>
    public static string WhenLine(PlayerAttribute? attribute, Player? player) => Belongs(attribute, player) is { } spot ? Capital(spot) : WhenLine(attribute);

    public static string WhenTitle(PlayerAttribute? attribute) => When(attribute) is { Length: > 0 } when ? Capital(when) : "Now";

    /// <summary>
    /// The level counts from 0, as stored. A trait with 6 at level 1 gives 6 + (3 - 1) * 2 = 10 for
    /// level 3, and less than 6 for a lower level. Only the first effect is used; without effects
    /// the result is 0.
    /// </summary>
    public static int ValueAt(PlayerAttribute? attribute, int level) =>
        Effects(attribute) is [var first, ..] ? first.Value + (HasRing(attribute) ? (level - attribute!.attributeLevel) * PerLevel : 0) : 0;

    public static string LevelText(PlayerAttribute attribute) => $"{attribute.attributeLevel + 1} of {Levels}{(IsTopLevel(attribute) ? " · max" : "")}";
}
