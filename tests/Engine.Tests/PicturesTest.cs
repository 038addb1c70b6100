/*
 * Checks the asset folder against a list of needed files, and the drawings in it against the
 * shapes and places that pages rely on. Two tests read the files themselves, for names and for SVG
 * elements. The others load sprites by name and measure the box that their visible pixels cover.
 * Tests that go through many drawings gather the faults and assert at the end that there are none,
 * so one run names every drawing that has to be mended.
 */
using System.Globalization;
using System.Xml.Linq;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>Are the pictures and sounds of a new career and a live match there, and do the drawings fit where the game puts them?</summary>
public class PicturesTest
{
    private static readonly string assets = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>
    /// Element names that a drawing may use. Anything else, such as text or an embedded image, is
    /// reported by name.
    /// </summary>
    private static readonly HashSet<string> allowed =
        ["svg", "g", "defs", "path", "circle", "ellipse", "rect", "line", "polygon", "polyline", "use", "clipPath", "mask", "linearGradient", "radialGradient", "stop"];

    /// <summary>
    /// Paths are relative to the assets and use forward slashes on every platform, so they can be
    /// compared with the list and with folder prefixes.
    /// </summary>
    private static IEnumerable<string> Drawings =>
        Directory.EnumerateFiles(assets, "*.svg", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(assets, file).Replace('\\', '/'));

    /// <summary>Each line names a file, or a picture whatever its format, and, for a drawing that isn't square, its width to its height.</summary>
    private static Dictionary<string, string> Needed => File.ReadLines(Path.Combine(AppContext.BaseDirectory, "needed-files.txt"))
        .Select(line => line.Split('\t')).ToDictionary(parts => parts[0], parts => parts.Length > 1 ? parts[1] : "1:1");

    [Fact]
    public void Every_file_that_a_new_career_and_a_live_match_show_is_there()
    {
        var there = Directory.EnumerateFiles(assets, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(assets, file).Replace('\\', '/')).ToArray();
        // Each file counts under its full name and under its name without extension, so "a/b" in
        // the list is met by a/b.png as well as a/b.svg. The comparison is ordinal: a name in the
        // wrong case counts as missing even where the file system would find it.
        Assert.Equal([], Needed.Keys.Except(there.Concat(there.Select(file => Path.ChangeExtension(file, null))), StringComparer.Ordinal));
    }

    [Fact]
    public void Drawings_are_plain_shapes_in_the_frame_of_their_family()
    {
        // The property reads the file anew at each use, so it is read once before the loop.
        var needed = Needed;
        var faults = new List<string>();
        foreach (var path in Drawings)
        {
            var root = XDocument.Load(Path.Combine(assets, path)).Root!;
            var others = root.DescendantsAndSelf().Select(element => element.Name.LocalName).Where(name => !allowed.Contains(name)).Distinct().ToArray();
            if (others.Length > 0) faults.Add($"{path} has {string.Join(", ", others)}");
            if (root.DescendantsAndSelf().Attributes().Any(a => a.Name.LocalName is "filter" or "style" or "class" || a.Value.Contains("data:", StringComparison.Ordinal)))
                faults.Add($"{path} has a filter, a style or an embedded file");
            // A drawing without a viewBox gets a frame of zeros, which the height check below
            // turns into a fault if a ratio is needed. Numbers are parsed in the invariant
            // culture, or a decimal point would fail on machines that write a comma.
            float[] frame = [.. (root.Attribute("viewBox")?.Value ?? "0 0 0 0").Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
            if (path.StartsWith("avatar/", StringComparison.Ordinal) && frame is not [0, 0, 512, 512]) faults.Add($"{path} leaves the portraits' frame");
            // Drawings that aren't listed have been checked for their elements, and need no ratio.
            if (!needed.TryGetValue(path, out var ratio)) continue;
            var sides = ratio.Split(':').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
            // The ratio may be off by one in a hundred. For 2:1, a frame of 200 by 101 gives 1.98
            // / 2 = .990 and passes, while 200 by 102 gives .980 and fails. The height is tested
            // first because it is divided by.
            if (frame[3] <= 0 || MathF.Abs(frame[2] / frame[3] / (sides[0] / sides[1]) - 1) > .01f) faults.Add($"{path} should be {ratio}, not {frame[2]}:{frame[3]}");
        }
        Assert.Empty(faults);
    }

    /// <summary>Places in the portraits' frame, y down: pages cut these parts out for their own tabs.</summary>
    [Theory]
    [InlineData("avatar/nose", 213, 247, 299, 332)]
    [InlineData("avatar/mouth", 213, 311, 299, 396)]
    [InlineData("avatar/stash", 178, 261, 334, 415)]
    [InlineData("avatar/beard", 94, 213, 418, 483)]
    [InlineData("avatar/lashes", 94, 190, 418, 256)]
    [InlineData("avatar/hair", 0, 0, 512, 470)]
    public void Parts_of_a_face_stay_in_their_place(string family, int left, int top, int right, int bottom)
    {
        // Slack on each side, in units of the 512 frame, for edges that are softened when the
        // drawing becomes pixels.
        const float pixel = 4;
        var faults = new List<string>();
        // The slash keeps a family from matching folders that merely begin with its name. Cutting
        // four characters removes ".svg", as sprites are asked for without extension.
        foreach (var name in Drawings.Where(path => path.StartsWith(family + "/", StringComparison.Ordinal)).Select(path => path[..^4]))
        {
            var box = Resources.Sprite(name)!.VisibleBox;
            // The visible box is in fractions of the picture with y upwards, the limits in 512ths
            // with y downwards. So the top edge gives the smaller y: a box from .4 to .5 in height
            // covers y 256 to 307.
            var (x0, y0, x1, y1) = (box.x * 512, (1 - box.Top) * 512, box.Right * 512, (1 - box.y) * 512);
            if (x0 < left - pixel || y0 < top - pixel || x1 > right + pixel || y1 > bottom + pixel) faults.Add($"{name} covers x {x0:0} to {x1:0}, y {y0:0} to {y1:0}");
        }
        Assert.Empty(faults);
    }

    /// <summary>How far a brim reaches from the middle, in 512ths: the signing show pulls a shirt over exactly this width.</summary>
    [Theory]
    [InlineData(176, "baggy_green")]
    [InlineData(173, "cap_blue", "cap_green", "cap_red")]
    [InlineData(188, "christmas_hat")]
    [InlineData(233, "cow_boy_hat")]
    [InlineData(155, "cow_hat", "tiger_hat", "turban_green", "turban_orange", "turban_navy")]
    [InlineData(213, "cricket_hat")]
    [InlineData(197, "pirate_hat")]
    [InlineData(167, "police_hat")]
    [InlineData(222, "straw_hat")]
    public void Brims_reach_as_far_as_the_signing_show_expects(int reach, params string[] hats)
    {
        foreach (var hat in hats)
        {
            var box = Resources.Sprite("avatar/headgear/headgear_" + hat)!.VisibleBox;
            // The farther side counts, since a hat needn't be symmetrical. A box that begins at
            // .15625 reaches (.5 - .15625) * 512 = 176. Five units either way are allowed.
            Assert.Equal(reach, MathF.Max(.5f - box.x, box.Right - .5f) * 512, 5f);
        }
    }

    [Fact]
    public void Crests_are_centred_and_fill_their_frame()
    {
        var faults = new List<string>();
        foreach (var name in Drawings.Where(path => path.StartsWith("team_logos/", StringComparison.Ordinal)).Select(path => path[..^4]))
        {
            var box = Resources.Sprite(name)!.VisibleBox;
            float wide = box.width, high = box.height, x = box.x + wide / 2, y = box.y + high / 2;
            // Only the longer side must fill nine tenths, so tall and wide crests both pass. The
            // middle may be off by .04: a box from .02 to .96 is .94 wide around .49 and is
            // accepted.
            if (MathF.Max(wide, high) < .9f || MathF.Abs(x - .5f) > .04f || MathF.Abs(y - .5f) > .04f) faults.Add($"{name}: {wide:0.00} x {high:0.00} around {x:0.00}, {y:0.00}");
        }
        Assert.Empty(faults);
    }
}
