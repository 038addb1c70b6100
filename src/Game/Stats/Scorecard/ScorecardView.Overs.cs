using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;
using Facts = Kestova.Screens.ScorecardFacts;

namespace Kestova.Screens;

// The runs of each over as bars, and the partnerships.
public sealed partial class ScorecardView
{
    private const float OversPlot = 112, OversPlotTop = 14, SlotGap = 2, Axis = 14, MinBar = .03f, StandRow = 32, StandFace = 30, StandOverlap = 12, Track = 6;

    /// <summary>Bars share one scale, and a good over reaches the top.</summary>
    private const int GoodOver = 18, GoodStand = 10, GoldStand = 20;

    private float OversGraphic(Node page, float y, float w, Facts.Innings innings, bool play) =>
        GraphicCard(page, y, w, "Runs in each over", WicketKey, (body, inner) => OversBody(body, inner, innings, play), "overs");

    private float OversBody(Node body, float inner, Facts.Innings innings, bool play)
    {
        int count = Math.Max(innings.overList.Count, innings.slots), powerplay = innings.superOver ? 0 : innings.inning.getNumPowerPlayOvers();
        float bar = (inner - SlotGap * (count - 1)) / count, step = bar + SlotGap;
        var plot = SuperOverDraw.Place(new Node("plot", body), 0, 0, inner, OversPlot);
        if (powerplay > 0)
        {
            SuperOverDraw.Fill("powerplay", plot, Color.White.WithAlpha(.04f), 0, 0, step * powerplay - SlotGap, OversPlot);
            WordsFromLeft("powerplay words", plot, "Powerplay", 10, Faint, Align.UpperLeft, 3, 1, step * powerplay - SlotGap, 13);
        }
        float scale = Math.Max(GoodOver, innings.overList.Count == 0 ? 0 : innings.overList.Max(over => over.runs));
        var colour = TeamColour(innings.batting);
        List<Node> bars = [];
        // Around the chosen bar, and over its neighbours.
        Action? frame = null;
        for (int i = 0; i < count; i++)
        {
            float x = step * i;
            if (i >= innings.overList.Count) { SuperOverDraw.Fill($"to come {i + 1}", plot, BallFill, x, OversPlot - 3, bar, 3); continue; }
            var over = innings.overList[i];
            float tall = MathF.Max(MinBar, over.runs / scale) * (OversPlot - OversPlotTop), top = OversPlot - tall;
            if (i == at.over) frame = () => ChosenFrame(plot, x, top, bar, tall);
            bars.Add(Bar($"over {i + 1}", plot, colour, x, top, bar, tall, over.current));
            Falls(plot, x + bar / 2, top, over.wickets, upwards: true);
            int chosen = i;
            Tap(SuperOverDraw.Place(new Node($"tap over {i + 1}", plot), x - 1, 0, step, OversPlot), () => ChooseOver(chosen));
        }
        frame?.Invoke();
        SuperOverDraw.Fill("base", plot, PlotLine, 0, OversPlot - 1, inner, 1);
        for (int over = 5; over <= count; over += 5)
            WordsFromLeft($"axis {over}", body, $"{over}", 10, Faint, Align.MiddleCentre, bar / 2 + step * (over - 1) - 12, OversPlot + 1, 24, 12);
        if (play) Grow(bars, new(.5f, 0), across: false);
        return OversPlot + Axis;
    }

    private float StandsGraphic(Node page, float y, float w, Facts.Innings innings, bool play) =>
        GraphicCard(page, y, w, "Partnerships", null, (body, inner) => StandsBody(body, inner, innings, play), "stands");

    private float StandsBody(Node body, float inner, Facts.Innings innings, bool play)
    {
        const float left = 72;
        var stands = innings.stands;
        var best = stands.MaxBy(stand => stand.runs);
        float scale = Math.Max(GoodStand, best?.runs ?? 0), track = inner - 122;
        if (best is { runs: < GoldStand }) best = null;
        var colour = TeamColour(innings.batting);
        List<Node> bars = [];
        for (int i = 0; i < stands.Count; i++)
        {
            var stand = stands[i];
            var row = SuperOverDraw.Place(new Node($"stand {stand.wicket}", body), 0, StandRow * i, inner, StandRow);
            WordsFromLeft("wicket", row, $"{stand.wicket}", 10, Faint, Align.MiddleRight, 0, 0, 12, StandRow);
            var mood = stand.live ? AvatarMood.Focused : AvatarMood.None;
            SuperOverDraw.Avatar("face " + stand.a.name, row, stand.a, innings.batting, 18, 2, StandFace, mood);
            SuperOverDraw.Avatar("face " + stand.b.name, row, stand.b, innings.batting, 18 + StandFace - StandOverlap, 2, StandFace, mood);
            var names = WordsFromLeft("names", row, $"{stand.a.getShortName()} & {stand.b.getShortName()}", 12, Color.White, Align.LowerLeft, left, 3, track, 15);
            if (names.WidthAtSize(TextSize.Label) > track) names.Text = $"{stand.a.getLastName()} & {stand.b.getLastName()}";
            YouthAcademyUIFactory.FitLine(names, track);
            SuperOverDraw.Fill("track", row, RowFill, left, 21, track, Track);
            bars.Add(Bar("bar", row, stand == best ? Gold : colour, left, 21, MathF.Max(2, track * stand.runs / scale), Track, stand.unbroken && stand != best));
            var balls = WordsFromLeft("balls", row, $"({stand.balls})", 10, Faint, Align.MiddleRight, 0, 1.5f, 0, StandRow);
            float wide = Wide(balls);
            SuperOverDraw.Place(balls.Node, inner - wide, 1.5f, wide, StandRow);
            WordsFromLeft("runs", row, $"{stand.runs}{(stand.unbroken ? "*" : "")}", 14, stand == best ? Gold : Color.White, Align.MiddleRight, inner - 44, 0, 42 - wide, StandRow);
            SuperOverDraw.Fill("divider", row, RowFill, 0, StandRow - 1, inner, 1);
        }
        HintLine(body, innings.allOut ? "Stands for each wicket" : "Stands for each wicket · * still together", StandRow * stands.Count + HintGap, inner);
        if (play) Grow(bars, new(0, .5f), across: true);
        return StandRow * stands.Count + HintGap + Hint;
    }
}
