using System.Runtime.Serialization;

namespace Kestova.Career;

/// <summary>
/// A player's cartoon portrait: the part picture worn on each layer (none leaves the layer out), the colours and
/// how it is drawn.
/// </summary>
public class CustomAvatar
{
    /// <summary>None for a shaved head.</summary>
    public string? hair;
    public string? beard;
    public string? lashes;

    /// <summary>The moustache.</summary>
    public string? stash;
    public string? mouth;
    public string? nose;
    public string? glasses;
    public string? headgear;

    /// <summary>His hair doesn't turn grey with age.</summary>
    public bool keepsHairColour;
    public bool hairTips;

    /// <summary>He wears zinc cream.</summary>
    public bool zinc;
    public VornColor? skinColor;
    public VornColor? hairColor;

    public CustomAvatar getCopy() => (CustomAvatar)MemberwiseClone();

    public bool looksTheSameAs(CustomAvatar? other) =>
        other != null
        && (hair, beard, lashes, stash) == (other.hair, other.beard, other.lashes, other.stash)
        && (mouth, nose, glasses, headgear) == (other.mouth, other.nose, other.glasses, other.headgear)
        && (keepsHairColour, hairTips, zinc) == (other.keepsHairColour, other.hairTips, other.zinc)
        && Equals(skinColor, other.skinColor) && Equals(hairColor, other.hairColor);

    /// <summary>After a save has filled the look: two hair colours have been replaced since.</summary>
    public void OnDeserialized(StreamingContext context = default)
    {
        if (VornColor.HAIR_BLACK_DEPRECATED.Equals(hairColor)) hairColor = VornColor.HAIR_BLACK_NEW;
        if (VornColor.HAIR_LIGHT_BLACK_DEPRECATED.Equals(hairColor)) hairColor = VornColor.HAIR_LIGHT_BLACK_NEW;
    }
}

public enum AvatarItemTypeEnum { GLASSES, HAIR, BEARD, STASH, LASHES, MOUTH, NOSE, HEADGEAR }

/// <summary>One part picture that a look may use.</summary>
public class AvatarItem(string spriteName, AvatarItemTypeEnum avatarAttributeEnum)
{
    public readonly string spriteName = spriteName;
    public readonly AvatarItemTypeEnum avatarItemTypeEnum = avatarAttributeEnum;
}
