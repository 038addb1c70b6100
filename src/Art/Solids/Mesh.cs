using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>What the game may do with a painted surface.</summary>
[Flags]
public enum Part : byte
{
    Plain = 0,
    /// <summary>Painted white and worn in the club's colour.</summary>
    Club = 1,
    /// <summary>Painted white and worn in the tone of the seats.</summary>
    Seat = 2,
    /// <summary>Belongs to a spectator: it may stand up and cheer.</summary>
    Person = 4,
    /// <summary>Shines by itself: no shade falls on it.</summary>
    Bright = 8,
    /// <summary>Takes its colour from the drawing of the land.</summary>
    Land = 16,
    /// <summary>Casts no shadow: thin things that would only blur what lies below.</summary>
    Thin = 32,
    /// <summary>Painted once with everything and once alone, so that the game can move it.</summary>
    Apart = 64,
}

[StructLayout(LayoutKind.Sequential)]
public struct Triangle
{
    public Vector3 A, B, C, NormalA, NormalB, NormalC;
    public SKColor Colour;
    public Part Part;
}

/// <summary>A place to build on: its own right, forward and up, which may be longer than a metre.</summary>
public readonly record struct Frame(Vector3 Origin, Vector3 Right, Vector3 Forward, Vector3 Up)
{
    public static readonly Frame World = new(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ);

    public Vector3 At(double x, double y, double z) => Origin + Right * (float)x + Forward * (float)y + Up * (float)z;

    /// <summary>Stands at a point and looks in a direction of the plane (degrees, 0 along v, 90 along u).</summary>
    public static Frame Facing(Vector3 at, double bearing, double size = 1)
    {
        double a = bearing * Math.PI / 180;
        float s = (float)(Math.Sin(a) * size), c = (float)(Math.Cos(a) * size);
        return new(at, new(-c, s, 0), new(s, c, 0), new(0, 0, (float)size));
    }

    public Frame Moved(double x, double y, double z, double size = 1) => new(At(x, y, z), Right * (float)size, Forward * (float)size, Up * (float)size);

    /// <summary>Leans over to a side and forward, in degrees.</summary>
    public Frame Tilted(double side, double forward = 0)
    {
        var turn = Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Forward), (float)(side * Math.PI / 180)) * Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Right), (float)(forward * Math.PI / 180));
        return new(Origin, Vector3.TransformNormal(Right, turn), Vector3.TransformNormal(Forward, turn), Vector3.TransformNormal(Up, turn));
    }
}

/// <summary>Solids in metres: u to the right of the side view, v towards its viewer, h up. Every picture of a place is taken of these.</summary>
public sealed partial class Mesh
{
    private readonly List<Triangle> triangles = [];

    public ReadOnlySpan<Triangle> Triangles => CollectionsMarshal.AsSpan(triangles);
    public int Count => triangles.Count;

    public static Vector3 Polar(double r, double bearing, double h = 0)
    {
        double a = bearing * Math.PI / 180;
        return new((float)(r * Math.Sin(a)), (float)(r * Math.Cos(a)), (float)h);
    }

    /// <summary>The bearing at which a place lies, in degrees.</summary>
    public static double Bearing(double u, double v) => Math.Atan2(u, v) * 180 / Math.PI;

    public void Add(Mesh other) => triangles.AddRange(other.Triangles);

    public void Add(Triangle triangle) => triangles.Add(triangle);

    /// <summary>What is painted in one colour, by itself.</summary>
    public Mesh Only(SKColor colour)
    {
        var mesh = new Mesh();
        mesh.triangles.AddRange(triangles.Where(triangle => triangle.Colour == colour));
        return mesh;
    }

    public void Face(SKColor colour, Part part, Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        if (length < 1e-9f) return;
        normal /= length;
        triangles.Add(new() { A = a, B = b, C = c, NormalA = normal, NormalB = normal, NormalC = normal, Colour = colour, Part = part });
    }

    public void Smooth(SKColor colour, Part part, Vector3 a, Vector3 b, Vector3 c, Vector3 na, Vector3 nb, Vector3 nc) =>
        triangles.Add(new() { A = a, B = b, C = c, NormalA = na, NormalB = nb, NormalC = nc, Colour = colour, Part = part });

    /// <summary>A flat face with its corners in order.</summary>
    public void Face(SKColor colour, Part part, params ReadOnlySpan<Vector3> corners)
    {
        for (int i = 2; i < corners.Length; i++) Face(colour, part, corners[0], corners[i - 1], corners[i]);
    }

    public void Face(SKColor colour, params ReadOnlySpan<Vector3> corners) => Face(colour, Part.Plain, corners);

    /// <summary>A sheet upright in a frame: a pane, a sign, a flag.</summary>
    public void Upright(SKColor colour, Part part, Frame at, double x0, double x1, double y, double z0, double z1) =>
        Face(colour, part, at.At(x0, y, z0), at.At(x1, y, z0), at.At(x1, y, z1), at.At(x0, y, z1));

    /// <summary>A sheet flat in a frame: a rug, a mat, a line.</summary>
    public void Flat(SKColor colour, Part part, Frame at, double x0, double x1, double y0, double y1, double z) =>
        Face(colour, part, at.At(x0, y0, z), at.At(x1, y0, z), at.At(x1, y1, z), at.At(x0, y1, z));

    /// <summary>A box between two corners of a frame; its sides may have another colour than its top.</summary>
    public void Box(Frame at, double x0, double x1, double y0, double y1, double z0, double z1, SKColor top, SKColor? sides = null, Part part = Part.Plain, Part? sidePart = null)
    {
        var side = sides ?? top;
        var walls = sidePart ?? part;
        Span<Vector3> low = [at.At(x0, y0, z0), at.At(x1, y0, z0), at.At(x1, y1, z0), at.At(x0, y1, z0)];
        Span<Vector3> high = [at.At(x0, y0, z1), at.At(x1, y0, z1), at.At(x1, y1, z1), at.At(x0, y1, z1)];
        Face(top, part, high);
        for (int i = 0; i < 4; i++) Face(side, walls, low[i], low[(i + 1) % 4], high[(i + 1) % 4], high[i]);
    }

    /// <summary>A flat outline in the frame's x and y, raised from z0 to z1.</summary>
    public void Prism(Frame at, double z0, double z1, SKColor top, SKColor side, Part part, params ReadOnlySpan<(double X, double Y)> outline)
    {
        var high = new Vector3[outline.Length];
        for (int i = 0; i < high.Length; i++) high[i] = at.At(outline[i].X, outline[i].Y, z1);
        Face(top, part, high);
        for (int i = 0; i < high.Length; i++)
        {
            int j = (i + 1) % high.Length;
            Face(side, part, at.At(outline[i].X, outline[i].Y, z0), at.At(outline[j].X, outline[j].Y, z0), high[j], high[i]);
        }
    }

    /// <summary>A rod, a mast, a trunk.</summary>
    public void Rod(SKColor colour, Vector3 from, Vector3 to, double r0, double r1 = -1, int sides = 7, Part part = Part.Plain, bool cap = true)
    {
        if (r1 < 0) r1 = r0;
        var axis = Vector3.Normalize(to - from);
        var across = Vector3.Normalize(Vector3.Cross(axis, Math.Abs(axis.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX));
        var other = Vector3.Cross(axis, across);
        for (int i = 0; i < sides; i++)
        {
            Vector3 Out(int n)
            {
                double t = 2 * Math.PI * n / sides;
                return across * (float)Math.Cos(t) + other * (float)Math.Sin(t);
            }
            Vector3 p = Out(i), q = Out(i + 1), a = from + p * (float)r0, b = from + q * (float)r0, c = to + q * (float)r1, d = to + p * (float)r1;
            Smooth(colour, part, a, b, c, p, q, q);
            if (r1 > 0) Smooth(colour, part, a, c, d, p, q, p);
            if (cap && r1 > 0) Smooth(colour, part, to, c, d, axis, axis, axis);
        }
    }

    private static readonly Dictionary<int, (Vector3 A, Vector3 B, Vector3 C)[]> balls = new()
    {
        [0] = Globe(6, 4), [1] = Globe(9, 6), [2] = Globe(14, 9), [3] = Globe(22, 14),
    };

    private static (Vector3, Vector3, Vector3)[] Globe(int around, int rings)
    {
        var faces = new List<(Vector3, Vector3, Vector3)>();
        Vector3 P(int i, int j)
        {
            double a = 2 * Math.PI * i / around, b = Math.PI * j / rings;
            return new((float)(Math.Sin(b) * Math.Cos(a)), (float)(Math.Sin(b) * Math.Sin(a)), (float)Math.Cos(b));
        }
        for (int j = 0; j < rings; j++)
            for (int i = 0; i < around; i++)
            {
                if (j > 0) faces.Add((P(i, j), P(i + 1, j), P(i + 1, j + 1)));
                if (j < rings - 1) faces.Add((P(i, j), P(i + 1, j + 1), P(i, j + 1)));
            }
        return [.. faces];
    }

    /// <summary>A ball with three radii; <paramref name="from"/> cuts it off below that share of its height (-1 keeps all).</summary>
    public void Ball(Frame at, double x, double y, double z, double rx, double ry, double rz, SKColor colour, Part part = Part.Plain, int detail = 1, double from = -1)
    {
        Vector3 middle = at.At(x, y, z), right = at.Right * (float)rx, forward = at.Forward * (float)ry, up = at.Up * (float)rz;
        Vector3 nr = right / right.LengthSquared(), nf = forward / forward.LengthSquared(), nu = up / up.LengthSquared();
        foreach (var (a, b, c) in balls[Math.Min(detail, 3)])
        {
            if (a.Z < from && b.Z < from && c.Z < from) continue;
            Vector3 P(Vector3 p) => middle + right * p.X + forward * p.Y + up * Math.Max(p.Z, (float)from);
            Vector3 N(Vector3 p) => Vector3.Normalize(nr * p.X + nf * p.Y + nu * p.Z);
            Smooth(colour, part, P(a), P(b), P(c), N(a), N(b), N(c));
        }
    }

    /// <summary>A round body with a waist: half widths by height, half as deep as <paramref name="depth"/> says.</summary>
    public void Lathe(Frame at, double z, double depth, SKColor colour, Part part, int sides, params ReadOnlySpan<(double Z, double R)> profile)
    {
        for (int ring = 0; ring < profile.Length - 1; ring++)
        {
            var (z0, r0) = profile[ring];
            var (z1, r1) = profile[ring + 1];
            double n0 = Lean(profile, ring), n1 = Lean(profile, ring + 1);
            for (int i = 0; i < sides; i++)
            {
                (double Sin, double Cos) Turned(int n) => (Math.Sin(2 * Math.PI * n / sides), Math.Cos(2 * Math.PI * n / sides));
                Vector3 P(int n, double r, double h)
                {
                    var (sin, cos) = Turned(n);
                    return at.At(r * cos, r * depth * sin, z + h);
                }
                Vector3 N(int n, double lean)
                {
                    var (sin, cos) = Turned(n);
                    return Vector3.Normalize(at.Right * (float)cos + at.Forward * (float)(sin / depth) + at.Up * (float)lean);
                }
                Vector3 a = P(i, r0, z0), b = P(i + 1, r0, z0), c = P(i + 1, r1, z1), d = P(i, r1, z1);
                Smooth(colour, part, a, b, c, N(i, n0), N(i + 1, n0), N(i + 1, n1));
                Smooth(colour, part, a, c, d, N(i, n0), N(i + 1, n1), N(i, n1));
            }
        }
    }

    private static double Lean(ReadOnlySpan<(double Z, double R)> profile, int i)
    {
        var (low, high) = (profile[Math.Max(0, i - 1)], profile[Math.Min(profile.Length - 1, i + 1)]);
        return (low.R - high.R) / (high.Z - low.Z);
    }

    /// <summary>The same with other heights: small pictures need bold roofs.</summary>
    public Mesh Raised(float times)
    {
        var raised = new Mesh();
        foreach (var face in Triangles)
        {
            Vector3 Up(Vector3 p) => p with { Z = p.Z * times };
            raised.triangles.Add(face with { A = Up(face.A), B = Up(face.B), C = Up(face.C) });
        }
        return raised;
    }

    /// <summary>Only what lies around a place: a close picture needs no more.</summary>
    public Mesh Near(Vector3 middle, double reach)
    {
        var near = new Mesh();
        float most = (float)(reach * reach);
        bool Reached(Vector3 corner) => Vector3.DistanceSquared(corner, middle) < most;
        foreach (ref readonly var face in Triangles)
            if ((face.Part & Part.Land) != 0 || Reached(face.A) || Reached(face.B) || Reached(face.C)) near.triangles.Add(face);
        return near;
    }

    /// <summary>A curved surface around the middle of the ground: from one radius and height to another, between two bearings.</summary>
    public void Sweep(SKColor colour, Part part, double from, double to, double r0, double h0, double r1, double h1, double step = 2)
    {
        int steps = Math.Max(1, (int)Math.Ceiling((to - from) / step - 1e-6));
        for (int i = 0; i < steps; i++)
        {
            double a = from + (to - from) * i / steps, b = from + (to - from) * (i + 1) / steps;
            Face(colour, part, Polar(r0, a, h0), Polar(r0, b, h0), Polar(r1, b, h1), Polar(r1, a, h1));
        }
    }
}
