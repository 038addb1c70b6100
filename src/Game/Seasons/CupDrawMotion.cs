/*
 * Plays the cup draw as a function of one clock: Step adds the frame's time, and Show works out
 * the poses from that moment alone, so times can be shown in any order. The static constructor
 * chains the start times, which Show and ShowBall read. Finish, called by a tap or at the end,
 * poses End and stops Step. The easing functions at the bottom also serve CupPageMotion.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws a tie out of a bag: a ball for each club flies to its card, splits open and shows the crest. The panel was laid
/// out before; a tap on it jumps to the end. How it is built stands in CupDrawMotion.Build.cs.
/// </summary>
public sealed partial class CupDrawMotion : Component
{
    // Seconds that each part takes.
    private const float Settle = .25f, Wait = .2f, Stir = .24f, Flight = .5f, Bounce = .2f, Rest = .06f, Open = .3f, Words = .25f, Between = .22f, Hold = .6f, Leave = .3f, Say = .45f;

    // When it begins; two values are those of the first and the second ball.
    private static readonly float[] StirAt = [Settle + Wait, 0], OutAt = new float[2], LandAt = new float[2], OpenAt = new float[2], WordsAt = new float[2];
    private static readonly float HoldAt, LeaveAt, SayAt;
    public static readonly float End;

    private static readonly float[] Rock = [0, -14, 12, -8, 6, 0];

    static CupDrawMotion()
    {
        for (int k = 0; k < 2; k++)
        {
            // The second ball waits until the first has opened, so k = 0 must be worked out first.
            // In seconds, the first stirs at .45, leaves at .618, lands at 1.118 and opens at
            // 1.378; the second stirs at 1.898 and opens at 3.366.
            if (k == 1) StirAt[1] = OpenAt[0] + Open + Between;
            OutAt[k] = StirAt[k] + .7f * Stir;
            LandAt[k] = OutAt[k] + Flight;
            OpenAt[k] = LandAt[k] + Bounce + (k == 0 ? Rest : Hold);
            WordsAt[k] = OpenAt[k] + .55f * Open;
        }
        HoldAt = LandAt[1] + Bounce;
        LeaveAt = OpenAt[1] + .45f;
        SayAt = LeaveAt + Leave / 2;
        End = SayAt + Say;
    }

    public float Clock { get; private set; }
    public bool Finished { get; private set; }

    protected override void Step()
    {
        const float longest = 1 / 15f;
        if (Finished) return;
        // A long frame counts as 1/15 of a second at most, so a stall delays the show rather than
        // skipping part of it.
        Show(Clock + MathF.Min((float)StageClock.RealDelta, longest));
        if (Clock >= End) Finish();
    }

    public void Finish()
    {
        Show(End);
        Finished = true;
        tap.On = false;
    }

    /// <summary>Poses everything as it stands after some seconds.</summary>
    public void Show(float seconds)
    {
        Clock = Math.Clamp(seconds, 0, End);
        for (int k = 0; k < 2; k++) ShowBall(balls[k], k, Clock);

        float left = CssIn(Part(Clock, LeaveAt, LeaveAt + Leave));
        foreach (var layer in bag)
        {
            layer.Node.Turn = -Stirred(0, -5, 4);
            layer.Node.Scale = new(Stirred(1, 1.05f, .97f), Stirred(1, .94f, 1.04f));
            layer.Node.Position = bagRest - new Vector2(0, BagSink * left);
            layer.Color = Color.White.WithAlpha(1 - left);
        }
        versus.Opacity = CssOut(Part(Clock, LeaveAt + .12f, LeaveAt + .39f));
        if (bubble == null) return;
        float said = OutEase(Part(Clock, SayAt, SayAt + Say));
        bubbleShown!.Opacity = CssOut(Part(Clock, SayAt, SayAt + .315f));
        bubble.Position = bubbleRest - new Vector2(0, 8 * (1 - said));
        bubble.Scale = new(.9f + .1f * said);

        // Both stirs follow one another, so only one of them is off its rest.
        float Stirred(float rest, float first, float second) => StirredAt(Clock - StirAt[1], rest, first, second) is var late && late != rest ? late
            : StirredAt(Clock - StirAt[0], rest, first, second);
    }

    private static float StirredAt(float since, float rest, float first, float second)
    {
        // Outside the stir p sits at 0 or 1, and both give rest; Stirred relies on that to tell
        // which stir is running.
        float p = Math.Clamp(since / Stir, 0, 1);
        return p < .3f ? float.Lerp(rest, first, CssBoth(p / .3f)) : p < .65f ? float.Lerp(first, second, CssBoth((p - .3f) / .35f)) : float.Lerp(second, rest, CssBoth((p - .65f) / .35f));
    }

    private void ShowBall(Ball ball, int k, float t)
    {
        const float rise = .225f, shellsGo = .135f, crestFrom = .35f;
        ball.across.X = float.Lerp(ball.from.X, ball.to.X, Part(t, OutAt[k] + Rest, LandAt[k]));
        // Three phases with y running down: up to peak, down to the card, then one hop of
        // BounceHeight. After the hop the last Part stays at 1 and leaves the ball at to.Y.
        float hop = t - LandAt[k], y = t < OutAt[k] + rise ? float.Lerp(ball.from.Y, peak, UpEase(Part(t, OutAt[k], OutAt[k] + rise)))
            : t < LandAt[k] ? float.Lerp(peak, ball.to.Y, DownEase(Part(t, OutAt[k] + rise, LandAt[k])))
            : ball.to.Y - BounceHeight * (hop < Bounce / 2 ? UpEase(Part(hop, 0, Bounce / 2)) : 1 - DownEase(Part(hop, Bounce / 2, Bounce)));
        // The node across stands at from.Y and this offset runs upward: from 141 to 106 it is 35.
        ball.up.Y = ball.from.Y - y;
        // The spin unwinds to 0 at landing, so the ball opens upright. The second ball's rocking
        // also begins and ends at 0 and causes no jump.
        ball.turn.Turn = k == 1 && t >= HoldAt ? Rocked(t - HoldAt) : (k == 0 ? Spin : -Spin) * (1 - Part(t, OutAt[k], LandAt[k]));

        float opened = OutEase(Part(t, OpenAt[k], OpenAt[k] + Open)), shells = t < OutAt[k] ? 0 : 1 - Part(t, OpenAt[k] + shellsGo, OpenAt[k] + Open);
        for (int side = 0; side < 2; side++)
        {
            ball.halves[side].Node.Turn = (side == 0 ? OpenAngle : -OpenAngle) * opened;
            ball.halves[side].Color = Color.White.WithAlpha(shells);
        }
        ball.crest.Node.Scale = new(crestFrom + (1 - crestFrom) * opened);
        ball.crest.Opacity = Part(t, OpenAt[k], OpenAt[k] + .18f);
        ball.crest.TakesTaps = t >= OpenAt[k] + Open;
        ball.slot.Color = Color.White.WithAlpha(1 - Part(t, LandAt[k] - .06f, LandAt[k] + .1f));
        foreach (var line in ball.lines) line.Opacity = CssOut(Part(t, WordsAt[k], WordsAt[k] + Words));
    }

    private static float Rocked(float since)
    {
        const float part = .12f;
        // Capped so that n + 1 stays within Rock; later times rest on its last value, 0. Five
        // parts of .12 make .6, the same as Hold, so the rocking ends as the ball opens. At .3, n
        // is 2 and the turn is halfway from 12 to -8, so 2.
        int n = Math.Min((int)(since / part), Rock.Length - 2);
        return float.Lerp(Rock[n], Rock[n + 1], CssBoth(Part(since, n * part, (n + 1) * part)));
    }

    // ---- easing -------------------------------------------------------------------------------------------------------------

    public static float OutEase(float t) => Eased(.2f, .8f, .3f, 1, t);
    public static float UpEase(float t) => Eased(.2f, .7f, .4f, 1, t);
    public static float DownEase(float t) => Eased(.5f, 0, .9f, .5f, t);
    public static float CssBoth(float t) => Eased(.42f, 0, .58f, 1, t);
    public static float CssOut(float t) => Eased(0, 0, .58f, 1, t);
    public static float CssIn(float t) => Eased(.42f, 0, 1, 1, t);

    /// <summary>A timing curve by its two control points.</summary>
    public static float Eased(float x1, float y1, float x2, float y2, float t) => TimingCurve.At(t, x1, y1, x2, y2);

    /// <summary>
    /// Share of the way from one time to another, held within 0 and 1: Part(1.2, 1, 1.5) is .4. The
    /// two times must differ, since their difference is the divisor.
    /// </summary>
    public static float Part(float t, float from, float to) => Math.Clamp((t - from) / (to - from), 0, 1);
}
