using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>How finely a ground is built for one kind of picture. Seen from above people are few and large, as the live match shows them.</summary>
/// <param name="RowDepth">metres from one row of seats to the next</param>
/// <param name="SeatWide">metres from one seat to the next</param>
/// <param name="PersonWide">how much wider than life a spectator is</param>
public sealed record Scale(double RowDepth, double SeatWide, double PersonWide, double PersonTall, int PersonDetail)
{
    public static readonly Scale Side = new(1.3, 1.12, 1.62, 1.45, 0), Above = new(2.95, 2.72, 3.7, 1.8, 1), Close = new(1.15, 1.02, 1.42, 1.3, 3);

    /// <summary>Makes a place fit a spectator, who is larger than life.</summary>
    public Frame OfPerson(Frame at) => at with { Right = at.Right * (float)PersonWide, Forward = at.Forward * (float)PersonWide, Up = at.Up * (float)PersonTall };
}

/// <summary>A place for one spectator: where he sits, and a number that makes him who he is.</summary>
public readonly record struct Seat(double R, double Bearing, double Height, int Key, bool Taken, StandPart Stand)
{
    public Vector3 Place => Mesh.Polar(R, Bearing, Height);
}

/// <summary>Builds a ground as solids. The view from the side, the one from above, the close-ups and the thumbnails are all taken of these.</summary>
public sealed partial class GroundBuilder(GroundModel ground, Scale scale)
{
    private static readonly Grain grain = new(2026);

    public Mesh Mesh { get; } = new();

    /// <summary>Close pictures need only the people between two bearings.</summary>
    public (double From, double To) Window { get; init; } = (-360, 720);

    /// <summary>... and only so many metres around a place.</summary>
    public (Vector3 Middle, double Reach) Round { get; init; } = (default, 1000);

    /// <summary>Whether the crowd is on its feet, and the seats behind it are tipped up.</summary>
    public bool Risen { get; init; }

    /// <summary>Everything but the crowd.</summary>
    public GroundBuilder Place(bool countryside = true)
    {
        Land();
        foreach (var stand in ground.Stands.Where(stand => stand.To > Window.From - 8 && stand.From < Window.To + 8))
            if (stand.Kind == Stand.Bank) Bank(stand); else Terrace(stand);
        Bridges();
        Pavilion();
        Screens();
        ScoreBoard();
        Towers(ground.Towers);
        Landmarks(0);
        Around();
        if (countryside) Countryside();
        return this;
    }

    /// <summary>Only the stands and the pavilion that the level below didn't have in this form.</summary>
    public GroundBuilder NewSince(GroundModel below)
    {
        foreach (var stand in ground.Stands)
            if (stand.Kind != Stand.Bank && !below.Stands.Any(old => old.From == stand.From && old.Kind == stand.Kind && old.OuterR == stand.OuterR)) Terrace(stand);
        if (ground.PavilionStage != below.PavilionStage) Pavilion();
        Towers(ground.Towers.Except(below.Towers));
        Landmarks(below.Level);
        Bridges();
        return this;
    }

    /// <summary>A flat sheet that shows the drawing of the land. Rings, as the view from above stretches it beyond the rope.</summary>
    private void Land()
    {
        double[] rings = [0, 12, 24, 36, 48, 58, 64, 65, 65.4, 65.8, 66.2, 66.6, 67, 68, 70, 74, 80, 90, 100, 115, 130, 150, 175, 205, 240, 280, 330, 400];
        for (int i = 1; i < rings.Length; i++) Mesh.Sweep(SKColors.Magenta, Part.Land, 0, 360, rings[i - 1], 0, rings[i], 0, 3);
    }
}
