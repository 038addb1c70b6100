/*
 * Draws the road across the top of the cup page: one stop per round, a group stage stop first in a
 * Champions League cup, and a trophy in the last column. Rebuild calls Road or ChampionsRoad,
 * which turn the cup into stops with a state and a short name; the shared Road overload lays them
 * out and DrawStop draws one. Discs, labels and the selection pill are stored in parts, where the
 * page's motion and Select find them after drawing.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The cup's rounds as stops on a road that ends in the trophy.</summary>
public sealed partial class KnockoutCupView
{
    private const float RoadTall = 36;

    /// <summary>
    /// Off marks a round the club has no part in, or no longer can have; it gets smaller discs than
    /// the other states.
    /// </summary>
    private enum Stop { Done, Now, Lost, Ahead, Off }

    private float Road(float y)
    {
        int rounds = cup!.roundCount;
        return Road(y, [.. Enumerable.Range(0, rounds).Select(round => (round, StopState(round), KnockoutCupRules.RoundShort(round, rounds)))], CupTrophy, 18);
    }

    private float ChampionsRoad(float y)
    {
        int rounds = cup!.roundCount;
        return Road(y, [(GroupStage, GroupStopState, ChampionsLeagueWords.GroupStop),
            .. Enumerable.Range(0, rounds).Select(round => (round, StopState(round), KnockoutCupRules.RoundShort(round, rounds)))],
            ChampionsTrophy, 22);
    }

    private float Road(float y, (int Round, Stop State, string Name)[] stops, string trophy, float trophyWide)
    {
        // The extra column holds the trophy. With Inner 300 and four stops a column is 60 wide,
        // and the line runs 240 from the middle of the first stop to the middle of the trophy.
        float column = Inner / (stops.Length + 1), middle = column / 2;
        parts.line = SuperOverDraw.Fill("Line", content, Color.White.WithAlpha(.12f), Side + middle, y + 9, column * stops.Length, 2).Node;
        for (int i = 0; i <= stops.Length; i++)
        {
            var box = new Node($"Stop {i}", content).Place(Side + column * i, y, column, RoadTall);
            var marks = new CupPageMotion.StopParts();
            parts.stops.Add(marks);
            if (i == stops.Length) marks.node.Add(Picture("Trophy", box, Prefabs.loadSprite(trophy), middle - trophyWide / 2, -2, trophyWide, 20));
            else DrawStop(box, marks, stops[i], column, y);
        }
        return RoadTall;
    }

    private void DrawStop(Node box, CupPageMotion.StopParts marks, (int Round, Stop State, string Name) stop, float column, float y)
    {
        const float height = 9;
        float middle = column / 2;
        // Before a Champions League draw the group panel is shown whatever the selected round is,
        // so no stop is marked as chosen.
        bool isOff = stop.State == Stop.Off, isChosen = stop.Round == SelectedRound && !(champions && Welcoming);
        if (stop.State == Stop.Now) Disc("Ring", 22, Palette.Action.WithAlpha(.6f));
        // Drawn in the page's colour over the line and under the node, this cuts a gap around the
        // stop. Over the ring of 22 it leaves a rim of 1 showing, so the order of the discs
        // matters.
        Disc("Edge", isOff ? 14 : 20, Palette.Page);
        Disc("Node", isOff ? 8 : 14, stop.State switch { Stop.Done => Done, Stop.Now => Palette.Action, Stop.Lost => Lost, _ => Palette.Cell });
        if (stop.State == Stop.Done) marks.node.Add(Picture("Tick", box, Prefabs.loadSprite("icons/Check"), middle - 5, 4, 10, 10));
        if (stop.State == Stop.Lost) marks.node.Add(Line("Cross", box, "×", 12, Color.White, Align.MiddleCentre, middle - 7, 2, 14, 14).Node);

        var label = Line("Label", box, stop.Name, 10, stop.State is Stop.Done or Stop.Now or Stop.Lost || isChosen ? Color.White : Faint, Align.MiddleCentre, 0, 21, column, 14);
        marks.label = label.Node;
        if (isChosen)
        {
            float wide = MathF.Ceiling(label.TextWidth) + 8;
            parts.pill = SuperOverDraw.Fill("Selected", box, Palette.Cell, (column - wide) / 2, 21, wide, 14).Node;
            // The pill is made after the label, because it needs the fitted text's width, and then
            // moved behind it so that it doesn't cover the words.
            parts.pill.MoveBefore(label.Node);
            // Kept in the content's coordinates, not the box's, since the next selection starts
            // its motion from here after this box is gone.
            parts.pillAt = new(box.X - column / 2 + (column - wide) / 2, y + 21, wide, 14);
        }
        // Stops can't be tapped until the draw is made.
        if (!Welcoming) Tap(box, () => Select(stop.Round));

        void Disc(string name, float size, Color colour) => marks.node.Add(SuperOverDraw.Disc(name, box, middle, height, size, colour).Node);
    }

    private Stop StopState(int round)
    {
        // A tie of the user's own decides first, so rounds already played stay Done or Lost after
        // the club is out or has won.
        if (cup!.userTie(round) is { } tie) return !tie.isPlayed ? Stop.Now : tie.winner == user ? Stop.Done : Stop.Lost;
        if (champions && !cup.groupsSettled) return Stop.Ahead;
        // With entry round 1 and last round 1, round 0 is Off as it came before the club entered,
        // and round 2 is Ahead.
        return cup.isUserOut || cup.didUserWin || cup.userEntryRound < 0 || round < cup.userEntryRound || round <= cup.userLastRound ? Stop.Off : Stop.Ahead;
    }

    private Stop GroupStopState => !cup!.groupsSettled ? Stop.Now : cup.isUserOutInGroup ? Stop.Lost : Stop.Done;
}
