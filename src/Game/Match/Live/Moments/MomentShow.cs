using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows a moment on the page, and holds the match for it. How it looks is the rows' affair.</summary>
/// <param name="livePage">None while it is covered, or while it rains.</param>
/// <param name="releaseBowler">Told when the bowler whose row was kept may make room.</param>
public sealed class MomentShow(Func<FieldFirstPage?> livePage, Action releaseBowler)
{
    /// <summary>How the last fifty of the user's batters was celebrated; the next one is another.</summary>
    private static MilestoneMoment.Move? lastFiftyMove;
    private RowMoment? momentRow;

    /// <summary>While there is one, no ball is bowled.</summary>
    public MomentDue? momentDue { get; private set; }

    static MomentShow() => Leftovers.Forget += () => lastFiftyMove = null;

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
        if (momentDue != due || due.inning.isEndOfInning() || MatchController.currentMatchController?.currentInning != due.inning) yield break;
        if (livePage() is not { } page || !Begins(due, page, speed)) yield break;
        while (momentDue == due && momentRow!.isPlaying) yield return null;
        if (!due.wantsLine && !ReducedMotion.Enabled) page.stadium?.FlashOver();
    }

    private bool Begins(MomentDue due, FieldFirstPage page, SimulationSpeed speed)
    {
        if (due.stand > 0)
        {
            var stand = StandRow.On(page);
            momentRow = stand;
            return stand.Play(due.stand, speed, false, null);
        }
        if (due.over == null) return BeginsMilestone(due, page, speed);
        var over = BigOverRow.On(page);
        momentRow = over;
        // It covers the bowler's row: beneath it the next bowler can take his place.
        return over.Play(due.over, due.player, speed, false, () => { if (momentDue == due) giveRowBack(due); }, null);
    }

    private bool BeginsMilestone(MomentDue due, FieldFirstPage page, SimulationSpeed speed)
    {
        if (page.RowOf(due.player) is not (>= 0 and var at)) return false;
        bool theirs = due.player.team?.isUserTeam() != true, still = ReducedMotion.Enabled;
        MilestoneMoment.Move? move = !theirs && due.kind == MilestoneMoment.Kind.Fifty ? MilestoneMoment.Pick(due.number, lastFiftyMove) : null;
        var milestone = MilestoneRow.On(page);
        momentRow = milestone;
        if (!milestone.Play(at, due.kind, speed, theirs, still, null, move ?? default, due.balls)) return false;
        lastFiftyMove = move ?? lastFiftyMove;
        if (!due.applauded) ApplauseShortSound.InstantiateAndPlayAndDestroy();
        if (still || page.stadium is not { } stadium) return true;
        if (due.player.team is { } club)
        {
            if (ClubColours.InMatch(club) is { } colour) Wave(page, colour, MilestoneMoment.IsBig(due.kind) ? () => momentDue == due : null);
            if (due.bowler == null) stadium.dugout?.Applaud(MilestoneMoment.HoldFor(due.kind, speed, theirs));
        }
        stadium.Flash(due.kind, speed, theirs, false);
        return true;
    }

    /// <param name="again">Whether the flags are waved a second time, when it comes to that.</param>
    public static void Wave(FieldFirstPage page, VornColor colour, Func<bool>? again)
    {
        page.stadium?.Wave(colour, false);
        if (again != null) page.Run(waveAgain());

        IEnumerator waveAgain()
        {
            yield return Wait.Seconds(.5);
            if (again()) page.stadium?.Wave(colour, false);
        }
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
}
