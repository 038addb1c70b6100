/*
 * Describes the towns that clubs come from and looks them up in the shared collection all. The
 * filtered lookups hand their condition to byTown, which filters and sorts by town. Lookups build
 * a new list, so a caller may sort or empty its result without changing all.
 */
namespace Kestova.Career;

public enum LocationSizeEnum { BIG_CITY, REGULAR_CITY }

/// <summary>A town that can be a club's home. Two towns of the same name are equal, whatever their countries.</summary>
public partial class Location
{
    private const LocationSizeEnum BIG = LocationSizeEnum.BIG_CITY;
    private const LocationSizeEnum REGULAR = LocationSizeEnum.REGULAR_CITY;

    public readonly string town;

    /// <summary>The words with which the name of a club from here begins.</summary>
    public readonly string teamPrefix;
    public readonly Country country;
    public readonly LocationSizeEnum locationSize;
    public readonly string? funFact;

    /// <summary>
    /// Without a prefix of its own, the town's name is used as the prefix too.
    /// </summary>
    public Location(string town, Country country, LocationSizeEnum locationSize, string? funFact = null)
        : this(town, town, country, locationSize, funFact) { }

    public Location(string town, string teamPrefix, Country country, LocationSizeEnum locationSize, string? funFact = null)
    {
        this.town = town;
        this.teamPrefix = teamPrefix;
        this.country = country;
        this.locationSize = locationSize;
        this.funFact = funFact;
    }

    public string getTownAndCountryString() => $"{town}, {country.name}";

    public static List<Location> getAllLocations() => [.. all];

    public static List<Location> getLocationsForCountry(Country country) => byTown(place => place.country.Equals(country));

    public static List<Location> getLocationsForCountryOfSize(Country country, LocationSizeEnum size) =>
        byTown(place => place.country.Equals(country) && place.locationSize == size);

    public override bool Equals(object? other) => other is Location place && place.town == town;
    /// <summary>
    /// Hashes the town alone because Equals compares the town alone. With the country added, equal
    /// towns could hash differently and get lost in sets and dictionaries.
    /// </summary>
    public override int GetHashCode() => town.GetHashCode();
    public override string ToString() => getTownAndCountryString();

    /// <summary>
    /// Ordinal order goes by character codes, so it is the same under any system language.
    /// </summary>
    private static List<Location> byTown(Func<Location, bool> wanted) => [.. all.Where(wanted).OrderBy(place => place.town, StringComparer.Ordinal)];
}
