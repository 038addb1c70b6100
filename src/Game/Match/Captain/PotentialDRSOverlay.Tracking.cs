/*
 * Plays the ball-tracking page of a review along one clock in seconds. Track builds the picture,
 * the three check tiles, the verdict and the OK button, and then a linear tween feeds the time to
 * Apply. Apply works out the look of the tiles, verdict and button from that time alone, so the
 * page can be entered at any moment. DrawAgain relies on this: it passes the last time, kept in
 * tracked, back to Track after a change of width. The tiles and fade groups must exist before
 * Apply first runs.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class PotentialDRSOverlay
{
    /// <summary>
    /// TileTall is 6 + 12 + 4 + 20 + 7 = 49, where 12 is the height AddCheck gives the name.
    /// </summary>
    private const float TileGap = 6, TilePadTop = 6, TilePadBottom = 7, TileInner = 4, Chip = 20, ChipPad = 6, VerdictHeight = 36, VerdictGap = 2,
        TileTall = TilePadTop + 12 + TileInner + Chip + TilePadBottom;

    // Seconds of the page.
    private const float ChipAfter = .1f, ChipIn = .4f, ChipSwell = 1.14f, VerdictAt = 3.05f, VerdictIn = .45f, RiseAfter = .15f, RiseIn = .3f, RiseBy = 8, OkAfter = .3f, OkIn = .2f,
        AnswerDone = VerdictAt + OkAfter + OkIn, Wait = .7f;

    private static readonly Color ChipWaiting = VornColor.PROGRESS_DOTS_INACTIVE, DotsFaint = new(.74f, .77f, .79f, .2f);

    /// <summary>One of the three things that tracking checks; its word shows at a moment.</summary>
    private sealed record Check(Image chip, Label label, float at, string word, Color fill);

    /// <summary>
    /// Track empties the list before it refills it, because the old entries point at nodes of the
    /// page that Turn destroys.
    /// </summary>
    private readonly List<Check> checks = [];
    private DrsTracking picture = null!;
    /// <summary>
    /// Null until tracking is first drawn; DrawAgain and AndroidBackWayOut take an existing button
    /// as the sign that this page is up.
    /// </summary>
    private Button? ok;
    private FadeGroup? okGroup, verdict, line;
    /// <summary>
    /// The resting place of the line. Apply offsets from it, since offsetting from the current
    /// position would add up frame by frame.
    /// </summary>
    private float lineAt;

    /// <summary>Seconds of the page that were shown.</summary>
    private float tracked;

    private void Track(float from = 0)
    {
        checks.Clear();
        var page = Turn("Ball tracking", VornColor.TEXT_GOOD);
        var path = answer.path!;
        float y = PadTop + TitleHeight + SubGap;
        if (BowlerLine(bowler) is { } words)
        {
            var label = Line("bowler", words, y);
            // His style matters to the ball, so a long name gives way.
            if (label.TextWidth > inner) NameFit.Fit(label, bowler!.getLastName(), " · " + RoleWords.Bowling(bowler.bowlerType), null, inner, 12);
            y += LineHeight + Gap;
        }
        else y += SaysGap + SubGap;
        float wide = MathF.Min(inner, DrsTracking.MaxWidth);
        picture = DrsTracking.Draw(page, (width - wide) / 2, y, wide, answer, pitchArt, batter?.batsman.batsmanType.isLeftHanded() == true, out float tall);
        y += tall + Gap;

        // Each tile's moment comes from the picture's own constants, so its word appears just
        // after the ball gets there.
        AddCheck(0, "Pitching", DrsAnswer.Words(path.pitching), DrsAnswer.ToneOf(path.pitching), DrsTracking.Bounce, y);
        AddCheck(1, "Impact", DrsAnswer.Words(path.impact), DrsAnswer.ToneOf(path.impact), DrsTracking.Pad, y);
        AddCheck(2, "Wickets", DrsAnswer.Words(path.wickets), DrsAnswer.ToneOf(path.wickets), DrsTracking.Stumps, y);
        y += TileTall + Gap + VerdictGap;

        var tone = answer.VerdictTone switch { DrsAnswer.Tone.Won => VornColor.TEXT_GOOD, DrsAnswer.Tone.Lost => VornColor.TEXT_BAD, _ => VornColor.GOLD };
        verdict = Line("verdict", answer.VerdictTitle, y, VerdictHeight, 30, tone).Node.Add(new FadeGroup { TakesTaps = false });
        line = Line("verdict_line", answer.VerdictLine, y + VerdictHeight + VerdictGap).Node.Add(new FadeGroup { TakesTaps = false });
        lineAt = line.Node.Y;
        y += VerdictHeight + VerdictGap + LineHeight + Gap + ButtonsGap;
        ok = SlabLayout.Create(page, "ok", "OK", SlabButton.Size.Large, SlabLayout.Role.Go, onClickOk);
        ok.Node.Place((width - ok.Node.Width) / 2, y, ok.Node.Width, ok.Node.Height);
        okGroup = ok.Node.FindOrAdd<FadeGroup>();
        Heighten(y + ok.Node.Height + PadBottom);

        // Without motion, or once the sequence is over at 3.05 + .3 + .2 = 3.55 seconds, the final
        // state is set at once and no tween starts.
        if (!motion || from >= AnswerDone) { Apply(AnswerDone); return; }
        // The picture runs on its own clock from the same moment, so both must be given the same
        // start; past its end there is nothing left to play.
        if (from < DrsTracking.Done) picture.Play(from);
        Apply(from);
        // Kept in playing so that Turn can stop it before the nodes it drives are replaced.
        playing = Tween.Number(from, AnswerDone, AnswerDone - from, Apply).Ease(Ease.Linear).RealTime().BoundTo(Node);
    }

    private void AddCheck(int i, string name, string word, DrsAnswer.CheckTone tone, float at, float y)
    {
        float tall = TileTall, wide = (inner - 2 * TileGap) / 3;
        var tile = SuperOverDraw.Fill("check_" + name.ToLowerInvariant(), page!, Palette.Card, PadSide + i * (wide + TileGap), y, wide, tall).Node;
        SuperOverDraw.Label("name", tile, name, 10, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(0, TilePadTop, wide, 12);
        // Starts without a size, because its width depends on the word, which is measured below.
        var chip = SuperOverDraw.Fill("chip", tile, ChipWaiting, 0, 0, 0, 0);
        var label = SuperOverDraw.Label("word", chip.Node, word, 12, Color.White, Align.MiddleCentre);
        label.Wrap = false;
        label.Node.Fill();
        float most = wide - 2 * TileInner;
        // Must come before room is worked out, as a smaller size changes TextWidth. In a tile 100
        // wide the chip may take 92, so a word of 85 with 12 of padding steps down.
        if (label.TextWidth + 2 * ChipPad > most) label.Size = TextSize.StepBelow(12);
        float room = MathF.Min(most, MathF.Ceiling(label.TextWidth) + 2 * ChipPad);
        chip.Node.Place((wide - room) / 2, TilePadTop + 12 + TileInner, room, Chip);
        checks.Add(new(chip, label, at + ChipAfter, word, DrsTracking.Fill(tone)));
    }

    /// <summary>The page around the picture at a moment.</summary>
    private void Apply(float t)
    {
        tracked = t;
        // A cosine pulse for the waiting dots: 0 at the start, 1 after .35 seconds, 0 again at .7.
        float waiting = Math.Clamp(.5f - .5f * MathF.Cos(2 * MathF.PI * t / Wait), 0, 1);
        foreach (var check in checks)
        {
            bool known = t >= check.at;
            check.chip.Color = known ? check.fill : ChipWaiting;
            check.label.Text = known ? check.word : "…";
            check.label.Color = known ? Color.White : Color.Lerp(VornColor.TEXT_MUTED, DotsFaint, waiting);
            float h = Math.Clamp((t - check.at) / ChipIn, 0, 1);
            // Swells from 1 to 1.14 in the first 45% of ChipIn and settles back to 1 in the rest,
            // so the peak comes .18 seconds after the word.
            check.chip.Node.Scale = new(!known ? 1 : h < .45f ? 1 + (ChipSwell - 1) * h / .45f : ChipSwell - (ChipSwell - 1) * (h - .45f) / .55f);
        }
        float since = t - VerdictAt, grown = Math.Clamp(since / VerdictIn, 0, 1);
        // Full opacity is reached at 1 / 1.6 = .625 of the growth, so the verdict is solid while
        // it is still settling in size.
        verdict!.Opacity = since < 0 ? 0 : Math.Clamp(1.6f * grown, 0, 1);
        verdict.Node.Scale = new(since < 0 ? .3f : .3f + .7f * DrsTracking.OutBack(grown));
        // Falls from 1 to 0 and is squared to slow towards the end: halfway, the line is at .75
        // opacity and 2 of its 8 units from rest.
        float below = 1 - Math.Clamp((since - RiseAfter) / RiseIn, 0, 1);
        line!.Opacity = 1 - below * below;
        line.Node.Y = lineAt - RiseBy * below * below;
        // The end is set to exactly 1, as the division could round to just under it.
        okGroup!.Opacity = t >= AnswerDone ? 1 : Math.Clamp((since - OkAfter) / OkIn, 0, 1);
        // Taps count from the start of the fade, not its end. AndroidBackWayOut reads the same
        // flag.
        okGroup.TakesTaps = okGroup.Interactable = since >= OkAfter;
    }
}
