/*
 * Builds the squads before the first season, refills computer clubs at each season's start, and
 * hands season and match events to the players. Retirement at a season's end empties places in a
 * computer club, which the next start fills again.
 */
namespace Kestova.Career;

/// <summary>What the club does when the league passes an event on to it.</summary>
public partial class Team
{
    private const int WeakestSquad = 30;
    private const int StrongestSquad = 84;

    public override void onBeforeFirstSeason()
    {
        if (!isUserTeam())
        {
            players = PlayerGenerator.getSquadForCountry(players, country, Chance.Within(WeakestSquad, StrongestSquad));
            return;
        }
        players = PlayerGenerator.generateElevenPersonSquad(country);
        int year = GameManager.seasonManager.currentYear;
        // The first contracts run for one season from the current year, at the player's market
        // cost.
        foreach (var player in players) player.currentContract = PlayerContract.ForSeasons(year, 1, player.marketCost);
        // A leader has to be found and named: the first captain is nobody special.
        teamCaptain = players.Find(player => player.leadershipAttribute.Equals(LeadershipAttribute.NONE));
    }

    public override void onStartSeason(Season season)
    {
        fillSquadIfNecessary();
        if (isUserTeam())
            foreach (var player in players) player.considerFarewellSeasonAtSeasonStart();
    }

    public void fillSquadIfNecessary()
    {
        // Aims at the club's present ability, but not below 30: a squad worn down to 24 is filled
        // as for 30. Missing players count as 0 in that ability, so gaps lower the target.
        if (!isUserTeam()) players = PlayerGenerator.getSquadForCountry(players, country, Math.Max(WeakestSquad, getTeamAbility()));
    }

    public override void onEndSeason(Season season)
    {
        Tell(players, season, static (player, ended) => player.onEndSeason(ended));
        // Comes after the players' own season end, so readiness is judged on their updated state.
        // FindAll makes a new list, which lets retire take players out of the squad during the
        // walk.
        Tell(players.FindAll(player => player.isReadyToRetire()), this, static (player, club) => club.retire(player));
    }

    /// <summary>The user's retired players stay in the squad until he has seen them off.</summary>
    private void retire(Player player)
    {
        player.settleContractAndRecordRetirement();
        player.markPlayerRetired();
        if (!isUserTeam()) removePlayer(player);
    }

    public override void onAnyMatchEnd(Scorecard scorecard) => Tell(players, scorecard, static (player, match) => player.onAnyMatchEnd(match));

    public override void onUserMatchEnd(Scorecard scorecard) => Tell(players, scorecard, static (player, match) => player.onUserMatchEnd(match));

    public void applyVeteranDeclineIfDue(int completedFixtures, int totalFixtures)
    {
        foreach (var player in players) player.applyVeteranDeclineIfDue(completedFixtures, totalFixtures);
    }
}
