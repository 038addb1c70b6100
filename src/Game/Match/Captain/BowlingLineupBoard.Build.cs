/*
 * Builds the nodes of the bowling plan: a chip for each bowler, the button for part-timers, a
 * hint, and a head with over tiles for each phase of the innings. Build runs through them once and
 * keeps the results as records in chips, heads and tiles, so that texts, colours and faces can be
 * changed later without searching the tree. It reads players and lineup, which must be set before.
 * Taps lead to OnChip, OnPartTimers and OnTile, and Bust and Window draw a clipped portrait.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BowlingLineupBoard
{
    private const float ChipHeight = 74, Ring = 40, ChipFace = 44, ChipLift = 2, ChipFaceShift = 6, ChipGauge = 20, TileHeight = 47, TileWindowTop = 5, TileWindow = 26,
        TileFace = 32, TileLift = 1, HeadHeight = 16, Arrow = 11, TagIcon = 11, Dot = 6, DotStep = 9;
    private const string PartTimeWord = "Part-time", TopWord = "Top 5";

    private static readonly Color Deep = Color.Hex("#262727"), Bowled = Color.Hex("#2A2B2B"), NextFill = Color.Hex("#25432F"), FreePlus = Color.Bytes(205, 214, 240);
    private static readonly Color Muted = VornColor.TEXT_MUTED, Faint = VornColor.TEXT_FAINT, Warning = VornColor.TEXT_BAD;

    /// <summary>
    /// The image named cover lies over everything else on the chip but takes no taps, so a dimmed
    /// chip can still be pressed.
    /// </summary>
    private sealed record Chip(Player player, Node rect, Image fill, Image cover, Label name);

    /// <summary>An over of the plan.</summary>
    private sealed record Tile(int over, Node rect, Node face, Image fill, Image dim, Image bowledDim, Label number, Label name, Label figures, Label plus)
    {
        /// <summary>Whose face is drawn.</summary>
        public Player? shown;
    }

    /// <summary>The line over a phase of the innings.</summary>
    private sealed record Head(int from, int to, Node rect, Label label, Label range, Image tag, Label tagText, Image tagIcon);

    private readonly List<Chip> chips = [];
    private readonly List<Head> heads = [];
    private readonly List<Tile> tiles = [];
    /// <summary>
    /// These and the labels below are null until Build has run.
    /// </summary>
    private Node more = null!, moreArrow = null!;
    private Label moreCount = null!, moreWord = null!, hint = null!;
    private LayoutItem item = null!;

    /// <summary>
    /// Appends to the lists without clearing them, so a second call would double the chips, heads
    /// and tiles.
    /// </summary>
    private void Build(Node root)
    {
        foreach (var player in players) chips.Add(MakeChip(root, player));
        MakeMore(root);
        hint = SuperOverDraw.Words("hint", root, "", 12, Color.White, Align.MiddleLeft);
        (hint.Wrap, hint.Markup) = (true, true);
        foreach (var (from, to) in Phases(lineup))
        {
            heads.Add(MakeHead(root, from, to));
            // The over goes in as an argument, which gives each tile's tap callback its own
            // number; a callback made right here would share the loop's variable.
            for (int over = from; over <= to; over++) tiles.Add(MakeTile(root, over));
        }
    }

    /// <summary>Power play, middle and death overs. A plan that rain cut short may lack one of them.</summary>
    public static List<(int From, int To)> Phases(BowlingLineup plan)
    {
        // The power play can't outlast the plan, and death can't begin inside it. With 20 overs, a
        // power play of 6 and death from 16 the phases are 1–6, 7–15 and 16–20.
        int overs = plan.getTotalNumbersOfOvers(), powerPlay = Math.Min(plan.getNumPowerPlayOvers(), overs), death = Math.Max(plan.getDeathOversStart(), powerPlay + 1);
        List<(int From, int To)> phases = [(1, powerPlay), (powerPlay + 1, death - 1), (death, overs)];
        // A phase that ends before it starts is empty. With 5 overs, a power play of 6 and death
        // from 4, the power play becomes 5 and death 6, so only 1–5 remains.
        phases.RemoveAll(phase => phase.To < phase.From);
        return phases;
    }

    /// <summary>
    /// Most places are fixed, but the name is left empty and the chip itself unplaced.
    /// </summary>
    private Chip MakeChip(Node root, Player player)
    {
        var rect = new Node("bowler " + player.getLastName(), root);
        var fill = rect.Add(new Image());
        rect.Add(new SButton { Target = fill }).OnClick(() => OnChip(player));
        // The face is 2 higher than the window's top edge, and its lower end is cut as well: 44
        // high from -2, it would reach 42 in a window of 40.
        Bust(Window(rect, 4, Ring), player, ChipFace, -ChipFaceShift, ChipLift);
        var gauge = SuperOverDraw.Gauge("rating", rect, ratingOf(player), 0, 0, ChipGauge);
        LiveChipCard.FromRight(gauge, 1, 29, ChipGauge, ChipGauge);
        gauge.Get<RatingGauge>()!.number.Size = 10;
        var name = SuperOverDraw.Words("name", rect, "", 10, Color.White, Align.MiddleCentre);
        int most = lineup.getNumOversPerBowler();
        // The strip is as wide as its dots, so centring it centres them: for four overs 9 * 4 - 9
        // + 6 = 33, with dots at 0, 9, 18 and 27.
        var dots = LiveChipCard.FromMiddle(new Node("overs", rect), 0, 65, DotStep * most - DotStep + Dot, Dot);
        for (int i = 0; i < most; i++) new Node("pip", dots).PlaceFromCorner(i * DotStep, 0, Dot, Dot).Add<Disc>();
        // The cover is made last, after the name and dots, so that it lies above them.
        return new(player, rect, fill, Cover("dim", rect), name);
    }

    private void MakeMore(Node root)
    {
        more = new Node("more", root);
        var fill = more.Add(new Image { Color = Bowled });
        more.Add(new SButton { Target = fill }).OnClick(OnPartTimers);
        moreCount = SuperOverDraw.Words("count", more, "", 14, Color.White, Align.MiddleCentre);
        moreCount.Bold = true;
        moreWord = SuperOverDraw.Words("word", more, "", 10, Muted, Align.MiddleCentre);
        moreArrow = new Node("arrow", more) { Growth = new(Arrow, 13.3f), Position = new(1.9f, 11), Turn = 90 };
        moreArrow.Add(new Image { Sprite = Prefabs.loadSprite("sprites/triangle"), TakesTaps = false });
    }

    private Head MakeHead(Node root, int from, int to)
    {
        var rect = new Node($"phase {from}", root);
        var label = SuperOverDraw.Words("label", rect, "", 10, Muted, Align.MiddleLeft);
        // The first test wins: a lone phase that runs from over 1 to the last is called the power
        // play.
        label.Text = from == 1 ? "POWERPLAY" : to == lineup.getTotalNumbersOfOvers() ? "DEATH OVERS" : "MIDDLE OVERS";
        label.Node.PlaceFromCorner(0, 0, 120, HeadHeight);
        var range = SuperOverDraw.Words("range", rect, "", 10, Faint, Align.MiddleLeft);
        range.Text = from == to ? $"{from}" : $"{from}–{to}";
        // Stands 6 after the label's words, so the label must have its text before its width is
        // read.
        range.Node.PlaceFromCorner(label.TextWidth + 6, 0, 40, HeadHeight);
        var tag = new Node("attribute", rect) { Anchor = new(1, .5f), Pivot = new(1, .5f) };
        var tagFill = tag.Add(new Image { TakesTaps = false });
        var tagText = SuperOverDraw.Words("text", tag, "", 10, Color.White, Align.MiddleCentre);
        var icon = new Node("icon", tag) { Anchor = new(0, .5f), Pivot = new(0, .5f), Growth = new(TagIcon), Position = new(4, 0) };
        return new(from, to, rect, label, range, tagFill, tagText, icon.Add(new Image { KeepAspect = true, TakesTaps = false }));
    }

    /// <summary>
    /// No face is drawn here: the window stays empty and shown stays null until a bowler's portrait
    /// is put in.
    /// </summary>
    private Tile MakeTile(Node root, int over)
    {
        var rect = new Node($"over {over}", root);
        var fill = rect.Add(new Image());
        // The button colours only the fill; the covers above it take no taps and let the press
        // through.
        rect.Add(new SButton { Target = fill }).OnClick(() => OnTile(over));
        var face = Window(rect, TileWindowTop, TileWindow);
        var name = SuperOverDraw.Words("name", rect, "", 10, Color.White, Align.MiddleCentre);
        var plus = SuperOverDraw.Words("plus", rect, "", 18, Faint, Align.MiddleCentre);
        plus.Text = "+";
        plus.Node.Fill();
        var number = SuperOverDraw.Words("number", rect, "", 10, Muted, Align.MiddleLeft);
        number.Text = $"{over}";
        number.Node.PlaceFromCorner(3, 2, 40, 12);
        var figures = SuperOverDraw.Words("figures", rect, "", 10, Color.White, Align.MiddleRight);
        figures.Markup = true;
        LiveChipCard.FromRight(figures.Node, 3, 2, 40, 12);
        var bowledDim = Cover("bowled_dim", rect);
        // The inset of 5 leaves a strip along one edge of the tile uncovered.
        bowledDim.Node.Fill(0, 0, 0, 5);
        bowledDim.Color = Bowled.WithAlpha(.45f);
        var dim = Cover("dim", rect);
        dim.Color = Palette.Page.WithAlpha(.62f);
        // What a bowled over cost stays bright.
        number.Node.MoveBefore(dim.Node);
        // Number and figures now lie between the two covers: above bowled_dim, which mutes face
        // and name, but below dim, which mutes the whole tile.
        figures.Node.MoveBefore(dim.Node);
        return new(over, rect, face, fill, dim, bowledDim, number, name, figures, plus);
    }

    /// <summary>
    /// The image has no colour of its own yet; the caller sets it, or keeps the result to do so
    /// later.
    /// </summary>
    private static Image Cover(string name, Node rect) => new Node(name, rect).Fill().Add(new Image { TakesTaps = false });

    /// <summary>A band across a tile that clips a face.</summary>
    private static Node Window(Node rect, float top, float height)
    {
        var window = LiveChipCard.Span(new Node("face", rect), 0, 0, top, height);
        window.Add<RectClip>();
        return window;
    }

    /// <summary>Head and shoulders, the head just above the window's edge.</summary>
    private static void Bust(Node window, Player player, float size, float shift, float lift)
    {
        var face = AcademyPortrait.Build(window, player, 0, 0, size);
        // The portrait's own clip is switched off, which leaves the cutting to the window around
        // it.
        face.Get<RectClip>()!.Enabled = false;
        // Replaces the corner place given above: centred, moved sideways by shift and raised by
        // lift, so that the window trims the top.
        LiveChipCard.FromMiddle(face, shift, -lift, size, size);
    }
}
