using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The parts of the page, from top to bottom: the stage with the player, the tabs, the hair colours, the options.</summary>
public sealed partial class CustomAvatarScene
{
    private const float Side = 10, StageHeight = 150, PortraitSize = 128, NameTop = 116, NameHeight = 32, ToolFace = 38, ToolIcon = 20, ToolWidth = 64,
        TabWidth = 58, TabHeight = 54, TabGap = 3, TabIcon = 30, TabBand = 15, LineHeight = 36, SkinLineHeight = 8, ColourHeight = 40, ColourGap = 4,
        ColourSpace = 48, TileGap = 5, ScrollGutter = 16, TipsHeight = 28, TipsPillWidth = 36, TipsPillHeight = 20, NameGap = 7;
    private const int Columns = 4;

    private static readonly Color TipsFill = Color.Bytes(47, 48, 48), TipsOff = Color.Bytes(59, 61, 61), TipsOn = Color.Bytes(24, 157, 6);

    private readonly List<TabView> tabs = [];
    private readonly List<TileView> tiles = [];
    private readonly List<Swatch> swatches = [];
    private Node page = null!, stage = null!, nameRow = null!, partLine = null!, colourRow = null!, options = null!;
    private CustomAvatarPrefab portrait = null!;
    private Tool shuffleTool = null!, undoTool = null!;
    private SButton nameButton = null!, tips = null!;
    private Label nameLabel = null!, partName = null!, tipsState = null!;
    private RoundedBox tipsPill = null!;
    private TextField nameField = null!;
    private ScrollView strip = null!, list = null!;
    private GridGroup grid = null!;

    private sealed record Tool(SButton button, SmoothDiscGraphic face, Image icon, Label caption);

    /// <param name="avatar">The icon, where it is a small portrait.</param>
    /// <param name="face">The bare face below the part, where there is one.</param>
    /// <param name="detail">The part's own picture, where there is no portrait.</param>
    private sealed record TabView(EditPlayerModel.Part part, Image fill, Image indicator, Image cover, CustomAvatarPrefab? avatar, Image? face, Image? detail);

    private sealed record TileView(EditPlayerModel.Option option, Image fill, CustomAvatarPrefab avatar);

    private sealed record Swatch(VornColor colour, Node square);

    private void BuildPage(Node column)
    {
        page = new Node("edit_player", column).Fill(bottom: FootBar.Height, top: TopBannerPrefab.Height);
        page.MoveFirst();
        BuildStage();
        BuildTabs();
        BuildPartLine();
        colourRow = new Node("hair_colours", page);
        colourRow.Add(new RowGroup { Spacing = ColourGap, StretchesWidth = true, StretchesHeight = true });
        foreach (var colour in EditPlayerModel.ColourChoices(player.age))
        {
            var square = new Node("colour", colourRow);
            square.Add(new Image { Color = AvatarArt.Tone(colour) });
            Tap(square, () => pickColour(colour));
            swatches.Add(new(colour, square));
        }
        BuildOptions();
        relayout();
        showTab(draft.tab, animate: false);
    }

    private static SButton Tap(Node node, Action action)
    {
        var button = node.Add(new SButton { ShowsStates = false });
        button.OnClick(action);
        return button;
    }

    private static Image Picture(string name, Node parent, string? path = null) =>
        new Node(name, parent).Fill().Add(new Image { Sprite = path == null ? null : Prefabs.loadSprite(path), KeepAspect = path != null, TakesTaps = false });

    private static Node Crop(Node window, EditPlayerModel.View view)
    {
        var corner = new Vector2(.5f - view.x * view.zoom, .5f - view.zoom * (1 - view.y));
        window.FindOrAdd<RectClip>();
        return new Node("frame", window) { AnchorMin = corner, AnchorMax = corner + new Vector2(view.zoom), Growth = default };
    }

    private static CustomAvatarPrefab Portrait(Node parent, bool grounded = false)
    {
        var node = PortraitTemplate.Build(grounded);
        node.SetParent(parent, keepPlace: false);
        return node.Fill().Get<CustomAvatarPrefab>()!;
    }

    // ---- the stage ------------------------------------------------------------------------------

    private void BuildStage()
    {
        stage = new Node("stage", page).Band(0, StageHeight);
        var light = new Node("light", stage) { Anchor = new(.5f, 1), Growth = new(184), Scale = new(236 / 184f, 1), Position = new(0, -55) };
        light.Add(new ShapeGraphic
        {
            Draws = (sketch, r) => sketch.Disc(r.Centre, r.width / 2, Fill.Radial(r.Centre, r.width / 2, (0, Color.Grey(58)), (.58f, Color.Grey(43)), (1, Palette.Page))),
        });
        portrait = Portrait(stage, grounded: true);
        var him = portrait.Node;
        (him.Anchor, him.Growth, him.Scale, him.Position) = (new(.5f, 1), new(100), new(PortraitSize / 100), new(0, -52));
        shuffleTool = BuildTool("shuffle", "Shuffle", "icons/swap_icon", shuffle);
        undoTool = BuildTool("undo", "Undo", "icons/arrow_curved", undo);
        undoTool.icon.Node.Scale = new(-1, 1);
        BuildName();
    }

    private Tool BuildTool(string name, string caption, string icon, Action action)
    {
        var tool = new Node(name, stage) { Anchor = new(0, 1), Growth = new(ToolWidth, 55) };
        tool.Add(new Image { Color = Color.Clear });
        var face = SuperOverDraw.Disc("face", tool, ToolWidth / 2, ToolFace / 2, ToolFace, Palette.Action);
        var picture = Picture("icon", face.Node, icon);
        (picture.Node.Anchor, picture.Node.Growth) = (new(.5f), new(ToolIcon));
        var words = SuperOverDraw.Label("caption", tool, caption, SlabButton.FontSize(SlabButton.Size.Small), Color.White, Align.MiddleCentre);
        words.Node.FootBand(0, 12);
        float held = .78f;
        var button = tool.Add(new SButton { Target = face, Tints = [Color.White, new(held, held, held), Color.White] });
        button.OnClick(action);
        return new(button, face, picture, words);
    }

    private void BuildName()
    {
        nameRow = new Node("name", stage).Band(NameTop, NameHeight, Side, Side);
        var button = new Node("name_label", nameRow) { Growth = new(100, NameHeight) };
        button.Add(new Image { Color = Color.Clear });
        nameLabel = SuperOverDraw.Name("text", button, "", 14, Color.White, Align.MiddleCentre);
        var pencil = EditButton.Create(button, beginNameEdit, EditButton.SmallFace, "pencil", EditButton.SmallFace).Node;
        (pencil.Anchor, pencil.Position) = (new(1, .5f), new(-6 - EditButton.SmallFace / 2, 0));
        nameButton = Tap(button, beginNameEdit);

        var field = new Node("name_field", nameRow) { On = false, Growth = new(230, 30) };
        field.Add(new RoundedBox { Radius = 5, Color = Palette.Card, TakesTaps = true });
        var typed = new Node("text", field).Fill(8, 0, 8, 0).Write("", 14, Color.White, Align.MiddleCentre);
        var hint = SuperOverDraw.Label("placeholder", field, "His name", 14, VornColor.TEXT_FAINT, Align.MiddleCentre);
        hint.Node.Fill();
        nameField = new TextField { Label = typed, Placeholder = hint, Limit = MAX_NAME_LENGTH };
        nameField.SetQuietly(player.profile.playerName);
        untouchedName = nameField.Text;
        if (draft.name != null) nameField.SetQuietly(draft.name);
        nameField.Changed += text => draft.name = text;
        nameField.Ended += _ => endNameEdit();
        field.Add(nameField);
    }

    // ---- the tabs ---------------------------------------------------------------------------------

    private void BuildTabs()
    {
        var band = new Node("tabs", page).Band(StageHeight, TabHeight + TabBand);
        var window = new Node("strip", band).Band(0, TabHeight);
        var content = new Node("content", window) { AnchorMin = default, AnchorMax = new(0, 1), Pivot = new(0, 1), Growth = default, Position = default };
        content.Add(new RowGroup { Padding = new(Side, 0, Side, 0), Spacing = TabGap });
        content.Add(new Fitter { Width = true, Height = false });
        strip = PageList.Scroll(window, content, across: true);
        var bar = ScrollLook.RowBar(band);
        bar.Node.FootBand(3, ScrollLook.RowBarHeight, Side, Side);
        bar.View = strip;
        foreach (var row in EditPlayerModel.Tabs) BuildTab(content, row);
        Layout.Settle(content);
    }

    private void BuildTab(Node content, EditPlayerModel.Tab row)
    {
        var node = new Node("tab_" + row.label.ToLowerInvariant(), content);
        node.Add(new LayoutItem { PreferredWidth = TabWidth, PreferredHeight = TabHeight });
        var fill = node.Add(new Image { Color = Palette.Sunk });
        var window = new Node("icon", node) { Anchor = new(.5f, 1), Pivot = new(.5f, 1), Growth = new(TabIcon), Position = new(0, -3) };
        var kind = EditPlayerModel.IconKindFor(row.part);
        if (kind == EditPlayerModel.IconKind.Layer)
            new Node("ground", window).Fill().Add(new Image { Sprite = Sprite.Disc, Color = AvatarArt.GroundFor(jersey), TakesTaps = false });
        var frame = Crop(window, EditPlayerModel.IconView(row.part));
        // Hats, hair and heads reach beyond the icon; only a piece of bare face ends where it does.
        float beside = kind == EditPlayerModel.IconKind.PartOnSkin ? 0 : (TabWidth - TabIcon) / 2;
        window.Get<RectClip>()!.Padding = new(-beside, 0, -beside, 0);
        var avatar = kind == EditPlayerModel.IconKind.Face ? Portrait(frame, grounded: row.part == EditPlayerModel.Part.Skin) : null;
        var face = kind == EditPlayerModel.IconKind.PartOnSkin ? Picture("face", frame) : null;
        var detail = avatar == null ? Picture("part", frame) : null;
        // A little larger than what it dims, or the picture's soft edge would shine out beside it.
        var cover = Picture("cover", node);
        (cover.Node.Anchor, cover.Node.Pivot, cover.Node.Growth, cover.Node.Position) = (new(.5f, 1), new(.5f, 1), new(TabIcon + 2 * MathF.Max(beside, 1), TabIcon + 2), new(0, -2));
        var words = SuperOverDraw.Label("label", node, row.label, 10, Color.White, Align.MiddleCentre);
        words.Wrap = false;
        words.Node.FootBand(6, 13);
        var indicator = new Node("indicator", node).FootBand(0, 3).Add(new Image { Color = Palette.Underline, TakesTaps = false });
        Tap(node, () => showTab(row.part, animate: true));
        tabs.Add(new(row.part, fill, indicator, cover, avatar, face, detail));
    }

    // ---- words, colours, options ----------------------------------------------------------------------

    private void BuildPartLine()
    {
        partLine = new Node("part_line", page);
        partName = SuperOverDraw.Label("name", partLine, "", 14, Color.White, Align.MiddleLeft);
        partName.Wrap = false;
        partName.Node.Fill();
        var toggle = new Node("frosted_tips", partLine) { Anchor = new(1, .5f), Pivot = new(1, .5f) };
        toggle.Add(new RoundedBox { Radius = 5, Color = TipsFill, TakesTaps = true });
        var words = SuperOverDraw.Label("label", toggle, "Frosted tips", 14, Color.White, Align.MiddleLeft);
        words.Wrap = false;
        float width = MathF.Ceiling(words.TextWidth);
        toggle.Growth = new(10 + width + 8 + TipsPillWidth + 4, TipsHeight);
        toggle.Position = default;
        SuperOverDraw.Place(words.Node, 10, 0, width, TipsHeight);
        var pill = SuperOverDraw.Place(new Node("state", toggle), 10 + width + 8, (TipsHeight - TipsPillHeight) / 2, TipsPillWidth, TipsPillHeight);
        tipsPill = pill.Add(new RoundedBox { Radius = 4 });
        tipsState = SuperOverDraw.Label("text", pill, "Off", 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        tipsState.Node.Fill();
        tips = Tap(toggle, flipTips);
    }

    private void BuildOptions()
    {
        options = new Node("options_list", page);
        var content = new Node("options", options) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        grid = content.Add(new GridGroup { Columns = Columns, Spacing = new(TileGap) });
        content.Add<Fitter>();
        list = PageList.Scroll(options, content);
    }

    private void BuildTile(EditPlayerModel.Option option)
    {
        var node = new Node("option", grid.Node);
        var fill = node.Add(new Image { Color = Palette.Sunk });
        var view = EditPlayerModel.TileView(draft.tab);
        // The disc would fill a closer view, and hide which one is chosen.
        var avatar = Portrait(Crop(new Node("view", node).Fill(), view), grounded: view.zoom < 1.2f);
        if (option is { sprite: null, skin: null })
        {
            var none = Picture("none", node, "icons/ban");
            none.Color = new(1, 1, 1, .7f);
            (none.Node.Anchor, none.Node.Pivot, none.Node.Growth, none.Node.Position) = (default, default, new(14), new(4));
        }
        Tap(node, () => pick(option));
        tiles.Add(new(option, fill, avatar));
    }
}
