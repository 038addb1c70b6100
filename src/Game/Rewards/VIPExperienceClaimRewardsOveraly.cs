using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A spin a day and fifty coins a week. It is left by taking them.</summary>
public sealed class VIPExperienceClaimRewardsOveraly : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/vip_experience_claim_rewards_overlay";
    private const float Tall = 52, ButtonTop = 54;

    private Node coinReward = null!, wofReward = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = PopupTemplates.Alert<VIPExperienceClaimRewardsOveraly>();
        var panel = root.Child(PopupEntrance.PanelName)!;
        var popup = root.Get<VIPExperienceClaimRewardsOveraly>()!;
        popup.coinReward = Reward("coin_reward", "icons/coins/coin_huge", utils.countOf(VIPExperienceManager.WEEKLY_COINS, "coin"));
        popup.wofReward = Reward("wof_reward", "investments/wheel_circle", utils.countOf(1, "spin"));
        return root;

        Node Reward(string name, string picture, string words)
        {
            var reward = new Node(name, panel) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Growth = new(160, Tall), Position = new(0, ButtonTop) };
            reward.Add(new RowGroup { Spacing = 10, Align = Align.MiddleCentre });
            YouthAcademyUIFactory.Icon("art", reward, picture, Tall - 8);
            SuperOverDraw.Words("words", reward, words, 18, Color.White).Bold = true;
            return reward;
        }
    });

    public override Button? AndroidBackWayOut() => null;

    /// <summary>The daily one goes first; the weekly one comes on a later visit.</summary>
    public static VIPExperienceClaimRewardsOveraly load()
    {
        bool daily = VIPExperienceManager.isEligibleToClaimDailyReward();
        if (!daily && !VIPExperienceManager.isEligibleToClaimWeeklyReward()) throw new VornShouldNotBeHereException("no supporter reward is due");
        var popup = Prefabs.loadOverlay<VIPExperienceClaimRewardsOveraly>(TEMPLATE);
        (popup.coinReward.On, popup.wofReward.On) = (!daily, daily);
        var rewards = GameManager.rirerIraz.vipExperienceManager;
        var career = GameManager.career;
        if (daily) popup.Initialize("Daily rewards", "Thanks for supporting this game as a VIP! Here are your daily rewards.", () => rewards.claimDailyReward(career), "Claim");
        else popup.Initialize("Weekly rewards", "Thanks for supporting this game as a VIP! Here are your weekly rewards.", () => rewards.claimWeeklyReward(career), "Claim");
        popup.Fit(() =>
        {
            popup.fitBoxToMessage(popup.acknowledgeButton);
            popup.Node.Child(PopupEntrance.PanelName)!.Height += Tall + 8;
        });
        return popup;
    }
}
