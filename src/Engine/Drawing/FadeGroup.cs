namespace Kestova.Engine;

/// <summary>Fades each graphic below it by itself: overlapping parts shine through each other, unless they fade as one.</summary>
public sealed class FadeGroup : Component
{
    private float opacity = 1;
    private bool ignoresAbove;

    public float Opacity { get => opacity; set { if (opacity == value) return; opacity = value; LookChanged(); } }

    /// <summary>Fades all below as the one picture that it makes. For cards in which one part hides another.</summary>
    public bool AsOne;

    /// <summary>False lets taps through everything below.</summary>
    public bool TakesTaps = true;

    /// <summary>False makes all controls below inert.</summary>
    public bool Interactable = true;

    /// <summary>Counts for itself, whatever the groups above say.</summary>
    public bool IgnoresAbove { get => ignoresAbove; set { ignoresAbove = value; LookChanged(); } }

    /// <summary>The product of all fade groups at and above a node.</summary>
    public static float OpacityAt(Node node)
    {
        float all = 1;
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<FadeGroup>() is { Enabled: true } group)
            {
                all *= group.opacity;
                if (group.ignoresAbove) break;
            }
        return all;
    }

    /// <summary>Whether controls at a node may act.</summary>
    public static bool InteractableAt(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<FadeGroup>() is { Enabled: true } group)
            {
                if (!group.Interactable) return false;
                if (group.ignoresAbove) break;
            }
        return true;
    }
}
