namespace Kestova.Career;

/// <summary>What kind of fixture a match is. Saved by its key; equal keys are equal types.</summary>
public sealed class MatchType(string type)
{
    public string type = type;

    public static readonly MatchType LEAGUE_PLAYOFF_MATCH = new("league_playoff");
    public static readonly MatchType LEAGUE_GROUP_MATCH = new("league");
    public static readonly MatchType DAILY_TOURNAMENT = new("daily_tournament");
    public static readonly MatchType WEEKEND_TOURNAMENT = new("weekend_tournament");
    public static readonly MatchType T10_TOURNAMENT = new("t10_tournament");
    public static readonly MatchType LEGENDS_MATCH = new("legends_match");
    public static readonly MatchType PVP_EXHIBITION = new("pvp_exhibition");
    public static readonly MatchType KNOCKOUT_CUP = new("knockout_cup");

    /// <summary>Whether a match of this kind can be played to its end and filed.</summary>
    public bool isKnown() =>
        isLeagueMatch() || isTournamentMatch() || isLegendsMatch() || isKnockoutCupMatch() || isPVPExhibitionMatch();

    public int getNumOversInMatch() => isT10Tournament() ? 10 : 20;

    public bool isLeagueMatch() => Equals(LEAGUE_GROUP_MATCH) || Equals(LEAGUE_PLAYOFF_MATCH);

    public bool isLeaguePlayoffMatch() => Equals(LEAGUE_PLAYOFF_MATCH);

    public bool isTournamentMatch() => Equals(DAILY_TOURNAMENT) || Equals(WEEKEND_TOURNAMENT) || Equals(T10_TOURNAMENT);

    public bool isT10Tournament() => Equals(T10_TOURNAMENT);

    public bool isLegendsMatch() => Equals(LEGENDS_MATCH);

    public bool isKnockoutCupMatch() => Equals(KNOCKOUT_CUP);

    public bool isPVPExhibitionMatch() => Equals(PVP_EXHIBITION);

    public override bool Equals(object? other) => ReferenceEquals(this, other) || other is MatchType match && match.type == type;

    public override int GetHashCode() => type.GetHashCode();

    public override string ToString() => type;
}
