/*
 * Frees memory in a long career by stripping or removing players in two passes. It first gathers
 * the players named in stored scorecards and season totals, and the clubs still in play. The first
 * pass goes through clubs that only past seasons reach, removing players nobody names and
 * stripping the named ones. The second strips named players whom no club holds. The set of held
 * players links the passes: it must be complete before the second starts, or players with a club
 * would be stripped too. Sets compare by reference, so two players with equal data stay distinct.
 */
namespace Kestova.Career;

/// <summary>
/// Lets go of players the career has outgrown. Whoever plays on, or ever played for the user's club, is never touched;
/// whoever is named in an old record keeps his name but not his skills and history; the rest goes.
/// </summary>
public static class PlayerScrub
{
    /// <summary>
    /// Needed beside one wicketkeeper; a squad without a keeper needs one more to make eleven.
    /// </summary>
    private const int Outfielders = 10;

    /// <summary>Answers how many players were dropped or stripped.</summary>
    public static int Run(Game? game)
    {
        // A failure is logged and answered with 0, so the caller carries on. Whatever was removed
        // or stripped before the failure stays that way.
        try
        {
            return Scrub(game);
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            return 0;
        }
    }

    /// <summary>Whether a club can still field an eleven.</summary>
    public static bool HasSquad(Team? club)
    {
        if (club?.players is not { Count: > 0 } players) return false;
        // The user's club passes with any squad that is not empty, whatever its make-up.
        if (club.isUserTeam()) return true;
        // Stands before the keeper count, which calls a method on each entry and would fail on a
        // null one.
        if (players.Exists(player => player == null || player.scrubbed)) return false;
        int keepers = players.Count(player => player.isWicketKeeper());
        // Only one keeper can fill the keeper's place, so surplus keepers do not count: 12 players
        // with 2 keepers leave 10 and pass, 11 with 2 leave 9 and fail.
        return players.Count - keepers >= (keepers > 0 ? Outfielders : Outfielders + 1);
    }

    private static int Scrub(Game? game)
    {
        // Without seasons or a league there is no telling who is still needed, so nothing is
        // touched.
        if (game is not { seasonManager: { seasons: { } seasons } manager, league.teams: { } league }) return 0;
        KnockoutCup? cup = game.knockoutCupManager?.current;
        HashSet<Player> named = Named(seasons, cup);
        HashSet<Team> active = Active(manager, league, cup);

        var held = new HashSet<Player>(ReferenceEqualityComparer.Instance);
        foreach (Team club in active) Hold(club, held);
        // Players who were ever the user's are protected from the second pass even when no club
        // lists them any longer.
        held.UnionWith(named.Where(ClubHistory.WasEverYours));

        int count = 0;
        foreach (Team club in Others(seasons, active))
        {
            if (club.players == null) continue;
            // Null entries go as well and are counted. The named and the user's own stay in the
            // list, so old records still find them at their club.
            count += club.players.RemoveAll(player => player == null || (!named.Contains(player) && !ClubHistory.WasEverYours(player)));
            if (club.teamCaptain != null && !club.players.Contains(club.teamCaptain)) club.teamCaptain = null;
            if (club.standInKeeper != null && !club.players.Contains(club.standInKeeper)) club.standInKeeper = null;
            foreach (Player player in club.players)
            {
                // Skipping those already stripped keeps a repeated run from counting them again.
                if (player.scrubbed || ClubHistory.WasEverYours(player)) continue;
                player.scrub();
                count++;
            }
            // Adds the club's remaining and former players, so that the second pass neither strips
            // them nor marks them retired.
            Hold(club, held);
        }

        foreach (Player player in named)
        {
            if (player.scrubbed || held.Contains(player)) continue;
            // A player without a club is taken as retired, unless the club history says he left in
            // another way.
            if (!ClubHistory.LeftWithoutRetiring(player)) player.isRetired = true;
            player.scrub();
            count++;
        }
        return count;
    }

    private static void Hold(Team club, HashSet<Player> held)
    {
        // Either list may be missing and may contain null entries; both cases are passed over.
        held.UnionWith((club.players ?? []).Where(player => player != null));
        held.UnionWith((club.formerPlayers ?? []).Where(player => player != null));
    }

    /// <summary>Clubs that the career still plays with.</summary>
    private static HashSet<Team> Active(SeasonManager manager, List<Team> league, KnockoutCup? cup)
    {
        var active = new HashSet<Team>(league, ReferenceEqualityComparer.Instance);
        // The sources overlap, and the set absorbs the repeats. A club missed here would count as
        // a relic of old seasons and lose its players, so any new place that keeps playing clubs
        // belongs in this method.
        foreach (Division division in manager.divisions) active.UnionWith(division.teams);
        if (manager.currentSeason != null) active.UnionWith(manager.currentSeason.teams);
        if (cup == null) return active;
        foreach (ChampionsLeagueGroup group in cup.groups) active.UnionWith(group.teams);
        active.UnionWith(cup.clubs.Select(club => club.team));
        return active;
    }

    /// <summary>Clubs that only old seasons and cups remember.</summary>
    private static List<Team> Others(List<Season> seasons, HashSet<Team> active)
    {
        // Starting from the active clubs lets one Add call reject both these and clubs already
        // listed, so each old club is handled once.
        var seen = new HashSet<Team>(active, ReferenceEqualityComparer.Instance);
        List<Team> others = [];
        foreach (Season season in seasons)
            foreach (Team? club in season.teams.Concat(KnockoutSides(season)))
                if (club != null && seen.Add(club)) others.Add(club);
        return others;
    }

    /// <summary>The clubs met in a season's cup and in its folded history.</summary>
    private static IEnumerable<Team?> KnockoutSides(Season season)
    {
        // The sequence may repeat clubs and contain nulls; Others filters out both.
        foreach (Scorecard card in season.cupScorecards ?? [])
        {
            yield return card.teamBattingFirst;
            yield return card.teamBattingSecond;
        }
        if (season.totals == null) yield break;
        foreach (ClubMatchLine match in season.totals.matches) yield return match.opponent;
        foreach (PlayerSeasonLine line in season.totals.players)
        {
            yield return line.bestAgainst;
            yield return line.bestSpellAgainst;
        }
    }

    /// <summary>Every player whom a stored record names.</summary>
    private static HashSet<Player> Named(List<Season> seasons, KnockoutCup? cup)
    {
        var named = new HashSet<Player>(ReferenceEqualityComparer.Instance);
        foreach (Season season in seasons)
        {
            foreach (Scorecard card in season.scorecards ?? []) See(card);
            foreach (Scorecard card in season.cupScorecards ?? []) See(card);
            // A season can hold scorecards, totals or both; without totals, its scorecards alone
            // supply the names.
            if (season.totals == null) continue;
            foreach (PlayerSeasonLine line in season.totals.players) Name(line.player);
            foreach (ClubMatchLine match in season.totals.matches)
            {
                Name(match.motm);
                Name(match.topBat);
                Name(match.topBowl);
            }
        }
        // The running cup keeps its own cards, which no season in the list needs to hold yet.
        foreach (Scorecard card in cup?.userScorecards ?? []) See(card);
        return named;

        void Name(Player? player)
        {
            if (player != null) named.Add(player);
        }

        // Names the batter who is out, the bowler and the other player involved; any of them may
        // be missing.
        void SeeWicket(Wicket? wicket)
        {
            if (wicket == null) return;
            Name(wicket.batsman);
            Name(wicket.bowlerInvolved);
            Name(wicket.otherPlayerInvolved);
        }

        void See(Scorecard card)
        {
            SeeInnings(card.firstInning);
            SeeInnings(card.secondInning);
            foreach (Inning innings in card.superOvers) SeeInnings(innings);
            Name(card.MOTM);
            foreach (Player player in card.playersInjured ?? []) Name(player);
        }

        void SeeInnings(Inning? innings)
        {
            if (innings == null) return;
            foreach (Batter batter in innings.battingEleven?.batters ?? [])
            {
                Name(batter.batsman);
                // Wickets are read from the batters here and from the balls below, since either
                // may be the only trace of a player; the set drops repeats.
                SeeWicket(batter.wicketTaken);
            }
            foreach (Bowler bowler in innings.bowlingEleven?.bowlers ?? []) Name(bowler.player);
            // Taken from the lineup as well, so a player counts even if he is not among the
            // bowlers.
            foreach (Player? player in innings.bowlingLineup?.lineup ?? []) Name(player);
            foreach (Over over in innings.overs ?? [])
                foreach (Ball ball in over.balls ?? []) SeeWicket(ball.wicket);
        }
    }
}
