namespace Kestova.Engine;

public sealed partial class Node
{
    /// <summary>The first component of a class or interface at or below this node, in tree order.</summary>
    public T? Find<T>(bool withOff = false) where T : class
    {
        if (!withOff && !OnForSearch) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((withOff || child.on) && child.FindBelow<T>(withOff) is { } found) return found;
        return null;
    }

    private T? FindBelow<T>(bool withOff) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((withOff || child.on) && child.FindBelow<T>(withOff) is { } found) return found;
        return null;
    }

    /// <summary>All components of a class or interface at or below this node, in tree order.</summary>
    public List<T> FindAll<T>(bool withOff = false) where T : class
    {
        var found = new List<T>();
        if (withOff || OnForSearch) Collect(found, withOff);
        return found;
    }

    private void Collect<T>(List<T> found, bool withOff) where T : class
    {
        foreach (var component in components)
            if (component is T wanted) found.Add(wanted);
        foreach (var child in children)
            if (withOff || child.on) child.Collect(found, withOff);
    }

    // A branch that is still being built is not on in the tree, yet its own switches count.
    private bool OnForSearch => on;

    /// <summary>The nearest component of a class or interface at or above this node.</summary>
    public T? Above<T>() where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>A child by its name, or by a path of names "a/b/c"; switched-off ones included.</summary>
    public Node? Child(string path)
    {
        var node = this;
        foreach (var part in path.Split('/'))
        {
            node = node.children.Find(child => child.name == part);
            if (node == null) return null;
        }
        return node;
    }

    /// <summary>The first node of a name below this one, depth first; switched-off ones included.</summary>
    public Node? Named(string wanted)
    {
        foreach (var child in children)
        {
            if (child.name == wanted) return child;
            if (child.Named(wanted) is { } found) return found;
        }
        return null;
    }

    /// <summary>The top of the tree that this node hangs in.</summary>
    public Node Root
    {
        get
        {
            var node = this;
            while (node.Parent != null) node = node.Parent;
            return node;
        }
    }

    public bool IsBelow(Node above)
    {
        for (var node = this; node != null; node = node.Parent)
            if (node == above) return true;
        return false;
    }
}
