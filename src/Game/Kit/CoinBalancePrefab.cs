/*
 * Shows the career's coins and counts to each new amount. Step polls the balance: its first pass
 * with a career starts from what ShownBalance last recorded, and later passes start from
 * currentCoins. A purchase arrives separately through the callback that Register installs, and
 * Step turns it into a receipt once the balance has dropped by that price.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The balance last shown for a career, so that the next page counts on from it. It doesn't keep the career alive.</summary>
public sealed class ShownBalance
{
    public static readonly ShownBalance Cash = new(), Coins = new();

    private readonly WeakReference<Game?> career = new(null);
    private int amount;

    /// <summary>The amount to count from.</summary>
    public int Arrive(Game career, int now)
    {
        // Another career, or none yet, gives the present amount, so nothing counts. If 500 was
        // last shown for this career and it now has 450, the result is 500 and 450 is stored for
        // the next page.
        int from = this.career.TryGetTarget(out var known) && known == career ? amount : now;
        Show(career, now);
        return from;
    }

    public void Show(Game career, int now) { this.career.SetTarget(career); amount = now; }
}

/// <summary>The coins in a page's header. They count to a new number, and a purchase on the page leaves a receipt.</summary>
public sealed class CoinBalancePrefab : ProjectBaseBehavior
{
    public const float ReceiptGap = 6, ReceiptSlide = 4;

    /// <summary>A price that was just paid on the page.</summary>
    public static int spentHere;

    public FormattedIntTextPrefab coins = null!;
    public int currentCoins;
    /// <summary>
    /// False until Step has read a balance since the component was switched on; currentCoins means
    /// nothing before that.
    /// </summary>
    private bool primed;

    public static void Register() => ClubScreens.CoinsSpentHere = price => spentHere = price;

    /// <summary>A coin and the number beside it, on a dark pill.</summary>
    public static CoinBalancePrefab Create(Node parent)
    {
        var root = new Node("coin_balance", parent) { Growth = new(74, 26) };
        var box = new Node("money", root).Fill();
        box.Add(new RoundedBox { Radius = 99, Color = Color.Grey(30, 200) });
        new Node("coin", box) { Anchor = new(0, .5f), Growth = new(18), Position = new(14, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite("icons/coins/coin"), KeepAspect = true, TakesTaps = false });
        var number = new Node("number", box).Fill(26, 0, 8, 0);
        number.Write("", 14, Color.White);
        return root.Add(new CoinBalancePrefab { coins = number.Add<FormattedIntTextPrefab>() });
    }

    /// <summary>
    /// The balance may have changed while this was off, so the next Step starts again from the
    /// shared record.
    /// </summary>
    protected override void SwitchedOn() => primed = false;

    protected override void Step()
    {
        // Without a career, primed stays false and the first reading waits.
        if (GameManager.currentGame is not { } career) return;
        int now = career.coinManager.coins;
        if (!primed)
        {
            primed = true;
            currentCoins = now;
            int from = ShownBalance.Coins.Arrive(career, now);
            coins.number = from;
            if (from != now) coins.tween(from, now, 0);
            return;
        }
        if (now == currentCoins) return;
        coins.tween(currentCoins, now, 0);
        // Only a drop of exactly the price counts as the purchase: with a price of 50, 300 to 250
        // leaves a receipt of −50, while 300 to 270 leaves none.
        if (spentHere > 0 && currentCoins - now == spentHere)
        {
            spentHere = 0;
            Receipt(Node.Named("money"), now - currentCoins);
        }
        currentCoins = now;
        ShownBalance.Coins.Show(career, now);
    }

    public static void Receipt(Node? box, int gained)
    {
        if (gained == 0 || box == null) return;
        // A second purchase soon after replaces the first receipt, so that two don't overlap.
        box.Child("receipt")?.Destroy();
        // Widened to long before Abs, which would throw for the lowest int.
        var label = SuperOverDraw.Label("receipt", box, (gained > 0 ? "+" : "−") + FormattedIntTextPrefab.Words(Math.Abs((long)gained)), 12,
            gained > 0 ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD, Align.MiddleLeft);
        label.Wrap = false;
        var node = label.Node;
        node.Anchor = new(1, .5f);
        node.Pivot = new(0, .5f);
        node.Size = new(60, 18);
        node.Position = new(ReceiptGap, 0);
        var group = node.Add<FadeGroup>();
        // With reduced motion the receipt stands at its final place from the start and is still
        // removed after 2.2 seconds.
        if (!ReducedMotion.Enabled)
        {
            node.X = ReceiptGap - ReceiptSlide;
            group.Opacity = 0;
            Tween.Fade(group, 1, .45).RealTime();
            Tween.MoveX(node, ReceiptGap, .45).RealTime();
        }
        Tween.After(2.2, node.Destroy).BoundTo(node);
    }
}
