using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Lists = Kestova.Screens.StatisticsLists;

namespace Kestova.Screens;

/// <summary>The league's best, by whatever one picks above the list: what, when and whose. Each choice builds the view anew.</summary>
public sealed partial class StatisticsView : Component
{
    private const float Bottom = 50, Column = 337, Side = 12, FiltersTop = 8, FiltersGap = 8, FiltersFoot = 10, Tab = 110, TabHeight = 34, TabGap = 3,
        Pill = 24, PillPad = 10, PillGap = 4, PillsFade = 28, Choice = 28, DropMin = 88, DropPadLeft = 10, DropPadRight = 9, DropGap = 10, Chevron = 10,
        ChoiceGap = 8, SwitchGap = 3, LockedGap = 6, LockedRow = 15;
    private static readonly Color DropFill = Color.Grey(59), MenuFrame = Color.Grey(28), OffFill = Color.Grey(37), OffWords = Color.Grey(105);

    private readonly Dictionary<int, Lists> listsFor = [];
    private List<Season> seasons = null!;
    private Season current = null!;
    private Action<Player> open = null!;
    private Vector2 builtSize;
    private float pillsScroll = -1;
    private Node? strip;

    /// <summary>Called after every change of a choice.</summary>
    public Action? onPicked;

    public Lists.Stat Stat { get; private set; } = Lists.Runs;

    /// <summary>0 for all time, else counted back from the newest season.</summary>
    public int Option { get; private set; }
    public bool YoursWanted { get; private set; }
    public bool MenuOpen { get; private set; }

    /// <summary>Some seasons know the user's players only.</summary>
    public bool YoursOnly => YoursWanted || Lists.YoursOnly(Option);

    public static StatisticsView Build(Node safeArea, List<Season> seasons, Season current, Lists.Stat? stat, int option, bool yoursOnly, Action<Player> open)
    {
        var node = new Node("statistics", safeArea).Fill(bottom: Bottom, top: TopBannerPrefab.Room(null) * TopBannerPrefab.Scale(safeArea));
        node.MoveFirst();
        return node.Add(new StatisticsView
        {
            seasons = seasons, current = current, Stat = stat ?? Lists.Runs, Option = Math.Clamp(option, 0, seasons.Count), YoursWanted = yoursOnly, open = open,
        });
    }

    protected override void LateStep()
    {
        if (Node.Size != builtSize && Node.Width > 0) Rebuild(keepList: true);
        DrawRowsInView();
    }

    // ---- choices ------------------------------------------------------------------------------------------

    public void PickCategory(string category)
    {
        if (Stat.category == category) return;
        pillsScroll = -1;
        strip = null;
        PickStat(Lists.In(category).First());
    }

    public void PickStat(Lists.Stat stat)
    {
        Stat = stat;
        Picked();
        // One that was tapped at the edge comes in whole.
        var (pill, row) = (strip!.Child("pill " + stat.pill)!, strip.Above<ScrollView>()!);
        row.Offset = Math.Clamp(row.Offset, pill.X + pill.Width + PillsFade - row.Node.Width, pill.X - Side);
    }

    public void PickSeason(int option) { (Option, MenuOpen) = (option, false); Picked(); }

    public void PickYours(bool yours)
    {
        if (!yours && Lists.YoursOnly(Option)) return;
        YoursWanted = yours;
        Picked();
    }

    public void ToggleMenu() { MenuOpen = !MenuOpen; Rebuild(keepList: true); }

    private void Picked() { onPicked?.Invoke(); Rebuild(keepList: false); }

    public Lists ListsFor(int option)
    {
        if (!listsFor.TryGetValue(option, out var lists)) listsFor[option] = lists = Lists.Of(Lists.SeasonsFor(seasons, option));
        return lists;
    }

    // ---- layout -------------------------------------------------------------------------------------------

    private void Rebuild(bool keepList)
    {
        builtSize = Node.Size;
        if (strip is { Exists: true } && pillsScroll >= 0) pillsScroll = strip.Above<ScrollView>()!.Offset;
        float listAt = keepList ? list?.Offset ?? 0 : 0;
        drawn.Clear();
        Node.Clear();
        float w = MathF.Min(Node.Width, Column), inner = w - 2 * Side;
        var column = SuperOverDraw.Place(new Node("column", Node), (Node.Width - w) / 2, 0, w, Node.Height);
        var filters = new Node("filters", column);
        float y = FiltersTop;
        Tabs(filters, y, inner);
        Pills(filters, y += TabHeight + FiltersGap, w);
        var drop = Choices(filters, y += Pill + FiltersGap, inner);
        y += Choice + FiltersFoot;
        if (Lists.YoursOnly(Option))
        {
            var line = SuperOverDraw.Label("yours only", filters, Lists.YoursOnlyLine(seasons), 12, VornColor.TEXT_MUTED.color, Align.MiddleLeft);
            SuperOverDraw.Place(line.Node, Side, y - FiltersFoot + LockedGap, inner, LockedRow);
            y += LockedGap + LockedRow;
        }
        SuperOverDraw.Place(filters, 0, 0, w, y);
        Table(column, y, w, inner, listAt);
        if (MenuOpen) Menu(column, drop);
    }

    private static Image Tile(string name, Node parent, bool chosen, string words, float x, float y, float w, float h, Action? tap)
    {
        var tile = SuperOverDraw.Fill(name, parent, ChosenLook.Fill(chosen), x, y, w, h);
        var label = SuperOverDraw.Label("word", tile.Node, words, 12, Color.White, Align.MiddleCentre);
        label.Wrap = false;
        label.Node.Fill(bottom: h > Choice ? 3 : 0);
        ChosenLook.Paint(tile, chosen, label);
        if (tap != null) Tap(tile, tap);
        return tile;
    }

    private static void Tap(Image image, Action action)
    {
        image.TakesTaps = true;
        image.Node.Add(new SButton { ShowsStates = false }).OnClick(action);
    }

    private void Tabs(Node filters, float y, float inner)
    {
        float x = Side + (inner - 2 * Tab - TabGap) / 2;
        foreach (string category in new[] { Lists.Batting, Lists.Bowling })
        {
            Tile("tab " + category, filters, Stat.category == category, category, x, y, Tab, TabHeight, () => PickCategory(category));
            x += Tab + TabGap;
        }
    }

    private void Pills(Node filters, float y, float w)
    {
        var window = SuperOverDraw.Place(new Node("pills", filters), 0, y, w, Pill);
        strip = new Node("strip", window);
        float x = Side, chosenLeft = 0, chosenRight = 0;
        foreach (var stat in Lists.In(Stat.category))
        {
            float wide = MathF.Ceiling(Typesetter.Width(stat.pill, 12)) + 2 * PillPad;
            Tile("pill " + stat.pill, strip, stat == Stat, stat.pill, x, 0, wide, Pill, () => PickStat(stat));
            if (stat == Stat) (chosenLeft, chosenRight) = (x, x + wide);
            x += wide + PillGap;
        }
        float all = MathF.Max(x - PillGap + PillsFade, w);
        strip.PlaceFromCorner(0, 0, all, Pill);
        if (pillsScroll < 0) pillsScroll = chosenRight > w - PillsFade ? chosenLeft - 2 * Side : 0;
        pillsScroll = Math.Clamp(pillsScroll, 0, all - w);
        var scroll = PageList.Scroll(window, strip, across: true);
        (scroll.Movable, scroll.Offset) = (all > w + .5f, pillsScroll);
        // The row goes on beyond the edge.
        SuperOverDraw.Place(new Node("fade", filters), w - PillsFade, y, PillsFade, Pill).Add(new StatisticsFade { Color = Palette.Page, TakesTaps = false });
    }

    /// <summary>Returns the season's drop-down.</summary>
    private Node Choices(Node filters, float y, float inner)
    {
        string season = Lists.SeasonWords(seasons)[Option];
        const float around = DropPadLeft + DropGap + Chevron + DropPadRight;
        float wide = MathF.Max(MathF.Ceiling(Typesetter.Width(season, 12)) + around, DropMin);
        var drop = SuperOverDraw.Fill("season", filters, DropFill, Side, y, wide, Choice);
        SuperOverDraw.Place(SuperOverDraw.Label("word", drop.Node, season, 12, Color.White, Align.MiddleLeft).Node, DropPadLeft, 0, wide - around, Choice);
        var sign = SuperOverDraw.Picture("chevron", drop.Node, Prefabs.loadSprite("icons/arrow_next"));
        SuperOverDraw.Place(sign.Node, wide - Chevron - DropPadRight, (Choice - Chevron) / 2, Chevron, Chevron).Turn = -90;
        Tap(drop, ToggleMenu);

        float x = Side + wide + ChoiceGap, half = (inner - wide - ChoiceGap - SwitchGap) / 2;
        Tile("Your players", filters, YoursOnly, Typesetter.Width("Your players", 12) + 4 > half ? "Yours" : "Your players", x, y, half, Choice, () => PickYours(true));
        bool locked = Lists.YoursOnly(Option);
        var all = Tile("All clubs", filters, !YoursOnly, "All clubs", x + half + SwitchGap, y, half, Choice, locked ? null : () => PickYours(false));
        if (locked) (all.Color, all.Node.Child("word")!.Get<Label>()!.Color) = (OffFill, OffWords);
        return drop.Node;
    }
}

/// <summary>Fades from nothing at the left into its colour at the right.</summary>
public sealed class StatisticsFade : ShapeGraphic
{
    protected override void Fill(Sketch sketch, Rect rect) =>
        sketch.Box(rect, 0, Engine.Fill.Linear(new(rect.x, rect.y), new(rect.Right, rect.y), Color.White.WithAlpha(0), Color.White));
}
