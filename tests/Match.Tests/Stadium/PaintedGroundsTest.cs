using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What the painter promises of the grounds: room between fans, every pose of a close-up, files that unpack.</summary>
public class PaintedGroundsTest
{
    public static TheoryData<int> Levels => [.. Enumerable.Range(1, 10)];

    /// <summary>They wave, hold up cards and throw a ball on: that needs room, and neighbours.</summary>
    [Theory]
    [MemberData(nameof(Levels))]
    public void Fans_sit_apart_and_never_alone(int level)
    {
        var fans = StadiumArt.CrowdAt(level);
        var places = fans.Select(fan => (fan.x, fan.y)).ToArray();
        double Nearest(int i) => places.Where((_, other) => other != i).Min(other => Math.Sqrt(Math.Pow(other.x - places[i].x, 2) + Math.Pow(other.y - places[i].y, 2)));
        double[] nearest = [.. places.Select((_, i) => Nearest(i))];
        Assert.True(nearest.Min() > 5.9, $"two fans share a seat: {nearest.Min()}");
        Assert.True(nearest.Count(distance => distance > 24) < fans.Count / 20, "too many can't reach a neighbour");
        Assert.All(fans, fan => Assert.True(Math.Sqrt(fan.x * fan.x + fan.y * fan.y) > 176, "a fan sits on the field"));
    }

    [Fact]
    public void Every_pose_of_a_rare_moment_is_painted()
    {
        var tiles = RareCloseUps.ParseTiles(Resources.Text("in_match/Stadium/Moments/tiles")!);
        Assert.All(tiles.Values.SelectMany(tile => tile.poses.SelectMany(pose => (string[])[$"{tile.id}-{pose}", $"{tile.id}-{pose}-masks"])),
            picture => Assert.True(There("in_match/Stadium/Moments/" + picture), picture));
        foreach (var moment in Enum.GetValues<RareCloseUps.Moment>()) Assert.NotNull(RareCloseUps.TileFor(tiles, moment, 3));
    }

    /// <summary>Of two marks in a picture the smaller one is higher.</summary>
    [Fact]
    public void The_paper_plane_comes_down_to_its_landing()
    {
        var tiles = RareCloseUps.ParseTiles(Resources.Text("in_match/Stadium/Moments/tiles")!);
        foreach (int level in (int[])[3, 8])
            Assert.True(RareCloseUps.TileFor(tiles, RareCloseUps.Moment.Plane, level) is { } tile && tile.Mark("from", 0).Y < tile.Mark("spot", 0).Y - .2f, $"level {level}");
    }

    [Fact]
    public void The_highest_level_follows_from_all_below_it()
    {
        foreach (string path in (string[])["Stadium/Levels/level-10", "in_match/Stadium/Grounds/ground-10"])
        {
            var picture = LevelArt.Load(path);
            Assert.NotNull(picture);
            LevelArt.Unload(picture);
        }
    }

    /// <summary>The runtime keeps the room of what was garbage: each ground that a match or a page reads would make the game larger.</summary>
    [Fact]
    public void A_ground_is_read_without_large_arrays()
    {
        long before = GC.GetTotalAllocatedBytes(true);
        var picture = LevelArt.Load("in_match/Stadium/Grounds/ground-09")!;
        Assert.InRange(GC.GetTotalAllocatedBytes(true) - before, 0, picture.Width * picture.Height * 4);
        LevelArt.Unload(picture);
    }

    [Fact]
    public void A_packed_file_that_was_cut_off_is_refused()
    {
        byte[] whole = Resources.Bytes("in_match/Stadium/Grounds/ground-02")!;
        using (var file = LevelArt.Unpacked(whole)) Assert.NotNull(file);
        Assert.Null(LevelArt.Unpacked(whole[..^200]));
        whole[16] = 0xFF;
        Assert.Null(LevelArt.Unpacked(whole));
    }

    private static bool There(string path) => Resources.Texture(path) != null;
}
