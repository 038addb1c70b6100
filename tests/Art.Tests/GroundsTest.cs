using System.Numerics;

namespace Kestova.Art.Tests;

/// <summary>Asked of the solids that every picture of a ground is taken of, not of its pixels.</summary>
public class GroundsTest
{
    public static TheoryData<int> Levels => [.. Enumerable.Range(1, 10)];

    [Theory, MemberData(nameof(Levels))]
    public void Nothing_stands_on_water_on_the_road_or_in_a_stand(int level)
    {
        var ground = new GroundModel(level);
        int own = new GroundBuilder(ground, Scale.Side).Place(countryside: false).Mesh.Count;
        var triangles = new GroundBuilder(ground, Scale.Side).Place().Mesh.Triangles;
        var faults = new HashSet<string>();
        for (int i = 0; i < triangles.Length; i++)
        {
            if ((triangles[i].Part & Part.Land) != 0) continue;
            Vector3[] corners = [triangles[i].A, triangles[i].B, triangles[i].C];
            // Crowns and roofs may hang over.
            if (corners.Min(corner => corner.Z) < .6f)
            {
                if (corners.Any(corner => FromStream(corner) < 4.7)) faults.Add(Named("on the water", corners[0]));
                // What drives on the road doesn't reach over its edge.
                if (corners.Count(corner => Math.Abs(corner.Y - GroundModel.RoadAt(corner.X)) < 3) is 1 or 2) faults.Add(Named("on the road", corners[0]));
            }
            // The countryside is built last.
            if (i >= own && corners.Any(corner => InStand(ground, corner))) faults.Add(Named("in a stand", corners[0]));
        }
        foreach (double bearing in ground.Towers)
            for (int i = 0; i < 8; i++)
                if (Mesh.Polar(ground.TowerR(bearing), bearing) + Mesh.Polar(1.9, i * 45) is var edge && InStand(ground, edge)) faults.Add(Named("a mast in a stand", edge));
        Assert.Empty(faults);
    }

    [Fact]
    public void No_house_stands_in_another()
    {
        var houses = GroundModel.Cottages.Append(new(GroundModel.CHURCH_U, GroundModel.CHURCH_V, 27, 0, 0)).ToArray();
        foreach (var house in houses)
            Assert.All(houses, other => Assert.True(other == house || Math.Abs(house.U - other.U) > (house.Wide + other.Wide) / 2 || Math.Abs(house.V - other.V) > 9, $"{house} and {other}"));
    }

    [Theory, MemberData(nameof(Levels))]
    public void Fans_have_seats_and_heads(int level)
    {
        var ground = new GroundModel(level);
        var builder = new GroundBuilder(ground, Scale.Side).Place();
        var triangles = builder.Mesh.Triangles.ToArray();
        Vector3[] seats = [.. triangles.Where(face => (face.Part & Part.Thin) != 0 && ((face.Part & Part.Seat) != 0 || face.Colour == Palette.DarkWood)).Select(Middle)];
        var view = GroundPictures.SideOf(1);
        using var seen = Seen(triangles, view);
        var fans = builder.Spectators();
        int headless = fans.Count(fan =>
        {
            Assert.True(fan.Lawn || Array.Exists(seats, seat => Vector3.Distance(seat, fan.Place) < .9f), Named("no seat", fan.Place));
            var at = builder.FrameOf(fan, Pose.Sits);
            bool Shows(double high) => seen.Sees(at.At(0, 0, high) + view.Viewer * .4f, .1f);
            // Under a roof whole rows are out of sight.
            return !Shows(1.05) && (Shows(.5) || ground.StandAt(fan.Faces - 180) is not { HasRoof: true });
        });
        // The edge of a roof cuts through a row, and a post stands before somebody.
        Assert.InRange(headless, 0, fans.Count * .03);
    }

    [Theory, MemberData(nameof(Levels))]
    public void The_scoreboard_can_be_read(int level)
    {
        var ground = new GroundModel(level);
        var builder = new GroundBuilder(ground, Scale.Side).Place();
        var triangles = builder.Mesh.Triangles.ToArray();
        var board = Mesh.Polar(ground.ScoreboardR, GroundModel.SCOREBOARD);
        Vector3[] figures = [.. triangles.Where(face => face.Part == Part.Thin && face.Colour == builder.BoardInk && Vector3.Distance(Middle(face) with { Z = 0 }, board) < 15).Select(Middle)];
        Assert.True(figures.Length > 40, "The figures were not found.");
        AllSeen(triangles, GroundPictures.SideOf(1), figures);

        // From above the match's own score is written onto it.
        var above = new GroundBuilder(ground, Scale.Above).Place();
        var corners = above.ScoreFace;
        AllSeen([.. above.Mesh.Triangles], GroundPictures.FromAbove(1), [.. corners.Select(corner => Vector3.Lerp(corner, (corners[0] + corners[2]) / 2, .15f))]);
    }

    private static void AllSeen(Triangle[] triangles, View view, Vector3[] points)
    {
        using var seen = Seen(triangles, view);
        Assert.All(points, point => Assert.True(seen.Sees(point + view.Viewer * .3f, .1f), Named("hidden", point)));
    }

    /// <summary>What the viewer of a picture sees first.</summary>
    private static DepthMap Seen(Triangle[] triangles, View view) => new(new Casting(triangles).All, view.Viewer, new(-20, 0, 0), 200, 4096, 1);

    private static Vector3 Middle(Triangle face) => (face.A + face.B + face.C) / 3;

    private static double FromStream(Vector3 place) => Math.Abs(place.X - GroundModel.StreamAt(place.Y));

    private static bool InStand(GroundModel ground, Vector3 place) =>
        ground.StandAt(Mesh.Bearing(place.X, place.Y)) is { } stand && new Vector2(place.X, place.Y).Length() is var r && r > GroundModel.STANDS && r < stand.OuterR;

    private static string Named(string what, Vector3 place) => FormattableString.Invariant($"{what} at ({place.X:0}, {place.Y:0}), {place.Z:0} m high");
}
