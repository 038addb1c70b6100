using Kestova.Career;

namespace Kestova.Screens;

public enum PlayerGrowthRate { DECLINING, NONE, LOW, HIGH }

public enum PlayerGrowthRateReasoning { OLD_AND_DECLINING, AT_HIS_PEAK, IN_FORM_AND_GROWING_QUICKLY, YOUTH_PLAYER_LIKELY_TO_GROW, GROWING_SLOWLY }

/// <summary>How fast a player grows, and why.</summary>
public static class PlayerGrowthRateManager
{
    public static bool isPlayerInForm(Player player) => player.isInForm();

    public static PlayerGrowthRateReasoning getPlayerGrowthRateReasoning(Player player) =>
        player.age > 32 ? PlayerGrowthRateReasoning.OLD_AND_DECLINING
        : player.age >= 28 ? PlayerGrowthRateReasoning.AT_HIS_PEAK
        : isPlayerInForm(player) ? PlayerGrowthRateReasoning.IN_FORM_AND_GROWING_QUICKLY
        : player.age >= 24 ? PlayerGrowthRateReasoning.GROWING_SLOWLY : PlayerGrowthRateReasoning.YOUTH_PLAYER_LIKELY_TO_GROW;

    public static PlayerGrowthRate growthReasoningToGrowthRate(PlayerGrowthRateReasoning? reasoning) => reasoning switch
    {
        null => PlayerGrowthRate.NONE,
        PlayerGrowthRateReasoning.OLD_AND_DECLINING => PlayerGrowthRate.DECLINING,
        PlayerGrowthRateReasoning.AT_HIS_PEAK or PlayerGrowthRateReasoning.GROWING_SLOWLY => PlayerGrowthRate.LOW,
        PlayerGrowthRateReasoning.IN_FORM_AND_GROWING_QUICKLY or PlayerGrowthRateReasoning.YOUTH_PLAYER_LIKELY_TO_GROW => PlayerGrowthRate.HIGH,
        _ => throw new VornShouldNotBeHereException(),
    };

    public static string getGrowthRateTitle(PlayerGrowthRate rate) => rate switch
    {
        PlayerGrowthRate.DECLINING => "Declining",
        PlayerGrowthRate.NONE => "None",
        PlayerGrowthRate.LOW => "Low",
        PlayerGrowthRate.HIGH => "High",
        _ => throw new VornShouldNotBeHereException(),
    };

    public static string getGrowthReasoningStringForPlayer(Player player, PlayerGrowthRateReasoning reasoning) => player.name + reasoning switch
    {
        PlayerGrowthRateReasoning.OLD_AND_DECLINING => " is past his best & will decline over time",
        PlayerGrowthRateReasoning.AT_HIS_PEAK => " is at his peak: big performances and training still add a little",
        PlayerGrowthRateReasoning.IN_FORM_AND_GROWING_QUICKLY => " is in form & likely to grow quickly",
        PlayerGrowthRateReasoning.YOUTH_PLAYER_LIKELY_TO_GROW => " is a young player and will improve quickly if he plays more matches",
        PlayerGrowthRateReasoning.GROWING_SLOWLY => " is growing slowly & will improve as he plays more matches",
        _ => throw new VornShouldNotBeHereException(),
    };
}
