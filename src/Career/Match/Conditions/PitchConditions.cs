/*
 * Holds the four kinds of pitch and the words shown for them. Equality comes from the base class
 * and compares the type text, so another instance with the same text passes the same checks. Words
 * runs those checks for Name and Effect, and a type that fits none reads as Mixed.
 */
using Kestova.Engine;

namespace Kestova.Career;

public sealed class PitchConditions(string type, string spriteName, string suits) : MatchDayConditions(type)
{
    /// <summary>Resource path of the pitch picture.</summary>
    public string spriteName = spriteName;
    public string suits = suits;

    /// <summary>
    /// The first text is the identity kept in saves, so rewording it would stop saved pitches from
    /// matching; shown wording belongs in Words.
    /// </summary>
    public static readonly PitchConditions CRACKED_AND_UNEVEN = new("Cracked and uneven", "pitch/cracked", "Spin friendly conditions");
    public static readonly PitchConditions GREEN_BELT = new("Green belt", "pitch/green", "Fast bowling conditions");
    public static readonly PitchConditions FLAT_TRACK = new("Flat track", "pitch/flat", "Great for batting");
    public static readonly PitchConditions MIXED = new("Mixed Conditions", "pitch/mixed", "Something for bat & ball");

    public string Name => Words()[0];

    public string Effect => Words()[1];

    public bool isCrackedAndUneven() => Equals(CRACKED_AND_UNEVEN);

    public bool isGreenBelt() => Equals(GREEN_BELT);

    public bool isFlatTrack() => Equals(FLAT_TRACK);

    /// <summary>The name and the effect that the game shows.</summary>
    public string[] Words() =>
        isCrackedAndUneven() ? ["Cracked pitch", "Favours spin"]
        : isGreenBelt() ? ["Green belt", "Favours pace"]
        : isFlatTrack() ? ["Flat track", "Favours batting"]
        : ["Mixed", "Balanced conditions"];

    public static List<PitchConditions> getAllPitchConditions() => [FLAT_TRACK, CRACKED_AND_UNEVEN, MIXED, GREEN_BELT];

    /// <summary>
    /// The draw is no index into getAllPitchConditions: 0 is cracked here, but flat there.
    /// </summary>
    public static PitchConditions generateRandomGroundConditions() => Chance.Below(0, 4) switch
    {
        0 => CRACKED_AND_UNEVEN,
        1 => GREEN_BELT,
        2 => FLAT_TRACK,
        3 => MIXED,
        _ => throw new InvalidOperationException("Undefined pitch conditions"),
    };
}
