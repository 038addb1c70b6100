/*
 * Refits the page when its size or its texts change. LateStep runs as the usual late step and
 * again before drawing, so text that changes in between is still fitted in the same frame. The
 * order matters: fit works out the room for names and clears what was fitted, fitNames then sets
 * the names, and PlacePace measures the bowler's finished name.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Keeps the page fitting. It runs twice a frame, so each step compares first and is done when nothing changed.</summary>
public sealed partial class FieldFirstPage
{
    /// <summary>
    /// Everything that decides where a batter's line goes, compared by value. An unused entry has
    /// done false, so the first comparison fails even when both texts are empty.
    /// </summary>
    private readonly record struct Placed(string runs, string balls, float width, bool narrow, bool done);

    /// <summary>
    /// Compared with squared distances, so 1e-10 stands for a distance of 1e-5.
    /// </summary>
    private const float Same = 1e-10f;

    private readonly Placed[] placedFor = new Placed[2];
    private Vector2 laidOutFor = new(-1), pacedAt;
    private string? pacedName;
    private float pacedSize;

    protected override void SwitchedOn() => Stage.BeforeDrawing += LateStep;

    protected override void SwitchedOff() { Stage.BeforeDrawing -= LateStep; SettleOpen(); }

    protected override void LateStep()
    {
        var room = new Vector2(page.Width, band.Height);
        if (Vector2.DistanceSquared(room, laidOutFor) >= Same) fit();
        fitNames();
        fitLines();
        PlacePace();
        followOpen();
    }

    public void fit()
    {
        laidOutFor = new(page.Width, band.Height);
        if (field != null)
        {
            field.Scale = new(FieldScale(band.Width, band.Height));
            field.Position = default;
            stadium?.Fit(field);
        }
        if (balls != null)
        {
            float scale = page.Width < NARROW ? NARROW_BALLS_SCALE : BALLS_SCALE;
            balls.Scale = new(scale);
            view.last6Balls.MarksUnder(scale);
        }
        for (int k = 0; k < cards.Length; k++)
        {
            if (cards[k] is not { } card || names[k] is not { } name) continue;
            nameRoom[k] = RoomAfter(name.Node.X, card.Node.Width, isBowler: k == 2) - lessRoom[k];
            // Forgetting the fitted text makes fitNames fit again, though the name itself has not
            // changed.
            fitted[k] = null;
        }
        fitLines();
        FitOpen();
    }

    /// <summary>On a narrow page the bowler's name and speed reach over the last six balls, up to their caption.</summary>
    private float RoomAfter(float x, float width, bool isBowler)
    {
        float room = width - x - SIDE;
        if (!isBowler || page.Width >= NARROW || view.last6Balls?.Node.Child("Text")?.Get<TextGraphic>() is not { } caption) return room;
        // With a page of 360, SIDE 10, x 60, a caption of 50 and PACE_WIDTH 40, this gives 170,
        // against 120 from a card 190 wide. The larger one counts.
        return MathF.Max(room, page.Width - 2 * SIDE - x - MathF.Ceiling(caption.TextWidth) - 2 * SIDE - PACE_WIDTH);
    }

    public void fitNames()
    {
        for (int k = 0; k < cards.Length; k++)
        {
            if (names[k] is not { } name || cards[k]?.player is not { profile: not null } player) continue;
            bool star = k == striker && k < 2;
            // What is remembered is the text as fitted, so a name written anew by other code
            // differs and is fitted again. The star belongs to batters only.
            if (name.Text == fitted[k] && star == starred[k]) continue;
            NameFit.Fit(name, player, star ? "*" : "", nameRoom[k], 14);
            (fitted[k], starred[k]) = (name.Text, star);
        }
    }

    public void fitLines() { PlaceLine(0); PlaceLine(1); }

    /// <summary>Form and runs share a line; where there is no room for both, the form goes.</summary>
    private void PlaceLine(int k)
    {
        if (cards[k] is not BatterAvatarPrefab card || lines[k] is not { } line) return;
        bool narrow = page.Width < NARROW;
        var wanted = new Placed(card.runs?.Text ?? "", card.balls?.Text ?? "", card.Node.Width, narrow, true);
        if (placedFor[k] == wanted) return;
        placedFor[k] = wanted;
        float x = WORDS;
        if (forms[k] is { } form)
        {
            form.Dress(narrow);
            float taken = PlayerFormSlider.Width(narrow) + FORM_GAP;
            // On a card 200 wide with WORDS at 60, there is room for 136. A form taking 50 beside
            // a line of 80 needs 130 and stays, moving the line to 110; a line of 90 would hide
            // it.
            formFits[k] = Layout.PreferredWidth(line) + taken <= card.Node.Width - WORDS - 4;
            form.Node.On = formFits[k];
            if (formFits[k]) x += taken;
        }
        Pin(line, new(0), new(0, .5f), x, LINE_UP);
    }

    /// <summary>The speed stands behind the bowler's name, on its line.</summary>
    public void PlacePace()
    {
        if (pace is not { Node.On: true } || names[2] is not { } name) return;
        var at = name.Node.Position;
        if (name.Text == pacedName && name.Size == pacedSize && Vector2.DistanceSquared(at, pacedAt) < Same) return;
        (pacedName, pacedSize, pacedAt) = (name.Text, name.Size, at);
        // The name is pinned by its upper left corner, so its scaled width plus the gap leads to
        // the speed. The size difference times PACE_DROP shifts the smaller text vertically to
        // match the name.
        pace.Node.Position = new(at.X + MathF.Ceiling(name.TextWidth) * name.Node.Scale.X + PACE_GAP, at.Y + (pace.Size - name.Size) * PACE_DROP);
    }
}
