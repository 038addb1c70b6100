/*
 * Builds two popups, one to confirm a loan and one to mark its repayment. Borrow and PaidOff each
 * open an empty panel and pass Fill a list of parts to draw. The parts share a cursor, y: each
 * draws itself there and moves it down, so the order of the calls is the order on screen, and
 * where y ends becomes the panel's height. The buttons come last and also set wayOut, the button
 * that stands for Android's back.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks before the club borrows, and celebrates a loan that is paid off.</summary>
public sealed class LoansPopup : Overlay
{
    private const float Pad = 14, PadTop = 18, Gap = 12, Art = 56, Star = 24, StarGap = 4, LineWidth = 250;
    private const float LandAfter = .35f, LandTime = .45f, LandGrows = .7f, LandOver = 1.3f;

    private Node panel = null!;
    private Button wayOut = null!;
    private float width, inner, y;

    public static LoansPopup Borrow(LoanManager.Step step, Action onBorrow)
    {
        var popup = Open("loan_borrow");
        int perMatch = step.RepaymentPerMatch;
        return popup.Fill(() =>
        {
            popup.Picture(step.art);
            popup.Heading($"Borrow {LoansView.money(step.amount)}?");
            // The cast comes before the product, which could outgrow an int: 50,000,000 over 50
            // matches is 2,500,000,000.
            popup.Line($"{LoansView.money(perMatch)} comes out after each of the next {NumberWords.Count(step.matches, "match", "matches")}. You pay back {LoansView.money((long)perMatch * step.matches)} in all.");
            popup.Pair("Cancel", "Borrow", onBorrow);
        });
    }

    /// <param name="stars">The bank's rating now.</param>
    /// <param name="fresh">The star that was just earned, which lands; 0 when there is none.</param>
    public static LoansPopup PaidOff(int stars, int fresh, Action? onDone)
    {
        var popup = Open("loan_paid_off");
        // The text depends on whether the club can borrow. If not, there is a line only for a
        // fresh star. If so, the rating picks the ladder's step, counted from 1: 3 stars read
        // entry 2, and 0 stars are raised to 1 and read entry 0. A full rating that is not fresh
        // gets the line without a sum.
        return popup.Fill(() =>
        {
            popup.Picture(LoansView.BankSprite);
            popup.Heading("Loan paid off!");
            popup.Stars(stars, fresh);
            // Who has borrowed again meanwhile gets no other loan now.
            if (!GameManager.career.loanManager.CanBorrow)
            {
                if (fresh != 0) popup.Line("It earned us the next star.");
            }
            else popup.Line(stars < LoanManager.MAX_STARS || fresh != 0
                ? $"The bank will now lend you up to {LoansView.money(LoanManager.LADDER[Math.Clamp(stars, 1, LoanManager.MAX_STARS) - 1].amount)}."
                : "The bank will lend you anything on its books.");
            popup.Single("OK", onDone);
        });
    }

    public override Button AndroidBackWayOut() => wayOut;

    private static LoansPopup Open(string name)
    {
        var (root, panel) = PopupTemplates.Veiled(name, 0);
        root.SetParent(GameManager.canvas, keepPlace: false);
        return root.Add(new LoansPopup { panel = panel });
    }

    private LoansPopup Fill(Action parts)
    {
        // The sizes are read and the cursor set back inside the callback, so each run of it starts
        // from the top with the panel's width at that time.
        FillPanel(() =>
        {
            (width, inner, y) = (panel.Width, panel.Width - 2 * Pad, PadTop);
            parts();
            panel.Height = y;
        });
        PopupEntrance.Attach(Node);
        return this;
    }

    private void Picture(string sprite)
    {
        SuperOverDraw.Picture("art", panel, Prefabs.loadSprite(sprite), (width - Art) / 2, y, Art);
        y += Art + Gap;
    }

    private void Heading(string text)
    {
        title = SuperOverDraw.Words("title", panel, text, 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        title.Node.Place(Pad, y, inner, 26);
        y += 26 + Gap;
    }

    private void Line(string text)
    {
        var line = SuperOverDraw.Label("line", panel, text, 12, VornColor.TEXT_MUTED, Align.UpperCentre);
        float wide = MathF.Min(inner, LineWidth), high = SuperOverDraw.Height(line, wide);
        line.Node.Place((width - wide) / 2, y, wide, high);
        y += high + 14;
    }

    private void Stars(int have, int fresh)
    {
        const float wide = LoanManager.MAX_STARS * (Star + StarGap) - StarGap;
        var row = new Node("stars", panel).Place((width - wide) / 2, y, wide, Star);
        LoansView.StarRow(row, 0, 0, Star, StarGap, have, LoanManager.MAX_STARS);
        // Finds the star by its node name, so this must match the names StarRow gives. Without
        // such a child, or with reduced motion, the row simply stays as drawn.
        if (row.Child("Star " + fresh) is { } landing && !ReducedMotion.Enabled) Run(Land(landing));
        y += Star + Gap;
    }

    private static IEnumerator Land(Node star)
    {
        // This method has no yield, so the star shrinks to nothing at the call itself and not
        // after the wait. It then grows to 1.3 at 70 percent of the time and settles to 1 at the
        // end: .65 at u = .35, 1.15 at u = .85.
        star.Scale = default;
        return MotionClock.Over(LandTime, u => star.Scale = new(u < LandGrows ? LandOver * u / LandGrows : LandOver - (LandOver - 1) * (u - LandGrows) / (1 - LandGrows)), LandAfter);
    }

    private void Pair(string back, string go, Action onGo)
    {
        var no = SlabLayout.Create(panel, "no_button", back, SlabButton.Size.Regular, SlabLayout.Role.Back, () => Leave());
        var yes = SlabLayout.Create(panel, "yes_button", go, SlabButton.Size.Regular, SlabLayout.Role.Go, () => Leave(onGo));
        ByHandOnly.Mark(yes);
        // Both buttons take the wider one's width, but no more than half of what the gap leaves,
        // so the pair fits the panel and stays centred.
        float wide = MathF.Min(MathF.Max(no.Node.Width, yes.Node.Width), (inner - SlabLayout.PairGap) / 2), high = no.Node.Height;
        float x = (width - 2 * wide - SlabLayout.PairGap) / 2;
        no.Node.Place(x, y, wide, high);
        yes.Node.Place(x + wide + SlabLayout.PairGap, y, wide, high);
        // Going back counts as the refusal, which leaves without calling onGo.
        wayOut = no;
        y += high + 16;
    }

    private void Single(string text, Action? action)
    {
        // The only button is also the way out, so going back through it runs the action too.
        wayOut = SlabLayout.Create(panel, "ok_button", text, SlabButton.Size.Large, SlabLayout.Role.Go, () => Leave(action));
        float wide = MathF.Min(inner, wayOut.Node.Width), high = wayOut.Node.Height;
        wayOut.Node.Place((width - wide) / 2, y, wide, high);
        y += high + 16;
    }
}
