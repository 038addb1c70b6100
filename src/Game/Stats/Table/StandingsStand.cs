/*
 * Draws a bar for each club of a league order, as tall as its points, and works out the sizes
 * shared by this chart and the table's rows. Measure comes first: Build needs its Metrics, and
 * StandingsTeamItem reads the row sizes from the same record. Build makes the bars at full height,
 * and RiseIn can then take its list and play them up from a stub. The order must come sorted,
 * since places are counted from the list's index.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Bars of points above a table, a club on each; and the sizes of the whole table.</summary>
public static class StandingsStand
{
    public const float Heads = 18, Legend = 30, Gap = 2, GapUnder = 8, Narrow = 300, RowWidth = 400, RowMin = 30, RowMax = 40, ChartMin = 110, ChartMax = 190,
        ColumnMax = 56, ColumnGap = 6, CrestMax = 44, Floor = 4, Base = 16, PointsHeight = 18, Caption = 24, Cap = 3, Rise = .6f, RiseDelay = .15f, RiseStep = .04f,
        PointsFade = .15f;

    private static readonly Color Panel = Color.Bytes(40, 41, 41);

    /// <param name="rows">Height of all rows with their gaps.</param>
    /// <param name="chart">Height of the panel; 0 without one.</param>
    /// <param name="reach">The tallest bar.</param>
    public readonly record struct Metrics(float width, float row, float rows, float chart, float column, float crest, float reach, float crestRow, bool narrow);

    /// <summary>
    /// height keeps the full height, because RiseIn overwrites bar.Height while the bar moves.
    /// </summary>
    public sealed record Built(Node bar, float height, Label points);

    /// <summary>Rows get as tall as the window allows, and the panel takes what is left.</summary>
    public static Metrics Measure(int n, float width, float height, bool stand)
    {
        float h = height - Heads;
        // Rows are sized as if the panel had its full 190, then held between 30 and 40. Ten clubs
        // in a height of 600: (582 - 30 - 198) / 10 gives 35, less the gap 33, and all rows take
        // 348.
        float row = Math.Clamp(MathF.Floor((h - Legend - (stand ? ChartMax + GapUnder : 0)) / n) - Gap, RowMin, RowMax), rows = (row + Gap) * n - Gap;
        // At a height of 600, 196 is left and cut to 190. At 500 the rows stop at 30 and take 318,
        // so the panel shrinks to 126.
        float chart = stand ? Math.Clamp(h - rows - Legend - GapUnder, ChartMin, ChartMax) : 0;
        float column = MathF.Min(MathF.Floor((width - (n - 1) * ColumnGap) / n), ColumnMax), crest = MathF.Min(column - 6, CrestMax);
        // reach is the panel less the count line, points, crest and place: 190 - 24 - 18 - 28 - 16
        // = 104 for a crest of 28. Without a panel it is no usable height.
        return new(width, row, rows, chart, column, crest, chart - Caption - PointsHeight - crest - Base, row - 10, width < Narrow);
    }

    /// <summary>A club without points still shows a stub, and a leader with few of them no full bar.</summary>
    public static float BarHeight(int points, int top, float reach, bool beforeTheFirstBall) =>
        MathF.Floor((reach - Floor) * (beforeTheFirstBall ? 0 : points / (float)Math.Max(top, 3)) + .5f) + Floor;

    public static bool Shows(Season season, List<Team> order) => order.Exists(team => season.getPoints(team) > 0);

    /// <summary>How far the season has come.</summary>
    public static string Count(Season season)
    {
        // Without a match of the user's in the calendar, the count of rounds below answers
        // instead.
        if (season.IsBeforeTheFirstMatch && season.calendar?.Find(item => item.matchNumber < season.numGames && item.isUserTeamGame()) is { } first)
            return "First match " + CalendarWords.LongDate(first.dateTime);
        // Only whole rounds count: 13 games at 4 a round are 3 by integer division. The test for
        // zero keeps that division from throwing.
        int rounds = season.getNumRounds(), played = season.scrubbedSeasonCache != null ? rounds
            : season.gamesPerRound == 0 ? 0 : Math.Min(season.nextGame, season.numGames) / season.gamesPerRound;
        return $"{played} of {rounds} played";
    }

    public static List<Built> Build(Node list, Season season, List<Team> order, Metrics m, Team yours)
    {
        var holder = new Node("points_stand", list);
        holder.Add(new LayoutItem { PreferredHeight = m.chart + GapUnder - Gap });
        var panel = SuperOverDraw.Fill("stand", holder, Panel, 0, 0, m.width, m.chart).Node;
        SuperOverDraw.Place(SuperOverDraw.Label("count", panel, Count(season), 12, VornColor.TEXT_FAINT.color, Align.UpperLeft).Node, 8, 5, m.width - 16, 16);
        bool before = season.IsBeforeTheFirstMatch;
        // Max throws on an empty list.
        int top = order.Count == 0 ? 0 : order.Max(season.getPoints);
        float left = (m.width - (m.column * order.Count + (order.Count - 1) * ColumnGap)) / 2;
        List<Built> built = [];
        for (int i = 0; i < order.Count; i++)
        {
            Team team = order[i];
            float x = left + (m.column + ColumnGap) * i;
            var place = SuperOverDraw.Label($"place {i + 1}", panel, MatchEndSummary.Ordinal(i + 1), 10, team == yours ? Color.White : VornColor.TEXT_FAINT.color, Align.MiddleCentre);
            SuperOverDraw.Place(place.Node, x, m.chart - Base, m.column, Base);
            // With a reach of 104, 6 points against a leader's 12 give 54; a leader with 2 is
            // measured against 3 and gets 71.
            float height = BarHeight(season.getPoints(team), top, m.reach, before);
            // The pivot lies at the bar's foot, so a change of Height alone makes it grow upwards,
            // clear of the place below.
            var bar = new Node($"column {i + 1}", panel) { Anchor = new(0, 1), Pivot = new(.5f, 0), Size = new(m.column, height), Position = new(x + m.column / 2, -(m.chart - Base)) };
            bar.Add(new Image { Color = team == yours ? Palette.Chosen : Palette.Cell, TakesTaps = false });
            var zone = StandingsScene.ZoneFor(season, team, i, order.Count);
            // colorForZone has no case for NOTHING and would paint it like a promotion.
            if (zone != StandingsEnum.NOTHING) new Node("zone", bar).Band(0, Cap).Add(new Image { Color = StandingsColours.colorForZone(zone), TakesTaps = false });
            OnTop(SuperOverDraw.Crest("crest", bar, team, 0, 0, m.crest).Node, 2, m.crest, m.crest);
            var points = SuperOverDraw.Label("points", bar, before ? "" : $"{season.getPoints(team)}", 14, Color.White, Align.MiddleCentre);
            (points.Bold, points.Wrap) = (true, false);
            OnTop(points.Node, m.crest + 2, m.column, PointsHeight);
            built.Add(new(bar, height, points));
        }
        return built;
    }

    private static void OnTop(Node node, float bottom, float width, float height) =>
        (node.Anchor, node.Pivot, node.Size, node.Position) = (new(.5f, 1), new(.5f, 0), new(width, height), new(0, bottom));

    public static IEnumerator RiseIn(List<Built> columns)
    {
        // Runs before the first yield, so the full bars don't flash up.
        foreach (var column in columns) (column.bar.Height, column.points.Tint) = (Floor, Color.White.WithAlpha(0));
        bool[] landed = new bool[columns.Count];
        for (double start = MotionClock.Now; landed.Contains(false); )
        {
            for (int i = 0; i < columns.Count; i++)
            {
                if (landed[i]) continue;
                var (bar, height, points) = columns[i];
                if (!bar.Exists) yield break;
                // The third bar sets off at .15 + 2 * .04 = .23 and lands at .83. Until its turn
                // the clamp holds it at the stub.
                float t = Math.Clamp((float)(MotionClock.Now - start - RiseDelay - RiseStep * i) / Rise, 0, 1);
                bar.Height = Floor + (height - Floor) * (1 - MathF.Pow(1 - t, 3));
                // A landed bar is skipped from now on, so its points fade in just once.
                landed[i] = t >= 1;
                if (landed[i]) Tween.Number(0f, 1f, PointsFade, alpha => points.Tint = Color.White.WithAlpha(alpha)).BoundTo(bar);
            }
            yield return null;
        }
    }
}
