/*
 * Builds the page that asks whether to review the umpire's call, with the odds of each outcome.
 * Ask replaces the page through Turn and lays it out from the top with a running y, which at the
 * end gives the panel's height. It reads only what Show stored in the fields, so DrawAgain can
 * call it again for another width, with motion off so that the odds don't grow in twice. The two
 * buttons lead to handlers that accept one choice between them.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class PotentialDRSOverlay
{
    /// <summary>
    /// OddsTall is 10 + 6 + 12 + 1 + 18 = 47. Ask moves y by it, so it must agree with the offsets
    /// that Odds uses for its labels.
    /// </summary>
    private const float ButtonsGap = 6, OddsBar = 10, OddsPartGap = 2, OddsLegendGap = 6, OddsName = 12, OddsValue = 18, OddsTall = OddsBar + OddsLegendGap + OddsName + 1 + OddsValue,
        OddsFrom = .45f, OddsStep = .12f, OddsIn = .35f, LegendAt = .75f, LegendIn = .3f;

    private void Ask()
    {
        // Comes first because Turn creates the page on which Line and the rest draw.
        var page = Turn(fielding ? "Howzat?" : "LBW!", fielding ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD);
        float y = PadTop + TitleHeight + SubGap;
        Line("sub", $"{(fielding ? "Not out, says the umpire" : "Given out")} · {reviewsLeft} review{(reviewsLeft == 1 ? "" : "s")} left", y);
        y += LineHeight;
        if (speaker == null) y += Gap + SaysGap + 2;
        else
        {
            y += Gap + SaysGap;
            var look = AvatarLook.Of(!fielding && answer.word == DrsAnswer.Word.Agrees ? AvatarMood.Gutted : fielding && answer.word == DrsAnswer.Word.Sure ? AvatarMood.Happy : AvatarMood.Focused);
            y += SpeechRow.Draw(page, PadSide, y, inner, [answer.line], SpeechRow.Speaker.ForPlayer(speaker, look), said, out _) + Gap + SaysGap;
        }
        Odds(page, y);
        y += OddsTall + Gap + ButtonsGap;
        var skip = Slab("dont_review", "Don't review", SlabLayout.Role.Back, onClickSkipReview);
        var review = Slab("review", "Review", SlabLayout.Role.Go, onClickReviewDecision);
        Decides.Mark(skip);
        OnceChosen.Mark(review);
        // Slab centres both buttons at the same y, so they would overlap without this call.
        SlabLayout.FitPair(skip, review, inner);
        Heighten(y + SlabButton.Height(SlabButton.Size.Regular) + PadBottom);

        // Reads y when it is called, so the buttons must be made after y has moved past the odds.
        Button Slab(string name, string words, SlabLayout.Role role, Action click)
        {
            var slab = SlabLayout.Create(page, name, words, SlabButton.Size.Regular, role, click);
            slab.Node.Place((width - slab.Node.Width) / 2, y, slab.Node.Width, slab.Node.Height);
            return slab;
        }
    }

    /// <summary>What may come of a review: won, the umpire's call, lost.</summary>
    private void Odds(Node page, float y)
    {
        // The odds are ordered won, umpire's call, lost for the side that asks, so only the words
        // swap between fielding and batting; the colours stay.
        string[] names = fielding ? ["Out", "Umpire's call", "Not out"] : ["Not out", "Umpire's call", "Out"];
        Color[] bars = [VornColor.GREEN, VornColor.FLASH_GOLD, VornColor.BANNER_NEGATIVE], values = [VornColor.TEXT_GOOD, VornColor.GOLD, VornColor.TEXT_BAD];
        Align[] sides = [Align.MiddleLeft, Align.MiddleCentre, Align.MiddleRight];
        float x = PadSide, column = (inner - 8) / 3;
        for (int i = 0; i < 3; i++)
        {
            // The two gaps come off before the share is taken: with inner at 304, odds of 50 give
            // 300 * 50 / 100 = 150. An outcome of 0% still gets a sliver of 4.
            float wide = MathF.Max(4, (inner - 2 * OddsPartGap) * answer.odds[i] / 100);
            var bar = SuperOverDraw.Fill("odds_" + i, page, bars[i], x, y, wide, OddsBar).Node;
            x += wide + OddsPartGap;
            // The words stand in three equal columns, not under their bars, as a bar may be too
            // narrow for them.
            float left = PadSide + i * (column + 4);
            Legend("odds_name_" + i, names[i], 10, VornColor.TEXT_MUTED, y + OddsBar + OddsLegendGap, OddsName);
            Legend("odds_value_" + i, answer.odds[i] + "%", 14, values[i], y + OddsBar + OddsLegendGap + OddsName + 1, OddsValue);
            if (!motion) continue;
            // With the pivot on the left edge the bar grows rightwards from nothing. The starts
            // are staggered: .45, .57 and .69 seconds.
            bar.MovePivot(new(0, .5f));
            bar.Scale = new(0, 1);
            Tween.Scale(bar, 1, OddsIn, OddsFrom + OddsStep * i).RealTime();

            void Legend(string name, string words, int size, Color colour, float top, float tall)
            {
                var label = SuperOverDraw.Label(name, page, words, size, colour, sides[i]);
                label.Wrap = false;
                label.Node.Place(left, top, column, tall);
                if (!motion) return;
                label.Color = colour.WithAlpha(0);
                Tween.Fade(label, 1, LegendIn, LegendAt).RealTime();
            }
        }
    }
}
