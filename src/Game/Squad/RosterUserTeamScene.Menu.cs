using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What can be done with a player hangs from his "⋯" button.
public partial class RosterUserTeamScene
{
    private const float MenuWidth = 180, MenuRow = 44, MenuEdge = 2, MenuBlockedAlpha = .45f;

    private RosterItemUserTeam? menuItem;
    private Node? menuLayer;

    /// <summary>Near the page's lower edge it stands on its button.</summary>
    public bool menuOpensUpward { get; private set; }

    public bool isMenuOpenFor(RosterItemUserTeam item) => menuItem == item;

    public void toggleMenu(RosterItemUserTeam item)
    {
        if (swapping != null) return;
        if (menuItem == item) closeMenu(); else openMenu(item);
    }

    private void openMenu(RosterItemUserTeam item)
    {
        closeMenu();
        if (item.more is not { } more || item.isLeaving) return;
        var rows = SquadActions.menuRows(item.player!);
        menuItem = item;
        Pointer.EndDoubleClick();
        // A tap beside the menu closes it.
        var layer = menuLayer = new Node("squad_menu", safeArea).Fill();
        layer.Add(new Image { Color = Color.Clear });
        layer.Add(new SButton { ShowsStates = false }).OnClick(closeMenu);

        float height = rows.Count * MenuRow + 2 * MenuEdge;
        var box = more.Rect;
        // A long menu may need more room than either side of its button has: the list scrolls by what is missing.
        float missingBelow = height - (more.PointIn(scroll.Node, box.Min).Y - scroll.Node.Rect.y),
            missingAbove = height - (safeArea.Rect.Top - more.PointIn(safeArea, box.Max).Y);
        bool up = menuOpensUpward = missingBelow > 0 && (missingAbove <= 0 || scroll.Offset + missingBelow > scroll.Range);
        var panel = new Node("menu", layer) { Pivot = new(1, up ? 0 : 1), Growth = new(MenuWidth, height) };
        panel.Add(new OpenMenu(closeMenu));
        Hang();
        ScrollLook.GlideOn(scroll, up ? -MathF.Max(0, missingAbove) : MathF.Max(0, missingBelow), () => { if (panel.Exists) Hang(); });
        new Node("shadow", panel).Fill(-4, -6, -4, 4).Add(new RoundedBox { Radius = 8, Color = Color.Black.WithAlpha(.28f) });
        new Node("fill", panel).Fill().Add(new RoundedBox { Radii = up ? new(3, 3, 0, 3) : new(3, 0, 3, 3), Color = Palette.Menu, TakesTaps = true });
        for (int i = 0; i < rows.Count; i++) AddRow(panel, item, rows[i], MenuEdge + MenuRow * i);
        item.applyActionState();
        FollowsWidth.Later(layer, _ => openMenu(item));

        void Hang() => panel.Position = more.PointIn(layer, new(box.Right, up ? box.Top : box.y)) - layer.Rect.Centre;
    }

    private void AddRow(Node panel, RosterItemUserTeam item, SquadActions.Row row, float y)
    {
        bool blocked = row.blocked.Length > 0;
        Color colour = (row.release ? Palette.MenuDanger : Color.White).WithAlpha(blocked ? MenuBlockedAlpha : 1);
        var node = new Node(row.label, panel).PlaceFromCorner(0, y, MenuWidth, MenuRow);
        node.Add(new Image { Color = Color.Clear });
        node.Add(new SButton { ShowsStates = false }).OnClick(() => runMenuRow(item, row));
        if (row.ruled) new Node("line", node).PlaceFromCorner(0, 0, MenuWidth, 1).Add(new Image { Color = Palette.MenuRule, TakesTaps = false });
        Picture("icon", row.icon, 14, 12, 20, colour);
        Words("label", row.label, 44, blocked ? 6 : 0, 124, blocked ? 18 : MenuRow, 14, colour, Align.MiddleLeft);
        if (blocked) Words("reason", row.blocked, 44, 24, 124, 14, 10, VornColor.TEXT_MUTED, Align.MiddleLeft);
        if (row.coins <= 0) return;
        var cost = Words("cost", row.coins.ToString(), 144, 0, 24, MenuRow, 12, Color.White, Align.MiddleRight);
        Picture("coin", "icons/coins/coin", 168 - cost.TextWidth - 3 - 13, 15.5f, 13, Color.White);

        Label Words(string name, string text, float x, float top, float w, float h, int size, Color ink, Align align) =>
            new Node(name, node).PlaceFromCorner(x, top, w, h).Write(text, size, ink, align);

        void Picture(string name, string path, float x, float top, float size, Color ink) =>
            new Node(name, node).PlaceFromCorner(x, top, size, size).Add(new Image { Sprite = Prefabs.loadSprite(path), Color = ink, KeepAspect = true, TakesTaps = false });
    }

    private void runMenuRow(RosterItemUserTeam item, SquadActions.Row row)
    {
        closeMenu();
        if (row.blocked.Length > 0) { SquadActions.Explain(row); return; }
        switch (row.action)
        {
            case SquadActions.Action.HealPlayerNow: BannersInjuryOverlay.load(item.player!); break;
            case SquadActions.Action.MakeCaptain: item.onClickAssignCaptain(); break;
            case SquadActions.Action.KeepWicket: StandInKeeperOverlay.load(item.player!, item.onKeepWicketConfirmed); break;
            case SquadActions.Action.SwapPlaces: beginSwap(item); break;
            case SquadActions.Action.OfferContract: item.onClickOfferContract(); break;
            case SquadActions.Action.Release: item.onClickRemovePlayer(); break;
            case SquadActions.Action.PutUpForSale: item.onClickPutUpForSale(); break;
            case SquadActions.Action.SeeBids: item.onClickSeeBids(); break;
        }
    }

    protected void closeMenu()
    {
        if (menuItem is not { } item) return;
        menuLayer!.Destroy();
        (menuLayer, menuItem) = (null, null);
        Pointer.EndDoubleClick();
        if (item.Exists) item.applyActionState();
    }
}
