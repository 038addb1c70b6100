/*
 * Turns career events into progress on challenges. DailyChallengeManager hands an event to the
 * challenges it holds, the hook overridden here decides whether it counts, and
 * incrementCurrentLevel records one step towards the target given to AbstractChallenge. Simple
 * challenges count each call of their hook, while the match challenges first read the Scorecard
 * through ClubMatch or its margin. Where a class passes a fixed target of 1, a single qualifying
 * event is enough, and any number it takes besides the rewards is a threshold to reach, not a
 * count. WinByMarginChallenge holds the shared test for wins by runs or wickets, and its
 * subclasses supply only the limits and their wording.
 */
namespace Kestova.Career;

// These come only out of older careers, where they go on counting.

public class BuyTrainingPackChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => targetLevel == 1 ? "Buy a training pack" : $"Buy {targetLevel} training packs";
    public override void onTrainingPackBought(TrainingItem pack) => incrementCurrentLevel();
}

public class ContractRenewedChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    /// <summary>
    /// Players already counted. The list has to last as long as the challenge's progress, or a
    /// player renewed earlier would count again.
    /// </summary>
    public List<Player> playersRenewed = [];

    public override string getTitle() => targetLevel == 1 ? "Renew 1 player's contract" : $"Renew the contracts of {targetLevel} players";

    public override void onContractRenewed(Player player)
    {
        // A second renewal of the same player adds nothing: with a target of 3, renewing A, A and
        // B leaves the count at 2.
        if (playersRenewed.Contains(player)) return;
        playersRenewed.Add(player);
        incrementCurrentLevel();
    }
}

public class MarketPlayerChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => targetLevel == 1 ? "Sign a new player from the market" : $"Sign {targetLevel} new players from the market";
    public override void onMarketPlayerBought(Player player) => incrementCurrentLevel();
}

public class PlayMatchesChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => targetLevel == 1 ? "Play a match" : $"Play {targetLevel} matches";
    /// <summary>
    /// Counts whatever the result. DailyChallengeManager holds back PvP exhibition matches before
    /// this hook is reached.
    /// </summary>
    public override void onUserMatchEnd(Scorecard scorecard) => incrementCurrentLevel();
}

public class ReleasePlayersChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => targetLevel == 1 ? "Release a player from your squad." : $"Release {targetLevel} players from your squad.";
    public override void onPlayerReleased(Player player) => incrementCurrentLevel();
}

/// <summary>
/// The base target is 1 because one match is enough; runsToScore is what a single batter must reach
/// in it.
/// </summary>
public class ScoreIndividualRunsInMatchChallenge(int runsToScore, int rewardMoney, int rewardPoints) : AbstractChallenge(1, rewardMoney, rewardPoints)
{
    /// <summary>
    /// In this initializer the name means the constructor parameter, but in the methods below it
    /// means the field, so the title and the test both follow the field if it is set later.
    /// </summary>
    public int runsToScore = runsToScore;

    public override string getTitle() => $"Score a {runsToScore} with a player in a match";

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // UserInnings is null when the club's innings is missing; the whole expression is then
        // null, and "== true" turns that into no progress. Any gives one step per match, even when
        // two batters reach the score.
        if (ClubMatch.UserInnings(scorecard)?.battingEleven.batters.Any(batter => batter.runsScored >= runsToScore) == true) incrementCurrentLevel();
    }
}

/// <summary>
/// Looks at the club's total, not at one batter: 150 runs shared by eleven players meet a threshold
/// of 150.
/// </summary>
public class ScoreTeamRunsInMatchChallenge(int runsToScore, int rewardMoney, int rewardPoints) : AbstractChallenge(1, rewardMoney, rewardPoints)
{
    public int runsToScore = runsToScore;

    public override string getTitle() => $"Score at least {runsToScore} runs in a match";

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // A missing innings gives null, and null >= runsToScore is false, so nothing is counted.
        if (ClubMatch.UserInnings(scorecard)?.runsScored >= runsToScore) incrementCurrentLevel();
    }
}

public class SignSponsorChallenge(int rewardMoney, int rewardPoints) : AbstractChallenge(1, rewardMoney, rewardPoints)
{
    public override string getTitle() => "Sign a new sponsor";
    public override void onSponsorSigned() => incrementCurrentLevel();
}

public class SignYouthPlayerChallenge(int rewardMoney, int rewardPoints) : AbstractChallenge(1, rewardMoney, rewardPoints)
{
    public override string getTitle() => "Sign a player from your Youth Academy";
    public override void onYouthAcademyPlayerSigned(Player player) => incrementCurrentLevel();
}

public class StadiumUpgradeChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => "Upgrade your stadium";
    public override void onStadiumUpgraded() => incrementCurrentLevel();
}

public class Take5WicketsChallenge(int rewardMoney, int rewardPoints) : AbstractChallenge(1, rewardMoney, rewardPoints)
{
    public override string getTitle() => "Take a 5 wicket haul in a match";

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // The club's bowlers are found in the opponent's innings, since that is when the club was
        // in the field. Exactly 5 wickets qualify, and two bowlers with 5 each still add only one
        // step. A missing innings counts as no haul.
        if (ClubMatch.OpponentInnings(scorecard)?.bowlingEleven.bowlers.Any(bowler => bowler.getWicketsTaken() >= 5) == true) incrementCurrentLevel();
    }
}

public class TrainingFacilityUpgradeChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => "Upgrade your training facilities";
    public override void onTrainingFacilityUpgraded() => incrementCurrentLevel();
}

public class WinMatchesChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public override string getTitle() => targetLevel == 1 ? "Win 1 match" : $"Win {targetLevel} matches";

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        if (scorecard.didUserTeamWin()) incrementCurrentLevel();
    }
}

/// <summary>A win by enough runs or, batting second without a super over, by enough wickets.</summary>
public abstract class WinByMarginChallenge(int targetLevel, int rewardMoney, int rewardPoints) : AbstractChallenge(targetLevel, rewardMoney, rewardPoints)
{
    /// <summary>Runs that win the challenge; null when only wickets do.</summary>
    protected abstract int? Runs { get; }
    /// <summary>
    /// Wickets that win the challenge; null when only runs do.
    /// </summary>
    protected abstract int? Wickets { get; }
    /// <summary>
    /// The limits in words, put after "at least" in the title. It has to agree with Runs and
    /// Wickets, as nothing derives one from the other.
    /// </summary>
    protected abstract string Margin { get; }

    public override string getTitle() => targetLevel == 1 ? $"Win a match by at least {Margin}" : $"Win {targetLevel} matches by at least {Margin}";

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // The margin is a bare size that is compared without asking whose it is, so matches the
        // club did not win must be gone before it is read.
        if (!scorecard.didUserTeamWin()) return;
        var margin = scorecard.getMargin();
        // The kind of margin picks the limit. With Runs at 30, a win by 42 runs counts and one by
        // 29 does not. A null limit makes the comparison false, so a win by 6 wickets adds nothing
        // when Wickets is null.
        if (margin.byRuns ? margin.value >= Runs : !margin.superOver && margin.value >= Wickets) incrementCurrentLevel();
    }
}

/// <summary>
/// Leaves Wickets null, so a successful chase adds nothing, however many wickets were left.
/// </summary>
public class WinMatchesByXRunsChallenge(int runsToWinBy, int targetLevel, int rewardMoney, int rewardPoints) : WinByMarginChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public int runsToWinBy = runsToWinBy;

    protected override int? Runs => runsToWinBy;
    protected override int? Wickets => null;
    protected override string Margin => $"{runsToWinBy} runs";
}

/// <summary>
/// Leaves Runs null, so a win by runs adds nothing, however large.
/// </summary>
public class WinMatchesByXWicketsChallenge(int wicketsToWinBy, int targetLevel, int rewardMoney, int rewardPoints) : WinByMarginChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public int wicketsToWinBy = wicketsToWinBy;

    protected override int? Runs => null;
    protected override int? Wickets => wicketsToWinBy;
    protected override string Margin => $"{wicketsToWinBy} wickets";
}

/// <summary>
/// Either limit is enough, but each is held only against its own kind of margin. With limits of 50
/// runs and 5 wickets, a win by 20 runs fails although 20 is more than 5, while a win by 5 wickets
/// counts.
/// </summary>
public class WinMatchesByXRunsYWicketsChallenge(int runsToWinBy, int wicketsToWinBy, int targetLevel, int rewardMoney, int rewardPoints) : WinByMarginChallenge(targetLevel, rewardMoney, rewardPoints)
{
    public int runsToWinBy = runsToWinBy;
    public int wicketsToWinBy = wicketsToWinBy;

    protected override int? Runs => runsToWinBy;
    protected override int? Wickets => wicketsToWinBy;
    protected override string Margin => $"{runsToWinBy} runs or {wicketsToWinBy} wickets";
}
