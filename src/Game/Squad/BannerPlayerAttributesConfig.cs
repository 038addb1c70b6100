using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A trait as the player's banners show it.</summary>
public partial class BannerPlayerAttributesConfig
{
    /// <summary>What the game calls a trait; the stored names are older.</summary>
    public static string Title(PlayerAttribute? attribute) => attribute?.name switch
    {
        null => "",
        "Inform Batsman" => "In-form batter",
        "Inform Bowler" => "In-form bowler",
        "The Wall" => "The Wall",
        var name => SentenceCase.Of(name) ?? "",
    };
}
