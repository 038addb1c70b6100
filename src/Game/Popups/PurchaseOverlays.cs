/*
 * Holds the questions asked before coins or the club's cash are spent, and the popups that tell
 * the player he has too little of either. The coins popup passes a yes on to the career's coin
 * manager; the cash popup asks for a save and leaves the payment to its caller's callback. Both
 * reuse the yes/no tree from PopupTemplates under template names of their own, so Register has to
 * run before load. The shortage popups are static methods on YesNoOverlay and lead to the place
 * where more can be had.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks before coins are spent, and spends them.</summary>
public sealed class PurchaseWithCoinsOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/purchase_with_coins_overlay";

    /// <summary>Carries the price.</summary>
    public FormattedIntTextPrefab coins = null!;

    public string logKey = "";
    public Action? onSuccessCallback;
    public CoinsWant? want;

    /// <summary>Asked just before spending; no cancels without a word.</summary>
    public Func<bool>? stillWanted;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = PopupTemplates.YesNo<PurchaseWithCoinsOverlay>();
        var popup = root.Get<PurchaseWithCoinsOverlay>()!;
        // Switched off, because the visible price is written on the yes button by
        // SlabLayout.WithCoins in load. The node carries the number for the coins field.
        var price = new Node("price", root) { On = false };
        price.Add(new Label { TakesTaps = false });
        popup.coins = price.Add<FormattedIntTextPrefab>();
        return root;
    });

    /// <param name="verb">Stands before the price on the button.</param>
    public static PurchaseWithCoinsOverlay load(string title, string description, string verb, int coins, string logKey, Action onSuccessCallback,
        CoinsWant? want = null, Func<bool>? stillWanted = null)
    {
        var popup = Prefabs.loadOverlay<PurchaseWithCoinsOverlay>(TEMPLATE);
        // The callback captures the arguments of this call, so a later change to the popup's
        // fields doesn't alter what is paid.
        popup.Initialize(title, description, () => instantPurchaseBypassOverlay(coins, logKey, onSuccessCallback, want, stillWanted), null);
        popup.coins.number = coins;
        // The width that the yes button needs with its verb and price. It is kept for the fitting
        // below, where FitPair takes it into account.
        float needs = SlabLayout.WithCoins(popup.yesButton!, verb, coins, SlabButton.Size.Regular);
        (popup.logKey, popup.onSuccessCallback, popup.want, popup.stillWanted) = (logKey, onSuccessCallback, want, stillWanted);
        popup.Fit(() =>
        {
            SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent), needs);
            popup.fitBoxToMessage(popup.yesButton);
        });
        return popup;
    }

    /// <summary>For callers that have asked already, or ask nothing. A double click pays once.</summary>
    public static void instantPurchaseBypassOverlay(int coins, string logKey, Action onSuccessCallback, CoinsWant? want = null, Func<bool>? stillWanted = null)
    {
        // Needs a running career, as the coin manager is taken from currentGame. The success
        // callback is passed on to purchase and not called here.
        Pointer.EndDoubleClick();
        GameManager.currentGame.coinManager.purchase(coins, logKey, onSuccessCallback, want, stillWanted);
    }
}

/// <summary>Asks before the club's money is spent; the caller takes it.</summary>
public sealed class PurchaseWithCashOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/purchase_with_cash_overlay";

    public MoneyTextPrefab cost = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = PopupTemplates.YesNo<PurchaseWithCashOverlay>();
        var popup = root.Get<PurchaseWithCashOverlay>()!;
        var panel = root.Child(PopupEntrance.PanelName)!;
        // Above the buttons, whose distance from the message grows by its height.
        var price = new Node("cost", panel).FootBand(54, 22, 16, 16);
        price.Write("", 18, Color.White, Align.MiddleCentre, bold: true);
        popup.cost = price.Add<MoneyTextPrefab>();
        return root;
    });

    public static PurchaseWithCashOverlay load(string title, string description, int cost, Action? yesCallback, Action? noCallback)
    {
        var popup = Prefabs.loadOverlay<PurchaseWithCashOverlay>(TEMPLATE);
        // The save is requested before the caller's callback runs, and also when there is no
        // callback.
        popup.Initialize(title, description, () => { SaveGameCheckpoint.yesPleaseSave = true; yesCallback?.Invoke(); }, noCallback);
        // YesNoOverlay.Answer looks for this mark. Without it, RefuseToSell would throw if the
        // callback reached it while paying.
        ByHandOnly.Mark(popup.yesButton!);
        popup.cost.number = cost;
        popup.cost.ShowAsPrice(GameManager.currentGame.bankBalance);
        popup.Fit(() =>
        {
            SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent));
            popup.fitBoxToMessage(popup.yesButton);
            // Comes after fitBoxToMessage, so that the room for the price line, its height plus 8,
            // is added on top of the fitted height.
            popup.Node.Child(PopupEntrance.PanelName)!.Height += popup.cost.Node.Height + 8;
        });
        return popup;
    }
}

public partial class YesNoOverlay
{
    public static void loadNotEnoughCoinsForPurchaseOverlay(long coins, CoinsWant? want, Action? retry)
    {
        // With a known price and a running career the player gets the detailed popup; otherwise
        // the plain question is shown with a need of 0, and want and retry aren't used.
        if (coins > 0 && GameManager.currentGame is { } career)
        {
            // The popup takes an int, so a larger price is capped: 3,000,000,000 becomes
            // 2,147,483,647 instead of wrapping to a negative number.
            NotEnoughCoinsOverlay.load((int)Math.Min(coins, int.MaxValue), career.coinManager.coins, want, retry);
            return;
        }
        Shortage(OverlayStrings.NOT_ENOUGH_COINS_TITLE, OverlayStrings.NeedMoreCoins(0), OverlayStrings.NOT_ENOUGH_COINS_BUTTON_YES, OverlayStrings.NOT_ENOUGH_COINS_BUTTON_NO);
    }

    /// <param name="behaviour">Kept for callers of one page; any page leads to the shop.</param>
    public static void loadNotEnoughMoneyForPurchaseOverlay(ProjectBaseBehavior? behaviour, long cost)
    {
        // A cost of 500 with 120 in the bank gives 380. Without a positive cost or a bank the
        // amount is 0.
        long shortBy = cost > 0 && GameManager.currentGame?.bank is { } bank ? cost - bank.balance : 0;
        Shortage(OverlayStrings.NOT_ENOUGH_MONEY_TITLE, PageWithoutPlus(OverlayStrings.NeedMoreCash(shortBy)), OverlayStrings.NOT_ENOUGH_MONEY_BUTTON_YES, OverlayStrings.NOT_ENOUGH_MONEY_BUTTON_NO);
    }

    /// <summary>Where no plus stands by the cash, nobody is sent to look for one.</summary>
    private static string PageWithoutPlus(string text) =>
        GameManager.canvas.Named("plus") != null ? text : text.Replace(", or any time with the + by your cash", "");

    private static void Shortage(string title, string text, string get, string cancel)
    {
        // Yes opens the way to more coins or money; no just closes the popup, as its callback is
        // null.
        var popup = load(title, text, InvestmentsScene.GetMore, null, get, cancel);
        popup.title!.Color = VornColor.TEXT_BAD;
    }
}
