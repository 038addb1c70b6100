using Kestova.Career;

namespace Kestova.Screens;

/// <summary>When the player chooses the bowler of an over, among whom, and whom the captain would take.</summary>
public static class BowlerChoice
{
    /// <summary>The over that needs a bowler now, counted from 1; 0 when none does.</summary>
    public static int OverToChoose(Inning? inning)
    {
        if (inning == null || inning.isSuperOver || inning.isEndOfInning() || inning.currentOver != null && !inning.isEndOfOver()) return 0;
        int next = inning.getOversCompleted() + 1;
        return next <= inning.getNumOversInMatch() ? next : 0;
    }

    /// <param name="first">Stands at the front when he may bowl.</param>
    public static List<Bowler> Choices(Inning inning, Player? first)
    {
        var bowlers = OneClickBowlingSelectionOverlay.getEligibleBowlers(inning, int.MaxValue, true);
        if (bowlers.FindIndex(bowler => bowler.player == first) is > 0 and var at)
        {
            var chosen = bowlers[at];
            bowlers.RemoveAt(at);
            bowlers.Insert(0, chosen);
        }
        return bowlers;
    }

    public static Player? Captains(Inning inning, Scorecard scorecard, List<Bowler>? choices)
    {
        if (choices is not [var first, ..]) return null;
        var ranked = AIBowlingDecision.compute(inning, scorecard).candidates;
        return ranked.Select(candidate => candidate.bowler.player).FirstOrDefault(player => choices.Exists(bowler => bowler.player == player)) ?? first.player;
    }

    /// <summary>Sets the captain's pick for an over without a bowler; none when there is nothing to choose.</summary>
    public static Player? Open(Inning inning, Scorecard scorecard)
    {
        if (OverToChoose(inning) == 0 || inning.getCurrentBowler() != null) return null;
        var pick = Captains(inning, scorecard, Choices(inning, null));
        if (pick != null) inning.pickBowlerForNextOver(pick);
        return pick;
    }
}
