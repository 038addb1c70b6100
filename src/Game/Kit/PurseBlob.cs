/*
 * Draws a pill with an icon and a sum and keeps the sum current by polling: each Step asks the
 * amount delegate and rewrites the label only when the value differs from the one last shown. A
 * Kind bundles a currency's source, icon and wording, and its Name doubles as the node name by
 * which OnPage finds the pill. Receipt puts a short-lived change beside the sum and colours the
 * sum, until its timer calls Show to restore both.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>An amount of the purse on a pill. It follows whatever changes it, on the page or in a popup over it.</summary>
public sealed class PurseBlob : ProjectBaseBehavior
{
    public const float Height = 28;

    public Label label = null!;
    public Func<long> amount = null!;
    private Kind kind = null!;
    /// <summary>
    /// Null until the first Show, so the first Step writes the label even when the amount is 0.
    /// </summary>
    private long? shown;

    /// <summary>What a purse holds.</summary>
    public sealed record Kind(string Name, string Title, string Icon, Func<long> Amount, Func<long, string> Words)
    {
        /// <summary>
        /// The sign is set by hand and Words gets the magnitude: −1500 coins give "−1,500", and 0
        /// gives "+0".
        /// </summary>
        public string Change(long change) => (change < 0 ? "−" : "+") + Words(Math.Abs(change));
    }

    /// <summary>
    /// The lambdas read GameManager.career at each call, so these static kinds follow whichever
    /// career is current.
    /// </summary>
    public static readonly Kind OfCash = new("cash", "Club cash", "icons/coins/cash_2", () => GameManager.career.bankBalance, ClubCashWallet.Words),
        OfCoins = new("coins", "Coins", "icons/coins/coin", () => GameManager.career.coinManager.coins, coins => coins.ToString("N0", CultureInfo.InvariantCulture));

    public static Color ChangeColour(long change) => change < 0 ? VornColor.TEXT_BAD : VornColor.TEXT_GOOD;

    public static PurseBlob? OnPage(Kind kind) => GameManager.canvas.FindAll<PurseBlob>().Find(pill => pill.Node.name == kind.Name);

    public static PurseBlob Cash(Node parent, Action? onTap) => Create(parent, OfCash, onTap);

    public static PurseBlob Coins(Node parent, Action? onTap) => Create(parent, OfCoins, onTap);

    /// <summary>The caller places it, as high as <see cref="Height"/>.</summary>
    public static PurseBlob Create(Node parent, Kind kind, Action? onTap)
    {
        var pill = new Node(kind.Name, parent);
        pill.Add(new RoundedBox { Radius = Height / 2, Color = Palette.Card, TakesTaps = onTap != null });
        SuperOverDraw.Place(new("icon", pill), 8, 5, 20, 18).Add(new Image
        {
            Sprite = Prefabs.loadSprite(kind.Icon), KeepAspect = true, Color = kind.Icon == "sprites/star" ? VornColor.GOLD.color : Color.White, TakesTaps = false,
        });
        var label = SuperOverDraw.Name("value", pill, "", 14, Color.White, Align.MiddleLeft);
        label.Bold = true;
        label.SmallestSize = TextSize.Label;
        // The 33 must match left in Receipt, which reckons the end of the sum from it.
        label.Node.Fill(33, 3, 6, 3);
        if (onTap != null) pill.Add<SButton>().OnClick(onTap);
        return pill.Add(new PurseBlob { label = label, kind = kind, amount = kind.Amount });
    }

    protected override void Created() => Step();

    protected override void Step() { if (amount() is var now && now != shown) Show(now); }

    /// <summary>The change stands beside the sum for a moment. Where the pill has no room for it, the sum's colour has to do.</summary>
    public void Receipt(long change)
    {
        const float left = 33, gap = 4;
        Node.Child("receipt")?.Destroy();
        // Must come before the measuring and colouring: a new sum changes TextWidth, and Show
        // would reset the colour set below.
        Step();
        var colour = ChangeColour(change);
        // On a pill 120 wide with a sum 50 wide, x is 87 and room is 29.
        float x = left + label.TextWidth + gap, room = Node.Width - x - gap;
        var line = SuperOverDraw.WordsFromLeft("receipt", Node, kind.Change(change), 12, colour, Align.MiddleLeft, x, 3, room, Height - 6);
        if (line.TextWidth > room) line.Size = TextSize.Label;
        // Only the text is emptied; the node stays, because the timer below hangs on it.
        if (line.TextWidth > room) line.Text = "";
        label.Color = colour;
        if (!ReducedMotion.Enabled)
        {
            // The resting X is read as the target before the node is shifted 4 aside, so the line
            // slides back into place.
            Tween.MoveX(line.Node, line.Node.X, .45).RealTime();
            line.Node.X -= 4;
            Tween.Fade(line.Node.Add(new FadeGroup { Opacity = 0 }), 1, .45).RealTime();
        }
        // Calls Show, not Step, because Step does nothing for an unchanged amount and would leave
        // the receipt's colour on the sum.
        Tween.After(2.2, () => { line.Node.Destroy(); Show(amount()); }).BoundTo(line.Node);
    }

    public void Show(long now) => (shown, label.Text, label.Color) = (now, kind.Words(now), now < 0 ? VornColor.TEXT_BAD : Color.White);
}
