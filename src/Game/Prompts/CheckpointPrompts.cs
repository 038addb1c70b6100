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

/// <summary>What the bank did and nobody was told yet: a repayment that we couldn't cover, or a loan that is paid off.</summary>
public sealed class LoanRepaymentCheckPoint : ICheckPoint
{
    public bool isEligible() => GameManager.currentGame?.loanManager is { untold: var untold } && (untold.moved >= 1 || untold.finished > 0);

    public void performCheckpoint()
    {
        var career = GameManager.currentGame;
        var loans = career.loanManager;
        var untold = loans.untold;
        SaveGameCheckpoint.yesPleaseSave = true;
        if (untold.moved < 1)
        {
            loans.untold = default;
            int stars = loans.Stars(career.getReputation());
            LoansPopup.PaidOff(stars, untold.starsEarned >= 1 ? stars : 0, null);
            return;
        }
        // A loan that has been paid off since is told on the next visit.
        loans.ForgetMissed();
        string missed = LoansView.money(untold.movedAmount), fee = LoansView.money(untold.lateFees), soThat = career.bankBalance < 0 ? "." : ", so we stay out of the red.";
        CoachSpeechOverlay.Explain("Missed repayment", untold.moved == 1
            ? [$"We couldn't cover the bank's {missed} after that match, boss.", $"They've moved it to the end of the loan with a {fee} late fee{soThat}"]
            : [$"We couldn't cover {NumberWords.Of(untold.moved)} of the bank's repayments, boss: {missed}.", $"They've moved them to the end of the loan with {fee} in late fees{soThat}"]).BadNews();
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
        var career = GameManager.currentGame;
        career.checkpointManager.lowOnCashCheckpointShownThisSeason = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        var (title, says) = career.bankBalance < 0 ? (OverlayStrings.IN_THE_RED_TITLE, OverlayStrings.InTheRed(-career.bankBalance))
            : (OverlayStrings.LOW_ON_CASH_TITLE, OverlayStrings.LOW_ON_CASH_DESCRIPTION);
        CoachSpeechOverlay.Show(title, says, OverlayStrings.LOW_ON_CASH_BUTTON_YES, () => Scene.loadAdditive(Scene.INVESTMENTS), "Not now");
    }

    public bool isStackable() => false;
}

/// <summary>A newcomer who spends too fast is told so once, while there is something left to save.</summary>
public sealed class EyeOnCashCheckPoint : ICheckPoint
{
    private const int NewcomersMatches = 8;

    public bool isEligible() =>
        GameManager.rirerIraz is { eyeOnCashCheckpointShown: false, totalMatchesPlayed: <= NewcomersMatches } && GameManager.currentGame.bankBalance is > 0 and <= Money.TWO_HUNDRED_THOUSAND;

    public void performCheckpoint()
    {
        GameManager.rirerIraz.eyeOnCashCheckpointShown = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        CoachSpeechOverlay.Say(Assistant.EYE_ON_CASH_HELP_TEXT);
    }

    public bool isStackable() => false;
}
