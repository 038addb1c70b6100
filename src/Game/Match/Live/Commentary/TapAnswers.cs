using System.Globalization;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What a tap on the live field hits, and what the tag beside a player says: his name and perhaps one fact. Sizes
/// are u of the page with y down, times seconds.
/// </summary>
public static class TapAnswers
{
    public enum Kind { Gulls, Dog, Ball, Plane, Bird, Dot, Board }

    public enum Role { Fielder, Keeper, Bowler, Striker, Partner }

    /// <summary>Why the field names a player.</summary>
    public enum Moment { Batter, Catcher, Bowler }

    public enum FactKind { None, Last, Debut, Most, Season, Met, Captain }

    /// <param name="index">Of the player's dot; -1 for all else.</param>
    public readonly record struct Thing(Kind kind, Vector2 at, float r, int index);

    /// <summary>What is known of a player. The met... values tell of the last match between the two clubs.</summary>
    /// <param name="yours">He plays for the player's club.</param>
    /// <param name="lastMatch">It is his last league match.</param>
    /// <param name="played">Matches for the club before this one.</param>
    /// <param name="clubPlayed">The club's own.</param>
    /// <param name="leadsRuns">Nobody in his squad has more this year.</param>
    /// <param name="mostRuns">Nobody in the division has.</param>
    public record struct Who(bool yours, bool lastMatch, int played, int clubPlayed, int runs, int wickets, bool leadsRuns, bool leadsWickets,
        bool mostRuns, bool mostWickets, bool met, bool metNotOut, int metRuns, int metWickets, int metConceded, bool captain);

    public readonly record struct Fact(FactKind kind, string? figure, string? words)
    {
        public bool Any => kind != FactKind.None;

        public string? Text => !Any ? null : string.IsNullOrEmpty(figure) ? words : $"{figure} {words}";
    }

    public const float REACH = 22, NAME_IN = .12f, NAME_HOLD = 1.6f, NAME_OUT = .2f, NAME_GAP = 4, NAME_EDGE = 4, NAME_TALL = 20, NAME_PAD = 7, NAME_LEAD = 5;
    public const float FACT_HOLD = 2.4f, FACT_TALL = 33, FACT_PAD = 9, FACT_FIGURE = 3, FACT_NAME_LINE = 15, FACT_LINE = 13, FACT_CORNER = 10;

    /// <summary>What a season or the last meeting has to have brought to be worth a word.</summary>
    public const int FACT_RUNS = 100, FACT_WICKETS = 5, FACT_SCORE = 50, FACT_HAUL = 3;

    // ---- names --------------------------------------------------------------------------------------

    public static string LabelFor(Role role, string? name, out string lead)
    {
        lead = role switch { Role.Keeper => "Keeper", Role.Bowler => "Bowler", _ => "" };
        return role switch
        {
            Role.Striker => Or(name, "Batter") + "*",
            Role.Partner => Or(name, "Batter"),
            Role.Fielder => Or(name, "Fielder"),
            _ => name ?? "",
        };
    }

    public static string MomentLabel(Moment moment, Role role, string? name, out string lead)
    {
        lead = "";
        if (moment == Moment.Batter) return Or(name, "Batter");
        if (moment == Moment.Bowler) role = Role.Bowler;
        return role is Role.Bowler or Role.Keeper ? LabelFor(role, name, out lead) : Or(name, "Fielder");
    }

    private static string Or(string? name, string other) => string.IsNullOrEmpty(name) ? other : name;

    /// <summary>About to bowl his first over.</summary>
    public static bool NewBowler(Bowler? bowler) => bowler is { player: not null, overs.Count: 0 };

    // ---- facts --------------------------------------------------------------------------------------

    public static Fact FactFor(Moment moment, Who who)
    {
        if (moment == Moment.Catcher) return default;
        if (who is { yours: true, lastMatch: true }) return new(FactKind.Last, "", "Last league game");
        if (who is { yours: true, played: 0, clubPlayed: >= 1 }) return new(FactKind.Debut, "", "Debut");

        bool bats = moment == Moment.Batter;
        string what = bats ? "runs" : "wickets", them = who.yours ? "against them last time" : "against you last time";
        int season = bats ? who.runs : who.wickets;
        if (season >= (bats ? FACT_RUNS : FACT_WICKETS))
        {
            if (bats ? who.mostRuns : who.mostWickets) return new(FactKind.Most, "", $"Most {what} in the division");
            if (bats ? who.leadsRuns : who.leadsWickets) return new(FactKind.Season, season.ToString("N0", CultureInfo.InvariantCulture), $"{what} this season");
        }
        if (who.met && bats && who.metRuns >= FACT_SCORE) return new(FactKind.Met, $"{who.metRuns}{(who.metNotOut ? "*" : "")}", them);
        if (who.met && !bats && who.metWickets >= FACT_HAUL) return new(FactKind.Met, $"{who.metWickets}/{who.metConceded}", them);
        return who.captain ? new(FactKind.Captain, "", who.yours ? "Your captain" : "Their captain") : default;
    }

    // ---- the tag ------------------------------------------------------------------------------------

    public static float NameAlpha(float age, float hold)
    {
        if (!(age >= 0) || age >= hold + NAME_OUT) return 0;
        return age < NAME_IN ? age / NAME_IN : age < hold ? 1 : 1 - (age - hold) / NAME_OUT;
    }

    /// <summary>The top middle of a tag: above its dot, where there is room.</summary>
    /// <param name="under">Rather below, if it fits there.</param>
    public static Vector2 LabelPlace(out bool below, bool under, Vector2 at, float r, float wide, Rect box, float tall)
    {
        float above = at.Y - r - NAME_GAP - tall, lower = at.Y + r + NAME_GAP;
        below = above < box.y + NAME_EDGE || under && lower + tall <= box.Top - NAME_EDGE;
        float x = MathF.Max(box.x + NAME_EDGE + wide / 2, MathF.Min(box.Right - NAME_EDGE - wide / 2, at.X));
        return new(x, below ? lower : above);
    }

    /// <summary>The nearest thing within reach, -1 for none.</summary>
    public static int Pick(Vector2 point, List<Thing> things, float reach)
    {
        int best = -1;
        float nearest = float.MaxValue;
        for (int i = 0; i < things.Count; i++)
        {
            float far = Vector2.Distance(point, things[i].at);
            if (far <= things[i].r + reach && far < nearest) (best, nearest) = (i, far);
        }
        return best;
    }
}
