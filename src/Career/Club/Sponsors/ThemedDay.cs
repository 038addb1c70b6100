using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Pink day: a home match for the cancer charity, with a bigger crowd and pink caps to buy.</summary>
public static class ThemedDay
{
    public enum Day { None, Pink }

    public const int PINK_PERCENT = 25;
    public const int CAP_PRICE = 2;
    public const string PINK_LABEL = "Pink day";
    public const string PINK_SAYS = "It's Pink day";
    public const string OFFER_LINE = "Our next home match goes pink";
    public const string DEAL_LINE = "No bonus · our home match goes pink";
    public const string PINK_STAKES = "With Dazovi Riziver, the cancer charity";
    /// <summary>Percent of seasons in which the charity calls.</summary>
    public const int OFFER_PERCENT = 50;

    public static readonly VornColor PINK = new("#E8649E");
    public static readonly Color PINK_WORDS = Color.Hex("#F27BB0");

    public static readonly string[] SAYS =
    [
        "No bonus with this one, boss, but our next home match goes pink and the crowd comes out.",
        "No bonus, boss, but our next home match goes pink: a bigger crowd and pink caps to sell.",
    ];

    public static readonly string[] SAYS_SOLD_OUT =
    [
        "The ground's full already, boss, but our next home match goes pink and every fan buys a cap.",
        "We sell out anyway, boss, but when our next home match goes pink, every fan buys a cap.",
    ];

    /// <summary>What the match on screen is dressed for, who shows it, and the cap each look wears.</summary>
    public static Day Showing;
    public static object? shownBy;
    private static readonly Dictionary<CustomAvatar, VornColor> dressed = new(ReferenceEqualityComparer.Instance);

    static ThemedDay() => Leftovers.Forget += () => { (Showing, shownBy) = (default, null); dressed.Clear(); };

    /// <param name="ordinary">The crowd without the pink draw.</param>
    /// <param name="fans">The crowd with it.</param>
    /// <param name="gate">Extra gate money.</param>
    /// <param name="caps">Cap money.</param>
    public readonly record struct Money(int ticket, int ordinary, int fans, int gate, int caps, bool soldOut)
    {
        public int total => gate + caps;
    }

    public static string? Tag(Day day) => day == Day.Pink ? "PINK DAY" : null;
    public static string? Name(Day day) => day == Day.Pink ? PINK_LABEL : null;
    public static string? Coach(Day day) =>
        day == Day.Pink ? "It's Pink day, boss! Pink caps on, and the whole ground's turned out in pink." : null;

    /// <summary>The club's league matches at home, by date.</summary>
    public static List<MatchDayCalendarItem> HomeLeague(Season? season, Team? user) =>
        season == null || user == null || season.isChampionsLeague()
            ? []
            : [.. season.getPlayerCalendar(user)
                .Where(fixture => fixture.homeTeam == user && IsOrdinary(fixture))
                .OrderBy(fixture => fixture.dateTime).ThenBy(fixture => fixture.matchNumber)];

    public static MatchDayCalendarItem? NextHomeLeague(Game? game, MatchDayCalendarItem? played) =>
        game?.currentSeason is { } season
            ? HomeLeague(season, game.playerTeam).Find(fixture => fixture.matchNumber >= season.nextGame && fixture != played)
            : null;

    /// <summary>The signed charity deal's pink day.</summary>
    public static PinkDayBonus? Charity(Game? game) =>
        game?.sponsoring?.getSponsorForSlot(SponsorSlotEnum.SLOT_3) is { } deal && SponsorInfo.IsCharity(deal.info)
            ? deal.sponsorBonus as PinkDayBonus
            : null;

    public static Day Of(Game? game, MatchDayCalendarItem? fixture) =>
        game?.currentSeason is { } season && fixture != null && !season.isChampionsLeague()
        && IsOrdinary(fixture) && fixture.homeTeam == game.playerTeam && season.calendar?.Contains(fixture) == true
        && Charity(game) is { pinkDayMatch: >= 0 } pink && pink.pinkDayMatch == fixture.matchNumber
            ? Day.Pink
            : Day.None;

    /// <summary>The match that is pink, or would be if the deal were signed now.</summary>
    public static MatchDayCalendarItem? PinkMatch(Game? game, PinkDayBonus? pink)
    {
        if (game?.currentSeason is not { } season || season.isChampionsLeague()) return null;
        if (pink is { pinkDayMatch: >= 0 }) return season.calendar?.Find(fixture => fixture.matchNumber == pink.pinkDayMatch);
        return pink?.isBonusAchieved == true ? null : NextHomeLeague(game, null);
    }

    public static void Signed(Game? game, Sponsor? deal)
    {
        if (deal?.sponsorBonus is PinkDayBonus pink) pink.pinkDayMatch = NextHomeLeague(game, null)?.matchNumber ?? -1;
    }

    public static bool FirstSeason(Game? game) => game?.currentSeason is { } season && game.startingYear >= season.year;

    /// <summary>Whether the charity calls on this club in this year. The same answer every time.</summary>
    public static bool SeasonDraws(int year, string club) =>
        StableHash.Of($"{club}|{year.ToString(CultureInfo.InvariantCulture)}") / 256 % 100 < OFFER_PERCENT;

    public static bool CharityOffersNow(Game? game) =>
        game?.currentSeason is { } season && game.sponsoring is { } sponsoring && game.playerTeam is { } club
        && !season.isChampionsLeague() && !FirstSeason(game)
        && sponsoring.charityOfferedYear != season.year && sponsoring.isSponsorSlotOpen(SponsorSlotEnum.SLOT_3)
        && SeasonDraws(season.year, club.seedName) && NextHomeLeague(game, null) != null;

    public static int PinkCaps(Game? game, MatchDayCalendarItem? fixture) =>
        game?.stadium is { } stadium && Of(game, fixture) == Day.Pink ? CAP_PRICE * stadium.CrowdFor(fixture) : 0;

    public static Money PinkMoneyOf(Game? game, MatchDayCalendarItem? fixture)
    {
        if (game?.stadium is not { } stadium || fixture == null) return default;
        int reputation = game.getReputation();
        int draw = StadiumCrowd.DrawFor(game, fixture).percent;
        if (Of(game, fixture) == Day.Pink) draw -= PINK_PERCENT;
        int ticket = StadiumCrowd.FairTicket(reputation);
        int ordinary = StadiumCrowd.Crowd(reputation, stadium.level, draw);
        int fans = StadiumCrowd.Crowd(reputation, stadium.level, draw + PINK_PERCENT);
        return new(ticket, ordinary, fans, (fans - ordinary) * ticket, CAP_PRICE * fans, ordinary >= StadiumCrowd.Seats(stadium.level));
    }

    public static void Show(object by, Game? game, MatchDayCalendarItem? fixture)
    {
        shownBy = by;
        Showing = Of(game, fixture);
        dressed.Clear();
        if (Showing == Day.Pink) Dress(game?.playerTeam, PINK);
    }

    /// <summary>Only the screen that began the showing ends it.</summary>
    public static void Hide(object by)
    {
        if (shownBy != by) return;
        shownBy = null;
        Showing = Day.None;
        dressed.Clear();
    }

    public static void Dress(Team? team, VornColor cap)
    {
        foreach (var player in team?.players ?? [])
            if (player?.profile is { } profile) dressed[profile.getCustomAvatar()] = cap;
    }

    /// <summary>Null for a look that wears something on its head already.</summary>
    public static VornColor? CapOn(CustomAvatar? avatar) =>
        avatar != null && string.IsNullOrEmpty(avatar.headgear) ? dressed.GetValueOrDefault(avatar) : null;

    private static bool IsOrdinary(MatchDayCalendarItem fixture) =>
        fixture.matchType?.isLeaguePlayoffMatch() != true && fixture.matchType?.isKnockoutCupMatch() != true;
}
