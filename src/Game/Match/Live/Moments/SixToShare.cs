using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The longest six of the match on screen that landed somewhere worth a picture.</summary>
public sealed class SixToShare
{
    public SixLandings.Place place;
    public string tile = "";

    /// <summary>Degrees by which the tile's picture is turned.</summary>
    public float turn;
    public bool masks;
    public Color clubTone, seatTone;
    public int metres;

    /// <summary>What the plates of a painted scoreboard showed.</summary>
    public string figures = "";
    public Player batter = null!;
    public Team team = null!;

    private static (Scorecard? match, SixToShare? six) longest;

    static SixToShare() => Leftovers.Forget += () => longest = default;

    public static bool Shows(SixLandings.Place place, string? key) => place switch
    {
        SixLandings.Place.CROWD or SixLandings.Place.SIGHTSCREEN => false,
        SixLandings.Place.SCOREBOARD => key == "manual",
        _ => true,
    };

    public static void Offer(Scorecard? scorecard, SixToShare? six)
    {
        if (scorecard == null || six == null) return;
        if (longest.match != scorecard || six.metres > longest.six!.metres) longest = (scorecard, six);
    }

    public static SixToShare? Of(Scorecard? scorecard) => scorecard != null && longest.match == scorecard ? longest.six : null;

    public static string Did(SixLandings.Place place) => place switch
    {
        SixLandings.Place.CARS => "hit a parked car",
        SixLandings.Place.PAVILION => "landed on the pavilion",
        SixLandings.Place.ROOF => "stuck on a stand's roof",
        SixLandings.Place.SCOREBOARD => "hit the scoreboard",
        SixLandings.Place.FLOODLIGHT => "hit a floodlight",
        SixLandings.Place.PICNIC => "landed in a picnic",
        SixLandings.Place.CROWD => "was caught in the crowd",
        SixLandings.Place.SIGHTSCREEN => "hit the sightscreen",
        _ => "went into the trees",
    };

    public static string Line(string batter, SixLandings.Place place, int metres) => $"{batter}'s six {Did(place)}, {metres} m away";
}
