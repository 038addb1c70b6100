/*
 * Takes the player from the title page into a saved career. OpenSave loads it under an overlay,
 * and Route then mends the career and picks the scene, handing a live match to Resume. A failed
 * load shows itself by GameManager.currentGame being null, which sends Route to Unread, where the
 * player is told why or offered an earlier save. Mends only set SaveGameCheckpoint.yesPleaseSave;
 * nothing here writes the file itself.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class QovSaveGameSlot
{
    /// <summary>Opens the saved career, mends what a crash may have left in it, and goes where it was left.</summary>
    public void continueGame() => OpenSave(slot => SaveGameAppStateDefinition.definition.loadGameAsync(slot));

    private async void OpenSave(Func<SaveGameSlot, Task> load)
    {
        if (continuing) return;
        // Stays set while the career opens, so that other taps on the page do nothing; Unread
        // clears it after a failure.
        continuing = true;
        GameStart.CompileAhead();
        try
        {
            // ReadSave swallows the errors of the load, so Route has to check for itself whether a
            // career is open.
            await FullScreenOverlay.loadAsync("Loading your save", () => ReadSave(() => load(saveGameSlot)), Route);
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            // Half on its way, it must not stay open behind this page: closing the window would save it.
            GameManager.LeaveCareer();
            Unread();
        }
    }

    /// <summary>Never fails: a career that can't be read leaves none open.</summary>
    private static async Task ReadSave(Func<Task> load)
    {
        try { await load(); }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            GameManager.LeaveCareer();
        }
    }

    private async void Unread()
    {
        // Must come before the notices: "Try again" and "Open it" both lead back to OpenSave,
        // which returns at once while this is set.
        continuing = false;
        if (!Exists) return;
        var saves = SaveGameAppStateDefinition.definition;
        switch (saves.trouble)
        {
            case SaveTrouble.Newer:
                NoticeOverlay.loadBad(SaveUnreadTitle, SaveNewerText);
                break;
            case SaveTrouble.Busy:
                NoticeOverlay.AddPairedAction(NoticeOverlay.loadBad(SaveUnreadTitle, SaveBusyText), "Try again", continueGame);
                break;
            case SaveTrouble.Forbidden:
                NoticeOverlay.loadBad(SaveUnreadTitle, $"{SaveForbiddenText}\n{JsonSaveExporter.PathForSlot(saveGameSlot)}");
                break;
            default:
                // A missing or damaged file ends up here, and so does any trouble without a case
                // of its own. An earlier save, if there is one, goes through OpenSave like the
                // usual one, with only the loader changed.
                var earlier = await saves.readEarlierAsync(saveGameSlot);
                // The page may have gone during the wait.
                if (!Exists) return;
                if (earlier is not var (career, savedAt)) NoticeOverlay.loadBadWithMessageUs(SaveUnreadTitle, SaveUnreadText + GetInTouchOverlay.LastResort, "start_menu_save_unread");
                else YesNoOverlay.load(SaveUnreadTitle, EarlierWords(saves.trouble, career, savedAt), () => OpenSave(saves.openEarlierAsync), null, "Open it", "Not now");
                break;
        }
    }

    private static string EarlierWords(SaveTrouble trouble, Game career, DateTime savedAt)
    {
        // Counts the user's ended matches of this season only; one still being played is left out.
        int played = career.currentSeason.scorecards.Count(card => card.SCORECARD_STATE == Scorecard.State.MATCH_ENDED && card.isTeamPlaying(career.playerTeam));
        string matches = played switch { 0 => "before your first match", 1 => "after 1 match", _ => $"after {played} matches" };
        // The cast drops the seconds: 18:05:40 becomes minute 1085, which is 18:05.
        return $"The file is {(trouble == SaveTrouble.Missing ? "missing" : "damaged")}, but the save before it is whole: {savedAt:d MMMM yyyy} at {MatchClock.TimeText((int)savedAt.TimeOfDay.TotalMinutes, pm: true)}, season {career.currentYear}, {matches}.";
    }

    private void Open(Scene scene)
    {
        continuing = true;
        Scene.load(scene);
    }

    /// <summary>
    /// The order of the tests decides: a finished season goes first unless a user match is live,
    /// then a cup draw that waits, but only without a match controller. With no controller left,
    /// contracts or the main menu follow; otherwise the match resumes.
    /// </summary>
    private void Route()
    {
        if (GameManager.currentGame is not { } career) { Unread(); return; }
        // A career without a season counts as 0 strays, and a save is asked for only when
        // something was removed.
        int stray = career.currentSeason?.removeScorecardsNotInCalendar() ?? 0;
        if (stray > 0)
        {
            Log.Info($"[Save] removed {stray} previous-season scorecard(s) from the current season.");
            SaveGameCheckpoint.yesPleaseSave = true;
        }
        if (Training.SpendBankedPoints(career.playerTeam?.players) > 0) SaveGameCheckpoint.yesPleaseSave = true;

        // A friendly may still be on when the season is over.
        if (career.isSeasonComplete() && !MatchController.isUserMatchLive()) Open(Scene.END_SEASON);
        else if (career.currentUserMatchController == null && KnockoutCupScene.DrawWaits(career)) KnockoutCupScene.OpenChampionsLeagueDraw();
        else if (career.currentUserMatchController is not { } match) Open(PlayerContractScene.ContractsEndingOrMainMenu());
        else
        {
            // Comes before Resume, which may end the match or open its screen.
            PlayerPerformanceProgression.resumeUserMatch(match.scorecard);
            Resume(career, match, Open);
        }
    }

    /// <summary>Goes on with a live match exactly where it was left.</summary>
    public static void Resume(Game career, MatchController match, Action<Scene> open)
    {
        // What was asked on the last ball comes before everything, even before the match's end.
        if (match.hasPendingReview() || match.unresolvedBall() != null) { open(ViewOf(match)); return; }
        switch (match.getMatchState())
        {
            // Must stand before the plain REGULAR case, which would otherwise take the start of a
            // chase too and skip the innings break.
            case MatchState.REGULAR when match.isAtChaseStart():
                showInningsBreakThenLoad(match, open);
                break;
            case MatchState.REGULAR:
                // ViewOf answers the bowling view whenever the user isn't batting, so a match
                // without the user's team has to be caught here.
                if (!match.currentInning.battingTeam.isUserTeam() && !match.currentInning.bowlingTeam.isUserTeam()) throw new VornShouldNotBeHereException();
                open(ViewOf(match));
                break;
            case MatchState.PLAYER_TEAM_START_BATTING or MatchState.PLAYER_TEAM_START_BOWLING:
                // The innings must change before the view is picked, since ViewOf goes by
                // currentInning.
                match.advanceToSecondInnings();
                showInningsBreakThenLoad(match, open);
                break;
            case MatchState.END_MATCH:
                FileEndedMatch(career, match);
                // Asked after the filing, so that the match just filed counts towards the season's
                // end.
                open(career.isSeasonComplete() ? Scene.END_SEASON : Scene.MAIN_MENU);
                break;
            case MatchState.SUPER_OVER_START or MatchState.SUPER_OVER_BREAK:
                open(ViewOf(match));
                break;
            default:
                throw new VornShouldNotBeHereException();
        }
    }

    private static Scene ViewOf(MatchController match) => match.currentInning.battingTeam.isUserTeam() ? Scene.BATTING_VIEW : Scene.BOWLING_VIEW;

    /// <summary>
    /// The view is picked in the callback, not when the overlay is loaded.
    /// </summary>
    private static void showInningsBreakThenLoad(MatchController match, Action<Scene> open) => InningsCompletedOverlay.load(match.scorecard, () =>
    {
        MatchScreens.Answer?.ForgetLivePage();
        open(ViewOf(match));
    });

    /// <summary>A match that ended just before the program did may not have reached its competition.</summary>
    private static void FileEndedMatch(Game career, MatchController match)
    {
        var card = match.scorecard;
        var fixture = card?.matchDayItem;
        // Without a fixture, season or calendar this is false, and the match is treated as one
        // outside the season.
        bool inCalendar = fixture != null && career.currentSeason?.calendar?.Contains(fixture) == true;
        if (!IsFiled(career, card, fixture, inCalendar))
        {
            Log.Info("[Save] resumed at END_MATCH with an uncommitted scorecard — running endMatch().");
            CommitAtLoad(match);
            SaveGameCheckpoint.yesPleaseSave = true;
        }
        // A match of the calendar keeps its controller here. For others, such as a friendly, it is
        // dropped, or the next Continue would come back to the same ended match.
        if (inCalendar) return;
        career.currentUserMatchController = null;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    private static bool IsFiled(Game career, Scorecard? card, MatchDayCalendarItem? fixture, bool inCalendar)
    {
        if (card == null) return true;
        // Without a league fixture, the season's scorecards aren't consulted; the card's own state
        // tells whether the match was ended.
        if (fixture?.matchType?.isLeagueMatch() != true) return card.SCORECARD_STATE == Scorecard.State.MATCH_ENDED;
        // A league match outside the calendar counts as filed, so it isn't committed to this
        // season. When inCalendar is true the season can't be null, which makes the second half of
        // the test possible.
        return !inCalendar || career.currentSeason.scorecards.Contains(card);
    }

    private static void CommitAtLoad(MatchController match)
    {
        // endMatch runs first; the batting positions are marked on the team as it stands
        // afterwards.
        match.endMatch();
        GameManager.currentGame?.playerTeam?.markBattingPositions();
    }
}
