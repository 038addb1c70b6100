using System.Numerics;

namespace Kestova.Engine;

public enum Loop { Restart, ThereAndBack }

/// <summary>
/// Changes one value over time. Its start value is read when it begins to move, after its delay. It
/// ends by itself, by <see cref="Complete"/> or by <see cref="Kill"/>; the kill action runs once in
/// each case, so "put the end state in place" belongs there.
/// </summary>
public partial class Tween
{
    private static readonly List<Tween> all = [];
    private static readonly List<Tween> round = [];

    private readonly Action? begin;
    private readonly Action<float>? apply;
    private readonly int madeIn = StageClock.Frame;
    private EaseCurve curve = Engine.Ease.Default;
    private Action? completed, killed;
    private protected double seconds;
    private double elapsed, delay;
    private int rounds = 1;
    private Loop loop;
    private bool real, begun;
    private bool completedItself;
    private Node? node;

    private protected Tween(object? target, Action? begin, Action<float>? apply, double seconds, double delay)
    {
        Target = target;
        node = target as Node ?? (target as Component)?.Node;
        this.begin = begin;
        this.apply = apply;
        this.seconds = Math.Max(0, seconds);
        this.delay = delay;
        all.Add(this);
        if (this is not Sequence && seconds <= 0 && delay <= 0) Complete();
    }

    /// <summary>What is moved; motions can be found by it.</summary>
    public object? Target { get; private set; }

    public bool IsAlive { get; private set; } = true;

    public bool Paused { get; private set; }

    public static bool AnyRunning => all.Exists(tween => !tween.Paused);

    /// <summary>Without what turns or glows for ever.</summary>
    public static bool AnyEnds => all.Exists(tween => !tween.Paused && double.IsFinite(tween.Total));

    // ---- settings, chained ------------------------------------------------------------------

    public Tween Ease(EaseCurve value) { curve = value; return this; }

    /// <summary>Real time goes on while game time stands.</summary>
    public Tween RealTime() { real = true; return this; }

    /// <summary>-1 for ever.</summary>
    public Tween Loops(int times, Loop kind = Loop.Restart) { rounds = times; loop = kind; return this; }

    /// <summary>Ends with a node, too, that is not its target.</summary>
    public Tween BoundTo(Node owner) { node = owner; return this; }

    /// <summary>Names the target by which the motion is found.</summary>
    public Tween For(object target) { Target = target; return this; }

    public Tween OnComplete(Action call)
    {
        if (IsAlive) completed += call; else if (completedItself) Guard(call);
        return this;
    }

    public Tween OnKill(Action call)
    {
        if (IsAlive) killed += call; else Guard(call);
        return this;
    }

    // ---- control ----------------------------------------------------------------------------

    public Tween Pause() { Paused = true; return this; }

    public Tween Play() { Paused = false; Stage.PictureChanged(); return this; }

    /// <summary>Puts the end value in place and ends.</summary>
    public void Complete(bool callbacks = true)
    {
        if (!IsAlive) return;
        ShowEnd();
        completedItself = callbacks;
        End(callbacks, callbacks);
    }

    /// <summary>Ends where it is: no complete action, yet the kill action.</summary>
    public void Kill() { if (IsAlive) End(false, true); }

    public static bool IsMoving(object target) => all.Exists(tween => Equals(tween.Target, target));

    public static void KillOf(object target) { foreach (var tween in Of(target)) tween.Kill(); }

    public static void CompleteOf(object target, bool callbacks = true) { foreach (var tween in Of(target)) tween.Complete(callbacks); }

    public static void KillAll() { foreach (var tween in all.ToArray()) tween.Kill(); }

    private static Tween[] Of(object target) => [.. all.Where(tween => Equals(tween.Target, target))];

    internal static void NodeDestroyed(Node gone)
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (i < all.Count && all[i].node == gone) all[i].Kill();
    }

    internal static void StepAll()
    {
        if (all.Count == 0 || !Stage.InPlay) return;
        round.AddRange(all);
        for (int i = 0; i < round.Count; i++)
        {
            var tween = round[i];
            if (!tween.IsAlive || tween.Paused || tween.madeIn == StageClock.Frame) continue;
            tween.elapsed += tween.real ? StageClock.RealDelta : StageClock.GameDelta;
            tween.ShowAt(tween.elapsed);
        }
        round.Clear();
    }

    internal static void Reset() => all.Clear();

    // ---- inside -----------------------------------------------------------------------------

    /// <summary>The whole length, delay and rounds included.</summary>
    internal double Total => delay + (rounds < 0 ? double.PositiveInfinity : seconds * rounds);

    /// <summary>A sequence steps its parts by itself.</summary>
    internal void Adopt() => all.Remove(this);

    internal void ShowAt(double time)
    {
        double moving = time - delay;
        // Sums of frame times drift in the last digits; the end must not slip by a frame for that.
        if (moving < -1e-9 || !IsAlive) return;
        moving = Math.Max(0, moving);
        if (rounds >= 0 && moving >= seconds * rounds - 1e-9) { Complete(); return; }
        double place = seconds > 0 ? moving / seconds : 0;
        ShowRound((int)Math.Min(place, int.MaxValue - 1), place - Math.Floor(place));
    }

    private protected virtual void ShowRound(int roundNumber, double share)
    {
        if (!begun) { begun = true; Guard(begin); }
        if (loop == Loop.ThereAndBack && roundNumber % 2 == 1) share = 1 - share;
        if (apply == null) return;
        // A call for each step may change what the stage doesn't know of.
        Stage.PictureChanged();
        try { apply(curve((float)share)); }
        catch (Exception error) { Log.Exception(error, "motion"); Kill(); }
    }

    private protected virtual void ShowEnd() => ShowRound(Math.Max(0, rounds - 1), 1);

    private protected virtual void End(bool tellComplete, bool tellKill)
    {
        if (!IsAlive) return;
        IsAlive = false;
        all.Remove(this);
        if (tellComplete) Guard(completed);
        if (tellKill) Guard(killed);
        Stage.PictureChanged();
    }

    private protected static void Guard(Action? call)
    {
        try { call?.Invoke(); }
        catch (Exception error) { Log.Exception(error, "motion"); }
    }
}

/// <summary>Motions one after the other, side by side, or at given times; delays and calls between them.</summary>
public sealed class Sequence : Tween
{
    private readonly List<(double At, Tween Part)> parts = [];
    private double lastStart;

    public Sequence(object? target = null) : base(target, null, null, 0, 0) { }

    /// <summary>After all that stands in the sequence so far.</summary>
    public Sequence Append(Tween part) => Insert(seconds, part);

    /// <summary>Together with the part that was added last.</summary>
    public Sequence Join(Tween part) => Insert(lastStart, part);

    public Sequence Insert(double at, Tween part)
    {
        part.Adopt();
        lastStart = at;
        parts.Add((at, part));
        seconds = Math.Max(seconds, at + part.Total);
        return this;
    }

    public Sequence AppendDelay(double length) { seconds += length; lastStart = seconds; return this; }

    private protected override void ShowRound(int roundNumber, double share)
    {
        double time = share * seconds;
        foreach (var (at, part) in parts.ToArray())
            if (time >= at - 1e-9) part.ShowAt(time - at);
    }

    private protected override void ShowEnd()
    {
        foreach (var (_, part) in parts.OrderBy(p => p.At + p.Part.Total).ToArray()) part.Complete();
    }

    private protected override void End(bool tellComplete, bool tellKill)
    {
        foreach (var (_, part) in parts.ToArray()) part.Kill();
        base.End(tellComplete, tellKill);
    }
}
