using Kestova.Career;
using Kestova.Engine;
using Lists = Kestova.Screens.StatisticsLists;

namespace Kestova.Screens;

// The ranked list, of which only the rows near the window exist, and the menu of the seasons.
public sealed partial class StatisticsView
{
    private const float MenuGap = 2, MenuMin = 120, MenuRow = 28, MenuPad = 2, HeadRow = 18, LineHeight = 24, RowGap = 2, RowPad = 8, Cell = 4, Rank = 18,
        CrestSize = 14, CrestGap = 5, Foot = 16;
    private const int MenuRows = 8, Spare = 4;
    private static readonly float[] Cells = [34, 34, 40];
    private static readonly Color RowFill = VornColor.GREY_ITEMS_BACKGROUND.color, Leader = VornColor.GOLD.color;

    private readonly Dictionary<int, Node> drawn = [];
    private List<Lists.Row> listRows = [];
    private ScrollView? list;
    private float listInner;

    private void Table(Node column, float top, float w, float inner, float listAt)
    {
        var lists = ListsFor(Option);
        listRows = lists.RowsOf(Stat, YoursOnly);
        listInner = inner;
        if (listRows.Count > 0)
        {
            Head(column, top, inner);
            top += HeadRow + RowGap;
        }
        float room = MathF.Max(0, Node.Height - top);
        var window = SuperOverDraw.Place(new Node("list", column), 0, top, w, room);
        var content = new Node("rows", window);
        float height = listRows.Count * (LineHeight + RowGap) - RowGap;
        if (Lists.EmptyWords(lists, Stat, Lists.SeasonsFor(seasons, Option), YoursOnly, current) is var (title, line))
            height = EmptyListCard.ShowAt(content, Side, 0, inner, "main_menu_statistics", title, line).Height;
        float all = MathF.Max(room, height + Foot);
        content.PlaceFromCorner(0, 0, w, all);
        list = PageList.Scroll(window, content);
        list.Movable = all > room + .5f;
        list.Offset = Math.Clamp(listAt, 0, all - room);
        DrawRowsInView();
    }

    private void Head(Node column, float top, float inner)
    {
        var head = SuperOverDraw.Place(new Node("head", column), Side, top, inner, HeadRow);
        float right = inner - RowPad;
        string[] words = [.. Stat.heads, Stat.column];
        for (int i = Cells.Length - 1; i >= 0; right -= Cells[i--] + Cell)
        {
            var word = SuperOverDraw.Label("head " + words[i], head, words[i], 10, i == 2 ? Color.White : VornColor.TEXT_FAINT.color, Align.LowerRight);
            word.Wrap = false;
            SuperOverDraw.Place(word.Node, right - Cells[i], 0, Cells[i], 15);
        }
    }

    private void DrawRowsInView()
    {
        if (list is not { Exists: true } view || listRows.Count == 0) return;
        const float step = LineHeight + RowGap;
        int first = Math.Clamp((int)(view.Offset / step) - Spare, 0, listRows.Count - 1);
        int last = Math.Clamp((int)((view.Offset + view.Node.Height) / step) + Spare, 0, listRows.Count - 1);
        foreach (int gone in drawn.Keys.Where(row => row < first || row > last).ToArray())
        {
            drawn[gone].Destroy();
            drawn.Remove(gone);
        }
        for (int i = first; i <= last; i++)
            if (!drawn.ContainsKey(i)) drawn[i] = Line(view.Content, listRows[i], Side, i * step, listInner);
    }

    private Node Line(Node content, Lists.Row row, float x, float y, float width)
    {
        Team? club = YoursOnly ? null : ClubOf(row.player);
        var fill = SuperOverDraw.Fill($"row {row.rank}", content, club?.isUserTeam() == true ? Palette.Chosen : RowFill, x, y, width, LineHeight);
        Words(fill.Node, "rank", $"{row.rank}", VornColor.TEXT_FAINT.color, Align.MiddleLeft, RowPad, Rank);
        float left = RowPad + Rank + Cell;
        if (club != null)
        {
            SuperOverDraw.Crest("crest", fill.Node, club, left, (LineHeight - CrestSize) / 2, CrestSize);
            left += CrestSize + CrestGap;
        }
        float right = width - RowPad, room = right - Cells.Sum() - 3 * Cell - left;
        var name = Words(fill.Node, "name", PlayerMarks.NameFor(row.player), Color.White, Align.MiddleLeft, left, room);
        NameFit.Fit(name, row.player, room, 12);
        Words(fill.Node, "value", row.value, row.rank == 1 ? Leader : Color.White, Align.MiddleRight, right - Cells[2], Cells[2]);
        right -= Cells[2] + Cell;
        for (int i = 1; i >= 0; right -= Cells[i--] + Cell)
        {
            if (row.crests[i] is { } opponent) SuperOverDraw.Crest($"cell {i}", fill.Node, opponent, right - CrestSize, (LineHeight - CrestSize) / 2, CrestSize);
            else Words(fill.Node, $"cell {i}", row.cells[i] ?? "–", VornColor.TEXT_MUTED.color, Align.MiddleRight, right - Cells[i], Cells[i]);
        }
        if (!row.player.scrubbed) Tap(fill, () => open(row.player));
        return fill.Node;
    }

    private static Team? ClubOf(Player player) => player.team;

    private static Label Words(Node row, string name, string words, Color color, Align align, float x, float w) =>
        SuperOverDraw.Words(name, row, words, 12, color, align, x, 0, w, LineHeight);

    private void Menu(Node column, Node drop)
    {
        const float step = MenuRow + MenuPad;
        var words = Lists.SeasonWords(seasons);
        var shade = new Node("menu shade", column).Fill().Add(new Image { Color = Color.Clear });
        Tap(shade, ToggleMenu);
        float top = drop.Position.Y * -1 + drop.Height / 2 + MenuGap, wide = MathF.Max(drop.Width, MenuMin);
        float height = MathF.Min(Math.Min(words.Count, MenuRows) * step + MenuPad, Node.Height - top);
        SuperOverDraw.Fill("menu shadow", column, new(0, 0, 0, .6f), Side, top + 4, wide, height);
        var menu = SuperOverDraw.Fill("menu", column, MenuFrame, Side, top, wide, height);
        menu.TakesTaps = true;
        float inner = height - 2 * MenuPad, all = words.Count * step - MenuPad;
        var window = SuperOverDraw.Place(new Node("seasons", menu.Node), MenuPad, MenuPad, wide - 2 * MenuPad, inner);
        var options = new Node("options", window).PlaceFromCorner(0, 0, wide - 2 * MenuPad, MathF.Max(inner, all));
        for (int i = 0; i < words.Count; i++)
        {
            int option = i;
            var row = SuperOverDraw.Fill("option " + words[i], options, i == Option ? Palette.ChosenTab : RowFill, 0, i * step, wide - 2 * MenuPad, MenuRow);
            SuperOverDraw.Place(SuperOverDraw.Label("word", row.Node, words[i], 12, Color.White, Align.MiddleLeft).Node, 10, 0, wide - 24, MenuRow);
            Tap(row, () => PickSeason(option));
        }
        var scroll = PageList.Scroll(window, options);
        scroll.Movable = all > inner + .5f;
        scroll.Offset = Math.Clamp(Option * step - inner / 2 + MenuRow / 2, 0, MathF.Max(0, all - inner));
    }
}
