using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// Where something changed. A change is marked on its node and on all above it, so that layout, and whoever keeps a
/// picture of a branch, look only where there is something new.
/// </summary>
public sealed partial class Node
{
    private int layoutChanged, settled, lookChanged;
    private (int Round, Vector2 Size, Wish Wish) widthWish, heightWish;

    /// <summary>The branch has to be laid out anew, or at least its parts that hang on its size.</summary>
    internal bool NeedsSettling => layoutChanged >= settled || Size != toldSize;

    internal void Settled() => settled = Layout.Round;

    /// <summary>Whether anything in the branch looks different since a picture; pictures are counted by the stage.</summary>
    internal bool LooksNewSince(int picture) => lookChanged >= picture;

    /// <summary>Something that may move or resize others.</summary>
    internal void LayoutChanged()
    {
        for (var node = this; node != null && node.layoutChanged != Layout.Round; node = node.Parent) node.layoutChanged = Layout.Round;
        Stage.LayoutChanged();
        LookChanged();
    }

    /// <summary>Something that only shows.</summary>
    internal void LookChanged()
    {
        for (var node = this; node != null && node.lookChanged != Stage.Pictures; node = node.Parent) node.lookChanged = Stage.Pictures;
        Stage.PictureChanged();
    }

    /// <summary>The node came to another parent, which has not heard of its changes.</summary>
    private void JoinedParent()
    {
        LayoutChanged();
        Parent?.LayoutChanged();
    }

    /// <summary>What the branch asks along an axis, as it was worked out before; none when something changed since.</summary>
    internal Wish? KnownWish(int axis)
    {
        var known = axis == 0 ? widthWish : heightWish;
        return known.Round > layoutChanged && known.Size == Size ? known.Wish : null;
    }

    internal Wish KeepWish(int axis, Wish wish)
    {
        if (axis == 0) widthWish = (Layout.Round, Size, wish); else heightWish = (Layout.Round, Size, wish);
        return wish;
    }
}
