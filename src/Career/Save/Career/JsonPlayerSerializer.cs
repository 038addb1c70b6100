/*
 * Turns a player and the objects he owns into JSON. PlayerToJson is the entry: it writes the keys
 * that both forms share, then hands the same object to AddScrubbedRest or AddRest. The small
 * converters each build one nested object from their argument and change nothing; those for
 * optional things answer null for null, so the key stays with a null value. Some keys are written
 * only when they differ from their default, and a reader has to take their absence as that
 * default.
 */
namespace Kestova.Career;

/// <summary>
/// Writes players. It reads stored values only: asking a profile for its look would draw one, and asking
/// for its name would store the shortened form.
/// </summary>
public static partial class JsonPlayerSerializer
{
    /// <summary>
    /// Needs a profile, a batsman type and a bowler type on every player, scrubbed or not, because
    /// these are read before the form is chosen.
    /// </summary>
    public static JObj PlayerToJson(Player player)
    {
        PlayerProfile profile = player.profile;
        // The 33 is the number of keys in the fullest case: 5 written here, 26 that AddRest always
        // writes, and the optional clubHistory and type. Inside the lambda json means the profile
        // object, not the player's, so bornAs ends up within profile.
        var json = new JObj(33).Set("profile", new JObj(4)
            .Set("playerFullName", profile.playerFullName)
            .Set("nationality", profile.nationality?.name)
            .Set("image", profile.image)
            .Set("customAvatar", AvatarToJson(profile.customAvatar))
            .Also(json => { if (profile.bornAs != null) json.Set("bornAs", profile.bornAs); }));
        json.Set("age", player.age)
            .Set("role", player.role?.role)
            .Set("batsmanType", BatsmanTypeKey(player.batsmanType))
            .Set("bowlerType", player.bowlerType.description);
        // Exactly one of the two runs. Both write currentSkill, seasonStartSkill and the signing
        // and retirement keys, so calling both would set those twice.
        if (player.scrubbed) AddScrubbedRest(json, player);
        else AddRest(json, player);
        // Comes after either form, so a scrubbed icon keeps his type as well.
        if (player is IconPlayer) json.Set("type", "IconPlayer");
        return json;
    }

    /// <summary>Of a scrubbed player only the name, the role and the dates are left.</summary>
    private static void AddScrubbedRest(JObj json, Player player) => json
        .Set("currentSkill", new JObj(1).Set("attributes", new JArr(0)))
        .Set("seasonStartSkill", new JObj(1).Set("attributes", new JArr(0)))
        .Set("originalSigningYear", player.originalSigningYear)
        .Set("isRetired", player.isRetired)
        .Set("retirementYear", player.retirementYear)
        .Set("scrubbed", true);

    /// <summary>
    /// Adds to the object it is given and returns nothing. Missing contracts and transfer interest
    /// are kept as null values, while a missing ovrHistory becomes an empty array.
    /// </summary>
    private static void AddRest(JObj json, Player player)
    {
        json.Set("currentSkill", SkillToJson(player.currentSkill))
            .Set("seasonStartSkill", SkillToJson(player.seasonStartSkill))
            .Set("leadershipAttribute", player.leadershipAttribute?.name)
            .Set("originalSigningYear", player.originalSigningYear)
            .Set("trainingSetup", player.trainingSetup)
            .Set("marketTax", player.marketTax)
            .Set("currentContract", ContractToJson(player.currentContract))
            .Set("hasBeenBribedToSign", player.hasBeenBribedToSign)
            .Set("isRetired", player.isRetired)
            .Set("retirementYear", player.retirementYear)
            .Set("retirementContractSettlement", player.retirementContractSettlement)
            .Set("hasRetirementContractSettlement", player.hasRetirementContractSettlement)
            .Set("fitnessManager", new JObj(2)
                .Set("fitness", player.fitnessManager.fitness)
                .Set("lastFitnessRegenerationTime", JsonWriter.Iso(player.fitnessManager.lastFitnessRegenerationTime)))
            .Set("injuryStatus", InjuryToJson(player.injuryStatus))
            .Set("transferInterest", TransferInterestToJson(player.transferInterest))
            .Set("unhappinessTimeLeft", player.unhappinessTimeLeft)
            .Set("unavailableTimeLeft", player.unavailableTimeLeft)
            .Set("currentBattingForm", player.currentBattingForm)
            .Set("currentBowlingForm", player.currentBowlingForm)
            .Set("battingPerformanceMomentum", player.battingPerformanceMomentum)
            .Set("bowlingPerformanceMomentum", player.bowlingPerformanceMomentum)
            .Set("performanceGrowthEventsThisSeason", player.performanceGrowthEventsThisSeason)
            .Set("performanceDeclineEventsThisSeason", player.performanceDeclineEventsThisSeason)
            .Set("farewellSeasonYear", player.farewellSeasonYear)
            .Set("ageDeclineAnnounced", player.ageDeclineAnnounced)
            .Set("ovrHistory", JArr.Map(player.ovrHistory ?? [], snapshot => new JObj(6)
                .Set("year", snapshot.year)
                .Set("ovr", snapshot.ovr)
                .Set("age", snapshot.age)
                .Set("sequence", snapshot.sequence)
                .Set("label", snapshot.label)
                .Set("isSeasonStart", snapshot.isSeasonStart)));
        // Unlike ovrHistory, this key is absent when there are no spells, so null and an empty
        // list cannot be told apart in the text.
        if (player.clubHistory is { Count: > 0 } spells) json.Set("clubHistory", JArr.Map(spells, ClubSpellToJson));
    }

    /// <summary>
    /// Used for both the current skill and the one from the start of the season. The four progress
    /// values are saved next to the four ratings, so growth that has not yet reached a rating is
    /// not lost.
    /// </summary>
    public static JObj SkillToJson(Skill skill) => new JObj(9)
        .Set("consistency", skill.consistency)
        .Set("aggression", skill.aggression)
        .Set("economy", skill.economy)
        .Set("incisiveness", skill.incisiveness)
        .Set("consistencyProgress", skill.consistencyProgress)
        .Set("aggressionProgress", skill.aggressionProgress)
        .Set("economyProgress", skill.economyProgress)
        .Set("incisivenessProgress", skill.incisivenessProgress)
        .Set("attributes", JArr.Map(skill.attributes, AttributeToJson));

    /// <summary>A trait is its class and its level; only the out-of-position one has two names.</summary>
    public static JObj AttributeToJson(PlayerAttribute trait)
    {
        // Must be tested before the general case. This trait is saved under a fixed tag with its
        // name; further down it would be looked up by its class name and its name would be
        // dropped.
        if (trait is BattingOutOfPositionAttribute)
            return new JObj(3).Set("type", JsonPlayerDeserializer.OutOfPositionTag).Set("name", trait.name).Set("attributeLevel", trait.attributeLevel);
        // The class name itself goes into the save, so renaming a trait class changes the format
        // and needs a matching key in AttributeFactories.
        string tag = trait.GetType().Name;
        // Checks against the reader's own table while writing. A trait class that has no factory
        // stops the save with an exception, instead of leaving a tag that cannot be looked up when
        // loading.
        return JsonPlayerDeserializer.AttributeFactories.ContainsKey(tag)
            ? new JObj(2).Set("type", tag).Set("attributeLevel", trait.attributeLevel)
            : throw new InvalidOperationException($"Unregistered attribute type: {trait.name} ({tag})");
    }

    /// <summary>
    /// A null contract gives null, which AddRest stores under currentContract. For an existing
    /// contract all 15 keys are written, zeros and false included.
    /// </summary>
    public static JObj? ContractToJson(PlayerContract? contract) => contract == null ? null : new JObj(15)
        .Set("contractCost", contract.contractCost)
        .Set("numMatchesRemaining", contract.numMatchesRemaining)
        .Set("yearContractSigned", contract.yearContractSigned)
        .Set("yearContractExpiring", contract.yearContractExpiring)
        .Set("isPlanningToRetireAtEndOfContract", contract.isPlanningToRetireAtEndOfContract)
        .Set("isPlanningToRetireIfNotOfferedNewContractSoon", contract.isPlanningToRetireIfNotOfferedNewContractSoon)
        .Set("matchesBeforeRetirementIfNotOfferedContract", contract.matchesBeforeRetirementIfNotOfferedContract)
        .Set("hasBeenUpgradedToNewMatchesContract", contract.hasBeenUpgradedToNewMatchesContract)
        .Set("amountPaid", contract.amountPaid)
        .Set("totalContractMatches", contract.totalContractMatches)
        .Set("farewellReprievesPurchased", contract.farewellReprievesPurchased)
        .Set("lastSeason", contract.lastSeason)
        .Set("seasonsCovered", contract.seasonsCovered)
        .Set("freeSeasons", contract.freeSeasons)
        .Set("promise", contract.promise);

    /// <summary>
    /// The time is written as text through JsonWriter.Iso, while the stamp takes the raw value. The
    /// status itself must not be null.
    /// </summary>
    private static JObj InjuryToJson(PlayerInjuryStatus status) => new JObj(6)
        .Set("injury", status.injury)
        .Set("lastInjuryTime", JsonWriter.Iso(status.lastInjuryTime))
        .Set("isCurrentlyInjured", status.isCurrentlyInjured)
        .Set("injuryDuration", status.injuryDuration)
        .Set("injuryTimeInHours", status.injuryTimeInHours)
        .Set("injuryMatchesRemaining", status.injuryMatchesRemaining);

    /// <summary>
    /// finalOffer appears only when true; a missing key therefore means false.
    /// </summary>
    public static JObj? TransferInterestToJson(TransferInterest? interest) => interest == null ? null : new JObj(5)
        .Set("teamInterestedSpriteName", interest.teamInterestedSpriteName)
        .Set("teamInterestedName", interest.teamInterestedName)
        .Set("bidAmount", interest.bidAmount)
        .Set("matchesLeft", interest.matchesLeft)
        .Also(json => { if (interest.finalOffer) json.Set("finalOffer", true); });

    /// <summary>
    /// The way of the move is saved as the number of its enum member, so reordering those members
    /// would change the meaning of existing saves. A null entry stays null and keeps its position
    /// in the array.
    /// </summary>
    public static JObj? ClubSpellToJson(ClubSpell? spell) => spell == null ? null : new JObj(7)
        .Set("club", spell.club)
        .Set("sprite", spell.sprite)
        .Set("from", spell.from)
        .Set("to", spell.to)
        .Set("how", (int)spell.how)
        .Set("fee", spell.fee)
        .Set("yours", spell.yours);

    /// <summary>
    /// Colours are saved as their stored hex text, or null where there is no colour. The 13 covers
    /// ten keys that are always there and three flags.
    /// </summary>
    public static JObj? AvatarToJson(CustomAvatar? look) => look == null ? null : new JObj(13)
        .Set("hair", look.hair)
        .Set("beard", look.beard)
        .Set("lashes", look.lashes)
        .Set("stash", look.stash)
        .Set("mouth", look.mouth)
        .Set("nose", look.nose)
        .Set("glasses", look.glasses)
        .Set("headgear", look.headgear)
        .Set("skinColor", look.skinColor?._hexColor)
        .Set("hairColor", look.hairColor?._hexColor)
        .Also(json =>
        {
            // These three flags are written only when true, so a look that uses none of them has
            // ten keys.
            if (look.keepsHairColour) json.Set("keepsHairColour", true);
            if (look.hairTips) json.Set("hairTips", true);
            if (look.zinc) json.Set("zinc", true);
        });

    /// <summary>Top, middle or lower order, and the hand: "Top Order Bat|right".</summary>
    public static string BatsmanTypeKey(BatsmanType type) => $"{type.description}|{HandednessName(type.handedness)}";

    /// <summary>
    /// The words are part of the saved batsman type, so they must stay as they are even if the enum
    /// members are renamed. A value other than these two throws, and through BatsmanTypeKey that
    /// stops the saving of the player.
    /// </summary>
    public static string HandednessName(Handedness hand) => hand switch
    {
        Handedness.RIGHT => "right",
        Handedness.LEFT => "left",
        _ => throw new InvalidOperationException($"Unknown Handedness: {hand}"),
    };
}
