using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Lays something out by a node's width: at once, and anew in the frame in which the width changes. What is measured while a page
/// is built, and not by anchors or a group, belongs in one, or it stays as it was when the player resizes the window.
/// </summary>
public sealed class FollowsWidth : Component
{
    private Action<float> layOut = null!;
    private float width;

    public static FollowsWidth Of(Node node, Action<float> layOut)
    {
        var follower = new FollowsWidth { layOut = layOut, width = node.Width };
        layOut(node.Width);
        return node.Add(follower);
    }

    /// <summary>The same for what stands already, or will once it is on the page.</summary>
    public static FollowsWidth Later(Node node, Action<float> layOut) => node.Add(new FollowsWidth { layOut = layOut, width = float.NaN });

    protected override void SwitchedOn()
    {
        if (float.IsNaN(width)) width = Node.Width;
        Stage.BeforeDrawing += Follow;
    }

    protected override void SwitchedOff() => Stage.BeforeDrawing -= Follow;

    private void Follow()
    {
        // Layout comes to the same width by different sums.
        if (!Exists || MathF.Abs(Node.Width - width) < .01f) return;
        width = Node.Width;
        // What came in with a motion has arrived.
        ReducedMotion.AtRest(() => layOut(width));
    }
}
