// Player builds have neither the tour nor the gallery.
#if DEBUG
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>Goes to all that the tour looks at, each in a career of its own, in a window of any width.</summary>
public abstract class EveryStopTest : PageTest
{
    /// <summary>Seconds. What comes later on a page stands where something else stood.</summary>
    private const double LongestWait = 2;

    /// <summary>Developers' sheets, each made for one picture.</summary>
    private static readonly HashSet<string> sheets = [Scene.GALLERY.name, Scene.FACES.name, Scene.CREW.name, Scene.GROUND.name, Scene.ONE_BALL.name, Scene.SHARE.name];

    private readonly Func<bool> reduced = ReducedMotion.Read;
    private readonly Func<Action<long>, Action, System.Collections.IEnumerator> networkTime = DezodOdaPrefab.NetworkTime;

    /// <summary>Where something stands is looked at, not how far it has moved.</summary>
    protected EveryStopTest() : base(null)
    {
        ReducedMotion.Read = () => true;
        RepeatableRun.Begin(7);
    }

    protected static IEnumerable<TourStops.Stop> PageStops => Pages.Names.Order().Except(sheets)
        .Select(page => new TourStops.Stop(page, "mid-season", Scene.find(page)!, () => { }, page == Scene.END_SEASON.name ? 8 : 2));

    protected static IEnumerable<TourStops.Stop> PopupStops => GalleryExhibits.Popups.Select(popup => new TourStops.Stop(popup.Name, "mid-season", Scene.MY_CLUB, popup.Open, 1));

    protected static IEnumerable<TourStops.Stop> StateStops => TourStops.All.Where(stop => stop.After <= LongestWait && !stop.Name.StartsWith("shared "));

    public override void Dispose()
    {
        (ReducedMotion.Read, DezodOdaPrefab.NetworkTime) = (reduced, networkTime);
        base.Dispose();
    }

    /// <param name="width">Of the window, in u.</param>
    /// <param name="before">What the career is given before it is looked at.</param>
    protected void Open(TourStops.Stop stop, int width, Action? before = null)
    {
        Resize(width);
        // A folder for backups that was set for one must not show in the next.
        DeviceSettings.Open(null);
        PlayedCareers.Open(stop.State);
        before?.Invoke();
        RepeatableRun.Seed(7);
        host.FrameSeconds = .2;
        PageVisits.Open(stop.Page.name);
        host.Run(.5);
        stop.Act();
        host.Run(stop.After);
    }

    /// <summary>No time passes: what moves stands where it stood.</summary>
    protected void Turn(int width)
    {
        Stage.Resize((int)(width * Stage.AreaSize.Y / 600), (int)Stage.AreaSize.Y);
        for (int i = 0; i < 4; i++) host.Frame(0);
    }
}
#endif
