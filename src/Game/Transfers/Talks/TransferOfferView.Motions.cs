using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.TransferTalkModel;
using Stage = Kestova.Screens.TransferTalkModel.Stage;

namespace Kestova.Screens;

public sealed partial class TransferOfferView
{
    // Seconds after what comes before.
    private const float AnswerAfter = .35f, RepliesAfter = .3f, DoneAfter = .25f, HisAfter = .6f, BadgeAfter = .45f, PipAfter = .2f, ActAfter = .8f;
    private const float FadeTime = .3f, Lost = .3f, DimTime = .42f, HopTime = .32f, ShakeTime = .42f, PopTime = .35f, CountTime = .7f, BadgeTime = .4f;

    /// <summary>Moves what is new since the thread was drawn last.</summary>
    private void Animate(Rows rows, Node? below)
    {
        bool still = ReducedMotion.Enabled, opening = firstPaint && model!.stage == Stage.Open && !still, goesOn = !firstPaint && !still;
        bool ends = goesOn && isOver && model!.stage != shownStage;
        if (opening) Open(rows, below);

        float at = 0;
        bool answers = false;
        for (int i = shownSaid; goesOn && i < rows.said.Count; i++)
        {
            bool yours = model!.said[i].who == Who.You;
            if (!yours && answers) at += AnswerAfter;
            answers = yours;
            SpeechRow.Say(rows.said[i], at, fromRight: yours);
        }
        if (rows.thinking != null && !still)
        {
            if (goesOn && shownStage != Stage.Talking) SpeechRow.Say(rows.thinking, answers ? at + AnswerAfter : at);
            Bob(rows.thinking);
        }
        if (model!.stage == Stage.Open && goesOn && shownStage == Stage.Talking) Fade(below!, at + RepliesAfter);

        foreach (var crest in CrestsThatAreOut())
        {
            var fade = crest.FindOrAdd<FadeGroup>();
            if (ends) Run(Over(DimTime, t => fade.Opacity = 1 - (1 - Lost) * t, at)); else fade.Opacity = Lost;
        }
        if (ends) End(rows, below!, at);
    }

    private void Open(Rows rows, Node? below)
    {
        bool speaks = model!.buying is not { bidders.Count: > 0 } && model.bidLine.Length > 0;
        var at = SpeechRow.SayAt([speaks ? model.bidLine : model.player.name, model.coachLine]);
        SpeechRow.Say(rows.first!, at[0]);
        if (rows.coach != null) SpeechRow.Say(rows.coach, at[1]);
        if (below != null) Fade(below, at[rows.coach != null ? 1 : 0] + RepliesAfter);
    }

    private void End(Rows rows, Node below, float at)
    {
        Fade(below, at + ActAfter);
        if (rows.lastCrest is not { } crest) return;
        if (model!.stage == Stage.Sold) Beat(crest, HopTime, t => new(0, 6 * MathF.Sin(MathF.PI * t)), at);
        else if (model.stage == Stage.Gone && model.buying?.clubOut != false) Beat(crest, ShakeTime, t => new(5 * (1 - t) * MathF.Sin(5 * MathF.PI * t), 0), at);

        var pops = rows.done!.Add(new FadeGroup { Opacity = 0 });
        Run(Over(PopTime, t => (pops.Opacity, rows.done!.Scale) = (t, new(.85f + .15f * Back(t))), at + DoneAfter));
        if (model.stage == Stage.Sold && rows.done!.Child("money")?.Get<Label>() is { } money) CountUp(money, at + DoneAfter);
        if (rows.his != null) SpeechRow.Say(rows.his, at + HisAfter);
        if (rows.unhappy == null) return;
        var badge = rows.unhappy.FindOrAdd<FadeGroup>();
        badge.Opacity = 0;
        Run(Over(BadgeTime, t => (badge.Opacity, rows.unhappy.Scale) = (MathF.Min(1, 2 * t), new(.4f + .6f * Back(t))), at + HisAfter + BadgeAfter));
        foreach (var pip in rows.unhappy.Children.Where(child => child.name is "pip" or "pip_ring"))
        {
            pip.Scale = new(0);
            Run(Over(BadgeTime, t => pip.Scale = new(MathF.Max(0, Back(t))), at + HisAfter + BadgeAfter + PipAfter));
        }
    }

    private static float Back(float t) => t <= 0 ? 0 : 1 + 2.4f * MathF.Pow(t - 1, 3) + 1.4f * MathF.Pow(t - 1, 2);

    private void Fade(Node part, float delay)
    {
        var fade = part.FindOrAdd<FadeGroup>();
        fade.Opacity = 0;
        Run(Over(FadeTime, t => fade.Opacity = t, delay));
    }

    private void Beat(Node part, float seconds, Func<float, Vector2> offset, float delay)
    {
        var home = part.Position;
        Run(Over(seconds, t => part.Position = t < 1 ? home + offset(t) : home, delay));
    }

    private void CountUp(Label money, float delay)
    {
        string sign = model!.buying?.moneyIn != false ? "+" : "−";
        int fee = model.fee;
        money.Text = sign + utils.getMoneyForDisplay(0);
        Run(Over(CountTime, t => money.Text = sign + utils.getMoneyForDisplay((int)Math.Round(fee * (1 - Math.Pow(1 - t, 3)))), delay));
    }

    /// <summary>The dots of somebody who thinks rise one after another.</summary>
    private void Bob(Node bubble)
    {
        var dots = bubble.Children.Where(child => child.name.StartsWith("dot", StringComparison.Ordinal)).Select(dot => (Dot: dot, Home: dot.Position)).ToArray();
        double start = MotionClock.Now;
        Run(Bobbing());

        System.Collections.IEnumerator Bobbing()
        {
            for (; ; )
            {
                for (int i = 0; i < dots.Length; i++)
                {
                    double phase = Math.Max(0, MotionClock.Now - start - .15 * i) % 1;
                    float lift = phase < .6 ? (float)Math.Sin(Math.PI * phase / .6) : 0;
                    dots[i].Dot.Position = dots[i].Home + new Vector2(0, 4 * lift);
                    var disc = dots[i].Dot.Get<SmoothDiscGraphic>()!;
                    disc.Color = disc.Color.WithAlpha(.5f + .5f * lift);
                }
                yield return null;
            }
        }
    }
}
