/*
 * Gives batting and bowling types their common description, hand and equality.
 */
namespace Kestova.Career;

public enum Handedness { RIGHT, LEFT }

public enum BattingPosition { TOP_ORDER, MIDDLE_ORDER, LOWER_ORDER }

/// <summary>How a player bats or bowls: a description and a hand.</summary>
public abstract class PlayerType(string description, Handedness handedness)
{
    public string description = description;
    public Handedness handedness = handedness;

    public bool isBatsman => this is BatsmanType;
    public bool isBowler => this is BowlerType;

    /// <summary>
    /// The concrete class is not compared, so a batting and a bowling type stay unequal only as
    /// long as their descriptions or hands differ.
    /// </summary>
    public override bool Equals(object? other) => other is PlayerType type && type.description == description && type.handedness == handedness;
    public override int GetHashCode() => description.GetHashCode() ^ handedness.GetHashCode();
}
