/*
 * Draws how an objective stands as one of five pictures, chosen by its status. DrawPicture makes
 * the node, passes it to the matching drawer and stores the height that comes back; Page moves its
 * own y down by the same number, so a drawer must return the room it really takes. The drawers
 * keep no state and place everything by hand within the width they are given. Table and Rounds
 * build on Cell, while Rounds and Fixtures take their colours from FillOf.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How far the club has come, as a picture: a place in the table, rounds, matches, balls or a meter.</summary>
public sealed partial class ChallengesScene
{
    private const float CellHeight = 28, CellGap = 3, Ball = 16, BallGap = 8;
    private static readonly Color NextFill = Color.Hex("#505151"), Unlit = Color.Hex("#434444"), Spent = Color.Hex("#6E716E");

    /// <summary>Returns its height; 0 for none.</summary>
    private static float DrawPicture(Node card, BoardObjectiveStatus status, float x, float y, float w)
    {
        // The height starts at 0 because only the drawer knows it; the assignment below sets it
        // and returns it in one go.
        var picture = new Node("standing", card).PlaceFromCorner(x, y, w, 0);
        // Only balls and meter use this colour; the other pictures choose theirs place by place or
        // cell by cell.
        var lit = status.tone switch { BoardObjectiveStatus.Tone.Missed => Spent, BoardObjectiveStatus.Tone.AtRisk => BoardObjectivesBoard.Gold, _ => BoardObjectivesBoard.Green };
        return picture.Height = status.picture switch
        {
            BoardObjectiveStatus.Picture.Table => Table(picture, status, w),
            BoardObjectiveStatus.Picture.Cells => Rounds(picture, status, w),
            BoardObjectiveStatus.Picture.Balls => Balls(picture, status, w, lit),
            BoardObjectiveStatus.Picture.Meter => Meter(picture, status, w, lit),
            BoardObjectiveStatus.Picture.Fixtures => Fixtures(picture, status, w),
            _ => 0,
        };
    }

    /// <summary>
    /// A goal gets a gold bar, 2 high, along the cell's lower edge, drawn over the fill.
    /// </summary>
    private static Image Cell(Node parent, string name, string word, float x, float y, float w, Color fill, Color ink, bool goal = false)
    {
        var cell = SuperOverDraw.Fill(name, parent, fill, x, y, w, CellHeight);
        SuperOverDraw.Label("word", cell.Node, word, 12, ink, Align.MiddleCentre).Node.Fill();
        if (goal) SuperOverDraw.Fill("goal", cell.Node, BoardObjectivesBoard.Gold, 0, CellHeight - 2, w, 2);
        return cell;
    }

    /// <summary>All places of the division. The finish line stands behind the last one that will do.</summary>
    private static float Table(Node picture, BoardObjectiveStatus status, float w)
    {
        const float CREST = 20, LINE_ROOM = 9;
        // Without a place of our own there is no crest and no room kept for it. If the target is
        // the last place, any place will do and no finish line is drawn.
        bool placed = status.place >= 1, finish = status.target >= 1 && status.target < status.places;
        // The gaps and the room for the line come off the width first. With 272 for ten places and
        // a target of 4, each cell gets (272 - 27 - 9) / 10 = 23.6. Max keeps the division valid
        // for a table without places.
        float top = placed ? 4 + CREST + CellGap : 4, each = (w - CellGap * (status.places - 1) - (finish ? LINE_ROOM : 0)) / Math.Max(1, status.places), x = 0;
        for (int n = 1; n <= status.places; n++)
        {
            bool isOurs = n == status.place;
            // Our own place takes its colours from the tone. Among the others, the places that
            // meet the target have the brighter ink.
            var (fill, ink) = !isOurs ? (Palette.Cell, n <= status.target ? BoardObjectivesBoard.Muted : BoardObjectivesBoard.Faint) : status.tone switch
            {
                BoardObjectiveStatus.Tone.Missed => (BoardObjectivesBoard.CrossRed, Color.White),
                BoardObjectiveStatus.Tone.AtRisk => (BoardObjectivesBoard.Gold, Palette.Ink),
                _ => (BoardObjectivesBoard.Green, Color.White),
            };
            Cell(picture, $"place {n}", BoardRules.Ordinal(n), x, top, each, fill, ink);
            if (isOurs) SuperOverDraw.Crest("our crest", picture, GameManager.career.playerTeam, x + (each - CREST) / 2, 4, CREST);
            x += each + CellGap;
            if (!finish || n != status.target) continue;
            // x is already past the usual gap of 3, so the line, 2 wide, has 5 free on its left,
            // and LINE_ROOM leaves 5 on its right before the next cell.
            SuperOverDraw.Fill("finish line", picture, BoardObjectivesBoard.Gold, x + 2, top - 4, 2, CellHeight + 8);
            x += LINE_ROOM;
        }
        // The last 4 make room for the finish line, which reaches that far below the cells.
        return top + CellHeight + 4;
    }

    /// <summary>
    /// Any state not named here, such as Ahead, gets the plain fill of a cell.
    /// </summary>
    private static Color FillOf(BoardObjectiveStatus.Cell state) => state switch
    {
        BoardObjectiveStatus.Cell.Won => BoardObjectivesBoard.Green,
        BoardObjectiveStatus.Cell.Lost => BoardObjectivesBoard.CrossRed,
        BoardObjectiveStatus.Cell.Next => NextFill,
        _ => Palette.Cell,
    };

    private static float Rounds(Node picture, BoardObjectiveStatus status, float w)
    {
        // A status with this picture must bring both arrays, with a state for each cell, as they
        // are read by the same index.
        var (cells, states) = (status.cells!, status.cellStates!);
        float each = (w - CellGap * (cells.Length - 1)) / cells.Length;
        for (int i = 0; i < cells.Length; i++)
        {
            // Only the last cell can be the goal. Once it is lost it keeps its red fill but no
            // longer gets the gold bar.
            bool isGoal = status.goal && i == cells.Length - 1;
            var ink = states[i] != BoardObjectiveStatus.Cell.Ahead ? Color.White : isGoal ? BoardObjectivesBoard.Muted : BoardObjectivesBoard.Faint;
            Cell(picture, $"cell {i + 1}", cells[i], i * (each + CellGap), 0, each, FillOf(states[i]), ink, isGoal && states[i] != BoardObjectiveStatus.Cell.Lost);
        }
        return CellHeight;
    }

    private static float Balls(Node picture, BoardObjectiveStatus status, float w, Color lit)
    {
        // The last ball in a row needs no gap, hence the extra BallGap: (272 + 8) / 24 gives 11
        // balls a row. Rows round up, so 12 balls take 2. At least one ball per row avoids
        // dividing by zero.
        int row = Math.Max(1, (int)((w + BallGap) / (Ball + BallGap))), rows = (status.balls + row - 1) / row;
        // A single row is only 16 high, so it is centred in the height of a cell, 6 from the top;
        // two rows need 40 and set the height themselves.
        float all = Ball * rows + BallGap * (rows - 1), height = MathF.Max(all, CellHeight);
        for (int i = 0; i < status.balls; i++)
            SuperOverDraw.Disc($"ball {i + 1}", picture, i % row * (Ball + BallGap) + Ball / 2, (height - all) / 2 + i / row * (Ball + BallGap) + Ball / 2, Ball, i < status.lit ? lit : Unlit);
        return height;
    }

    private static float Meter(Node picture, BoardObjectiveStatus status, float w, Color lit)
    {
        const float HEIGHT = 12;
        SuperOverDraw.Fill("meter", picture, Unlit, 0, 0, w, HEIGHT);
        // Clamped, so that a share below 0 or above 1 can't draw outside the meter.
        SuperOverDraw.Fill("meter fill", picture, lit, 0, 0, Math.Clamp(status.meter, 0, 1) * w, HEIGHT);
        return HEIGHT;
    }

    /// <summary>The matches against a rival, two in a row.</summary>
    private static float Fixtures(Node picture, BoardObjectiveStatus status, float w)
    {
        const float HEIGHT = 36, GAP = 6, PAD = 8, CREST = 22;
        // The rival is looked up by name and may not be found. Then the crests are left out and
        // the text begins at 8 instead of 38.
        var (cells, states, rival) = (status.cells!, status.cellStates!, BoardObjectivesBoard.TeamNamed(status.crest));
        float each = (w - GAP) / 2, start = rival == null ? PAD : 2 * PAD + CREST;
        for (int i = 0; i < cells.Length; i++)
        {
            // Only a result colours a fixture; the next match looks like the later ones here,
            // unlike in Rounds.
            bool isPlayed = states[i] is BoardObjectiveStatus.Cell.Won or BoardObjectiveStatus.Cell.Lost;
            var cell = SuperOverDraw.Fill($"fixture {i + 1}", picture, isPlayed ? FillOf(states[i]) : Palette.Cell, (each + GAP) * (i % 2), (HEIGHT + GAP) * (i / 2), each, HEIGHT).Node;
            if (rival != null) SuperOverDraw.Crest("crest", cell, rival, PAD, (HEIGHT - CREST) / 2, CREST);
            SuperOverDraw.Place(SuperOverDraw.Line("where", cell, cells[i], 12, Color.White, Align.MiddleLeft).Node, start, 4.5f, each - start - PAD, 15);
            SuperOverDraw.Place(SuperOverDraw.Line("how", cell, status.cellNotes![i].ToUpperInvariant(), 10, isPlayed ? Color.White : BoardObjectivesBoard.Faint, Align.MiddleLeft).Node, start,
                19.5f, each - start - PAD, 12);
        }
        // An odd match takes a row of its own: 3 fixtures make 2 rows, 36 * 2 + 6 = 78 high.
        int rows = (cells.Length + 1) / 2;
        return HEIGHT * rows + GAP * (rows - 1);
    }
}
