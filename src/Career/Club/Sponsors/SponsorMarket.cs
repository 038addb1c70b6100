using Kestova.Engine;

namespace Kestova.Career;

/// <summary>What sponsors offer a club, and what its head coach makes of it.</summary>
public static partial class SponsorMarket
{
    /// <summary>Going-rate money per point of reputation, before the slot's share.</summary>
    public const int RATE_PER_REPUTATION = 1200;
    /// <summary>Percent, by slot.</summary>
    public static readonly int[] SHARE = [50, 20, 30];
    public const int ROUND_FEWEST = 1, ROUND_MOST = 3, ROUND_MATCHES_BEFORE = 3;
    public const int MOST_OFFERS = 2;
    public const int ROLL_MIN = 75, ROLL_MAX = 125;
    public const int MOST_SEASONS = 3;
    /// <summary>Extra percent by the seasons of the deal.</summary>
    public static readonly int[] TERM_BONUS = [0, 0, 5, 10];
    public const int FORM_PER_WIN = 5, FORM_MOST = 25;
    public const int WIN_ONLY_PERCENT = 140, WIN_ONLY_ONE_IN = 3;
    public const int FAIR_FROM = 90, GOOD_FROM = 110, GREAT_FROM = 130;
    public const int MATCHES_TO_JUDGE = 4;
    /// <summary>A bonus in matches of the going rate.</summary>
    public const int BONUS_MATCHES_EASY = 8, BONUS_MATCHES_MEDIUM = 10, BONUS_MATCHES_HARD = 15;
    private const int BoardHitPercent = 35;

    /// <summary>The club's season as sponsors see it.</summary>
    public readonly record struct Club(int reputation, int played, int won, int winningRun, bool climbing, bool soldOut, Best best)
    {
        public static Club Of(Game? game)
        {
            if (game == null) return default;
            int reputation = game.getReputation(), run = Math.Max(0, game.currentWinningStreak);
            if (game.currentSeason is not { } season || game.playerTeam is not { } club)
                return new(reputation, 0, 0, run, false, false, default);

            int played = season.getGamesPlayedBy(club);
            bool climbing = played > 3 && season.division.arePlayoffsSupported() && season.getTeamsSortedByPoints().IndexOf(club) is 0 or 1;
            bool soldOut = ThemedDay.PinkMoneyOf(game, ThemedDay.NextHomeLeague(game, null)).soldOut;
            return new(reputation, played, season.getGamesWonFor(club), run, climbing, soldOut, Best.Of(game, season, club));
        }
    }

    /// <summary>The club's bests this season.</summary>
    /// <param name="run">Longest run of wins.</param>
    /// <param name="bowledOut">How often it bowled the opponents out.</param>
    public readonly record struct Best(bool read, int run, int total, int sixes, int haul, int bowledOut, int top)
    {
        public static Best Of(Game game, Season season, Team club)
        {
            int run = 0, longest = 0, total = 0, sixes = 0, haul = 0, bowledOut = 0, top = 0;
            foreach (var result in ClubResults.ThisSeason(game, season, club))
            {
                run = result.winner == club ? run + 1 : 0;
                longest = Math.Max(longest, run);
                if (result.scorecard is not { firstInning: { } first, secondInning: { } second }) continue;
                var (ours, theirs) = first.battingTeam == club ? (first, second) : (second, first);
                total = Math.Max(total, ours.runsScored);
                if (theirs.wickets >= Inning.WICKETS) bowledOut++;
                var batters = ours.battingEleven.batters;
                sixes = Math.Max(sixes, batters.Sum(batter => batter.sixes));
                top = Math.Max(top, batters.Select(batter => batter.runsScored).DefaultIfEmpty().Max());
                haul = Math.Max(haul, theirs.bowlingEleven.bowlers.Select(bowler => bowler.getWicketsTaken()).DefaultIfEmpty().Max());
            }
            return new(true, longest, total, sixes, haul, bowledOut, top);
        }
    }

    /// <summary>The length of an offer round, in matches of the user.</summary>
    public static int RoundMatches() => Chance.Within(ROUND_FEWEST, ROUND_MOST);

    /// <summary>To the nearest multiple, halves up.</summary>
    public static int Round(int value, int to) => to == 0 ? 0 : (int)(((long)value + to / 2) / to * to);

    public static int Share(SponsorSlotEnum slot) => SHARE[(int)slot];

    public static int GoingRate(int reputation, SponsorSlotEnum slot) =>
        Hundreds((long)Math.Max(1, reputation) * Share(slot) * RATE_PER_REPUTATION / 100);

    public static int TermBonus(int seasons) => TERM_BONUS[Math.Clamp(seasons, 1, MOST_SEASONS)];
    public static int Form(int winningRun) => (int)Math.Min(FORM_MOST, Math.Max(0L, winningRun) * FORM_PER_WIN);

    public static int PerMatch(int rate, int percent) => Hundreds((long)percent * rate / 100);
    public static int PerWin(int rate, int percent) => Hundreds((long)rate * percent * WIN_ONLY_PERCENT / 10000);

    public static int BonusMatches(AbstractSponsorBonus bonus) => bonus.getListReward() switch
    {
        > Money.HUNDRED_THOUSAND + Money.TWENTY_FIVE_THOUSAND => BONUS_MATCHES_HARD,
        > Money.HUNDRED_THOUSAND => BONUS_MATCHES_MEDIUM,
        _ => BONUS_MATCHES_EASY,
    };

    public static int Bonus(int rate, AbstractSponsorBonus bonus) => bonus is HitTheBoardSponsorBonus
        ? Math.Max(100, Hundreds((long)rate * BoardHitPercent / 100))
        : (int)(((long)rate * BonusMatches(bonus) + 500) / 1000 * 1000);

    public static List<Sponsor> Offers(Club club, SponsorSlotEnum slot, IReadOnlyList<SponsorInfo> sponsors, IReadOnlyList<AbstractSponsorBonus> bonuses)
    {
        int rate = GoingRate(club.reputation, slot);
        int count = Math.Min(Chance.Within(1, MOST_OFFERS), Math.Min(sponsors.Count, bonuses.Count));
        var offers = new List<Sponsor>(count);
        for (int i = 0; i < count; i++)
        {
            int seasons = Chance.Within(1, MOST_SEASONS);
            int percent = Chance.Within(ROLL_MIN, ROLL_MAX);
            bool winOnly = Chance.Below(0, WIN_ONLY_ONE_IN) == 0;
            bonuses[i].agreedReward = Bonus(rate, bonuses[i]);
            percent += TermBonus(seasons) + Form(club.winningRun);
            offers.Add(winOnly
                ? new Sponsor(sponsors[i], PerWin(rate, percent), 0, seasons, bonuses[i])
                : new Sponsor(sponsors[i], 0, PerMatch(rate, percent), seasons, bonuses[i]));
        }
        return offers;
    }

    public static Sponsor CharityOffer(Club club) =>
        new(SponsorInfo.Charity, 0, PerMatch(GoingRate(club.reputation, SponsorSlotEnum.SLOT_3), 100), 1, new PinkDayBonus());

    public static HitTheBoardSponsorBonus BoardBonus(Club club)
    {
        var bonus = new HitTheBoardSponsorBonus();
        bonus.agreedReward = Bonus(GoingRate(club.reputation, SponsorSlotEnum.SLOT_3), bonus);
        return bonus;
    }

    private static int Hundreds(long money) => (int)((money + 50) / 100 * 100);
}
