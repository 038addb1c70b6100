using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the divisions page knows of the career, and its words.</summary>
public sealed partial class ShowDivisionsView
{
    private const string CupIcon = "Calendar/Trophies/champions-cup";

    public sealed record Club(string name, Sprite? crest, Sprite? flag, bool you, int points, Team? team);

    /// <param name="division">0 for the Champions League.</param>
    /// <param name="table">The clubs stand in table order, with points.</param>
    public sealed record Rung(int division, bool table, List<Club> clubs);

    /// <param name="number">Empty for the Champions League.</param>
    /// <param name="lead">What matters of the rule; the rest follows it.</param>
    public readonly record struct Words(string number, string word, string standing, string lead, string rest, string icon);

    public sealed class Model
    {
        public int divisions;

        /// <summary>Places that the league has in the Champions League.</summary>
        public int spots;

        /// <summary>The user plays in a group of the Champions League.</summary>
        public bool group;

        /// <summary>The first division ends with a play-off of its top four.</summary>
        public bool titlePlayOff;

        /// <summary>The user's division; 0 while he plays in the Champions League.</summary>
        public int club;
        public bool newCareer;
        public List<Rung> rungs = [];

        public int MostClubs => rungs.Select(rung => rung.clubs.Count).DefaultIfEmpty(0).Max();

        public Rung? Rung(int division) => rungs.Find(rung => rung.division == division);

        /// <summary>The division's step on the stairs.</summary>
        public int Index(int division) => divisions - division;

        public bool Choosable(int division) => Rung(division) != null;

        public static Model From(Game game, bool newCareer)
        {
            var season = game.currentSeason;
            bool inCup = season?.division.isChampionsLeague() == true;
            var model = new Model
            {
                divisions = game.divisions.Count, club = game.divisions.Count, newCareer = newCareer,
                spots = ChampionsLeague.leagueToNumCLSpotsMapping[game.league.leagueType], titlePlayOff = HasTitlePlayOff(game),
            };
            foreach (var division in game.divisions.OrderBy(division => division.divisonNumber))
            {
                bool own = !inCup && division.teams.Contains(game.playerTeam);
                if (own) model.club = division.divisonNumber;
                model.rungs.Add(own && season?.division.divisonNumber == division.divisonNumber
                    ? SeasonRung(game, season, division.teams, flags: false)
                    : new(division.divisonNumber, false, division.teams.ConvertAll(team => ClubFor(game, team, null, flag: false))));
            }
            if (!inCup) return model;
            model.club = 0;
            model.group = game.knockoutCupManager?.cupOf(season!) is { championsLeague: true };
            model.rungs.Add(SeasonRung(game, season!, season!.division.teams, flags: true));
            return model;
        }

        // An open career without a season of division 1 can only be told by the number of its clubs.
        private static bool HasTitlePlayOff(Game game) =>
            game.divisions.Find(division => division.isFirstDivision())?.teams.Count == Season.TitlePlayOffClubs
            && (game.currentSeason is not { } season || !season.division.isFirstDivision() || season.hasTitlePlayOff());

        private static Rung SeasonRung(Game game, Season season, List<Team> clubs, bool flags)
        {
            bool played = season.getGamesPlayedBy(game.playerTeam) > 0;
            return new(season.division.divisonNumber, played,
                (played ? season.getTeamsSortedByPoints() : clubs).ConvertAll(team => ClubFor(game, team, played ? season : null, flags)));
        }

        public static Club ClubFor(Game game, Team team, Season? table, bool flag) =>
            new(team.name, team.sprite, flag ? team.country.getFlagSprite() : null, team == game.playerTeam, table?.getPoints(team) ?? 0, team);
    }

    public static Words WordsFor(Model model, int division)
    {
        var (lead, rest, icon) = division switch
        {
            0 when model.group => ("Top two", " reach the quarter-finals", CupIcon),
            0 => ("Top four", " play the semi-finals", CupIcon),
            1 when model.titlePlayOff => ("Top four", " play off for the Champions League", CupIcon),
            1 => (model.spots == 1 ? "The champions" : "Top " + NumberWords.Of(model.spots), " reach the Champions League", CupIcon),
            _ => ("Top two", " play off for Division " + (division - 1), "Calendar/Trophies/league-d" + (division - 1)),
        };
        return new(division == 0 ? "" : division.ToString(), division == 0 ? "CHAMPIONS LEAGUE" : "DIVISION", Standing(model, division), lead, rest, icon);
    }

    private static string Standing(Model model, int division)
    {
        if (division != model.club)
        {
            int away = Math.Abs(model.club - division);
            return $"{away} {(away == 1 ? "step" : "steps")} {(division < model.club ? "up" : "down")}";
        }
        int place = model.Rung(division) is { table: true } rung ? rung.clubs.FindIndex(club => club.you) + 1 : 0;
        return place > 0 ? $"You're {place}{utils.getSuperscript(place)}" : model.newCareer ? "You start here" : "You're here";
    }

    /// <summary>What a place leads to.</summary>
    /// <param name="index">From 0, as the table stands.</param>
    public static StandingsEnum Zone(Model model, int division, int index, int count)
    {
        if (division > 0 && division < model.divisions && count > 2 && index == count - 1) return StandingsEnum.RELEGATION;
        int playOffs = division switch { 0 => model.group ? 2 : 4, 1 => model.titlePlayOff ? 4 : 0, _ => 2 };
        if (index < playOffs) return StandingsEnum.PLAYOFFS;
        return division == 1 && !model.titlePlayOff && index < model.spots ? StandingsEnum.CHAMPIONS_LEAGUE : StandingsEnum.NOTHING;
    }

    public static (string wide, string narrow) TagWords(Model model) => model.newCareer ? ("YOU START", "START") : ("YOU'RE HERE", "YOU");
}
