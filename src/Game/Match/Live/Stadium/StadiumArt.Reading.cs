/*
 * Turns the text of the stadium's JSON into a StadiumArt; Load hands Parse to ArtObject.Read and
 * keeps the result. Parse fills the fixed sections in one initializer, through small readers that
 * each build one record from one ArtObject. Sponsors follow last, because Add needs the finished
 * pink look. Sections asked for with Maybe become null when they are missing, and the code that
 * uses them tests for that.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class StadiumArt
{
    public static StadiumArt Parse(string json)
    {
        // The local names below follow the sections of the file; seat lies inside ground, and the
        // cheer section holds one cheer for a six and one for a four.
        var file = ArtObject.Parse(json);
        ArtObject ground = file.Object("ground"), seat = ground.Object("seat"), bands = file.Object("bands");
        ArtObject six = file.Object("six"), cheer = file.Object("cheer"), caught = file.Object("caught");
        // The caught section's hold and shrink are divided by 1000, so 1500 in the file is kept as
        // 1.5, while its other numbers go in unchanged.
        var art = new StadiumArt
        {
            groundExtent = ground.Float("extent"), groundLevels = ground.Int("levels"), seatSaturation = seat.Float("saturation"), seatBrightness = seat.Float("brightness"),
            shadow = bands.Float("shadow"), bezel = bands.Float("bezel"), face = bands.Float("face"), top = bands.Float("top"), boards = bands.Float("boards"),
            shadowAlpha = file.Float("shadowAlpha"), saturation = file.Float("saturation"),
            strips = [.. file.Objects("strips").Select(one => new Strip(one.Float("a0"), one.Float("a1"), one.Flag("up")))],
            blank = LookOf(file.Object("blank")), pinkDay = MaybeLook(file, "pinkDay"), championsLeague = MaybeLook(file, "championsLeague"),
            sixFront = six.Float("front"), sixMargin = six.Float("margin"), sixCheer = CheerOf(cheer.Object("six")), fourCheer = CheerOf(cheer.Object("four")),
            caughtHold = caught.Float("hold") / 1000, caughtShrink = caught.Float("shrink") / 1000, caughtTo = caught.Float("to"), caughtBall = caught.Float("ball"),
            caughtEdge = caught.Float("edge"), caughtHalo = caught.Float("halo"), caughtHaloAlpha = caught.Float("haloAlpha"),
            umbrellas = UmbrellasOf(file.Object("umbrellas")),
            flag = file.Maybe("flag") is { } flag ? FlagOf(flag) : null,
            iceCream = file.Maybe("iceCream") is { } van ? VanOf(van) : null,
            pinkCrowd = file.Maybe("pinkCrowd") is { } pink
                ? new(pink.Text("picture"), pink.Double("share"), pink.Double("wig"), pink.Int("shades"), pink.Float("reach"), pink.Float("fan")) : null,
            cards = file.Maybe("cards") is { } cards ? CardsOf(cards) : null,
        };
        // Add reads art.pinkDay, so this must come after the initializer. The one target section
        // of the file lends its band colours to every sponsor that has a target picture.
        foreach (var one in file.Objects("sponsors")) art.Add(one, file.Maybe("target"));
        return art;
    }

    /// <summary>
    /// Files one sponsor under his name in up to four dictionaries. sponsors and swapped are both
    /// filled for each sponsor, which lets Looks index swapped with a name it has only looked up in
    /// sponsors. A name that comes twice keeps the later entry.
    /// </summary>
    private void Add(ArtObject sponsor, ArtObject? target)
    {
        string name = sponsor.Text("name");
        var edge = sponsor.Object("swapEdge");
        sponsors[name] = LookOf(sponsor);
        swapped[name] = new(sponsor.Text("swap"), edge.Colour("bezel"), edge.Colour("top"));
        // Needs the sponsor's own picture and the shared colours. Without either the name stays
        // out of targets, and TargetAt answers -1 for it.
        if (sponsor.Has("target") && target is { } bands) targets[name] = new(sponsor.Text("target"), bands.Colour("bezel"), bands.Colour("top"));
        // Copies the pink day's look and changes only the picture, so the bands keep the pink
        // day's colours. Without that look nothing is filed, and Looks shows the ordinary boards.
        if (sponsor.Has("pink") && pinkDay != null) pinked[name] = pinkDay with { texture = sponsor.Text("pink") };
    }

    /// <summary>
    /// Also used for whole sponsor objects, which carry the same three keys beside their others.
    /// </summary>
    private static Look LookOf(ArtObject one) => new(one.Text("texture"), one.Colour("bezel"), one.Colour("top"));

    /// <summary>
    /// Null for a missing key makes Looks pass over that kind of day.
    /// </summary>
    private static Look? MaybeLook(ArtObject file, string key) => file.Maybe(key) is { } one ? LookOf(one) : null;

    /// <summary>
    /// Turns milliseconds into seconds, as StadiumCards compares them with game time: 2500 becomes
    /// 2.5. At least one key is demanded because AlphaAt falls back on the last one; with a single
    /// key it gives that key's height at any time.
    /// </summary>
    private static Cheer CheerOf(ArtObject one) => one.Pairs("keys") is { Count: > 0 } keys ? new(one.Float("half"), one.Float("ms") / 1000, [.. keys])
        : throw new FormatException("A cheer needs a key.");

    /// <summary>
    /// The record takes its numbers by position and most are floats, so two swapped here would
    /// still compile. Opening comes before folding, and spread before each.
    /// </summary>
    private static UmbrellaLook UmbrellasOf(ArtObject one)
    {
        ArtObject open = one.Object("open"), fold = one.Object("fold"), sheet = one.Object("sheet");
        return new(one.Text("picture"), one.Colours("colours"), one.Colour("second"), open.Float("spread"), open.Float("each"), fold.Float("spread"), fold.Float("each"),
            sheet.Float("cell"), sheet.Float("radius"), sheet.Float("centre"), sheet.Int("turns"));
    }

    /// <summary>
    /// Cell sizes stay in pixels, and StadiumCards divides them by pixels: a cell 30 wide at 10
    /// pixels to the unit makes a card 3 units wide.
    /// </summary>
    private static CardLook CardsOf(ArtObject one)
    {
        var sheet = one.Object("sheet");
        var cell = sheet.Pair("cell");
        return new(one.Text("picture"), cell.X, cell.Y, sheet.Float("pixels"), sheet.Int("cells"), one.Colour("white"));
    }

    /// <summary>
    /// Set by name, so the order here is free, unlike in the positional records above. Each object
    /// under swings becomes one Swing, in the file's order.
    /// </summary>
    private static GroundFlag.Look FlagOf(ArtObject one) => new()
    {
        to = one.Float("to"), length = one.Float("length"), width = one.Float("width"), lag = one.Double("lag"), waves = one.Double("waves"), beat = one.Double("beat"),
        ripple = one.Float("ripple"), hoist = one.Float("hoist"), pole = one.Float("pole"), shade = one.Float("shade"), gold = one.Colour("gold"),
        poleColour = one.Colour("poleColour"), poleEdge = one.Colour("poleEdge"), shadow = one.Pair("shadow"), points = one.Int("points"),
        swings = [.. one.Objects("swings").Select(swing => new GroundFlag.Swing(swing.Double("by"), swing.Double("every")))], at = one.Pairs("at"),
    };

    /// <summary>
    /// Some keys occur at two levels and mean different values: queue, van and fan are sections,
    /// but spot has a number queue and sheet has numbers van and fan. Likewise walk is a list at
    /// the top, kept as walkSteps, and a single number in pace.
    /// </summary>
    private static IceCreamVan.Look VanOf(ArtObject one)
    {
        ArtObject sheet = one.Object("sheet"), cells = sheet.Object("cells"), queue = one.Object("queue"), spot = one.Object("spot"), van = one.Object("van");
        ArtObject fan = one.Object("fan"), pace = one.Object("pace"), look = one.Object("look");
        // The first two numbers become hatch0 and hatch1, so the list must hold at least two.
        var hatch = van.Doubles("hatch");
        // Each cell is read as x, y, width and height; further numbers are ignored, and fewer than
        // four throw with the cell's name. The numbers of pace are passed on as they stand,
        // without the division that a cheer's time gets.
        return new()
        {
            picture = one.Text("picture"), pixels = sheet.Float("pixels"), sheetWidth = sheet.Float("width"), sheetHeight = sheet.Float("height"),
            vanCell = sheet.Float("van"), fanCell = sheet.Float("fan"),
            cells = cells.Keys.ToDictionary(name => name, name => cells.Doubles(name) is [var x, var y, var w, var h, ..]
                ? new Rect((float)x, (float)y, (float)w, (float)h) : throw new FormatException($"The cell \"{name}\" needs four numbers.")),
            hot = one.Int("hot"), small = one.Int("small"), sunnyTo = one.Int("sunnyTo"), queueLeast = queue.Int("least"), queueMost = queue.Int("most"),
            a = spot.Double("a"), r = spot.Double("r"), queue = spot.Double("queue"), away = spot.Double("away"), awaySide = spot.Double("awaySide"),
            from = spot.Double("from"), fromSide = spot.Double("fromSide"), vanLong = van.Double("long"), vanCab = van.Double("cab"), hatch0 = hatch[0], hatch1 = hatch[1],
            order = one.Texts("order"), fanBig = fan.Double("big"), fanHead = fan.Double("head"), spacing = fan.Double("spacing"), swing = fan.Double("swing"),
            shadow = fan.Pair("shadow"), serve = pace.Double("serve"), hand = pace.Double("hand"), coneBefore = pace.Double("coneBefore"), walk = pace.Double("walk"),
            fade = pace.Double("fade"), step = pace.Double("step"), stepAt = pace.Double("stepAt"), ripple = pace.Double("ripple"), joinAt = pace.Double("joinAt"),
            join = pace.Double("join"), fadeIn = pace.Double("fadeIn"), stride = pace.Double("stride"), held = pace.Double("held"), walkSteps = one.Doubles("walk"),
            clubShare = look.Double("club"), bald = look.Double("bald"), shirts = one.Colours("shirts"), hair = one.Colours("hair"), skins = one.Colours("skins"),
            cones = one.Colours("cones"), wafer = one.Colour("wafer"),
        };
    }
}
