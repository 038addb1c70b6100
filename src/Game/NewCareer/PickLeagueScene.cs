using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The first step of a new career: the country in whose league the club will play.</summary>
public sealed partial class PickLeagueScene : SceneWithoutManagerBaseBehavior, NextButtonInterface, BackButtonInterface, IShowAssistantOverlayOnFirstVisit
{
    public readonly record struct League(string name, LeagueType type, string flag);

    public static readonly League[] Leagues =
    [
        new("India", LeagueType.INDIA, "india"), new("Pakistan", LeagueType.PAKISTAN, "pakistan"), new("Bangladesh", LeagueType.BANGLADESH, "bangladesh"),
        new("Australia", LeagueType.AUSTRALIA, "australia"), new("New Zealand", LeagueType.NEW_ZEALAND, "newzealand"),
        new("UK & Ireland", LeagueType.UNITED_KINGDOM, "united_kingdom"), new("South Africa", LeagueType.SOUTH_AFRICA, "southafrica"),
        new("Sri Lanka", LeagueType.SRI_LANKA, "srilanka"), new("Afghanistan", LeagueType.AFGHANISTAN, "afghanistan"),
        new("West Indies", LeagueType.WEST_INDIES, "westindies"),
    ];

    private PickLeagueView view = null!;

    /// <summary>The next page begins with a flight over it.</summary>
    private LevelArt.Request village = null!;

    public static void Register() => Pages.Register(Scene.PICK_LEAGUE.name, () =>
    {
        var (root, safeArea) = NewCareerPage.Build(Scene.PICK_LEAGUE);
        root.Add(new PickLeagueScene());
        return root;
    });

    protected override void Started()
    {
        if (indexRegionSelected < 0 || indexRegionSelected >= Leagues.Length)
            indexRegionSelected = HomeLeague(DeviceUtcOffset(), RegionOf($"{DeviceFacts.Language}-{DeviceFacts.Country}"));
        view = PickLeagueView.Build(this, Node.Child("safe_area")!);
        view.Show(indexRegionSelected, animate: false);
        view.Arrive(coachComing: isSceneBeingShownForTheFirstTime() && !GameManager.DEBUG_isDebugMode);
        village = GroundCamera.Ahead();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        village?.LetGo();
    }

    protected override string getAssistantOverlayText() => Assistant.QOV_INTRO;

    protected override Coach getAssistantCoach() => GameManager.selectedCoach;

    public string getNextButtonTitle() => "Next";

    public void onLeagueTapped(int index)
    {
        if (index == indexRegionSelected) return;
        indexRegionSelected = index;
        view.Show(index, animate: true);
    }

    public void onClickNext()
    {
        var league = Leagues[indexRegionSelected];
        VornAnalytics.logEvent(LogKeys.EVENT_ONBOARDING_STEP, "league_chosen", league.name);
        loadPickCity(league.type);
    }

    public void onClickBack()
    {
        indexRegionSelected = -1;
        ForgetAbandonedCareer();
        unloadActiveScene();
    }

    /// <summary>A career that was made on the way and then backed out of is neither kept nor saved.</summary>
    public static void ForgetAbandonedCareer() => GameManager.LeaveCareer();

    // ---- the player's own league -----------------------------------------------------------------

    public static TimeSpan DeviceUtcOffset()
    {
        try { return TimeZoneInfo.Local.GetUtcOffset(StageClock.UtcNow); }
        catch (Exception error) when (error is TimeZoneNotFoundException or InvalidTimeZoneException or ArgumentException) { return TimeSpan.Zero; }
    }

    /// <summary>"GB" of "en-GB"; empty for a name without a region of two letters.</summary>
    public static string RegionOf(string culture)
    {
        int at = culture.LastIndexOfAny(['-', '_']);
        return at >= 0 && culture.Length - at == 3 ? culture[(at + 1)..].ToUpperInvariant() : "";
    }

    public static LeagueType? RegionLeague(string region) => region switch
    {
        "IN" => LeagueType.INDIA,
        "PK" => LeagueType.PAKISTAN,
        "BD" => LeagueType.BANGLADESH,
        "AU" => LeagueType.AUSTRALIA,
        "NZ" => LeagueType.NEW_ZEALAND,
        "GB" or "IE" => LeagueType.UNITED_KINGDOM,
        "ZA" => LeagueType.SOUTH_AFRICA,
        "LK" => LeagueType.SRI_LANKA,
        "AF" => LeagueType.AFGHANISTAN,
        "AG" or "BB" or "DM" or "GD" or "GY" or "JM" or "KN" or "LC" or "TT" or "VC" => LeagueType.WEST_INDIES,
        _ => null,
    };

    /// <summary>Only where the clock alone tells one cricket country from all others.</summary>
    public static LeagueType? ClockLeague(TimeSpan utcOffset) => (int)utcOffset.TotalMinutes switch
    {
        270 => LeagueType.AFGHANISTAN,
        300 => LeagueType.PAKISTAN,
        330 or 345 => LeagueType.INDIA,
        360 => LeagueType.BANGLADESH,
        _ => null,
    };

    public static int HomeLeague(TimeSpan utcOffset, string region)
    {
        var home = RegionLeague(region) ?? ClockLeague(utcOffset) ?? LeagueType.INDIA;
        return Math.Max(0, Array.FindIndex(Leagues, league => league.type == home));
    }

    // ---- what a league offers ----------------------------------------------------------------------

    /// <summary>Always an even number, so that every club has an opponent each round.</summary>
    public static int Teams(LeagueType league) => TeamGenerator.leagueToCountriesMapping[league].Sum(country => Location.getLocationsForCountry(country).Count) / 2 * 2;

    /// <summary>How many clubs of the first division reach the Champions League.</summary>
    public static int Spots(LeagueType league) => ChampionsLeague.leagueToNumCLSpotsMapping[league];

    public static int Divisions(LeagueType league) => Division.getExpectedDivisions(Teams(league));
}
