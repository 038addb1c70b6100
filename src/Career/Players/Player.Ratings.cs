namespace Kestova.Career;

/// <summary>Ratings and price from the bare skills, then the ratings as a match moves them.</summary>
public partial class Player
{
    public int getBattingOVR() => currentSkill.batting;
    public int getBowlingOVR() => currentSkill.bowling;
    public int getSeasonStartBattingOVR() => seasonStartSkill.batting;
    public int getSeasonStartBowlingOVR() => seasonStartSkill.bowling;

    /// <summary>What he is worth in his role: a bowler's batting never counts.</summary>
    public int getOVR() => ratingOf(currentSkill);

    public int getSeasonStartOVR() => ratingOf(seasonStartSkill);

    public int getSeasonConsistencyGain() => currentSkill.consistency - seasonStartSkill.consistency;
    public int getSeasonAggressionGain() => currentSkill.aggression - seasonStartSkill.aggression;
    public int getSeasonEconomyGain() => currentSkill.economy - seasonStartSkill.economy;
    public int getSeasonIncisivenessGain() => currentSkill.incisiveness - seasonStartSkill.incisiveness;

    private int ratingOf(Skill skill)
    {
        assignPlayerRoleIfEmpty();
        if (isAllRounder()) return (skill.bowling + skill.batting) / 2;
        if (isBatsman() || isWicketKeeper()) return skill.batting;
        if (isBowler()) return skill.bowling;
        throw new VornShouldNotBeHereException();
    }

    public int marketCost
    {
        get
        {
            int full = MarketCostAt(getOVR(), isAllRounder());
            return InjuryProneAttribute.On(this) ? InjuryProneCost(full) : full;
        }
    }

    /// <summary>Grows by 15% for every ten points of rating above 30; an all-rounder costs half as much again.</summary>
    public static int MarketCostAt(float ovr, bool allRounder)
    {
        float thousands = ovr * 1.5f;
        for (; ovr > 40; ovr -= 10) thousands *= 1.15f;
        if (allRounder) thousands *= 1.5f;
        return Money.THOUSAND * (int)thousands;
    }

    /// <summary>Half the full price, rounded up to a thousand.</summary>
    public static int InjuryProneCost(int full) => Money.THOUSAND * ((full / Money.THOUSAND + 1) / 2);

    // The captain gives his leadership to every player of the side, himself included.
    private PlayerAttribute? captaincy => team?.teamCaptain?.leadershipAttribute;

    public int getCaptainConsistencyAttributeModifier(Scorecard scorecard) => captaincy?.getConsistencyModifier(scorecard) ?? 0;
    public int getCaptainAggressionAttributeModifier(Scorecard scorecard) => captaincy?.getAggressionModifier(scorecard) ?? 0;
    public int getCaptainEconomyAttributeModifier(Scorecard scorecard) => captaincy?.getEconomyModifier(scorecard) ?? 0;
    public int getCaptainIncisivenessAttributeModifier(Scorecard scorecard) => captaincy?.getIncisivennessModifier(scorecard) ?? 0;

    public int getConsistencyAttributeModifier(Scorecard? scorecard)
    {
        int sum = getCaptainConsistencyAttributeModifier(scorecard!);
        if (scorecard != null) sum += scorecard.PitchConsistencyBoost() + scorecard.pitchBattingOVRBoost;
        if (currentSkill.attributes is { } traits)
            foreach (var trait in traits) sum += trait.getConsistencyModifier(scorecard!);
        return sum;
    }

    public int getAggressionAttributeModifier(Scorecard? scorecard)
    {
        int sum = getCaptainAggressionAttributeModifier(scorecard!);
        if (scorecard != null) sum += scorecard.pitchBattingOVRBoost;
        if (currentSkill.attributes is { } traits)
            foreach (var trait in traits) sum += trait.getAggressionModifier(scorecard!);
        return sum;
    }

    public int getEconomyAttributeModifier(Scorecard? scorecard)
    {
        int sum = getCaptainEconomyAttributeModifier(scorecard!) + pitchHelp(scorecard);
        if (currentSkill.attributes is { } traits)
            foreach (var trait in traits) sum += trait.getEconomyModifier(scorecard!);
        return sum;
    }

    public int getIncisivenessAttributeModifier(Scorecard? scorecard)
    {
        int sum = getCaptainIncisivenessAttributeModifier(scorecard!) + pitchHelp(scorecard);
        if (currentSkill.attributes is { } traits)
            foreach (var trait in traits) sum += trait.getIncisivennessModifier(scorecard!);
        return sum;
    }

    private int pitchHelp(Scorecard? scorecard) => scorecard == null || bowlerType == null ? 0
        : scorecard.PitchBowlingBoost(bowlerType.style) + PitchPhase.Lift(scorecard, bowlerType.style);

    public int getBattingOVRWithBoostsApplied(Scorecard scorecard) => Inning.Drawn(() => halved(boostedBatting(scorecard)));

    public int getBowlingOVRWithBoostsApplied(Scorecard scorecard) => Inning.Drawn(() => halved(boostedBowling(scorecard)));

    /// <summary>As if he batted out of his position, or in it, whatever his place in the order is now.</summary>
    public int getBattingOVRWithBoostsApplied(Scorecard scorecard, bool outOfPosition) => Inning.Drawn(() =>
    {
        int sum = boostedBatting(scorecard);
        if (currentSkill.attributes is { } traits)
            foreach (var trait in traits)
                if (trait is BattingOutOfPositionAttribute) sum -= battingShare(trait, scorecard);
        if (outOfPosition) sum += battingShare(BattingAttribute.BATTING_OUT_OF_POSITION_NEW, scorecard);
        return halved(sum);
    });

    public int getBattingOVRWithBoostsButNoCaptain(Scorecard scorecard) => Inning.Drawn(() => halved(
        boostedBatting(scorecard) - getCaptainConsistencyAttributeModifier(scorecard) - getCaptainAggressionAttributeModifier(scorecard)));

    public int getBowlingOVRWithBoostAppliedButNoCaptain(Scorecard scorecard) => Inning.Drawn(() => halved(
        boostedBowling(scorecard) - getCaptainEconomyAttributeModifier(scorecard) - getCaptainIncisivenessAttributeModifier(scorecard)));

    private int boostedBatting(Scorecard scorecard) => currentSkill.consistency + currentSkill.aggression
        + getConsistencyAttributeModifier(scorecard) + getAggressionAttributeModifier(scorecard);

    private int boostedBowling(Scorecard scorecard) => currentSkill.economy + currentSkill.incisiveness
        + getEconomyAttributeModifier(scorecard) + getIncisivenessAttributeModifier(scorecard);

    private static int battingShare(PlayerAttribute trait, Scorecard scorecard) =>
        trait.getConsistencyModifier(scorecard) + trait.getAggressionModifier(scorecard);

    private static int halved(int sum) => Math.Clamp(sum / 2, 0, 99);

    // Totals for the player's page, whatever the situation: no match, no pitch.
    public int getRawConsistencyAttributeModifier() => shown(static trait => trait.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY());
    public int getRawAggressionAttributeModifier() => shown(static trait => trait.getRawAggressionModifier_ONLY_USE_FOR_DISPLAY());
    public int getRawEconomyAttributeModifier() => shown(static trait => trait.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY());
    public int getRawIncisivenessAttributeModifier() => shown(static trait => trait.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY());

    /// <summary>His rating with these totals.</summary>
    public int getOVRWithTraits() => ratingOf(new(
        currentSkill.consistency + getRawConsistencyAttributeModifier(), currentSkill.aggression + getRawAggressionAttributeModifier(),
        currentSkill.economy + getRawEconomyAttributeModifier(), currentSkill.incisiveness + getRawIncisivenessAttributeModifier()));

    private int shown(Func<PlayerAttribute, int> worth) =>
        (currentSkill.attributes?.Sum(worth) ?? 0) + (captaincy is { } captain ? worth(captain) : 0);
}
