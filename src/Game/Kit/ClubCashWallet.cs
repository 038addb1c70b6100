/*
 * Draws a small cash display and animates its amount. Stacked builds the nodes and returns the
 * amount's label; the caller hands that label to CountDown and runs it as a coroutine when the
 * cash changes. Both write through Words and MoneyColour, so the text and its colour stay in step.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A small chip with the club's cash; a plus says that there is a way to more.</summary>
public static class ClubCashWallet
{
    private const float Stack = 44, Icon = 26, Plus = 14, PlusIn = 3, Cross = 6, BoxTop = 27, BoxTall = 16, Pad = 3, CountTime = .6f;
    private const int CountStep = 1000;

    /// <summary>
    /// The formatter takes an int, so larger sums are held at its limits: 3,000,000,000 is shown as
    /// 2,147,483,647 and doesn't wrap to a negative.
    /// </summary>
    public static string Words(long cash) => utils.getMoneyForDisplay((int)Math.Clamp(cash, int.MinValue, int.MaxValue));

    /// <summary>Returns the label with the amount.</summary>
    public static Label Stacked(Node parent, float x, float y, long cash, Action? onTap)
    {
        var wallet = new Node("wallet", parent).Place(x, y, Stack, Stack);
        if (onTap != null)
        {
            var area = wallet.Add(new Image { Color = Color.Clear });
            wallet.Add(new SButton { Target = area, ShowsStates = false }).OnClick(onTap);
        }
        SuperOverDraw.Picture("icon", wallet, Prefabs.loadSprite("icons/coins/cash"), (Stack - Icon) / 2, 0, Icon);
        var ground = SuperOverDraw.Fill("box", wallet, Palette.Vacant, 0, BoxTop, Stack, BoxTall);
        var words = SuperOverDraw.Words("cash", wallet, Words(cash), 12, VornColor.MoneyColour(cash), Align.MiddleCentre);
        // A long amount widens the box evenly on both sides: words 50 wide give a box of 56 that
        // starts at -6.
        float wide = MathF.Max(Stack, MathF.Ceiling(words.TextWidth) + 2 * Pad);
        foreach (var node in new[] { ground.Node, words.Node }) node.Place((Stack - wide) / 2, BoxTop, wide, BoxTall);
        var more = SuperOverDraw.Fill("plus", wallet, Palette.Action, Stack - PlusIn - Plus, 0, Plus, Plus).Node;
        // An eighth of a turn makes the diagonal cross a plus.
        SuperOverDraw.Picture("cross", more, Prefabs.loadSprite("icons/Cancel Bold"), (Plus - Cross) / 2, (Plus - Cross) / 2, Cross).Node.Turn = 45;
        return words;
    }

    /// <summary>Counts the amount up or down in whole thousands.</summary>
    public static IEnumerator CountDown(Label words, long from, long to)
    {
        for (double start = MotionClock.Now; words.Exists;)
        {
            double t = ReducedMotion.Enabled ? 1 : Math.Clamp((MotionClock.Now - start) / CountTime, 0, 1);
            // Fast at first, then slowing: from 0 to 10,000, half the time gives 8,750, shown as
            // 9,000. The last pass writes the exact target, unrounded.
            long amount = t >= 1 ? to : (long)Math.Round((from + (to - from) * (1 - Math.Pow(1 - t, 3))) / CountStep) * CountStep;
            (words.Text, words.Color) = (Words(amount), VornColor.MoneyColour(amount));
            if (t >= 1) yield break;
            yield return null;
        }
    }
}
