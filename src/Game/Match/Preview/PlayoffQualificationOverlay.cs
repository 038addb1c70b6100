using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Tells of a knockout match ahead, or of news from the cup, in plain words for now.</summary>
public static class PlayoffQualificationOverlay
{
    public static AlertOverlay load(MatchDayCalendarItem fixture)
    {
        var season = GameManager.currentSeason;
        var stage = PlayoffQualificationSummary.StageOf(season, fixture);
        var rival = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
        return NoticeOverlay.load(PlayoffQualificationSummary.Title(stage, secondChance: false),
            $"{PlayoffQualificationSummary.Competition(stage, season.division.divisonNumber)} against {rival.name}.");
    }

    /// <summary>None when the cup has nothing to tell. The news is told once.</summary>
    public static AlertOverlay? ShowCup(KnockoutCup cup)
    {
        int notice = cup.notice, round = cup.userLastRound;
        cup.notice = KnockoutCup.NOTICE_NONE;
        if (notice == KnockoutCup.NOTICE_NONE) return null;
        if (cup.isUserOutInGroup) return NoticeOverlay.load(ChampionsLeagueWords.DrawTitle(notice, round), "The group stage was as far as it went.");
        if (cup.userTie(round) is not { } tie) return null;
        string title = cup.championsLeague ? ChampionsLeagueWords.DrawTitle(notice, round) : KnockoutCupWords.DrawTitle(notice, round, cup.rounds.Count);
        return NoticeOverlay.load(title, tie.isPlayed ? "" : $"{tie.fixture!.homeTeam.name} against {tie.fixture.awayTeam.name}.");
    }
}
