/*
 * Builds the menu's video card and takes it through loading, offer and error. AddTo sets up the
 * nodes, and Begin then starts each round: when the card starts, after consent, after a reward and
 * after closing. Begin removes the card once no turn is left; otherwise it offers at once if
 * consent must be asked on the tap, or loads a video and lets Check poll for it. turnsAvailable is
 * static, so the count outlives the card.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The main menu's offer: a coin for a video, up to three times after a match, until the player closes it.</summary>
public sealed class RewardedVideoPopup : ProjectBaseBehavior
{
    private const RewardedAdLocationEnum Place = RewardedAdLocationEnum.MAIN_MENU;
    /// <summary>
    /// The cross takes a square of 20 at the right end, which leaves 112 - 20 = 92 for the words.
    /// </summary>
    private const float DesignX = -102.9f, EdgeGap = 6, Width = 112, Height = 20, Words = Width - Height;
    private const int GivesUpAt = 20;

    private int loadCount;
    private FadeGroup loadingBar = null!, error = null!, offer = null!;
    private Button button = null!;

    /// <summary>How often the card may still offer a video; 0 at launch, and never saved.</summary>
    public static int turnsAvailable { get; set; }

    public static void AddTo(Node column)
    {
        if (turnsAvailable < 1 || AdsSdk.HidesVideoOfferNow()) return;
        // In the strip between the menu's tiles and the buttons below them.
        var root = new Node("video_offer", column) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Size = new(Width, Height), Position = new(DesignX, FootBar.Height - 3) };
        var face = root.Add(new RoundedBox { Radius = Height / 2, Color = Palette.Action, TakesTaps = true });
        var popup = new RewardedVideoPopup { button = root.Add(new SButton { Target = face }) };
        popup.button.OnClick(popup.onClick);
        popup.offer = Part("offer");
        SuperOverDraw.Picture("coin", popup.offer.Node, Prefabs.loadSprite("icons/coins/coin"), 8, 3.5f, 13);
        SuperOverDraw.Words("words", popup.offer.Node, "Watch an ad", 12, Color.White, Align.MiddleLeft, 25, 0, Words - 25, Height);
        popup.loadingBar = Part("loading");
        var ball = LoadingBar.Add(popup.loadingBar.Node, "", 0);
        (ball.Anchor, ball.Position, ball.Scale) = (new(.5f), default, new(.5f));
        popup.error = Part("error");
        SuperOverDraw.Words("words", popup.error.Node, "No ads available", 12, Color.White, Align.MiddleCentre, 4, 0, Words - 4, Height);
        var close = SuperOverDraw.Place(new("close", root), Words, 0, Height, Height);
        close.Add(new SmoothDiscGraphic { Color = Palette.Quiet, TakesTaps = true });
        SuperOverDraw.Words("cross", close, "×", 14, Color.White, Align.MiddleCentre).Node.Fill();
        close.Add<SButton>().OnClick(popup.onClickClose);
        // Added last, so that Started finds the button and all three parts in place.
        root.Add(popup);

        FadeGroup Part(string name) => new Node(name, root).Fill().Add(new FadeGroup { Opacity = 0, TakesTaps = false });
    }

    protected override void Started() => Begin();

    private void Begin()
    {
        // Tested again because turns run out while the card stands: the last reward or the cross
        // brings them to 0.
        if (turnsAvailable < 1 || AdsSdk.HidesVideoOfferNow()) { Node.Destroy(); return; }
        Show(loadingBar);
        if (AdsSdk.AsksOnTapNow()) { Show(offer); return; }
        Run(Check());
        // Does nothing while a video waits or is on its way; Check then finds that one.
        RewardedAdFetcher.Load(Place);
    }

    private void Show(FadeGroup part)
    {
        // One part is seen at a time, and a tap on the card counts only while that is the offer.
        foreach (var one in new[] { loadingBar, error, offer }) one.Opacity = one == part ? 1 : 0;
        button.Interactable = part == offer;
    }

    private IEnumerator Check()
    {
        while (true)
        {
            loadCount++;
            yield return Wait.Seconds(1);
            // Asked before the limit, so a video that is ready at the 20th check is still offered.
            if (RewardedAdFetcher.IsReady(Place))
            {
                Show(offer);
                VornAnalytics.logEvent(LogKeys.EVENT_AD_REWARDED_OFFER_SHOWN, "main_menu");
                yield break;
            }
            if (loadCount != GivesUpAt) continue;
            Show(error);
            yield break;
        }
    }

    private void onClick()
    {
        if (AdsSdk.AsksOnTapNow())
        {
            // Switched off before asking, because AskForVideo may answer within the call, and
            // Begin then switches the button on again for the offer.
            button.Interactable = false;
            AdsSdk.AskForVideo(failed => { if (Exists) { if (failed) Show(error); else Begin(); } });
            return;
        }
        RewardedAdFetcher.Show(Place, () =>
        {
            // Paid before the look at Exists: the coin is earned even if the menu was left during
            // the video.
            GameManager.career.coinManager.processIncome(1, "rewarded_ad_main_menu");
            if (!Exists) return;
            turnsAvailable--;
            Begin();
        });
    }

    private void onClickClose()
    {
        // With no turns left Begin destroys the card, and AddTo builds none until turnsAvailable
        // is set again.
        turnsAvailable = 0;
        Begin();
    }

    /// <summary>In a narrow window the card moves in until it is whole.</summary>
    protected override void LateStep() => Node.X = MathF.Max(DesignX, EdgeGap + Width / 2 - Node.Parent!.Width / 2);
}
