// Player builds have neither the tour nor the gallery.
#if DEBUG
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>
/// Every page, popup and state can be read in any window, whatever clubs, players, towns and sponsors are called.
/// With usual names <see cref="EveryPageTest"/> reads the pages.
/// </summary>
public sealed class WordsTest : EveryStopTest
{
    /// <summary>In u. The game is never narrower than 277; what still fits below that has room for longer words.</summary>
    private static readonly int[] widths = [337, 300, 277, 252, 240];

    /// <summary>These may end with "…" where a surname or a nickname alone has no room.</summary>
    private static readonly string[] longWords =
        ["Thiruvananthapuram-on-the-Hill", "Wanderers", "Visakhapatnam", "Thunderbolts", "Rajuvaripeta", "Maximiliana", "Featherstonehaugh", "Confectioners"];

    [Fact]
    public void Every_page_can_be_read() => Read(PageStops);

    [Fact]
    public void Every_popup_can_be_read() => Read(PopupStops);

    [Fact]
    public void Every_state_of_the_tour_can_be_read() => Read(StateStops);

    [Fact]
    public void What_comes_late_can_be_read() => Read(
    [
        new("season complete", "end-of-season", Scene.CALENDAR, () => { }),
        new("menu after the season", "end-of-season", Scene.MAIN_MENU, () => { }),
        new("cup of many clubs", "ten-seasons", Scene.KNOCKOUT_CUP, () => { }),
        new("table of the champions league", "champions-league", Scene.STANDINGS, () => { }),
        new("calendar of the champions league", "champions-league", Scene.CALENDAR, () => { }),
        new("super over", "super-over", Scene.BATTING_VIEW, () => Tap("info")),
        new("rain", "rain-delay", Scene.BATTING_VIEW, () => Tap("info")),
        new("window shuts", "window-shutting", Scene.MARKET, () => { }),
    ]);

    [Fact]
    public void Popups_about_a_player_can_be_read() => Read(new (string Name, Action<Player> Open)[]
    {
        ("bonus", player => PlayerEventOverlay.loadWantABonusOverlay(player, 20_000)),
        ("flu", player => PlayerEventOverlay.loadSicknessOverlay(player, 20_000)),
        ("food poisoning", player => PlayerEventOverlay.loadFoodPoisoningOverlay(player, 20_000)),
        ("gym", player => PlayerEventOverlay.loadWantToHitTheGym(player)),
        ("family", PlayerEventOverlay.loadFamilyCovidEmergency),
        ("time off", PlayerEventOverlay.loadMentalHealthTimeoff),
        ("release", player => ReleasePlayerOverlay.load(player, 1_250_000, () => { })),
        ("free release", player => ReleasePlayerOverlay.load(player, 0, () => { })),
        ("sale", player => ReleasePlayerOverlay.Sell(player, TransferMarket.Rivals(GameManager.currentGame)[0], 1_250_000, () => { })),
        ("listing", player => ReleasePlayerOverlay.PutUpForSale(player, () => { })),
        ("stand-in keeper", player => StandInKeeperOverlay.load(player, () => { })),
        ("injury", player =>
        {
            player.injuryStatus.generateSickness(PlayerEventOverlay.FOOD_POISONING);
            BannersInjuryOverlay.load(player);
        }),
        ("checklist", _ => RosterTeamChecklistOverlay.load(null)),
    }.Select(popup => new TourStops.Stop(popup.Name, "mid-season", Scene.ROSTER_USER, () => popup.Open(GameManager.currentGame.playerTeam.players[7]), 1)));

    private void Read(IEnumerable<TourStops.Stop> stops)
    {
        List<string> faults = [];
        foreach (var stop in stops.ToArray())
        {
            Open(stop, widths[0], GiveLongNames);
            foreach (int width in widths)
            {
                Turn(width);
                faults.AddRange(WordClashes.Now(IsLong).Distinct().Select(fault => $"{stop.Name}, {width} wide: {fault}"));
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>Folders are named by players, too.</summary>
    private static bool IsLong(string words) => words.StartsWith("…/", StringComparison.Ordinal)
        || words.TrimEnd('…').Split(' ', '(').Any(word => word.Length > 1 && longWords.Any(one => one.StartsWith(word, StringComparison.OrdinalIgnoreCase)));

    private static void GiveLongNames()
    {
        var game = GameManager.currentGame;
        foreach (var club in game.divisions.SelectMany(division => division.teams).Union(game.currentSeason.teams))
        {
            club.name = club.isUserTeam() ? "Thiruvananthapuram Wanderers X" : "Visakhapatnam Thunderbolts XI";
            club.location = new Location("Thiruvananthapuram-on-the-Hill", club.country, club.location.locationSize);
            for (int i = 0; i < club.players.Count; i++) club.players[i].name = "Venkatanarasimha Rajuvaripeta " + (char)('A' + i);
        }
        foreach (var sponsor in Enum.GetValues<SponsorSlotEnum>().SelectMany(game.sponsoring.offersFor)) sponsor.info = new("Featherstonehaugh Confectioner", sponsor.info.spritePath);
        GameManager.rirerIraz.playerName = "Maximiliana Featherstonehaughs";
    }
}
#endif
