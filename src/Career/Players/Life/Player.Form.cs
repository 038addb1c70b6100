namespace Kestova.Career;

/// <summary>What a match does to a player, and the states that matches wear away.</summary>
public partial class Player
{
    /// <summary>User matches for which he stays unhappy.</summary>
    private const int UNHAPPY_MATCHES = ContractPromises.UnhappyMatches;

    /// <summary>Out of contract, an old player gives the club this many matches to make an offer.</summary>
    private const int MATCHES_TO_MAKE_AN_OFFER = 3;

    private const int MOST_INJURED_AT_ONCE = 2;

    public override void onAnyMatchEnd(Scorecard scorecard)
    {
        if (!scorecard.isTeamPlaying(team)) return;
        computeForm(scorecard);
        PlayerPerformanceProgression.processMatch(this, scorecard);
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        if (isRetired)
        {
            zeroOutTemporalAttributes();
            return;
        }
        if (!isUserTeamPlayer()) return;

        if (unhappinessTimeLeft > 0 && --unhappinessTimeLeft == 0) currentSkill.attributes?.Remove(MentalAttribute.UNHAPPY);
        if (unavailableTimeLeft > 0) unavailableTimeLeft--;
        injuryStatus.recoverAfterMatch();

        Team club = team!;
        if (currentContract is { } contract)
        {
            if (!contract.isSeasonContract && club.getStartingEleven().Contains(this)) contract.numMatchesRemaining--;
            if (retiresForWantOfAContract(contract)) return;
        }
        mayBeInjuredIn(scorecard, club);
    }

    private bool retiresForWantOfAContract(PlayerContract contract)
    {
        if (contract.isPlanningToRetireIfNotOfferedNewContractSoon && --contract.matchesBeforeRetirementIfNotOfferedContract < 1)
        {
            recordRetirementInTimeline(null);
            markPlayerRetired();
            return true;
        }
        if (contract.isContractExpired() && !contract.isPlanningToRetireIfNotOfferedNewContractSoon
            && age >= AGE_TO_START_THINKING_ABOUT_RETIREMENT && Chance.Below(0, 10) == 0)
        {
            contract.isPlanningToRetireIfNotOfferedNewContractSoon = true;
            contract.matchesBeforeRetirementIfNotOfferedContract = MATCHES_TO_MAKE_AN_OFFER;
        }
        return false;
    }

    private void mayBeInjuredIn(Scorecard scorecard, Team club)
    {
        if (injuryStatus.isCurrentlyInjured || club.getInjuredPlayers().Count >= MOST_INJURED_AT_ONCE || InjuryFreeStart(GameManager.currentGame)) return;
        if (!club.getStartingEleven(PitchPhase.PitchOf(scorecard)).Contains(this) || Chance.Below(0, injuryOdds()) != 0) return;
        injuryStatus.generateInjury();
        if (!injuryStatus.isCurrentlyInjured) return;
        scorecard.playersInjured.Add(this);
        VornAnalytics.logEvent(LogKeys.EVENT_PLAYER_INJURED, injuryStatus.severity(),
            injuryStatus.injuryMatchesRemaining.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    public void computeForm(Scorecard scorecard)
    {
        currentBattingForm = held(currentBattingForm + battingFormStep(scorecard.getBatterObjectForPlayer(this)));
        wearWhileInForm(BattingAttribute.BATTING_IN_FORM, currentBattingForm);
        currentBowlingForm = held(currentBowlingForm + bowlingFormStep(scorecard.getBowlerObjectForPlayer(this)));
        wearWhileInForm(BowlingAttribute.BOWLING_IN_FORM, currentBowlingForm);

        static int held(int form) => Math.Clamp(form, LOWEST_FORM, HIGHEST_FORM);
    }

    /// <summary>Left out of the eleven, he loses form too.</summary>
    public static int battingFormStep(Batter? batter) => batter == null ? -1 : battingFormStep(batter.runsScored, batter.isOut());

    public static int battingFormStep(int runs, bool isOut) => runs switch
    {
        >= 75 => 3,
        >= 50 => 2,
        >= 22 => 1,
        _ => isOut ? -1 : 0,
    };

    public static int bowlingFormStep(Bowler? bowler) =>
        bowler == null ? -1 : bowlingFormStep(bowler.getBallsBowled(), bowler.getRunsConceded(), bowler.getWicketsTaken());

    public static int bowlingFormStep(int balls, int runs, int wickets)
    {
        if (wickets >= 2) return Math.Min(wickets, 4) - 1;
        int holds = wickets == 1 ? FORM_HOLDS_WITH_A_WICKET : FORM_HOLDS_WITHOUT;
        return balls >= FORM_SPELL_BALLS && runs * 6 > balls * holds ? -1 : 0;
    }

    public bool isInForm() => currentSkill?.attributes?.Exists(trait => trait is InFormBattingAttribute or InFormBowlerAttribute) == true;

    public void wearWhileInForm(PlayerAttribute inForm, int form)
    {
        if (form >= IN_FORM) wear(inForm);
        else currentSkill.attributes?.Remove(inForm);
    }

    public void makePlayerUnhappy()
    {
        unhappinessTimeLeft = UNHAPPY_MATCHES;
        wear(MentalAttribute.UNHAPPY);
    }

    /// <summary>Clears everything about him that passes with time.</summary>
    public void zeroOutTemporalAttributes()
    {
        currentBattingForm = currentBowlingForm = 0;
        currentSkill.attributes?.Remove(BowlingAttribute.BOWLING_IN_FORM);
        currentSkill.attributes?.Remove(BattingAttribute.BATTING_IN_FORM);
        unavailableTimeLeft = 0;
        injuryStatus.resetInjury();
        unhappinessTimeLeft = 0;
        currentSkill.attributes?.Remove(MentalAttribute.UNHAPPY);
    }

    public void markBattingOutOfPosition() => wear(BattingAttribute.BATTING_OUT_OF_POSITION_NEW);

    /// <param name="place">In the order, counted from 0.</param>
    public void markBattingPosition(int place)
    {
        if (currentSkill == null || batsmanType == null) return;
        markBattingInCorrectPosition();
        if (!BattingSlots.Fits(batsmanType.position, place)) markBattingOutOfPosition();
    }

    public void markBattingInCorrectPosition()
    {
        currentSkill.attributes?.Remove(BattingAttribute.BATTING_OUT_OF_POSITION_NEW);
        currentSkill.attributes?.Remove(BattingAttribute.BATTING_OUT_OF_POSITION_OLD);
    }

    public bool isBattingOutOfPosition() => currentSkill.attributes is { } traits
        && (traits.Contains(BattingAttribute.BATTING_OUT_OF_POSITION_NEW) || traits.Contains(BattingAttribute.BATTING_OUT_OF_POSITION_OLD));

    private void wear(PlayerAttribute trait)
    {
        List<PlayerAttribute> traits = currentSkill.attributes ??= [];
        if (!traits.Contains(trait)) traits.Add(trait);
    }
}
