using System.Collections;
using System.Runtime.ExceptionServices;

namespace Kestova.Career;

/// <summary>From one season to the next. The order of the steps decides what each of them still finds.</summary>
public partial class SeasonManager
{
    /// <summary>
    /// True while a season change is half done. Such a career must never reach the disk: whoever writes saves asks first.
    /// </summary>
    public static bool isChangingSeason { get; private set; }

    /// <summary>Makes a new career's first season, or changes to the next one. Pauses once, so that a cover can be drawn before the work.</summary>
    public IEnumerator initNewSeason()
    {
        Game game = GameManager.currentGame;
        bool newCareer = currentSeason == null;
        if (!newCareer) yield return null;
        for (IEnumerator change = newCareer ? FirstSeason(game) : ChangeOrGoBack(game); change.MoveNext();) yield return change.Current;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    private IEnumerator FirstSeason(Game game)
    {
        isChangingSeason = true;
        try
        {
            OpenFirstSeason(game);
            game.youthAcademyManager.welcomeFirstProspect();
            yield return null;
            StartSeason(game);
        }
        finally
        {
            isChangingSeason = false;
        }
    }

    /// <summary>
    /// A change that fails has moved clubs and aged players already. Only the last file still holds a career
    /// that adds up, so that one is opened again before the failure goes on to the caller.
    /// </summary>
    private IEnumerator ChangeOrGoBack(Game game)
    {
        Exception? failure = null;
        isChangingSeason = true;
        try
        {
            try
            {
                LeaveSeason(game);
                StartSeason(game);
            }
            catch (Exception error)
            {
                failure = error;
            }
            if (failure == null) yield break;

            Task reload = SaveGameAppStateDefinition.definition.loadGameAsync(GameManager.slotBeingUsed);
            while (!reload.IsCompleted) yield return null;
            if (reload.Exception != null) VornAnalytics.logHandledException(reload.Exception);
        }
        finally
        {
            if (failure != null)
            {
                if (GameManager.currentGame == game) GameManager.LeaveCareer();
                SaveGameCheckpoint.yesPleaseSave = false;
            }
            isChangingSeason = false;
        }
        ExceptionDispatchInfo.Throw(failure);
    }

    private static void StartSeason(Game game)
    {
        game.sendOnStartSeasonEvent();
        game.boardObjectives.StartSeason(game);
    }

    private void OpenFirstSeason(Game game)
    {
        game.sendBeforeFirstSeasonEvent();
        divisions = Division.getInitialDivisions(game.league);
        MakeCurrent(game, new Season(UserDivision(), currentYear, firstSeasonOfCareer: true));
    }

    private void LeaveSeason(Game game)
    {
        game.boardObjectives.Close(game);
        game.knockoutCupManager.endSeason();
        Division.processEndOfSeasonDivsionChanges(currentSeason, divisions);
        game.sendOnEndSeasonEvent();
        game.currentUserMatchController = null;

        MakeCurrent(game, ChampionsLeague.isChampionsLeagueQualified()
            ? ChampionsLeague.startChampionsLeagueSeason(currentYear)
            : new Season(UserDivision(), ++currentYear, firstSeasonOfCareer: false));

        foreach (Season old in seasons.SkipLast(NUM_SEASONS_HISTORY)) old.cacheAndScrubSeasonData();
        SeasonFold.Run(game);
        PlayerScrub.Run(game);
    }

    private void MakeCurrent(Game game, Season season)
    {
        currentSeason = season;
        seasons.Add(season);
        game.knockoutCupManager.startSeason(this);
    }

    private Division UserDivision()
    {
        List<Division> holding = divisions.FindAll(division => division.isUserTeamDivision());
        return holding.Count == 1
            ? holding[0]
            : throw new InvalidOperationException($"The user's club plays in {holding.Count} divisions; it must be in exactly one.");
    }

    /// <summary>A season at once, without board, champions league or save, for debug builds that open a page without a career.</summary>
    public void initNewSeasonDO_NOT_USE_ONLY_FOR_DEBUG()
    {
        Game game = GameManager.currentGame;
        if (currentSeason == null)
        {
            OpenFirstSeason(game);
        }
        else
        {
            game.knockoutCupManager.endSeason();
            Division.processEndOfSeasonDivsionChanges(currentSeason, divisions);
            game.sendOnEndSeasonEvent();
            MakeCurrent(game, new Season(UserDivision(), currentYear, firstSeasonOfCareer: false));
        }
        game.sendOnStartSeasonEvent();
    }
}
