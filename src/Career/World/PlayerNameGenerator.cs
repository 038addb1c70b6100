namespace Kestova.Career;

/// <summary>Gives a generated player a name that fits his country.</summary>
public partial class PlayerNameGenerator
{
    public static string getRandomName(Country country)
    {
        var (firstNames, lastNames) = poolsOf(country);
        string first, last;
        do (first, last) = (oneOf(firstNames), oneOf(lastNames));
        while (first == last);
        return $"{first} {last}";
    }

    private static string oneOf(string[] names) => names[Chance.Below(0, names.Length)];

    private static (string[] first, string[] last) poolsOf(Country country)
    {
        if (isAny(Country.INDIA)) return (indianFirstNames, indianLastNames);
        if (isAny(Country.AUSTRALIA)) return (australianFirstNames, australianLastNames);
        if (isAny(Country.NEW_ZEALAND)) return (nzFirstNames, nzLastNames);
        if (isAny(Country.ENGLAND, Country.SCOTLAND)) return (englandFirstNames, englandLastNames);
        if (isAny(Country.PAKISTAN, Country.AFGHANISTAN)) return (pakistanFirstNames, pakistanLastNames);
        if (isAny(Country.BANGLADESH)) return (bangladeshFirstNames, bangladeshLastNames);
        if (isAny(Country.SRI_LANKA)) return (sriLankanFirstNames, sriLankanLastNames);
        if (isAny(Country.SOUTH_AFRICA, Country.ZIMBABWE)) return (southafricaFirstNames, southafricaLastNames);
        if (isAny(Country.WEST_INDIES)) return (westIndiesFirstNames, westIndiesLastNames);
        if (isAny(Country.IRELAND)) return (irishFirstNames, irishLastNames);
        throw new VornShouldNotBeHereException();

        bool isAny(params ReadOnlySpan<Country> countries) => countries.Contains(country);
    }
}
