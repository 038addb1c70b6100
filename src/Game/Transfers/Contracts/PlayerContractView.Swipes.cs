using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// At a season's start there are several talks: a header says which one this is, and the page below it is swiped to the
/// player before or after.
/// </summary>
public sealed partial class PlayerContractView : IDragged
{
    private const float Slop = 10, Goes = .25f, Flick = 500, Give = .35f, PulledFade = .6f, OutTime = .16f, OutFade = .2f, InTime = .24f, InFrom = .4f, BackTime = .22f,
        Nudge = 28, NudgeBack = 3, NudgeDelay = .6f, NudgeTime = .8f, HeaderTall = 41, Pip = 9, PipAt = 18, PipGap = 6, PipGapLeast = 2;
    private const int Samples = 5;
    private static readonly Color pipSkipped = Color.Hex("#8A8F90");

    private readonly Queue<(float Pull, double Time)> samples = new();
    private System.Numerics.Vector2 drag;
    private bool pulling, nudgeDue;
    private float pull, home;

    /// <summary>Where the next page comes in from: 1 from the right.</summary>
    private int enterFrom;

    /// <summary>Opens the next talk once this page is out.</summary>
    private Action? swap;
    private bool sliding;
    private Routine? motion;

    private bool CanSkip => page.queue != null && talk is { isSigned: false, busy: false };

    // ---- the header -------------------------------------------------------------------------------------------------

    /// <summary>Returns its height.</summary>
    private float DrawQueue()
    {
        if (page.queue is not { } queue) return 0;
        var queued = queue.Queued;
        int at = queued.IndexOf(talk.player);
        SuperOverDraw.Label("queue", Node, $"{at + 1} of {queued.Count} · contract ended with {queue.endedWith}", 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(Side, 10,
            width - 2 * Side, 16);
        float total = Pip * queued.Count + PipAt - Pip, room = width - 2 * Side, gap = queued.Count < 2 ? 0 : Math.Clamp((room - total) / (queued.Count - 1), PipGapLeast, PipGap);
        // More than fit at their size are drawn narrower.
        float all = total + gap * (queued.Count - 1), size = MathF.Min(1, room / all), x = (width - all * size) / 2;
        for (int i = 0; i < queued.Count; i++)
        {
            bool decided = queue.results.TryGetValue(queued[i], out var result);
            Color color = result.signed ? VornColor.GREEN : decided ? pipSkipped : i == at ? Color.White : Palette.Quiet;
            float wide = i == at ? PipAt : Pip;
            new Node("pip_" + i, Node).Place(x, 32 - Pip * size / 2, wide * size, Pip * size).Add(StadiumPillGraphic.Plain(color)).TakesTaps = false;
            x += (wide + gap) * size;
        }
        return HeaderTall;
    }

    // ---- swipes -----------------------------------------------------------------------------------------------------

    private bool Swipeable => page.queue != null && !talk.busy && !sliding;

    private bool HasNeighbour(int direction) =>
        page.queue is { } queue && queue.Queued is var queued && queued.IndexOf(talk.player) + direction is var at && at >= 0 && at < queued.Count;

    /// <summary>Far enough, and more across than up or down.</summary>
    public static bool StartsSwipe(float across, float up) => MathF.Abs(across) >= Slop && MathF.Abs(across) >= MathF.Abs(up);

    /// <summary>A page with nobody on that side gives way a little only.</summary>
    public static float PullFor(float across, bool canPrev, bool canNext) => across < 0 && !canNext || across > 0 && !canPrev ? Give * across : across;

    public static bool SwipeGoes(float pull, float speed, float width, bool canPrev, bool canNext) =>
        pull != 0 && (pull < 0 ? canNext : canPrev) && (MathF.Abs(pull) > Goes * width || MathF.Sign(pull) * speed > Flick);

    public Claim ClaimDrag(System.Numerics.Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? Claim.Takes : Claim.Would;

    public void DragBegan(PointerEvent e)
    {
        pulling = false;
        samples.Clear();
    }

    public void Dragged(PointerEvent e)
    {
        if (!Swipeable) return;
        drag = (e.Place - e.PressPlace) / new System.Numerics.Vector2(Node.WorldScale.X, Node.WorldScale.Y);
        if (!pulling && !StartsSwipe(drag.X, drag.Y)) return;
        if (!pulling) motion?.Stop();
        pulling = true;
        float now = PullFor(drag.X, HasNeighbour(-1), HasNeighbour(1));
        samples.Enqueue((now, MotionClock.Now));
        if (samples.Count > Samples) samples.Dequeue();
        Pulled(now);
    }

    public void DragEnded(PointerEvent e)
    {
        if (!pulling) return;
        pulling = false;
        var ((first, began), (last, ended)) = (samples.First(), samples.Last());
        float speed = ended > began ? (last - first) / (float)(ended - began) : 0;
        int direction = pull < 0 ? 1 : -1;
        if (Swipeable && SwipeGoes(pull, speed, width, HasNeighbour(-1), HasNeighbour(1))) SlideTo(direction, () => page.Swiped(direction));
        else SpringBack();
    }

    // ---- the page's motions -------------------------------------------------------------------------------------------

    /// <summary>The first of several talks hints that there are others beside it.</summary>
    public void NudgeOnOpen() => nudgeDue = true;

    private void Pulled(float x)
    {
        pull = x;
        Pose(x, 1 - PulledFade * MathF.Min(1, MathF.Abs(x) / width));
    }

    private void Pose(float x, float opacity) => (column.X, column.FindOrAdd<FadeGroup>().Opacity) = (home + x, opacity);

    /// <summary>The page leaves to one side, and the next one comes in from the other.</summary>
    public void SlideTo(int direction, Action swap)
    {
        if (ReducedMotion.Enabled) { pull = 0; swap(); return; }
        (sliding, this.swap) = (true, swap);
        var fade = column.FindOrAdd<FadeGroup>();
        fade.TakesTaps = false;
        float from = pull, to = -direction * width, opacity = fade.Opacity;
        Restart(ref motion, Leave());

        IEnumerator Leave()
        {
            for (var way = Over(OutTime, t => Pose(from + (to - from) * t * t, opacity + (OutFade - opacity) * t)); way.MoveNext();) yield return way.Current;
            enterFrom = direction;
            this.swap = null;
            swap();
        }
    }

    /// <summary>A page that is drawn anew while it leaves, as when the window changes, is gone at once.</summary>
    private void EndSlide()
    {
        if (swap is { } open)
        {
            swap = null;
            open();
        }
        sliding = false;
    }

    /// <summary>After each drawing.</summary>
    private void Arrive()
    {
        home = column.X;
        bool nudge = nudgeDue && !ReducedMotion.Enabled;
        int side = enterFrom;
        (enterFrom, nudgeDue) = (0, false);
        if (pulling) Pulled(pull);
        else pull = 0;
        if (side != 0)
        {
            sliding = true;
            motion = Run(Over(InTime, t =>
            {
                Pose(width * side * InFrom * MathF.Pow(1 - t, 3), t);
                sliding = t < 1;
            }));
        }
        else if (nudge) motion = Run(Over(NudgeTime, t => Pose(NudgeAt(t), 1), NudgeDelay));
    }

    private void SpringBack()
    {
        float from = pull, opacity = column.FindOrAdd<FadeGroup>().Opacity;
        pull = 0;
        Restart(ref motion, Over(BackTime, t => Pose(from * (1 - Ease.OutBackBy(1.4f)(t)), opacity + (1 - opacity) * t)));
    }

    private static float NudgeAt(float t) =>
        t < .4f ? -Nudge * Smooth(t / .4f) : t < .75f ? -Nudge + (Nudge + NudgeBack) * Smooth((t - .4f) / .35f) : NudgeBack - NudgeBack * Smooth((t - .75f) * 4);

    private static float Smooth(float t) => t * t * (3 - 2 * t);
}
