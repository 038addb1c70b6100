/*
 * Draws a cartoon look for a player and keeps the lists of part pictures it draws from. The public
 * lists are built once by the private helpers at the end, which turn numbers or names into picture
 * paths. generateNewAvatar first settles on one of three races, since the colour methods accept no
 * other, then draws colours and parts. Glasses and headgear are not drawn here, and turbanFor
 * chooses by name instead of by chance.
 */
namespace Kestova.Career;

/// <summary>Makes a random look, and holds the parts that looks are made from.</summary>
public class CustomAvatarGenerator
{
    /// <summary>
    /// Written out instead of using numbered because the order isn't the numeric one; it holds 1 to
    /// 14, each once.
    /// </summary>
    public static readonly List<AvatarItem> eligibleGlasses =
        parts(AvatarItemTypeEnum.GLASSES, "glasses/glasses_", 1, 2, 3, 4, 9, 10, 11, 12, 13, 14, 5, 6, 8, 7);

    /// <summary>
    /// Fifteen numbered styles and one named one make 16.
    /// </summary>
    public static readonly List<AvatarItem> eligibleHairs =
        [.. numbered(AvatarItemTypeEnum.HAIR, "hair/hairs_", 15), new("avatar/hair/long_curls", AvatarItemTypeEnum.HAIR)];

    /// <summary>Extra outcomes of the hair draw that leave the head shaved.</summary>
    public const int SHAVED_HEAD_ROLLS = 2;

    /// <summary>
    /// The count is the highest picture number, as numbering starts at 1. Raising it needs a
    /// picture for each new number.
    /// </summary>
    public static readonly List<AvatarItem> eligibleBeards = numbered(AvatarItemTypeEnum.BEARD, "beard/beard_", 13);
    public static readonly List<AvatarItem> eligibleStashes = numbered(AvatarItemTypeEnum.STASH, "stash/stash_", 9);
    public static readonly List<AvatarItem> eligibleLashes = numbered(AvatarItemTypeEnum.LASHES, "lashes/lashes_", 6);
    public static readonly List<AvatarItem> eligibleMouths = numbered(AvatarItemTypeEnum.MOUTH, "mouth/mouth_", 8);
    public static readonly List<AvatarItem> eligibleNoses = numbered(AvatarItemTypeEnum.NOSE, "nose/nose_", 5);

    public static readonly List<AvatarItem> eligibleHeadgear =
        headgear("cricket_hat", "cap_blue", "cap_green", "cap_red", "turban_green", "turban_orange", "turban_navy", "straw_hat", "baggy_green");

    /// <summary>No longer offered, but still worn in old careers.</summary>
    public static readonly List<AvatarItem> retiredHeadgear =
        headgear("cow_boy_hat", "police_hat", "pirate_hat", "tiger_hat", "cow_hat", "christmas_hat");

    /// <summary>
    /// The order matters: turbanFor uses the hash of a name as an index here, so adding or moving
    /// an entry gives players another turban. The paths repeat three entries of eligibleHeadgear.
    /// </summary>
    public static readonly string[] turbans =
    [
        "avatar/headgear/headgear_turban_navy", "avatar/headgear/headgear_turban_green", "avatar/headgear/headgear_turban_orange",
    ];

    /// <summary>
    /// Compared as whole words with exact capitals.
    /// </summary>
    public static readonly HashSet<string> southAsianNames =
    [
        "Ali", "Begum", "Chetty", "Govender", "Hussain", "Khan", "Maharaj", "Moodley", "Naicker", "Naidoo", "Patel", "Pillay",
        "Rashid", "Reddy", "Singh", "Ashwin", "Divashen", "Ebrahim", "Eeshaan", "Emershan", "Kiashan", "Mohammad", "Mohammed",
        "Muhammad", "Mujahid", "Muttaqeen", "Taahir", "Taariq", "Vikash", "Vinesh", "Yaseen",
    ];

    /// <summary>
    /// Without a name the drawn race stands, as the check by name finds nothing in null.
    /// </summary>
    public static CustomAvatar generateNewAvatar() =>
        generateNewAvatar(CoinFlip.flip(3) switch { 0 => Race.INDIAN, 1 => Race.WHITE, _ => Race.BLACK }, null);

    public static CustomAvatar generateNewAvatar(Race race, string? playerName)
    {
        // SIKH and BLACK_OR_WHITE have to be replaced before the colours are drawn, because
        // getSkinColor and getHairColor throw for them.
        if (race == Race.SIKH) race = Race.INDIAN;
        if (race == Race.BLACK_OR_WHITE) race = CoinFlip.flip() ? Race.BLACK : Race.WHITE;
        // A name tells more than a passport.
        if (hasSouthAsianName(playerName)) race = Race.INDIAN;

        // Set after the check by name, so that skin and hair follow the final race.
        var look = new CustomAvatar { skinColor = getSkinColor(race), hairColor = getHairColor(race) };
        // With 16 styles the draw covers 0 to 17. 0 to 15 are indexes of the list; 16 and 17 match
        // no style and leave hair null.
        int hair = Chance.Below(0, eligibleHairs.Count + SHAVED_HEAD_ROLLS);
        if (hair < eligibleHairs.Count) look.hair = eligibleHairs[hair].spriteName;
        // Beard and moustache are tossed for separately, so a face may get both, one or neither.
        if (CoinFlip.flip()) look.beard = oneOf(eligibleBeards);
        if (CoinFlip.flip()) look.stash = oneOf(eligibleStashes);
        // Lashes, mouth and nose are drawn without a toss, so each look has them.
        look.lashes = oneOf(eligibleLashes);
        look.mouth = oneOf(eligibleMouths);
        look.nose = oneOf(eligibleNoses);
        return look;
    }

    /// <summary>The same name always wears the same turban.</summary>
    public static string turbanFor(string playerName) => turbans[StableHash.Of(playerName) % (uint)turbans.Length];

    /// <summary>
    /// Any word of the name is enough, first or last. "Khan" counts, "khan" or a hyphenated
    /// "Khan-Smith" doesn't.
    /// </summary>
    public static bool hasSouthAsianName(string? playerName) =>
        !string.IsNullOrEmpty(playerName) && playerName.Split(' ').Any(southAsianNames.Contains);

    public static VornColor getSkinColor(Race race) => race switch
    {
        Race.INDIAN => VornColor.getRandomIndianSkin(),
        Race.WHITE => VornColor.getRandomLightSkin(),
        Race.BLACK => VornColor.getRandomDarkSkin(),
        _ => throw new VornShouldNotBeHereException(),
    };

    /// <summary>
    /// Two shades of black for INDIAN and BLACK, five browns and blondes for WHITE; the last arm of
    /// the inner switch takes the fifth outcome, 4.
    /// </summary>
    public static VornColor getHairColor(Race race) => race switch
    {
        Race.INDIAN or Race.BLACK => CoinFlip.flip() ? VornColor.HAIR_BLACK_NEW : VornColor.HAIR_LIGHT_BLACK_NEW,
        Race.WHITE => CoinFlip.flip(5) switch
        {
            0 => VornColor.HAIR_LIGHT_BROWN,
            1 => VornColor.HAIR_DARK_BROWN,
            2 => VornColor.HAIR_DARKEST_BROWN,
            3 => VornColor.HAIR_LIGHT_BLONDE,
            _ => VornColor.HAIR_BLONDE,
        },
        _ => throw new VornShouldNotBeHereException(),
    };

    /// <summary>
    /// Needs a list with at least one item, and an upper bound that is never drawn itself.
    /// </summary>
    private static string oneOf(List<AvatarItem> items) => items[Chance.Below(0, items.Count)].spriteName;

    /// <summary>
    /// The params collection takes both loose numbers, as for the glasses, and the range that
    /// numbered passes. "nose/nose_" and 3 give "avatar/nose/nose_3".
    /// </summary>
    private static List<AvatarItem> parts(AvatarItemTypeEnum kind, string path, params IEnumerable<int> numbers) =>
        [.. numbers.Select(number => new AvatarItem($"avatar/{path}{number}", kind))];

    private static List<AvatarItem> numbered(AvatarItemTypeEnum kind, string path, int count) => parts(kind, path, Enumerable.Range(1, count));

    private static List<AvatarItem> headgear(params string[] names) =>
        [.. names.Select(name => new AvatarItem("avatar/headgear/headgear_" + name, AvatarItemTypeEnum.HEADGEAR))];
}
