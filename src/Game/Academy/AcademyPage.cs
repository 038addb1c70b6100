using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A page of the academy. It is drawn anew from the career after every change, and when its column changes its size.</summary>
public abstract class AcademyPage : SceneBaseBehavior, BackButtonInterface
{
    protected const float Side = 12;

    private Node column = null!;
    private Vector2 lastSize;
    private bool building;

    protected Node root { get; private set; } = null!;
    protected TopBannerPrefab banner { get; private set; } = null!;

    protected static YouthAcademyManager academy => GameManager.career.youthAcademyManager;

    protected static void Register<T>(Scene scene) where T : AcademyPage, new() => Pages.Register(scene.name, () =>
    {
        var (root, column) = PageFrame.Build(scene.name, Palette.Page);
        var drawn = new Node("drawn", column);
        drawn.Add<RectClip>();
        root.Add(new T { column = column, root = drawn, banner = TopBannerPrefab.Add(column) });
        FootBar.Add(column);
        return root;
    });

    protected override void Started()
    {
        base.Started();
        if (academy.receiveDueIntake()) IntakeArrived();
        Rebuild();
        Stage.BeforeDrawing += CheckLayout;
    }

    protected override void Destroyed()
    {
        Stage.BeforeDrawing -= CheckLayout;
        base.Destroyed();
    }

    private void CheckLayout() { if (Vector2.DistanceSquared(column.Size, lastSize) >= 1e-10f) Rebuild(); }

    /// <summary>This season's youngsters came as the page opened.</summary>
    protected virtual void IntakeArrived() => DefaultLowerDualButton.refreshAllTitles();

    protected void Rebuild()
    {
        if (building) return;
        building = true;
        try
        {
            BeforeRebuild();
            lastSize = column.Size;
            foreach (var old in root.Children.ToArray()) old.Destroy();
            Build();
            foreach (var button in root.FindAll<Button>())
                if (!button.Interactable && !Unavailable.IsSet(button) && button.Tints[(int)ButtonState.Disabled] != YouthAcademyUIFactory.CameraButtonFaded)
                    button.Node.FindOrAdd<FadeGroup>().Opacity = .45f;
        }
        finally { building = false; }
    }

    protected virtual void BeforeRebuild() { }

    protected abstract void Build();

    public virtual void onClickBack() => unloadActiveScene();

    /// <summary>What the player did can't be lost any more once this frame is over.</summary>
    protected static void Save() => SaveGameCheckpoint.yesPleaseSave = DezodOdaPrefab.saveFlushRequested = true;
}
