namespace Kestova.Career;

/// <summary>Reading how a field leans, and finding the field for a wish.</summary>
public sealed partial class FieldSetup
{
    /// <summary>The fields a career starts with.</summary>
    public static List<FieldSetup> getPresetFields() =>
    [
        ATTACKING_SPIN_FIELD_RESTRICTION, ATTACKING_PACE_FIELD_RESTRICTION, ATTACKING_SPIN_NO_RESTRICTION, ATTACKING_PACE_NO_RESTRICTION,
        NEUTRAL_SPIN_FIELD_RESTRICTION, NEUTRAL_PACE_FIELD_RESTRICTION, NEUTRAL_SPIN_NO_RESTRICTION, NEUTRAL_PACE_NO_RESTRICTION,
        DEFENSIVE_SPIN_FIELD_RESTRICTION, DEFENSIVE_PACE_FIELD_RESTRICTION, DEFENSIVE_SPIN_NO_RESTRICTION, DEFENSIVE_PACE_NO_RESTRICTION,
    ];

    public int getNumAttackingPlayers()
    {
        int count = 0;
        foreach (var position in positions)
            if (position.isAttackingPosition()) count++;
        return count;
    }

    public int getNumPlayersOutsideTheCircle()
    {
        int count = 0;
        foreach (var position in positions)
            if (!position.isInsideTheCircle()) count++;
        return count;
    }

    public int getNumOffsidePlayers() => positions.Count(position => position.isOffside());

    public bool isNotWellFormedField() => getNumOffsidePlayers() is >= 8 or < 3;

    /// <summary>In the power play only the close catchers count; after it mostly the men on the boundary.</summary>
    public FieldType getFieldType(bool isPowerPlay)
    {
        int close = getNumAttackingPlayers();
        if (isPowerPlay)
            return close switch { >= 3 => FieldType.VERY_ATTACKING, 2 => FieldType.ATTACKING, 1 => FieldType.NEUTRAL, _ => FieldType.DEFENSIVE };
        return getNumPlayersOutsideTheCircle() switch
        {
            <= 3 => close >= 2 ? FieldType.VERY_ATTACKING : FieldType.ATTACKING,
            4 => close >= 2 ? FieldType.ATTACKING : close == 1 ? FieldType.NEUTRAL : FieldType.DEFENSIVE,
            _ => close >= 1 ? FieldType.DEFENSIVE : FieldType.VERY_DEFENSIVE,
        };
    }

    public FieldType getFieldTypeForInningState(Inning inning) => getFieldType(inning.isPowerPlay());

    public static string getFieldTypeName(FieldType fieldType) => fieldType switch
    {
        FieldType.VERY_ATTACKING => "Very Attacking",
        FieldType.ATTACKING => "Attacking",
        FieldType.NEUTRAL => "Neutral",
        FieldType.DEFENSIVE => "Defensive",
        FieldType.VERY_DEFENSIVE => "Very Defensive",
        _ => throw new VornShouldNotBeHereException(),
    };

    public static string StepName(FieldType fieldType) => SentenceCase.Of(getFieldTypeName(fieldType));


    public static FieldSetup ForStep(FieldType step, bool powerPlay, BowlingStyle style) =>
        new(getFieldTypeName(step), fieldForStep(step, powerPlay, style.isSpin()).positions);

    /// <summary>After the power play a wish needs a field that was built one step more attacking.</summary>
    public static FieldSetup fieldForStep(FieldType step, bool powerPlay, bool spin) => (step, powerPlay) switch
    {
        (FieldType.VERY_ATTACKING, true) => spin ? VERY_ATTACKING_SPIN_FIELD_RESTRICTION : VERY_ATTACKING_PACE_FIELD_RESTRICTION,
        (FieldType.VERY_ATTACKING, false) => spin ? ATTACKING_SPIN_FIELD_RESTRICTION : ATTACKING_PACE_FIELD_RESTRICTION,
        (FieldType.ATTACKING, true) => spin ? ATTACKING_SPIN_FIELD_RESTRICTION : ATTACKING_PACE_FIELD_RESTRICTION,
        (FieldType.ATTACKING, false) => spin ? ATTACKING_SPIN_NO_RESTRICTION : ATTACKING_PACE_NO_RESTRICTION,
        (FieldType.NEUTRAL, true) => spin ? NEUTRAL_SPIN_FIELD_RESTRICTION : NEUTRAL_PACE_FIELD_RESTRICTION,
        (FieldType.NEUTRAL, false) => spin ? NEUTRAL_SPIN_ONE_SLIP : NEUTRAL_PACE_ONE_SLIP,
        (FieldType.DEFENSIVE, true) => spin ? DEFENSIVE_SPIN_FIELD_RESTRICTION : DEFENSIVE_PACE_FIELD_RESTRICTION,
        (FieldType.DEFENSIVE, false) => spin ? NEUTRAL_SPIN_NO_RESTRICTION : NEUTRAL_PACE_NO_RESTRICTION,
        (_, true) => spin ? VERY_DEFENSIVE_SPIN_FIELD_RESTRICTION : VERY_DEFENSIVE_PACE_FIELD_RESTRICTION,
        (_, false) => spin ? DEFENSIVE_SPIN_NO_RESTRICTION : DEFENSIVE_PACE_NO_RESTRICTION,
    };

    /// <summary>A field made for a step carries the step's name, however its men happen to stand.</summary>
    public static FieldType StepOf(FieldSetup field, bool powerPlay)
    {
        foreach (var step in STEPS)
            if (getFieldTypeName(step) == field.name) return step;
        return field.getFieldType(powerPlay);
    }

    /// <summary>The computer's field.</summary>
    public static FieldSetup getFieldForInningState(Inning inning)
    {
        var style = inning.BowlingStyleNow();
        bool powerPlay = inning.isPowerPlay();
        return BowlingFieldDecision.compute(inning) switch
        {
            FieldType.DEFENSIVE => getDefensiveField(powerPlay, style),
            FieldType.ATTACKING => getAttackingField(powerPlay, style),
            _ => getNeutralField(powerPlay, style),
        };
    }

    public static FieldSetup getAttackingField(bool earlyOversFieldLimit, BowlingStyle style) => earlyOversFieldLimit
        ? style.isSpin() ? ATTACKING_SPIN_FIELD_RESTRICTION : ATTACKING_PACE_FIELD_RESTRICTION
        : style.isSpin() ? ATTACKING_SPIN_NO_RESTRICTION : ATTACKING_PACE_NO_RESTRICTION;

    public static FieldSetup getNeutralField(bool earlyOversFieldLimit, BowlingStyle style) => earlyOversFieldLimit
        ? style.isSpin() ? NEUTRAL_SPIN_FIELD_RESTRICTION : NEUTRAL_PACE_FIELD_RESTRICTION
        : style.isSpin() ? NEUTRAL_SPIN_NO_RESTRICTION : NEUTRAL_PACE_NO_RESTRICTION;

    public static FieldSetup getDefensiveField(bool earlyOversFieldLimit, BowlingStyle style) => earlyOversFieldLimit
        ? style.isSpin() ? DEFENSIVE_SPIN_FIELD_RESTRICTION : DEFENSIVE_PACE_FIELD_RESTRICTION
        : style.isSpin() ? DEFENSIVE_SPIN_NO_RESTRICTION : DEFENSIVE_PACE_NO_RESTRICTION;
}
