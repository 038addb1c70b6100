using System.Globalization;
using System.Numerics;

namespace Kestova.Career;

/// <summary>The sponsor's board at fine leg: every four that the user's club hits against it at home pays.</summary>
public static class BoardTarget
{
    public const int SLOT = (int)SponsorSlotEnum.SLOT_3;

    /// <summary>Half the board's width, in degrees.</summary>
    public const double HALF = 2;

    /// <summary>Per cent of the slot's going rate that a hit pays.</summary>
    public const int PAY_PERCENT = 35;
    public const int ROUND = 100;
    public const int OFFER_PERCENT = 50;
    public const string CHALLENGE = "Hit their board with a four";
    public static readonly FieldingPosition[] NO_FIELD = [];

    public static FieldingPosition Spot => FieldingPosition.FINE_LEG;

    public static double Angle => Math.Atan2(Spot.position.y, Spot.position.x) * 180 / Math.PI;

    public static int Pay(int rate)
    {
        long pay = (long)rate * PAY_PERCENT / 100;
        return (int)Math.Max(ROUND, (pay + ROUND / 2) / ROUND * ROUND);
    }

    /// <summary>Whether a round of sponsor offers that opens now holds the challenge.</summary>
    public static bool Offers(Game? game)
    {
        if (game?.playerTeam is not { } club) return false;
        var season = game.currentSeason;
        return Draws(club.seedName, season?.year ?? game.startingYear, season?.getGamesPlayedBy(club) ?? 0);
    }

    /// <summary>The same club, year and match always draw the same.</summary>
    public static bool Draws(string club, int year, int played) =>
        (StableHash.Of(string.Create(CultureInfo.InvariantCulture, $"{club}|board|{year}|{played}")) >> 8) % 100 < OFFER_PERCENT;

    /// <summary>The deal that pays at a fixture: only at home, and not in the champions league.</summary>
    public static Sponsor? DealAt(Game? game, MatchDayCalendarItem? fixture)
    {
        if (game?.sponsoring == null || fixture == null || !fixture.homeTeam.isUserTeam() || MatchTime.IsChampionsLeague(fixture)) return null;
        return game.sponsoring.sponsors[SLOT] is { info: not null, sponsorBonus: HitTheBoardSponsorBonus } deal ? deal : null;
    }

    public static bool Reaches(CommentaryShot.Shot shot)
    {
        if (shot.kind != CommentaryShot.Kind.FOUR) return false;
        var spot = new Vector2(Spot.position.x, Spot.position.y);
        double lengths = (double)shot.to.LengthSquared() * spot.LengthSquared();
        if (lengths < 1e-30) return true;
        return Math.Acos(Math.Clamp(Vector2.Dot(shot.to, spot) / Math.Sqrt(lengths), -1, 1)) * 180 / Math.PI <= HALF;
    }

    public static bool IsHit(Inning? inning, Ball? ball) =>
        inning != null && ball is { extrasRuns: null, wicket: null, runsScored: 4 } && inning.battingTeam?.isUserTeam() == true
        && Reaches(CommentaryShot.read(inning.previousBallBowledDescription, NO_FIELD, 0));

    public static int MoneyFor(Game? game, MatchController? match) =>
        match != null && DealAt(game, match.calendarItem) is { } deal ? match.boardHits * deal.sponsorBonus.getCashReward() : 0;

    public static string Line(Sponsor deal) => $"Off the {deal.info.name} board! {EachHit(deal)} for the club.";

    public static string Tag(Sponsor deal) => "+" + EachHit(deal);

    public static string Each(AbstractSponsorBonus bonus) => utils.getMoneyForDisplay(bonus.getCashReward()) + " a hit";

    public static string Row(Sponsor deal, int hits) => $"{deal.info.name} board · {hits} hit{(hits == 1 ? "" : "s")}";

    private static string EachHit(Sponsor deal) => utils.getMoneyForDisplay(deal.sponsorBonus.getCashReward());
}
