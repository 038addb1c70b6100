using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One club's line of a table. Its place and its zone's colour belong to the table, so that the line can move away from them.</summary>
public sealed class StandingsTeamItem : Component
{
    private const float PlaceLeft = 5, PlaceWidth = 24, CrestGap = 8, NumbersRight = 6, NameGap = 4, ChevronRoom = 12, ZoneWidth = 3;
    private const string None = "–";

    public static readonly Color PLAYER_TEAM_HIGHLIGHT = Palette.Chosen;

    /// <param name="ties">Some club has one, so the column shows; the same for matches without a result.</param>
    /// <param name="openable">Lines leave room for the sign of a club that can be opened.</param>
    public sealed record Table(Season season, StandingsStand.Metrics metrics, bool ties, bool noResults, bool beforeTheFirstBall, bool openable)
    {
        public float RightInset => openable ? ChevronRoom + NumbersRight : NumbersRight;

        public List<(string Head, float Width, Func<Team, string> Says, int Size, Color Color)> Columns { get; } = [];
    }

    public Label position = null!, teamName = null!;
    public Node? zoneBar;
    private Node? youTag;
    private float nameRoom;

    public static Color colorForZone(StandingsEnum zone) => StandingsColours.colorForZone(zone);

    public static void Heading(Node sheet, Table table)
    {
        bool narrow = table.metrics.narrow;
        Season season = table.season;
        float won = narrow ? 18 : 22;
        table.Columns.Add(("W", won, team => $"{season.getGamesWonFor(team)}", 14, Color.White));
        table.Columns.Add(("L", won, team => $"{season.getGamesLostFor(team)}", 14, Color.White));
        if (table.ties) table.Columns.Add(("T", won, team => $"{season.getGamesTiedFor(team)}", 14, Color.White));
        if (table.noResults) table.Columns.Add(("NR", won, team => $"{season.getGamesNoResultFor(team)}", 14, Color.White));
        table.Columns.Add(("Pts", narrow ? 26 : 30, team => $"{season.getPoints(team)}", 18, Color.White));
        table.Columns.Add(("NRR", narrow ? 36 : 42, team => season.getNRR(team).ToString("+0.00;−0.00;0.00", CultureInfo.InvariantCulture), 12, Color.White));
        Figures(sheet, table, 0, StandingsStand.Heads, column => (column.Head, 10, column.Head == "Pts" ? Color.White : VornColor.TEXT_FAINT.color, column.Head == "Pts"));
    }

    public static StandingsTeamItem Create(Node sheet, Table table, StandingsEnum zone, Team team, int place, bool yours)
    {
        var m = table.metrics;
        float y = StandingsStand.Heads + place * (m.row + StandingsStand.Gap);
        var bar = zone == StandingsEnum.NOTHING ? null : SuperOverDraw.Fill("zone", sheet, colorForZone(zone), 0, y, ZoneWidth, m.row).Node;
        var position = SuperOverDraw.Label($"place {place + 1}", sheet, $"{place + 1}", 14, Color.White, Align.MiddleCentre);
        SuperOverDraw.Place(position.Node, PlaceLeft, y + (m.row - 20) / 2, PlaceWidth, 20);

        var row = SuperOverDraw.Place(new Node("club " + team.name, sheet), 0, y, m.width, m.row);
        row.Add(new Image { Color = yours ? Palette.Chosen : Color.Clear, TakesTaps = true });
        // The table's own marks stay readable over the user's coloured line.
        bar?.MoveLast();
        position.Node.MoveLast();
        var item = row.Add(new StandingsTeamItem { position = position, zoneBar = bar });
        float left = PlaceLeft + PlaceWidth;
        if (!m.narrow)
        {
            SuperOverDraw.Crest("crest", row, team, left, (m.row - m.crestRow) / 2, m.crestRow);
            left += m.crestRow + CrestGap;
        }
        float figures = Figures(row, table, 0, m.row, column => (table.beforeTheFirstBall ? None : column.Says(team), column.Size, column.Color, column.Head == "Pts"));
        item.nameRoom = m.width - left - figures - table.RightInset - NameGap;
        item.teamName = SuperOverDraw.Label("name", row, team.name, 14, Color.White, Align.MiddleLeft);
        item.teamName.Node.PlaceFromCorner(left, 0, item.nameRoom, m.row);
        if (yours) item.youTag = YourClubMark.Tag(row);
        return item;
    }

    /// <summary>From the right edge; returns their width.</summary>
    private static float Figures(Node row, Table table, float y, float height, Func<(string Head, float Width, Func<Team, string> Says, int Size, Color Color), (string, int, Color, bool)> look)
    {
        float right = table.metrics.width - table.RightInset, all = 0;
        for (int i = table.Columns.Count - 1; i >= 0; i--)
        {
            var column = table.Columns[i];
            (string words, int size, Color color, bool bold) = look(column);
            var label = SuperOverDraw.Label(column.Head, row, words, size, color, Align.MiddleCentre);
            (label.Bold, label.Wrap) = (bold, false);
            SuperOverDraw.Place(label.Node, right - column.Width, y, column.Width, height);
            right -= column.Width;
            all += column.Width;
        }
        return all;
    }

    /// <summary>All names of a table have one size; only when the smaller one doesn't do, they break.</summary>
    public static void FitNames(List<StandingsTeamItem> rows)
    {
        // Rather no tag than a word broken for it: the line's colour marks the club, too.
        if (rows.Find(row => row.youTag != null) is { } yours && !yours.Breaks(10)) { yours.youTag!.Destroy(); yours.youTag = null; }
        int size = rows.TrueForAll(row => row.Fits(14)) ? 14 : rows.TrueForAll(row => row.Breaks(12)) ? 12 : 10;
        bool wrap = !rows.TrueForAll(row => row.Fits(size));
        foreach (var row in rows)
        {
            (row.teamName.Size, row.teamName.Wrap) = (size, wrap);
            row.teamName.Node.Width = row.nameRoom - (wrap ? row.TagRoom : 0);
            // A typed name may be one long word: it must not run over its neighbours.
            row.teamName.Cut(row.teamName.Text, () => row.teamName.Laid.Height <= row.Node.Height);
            if (row.youTag is not { } tag) continue;
            // After the last line, in the middle of its height.
            var name = row.teamName.Node;
            var laid = row.teamName.Laid;
            var last = laid.Lines.Last();
            float middle = (row.Node.Height - laid.Height) / 2 + last.Top + last.Height / 2;
            SuperOverDraw.Place(tag, name.X + MathF.Ceiling(last.Width) + YourClubMark.TagGap, middle - YourClubMark.TagHeight / 2, tag.Width, YourClubMark.TagHeight);
        }
    }

    private float TagRoom => youTag == null ? 0 : youTag.Width + YourClubMark.TagGap;

    /// <summary>Whether two lines do, each as long as its words.</summary>
    private bool Breaks(int size) => teamName.Text.Split(' ').All(word => Typesetter.Width(word, size) <= nameRoom - TagRoom);

    private bool Fits(int size) => teamName.WidthAtSize(size) + TagRoom <= nameRoom;

    public void AddChevron()
    {
        var sign = SuperOverDraw.Label("chevron", Node, "›", 18, VornColor.TEXT_FAINT.color, Align.MiddleCentre);
        SuperOverDraw.Place(sign.Node, Node.Width - 18, Node.Height / 2 - 12, 12, 22);
    }
}
