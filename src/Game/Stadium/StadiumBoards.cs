using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The faces of the boards around the pitch, as runs of points in the ground's picture, y down.</summary>
public sealed class StadiumBoards
{
    private const string Path = "Stadium/boards";
    private static StadiumBoards? loaded;

    /// <summary>A board's lower and upper edge at one place, and how far along its picture that is.</summary>
    public readonly record struct Point(Vector2 foot, Vector2 top, float u);

    public sealed record Strip(int index, List<Point[]> runs);

    public List<Strip> strips = [];

    /// <summary>Places on the ring, those that are seen from behind included.</summary>
    public int count;

    /// <summary>None without the data, or when it can't be read.</summary>
    public static StadiumBoards? Load() => loaded ??= ArtObject.Read(Path, Parse);

    public static StadiumBoards Parse(string json)
    {
        var file = ArtObject.Parse(json);
        return new() { count = file.Int("count"), strips = [.. file.Objects("strips").Select(one => new Strip(one.Int("index"), one.Tables("runs").ConvertAll(run => run.ConvertAll(PointOf).ToArray())))] };
    }

    private static Point PointOf(double[] five) => five is [var x, var y, var topX, var topY, var u, ..]
        ? new(new((float)x, (float)y), new((float)topX, (float)topY), (float)u) : throw new FormatException("A board's point needs five numbers.");
}

/// <summary>The faces of boards that show one picture.</summary>
public sealed class BoardFaces : MeshGraphic
{
    /// <summary>Straight pieces of a board that is carried along the ring.</summary>
    private const int CARRIED_PIECES = 10;

    protected override bool IsStill => true;

    protected override bool ShrinksTexture => true;

    public static BoardFaces Create(string name, Node ring, Texture look) =>
        new Node(name, ring).PlaceFromCorner(0, 0, StadiumCameraView.PictureWidth, StadiumCameraView.PictureHeight).Add(new BoardFaces { Texture = look });

    public void Add(StadiumBoards.Strip strip)
    {
        foreach (var run in strip.runs)
            for (int i = 0; i < run.Length; i++) Add(run[i].foot, run[i].top, run[i].u, isFirst: i == 0);
        Changed();
    }

    /// <summary>Becomes one board between two places on the ring.</summary>
    public void Carry(BoardFitters.Edges edges, float lo, float hi)
    {
        Clear();
        for (int i = 0; i <= CARRIED_PIECES; i++)
        {
            float share = (float)i / CARRIED_PIECES;
            edges.At(lo + (hi - lo) * share, out var foot, out var top);
            Add(foot, top, 1 - share, isFirst: i == 0);
        }
        Changed();
    }

    private void Add(Vector2 foot, Vector2 top, float u, bool isFirst)
    {
        int n = Points.Count;
        Points.Add(new(foot.X, -foot.Y));
        Points.Add(new(top.X, -top.Y));
        TexturePoints.Add(new(u, 0));
        TexturePoints.Add(new(u, 1));
        Colors.Add(Color.White);
        Colors.Add(Color.White);
        if (isFirst) return;
        Triangles.Add(n - 2); Triangles.Add(n - 1); Triangles.Add(n + 1);
        Triangles.Add(n - 2); Triangles.Add(n + 1); Triangles.Add(n);
    }
}
