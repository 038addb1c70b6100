namespace Kestova.Career;

/// <summary>The country leagues a career can play in.</summary>
public enum LeagueType
{
    INDIA = 1, PAKISTAN, BANGLADESH, AUSTRALIA, NEW_ZEALAND, UNITED_KINGDOM, SOUTH_AFRICA, SRI_LANKA, AFGHANISTAN, WEST_INDIES,
}
