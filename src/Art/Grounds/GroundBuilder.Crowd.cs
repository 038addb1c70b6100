using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>One spectator: he keeps his place and his looks in every pose and every view.</summary>
/// <param name="Lawn">sits on the grass or on a folding chair</param>
public readonly record struct Spectator(Vector3 Place, double Faces, int Key, bool Lawn)
{
    public Person Looks(Grain grain) => Person.Of(grain, Key);
}

// The crowd.
public sealed partial class GroundBuilder
{
    public List<Spectator> Spectators()
    {
        var all = new List<Spectator>();
        foreach (var stand in ground.Stands)
            if (stand.Kind == Stand.Bank) OnTheGrass(stand, all);
            else all.AddRange(Seats(stand).Where(seat => seat.Taken).Select(seat => new Spectator(seat.Place with { Z = (float)seat.Height + .5f }, seat.Bearing + 180, seat.Key, false)));
        return all;
    }

    /// <summary>Families on rugs, a few on deck chairs, some on their feet at the top of the bank.</summary>
    private void OnTheGrass(StandPart bank, List<Spectator> all)
    {
        double pitch = scale.SeatWide * 1.06;
        for (double r = 75.8; r < 85; r += scale.RowDepth * 1.12)
            for (double a = bank.From + 2; a < bank.To - 2; a += pitch / r * 180 / Math.PI)
            {
                int key = (int)(a * 9) * 100 + (int)(r * 7);
                // They sit together: some places are full and others empty.
                double company = grain.Smooth(a / 3.4 + r * .09, r / 3.1);
                if (company + .34 * grain.At(key, 610) < (Above ? .69 : .74)) continue;
                double bearing = a + .5 * (grain.At(key, 611) - .5), at = r + .8 * (grain.At(key, 612) - .5);
                all.Add(new(Mesh.Polar(at, bearing, BankHeight(bank, at, bearing) + .05), bearing + 180 + 24 * (grain.At(key, 613) - .5), key, true));
            }
    }

    /// <summary>The rugs with a basket: on the banks, or in the meadows when there are none left.</summary>
    public IEnumerable<Vector3> Picnics
    {
        get
        {
            foreach (var bank in ground.Stands)
                if (bank.Kind == Stand.Bank)
                    for (double a = bank.From + 7; a < bank.To - 5; a += 15) yield return Mesh.Polar(84.2, a, BankHeight(bank, 84.2, a));
            // ... and none where the last roofs cover the way to the gates.
            if (ground.Level is >= 3 and < 10) foreach (var (u, v) in GroundModel.Meadows) yield return new((float)u, (float)v, 0);
        }
    }

    private void Picnic(Vector3 place)
    {
        var at = Frame.Facing(place + new Vector3(0, 0, .06f), Mesh.Bearing(place.X, place.Y) + 170);
        int key = (int)Math.Abs(place.X * 5 + place.Y * 3);
        double size = scale.PersonWide * (Above ? .66 : .9);
        // A rug in checks or stripes.
        SKColor first = Palette.Shirts.Pick(grain.At(key, 641)), second = key % 3 == 0 ? Palette.Cream : Palette.White;
        for (int i = 0; i < 36; i++)
        {
            double x = (i % 6 - 3) * size * .42, y = (i / 6 - 3) * size * .42;
            Mesh.Flat((key % 4 == 1 ? i / 6 : i % 6 + i / 6) % 2 == 0 ? second : first, Part.Thin, at, x, x + size * .42, y, y + size * .42, .05);
        }
        Mesh.Box(at, -.34 * size, .1 * size, -.2 * size, .1 * size, .05, .5, Palette.Wood, Palette.DarkWood);
        if (key % 2 == 0) Parasol(at.Moved(.2 * size, -1.5 * size, 0), 1.15 * size, Palette.Shirts.Pick(grain.At(key, 640)), 3.2);
        foreach (var (x, y, turn) in ((double, double, double)[])[(-1.15, .1, 80), (1.15, .2, 280), (.25, -1.1, 0)]) Walker(at.Moved(x * size, y * size, 0), key + (int)(x * 10), turn, Pose.Sits);
    }

    /// <summary>Adds the crowd, all seated or all on their feet with arms raised.</summary>
    public GroundBuilder Crowd(bool cheering) =>
        Crowd(fan => !cheering ? fan.Lawn && grain.At(fan.Key, 620) < .1 ? Pose.Stands : Pose.Sits : grain.At(fan.Key, 621) < .78 ? Pose.Cheers : Pose.Waves);

    /// <summary>Adds everybody in a pose of his own; whoever has none is left out.</summary>
    public GroundBuilder Crowd(Func<Spectator, Pose?> poseOf)
    {
        foreach (var fan in Spectators())
        {
            double bearing = fan.Faces - 180;
            if (bearing < Window.From || bearing > Window.To || Vector3.Distance(fan.Place, Round.Middle) > Round.Reach || poseOf(fan) is not { } pose) continue;
            if (fan.Lawn && pose == Pose.Sits && fan.Key % 3 == 0) Rug(Frame.Facing(fan.Place, fan.Faces), fan.Key);
            fan.Looks(grain).Build(Mesh, FrameOf(fan, pose), pose, scale.PersonDetail, SwayOf(fan));
        }
        return this;
    }

    /// <summary>Which way he leans with his arms up, -1 to 1.</summary>
    public double SwayOf(Spectator fan) => 2 * grain.At(fan.Key, 622) - 1;

    /// <summary>Where a spectator's feet or seat are in a pose: whoever is up stands where he sat.</summary>
    public Frame FrameOf(Spectator fan, Pose pose)
    {
        var at = scale.OfPerson(Frame.Facing(fan.Place, fan.Faces));
        if (pose is Pose.Sits or Pose.Stands && fan.Lawn) return at;
        if (Above) return InStand(at, pose);
        return fan.Lawn ? at : at.Moved(0, .06, -.32);
    }

    /// <summary>From above one would only see hats: everybody in a stand leans back and shows his shirt and hands, and grows as he rises.</summary>
    public static Frame InStand(Frame at, Pose pose) => at.Moved(0, -.1, -.2, pose == Pose.Sits ? 1.34 : 1.5).Tilted(0, -30);

    private void Rug(Frame at, int key)
    {
        // Wool in two tones: a white border would make a playing card of it.
        var colour = Brush.Mix(Palette.Shirts.Pick(grain.At(key, 630)), Palette.Cream, .22);
        double wide = scale.PersonWide * .62;
        void Woven(SKColor tone, double from, double to, double up) =>
            Mesh.Face(tone, Part.Thin, at.At(from, -wide * .8, .09 + up), at.At(to, -wide * .8, .09 + up), at.At(to, wide, .03 + up), at.At(from, wide, .03 + up));
        Woven(colour, -wide, wide, 0);
        foreach (double x in (double[])[-.78, -.1, .58]) Woven(Brush.Light(colour, .45), wide * x, wide * (x + .2), .03);
    }
}
