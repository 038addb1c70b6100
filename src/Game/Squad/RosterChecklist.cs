using Kestova.Career;

namespace Kestova.Screens;

/// <summary>One line of what a side needs before it can play.</summary>
public sealed record RosterChecklistItem(string title, bool status, string who = "", bool warning = false)
{
    public static readonly RosterChecklistItem
        BOWLING_PLAN_COMPLETE = new("Bowling plan complete", true), BOWLING_PLAN_HAS_GAPS = new("Bowling plan has gaps", false),
        WICKET_KEEPER_SELECTED = new("Wicketkeeper selected", true), WICKET_KEEPER_MISSING = new("Wicketkeeper missing", false), STAND_IN_KEEPER = new("Stand-in keeper", true),
        TEAM_CAPTAIN_SELECTED = new("Team captain selected", true), TEAM_CAPTAIN_MISSING = new("Team captain missing", false),
        INJURED_PLAYER_SELECTED = new("Injured player selected", false), UNAVAILABLE_PLAYER_SELECTED = new("Unavailable player selected", false),
        PLAYERS_ARE_HEALTHY = new("Players are healthy", true),
        MAX_4_OVERSEAS_PLAYERS_VALID = new("Max 4 overseas players", true), MAX_4_OVERSEAS_PLAYERS_INVALID = new("Max 4 overseas players", false),
        PLAYER_EXPIRED_CONTRACT = new("Expired player contracts", false), PLAYERS_VALID_CONTRACTS = new("Valid player contracts", true),
        RETIRED_PLAYERS = new("Retired players", false), BOWLERS_REQUIRED = new("5 bowlers required", false), PROMISE_AT_RISK = new("Promise at risk", true, warning: true),
        ELEVEN_PLAYERS_PRESENT = new("11 players selected", true), ELEVEN_PLAYERS_REQUIRED = new("11 players required", false);

    public RosterChecklistItem naming(string names) => this with { who = names };

    public RosterChecklistItem naming(List<string> names) => names.Count switch
    {
        0 => this,
        1 => naming(names[0]),
        2 => naming(names[0] + " and " + names[1]),
        _ => naming(names[0] + " and " + (names.Count - 1) + " more"),
    };
}

/// <summary>The squad checklist of the player's club, worked out anew on every call.</summary>
public partial class RosterTeamChecklistOverlay : AlertOverlay
{
    private const string PickStandIn = "Pick a stand-in: ⋯, then Keep wicket", StandInCost = " · more byes";

    public static bool isChecklistPassed() => isChecklistPassed(getChecklist());

    public static bool isChecklistPassed(List<RosterChecklistItem> checklist) => checklist.TrueForAll(line => line.status);

    public static List<RosterChecklistItem> getChecklist()
    {
        var game = GameManager.currentGame;
        var club = game.playerTeam!;
        var eleven = club.getStartingEleven();
        List<string> Names(Func<Player, bool> which) => [.. eleven.Where(which).Select(player => player.name)];
        var lines = new List<RosterChecklistItem> { Keeper(club, eleven), Captain(club, eleven) };

        var injured = Names(player => player.injuryStatus.isCurrentlyInjured);
        var away = Names(player => player.unavailableTimeLeft >= 1);
        if (injured.Count > 0) lines.Add(RosterChecklistItem.INJURED_PLAYER_SELECTED.naming(injured));
        if (away.Count > 0) lines.Add(RosterChecklistItem.UNAVAILABLE_PLAYER_SELECTED.naming(away));
        if (injured.Count + away.Count == 0) lines.Add(RosterChecklistItem.PLAYERS_ARE_HEALTHY);

        List<string> retired = [.. eleven.Where(player => player.isRetired).Select(player => player.profile.playerName)];
        if (retired.Count > 0) lines.Add(RosterChecklistItem.RETIRED_PLAYERS.naming(retired));
        var expired = Names(player => !player.isRetired && (player.currentContract is not { } contract || contract.isContractExpired()));
        lines.Add(expired.Count > 0 ? RosterChecklistItem.PLAYER_EXPIRED_CONTRACT.naming(expired) : RosterChecklistItem.PLAYERS_VALID_CONTRACTS);
        if (game.versionManager.version > 5)
        {
            var overseas = Names(player => Overseas.Is(player, club));
            lines.Add((overseas.Count > 4 ? RosterChecklistItem.MAX_4_OVERSEAS_PLAYERS_INVALID : RosterChecklistItem.MAX_4_OVERSEAS_PLAYERS_VALID).naming(overseas));
        }
        lines.Add(eleven.Count < 11 ? RosterChecklistItem.ELEVEN_PLAYERS_REQUIRED.naming(eleven.Count + " selected") : RosterChecklistItem.ELEVEN_PLAYERS_PRESENT);
        lines.AddRange(ContractPromises.AtRisk(club).Select(player => RosterChecklistItem.PROMISE_AT_RISK.naming(PromiseAtRiskWho(player, club))));

        int bowlers = eleven.Count(player => BowlingLineup.isEligibleBowler(player));
        if (bowlers <= 4) lines.Add(RosterChecklistItem.BOWLERS_REQUIRED.naming(bowlers + " can bowl" + (bowlers < eleven.Count ? " · keepers can't" : "")));
        if (game.bowlingLineup is { } plan && plan.lineup.Exists(bowler => bowler != null))
        {
            var open = plan.getOpenOvers(eleven);
            lines.Add(open.Count == 0 ? RosterChecklistItem.BOWLING_PLAN_COMPLETE
                : RosterChecklistItem.BOWLING_PLAN_HAS_GAPS.naming((open.Count == 1 ? "Over " : "Overs ") + string.Join(", ", open)));
        }
        return lines;
    }

    public static string PromiseAtRiskWho(Player player, Team club) =>
        player.getShortName() + (club.getStartingEleven().Contains(player) ? ", not captain" : ", on the bench");

    private static RosterChecklistItem Keeper(Team club, List<Player> eleven) =>
        eleven.Exists(player => player.role.Equals(PlayerRole.WICKET_KEEPER)) ? RosterChecklistItem.WICKET_KEEPER_SELECTED
        : club.isStandInKeeping() ? RosterChecklistItem.STAND_IN_KEEPER.naming(club.standInKeeper!.name + StandInCost)
        : RosterChecklistItem.WICKET_KEEPER_MISSING.naming(PickStandIn);

    private static RosterChecklistItem Captain(Team club, List<Player> eleven)
    {
        if (club.teamCaptain is not { isRetired: false } captain || !club.players.Contains(captain)) return RosterChecklistItem.TEAM_CAPTAIN_MISSING;
        return eleven.Contains(captain) ? RosterChecklistItem.TEAM_CAPTAIN_SELECTED : RosterChecklistItem.TEAM_CAPTAIN_MISSING.naming(captain.getShortName() + ", on the bench");
    }
}
