using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The coin of the toss popup: it flies from the button that was tapped, and tells how the toss went.</summary>
public sealed class CoinToss : ProjectBaseBehavior
{
    private static readonly Vector2 TODAY_START = new(-60, 0);

    public TextFadeInOnTriggerAnimation textResult = null!;

    private CoinPicture? picture;

    protected override void Created() => Node.On = false;

    /// <param name="expected">The result is heads; <paramref name="clicked"/> is the player's call.</param>
    /// <param name="from">The button from which the coin flies.</param>
    public void toss(bool expected, bool clicked, Action? winTossCallback, Action? lostTossCallback, Node? from = null)
    {
        Node.On = true;
        var start = from != null && Node.Parent is { } parent ? from.PointIn(parent, from.Rect.Centre) : TODAY_START;
        Run(Fly(new(start, clicked, expected, Chance.Real() < 1 / 3f), expected, clicked, expected == clicked ? winTossCallback : lostTossCallback));
    }

    private IEnumerator Fly(CoinFlipMotion motion, bool expected, bool clicked, Action? callback)
    {
        picture ??= CoinPicture.On(Node);
        bool told = false;
        for (float t = 0; ; t += (float)StageClock.GameDelta)
        {
            Show(motion.At(t), clicked);
            if (t >= CoinFlipMotion.AtRest && !told)
            {
                told = true;
                textResult.setText($"{(expected ? "HEADS!" : "TAILS!")} You {(expected == clicked ? "won" : "lost")} the toss!");
                textResult.triggerFadeIn();
            }
            if (t >= CoinFlipMotion.AtRest + CoinFlipMotion.PRESS) break;
            yield return null;
        }
        callback?.Invoke();
    }

    private void Show(CoinFlipMotion.Frame frame, bool clicked)
    {
        var pose = CoinFlipMotion.PoseOf(frame);
        (Node.Position, Node.Scale) = (frame.position, new(frame.scale));
        picture!.Draw(pose, frame.twist, pose.calledFaceUp == clicked);
        float h = frame.height;
        picture.Shadow(new Vector2(30 * h + 4, -26 * h - 6) / frame.scale, 1 + .1f * h, pose, .45f - .25f * h);
    }
}

/// <summary>A text that shows when it is told to.</summary>
public sealed class TextFadeInOnTriggerAnimation : Component
{
    public TextGraphic text = null!;

    protected override void Created() => text.Color = text.Color.WithAlpha(0);

    public void setText(string words) => text.Text = words;

    public void triggerFadeIn() => Tween.Fade(text, 1, .3);
}
