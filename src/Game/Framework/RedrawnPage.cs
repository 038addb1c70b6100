using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page that is drawn anew from the career after every change, and when its column changes its size.</summary>
public abstract class RedrawnPage : SceneBaseBehavior, BackButtonInterface
{
    private Vector2 lastSize;
    private bool building;

    /// <summary>As wide as the page may be, from the window's top to its foot.</summary>
    protected Node column { get; private set; } = null!;

    /// <summary>Everything in it is drawn anew.</summary>
    protected Node root { get; private set; } = null!;

    protected TopBannerPrefab banner { get; private set; } = null!;

    /// <param name="withFoot">A foot with the way back; other pages see to it themselves.</param>
    protected static void Register<T>(Scene scene, bool withFoot) where T : RedrawnPage, new() => Pages.Register(scene.name, () =>
    {
        var (root, column) = PageFrame.Build(scene.name, Palette.Page);
        var drawn = new Node("drawn", column);
        drawn.Add<RectClip>();
        root.Add(new T { column = column, root = drawn, banner = TopBannerPrefab.Add(column) });
        if (withFoot) FootBar.Add(column);
        return root;
    });

    protected override void Started()
    {
        base.Started();
        Rebuild();
        Stage.BeforeDrawing += CheckLayout;
    }

    protected override void Destroyed()
    {
        Stage.BeforeDrawing -= CheckLayout;
        base.Destroyed();
    }

    private void CheckLayout() { if (Vector2.DistanceSquared(column.Size, lastSize) >= 1e-10f) Rebuild(); }

    protected void Rebuild()
    {
        if (building) return;
        building = true;
        // Something else may stand there now: the second click on "Start training" would land on "Back".
        Pointer.EndDoubleClick();
        try
        {
            BeforeRebuild();
            lastSize = column.Size;
            root.Clear();
            Build();
            foreach (var button in root.FindAll<Button>())
                if (!button.Interactable && !Unavailable.IsSet(button) && button is not SButton { fadesItself: true })
                    button.Node.FindOrAdd<FadeGroup>().Opacity = .45f;
        }
        finally { building = false; }
    }

    /// <summary>The last moment to see what the player left on the page, such as where a list stands.</summary>
    protected virtual void BeforeRebuild() { }

    protected abstract void Build();

    public virtual void onClickBack() => unloadActiveScene();

    protected static void Save() => SaveGameCheckpoint.saveSoon();
}
