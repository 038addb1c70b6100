/*
 * Lays out the country around the ground: field hedges with gates, cottage gardens, a churchyard,
 * the hedge around the precinct, the oak's bench, and the bales, fruit trees or animals of the
 * fields. Farmland runs through it all once, taking the layout from GroundModel and adding shapes
 * to the shared Mesh. Field hedges, gates and field life must pass OnLand; the gardens, the
 * churchyard and the precinct hedge follow their own rules. Variation is read from grain by a key
 * and a channel number, so changing a key, a channel or the order of the hedges changes the
 * picture.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// What grows and grazes around the ground.
public sealed partial class GroundBuilder
{
    private void Farmland()
    {
        int number = 0;
        foreach (var (from, to) in GroundModel.Hedges) FieldHedge(from, to, ++number);
        foreach (var house in GroundModel.Cottages.Where(house => InPicture(house.U, house.V))) Garden(house);
        Churchyard();
        Bounds();
        for (int column = 0; column < GroundModel.FIELD_COLUMNS; column++)
            for (int row = 0; row < GroundModel.FIELD_ROWS; row++)
                if (GroundModel.LifeOf(column, row) is not FieldLife.None and var life) Life(column, row, life);
    }

    /// <summary>Whether something may stand there: off the roads and outside everything that the ground has laid around itself.</summary>
    private bool OnLand(double u, double v, double room)
    {
        // The margin is added to whichever reaches further at this bearing, the buildings or the
        // banks. The room asked for widens this circle and the Free test, but not the test for
        // woods.
        double built = Math.Max(ground.BuiltTo(Mesh.Bearing(u, v)), GroundModel.BANKS) + (ground.IsVillage ? 6 : 16);
        return InPicture(u, v) && Math.Sqrt(u * u + v * v) > built + room && GroundModel.Free(u, v, room) && GroundModel.Wood(u, v) < .05;
    }

    private void Bush(double u, double v, double size, int key) => Bush(Mesh, u, v, size, key);

    private void FieldHedge((double U, double V) from, (double U, double V) to, int number)
    {
        // The gate falls between 30 and 70 per cent of the way along. P below takes a distance
        // from the start, not a share of the length.
        double length = Math.Sqrt(Math.Pow(to.U - from.U, 2) + Math.Pow(to.V - from.V, 2)), gate = length * (.3 + .4 * grain.At(number, 811));
        (double U, double V) P(double t) => (from.U + (to.U - from.U) * t / length, from.V + (to.V - from.V) * t / length);
        for (double t = 0; t < length; t += 1.45)
        {
            // Steps of 1.45 never give the same whole number twice, so each bush of a hedge has
            // its own key: the third bush of hedge 2, at 2.9, gets 202. Keys of different hedges
            // stay apart while a hedge is shorter than 100.
            int key = number * 100 + (int)t;
            var (u, v) = P(t);
            // Bushes shift by up to .25 along the hedge, so a gap of 2.6 keeps their middles at
            // least 2.35 from the gate's, clear of the posts at 2.1.
            if (Math.Abs(t - gate) < 2.6 || !OnLand(u, v, 1)) continue;
            Bush(u + .5 * grain.At(key, 812) - .25, v + .5 * grain.At(key, 813) - .25, 1.05 + .5 * grain.At(key, 814), key);
        }
        var (gu, gv) = P(gate);
        // The gate needs more room than a bush, so a hedge may keep its gap and have no gate in
        // it.
        if (!OnLand(gu, gv, 3)) return;
        // Turned a quarter from the hedge's direction, so that the frame's x runs along the hedge
        // and the posts stand in line with it.
        var at = Frame.Facing(new((float)gu, (float)gv, 0), Mesh.Bearing(to.U - from.U, to.V - from.V) + 90);
        foreach (double post in (double[])[-2.1, 2.1]) Mesh.Rod(Palette.White, at.At(post, 0, 0), at.At(post, 0, 1.7), .18, sides: 5);
        foreach (double bar in (double[])[.45, .9, 1.35]) Mesh.Rod(Palette.White, at.At(-2.1, 0, bar), at.At(2.1, 0, bar), .1, sides: 4);
    }

    /// <summary>A hedge around the ground, open where people come in; and the bench around the oak.</summary>
    private void Bounds()
    {
        for (double a = 0; a < 360; a += .78)
        {
            var at = Mesh.Polar(ground.Precinct(a) + (ground.IsVillage ? 5.4 : 15.2), a);
            // Openings are in degrees: a pavilion 40 wide would clear 16.8 to either side. The
            // plain difference does not wrap, so that opening must not cross bearing 0. At a
            // village ground the first one runs on to 116.
            bool way = a is > 91 and < 99 or > 262 and < 278 || Math.Abs(a - GroundModel.PAVILION) < ground.PavilionWidth * .42;
            // At a small ground cars and the ice-cream van come up to the grass.
            way |= ground.IsVillage && (Math.Abs(a - GroundModel.VAN) < 4 || a is > 99 and < 116);
            if (!way && GroundModel.Free(at.X, at.Y, .5)) Bush(at.X, at.Y, .98 + .3 * grain.At((int)(a * 9), 815), (int)(a * 11));
        }
        var oak = Frame.World with { Origin = new((float)GroundModel.OAK_U, (float)GroundModel.OAK_V, 0) };
        Mesh.Rod(Palette.White, oak.At(0, 0, .1), oak.At(0, 0, .75), 2, sides: 12);
        // Narrower and .05 higher than the white drum, so its top shows and leaves a white ring
        // around it.
        Mesh.Rod(Palette.Hedge, oak.At(0, 0, .7), oak.At(0, 0, .8), 1.35, sides: 12);
    }

    /// <summary>A hedge around it, a tree, flowers along the wall.</summary>
    private void Garden(Cottage house)
    {
        var (left, top, right, bottom) = GroundModel.GardenOf(house);
        double path = house.U;
        // V grows from top to bottom, so a road at a larger V passes the bottom hedge. This
        // decides the side for the path and flowers; the tree goes to the opposite one.
        bool streetBelow = house.V < GroundModel.RoadAt(house.U);
        int key = (int)(house.U * 3 + house.V * 7);
        void Row(double u0, double v0, double u1, double v1)
        {
            // Adding both differences gives the length only because each row runs along one axis.
            double length = Math.Abs(u1 - u0) + Math.Abs(v1 - v0);
            for (double t = 0; t <= length; t += 1.05)
            {
                double u = u0 + (u1 - u0) * t / length, v = v0 + (v1 - v0) * t / length;
                // Only the hedge on the street opens for the path. Comparing doubles exactly works
                // here because the same variables are handed in unchanged.
                if (v0 == v1 && v0 == (streetBelow ? bottom : top) && Math.Abs(u - path) < 1.6) continue;
                Bush(u, v, .74 + .14 * grain.At(key + (int)(t * 9), 820), key + (int)(t * 7) + (int)u0);
            }
        }
        Row(left, top, right, top);
        Row(left, bottom, right, bottom);
        Row(left, top, left, bottom);
        Row(right, top, right, bottom);
        double corner = grain.At(key, 821) < .5 ? left + 2.1 : right - 2.1;
        Tree(new(corner, streetBelow ? top + 2.2 : bottom - 2.2, .42 + .16 * grain.At(key, 822), grain.At(key, 823) < .8 ? TreeShape.Round : TreeShape.Tall));
        // Seven places from 1.6 inside the left hedge to 1.6 inside the right one; those on the
        // path stay empty.
        for (int i = 0; i < 7; i++)
        {
            double u = left + 1.6 + (right - left - 3.2) * i / 6, v = streetBelow ? bottom - 1.5 : top + 1.5;
            if (Math.Abs(u - path) > 1.4) Mesh.Ball(Frame.World, u, v, .3, .42, .42, .42, Palette.Shirts.Pick(grain.At(key + i, 824)), detail: 0);
        }
    }

    /// <summary>Old stones between dark yews.</summary>
    private void Churchyard()
    {
        // Eight stones in the first row and seven in the second: stone 8 starts again at the left,
        // 2.4 further on.
        for (int i = 0; i < 15; i++)
        {
            var at = Frame.Facing(new((float)(GroundModel.CHURCH_U - 13 + i % 8 * 2.2), (float)(GroundModel.CHURCH_V + 8.2 + i / 8 * 2.4), 0), 0);
            Mesh.Box(at, -.42, .42, -.14, .14, 0, 1.1, Palette.Paper, Palette.Slab);
        }
        foreach (double side in (double[])[-15.5, 18]) Tree(new(GroundModel.CHURCH_U + side, GroundModel.CHURCH_V + 6, .8, TreeShape.Tall));
    }

    private void Life(int column, int row, FieldLife life)
    {
        int key = column * 131 + row * 17;
        // The corners go around the field. P blends them, so P(0, 0) is a, P(1, 1) is c, and
        // shares between 0 and 1 follow even a crooked field.
        var (a, b, c, d) = (GroundModel.Corner(column, row), GroundModel.Corner(column + 1, row), GroundModel.Corner(column + 1, row + 1), GroundModel.Corner(column, row + 1));
        (double U, double V) P(double s, double t) =>
            ((a.U * (1 - s) + b.U * s) * (1 - t) + (d.U * (1 - s) + c.U * s) * t, (a.V * (1 - s) + b.V * s) * (1 - t) + (d.V * (1 - s) + c.V * s) * t);
        if (life is FieldLife.Bales or FieldLife.Orchard)
        {
            // In rows, as they were made and planted.
            int across = life == FieldLife.Bales ? 5 : 7, down = life == FieldLife.Bales ? 4 : 6;
            for (int i = 0; i < across * down; i++)
            {
                double shift = life == FieldLife.Bales ? .1 : .02;
                // Before the shift, bale 7 is in column 2 and row 1: s = .14 + .72 * 2 / 4 = .5
                // and t = .16 + .68 / 3, about .39. Bales stray by up to .05 of the field, trees
                // by .01.
                var (u, v) = P(.14 + .72 * (i % across) / (across - 1) + shift * (grain.At(key + i, 830) - .5), .16 + .68 * (i / across) / (down - 1) + shift * (grain.At(key + i, 831) - .5));
                // About a quarter of the bales are left out, but no tree is for that reason.
                if (!OnLand(u, v, 3) || (life == FieldLife.Bales && grain.At(key + i, 832) < .25)) continue;
                if (life == FieldLife.Orchard) Tree(new(u, v, .5 + .08 * grain.At(key + i, 833), TreeShape.Round));
                else Bale(u, v, 30 * grain.At(key, 834) + 14 * grain.At(key + i, 835));
            }
            return;
        }
        // A herd keeps together and looks about the same way.
        double s0 = .3 + .4 * grain.At(key, 836), t0 = .3 + .4 * grain.At(key, 837), way = 360 * grain.At(key, 838);
        for (int i = 0; i < (life == FieldLife.Sheep ? 14 : 8); i++)
        {
            // The herd's middle lies between .3 and .7 and each animal strays by up to .25, so
            // shares stay within .05 and .95. One that fails OnLand is dropped, not moved.
            var (u, v) = P(s0 + .5 * (grain.At(key + i, 839) - .5), t0 + .5 * (grain.At(key + i, 840) - .5));
            if (OnLand(u, v, 3)) Grazer(Frame.Facing(new((float)u, (float)v, 0), way + 110 * (grain.At(key + i, 841) - .5), life == FieldLife.Sheep ? 1.5 : 1.9), life == FieldLife.Sheep, key + i);
        }
    }

    /// <summary>Straw rolled up, with the darker winding at its ends.</summary>
    private void Bale(double u, double v, double bearing)
    {
        var at = Frame.Facing(new((float)u, (float)v, 0), bearing);
        Mesh.Rod(Brush.Hex("#E3BE62"), at.At(-1, 0, 1.05), at.At(1, 0, 1.05), 1.1, sides: 12);
        // The discs begin .01 beyond the ends of the roll, so the two surfaces don't coincide.
        foreach (int side in (int[])[-1, 1]) Mesh.Rod(Brush.Hex("#C99F49"), at.At(side * 1.01, 0, 1.05), at.At(side * 1.03, 0, 1.05), .62, sides: 10);
    }

    private void Grazer(Frame at, bool sheep, int key)
    {
        SKColor coat = sheep ? Palette.White : grain.At(key, 842) < .5 ? Brush.Hex("#A9683F") : Palette.White, dark = sheep ? Brush.Hex("#4A4340") : Brush.Hex("#7A4A30");
        Mesh.Ball(at, 0, 0, .78, .36, .68, .4, coat, detail: 1);
        Mesh.Ball(at, 0, .82, .62, .17, .26, .2, dark, detail: 0);
        if (!sheep) Mesh.Ball(at, .1, -.2, .86, .3, .3, .34, dark, detail: 0);
        // The points carry the frame's scale but a rod's thickness does not, so it is multiplied
        // by hand: .105 for a sheep at 1.5.
        foreach (var (x, y) in ((double, double)[])[(-.2, -.42), (.2, -.42), (-.2, .42), (.2, .42)]) Mesh.Rod(dark, at.At(x, y, 0), at.At(x, y, .6), .07 * at.Up.Length(), sides: 4);
    }
}
