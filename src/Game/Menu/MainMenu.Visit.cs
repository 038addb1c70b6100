using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Every visit runs the prompts that are due, and brings careers of older versions up to date.</summary>
public sealed partial class MainMenu
{
    protected override void Started()
    {
        base.Started();
        checkpointOpened = CheckpointManager.mainMenuVisitRunCheckpoints();
        foreach (var repair in new Action[] { FillSquads, SettleRetired, ConvertContracts, CountContracts, WithdrawInterest, SetObjectives, OfferSponsors })
        {
            // One that fails must not keep the others, or the player, from the menu.
            try { repair(); }
            catch (Exception error) { VornAnalytics.logHandledException(error); }
        }
        PlacesAhead.Ask(this);
    }

    private static void Changed(bool changed) { if (changed) SaveGameCheckpoint.saveSoon(); }

    // Once in a career: the computer's clubs of old careers had too few players.
    private void FillSquads()
    {
        if (game.playerCountIssueFixed) return;
        foreach (var club in game.league.teams.Where(club => !club.isUserTeam()))
        {
            Log.Info("fixing player count");
            club.players = PlayerGenerator.getSquadForCountry(club.players, club.country, Chance.Within(30, 84));
        }
        game.playerCountIssueFixed = true;
        Changed(true);
    }

    private void SettleRetired() => Changed(_PlayerTeam.settleRetiredPlayers());

    private void ConvertContracts()
    {
        if (SeasonContractConversion.Convert(game).Count == 0) return;
        Changed(true);
        CoachSpeechOverlay.Explain(CoachLines.SeasonContractsTitle, CoachLines.SeasonContracts);
    }

    private void CountContracts()
    {
        foreach (var player in _PlayerTeam.players)
        {
            if (player.currentContract is not { hasBeenUpgradedToNewMatchesContract: false } contract) continue;
            contract.numMatchesRemaining = contract.isContractExpired() ? 0 : PlayerContract.CONTRACT_UNIT_SIZE * (contract.yearContractExpiring - game.currentYear + 1);
            contract.hasBeenUpgradedToNewMatchesContract = true;
            Changed(true);
        }
    }

    private void WithdrawInterest() => Changed(_PlayerTeam.withdrawTransferOffers());

    private void SetObjectives() => Changed(game.boardObjectives.EnsureSet(game));

    private void OfferSponsors() => Changed(game.sponsoring.ensureOffers());
}
