/*
 * Gives the fixed rules of three kinds of tournament. A caller holds a TournamentConfig and gets
 * the values of its kind through the overrides. Rewards come from a static list in the kind's own
 * class, which its instances share and the round number indexes. The end time is the one answer
 * worked out from an argument by the calendar, so the caller decides which clock counts. Within a
 * kind, the round count and the reward list, the description and the points, and the length and
 * the end day are written separately and have to be changed together.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The rules of one kind of short tournament.</summary>
public abstract class TournamentConfig
{
    public abstract string getName();
    public abstract Color getColor();
    public abstract string getDescription();
    public abstract int getPointsToQualify();
    public abstract int getNumRoundsInTournament();
    /// <summary>
    /// Rounds count from 1. The three kinds read entry round - 1 of their list, so round 0 or a
    /// round past the last entry throws ArgumentOutOfRangeException.
    /// </summary>
    public abstract TournamentReward getTournamentRewardForRound(int round);
    /// <summary>The path of the trophy's picture.</summary>
    public abstract string getTrophySprite();
    public abstract int getTournamentLengthInDays();
    public abstract int getStartingOVRForTournament();
    public abstract int getTournamentIntervalInDays();
    public abstract MatchType getMatchType();
    public abstract DateTime getNextTournamentEndTime(DateTime now);
}

public class DailyTournamentConfig : TournamentConfig
{
    /// <summary>
    /// One entry for each round, the first round first. There are five, as many as
    /// getNumRoundsInTournament gives; with fewer, the reward of the last round couldn't be read.
    /// </summary>
    public static List<TournamentReward> tournamentRewards =
    [
        new(5, 0, Money.TEN_THOUSAND), new(10, 0, Money.TWENTY_FIVE_THOUSAND), new(15, 0, Money.FIFTY_THOUSAND),
        new(30, 0, Money.HUNDRED_THOUSAND), new(50, 0, Money.QUARTER_MILLION),
    ];

    public override string getName() => "Daily Tournament";
    public override Color getColor() => VornColor.DAILY_TOURNAMENT;
    public override string getDescription() => "• New tournaments every day\n• Win cash prizes\n• Win qualification points";
    public override int getPointsToQualify() => 0;
    public override int getNumRoundsInTournament() => 5;
    public override TournamentReward getTournamentRewardForRound(int round) => tournamentRewards[round - 1];
    public override string getTrophySprite() => "no_atlas/trophies/silver/silver_6";
    public override int getTournamentLengthInDays() => 1;
    public override int getStartingOVRForTournament() => 35;
    public override int getTournamentIntervalInDays() => 1;
    public override MatchType getMatchType() => MatchType.DAILY_TOURNAMENT;
    /// <summary>
    /// The coming midnight, in the same time zone as the argument: 14:30 on 5 March gives 00:00 on
    /// 6 March. Exactly at midnight it gives the next one, a full day later, so the result is
    /// always after now.
    /// </summary>
    public override DateTime getNextTournamentEndTime(DateTime now) => now.Date.AddDays(1);
}

public class WeekendTournamentConfig : TournamentConfig
{
    /// <summary>
    /// Eight entries for eight rounds, in the order of the rounds.
    /// </summary>
    public static List<TournamentReward> tournamentRewards =
    [
        new(0, 0, Money.TWENTY_FIVE_THOUSAND), new(0, 0, Money.FIFTY_THOUSAND), new(0, 0, Money.HUNDRED_THOUSAND),
        new(0, 10, 2 * Money.HUNDRED_THOUSAND), new(0, 20, 3 * Money.HUNDRED_THOUSAND), new(0, 30, 5 * Money.HUNDRED_THOUSAND),
        new(0, 40, 7 * Money.HUNDRED_THOUSAND), new(0, 50, Money.MILLION),
    ];

    public override string getName() => "Weekend League";
    public override Color getColor() => VornColor.WEEKEND_TOURNAMENT;
    /// <summary>
    /// The 100 in this text is typed by hand and has to agree with getPointsToQualify.
    /// </summary>
    public override string getDescription() => "• New tournament every Weekend\n• 100 points needed to qualify\n• Win the best prizes";
    public override int getPointsToQualify() => 100;
    public override int getNumRoundsInTournament() => 8;
    public override TournamentReward getTournamentRewardForRound(int round) => tournamentRewards[round - 1];
    public override string getTrophySprite() => "no_atlas/trophies/gold/gold_6";
    public override int getTournamentLengthInDays() => 3;
    public override int getStartingOVRForTournament() => 40;
    public override int getTournamentIntervalInDays() => 7;
    public override MatchType getMatchType() => MatchType.WEEKEND_TOURNAMENT;
    /// <summary>
    /// The end day fits the length: three days counted back from the start of a Monday reach
    /// Friday.
    /// </summary>
    public override DateTime getNextTournamentEndTime(DateTime now) => utils.getDateTimeOfNextDay(now, DayOfWeek.Monday);
}

public class T10TournamentConfig : TournamentConfig
{
    /// <summary>
    /// Holds the same values as the weekend list but is a list of its own, so a change to one
    /// doesn't reach the other.
    /// </summary>
    public static List<TournamentReward> tournamentRewards =
    [
        new(0, 0, Money.TWENTY_FIVE_THOUSAND), new(0, 0, Money.FIFTY_THOUSAND), new(0, 0, Money.HUNDRED_THOUSAND),
        new(0, 10, 2 * Money.HUNDRED_THOUSAND), new(0, 20, 3 * Money.HUNDRED_THOUSAND), new(0, 30, 5 * Money.HUNDRED_THOUSAND),
        new(0, 40, 7 * Money.HUNDRED_THOUSAND), new(0, 50, Money.MILLION),
    ];

    public override string getName() => "Midweek T10s";
    public override Color getColor() => VornColor.T10_TOURNAMENT;
    /// <summary>
    /// The 50 here repeats getPointsToQualify, and both have to change together.
    /// </summary>
    public override string getDescription() => "• Midweek 10 over matches\n• 50 points needed to qualify\n• Win the best prizes";
    public override int getPointsToQualify() => 50;
    public override int getNumRoundsInTournament() => 8;
    public override TournamentReward getTournamentRewardForRound(int round) => tournamentRewards[round - 1];
    public override string getTrophySprite() => "no_atlas/trophies/gold/gold_4";
    public override int getTournamentLengthInDays() => 2;
    public override int getStartingOVRForTournament() => 40;
    public override int getTournamentIntervalInDays() => 7;
    public override MatchType getMatchType() => MatchType.T10_TOURNAMENT;
    /// <summary>
    /// Two days counted back from the start of a Thursday reach Tuesday, which keeps this kind
    /// clear of the weekend one.
    /// </summary>
    public override DateTime getNextTournamentEndTime(DateTime now) => utils.getDateTimeOfNextDay(now, DayOfWeek.Thursday);
}
