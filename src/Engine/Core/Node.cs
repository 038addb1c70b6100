namespace Kestova.Engine;

/// <summary>
/// A node of the page tree: a name, a rectangle, ordered children, a switch, and components that
/// give it behaviour. The rectangle stands in Node.Rectangle.cs, the search in Node.Search.cs.
/// </summary>
public sealed partial class Node
{
    public const int INTERFACE_LAYER = 5;

    internal readonly List<Node> children = [];
    internal readonly List<Component> components = [];
    private bool on = true;

    public string name;
    public int layer = INTERFACE_LAYER;

    public Node(string name = "node", Node? parent = null)
    {
        this.name = name;
        if (parent != null) { layer = parent.layer; SetParent(parent, keepPlace: false); }
    }

    public Node? Parent { get; private set; }

    public IReadOnlyList<Node> Children => children;

    /// <summary>False from the moment <see cref="Destroy"/> was called.</summary>
    public bool Exists { get; private set; } = true;

    /// <summary>A root that stays when the page changes.</summary>
    public bool Survives { get; private set; }

    /// <summary>What is seen of it fades away when it is destroyed.</summary>
    public bool FadesAway { get; set; }

    /// <summary>True once the node hangs below a root of the stage.</summary>
    internal bool IsRoot { get; set; }

    // ---- the switch -------------------------------------------------------------------------

    /// <summary>The node's own switch.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value || !Exists) return;
            on = value;
            JoinedParent();
            if (Parent?.OnInTree ?? IsRoot) Tell(value);
        }
    }

    /// <summary>On, and so are all above it up to a root of the stage.</summary>
    public bool OnInTree { get; private set; }

    /// <summary>Carries a switch of this node or of one above it down the tree.</summary>
    internal void Tell(bool treeOn)
    {
        bool now = treeOn && on;
        if (now == OnInTree) return;
        OnInTree = now;
        // Parents hear of it before their children, and every component of a branch sees the whole
        // branch in place: the tree is built before it is switched on.
        foreach (var component in components.ToArray())
            if (OnInTree == now) component.TreeSwitched();
        foreach (var child in children.ToArray())
            if (OnInTree == now && child.Parent == this) child.Tell(now);
    }

    // ---- the family -------------------------------------------------------------------------

    /// <summary>Hangs the node below another, as its last child. Keeping the place means the place on screen.</summary>
    public void SetParent(Node? parent, bool keepPlace = true)
    {
        if (!Exists || parent == Parent) return;
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"\"{name}\" can't hang below itself.");
        Placement place = keepPlace ? HoldPlace() : default;
        Parent?.children.Remove(this);
        Parent?.LayoutChanged();
        if (IsRoot) Stage.RemoveRoot(this);
        Parent = parent;
        parent?.children.Add(this);
        if (keepPlace) PutBack(place);
        JoinedParent();
        Tell(parent?.OnInTree ?? false);
    }

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.LayoutChanged();
        }
    }

    public void MoveFirst() => SiblingIndex = 0;

    public void MoveLast() => SiblingIndex = int.MaxValue;

    public void MoveBefore(Node sibling) { MoveLast(); SiblingIndex = sibling.SiblingIndex; }

    public void MoveAfter(Node sibling) { MoveLast(); SiblingIndex = sibling.SiblingIndex + 1; }

    /// <summary>Detaches the node and lets it live on when the page changes, at its place on screen.</summary>
    public void Survive()
    {
        Survives = true;
        if (IsRoot) return;
        var place = HoldPlace();
        Parent?.children.Remove(this);
        Parent?.LayoutChanged();
        Parent = null;
        Stage.AddRoot(this);
        PutBack(place);
    }

    // ---- components -------------------------------------------------------------------------

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        if (!Exists) throw new InvalidOperationException($"\"{name}\" is destroyed and takes no {typeof(T).Name}.");
        components.Add(component);
        component.Join(this);
        return component;
    }

    /// <summary>The first component of a class or interface, or none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T wanted) return wanted;
        return null;
    }

    public T FindOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IReadOnlyList<Component> Components => components;

    // ---- the end ----------------------------------------------------------------------------

    /// <summary>
    /// Takes the node out of the tree at once; its components hear "off" and "destroyed" at the end
    /// of the frame. Its fields stay readable.
    /// </summary>
    public void Destroy()
    {
        if (!Exists) return;
        if (FadesAway && OnInTree) Afterimage.Keep();
        var formerParent = Parent;
        Parent?.children.Remove(this);
        if (IsRoot) Stage.RemoveRoot(this);
        MarkGone();
        Parent = formerParent;
        Parent?.LayoutChanged();
        Stage.LayoutChanged();
        if (Stage.InPlay) Stage.Bury(this); else LastCalls();
    }

    /// <summary>Destroys all that hangs below the node.</summary>
    public void Clear() { foreach (var child in children.ToArray()) child.Destroy(); }

    /// <summary>Ends the node within this call; for throw-away measuring labels.</summary>
    public void DestroyNow()
    {
        if (!Exists) return;
        Parent?.children.Remove(this);
        Parent?.LayoutChanged();
        if (IsRoot) Stage.RemoveRoot(this);
        MarkGone();
        LastCalls();
    }

    private void MarkGone()
    {
        Exists = false;
        foreach (var child in children) child.MarkGone();
    }

    internal void LastCalls()
    {
        bool wasOn = OnInTree;
        foreach (var component in components.ToArray()) component.Leave(wasOn);
        OnInTree = false;
        foreach (var child in children.ToArray()) child.LastCalls();
        Tween.NodeDestroyed(this);
    }

    public override string ToString() => name;
}
