using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public enum CalendarRowKind { Played, Next, Upcoming, Milestone, Intake, Window }

public enum CalendarTone { Win, Loss, Tie, Neutral }

public enum CalendarNodeState { Win, Loss, Tie, Next, Upcoming, Milestone, NoResult }

/// <summary>The season as the calendar shows it, with every text written.</summary>
public sealed class CalendarSeasonModel
{
    public int Year;
    public CalendarHero Hero = null!;
    public string LeftCaption = "", LeftSub = "", RightCaption = "";
    public List<CalendarNode> Nodes = [];
    public List<CalendarRow> Rows = [];

    /// <summary>The last row that was played; -1 for none.</summary>
    public int AnchorRow = -1;
}

/// <summary>One line of the timeline. What a kind doesn't need stays empty.</summary>
public sealed class CalendarRow
{
    public CalendarRowKind Kind;
    public DateTime Date;
    public Team? Opponent;
    public string TypeLabel = "";

    /// <summary>"Home" or "Away" where the type doesn't say it.</summary>
    public string Side = "";

    /// <summary>Where it is played; of a cup tie the opponent's division.</summary>
    public string Town = "";
    public Sprite? Crest;
    public bool Knockout, Cup, ChampionsLeague;
    public ThemedDay.Day Day;

    // A result.
    public CalendarTone Tone;
    public string Margin = "";
    public string? Motm;

    // A match to come.
    public CalendarConditions? Conditions;
    public string? MatchNumber, Start;
    public MatchTime.Sky StartSky;

    // Everything else.
    public string Title = "", TrophyKey = "", Rule = "";
    public string? Standing;
    public bool StandingIn;
    public List<IntakeTeamPhoto.Face>? Youngsters;
    public VornColor? Shirt;
    public bool WindowLast;
    public string? Deals;
    public MatchDayCalendarItem? Fixture;
    public bool Done;
    public Action? OnTap;

    /// <summary>Its kind is worth a line even beside its result.</summary>
    public bool KeepsTypeLine => Knockout || ChampionsLeague || Day != ThemedDay.Day.None;
}

/// <param name="Trophy">Drawn as a small trophy.</param>
public sealed record CalendarNode(CalendarNodeState State, string? Trophy, int RowIndex);

/// <param name="Pitch">The key of its picture.</param>
public sealed record CalendarConditions(bool Sunny, bool Showers, int Temperature, bool Moon, string Pitch, string PitchLabel);

public enum CalendarHeroKind { Home, Away, Complete }

/// <summary>The next match, or what the season came to.</summary>
public sealed class CalendarHero
{
    public CalendarHeroKind Kind;
    public string Badge = "", When = "", Name = "", Sub = "", Title = "", TitleSub = "", TrophyResource = "no_atlas/trophies/gold/gold_1";
    public ThemedDay.Day Day;
    public Sprite? UserCrest, OpponentCrest;
    public Color TeamColour;
    public CalendarConditions? Conditions;
    public MatchTime.Time Time;
    public bool ChampionsLeague;
}

/// <summary>Where the rows lead.</summary>
/// <param name="OpenCup">Gets the round; -1 for none.</param>
public sealed record CalendarActions(Action<Scorecard> OpenScorecard, Action<Season> OpenStandings, Action<int> OpenCup, Action OpenMarket, Action OpenTransferNews);

/// <summary>All seasons, newest first.</summary>
public sealed record CalendarCareerModel(string Line, List<CalendarSeasonHistory> Seasons);

public sealed class CalendarSeasonHistory
{
    public int Year, Position;
    public string Division = "", Outcome = "", Detail = "";

    /// <summary>Only for a title.</summary>
    public string? TrophyKey, CupLine;
    public CalendarTone Tone = CalendarTone.Neutral;
    public bool Current, CupWon;
    public List<string> Events = [];
    public Action? OnTap;
}
