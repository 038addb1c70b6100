/*
 * Holds what all traits have in common: identity by name, level, worth in a match, and the rules
 * for giving one to a player. A subclass states through interfaces which skills it changes and
 * when; the getters here test for the interface, then for the situation, and add the level bonus.
 * Giving takes two steps: canBeGivenTo decides, and giveTo then changes the player's list without
 * asking again. CURES links strengths to the weaknesses they replace.
 */
namespace Kestova.Career;

/// <summary>
/// A trait of a player: a strength, a weakness, a mood or his way of leading. Two traits of one name are
/// the same trait, whatever objects they are; only the level belongs to the object.
/// </summary>
public abstract partial class PlayerAttribute(string name)
{
    /// <summary>
    /// Serves as the key for Equals and GetHashCode, so a renamed trait no longer matches its
    /// namesakes and can't be found in a hash set it already sits in.
    /// </summary>
    public string name = name;

    /// <summary>0 to <see cref="MAX_UPGRADE_LEVEL_ALLOWED"/>; shown one higher.</summary>
    public int attributeLevel;

    public static int MAX_UPGRADE_LEVEL_ALLOWED = 4;
    private const int WorthOfALevel = 2;

    /// <summary>The weakness that a strength takes away when it is given.</summary>
    public static readonly Dictionary<Type, Type> CURES = new()
    {
        [typeof(ThrivesAgainstSpinAttribute)] = typeof(PoorAgainstSpinAttribute),
        [typeof(ThrivesAgainstSeamAttribute)] = typeof(PoorAgainstSeamAttribute),
        [typeof(ThrivesAgainstNewBall)] = typeof(PoorAgainstNewBallAttribute),
        [typeof(ThrivesOnCrackedPitches)] = typeof(PoorOnCrackedPitchesAttribute),
        [typeof(ThrivesOnGreenBelts)] = typeof(PoorOnGreenBeltsAttribute),
        [typeof(DeathBowlerAttribute)] = typeof(PoorDeathBowlerAttribute),
        [typeof(PowerplaySpecialistAttribute)] = typeof(PoorPowerPlayBowler),
        [typeof(StockBowlerAttribute)] = typeof(ErraticBowlerAttribute),
    };

    /// <summary>
    /// Lets List.Contains in canBeGivenTo find a trait by name, so a player who has it at one level
    /// is refused a second at another.
    /// </summary>
    public override bool Equals(object? other) => other is PlayerAttribute trait && trait.name == name;
    public override int GetHashCode() => name.GetHashCode();
    public override string ToString() => name;

    public virtual string getDescription() => "";
    public virtual bool suitsBowlerType(BowlerType? bowlerType) => true;
    public virtual bool suitsRole(PlayerRole role) => true;
    public virtual bool suitsBattingPosition(BattingPosition position) => true;

    public bool isNegativeAttribute() => this is NegativeAttributeRemovableModifier or NegativeAttributeNotRemovableModifier;

    public bool isUpgradableAttribute() => !isNegativeAttribute() && this is not PositiveAttributeNotUpgradeableModifier;

    /// <summary>
    /// Each level adds 2 to an upgradable trait, so level 3 gives 6. Weaknesses and in-form traits
    /// get 0 whatever their level.
    /// </summary>
    private int levelBonus => attributeLevel != 0 && isUpgradableAttribute() ? WorthOfALevel * attributeLevel : 0;

    /// <summary>
    /// Gives 0, without the level bonus, when the trait doesn't touch this skill or its situation
    /// hasn't come. TheWallAttribute at level 2 gives 3 + 4 = 7.
    /// </summary>
    public int getConsistencyModifier(Scorecard scorecard) =>
        this is ConsistencyModifier skill && skill.isEligibleForConsistencyModifier(scorecard) ? skill.getRawConsistencyModifier() + levelBonus : 0;

    public int getAggressionModifier(Scorecard scorecard) =>
        this is AggressionModifier skill && skill.isEligibleForAggressionModifier(scorecard) ? skill.getRawAggressionModifier() + levelBonus : 0;

    public int getEconomyModifier(Scorecard scorecard) =>
        this is EconomyModifier skill && skill.isEligibleForEconomyModifier(scorecard) ? skill.getRawEconomyModifier() + levelBonus : 0;

    public int getIncisivennessModifier(Scorecard scorecard) =>
        this is IncisivenessModifier skill && skill.isEligibleForIncisivenessModifier(scorecard) ? skill.getRawIncisivenessModifier() + levelBonus : 0;

    // What it is worth when its situation comes.
    public int getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY() => this is ConsistencyModifier skill ? skill.getRawConsistencyModifier() + levelBonus : 0;
    public int getRawAggressionModifier_ONLY_USE_FOR_DISPLAY() => this is AggressionModifier skill ? skill.getRawAggressionModifier() + levelBonus : 0;
    public int getRawEconomyModifier_ONLY_USE_FOR_DISPLAY() => this is EconomyModifier skill ? skill.getRawEconomyModifier() + levelBonus : 0;
    public int getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY() => this is IncisivenessModifier skill ? skill.getRawIncisivenessModifier() + levelBonus : 0;

    /// <summary>Coins for the next level.</summary>
    public int getUpgradeCostInCoins()
    {
        if (!isUpgradableAttribute()) throw new VornShouldNotBeHereException();
        // Prices the step up from the present level: 2, 5, 10 and 20 coins, 37 in all from level 0
        // to 4. Level 4 also gives 20, so ask isFullyUpgraded first.
        return attributeLevel switch { 0 => 2, 1 => 5, 2 => 10, _ => 20 };
    }

    public bool isFullyUpgraded()
    {
        if (!isUpgradableAttribute()) throw new VornShouldNotBeHereException();
        return attributeLevel == MAX_UPGRADE_LEVEL_ALLOWED;
    }

    /// <summary>
    /// Looks up the exact class, so a subclass of a listed strength would cure nothing. Null means
    /// that there is no weakness to remove.
    /// </summary>
    public Type? curesWeakness() => CURES.GetValueOrDefault(GetType());

    /// <summary>Adds it to his traits and cures its weakness. Whether he may have it is for the caller to ask.</summary>
    public void giveTo(Player player)
    {
        // Matches by class, so the weakness goes whichever object he holds. A null list is skipped
        // here and created by the next line.
        if (curesWeakness() is { } weakness) player.currentSkill.attributes?.RemoveAll(trait => trait.GetType() == weakness);
        (player.currentSkill.attributes ??= []).Add(this);
    }

    /// <summary>
    /// A null role or position leaves that test out, but a null bowler type is still passed on, and
    /// SpeedsterBowlerAttribute, for one, refuses it.
    /// </summary>
    public bool suits(PlayerRole? role, BattingPosition? position, BowlerType? bowlerType) =>
        (role == null || suitsRole(role)) && (position == null || suitsBattingPosition(position.Value)) && suitsBowlerType(bowlerType);

    public bool suits(Player player) => suits(player.role, player.batsmanType?.position, player.bowlerType);

    public bool canBeGivenTo(Player player) =>
        !player.isRetired && player.currentSkill.attributes?.Contains(this) != true && suits(player);

    /// <summary>Without a squad to ask, somebody can.</summary>
    public static bool someoneCanTake(PlayerAttribute trait, List<Player>? squad) => squad == null || squad.Exists(trait.canBeGivenTo);

    public static PlayerAttribute? getRandomSuiting(List<PlayerAttribute> traits, PlayerRole? role, BattingPosition? position, BowlerType? bowlerType) =>
        anyOf(traits.FindAll(trait => trait.suits(role, position, bowlerType)));

    /// <summary>
    /// An empty list gives null before anything is drawn, since there would be no element to index;
    /// callers have to allow for it.
    /// </summary>
    private static PlayerAttribute? anyOf(List<PlayerAttribute> traits) => traits.Count == 0 ? null : traits[utils.random(traits.Count)];
}
