using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The content of a scrolling list: it clears itself, and its rows fade in one after another.</summary>
public sealed class TListViewContent : Component
{
    private const float FirstDelay = .05f;

    /// <summary>Cleared when its page is created; builders that keep their rows turn it off.</summary>
    public bool clearOnStart = true;

    private float currentDelay = FirstDelay;

    /// <summary>Empty in this very frame.</summary>
    public void clear()
    {
        Node.Clear();
        currentDelay = FirstDelay;
    }

    public void animateObject(Node row)
    {
        var group = row.FindOrAdd<FadeGroup>();
        group.Opacity = 0;
        Tween.Fade(group, 1, .2, currentDelay).OrAtOnce();
        currentDelay += .01f;
    }

    public void animateAllChildren() { foreach (var row in Node.Children) animateObject(row); }

    public T addChildAndAnimate<T>(string path) where T : class => addChildAndAnimate(path).Get<T>()!;

    public Node addChildAndAnimate(string path)
    {
        var row = Prefabs.load(path, Node);
        animateObject(row);
        return row;
    }
}

/// <summary>A view that can show a changed player without being built anew.</summary>
public interface IRefreshesPlayerInPlace { void refreshPlayer(Kestova.Career.Player player); }

public static class PlayerStateRefresh
{
    public static void afterChange(Kestova.Career.Player player)
    {
        var views = Pages.Root!.FindAll<IRefreshesPlayerInPlace>();
        if (views.Count == 0) Scene.reopen();
        else views.ForEach(view => view.refreshPlayer(player));
    }
}
