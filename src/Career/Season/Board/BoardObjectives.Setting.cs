using Kestova.Engine;

namespace Kestova.Career;

/// <summary>What the board asks for at a season's start.</summary>
public partial class BoardObjectives
{
    /// <summary>Fewer sixes than this last season say too little for a target.</summary>
    private const int FewSixes = 4;

    public void StartSeason(Game game)
    {
        Retire();
        Set(game);
    }

    /// <summary>Settles everything as the old season ends. What is not collected by then is gone, unless a Champions League follows first.</summary>
    public void Close(Game game)
    {
        if (IsFor(game.currentSeason)) Refresh(game, finishing: true);
        waiting = ChampionsLeague.isChampionsLeagueQualified() ? current.FindAll(objective => objective is { result: MET, claimed: false }) : [];
        Retire();
    }

    /// <summary>Gives a career without objectives for its season a set; true when anything changed.</summary>
    public bool EnsureSet(Game? game)
    {
        if (game?.currentSeason is not { } season || game.playerTeam == null) return false;
        if (IsFor(season)) return PlayOffTitle(season) | Reprice(season);
        StartSeason(game);
        return true;
    }

    public void Retire()
    {
        allThreeWaiting = 0;
        if (current.Count == 0) return;
        if (current.Find(objective => objective.slot == BoardRules.Fans) is { } fans)
            lastFansKind = fans.kind == BoardRules.FirstCrowd ? BoardRules.Crowd : fans.kind;
        current = [];
        allThreeClaimed = false;
    }

    public void Set(Game game)
    {
        Season season = game.currentSeason!;
        Division division = season.division;
        Team user = game.playerTeam;
        year = season.year;
        seen = false;
        championsLeague = season.isChampionsLeague();
        allThreeClaimed = false;

        int ability = user.getTeamAbility(), teams = division.teams.Count;
        int rank = 1 + division.teams.Count(team => team != user && team.getTeamAbility() > ability);
        List<MatchDayCalendarItem> league = LeagueFixtures(season, user);
        int home = league.Count(fixture => fixture.homeTeam == user);
        string label = $"{season.year} · {division.printableDivsionTitle}";

        if (season.isChampionsLeagueGroup())
        {
            Add(BoardRules.League, BoardRules.ClPlace, BoardRules.ReachQuarterFinals, ChampionsLeagueRules.Through);
            int round = BoardRules.CupTarget(0, ChampionsLeagueRules.KnockoutRounds, rank, teams);
            Add(BoardRules.Cup, BoardRules.CupRound, "Reach " + ChampionsLeagueWords.RoundInWords(round), round);
        }
        else
        {
            BoardRules.Place place = LeagueTarget(season, rank, season.hasTitlePlayOff());
            Add(BoardRules.League, championsLeague ? BoardRules.ClPlace : BoardRules.LeaguePlace, place.title, place.place);
            SetCup(place.place);
        }
        SetFans();

        void Add(string slot, string kind, string title, int target, string team = "") => current.Add(new BoardObjective
        {
            slot = slot,
            kind = kind,
            title = title,
            target = target,
            team = team,
            rank = rank,
            season = label,
            reward = BoardRules.Cash(slot, PrizeFor(season, target)),
        });

        void SetCup(int place)
        {
            KnockoutCup? cup = game.knockoutCupManager.current;
            if (!championsLeague && cup is { userEntryRound: >= 0 })
            {
                int round = BoardRules.CupTarget(cup.userEntryRound, cup.roundCount, rank, teams);
                Add(BoardRules.Cup, BoardRules.CupRound, "Reach " + KnockoutCupRules.RoundInWords(round, cup.roundCount), round);
                return;
            }
            Team? top = division.teams.Where(team => team.getTeamAbility() > ability).MaxBy(team => team.getTeamAbility());
            if (championsLeague && rank <= 3)
            {
                Add(BoardRules.Cup, BoardRules.ClFinal, "Reach the final", 0);
            }
            else if (top == null || championsLeague)
            {
                int wins = BoardRules.LeagueWinsFor(league.Count, teams, place);
                Add(BoardRules.Cup, BoardRules.LeagueWins, "Win " + BoardRules.Times(wins, "a league match", "league matches"), wins);
            }
            else
            {
                Add(BoardRules.Cup, BoardRules.BeatTop, $"Beat {top.name} once", 1, top.name);
            }
        }

        void SetFans()
        {
            List<Season> leagueSeasons = game.seasonManager.seasons.FindAll(one => !one.isChampionsLeague());
            if (!championsLeague && leagueSeasons.Count < 2
                && league.Where(fixture => fixture.homeTeam == user).MinBy(fixture => fixture.matchNumber) is { } opener)
            {
                int crowd = BoardRules.FirstCrowdTarget(game.stadium.CrowdFor(opener));
                Add(BoardRules.Fans, BoardRules.FirstCrowd, CrowdTitle(crowd), crowd, opener.awayTeam.name);
                return;
            }

            List<(string kind, string title, int target)> wishes = FansWishes(game, leagueSeasons.FindLast(one => one != season), rank, teams, league.Count, home);
            if (wishes.Exists(wish => wish.kind != lastFansKind)) wishes.RemoveAll(wish => wish.kind == lastFansKind);
            if (wishes.Count == 0) wishes.Add(HomeWinsWish(Math.Max(1, home / 2)));
            (string kind, string title, int target) = wishes[Chance.Below(0, wishes.Count)];
            Add(BoardRules.Fans, kind, title, target);
        }
    }

    private static List<(string kind, string title, int target)> FansWishes(Game game, Season? last, int rank, int teams, int matches, int home)
    {
        List<(string, string, int)> wishes = [];
        int reputation = game.getReputation(), level = game.stadium.level;
        if (home > 0)
        {
            int crowd = BoardRules.CrowdTarget(StadiumCrowd.Crowd(reputation, level, 0), StadiumCrowd.Seats(level), home);
            if (crowd > 0) wishes.Add((BoardRules.Crowd, CrowdTitle(crowd), crowd));
            wishes.Add(HomeWinsWish(BoardRules.HomeWinsFor(home, rank, teams)));
        }
        if (matches > 5)
        {
            int run = BoardRules.StreakFor(rank, teams, matches);
            wishes.Add((BoardRules.Streak, $"Win {NumberWords.Of(run)} matches in a row", run));
        }
        if (home > 0 && last is { scrubbedSeasonCache: null })
        {
            List<Scorecard> homeCards = last.scorecards.FindAll(card => card.matchDayItem.homeTeam == game.playerTeam);
            int sixes = homeCards.Sum(card => SixesFor(card, game.playerTeam));
            if (sixes > FewSixes)
            {
                int target = BoardRules.HomeSixesFor(sixes, homeCards.Count, home);
                wishes.Add((BoardRules.HomeSixes, $"Hit {target} sixes at home", target));
            }
        }
        int cost = StadiumTransactions.UpgradeCost(level);
        if (level < Stadium.MAX_STADIUM_SIZE && StadiumCrowd.Wanted(reputation, 0) >= StadiumCrowd.Seats(level) && cost > 0 && game.bank.balance >= cost)
            wishes.Add((BoardRules.StadiumLevel, $"Upgrade the stadium to level {level + 1}", level + 1));
        return wishes;
    }

    private static (string, string, int) HomeWinsWish(int wins) =>
        (BoardRules.HomeWins, "Win " + BoardRules.Times(wins, "a home match", "home matches"), wins);

    private static string CrowdTitle(int crowd) => $"Bring {BoardRules.Thousands(crowd)} fans through the gates";

    private static BoardRules.Place LeagueTarget(Season season, int rank, bool titlePlayOff) => BoardRules.LeagueTarget(
        rank, season.teams.Count, season.division.divisonNumber, ChampionsLeague.getNumCLSpotsForCurrentLeague(),
        season.division.isLastDivision(), titlePlayOff);

    /// <summary>The money behind a finishing place; for a champions league group that of reaching the quarter-finals.</summary>
    private static int PrizeFor(Season season, int place)
    {
        if (season.isChampionsLeagueGroup()) return ChampionsLeagueRules.Earned(0, false);
        return place >= 1 && place < season.division.winnings.Length ? season.division.winnings[place] : 0;
    }

    /// <summary>A division that turns out to play for its title offers no direct champions league place any more.</summary>
    private bool PlayOffTitle(Season season)
    {
        if (!season.hasTitlePlayOff()) return false;
        bool changed = false;
        foreach (BoardObjective objective in current)
        {
            if (objective is not { slot: BoardRules.League, kind: BoardRules.LeaguePlace, result: OPEN, claimed: false, title: BoardRules.QualifyForTheChampionsLeague }) continue;
            (objective.target, objective.title) = LeagueTarget(season, objective.rank, titlePlayOff: true);
            changed = true;
        }
        return changed;
    }

    private bool Reprice(Season season)
    {
        bool changed = false;
        foreach (BoardObjective objective in current)
        {
            if (objective.slot != BoardRules.League || objective.claimed) continue;
            int reward = BoardRules.Cash(BoardRules.League, PrizeFor(season, objective.target));
            changed |= reward != objective.reward;
            objective.reward = reward;
        }
        return changed;
    }
}
