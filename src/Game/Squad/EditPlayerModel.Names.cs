namespace Kestova.Screens;

public static partial class EditPlayerModel
{
    /// <summary>What the parts are called, in the order in which they are offered.</summary>
    public static readonly IReadOnlyDictionary<string, string> Names = new Dictionary<string, string>
    {
        ["avatar/hair/hairs_1"] = "Classic side part", ["avatar/hair/hairs_2"] = "Soft textured fringe", ["avatar/hair/hairs_3"] = "Swept quiff",
        ["avatar/hair/hairs_4"] = "Close textured crop", ["avatar/hair/hairs_5"] = "Short coils", ["avatar/hair/hairs_6"] = "Sandy sweep",
        ["avatar/hair/hairs_7"] = "Receding short cut", ["avatar/hair/hairs_8"] = "Buzz cut", ["avatar/hair/hairs_9"] = "Loose waves",
        ["avatar/hair/hairs_10"] = "Flat top fade", ["avatar/hair/hairs_11"] = "Spiked crop", ["avatar/hair/hairs_12"] = "Swept back",
        ["avatar/hair/hairs_13"] = "Curly fringe", ["avatar/hair/hairs_14"] = "High part", ["avatar/hair/hairs_15"] = "Short brushed crop",
        ["avatar/hair/long_curls"] = "Long rounded curls",
        ["avatar/beard/beard_1"] = "Neat short beard", ["avatar/beard/beard_2"] = "Goatee and stubble", ["avatar/beard/beard_3"] = "Rounded full beard",
        ["avatar/beard/beard_4"] = "Chin patch", ["avatar/beard/beard_5"] = "Angular goatee", ["avatar/beard/beard_6"] = "Tapered full beard",
        ["avatar/beard/beard_7"] = "Chin strap", ["avatar/beard/beard_8"] = "Chin strap and goatee", ["avatar/beard/beard_9"] = "Extended goatee",
        ["avatar/beard/beard_10"] = "Broad boxed beard", ["avatar/beard/beard_11"] = "Long full beard", ["avatar/beard/beard_12"] = "Light stubble",
        ["avatar/beard/beard_13"] = "Mutton chops",
        ["avatar/stash/stash_1"] = "Natural moustache", ["avatar/stash/stash_2"] = "Fine moustache", ["avatar/stash/stash_3"] = "Chevron",
        ["avatar/stash/stash_4"] = "Handlebar", ["avatar/stash/stash_5"] = "Short bushy moustache", ["avatar/stash/stash_6"] = "Split moustache",
        ["avatar/stash/stash_7"] = "Walrus", ["avatar/stash/stash_8"] = "Horseshoe", ["avatar/stash/stash_9"] = "Bushy moustache",
        ["avatar/lashes/lashes_1"] = "Confident", ["avatar/lashes/lashes_2"] = "Relaxed", ["avatar/lashes/lashes_3"] = "Focused",
        ["avatar/lashes/lashes_4"] = "Friendly arch", ["avatar/lashes/lashes_5"] = "Quizzical", ["avatar/lashes/lashes_6"] = "Straight",
        ["avatar/nose/nose_1"] = "Straight", ["avatar/nose/nose_2"] = "Soft curve", ["avatar/nose/nose_3"] = "Short", ["avatar/nose/nose_4"] = "Broad",
        ["avatar/nose/nose_5"] = "Rounded",
        ["avatar/mouth/mouth_1"] = "Calm smile", ["avatar/mouth/mouth_2"] = "Small smile", ["avatar/mouth/mouth_3"] = "Easy grin",
        ["avatar/mouth/mouth_4"] = "Neutral", ["avatar/mouth/mouth_5"] = "Wry smile", ["avatar/mouth/mouth_6"] = "Serious", ["avatar/mouth/mouth_7"] = "Smirk",
        ["avatar/mouth/mouth_8"] = "Broad smile",
        ["avatar/glasses/glasses_1"] = "Classic frames", ["avatar/glasses/glasses_2"] = "Round frames", ["avatar/glasses/glasses_3"] = "Club frames",
        ["avatar/glasses/glasses_4"] = "Wire frames", ["avatar/glasses/glasses_9"] = "Fine square frames", ["avatar/glasses/glasses_10"] = "Sport frames",
        ["avatar/glasses/glasses_11"] = "Smoke frames", ["avatar/glasses/glasses_12"] = "Sports shield", ["avatar/glasses/glasses_13"] = "Black half-rims",
        ["avatar/glasses/glasses_14"] = "Clear half-rims", ["avatar/glasses/glasses_5"] = "Lunar Lenses", ["avatar/glasses/glasses_6"] = "Hippie Lenses",
        ["avatar/glasses/glasses_8"] = "Eclipse Shades", ["avatar/glasses/glasses_7"] = "Rockstar Shades",
        ["avatar/headgear/headgear_cricket_hat"] = "Cricket sunhat", ["avatar/headgear/headgear_cap_blue"] = "Blue cricket cap",
        ["avatar/headgear/headgear_cap_green"] = "Green cricket cap", ["avatar/headgear/headgear_cap_red"] = "Red cricket cap",
        ["avatar/headgear/headgear_turban_green"] = "Green turban", ["avatar/headgear/headgear_turban_orange"] = "Orange turban",
        ["avatar/headgear/headgear_turban_navy"] = "Navy turban", ["avatar/headgear/headgear_straw_hat"] = "Straw hat",
        ["avatar/headgear/headgear_baggy_green"] = "Baggy green",
        ["avatar/extras/zinc"] = "Zinc cream",
    };

    /// <summary>No longer offered, but older looks may still wear them.</summary>
    public static readonly IReadOnlyDictionary<string, string> RetiredNames = new Dictionary<string, string>
    {
        ["avatar/headgear/headgear_cow_boy_hat"] = "Cowboy hat", ["avatar/headgear/headgear_police_hat"] = "Police hat",
        ["avatar/headgear/headgear_pirate_hat"] = "Pirate hat", ["avatar/headgear/headgear_tiger_hat"] = "Tiger hat",
        ["avatar/headgear/headgear_cow_hat"] = "Cow hat", ["avatar/headgear/headgear_christmas_hat"] = "Christmas hat",
    };
}
