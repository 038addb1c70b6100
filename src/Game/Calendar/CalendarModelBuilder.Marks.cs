/*
 * Makes the calendar's rows for what isn't a fixture of the club, and the career list of past
 * seasons. Milestones, CupDoor and Intake each derive rows from the season, cup or academy and
 * return nothing when there is nothing to show. WindowLines instead inserts into a list that must
 * already hold the match rows. Career walks the years from newest to oldest, has History sum up
 * each season with the help of the two outcome methods, and lets CupLine add the domestic cup
 * before it counts the wins.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What stands in the calendar besides matches: play-offs and rounds to come, the youth intake, the transfer window.</summary>
public static partial class CalendarModelBuilder
{
    /// <summary>The key of the trophy that a season's league is played for.</summary>
    public static string TrophyOf(Season season) => season.isChampionsLeague() ? "champions-cup" : $"league-d{season.division.divisonNumber}";

    /// <summary>
    /// Gives the knockout rounds that are still ahead. A round whose fixture exists is left out,
    /// because the match has a row of its own.
    /// </summary>
    private static List<CalendarRow> Milestones(Season season, KnockoutCup? cup, Team user, List<MatchDayCalendarItem> fixtures)
    {
        // A finished season has nothing ahead, except a Champions League group season, whose
        // knockout rounds are played in the cup after it.
        if (season.isEndOfSeason() && !season.isChampionsLeagueGroup()) return [];
        string trophy = TrophyOf(season);
        var date = season.getPlayoffsDateTime();
        // Any fixture that isn't a league match means that the first knockout round is drawn. The
        // final is checked by itself, since it can still be open after that.
        bool drawn = fixtures.Exists(fixture => !IsLeagueMatch(fixture)), finalDrawn = fixtures.Exists(fixture => season.getKnockoutStage(fixture) == Kestova.Career.Season.KnockoutStage.Final);
        var marks = new List<CalendarRow>();
        if (season.isChampionsLeagueGroup())
        {
            // No rounds are promised without a Champions League cup, once the club is out in the
            // group or a knockout round, or when it has won.
            if (cup is not { championsLeague: true, isUserOutInGroup: false, isUserOut: false, didUserWin: false }) return [];
            // Starts after the last round the club reached. From -1 it begins at round 0, which
            // alone depends on the group table and so shows the standing; from 0 in a cup of three
            // rounds it lists rounds 1 and 2.
            for (int round = cup.userLastRound + 1; round < cup.roundCount; round++)
                marks.Add(round == 0 ? Milestone(season, user, ChampionsLeagueWords.RoundName(0), cup.rounds[0].date, trophy, false, 2)
                    : Plain(ChampionsLeagueWords.RoundName(round), cup.rounds[round].date, trophy, ChampionsLeagueWords.MilestoneRule(round)));
        }
        else if (season.division.arePlayoffsSupported())
        {
            if (!drawn) marks.Add(Milestone(season, user, "Promotion play-off", date, trophy, false, 2));
        }
        else if (season.isChampionsLeague())
        {
            if (!drawn) marks.Add(Milestone(season, user, "Semi-finals", date, trophy, false, 4));
            // The final is set three days after the semi-finals' date.
            if (!finalDrawn) marks.Add(Milestone(season, user, "Final", date.AddDays(3), trophy, true, 4));
        }
        else if (season.isTitlePlayOffDivision())
        {
            if (!drawn) marks.Add(Milestone(season, user, "Play-offs", date, trophy, false, 4));
            // Stays a plain row: the way here leads through a qualifier, so the league table says
            // nothing direct about it.
            if (!finalDrawn) marks.Add(Plain("Final", season.getKnockoutDateTime(Kestova.Career.Season.KnockoutStage.Final), trophy, "Win a qualifier to get here"));
        }
        return marks;
    }

    private static CalendarRow Plain(string title, DateTime date, string trophy, string rule) =>
        new() { Kind = CalendarRowKind.Milestone, Date = date, Title = title, TrophyKey = trophy, Rule = rule };

    /// <param name="qualifying">Places that do.</param>
    private static CalendarRow Milestone(Season season, Team user, string title, DateTime date, string trophy, bool final, int qualifying)
    {
        // The club itself is left out, so the entry at qualifying - 1 is the rival to stay ahead
        // of. For two places and rivals on 12, 10 and 8 points that is the one with 10: whoever
        // beats it has at most one rival above. With too few rivals the lookup gives zero.
        var rivals = season.teams.Where(team => team != user).Select(season.getPoints).OrderDescending().ToList();
        string rule = CalendarWords.MilestoneLine(final, qualifying, season.getGamesPlayedBy(user), season.getUserTeamLeaguePosition(), season.getPoints(user),
            rivals.ElementAtOrDefault(qualifying - 1), out var standing, out bool isIn);
        var row = Plain(title, date, trophy, rule);
        (row.Standing, row.StandingIn) = (standing, isIn);
        return row;
    }

    /// <summary>The cup's one row while the club waits to join it, or after it went out.</summary>
    private static CalendarRow? CupDoor(KnockoutCup? cup, CalendarActions actions)
    {
        // Only for a domestic cup that has rounds and that the club enters at some point.
        if (cup is not { championsLeague: false, roundCount: > 0, userEntryRound: >= 0 }) return null;
        int last = cup.userLastRound, count = cup.roundCount;
        bool waiting = last < 0;
        // Once the club has joined, its ties have their own rows, so this one returns only after
        // it went out with rounds still to come. In a cup of five, going out in round index 3
        // gives a row, and losing the final at index 4 gives none.
        if (!waiting && (!cup.isUserOut || last + 1 >= count)) return null;
        // The last round is the final, so its first tie names the cup winner. Until that round is
        // complete there is no name, and the row doesn't count as done.
        string? winner = !waiting && cup.rounds[^1].isComplete ? cup.rounds[^1].ties[0].winner?.name : null;
        var (title, rule) = KnockoutCupWords.CalendarDoor(waiting, waiting ? cup.userEntryRound : last, count, winner);
        // Dated by the club's entry round while it waits, afterwards by the final.
        var row = Plain(title, cup.rounds[waiting ? cup.userEntryRound : count - 1].date, CupKey, rule);
        // A negative index means no round is current, and the tap then opens the last one. The
        // round is fixed when the row is built, not when it is tapped.
        int round = cup.currentRoundIndex < 0 ? count - 1 : cup.currentRoundIndex;
        (row.Cup, row.Done, row.OnTap) = (true, winner != null, () => actions.OpenCup(round));
        return row;
    }

    private static CalendarRow? Intake(Game game, Season season, List<MatchDayCalendarItem> fixtures)
    {
        if (game.youthAcademyManager is not { } academy || season.isChampionsLeague()) return null;
        var matches = fixtures.Where(IsLeagueMatch).OrderBy(fixture => fixture.dateTime).ToList();
        int round = academy.intakeRound();
        // Intake rounds count from 1, so round 5 is the match at index 4 in date order. A season
        // with fewer league matches than that gets no row.
        if (round <= 0 || matches.Count < round) return null;
        bool arrived = academy.hasHadIntakeThisSeason();
        string rule = CalendarWords.IntakeLine(arrived, academy.currentIntake().Count, YouthAcademyRules.SizeMin, YouthAcademyRules.SizeMax, out var standing);
        // An intake that is due already counts as done, but the photo waits until it has arrived
        // and shows at most three of the youngsters.
        return new()
        {
            Kind = CalendarRowKind.Intake, Date = matches[round - 1].dateTime, Title = "Youth intake", Rule = rule, Standing = standing, Done = arrived || academy.isIntakeDue(),
            Shirt = ClubColours.Shown(game.playerTeam),
            Youngsters = arrived ? [.. academy.currentIntake().Take(3).Select(youngster => new IntakeTeamPhoto.Face(youngster.player!.profile!.getCustomAvatar(), youngster.player!.age))] : null,
        };
    }

    /// <summary>The window opens before the first league match and shuts after it.</summary>
    private static void WindowLines(Game game, Season season, List<MatchDayCalendarItem> fixtures, List<CalendarRow> rows, CalendarActions actions)
    {
        // MinBy gives null for a list without league matches, and the pattern then ends the method
        // as well.
        if (!TransferMarket.Live || season.isChampionsLeague() || fixtures.Where(IsLeagueMatch).MinBy(fixture => fixture.dateTime) is not { } match) return;
        // Finds the row by its fixture, so the match rows must be in the list before this runs;
        // without that row no lines are added.
        int at = rows.FindIndex(row => row.Fixture == match), left = TransferMarket.MatchesLeftInWindow(game);
        if (at < 0) return;
        // The window still counts as open while it is shutting, even with no match left in it.
        bool open = left >= 1 || TransferMarket.Shutting(game);
        var shut = new CalendarRow { Kind = CalendarRowKind.Window, Date = match.dateTime, Title = open ? CalendarWords.WindowShuts : CalendarWords.WindowShut, WindowLast = left == 1, Done = !open };
        if (!open && TransferMarketView.DealsDone(game) is > 0 and var deals) (shut.Deals, shut.OnTap) = (utils.countOf(deals, "deal"), actions.OpenTransferNews);
        // The later row goes in first. With the match at 3, this lands at 4 and the opening line
        // then at 3, which leaves opening, match, shutting at 3, 4 and 5. The other way round both
        // lines would stand before the match. Indices into the list taken before this call are no
        // longer right after it.
        rows.Insert(at + 1, shut);
        // The opening is in the past either way; only a tap to the market depends on the window
        // being open.
        rows.Insert(at, new() { Kind = CalendarRowKind.Window, Date = match.dateTime, Title = CalendarWords.WindowOpens, Done = true, OnTap = open ? actions.OpenMarket : null });
    }

    // ---- the career ---------------------------------------------------------------------------------

    public static CalendarCareerModel Career(Game game, CalendarActions actions)
    {
        // Years are kept as a set because one year can hold several seasons, such as a league and
        // a Champions League, and should count once.
        var (seasons, years, user) = (new List<CalendarSeasonHistory>(), new HashSet<int>(), game.playerTeam);
        int promotions = 0, titles = 0, cups = 0;
        for (int year = game.currentYear; year >= game.startingYear; year--)
        {
            // Reversed, so that a year's later seasons come first. Its first season is then the
            // last card added, which is the one that gets the year's events.
            foreach (var season in GameManager.seasons.Where(season => season.year == year).Reverse())
            {
                var card = History(game, season, user, actions);
                seasons.Add(card);
                years.Add(year);
                // A trophy key is set only for a title, so it serves as the mark of one.
                if (card.TrophyKey != null) titles++;
                if (season.isUserTeamPromoted()) promotions++;
                // Has to run before the next line, as it is what sets CupWon.
                if (!season.isChampionsLeague()) CupLine(game, season, card);
                if (card.CupWon) cups++;
            }
            // What happened stands below the year's own season.
            seasons.LastOrDefault()?.Events.AddRange(game.timelineManager.timeline.Where(item => item.year == year)
                .Select(item => item.description + (item.bannerText is { } more && !more.Equals(TimelineManager.trainingFacilityDesc, StringComparison.OrdinalIgnoreCase) ? " · " + more : "")));
        }
        // The last entry is read only when exactly one year was counted, so an empty career never
        // reaches the index.
        return new(CalendarWords.CareerLine(years.Count, promotions, titles, years.Count == 1 && seasons[^1].Current, cups), seasons);
    }

    private static CalendarSeasonHistory History(Game game, Season season, Team user, CalendarActions actions)
    {
        string record = CalendarWords.Record(season.getGamesWonFor(user), season.getGamesLostFor(user), season.getGamesTiedFor(user), season.getGamesNoResultFor(user));
        string points = $"{season.getPoints(user)} pts";
        // Starts with record and points, which stay for a finished season without a title. A
        // running season replaces them with points alone, a title with the record alone.
        var card = new CalendarSeasonHistory
        {
            Year = season.year, Division = season.division.printableDivsionTitle, Position = season.getTeamsSortedByPoints().IndexOf(user) + 1, Detail = $"{record} · {points}",
            OnTap = () => actions.OpenStandings(season),
        };
        // Checked before the end of the season: the club still has a knockout tie to play, so the
        // card stays current although the league part may be over.
        if (season.isChampionsLeagueGroup() && game.knockoutCupManager?.cupOf(season) is { userPendingFixture: not null } cup)
            (card.Current, card.Outcome, card.Detail) = (true, "Into " + ChampionsLeagueWords.RoundInWords(cup.userLastRound), points);
        else if (!season.isEndOfSeason())
        {
            // A season without a calendar can't tell its total, so the number played stands for
            // both, as in "6 of 6 played".
            int played = season.getGamesPlayedBy(user), all = season.calendar == null ? played : season.getPlayerCalendar(user).Count(IsLeagueMatch);
            (card.Current, card.Outcome, card.Detail) = (true, $"{played} of {all} played", points);
            // Before the first match the order of the table means nothing, so the place is set to
            // 0.
            if (played == 0) card.Position = 0;
        }
        else
        {
            bool isTitle;
            (card.Outcome, card.Tone, isTitle) = season.isChampionsLeague() ? ChampionsOutcome(game, season) : LeagueOutcome(season, user, card.Position);
            if (isTitle) (card.TrophyKey, card.Detail) = (TrophyOf(season), record);
        }
        return card;
    }

    private static (string, CalendarTone, bool IsTitle) ChampionsOutcome(Game game, Season season)
    {
        if (season.didUserTeamWinChampionsLeague()) return ("Champions League winners", CalendarTone.Win, true);
        // A season with a group takes its words from the cup. Having a knockout run there sets the
        // tone between a win and a plain exit.
        if (season.isChampionsLeagueGroup())
            return (ChampionsLeagueOutcome(game, season), game.knockoutCupManager?.championsLeagueRunFor(season.year) != null ? CalendarTone.Tie : CalendarTone.Neutral, false);
        return season.hasChampionsLeagueKnockout() && season.isUserTeamInChampionsLeagueKnockout() ? ("Lost in the knockouts", CalendarTone.Tie, false)
            : ("Out in the league phase", CalendarTone.Neutral, false);
    }

    /// <summary>
    /// The first match wins, so the tests go from the best outcome down. A play-off winner may also
    /// count as promoted, and would lose the title and its trophy if that were asked first.
    /// </summary>
    private static (string, CalendarTone, bool IsTitle) LeagueOutcome(Season season, Team user, int place)
    {
        bool first = season.division.isFirstDivision(), hasPlayOffs = season.division.arePlayoffsSupported();
        if (hasPlayOffs && season.didUserTeamWinPlayOffs()) return ("Promoted as champions", CalendarTone.Win, true);
        if (first && season.getDivisionOneChampions() == user) return ("League champions", CalendarTone.Win, true);
        if (first && GoesToChampionsLeague(season, user, place)) return ("Into the Champions League", CalendarTone.Win, false);
        if (season.isUserTeamPromoted()) return ("Promoted", CalendarTone.Win, false);
        if (!season.division.isLastDivision() && season.isUserTeamRelegated()) return ("Relegated", CalendarTone.Loss, false);
        if (first && season.hasTitlePlayOff() && place <= 4) return ("Lost in the play-off", CalendarTone.Tie, false);
        // Second place in a division with play-offs and no promotion means a lost play-off; third
        // place there reads "Stayed up".
        return hasPlayOffs && place <= 2 ? ("Lost the play-off", CalendarTone.Tie, false) : ("Stayed up", CalendarTone.Neutral, false);
    }

    /// <summary>With a title play-off its result counts, not the table alone; a folded season tells by the one that followed.</summary>
    private static bool GoesToChampionsLeague(Season season, Team user, int place)
    {
        if (!GameManager.app.hasChampionsLeague()) return false;
        int places = ChampionsLeague.getNumCLSpotsForCurrentLeague();
        // Without a title play-off the table decides: with four places, fourth goes and fifth
        // doesn't.
        if (!season.hasTitlePlayOff()) return place <= places;
        // The qualifiers are worked out only while the season has its calendar; otherwise the
        // answer comes from clubWentFrom alone.
        return (season.calendar != null && ChampionsLeague.qualifiers(season, places).Contains(user)) || ChampionsLeague.clubWentFrom(season);
    }

    private static void CupLine(Game game, Season season, CalendarSeasonHistory card)
    {
        if (game.knockoutCupManager is not { } manager) return;
        var cup = manager.cupOf(season);
        // Once the cup is over for the club, or is no longer held, the saved run tells the story.
        // Without a run that entered the cup, the card keeps no line and no win.
        if (cup == null || cup.isUserOut || cup.didUserWin)
        {
            if (manager.runFor(season.year) is { entryRound: >= 0 } run) (card.CupLine, card.CupWon) = (KnockoutCupWords.CareerLine(run), run.won);
            return;
        }
        if (cup.userEntryRound < 0) return;
        int last = cup.userLastRound;
        // While the club waits, its entry round is named instead of a reached one. Entering at 2,
        // a last round of -1 gives round 2 as waiting, and a last round of 2 gives round 2 as the
        // first one played.
        card.CupLine = KnockoutCupWords.CareerLineInProgress(last < 0 ? cup.userEntryRound : last, cup.roundCount, last < 0, last == cup.userEntryRound);
    }
}
