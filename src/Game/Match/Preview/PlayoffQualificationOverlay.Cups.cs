/*
 * Fills the popup with news of a knockout cup. ShowCup takes the notice from the cup, opens the
 * popup and chooses between BuildGroupOut, for a user who is out in the group, and BuildCup, for a
 * tie. Both stack the shared parts from top to bottom by adding each height to y, and end with the
 * buttons, which size the panel. The small methods below them find the words for the two cards and
 * for the coach.
 */
using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class PlayoffQualificationOverlay
{
    /// <summary>None when the cup has nothing to tell. The news is told once.</summary>
    public static PlayoffQualificationOverlay? ShowCup(KnockoutCup cup)
    {
        // Kept here because the cup forgets it on the next line, while the popup and looksAway
        // still need it.
        int notice = cup.notice;
        cup.notice = KnockoutCup.NOTICE_NONE;
        if (notice == KnockoutCup.NOTICE_NONE) return null;
        // The notice was cleared, so the game is marked to be saved even when no popup follows.
        SaveGameCheckpoint.yesPleaseSave = true;
        // Without a group exit there must be a tie of the user to show; BuildCup relies on that.
        // The notice stays cleared here.
        if (!cup.isUserOutInGroup && cup.userTie(cup.userLastRound) == null) return null;
        var popup = Opened();
        // Gives the notice back to the cup when the user leaves for a squad, so that the next call
        // tells it again.
        popup.looksAway = () => cup.notice = notice;
        popup.Fill(() =>
        {
            if (cup.isUserOutInGroup) popup.BuildGroupOut(cup);
            else popup.BuildCup(cup, notice, cup.userTie(cup.userLastRound)!);
        });
        return popup;
    }

    private void BuildCup(KnockoutCup cup, int notice, KnockoutCupTie tie)
    {
        Team user = GameManager.currentGame.playerTeam, opponent = tie.opponentOf(user);
        int round = cup.userLastRound, count = cup.roundCount;
        // The round counts from 0: with 4 rounds in the Champions League, rounds 0 to 2 are drawn
        // and round 3 is not. The flag has to be set before SideCards and Coach, which leave out
        // their own entrance when a draw will play.
        bool isOver = notice is KnockoutCup.NOTICE_OUT or KnockoutCup.NOTICE_WINNERS, champions = cup.championsLeague;
        // The last two of the Champions League need no draw.
        drawing = !isOver && !(champions && round >= count - 1);
        var season = GameManager.currentSeason;
        string? summary = champions ? ChampionsLeagueWords.DrawSummary(notice, round) : KnockoutCupWords.DrawSummary(notice, round, count, cup.userDivision);
        float y = Head(champions ? ChampionsLeagueWords.Competition(round) : KnockoutCupWords.Competition(round, count),
            champions ? ChampionsLeagueWords.DrawTitle(notice, round) : KnockoutCupWords.DrawTitle(notice, round, count), summary, notice == KnockoutCup.NOTICE_JOINS ? Muted : Done);
        // Head sets the text and size of the title but not its colour.
        if (notice == KnockoutCup.NOTICE_OUT) title!.Color = Lost;
        y += Road(champions ? ChampionsLeagueWords.DrawRoad(notice, round, "champions-cup") : KnockoutCupWords.DrawRoad(notice, round, count, "knockout-cup"), y) + Gap;
        y += SideCards([user, opponent], [Above(user), Above(opponent)], [Came(user), Came(opponent)], y) + Gap;

        // Counts the rounds up to this one that the user won. A round without a tie of his gives
        // null and counts for nothing, so a club that entered in round 1 and won it has 1 after
        // it.
        int wins = Enumerable.Range(0, round + 1).Count(each => cup.userTie(each)?.winner == user);
        var date = cup.rounds[round].date;
        y += Coach(champions
            ? ChampionsLeagueWords.CoachLine(notice, opponent.name, WordOn(cup, season, user, opponent), tie.home == user, date, wins + season.getGamesWonFor(user), cup.userEarned)
            : KnockoutCupWords.CoachLine(notice, round, count, opponent.name, cup.userDivision, cup.divisionOf(opponent), tie.home == user, date, wins, cup.userEarned,
                KnockoutCupIntro.Chance(user, opponent)),
            y) + Gap;
        // Winners get only the popup's own button, as no draw follows.
        if (notice == KnockoutCup.NOTICE_WINNERS) Buttons(y, null, null);
        else Buttons(y, "See the draw", () => { if (drawing) KnockoutCupScene.OpenJustDrawn(round); else KnockoutCupScene.Open(round); });
        // Comes last, because it takes hold of the cards and bubbles that SideCards and Coach have
        // just made.
        if (drawing) PlayDraw();

        string Above(Team club) => TownAnd(club, champions ? club.location?.country.name ?? "" : $"Division {cup.divisionOf(club)}");

        // Once the tie is over a card tells its result, before that how the club got here. Only
        // round 0 of the Champions League looks to the group, and a club without one falls back to
        // CameLine.
        string Came(Team club) => isOver ? AfterLine(tie, club, user, round, count)
            : !champions ? CameLine(cup, club, round, count)
            : round == 0 && cup.groupOf(club) is { } group ? ChampionsLeagueWords.CameThrough(cup.groupPlace(club, season), group.name) : CameLine(cup, club, round, count);
    }

    /// <summary>
    /// Needs a group of the user, a table of at least two teams and a match he has played. It
    /// leaves drawing at false, so the cards and the coach come in by themselves.
    /// </summary>
    private void BuildGroupOut(KnockoutCup cup)
    {
        var (user, season, group) = (GameManager.currentGame.playerTeam, GameManager.currentSeason, cup.userGroup!);
        var table = cup.groupTable(group, season);
        var last = season.getLastGameScorecardForTeam(user)!;
        // The card beside the user's is the club he met last, whatever its place in the group.
        var opponent = last.opponentOf(user);
        float y = Head(ChampionsLeagueWords.CompetitionGroup(group.name), ChampionsLeagueWords.DrawTitle(KnockoutCup.NOTICE_OUT, 0), Place(user), Muted);
        title!.Color = Lost;
        y += Road(ChampionsLeagueWords.GroupOutRoad("champions-cup"), y) + Gap;
        // That club either goes into the first round, when the cup lists it with entry round 0, or
        // shows its place in the group.
        string theirs = cup.clubFor(opponent)?.entryRound == 0 ? "Into " + ChampionsLeagueWords.RoundInWords(0) : Place(opponent);
        y += SideCards([user, opponent], [Above(user), Above(opponent)], [CalendarWords.Margin(last.getWinningTeamOrNullIfTie() == user, last.getMargin()), theirs], y) + Gap;
        y += Coach(ChampionsLeagueWords.GroupOutLine(ClubShortName.Of(table[0].team), ClubShortName.Of(table[1].team), season.getGamesWonFor(user), cup.userEarned), y) + Gap;
        // There is no round to show here, so -1 is passed in place of a round's index.
        Buttons(y, "See the group", () => KnockoutCupScene.Open(-1));

        string Place(Team club) => ChampionsLeagueWords.PlaceInGroup(cup.groupPlace(club, season), group.name);

        static string Above(Team club) => TownAnd(club, club.location?.country.name ?? "");
    }

    /// <summary>
    /// The dot stands only between two texts: a town and "Division 2" are joined by it, while
    /// without a town "Division 2" stands alone. SideCards breaks a long line at this very dot.
    /// </summary>
    private static string TownAnd(Team club, string more) => ClubShortName.Town(club) is { Length: > 0 } town && more.Length > 0 ? $"{town} · {more}" : ClubShortName.Town(club) + more;

    /// <summary>How the tie ended for a club.</summary>
    private static string AfterLine(KnockoutCupTie tie, Team club, Team user, int round, int count)
    {
        bool won = tie.winner == club, isLast = round >= count - 1;
        // The user's card gives the margin, the other one only where its club went.
        if (club == user) return PlayoffQualificationSummary.Margin(won, tie.tied, tie.marginRuns, tie.marginWickets, tie.decidedBySuperOver);
        // With 4 rounds, the winner of round 1 goes into round 2, while round 3 gives "Winners"
        // and "Runners-up".
        return won ? isLast ? "Winners" : "Into " + KnockoutCupRules.RoundInWords(round + 1, count) : isLast ? "Runners-up" : "Out";
    }

    /// <summary>How a club came into the round.</summary>
    private static string CameLine(KnockoutCup cup, Team club, int round, int count)
    {
        // Looks for the tie the club won one round earlier. Round 0 has none before it and must
        // not reach for index -1.
        var before = round == 0 ? null : cup.rounds[round - 1].ties.Find(tie => tie.winner == club);
        // A club that did not win its way here, or whose entry round is this one, gets the words
        // for an entrant; the zeros and the empty name only fill the places of a tie.
        return before == null || cup.clubFor(club) is not { } entry || entry.entryRound == round
            ? KnockoutCupWords.HowTheyGotHere(true, round, count, "", false, 0, 0, false)
            : KnockoutCupWords.HowTheyGotHere(false, round, count, before.opponentOf(club).name, before.tied, before.marginRuns, before.marginWickets, before.decidedBySuperOver);
    }

    private static string WordOn(KnockoutCup cup, Season season, Team user, Team opponent)
    {
        // A match without a winner gives null and so counts for neither side below.
        var met = season.scorecards.Where(card => card.isTeamPlaying(user) && card.isTeamPlaying(opponent)).Select(card => card.getResultWinnerOrNullIfTie()).ToList();
        bool ownLeague = GameManager.currentGame.league.teams.Contains(opponent);
        return ChampionsLeagueWords.WordOn(ownLeague, ChampionsLeagueWords.Met(met.Count(winner => winner == user), met.Count(winner => winner == opponent)),
            cup.groupPlace(opponent, season), cup.groupOf(opponent)?.name ?? "", KnockoutCupIntro.Chance(user, opponent));
    }
}
