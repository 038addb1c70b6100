using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows a moment on the page, and holds the match for it. What it looks like is its own affair.</summary>
/// <param name="livePage">None while it is covered, or while it rains.</param>
/// <param name="releaseBowler">Told when the bowler whose row was kept may make room.</param>
public sealed class MomentShow(Func<FieldFirstPage?> livePage, Action releaseBowler)
{
    private RowMoment? momentRow;

    /// <summary>While there is one, no ball is bowled.</summary>
    public MomentDue? momentDue { get; private set; }

    public void Await(MomentDue? due) => momentDue = due;

    public IEnumerator Show(MomentDue due, SimulationSpeed speed)
    {
        // Whatever goes wrong in it, the match goes on.
        yield return playMoment(due, speed);
        endMoment(due);
    }

    private IEnumerator playMoment(MomentDue due, SimulationSpeed speed)
    {
        while (momentDue == due && Overlay.AnyOpen) yield return null;
        if (momentDue != due || due.inning.isEndOfInning() || MatchController.currentMatchController?.currentInning != due.inning || livePage() is not { } page) yield break;
        momentRow = due.Play(page, speed, () => giveRowBack(due));
        while (momentDue == due && momentRow is { isPlaying: true }) yield return null;
    }

    /// <summary>The one way in which a moment lets the match go on. A moment that another has followed is past already.</summary>
    public void endMoment(MomentDue? due)
    {
        if (due == null || momentDue != due) return;
        momentDue = null;
        if (momentRow is { Exists: true }) momentRow.End();
        giveRowBack(due);
    }

    private void giveRowBack(MomentDue due)
    {
        if (due.bowler == null) return;
        due.bowler = null;
        releaseBowler();
    }

    public void LandCap() { if (momentRow is MilestoneRow { Exists: true, isPlaying: true } milestone) milestone.LandCap(); }

    /// <summary>The stands wave a club's colour.</summary>
    /// <param name="again">They wave a second time if this is still played then.</param>
    public static void Wave(FieldFirstPage page, VornColor colour, RowMoment? again)
    {
        page.stadium?.Wave(colour, false);
        if (again != null) page.Run(waveAgain());

        IEnumerator waveAgain()
        {
            yield return Wait.Seconds(.5);
            if (again is { Exists: true, isPlaying: true }) page.stadium?.Wave(colour, false);
        }
    }
}
