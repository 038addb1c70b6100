/*
 * Feeds the stored values behind a club's JSON text into a TeamStamp, one after another and in a
 * fixed order. StampTeam is the entry: it adds the club's own fields, then sends both player lists
 * through StampPlayers, which calls StampPlayer for each man and from there the skill, contract
 * and avatar helpers. The helpers return nothing and keep no state; the stamp passed in collects
 * it all. Flags and counts go in ahead of optional or repeated data, so that a missing object and
 * one full of empty values do not give the same sequence.
 */
namespace Kestova.Career;

/// <summary>
/// Everything a club's text depends on. A field that joins the format of clubs or players must join here
/// too, or old text would be saved for ever.
/// </summary>
public static partial class JsonPlayerSerializer
{
    /// <summary>
    /// Values that TeamToJson leaves out at their default, such as armbandPromiseBrokenIn at 0, are
    /// still added here, so a change to or from the default counts.
    /// </summary>
    public static void StampTeam(TeamStamp stamp, Team team)
    {
        stamp.Add(team.name);
        stamp.Add(team.foundedAs);
        stamp.Add(team.teamName != null);
        if (team.teamName != null)
        {
            stamp.Add(team.teamName.postfix);
            stamp.Add(team.teamName.spriteName);
        }
        stamp.Add(team.location != null);
        if (team.location != null)
        {
            stamp.Add(team.location.town);
            stamp.Add(team.location.country?.name);
        }
        stamp.Add(team.color?._hexColor);
        stamp.Add(team.spriteName);
        stamp.Add(team.useDefaultTeamLineup);
        StampPlayers(stamp, team.players);
        StampPlayers(stamp, team.formerPlayers);
        // The flag goes in beside the place because TeamToJson writes null when there is no
        // captain and a place when there is one, while Place answers -1 for no captain.
        stamp.Add(team.teamCaptain != null);
        stamp.Add(Place(team, team.teamCaptain));
        // No flag is needed for the keeper: TeamToJson leaves him out for any negative place.
        stamp.Add(Place(team, team.standInKeeper));
        stamp.Add(team.armbandPromiseBrokenIn);
    }

    private static void StampPlayers(TeamStamp stamp, List<Player>? players)
    {
        // A missing list gives -1 and an empty one 0. The count also marks where a list ends: if
        // the last of 15 players becomes the first of 3 former ones, the players follow in the
        // same order, but the counts change from 15 and 3 to 14 and 4.
        stamp.Add(players?.Count ?? -1);
        foreach (Player player in players ?? []) StampPlayer(stamp, player);
    }

    private static void StampPlayer(TeamStamp stamp, Player player)
    {
        // PlayerToJson picks the short or the full form by this flag. The remaining fields are
        // stamped for a scrubbed player as well, so his fitnessManager and injuryStatus must exist
        // even though his text does not use them.
        stamp.Add(player.scrubbed);
        stamp.Add(player.profile.playerFullName);
        stamp.Add(player.profile.bornAs);
        stamp.Add(player.profile.nationality?.name);
        stamp.Add(player.profile.image);
        StampAvatar(stamp, player.profile.customAvatar);
        stamp.Add(player.age);
        stamp.Add(player.role?.role);
        stamp.Add(player.batsmanType.description);
        stamp.Add((int)player.batsmanType.handedness);
        stamp.Add(player.bowlerType.description);
        StampSkill(stamp, player.currentSkill);
        StampSkill(stamp, player.seasonStartSkill);
        stamp.Add(player.leadershipAttribute?.name);
        stamp.Add(player.originalSigningYear);
        stamp.Add(player.trainingSetup);
        stamp.Add(player.marketTax);
        StampContract(stamp, player.currentContract);
        stamp.Add(player.hasBeenBribedToSign);
        stamp.Add(player.isRetired);
        stamp.Add(player.retirementYear);
        stamp.Add(player.retirementContractSettlement);
        stamp.Add(player.hasRetirementContractSettlement);
        stamp.Add(player.fitnessManager.fitness);
        stamp.Add(player.fitnessManager.lastFitnessRegenerationTime);
        stamp.Add(player.injuryStatus.injury);
        stamp.Add(player.injuryStatus.lastInjuryTime);
        stamp.Add(player.injuryStatus.isCurrentlyInjured);
        stamp.Add(player.injuryStatus.injuryDuration);
        stamp.Add(player.injuryStatus.injuryTimeInHours);
        stamp.Add(player.injuryStatus.injuryMatchesRemaining);
        stamp.Add(player.transferInterest != null);
        if (player.transferInterest is { } interest)
        {
            stamp.Add(interest.teamInterestedSpriteName);
            stamp.Add(interest.teamInterestedName);
            stamp.Add(interest.bidAmount);
            stamp.Add(interest.matchesLeft);
            stamp.Add(interest.finalOffer);
        }
        stamp.Add(player.unhappinessTimeLeft);
        stamp.Add(player.unavailableTimeLeft);
        stamp.Add(player.currentBattingForm);
        stamp.Add(player.currentBowlingForm);
        stamp.Add(player.battingPerformanceMomentum);
        stamp.Add(player.bowlingPerformanceMomentum);
        stamp.Add(player.performanceGrowthEventsThisSeason);
        stamp.Add(player.performanceDeclineEventsThisSeason);
        stamp.Add(player.farewellSeasonYear);
        stamp.Add(player.ageDeclineAnnounced);
        // Null and empty both count as 0 here, since AddRest writes an empty array for either.
        stamp.Add(player.ovrHistory?.Count ?? 0);
        foreach (PlayerOvrSnapshot snapshot in player.ovrHistory ?? [])
        {
            stamp.Add(snapshot.year);
            stamp.Add(snapshot.ovr);
            stamp.Add(snapshot.age);
            stamp.Add(snapshot.sequence);
            stamp.Add(snapshot.label);
            stamp.Add(snapshot.isSeasonStart);
        }
        // Null and empty may share 0 here too: in both cases AddRest leaves the key out.
        stamp.Add(player.clubHistory?.Count ?? 0);
        foreach (ClubSpell spell in player.clubHistory ?? [])
        {
            stamp.Add(spell.club);
            stamp.Add(spell.sprite);
            stamp.Add(spell.from);
            stamp.Add(spell.to);
            stamp.Add((int)spell.how);
            stamp.Add(spell.fee);
            stamp.Add(spell.yours);
        }
        // The class of the player is part of the text, as PlayerToJson adds a type for an
        // IconPlayer.
        stamp.Add(player is IconPlayer);
    }

    private static void StampSkill(TeamStamp stamp, Skill skill)
    {
        stamp.Add(skill.consistency);
        stamp.Add(skill.aggression);
        stamp.Add(skill.economy);
        stamp.Add(skill.incisiveness);
        stamp.Add(skill.consistencyProgress);
        stamp.Add(skill.aggressionProgress);
        stamp.Add(skill.economyProgress);
        stamp.Add(skill.incisivenessProgress);
        // The count keeps traits of this skill apart from what follows, and -1 tells a missing
        // list from an empty one.
        stamp.Add(skill.attributes?.Count ?? -1);
        foreach (PlayerAttribute trait in skill.attributes ?? [])
        {
            // AttributeToJson takes the saved tag from the class, so two traits of equal name and
            // level but different class must differ here.
            stamp.Add(trait.GetType());
            stamp.Add(trait.name);
            stamp.Add(trait.attributeLevel);
        }
    }

    private static void StampContract(TeamStamp stamp, PlayerContract? contract)
    {
        // Without the flag, the early return for no contract would leave no trace in the stamp.
        stamp.Add(contract != null);
        if (contract == null) return;
        stamp.Add(contract.contractCost);
        stamp.Add(contract.numMatchesRemaining);
        stamp.Add(contract.yearContractSigned);
        stamp.Add(contract.yearContractExpiring);
        stamp.Add(contract.isPlanningToRetireAtEndOfContract);
        stamp.Add(contract.isPlanningToRetireIfNotOfferedNewContractSoon);
        stamp.Add(contract.matchesBeforeRetirementIfNotOfferedContract);
        stamp.Add(contract.hasBeenUpgradedToNewMatchesContract);
        stamp.Add(contract.amountPaid);
        stamp.Add(contract.totalContractMatches);
        stamp.Add(contract.farewellReprievesPurchased);
        stamp.Add(contract.lastSeason);
        stamp.Add((double)contract.seasonsCovered);
        stamp.Add((double)contract.freeSeasons);
        stamp.Add(contract.promise);
    }

    private static void StampAvatar(TeamStamp stamp, CustomAvatar? look)
    {
        // A player with no avatar stamps only false; AvatarToJson gives null for him.
        stamp.Add(look != null);
        if (look == null) return;
        stamp.Add(look.hair);
        stamp.Add(look.beard);
        stamp.Add(look.lashes);
        stamp.Add(look.stash);
        stamp.Add(look.mouth);
        stamp.Add(look.nose);
        stamp.Add(look.glasses);
        stamp.Add(look.headgear);
        stamp.Add(look.skinColor?._hexColor);
        stamp.Add(look.hairColor?._hexColor);
        stamp.Add(look.keepsHairColour);
        stamp.Add(look.hairTips);
        stamp.Add(look.zinc);
    }
}
