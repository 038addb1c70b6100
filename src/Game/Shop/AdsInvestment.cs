using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A coin for a video, three in a row; then the trusted clock counts down to the next ones.</summary>
public sealed class AdsInvestment : ClockClient
{
    private const RewardedAdLocationEnum Place = RewardedAdLocationEnum.INVESTMENTS;
    private const int InARow = 3, Retries = 8;
    private const string Offer = "Watch an ad", NoAds = "No ads available", NoConnection = "No connection";

    private Button claimButton = null!;
    private Label captionText = null!;
    private Node coin = null!, loadingBar = null!;
    private bool isTimerInit, isTimerEligible, saidNoAd, saidNoConnection;
    private DateTime currentDatetime;
    private int numContinuousAdClicks;
    private Routine? checking;

    private static double Wait => GameManager.DEBUG_isDebugMode ? 60 : 1791;

    public static void Create(Node row, float width)
    {
        var tile = new AdsInvestment();
        var (art, line, caption) = InvestmentsScene.Gift(row, width, "A coin for a video", Offer, tile.onClick);
        (tile.captionText, tile.claimButton) = (caption, row.Child("card")!.Get<Button>()!);
        line.Text = $"Up to {NumberWords.Of(InARow)} in a row";
        tile.coin = new Node("coin_image", art).Fill();
        tile.coin.Add(new Image { Sprite = Prefabs.loadSprite("icons/coins/coin"), KeepAspect = true, TakesTaps = false });
        tile.loadingBar = LoadingBar.Add(art, "", art.Height / 2 + 1.4f);
        row.Add(tile);
    }

    protected override void Started()
    {
        if (AdsSdk.HidesVideoOfferNow()) { Node.On = false; return; }
        base.Started();
        RewardedAdFetcher.Load(Place);
        Check();
    }

    /// <param name="caption">None keeps the one that is there.</param>
    private void Show(string? caption, bool taps = false, bool seeks = false)
    {
        if (caption != null) captionText.Text = caption;
        (claimButton.Interactable, coin.On, loadingBar.On) = (taps, !seeks, seeks);
        if (taps) saidNoAd = false;
    }

    public override void onTimerTick(DateTime now)
    {
        (currentDatetime, isTimerInit) = (now, true);
        double left = (game.lastAdClickTime.AddSeconds(Wait) - now).TotalSeconds;
        if (left <= 0)
        {
            if (!isTimerEligible) captionText.Text = Offer;
            (numContinuousAdClicks, isTimerEligible) = (0, true);
        }
        else if (!isTimerEligible) Show("Next ad in " + Countdown.Clock(left));
    }

    public override void onTimerError() => Offline(isTimerInit);

    private void Offline(bool onlyAds)
    {
        saidNoConnection |= !onlyAds;
        Show(onlyAds ? NoAds : NoConnection);
    }

    private void Check()
    {
        checking?.Stop();
        checking = Run(checkIfAdsAvailable());
    }

    private IEnumerator checkIfAdsAvailable()
    {
        for (int left = Retries; ; left--)
        {
            if (isTimerInit) saidNoConnection = false;
            bool waits = isTimerInit && !isTimerEligible;
            if (!saidNoAd && !saidNoConnection && !waits) Show(LoadingBar.FindingAVideo, seeks: true);
            if (isTimerEligible && RewardedAdFetcher.IsReady(Place) && numContinuousAdClicks < InARow)
            {
                Show(Offer, taps: true);
                VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_OFFER_SHOWN, "investments");
                yield break;
            }
            if (isTimerInit && isTimerEligible)
            {
                if (AdsSdk.AsksOnTapNow()) { Show(Offer, taps: true); yield break; }
                RewardedAdFetcher.Load(Place);
                if (left < 0 && !RewardedAdFetcher.IsLoading(Place)) Empty();
            }
            else if (waits) Show(null);
            else if (left < 0) Offline(onlyAds: false);
            yield return Engine.Wait.Seconds(1);
        }
    }

    private void Empty()
    {
        saidNoAd = true;
        Show(NoAds);
    }

    private void onClick()
    {
        if (AdsSdk.AsksOnTapNow())
        {
            claimButton.Interactable = false;
            AdsSdk.AskForVideo(failed => { if (Exists) { if (failed) Empty(); else Check(); } });
            return;
        }
        RewardedAdFetcher.Show(Place, () =>
        {
            // The next three come after a pause.
            if (++numContinuousAdClicks >= InARow) isTimerEligible = false;
            var career = GameManager.career;
            career.coinManager.processIncome(1, "rewarded_ad_investments");
            career.lastAdClickTime = currentDatetime;
            if (Exists) Check();
        });
    }
}
