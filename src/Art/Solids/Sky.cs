using System.Numerics;
using System.Runtime.Intrinsics;

namespace Kestova.Art;

/// <summary>The upper part of the sky in sixteen parts, each a soft light of its own. What is counted for all of them at once lies in one row of sixteen numbers.</summary>
public sealed class Sky : IDisposable
{
    public const int PARTS = 16;

    /// <summary>How far off its surface a place looks at the sky, and how much may lie before it there, in metres.</summary>
    private const float OFF = .24f, SLACK = .3f;

    /// <summary>What a surface gets from a part of the sky that lies behind it or less than so much above its edge.</summary>
    private const float BEHIND = .8f, EDGE = .1f;

    /// <summary>Where a pixel looks at each part of the sky, in dots of its map: each of sixteen neighbours from another place.</summary>
    private static readonly (Vector512<float> X, Vector512<float> Y)[] asides =
        [.. Enumerable.Range(0, 16).Select(look => (Each(part => (look + part * 7 & 3) - 1.5f), Each(part => (look + part * 7 >> 2 & 3) - 1.5f)))];

    private readonly Vector3[] towards;
    private readonly float[] depth;
    private readonly DepthMap[] maps;
    private readonly int size;
    private readonly Row right, up, light;
    private readonly Vector512<float> left, low;
    private readonly Vector512<int> starts;
    private readonly float scale;

    /// <summary>Sixteen vectors.</summary>
    private readonly record struct Row(Vector512<float> X, Vector512<float> Y, Vector512<float> Z)
    {
        public static Row Of(Func<int, Vector3> vector) => new(Each(i => vector(i).X), Each(i => vector(i).Y), Each(i => vector(i).Z));

        public Vector512<float> Dot(Vector3 other) => X * other.X + Y * other.Y + Z * other.Z;
    }

    public Sky(ArraySegment<Vector3> corners, Vector3 middle, double reach, int size)
    {
        this.size = size;
        towards = [.. Enumerable.Range(0, PARTS).Select(i =>
        {
            // Spread evenly over the upper part of the sky, in an order that mixes neighbours.
            double share = (i * 7 % PARTS + .5) / PARTS, height = Math.Asin(.52 + .46 * share), turn = i * 137.508;
            return Mesh.Polar(Math.Cos(height), turn, Math.Sin(height));
        })];
        depth = DepthMap.Rent(PARTS * size * size);
        maps = new DepthMap[PARTS];
        Parallel.For(0, PARTS, i => maps[i] = new(corners, towards[i], middle, reach, size, 1, new(depth, i * size * size, size * size)));
        (right, up, light) = (Row.Of(i => maps[i].Right), Row.Of(i => maps[i].Up), Row.Of(i => maps[i].Light));
        (left, low) = (Each(i => maps[i].Left), Each(i => maps[i].Low));
        scale = maps[0].Scale;
        starts = Vector512.Create([.. Enumerable.Range(0, PARTS).Select(i => i * size * size)]);
    }

    private static Vector512<float> Each(Func<int, float> number) => Vector512.Create([.. Enumerable.Range(0, PARTS).Select(number)]);

    /// <summary>Gives the memory back: it is large, and the next scene needs it.</summary>
    public void Dispose() => DepthMap.Return(depth);

    /// <summary>Whether a place lies free under the whole sky.</summary>
    public bool IsOpen(Vector3 place) => Array.TrueForAll(maps, part => part.Sees(place, SLACK));

    /// <summary>How much a place on a surface sees of one part of the sky.</summary>
    public float Open(Vector3 place, Vector3 normal, int part) =>
        Vector3.Dot(normal, towards[part]) <= EDGE ? BEHIND : maps[part].Sees(place + normal * OFF, SLACK) ? 1 : 0;

    /// <summary>How much a place on a surface sees of the whole sky.</summary>
    /// <param name="x">the pixel that asks, with its y: neighbours look from other places</param>
    /// <param name="looks">from how many places beside it each part is looked at: an edge turns soft</param>
    public unsafe float Open(Vector3 place, Vector3 normal, int x, int y, int looks)
    {
        var slope = light.Dot(normal);
        var faces = Vector512.GreaterThan(slope, Vector512.Create(EDGE));
        place += normal * OFF;
        Vector512<float> mapX = (right.Dot(place) - left) * scale, mapY = (up.Dot(place) - low) * scale;
        // Beside the place one looks along its surface, not through it: a sloping roof would else shade itself in a fine grain.
        var fall = -Vector512<float>.One / (slope * scale);
        Vector512<float> fallX = right.Dot(normal) * fall, fallY = up.Dot(normal) * fall;
        var far = Vector512.ConditionalSelect(faces, light.Dot(place) + Vector512.Create(SLACK), Vector512.Create(float.NegativeInfinity));
        var last = Vector512.Create((uint)size - 1);
        int seen = 0, first = (x & 3) * 5 + (y & 3) * 4;
        int* at = stackalloc int[PARTS];
        float* limit = stackalloc float[PARTS];
        fixed (float* depth = this.depth)
            for (int look = 0; look < looks; look++)
            {
                var (asideX, asideY) = asides[first + look * 35 & 15];
                Vector512<uint> column = Vector512.ConvertToInt32Native(mapX + asideX).AsUInt32(), row = Vector512.ConvertToInt32Native(mapY + asideY).AsUInt32();
                Vector512<uint> inColumn = Vector512.Min(column, last), inRow = Vector512.Min(row, last);
                // Outside the map nothing hides the sky.
                var inside = Vector512.Equals(column, inColumn) & Vector512.Equals(row, inRow);
                (starts + (inRow * (uint)size + inColumn).AsInt32()).Store(at);
                Vector512.ConditionalSelect(inside.AsSingle() | ~faces, far + asideX * fallX + asideY * fallY, Vector512.Create(float.PositiveInfinity)).Store(limit);
                for (int part = 0; part < PARTS; part++) seen += depth[at[part]] <= limit[part] ? 1 : 0;
            }
        int behind = PARTS - BitOperations.PopCount((uint)Vector512.ExtractMostSignificantBits(faces));
        return (behind * BEHIND + (float)seen / looks) / PARTS;
    }
}
