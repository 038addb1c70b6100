using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A close ball waits for the third umpire. Which balls are close is in <see cref="ThirdUmpire"/>, what he shows in
/// <see cref="ThirdUmpireView"/>.
/// </summary>
public sealed class CloseCall
{
    /// <summary>Seconds for which the field waits beyond the time of the answer; and until somebody puts the bails back.</summary>
    private const float ANSWER_GRACE = 1, MEND_SECONDS = 1.5f;

    private (Ball Ball, CommentaryShot.Shot Shot)? asked;
    private ThirdUmpireView? view;
    private bool awaitingAnswer;
    private double answerBy, mendAt = -1;

    /// <summary>The answer that this ball gets.</summary>
    public ThirdUmpire.Answer answer { get; private set; }

    /// <summary>An answer is awaited, and not overdue.</summary>
    public bool waits => awaitingAnswer && StageClock.GameTime < answerBy;

    public bool isShown => view is { Exists: true };

    /// <summary>A ball goes upstairs only when the field's own plan of it leads to the answer that the match expects.</summary>
    public void NextBall(BowledBall next, FieldChase.Plan? chase)
    {
        answer = ThirdUmpire.Of(next.shot, next.ball, chase != null, chase ?? default, next.number) == next.refer ? next.refer : ThirdUmpire.Answer.NONE;
        PutBack();
        awaitingAnswer = answer != ThirdUmpire.Answer.NONE;
        answerBy = double.PositiveInfinity;
    }

    /// <summary>The ball has come to its end, and the answer is awaited when the throw is there.</summary>
    public void Ask(PlayedBall played, Ball delivery)
    {
        asked = (delivery, played.shot);
        answerBy = StageClock.GameTime + played.upstairsAt + ThirdUmpire.WAIT + ANSWER_GRACE;
    }

    public void Show(FieldTaps taps, Node? stumps, Node? keeper)
    {
        view?.Gone();
        (view = ThirdUmpireView.Show(taps, stumps, keeper, answer))?.Play();
    }

    /// <summary>The ball that the answer is about, once.</summary>
    public (Ball Ball, CommentaryShot.Shot Shot)? Answer()
    {
        if (!awaitingAnswer) return null;
        awaitingAnswer = false;
        if (answer == ThirdUmpire.Answer.NOT_OUT) mendAt = StageClock.GameTime + MEND_SECONDS;
        return asked;
    }

    /// <summary>He was home: the wicket is put up again.</summary>
    public bool Mends()
    {
        if (mendAt < 0 || StageClock.GameTime < mendAt) return false;
        mendAt = -1;
        return true;
    }

    public void PutBack()
    {
        view?.Gone();
        (view, asked, awaitingAnswer, mendAt) = (null, null, false, -1);
    }
}
