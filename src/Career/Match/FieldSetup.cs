using static Kestova.Career.FieldingPosition;

namespace Kestova.Career;

/// <summary>How a field leans, read from where its men stand.</summary>
public enum FieldType { VERY_ATTACKING, ATTACKING, NEUTRAL, DEFENSIVE, VERY_DEFENSIVE }

/// <summary>A named set of up to nine fielders; the bowler and the keeper are not among them.</summary>
public sealed partial class FieldSetup
{
    public FieldingPosition[] positions;
    public string name;

    public FieldSetup(string name, params FieldingPosition[] positions)
    {
        if (positions.Length > 9) throw new ArgumentException("too many fielders!!");
        (this.name, this.positions) = (name, positions);
    }

    /// <summary>The steps of the user's field bar.</summary>
    public static readonly FieldType[] STEPS =
        [FieldType.VERY_DEFENSIVE, FieldType.DEFENSIVE, FieldType.NEUTRAL, FieldType.ATTACKING, FieldType.VERY_ATTACKING];

    public const int FIRST_STEP = 2;

    // "Restriction" fields are built for the power play, the others for the overs after it.
    public static readonly FieldSetup ATTACKING_SPIN_FIELD_RESTRICTION = new("Attacking 1",
        FIRST_SLIP, SILLY_MID_OFF, POINT, EXTRA_COVER, MID_OFF, MID_ON, BACKWARD_SQUARE_LEG, THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup ATTACKING_PACE_FIELD_RESTRICTION = new("Attacking 2",
        FIRST_SLIP, SECOND_SLIP, POINT, EXTRA_COVER, MID_OFF, MID_ON, FINE_LEG, THIRD_MAN, MID_WICKET);
    public static readonly FieldSetup ATTACKING_SPIN_NO_RESTRICTION = new("Attacking 3",
        FIRST_SLIP, SHORT_FINE_LEG, MID_OFF, BACKWARD_POINT, COVERS, POINT, DEEP_BACKWARD_SQUARE_LEG, LONG_ON, DEEP_MID_WICKET);
    public static readonly FieldSetup ATTACKING_PACE_NO_RESTRICTION = new("Attacking 4",
        FIRST_SLIP, SQUARE_LEG, POINT, MID_OFF, MID_ON, EXTRA_COVER, DEEP_MID_WICKET, FINE_LEG, THIRD_MAN);
    public static readonly FieldSetup NEUTRAL_SPIN_FIELD_RESTRICTION = new("Neutral 1",
        FIRST_SLIP, SQUARE_LEG, POINT, EXTRA_COVER, MID_OFF, MID_ON, SHORT_FINE_LEG, THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup NEUTRAL_PACE_FIELD_RESTRICTION = new("Neutral 2",
        FIRST_SLIP, SQUARE_LEG, POINT, EXTRA_COVER, MID_OFF, MID_ON, FINE_LEG, THIRD_MAN, MID_WICKET);
    public static readonly FieldSetup NEUTRAL_SPIN_NO_RESTRICTION = new("Neutral 3",
        POINT, BACKWARD_POINT, MID_OFF, SHORT_FINE_LEG, SHORT_THIRD_MAN, DEEP_COVER, DEEP_SQUARE_LEG, LONG_ON, DEEP_MID_WICKET);
    public static readonly FieldSetup NEUTRAL_PACE_NO_RESTRICTION = new("Neutral 4",
        COVERS, SECOND_SLIP, BACKWARD_SQUARE_LEG, MID_OFF, FINE_LEG, LONG_ON, THIRD_MAN, DEEP_MID_WICKET, DEEP_POINT);
    public static readonly FieldSetup DEFENSIVE_SPIN_FIELD_RESTRICTION = new("Defensive 1",
        BACKWARD_POINT, SQUARE_LEG, POINT, EXTRA_COVER, MID_OFF, MID_ON, SHORT_FINE_LEG, THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup DEFENSIVE_PACE_FIELD_RESTRICTION = new("Defensive 2",
        BACKWARD_POINT, SQUARE_LEG, POINT, EXTRA_COVER, MID_OFF, MID_ON, FINE_LEG, THIRD_MAN, MID_WICKET);
    public static readonly FieldSetup DEFENSIVE_SPIN_NO_RESTRICTION = new("Defensive 3",
        BACKWARD_POINT, COVERS, SHORT_THIRD_MAN, SHORT_FINE_LEG, DEEP_POINT, LONG_OFF, LONG_ON, DEEP_MID_WICKET, DEEP_SQUARE_LEG);
    public static readonly FieldSetup DEFENSIVE_PACE_NO_RESTRICTION = new("Defensive 4",
        BACKWARD_POINT, COVERS, SHORT_FINE_LEG, POINT, DEEP_SQUARE_LEG, THIRD_MAN, LONG_OFF, LONG_ON, DEEP_MID_WICKET);
    public static readonly FieldSetup VERY_DEFENSIVE_SPIN_FIELD_RESTRICTION = new("Very Defensive 1",
        BACKWARD_POINT, SQUARE_LEG, POINT, EXTRA_COVER, LONG_OFF, MID_ON, SHORT_FINE_LEG, SHORT_THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup VERY_DEFENSIVE_PACE_FIELD_RESTRICTION = new("Very Defensive 2",
        BACKWARD_POINT, SQUARE_LEG, POINT, EXTRA_COVER, MID_OFF, MID_ON, SHORT_FINE_LEG, THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup VERY_ATTACKING_SPIN_FIELD_RESTRICTION = new("Very Attacking 1",
        FIRST_SLIP, SILLY_POINT, SHORT_LEG, POINT, MID_OFF, MID_ON, MID_WICKET, THIRD_MAN, DEEP_MID_WICKET);
    public static readonly FieldSetup VERY_ATTACKING_PACE_FIELD_RESTRICTION = new("Very Attacking 2",
        FIRST_SLIP, SECOND_SLIP, GULLY, POINT, MID_OFF, MID_ON, SQUARE_LEG, FINE_LEG, THIRD_MAN);
    public static readonly FieldSetup NEUTRAL_SPIN_ONE_SLIP = new("Neutral 5",
        FIRST_SLIP, POINT, BACKWARD_POINT, MID_OFF, SHORT_FINE_LEG, DEEP_COVER, DEEP_SQUARE_LEG, LONG_ON, DEEP_MID_WICKET);
    public static readonly FieldSetup NEUTRAL_PACE_ONE_SLIP = new("Neutral 6",
        FIRST_SLIP, COVERS, BACKWARD_SQUARE_LEG, MID_OFF, SHORT_FINE_LEG, LONG_ON, THIRD_MAN, DEEP_MID_WICKET, DEEP_POINT);
}
