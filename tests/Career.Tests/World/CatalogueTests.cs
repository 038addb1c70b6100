/*
 * Pins the sizes, and in places the order, of the tables of towns, names, sayings, avatar parts
 * and legends. Counts are written out by hand, so adding a row means changing the number here as
 * well. Public tables are read directly, and groups of pools of one type are gathered from their
 * class by Statics.
 */
using System.Reflection;

namespace Kestova.Career.Tests;

/// <summary>The long tables are complete: a lost row would only show after years of play.</summary>
public class CatalogueTests
{
    /// <summary>
    /// Big and regular towns of these thirteen countries add up to 42 + 228 = 270, the total that
    /// the next test expects.
    /// </summary>
    [Theory]
    [InlineData("India", 10, 28)]
    [InlineData("Pakistan", 4, 20)]
    [InlineData("Bangladesh", 1, 23)]
    [InlineData("Australia", 10, 20)]
    [InlineData("New Zealand", 0, 24)]
    [InlineData("England", 10, 14)]
    [InlineData("Ireland", 0, 6)]
    [InlineData("Scotland", 0, 2)]
    [InlineData("South Africa", 3, 21)]
    [InlineData("Sri Lanka", 0, 24)]
    [InlineData("Afghanistan", 0, 24)]
    [InlineData("West Indies", 4, 20)]
    [InlineData("Zimbabwe", 0, 2)]
    public void Every_country_has_its_towns(string name, int big, int regular)
    {
        Country country = Country.parseCountry(name)!;
        Assert.Equal(big, Location.getLocationsForCountryOfSize(country, LocationSizeEnum.BIG_CITY).Count);
        Assert.Equal(regular, Location.getLocationsForCountryOfSize(country, LocationSizeEnum.REGULAR_CITY).Count);
    }

    [Fact]
    public void The_tables_hold_every_entry()
    {
        List<Location> towns = Location.getAllLocations();
        Assert.Equal(270, towns.Count);
        // Town and country are compared as a pair, so two countries may each have a town of the
        // same name.
        Assert.Equal(270, towns.Select(town => (town.town, town.country.name)).Distinct().Count());
        Assert.Equal(8, towns.Count(town => town.funFact != null));
        // As many names as the largest league in GenerationTests has clubs, and no two clubs there
        // may share one.
        Assert.Equal(38, TeamName.getAllTeamNames().Distinct().Count());
        Assert.Equal(150, PlayerProfile.sikhFirstNames.Distinct().Count());
        Assert.Equal([21, 18, 20, 13, 14, 13], ReleaseSays.Pools.Values.Select(lines => lines.Length));
        // The numbers stand in the order in which reflection hands over the fields, here and for
        // the name pools below, so a new list needs its number in the right place.
        Assert.Equal([14, 16, 13, 9, 6, 8, 5, 9, 6], Statics<List<AvatarItem>>(typeof(CustomAvatarGenerator)).Select(parts => parts.Count));
        Assert.Equal(
            [146, 97, 100, 98, 84, 49, 81, 34, 99, 40, 100, 100, 90, 46, 70, 45, 100, 100, 100, 99],
            Statics<string[]>(typeof(PlayerNameGenerator)).Select(pool => pool.Length));
    }

    [Fact]
    public void English_towns_stand_in_the_order_of_their_names()
    {
        List<Location> towns = Location.getLocationsForCountry(Country.ENGLAND);
        Assert.Equal(["Birmingham", "Brighton & Hove", "Cambridge", "Cardiff"], towns.Take(4).Select(town => town.town));
        // Only both ends of the list are compared. "South London" comes before "Southampton"
        // because a space sorts before a letter.
        Assert.Equal(["South London", "Southampton", "Stretford", "Taunton", "Truro"], towns.TakeLast(5).Select(town => town.town));
    }

    [Fact]
    public void Legends_are_listed_by_country()
    {
        List<IconPlayer> icons = PlayerIcons.icons;
        Assert.Equal(31, icons.Distinct().Count());
        // GroupBy keeps the order in which each country first appears, so this checks the order of
        // the list too. The counts add up to the 31 above.
        Assert.Equal(
            "India 9, Australia 6, England 3, Pakistan 3, South Africa 2, Sri Lanka 2, West Indies 2, Zimbabwe 2, New Zealand 2",
            string.Join(", ", icons.GroupBy(icon => icon.profile.nationality.name).Select(group => $"{group.Key} {group.Count()}")));
        Skill last = icons[^1].currentSkill;
        Assert.Equal((54, 48, 91, 80), (last.consistency, last.aggression, last.economy, last.incisiveness));
    }

    /// <summary>
    /// Takes only public static fields declared as exactly T: a pool that is made private or given
    /// another declared type drops out of the counts.
    /// </summary>
    private static List<T> Statics<T>(Type owner) =>
        [.. owner.GetFields(BindingFlags.Public | BindingFlags.Static).Where(field => field.FieldType == typeof(T)).Select(field => (T)field.GetValue(null)!)];
}
