/*
 * Fills the ring between the boundary and the land beyond with small things: rope, bunting, tea
 * tent, kiosks, fences and people on foot. Around calls the parts in turn, and ground.Level and
 * ground.IsVillage decide which of them a ground gets. Most parts set a Frame at a bearing and
 * radius, build in its right, forward and up, and add their faces to the shared Mesh. Above
 * switches sizes for the view from overhead. Whatever varies is looked up in grain by a key, so a
 * changed key changes the scene.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// Between the boards and the countryside: rugs and deck chairs at first, later kiosks, tubs and queues.
public sealed partial class GroundBuilder
{
    private void Around()
    {
        Rope();
        if (ground.IsVillage) VillageThings();
        // Fences has the same border: up to level 8 its second piece runs on to bearing 111, from
        // level 9 it ends at 97.6. Both tests have to move together.
        if (ground.Level <= 8) TeaGarden();
        Bunting();
        if (!ground.IsVillage) Forecourt();
        Gates();
        Promenade();
        Fences();
        foreach (var place in Picnics) Picnic(place);
    }

    /// <summary>Strings of little flags along the top of the banks: it is a holiday in the village.</summary>
    private void Bunting()
    {
        double size = Above ? 1.7 : .8, high = Above ? 3 : 3.6;
        // A string needs its full eight degrees before the bank's end: on a bank from 20 to 40 one
        // runs from 24 to 32, and the next is dropped because 40 isn't below 40.
        foreach (var bank in ground.Stands.Where(stand => stand.Kind == Stand.Bank))
            for (double a = bank.From + 4; a + 8 < bank.To; a += 8)
            {
                double r = 86.5, foot = BankHeight(bank, r, a), next = BankHeight(bank, r, a + 8);
                Mesh.Rod(Palette.White, Mesh.Polar(r, a, foot), Mesh.Polar(r, a, foot + high + .3), .09, sides: 4);
                // The arc's length over the room for one flag: 8 degrees at 86.5 are about 12.1,
                // so 13 flags of .8 from the side or 6 of 1.7 from above.
                int flags = (int)(8 * Math.PI / 180 * r / size / 1.15);
                for (int i = 0; i < flags; i++)
                {
                    // The string hangs through between its posts.
                    double Hang(double t) => foot + (next - foot) * t + high - 1.1 * 4 * t * (1 - t);
                    // Positions run from 0 to 1 along the string, where 4t(1 - t) is 0 at the ends
                    // and 1 in the middle, the lowest point. A flag takes the middle four fifths
                    // of its share, which leaves gaps.
                    double t0 = (i + .1) / flags, t1 = (i + .9) / flags, middle = (t0 + t1) / 2;
                    var (colour, part) = i % 2 == 0 ? (Palette.Tinted, Part.Club) : (Palette.Shirts[(i / 2 + (int)a) % 9], Part.Plain);
                    // From above an upright flag would show only its edge, so there the tip is
                    // laid inwards by the flag's own size.
                    var tip = Mesh.Polar(r - (Above ? size : .2), a + 8 * middle, Hang(middle) - size);
                    Mesh.Face(colour, part | Part.Thin, Mesh.Polar(r, a + 8 * t0, Hang(t0)), Mesh.Polar(r, a + 8 * t1, Hang(t1)), tip);
                }
            }
    }

    private void Rope()
    {
        if (Above) return;
        for (double a = 0; a < 360; a += 3) Mesh.Rod(Palette.White, Mesh.Polar(GroundModel.ROPE, a, .16), Mesh.Polar(GroundModel.ROPE, a + 3, .16), .17, sides: 5);
        foreach (int end in (int[])[-1, 1])
            foreach (double v in (double[])[-.34, 0, .34]) Mesh.Rod(Brush.Hex("#F7E3A8"), new(end * 10, (float)v, 0), new(end * 10, (float)v, 1.5f), .13, sides: 6);
    }

    /// <summary>The scorers' table and the roller.</summary>
    private void VillageThings()
    {
        // The facing is the place's bearing turned by about 180, so the table looks towards the
        // middle. Move one and the other must follow, as with the tent at 104 that faces 284.
        var scorers = Frame.Facing(Mesh.Polar(82, 152.5, .1), 332);
        Mesh.Box(scorers, -2.2, 2.2, -.7, .7, .8, 1, Palette.White, Palette.DarkWood);
        Parasol(scorers.Moved(0, -.2, 0), 2.9, Palette.Shirts[0], 3.4);
        var roller = Frame.Facing(Mesh.Polar(79, 119), 40);
        Mesh.Rod(Palette.Steel, roller.At(-1.1, 0, .7), roller.At(1.1, 0, .7), .7, sides: 14);
        Mesh.Rod(Palette.Shirts[4], roller.At(0, 0, .9), roller.At(0, -2.6, 1.3), .08, sides: 4);
    }

    /// <summary>The tent beside the pavilion serves tea until a stand takes its place; once there is a forecourt, people sit around it.</summary>
    private void TeaGarden()
    {
        var tent = Frame.Facing(Mesh.Polar(86, 104), 284);
        Mesh.Box(tent, -4, 4, -5, 0, 0, 2.8, Palette.White);
        for (int i = 0; i < 4; i++) Mesh.Upright(Palette.Tinted, Part.Club, tent, -4 + i * 2, -3 + i * 2, .06, 1.2, 2.8);
        Vector3 top = tent.At(0, -2.5, 5.4);
        Vector3[] eaves = [tent.At(-4.4, -5.4, 2.7), tent.At(4.4, -5.4, 2.7), tent.At(4.4, .4, 2.7), tent.At(-4.4, .4, 2.7)];
        for (int i = 0; i < 4; i++) Mesh.Face(i % 2 == 0 ? Palette.White : Palette.Cream, eaves[i], eaves[(i + 1) % 4], top);
        // A village has the tent alone; tables, sitters and the hedge need a higher ground.
        if (ground.IsVillage) return;
        for (int i = 0; i < 7; i++)
        {
            // In a loose half circle before it, clear of the way to the gate.
            var table = Frame.Facing(Mesh.Polar(i % 2 == 0 ? 80.5 : 94.5, 99.5 + i * 2.3), 40 * i);
            Mesh.Rod(Palette.White, table.At(0, 0, .75), table.At(0, 0, .85), .9, sides: 9);
            if (i % 3 != 1) Parasol(table, 1.8, i % 2 == 0 ? Palette.Tinted : Palette.Shirts[i % 9], 2.9, i % 2 == 0 ? Part.Club : Part.Plain);
            // A seat is taken when its draw is below .8. The cast makes side 1 or -1, so table 0
            // uses keys 699 and 701, table 1 uses 709 and 711, and no two sitters share one.
            foreach (double side in (double[])[-1.5, 1.5]) if (grain.At(i, side > 0 ? 661 : 660) < .8) Walker(table.Moved(side, .2, 0), 700 + i * 10 + (int)side, side > 0 ? 270 : 90, Pose.Sits);
        }
        // A hedge keeps the garden to itself.
        Hedge(97.5, 113, .8, 99.5, 651);
    }

    private void Hedge(double from, double to, double step, double r, int key)
    {
        for (double a = from; a < to; a += step)
        {
            // The shade below hangs on the bearing, not on a count, so a hedge that starts
            // elsewhere keeps its colours wherever the bearings agree.
            var at = Mesh.Polar(r, a);
            Mesh.Ball(Frame.World, at.X, at.Y, .6, 1.15, 1.15, 1.05, Brush.Hex(grain.At((int)(a * 8), key) < .5 ? "#5FA553" : "#6FB35C"), detail: scale.PersonDetail);
        }
    }

    /// <summary>A sunshade in two tones on its pole.</summary>
    private void Parasol(Frame at, double r, SKColor colour, double high, Part part = Part.Plain)
    {
        Mesh.Rod(Palette.White, at.At(0, 0, 0), at.At(0, 0, high), .07, sides: 4);
        for (int i = 0; i < 8; i++)
        {
            double a = i * Math.PI / 4, b = (i + 1) * Math.PI / 4;
            Vector3 Hem(double turn) => at.At(r * Math.Cos(turn), r * Math.Sin(turn), high - .8);
            Mesh.Face(i % 2 == 0 ? colour : Palette.White, i % 2 == 0 ? part : Part.Plain, at.At(0, 0, high + .1), Hem(a), Hem(b));
        }
    }

    /// <summary>Kiosks, trees in tubs and tables behind the stands, where people wait for tea.</summary>
    private void Forecourt()
    {
        foreach (double a in GroundModel.Kiosks)
        {
            int key = (int)a;
            if (a is > 106 and < 160 || Math.Abs(a - GroundModel.SCOREBOARD) < 9) continue;
            if (ground.IsByTower(a, 5)) continue;
            double r = ground.KioskR(a);
            if (!GroundModel.Free(r * Math.Sin(a * Math.PI / 180), r * Math.Cos(a * Math.PI / 180), 3)) continue;
            var at = Frame.Facing(Mesh.Polar(r, a), a);
            // Whole degrees choose what stands here: 180 would give a kiosk, 181 tubs, 182 tables.
            // Shifting the bearings therefore also changes the mixture.
            switch (key % 3)
            {
                case 0:
                    Mesh.Box(at, -2.2, 2.2, -1.6, 1.6, 0, 2.5, Palette.White, Palette.White);
                    Mesh.Upright(Palette.DarkGlass, Part.Thin, at, -1.6, 1.6, 1.64, 1, 2.1);
                    for (int i = 0; i < 5; i++)
                    {
                        var (colour, part) = i % 2 == 0 ? (Palette.Tinted, Part.Club) : (Palette.White, Part.Plain);
                        Mesh.Face(colour, part, at.At(-2.5 + i, -1.8, 3), at.At(-1.5 + i, -1.8, 3), at.At(-1.5 + i, 2.7, 2.4), at.At(-2.5 + i, 2.7, 2.4));
                    }
                    // Three to six people: key 183 leaves 3 when divided by 4, so six. The first
                    // is turned by 180, back towards the kiosk.
                    for (int i = 0; i < 3 + key % 4; i++) Walker(at.Moved(-.5 + i * 1.25, 3.7 + i % 2 * .3, 0), key * 10 + i, i == 0 ? 180 : 270);
                    break;
                case 1:
                    foreach (double x in (double[])[-3, 3])
                    {
                        Mesh.Rod(Palette.Brick, at.At(x, 0, 0), at.At(x, 0, .8), .9, 1, 8);
                        Mesh.Ball(at, x, 0, 2.1, 1.25, 1.25, 1.4, Brush.Hex("#5FA553"));
                    }
                    break;
                default:
                    foreach (double x in (double[])[-2.6, 2.6])
                    {
                        Mesh.Rod(Palette.White, at.At(x, 0, .75), at.At(x, 0, .85), .9, sides: 9);
                        Parasol(at.Moved(x, 0, 0), 1.7, Palette.Tinted, 2.9, Part.Club);
                        Walker(at.Moved(x - 1.4, .4, 0), key * 10, 90);
                    }
                    break;
            }
        }
    }

    /// <summary>A white fence with a hedge behind it closes the gaps beside the sightscreens.</summary>
    private void Fences()
    {
        // Where a stand has stairs at its end, they fill the gap.
        bool Stairs(double bearing) => ground.StandAt(bearing) is { Kind: >= Stand.OpenSeats };
        // The openings between these pieces are centred on the bearings in Gates: 92.6 to 96.4
        // around 94.5, 264 to 268 around 266, 272 to 276 around 274.
        foreach (var (first, last) in ((double, double)[])[(82.4, 92.6), (96.4, ground.Level >= 9 ? 97.6 : 111), (262.4, 264), (268, 272), (276, 277.6)])
        {
            // Stairs take 1.7 degrees off an end. That can use up a short piece: 262.4 becomes
            // 264.1, beyond its end at 264, and the piece is skipped.
            double from = first + (Stairs(first - 1) ? 1.7 : 0), to = last - (Stairs(last + 1) ? 1.7 : 0);
            if (to <= from) continue;
            const double r = 75.6;
            int pales = (int)((to - from) * Math.PI / 180 * r / (Above ? 1.5 : .75));
            for (int i = 0; i <= pales; i++)
            {
                // Four degrees give 7 steps from the side and so 8 pales. A piece shorter than one
                // step has none, and Max then keeps 0 / 0 out of the bearing.
                var at = Frame.Facing(Mesh.Polar(r, from + (to - from) * i / Math.Max(1, pales)), from);
                Mesh.Box(at, -.13, .13, -.05, .05, .1, 1.15, Palette.White);
            }
            foreach (double z in (double[])[.4, .85]) Mesh.Sweep(Palette.White, Part.Plain, from, to, r + .08, z, r + .08, z + .14);
            Hedge(from + .6, to, 1.25, r + 1.5, 650);
        }
    }

    /// <summary>People who stroll around the stands, in twos and threes.</summary>
    private void Promenade()
    {
        for (int i = 0; i < (ground.IsVillage ? 0 : ground.Level * 11); i++)
        {
            // Bearings run from 162 past 360 to 454, which is 94 on the next round, so nobody
            // strolls between 94 and 162. A place refused below isn't drawn again: level 5 has at
            // most 55 groups.
            double a = 162 + 292 * grain.At(i, 670), r = ground.BuiltTo(a) + 3.4 + 5.4 * grain.At(i, 671);
            // Clear of the kiosks and tubs.
            if ((a - GroundModel.FIRST_KIOSK) % GroundModel.KIOSK_STEP is < 3 or > 10 || Math.Abs(a - GroundModel.SCOREBOARD) < 5 || ground.IsByTower(a, 3)) continue;
            // Draws below about .38 give one person, below about .77 two, above that three. They
            // share the draw for direction and so walk the same way.
            for (int k = 0; k < 1 + (int)(2.6 * grain.At(i, 672)); k++)
                Walker(Frame.Facing(Mesh.Polar(r + k * 1.15, a), a), 9000 + i * 10 + k, grain.At(i, 673) < .5 ? 90 : 270);
        }
    }

    /// <summary>Flags beside the ways in, and people on their way.</summary>
    private void Gates()
    {
        foreach (double a in (double[])[94.5, 266, 274])
        {
            double r = GroundModel.BANKS + ground.Level * .9;
            var at = Frame.Facing(Mesh.Polar(r, a), a);
            if (ground.Level >= 3 && !Above) Flag(at.Moved(2.4, 0, 0), 8, 3.4);
            // The number grows with the level and stops at nine, from level 8 on. The frame faces
            // outwards, so turns of 150 to 210 send people in towards the ground.
            for (int i = 0; i < Math.Min(9, 1 + ground.Level); i++)
                Walker(at.Moved(-1.6 + 3.2 * grain.At(i, (int)a), 1 + i * 2.1, 0), (int)a * 20 + i, 150 + 60 * grain.At(i, (int)a + 1));
        }
    }

    private void Walker(Frame at, int key, double turn, Pose pose = Pose.Stands)
    {
        double s = Math.Sin(turn * Math.PI / 180), c = Math.Cos(turn * Math.PI / 180);
        double wide = Above ? 2.2 : 1.5, tall = Above ? 1.5 : 1.4;
        var person = Person.Of(grain, key + 5000);
        // Right and forward are turned together and stay square to each other; a turn of 180
        // reverses both. The factors enlarge the person but leave the place alone.
        var frame = new Frame(at.Origin, (at.Right * (float)c + at.Forward * (float)s) * (float)wide, (at.Forward * (float)c - at.Right * (float)s) * (float)wide, at.Up * (float)tall);
        // People on foot don't rise with the crowd.
        var own = new Mesh();
        person.Build(own, frame, pose, scale.PersonDetail);
        // Only the Person bit is cleared. Others, such as Club, stay, so the mask mustn't become a
        // plain assignment.
        foreach (var face in own.Triangles) Mesh.Add(face with { Part = face.Part & ~Part.Person });
    }
}
