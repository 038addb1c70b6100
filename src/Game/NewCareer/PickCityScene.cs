/*
 * Holds the choice of a town while PickCityView draws it. Started lists the league's towns,
 * settles on one and hands both to the view; from then on a tap comes back through onCityTapped,
 * which stores the town and has the view show it. The choice sits in static fields, so it outlasts
 * the page, and the view knows a town only by its index in locations. The static helpers work out
 * the towns, the default and the nearest rival from the table of the maps.
 */
using System.Globalization;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The second step of a new career: the town in which the club is at home.</summary>
public sealed partial class PickCityScene : SceneWithoutManagerBaseBehavior, NextButtonInterface, BackButtonInterface
{
    private const string VillageGround = "Village ground";

    /// <summary>Where a player who has no wish begins.</summary>
    public static readonly IReadOnlyDictionary<LeagueType, string> BigCities = new Dictionary<LeagueType, string>
    {
        [LeagueType.INDIA] = "Mumbai", [LeagueType.PAKISTAN] = "Karachi", [LeagueType.BANGLADESH] = "Dhaka", [LeagueType.AUSTRALIA] = "Sydney",
        [LeagueType.NEW_ZEALAND] = "Auckland", [LeagueType.UNITED_KINGDOM] = "London", [LeagueType.SOUTH_AFRICA] = "Johannesburg",
        [LeagueType.SRI_LANKA] = "Colombo", [LeagueType.AFGHANISTAN] = "Kabul", [LeagueType.WEST_INDIES] = "Kingston",
    };

    private List<Location> locations = [];
    private PickCityView view = null!;

    public static void Register() => Pages.Register(Scene.PICK_CITY.name, () =>
    {
        // The frame must stand before the page is added, since Started looks up the safe area by
        // name under the same node.
        var (root, _) = NewCareerPage.Build(Scene.PICK_CITY);
        root.Add(new PickCityScene());
        return root;
    });

    protected override void Started()
    {
        locations = Cities(leaguePicked);
        // A kept town counts only if this league lists it. After this line the choice is not null,
        // which onClickNext relies on.
        if (selectedLocationState == null || !locations.Contains(selectedLocationState)) selectedLocationState = DefaultCity(leaguePicked, locations);
        view = PickCityView.Build(this, Node.Child("safe_area")!, leaguePicked, locations);
        // Show comes before Arrive: a fly-in blanks the board and puts the ball away, and a later
        // Show would spell the town at once.
        view.Show(locations.IndexOf(selectedLocationState), animate: false);
        bool flyIn = arriving;
        arriving = false;
        view.Arrive(flyIn);
    }

    protected override string getAssistantOverlayText() => Assistant.PICK_CITY;

    public string getNextButtonTitle() => "Next";

    public void onCityTapped(int index)
    {
        if (ReferenceEquals(locations[index], selectedLocationState)) return;
        selectedLocationState = locations[index];
        view.Show(index, animate: true);
    }

    public void onClickNext()
    {
        VornAnalytics.logEvent(LogKeys.EVENT_ONBOARDING_STEP, "city_chosen", selectedLocationState!.town);
        loadBuildTeamQov(leaguePicked, selectedLocationState);
    }

    public void onClickBack() => unloadActiveScene();

    /// <summary>All towns of a league, in the order of its map.</summary>
    public static List<Location> Cities(LeagueType league)
    {
        var places = TeamGenerator.leagueToCountriesMapping[league].SelectMany(Location.getLocationsForCountry).ToList();
        // A town on the map without a Location gives null, which OfType drops, so an index here
        // need not match the row in the map's table.
        return [.. PickCityTowns.Maps[league].towns.Select(town => places.Find(place => place.town == town.name)).OfType<Location>()];
    }

    public static Location DefaultCity(LeagueType league) => DefaultCity(league, Cities(league));

    /// <summary>
    /// An unknown or missing big city falls back on the first town; an empty list throws.
    /// </summary>
    public static Location DefaultCity(LeagueType league, List<Location> cities) => cities.Find(city => city.town == BigCities.GetValueOrDefault(league)) ?? cities[0];

    /// <summary>Of two that are equally near, the first on the map's list.</summary>
    public static Location? NearestRival(LeagueType league, Location home)
    {
        var map = PickCityTowns.Maps[league];
        var centre = Centre(map, home);
        Location? rival = null;
        float best = float.MaxValue;
        foreach (var city in Cities(league))
        {
            float distance = Vector2.Distance(Centre(map, city), centre);
            // A city must be nearer by more than .001 pixels to take the lead, so rounding can't
            // upset a tie: after 12, a distance of 11.9995 changes nothing. A league with only the
            // home town yields null.
            if (city.Equals(home) || distance >= best - .001f) continue;
            (rival, best) = (city, distance);
        }
        return rival;
    }

    /// <summary>The middle of a town's dot, in pixels of the map.</summary>
    public static Vector2 Centre(PickCityTowns.Map map, Location location)
    {
        var town = map.Of(location);
        return new((town.x + town.width * .5f) * map.width, (town.y + town.height * .5f) * map.height);
    }

    public static string LevelName() => VillageGround.ToUpperInvariant();

    public static string LevelSeats() => new Stadium().getStadiumCapacityForLevel(1).ToString("N0", CultureInfo.InvariantCulture) + " seats";
}
