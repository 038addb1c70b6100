/*
 * Draws a page's top strip from labels that the page itself writes to. Register builds the
 * template with plain title and second-line labels; Created fills in a missing title, and DrawBar
 * then hides those labels and makes the strip with its own labels. From then on LateStep calls
 * LayOut, which reads the hidden labels, compares everything that affects the layout with what was
 * last shown, and lays out again only on a change. Sizes are given for a canvas 600 units high and
 * multiplied by Scale, so the strip keeps its share of a taller one.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The strip at the top of a page: its title in capitals, the coach's face at the left, the cog at the
/// right, and perhaps a second line with the club's last five results. Pages write the template's labels
/// <see cref="title"/> and <see cref="subText"/>; the strip follows them.
/// </summary>
public sealed class TopBannerPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/top_banner";

    /// <summary>
    /// Units before scaling. A second line makes the strip 62 - 44 = 18 taller, and Room adds the
    /// same 18 to the 50 that a page leaves free.
    /// </summary>
    public const float Height = 50, StripHeight = 44, StripHeightWithLine = 62, Corner = 40, CornerInset = 5, CoachSize = 32,
        NameTop = 11, NameHeight = 22, LineGap = 2, LongLineGap = 7, LineHeight = 16,
        FormDot = 7, FormDotGap = 3, FormGap = 7, CanvasHeight = 600;
    private const int FormLength = 5;

    /// <summary>Sizes of the title, the first that fits, and what stands between its letters.</summary>
    private static readonly (int Size, float Spacing)[] steps = [(18, 2), (14, 1.5f), (12, .5f), (10, 0)];

    public static readonly Color NoGame = Color.Bytes(61, 63, 61), OverArtFill = Color.Grey(20, 184), CogColour = Color.Grey(230);
    public static readonly Color LineColour = VornColor.TEXT_FAINT;

    /// <summary>
    /// Hidden once the strip is drawn, yet still the source of its words: LayOut reads their text,
    /// so writing to them later works.
    /// </summary>
    public Label title = null!, subText = null!;
    public Node subtextLayoutGroup = null!, settings = null!;
    public Image assistant = null!;
    /// <summary>
    /// Set these before Created runs. The coach's face and the settings node are shown or hidden
    /// only there; a later change reaches the words' side margins, but does not bring a corner
    /// back.
    /// </summary>
    public bool showCoach = true, showSettings = true;

    /// <summary>The banner lies over the page's art, and darkens it up to the window's edge.</summary>
    public bool overArt;

    /// <summary>Takes the place of the page's catalogue title.</summary>
    public string pageTitle = "";

    /// <summary>The club's results, oldest first: W, L, N, or T.</summary>
    public string? lineForm;

    /// <summary>
    /// All that the layout depends on. As a record struct it compares by value, so a new input to
    /// LayOut must be added here too, or changing it alone will not lay the strip out again.
    /// </summary>
    private readonly record struct Look(float Scale, string Name, string Line, string Form, float Width, bool OverArt, bool Corners);

    private readonly List<Image> formDots = [];
    private Image? strip, bleed;
    private RichLabel nameLabel = null!, lineLabel = null!;
    private Look shown;
    private string titleSeen = "", titleUpper = "";
    private float safeTop, shownScale = 1;
    /// <summary>
    /// Guards DrawBar against a second run, and keeps LateStep from laying out before safeTop and
    /// the corners are set.
    /// </summary>
    private bool drawn;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("top_banner") { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, StripHeight), Position = default };
        var bar = new Node("title_bar", root).Fill();
        var banner = new TopBannerPrefab { title = new Node("title", bar).Fill().Add(new Label { Align = Align.MiddleCentre, TakesTaps = false }) };
        banner.subtextLayoutGroup = new Node("sub_title", bar).Fill();
        banner.subtextLayoutGroup.Add<RowGroup>();
        banner.subText = new Node("text", banner.subtextLayoutGroup).Add(new Label { TakesTaps = false });

        var coach = new Node("assistant_icon", root) { Anchor = new(0, 1) };
        banner.assistant = coach.Add(new Image { KeepAspect = true });
        var voice = coach.Add<AssistantIcon>();
        coach.Add<SButton>().Click.Bind(voice, nameof(AssistantIcon.onClick));

        banner.settings = new Node("settings", root) { Anchor = new(1, 1) };
        // A clear image over the whole 40 unit square takes the taps, so the button is larger than
        // the 20 unit cog drawn in it.
        banner.settings.Add(new Image { Color = Color.Clear });
        new Node("cog", banner.settings) { Growth = new(20) }.Add(new Image { Sprite = Prefabs.loadSprite("sprites/settings"), KeepAspect = true, TakesTaps = false });
        var opener = banner.settings.Add<SettingsPrefab>();
        banner.settings.Add<SButton>().Click.Bind(opener, nameof(SettingsPrefab.onClick));
        root.Add(banner);
        return root;
    });

    /// <summary>The height that a page leaves free above its content, before scaling.</summary>
    public static float Room(string? line) => string.IsNullOrEmpty(line) ? Height : Height + StripHeightWithLine - StripHeight;

    /// <summary>How much taller than 600 units the canvas around a node is.</summary>
    public static float Scale(Node node)
    {
        Canvas? root = null;
        // The walk goes on to the top, so the outermost canvas wins over nested ones. With none
        // above the node the scale is 1.
        for (var above = node; above != null; above = above.Parent) root = above.Get<Canvas>() ?? root;
        return root == null ? 1 : Scale(root, Stage.AreaSize);
    }

    /// <summary>
    /// Works out the canvas's own scale factor from its fit, then its height in units, and divides
    /// that by 600. A screen of 800 by 1500 on a reference of 400 by 600 has ratios 2 and 2.5;
    /// Expand takes 2, so the canvas is 750 units high and the result is 1.25.
    /// </summary>
    public static float Scale(Canvas canvas, System.Numerics.Vector2 screen)
    {
        // A screen without a size would bring a division or a logarithm of zero below.
        if (screen.X <= 0 || screen.Y <= 0) return 1;
        var ratio = screen / canvas.ReferenceSize;
        float factor = canvas.Fit switch
        {
            CanvasFit.Expand => MathF.Min(ratio.X, ratio.Y),
            CanvasFit.Shrink => MathF.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(2, float.Lerp(MathF.Log2(ratio.X), MathF.Log2(ratio.Y), Math.Clamp(canvas.Match, 0, 1))),
        };
        float scale = screen.Y / CanvasHeight / factor;
        // Rounding noise is snapped to exactly 1.
        return MathF.Abs(scale - 1) <= 1e-6f ? 1 : scale;
    }

    /// <summary>The safe area's banner, drawn on top; made when there is none.</summary>
    public static TopBannerPrefab Add(Node safeArea)
    {
        // A banner that is turned off is found as well and turned on again below, so a safe area
        // does not get a second one.
        var banner = Existing(safeArea) ?? Prefabs.load<TopBannerPrefab>(TEMPLATE, safeArea);
        banner.Node.name = "top_banner";
        banner.Node.On = true;
        banner.Node.MoveLast();
        return banner;
    }

    private static TopBannerPrefab? Existing(Node safeArea) => safeArea.Find<TopBannerPrefab>(withOff: true);

    protected override void Created()
    {
        // Only the picture goes clear here; PlaceCorners is what stops it from taking taps.
        if (!showCoach) assistant.Color = assistant.Color.WithAlpha(0);
        settings.On = showSettings;
        // A pageTitle wins over text already in the label; the scene's title is used only when
        // both are empty.
        if (title.Text.Length == 0 || pageTitle.Length > 0) title.Text = pageTitle.Length > 0 ? pageTitle : Scene.currentScene?.title ?? "";
        DrawBar();
    }

    protected override void Step() => subtextLayoutGroup.On = subText.Text.Length > 0;

    protected override void LateStep() { if (drawn) LayOut(); }

    private void DrawBar()
    {
        if (drawn) return;
        drawn = true;
        // Cancels the banner's own vertical shift, so that the strip starts at the parent's top
        // edge. With the template's pivot of 1 the second term is zero. It is measured once, so
        // moving the banner later takes the strip along.
        safeTop = -(Node.Y + (1 - Node.Pivot.Y) * Node.Height * Node.Scale.Y);
        shownScale = Scale(Node);
        PlaceCorners();
        var bar = title.Node.Parent!;
        // A page that has turned the title bar off gets no strip. The strip field then stays null,
        // and LayOut looks after the corners only.
        if (!bar.On) return;
        bar.On = false;
        var top = new Node("title_bar_strip", Node) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, StripHeight), Position = new(0, safeTop) };
        // First among the children means drawn first, so the coach and the cog lie over the strip.
        top.MoveFirst();
        strip = top.Add(new Image { Color = OverArtFill, TakesTaps = false });
        bleed = new Node("title_bar_bleed", top) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 0), Growth = default, Position = default }
            .Add(new Image { Color = OverArtFill, TakesTaps = false });
        nameLabel = Words(top, "title_bar_name", Color.White);
        lineLabel = Words(top, "title_bar_line", LineColour);
        LayOut();
    }

    private static RichLabel Words(Node strip, string name, Color color) =>
        new Node(name, strip) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1) }
            .Add(new RichLabel { Color = color, Align = Align.MiddleCentre, ByGlyphs = false, CutLine = true, TakesTaps = false });

    private void LayOut()
    {
        float scale = Scale(Node);
        if (MathF.Abs(scale - shownScale) > 1e-6f) { shownScale = scale; PlaceCorners(); }
        if (strip == null) return;
        ShowBleed();
        // The words fade as ChangeBanner covers them. This and the bleed are set before the
        // comparison below, so they follow in each late step even when the layout stays the same.
        float clear = 1 - ChangeBanner.Covers;
        nameLabel.Color = title.Color.WithAlpha(title.Color.a * clear);
        lineLabel.Color = LineColour.WithAlpha(clear);
        // Capitals are made again only when the title changes, which saves building a string on
        // every step.
        if (titleSeen != title.Text) (titleSeen, titleUpper) = (title.Text, title.Text.ToUpperInvariant());
        // Results are shown only beside a second line; without one the form is dropped.
        string line = subText.Text, form = line.Length > 0 ? lineForm ?? "" : "";
        var look = new Look(scale, titleUpper, line, form, strip.Node.Width, overArt, showCoach || showSettings);
        if (look == shown) return;
        shown = look;

        strip.Enabled = overArt;
        strip.Node.Height = scale * (line.Length > 0 ? StripHeightWithLine : StripHeight);
        lineLabel.Node.On = line.Length > 0;
        lineLabel.Text = line;
        lineLabel.Size = 12 * scale;
        // A line that reaches the corners goes below the coach's face.
        bool isLong = look.Corners && lineLabel.TextWidth > look.Width - 2 * scale * (CornerInset + Corner);
        // The line starts at 11 + 22 + 2 = 35, or at 40 when it is long; the coach's face ends at
        // 22 + 16 = 38. Band goes before ShowForm, which then changes only the left and right
        // edges.
        Band(lineLabel.Node, NameTop + NameHeight + (isLong ? LongLineGap : LineGap), LineHeight, CornerInset, scale);
        ShowForm(form, scale);

        float side = look.Corners ? CornerInset + Corner : CornerInset;
        nameLabel.Text = titleUpper;
        // Measuring needs the size to be set first. At a width of 360 and scale 1, with corners,
        // the title has 360 - 90 = 270. If no step fits, the last one stays and the label cuts the
        // line.
        foreach (var (size, spacing) in steps)
        {
            SetName(size, spacing, scale);
            if (nameLabel.TextWidth <= look.Width - 2 * scale * side) break;
        }
        Band(nameLabel.Node, NameTop, NameHeight, side, scale);
    }

    private void SetName(float size, float spacing, float scale)
    {
        nameLabel.Size = size * scale;
        // Spacing is handed over in hundredths of the letter size: 2 units at size 18 become about
        // 11.1.
        nameLabel.LetterSpacing = spacing * 100 / size;
    }

    private static void Band(Node node, float top, float height, float side, float scale)
    {
        node.OffsetMin = new(scale * side, -scale * (top + height));
        node.OffsetMax = new(-scale * side, -scale * top);
    }

    private void PlaceCorners()
    {
        // Corners are centred on the 44 unit strip, 22 below its top. The 25 used below is the
        // inset of 5 plus half of 40, so the smaller face sits on the same middle as the cog's
        // square.
        float k = shownScale, y = safeTop - StripHeight / 2 * k;
        var coach = assistant.Node;
        coach.Scale = settings.Scale = new(k);
        coach.Size = new(CoachSize);
        coach.Position = new(25 * k, y);
        assistant.TapReach = Edges.All(4);
        assistant.TakesTaps = showCoach;
        settings.Size = new(Corner);
        settings.Position = new(-25 * k, y);
        // The settings node's own image has to stay clear, as it is only there for taps; the
        // graphics below it get the cog's colour.
        foreach (var graphic in settings.FindAll<Graphic>(withOff: true))
            graphic.Color = graphic.Node == settings ? Color.Clear : CogColour;
    }

    private void ShowBleed()
    {
        bleed!.Node.On = overArt;
        if (!overArt) return;
        Node root = Node.Root, top = strip!.Node;
        // The root's top edge is converted into the strip's space, and the gap between the two is
        // the height to fill. It is never negative, even if the strip reaches beyond the root.
        bleed.Node.Height = MathF.Max(0, root.PointIn(top, new(0, root.Rect.Top)).Y - top.Rect.Top);
    }

    // The line's words and the five dots are centred together.
    private void ShowForm(string form, float k)
    {
        foreach (var dot in formDots) dot.Node.On = form.Length > 0;
        if (form.Length == 0) return;
        float d = FormDot * k, step = (FormDot + FormDotGap) * k, w = MathF.Ceiling(lineLabel.TextWidth) + 2;
        // At scale 1 with w = 100 the whole takes 35 + 12 + 7 + 100 = 154, so a strip of 360
        // leaves 103 on the left. A line too wide for that starts at the inset of 5.
        float left = MathF.Max(CornerInset * k, (strip!.Node.Width - (FormLength * d + (FormLength - 1) * FormDotGap * k + FormGap * k + w)) / 2);
        var words = lineLabel.Node;
        words.OffsetMin = new(left, words.OffsetMin.Y);
        // The label is anchored to both sides, so its right edge is counted from the strip's
        // right: 103 + 100 - 360 = -157.
        words.OffsetMax = new(left + w - strip.Node.Width, words.OffsetMax.Y);
        while (formDots.Count < FormLength)
            formDots.Add(new Node($"title_bar_form_{formDots.Count + 1}", strip.Node).Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), TakesTaps = false }));
        int games = Math.Min(form.Length, FormLength);
        for (int i = 0; i < FormLength; i++)
        {
            // A dot's middle is at 39.5 + 3.5 = 43, the middle of a 16 unit line that starts at
            // 35.
            formDots[i].Node.PlaceFromCorner(left + w + FormGap * k + step * i, 39.5f * k, d, d);
            // The newest result is at the right. With "WLW" the first two dots get -2 and -1 and
            // stay grey, and the third shows the first W; of seven letters the last five are
            // shown.
            int letter = i - (FormLength - games);
            formDots[i].Color = letter < 0 ? NoGame : VornColor.FormColour(form[form.Length - games + letter]);
        }
    }
}
