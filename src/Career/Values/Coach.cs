/*
 * Holds the five coaches on offer as shared instances, each with its name, pictures, sales text
 * and a locked flag. getAllCoaches gives them in display-ready order with the two unlocked ones
 * first. Coaches are compared by name and picture, so one built elsewhere from the same two values
 * equals the shared one, whatever its bonus or lock says.
 */
namespace Kestova.Career;

/// <summary>A head coach to choose from. His bonus is shown, but no rule pays it.</summary>
public class Coach(string name, string spriteName, string bonus, string bonusSpriteName, string longDescription, bool isLocked)
{
    public static readonly Coach TAVI_RENDO_ALTERNATE = new("Tavi Rendo", "coaches/indian_man", "+1 Spins", "investments/wheel_circle",
        "Pick me for an extra Wheel of Fortune spin at the start of every season!", true);

    /// <summary>How older careers spell the next coach.</summary>
    public const string OSKAR_PELLOW_LEGACY_MISSPELLING = "Oskar Pelow";

    /// <summary>
    /// Equality compares the name exactly, so a coach carrying the legacy spelling above does not
    /// equal this one.
    /// </summary>
    public static readonly Coach OSKAR_PELLOW = new("Oskar Pellow", "coaches/old_man", "+50k Cash", "icons/coins/cash_2",
        "Pick me for some extra cash at the start of every season. Cash is king in Kestova & used to upgrade your club, buy players etc!", false);

    public static readonly Coach CORVIN_CARROW_ALTERNATE = new("Corvin Carrow", "coaches/young_man", "+5 Coins", "icons/coins/coin",
        "Pick me for a few extra coins at the start of every season. Coins let you perform special actions like immediately heal an injured player!", false);

    public static readonly Coach JONAH_TREMAIN = new("Jonah Tremain", "coaches/black_man", "+100k Cash", "icons/coins/pile_med",
        "Pick me for lots of extra cash at the start of every season. I promise you won't regret it!", true);

    public static readonly Coach NADIA_QUIST = new("Nadia Quist", "coaches/woman", "+10 Coins", "icons/coins/sack",
        "Pick me for lots of extra coins at the start of every season. Coins are king when you are a Kestova!", true);

    public string name = name;
    public string spriteName = spriteName;
    public string bonus = bonus;
    public string bonusSpriteName = bonusSpriteName;
    public string longDescription = longDescription;
    /// <summary>
    /// Sits on the shared instance: a change shows up in each list that getAllCoaches has given out
    /// or will give out.
    /// </summary>
    public bool isLocked = isLocked;

    /// <summary>
    /// Cuts at the first blank: "Tavi Rendo" has it at index 4 and gives "Tavi". Without a blank
    /// (-1), or with one at the very start (0), the whole name comes back, and a null name stays
    /// null.
    /// </summary>
    public string firstName => name?.IndexOf(' ') is > 0 and var blank ? name[..blank] : name!;

    public static List<Coach> getAllCoaches() => [CORVIN_CARROW_ALTERNATE, OSKAR_PELLOW, TAVI_RENDO_ALTERNATE, JONAH_TREMAIN, NADIA_QUIST];

    public override bool Equals(object? other) => other is Coach coach && coach.name == name && coach.spriteName == spriteName;
    /// <summary>
    /// Uses the name alone, which still agrees with Equals, since equal coaches have equal names.
    /// </summary>
    public override int GetHashCode() => name.GetHashCode();
}
