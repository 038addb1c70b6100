/*
 * Holds one player's overs and sums his figures from them at each call, storing no totals.
 */
namespace Kestova.Career;

/// <summary>One player's bowling in an innings; the overs are those of the innings.</summary>
public sealed class Bowler(Player player)
{
    public Player player = player;
    public List<Over> overs = [];

    public void addOver(Over over) => overs.Add(over);

    /// <summary>
    /// Counts six for each over but the newest, so overs must be added in the order bowled: three
    /// overs, the last of four balls, give 16, shown as 2.4.
    /// </summary>
    public int getBallsBowled() => overs.Count == 0 ? 0 : 6 * (overs.Count - 1) + overs[^1].numBallsBowled();

    public int getRunsConceded()
    {
        int runs = 0;
        foreach (var over in overs) runs += over.getBowlerRunsConceded();
        return runs;
    }

    public int getWicketsTaken()
    {
        int wickets = 0;
        foreach (var over in overs) wickets += over.getWicketsTakenNotIncludingRunOuts();
        return wickets;
    }

    public int getDotBalls() => overs.Sum(over => over.getDotBalls());

    public string getOversBowledString() => $"{getBallsBowled() / 6}.{getBallsBowled() % 6}";

    public string getPrintableFigures() => $"{getWicketsTaken()}/{getRunsConceded()}";
}
