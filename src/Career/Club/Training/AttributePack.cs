namespace Kestova.Career;

/// <summary>
/// A trait bought blind for coins. The drawn trait is owed to the club until the user picks who gets it,
/// and no other pack can be bought before that.
/// </summary>
public class AttributePack
{
    /// <summary>Coins.</summary>
    public const int Cost = 20;

    public static readonly AttributePack BATTING = new("batting", "Batting pack", BattingAttribute.getAllAttributes,
        [() => new TheWallAttribute(), () => new BigHitterAttribute(), () => new FinisherAttribute()]);

    public static readonly AttributePack BOWLING = new("bowling", "Bowling pack", BowlingAttribute.getAllAttributes,
        [() => new SpeedsterBowlerAttribute(), () => new DeathBowlerAttribute(), () => new StockBowlerAttribute()]);

    public static readonly IReadOnlyList<AttributePack> ALL = [BATTING, BOWLING];

    /// <summary>The order in which the pictured traits are tried as an example.</summary>
    private static readonly int[] ExampleOrder = [1, 0, 2];

    public readonly string key;
    public readonly string name;
    public readonly Func<List<PlayerAttribute>> all;
    /// <summary>Makers of the traits on the pack's picture.</summary>
    public readonly Func<PlayerAttribute>[] shown;

    private AttributePack(string key, string name, Func<List<PlayerAttribute>> all, Func<PlayerAttribute>[] shown)
    {
        this.key = key;
        this.name = name;
        this.all = all;
        this.shown = shown;
    }

    public string logKey => "attribute_pack_" + key;

    public List<PlayerAttribute> picture() => [.. shown.Select(make => make())];
    public List<PlayerAttribute> strengths() => all().FindAll(trait => trait.isUpgradableAttribute());
    public List<PlayerAttribute> takeable(List<Player>? squad) => squad == null ? [] : strengths().FindAll(trait => squad.Any(trait.canBeGivenTo));

    public PlayerAttribute? example(List<Player>? squad)
    {
        var can = takeable(squad);
        var pictured = picture();
        return ExampleOrder.Select(i => pictured[i]).FirstOrDefault(trait => can.Exists(other => SameKind(other, trait))) ?? can.FirstOrDefault();
    }

    public PlayerAttribute? draw(List<Player>? squad)
    {
        var can = takeable(squad);
        return can.Count == 0 ? null : can[utils.random(can.Count)];
    }

    public bool isOffered() => training != null && owed() == null && takeable(staying()).Count > 0;

    public CoinsWant want() => CoinsWant.Of(this, $"open a {key} pack");

    /// <summary>Buys and opens the pack; <paramref name="opened"/> gets the owed trait.</summary>
    public void buy(Action<PlayerAttributeTrainingItem>? opened)
    {
        if (!isOffered() || GameManager.currentGame is not { } game) return;
        // A retry from the shortage popup asks again whether the pack is on offer: the coins must never buy nothing.
        game.coinManager.purchase(Cost, logKey, () => { if (grant() is { } item) opened?.Invoke(item); }, want(), isOffered);
    }

    public PlayerAttributeTrainingItem? grant()
    {
        if (training is not { } centre || draw(staying()) is not { } trait) return null;
        SaveGameCheckpoint.yesPleaseSave = true;
        return centre.shopPack = new PlayerAttributeTrainingItem(trait);
    }

    public static AttributePack? kindOf(PlayerAttribute? attribute) =>
        attribute == null ? null : ALL.FirstOrDefault(pack => pack.strengths().Exists(trait => SameKind(trait, attribute)));

    public static Training? training => GameManager.currentGame?.training;
    public static List<Player>? squad() => PlayerAttributeTrainingItem.Squad();

    /// <summary>Whom a bought trait can be for: who has played his last would take it with him.</summary>
    private static List<Player>? staying() => squad()?.FindAll(player => !player.hasPlayedHisLast());

    /// <summary>Draws the owed trait anew when nobody in the squad can take it any more.</summary>
    public static void keepTakeable(Training? training)
    {
        if (training?.shopPack?.attribute is not { } trait || squad() is not { } players || players.Any(trait.canBeGivenTo)) return;
        var drawn = (kindOf(trait) ?? BATTING).draw(players) ?? ALL.Select(pack => pack.draw(players)).FirstOrDefault(other => other != null);
        if (drawn == null) return;
        training.shopPack = new PlayerAttributeTrainingItem(drawn);
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public static PlayerAttributeTrainingItem? owed()
    {
        keepTakeable(training);
        return training?.shopPack;
    }

    public static List<Player> owedCanGoTo() => owed()?.getEligiblePlayers() ?? [];

    public static void pickPlayerForOwed()
    {
        if (owed() is { } item) ClubScreens.PickPlayer?.Invoke(item, item.getEligiblePlayers(), player => giveOwedTo(player));
    }

    public static bool giveOwedTo(Player? player)
    {
        if (player == null || owed() is not { } item || squad()?.Contains(player) != true || !item.attribute.canBeGivenTo(player)) return false;
        training!.shopPack = null;
        item.applyToPlayer(player);
        SaveGameCheckpoint.saveSoon();
        return true;
    }

    /// <summary>Whether the page on screen lets the user pick a player now.</summary>
    public static bool canPickHere() =>
        ClubScreens.CurrentPage?.Invoke() is "main_menu" or "investments" or "training" or "roster_user" or "market";

    private static bool SameKind(PlayerAttribute a, PlayerAttribute b) => a.GetType() == b.GetType();
}
