namespace Kestova.Career;

/// <summary>The rules of contract talks: prices, offers, odds, and what a player asks for.</summary>
public static partial class SeasonContract
{
    public const int MaxSeasons = 4;

    /// <summary>Prices are whole multiples of this.</summary>
    public const int Step = 1000;

    /// <summary>Up to this age a player comes cheaper.</summary>
    public const int YoungAge = 22;

    /// <summary>Coins that bring a player back who walked out.</summary>
    public const int WinBackCoins = 10;

    /// <summary>How much dearer a player is who was offered too little.</summary>
    public const double Penalty = 0.2;

    public const int NoPromise = 0;
    public const int PlacePromise = 1;
    public const int CaptainPromise = 2;

    /// <summary>Ranked so high in the squad, he needs no promise to play.</summary>
    public const int SureOfPlace = 6;
    public const int XI = 11;

    // Percent.
    public const int EdgeChance = 25;
    public const int FringeChance = 50;
    public const int LeaderChance = 50;

    public static readonly float[] OfferShares = [1f, 0.8f, 0.6f];
    public static readonly string[] OfferNames = ["Full price", "A bit less", "Cheeky"];

    /// <summary>What a promise takes off the price.</summary>
    public static readonly double[] PromiseOff = [0, 0.15, 0.2];

    // {offer} stands for the price offered.
    public static readonly string[] Says =
    [
        "{offer}? I'm worth more than that, boss.",
        "Come on, boss. I want more than {offer}.",
        "{offer} won't do it. Show me you rate me.",
    ];

    public static readonly string[] Warns =
    [
        "{offer}? Careful, boss. I might walk.",
        "Lowball me and I might walk, boss.",
        "{offer}? Push it and I'm gone, boss.",
    ];

    public static readonly string[] WalksOut =
    [
        "{offer}? Forget it. I'm not talking to you.",
        "{offer}? That's an insult, boss. We're done.",
        "You offer me {offer}? I'm walking away.",
    ];

    public static readonly string[] AsksPlace =
    [
        "Promise me a place in the XI, boss, and I'll take less.",
        "I want to play every match, boss. Promise me that and I'll come cheaper.",
        "Not in your best XI yet? Promise me a place and I'll take less, boss.",
    ];

    public static readonly string[] AsksCaptain =
    [
        "Make me captain, boss, and I'll take less.",
        "I want to lead this side, boss. Promise me that and I'll come cheaper.",
        "Give me the armband, boss, and I'll take less.",
    ];

    public static readonly string[] AsksKeepCaptain =
    [
        "Let me keep the armband, boss, and I'll take less.",
        "I want to stay captain, boss. Promise me that and I'll come cheaper.",
        "Keep me as captain, boss, and I'll take less.",
    ];

    public static readonly string[] PromisedPlace =
    [
        "A place in the XI? Deal, boss.",
        "Every match? Then I'll take less, boss.",
        "You've got yourself a deal, boss.",
    ];

    public static readonly string[] PromisedCaptain =
    [
        "Captain? I won't let you down, boss.",
        "The armband? Deal, boss.",
        "I'll lead them well, boss. Deal.",
    ];

    /// <summary>Where a new contract begins, and how much of that first season is still to play.</summary>
    public readonly record struct Start(int firstYear, double firstShare);

    public static Start StartFor(Player player, Game game)
    {
        if (player.currentContract is { isSeasonContract: true } running && !running.isContractExpired(Year)) return new(running.lastSeason + 1, 1);
        double share = ShareLeftThisSeason(game);
        return share > 0 ? new(Year, share) : new(Year + 1, 1);
    }

    /// <summary>The longest contract he signs; 0 when he signs none.</summary>
    public static int MaxSeasonsFor(Player player, Start start) => player.hasAnnouncedFarewell()
        ? Math.Clamp(player.farewellSeasonYear - start.firstYear + 1, 0, MaxSeasons)
        : MaxSeasons;

    /// <summary>He leaves the game before another contract could begin.</summary>
    public static bool SignsNoMore(Player player, Game game) => MaxSeasonsFor(player, StartFor(player, game)) < 1;

    public static double Covered(double firstShare, int seasons) => seasons + firstShare - 1;

    public static int SeasonPrice(int marketCost, int clubs) =>
        (int)((long)SeasonMatches(clubs) * marketCost / PlayerContract.CONTRACT_UNIT_SIZE);

    /// <summary>A youngster whose ability nobody knows yet is priced by what he may become.</summary>
    public static int MarketCostOf(Player player, Game game) =>
        game.youthAcademyManager?.youngsterOf(player) is { abilityKnown: false } youngster
            ? Player.MarketCostAt(youngster.pricedAbility(), player.isAllRounder())
            : player.marketCost;

    public static int SeasonPriceOf(Player player, Game game) => SeasonPrice(MarketCostOf(player, game), LeagueClubs(game));

    /// <summary>An offer less its discounts, each taken from the whole offer.</summary>
    public static long Terms(double offer, int seasons, int age, bool renewal)
    {
        double young = age <= YoungAge ? Math.Floor(offer * 0.25) : 0;
        double again = renewal ? Math.Floor(offer * 0.15) : 0;
        double length = Math.Floor(offer * 0.05 * (seasons - 1));
        return (long)(offer - young - again - length);
    }

    public static int RoundUp(double n) => (int)Math.Ceiling(n / Step) * Step;

    public static int PriceFor(double offer, int seasons, int age, bool renewal) => RoundUp(Terms(offer, seasons, age, renewal));

    public static int WithPenalty(int price) => RoundUp(price * (1 + Penalty));

    public static int Promised(int price, int promise) =>
        promise > 0 && promise < PromiseOff.Length ? RoundUp((1 - PromiseOff[promise]) * price) : price;

    public static bool IsRenewal(Player player) => player.currentContract != null;

    public static int OfferPrice(Player player, Game game, Start start, int seasons, int offer, int promise)
    {
        int price = plainPrice(player, game, start, seasons, offer);
        return Promised(Unhappy(player) || Unwilling(player) ? WithPenalty(price) : price, promise);
    }

    /// <summary>The same without the penalty: from here the shown price rises.</summary>
    public static int OfferPriceBefore(Player player, Game game, Start start, int seasons, int offer, int promise) =>
        Promised(plainPrice(player, game, start, seasons, offer), promise);

    private static int plainPrice(Player player, Game game, Start start, int seasons, int offer) =>
        PriceFor(Covered(start.firstShare, seasons) * SeasonPriceOf(player, game) * OfferShares[offer], seasons, player.age, IsRenewal(player));

    /// <summary>The percent chance that he takes the offer.</summary>
    public static float OfferChance(int offer)
    {
        double share = OfferShares[offer];
        return (float)Math.Min(100, Math.Round(100 * share * share, MidpointRounding.ToEven));
    }

    public static float OfferChance(Player player, int offer) => offer < OpenOffers(player) ? OfferChance(offer) : 0;

    /// <summary>How many of the offers he listens to, from the full price down.</summary>
    public static int OpenOffers(bool unhappy, bool unwilling) => unwilling ? 0 : unhappy ? 1 : OfferShares.Length;

    public static int OpenOffers(Player player) => OpenOffers(Unhappy(player), Unwilling(player));

    /// <param name="roll">0 to 99.</param>
    public static bool Accepts(int roll, float chance) => roll < (int)chance;

    public static bool WalksOutOn(int offer) => offer == OfferShares.Length - 1;

    public static bool Unhappy(Player player) => player.currentSkill.attributes?.Exists(trait => trait is UnhappyWithContractAttribute) == true;

    public static bool Unwilling(Player player) => player.currentSkill.attributes?.Contains(MentalAttribute.UNWILLING_TO_SIGN) == true;

    /// <summary>His place among the club's players by rating; equals share one.</summary>
    public static int RankIn(Player player, Team? club)
    {
        if (club == null) return 1;
        int rating = player.getOVR();
        return 1 + club.players.Count(other => other != player && !other.isRetired && other.getOVR() > rating);
    }

    public static bool IsLeader(Player player) => player.leadershipAttribute != null && !player.leadershipAttribute.Equals(LeadershipAttribute.NONE);

    public static Player? ArmbandPromisedTo(Team? club, Player? except) =>
        club?.players.Find(player => player != except && !player.isRetired && PromiseOf(player) == CaptainPromise);

    /// <summary>Whether the captaincy can be promised: to one player at a time, and not in a year in which such a promise was broken.</summary>
    public static bool ArmbandOpen(Team? club, Player? except) =>
        club == null || ArmbandPromisedTo(club, except) == null && club.armbandPromiseBrokenIn != Year;

    public static int PlaceChance(int rank) => rank <= SureOfPlace ? 0 : rank <= XI ? EdgeChance : FringeChance;

    /// <summary>So that near names roll differently.</summary>
    public static uint Mix(uint x) => StableHash.Stir(x);

    public static uint NameHash(string? text)
    {
        uint hash = 7;
        foreach (char c in text ?? "") hash = hash * 31 + c;
        return hash;
    }

    /// <summary>0 to 99: always the same for a player, a year and a kind of promise.</summary>
    public static int RollFor(string name, int year, int promise) =>
        (int)(Mix(NameHash(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{year}|{PromiseWord(promise)}|{name}"))) % 100);

    /// <summary>The promise for which he would come cheaper.</summary>
    public static int OpenTo(int rank, string name, int year, bool leader, bool armbandTaken) =>
        leader && !armbandTaken && RollFor(name, year, CaptainPromise) < LeaderChance ? CaptainPromise
        : RollFor(name, year, PlacePromise) < PlaceChance(rank) ? PlacePromise
        : NoPromise;

    public static int AsksFor(Player player, Game game) =>
        OpenTo(RankIn(player, game.playerTeam), player.profile.seedName, Year, IsLeader(player), !ArmbandOpen(game.playerTeam, player));

    /// <summary>What he asked for before, unless the armband has gone since.</summary>
    public static int StillAsks(int asked, Player player, Game game) =>
        asked != CaptainPromise || ArmbandOpen(game.playerTeam, player) ? asked : AsksFor(player, game);

    public static string LineFor(string[] lines, string name, string offer) =>
        Braces.Fill(lines[NameHash(name) % (uint)lines.Length], ("offer", offer));

    public static string SaysAfterNo(string name, string offer) => LineFor(Says, name, offer);

    public static string AskLine(int promise, bool given, string name, bool captain) =>
        LineFor((promise == CaptainPromise, given) switch
        {
            (true, true) => PromisedCaptain,
            (true, false) => captain ? AsksKeepCaptain : AsksCaptain,
            (false, true) => PromisedPlace,
            (false, false) => AsksPlace,
        }, name, "");

    public static string PromiseWord(int promise) => promise == CaptainPromise ? "captain" : "place";

    public static string TickWords(int promise) =>
        promise == CaptainPromise ? "Promise him the captaincy" : "Promise him a place in the XI";

    public static string PromiseName(int promise) => promise == CaptainPromise ? "Promised the captaincy" : "Promised a place";
}
