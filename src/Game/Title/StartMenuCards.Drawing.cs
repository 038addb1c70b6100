/*
 * Builds the title page's crowd as quads: dark bodies with heads, the cards they hold, and cards
 * that dip for a moment. Place must run first: it fixes the shape and small irregularities of each
 * seat in the frame of the stand, whatever the node's size. The Fill methods read those seats, the
 * painted designs and the clock in now, and send their points through Local. FillCrowd and
 * FillCards call Measure for that, while FillDips relies on the origin and unit already set. While
 * designs change, Turned gives each seat its own progress, which bodies, heads and cards follow.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class StartMenuCards
{
    /// <summary>
    /// Sizes and offsets are shares of a seat, so they hold for seats of any shape. Tilt is the
    /// whole range in radians, half of it to either side.
    /// </summary>
    public const float BackWhite = .55f, Thinnest = .08f, CardWide = .88f, CardTall = .74f, HeldUp = .11f, Nudge = .14f, NudgeUp = .18f, Tilt = .24f,
        HeadDown = .36f, HeadSize = .178f, ShadowLead = 1.6f, DipDepth = .55f, DipWhite = .25f;

    /// <summary>
    /// Translucent, so bodies that overlapped would show as darker patches. FillCrowd puts each
    /// seat into one body only.
    /// </summary>
    private static readonly Color32 Shadow = new(0x09, 0x0D, 0x14, 158);
    private static readonly Color32[] Heads =
    [
        new(0x2A, 0x21, 0x1C, 230), new(0x3B, 0x2C, 0x23, 230), new(0x6B, 0x4A, 0x36, 230), new(0xA5, 0x7A, 0x5A, 230),
        new(0xCA, 0xA2, 0x7F, 230), new(0x1C, 0x1D, 0x22, 230), new(0x40, 0x33, 0x2B, 230),
    ];

    /// <summary>
    /// Filled once by Place and only read afterwards. Whatever changes from frame to frame is
    /// worked out from the clock instead.
    /// </summary>
    private struct Seat
    {
        public int column, row, block;

        /// <summary>Upper left, upper right, lower right, lower left, in the frame of the stand.</summary>
        public Vector2 a, b, c, d;

        /// <summary>How bright its card is.</summary>
        public float shade;

        /// <summary>How far off the seat's middle the card is held, in seats.</summary>
        public float dx, dy;

        /// <summary>The card's tilt.</summary>
        public float cos, sin;
        public Color32 head;

        /// <summary>Stays away when a design asks for empty seats.</summary>
        public bool empty;

        /// <summary>
        /// Index into a painted design. It isn't the seat's index in seats, because doors leave
        /// gaps and the order there is another.
        /// </summary>
        public readonly int Card => row * Columns + column;
        public readonly Vector2 Middle => (a + b + c + d) / 4;
    }

    private Seat[] seats = [];
    /// <summary>
    /// Indexes into seats, ordered row by row and then by column. FillCrowd needs neighbours to
    /// follow one another, while seats itself runs down the rows of one column before the next.
    /// </summary>
    private int[] byRow = [];
    private Vector2 origin, unit;

    /// <summary>A number in [0, 1) that belongs to a seat for ever.</summary>
    public static float Hash(int i, int salt)
    {
        unchecked
        {
            // The products are meant to wrap around. Salts below 7919 keep the inputs of different
            // seats apart, and a salt used twice would tie two traits together.
            uint h = ((uint)i * 7919 + (uint)salt) * 0x9E3779B1;
            h ^= h >> 15;
            h *= 0x85EBCA77;
            // Both halves stay below 2 to the power of 24, so the quotient is less than 1 and a
            // float holds it exactly.
            return ((h & 0xFFFFFF) ^ (h >> 13)) / 16777216f;
        }
    }

    private void Place()
    {
        var lights = LightRows();
        var placed = new List<Seat>(Columns * Rows);
        // first is the number of rows in the tiers before this one, which makes seat.row count
        // through the whole stand.
        for (int tier = 0, first = 0; tier < TierRows.Length; first += TierRows[tier++])
            for (int block = 0; block < Blocks; block++)
                for (int j = 0; j < Across; j++)
                    for (int r = 0; r < TierRows[tier]; r++)
                    {
                        // Neighbours in a block compute their common corners from the same
                        // fractions, so a body can stretch over several seats without a gap.
                        Vector2 Corner(int x, int y) => SeatPoint(tier, block, x / (float)Across, y / (float)TierRows[tier]);
                        var seat = new Seat { column = block * Across + j, row = first + r, block = block, a = Corner(j, r), b = Corner(j + 1, r), c = Corner(j + 1, r + 1), d = Corner(j, r + 1) };
                        // Nobody sits in a door. The missing column also ends a joined body there.
                        if (InDoor(tier, seat.Middle.X, seat.Middle.Y)) continue;
                        int i = seat.Card;
                        (seat.sin, seat.cos) = MathF.SinCos((Hash(i, 23) - .5f) * Tilt);
                        // There are seven heads, so a hash of .5 gives 3.5 and picks index 3. The
                        // 6 and the 7 must follow the length of Heads.
                        seat.head = Heads[Math.Min(6, (int)(Hash(i, 29) * 7))];
                        // The same seats are empty in every design that asks for it, about one in
                        // ten.
                        seat.empty = Hash(i, 3) < StartMenuCardDesigns.EmptySeats;
                        // One hexadecimal digit for each seat, 0 to 15. Without light rows, every
                        // seat counts as fully lit.
                        int lit = lights.Length > 0 ? Convert.ToInt32(lights[seat.row][seat.column].ToString(), 16) : 15;
                        // At full light this runs from .74 * 1.3 = .96 to nearly 1.35, and without
                        // light it starts at .41. Card has to cap the brightened channels for that
                        // reason.
                        seat.shade = (.74f + .3f * Hash(i, 13)) * (.55f + .75f * lit / 15);
                        seat.dx = (Hash(i, 17) - .5f) * Nudge;
                        // Between -.2 and -.02 of a seat. Since y grows downwards here, the card
                        // is always held somewhat above the middle.
                        seat.dy = (Hash(i, 19) - .5f) * NudgeUp - HeldUp;
                        // Seat is a struct and the list takes a copy, so every field must be set
                        // by now.
                        placed.Add(seat);
                    }
        seats = [.. placed];
        byRow = [.. Enumerable.Range(0, seats.Length).OrderBy(i => seats[i].Card)];
    }

    private void Measure()
    {
        var r = Node.Rect;
        // The height is negative because y grows downwards in the stand but upwards in the node.
        // The crop's upper left corner lands on that of the node.
        unit = new(r.width / CropWidth, -r.height / CropHeight);
        origin = new Vector2(r.x, r.Top) - unit * new Vector2(CropLeft, CropTop);
    }

    /// <summary>From the frame of the stand to the crowd's own.</summary>
    private Vector2 Local(Vector2 point) => origin + unit * point;

    /// <summary>How far a seat has turned its card, 0 to 1.</summary>
    private float Turned(in Seat seat) =>
        Math.Clamp((float)((now - changeAt - (seat.column / (double)Columns * Sweep + seat.row / (double)Rows * RowLag)) / Flip), 0, 1);

    /// <summary>
    /// A null design has nobody in it. Otherwise a seat marked empty is still taken if its card is
    /// part of the words, the picture or a star.
    /// </summary>
    private static bool Held(StartMenuCardDesigns.Painted? side, in Seat seat) =>
        side != null && (!side.emptySeats || !seat.empty || !side.plain[seat.Card]);

    /// <summary>How present somebody is on his seat, and whether his head shows.</summary>
    private (float Presence, bool Head) Crowd(in Seat seat, StartMenuCardDesigns.Painted? showing, StartMenuCardDesigns.Painted? before)
    {
        bool here = Held(showing, seat);
        if (coming == null) return (here ? 1 : 0, here);
        bool was = Held(before, seat);
        if (was == here) return (here ? 1 : 0, here);
        float p = Turned(seat), from = was ? 1 : 0;
        // The body gets ahead of the card: at p = .25 somebody arriving is already at .4, and from
        // p = .625 he is fully there. The head changes at the half, together with the card.
        return (from + Math.Clamp(ShadowLead * p, 0, 1) * ((here ? 1 : 0) - from), p < .5f ? was : here);
    }

    // The first wave runs seconds after the program's start: the runtime shall not begin it with slow code.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void FillCrowd()
    {
        Measure();
        crowdDrawnFull = CrowdFull;
        if (Painted(Showing) is not { } showing) return;
        var before = Painted(going);
        // People who sit side by side are one dark shape.
        int first = -1, last = -1;
        foreach (int i in byRow)
        {
            ref readonly var seat = ref seats[i];
            float presence = Crowd(seat, showing, before).Presence;
            // Only people who are fully present can share a shape, for it has a single alpha. A
            // new row, a new block or a gap in the columns starts another.
            bool joins = first >= 0 && presence >= 1 && seat.row == seats[last].row && seat.block == seats[last].block && seat.column == seats[last].column + 1;
            if (joins) { last = i; continue; }
            Bodies(first, last);
            first = last = presence >= 1 ? i : -1;
            // Somebody who is coming or going gets a body of his own, fainter by his presence, and
            // breaks the run.
            if (presence is > 0 and < 1) Body(seat, seat, Shadow with { a = (byte)(Shadow.a * presence) });
        }
        // The last run has no seat after it to close it.
        Bodies(first, last);
        // Heads are added in a second pass, after all bodies, so that no neighbour's body comes
        // later than a head.
        foreach (ref readonly var seat in seats.AsSpan())
            if (Crowd(seat, showing, before).Head) Head(seat);
    }

    private void Bodies(int first, int last) { if (first >= 0) Body(seats[first], seats[last], Shadow); }

    private void Body(in Seat from, in Seat to, Color32 colour) => Add(Local(from.a), Local(to.b), Local(to.c), Local(from.d), colour);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Head(in Seat seat)
    {
        // Measured by the shorter side, so the head keeps its size in a wide seat.
        float high = (seat.d - seat.a).Length(), half = MathF.Min((seat.b - seat.a).Length(), high) * HeadSize;
        // Moves down the seat and sideways with the lean of its edges. In a seat 10 high and at
        // least as wide, the head's centre is 3.6 below the middle and its half size is 1.78.
        var middle = seat.Middle + new Vector2(HeadDown * (seat.c.X + seat.d.X - seat.a.X - seat.b.X) / 2, HeadDown * high);
        Add(Local(middle + new Vector2(-half, -half)), Local(middle + new Vector2(half, -half)), Local(middle + new Vector2(half)), Local(middle + new Vector2(-half, half)), seat.head);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void FillCards()
    {
        Measure();
        var showing = Painted(Showing);
        var before = Painted(going);
        foreach (ref readonly var seat in seats.AsSpan())
        {
            var side = showing;
            float white = 0, lift = 1;
            if (coming != null)
            {
                // The card turns about its width: edge falls from 1 to 0 at p = .5 and rises
                // again. At p = .25 it is .71, which gives a lift of .71 and .16 of white.
                float p = Turned(seat), edge = MathF.Abs(MathF.Cos(MathF.PI * p));
                // The designs are swapped when the card is at its thinnest, where the jump in
                // colour shows least.
                if (p < .5f) side = before;
                white = BackWhite * (1 - edge);
                lift = MathF.Max(edge, Thinnest);
            }
            if (Held(side, seat)) Card(heldUp, seat, side!.cards[seat.Card], lift, white);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Card(SmoothQuads layer, in Seat seat, Color32 colour, float lift, float white)
    {
        var middle = seat.Middle;
        var hold = middle + new Vector2((seat.b - seat.a).Length() * seat.dx, (seat.d - seat.a).Length() * seat.dy);
        // First towards white, then times the seat's light: channel 100 at .55 white becomes 185,
        // and a shade of 1.2 makes that 222.
        byte Lit(byte channel, float shade) => (byte)MathF.Min(255, (channel + (255 - channel) * white) * shade);
        var lit = new Color32(Lit(colour.r, seat.shade), Lit(colour.g, seat.shade), Lit(colour.b, seat.shade));
        layer.Add(Corner(seat.a, seat), Corner(seat.b, seat), Corner(seat.c, seat), Corner(seat.d, seat), lit);

        Vector2 Corner(Vector2 corner, in Seat seat)
        {
            // The lift flattens the card before it is tilted, so it folds about its own slanted
            // middle line and not a level one.
            float x = (corner.X - middle.X) * CardWide, y = (corner.Y - middle.Y) * CardTall * lift;
            return Local(hold + new Vector2(x * seat.cos - y * seat.sin, y * seat.cos + x * seat.sin));
        }
    }

    private void FillDips()
    {
        if (Painted(up) is not { } side) return;
        foreach (var dip in dips)
        {
            float q = (float)((now - dip.at) / DipLasts);
            // An index into seats, unlike Card, so a dip is valid only for the seats it was chosen
            // from.
            ref readonly var seat = ref seats[dip.seat];
            if (q is <= 0 or >= 1 || !Held(side, seat)) continue;
            float s = MathF.Sin(MathF.PI * q);
            // The body goes in before the card, which is smaller than the seat and leaves part of
            // it uncovered.
            dipping.Add(Local(seat.a), Local(seat.b), Local(seat.c), Local(seat.d), Shadow);
            // Deepest halfway through, when the card has .45 of its height and .25 of white; at
            // both ends it meets the still card.
            Card(dipping, seat, side.cards[seat.Card], 1 - DipDepth * s, DipWhite * s);
        }
    }
}
