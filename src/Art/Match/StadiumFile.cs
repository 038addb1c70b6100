/*
 * Puts together and writes the one document that describes the look of all grounds: bands, boards,
 * cheers, crowd pictures, flag and ice cream van. Write is a single expression whose member names
 * become the document's keys, so renaming one changes what its readers find. Sponsor and IceCream
 * supply the larger parts, while Hex, Edge and Look turn colours into text. What other classes
 * own, such as strips, firms, sheet sizes and palettes, is read from them, so those parts follow
 * by themselves; the plain numbers are kept by hand.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The one document about all grounds as the live match shows them: boards, cheers, and how its visitors look.</summary>
public static class StadiumFile
{
    /// <summary>
    /// Two digits for each channel; alpha is dropped, so a translucent colour would be written as
    /// an opaque one.
    /// </summary>
    private static string Hex(SKColor colour) => $"#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}";
    private static object Edge(SKColor ground) => new { bezel = Hex(Brush.Dark(ground, .42)), top = Hex(Brush.Light(ground, .3)) };
    /// <summary>
    /// The same shades as Edge, with a picture added. The proportions .42 and .3 stand here, in
    /// Edge and in Sponsor, and have to be changed together.
    /// </summary>
    private static object Look(string picture, SKColor ground) => new { texture = "Boards/" + picture, bezel = Hex(Brush.Dark(ground, .42)), top = Hex(Brush.Light(ground, .3)) };

    public static void Write(Output output) => output.Json("in_match/Stadium/stadium", new
    {
        ground = new { extent = 500, levels = 10, seat = new { saturation = .62, brightness = 1.06 } },
        bands = new { shadow = 168, bezel = 170, face = 171, top = 174.4, boards = 175.4 },
        shadowAlpha = .3, saturation = .75,
        strips = GroundModel.Strips.Select((strip, i) => new { a0 = strip.From, a1 = strip.To, up = i is <= 3 or >= 12 }),
        sponsors = Boards.Firms.Select(Sponsor),
        blank = Look("blank", Brush.Hex("#E9EAE6")), pinkDay = Look("pink-day", Boards.Pink), championsLeague = Look("champions-league", Boards.League),
        target = Edge(Brush.Hex("#D8352F")),
        six = new { front = 180, margin = 12 },
        cheer = new
        {
            six = new { half = 60, ms = 3200, keys = (double[][])[[0, 0], [.07, .7], [.12, 1], [.2, .78], [.28, 1], [.62, 1], [.7, .8], [.78, .9], [1, 0]] },
            four = new { half = 35, ms = 2000, keys = (double[][])[[0, 0], [.12, 1], [.55, 1], [.68, .75], [1, 0]] },
        },
        caught = new { hold = 900, shrink = 350, to = .3, ball = 5, edge = 1.2, halo = 3.4, haloAlpha = .42 },
        umbrellas = new
        {
            picture = "umbrellas", colours = (string[])["#E2574C", "#F6C445", "#4D92D6", "#56AF6C", "#9272C0", "#3D5470"], second = "#F7F3E9",
            open = new { spread = 2.6, each = .45 }, fold = new { spread = 2.2, each = .4 }, sheet = new { cell = 64, radius = 28, centre = 32, turns = 8 },
        },
        cards = new { picture = "cards", white = "#FBF8F0", sheet = new { cell = (int[])[40, 50], pixels = 4, cells = 4 } },
        pinkCrowd = new { picture = "pink-crowd", share = .58, wig = .3, shades = 6, reach = 1.3, fan = 3.2 },
        flag = new
        {
            to = 24, length = 17, width = 9, swings = (object[])[new { by = 9, every = 5.3 }, new { by = 5, every = 3.1 }, new { by = 3, every = 1.7 }],
            lag = .16, waves = 1.2, beat = .9, ripple = 1.5, hoist = .2, pole = 1.1, shade = .26, gold = "#FFC300", poleColour = "#F4F2EC", poleEdge = "#6F7880",
            shadow = (double[])[3.2, 4.2], points = 14, at = Enumerable.Range(1, 10).Select(level => new GroundData(new GroundModel(level)).FlagPole()),
        },
        iceCream = IceCream(),
    });

    private static object Sponsor(Boards.Firm firm)
    {
        // The swapped board turns the firm's colours round, so its edge is shaded from the ink and
        // not from the ground.
        object swapEdge = Edge(firm.Ink);
        string picture = "Boards/" + firm.Key, bezel = Hex(Brush.Dark(firm.Ground, .42)), top = Hex(Brush.Light(firm.Ground, .3));
        // The charity never pays for a hit board, and its own board is pink already.
        return firm.Key == "second_innings"
            ? new { name = firm.Name, texture = picture, bezel, top, swap = picture + "-swap", swapEdge }
            : new { name = firm.Name, texture = picture, bezel, top, swap = picture + "-swap", swapEdge, target = picture + "-target", pink = picture + "-pink" };
    }

    private static object IceCream() => new
    {
        picture = "ice-cream",
        sheet = new { pixels = IceCreamSheet.PIXELS, width = IceCreamSheet.WIDE, height = IceCreamSheet.HIGH, van = IceCreamSheet.VAN, fan = IceCreamSheet.FAN, cells = IceCreamSheet.Cells },
        hot = 27, small = 3, sunnyTo = 38, queue = new { least = 3, most = 7 },
        // It stands in the gap between two banks; the queue runs along the walk behind the boards.
        spot = new { a = GroundModel.VAN, r = 191, queue = 180.2, away = -9, awaySide = -5, from = -7, fromSide = 5 },
        van = new { @long = 19, cab = 5, hatch = (double[])[.3, .72] },
        order = IceCreamSheet.Vans.Select(van => van.Name),
        fan = new { big = 6.2, head = 3.2, spacing = 7.2, swing = .12, shadow = (double[])[.9, 1.1] },
        pace = new { serve = 7.5, hand = 4.6, coneBefore = .9, walk = 3.4, fade = .8, step = .8, stepAt = 5.6, ripple = .28, joinAt = 2.4, join = 2.6, fadeIn = .6, stride = .62, held = 40 },
        walk = (double[])[.618033989, .754877666, .569840291, .414213562, .324717957, .881271461],
        look = new { club = .36, bald = .08 },
        shirts = Palette.Shirts.Select(Hex), hair = Palette.Hair.Select(Hex), skins = Palette.Skins.Select(Hex),
        cones = (string[])["#FFF1CE", "#F58AA8", "#8ED8C8", "#8A5A3A", "#F6C445"], wafer = "#DFA35A",
    };
}
