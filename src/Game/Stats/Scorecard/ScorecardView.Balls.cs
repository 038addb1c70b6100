using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;
using Facts = Kestova.Screens.ScorecardFacts;

namespace Kestova.Screens;

// Every ball, an over in each row. A bowler's overs can be lit from the table below.
public sealed partial class ScorecardView
{
    private const float BallsRow = 17, BallsRowGap = 2, BallsColumnGap = 10, BallsNarrow = 270, SmallBall = 14, Dimmed = .22f;

    private float BallsGraphic(Node page, float y, float w, Facts.Innings innings, bool play) => GraphicCard(page, y, w, "Every ball", (row, h) =>
    {
        OneBall(row, new(Facts.BallKind.Four, "4"), 0, (h - SmallBall) / 2, SmallBall);
        OneBall(row, new(Facts.BallKind.Six, "6"), 18, (h - SmallBall) / 2, SmallBall);
        return 36 + WicketKey(SuperOverDraw.Place(new Node("more", row), 36, 0, 80, CardHead), h);
    }, (body, inner) => BallsBody(body, inner, innings, play), "balls");

    private float BallsBody(Node body, float inner, Facts.Innings innings, bool play)
    {
        int count = Math.Max(innings.overList.Count, innings.slots);
        bool two = inner > BallsNarrow;
        int rows = two ? (count + 1) / 2 : count;
        float width = two ? (inner - BallsColumnGap) / 2 : inner;
        var lit = innings.bowlers.Find(row => row.player == at.litBowler);
        List<Node> lines = [];
        for (int i = 0; i < count; i++)
        {
            var row = SuperOverDraw.Place(new Node($"over {i + 1}", body), (width + BallsColumnGap) * (i / rows), (BallsRow + BallsRowGap) * (i % rows), width, BallsRow);
            BallsOver(row, i, width, innings, lit != null);
            lines.Add(row);
        }
        string hint = lit == null ? "Tap a bowler below to light his overs" : $"{lit.player.name}'s overs: {lit.wickets}/{lit.runs} off {lit.overs}";
        HintLine(body, hint, (BallsRow + BallsRowGap) * rows + 2, inner);
        if (play) Arrive(lines);
        return (BallsRow + BallsRowGap) * rows + 2 + Hint;
    }

    private void BallsOver(Node row, int i, float width, Facts.Innings innings, bool anyLit)
    {
        var over = i < innings.overList.Count ? innings.overList[i] : null;
        bool his = anyLit && over?.bowler == at.litBowler;
        if (his) SuperOverDraw.Fill("lit", row, Gold.WithAlpha(.16f), 0, 0, width, BallsRow);
        else if (!innings.superOver && i < innings.inning.getNumPowerPlayOvers()) SuperOverDraw.Fill("powerplay", row, Color.White.WithAlpha(.04f), 0, 0, width, BallsRow);
        if (over != null && i == at.over) Frame(row, 0, 0, width, BallsRow, Color.White.WithAlpha(.65f), 1);
        WordsFromLeft("number", row, $"{i + 1}", 10, Faint, Align.MiddleRight, 2, 0, 14, BallsRow);
        if (over == null)
        {
            for (int ball = 0; ball < 6; ball++)
                SuperOverDraw.Place(new Node("to come", row), 20 + 16 * ball, 1.5f, SmallBall, SmallBall)
                    .Add(new RingSector { Thickness = SmallBall / 2 * .14f, Color = EmptyRing, TakesTaps = false });
            return;
        }
        bool many = over.balls.Count > 6;
        Balls(row, 20, 1.5f, width - 44, over.balls, many ? 13 : SmallBall, many ? 0 : 2);
        WordsFromLeft("runs", row, $"{over.runs}", 12, Color.White, Align.MiddleRight, width - 20, 0, 18, BallsRow);
        if (anyLit && !his) row.Add(new FadeGroup { Opacity = Dimmed });
        Tap(row, () => ChooseOver(i));
    }
}
