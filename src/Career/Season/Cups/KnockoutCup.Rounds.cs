using Kestova.Engine;

namespace Kestova.Career;

/// <summary>How ties are decided and the cup moves on with the calendar.</summary>
public partial class KnockoutCup
{
    /// <summary>Decides a tie nobody watches: by the strength of both elevens, with a margin to match.</summary>
    public void decide(KnockoutCupTie tie)
    {
        int homeChance = MatchPreviewRules.WinPrediction(
            tie.home.getElevenBattingAbility(null), tie.home.getElevenBowlingAbility(null),
            tie.away.getElevenBattingAbility(null), tie.away.getElevenBowlingAbility(null));
        (tie.winner, Team loser) = Chance.Below(0, 100) < homeChance ? (tie.home, tie.away) : (tie.away, tie.home);

        float gap = Math.Max(0, tie.winner.getTeamAbility() - loser.getTeamAbility());
        bool byRuns = Chance.Real() < 0.5f;
        float luck = Chance.Real();
        if (byRuns) tie.marginRuns = (int)MathF.Round(gap * 1.8f + 4 + luck * 22, MidpointRounding.ToEven);
        else tie.marginWickets = Math.Clamp((int)MathF.Round(gap / 6 + 2 + luck * 4, MidpointRounding.ToEven), 1, 9);
    }

    /// <summary>Takes the result of the user's tie from his match.</summary>
    public void resolve(KnockoutCupTie tie, Scorecard scorecard)
    {
        tie.scorecard = scorecard;
        tie.winner = scorecard.getWinningTeamOrNullIfTie();
        if (tie.winner == null)
        {
            tie.tied = true;
            tie.winner = HigherPlaced(tie.home, tie.away);
            return;
        }
        if (scorecard.wasDecidedBySuperOver() || scorecard.firstInning == null || scorecard.secondInning == null) return;
        Scorecard.Margin margin = scorecard.getMargin();
        if (margin.byRuns) tie.marginRuns = Math.Max(1, margin.value);
        else tie.marginWickets = Math.Clamp(margin.value, 1, 10);
    }

    /// <summary>The tie rule: the higher division, then the higher place, then the stronger club goes through.</summary>
    public Team HigherPlaced(Team a, Team b)
    {
        if (!championsLeague)
        {
            int divisionA = divisionOf(a), divisionB = divisionOf(b);
            if (divisionA != divisionB) return divisionA < divisionB ? a : b;
            if (GameManager.currentSeason is { } season && !season.isChampionsLeague())
            {
                List<Team> table = season.getTeamsSortedByPoints();
                int placeA = table.IndexOf(a), placeB = table.IndexOf(b);
                if (placeA >= 0 && placeB >= 0) return placeA < placeB ? a : b;
            }
        }
        return b.getTeamAbility() > a.getTeamAbility() ? b : a;
    }

    /// <summary>Plays on, up to the day of the user's next match; a tie of his own stops the cup until he has played it.</summary>
    public void advance(DateTime? until = null)
    {
        if (championsLeague && !groupsSettled) return;
        for (int round = currentRoundIndex; round >= 0; round = currentRoundIndex)
        {
            draw(round);
            if (userTie(round) is { isPlayed: false }) return;
            if (until != null && rounds[round].date >= until) return;
            complete(round);
        }
    }

    public void complete(int round)
    {
        foreach (KnockoutCupTie tie in rounds[round].ties)
            if (!tie.isPlayed && tie.fixture == null) decide(tie);
        if (round + 1 >= rounds.Count || !rounds[round].isComplete) return;
        draw(round + 1);
        if (userEntryRound == round + 1) notice = NOTICE_JOINS;
    }

    /// <param name="nextLeagueFixture">The user's next league match, before which the cup must stop; none once the season is over.</param>
    public void onUserMatchEnd(Scorecard scorecard, MatchDayCalendarItem? nextLeagueFixture)
    {
        if (scorecard.matchDayItem is { } fixture && fixture.matchType.isKnockoutCupMatch()
            && locate(fixture, out int round, out int index) && rounds[round].ties[index] is { isPlayed: false } tie)
        {
            resolve(tie, scorecard);
            bool won = tie.winner!.isUserTeam(), final = round == roundCount - 1;
            complete(round);
            if (won)
                pay(championsLeague
                    ? final ? ChampionsLeagueRules.WinnersPrize : ChampionsLeagueRules.ForReaching(round + 1)
                    : final ? KnockoutCupRules.Winners : KnockoutCupRules.ForReaching(round + 1, roundCount));
            notice = !won ? NOTICE_OUT : final ? NOTICE_WINNERS : NOTICE_DRAWN;
        }
        advance(nextLeagueFixture?.dateTime);
    }

    public void recordUserResult(Scorecard scorecard)
    {
        if (locate(scorecard.matchDayItem, out int round, out int tie)) rounds[round].ties[tie].scorecard = scorecard;
    }

    /// <summary>At the season's end everything still open is decided, the user's unplayed tie too.</summary>
    public void finish()
    {
        if (championsLeague && !groupsSettled) settleGroups(GameManager.currentSeason!);
        while (!isFinished)
        {
            if (userPendingTie is { } pending) decide(pending);
            advance();
        }
    }

    public static void pay(int cash)
    {
        if (cash > 0) GameManager.currentGame!.bank.processPrizeMoneyIncome(cash);
    }
}
