using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>An amount of money: coloured by its sign, as a price against a balance, or plain. It can count up.</summary>
public sealed class MoneyTextPrefab : ProjectBaseBehavior
{
    private int _number;
    private string? shownWords;
    private int shownAmount;

    public TextGraphic? text;
    public bool isWhiteColor, isRedWhenZero, isPrice, isPlain;
    public long priceBalance;

    public int number { get => _number; set { _number = value; Refresh(); } }

    /// <summary>A balance beyond what a label counts in shows as the largest amount.</summary>
    public static int Clamped(long amount) => (int)Math.Clamp(amount, int.MinValue, int.MaxValue);

    public void ShowAsPrice(long balance) { priceBalance = balance; isPrice = true; Refresh(); }

    protected override void Started() => Refresh();

    // Owners set the flags after the number, and any time later.
    protected override void Step() => Refresh();

    private void Refresh()
    {
        text ??= Node?.Find<Label>(withOff: true) ?? Node?.Get<RichLabel>() as TextGraphic;
        if (text == null) return;
        text.Color = isPrice ? VornColor.PriceColour(Math.Abs((long)_number), priceBalance)
            : isPlain ? VornColor.MONEY_ZERO_TEXT
            : isWhiteColor ? VornColor.WHITE
            : _number != 0 ? VornColor.MoneyColour(_number)
            : isRedWhenZero ? VornColor.TEXT_BAD : VornColor.MONEY_ZERO_TEXT;
        int amount = isPrice && _number < 0 ? Clamped(-(long)_number) : _number;
        if (shownWords == null || shownAmount != amount) (shownAmount, shownWords) = (amount, utils.getMoneyForDisplay(amount));
        text.Text = shownWords;
    }
}

/// <summary>A whole number with its digits in groups, or words where no number applies. It can count up.</summary>
public sealed class FormattedIntTextPrefab : ProjectBaseBehavior
{
    private string? shownWords;
    private int shownNumber;

    public bool isNotApplicable, applyColors;
    public string notApplicableWords = "Doesn't bowl";
    public int number;
    public TextGraphic? text;

    /// <summary>Grouped as the player's country writes it.</summary>
    public static string Words(long number) => number.ToString("N0", CultureInfo.CurrentCulture);

    public Tween tween(int current, int target, float delay)
    {
        number = current;
        return Tween.Number(current, target, .7, to => number = to, delay).For(this).BoundTo(Node).OrAtOnce();
    }

    protected override void Started() => Refresh();

    protected override void LateStep() => Refresh();

    private void Refresh()
    {
        text ??= Node.Find<TextGraphic>(withOff: true);
        if (text == null) return;
        if (isNotApplicable) { text.Text = notApplicableWords; return; }
        if (shownWords == null || shownNumber != number) (shownNumber, shownWords) = (number, Words(number));
        text.Text = shownWords;
        if (applyColors) text.Color = number < 0 ? VornColor.TEXT_BAD : VornColor.TEXT_GOOD;
    }
}
