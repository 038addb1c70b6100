/*
 * Sums up the open career as a flat record of words and numbers. Each call to CurrentState builds
 * a new record from the static managers, so a caller has to ask again to see a change.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The career in a few words and numbers, for whoever drives the game from outside.</summary>
public static class DeviceQAProbe
{
    private const string None = "none";

    public sealed record QAState
    {
        public string career = None, seasonPhase = None, matchPhase = None, balanceBand = None, youthState = None, fixture = "";
        public int clubBalance, injuredPlayers, trainingSlots, occupiedTrainingSlots, coins;
    }

    public static QAState CurrentState()
    {
        // Read before the career is looked for, because it is reported even when none is open; the
        // other values then keep their defaults of "none" and zero.
        string fixture = DeviceQAFixtureRuntime.Active ? DeviceQAFixtureRuntime.FixtureId ?? "" : "";
        if (GameManager.currentGame is not { } game) return new() { fixture = fixture };
        // A null entry is a free slot: four entries with one player give 4 slots, 1 occupied.
        var slots = game.training?.playersBeingTrained;
        // The balance bands are tried in order: zero or debt is "empty", up to 9,999 "low", up to
        // 999,999 "healthy", and from a million "rich".
        return new()
        {
            career = "active",
            seasonPhase = game.currentSeason is not { } season ? None : season.isEndOfSeason() ? "end" : "active",
            matchPhase = MatchController.isUserMatchLive() ? MatchController.currentMatchController!.getMatchState().ToString().ToLowerInvariant() : None,
            balanceBand = game.bankBalance switch { < 1 => "empty", < 10_000 => "low", < 1_000_000 => "healthy", _ => "rich" },
            clubBalance = game.bankBalance,
            injuredPlayers = game.playerTeam?.getInjuredPlayers().Count ?? 0,
            trainingSlots = slots?.Count ?? 0,
            occupiedTrainingSlots = slots?.Count(player => player != null) ?? 0,
            youthState = YouthState(game.youthAcademyManager),
            coins = GameManager.rirerIraz?.coins ?? 0,
            fixture = fixture,
        };
    }

    /// <summary>
    /// Tried from the furthest stage back, so one slot ready for a contract outweighs others still
    /// scouting. An end time at or before the Unix epoch counts as no scouting.
    /// </summary>
    private static string YouthState(YouthAcademyManager academy) =>
        academy.youthAcademySlots.Exists(slot => slot.isReadyForContract()) ? "contract-ready"
        : academy.youthAcademySlots.Exists(slot => slot.potentialYouthCandidates is { Count: > 0 }) ? "report-ready"
        : academy.youthAcademySlots.Exists(slot => slot.scoutingEndTime > DateTime.UnixEpoch) ? "scouting"
        : "empty";
}
