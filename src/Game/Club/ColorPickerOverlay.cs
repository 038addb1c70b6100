using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Three cricketers try on the club's next colour. Nothing changes before it is confirmed, and then by whoever asked.</summary>
public sealed class ColorPickerOverlay : Overlay
{
    private const float Pad = 12, PadTop = 16, TitleHeight = 22, PlayersGap = 14, PlayerMax = 116, Tuck = 1 / 6f, ColoursGap = 14, Swatch = 40, SwatchGap = 8, ButtonGap = 18,
        ButtonWidth = 220, ButtonHeight = 40, PadBottom = 18, CloseReach = 44, CloseIcon = 12;
    private const int PerRow = 5;

    private readonly Node[] slots = new Node[3], swatches = new Node[ClubColours.Row.Length];
    private Action<VornColor> callback = null!;
    private VornColor? current, chosen;
    private Color? worn;
    private float playerSize;
    private SButton close = null!;

    public static ColorPickerOverlay load(VornColor? current, Action<VornColor> callback)
    {
        var (root, panel) = PopupTemplates.Veiled("color_picker_overlay", 0);
        root.SetParent(GameManager.canvas, keepPlace: false);
        var popup = root.Add(new ColorPickerOverlay { current = current, callback = callback });
        popup.FillPanel(() => popup.Build(panel));
        return popup;
    }

    /// <summary>As it is drawn: shirts have no holes.</summary>
    public static Color Solid(VornColor? colour) => (colour ?? VornColor.PLAYER_TEAM_START_COLOR).color.WithAlpha(1);

    /// <summary>What confirming reports; none when nothing changes.</summary>
    public static VornColor? Choice(VornColor? current, VornColor? chosen) => chosen ?? (current is { color.a: < 1 } ? Worn(Solid(current)) : null);

    private static VornColor Worn(Color colour) => new(colour.r, colour.g, colour.b, colour.a);

    private void Build(Node panel)
    {
        float width = panel.Width, inner = width - 2 * Pad;
        title = SuperOverDraw.Words("title", panel, "Club colour", 18, Color.White, Align.MiddleCentre);
        title.Bold = true;
        title.Node.Place(Pad, PadTop, inner, TitleHeight);

        playerSize = MathF.Floor(MathF.Min(PlayerMax, inner / (3 - 2 * Tuck)));
        var players = new Node("players", panel).Place(0, PadTop + TitleHeight + PlayersGap, width, playerSize);
        for (int i = 0; i < slots.Length; i++) slots[i] = new Node($"player {i}", players).Place(width / 2 - playerSize / 2 + (i - 1) * playerSize * (1 - Tuck), 0, playerSize, playerSize);
        slots[1].MoveLast();

        float swatch = MathF.Min(Swatch, MathF.Floor((inner - (PerRow - 1) * SwatchGap) / PerRow)), row = PerRow * (swatch + SwatchGap) - SwatchGap;
        int rows = (swatches.Length + PerRow - 1) / PerRow;
        float y = PadTop + TitleHeight + PlayersGap + playerSize + ColoursGap, tall = rows * (swatch + SwatchGap) - SwatchGap;
        var colours = new Node("colours", panel).Place((width - row) / 2, y, row, tall);
        for (int i = 0; i < swatches.Length; i++)
        {
            int index = i;
            var square = SuperOverDraw.Fill($"colour {i}", colours, ClubColours.Row[i].color, (swatch + SwatchGap) * (i % PerRow), (swatch + SwatchGap) * (i / PerRow), swatch, swatch);
            SuperOverDraw.Pressable(square, .85f).OnClick(() => onColourTapped(index));
            swatches[i] = square.Node;
        }
        Mark(ClubColours.RowIndexOf(chosen ?? current));

        y += tall + ButtonGap;
        var confirm = SlabLayout.Create(panel, "yes_button", "Wear it", SlabButton.Size.Large, SlabLayout.Role.Go, onSelectColor);
        float button = MathF.Min(inner, ButtonWidth);
        confirm.Node.Place((width - button) / 2, y, button, ButtonHeight);
        PopupWidth.Size(panel, width, y + ButtonHeight + PadBottom);
        worn = null;
        Wear(Solid(chosen ?? current), animate: false);

        var cross = new Node("cancel", panel).Place(width - CloseReach, 0, CloseReach, CloseReach);
        cross.Add(new Image { Color = Color.Clear });
        SuperOverDraw.Picture("cross", cross, Prefabs.loadSprite("icons/Cancel Bold"), (CloseReach - CloseIcon) / 2, (CloseReach - CloseIcon) / 2, CloseIcon).Color = VornColor.TEXT_FAINT;
        close = cross.Add(new SButton());
        close.OnClick(Node.Destroy);
    }

    /// <summary>Leaves the club as it is.</summary>
    public override Button? AndroidBackWayOut() => close;

    private void Mark(int index) { for (int i = 0; i < swatches.Length; i++) ChosenLook.Line(swatches[i], i == index); }

    private void Wear(Color colour, bool animate)
    {
        if (colour == worn) return;
        worn = colour;
        for (int i = 0; i < slots.Length; i++) CreateTeamView.Dress(this, slots[i], i, Worn(colour), playerSize, animate);
    }

    public void onColourTapped(int index)
    {
        chosen = ClubColours.Row[index];
        Mark(index);
        Wear(Solid(chosen), animate: true);
    }

    public void onSelectColor()
    {
        Node.Destroy();
        if (Choice(current, chosen) is { } colour) callback(colour);
    }
}
