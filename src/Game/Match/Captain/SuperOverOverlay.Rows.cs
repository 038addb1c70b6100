/*
 * Builds the rows that the super over popups stack in their panel. Each instance row method draws
 * at the shared cursor y and then moves y down by the row's height and a gap, so the order of
 * calls is the order on screen. They rely on begin having made the panel and set width, inner and
 * y, and finish later takes the last y as the panel's height. Card stands apart: it is static,
 * takes its own position and leaves the cursor alone.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SuperOverOverlay
{
    /// <summary>
    /// Draws at y but does not move it; the caller must add the row's height and gap itself, or the
    /// next row lands on top of this one.
    /// </summary>
    private Label Row(string name, string text, int size, Color colour, float height)
    {
        var label = SuperOverDraw.Label(name, panel!, text, size, colour, Align.MiddleCentre);
        label.Node.Place(Pad, y, inner, height);
        return label;
    }

    /// <summary>
    /// Like Row, leaves y to the caller. Children placed in the box count from its own corner, so
    /// they need no Pad or y.
    /// </summary>
    private Node Box(string name, float height) => SuperOverDraw.Place(SuperOverDraw.Rect(name, panel), Pad, y, inner, height);

    private void eyebrow(string text)
    {
        Row("competition", text.ToUpperInvariant(), 12, SuperOverDraw.Muted, 14);
        y += 20;
    }

    private void heading(string text, Color colour, int size)
    {
        // The label is 8 taller than its type and y moves 10 beyond that: size 30 gives a 38 tall
        // row and a step of 48.
        title = Row("title", text, size, colour, size + 8);
        YouthAcademyUIFactory.FitLine(title, inner);
        y += size + 18;
    }

    private void line(string text, Color colour, int size = 12, float lift = 0)
    {
        // A negative lift draws the line closer to the row above: -4 leaves 6 of the usual Gap of
        // 10. The shift stays in y, so later rows move up as well.
        y += lift;
        // The height of 1 is only a placeholder. Wrapped text can be measured once the label
        // exists, so it is placed again with the height found for the inner width.
        var label = Row("line", text, size, colour, 1);
        float height = SuperOverDraw.Height(label, inner);
        label.Node.Place(Pad, y, inner, height);
        y += height + Gap;
    }

    private void caption(string text)
    {
        Row("caption", text, 10, SuperOverDraw.Muted, 12).Align = Align.MiddleLeft;
        y += 18;
    }

    private void button(string text, Action action)
    {
        var slab = SuperOverDraw.Slab(panel!, "primary_button", text, SlabButton.Size.Large, SlabLayout.Role.Go, action);
        // A long text may not push the button past the side padding. It is centred on the full
        // width, and the step of 56 is 2 above, 40 of button and 14 below.
        float w = MathF.Min(inner, slab.Width);
        slab.Place((width - w) / 2, y + 2, w, 40);
        y += 56;
    }

    /// <summary>Two equal totals.</summary>
    private void level(Team a, int aRuns, Team b, int bRuns)
    {
        var box = Box("level", 76);
        // 160 is the whole group: crest 44, space 16, equals sign 40, space 16, crest 44. That
        // puts the second crest at x + 116.
        float x = (inner - 160) / 2;
        Side(a, aRuns, x);
        var equals = SuperOverDraw.Label("equals", box, "=", 36, SuperOverDraw.Gold, Align.MiddleCentre);
        equals.Bold = true;
        equals.Node.Place(x + 60, 0, 40, 54);
        Side(b, bRuns, x + 116);
        y += 86;

        void Side(Team team, int runs, float at)
        {
            SuperOverDraw.Crest("crest " + ClubShortName.Of(team), box, team, at, 0, 44);
            // The label is 64 wide under a crest of 44, so it starts 10 further left to share its
            // centre.
            SuperOverDraw.Label("runs", box, $"{runs}", 24, Color.White, Align.MiddleCentre).Node.Place(at - 10, 48, 64, 28);
        }
    }

    private void score(Inning innings)
    {
        var box = Box("score", 56);
        float x = (inner - 160) / 2;
        SuperOverDraw.Crest("crest", box, innings.battingTeam, x, 0, 56);
        SuperOverDraw.Label("runs", box, SuperOverWords.Score(innings), 24, Color.White, Align.MiddleLeft).Node.Place(x + 70, 6, 90, 28);
        SuperOverDraw.Label("overs", box, innings.getOversReadable(), 14, SuperOverDraw.Muted, Align.MiddleLeft).Node.Place(x + 70, 34, 90, 18);
        y += 66;
    }

    /// <summary>Both super-over scores, the player's on the left, the winner's crest larger.</summary>
    private void scoreline(Inning first, Inning chase, Team winner)
    {
        var box = Box("scoreline", 94);
        float x = (inner - 196) / 2;
        // The left column goes to the chase whenever the side that batted first is not the
        // player's.
        bool userFirst = first.battingTeam.isUserTeam();
        Column(userFirst ? first : chase, x);
        SuperOverDraw.Label("v", box, "v", 14, SuperOverDraw.Muted, Align.MiddleCentre).Node.Place(x + 90, 22, 16, 18);
        Column(userFirst ? chase : first, x + 124);
        y += 104;

        void Column(Inning innings, float at)
        {
            var team = innings.battingTeam;
            bool won = team == winner;
            var column = SuperOverDraw.Place(SuperOverDraw.Rect("side " + ClubShortName.Of(team), box), at, 0, 72, 94);
            // Both crests stand on the same base at 60: the winner's starts at 0 and is 60 tall,
            // the loser's starts at 18 and is 42 tall.
            float crest = won ? 60 : 42;
            SuperOverDraw.Crest("crest", column, team, (72 - crest) / 2, 60 - crest, crest);
            var score = SuperOverDraw.Label("score", column, SuperOverWords.Score(innings), 24, won && team.isUserTeam() ? SuperOverDraw.Won : Color.White, Align.MiddleCentre);
            score.Wrap = false;
            score.Node.Place(0, 66, 72, 28);
            if (!won) column.Add(new FadeGroup { Opacity = .5f });
        }
    }

    /// <summary>A card, which is a button if a tap does something.</summary>
    private static Node Card(Node parent, string name, float x, float y, float w, float h, bool picked, Action? tapped)
    {
        var fill = SuperOverDraw.Fill(name, parent, picked ? Palette.Chosen : Palette.Card, x, y, w, h);
        if (tapped != null) SuperOverDraw.Pressable(fill, 1.2f).OnClick(tapped);
        return fill.Node;
    }
}
