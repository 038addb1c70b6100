/*
 * Builds a popup that shows one row of wrapped text for each rule and is as tall as its rows need.
 * Register stores a builder for the popup and one for the row under their template names, and load
 * asks for both by those names. While the popup is filled, each row measures its own text and
 * reports its height; load adds the heights up and sizes the list first and then the panel around
 * it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The rules of a division, a line for each.</summary>
public sealed class DivisionRulesOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/division_rules_overlay";
    /// <summary>
    /// Top is the strip above the list for the title, Foot the one below it for the button. Least
    /// is the lowest the list may get, so the panel is at least 46 + 90 + 58 = 194 high.
    /// </summary>
    private const float Top = 46, Foot = 58, Least = 90;

    public Node content = null!;

    public static void Register()
    {
        Templates.Register(TEMPLATE, () =>
        {
            var (root, panel) = PopupTemplates.Veiled("division_rules_overlay", Top + Least + Foot);
            var heading = SuperOverDraw.Label("title", panel, "Division rules", 18, SuperOverDraw.Won, Align.MiddleCentre);
            heading.Node.Band(14, 24, 12, 12);
            // Anchored to the panel's top edge with its pivot there, so a greater height extends
            // it downwards and the title stays clear. The width is the panel's less 28, which
            // leaves 14 on either side.
            var content = new Node("content", panel) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(-28, Least), Position = new(0, -Top) };
            content.Add(new ColumnGroup { StretchesWidth = true });
            var ok = SlabLayout.Create(panel, "ok", "OK", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
            (ok.Node.Anchor, ok.Node.Pivot, ok.Node.Position) = (new(.5f, 0), new(.5f, 0), new(0, 14));
            var popup = new DivisionRulesOverlay { title = heading, content = content, acknowledgeButton = ok };
            ok.Click.Bind(popup, nameof(onClickAcknowledgeButton));
            root.Add(popup);
            return root;
        });
        Templates.Register(DivisionRulesItemPrefab.TEMPLATE, DivisionRulesItemPrefab.Build);
    }

    public static DivisionRulesOverlay load(IEnumerable<string> rules)
    {
        var popup = Prefabs.loadOverlay<DivisionRulesOverlay>(TEMPLATE);
        popup.FillPanel(() =>
        {
            // Emptied first, so that filling again doesn't double the rows.
            popup.content.Clear();
            float height = 0;
            foreach (var rule in rules)
            {
                var row = Prefabs.load<DivisionRulesItemPrefab>(DivisionRulesItemPrefab.TEMPLATE, popup.content);
                height += row.Initialise(rule, popup.content.Width);
            }
            popup.content.Height = MathF.Max(Least, height);
            // Rows of 30 and 44 make 74, so the list stays at 90 and the panel at 194. Five rows
            // of 30 make a list of 150 and a panel of 254.
            popup.content.Parent!.Height = Top + popup.content.Height + Foot;
        }, popup.title!.Node, popup.content, popup.acknowledgeButton!.Node);
        return popup;
    }
}

public sealed class DivisionRulesItemPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/division/division_rules_item";

    public Label rule = null!;

    internal static Node Build()
    {
        var root = new Node("division_rules_item");
        root.Add<LayoutItem>();
        var text = new Node("rule", root).Fill().Add(new Label { Size = 13, Color = SuperOverDraw.Muted, Align = Align.MiddleLeft, Wrap = true, TakesTaps = false });
        root.Add(new DivisionRulesItemPrefab { rule = text });
        return root;
    }

    /// <summary>Returns the row's height.</summary>
    public float Initialise(string rule, float width)
    {
        this.rule.Text = rule;
        // The same number goes to the layout and to the caller, so the sum in load agrees with the
        // rows as laid out. Text 31.2 high gives 32 + 12 = 44; text 16 high gives 28, which is
        // raised to 30.
        return Node.Get<LayoutItem>()!.PreferredHeight = MathF.Max(30, MathF.Ceiling(this.rule.HeightAt(width)) + 12);
    }
}
