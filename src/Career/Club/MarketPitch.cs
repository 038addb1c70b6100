/*
 * Builds the one-line pitch of a player. Kind reduces him to a key: an injury trait first, then
 * the first badge that has lines, then his role, then his age group. Lines turns that key into a
 * set of lines, a hash of his name picks one of them, and Fill writes his age into it.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>How a player of the market recommends himself. The same player always says the same.</summary>
public static partial class MarketPitch
{
    /// <summary>
    /// Both bounds are inclusive: 23 is still Young, 24 to 30 is Prime and 31 is already Veteran.
    /// </summary>
    public const int YoungAge = 23, VeteranAge = 31;
    public const string Opener = "Opener", Keeper = "Keeper", Quick = "Quick", Spinner = "Spinner", AllRounder = "All-rounder";
    public const string Young = "Young", Prime = "Prime", Veteran = "Veteran";

    private static readonly string[] Ones =
    [
        "", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten",
        "eleven", "twelve", "thirteen", "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen",
    ];
    private static readonly string[] Tens = ["", "", "twenty", "thirty", "forty", "fifty", "sixty", "seventy", "eighty", "ninety"];

    public static string Says(Player? player) => player == null ? "" : Says(Kind(player), player.name, player.age);

    /// <summary>
    /// The cast to uint keeps the index from going negative when the hash does; an unknown kind
    /// gives an empty string.
    /// </summary>
    public static string Says(string? kind, string? name, int age) =>
        Lines(kind) is { } lines ? Fill(lines[(uint)SeasonContract.NameHash(name) % lines.Length], age) : "";

    public static string Kind(Player player) =>
        Kind(player.currentSkill?.attributes, player.role, player.batsmanType, player.bowlerType, player.age);

    public static string Kind(IReadOnlyList<PlayerAttribute>? traits, PlayerRole? role, BatsmanType? batting, BowlerType? bowling, int age)
    {
        traits ??= [];
        if (traits.OfType<InjuryProneAttribute>().FirstOrDefault() is { } prone) return TraitWords.Title(prone);
        // Titles without an entry in Badges are passed over, so a later trait can still decide.
        return traits.Where(trait => TraitWords.IsBadge(trait) && !trait.isNegativeAttribute())
                .Select(TraitWords.Title).FirstOrDefault(Badges.ContainsKey)
            ?? RoleKind(role, batting, bowling)
            ?? (age <= YoungAge ? Young : age < VeteranAge ? Prime : Veteran);
    }

    public static string? RoleKind(PlayerRole? role, BatsmanType? batting, BowlerType? bowling)
    {
        if (role == null) return null;
        if (role.Equals(PlayerRole.WICKET_KEEPER)) return Keeper;
        if (role.Equals(PlayerRole.ALL_ROUNDER)) return AllRounder;
        if (role.Equals(PlayerRole.BATSMAN))
            return batting != null && BatsmanType.parseBattingPosition(batting.description) == BattingPosition.TOP_ORDER ? Opener : null;
        // Whoever is left is judged as a bowler; null sends Kind on to the age group.
        return bowling == null ? null : bowling.isQuick() ? Quick : bowling.style.isSpin() ? Spinner : null;
    }

    public static string[]? Lines(string? kind) =>
        kind == null ? null : Badges.GetValueOrDefault(kind) ?? Roles.GetValueOrDefault(kind) ?? Ages.GetValueOrDefault(kind);

    public static string Fill(string line, int age) => Braces.Fill(line, ("age", AgeWords(age)));

    /// <summary>
    /// 24 gives Tens[2] and Ones[4], twenty-four. The test for below 20 must precede the one for
    /// round tens, or 10 would read the blank Tens[1].
    /// </summary>
    public static string AgeWords(int age) => age switch
    {
        < 1 or > 99 => age.ToString(CultureInfo.InvariantCulture),
        < 20 => Ones[age],
        _ when age % 10 == 0 => Tens[age / 10],
        _ => $"{Tens[age / 10]}-{Ones[age % 10]}",
    };
}
