using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The videos of both offers. They outlive the pages, so that one that was loaded waits for the next visit.</summary>
public static class RewardedAdFetcher
{
    private static RewardedAdInstance mainMenu = new(RewardedAdLocationEnum.MAIN_MENU), investments = new(RewardedAdLocationEnum.INVESTMENTS);

    internal static void Forget() => (mainMenu, investments) = (new(RewardedAdLocationEnum.MAIN_MENU), new(RewardedAdLocationEnum.INVESTMENTS));

    private static RewardedAdInstance At(RewardedAdLocationEnum location) => location == RewardedAdLocationEnum.MAIN_MENU ? mainMenu : investments;

    public static void Load(RewardedAdLocationEnum location) => At(location).loadAdInBackground();

    public static bool IsReady(RewardedAdLocationEnum location) => At(location).isAdReady();

    public static bool IsLoading(RewardedAdLocationEnum location) => At(location).isLoading();

    /// <param name="onWatched">Pays; it comes even when the offer's page is gone.</param>
    public static void Show(RewardedAdLocationEnum location, Action? onWatched) => At(location).showAd(onWatched);
}

/// <summary>One place's video: loaded in the background, shown when asked for, and replaced by the next one.</summary>
public sealed class RewardedAdInstance(RewardedAdLocationEnum location)
{
    private const double FirstWait = 5, LongestWait = 300;

    private readonly string place = location.ToString().ToLowerInvariant();
    private IRewardedVideo? rewardedAd;
    // Also while a loaded video waits: there is no use for two.
    private bool isAdLoading;
    private int consecutiveLoadFailures;
    private double nextRetryAt;

    public bool isAdReady() => rewardedAd is { CanBeShown: true };

    public bool isLoading() => isAdLoading && rewardedAd == null;

    /// <summary>Nothing tries again by itself: the next page that wants a video does, after a pause that doubles each time.</summary>
    public void loadAdInBackground()
    {
        if (isAdReady() || isAdLoading || StageClock.RealTime < nextRetryAt || !AdsSdk.Start()) return;
        isAdLoading = true;
        rewardedAd?.Dispose();
        rewardedAd = null;
        AdsSdk.Publisher!.Load(GameManager.app.getRewardedAdID(location), (video, error) => MainThread.Post(() =>
        {
            if (error == null && video != null)
            {
                (rewardedAd, consecutiveLoadFailures, nextRetryAt) = (video, 0, 0);
                return;
            }
            isAdLoading = false;
            nextRetryAt = StageClock.RealTime + Math.Min(FirstWait * Math.Pow(2, consecutiveLoadFailures++), LongestWait);
            VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_FAILED_TO_LOAD, place, AdsSdk.ErrorText(error, "null_ad"));
        }));
    }

    public void showAd(Action? onWatched)
    {
        if (rewardedAd is not { CanBeShown: true } video) return;
        VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_STARTED, place);
        video.Show(() => MainThread.Post(() => Earned(onWatched)), () => MainThread.Post(() =>
        {
            isAdLoading = false;
            loadAdInBackground();
        }), error => MainThread.Post(() =>
        {
            isAdLoading = false;
            VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_FAILED_TO_SHOW, place, AdsSdk.ErrorText(error, "null_error"));
        }));
    }

    private void Earned(Action? onWatched)
    {
        isAdLoading = false;
        VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_COMPLETED, place);
        // The career may have been left meanwhile.
        if (GameManager.currentGame is not { } career) return;
        career.numAdsWatched++;
        SaveGameCheckpoint.yesPleaseSave = true;
        onWatched?.Invoke();
    }
}
