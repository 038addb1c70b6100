/*
 * Holds the shipped data of the ten grounds against the pictures and texts that go with them,
 * without a page or a host. Most tests walk through levels, directions or sponsors and ask for
 * each picture by the name that the data leads to, so a missing or misnamed file fails here. The
 * last one feeds the reader a text that it refuses and listens to the log.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Data and pictures of the grounds fit each other, or a match would do without them.</summary>
public sealed class GroundArtTest
{
    public static readonly TheoryData<int> Levels = [.. Enumerable.Range(1, 10)];

    [Theory, MemberData(nameof(Levels))]
    public void A_ground_has_all_its_pictures_and_people(int level)
    {
        foreach (var part in (string[])["masks", "cheer", "shadow"]) Assert.NotNull(Resources.Texture(StadiumArt.GroundPath(part, level)));
        // The ground itself is loaded through LevelArt and not as a texture, and has to be given
        // back with Unload.
        var ground = LevelArt.Load(StadiumArt.GroundPath("ground", level));
        Assert.NotNull(ground);
        LevelArt.Unload(ground);
        var crowd = StadiumArt.CrowdAt(level);
        Assert.True(crowd.Count > 50 && StadiumArt.UmbrellasAt(level).Count > 10);
        Assert.Equal(crowd.Count, StadiumArt.FansAt(level).Count);
        Assert.All(crowd, fan => Assert.InRange(Math.Sqrt(fan.x * fan.x + fan.y * fan.y), 165, 500));
        // Small grounds have no towers.
        Assert.Equal(level < MatchTime.LightsFrom, MatchLights.LampsOf(level).Count == 0);
    }

    [Theory, MemberData(nameof(Levels))]
    public void Wherever_a_six_goes_there_is_a_picture_of_the_place(int level)
    {
        var (ground, tiles) = (FieldSixLanding.GroundOf(level)!, FieldSixLanding.Tiles()!);
        var places = new HashSet<SixLandings.Place>();
        // Every second degree, which makes 180 directions for each ground.
        for (int angle = 0; angle < 360; angle += 2)
        {
            var way = Bearing.At(angle);
            // One direction can offer several landings. Each needs an entry among the tiles, the
            // marks to show it, a picture, and a spot between 60 and 130 metres away.
            var found = SixLandings.Places(ground, way.X, way.Y);
            Assert.All(found, landing =>
            {
                Assert.True(tiles.TryGetValue(landing.tile, out var tile), landing.tile);
                Assert.True(FieldSixLanding.CanShow(landing, tile), $"{landing.tile} lacks marks.");
                Assert.NotNull(Resources.Texture(FieldSixLanding.TilePath(tile.id)));
                var spot = SixLandings.Spot(ground, landing, way.X, way.Y);
                Assert.InRange(SixLandings.Metres(spot!.Value.X, spot.Value.Y, angle), 60, 130);
            });
            places.UnionWith(found.Select(landing => landing.place));
            // Both give a negative number where there is nothing. Otherwise the number leads to
            // the tile's name: stand 3 needs "crowd-3".
            int stand = SixLandings.StandAt(ground, way.X, way.Y), screen = SixLandings.ScreenAt(ground, way.X, way.Y);
            if (stand >= 0) Assert.Contains($"crowd-{stand}", tiles.Keys);
            if (screen >= 0) Assert.Contains($"sightscreen-{SixLandings.SCREENS[screen]}", tiles.Keys);
        }
        Assert.True(places.Count >= 4, $"Sixes only reach {string.Join(", ", places)}.");
    }

    /// <summary>What no line leads to is never seen, however well it is drawn.</summary>
    [Theory, MemberData(nameof(Levels))]
    public void The_sixes_that_are_hit_reach_cars_pavilion_and_scoreboard(int level)
    {
        var ground = FieldSixLanding.GroundOf(level)!;
        // Reads from the words of each six where the ball goes, then picks a landing in that
        // direction; a line that leads nowhere gives null. Rewording the commentary can therefore
        // make this test fail.
        var hit = CommentaryLines.Sixes.Select(line => CommentaryShot.read(line.Text, [], 0).to).Select(to => SixLandings.Pick(SixLandings.Places(ground, to.X, to.Y), null)?.place).ToArray();
        foreach (var place in (SixLandings.Place[])[SixLandings.Place.CARS, SixLandings.Place.PAVILION, SixLandings.Place.SCOREBOARD]) Assert.Contains(place, hit);
    }

    [Theory]
    [InlineData(0, 0, 0, "  00 0")]
    [InlineData(97, 3, 59, " 973 9")]
    [InlineData(204, 9, 119, "204919")]
    public void A_painted_scoreboard_has_a_plate_for_each_figure(int runs, int wickets, int balls, string plates)
    {
        // Three places for the runs, one for the wickets and two for the whole overs, filled with
        // blanks from the left. 97 for 3 after 59 balls is " 97", "3" and " 9", as 59 / 6 is 9.
        Assert.Equal(plates, SixLandings.PlateWords(runs, wickets, balls));
        Assert.Equal(plates.Length, FieldSixLanding.Tiles()!["scoreboard-manual"].plates.Count);
    }

    [Fact]
    public void Every_sponsor_has_his_boards_for_every_day()
    {
        var art = StadiumArt.Load()!;
        // Each sponsor is tried on a plain day, a pink day, a champions day and as the target
        // himself.
        foreach (var sponsor in SponsorInfo.sponsorInfos)
            foreach (var (pink, champions, target) in ((bool, bool, string?)[])[(false, false, null), (true, false, null), (false, true, null), (false, false, sponsor.name)])
                Assert.All(art.Looks([sponsor.name], art.strips.Count, pink, champions, target), look => Assert.NotNull(StadiumArt.Texture(look.texture)));
        Assert.Equal("Boards/blank", art.Looks([], 1, false, false, null)[0].texture);
        // A fan in pink wears it in both pictures of him, and about as many do as the art says.
        var crowd = StadiumArt.CrowdAt(10);
        Assert.InRange(crowd.Count(fan => StadiumArt.PinkPiece(art.pinkCrowd!, fan.keen, fan.pick) >= 0) / (double)crowd.Count, art.pinkCrowd!.share - .1, art.pinkCrowd.share + .1);
    }

    [Fact, ProvokesErrors]
    public void A_file_that_is_wrong_is_reported_once_and_shows_nothing()
    {
        // A real name, so that the text is found; its reader refuses it.
        var lines = new List<string>();
        void Hear(LogLine line) => lines.Add(line.Text);
        // Log.Written is static, so the listener has to be taken off even when an assert fails, or
        // it would go on hearing other tests.
        Log.Written += Hear;
        try
        {
            for (int i = 0; i < 3; i++) Assert.Null(ArtObject.Read<string>(StadiumArt.ROOT + "stadium", _ => throw new FormatException("Not a stadium.")));
        }
        finally { Log.Written -= Hear; }
        // Three failed reads, one line in the log: the second and third must give null in silence.
        Assert.Single(lines);
        Assert.Null(ArtObject.Read(StadiumArt.ROOT + "no-such-file", text => text));
    }
}
