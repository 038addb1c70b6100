/*
 * Builds the lower half of the page: the win predictor with its optional bonus and coach rows, and
 * under it the pitch report. Body stacks the two cards from the height methods in the main part of
 * the class, and each card then places its rows with the same constants and margins. Both sums
 * must stay equal, or rows run out of their card. Each card is filled first and only then sent
 * through Rise, so its contents travel with it.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class MatchPreviewView
{
    private const string PredictorTitle = "WIN PREDICTOR";

    /// <summary>The part of a pitch's picture that shows the pitch.</summary>
    private static readonly Rect PitchInside = new(27 / 197f, 11 / 192f, 143 / 197f, 170 / 192f);

    private void Body(float top, float pad)
    {
        // The tab's height is left free above each card, here and again before Report, just as
        // Cards counts it twice.
        float y = top + Now(BodyTop) + TabHeight;
        Tug(y, pad);
        Report(y + TugHeight(pad) + CardGap + TabHeight, pad);
    }

    // ---- the win predictor ------------------------------------------------------------------------------------------------

    private void Tug(float y, float pad)
    {
        // The track gets what the two ends leave: at a width of 360, wide is 336 and long_ is 336
        // - 2 * (12 + 62 + 8) = 172.
        float wide = width - 2 * Side, row = Now(TugPad) + pad, long_ = wide - 2 * (CardPadX + TugEnd + TugGap);
        var card = SuperOverDraw.Fill("Win predictor", Node, Palette.Card, Side, y, wide, TugHeight(pad)).Node;
        PitchStrip.TitleTab(card, 0, 0, Palette.Card, PredictorTitle);
        // Both ends come back with empty labels; Say writes the numbers, so it can't run before
        // these two calls.
        var home = TugEndOf(card, model!.Home, CardPadX, row, home: true);
        var away = TugEndOf(card, model.Away, wide - CardPadX - TugEnd, row, home: false);

        var track = SuperOverDraw.Fill("Track", card, Track, CardPadX + TugEnd + TugGap, row + (TugRow - TugTrack) / 2, long_, TugTrack).Node;
        Node ours = SuperOverDraw.Fill("Home share", track, model.Home.Colour, 0, 0, 0, TugTrack).Node, theirs = SuperOverDraw.Fill("Away share", track, model.Away.Colour, 0, 0, 0, TugTrack).Node,
            ring = SuperOverDraw.Fill("Knot ring", track, Palette.Card, 0, 0, 8, 24).Node, knot = SuperOverDraw.Fill("Knot", track, Color.White, 0, 0, 4, 20).Node;
        // The final state is set first and stands when nothing is animated. Otherwise the bar goes
        // back to 50 at once, because the tween only starts after TugBeat.At and the result would
        // show until then.
        Say(model.HomeChance);
        Pull(model.HomeChance);
        if (animate)
        {
            Say(50);
            Pull(50);
            // Min and Max keep the bounds of Clamp in order when the home side is the weaker one:
            // for a chance of 30 the number stays within 30 and 50, for 70 within 50 and 70.
            tweens.Add(Tween.Number(50f, model.HomeChance, TugBeat.For, at =>
            {
                Pull(at);
                // The knot overshoots, the numbers don't.
                Say((int)MathF.Round(Math.Clamp(at, Math.Min(50, model.HomeChance), Math.Max(50, model.HomeChance))));
            }, TugBeat.At).Ease(Ease.OutBack).BoundTo(card));
        }

        // Runs down the card as rows are added, so the coach moves up when there is no bonus.
        // TugHeight reserves the bonus row by WinBonus > 0; SponsorLine has to give a line in the
        // same cases.
        float bottom = row + TugRow;
        if (MatchPreviewRules.SponsorLine(model.WinBonus) is { } bonus)
        {
            SuperOverDraw.Words("Win bonus", card, bonus, 12, Muted, Align.MiddleCentre, 0, bottom + BonusGap, wide, BonusLine);
            bottom += BonusGap + BonusLine;
        }
        if (HasCoach) CoachOf(card, bottom + Now(CoachGap));
        Rise(card, CardsBeat, 24);

        void Pull(float share)
        {
            // With long_ at 172 a share of 60 ends at 103.2. The ring, 8 wide, and the knot, 4
            // wide, are set back by half their width to sit centred on that seam, and they stand 6
            // and 4 out above and below the track.
            float at = long_ * share / 100;
            ours.Place(0, 0, at, TugTrack);
            theirs.Place(at, 0, long_ - at, TugTrack);
            ring.Place(at - 4, -6, 8, 24);
            knot.Place(at - 2, -4, 4, 20);
        }

        void Say(int share) => (home.Text, away.Text) = ($"{share}%", $"{100 - share}%");
    }

    /// <summary>
    /// The away end mirrors the home end: its crest stands at the outer right, x + 62 - 24, and the
    /// text is aligned right in the 33 that remain.
    /// </summary>
    private static Label TugEndOf(Node card, MatchPreviewSide side, float x, float row, bool home)
    {
        const float crest = 24, gap = 5;
        string name = home ? "Home" : "Away";
        Picture(name + " crest small", card, side.Crest, home ? x : x + TugEnd - crest, row + (TugRow - crest) / 2, crest, crest);
        return SuperOverDraw.Words(name + " share %", card, "", 18, side.IsYou ? Color.White : Muted, home ? Align.MiddleLeft : Align.MiddleRight, home ? x + crest + gap : x, row, TugEnd - crest - gap, TugRow);
    }

    private void CoachOf(Node card, float y)
    {
        const float tail = 10;
        // Face and name take 40 + 2 + 12 = 54. Whichever of this column and the bubble is lower
        // gets centred in the row: a bubble of two lines is 46 tall and starts 4 down.
        float row = CoachRowHeight, bubble = BubbleHeight, top = y + (row - CoachFace - 2 - CoachName) / 2;
        Picture("Coach", card, model!.CoachFace, CardPadX + (CoachColumn - CoachFace) / 2, top, CoachFace, CoachFace);
        SuperOverDraw.Words("Coach name", card, model.CoachName, 10, LabelGrey, Align.MiddleCentre, CardPadX, top + CoachFace + 2, CoachColumn, CoachName);
        var says = new Node("Coach bubble", card).Place(CardPadX + CoachColumn + BubbleGap, y + (row - bubble) / 2, BubbleWidth, bubble);
        // A small square centred on the bubble's left edge; turned by 45 degrees, it shows a
        // corner towards the face.
        SuperOverDraw.Fill("Coach bubble tail", says, Palette.Paper, -tail / 2, (bubble - tail) / 2, tail, tail).Node.Turn = 45;
        new Node("Fill", says).Fill().Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
        // The spacing makes each line BubbleLine tall, which is what BubbleHeight counts; change
        // both together.
        SuperOverDraw.Speech("Coach word", says, model.CoachWord, Palette.Ink, BubbleLine / Typesetter.LineHeight(12))
            .Node.Place(BubblePadX, BubblePadY, BubbleWidth - 2 * BubblePadX, bubble - 2 * BubblePadY);
        // Only the bubble floats out on its own beat; the face and the name arrive with the card.
        FloatOut(says);
    }

    // ---- the pitch report -------------------------------------------------------------------------------------------------

    private void Report(float y, float pad)
    {
        const float across = 57, tall = 19, gap = 7, flagTall = 14, flagPad = 6;
        float wide = width - 2 * Side, row = Now(ReportPad) + pad;
        // One flag for the start time and the strip, so both write their times in the same way.
        bool pm = width >= 320;
        var card = SuperOverDraw.Fill("Pitch report", Node, Palette.Card, Side, y, wide, ReportHeight(pad)).Node;
        PitchStrip.TitleTab(card, 0, 0, Palette.Card, PitchStrip.Title);
        // The picture is upright, 19 by 57, and is laid on its side by the turn. The offsets, 19
        // across and 18.5 up, put its centre where the lying 57 by 19 picture needs it.
        var art = new Node("Pitch art", card).Place(ReportSide + (across - tall) / 2, row + (ReportHead - across) / 2, tall, across);
        art.Turn = 90;
        art.Add(new TextureView { Texture = Resources.Texture("Stadium/UI/pitch-" + model!.PitchArt), Window = PitchInside, TakesTaps = false });

        string starts = "Start " + MatchClock.TimeText(MatchTime.StartOf(model.Time), pm);
        // The flag is sized by its text and set against the right edge. The pitch type gets the
        // room left between the art and the flag, so a longer time shortens it.
        float flag = MathF.Ceiling(Typesetter.Width(starts, 10)) + 2 * flagPad, flagAt = wide - ReportSide - flag, name = ReportSide + across + gap;
        SuperOverDraw.Fill("Start flag", card, Color.White, flagAt, row + 3, flag, flagTall);
        SuperOverDraw.Words("Start", card, starts, 10, Color.Grey(30), Align.MiddleLeft, flagAt + flagPad, row + 3, flag - 2 * flagPad, flagTall);
        SuperOverDraw.Words("Type", card, model.PitchType, 14, Color.White, Align.MiddleLeft, name, row + 1.5f, flagAt - gap - name, 17).FitTo(flagAt - gap - name);
        PitchStrip.Build(card, ReportSide, row + ReportHead + Now(ReportHeadGap), wide - 2 * ReportSide,
            PitchReport.Strip(PitchWords.TypeOf(model.PitchArt), model.Time, model.Format, model.Sunny, model.Rain, false), PitchReport.ChaseStart(model.Time, model.Format), pm, null);
        // Index 1 starts this card .12 seconds after the predictor, at .495.
        Rise(card, CardsBeat, 24, 1);
    }
}
