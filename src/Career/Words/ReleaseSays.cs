using System.Globalization;

namespace Kestova.Career;

/// <summary>What a player says when the user lets him go, sells him or keeps him. Nobody hears the same line soon again.</summary>
public static partial class ReleaseSays
{
    public enum Moment
    {
        /// <summary>Released, and the club gets money back for his contract.</summary>
        Release,

        /// <summary>Released, with nothing left on his contract.</summary>
        Free,
        Sell,

        /// <summary>A youngster of the academy is released.</summary>
        Youngster,

        /// <summary>He stays after all.</summary>
        Kept,

        /// <summary>He leaves.</summary>
        Gone,
    }

    public enum Fact { None, Captain, LongServing, Veteran, Young, Batter, Bowler, Keeper, AllRounder, Retiring, Best, Bid }

    /// <param name="text">May hold {club}, {age} and {seasons}.</param>
    /// <param name="when">What has to be true of him.</param>
    public readonly record struct Line(string text, Fact when = Fact.None);

    /// <summary>What is known about him.</summary>
    public class Facts
    {
        public HashSet<Fact> known = [];
        public int age;
        public int seasons;

        /// <summary>The short name of the club that bid for him.</summary>
        public string club = "";

        public bool Has(Fact fact) => fact == Fact.None || known.Contains(fact);
    }

    public const int LongServingSeasons = 3;
    public const int VeteranAge = 33;
    public const int YoungAge = 21;
    public const int YoungsterYoungAge = 16;

    /// <summary>A line that fits him comes up so much more often than one that fits anybody.</summary>
    public const int FactWeight = 2;
    public const int RecentPerMoment = 6;

    // The last lines of each moment, oldest first.
    private static readonly Dictionary<Moment, List<string>> Said = [];

    public static Facts Of(Player player, Team? team, int year, string club)
    {
        var facts = new Facts { age = player.age, seasons = Math.Max(0, year - player.originalSigningYear), club = club ?? "" };
        add(Fact.Captain, team?.teamCaptain == player);
        add(Fact.LongServing, facts.seasons >= LongServingSeasons);
        add(Fact.Veteran, player.age >= VeteranAge);
        add(Fact.Young, player.age <= YoungAge);
        AddRole(facts, player.role);
        add(Fact.Retiring, player.farewellSeasonYear != 0 && player.farewellSeasonYear >= year);
        add(Fact.Best, team?.players.Count > 1 && team.players.TrueForAll(other => other == player || other.getOVR() < player.getOVR()));
        add(Fact.Bid, facts.club.Length > 0);
        return facts;

        void add(Fact fact, bool holds)
        {
            if (holds) facts.known.Add(fact);
        }
    }

    public static Facts Of(YouthPlayer youngster)
    {
        var facts = new Facts { age = youngster.age };
        if (youngster.age <= YoungsterYoungAge) facts.known.Add(Fact.Young);
        AddRole(facts, youngster.role);
        return facts;
    }

    public static void AddRole(Facts facts, PlayerRole? role)
    {
        if (role == null) return;
        if (role.Equals(PlayerRole.BATSMAN)) facts.known.Add(Fact.Batter);
        else if (role.Equals(PlayerRole.BOWLER)) facts.known.Add(Fact.Bowler);
        else if (role.Equals(PlayerRole.WICKET_KEEPER)) facts.known.Add(Fact.Keeper);
        else if (role.Equals(PlayerRole.ALL_ROUNDER)) facts.known.Add(Fact.AllRounder);
    }

    public static List<Line> Eligible(Moment moment, Facts facts) => [.. Pools[moment].Where(line => facts.Has(line.when))];

    public static int Weight(Line line) => line.when == Fact.None ? 1 : FactWeight;

    /// <param name="recent">Texts said lately, the last one at the end.</param>
    /// <param name="roll">Any number from 0 up.</param>
    public static string Draw(Moment moment, Facts facts, List<string> recent, int roll)
    {
        List<Line> eligible = Eligible(moment, facts);
        List<Line> pool = eligible.FindAll(line => !recent.Contains(line.text));
        if (pool.Count == 0) pool = eligible.FindAll(line => line.text != recent[^1]);
        if (pool.Count == 0) pool = eligible;

        int left = roll % pool.Sum(Weight);
        return pool.First(line => (left -= Weight(line)) < 0).text;
    }

    public static string Say(Moment moment, Facts facts, int roll)
    {
        if (!Said.TryGetValue(moment, out var recent)) Said[moment] = recent = [];
        string text = Draw(moment, facts, recent, roll);
        recent.Remove(text);
        recent.Add(text);
        if (recent.Count > RecentPerMoment) recent.RemoveAt(0);
        return Fill(text, facts);
    }

    public static string Fill(string line, Facts facts) => Braces.Fill(line, ("age", facts.age), ("seasons", facts.seasons), ("club", facts.club));

    public static void Forget() => Said.Clear();
}
