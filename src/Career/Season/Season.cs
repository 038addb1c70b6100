using Kestova.Engine;

namespace Kestova.Career;

/// <summary>One season of one division: its fixtures in playing order, their results and its table.</summary>
public partial class Season
{
    /// <summary>The size of a first division that settles its title in play-offs.</summary>
    public const int TitlePlayOffClubs = 8;

    /// <summary>The league phase first, then any play-offs as they are drawn; null once the season is scrubbed.</summary>
    public List<MatchDayCalendarItem>? calendar;
    public Division division = null!;
    public int year;
    /// <summary>Results in playing order: the i-th card belongs to the i-th fixture.</summary>
    public List<Scorecard> scorecards = [];
    public bool prizeMoneyAwarded;
    public ScrubbedSeasonCache? scrubbedSeasonCache;
    public SeasonTotals? totals;
    public bool foldFailed;
    public List<Scorecard>? cupScorecards = [];

    public enum KnockoutStage { None, SemiFinal, Qualifier1, Eliminator, Qualifier2, Final }

    /// <summary>What separates two neighbours in the table.</summary>
    public enum TableSplit { Points, NetRunRate, HeadToHead, Wins, Name }
}
