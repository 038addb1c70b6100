using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Puts the prompts into the order in which a visit of the main menu looks at them.</summary>
public static class CheckpointPrompts
{
    public static void Register()
    {
        CheckpointManager.matchEndCheckpoints = [new SaveGameCheckpoint(), new HavingFunCheckPoint(), new RateUsCheckpoint(), new PositiveEventCheckpoint(), new RandomEventCheckPoint(), new LoanRepaymentCheckPoint()];
        CheckpointManager.mainMenuVisitCheckpoints = [new SaveGameCheckpoint(), new AttributePackOwedCheckpoint(), new RequestFeedbackCheckPoint(), new VIPExperienceRewardsCheckpoint(), new LoanRepaymentCheckPoint(), new LowOnCashCheckPoint(), new EyeOnCashCheckPoint()];
    }
}

/// <summary>What the game gives every player by the day and by the week.</summary>
public sealed class VIPExperienceRewardsCheckpoint : ICheckPoint
{
    public bool isEligible() => VIPExperienceManager.isEligibleToClaimDailyReward() || VIPExperienceManager.isEligibleToClaimWeeklyReward();

    public void performCheckpoint() => VIPExperienceClaimRewardsOveraly.load();

    public bool isStackable() => false;
}

/// <summary>What the bank did after the last match: a repayment that we couldn't cover, or a loan that is paid off.</summary>
public sealed class LoanRepaymentCheckPoint : ICheckPoint
{
    public bool isEligible() => GameManager.currentGame?.loanManager is { lastMatch: var last } && (last.moved >= 1 || last.finished > 0);

    public void performCheckpoint()
    {
        var career = GameManager.currentGame;
        var loans = career.loanManager;
        var last = loans.lastMatch;
        loans.lastMatch = default;
        SaveGameCheckpoint.yesPleaseSave = true;
        if (last.moved < 1)
        {
            int stars = loans.Stars(career.getReputation());
            LoansPopup.PaidOff(stars, last.starsEarned >= 1 ? stars : 0, null);
            return;
        }
        CoachSpeechOverlay.Explain("Missed repayment",
        [
            $"We couldn't cover the bank's {LoansView.money(last.movedAmount)} after that match, boss.",
            $"They've moved it to the end of the loan with a {LoansView.money(last.lateFees)} late fee, so we stay out of the red.",
        ]).BadNews();
    }

    public bool isStackable() => false;
}

/// <summary>Once a season, when hardly any money is left.</summary>
public sealed class LowOnCashCheckPoint : ICheckPoint
{
    public bool isEligible() =>
        GameManager.currentGame is { checkpointManager.lowOnCashCheckpointShownThisSeason: false } career && career.bankBalance <= Money.FIFTY_THOUSAND;

    public void performCheckpoint()
    {
        GameManager.currentGame.checkpointManager.lowOnCashCheckpointShownThisSeason = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        CoachSpeechOverlay.Show(OverlayStrings.LOW_ON_CASH_TITLE, OverlayStrings.LOW_ON_CASH_DESCRIPTION,
            OverlayStrings.LOW_ON_CASH_BUTTON_YES, () => Scene.loadAdditive(Scene.INVESTMENTS), "Not now");
    }

    public bool isStackable() => false;
}

/// <summary>A newcomer who spends too fast is told so once.</summary>
public sealed class EyeOnCashCheckPoint : ICheckPoint
{
    private const int NewcomersMatches = 8;

    public bool isEligible() =>
        GameManager.rirerIraz is { eyeOnCashCheckpointShown: false, totalMatchesPlayed: <= NewcomersMatches } && GameManager.currentGame.bankBalance <= Money.TWO_HUNDRED_THOUSAND;

    public void performCheckpoint()
    {
        GameManager.rirerIraz.eyeOnCashCheckpointShown = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        CoachSpeechOverlay.Say(Assistant.EYE_ON_CASH_HELP_TEXT);
    }

    public bool isStackable() => false;
}
