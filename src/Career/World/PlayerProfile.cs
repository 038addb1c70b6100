using System.Globalization;

namespace Kestova.Career;

/// <summary>Who a cricketer is: his name, his country and his looks.</summary>
public partial class PlayerProfile
{
    /// <summary>A full name from this length on is shown with its first word as an initial.</summary>
    private const int LONG_NAME = 16;

    public string playerFullName;

    /// <summary>The full name that he came with, once he has been given another.</summary>
    public string? bornAs;

    /// <summary>Path of a picture; none for a player with a drawn look.</summary>
    public string? image;

    /// <summary>None until somebody looks at him.</summary>
    public CustomAvatar? customAvatar;
    public Country nationality;

    public PlayerProfile(string playerFullName, Country nationality) : this(playerFullName, nationality, null) { }

    public PlayerProfile(string? image, string playerFullName, Country nationality) : this(playerFullName, nationality, null) => this.image = image;

    public PlayerProfile(string playerFullName, Country nationality, CustomAvatar? customAvatar)
    {
        this.playerFullName = playerFullName;
        this.nationality = nationality;
        this.customAvatar = customAvatar;
    }

    /// <summary>Reads the name as shown; writes the full name.</summary>
    public string playerName
    {
        get => ShortOf(playerFullName);
        set => playerFullName = value;
    }

    /// <summary>For draws about him: a new name must not be a new throw of the dice.</summary>
    public string seedName => ShortOf(seedFullName);
    public string seedFullName => bornAs ?? playerFullName;

    public void Rename(string fullName)
    {
        bornAs ??= playerFullName;
        playerFullName = fullName;
    }

    /// <summary>"Christopher Long Name" becomes "C. Long Name"; names that fit stay whole.</summary>
    public static string ShortOf(string fullName)
    {
        int blank = fullName.IndexOf(' ');
        if (blank < 0 || fullName.Length < LONG_NAME) return fullName;
        // The first letter may take more than one character.
        return $"{StringInfo.GetNextTextElement(fullName)}. {fullName[(blank + 1)..]}";
    }

    public CustomAvatar getCustomAvatar() => customAvatar ??= CustomAvatarGenerator.generateNewAvatar(nationality.race, playerFullName);

    public void setCustomAvatar(CustomAvatar avatar) => customAvatar = avatar;

    /// <summary>Whether this very object is his look.</summary>
    public bool hasCustomAvatar(CustomAvatar? avatar) => avatar != null && ReferenceEquals(avatar, customAvatar);

    public static PlayerProfile getRandomProfile(Country nationality)
    {
        bool sikh = nationality.Equals(Country.INDIA) && Chance.Below(0, 24) == 0;
        string name = PlayerNameGenerator.getRandomName(nationality);
        if (sikh) name = sikhFirstNames[Chance.Below(0, sikhFirstNames.Count)] + " Singh";
        CustomAvatar look = CustomAvatarGenerator.generateNewAvatar(nationality.race, name);
        if (sikh) look.headgear = CustomAvatarGenerator.turbanFor(name);
        return new PlayerProfile(name, nationality, look);
    }
}
