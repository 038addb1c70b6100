using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class ScorecardFacts
{
    /// <summary>The overs that the race's axis spans.</summary>
    public int RaceLength => Math.Max(innings.Count > 0 ? innings[0].slots : 20, RaceLast);

    public int RaceLast => innings.Count == 0 ? 0 : innings.Max(one => one.overList.Count);

    /// <summary>The over on which the race opens: the last whole one.</summary>
    public int RaceOpening => Math.Max(1, innings.Find(one => one.live)?.overList.Count(over => !over.current) ?? RaceLast);

    public int OpeningInnings => Math.Max(0, innings.FindIndex(one => one.live));

    /// <summary>After its last over an innings stays where it ended.</summary>
    public static (int runs, int wickets)? ScoreAfter(Innings? innings, int k)
    {
        if (innings == null || k <= 0 || innings.overList.Count == 0) return null;
        var over = innings.overList[Math.Min(k, innings.overList.Count) - 1];
        return (over.total, over.wicketsSoFar);
    }

    public Readout RaceAt(int k)
    {
        if (ended && k >= RaceLast) return AtTheEnd();
        // Nobody leads after an over that the other side has not ended.
        if (innings.Exists(one => one.overList.ElementAtOrDefault(k - 1) is { current: true })) return new("In over " + k, null, Tone.None);
        string when = "After " + utils.countOf(k, "over");
        if (innings.Count < 2 || innings[1].overList.Count < k || ScoreAfter(innings[0], k) is not { } first || ScoreAfter(innings[1], k) is not { } second)
            return new(when, null, Tone.None);
        int ahead = first.runs - second.runs;
        if (ahead == 0) return new(when, "Level", Tone.None);
        Team leader = innings[ahead > 0 ? 0 : 1].batting;
        return new(when, $"{leader.name} {Math.Abs(ahead)} ahead", !userPlaying ? Tone.None : leader.isUserTeam() ? Tone.Good : Tone.Bad);
    }

    private Readout AtTheEnd()
    {
        bool dls = scorecard.isDlsResult();
        (string lead, Tone tone) = scorecard.wasDecidedBySuperOver() && winner != null ? ($"Tied · {winner.name} won the super over", Tone.Gold)
            : scorecard.isNoResult() ? ("No result", Tone.None)
            : winner != null ? ($"{winner.name} won{(dls ? " on DLS" : "")}", ToneOfResult)
            : (dls ? "Tied on DLS" : "Tied", Tone.Gold);
        return new("At the end", lead, tone);
    }

    public List<Phase> Phases()
    {
        Inning first = scorecard.firstInning;
        int powerplay = first.getNumPowerPlayOvers(), death = first.getDeathOversStart() - 1, overs = first.getNumOversInMatch();
        return
        [
            new($"Powerplay · 1-{powerplay}", 0, powerplay),
            new($"Middle · {powerplay + 1}-{death}", powerplay, death),
            new($"Death · {death + 1}-{overs}", death, overs),
        ];
    }

    public static (int runs, int wickets)? PhaseTotal(Innings? innings, Phase phase)
    {
        if (innings == null) return null;
        var overs = innings.overList.Skip(phase.from).Take(phase.to - phase.from).ToList();
        return overs.Count == 0 ? null : (overs.Sum(over => over.runs), overs.Sum(over => over.wickets));
    }

    /// <summary>The innings that did better: more runs, or as many for fewer wickets; -1 for neither.</summary>
    public int BetterIn(Phase phase)
    {
        if (innings.Count < 2 || PhaseTotal(innings[0], phase) is not { } first || PhaseTotal(innings[1], phase) is not { } second) return -1;
        if (first.runs != second.runs) return first.runs > second.runs ? 0 : 1;
        return first.wickets == second.wickets ? -1 : first.wickets < second.wickets ? 0 : 1;
    }
}
