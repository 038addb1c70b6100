using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Tells which match goes pink, with a look at the ground as it will be.</summary>
public sealed class PinkDayPopup : Overlay
{
    private const float PadTop = 18, PadSide = 12, PadBottom = 16, Gap = 14, ArtHeight = 120, TitleHeight = 22;

    private Button great = null!;

    /// <param name="match">None when no home match is left.</param>
    /// <param name="picture">Draws into a node of that width and height.</param>
    public static PinkDayPopup Show(string? match, Action<Node, float, float> picture)
    {
        var (root, panel) = PopupTemplates.Veiled("pink_day_popup", 0);
        root.SetParent(GameManager.canvas, keepPlace: false);
        var popup = root.Add<PinkDayPopup>();
        popup.FillPanel(() => popup.Build(panel, match, picture));
        PopupEntrance.Attach(root);
        return popup;
    }

    private void Build(Node panel, string? match, Action<Node, float, float> picture)
    {
        float inner = panel.Width - 2 * PadSide, y = PadTop;
        var ground = new Node("ground", panel).Place(PadSide, y, inner, ArtHeight);
        ground.Add<RectClip>();
        picture(ground, inner, ArtHeight);
        y += ArtHeight + Gap;
        title = SuperOverDraw.Words("title", panel, "Pink day!", 18, ThemedDay.PINK_WORDS, Align.MiddleCentre);
        title.Node.Place(PadSide, y, inner, TitleHeight);
        y += TitleHeight + Gap;
        var line = SuperOverDraw.Label("line", panel, Line(match), 12, Color.White, Align.UpperCentre);
        float high = SuperOverDraw.Height(line, inner);
        line.Node.Place(PadSide, y, inner, high);
        y += high + Gap;
        great = SlabLayout.Create(panel, "great_button", "Great", SlabButton.Size.Large, SlabLayout.Role.Go, () => Leave());
        var slab = great.Node;
        slab.Place((panel.Width - slab.Width) / 2, y, slab.Width, slab.Height);
        panel.Height = y + slab.Height + PadBottom;
    }

    public static string Line(string? match) => (string.IsNullOrEmpty(match) ? "Our next home match" : match) + " goes pink: pink caps, pink boards and a bigger crowd.";

    public override Button AndroidBackWayOut() => great;
}
