namespace Kestova.Career;

public static class TraitWords
{
    /// <summary>A trait's name as the game shows it, in sentence case; "" without one.</summary>
    public static string Title(PlayerAttribute? trait) => trait?.name switch
    {
        null or "" => "",
        "Inform Batsman" => "In-form batter",
        "Inform Bowler" => "In-form bowler",
        "The Wall" => "The Wall",
        var name => char.ToUpperInvariant(name[0]) + name[1..].ToLowerInvariant(),
    };

    /// <summary>Whether it is a skill of the game, shown as a badge, and no state of mind.</summary>
    public static bool IsBadge(PlayerAttribute trait) => trait is not MentalAttribute;
}
