/*
 * Declares the parts of the club's career that other code calls: crowd, themed days, sponsors,
 * training, youth academy, markets, challenges and the time request. Methods whose body is a throw
 * raise NotImplementedException as soon as they are called. The others work on state of their
 * class: sponsor slots are read from one collection indexed by the slot, the training level is a
 * count, and a market restores its list after loading.
 */
using System.Collections;

// Signatures while the bodies are being written.
namespace Kestova.Career;

public static partial class StadiumCrowd
{
    public static MatchDayCalendarItem? NextHomeFixture(Game? game) => throw new NotImplementedException();
    public static Draw DrawFor(Game? game, MatchDayCalendarItem? fixture) => throw new NotImplementedException();
}

public static class ThemedDay
{
    /// <summary>
    /// None comes first and so has the value 0, which makes it the default of a Day that nobody has
    /// set.
    /// </summary>
    public enum Day { None, Pink }
    public static readonly VornColor PINK = new("#E8649E");
    /// <summary>
    /// Static, so one value holds for the whole program and not for one career. It starts as None
    /// and keeps what was last written to it.
    /// </summary>
    public static Day Showing;
    public const string OFFER_LINE = "Our next home match goes pink";
    public static Day Of(Game? game, MatchDayCalendarItem? fixture) => throw new NotImplementedException();
    public static int PinkCaps(Game? game, MatchDayCalendarItem? fixture) => throw new NotImplementedException();
    public static void Signed(Game game, Sponsor deal) => throw new NotImplementedException();
}

public static class SponsorMarket
{
    public const int ROUND_MATCHES_BEFORE = 3;
}

public partial class Sponsoring
{
    public List<Sponsor> offersFor(SponsorSlotEnum slot) => throw new NotImplementedException();
    /// <summary>
    /// The slot's number is its index in sponsors, so the order of the enum and of the collection
    /// have to agree. Null means that the slot is free; a number outside the collection throws.
    /// </summary>
    public Sponsor? getSponsorForSlot(SponsorSlotEnum slot) => sponsors[(int)slot];
    public bool isSponsorSlotOpen(SponsorSlotEnum slot) => getSponsorForSlot(slot) == null;
    /// <summary>
    /// Looks for a null entry, the same sign of a free slot that isSponsorSlotOpen uses. A removed
    /// sponsor therefore has to leave null in his place: taking the entry out would shift the later
    /// slots and hide the gap.
    /// </summary>
    public bool isAnySponsorSlotOpen() => sponsors.Contains(null);
    public bool ensureOffers() => throw new NotImplementedException();
}

public partial class Training
{
    public void regnerateTrainingItems() => throw new NotImplementedException();
    /// <summary>
    /// The level is the number of players in training: three give 3, an empty list gives 0.
    /// </summary>
    public int getTrainingLevel() => playersBeingTrained.Count;
    public void EnsureSessions() => throw new NotImplementedException();
    public void RemoveRetiredTrainees() => throw new NotImplementedException();
    public int SpendBankedPoints(List<Player>? players) => throw new NotImplementedException();
}

public partial class YouthPlayer
{
    public Player getPlayerOrGenerateIfNecessary() => throw new NotImplementedException();
    public float pricedAbility() => throw new NotImplementedException();
    /// <summary>
    /// The null test matters while player is null too: without it, null would equal null and nobody
    /// would count as this youngster.
    /// </summary>
    public bool isPlayer(Player? candidate) => candidate != null && player == candidate;
}

public partial class YouthAcademyManager
{
    public void onUserMatchCompleted() => throw new NotImplementedException();
    public void onSeasonEnded() => throw new NotImplementedException();
    public bool welcomeFirstProspect() => throw new NotImplementedException();
    public void ensureScoutingReport(DateTime now) => throw new NotImplementedException();
    public void normalizeAcademyState() => throw new NotImplementedException();
    public void resetLegacyAcademyState() => throw new NotImplementedException();
    public YouthPlayer? youngsterOf(Player? player) => throw new NotImplementedException();
    public bool isIntakeDue() => throw new NotImplementedException();
}

public partial class Market
{
    public void Renamed(Team? club, Player? player, string was) => throw new NotImplementedException();
    /// <summary>
    /// Loaded data can leave the list null. An empty one takes its place then, and a list that was
    /// loaded is kept.
    /// </summary>
    public void OnDeserialized() => signedFromFive ??= [];
}

public partial class TransferMarket
{
    public void Renamed(Game? game, Player? player, string was) => throw new NotImplementedException();
}

public partial class DailyChallengeManager
{
    /// <summary>
    /// A value type with value equality: two prizes with the same three numbers are equal, and a
    /// default one holds three zeros.
    /// </summary>
    public record struct WeekPrize(int spins, int coins, int packLevel);
    public void unlockNextLevel() => throw new NotImplementedException();
}

public static class ChallengeTasks
{
    public static string Title(MatchTaskChallenge challenge) => throw new NotImplementedException();
    public static void Record(MatchTaskChallenge challenge, Scorecard scorecard) => throw new NotImplementedException();
}

public static class ClubMatch
{
    public static Inning? UserInnings(Scorecard scorecard) => throw new NotImplementedException();
    public static Inning? OpponentInnings(Scorecard scorecard) => throw new NotImplementedException();
}

public static class DailyBonusRewardTable
{
    public const int CYCLE_LENGTH = 30;
}

public static class Network
{
    public const int NETWORK_TIMEOUT_SECONDS = 8;
    /// <param name="successCallback">Takes the seconds since 1970, universal time.</param>
    public static IEnumerator getTimestamp(Action<long> successCallback, Action? errorCallback) => throw new NotImplementedException();
}
