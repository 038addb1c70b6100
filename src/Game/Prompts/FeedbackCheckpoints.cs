using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Once a season, after a win or another good moment: is it fun?</summary>
public sealed class HavingFunCheckPoint : ICheckPoint
{
    private const string Ask = HavingFunOverlay.Question;
    private const int Few = 5;

    public bool isEligible() => GameManager.currentGame is { currentSeason: { } season } career && GameManager.rirerIraz is { rating: < 1, rateUsShown: false }
        && career.checkpointManager.havingFunAskedYear != season.year && Line(career) != null;

    public void performCheckpoint()
    {
        var career = GameManager.currentGame;
        HavingFunOverlay.load(Line(career));
        GameManager.rirerIraz.havingFunShown = true;
        career.checkpointManager.havingFunAskedYear = career.currentSeason.year;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool isStackable() => false;

    /// <summary>None when this is no moment to ask.</summary>
    public static string? Line(Game? career)
    {
        if (career is not { playerTeam: { } club, currentSeason: { } season }) return null;
        var played = ClubResults.ThisSeason(career, season, club);
        if (played.Count == 0) return null;
        var last = played[^1];
        if (last.winner == club && Beat(last.scorecard, club) is { } beat) return $"{beat} {Ask}";
        if (played.Count <= Few) return played.Count == Few ? "Five matches in! " + Ask : null;
        return last.scorecard?.isNoResult() == true ? Ask : null;
    }

    public static string? Beat(Scorecard? card, Team club)
    {
        if (card is not { teamBattingFirst: not null, teamBattingSecond: not null }) return null;
        string rival = card.opponentOf(club).name;
        var margin = card.getMargin();
        return margin.superOver ? $"Beat {rival} in a super over!"
            : margin.value <= 0 ? $"Beat {rival}!"
            : $"Beat {rival} by {CoachNews.CountOf(margin.value, margin.byRuns ? "run" : "wicket")}!";
    }
}

/// <summary>Who gave five stars is asked to say so in public, once a season and on a winning run, where there is a page for it.</summary>
public sealed class RateUsCheckpoint : ICheckPoint
{
    public bool isEligible() => Publisher.Rating != null && GameManager.currentGame is { checkpointManager.rateUsShownThisSeason: false, currentWinningStreak: > 0 }
        && GameManager.rirerIraz is { rating: > 4, rateUsShown: false };

    public void performCheckpoint()
    {
        RateUsOverlay.load();
        GameManager.currentGame.checkpointManager.rateUsShownThisSeason = true;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool isStackable() => false;
}

/// <summary>Once a career, when money runs short: what would make the game better? Whoever answers is thanked in cash; nobody is asked where no letter is taken.</summary>
public sealed class RequestFeedbackCheckPoint : ICheckPoint
{
    private const int FirstMatches = 5;

    public bool isEligible() => FeedbackOutbox.IsOpen && GameManager.currentGame is { requestFeedbackShown: false } career
        && GameManager.rirerIraz.totalMatchesPlayed >= FirstMatches && career.bankBalance <= Money.TWO_HUNDRED_THOUSAND;

    public void performCheckpoint()
    {
        var career = GameManager.currentGame;
        RequestFeedbackOverlay.load(() =>
        {
            career.bank.processInvestmentIncome(Money.FIFTY_THOUSAND);
            Payments.TellCash();
        }, null);
        career.requestFeedbackShown = SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool isStackable() => false;
}
