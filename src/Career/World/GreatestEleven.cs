/*
 * Chooses the club's best eleven and tells who has newly entered it. Records adds up runs, wickets
 * and matches for each player from season totals and scorecards, and Pick fills the places of
 * Shape from them. SeasonChanges runs this twice, with and without the current season, and Changes
 * compares the two sides by player. Line then words the result. Nothing is stored between calls,
 * so each call counts all seasons again.
 */
namespace Kestova.Career;

/// <summary>The best side ever to play for the user's club, from all it has done in all its seasons.</summary>
public static class GreatestEleven
{
    public enum Part { Batter, Keeper, AllRounder, Bowler }

    /// <summary>
    /// The counts add up to Places, 5 + 1 + 1 + 4 = 11, and Pick returns the parts in this order.
    /// Explained states the same numbers in words, so the three have to change together.
    /// </summary>
    public static readonly (Part part, int count)[] Shape = [(Part.Batter, 5), (Part.Keeper, 1), (Part.AllRounder, 1), (Part.Bowler, 4)];

    public const int Places = 11;

    /// <summary>What an all-rounder's wicket is worth in runs.</summary>
    public const int RunsPerWicket = 20;

    public const string Explained = "The best eleven ever to play for us, boss: five batters, a keeper, an all-rounder and four bowlers. Pass one of them and you take his place when the season ends.";

    /// <summary>What a player did for the club.</summary>
    public class Record(Player player, Part part)
    {
        public Player player = player;
        /// <summary>
        /// Fixed when the record is made; it decides both which places he competes for and how
        /// Total counts.
        /// </summary>
        public Part part = part;
        public int runs;
        public int wickets;
        public int matches;

        /// <summary>What his place is decided by.</summary>
        public int Total => part switch
        {
            Part.Bowler => wickets,
            Part.AllRounder => runs + RunsPerWicket * wickets,
            _ => runs,
        };
    }

    /// <summary>Somebody made it into the eleven.</summary>
    public class Change(int place, Record into, Player? outOf)
    {
        /// <summary>
        /// Index in the new eleven, from 0. When a part lacks candidates the later ones move up:
        /// without a keeper the all-rounder is at 5, not 6.
        /// </summary>
        public int place = place;
        public Record into = into;

        /// <summary>Whose place he took; none when it was free.</summary>
        public Player? outOf = outOf;
    }

    /// <summary>
    /// The first match wins, in the order keeper, all-rounder, bowler, batter. The role is filled
    /// in beforehand, so asking may change the player.
    /// </summary>
    public static Part PartOf(Player player)
    {
        player.assignPlayerRoleIfEmpty();
        return player.isWicketKeeper() ? Part.Keeper : player.isAllRounder() ? Part.AllRounder : player.isBowler() ? Part.Bowler : Part.Batter;
    }

    /// <summary>A season counts once its prize money is paid.</summary>
    public static bool ThisSeasonCounts(Game game) => game.currentSeason?.prizeMoneyAwarded == true;

    /// <summary>
    /// Adds two sources for each season, the stored totals and the scorecards. A match held in both
    /// would count twice.
    /// </summary>
    public static List<Record> Records(Game game, bool withThisSeason)
    {
        // Keeps players in the order they were first seen, so equal candidates leave Pick's stable
        // sort in a repeatable order.
        OrderedDictionary<Player, Record> records = [];
        foreach (Season season in game.seasonManager.seasons)
        {
            // && binds tighter than ||: a null season is always skipped, the current one just when
            // it isn't wanted.
            if (season == null || !withThisSeason && season == game.currentSeason) continue;
            foreach (PlayerSeasonLine line in season.totals?.players ?? [])
            {
                Record record = of(line.player);
                record.runs += line.runs;
                record.wickets += line.wickets;
                record.matches += line.matches;
            }
            foreach (Scorecard scorecard in season.getScorecardsWithCup()) count(scorecard);
        }
        return [.. records.Values];

        Record of(Player player)
        {
            // The part is worked out once, at a player's first appearance, and kept for all
            // seasons.
            if (!records.TryGetValue(player, out var record)) records.Add(player, record = new(player, PartOf(player)));
            return record;
        }

        void count(Scorecard scorecard)
        {
            Team club = game.playerTeam;
            // Matches of other clubs, unfinished ones and those that never started add nothing,
            // not even a match played.
            if (!scorecard.isTeamPlaying(club) || !ClubResults.Complete(scorecard) || scorecard.firstInning.neverStarted()) return;
            // New for each scorecard. A player who both bats and bowls is seen twice but gets one
            // match.
            HashSet<Player> played = [];
            foreach (Inning innings in (Inning[])[scorecard.firstInning, scorecard.secondInning])
            {
                // Just the innings in which the club batted gives runs, and the one in which it
                // bowled gives wickets, so opponents never enter the records.
                if (innings.battingTeam == club)
                    foreach (Batter batter in innings.battingEleven.batters)
                        if (batter.batsman != null) seen(batter.batsman).runs += batter.runsScored;
                if (innings.bowlingTeam == club)
                    foreach (Bowler bowler in innings.bowlingEleven.bowlers)
                        if (bowler.player != null) seen(bowler.player).wickets += bowler.getWicketsTaken();
            }

            Record seen(Player player)
            {
                // Everyone listed in either eleven passes through here, so a player without runs
                // or wickets still gets his match.
                Record record = of(player);
                if (played.Add(player)) record.matches++;
                return record;
            }
        }
    }

    /// <summary>Best first in each part. A part without candidates leaves its places empty.</summary>
    public static List<Record> Pick(List<Record> records) =>
        [.. Shape.SelectMany(shape => records
            .Where(record => record.player != null && record.matches >= 1 && record.part == shape.part)
            .OrderByDescending(record => record.Total).ThenBy(record => record.matches)
            .ThenBy(record => record.player.profile.playerName, StringComparer.Ordinal)
            .Take(shape.count))];

    public static List<Record> Of(Game game, bool withThisSeason) => Pick(Records(game, withThisSeason));

    /// <summary>
    /// Leaves the running season out until its prize money is paid, so the eleven doesn't change
    /// from match to match.
    /// </summary>
    public static List<Record> Shown(Game game) => Of(game, ThisSeasonCounts(game));

    /// <summary>Who came in, and whose place he took: the lowest of those of his part who fell out.</summary>
    public static List<Change> Changes(List<Record> before, List<Record> after)
    {
        // Keeps the order of before, where each part runs from best to lowest.
        List<Record> dropped = before.FindAll(old => !after.Exists(record => record.player == old.player));
        List<Change> changes = [];
        for (int place = 0; place < after.Count; place++)
        {
            Record into = after[place];
            if (before.Exists(old => old.player == into.player)) continue;
            // The last one of the same part is the lowest. If the fourth and fifth batters fell
            // out, the first new batter replaces the fifth and the next the fourth.
            Record? outOf = dropped.FindLast(old => old.part == into.part);
            // Taken off the list so that two newcomers can't replace the same player.
            if (outOf != null) dropped.Remove(outOf);
            changes.Add(new(place, into, outOf?.player));
        }
        return changes;
    }

    /// <summary>
    /// Counts the current season whether or not its prize money is paid, unlike Shown.
    /// </summary>
    public static List<Change> SeasonChanges(Game game, out List<Record> eleven)
    {
        eleven = Of(game, true);
        List<Record> before = Of(game, false);
        // With nothing before this season the whole side would be new, so no changes are reported.
        return before.Count == 0 ? [] : Changes(before, eleven);
    }

    public static string Line(List<Change>? changes)
    {
        if (changes is not { Count: > 0 }) return "";
        List<string> names = changes.ConvertAll(change => change.into.player.profile.playerName);
        // Four or more are just counted; two or three are named, as in "A, B and C are in."
        if (names.Count > 3) return NumberWords.Capital(NumberWords.Of(names.Count)) + " new faces are in.";
        if (names.Count > 1) return $"{string.Join(", ", names[..^1])} and {names[^1]} are in.";
        // One change alone has room to name the player who lost his place, if there was one.
        return changes[0].outOf is { } gone ? $"{names[0]} takes {gone.profile.playerName}'s place." : $"{names[0]} is in.";
    }
}
