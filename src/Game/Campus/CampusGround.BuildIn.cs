using Kestova.Engine;

namespace Kestova.Screens;

// For five seconds after an upgrade was paid, builders work on the site while the new level fades in over the old one.
public abstract partial class CampusGround
{
    public const float BuildInSeconds = 5;

    private int buildInFrom;
    private double buildInStart;
    private readonly List<Node> buildInOld = [];
    private FadeGroup? fresh, glow;

    /// <summary>The builders are on the screen.</summary>
    public bool BuildShowing => groundViewport != null && buildInOld.Count > 0;

    private float BuildInTime => (float)(MotionClock.Now - buildInStart);

    /// <summary>The next picture of the level above this one shows how it is built. A page that is drawn anew meanwhile goes on where it was.</summary>
    public void BeginBuildIn(int from)
    {
        (buildInFrom, buildInStart) = (from, MotionClock.Now);
        // He sees what he paid for, and not the corner that he had zoomed in on before.
        left.own = (1, default);
    }

    private bool DrawLevels()
    {
        if (IsPreview || buildInFrom < 1 || Level != buildInFrom + 1 || BuildInTime >= BuildInSeconds || ReducedMotion.Enabled)
        {
            ReleaseBuildIn();
            if (!DrawLevel(groundLayer!, Level, atOnce: false)) return false;
            if (IsPreview) CampusOutline.Add(groundLayer!, look, Level, look.Dash(width), steady: false);
            return true;
        }
        var old = Sheet("old level");
        DrawLevel(old, buildInFrom, atOnce: true);
        var news = Sheet("new level");
        if (!DrawLevel(news, Level, atOnce: false)) return false;
        fresh = news.Add(new FadeGroup { AsOne = true, Opacity = 0, TakesTaps = false });
        var areas = Sheet("new areas");
        glow = areas.Add(new FadeGroup { Opacity = 0, TakesTaps = false });
        CampusOutline.Add(areas, look, Level, look.Dash(width), steady: true);
        var builders = BuildersGraphic.Create(groundContent!);
        builders.site = () => SiteOf(Level);
        builders.clock = () => BuildInTime;
        builders.framing = () => groundFrame;
        builders.TakeTapsOn(groundViewport!);
        builders.root.MoveAfter(groundLayer!);
        buildInOld.AddRange([old, areas, builders.root]);
        return true;

        Node Sheet(string name) => new Node(name, groundLayer!).PlaceFromCorner(0, 0, look.Art.X, look.Art.Y);
    }

    private void StepBuildIn()
    {
        if (fresh == null) return;
        float t = BuildInTime;
        fresh.Opacity = t < BuildInSeconds ? 1 - UpgradeBuilders.OldOpacity(t, BuildInSeconds) : 1;
        glow!.Opacity = UpgradeBuilders.Glow(t, BuildInSeconds);
        if (t >= BuildInSeconds) ReleaseBuildIn();
    }

    private void ReleaseBuildIn()
    {
        foreach (var node in buildInOld) node.Destroy();
        buildInOld.Clear();
        (buildInFrom, fresh, glow) = (0, null, null);
    }
}
