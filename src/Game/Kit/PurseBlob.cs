using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>An amount of the purse on a pill. It follows whatever changes it, on the page or in a popup over it.</summary>
public sealed class PurseBlob : ProjectBaseBehavior
{
    public const float Height = 28;
    public const string CashName = "cash", CoinsName = "coins";

    public Label label = null!;
    public Func<long> amount = null!;
    public Func<long, string> words = null!;
    private long? shown;

    public static void Register() => ClubScreens.CoinsSpentHere = price => OnPage(CoinsName)?.Receipt(price);

    public static PurseBlob? OnPage(string name) => GameManager.canvas.FindAll<PurseBlob>().Find(pill => pill.Node.name == name);

    public static PurseBlob Cash(Node parent, Action? onTap) =>
        Create(parent, CashName, "icons/coins/cash_2", () => GameManager.career.bankBalance, ClubCashWallet.Words, onTap);

    public static PurseBlob Coins(Node parent, Action? onTap) =>
        Create(parent, CoinsName, "icons/coins/coin", () => GameManager.career.coinManager.coins, coins => coins.ToString("N0", CultureInfo.InvariantCulture), onTap);

    /// <summary>The caller places it, as high as <see cref="Height"/>.</summary>
    public static PurseBlob Create(Node parent, string name, string icon, Func<long> amount, Func<long, string> words, Action? onTap)
    {
        var pill = new Node(name, parent);
        pill.Add(new RoundedBox { Radius = Height / 2, Color = Palette.Card, TakesTaps = onTap != null });
        SuperOverDraw.Place(new("icon", pill), 8, 5, 20, 18).Add(new Image
        {
            Sprite = Prefabs.loadSprite(icon), KeepAspect = true, Color = icon == "sprites/star" ? VornColor.GOLD.color : Color.White, TakesTaps = false,
        });
        var label = SuperOverDraw.Name("value", pill, "", 14, Color.White, Align.MiddleLeft);
        label.Bold = true;
        label.SmallestSize = TextSize.Label;
        label.Node.Fill(33, 3, 6, 3);
        if (onTap != null) pill.Add<SButton>().OnClick(onTap);
        return pill.Add(new PurseBlob { label = label, amount = amount, words = words });
    }

    protected override void Created() => Step();

    protected override void Step() { if (amount() is var now && now != shown) Show(now); }

    /// <summary>A price that was just paid here stands beside what is left, for a moment.</summary>
    private void Receipt(int price)
    {
        Node.Child("receipt")?.Destroy();
        Step();
        var line = SuperOverDraw.WordsFromLeft("receipt", Node, "−" + words(price), 12, VornColor.TEXT_BAD, Align.MiddleLeft, 33 + label.TextWidth + 4, 3, 40, Height - 6).Node;
        if (!ReducedMotion.Enabled)
        {
            Tween.MoveX(line, line.X, .45).RealTime();
            line.X -= 4;
            Tween.Fade(line.Add(new FadeGroup { Opacity = 0 }), 1, .45).RealTime();
        }
        Tween.After(2.2, line.Destroy).BoundTo(line);
    }

    public void Show(long now) => (shown, label.Text, label.Color) = (now, words(now), now < 0 ? VornColor.TEXT_BAD : Color.White);
}
