/*
 * Works out how a finished season is summed up: what kind of ending it was, what it paid, and
 * details such as the last opponent or the points missing. Finish.From fills in the plain facts
 * first and then lets one of two readers decide the kind: ReadGroups for a Champions League season
 * with groups, taken from the cup, and KindOf for other seasons, taken from the table and the
 * knockout matches. The static helpers below find the cup win, the last knockout match and the
 * prize.
 */
using Kestova.Career;

namespace Kestova.Screens;

// How a season ended and what it pays.
public static partial class SeasonCelebration
{
    public sealed class Finish
    {
        public Kind kind;
        /// <summary>The champions league is division 0.</summary>
        public int year, division, divisions, position;
        /// <summary>Places in the champions league for clubs of this country.</summary>
        public int spots;
        /// <summary>The club that ended the run.</summary>
        public string? opponent;
        /// <summary>The play-off stage.</summary>
        public string? lostIn;
        /// <summary>Points short of the place that would have meant more.</summary>
        public int gap;
        /// <summary>What the season brought in all. The settlement pays <see cref="SeasonCelebration.Prize"/>: a cup has paid its part itself.</summary>
        public int prize;
        public string? group;
        public bool cupWon;

        public static Finish From(Game game)
        {
            Season season = game.currentSeason;
            Team club = game.playerTeam;
            // These must be set before KindOf runs, as it reads position and spots from this
            // object.
            Finish finish = new()
            {
                year = season.year, division = season.division.divisonNumber, divisions = game.seasonManager.divisions.Count, position = season.getUserTeamLeaguePosition(),
                spots = ChampionsLeague.getNumCLSpotsForCurrentLeague(), prize = Prize(season), opponent = Opponent(LastKnockout(season, club), club),
            };
            // With groups the cup is the source, and ReadGroups replaces the prize set above by
            // what the user earned in it.
            if (season.isChampionsLeagueGroup()) finish.ReadGroups(game.knockoutCupManager.cupOf(season));
            else
            {
                finish.kind = finish.KindOf(season, club);
                finish.cupWon = WonCup(game, season);
            }
            return finish;
        }

        private void ReadGroups(KnockoutCup? cup)
        {
            (kind, prize) = (Kind.ClOut, cup?.userEarned ?? 0);
            if (cup == null) return;
            // Out in the groups, or with the groups unsettled, there is no knockout run to read:
            // the kind stays ClOut and the group's name is given.
            if (!cup.groupsSettled || cup.isUserOutInGroup)
            {
                group = cup.userGroup?.name;
                return;
            }
            var run = cup.userRun();
            opponent = run.opponent;
            // Counts rounds short of the final. With three rounds, last round 2 gives 0, a lost
            // final; 1 gives a lost semi-final; 0 gives 2 and so ClOut.
            kind = run.won ? Kind.ClWinners : (run.roundCount - 1 - run.lastRound) switch { <= 0 => Kind.ClLostFinal, 1 => Kind.ClLostSemi, _ => Kind.ClOut };
        }

        /// <summary>
        /// The order of the checks decides, as a club can meet several of them. Besides returning
        /// the kind, it sets lostIn or gap where they apply.
        /// </summary>
        private Kind KindOf(Season season, Team club)
        {
            // The final is the season's last match, so a club whose last knockout card is also the
            // last card lost there; an earlier one means the semi-final.
            if (season.isChampionsLeague())
                return season.didUserTeamWinChampionsLeague() ? Kind.ClWinners
                    : LastKnockout(season, club) is not { } last ? Kind.ClOut
                    : last == season.scorecards[^1] ? Kind.ClLostFinal : Kind.ClLostSemi;
            if (season.isUserTeamPromoted()) return Kind.Title;
            if (season.isUserTeamRelegated()) return Kind.Relegated;
            bool title = season.hasTitlePlayOff(), first = season.division.isFirstDivision(), promotion = season.division.arePlayoffsSupported();
            // A place of 0 or less means the club wasn't in the play-offs, and the table decides
            // below.
            if (title && season.getKnockoutPlace(club) is > 0 and var place)
            {
                if (place == 1) return Kind.Champions;
                // A beaten finalist still qualifies where the country has at least two places.
                if (place == 2) return spots < 2 ? Kind.LostFinal : Kind.Qualified;
                lostIn = place == 3 ? "Qualifier 2" : "the Eliminator";
                return Kind.LostPlayOff;
            }
            if (first && !title && position <= spots) return position == 1 ? Kind.Champions : Kind.Qualified;
            // Promotion was ruled out above, so a top-two club here has missed out in the
            // play-off.
            if (promotion && position <= 2) return Kind.LostFinal;
            // The place that would have meant more: fourth for a title play-off, the last
            // Champions League place in a first division without one, second for a promotion
            // play-off, otherwise first.
            int target = title ? 4 : first ? spots : promotion ? 2 : 1;
            var order = season.getTeamsSortedByPoints();
            // If second place is the target and has 14 points to the club's 10, the gap is 4. It
            // doesn't go below 0, and stays 0 when the table is shorter than the target.
            if (order.Count >= target) gap = Math.Max(0, season.getPoints(order[target - 1]) - season.getPoints(club));
            return Kind.Stayed;
        }
    }

    /// <summary>
    /// A year without a run gives false, as null doesn't match the pattern.
    /// </summary>
    public static bool WonCup(Game game, Season season) =>
        !season.isChampionsLeague() && game.knockoutCupManager.runFor(season.year) is { entryRound: >= 0, won: true };

    /// <summary>
    /// Takes the latest match, so it relies on scorecards being in the order played. Null if the
    /// club played no knockout match.
    /// </summary>
    public static Scorecard? LastKnockout(Season season, Team club) =>
        season.scorecards.FindLast(card => card.matchDayItem.matchType.isLeaguePlayoffMatch() && card.isTeamPlaying(club));

    public static string? Opponent(Scorecard? match, Team club) => match?.opponentOf(club).name;

    /// <summary>The place whose winnings are paid: the knockout's, where one decided the season.</summary>
    public static int PrizePlace(Season season)
    {
        if (season.didUserTeamWinChampionsLeague()) return 1;
        // Only counts once the season is over; until then the table place is used.
        if (season.hasTitlePlayOff() && season.isEndOfSeason() && season.getKnockoutPlace(GameManager.career.playerTeam) is > 0 and var place) return place;
        int table = season.getUserTeamLeaguePosition();
        // In a promotion play-off the winner is paid as first and the loser as second, whatever
        // their order in the table: a leader who loses it gets second place's money.
        return table <= 2 && season.isEndOfSeason() && season.division.arePlayoffsSupported() ? season.didUserTeamWinPlayOffs() ? 1 : 2 : table;
    }

    public static int Prize(Season season) => season.division.getWinningsForPosition(PrizePlace(season));
}
