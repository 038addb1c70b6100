using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The coach explains a trait, and coins change it.</summary>
public static class BannersInfoOverlay
{
    public static void load(BannerConfig config, PlayerAttribute attribute)
    {
        var player = (config as BannerPlayerAttributesConfig)?.player;
        string title = config.getTitle();
        bool badge = AttributeIcons.IsBadge(attribute);
        List<CoachSpeechOverlay.Row> rows = AttributeIcons.HasRing(attribute) ? [new("Level", AttributeIcons.LevelText(attribute))] : [];
        rows.AddRange(AttributeIcons.Effects(attribute).Select(effect => new CoachSpeechOverlay.Row(effect.Skill, AttributeIcons.Signed(effect.Value))));

        // A mood is mended as its own card mends it: taking the trait away alone would leave the reason behind.
        var (word, buy) = !AttributeStrip.Own(player) ? (null, null)
            : attribute is MentalAttribute ? (config.getFixWord(), (Action?)config.onFix)
            : AttributeStrip.OfferFor(attribute, player) switch
            {
                "Upgrade" => ("Upgrade", () => upgrade(player!, attribute, title, null, null)),
                "Remove" => ("Remove", () => remove(player!, attribute, title, null)),
                _ => (null, null),
            };
        CoachSpeechOverlay.ShowIn(GameManager.canvas, title, [badge ? AttributeIcons.CoachLine(attribute, player) : config.getDescription()], [.. rows],
            word ?? "Got it", word == null ? null : buy, word == null ? null : "Got it", null, badge ? icon => AttributeBadge.Create(icon, attribute, AttributeBadge.PageSize) : null);
    }

    public static string UpgradeLogKey(int level, string? from) => $"attribute_upgrade_{level}{(string.IsNullOrEmpty(from) ? "" : "_" + from)}";

    /// <param name="onBought">Runs before the pages show the change.</param>
    public static void upgrade(Player player, PlayerAttribute attribute, string title, Action? onBought, string? from)
    {
        int level = attribute.attributeLevel;
        PurchaseWithCoinsOverlay.load($"Upgrade {title}?", AttributeIcons.UpgradeLine(attribute), "Upgrade", attribute.getUpgradeCostInCoins(), UpgradeLogKey(level, from), () =>
        {
            if (attribute.attributeLevel == level) attribute.attributeLevel++;
            onBought?.Invoke();
            PlayerStateRefresh.afterChange(player);
            ToastOverlay.loadToast($"{title} is now level {attribute.attributeLevel + 1}");
        }, stillWanted: () => attribute.attributeLevel == level);
    }

    public static void remove(Player player, PlayerAttribute attribute, string title, Action? onBought)
    {
        var traits = player.currentSkill.attributes;
        PurchaseWithCoinsOverlay.load($"Remove {title}?", AttributeIcons.RemovalLine(attribute), "Remove", ((NegativeAttributeRemovableModifier)attribute).getCoinCost(), "attribute_removed", () =>
        {
            traits.RemoveAll(trait => ReferenceEquals(trait, attribute));
            onBought?.Invoke();
            PlayerStateRefresh.afterChange(player);
            ToastOverlay.loadToast(title + " removed");
        }, stillWanted: () => traits.Exists(trait => ReferenceEquals(trait, attribute)));
    }
}
