using System.Globalization;

namespace Kestova.Career;

/// <summary>A feat worth the ordinary reward, judged on the two innings of one match.</summary>
public abstract class MatchFeatSponsorBonus : AbstractSponsorBonus
{
    public override int getListReward() => Money.HUNDRED_THOUSAND + Money.TWENTY_FIVE_THOUSAND;

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        bool batsFirst = scorecard.teamBattingFirst.isUserTeam();
        var ours = batsFirst ? scorecard.firstInning : scorecard.secondInning;
        var theirs = batsFirst ? scorecard.secondInning : scorecard.firstInning;
        if (IsDone(ours, theirs)) isBonusAchieved = true;
    }

    /// <summary>Rain may have left either innings unplayed.</summary>
    /// <param name="ours">The innings in which the user's club batted.</param>
    /// <param name="theirs">The innings in which it bowled.</param>
    protected abstract bool IsDone(Inning? ours, Inning? theirs);
}

public class TakeAllTenWicketsInMatchSponsorBonus : MatchFeatSponsorBonus
{
    public override string getTitle() => "Take all ten wickets in a match";
    protected override bool IsDone(Inning? ours, Inning? theirs) => theirs?.wickets >= Inning.WICKETS;
}

public class Hit10SixesInAMatchSponsorBonus : MatchFeatSponsorBonus
{
    public override string getTitle() => "Hit ten sixes in a match";
    protected override bool IsDone(Inning? ours, Inning? theirs) => ours?.battingEleven.batters.Sum(batter => batter.sixes) >= 10;
}

public class TakeFiveWicketsSponsorBonus : MatchFeatSponsorBonus
{
    public override string getTitle() => "Take a five-wicket haul in a match";
    protected override bool IsDone(Inning? ours, Inning? theirs) => theirs?.bowlingEleven.bowlers.Any(bowler => bowler.getWicketsTaken() >= 5) == true;
}

public class ScoreCenturySponsorBonus : MatchFeatSponsorBonus
{
    public override string getTitle() => "Score a century";
    protected override bool IsDone(Inning? ours, Inning? theirs) => ours?.battingEleven.batters.Any(batter => batter.runsScored >= 100) == true;
}

public class ScoreXPlusRunsInAMatch : MatchFeatSponsorBonus
{
    public int runsToScore;
    public int reward;

    public ScoreXPlusRunsInAMatch(int runsToScore, int reward)
    {
        this.runsToScore = runsToScore;
        this.reward = reward;
        ensureMeaningfulTier();
    }

    public int TargetRuns => runsToScore;

    public override string getTitle() => $"Score {runsToScore.ToString(CultureInfo.InvariantCulture)}+ runs in a match";
    public override int getListReward() => reward;
    protected override bool IsDone(Inning? ours, Inning? theirs) => ours?.runsScored >= runsToScore;

    /// <summary>Older careers hold easier targets than any sponsor pays for today.</summary>
    public void ensureMeaningfulTier()
    {
        runsToScore = Math.Max(runsToScore, 200);
        reward = Math.Max(reward, Money.HUNDRED_THOUSAND);
    }

    public void OnDeserialized() => ensureMeaningfulTier();
}

/// <summary>Counts only the matches played while the deal is signed, and goes on after the bonus is won.</summary>
public class WinXMatchesInARowSponsorBonus : AbstractSponsorBonus
{
    public int numMatches;
    public int reward;
    public int currentWinStreak;

    public WinXMatchesInARowSponsorBonus(int numMatches, int reward)
    {
        this.numMatches = numMatches;
        this.reward = reward;
        ensureMeaningfulTier();
    }

    public int CurrentWins => currentWinStreak;
    public int TargetWins => numMatches;

    public override string getTitle() => $"Win {NumberWords.Of(numMatches)} matches in a row";
    public override int getListReward() => reward;

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        currentWinStreak = scorecard.didUserTeamWin() ? currentWinStreak + 1 : 0;
        if (currentWinStreak >= numMatches) isBonusAchieved = true;
    }

    public void ensureMeaningfulTier()
    {
        numMatches = Math.Max(numMatches, 3);
        reward = Math.Max(reward, Money.HUNDRED_THOUSAND);
    }

    public void OnDeserialized() => ensureMeaningfulTier();
}

/// <summary>Never achieved: it pays for each four that hits the sponsor's board at home.</summary>
public class HitTheBoardSponsorBonus : AbstractSponsorBonus
{
    public override string getTitle() => BoardTarget.CHALLENGE;
    public override int getListReward() => 0;
}

/// <summary>The charity's: no money, but a home match goes pink.</summary>
public class PinkDayBonus : AbstractSponsorBonus
{
    /// <summary>The number of the match that goes pink; -1 while unset.</summary>
    public int pinkDayMatch = -1;

    public override string getTitle() => ThemedDay.OFFER_LINE;
    public override int getListReward() => 0;

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        if (ThemedDay.Of(GameManager.currentGame, scorecard.matchDayItem) == ThemedDay.Day.Pink) isBonusAchieved = true;
    }
}
