using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Which milestones are celebrated on a player's row, and for how long.</summary>
public static partial class MilestoneMoment
{
    public enum Kind { Fifty, Hundred, FiveWickets, HatTrick }

    public enum Move { BatUp, FistPump, BatFlip }

    public static bool IsBig(Kind kind) => kind is Kind.Hundred or Kind.HatTrick;

    public static bool IsBowlers(Kind kind) => kind is Kind.FiveWickets or Kind.HatTrick;

    public static Kind? Of(LiveMatchLines.Moment? said) => said switch
    {
        LiveMatchLines.Moment.Fifty => Kind.Fifty,
        LiveMatchLines.Moment.Hundred => Kind.Hundred,
        LiveMatchLines.Moment.FiveWickets => Kind.FiveWickets,
        LiveMatchLines.Moment.HatTrick => Kind.HatTrick,
        _ => null,
    };

    /// <summary>Never the move of the last one again.</summary>
    public static Move Pick(int number, Move? last)
    {
        var moves = Enum.GetValues<Move>().Where(move => move != last).ToArray();
        return moves[Math.Abs(number % moves.Length)];
    }

    public static double HoldOf(SimulationSpeed speed) => speed switch
    {
        SimulationSpeed.SLOW => 2.6,
        SimulationSpeed.FAST => 1.6,
        SimulationSpeed.VERY_FAST => 1,
        _ => 2.4,
    };

    public static double HoldFor(Kind kind, SimulationSpeed speed, bool theirs) => Math.Max(.9, HoldOf(speed) * (IsBig(kind) ? 1.35 : 1) * (theirs ? .65 : 1));
}
