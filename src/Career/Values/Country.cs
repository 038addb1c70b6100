/*
 * Lists the playing countries with their flag, currency and origin group, and finds or draws one
 * of them. parseCountry searches getAllCountries by exact name, while the random methods pick from
 * the weighted draw array, so a new country has to be entered in both to be found and to be drawn.
 * Both ways lead to the same shared instances, whose fields are read-only.
 */
namespace Kestova.Career;

/// <summary>The origin group from which a generated player takes his name and looks.</summary>
public enum Race { INDIAN, SIKH, WHITE, BLACK, BLACK_OR_WHITE }

/// <summary>A cricket country. Two countries are the same when their names are.</summary>
public class Country(string name, Race race, string flagName, CurrencyType currencyType)
{
    /// <summary>
    /// The countries must stay above the draw array: static fields are initialised in the order
    /// they are written, so an array placed higher would be filled with nulls.
    /// </summary>
    public static readonly Country AFGHANISTAN = new("Afghanistan", Race.INDIAN, "afghanistan", CurrencyType.AFGHANI);
    public static readonly Country AUSTRALIA = new("Australia", Race.WHITE, "australia", CurrencyType.DOLLAR);
    public static readonly Country BANGLADESH = new("Bangladesh", Race.INDIAN, "bangladesh", CurrencyType.BANGLADESH_TAKA);
    public static readonly Country ENGLAND = new("England", Race.WHITE, "england", CurrencyType.BRITISH_POUND);
    public static readonly Country IRELAND = new("Ireland", Race.WHITE, "ireland", CurrencyType.EURO);
    public static readonly Country SCOTLAND = new("Scotland", Race.WHITE, "scotland", CurrencyType.BRITISH_POUND);
    public static readonly Country INDIA = new("India", Race.INDIAN, "india", CurrencyType.INDIAN_RUPEE);
    public static readonly Country PAKISTAN = new("Pakistan", Race.INDIAN, "pakistan", CurrencyType.PAKISTAN_RUPEE);
    public static readonly Country NEW_ZEALAND = new("New Zealand", Race.WHITE, "newzealand", CurrencyType.DOLLAR);
    public static readonly Country SOUTH_AFRICA = new("South Africa", Race.BLACK_OR_WHITE, "southafrica", CurrencyType.DOLLAR);
    public static readonly Country SRI_LANKA = new("Sri Lanka", Race.INDIAN, "srilanka", CurrencyType.DOLLAR);
    public static readonly Country WEST_INDIES = new("West Indies", Race.BLACK, "westindies", CurrencyType.DOLLAR);
    public static readonly Country ZIMBABWE = new("Zimbabwe", Race.BLACK_OR_WHITE, "zimbabwe", CurrencyType.DOLLAR);

    // The big cricket countries stand here twice: they come up twice as often.
    private static readonly Country[] draw =
    [
        AUSTRALIA, AUSTRALIA, ENGLAND, ENGLAND, NEW_ZEALAND, SOUTH_AFRICA, SOUTH_AFRICA, ZIMBABWE, IRELAND,
        WEST_INDIES, PAKISTAN, SRI_LANKA, BANGLADESH, AFGHANISTAN, SCOTLAND, INDIA, INDIA,
    ];

    public readonly string name = name;
    public readonly string flagName = flagName;
    public readonly Race race = race;
    /// <summary>
    /// Does not identify the country: England and Scotland share the pound, and six countries share
    /// the dollar.
    /// </summary>
    public readonly CurrencyType currencyType = currencyType;

    /// <summary>
    /// Builds a new list on each call, so a caller may sort or shorten its own without touching the
    /// next one.
    /// </summary>
    public static List<Country> getAllCountries() =>
    [
        AFGHANISTAN, AUSTRALIA, BANGLADESH, ENGLAND, IRELAND, INDIA, NEW_ZEALAND, PAKISTAN, SCOTLAND, SOUTH_AFRICA, SRI_LANKA,
        WEST_INDIES, ZIMBABWE,
    ];

    /// <summary>None when no country is called exactly so.</summary>
    public static Country? parseCountry(string? text) => getAllCountries().Find(country => country.name == text);

    /// <summary>
    /// The array has 17 entries for 13 countries, so India holds two places of 17 and Ireland one.
    /// </summary>
    public static Country getRandomCountry() => draw[Chance.Below(0, draw.Length)];

    /// <summary>
    /// Repeats the draw until another country comes up, which leaves the weights of the others in
    /// proportion: without India, Australia has two places of the remaining 15. With null nothing
    /// is excluded, because Equals(null) is false and the first draw stands.
    /// </summary>
    public static Country getRandomCountryExcept(Country? country)
    {
        Country drawn;
        do drawn = getRandomCountry();
        while (drawn.Equals(country));
        return drawn;
    }

    /// <summary>
    /// The == operator is not overloaded and still compares references, so compare countries with
    /// Equals.
    /// </summary>
    public override bool Equals(object? other) => other is Country country && country.name == name;
    public override int GetHashCode() => name.GetHashCode();
    /// <summary>
    /// Gives the very text that parseCountry accepts, so a listed country survives the way to text
    /// and back.
    /// </summary>
    public override string ToString() => name;
}
