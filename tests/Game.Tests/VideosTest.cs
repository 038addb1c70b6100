/*
 * Checks how rewarded videos are offered, paid and loaded again, with a publisher that answers
 * every call at once. Tests put a Publisher into AdsSdk, set its flags for consent, supply and
 * watching, and then tap through the menu or the shop. A network time is in place for the whole of
 * each test, and Dispose takes back the static state the tests change.
 */
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class VideosTest() : PageTest("mid-season")
{
    /// <summary>Answers at once, with a video or an error.</summary>
    private sealed class Publisher : IVideoPublisher, IRewardedVideo
    {
        public bool ConsentRequired { get; set; }
        public bool MayRequest => !ConsentRequired;
        public bool HasPrivacyOptions => true;
        public bool HasVideos = true, IsWatched = true;
        public int Loads;

        /// <summary>
        /// True from a successful Load until Show, so each showing needs a load of its own.
        /// </summary>
        public bool CanBeShown { get; private set; }

        public void Start() { }
        public void UpdateConsent(Action<VideoError?> ended) => ended(null);
        public void ShowPrivacyOptions(Action ended) => ended();
        public void Dispose() { }

        public void AskForConsent(Action<VideoError?> ended)
        {
            ConsentRequired = false;
            ended(null);
        }

        public void Load(string unit, Action<IRewardedVideo?, VideoError?> ended)
        {
            // Counts failed loads too, which is how the test of the waits notices each new try.
            Loads++;
            CanBeShown = HasVideos;
            if (HasVideos) ended(this, null); else ended(null, new(3, " no fill "));
        }

        /// <summary>
        /// Reports the reward before the closing, and only if the video was watched to its end.
        /// Closed comes either way, and failed is never called.
        /// </summary>
        public void Show(Action earned, Action closed, Action<VideoError?> failed)
        {
            CanBeShown = false;
            if (IsWatched) earned();
            closed();
        }
    }

    private readonly TrustedTime time = new();

    public override void Dispose()
    {
        time.Dispose();
        // The publisher and the turns are static and would otherwise carry over into the next
        // test.
        AdsSdk.Publisher = null;
        RewardedVideoPopup.turnsAvailable = 0;
        base.Dispose();
    }

    private static string Caption => Named("video").Named("words")!.Get<Label>()!.Text;

    [Fact]
    public void Without_a_publisher_nothing_is_offered()
    {
        RewardedVideoPopup.turnsAvailable = 3;
        Open(Scene.MAIN_MENU);
        // Three turns are available, yet there is no offer: turns alone are not enough without a
        // publisher.
        Assert.Null(Find("video_offer"));
        Open(Scene.INVESTMENTS);
        Assert.Null(Find("video"));
    }

    [Fact]
    public void The_menu_offers_three_after_a_match_once_the_player_was_asked()
    {
        var publisher = new Publisher { ConsentRequired = true };
        AdsSdk.Publisher = publisher;
        CareerScreens.Answer!.OfferVideos(3);
        Open(Scene.MAIN_MENU);
        CloseAll();
        int coins = career.coinManager.coins;
        Tap("video_offer", wait: 2);
        // The first tap meets the question of consent. It pays no coin and counts no video,
        // although this publisher's videos would be watched.
        Assert.Equal((coins, 0), (career.coinManager.coins, career.numAdsWatched));
        // Rounds 0 and 2 pay one coin each. Round 1 is left early and pays nothing, so a second
        // tap in that round earns its coin: four videos, three coins.
        for (int i = 0; i < 3; i++)
        {
            // One left early pays nothing, and the next one comes.
            publisher.IsWatched = i != 1;
            Tap("video_offer", wait: 2);
            publisher.IsWatched = true;
            if (i == 1) Tap("video_offer", wait: 2);
        }
        Assert.Equal((coins + 3, 3, null), (career.coinManager.coins, career.numAdsWatched, Find("video_offer")));
    }

    [Fact]
    public void The_shop_offers_three_in_a_row_and_then_counts_down()
    {
        AdsSdk.Publisher = new Publisher();
        Open(Scene.INVESTMENTS);
        int coins = career.coinManager.coins;
        for (int i = 0; i < 3; i++)
        {
            // The next video has to be loaded first, so each round waits for both the caption and
            // a button that can be pressed.
            Until(() => Caption == "Watch an ad" && Named("video").Find<Button>()!.Interactable);
            Tap(Named("video").Find<Button>()!.Node);
        }
        // Only the start is compared, because the seconds run on while the test waits.
        Until(() => Caption.StartsWith("Next ad in 0:29:", StringComparison.Ordinal));
        Assert.Equal(coins + 3, career.coinManager.coins);
    }

    [Fact]
    public void Failed_loads_are_tried_again_ever_later()
    {
        var publisher = new Publisher { HasVideos = false };
        AdsSdk.Publisher = publisher;
        List<double> waits = [];
        double last = StageClock.RealTime;
        // Asks every half second, but Loads grows only when the fetcher really tries. The time
        // since the last try is rounded to the nearest 5, so a wait of 10.5 seconds counts as 10.
        // The first try comes at once, and from 5 seconds on each wait is double the one before.
        for (int seen = 0; seen < 5; host.Run(.5))
        {
            RewardedAdFetcher.Load(RewardedAdLocationEnum.MAIN_MENU);
            if (publisher.Loads == seen) continue;
            seen = publisher.Loads;
            waits.Add(Math.Round((StageClock.RealTime - last) / 5) * 5);
            last = StageClock.RealTime;
        }
        Assert.Equal([0, 5, 10, 20, 40], waits);
        Assert.Equal("3 no fill", AdsSdk.ErrorText(new(3, " no fill "), "none"));
    }

    private void CloseAll()
    {
        // Walks over a copy, so a popup that leaves AllOpen when destroyed cannot disturb the
        // loop.
        foreach (var popup in Overlay.AllOpen.ToArray()) popup.Node.Destroy();
        host.Run(.5);
    }
}
