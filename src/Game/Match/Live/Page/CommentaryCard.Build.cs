/*
 * Builds the commentary card's node tree: the newest line at the foot, a clipped list for older
 * lines above it, and a tab with a chevron on top. Build makes the root and the card, BuildCard
 * creates the fixed parts, and Place then sets the outer size. Rows for older lines are not made
 * here but by OldRow, when painting first needs them. The fields filled here are what the card's
 * painting later writes to, so BuildCard has to run before any paint.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class CommentaryCard
{
    /// <summary>
    /// The parts of one older line that painting rewrites, kept together so that a row can be
    /// reused for another line.
    /// </summary>
    private sealed record Row(Node Node, Image Edge, Label Line, Label Place);

    private readonly List<Row> rows = [];
    private Node list = null!, chevron = null!;
    private Label line = null!, place = null!;
    private Image edge = null!, rule = null!;
    private SButton cardPress = null!, tabPress = null!;

    public Node tab { get; private set; } = null!;
    public Node cardRect => Node;
    public TextGraphic lineText => line;
    public float chevronTurn => chevron.Turn;

    public static CommentaryCard Build(FieldFirstPage layout, Node page)
    {
        var root = new Node("commentary", page) { AnchorMin = new(0), AnchorMax = new(1, 0), Pivot = new(.5f, 0) };
        // Only a stored 1 starts the card open. Its height follows at the first paint, when the
        // lines are known.
        var card = new CommentaryCard { isOpen = DeviceSettings.GetInt(OPEN_PREF) == 1 };
        card.BuildCard(root, layout);
        root.Add(card);
        // Place works on the card's own node, so it comes after the card has been added to the
        // root.
        card.Place();
        return card;
    }

    private void BuildCard(Node root, FieldFirstPage layout)
    {
        root.Add(new Image { Color = MatchHeaderClubs.CardColour });
        cardPress = root.Add(new SButton { ShowsStates = false });
        cardPress.OnClick(Toggle);

        // The list grows upwards from the newest line, behind a window that is as high as the card is open.
        var older = new Node("older", root).Fill(0, ROW, 0, 0);
        older.Add<RectClip>();
        list = new("rows", older) { AnchorMin = new(0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = default, Position = default };
        list.Add(new ColumnGroup { Align = Align.LowerLeft, StretchesWidth = true });
        list.Add<Fitter>();

        var newest = new Node("line_row", root) { AnchorMin = new(0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, ROW), Position = default };
        edge = Edge(newest);
        // Hidden until painting finds the card open with older lines above this edge.
        rule = new Node("rule", newest) { AnchorMin = new(0, 1), AnchorMax = new(1), OffsetMin = new(EDGE, -1), OffsetMax = default, On = false }
            .Add(new Image { Color = Color.White.WithAlpha(RULE), TakesTaps = false });
        line = SuperOverDraw.Words("line", newest, "", 12, Color.White, Align.MiddleLeft);
        line.Wrap = true;
        place = SuperOverDraw.Words("place", newest, "", 10, VornColor.TEXT_FAINT, Align.MiddleRight);
        (place.Node.AnchorMin, place.Node.AnchorMax, place.Node.Pivot) = (new(1, 0), new(1), new(1, .5f));
        (place.Node.OffsetMin, place.Node.OffsetMax) = (new(-50, 0), new(-PAD, 0));

        tab = layout.Tab(root, GLYPH, WORD);
        chevron = new("chevron", tab) { On = false };
        chevron.Add(new LayoutItem { LeastWidth = CHEVRON_WIDTH, PreferredWidth = CHEVRON_WIDTH, LeastHeight = CHEVRON_HEIGHT, PreferredHeight = CHEVRON_HEIGHT });
        chevron.Add(new Polygon { Color = VornColor.TEXT_FAINT });
        // Negative insets make the tap area larger than the tab, 10 further to the right and 12
        // further up.
        var tap = new Node("tap", tab).Fill(0, 0, -TAP_RIGHT, -TAP_ABOVE);
        // Keeps the tap area out of the tab's row layout, where it would otherwise take a place
        // beside the words.
        tap.Add(new LayoutItem { Ignored = true });
        var area = tap.Add(new Image { Color = Color.Clear });
        tabPress = tab.Add(new SButton { ShowsStates = false, Target = area });
        tabPress.OnClick(Toggle);
        // Neither press works until SetMore finds older lines to open.
        cardPress.Enabled = tabPress.Enabled = false;
        OwnCanvas.GiveForLater(root);
    }

    private Row OldRow()
    {
        var node = new Node("old_row", list);
        // The left padding of 3 + 10 = 13 leaves room for the edge and lines the text up with the
        // newest line.
        node.Add(new RowGroup { Padding = new(EDGE + PAD, OLD_PAD, PAD, OLD_PAD), Spacing = SPACE });
        node.Add(new LayoutItem { LeastHeight = OLD_ROW });
        var text = SuperOverDraw.Words("line", node, "", 12, Color.White.WithAlpha(OLD_WHITE), Align.UpperLeft);
        text.Wrap = true;
        // The text may shrink to nothing and takes the width that the place leaves, so long lines
        // wrap.
        text.Node.Add(new LayoutItem { LeastWidth = 0, FlexibleWidth = 1 });
        var at = SuperOverDraw.Words("place", node, "", 10, VornColor.TEXT_FAINT, Align.MiddleRight);
        at.Node.Add(new LayoutItem { PreferredHeight = 14 });
        var mark = Edge(node);
        // Out of the row's layout, the edge follows its anchors and spans the full height of a
        // wrapped line.
        mark.Node.Add(new LayoutItem { Ignored = true });
        return new(node, mark, text, at);
    }

    private static Image Edge(Node row) =>
        new Node("edge", row) { AnchorMin = new(0), AnchorMax = new(0, 1), OffsetMin = default, OffsetMax = new(EDGE, 0) }.Add(new Image { Color = Color.Clear, TakesTaps = false });
}
