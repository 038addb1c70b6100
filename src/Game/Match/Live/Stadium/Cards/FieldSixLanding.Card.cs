using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The card itself: the frame, the show in it, and the tag that counts the metres.</summary>
public sealed partial class FieldSixLanding
{
    /// <summary>Seconds in which the tag jumps when the ball is down.</summary>
    private const float PULSE = .25f;

    /// <summary>Every other catch in the crowd gets a card.</summary>
    private const int FAN_EVERY = 2;

    private CloseUpFrame? frame;
    private LandingShow show = null!;
    private FarTag? far;

    public Node? Edge => frame?.Edge;

    private void Build(Plan plan, StadiumView view)
    {
        frame?.Remove();
        Showing = plan.landing.place;
        frame = new("six_landing", Node, view, plan.frame, SixLandings.Caption(plan.landing.place));
        show = LandingShow.Of(this, plan, frame);
        far = plan.metres > 0 ? new(frame, plan) : null;
    }

    /// <summary>The distance, in the upper corner on the side the ball went; gold for the longest six so far.</summary>
    private sealed class FarTag
    {
        private const float PAD = 8, TALL = 14, EDGE = 3;

        /// <summary>The count is through a little before the ball is down.</summary>
        private const float COUNT = .9f;

        private static readonly Color INK = Color.Hex("#333333");

        private readonly Node tag;
        private readonly Label words;
        private readonly int metres;

        public FarTag(CloseUpFrame frame, Plan plan)
        {
            metres = plan.metres;
            tag = CloseUpFrame.Block("far", frame.Window, plan.longest ? VornColor.GOLD : INK.WithAlpha(235 / 255f), default).Node;
            words = new Node("words", tag).Fill().Write(SixLandings.MetresWords(metres), 10, plan.longest ? INK : Color.White, Align.MiddleCentre, bold: true);
            tag.Size = new(words.TextWidth + PAD, TALL);
            tag.Position = new((frame.Size.X / 2 - EDGE - tag.Width / 2) * (plan.frame.v.X < 0 ? -1 : 1), frame.Size.Y / 2 - EDGE - TALL / 2);
            tag.On = false;
        }

        /// <param name="t">The share of the count.</param>
        public void Count(float t)
        {
            tag.On = true;
            words.Text = SixLandings.MetresWords((int)MathF.Floor(MathF.Min((1 - (1 - t) * (1 - t)) / COUNT, 1) * metres + .5f));
        }

        public void Pulse(float t) => tag.Scale = new(1 + .22f * (t < .4f ? t / .4f : (1 - t) / .6f));
    }
}
