using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One club of a coming match.</summary>
public sealed class MatchPreviewSide
{
    public required Team Team;
    public string Name = "", Venue = "";
    public Sprite? Crest;
    public Color Colour;

    /// <summary>Where it stands, or how it came here; none when there is nothing to tell yet.</summary>
    public string? Standing;

    /// <summary>The last five results, oldest first.</summary>
    public char[] Form = [];
    public int Batting, Bowling;
    public bool IsYou;
}

/// <summary>What the preview of one match shows.</summary>
public sealed class MatchPreviewModel
{
    public required MatchPreviewSide Home, Away;
    public string? Badge, Stakes;
    public bool GoldBadge, ChampionsLeague, ShowForm;
    public ThemedDay.Day Day;

    /// <summary>Chances to win in per cent: the user's and the home club's.</summary>
    public int Chance, HomeChance;

    /// <summary>What the sponsors pay for a win.</summary>
    public int WinBonus;
    public string PitchType = "", PitchSuits = "", PitchArt = "";
    public bool Sunny = true;
    public int Temperature;
    public MatchTime.Time Time;
    public RainPlan? Rain;

    /// <summary>Overs a side.</summary>
    public int Format = 20;
    public string CoachName = "";
    public string? CoachWord;
    public Sprite? CoachFace;

    public MatchPreviewSide You => Home.IsYou ? Home : Away;
    public MatchPreviewSide Them => Home.IsYou ? Away : Home;
}
