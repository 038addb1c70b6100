/*
 * Draws the pink day parts of the sponsor page, for a deal whose bonus is a PinkDayBonus.
 * PinkMatch looks the fixture up again on each call and may find none; the money, the wording, the
 * chip and the popup all start from it. Art asks PinkDressed before it draws the chip, and Signed
 * opens the popup once such a deal is signed.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SponsorShowcase
{
    private MatchDayCalendarItem? PinkMatch(PinkDayBonus pink) => ThemedDay.PinkMatch(game, pink);

    private int PinkAbout(PinkDayBonus pink) => ThemedDay.PinkMoneyOf(game, PinkMatch(pink)).total;

    /// <summary>The ground is pink until the day has been played.</summary>
    private bool PinkDressed(Sponsor? shown) =>
        (SponsorSlotEnum)chosen.slot == SponsorSlotEnum.SLOT_3 && shown?.sponsorBonus is PinkDayBonus { isBonusAchieved: false } pink && PinkMatch(pink) != null;

    private string? MatchName(MatchDayCalendarItem? fixture) => fixture == null ? null : CalendarWords.DatedMatch(fixture.dateTime, fixture.opponentOf(game.playerTeam));

    /// <summary>
    /// A fixture that is found wins over the achieved flag; the flag only picks between the two
    /// texts when there is none.
    /// </summary>
    private string PinkDayWords(PinkDayBonus pink) =>
        MatchName(PinkMatch(pink)) ?? (pink.isBonusAchieved ? "In the league season" : "No home match left this season");

    private void PinkChip(Node panel, PinkDayBonus pink)
    {
        string words = ThemedDay.Tag(ThemedDay.Day.Pink)!;
        if (PinkMatch(pink) is { } match) words += " · " + CalendarWords.LongDate(match.dateTime).ToUpperInvariant();
        // The words get 7 on either side: the label starts at 7, and the chip is 14 wider than the
        // text.
        float wide = Typesetter.Width(words, 10) + 14;
        var chip = new Node("Pink day chip", panel).Place(10, 10, wide, 20);
        chip.Add(new RoundedBox { Radius = 4, Color = ThemedDay.PINK });
        Words(chip, words, 7, 0, wide - 7, 20, 10, Color.White);
    }

    private void PinkReward(Node block, PinkDayBonus pink, float extra, float w)
    {
        bool done = pink.isBonusAchieved;
        // The left column ends RewardGap short of the reward, so a long match name can't run under
        // the amount.
        float wide = RewardWide(pink), room = w - wide - RewardGap;
        var (amount, note) = RewardWords(pink);
        string deal = done ? "Pink day played" : ThemedDay.DEAL_LINE;
        SuperOverDraw.Name(deal, block, deal, 10, done ? Green : Muted, Align.LowerLeft).Node.Place(0, -1, room, 24);
        SuperOverDraw.Name("pink match", block, PinkDayWords(pink), 14, ThemedDay.PINK_WORDS, Align.UpperLeft)
            .Node.Place(0, 25, room, extra + 18);
        // A played day shows no amount. Its note gets the whole height from 8 to 45, which the
        // amount (8 to 30) and the note (31 to 45) otherwise share.
        if (done) { Words(block, note, w - wide, 8, wide, 37, 10, Green, Align.MiddleRight); return; }
        Words(block, amount, w - wide, 8, wide, 22, 18, Green, Align.MiddleRight);
        Words(block, note, w - wide, 31, wide, 14, 10, Muted, Align.MiddleRight);
    }

    private void ShowPinkDay(Sponsor deal, PinkDayBonus pink) => PinkDayPopup.Show(MatchName(PinkMatch(pink)), (ground, w, h) =>
    {
        if (SponsorCartoon.CartoonReady()) SponsorCartoon.CartoonScene(ground, w, h, (int)SponsorSlotEnum.SLOT_3, deal.info, game.playerTeam, pink: true);
    });
}
