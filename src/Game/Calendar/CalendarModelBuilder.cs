/*
 * Turns a season of the career into the rows, nodes, captions and hero that the calendar shows.
 * Season gathers league matches, cup ties, milestones, the cup's door and the intake, sorts them
 * by date, adds the window lines and only then makes the nodes, because a node stores its row's
 * index. Fixture and CupTie each build one row, and both hand a finished match to Played. The hero
 * is worked out apart from the rows but from the same next fixture; without one it sums up the
 * season.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Reads the current season for the calendar. It changes nothing.</summary>
public static partial class CalendarModelBuilder
{
    /// <summary>
    /// The first two are whole resource names, while CupKey is only the last part of one: NodeOf
    /// puts the folder before it.
    /// </summary>
    private const string Gold = "no_atlas/trophies/gold/gold_1", ChampionsCup = "no_atlas/trophies/cl/cl_trophy", CupKey = "knockout-cup";

    public static CalendarSeasonModel Season(Game game, CalendarActions actions)
    {
        // The next fixture is null once the user has none left. Hero then sums up the season, and
        // no row becomes Next.
        var (season, user, next) = (game.currentSeason, game.playerTeam, game.getUserNextFixture());
        var model = new CalendarSeasonModel { Year = season.year, Hero = Hero(game, season, user, next) };
        // A season in the champions league goes on from the club's league season of the same year.
        if (season.isChampionsLeague() && GameManager.seasons is [.., var before, _] && before.calendar != null && before.year == season.year)
            foreach (var fixture in before.getPlayerCalendar(user)) model.Rows.Add(Fixture(game, before, fixture, user, null, actions, current: false));
        // Rows of the earlier league season stay in the list but get no node. With 14 of them the
        // nodes start at row 14.
        int first = model.Rows.Count;

        var fixtures = season.getPlayerCalendar(user);
        var rows = fixtures.ConvertAll(fixture => Fixture(game, season, fixture, user, next, actions, current: true));
        // Without a cup this is null, and the loop below doesn't run.
        var cup = game.knockoutCupManager?.cupOf(season);
        // Rounds in which the user has no tie, or a tie without a fixture yet, are passed over.
        // CupTie relies on this when it takes the fixture as present.
        for (int round = 0; cup != null && round < cup.roundCount; round++)
            if (cup.userTie(round) is { fixture: not null } tie) rows.Add(CupTie(cup, round, tie, user, next, actions));
        rows.AddRange(Milestones(season, cup, user, fixtures));
        if (CupDoor(cup, actions) is { } door) rows.Add(door);
        if (Intake(game, season, fixtures) is { } intake) rows.Add(intake);
        // Equal dates keep their order.
        rows = [.. rows.OrderBy(row => row.Date)];
        // Must follow the sort, which makes a new list, and come before the rows are copied into
        // the model.
        WindowLines(game, season, fixtures, rows, actions);
        model.Rows.AddRange(rows);

        // The index counts the earlier season's rows too, so nothing may be put into or taken out
        // of model.Rows after this loop, or the nodes would point at the wrong rows. Intake,
        // window lines and the cup's door get no node.
        for (int i = first; i < model.Rows.Count; i++)
            if (model.Rows[i] is { Kind: not (CalendarRowKind.Intake or CalendarRowKind.Window) } row && !IsCupDoor(row)) model.Nodes.Add(NodeOf(row, season, i));
        int played = season.getGamesPlayedBy(user);
        // Before the first match there is no position worth showing, so a dash stands in its
        // place.
        model.LeftCaption = played < 1 ? "–" : CalendarWords.Ordinal(season.getUserTeamLeaguePosition()).ToUpperInvariant();
        model.LeftSub = $"{season.getPoints(user)} PTS";
        // Play-offs don't count towards the total: 14 league matches and 2 play-offs give 14 on
        // the right of the stroke.
        model.RightCaption = $"{played}/{fixtures.Count(IsLeagueMatch)}";
        // Looks through the earlier season's rows as well, so a champions league season without a
        // result yet is anchored at the last league match. It is -1 when nothing was played at
        // all.
        model.AnchorRow = model.Rows.FindLastIndex(row => row.Kind == CalendarRowKind.Played);
        return model;
    }

    /// <summary>
    /// The door is known only by these two marks together. Another milestone with Cup set would be
    /// taken for it and lose its node in Season.
    /// </summary>
    public static bool IsCupDoor(CalendarRow row) => row is { Kind: CalendarRowKind.Milestone, Cup: true };

    /// <summary>
    /// Whatever isn't a play-off counts, the champions league's own matches included.
    /// </summary>
    private static bool IsLeagueMatch(MatchDayCalendarItem fixture) => !fixture.matchType.isLeaguePlayoffMatch();

    private static CalendarNode NodeOf(CalendarRow row, Season season, int index)
    {
        // Played rows reach the last arm, where the tone decides; a Neutral tone, which Played
        // gives to a match without result, becomes NoResult.
        var state = row.Kind switch
        {
            CalendarRowKind.Next => CalendarNodeState.Next,
            CalendarRowKind.Upcoming => CalendarNodeState.Upcoming,
            CalendarRowKind.Milestone => CalendarNodeState.Milestone,
            _ => row.Tone switch { CalendarTone.Win => CalendarNodeState.Win, CalendarTone.Loss => CalendarNodeState.Loss, CalendarTone.Tie => CalendarNodeState.Tie, _ => CalendarNodeState.NoResult },
        };
        // The cup is asked first, as a cup tie can lie within a season of either kind.
        string trophy = row.Cup ? "Calendar/Trophies/" + CupKey : season.isChampionsLeague() ? ChampionsCup : Gold;
        return new(state, row.Knockout || row.Kind == CalendarRowKind.Milestone ? trophy : null, index);
    }

    // ---- matches ------------------------------------------------------------------------------------

    /// <param name="current">It belongs to the season that is on.</param>
    private static CalendarRow Fixture(Game game, Season season, MatchDayCalendarItem item, Team user, MatchDayCalendarItem? next, CalendarActions actions, bool current)
    {
        // Whoever isn't the home team counts as away, so the calendar passed in has to be the
        // user's own.
        bool home = item.homeTeam == user, playOff = !IsLeagueMatch(item);
        var opponent = home ? item.awayTeam : item.homeTeam;
        var day = current ? ThemedDay.Of(game, item) : ThemedDay.Day.None;
        // A themed day's tag takes the place of the usual label. Only the current season has
        // themed days here.
        var row = new CalendarRow
        {
            Date = item.dateTime, Opponent = opponent, Crest = opponent.sprite, Fixture = item, Day = day, TypeLabel = ThemedDay.Tag(day) ?? TypeLabel(season, item, home),
            Knockout = playOff, ChampionsLeague = season.isChampionsLeague() && !playOff, Town = TownOf(item.homeTeam),
        };
        // The label "CL" doesn't tell home from away as "HOME" and "AWAY" do, so the side is given
        // separately.
        if (row.ChampionsLeague) row.Side = SideOf(home);
        // A scorecard alone makes a match played, whatever its date. This comes before the next
        // fixture is compared, so a match with a card can't be shown as Next.
        if (season.getScorecardForMatchDay(item.matchNumber) is { } card) return Played(row, card, card.getMargin(), card.getMargin().winner, user, actions);
        row.Kind = current && item == next ? CalendarRowKind.Next : CalendarRowKind.Upcoming;
        // An unplayed match of the earlier season stays a plain row, without a start time or a
        // tap.
        if (!current) return row;
        Starts(row, item);
        // Group matches belong to no knockout round; CupTie passes rounds from 0, so -1 can't be
        // mistaken for one.
        if (season.isChampionsLeagueGroup()) row.OnTap = () => actions.OpenCup(-1);
        if (row.Kind != CalendarRowKind.Next) return row;
        (row.Done, row.Conditions, row.MatchNumber) = (true, Conditions(item), playOff ? null : MatchNumber(season, item, user));
        return row;
    }

    /// <summary>
    /// Finishes a row for both kinds of match. The winner comes as its own argument because a cup
    /// tie names its winner itself, whereas a league match takes it from the margin.
    /// </summary>
    private static CalendarRow Played(CalendarRow row, Scorecard card, Scorecard.Margin margin, Team? winner, Team user, CalendarActions actions)
    {
        (row.Kind, row.Done) = (CalendarRowKind.Played, true);
        // No result has to be asked first: with no winner it would otherwise pass for a tie.
        row.Tone = margin.noResult ? CalendarTone.Neutral : winner == null ? CalendarTone.Tie : winner == user ? CalendarTone.Win : CalendarTone.Loss;
        (row.Margin, row.Motm, row.OnTap) = (CalendarWords.Margin(winner == user, margin), Player.ShortName(card.MOTM?.profile?.playerName), () => actions.OpenScorecard(card));
        return row;
    }

    /// <summary>
    /// The tie must have a fixture, which Season checks before it calls.
    /// </summary>
    private static CalendarRow CupTie(KnockoutCup cup, int round, KnockoutCupTie tie, Team user, MatchDayCalendarItem? next, CalendarActions actions)
    {
        var fixture = tie.fixture!;
        var opponent = tie.opponentOf(user);
        // Town holds the opponent's division in the knockout cup and the home ground's town in the
        // champions league.
        var row = new CalendarRow
        {
            Date = fixture.dateTime, Opponent = opponent, Crest = opponent.sprite, Knockout = true, Cup = !cup.championsLeague,
            TypeLabel = cup.championsLeague ? ChampionsLeagueWords.Tag(round) : KnockoutCupWords.Tag(round, cup.roundCount),
            Side = SideOf(fixture.homeTeam == user), Town = cup.championsLeague ? TownOf(fixture.homeTeam) : $"Division {cup.divisionOf(opponent)}",
        };
        // The result is shown only when the tie is marked as played and its card has a second
        // innings; until then the row stays Next or Upcoming. A tied match passes no winner, which
        // Played turns into the Tie tone.
        if (tie is { isPlayed: true, scorecard: { secondInning: not null } card }) return Played(row, card, card.getMargin(), tie.tied ? null : tie.winner, user, actions);
        row.Done = fixture == next;
        (row.Kind, row.OnTap) = (row.Done ? CalendarRowKind.Next : CalendarRowKind.Upcoming, () => actions.OpenCup(round));
        Starts(row, fixture);
        if (row.Done) row.Conditions = Conditions(fixture);
        return row;
    }

    private static string SideOf(bool home) => home ? "Home" : "Away";

    /// <summary>A club needn't be named after its town.</summary>
    private static string TownOf(Team team) => team.location?.town ?? "";

    private static void Starts(CalendarRow row, MatchDayCalendarItem item)
    {
        var time = MatchTime.Of(item);
        (row.Start, row.StartSky) = (MatchTime.StartText(time), MatchTime.SkyOf(time));
    }

    /// <summary>
    /// Play-offs are asked first, so a play-off in a champions league season is labelled with its
    /// stage and not "CL".
    /// </summary>
    private static string TypeLabel(Season season, MatchDayCalendarItem item, bool home) => !IsLeagueMatch(item)
        ? PlayoffQualificationSummary.StageName(PlayoffQualificationSummary.StageOf(season, item), false).ToUpperInvariant()
        : season.isChampionsLeague() ? "CL" : home ? "HOME" : "AWAY";

    private static CalendarConditions Conditions(MatchDayCalendarItem item)
    {
        var pitch = item.getPitchConditions();
        // Without weather the match counts as sunny and the temperature starts from 0; without a
        // pitch its name is empty.
        return new(item.weatherConditions?.isSunny() ?? true, RainRules.RainDue(item), MatchTime.ShownTemperature(item.weatherConditions?.temperature ?? 0, MatchTime.Of(item)),
            MatchTime.SkyOf(MatchTime.Of(item)) == MatchTime.Sky.Moon, MatchPreviewRules.PitchArt(pitch), pitch?.Name ?? "");
    }

    /// <summary>
    /// Only for league matches. The third of 14 has index 2 and gives "Match 3 of 14"; a play-off
    /// isn't in the list, so its index of -1 would give "Match 0".
    /// </summary>
    private static string MatchNumber(Season season, MatchDayCalendarItem item, Team user)
    {
        var matches = season.getPlayerCalendar(user).FindAll(IsLeagueMatch);
        return $"Match {matches.IndexOf(item) + 1} of {matches.Count}";
    }

    // ---- the hero -----------------------------------------------------------------------------------

    private static CalendarHero Hero(Game game, Season season, Team user, MatchDayCalendarItem? next)
    {
        if (next == null) return Complete(game, season, user);
        // Tagged means that the words name a stage or round instead of a match number. Play-offs
        // start so; a cup tie joins them below.
        bool home = next.homeTeam == user, playOff = next.matchType.isLeaguePlayoffMatch(), tagged = playOff, inLeagueOfChampions = season.isChampionsLeague() && !playOff;
        var opponent = home ? next.awayTeam : next.homeTeam;
        var day = ThemedDay.Of(game, next);
        // Keeps the first letter and lowers the rest, so "HOME" gives "Home". The label must not
        // be empty. The sentence is used only for a tagged match.
        string label = ThemedDay.Tag(day) ?? TypeLabel(season, next, home), sentence = label[..1] + label[1..].ToLowerInvariant();
        // A fixture found in the current cup replaces both label and sentence, even those of a
        // themed day.
        if (game.knockoutCupManager?.current is { } cup && cup.locate(next, out int round, out _))
        {
            (label, sentence) = cup.championsLeague ? (ChampionsLeagueWords.Tag(round), ChampionsLeagueWords.Competition(round))
                : (KnockoutCupWords.Tag(round, cup.roundCount), KnockoutCupWords.Competition(round, cup.roundCount));
            tagged = true;
        }
        // Empty for tagged matches, which name their competition themselves. Otherwise it leads a
        // line such as "Group B · Match 2 of 6".
        string group = !inLeagueOfChampions || tagged ? "" : game.knockoutCupManager?.cupOf(season)?.userGroup is { } ours ? $"Group {ours.name} · " : "Champions League · ";
        // These three stages share the badge "PLAY-OFF"; any other stage shows its own label.
        bool early = playOff && PlayoffQualificationSummary.StageOf(season, next)
            is (PlayoffQualificationSummary.Stage.Qualifier1 or PlayoffQualificationSummary.Stage.Eliminator or PlayoffQualificationSummary.Stage.Qualifier2);
        string what = tagged ? sentence : group + (ThemedDay.Name(day) is { } name ? name + " · " : "") + MatchNumber(season, next, user);
        return new()
        {
            Kind = home ? CalendarHeroKind.Home : CalendarHeroKind.Away, Day = day, UserCrest = user.sprite, OpponentCrest = opponent.sprite, Conditions = Conditions(next),
            Badge = !tagged && !inLeagueOfChampions && day == ThemedDay.Day.None ? "NEXT MATCH" : "NEXT · " + (early ? "PLAY-OFF" : label),
            TeamColour = ClubColours.Shown(opponent)?.color ?? Palette.Action, Time = MatchTime.Of(next), ChampionsLeague = MatchTime.IsChampionsLeague(next), Name = opponent.name,
            When = $"{CalendarWords.LongDate(next.dateTime)} · {MatchTime.StartText(MatchTime.Of(next))} · {what}",
            Sub = home ? $"{label} · {TownOf(user)}" : $"AWAY DAY · {TownOf(opponent)}",
        };
    }

    private static CalendarHero Complete(Game game, Season season, Team user)
    {
        bool over = season.isEndOfSeason();
        string place = CalendarWords.Ordinal(season.getUserTeamLeaguePosition());
        int noResults = season.getGamesNoResultFor(user), division = season.division.divisonNumber;
        // The first title that holds wins, so a play-off win hides a first place, and "Finished"
        // is left for when nothing else fits. Promotion counts down: from Division 3 to Division
        // 2. Matches without result appear in the record only when there are some.
        return new()
        {
            Kind = CalendarHeroKind.Complete, Badge = "SEASON COMPLETE", Name = user.name, UserCrest = user.sprite, TrophyResource = season.isChampionsLeague() ? ChampionsCup : Gold,
            Title = over && season.division.arePlayoffsSupported() && season.didUserTeamWinPlayOffs() ? "Play-off champions"
                : season.isChampionsLeague() && season.didUserTeamWinChampionsLeague() ? "Champions League winners"
                : over && season.division.isFirstDivision() && season.getDivisionOneChampions() == user ? "League champions"
                : season.isChampionsLeagueGroup() ? ChampionsLeagueOutcome(game, season) : "Finished " + place,
            TitleSub = season.isUserTeamPromoted() ? $"Promoted to Division {division - 1}" : !season.isChampionsLeague() && !season.division.isLastDivision() && season.isUserTeamRelegated()
                ? $"Relegated to Division {division + 1}" : season.division.printableDivsionTitle,
            Sub = $"{season.getGamesWonFor(user)}W · {season.getGamesLostFor(user)}L · {season.getGamesTiedFor(user)}T · {(noResults > 0 ? noResults + "NR · " : "")}{place} of {season.teams.Count}",
        };
    }

    /// <summary>
    /// A year without a run is worded as round -1, not won.
    /// </summary>
    private static string ChampionsLeagueOutcome(Game game, Season season) =>
        game.knockoutCupManager?.championsLeagueRunFor(season.year) is { } run ? ChampionsLeagueWords.Outcome(run.lastRound, run.won) : ChampionsLeagueWords.Outcome(-1, false);
}
