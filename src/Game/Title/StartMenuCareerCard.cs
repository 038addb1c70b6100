using System.Runtime.CompilerServices;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// One saved career in a few ready words. It is built from careers that nobody has opened, so it must never
/// ask for the open one, nor call what does. The words on matches stand in StartMenuCareerCard.Match.cs.
/// </summary>
public sealed partial class StartMenuCareerCard
{
    public enum FormResult { Win = 0, Loss = 1, Drawn = 2, NoResult = 3 }

    public enum LiveState { Playing = 0, InningsBreak = 1, SuperOver = 2 }

    public const string Live = "LIVE", InningsBreak = "Innings break", SuperOver = "Super over", AboutToStart = "About to start";

    private const string Next = "NEXT", Done = "DONE", SeasonDone = "Season complete · New season ready";

    // Careers are large: a card must not keep one alive.
    private static readonly ConditionalWeakTable<Game, StrongBox<StartMenuCareerCard?>> built = [];

    public readonly string club;
    public readonly string details;
    public readonly string? crest;

    /// <summary>"3RD OF 8", or "RUNNERS-UP" after a Champions League; none before the first result.</summary>
    public readonly string? position;

    /// <summary>The last five results, oldest first.</summary>
    public readonly List<FormResult> form;
    public readonly string? nextLabel;
    public readonly string? opponentCrest;
    public readonly string? hook;
    public readonly string? hookWithoutDay;

    /// <summary>The career was saved in the middle of a match.</summary>
    public bool live;
    public VornColor? clubColour;

    /// <summary>The next match is the knockout cup's final.</summary>
    public bool cupFinal;
    public bool championsLeague;

    /// <summary>What the user's club still needs in a chase that is on; else 0.</summary>
    public int chaseRuns, chaseBalls;

    public StartMenuCareerCard(string club, string details, string? crest, string? position, List<FormResult> form, string? nextLabel,
        string? opponentCrest, string? hook, string? hookWithoutDay)
    {
        (this.club, this.details, this.crest, this.position, this.form) = (club, details, crest, position, form);
        (this.nextLabel, this.opponentCrest, this.hook, this.hookWithoutDay) = (nextLabel, opponentCrest, hook, hookWithoutDay);
    }

    /// <summary>The same card, with what tells two states of one career apart.</summary>
    public StartMenuCareerCard With(Game saved, int? coins) =>
        new(club, $"{details}\n{StateOf(saved, coins)}", crest, position, form, nextLabel, opponentCrest, hook, hookWithoutDay);

    public static string StateOf(Game saved, int? coins)
    {
        int played = VornAnalytics.careerMatchesPlayed(saved);
        string state = $"{utils.countOf(played, "match")} · {utils.getMoneyForDisplayShort(saved.bankBalance)}";
        return coins is { } count ? $"{state} · {utils.countOf(count, "coin")}" : state;
    }

    /// <summary>The card of the career that the title page reads ahead; the same one until that reads another.</summary>
    public static StartMenuCareerCard? Preloaded() => SaveGameAppStateDefinition.definition.PreloadedCareer is { } career
        ? built.GetValue(career, saved => new(Build(saved))).Value
        : null;

    public static StartMenuCareerCard? Build(Game? saved)
    {
        if (saved?.league?.playerTeam is not { name.Length: > 0 } club || saved.seasonManager?.currentSeason is not { division: { } division } season) return null;
        var (cupTie, final) = PendingCupFixture(saved, season);
        bool over = SeasonIsOver(season), nothingLeft = over && cupTie == null;
        var results = LeagueResults(season, club);
        var match = LiveMatch(saved, club);
        bool live = match.label != null, shownIsCup = false;
        if (!live) (match, shownIsCup) = NextMatch(season, club, cupTie, over, nothingLeft);
        return new(club.name, $"Season {saved.currentYear} · {division.printableDivsionTitle}", Crest(club),
            (nothingLeft ? ChampionsOutcome(saved, season, club) : null) ?? Position(season, club, results, nothingLeft),
            Form(saved, season, club), match.label, match.crest, match.line, match.shortLine)
        {
            live = live,
            clubColour = club.color,
            cupFinal = shownIsCup && final && !division.isChampionsLeague(),
            championsLeague = division.isChampionsLeague() && (live || match.label == Next),
            chaseRuns = match.runs,
            chaseBalls = match.balls,
        };
    }

    /// <summary>The tie that the user's club has still to play, and whether it is the final.</summary>
    private static (MatchDayCalendarItem? Fixture, bool Final) PendingCupFixture(Game saved, Season season)
    {
        if (saved.knockoutCupManager?.cupOf(season)?.rounds is not { } rounds) return default;
        foreach (var round in rounds)
            if (round.ties.Find(tie => tie is { fixture: not null, winner: null }) is { } tie) return (tie.fixture, round == rounds[^1]);
        return default;
    }

    private static bool SeasonIsOver(Season season)
    {
        try { return season.isEndOfSeason(); }
        catch (Exception) { return false; }
    }

    private static List<Scorecard> LeagueResults(Season season, Team club) =>
        [.. season.scorecards.Where(card => card.SCORECARD_STATE == Scorecard.State.MATCH_ENDED && card.matchDayItem?.matchType?.isLeagueMatch() == true
            && card.isTeamPlaying(club)).OrderBy(card => card.matchDayItem.matchNumber)];

    private static string? Crest(Team team) => string.IsNullOrEmpty(team.spriteName) ? null : team.spriteName;

    private static string? Position(Season season, Team club, List<Scorecard> results, bool over)
    {
        if (results.Count == 0) return null;
        int place;
        try { place = season.getTeamsSortedByPoints().IndexOf(club) + 1; }
        catch (Exception) { return null; }
        if (place == 0) return null;
        string ordinal = MatchEndSummary.Ordinal(place).ToUpperInvariant();
        return over ? "FINISHED " + ordinal : season.division.teams.Count > 0 ? $"{ordinal} OF {season.division.teams.Count}" : ordinal;
    }

    /// <summary>A finished Champions League isn't won by the place in the group; none after any other season.</summary>
    private static string? ChampionsOutcome(Game saved, Season season, Team club)
    {
        if (saved.knockoutCupManager?.cupOf(season) is not { championsLeague: true, rounds: { } rounds }) return null;
        int last = rounds.FindLastIndex(round => Tie(round) != null);
        return ChampionsLeagueWords.Outcome(last, won: last >= 0 && Same(Tie(rounds[last])!.winner, club)).ToUpperInvariant();

        KnockoutCupTie? Tie(KnockoutCupRound round) => round.ties.Find(tie => Same(tie.home, club) || Same(tie.away, club));
    }

    private static List<FormResult> Form(Game saved, Season season, Team club) => [.. ClubResults.LastFive(saved, season, club).Select(letter => letter switch
    {
        'W' => FormResult.Win,
        'L' => FormResult.Loss,
        'N' => FormResult.NoResult,
        _ => FormResult.Drawn,
    })];
}
