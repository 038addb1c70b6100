/*
 * Brings the preview's parts in with fades, moves, swells and turns, timed by one table of beats.
 * The entrance methods do nothing unless animate is set; then they put the part in its starting
 * state at once and queue tweens back to its resting state. All tweens go into one list, which
 * LateStep pauses and plays as a whole and KillTweens empties before a rebuild.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the parts come in. Without the arrival each stands in its place at once.</summary>
public sealed partial class MatchPreviewView
{
    /// <summary>When parts begin to move, for how long, and how much later each next one does.</summary>
    public readonly record struct Beat(float At, float For, float Step = 0) { public float Delay(int index) => At + Step * index; }

    /// <summary>Seconds until all stands.</summary>
    public const double ArrivesFor = 2.2;

    /// <summary>
    /// The last to finish is TugBeat, at .825 + 1.35 = 2.175 seconds, so ArrivesFor must grow if a
    /// beat runs beyond 2.2. With a Step, the fifth dot starts at .6 + 4 * .075 = .9.
    /// </summary>
    public static readonly Beat HeroBeat = new(0, .9f), BadgeBeat = new(.12f, .375f), CrestBeat = new(.18f, .51f), NamesBeat = new(.45f, .45f), DotsBeat = new(.6f, .3f, .075f),
        VsBeat = new(.6f, .42f),
        OpensBeat = new(.675f, .375f), CardsBeat = new(.375f, .6f, .12f), FooterBeat = new(.15f, .75f), TugBeat = new(.825f, 1.35f), CoachBeat = new(1.2f, .45f);

    private readonly List<Tween> tweens = [];

    private void KillTweens()
    {
        foreach (var tween in tweens) tween.Kill();
        tweens.Clear();
    }

    /// <summary>
    /// Opacity drops to 0 right away, not after the delay, so the part stays unseen while it waits
    /// its turn.
    /// </summary>
    private void FadeIn(Node part, float delay, float length, EaseCurve? ease = null)
    {
        if (!animate) return;
        var group = part.FindOrAdd<FadeGroup>();
        group.Opacity = 0;
        tweens.Add(Tween.Fade(group, 1, length, delay).Ease(ease ?? Ease.OutCubic).BoundTo(part));
    }

    private void Rise(Node part, Beat beat, float below, int index = 0)
    {
        if (!animate) return;
        FadeIn(part, beat.Delay(index), beat.For);
        MoveIn(part, new(0, -below), beat.For, beat.Delay(index), Ease.OutCubic);
    }

    private void Swell(Node part, Beat beat, float from, int index = 0, float fade = 0)
    {
        if (!animate) return;
        FadeIn(part, beat.Delay(index), fade > 0 ? fade : beat.For);
        GrowIn(part, from, beat.For, beat.Delay(index), Ease.OutBack);
    }

    private void Pop(Node part)
    {
        if (!animate) return;
        FadeIn(part, VsBeat.At, .3f);
        GrowIn(part, 2, VsBeat.For, VsBeat.At, Ease.OutBack);
    }

    /// <summary>A crest flies in from its side and comes down like a stamp.</summary>
    private void Stamp(Node crest, bool home)
    {
        if (!animate) return;
        int outwards = home ? -1 : 1;
        FadeIn(crest, CrestBeat.At, .27f, Ease.OutQuad);
        MoveIn(crest, new(46 * outwards, 0), CrestBeat.For, CrestBeat.At, Ease.OutBackBy(1.2f));
        GrowIn(crest, 1.32f, CrestBeat.For, CrestBeat.At, Ease.OutBackBy(1.2f));
        crest.Turn = -6 * outwards;
        tweens.Add(Tween.Turn(crest, 0, CrestBeat.For, CrestBeat.At).Ease(Ease.OutQuad));
    }

    private void FloatOut(Node bubble)
    {
        if (!animate) return;
        FadeIn(bubble, CoachBeat.At, .32f);
        // The pivot moves to the middle of the left edge before MoveIn reads Position, so the
        // bubble grows out of its tail.
        bubble.MovePivot(new(0, .5f));
        MoveIn(bubble, new(0, -8), CoachBeat.For, CoachBeat.At, Ease.OutCubic);
        GrowIn(bubble, .9f, CoachBeat.For, CoachBeat.At, Ease.OutBackBy(1.2f));
    }

    /// <summary>
    /// Takes the present position as the goal, so the part must be placed first; a second call
    /// would take the shifted position for home.
    /// </summary>
    private void MoveIn(Node part, Vector2 from, float length, float delay, EaseCurve ease)
    {
        var home = part.Position;
        part.Position += from;
        tweens.Add(Tween.Move(part, home, length, delay).Ease(ease));
    }

    /// <summary>
    /// Ends at scale 1, whatever scale the part had before.
    /// </summary>
    private void GrowIn(Node part, float from, float length, float delay, EaseCurve ease)
    {
        part.Scale = new(from);
        tweens.Add(Tween.Scale(part, 1, length, delay).Ease(ease));
    }
}
