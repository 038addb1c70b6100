using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A moment that a ball made, and that is shown on the page after it.</summary>
/// <param name="bowler">His row stays on the page while the moment plays.</param>
public abstract class MomentDue(Inning inning, Bowler? bowler = null)
{
    public readonly Inning inning = inning;
    public Bowler? bowler = bowler;

    /// <summary>It comes with a line of its own, or not at all.</summary>
    public virtual bool wantsLine => true;

    /// <summary>The line that is said is its own.</summary>
    public abstract bool IsTold(LiveMatchLines.Moment? said);

    /// <param name="covered">Called when the bowler's row is covered: beneath it the next one can take his place.</param>
    /// <returns>The row that plays it; none when it can't be shown.</returns>
    public abstract RowMoment? Play(FieldFirstPage page, SimulationSpeed speed, Action covered);

    public static MomentDue? Of(LastBall last, Ball ball)
    {
        if (last is not { inning: { } inning, before: { striker: var striker } before }) return null;
        if (MilestoneMoment.Of(LiveMatchLines.momentAfter(inning, ball, striker, before.strikerRuns)) is { } kind)
            return !MilestoneMoment.IsBowlers(kind) ? new MilestoneDue(inning, ball, kind, striker.batsman, striker.ballsFaced)
                : inning.getLastBallBowler() is { } his ? new MilestoneDue(inning, ball, kind, his.player, 0, his) : null;
        if (ReducedMotion.Enabled || LiveMatchLines.playOf(inning, ball, striker, before.runs, MatchController.currentMatchController!.scorecard) is not { } play) return null;
        int stand = StandMoment.Due(inning, play);
        return stand > 0 ? new StandDue(inning, stand)
            : BigOverMoment.Due(inning, play) && inning.getLastBallBowler() is { } bowler ? new BigOverDue(inning, bowler) : null;
    }
}

/// <summary>Fifty or a hundred by two batters.</summary>
public sealed class StandDue(Inning inning, int stand) : MomentDue(inning)
{
    public override bool IsTold(LiveMatchLines.Moment? said) => LiveMatchLines.IsStand(said);

    public override RowMoment? Play(FieldFirstPage page, SimulationSpeed speed, Action covered)
    {
        var row = StandRow.On(page);
        return row.Play(stand, speed, false, null) ? row : null;
    }
}

public sealed class BigOverDue(Inning inning, Bowler bowler) : MomentDue(inning, bowler)
{
    private readonly Over? over = inning.currentOver;
    private readonly Player player = bowler.player;

    public override bool IsTold(LiveMatchLines.Moment? said) => said == LiveMatchLines.Moment.BigOver;

    public override RowMoment? Play(FieldFirstPage page, SimulationSpeed speed, Action covered)
    {
        var row = BigOverRow.On(page);
        return row.Play(over, player, speed, false, covered, null) ? row : null;
    }
}

/// <summary>A batter's fifty or hundred, a bowler's hat-trick or five wickets.</summary>
/// <param name="balls">Faced by the batter.</param>
public sealed class MilestoneDue(Inning inning, Ball ball, MilestoneMoment.Kind kind, Player player, int balls, Bowler? bowler = null) : MomentDue(inning, bowler)
{
    /// <summary>How the last fifty of the user's batters was celebrated; the next one is another.</summary>
    private static MilestoneMoment.Move? lastFiftyMove;

    /// <summary>The crowd claps for the ball already.</summary>
    private readonly bool applauded = ball.isWicketTaken() || ball.runsScored is 4 or 6;
    private readonly int number = inning.getBallsBowled();

    static MilestoneDue() => Leftovers.Forget += () => lastFiftyMove = null;

    public override bool wantsLine => false;

    public override bool IsTold(LiveMatchLines.Moment? said) => true;

    public override RowMoment? Play(FieldFirstPage page, SimulationSpeed speed, Action covered)
    {
        bool theirs = player.team?.isUserTeam() != true, still = ReducedMotion.Enabled;
        MilestoneMoment.Move? move = !theirs && kind == MilestoneMoment.Kind.Fifty ? MilestoneMoment.Pick(number, lastFiftyMove) : null;
        var (row, stadium) = (MilestoneRow.On(page), still ? null : page.stadium);
        if (page.RowOf(player) is not (>= 0 and var at) || !row.Play(at, kind, speed, theirs, still, () => stadium?.FlashOver(), move ?? default, balls)) return null;
        lastFiftyMove = move ?? lastFiftyMove;
        if (stadium != null && player.team is { } club)
        {
            if (ClubColours.InMatch(club) is { } colour) MomentShow.Wave(page, colour, MilestoneMoment.IsBig(kind) ? row : null);
            if (!MilestoneMoment.IsBowlers(kind)) stadium.dugout?.Applaud(MilestoneMoment.HoldFor(kind, speed, theirs));
        }
        stadium?.Flash(kind, speed, theirs, false);
        if (!applauded) ApplauseShortSound.InstantiateAndPlayAndDestroy();
        return row;
    }
}
