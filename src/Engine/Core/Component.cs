using System.Collections;
using System.Reflection;

namespace Kestova.Engine;

/// <summary>
/// Behaviour of a node. The stage calls, in this order: created (once), on, started (once, before the
/// first step), step and late step every frame, off, destroyed.
/// </summary>
public abstract class Component
{
    private static readonly Dictionary<Type, (bool Step, bool Late, bool Start, bool Size)> overrides = [];

    private bool enabled = true;
    private bool created, running;
    internal bool started, gone;
    private HashSet<(string, Type)>? troubles;
    internal List<Routine>? routines;

    public Node Node { get; private set; } = null!;

    /// <summary>False once the node's end was asked for.</summary>
    public bool Exists => !gone && Node is { Exists: true };

    /// <summary>The component's own switch, beside the node's.</summary>
    public bool Enabled
    {
        get => enabled;
        set { if (enabled == value) return; enabled = value; if (Node != null) TreeSwitched(); LayoutChanged(); }
    }

    /// <summary>Enabled, and its node on in the tree.</summary>
    public bool IsRunning => running;

    /// <summary>True from "created" on: a page starts its routines there.</summary>
    internal bool MayRun => enabled && Node.OnInTree && !gone;

    /// <summary>Every child and reference is in place: the branch is built before it is switched on.</summary>
    protected virtual void Created() { }

    protected virtual void SwitchedOn() { }

    /// <summary>Put off until before the first step, so that whoever made the node can still set fields.</summary>
    protected virtual void Started() { }

    protected virtual void Step() { }

    protected virtual void LateStep() { }

    /// <summary>The node's rectangle has a new size.</summary>
    protected virtual void SizeChanged() { }

    protected virtual void SwitchedOff() { }

    protected virtual void Destroyed() { }

    /// <summary>Starts a routine: its first step runs within this call.</summary>
    public Routine Run(IEnumerator steps) => Routine.Start(this, steps);

    public void StopRoutines() { if (routines != null) foreach (var routine in routines.ToArray()) routine.Stop(); }

    /// <summary>Ends this component alone.</summary>
    public void Remove()
    {
        if (gone) return;
        Node.components.Remove(this);
        LayoutChanged();
        Leave(Node.OnInTree);
    }

    internal (bool Step, bool Late, bool Start, bool Size) Wants { get; private set; }

    internal void Join(Node node)
    {
        Node = node;
        Wants = WhatIsOverridden(GetType());
        TreeSwitched();
        LayoutChanged();
    }

    /// <summary>Something that may move or resize others.</summary>
    private protected void LayoutChanged() { if (Node != null) Node.LayoutChanged(); }

    /// <summary>Something that only shows.</summary>
    private protected void LookChanged() { if (Node != null) Node.LookChanged(); }

    internal void TreeSwitched()
    {
        bool now = Node.OnInTree && !gone;
        if (now && !created) { created = true; Guard(Created, "created"); now = Node.OnInTree && !gone; }
        now &= enabled;
        // "Created" may have started routines and then switched the node off.
        if (!now && !running) StopRoutines();
        if (now == running) return;
        running = now;
        if (now) { Stage.Enlist(this); Guard(SwitchedOn, "on"); }
        else { Stage.Dismiss(this); StopRoutines(); Guard(SwitchedOff, "off"); }
    }

    internal void Leave(bool wasOn)
    {
        if (gone) return;
        gone = true;
        if (running) { running = false; Stage.Dismiss(this); StopRoutines(); Guard(SwitchedOff, "off"); }
        StopRoutines();
        if (created) Guard(Destroyed, "destroyed");
    }

    // What was ended in the frame in which it came never starts: its node takes nothing any more.
    internal void CallStart() { if (started || !running || !Exists) return; started = true; if (Wants.Start) Guard(Started, "started"); }

    // Called every frame: no delegate may be made here.
    internal void CallStep()
    {
        try { Step(); }
        catch (Exception error) { Report(error, "step"); }
    }

    internal void CallLateStep()
    {
        try { LateStep(); }
        catch (Exception error) { Report(error, "late step"); }
    }

    internal void TellSize() { if (Wants.Size && created && !gone) Guard(SizeChanged, "size changed"); }

    /// <summary>An error ends this call, never the frame.</summary>
    private void Guard(Action call, string what)
    {
        try { call(); }
        catch (Exception error) { Report(error, what); }
    }

    /// <summary>Logs what went wrong, with its origin; what fails anew each frame is said once.</summary>
    internal void Report(Exception error, string what)
    {
        if ((troubles ??= []).Add((what, error.GetType()))) Log.Exception(error, $"{GetType().Name} on \"{Node.name}\", {what}");
    }

    private static (bool, bool, bool, bool) WhatIsOverridden(Type type)
    {
        if (overrides.TryGetValue(type, out var known)) return known;
        bool Has(string method)
        {
            var found = type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, []);
            return found != null && found.DeclaringType != typeof(Component);
        }
        return overrides[type] = (Has(nameof(Step)), Has(nameof(LateStep)), Has(nameof(Started)), Has(nameof(SizeChanged)));
    }
}
