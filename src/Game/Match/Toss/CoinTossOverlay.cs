/*
 * Runs a toss in a popup from the player's call to the choice of batting or bowling. Register
 * describes the popup's nodes under TEMPLATE, and load makes one and gives it the two callbacks. A
 * tap on heads or tails goes to Call, which starts the CoinToss; when the coin has come to rest,
 * that runs Won, which offers the choice, or Lost, which makes it for the rival. Both ways end in
 * Choose, which closes the popup and reports through one of the callbacks.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The toss as a popup, for places without a ground.</summary>
public sealed class CoinTossOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/coin_toss_overlay";

    private CoinToss coinToss = null!;
    private Node toFadeOnToss = null!, chooseBatBowl = null!;
    private Label otherTeamWinsTossText = null!;
    private Action? batCallback, bowlCallback;
    /// <summary>
    /// When set, a rival who wins the toss bowls, so the user bats; a toss won by the user isn't
    /// touched by it.
    /// </summary>
    private bool theyBowlFirst;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("coin_toss_overlay", 260);
        var popup = new CoinTossOverlay
        {
            title = SuperOverDraw.Label("title", panel, "The toss", 18, Color.White, Align.MiddleCentre),
            otherTeamWinsTossText = SuperOverDraw.Label("outcome", panel, "", 14, VornColor.TEXT_MUTED, Align.MiddleCentre),
        };
        popup.title.Node.Band(14, 24);
        popup.otherTeamWinsTossText.Node.Band(212, 26);
        var result = SuperOverDraw.Label("result", panel, "", 14, Color.White, Align.MiddleCentre);
        result.Node.Band(186, 20);
        // It lands above where it is thrown from.
        var coin = new Node("coin", new Node("throw", panel) { Size = default, Position = new(0, -75) }) { Size = new(60), Position = default };
        popup.coinToss = coin.Add(new CoinToss { textResult = result.Node.Add(new TextFadeInOnTriggerAnimation { text = result }) });
        // Call looks these two buttons up by node name to find where the coin starts, so the names
        // must be the same there.
        popup.toFadeOnToss = Pair("call", "heads_button", TossAtGround.HEADS, nameof(onClickHeads), "tails_button", TossAtGround.TAILS, nameof(onClickTails));
        popup.chooseBatBowl = Pair("choice", "bat_button", TossAtGround.BAT, nameof(onClickBat), "bowl_button", TossAtGround.BOWL, nameof(onClickBowl));
        popup.chooseBatBowl.FindAll<Button>().ForEach(Decides.Mark);
        root.Add(popup);
        return root;

        Node Pair(string name, string left, string leftWord, string leftClick, string right, string rightWord, string rightClick)
        {
            var row = new Node(name, panel).Band(212, 30);
            Button first = Slab(left, leftWord, leftClick, -64), second = Slab(right, rightWord, rightClick, 64);
            FollowsWidth.Later(root, _ => SlabLayout.FitPair(first, second, PopupWidth.Inner(root.Parent)));
            return row;

            Button Slab(string button, string word, string click, float x)
            {
                var slab = SlabLayout.Create(row, button, word, SlabButton.Size.Regular, SlabLayout.Role.Go, null);
                slab.Node.Position = new(x, 0);
                slab.Click.Bind(popup, click);
                return slab;
            }
        }
    });

    public static CoinTossOverlay load(Action? batCallback, Action? bowlCallback, bool theyBowlFirst)
    {
        var popup = Prefabs.loadOverlay<CoinTossOverlay>(TEMPLATE);
        (popup.batCallback, popup.bowlCallback, popup.theyBowlFirst) = (batCallback, bowlCallback, theyBowlFirst);
        // The call row, the choice row and the outcome text share the band at 212, so no two may
        // show together. The popup opens with the call row, Call hides it, and Won or Lost turns
        // on one of the others.
        popup.chooseBatBowl.On = popup.otherTeamWinsTossText.Node.On = false;
        return popup;
    }

    /// <summary>
    /// No button stands in for the Android back key, as each way out of the toss has to settle who
    /// bats.
    /// </summary>
    public override Button? AndroidBackWayOut() => null;

    public void onClickHeads() => Call(heads: true);

    public void onClickTails() => Call(heads: false);

    public void onClickBat() => Choose(batCallback);

    public void onClickBowl() => Choose(bowlCallback);

    private void Call(bool heads)
    {
        // Hidden before the coin flies, so that a second tap can't start another toss.
        toFadeOnToss.On = false;
        // A player's first match begins with luck.
        bool result = GameManager.rirerIraz.totalMatchesPlayed == 0 ? heads : CoinFlip.flip();
        // CoinToss compares result and call itself and runs just one of the two callbacks, after
        // the coin's last movement.
        coinToss.toss(result, heads, () => Run(Won()), () => Run(Lost()), toFadeOnToss.Child(heads ? "heads_button" : "tails_button"));
    }

    private IEnumerator Won()
    {
        yield return Wait.Seconds(1);
        chooseBatBowl.On = true;
    }

    private IEnumerator Lost()
    {
        yield return Wait.Seconds(1);
        // True means that the user bats. With theyBowlFirst the flip isn't made at all; otherwise
        // it decides.
        bool bats = theyBowlFirst || CoinFlip.flip();
        otherTeamWinsTossText.Text = TossAtGround.YouAre(bats);
        otherTeamWinsTossText.Node.On = true;
        yield return Wait.Seconds(1.8);
        Choose(bats ? batCallback : bowlCallback);
    }

    private void Choose(Action? callback)
    {
        // The popup goes first, so whatever the callback opens doesn't meet it. The callback came
        // in as an argument and is run in the same step, with no wait between.
        Node.Destroy();
        callback?.Invoke();
    }
}
