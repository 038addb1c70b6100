/*
 * Builds the land around the ground: trees, cars, cottages, the church and the traffic on its
 * street. Countryside goes through the lists of ground and GroundModel and gives each thing a
 * Frame, in which the helpers work in their own measures. Points pass through At and take on the
 * frame's scale; a Rod's radius doesn't, so where it must match it is multiplied by the length of
 * Up. Tree and Car add to this builder's Mesh, while the static Crown, Bush and CarInto take a
 * mesh and mostly a detail from their caller.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// The place around the ground: trees, cars, the village.
public sealed partial class GroundBuilder
{
    /// <summary>
    /// Crown picks a row by its length, so a further row is used at once, but it also gives many
    /// existing trees other colours.
    /// </summary>
    private static readonly (string Dark, string Mid, string Light)[] leaves =
    [
        ("#4C8F49", "#5FA553", "#7FBF66"), ("#5B9440", "#74AC4B", "#97C766"), ("#4A8A52", "#5FA562", "#82BE78"), ("#6B9A3E", "#88B24C", "#AACB68"),
    ];

    private void Countryside()
    {
        foreach (var tree in ground.Trees.Where(tree => InPicture(tree.U, tree.V))) Tree(tree);
        // One number picks both paint and body: a colour of .05 gives key 4, which CarInto makes a
        // van.
        foreach (var car in ground.Cars) Car(Frame.Facing(new((float)car.U, (float)car.V, 0), car.Bearing, Above ? 1.25 : 1.12), Palette.Cars.Pick(car.Colour), (int)(car.Colour * 97));
        (SKColor Wall, SKColor Roof)[] looks =
        [
            (Palette.Cream, Palette.Tiles), (Palette.White, Palette.DarkTiles), (Brush.Hex("#EBD2AE"), Palette.Tiles),
            (Palette.Brick, Palette.Slate), (Brush.Hex("#F0DDC0"), Brush.Hex("#B4774A")), (Brush.Hex("#B4543F"), Palette.DarkTiles),
        ];
        foreach (var house in GroundModel.Cottages)
        {
            // Kind is used as an index, so the order of the looks matters and a cottage's kind
            // must lie between 0 and 5. Kind 5 is also the one without a chimney.
            var (wall, roof) = looks[house.Kind];
            var at = Frame.Facing(new((float)house.U, (float)house.V, 0), house.Bearing);
            Mesh.House(at.Moved(0, 4, 0), house.Wide, 8, house.Kind == 5 ? 5.4 : 4.6, 3.6, wall, roof, 3, chimney: house.Kind != 5);
        }
        Church(Frame.Facing(new((float)GroundModel.CHURCH_U, (float)GroundModel.CHURCH_V, 0), 0));
        Traffic();
        Farmland();
    }

    /// <summary>Neither view shows more of the land; a close-up shows less still.</summary>
    private bool InPicture(double u, double v) => Above ? Math.Abs(u) < 214 && Math.Abs(v) < 154 : u is > -252 and < 170 && v is > -262 and < 280;

    /// <summary>Cars and the club's coach on the village street, each on its own side.</summary>
    private void Traffic()
    {
        foreach (var (u, left, colour) in ((double, bool, double)[])[(-196, true, .05), (-118, false, .3), (-60, true, .62), (4, false, .85), (64, true, .16), (134, false, .45)])
        {
            // The road's rise over one unit of u is its gradient. Where it climbs by 1, the slope
            // is 45 and a car on bearing 90 turns to 45, along the road.
            double slope = Math.Atan(GroundModel.RoadAt(u + 1) - GroundModel.RoadAt(u)) * 180 / Math.PI;
            // They keep to the left.
            var at = Frame.Facing(new((float)u, (float)GroundModel.RoadAt(u) + (left ? 1.6f : -1.6f), 0), (left ? 270 : 90) - slope, 1.1);
            // The entry at 4 is the coach. If it moves in the list, this test must move with it,
            // or a car drives there instead.
            if (u != 4) Car(at, Palette.Cars.Pick(colour), (int)(colour * 90)); else Coach(at);
        }
    }

    private void Coach(Frame at)
    {
        Mesh.Box(at, -1.15, 1.15, -4.8, 4.8, .4, 2.9, Palette.White, Palette.Tinted, Part.Plain, Part.Club);
        // The glass stands .03 out of the sides and .04 out of the nose, so it shows there as a
        // band; at the tail it ends inside the body and stays hidden.
        Mesh.Box(at, -1.18, 1.18, -4.5, 4.84, 1.5, 2.4, Palette.DarkGlass);
        foreach (double x in (double[])[-1.1, 1.1])
            foreach (double y in (double[])[-3.1, 3]) Mesh.Rod(Palette.Ink, at.At(x * .9, y, .5), at.At(x * 1.08, y, .5), .5 * at.Up.Length(), sides: 9);
    }

    private void Church(Frame at)
    {
        SKColor stone = Brush.Hex("#E4DFD0"), lead = Palette.Slate;
        Mesh.House(at.Moved(4, 5, 0), 19, 10, 7.5, 5.5, stone, lead, 5, door: false);
        Mesh.Box(at, -13, -6, -4, 3, 0, 17, stone);
        foreach (double z in (double[])[5, 11]) Mesh.Window(at.Moved(-9.5, 3, 0), 0, z, 1.3, 2.6);
        Mesh.Door(at.Moved(-9.5, 3, 0), 0, 0, 0, 2, 3.2);
        Mesh.Clock(at, -9.5, 3.05, 15, 1.4);
        Mesh.Box(at, -13.4, -5.6, -4.4, 3.4, 17, 17.7, Palette.White);
        // The spire's tip is above the middle of the tower, halfway between -13 and -6 and between
        // -4 and 3. Move the tower and these numbers, the clock and the door must follow.
        Vector3 top = at.At(-9.5, -.5, 30);
        Vector3[] corners = [at.At(-13, -4, 17.7), at.At(-6, -4, 17.7), at.At(-6, 3, 17.7), at.At(-13, 3, 17.7)];
        for (int i = 0; i < 4; i++) Mesh.Face(lead, corners[i], corners[(i + 1) % 4], top);
        Mesh.Ball(at, -9.5, -.5, 30.3, .5, .5, .5, Palette.Gold);
    }

    public void Tree(Tree tree)
    {
        // The place makes the key, so a tree looks the same each time it is built, and another
        // once it is moved.
        int key = (int)(tree.U * 7 + tree.V * 13);
        Crown(Mesh, Frame.World.Moved(tree.U, tree.V, 0, tree.Size), tree.Shape, key, 1);
    }

    /// <summary>A crown of a few round masses: dark below, light where the sun falls. Detail 2 and 3 are for close-ups.</summary>
    public static void Crown(Mesh mesh, Frame at, TreeShape shape, int key, int detail, bool above = false)
    {
        var (dark, mid, light) = leaves[(int)(grain.At(key, 700) * leaves.Length)];
        mesh.Rod(Palette.DarkWood, at.At(0, 0, 0), at.At(0, 0, 4), .42 * at.Up.Length(), .3 * at.Up.Length(), 6);
        if (shape == TreeShape.Pine)
        {
            for (int i = 0; i < 4; i++)
            {
                // Tiers start 2.1 apart but are 3.5 high, so each reaches 1.4 into the next and no
                // trunk shows between them.
                double low = 1.6 + i * 2.1, wide = 3.1 - i * .66;
                // Each tier ends in the tips of its branches: from above a star on a star.
                int tips = detail > 1 ? 13 : 7;
                Vector3 top = at.At(0, 0, low + 3.5);
                Vector3 Hem(int n)
                {
                    // Even points are tips at full width, odd ones notches drawn in to .82 and
                    // raised by .3. The share of i turns each tier against the one below.
                    double a = Math.PI * (n + i * .7) / tips, r = n % 2 == 0 ? wide : wide * .82;
                    return at.At(r * Math.Cos(a), r * Math.Sin(a), low + n % 2 * .3);
                }
                var green = Brush.Hex(i switch { 0 => "#3C7A55", 1 => "#458760", 2 => "#50946A", _ => "#5DA277" });
                // The last point, twice the number of tips, is even and one full turn on from
                // point 0, so the star closes without a gap.
                for (int n = 0; n < tips * 2; n++) mesh.Face(green, top, Hem(n), Hem(n + 1));
            }
            return;
        }
        double tall = shape == TreeShape.Tall ? 1.7 : 1, slim = shape == TreeShape.Tall ? .62 : 1;
        mesh.Ball(at, 0, 0, 5.4 * tall, 3.4 * slim, 3.4 * slim, 2.7 * tall, Brush.Hex(mid), detail: detail + 1);
        int lumps = shape == TreeShape.Tall ? 3 : 6;
        for (int i = 0; i < lumps; i++)
        {
            // A mass moves by at most half its share of the circle: with six, neighbours stay 30
            // to 90 degrees apart. The keys for angle, size and height lie ten apart, so more than
            // ten masses would share draws.
            double a = 2 * Math.PI * (i + .5 * grain.At(key, 710 + i)) / lumps, out_ = 2.1 * slim, size = 1.7 + .6 * grain.At(key, 720 + i);
            double high = (4.4 + 1.1 * grain.At(key, 730 + i)) * tall, wide = size * slim;
            mesh.Ball(at, out_ * Math.Cos(a), out_ * Math.Sin(a), high, wide, wide, size * .95 * tall, Brush.Hex(i % 3 == 0 ? mid : dark), detail: detail);
        }
        // The picture's own upper left: that isn't the same side of the crown in both views.
        double sunny = above ? .7 : -.7;
        if (detail > 2)
        {
            // Close by, the sun falls on several masses of leaves.
            for (int i = 0; i < 7; i++)
            {
                // Steps of 2.4 radians, close to the golden angle, with a radius that grows by the
                // root of i spread the masses evenly, from 0 out to 1.96 on a round crown.
                double a = i * 2.4, r = .8 * Math.Sqrt(i) * slim, size = (1.5 + .4 * grain.At(key, 740 + i)) * (slim + 1) / 2;
                // Roughly the height of the big ball's surface at this distance: 7.96 for the
                // first mass of a round crown, 7.11 for the last. The cap at .7 keeps the root
                // above zero; on a tall crown the last mass, at .74, meets it.
                double up = 5.4 * tall + 2.6 * tall * Math.Sqrt(1 - Math.Min(.7, Math.Pow((r + .6) / (3.4 * slim), 2)));
                var tone = Brush.Mix(Brush.Hex(mid), Brush.Hex(light), .85 - i * .09);
                // The centre sinks by .62 of the size and the ball rises .8 above it, so only a
                // low cap stands out of the crown.
                mesh.Ball(at, r * Math.Cos(a) + sunny * slim, r * Math.Sin(a) - .7 * slim, up - size * .62, size, size, size * .8, tone, detail: detail);
            }
            return;
        }
        mesh.Ball(at, sunny * slim, -.7 * slim, 6.9 * tall, 2.1 * slim, 2.1 * slim, 1.5 * tall, Brush.Hex(light), detail: detail);
        if (shape == TreeShape.Round) mesh.Ball(at, -1.3 * sunny, .5, 6.6, 1.5, 1.5, 1.2, Brush.Hex(light), detail: detail);
    }

    /// <summary>
    /// Bush multiplies by a fixed 4, so that number has to change along with the count of colours.
    /// </summary>
    private static readonly SKColor[] bushes = [Brush.Hex("#5FA04C"), Brush.Hex("#6CAC52"), Brush.Hex("#548F49"), Brush.Hex("#78B356")];

    /// <summary>One round piece of a hedge.</summary>
    public static void Bush(Mesh mesh, double u, double v, double size, int key, int detail = 1) =>
        mesh.Ball(Frame.World, u, v, .1, size, size, size * 1.05, bushes[(int)(4 * grain.At(key, 810))], detail: detail, from: -.1);

    /// <summary>A small car with round corners: its nose points forward.</summary>
    public void Car(Frame at, SKColor paint, int key) => CarInto(Mesh, at, paint, key, 0);

    public static void CarInto(Mesh mesh, Frame at, SKColor paint, int key, int detail)
    {
        // Half widths from the tail to the nose.
        (double Y, double W)[] body = [(-2.2, .66), (-2.05, .84), (-1.4, .9), (1.3, .9), (1.95, .82), (2.2, .6)];
        (double, double)[] outline = [.. body.Select(p => (p.W, p.Y)), .. body.Reverse().Select(p => (-p.W, p.Y))];
        // The outline runs up one side from tail to nose and back down the other, mirrored. The
        // dark floor below reaches .01 into the body, so no slit opens between them.
        mesh.Prism(at, .35, .95, paint, Brush.Dark(paint, .12), Part.Plain, outline);
        mesh.Prism(at, .18, .36, Palette.Ink, Palette.Ink, Part.Plain, outline);
        // Keys that leave 4 when divided by 5 are vans: in Traffic, .05 and .16 give 4 and 14, the
        // others are cars.
        bool van = key % 5 == 4;
        double back = van ? -2.0 : -1.55, front = van ? 1.1 : .95, high = van ? 1.85 : 1.5, w0 = .8, w1 = .66;
        // The cabin: sloping glass, then the roof.
        Vector3 P(double x, double y, double z) => at.At(x, y, z);
        Vector3[] low = [P(-w0, back, .95), P(w0, back, .95), P(w0, front, .95), P(-w0, front, .95)];
        double rb = back + (van ? .15 : .45), rf = front - .65;
        Vector3[] top = [P(-w1, rb, high), P(w1, rb, high), P(w1, rf, high), P(-w1, rf, high)];
        // Both rings list their corners in the same order, so side i joins corners i and i + 1.
        // Side 2 is the windscreen, the one a van keeps in glass.
        for (int i = 0; i < 4; i++) mesh.Face(van && i != 2 ? paint : Palette.DarkGlass, low[i], low[(i + 1) % 4], top[(i + 1) % 4], top[i]);
        mesh.Face(Brush.Light(paint, .1), top);
        foreach (int side in (int[])[-1, 1])
        {
            // The radius equals the axle's height, both scaled, so the wheels touch the ground at
            // any size of car.
            foreach (double y in (double[])[-1.35, 1.35]) mesh.Rod(Palette.Ink, at.At(side * .72, y, .36), at.At(side * .94, y, .36), .36 * at.Up.Length(), sides: detail > 0 ? 16 : 8);
            mesh.Ball(at, side * .56, 2.1, .68, .17, .12, .12, Palette.Lamp, detail: detail > 0 ? 1 : 0);
            mesh.Ball(at, side * .6, -2.12, .7, .15, .1, .1, Brush.Hex("#C23A34"), detail: detail > 0 ? 1 : 0);
            if (detail > 0)
            {
                mesh.Ball(at, side * 1.0, .72, 1.0, .12, .09, .09, paint);
                mesh.Rod(Brush.Dark(paint, .2), at.At(side * .9, .1, .9), at.At(side * .9, .1, .45), .012, sides: 3, part: Part.Thin);
            }
        }
        if (detail == 0) return;
        // Bonnet lines, wipers, a number plate, a roof rail.
        foreach (int side in (int[])[-1, 1])
        {
            // The bonnet ends at .95; at .965 these lines lie just on top of it instead of sinking
            // in.
            mesh.Rod(Brush.Dark(paint, .16), P(side * .5, 1.0, .965), P(side * .42, 2.05, .965), .014, sides: 3, part: Part.Thin);
            mesh.Rod(Palette.Steel, P(side * .56, rb + .1, high + .03), P(side * .56, rf - .1, high + .03), .03, sides: 5);
        }
        mesh.Box(at, -.26, .26, 2.18, 2.23, .42, .55, Palette.White);
    }
}
