/*
 * Paints the sky, stands, boards and scoreboard in flat colours, before any light falls on them.
 * Scene works from back to front, and many shapes reach under the next one so that no gap shows
 * between them. Places are in units of the full picture, 1080 wide, and the caller sets the canvas
 * scale and shift. Edge is the shared curve at which stands, boards and lawn meet. Lamps,
 * AllBoards, Board and ScoreLamps also serve the light pass, so a change to them alters both the
 * surface and what shines on it.
 */
using SkiaSharp;

namespace Kestova.Art;

// The scene in plain daylight. What light makes of it stands in NightStadium.Light.cs.
public static partial class NightStadium
{
    /// <summary>
    /// Each star takes its brightness, place and size from different columns of the grain. They
    /// stay within the uppermost 150 units, with alpha from 60 to 210.
    /// </summary>
    private static void Sky(SKCanvas canvas)
    {
        using (var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, TOP), new(0, 660), [Brush.Hex("#0D1326"), Brush.Hex("#33466E")], SKShaderTileMode.Clamp) })
            canvas.DrawRect(0, 0, 1080, 700, sky);
        var grain = new Grain(7);
        for (int i = 0; i < 90; i++)
            canvas.Disc(new SKColor(255, 255, 255, (byte)(60 + 150 * grain.At(i, 3))), LEFT + grain.At(i, 1) * WIDE, TOP + grain.At(i, 2) * 150, .4 + grain.At(i, 4) * .7);
    }

    /// <summary>
    /// The order does the hiding: stands cover the towers' lower parts, the grass covers what hangs
    /// below the stands, and the boards cover the seam between both. Nothing is painted for the
    /// sky, since Light reads the empty places as such.
    /// </summary>
    private static void Scene(SKCanvas canvas)
    {
        for (int i = 0; i < towers.Length; i++) Tower(canvas, i);
        Wings(canvas);
        Roof(canvas);
        for (int tier = 0; tier < 3; tier++) Tier(canvas, tier);
        Grass(canvas);
        AllBoards(canvas, (at, firm, wide) =>
        {
            Board(at, firm, wide);
            // They shine by themselves, and would be too bright with all of the towers' light.
            at.Fill(new SKColor(0, 0, 0, 120), (0, 0), (wide, 0), (wide, BOARD), (0, BOARD));
        });
        Scoreboard(canvas);
        Pitch(canvas);
    }

    /// <summary>
    /// The mast widens from 4.4 sizes at the head to 10 at the foot. The lamps are painted dark
    /// here, and LightOf adds their shine.
    /// </summary>
    private static void Tower(SKCanvas canvas, int i)
    {
        var (x, foot, head, size) = towers[i];
        var steel = Brush.Hex("#6D7B92");
        canvas.Fill(steel, (x - 2.2 * size, head), (x + 2.2 * size, head), (x + 5 * size, foot), (x - 5 * size, foot));
        for (double y = head + 18; y < foot; y += 16 * size)
            canvas.Line(Brush.Dark(steel, .5), 1, (x - 4 * size, y), (x + 4 * size, y + 8 * size));
        canvas.Fill(Brush.Hex("#141B2A"), (x - 27 * size, head - 20 * size), (x + 27 * size, head - 20 * size), (x + 24 * size, head + 10 * size), (x - 24 * size, head + 10 * size));
        foreach (var (lx, ly) in Lamps(i)) canvas.Disc(Brush.Hex("#2A3346"), lx, ly, 3.4 * size);
    }

    /// <summary>
    /// Three rows of five around the head, at most 20 sizes to either side. LightOf's halo box and
    /// its cut-off distance are fitted to this grid, so they must change with it.
    /// </summary>
    private static IEnumerable<(double X, double Y)> Lamps(int i)
    {
        var (x, _, head, size) = towers[i];
        for (int row = 0; row < 3; row++)
            for (int k = 0; k < 5; k++)
                yield return (x + (k - 2) * 10 * size, head + (row - 1.5) * 9 * size);
    }

    /// <summary>The upper edge of the boards. The lawn ends at their foot, and whoever watches sits behind them.</summary>
    private static double Edge(double x) => 847 + Math.Pow((x - 540) / 340, 2) * 44;

    /// <summary>
    /// Lays a base colour under all stands, then adds terraces left and right. Tiers painted later
    /// cover the inner ends.
    /// </summary>
    private static void Wings(SKCanvas canvas)
    {
        // Everything down to the boards belongs to the stands.
        var ground = new List<(double, double)> { (LEFT + WIDE + 10, 690), (LEFT - 10, 690) };
        // The list starts at the upper right, goes to the upper left and then follows the boards
        // rightwards, so the outline closes without crossing itself.
        for (double x = LEFT - 10; x <= LEFT + WIDE + 10; x += 8) ground.Add((x, Edge(x) + 8));
        canvas.Fill(Brush.Hex("#46546E"), [.. ground]);
        // The stand runs on into the dark on both sides: plain terraces under the same roof.
        foreach (int side in new[] { -1, 1 })
        {
            // Inner is the end towards the middle on both sides, so the share (x - inner) / (outer
            // - inner) grows outwards left and right alike.
            double inner = side < 0 ? 345 : 792, outer = side < 0 ? LEFT - 5 : LEFT + WIDE + 5;
            double top = side < 0 ? 646 : 640;
            canvas.Fill(Brush.Hex("#46546E"), (inner, top), (outer, top + 34), (outer, Edge(outer)), (inner, Edge(inner)));
            for (int k = 0; k < 9; k++)
            {
                // Height of a terrace line, sloping down towards the outer end and more so for
                // lower terraces. On the left, k = 2 starts at 646 + 46 = 692 and ends 34 + 16
                // lower, at 742.
                double Y(double x, double row) => top + (k + row) * 23 + (x - inner) / (outer - inner) * (34 + (k + row) * 8);
                // Four rows sit in each terrace. The limits 314 and 822 are those Tier uses for
                // its own crowd, so nobody is painted twice, and rows stop 5 above the boards.
                for (int row = 0; row < 4; row++)
                    for (double x = LEFT + 2; x < LEFT + WIDE; x += 5.4)
                        if ((side < 0 ? x < 314 : x > 822) && Y(x, .22 + row * .24) < Edge(x) - 5) Fan(canvas, x, Y(x, .22 + row * .24), 1.1);
                if (Y(outer, 0) < Edge(outer) - 8) canvas.Line(Brush.Hex("#7C8BA8"), 1.8, (inner, Y(inner, 0)), (outer, Y(outer, 0)));
            }
        }
    }

    /// <summary>Somebody without a card: a shirt and a head.</summary>
    private static void Fan(SKCanvas canvas, double x, double y, double size)
    {
        // The number comes from the place before it is shifted, so the same place gives the same
        // person each time. Light paints the scene twice and needs both crowds to match.
        int who = (int)(x * 37 + y * 101);
        var grain = new Grain(5);
        if (grain.At(who, 1) < .07) return;
        x += (grain.At(who, 2) - .5) * 1.6;
        y += (grain.At(who, 3) - .5) * 1.4;
        // The grain must stay below 1 here and for the heads, or the index would run past the end
        // of the array.
        var shirt = shirts[(int)(grain.At(who, 4) * shirts.Length)];
        canvas.Fill(shirt, (x - 1.5 * size, y + .2), (x + 1.5 * size, y + .2), (x + 1.9 * size, y + 3.6 * size), (x - 1.9 * size, y + 3.6 * size));
        canvas.Disc(heads[(int)(grain.At(who, 5) * heads.Length)], x, y - .7 * size, 1.15 * size);
    }

    /// <summary>The roof's front, a dark beam with its lamps on the lower edge.</summary>
    private static void Roof(SKCanvas canvas)
    {
        (double, double)[] Line(double up) => [.. Enumerable.Range(0, 67).Select(i => (300 + i * 8.0, Along(stand.tiers[0].top, 300 + i * 8) - up))];
        // Running back along the lower line closes the beam as one ring; in the same order both
        // lines would cross.
        canvas.Fill(Brush.Hex("#55648A"), [.. Line(27), .. Line(3).Reverse()]);
        canvas.Fill(Brush.Hex("#8494B4"), [.. Line(27), .. Line(21).Reverse()]);
        for (double x = 318; x < 826; x += 18)
            canvas.Line(Brush.Hex("#465474"), 1, (x, Along(stand.tiers[0].top, x) - 20), (x, Along(stand.tiers[0].top, x) - 8));
        canvas.Line(Brush.Hex("#E3EBF7"), 1.8, Line(27));
        // This dark strip reaches from 2 to 7 above the tier's line, and the lamps that AddLamps
        // sets 3.5 above it sit inside.
        canvas.Line(Brush.Hex("#2C374E"), 5, Line(4.5));
    }

    /// <summary>Beyond the last aisle the lowest tier's line rises from the boards. No card is held there, so its wall runs on beside them, as it does on the left.</summary>
    private static double FootOf(int tier, double x)
    {
        const double LAST = 750;
        var line = stand.tiers[tier].bottom;
        // Takes the line's height at 750 and adds only the boards' rise from there, so the two
        // parts join without a step. At x = 820 Edge has gone from 863.8 to 876.8, which puts the
        // foot 13 lower.
        return tier == 2 && x > LAST ? Along(line, LAST) + Edge(x) - Edge(LAST) : Along(line, x);
    }

    /// <summary>
    /// Builds a tier in layers: base, seat rows, crowd outside the aisles, stairs, doors and last
    /// the front wall, which covers the tier's lower rim.
    /// </summary>
    private static void Tier(SKCanvas canvas, int tier)
    {
        var edge = new List<(double X, double Y)>();
        var foot = new List<(double X, double Y)>();
        for (double x = 312; x <= 824; x += 8) { edge.Add((x, Along(stand.tiers[tier].top, x) - 2)); foot.Add((x, FootOf(tier, x) + 2)); }
        canvas.Fill(Brush.Hex("#53627E"), [.. edge, .. foot.AsEnumerable().Reverse()]);
        int rows = stand.tiers[tier].rows;
        for (int block = 0; block < 6; block++)
            for (int r = 0; r < rows; r++)
            {
                // One row of empty seats: a strip of seat colour with a shaded step below it.
                var (ax, ay) = Seat(tier, block, 0, r / (double)rows);
                var (bx, by) = Seat(tier, block, 1, r / (double)rows);
                // Seats take the upper 72% of a row, and the base colour left showing below is the
                // step.
                var (dx, dy) = Seat(tier, block, 0, (r + .72) / rows);
                var (cx, cy) = Seat(tier, block, 1, (r + .72) / rows);
                // Adding the tier to the block number makes neighbouring blocks differ, beside
                // each other and from one tier to the next.
                canvas.Fill((block + tier) % 2 == 0 ? Brush.Hex("#4E6A98") : Brush.Hex("#5875A4"), (ax, ay), (bx, by), (cx, cy), (dx, dy));
            }
        // Beyond the outer aisles people sit who hold no cards.
        for (int r = 0; r < rows; r++)
            for (double x = 314; x < 822; x += 4.9)
            {
                double v = (r + .35) / rows, top = Along(stand.tiers[tier].top, x), y = top + (FootOf(tier, x) - top) * v;
                var (first, last) = (stand.tiers[tier].Stairs[0], stand.tiers[tier].Stairs[^1]);
                // The aisles slant, so their x is worked out for this row's height, with 4 units
                // kept free. Stairs must hold at least one aisle and run from left to right, as
                // its first and last entries are taken as the outer ones.
                if (x < first.Top + (first.Bottom - first.Top) * v - 4 || x > last.Top + (last.Bottom - last.Top) * v + 4) Fan(canvas, x, y, .95);
            }
        foreach (var (top, bottom) in stand.tiers[tier].Stairs)
            canvas.Line(Brush.Hex("#66748F"), 3.4, (top, Along(stand.tiers[tier].top, top)), (bottom, Along(stand.tiers[tier].bottom, bottom)));
        foreach (var door in stand.tiers[tier].Doors)
        {
            canvas.Fill(Brush.Hex("#20293C"), (door.Left, door.Top), (door.Right, door.Top), (door.Right, door.Bottom), (door.Left, door.Bottom));
            canvas.Line(Brush.Hex("#C9D2E0"), .9, (door.Left, door.Bottom), (door.Left, door.Top), (door.Right, door.Top), (door.Right, door.Bottom));
        }
        // The front wall of the tier, with its rail.
        var rail = foot.Select(p => (p.X, p.Y + (tier == 2 ? 10 : 7))).ToArray();
        canvas.Fill(Brush.Hex("#5F6E8E"), [.. foot, .. rail.Reverse()]);
        canvas.Line(Brush.Hex("#DDE5F1"), 1, [.. foot]);
    }

    /// <summary>Every board with its firm, as a frame whose x runs along the edge of the field. One stands in the middle.</summary>
    private static void AllBoards(SKCanvas canvas, Action<SKCanvas, Boards.Firm, float> draw)
    {
        const double STEP = 98;
        for (int i = 0; i < signs.Length; i++)
        {
            // Boards are 96 wide with gaps of 2, spread evenly around 540. With five signs the
            // third runs from 491 to 587; an even number would put a gap in the middle instead.
            double a = 540 + (i - signs.Length / 2.0) * STEP, b = a + STEP - 2;
            canvas.Save();
            // A shear and not a turn: y follows the straight line from Edge(a) to Edge(b), while
            // uprights stay upright. The callback can draw as if the board were level, from 0 to
            // its width.
            canvas.Concat(new SKMatrix(1, 0, (float)a, (float)((Edge(b) - Edge(a)) / (b - a)), 1, (float)Edge(a), 0, 0, 1));
            draw(canvas, signs[i], (float)(b - a));
            canvas.Restore();
        }
    }

    private static void Board(SKCanvas canvas, Boards.Firm firm, float wide)
    {
        // The frame reaches 1 beyond each side, so the frames of two neighbours just close the gap
        // of 2 between them.
        canvas.Fill(Brush.Hex("#141B2A"), (-1, -1), (wide + 1, -1), (wide + 1, BOARD + 3), (-1, BOARD + 3));
        canvas.Fill(firm.Ground, (0, 0), (wide, 0), (wide, BOARD), (0, BOARD));
        Sign(canvas, firm, wide);
    }

    private static void Sign(SKCanvas canvas, Boards.Firm firm, float wide)
    {
        const float LETTERS = 8.2f, DISC = 6.6f;
        // The words are written first because the disc's place depends on the width that comes
        // back: on a board 96 wide, words of 50 put its middle at 23 - 6.6 = 16.4.
        float words = Words.Write(canvas, firm.Name.ToUpperInvariant(), wide / 2 + DISC + 1, BOARD / 2, LETTERS, firm.Ink, wide - 26), x = (wide - words) / 2 - DISC;
        canvas.Disc(Brush.Hex("#FFFDF6"), x, BOARD / 2, DISC);
        drawings.Draw(canvas, "sponsors/" + firm.Key, SKRect.Create(x - 5, BOARD / 2 - 5, 10, 10));
    }

    /// <summary>
    /// Only the sides follow the board's corners. The heights of shadow, case and upper edge are
    /// written out, so they must be changed along with the corners. The face stays black, as its
    /// lamps belong to the light pass.
    /// </summary>
    private static void Scoreboard(SKCanvas canvas)
    {
        var (left, right) = (board[0].X, board[1].X);
        // It hangs on the mast behind it, and throws its shadow on the crowd.
        Brush.Soft(canvas, 4, soft => soft.Fill(new SKColor(8, 14, 28, 120), (left - 6, 700), (right + 6, 706), (right + 4, 733), (left - 4, 727)));
        canvas.Fill(Brush.Hex("#2B364C"), (left - 6, 641), (right + 6, 654), (right + 6, 723), (left - 6, 717));
        canvas.Line(Brush.Hex("#8C9AB5"), 1.4, (left - 6, 641), (right + 6, 654));
        canvas.Fill(Brush.Hex("#0A0E16"), [.. board]);
    }

    /// <summary>The scoreboard's lamps: "T20", and below it the six balls of an over.</summary>
    private static void ScoreLamps(SKCanvas canvas)
    {
        (double X, double Y) At(double u, double v)
        {
            // Corners are expected in the order upper left, upper right, lower right, lower left.
            // Top and foot are each followed along their slope, so the lamps lean with the board;
            // x is taken from the upper edge alone.
            double x = board[0].X + (board[1].X - board[0].X) * u, top = board[0].Y + (board[1].Y - board[0].Y) * u, foot = board[3].Y + (board[2].Y - board[3].Y) * u;
            return (x, top + (foot - top) * v);
        }
        const double DOT = 1 / 21.0;
        string[] rows = ["#####  ###   ### ", "  #   #   # #   #", "  #       # #   #", "  #      #  #   #", "  #     #   #   #", "  #    #    #   #", "  #   #####  ### "];
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (rows[row][column] == '#')
                {
                    // Seventeen columns fill the middle of 21 steps: the first lies at 2.5 / 21 =
                    // .119 and the last at 18.5 / 21 = .881, equally far from both sides. The rows
                    // end at .61, above the balls at .83.
                    var (x, y) = At((2.5 + column) * DOT, .16 + row * .075);
                    canvas.Disc(Brush.Hex("#FFC94A"), x, y, 1.7);
                }
        string[] over = ["#E9F2FF", "#52E08A", "#E9F2FF", "#52E08A", "#E9F2FF", "#FF6A5C"];
        for (int ball = 0; ball < over.Length; ball++)
        {
            // Six balls make seven equal spaces, so a different number of balls needs the divisor
            // changed to one more than their count.
            var (x, y) = At((ball + 1) / 7.0, .83);
            canvas.Disc(Brush.Hex(over[ball]), x, y, 2.8);
        }
    }
}
