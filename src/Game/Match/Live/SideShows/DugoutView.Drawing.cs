/*
 * Paints the dugout and its people from above, in layers from the ground up. Draw lays the floor
 * or grass, the seats and the cooler or bags, then calls Man for each seat and, for a shelter,
 * Roof at the end. Places and body parts come from Dugout, in a frame whose y grows away from the
 * field; Box, Oval and Limb turn y over for the pen, so callers must not do it themselves. Man
 * takes each person's pose from poses and visibility from ShowsOf, and only reads them.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the dugout and its people look from above.</summary>
public sealed partial class DugoutView
{
    /// <summary>
    /// KERB also colours the roof's rim and the outline round every person, so a change to it shows
    /// in all of these.
    /// </summary>
    private static readonly Color FLOOR = Color.Hex("#D9D2C2"), TIER = Color.Hex("#CDC5B3"), KERB = Color.White, SEAT = Color.Hex("#69727C"), WALL = Color.Hex("#F4F1E8"),
        TIMBER = Color.Hex("#A07C4F"), TIMBER_DARK = Color.Hex("#7D5F3A"), GRASS = Color.Hex("#3E9C44"), WORN = Color.Hex("#58A851"), COOLER = Color.Hex("#F28C38"),
        LID = Color.Hex("#FFF1D0"), WILLOW = Color.Hex("#E9D3A1"), PADS = Color.Hex("#F4F1E6"), WILLOW_EDGE = Color.Hex("#8A6E3C"), HANDLE = Color.Hex("#3B2A1C"),
        GRILLE = Color.Hex("#D5DADF"), SHOE = Color.Hex("#F6F3EA");

    /// <summary>
    /// Picked by seat number modulo the length: with six entries, seats 6 to 8 look like seats 0 to
    /// 2.
    /// </summary>
    private static readonly Color[] SKINS = Hex("#E2B08A #C98F63 #A8714A #8B5A3C #D9A77C #B07B52"), HAIR = Hex("#2A1E18 #1F1A17 #3A2A20 #17120F #4A3324 #1F1A17");
    private static readonly Vector2[] GRILLE_BARS = [new(-2, -2), new(-.9f, -2.62f), new(.9f, -2.62f), new(2, -2)];

    /// <summary>Place and angle.</summary>
    private static readonly Vector3[] BAGS = [new(-9, 21.6f, 14), new(-1, 22, -8), new(8.5f, 21.4f, 6)];

    private const float ROOF = 5, ROOF_IN = 4.4f, LIGHT = .22f, CORNER = .8f;

    /// <summary>
    /// kitDark and kitLight start out clear, and whatever Man paints with them stays invisible
    /// until they are given a colour.
    /// </summary>
    private Color roof = Color.Hex("#C0473F"), kit = Color.Hex("#9E1F16"), kitDark = Color.Clear, kitLight = Color.Clear;

    private static Color[] Hex(string colours) => [.. colours.Split(' ').Select(Color.Hex)];

    // The dugout's frame has y away from the field, the node's the other way.
    private static Vector2 Up(Vector2 p) => new(p.X, -p.Y);

    /// <summary>
    /// Takes two corners with y0 nearer the field. After the flip the far edge -y1 becomes the top
    /// of the rectangle. Empty or reversed boxes draw nothing, and thin ones get a smaller corner:
    /// a kerb 1.1 deep is rounded by .55, not .8.
    /// </summary>
    private static void Box(Pen pen, float x0, float y0, float x1, float y1, Color colour)
    {
        if (x1 > x0 && y1 > y0) pen.Box(new(x0, -y1, x1 - x0, y1 - y0), MathF.Min(CORNER, MathF.Min(x1 - x0, y1 - y0) / 2), colour);
    }

    private static void Oval(Pen pen, Vector2 at, float rx, float ry, Color colour) => pen.Ellipse(Up(at), new(rx, ry), colour);

    /// <summary>
    /// A limb seen end on has no length and so no direction for a line; a disc of the same width
    /// stands in for it.
    /// </summary>
    private static void Limb(Pen pen, Vector2 from, Vector2 to, float width, Color colour)
    {
        if (from == to) pen.Disc(Up(from), width / 2, colour); else pen.Line(Up(from), Up(to), width, colour);
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        const float SIDE = Dugout.LENGTH / 2, BACK = Dugout.DEPTH;
        bool shelter = Kind == Dugout.Kind.Shelter;
        if (shelter)
        {
            Box(pen, -SIDE, 0, SIDE, BACK, FLOOR);
            // The raised tier begins at 16.3 - 4.4 = 11.9, between the two rows.
            Box(pen, -SIDE, Dugout.ROW_BACK[1] - ROOF_IN, SIDE, BACK, TIER);
            Box(pen, -SIDE, 0, SIDE, 1.1f, KERB);
        }
        else
        {
            Box(pen, -SIDE, 0, SIDE, BACK, GRASS);
            Oval(pen, new(0, .42f * BACK), 20, .36f * BACK, WORN);
        }
        for (int row = 0; row < Dugout.ROW_SEATS.Length; row++)
        {
            // Half the width of a row's bench: 21.4 for five seats and 17.1 for four, both inside
            // SIDE, which is 23.
            float half = ((Dugout.ROW_SEATS[row] - 1) * Dugout.PITCH + 8.4f) / 2, y = Dugout.ROW_BACK[row];
            Box(pen, -half, y + 1, half, y + 4, shelter ? SEAT : TIMBER);
            if (!shelter) Box(pen, -half + .6f, y + 2.7f, half - .6f, y + 3.1f, TIMBER_DARK);
        }
        if (shelter)
        {
            Box(pen, 17.6f, 3.2f, 21, 5.8f, COOLER);
            Box(pen, 17.6f, 3.2f, 21, 4.2f, LID);
        }
        else foreach (var bag in BAGS)
        {
            // Half the bag's length as a vector along its angle, so the bag is centred on its
            // place.
            var half = 1.3f * MatchLights.Toward(bag.Z);
            Limb(pen, new Vector2(bag.X, bag.Y) - half, new Vector2(bag.X, bag.Y) + half, 2.6f, kitDark.WithAlpha(everyone));
        }
        var seats = Dugout.Seats();
        // The back row goes first, so that people in front cover those behind them.
        for (int row = Dugout.ROW_SEATS.Length - 1; row >= 0; row--)
            foreach (var seat in seats)
                if (seat.row == row) Man(pen, seat);
        if (shelter) Roof(pen, SIDE, BACK);
    }

    private void Roof(Pen pen, float side, float back)
    {
        Box(pen, -side, 3.6f, -side + 1.2f, back, WALL);
        Box(pen, side - 1.2f, 3.6f, side, back, WALL);
        // The shadow's direction is given on the page and turned into the dugout's frame, so it
        // falls the right way although the dugout stands at an angle.
        var shade = Dugout.InFrame(new(1.1f, 1.6f), Dugout.AT);
        float from = back - ROOF + .6f, to = back + .6f, wide = side + .6f;
        Box(pen, -side + shade.X, from + shade.Y, side + shade.X, to + shade.Y, Color.Black.WithAlpha(.22f));
        // The same box, .3 larger on every side and painted first, leaves a rim round the roof.
        Box(pen, -wide - .3f, from - .3f, wide + .3f, to + .3f, KERB);
        Box(pen, -wide, from, wide, to, roof);
        Box(pen, -wide, from, wide, from + 1.7f, Color.White.WithAlpha(LIGHT));
        for (int i = -2; i <= 2; i++) Box(pen, 9.2f * i - .22f, from + .4f, 9.2f * i + .22f, to - .4f, Color.White.WithAlpha(.7f));
    }

    private void Man(Pen pen, Dugout.Seat seat)
    {
        float alpha = ShowsOf(seat.seat);
        if (alpha <= .004f) return;
        bool next = seat.seat == Dugout.NEXT;
        var parts = Dugout.PartsOf(poses[seat.seat], Dugout.Shade);
        float k = parts.size;
        // Stepping forward means a smaller y. Someone who stands up fully in the front row moves
        // from 7.8 to 4.6.
        var o = seat.at - new Vector2(0, parts.forward);
        Color skin = SKINS[seat.seat % SKINS.Length], hair = HAIR[seat.seat % HAIR.Length];
        // P scales body points about the person's middle, which makes a hopping figure grow in
        // place; widths and radii need the factor k separately. F multiplies the colour's own
        // alpha, so the faint shadow fades in step with the rest.
        Vector2 P(Vector2 p) => o + p * k;
        Color F(Color colour) => colour.WithAlpha(colour.a * alpha);

        // Placed from the seat and not from o, because parts.shadow already contains the step
        // forward.
        Oval(pen, seat.at + parts.shadow, 4.2f, 2.8f, F(Color.Black.WithAlpha(parts.shadowAlpha)));
        foreach (var side in (ReadOnlySpan<Dugout.Side>)[parts.left, parts.right])
        {
            Limb(pen, P(side.hip), P(side.knee), 2.3f * k, F(next ? PADS : kitDark));
            Oval(pen, P(side.shoe), 1.05f * k, 1.3f * k, F(SHOE));
        }
        // A second loop, so that both arms lie over both legs. The body comes later and covers the
        // shoulders and hips.
        foreach (var side in (ReadOnlySpan<Dugout.Side>)[parts.left, parts.right])
        {
            Limb(pen, P(side.elbow), P(side.hand), 1.5f * k, F(skin));
            Limb(pen, P(side.shoulder), P(side.elbow), 2.1f * k, F(kit));
            Oval(pen, P(side.hand), .95f * k, .95f * k, F(next ? PADS : skin));
        }
        if (next)
        {
            // The bat hangs on the right hand alone and follows it through each pose; its angle
            // goes from 184 seated to 300 standing.
            Vector2 hand = parts.right.hand, d = MatchLights.Toward(parts.bat);
            Limb(pen, P(hand), P(hand + 2.2f * d), .9f * k, F(HANDLE));
            // The edge colour is .6 wider than the blade and .1 longer at both ends, which leaves
            // an outline.
            Limb(pen, P(hand + 2.6f * d), P(hand + 7.8f * d), 2.2f * k, F(WILLOW_EDGE));
            Limb(pen, P(hand + 2.7f * d), P(hand + 7.7f * d), 1.6f * k, F(WILLOW));
        }
        Oval(pen, o, 4 * k, 2.7f * k, F(KERB));
        Oval(pen, o, 3.6f * k, 2.3f * k, F(kitDark));
        Oval(pen, P(new(0, -.15f)), 3 * k, 1.8f * k, F(kit));
        // Everyone but the next batter gets hair and a cap and is finished here; the helmet and
        // grille below are for the next batter only.
        if (!next)
        {
            Oval(pen, P(new(0, .5f)), 2.15f * k, 2.15f * k, F(hair));
            Oval(pen, P(new(0, -2.2f)), 1.9f * k, 1.5f * k, F(kitDark));
            Oval(pen, P(new(0, -.3f)), 2.25f * k, 2.25f * k, F(kitDark));
            Oval(pen, P(new(0, -.3f)), 1.8f * k, 1.8f * k, F(kitLight));
            Oval(pen, P(new(0, -.3f)), .42f * k, .42f * k, F(kitDark));
            return;
        }
        Oval(pen, P(new(0, -.2f)), 2.55f * k, 2.55f * k, F(kitDark));
        Oval(pen, P(new(0, .1f)), 1.85f * k, 1.85f * k, F(kitLight));
        // Starts at 1 because each bar joins a point to the one before it: four points, three
        // bars.
        for (int i = 1; i < GRILLE_BARS.Length; i++) Limb(pen, P(GRILLE_BARS[i - 1]), P(GRILLE_BARS[i]), .7f * k, F(GRILLE));
    }
}
