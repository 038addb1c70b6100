/*
 * Names the seven currencies and ties each to a .NET culture name, which alone decides equality
 * and hash; the display name plays no part.
 */
namespace Kestova.Career;

/// <summary>A currency a career can be kept in; known by its culture name.</summary>
public class CurrencyType(string type, string name)
{
    public static readonly CurrencyType INDIAN_RUPEE = new("en-IN", "Indian Rupee");
    public static readonly CurrencyType PAKISTAN_RUPEE = new("ur-PK", "Pakistan Rupee");
    public static readonly CurrencyType AFGHANI = new("ps-AF", "Afghani");
    public static readonly CurrencyType BANGLADESH_TAKA = new("bn-BD", "Bangladesh Taka");
    public static readonly CurrencyType DOLLAR = new("en-US", "Dollar");
    public static readonly CurrencyType BRITISH_POUND = new("en-GB", "British Pound");
    /// <summary>
    /// The euro belongs to many cultures; this one is tied to Irish English.
    /// </summary>
    public static readonly CurrencyType EURO = new("en-IE", "Euro");

    public readonly string type = type;
    public readonly string name = name;

    /// <summary>
    /// Written out by hand, so a new currency must be added here as well to be listed.
    /// </summary>
    public static List<CurrencyType> getCurrencyTypes() =>
        [INDIAN_RUPEE, PAKISTAN_RUPEE, AFGHANI, BANGLADESH_TAKA, DOLLAR, BRITISH_POUND, EURO];

    public override bool Equals(object? other) => other is CurrencyType currency && currency.type == type;
    public override int GetHashCode() => type.GetHashCode();
}
