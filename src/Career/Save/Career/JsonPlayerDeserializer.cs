/*
 * Builds players, and the skills, contracts, profiles and histories that hang on them, from parsed
 * maps. PlayerFromJson leads: it picks the class, fills the fields through the smaller readers,
 * and runs scrub and the deserialization hook at the end. Texts for shared values go through Find,
 * which looks in tables that ByKey builds at first use, so that a player gets the game's own
 * instance of a role or a country. Traits are the exception: AttributeFromJson makes a new object
 * for each, because each carries its own level.
 */
namespace Kestova.Career;

/// <summary>
/// Reads players and clubs. Shared values (roles, types, countries, towns) are found again by their text;
/// a text that names none gives the default, so that a career outlives a change of the lists.
/// </summary>
public static partial class JsonPlayerDeserializer
{
    /// <summary>
    /// Handled apart from AttributeFactories because its constructor needs the saved name. The tag
    /// is the class name, so renaming the class changes it, and traits saved under the old tag
    /// would no longer be recognised.
    /// </summary>
    public const string OutOfPositionTag = nameof(BattingOutOfPositionAttribute);

    /// <summary>How each kind of trait is made again, by the tag it is saved under: the name of its class.</summary>
    public static readonly IReadOnlyDictionary<string, Func<PlayerAttribute>> AttributeFactories = new Func<PlayerAttribute>[]
    {
        () => new BigHitterAttribute(), () => new TheWallAttribute(), () => new FinisherAttribute(),
        () => new ThrivesAgainstSpinAttribute(), () => new ThrivesAgainstSeamAttribute(),
        () => new SpecialistChasingAttribute(), () => new SpecialistBattingFirstAttribute(),
        () => new FlatTrackBully(), () => new ThrivesOnCrackedPitches(), () => new ThrivesOnGreenBelts(), () => new ThrivesAgainstNewBall(),
        () => new MiddleOversMaestroAttribute(), () => new EyeInAttribute(),
        () => new PoorAgainstSeamAttribute(), () => new PoorAgainstSpinAttribute(), () => new PoorAgainstNewBallAttribute(),
        () => new PoorOnCrackedPitchesAttribute(), () => new PoorOnGreenBeltsAttribute(), () => new InFormBattingAttribute(),
        () => new InFormBowlerAttribute(), () => new DeathBowlerAttribute(), () => new PartnershipBreakerAttribute(),
        () => new StockBowlerAttribute(), () => new SpeedsterBowlerAttribute(), () => new PowerplaySpecialistAttribute(),
        () => new UnconventionalActionBowler(), () => new MiddleOversSqueezeAttribute(), () => new MysterySpinnerAttribute(),
        () => new ErraticBowlerAttribute(), () => new PoorDeathBowlerAttribute(), () => new PoorPowerPlayBowler(),
        () => new TiredAttribute(), () => new VeryTiredAttribute(), () => new DeterminedToWinAttribute(),
        () => new ProneToMistakesAttribute(), () => new UnhappyAttribute(), () => new UnhappyWithContractAttribute(),
        () => new UnwillingToSignAttribute(), () => new InjuryProneAttribute(),
    }.ToDictionary(make => make().GetType().Name);

    // Built by whichever thread asks first: careers are read on workers too.
    private static readonly Lazy<Dictionary<string, PlayerRole>> roles = ByKey(PlayerRole.getAllPlayerRoles, role => role.role);
    /// <summary>
    /// The list is kept by hand: a type that is missing from it can't be found, and the reader's
    /// default takes its place. The type argument is spelled out because a collection expression
    /// has no type of its own to infer from.
    /// </summary>
    private static readonly Lazy<Dictionary<string, BatsmanType>> batsmanTypes = ByKey<BatsmanType>(() =>
    [
        BatsmanType.TOP_ORDER_RIGHT_HAND, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BatsmanType.LOWER_ORDER_RIGHT_HAND,
        BatsmanType.TOP_ORDER_LEFT_HAND, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BatsmanType.LOWER_ORDER_LEFT_HAND,
    ], JsonPlayerSerializer.BatsmanTypeKey);
    /// <summary>
    /// Keyed by the description text, so a reworded description makes bowlers saved with the old
    /// one come back as NA. A new bowler type has to be added to this list before it can be read.
    /// </summary>
    private static readonly Lazy<Dictionary<string, BowlerType>> bowlerTypes = ByKey<BowlerType>(() =>
    [
        BowlerType.NA, BowlerType.FAST_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND,
        BowlerType.FAST_LEFT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, BowlerType.MEDIUM_LEFT_HAND,
        BowlerType.OFF_SPIN, BowlerType.LEG_SPIN, BowlerType.SLOW_LEFT_ARM, BowlerType.LEFT_ARM_CHINAMAN, BowlerType.LEFT_ARM_WRIST_SPIN,
    ], type => type.description);
    private static readonly Lazy<Dictionary<string, Country>> countries = ByKey(Country.getAllCountries, country => country.name);
    /// <summary>
    /// NONE is in the table and is also the fallback in PlayerFromJson, so a saved NONE and an
    /// unknown trait end alike.
    /// </summary>
    private static readonly Lazy<Dictionary<string, LeadershipAttribute>> leaders = ByKey<LeadershipAttribute>(() =>
    [
        LeadershipAttribute.BORN_WINNER, LeadershipAttribute.AGGRESSIVE, LeadershipAttribute.MISERLY,
        LeadershipAttribute.BAD_INFLUENCE, LeadershipAttribute.NONE,
    ], trait => trait.name);

    /// <summary>
    /// Gives null instead of a default so that the caller can choose: a youngster becomes a
    /// BATSMAN, while PlayerFromJson keeps the null.
    /// </summary>
    public static PlayerRole? RoleOrNull(string? text) => Find(roles, text);

    /// <summary>
    /// Null for an unknown text lets youngsters fall back to the middle order and grown players to
    /// the top order.
    /// </summary>
    public static BatsmanType? BatsmanTypeOrNull(string? text) => Find(batsmanTypes, text);

    public static BatsmanType BatsmanTypeOrDefault(string? text) => BatsmanTypeOrNull(text) ?? BatsmanType.TOP_ORDER_RIGHT_HAND;

    /// <summary>
    /// Missing and unknown texts both give NA, so callers need no null check.
    /// </summary>
    public static BowlerType BowlerTypeOrDefault(string? text) => Find(bowlerTypes, text) ?? BowlerType.NA;

    public static Country? CountryOrNull(string? text) => Find(countries, text);

    /// <summary>
    /// Fills a player in three stages: the fields, then scrub if the save asks for it, then the
    /// deserialization hook. A new saved field belongs in the first stage, so that the other two
    /// find it set.
    /// </summary>
    public static Player PlayerFromJson(Dictionary<string, object?>? map)
    {
        // The class has to be chosen first, since an object can't change its type later. Only the
        // exact text "IconPlayer" gives an IconPlayer; a missing or different text gives a plain
        // Player.
        Player player = J.Str(J.Get(map, "type")) == "IconPlayer" ? JsonHydrate.Alloc<IconPlayer>() : JsonHydrate.Alloc<Player>();
        player.profile = ProfileFromJson(J.Obj(J.Get(map, "profile")));
        player.age = J.Int(J.Get(map, "age"));
        // Unlike the two types below, the role has no default and stays null when its text is
        // unknown.
        player.role = RoleOrNull(J.Str(J.Get(map, "role")));
        player.batsmanType = BatsmanTypeOrDefault(J.Str(J.Get(map, "batsmanType")));
        player.bowlerType = BowlerTypeOrDefault(J.Str(J.Get(map, "bowlerType")));
        player.currentSkill = SkillFromJson(J.Obj(J.Get(map, "currentSkill")));
        player.seasonStartSkill = SkillFromJson(J.Obj(J.Get(map, "seasonStartSkill")));
        player.leadershipAttribute = Find(leaders, J.Str(J.Get(map, "leadershipAttribute"))) ?? LeadershipAttribute.NONE;
        player.originalSigningYear = J.Year(J.Get(map, "originalSigningYear"));
        // A save without this key gets 50, while a saved 0 stays 0.
        player.trainingSetup = J.Int(J.Get(map, "trainingSetup"), 50);
        player.marketTax = J.Int(J.Get(map, "marketTax"));
        player.currentContract = ContractFromJson(J.Obj(J.Get(map, "currentContract")));
        player.hasBeenBribedToSign = J.Bool(J.Get(map, "hasBeenBribedToSign"));
        player.isRetired = J.Bool(J.Get(map, "isRetired"));
        player.retirementYear = J.Year(J.Get(map, "retirementYear"));
        player.retirementContractSettlement = J.Int(J.Get(map, "retirementContractSettlement"));
        player.hasRetirementContractSettlement = J.Bool(J.Get(map, "hasRetirementContractSettlement"));
        player.farewellSeasonYear = J.Int(J.Get(map, "farewellSeasonYear"));
        player.ageDeclineAnnounced = J.Bool(J.Get(map, "ageDeclineAnnounced"));
        // OfType drops the entries for which J.Obj gives null, so that SnapshotFromJson gets only
        // real maps. Two good entries around a bad one give a history of two, in their saved
        // order. The club history is read the same way.
        player.ovrHistory = [.. J.ArrOrEmpty(J.Get(map, "ovrHistory")).Select(J.Obj).OfType<Dictionary<string, object?>>().Select(SnapshotFromJson)];
        player.clubHistory = [.. J.ArrOrEmpty(J.Get(map, "clubHistory")).Select(J.Obj).OfType<Dictionary<string, object?>>().Select(SpellFromJson)];
        // Fitness and injury come back as objects even when nothing was saved for them, whereas
        // the contract and the transfer interest may be null.
        player.fitnessManager = FitnessFromJson(J.Obj(J.Get(map, "fitnessManager")));
        player.injuryStatus = InjuryFromJson(J.Obj(J.Get(map, "injuryStatus")));
        player.transferInterest = InterestFromJson(J.Obj(J.Get(map, "transferInterest")));
        player.unhappinessTimeLeft = J.Int(J.Get(map, "unhappinessTimeLeft"));
        player.unavailableTimeLeft = J.Int(J.Get(map, "unavailableTimeLeft"));
        player.currentBattingForm = J.Int(J.Get(map, "currentBattingForm"));
        player.currentBowlingForm = J.Int(J.Get(map, "currentBowlingForm"));
        player.battingPerformanceMomentum = J.Int(J.Get(map, "battingPerformanceMomentum"));
        player.bowlingPerformanceMomentum = J.Int(J.Get(map, "bowlingPerformanceMomentum"));
        player.performanceGrowthEventsThisSeason = J.Int(J.Get(map, "performanceGrowthEventsThisSeason"));
        player.performanceDeclineEventsThisSeason = J.Int(J.Get(map, "performanceDeclineEventsThisSeason"));
        // Stands after the assignments, as one placed below it could overwrite what scrub sets,
        // and before the hook, which then sees the player in the final state.
        if (J.Bool(J.Get(map, "scrubbed"))) player.scrub();
        JsonHydrate.RunOnDeserialized(player);
        return player;
    }

    /// <summary>
    /// The constructor takes four whole numbers by position: consistency, aggression, economy,
    /// incisiveness. The compiler wouldn't notice two of them swapped, so keep this order.
    /// </summary>
    public static Skill SkillFromJson(Dictionary<string, object?>? map) => new(
        J.Int(J.Get(map, "consistency")), J.Int(J.Get(map, "aggression")), J.Int(J.Get(map, "economy")), J.Int(J.Get(map, "incisiveness")))
    {
        // A missing array stays null and an empty one becomes an empty list. Traits with an
        // unknown tag are left out: three saved traits, one of them unknown, give a list of two.
        attributes = J.Arr(J.Get(map, "attributes")) is { } traits
            ? [.. traits.Select(item => AttributeFromJson(J.Obj(item))).OfType<PlayerAttribute>()]
            : null,
        consistencyProgress = J.Int(J.Get(map, "consistencyProgress")),
        aggressionProgress = J.Int(J.Get(map, "aggressionProgress")),
        economyProgress = J.Int(J.Get(map, "economyProgress")),
        incisivenessProgress = J.Int(J.Get(map, "incisivenessProgress")),
    };

    /// <summary>None for a tag the game doesn't know.</summary>
    public static PlayerAttribute? AttributeFromJson(Dictionary<string, object?>? map)
    {
        string? tag = J.Str(J.Get(map, "type"));
        // Three ways lead to a result: no tag gives null, the out-of-position tag calls the
        // constructor with the saved name, and other tags go to the factories, where an unknown
        // one gives null as well.
        PlayerAttribute? trait = tag == null ? null
            : tag == OutOfPositionTag ? new BattingOutOfPositionAttribute(J.Str(J.Get(map, "name"))!)
            : AttributeFactories.GetValueOrDefault(tag)?.Invoke();
        // Changes this player's trait alone, because each call above made a new object.
        if (trait != null) trait.attributeLevel = J.Int(J.Get(map, "attributeLevel"));
        return trait;
    }

    /// <summary>
    /// Without a map there is no avatar at all, which is different from an avatar whose parts are
    /// null. The hair colour alone passes through TodaysHairColor, so an outdated black is replaced
    /// as the career is read; the skin colour is taken as saved.
    /// </summary>
    public static CustomAvatar? AvatarFromJson(Dictionary<string, object?>? map) => map == null ? null : new CustomAvatar
    {
        hair = J.Str(J.Get(map, "hair")),
        beard = J.Str(J.Get(map, "beard")),
        lashes = J.Str(J.Get(map, "lashes")),
        stash = J.Str(J.Get(map, "stash")),
        mouth = J.Str(J.Get(map, "mouth")),
        nose = J.Str(J.Get(map, "nose")),
        glasses = J.Str(J.Get(map, "glasses")),
        headgear = J.Str(J.Get(map, "headgear")),
        skinColor = ColorOrNull(J.Get(map, "skinColor")),
        hairColor = TodaysHairColor(ColorOrNull(J.Get(map, "hairColor"))),
        keepsHairColour = J.Bool(J.Get(map, "keepsHairColour")),
        hairTips = J.Bool(J.Get(map, "hairTips")),
        zinc = J.Bool(J.Get(map, "zinc")),
    };

    /// <summary>
    /// Returns a profile even when the map is missing, unlike AvatarFromJson, so a player read here
    /// has one to ask for a name. The name itself may still be null, and the reader of youngsters
    /// replaces that with an empty text.
    /// </summary>
    public static PlayerProfile ProfileFromJson(Dictionary<string, object?>? map)
    {
        var profile = JsonHydrate.Alloc<PlayerProfile>();
        profile.playerFullName = J.Name(J.Get(map, "playerFullName"))!;
        profile.bornAs = J.Name(J.Get(map, "bornAs"));
        // The exclamation mark only quiets the compiler: a country that isn't in the table leaves
        // null here.
        profile.nationality = CountryOrNull(J.Str(J.Get(map, "nationality")))!;
        profile.image = J.Str(J.Get(map, "image"));
        profile.customAvatar = AvatarFromJson(J.Obj(J.Get(map, "customAvatar")));
        return profile;
    }

    /// <summary>
    /// Only a missing text gives null; a text that is present goes to VornColor as it stands, with
    /// no check here.
    /// </summary>
    private static VornColor? ColorOrNull(object? value) => J.Str(value) is { } hex ? new VornColor(hex) : null;

    /// <summary>Two blacks were too dark to show a face's hair and have successors.</summary>
    private static VornColor? TodaysHairColor(VornColor? color) =>
        color == null ? null
        : color.Equals(VornColor.HAIR_BLACK_DEPRECATED) ? VornColor.HAIR_BLACK_NEW
        : color.Equals(VornColor.HAIR_LIGHT_BLACK_DEPRECATED) ? VornColor.HAIR_LIGHT_BLACK_NEW
        : color;

    /// <summary>
    /// No map means no contract. The cost and the remaining matches go through the constructor, and
    /// the initializer runs after it, so a value read below replaces whatever the constructor put
    /// in the same field.
    /// </summary>
    private static PlayerContract? ContractFromJson(Dictionary<string, object?>? map) => map == null ? null
        : new PlayerContract(J.Int(J.Get(map, "contractCost")), J.Int(J.Get(map, "numMatchesRemaining")))
        {
            // Among the flags only hasBeenUpgradedToNewMatchesContract counts as true when its key
            // is missing. The season counts are read as double and narrowed to float: 2.5 survives
            // exactly, while 0.1 becomes the nearest float.
            yearContractSigned = J.Int(J.Get(map, "yearContractSigned")),
            yearContractExpiring = J.Int(J.Get(map, "yearContractExpiring")),
            isPlanningToRetireAtEndOfContract = J.Bool(J.Get(map, "isPlanningToRetireAtEndOfContract")),
            isPlanningToRetireIfNotOfferedNewContractSoon = J.Bool(J.Get(map, "isPlanningToRetireIfNotOfferedNewContractSoon")),
            matchesBeforeRetirementIfNotOfferedContract = J.Int(J.Get(map, "matchesBeforeRetirementIfNotOfferedContract")),
            hasBeenUpgradedToNewMatchesContract = J.Bool(J.Get(map, "hasBeenUpgradedToNewMatchesContract"), true),
            amountPaid = J.Int(J.Get(map, "amountPaid")),
            totalContractMatches = J.Int(J.Get(map, "totalContractMatches")),
            farewellReprievesPurchased = J.Int(J.Get(map, "farewellReprievesPurchased")),
            lastSeason = J.Int(J.Get(map, "lastSeason")),
            seasonsCovered = (float)J.Dbl(J.Get(map, "seasonsCovered")),
            freeSeasons = (float)J.Dbl(J.Get(map, "freeSeasons")),
            promise = J.Int(J.Get(map, "promise")),
        };

    /// <summary>
    /// The year, the rating, the age and the sequence are all whole numbers passed by position, so
    /// a swapped pair would compile and mix up the history.
    /// </summary>
    private static PlayerOvrSnapshot SnapshotFromJson(Dictionary<string, object?> map) => new(
        J.Int(J.Get(map, "year")), J.Int(J.Get(map, "ovr")), J.Int(J.Get(map, "age")), J.Int(J.Get(map, "sequence")),
        J.Str(J.Get(map, "label")), J.Bool(J.Get(map, "isSeasonStart")));

    /// <summary>
    /// A spell without a club or a sprite gets empty texts, so both can be read without a null
    /// check.
    /// </summary>
    private static ClubSpell SpellFromJson(Dictionary<string, object?> map) => new()
    {
        club = J.Name(J.Get(map, "club")) ?? "",
        sprite = J.Str(J.Get(map, "sprite")) ?? "",
        from = J.Int(J.Get(map, "from")),
        to = J.Int(J.Get(map, "to")),
        how = J.Int(J.Get(map, "how")),
        fee = J.Int(J.Get(map, "fee")),
        yours = J.Bool(J.Get(map, "yours")),
    };

    /// <summary>
    /// A missing fitness counts as 100, and a missing time as the epoch.
    /// </summary>
    private static FitnessManager FitnessFromJson(Dictionary<string, object?>? map) => new()
    {
        fitness = J.Int(J.Get(map, "fitness"), 100),
        lastFitnessRegenerationTime = J.Date(J.Get(map, "lastFitnessRegenerationTime"), J.Epoch),
    };

    /// <summary>
    /// The injury text is never null: without a saved one it is empty. Whether the player is
    /// injured is saved as a flag of its own and isn't worked out from the text or the time.
    /// </summary>
    private static PlayerInjuryStatus InjuryFromJson(Dictionary<string, object?>? map) => new()
    {
        injury = J.Str(J.Get(map, "injury")) ?? "",
        lastInjuryTime = J.Date(J.Get(map, "lastInjuryTime"), J.Epoch),
        isCurrentlyInjured = J.Bool(J.Get(map, "isCurrentlyInjured")),
        injuryDuration = J.Int(J.Get(map, "injuryDuration")),
        injuryTimeInHours = J.Int(J.Get(map, "injuryTimeInHours")),
        injuryMatchesRemaining = J.Int(J.Get(map, "injuryMatchesRemaining")),
    };

    private static TransferInterest? InterestFromJson(Dictionary<string, object?>? map)
    {
        // Null stands for a player without a bid, so an empty TransferInterest must not be made in
        // its place.
        if (map == null) return null;
        var interest = JsonHydrate.Alloc<TransferInterest>();
        interest.teamInterestedSpriteName = J.Str(J.Get(map, "teamInterestedSpriteName"))!;
        interest.teamInterestedName = J.Name(J.Get(map, "teamInterestedName"))!;
        interest.bidAmount = J.Int(J.Get(map, "bidAmount"));
        interest.matchesLeft = J.Int(J.Get(map, "matchesLeft"));
        interest.finalOffer = J.Bool(J.Get(map, "finalOffer"));
        return interest;
    }

    /// <summary>
    /// Nothing is built until the first lookup, so the order in which the static fields are set up
    /// doesn't matter. By default Lazy lets one thread run the function while others wait for its
    /// result, and the finished table is only read after that. An exception in the function is kept
    /// and thrown again at later lookups.
    /// </summary>
    private static Lazy<Dictionary<string, T>> ByKey<T>(Func<IEnumerable<T>> all, Func<T, string> key) => new(() =>
    {
        // Ordinal comparison makes case count and leaves the device's language out of it: "India"
        // doesn't match "india".
        var table = new Dictionary<string, T>(StringComparer.Ordinal);
        // Assigning through the indexer lets a repeated key pass where Add would throw. The later
        // value wins: keys a, b, a leave two entries, with a holding the third value.
        foreach (T value in all()) table[key(value)] = value;
        return table;
    });

    /// <summary>
    /// Null is caught first because a Dictionary throws on a null key. A text that isn't in the
    /// table also gives null; the class constraint makes that the default of T, so callers can add
    /// their own fallback with ??.
    /// </summary>
    private static T? Find<T>(Lazy<Dictionary<string, T>> table, string? text) where T : class =>
        text == null ? null : table.Value.GetValueOrDefault(text);
}
