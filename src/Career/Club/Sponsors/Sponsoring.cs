namespace Kestova.Career;

/// <summary>The club's three sponsor slots and the rounds of offers for the open ones.</summary>
public partial class Sponsoring : GameStateProcessor
{
    /// <summary>The deal in each slot; null for an open one.</summary>
    public List<Sponsor?> sponsors = [null, null, null];
    public List<Sponsor> availablePrimarySponsors = [];
    public List<Sponsor> availableSecondarySponsors = [];
    public List<Sponsor> availableTertiarySponsors = [];
    /// <summary>Matches of the user left in this round of offers.</summary>
    public int matchesToNextOffers;
    public int matchesInRound = SponsorMarket.ROUND_MATCHES_BEFORE;
    /// <summary>The season in which the charity last made an offer.</summary>
    public int charityOfferedYear;
}
