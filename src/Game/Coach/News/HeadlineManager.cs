using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A headline that runs through its room from right to left, again and again.</summary>
public abstract class HeadlineManager : ProjectBaseBehavior
{
    private const float PerSecond = 60, Rest = .1f;

    public Label text = null!;

    /// <summary>None while there is nothing to tell.</summary>
    public abstract string? getHeadline();

    public bool RefreshHeadline()
    {
        if (getHeadline() is not { } headline) return false;
        text.Text = headline;
        return true;
    }

    protected override void Started()
    {
        if (!RefreshHeadline())
            Log.Warning(GetType().Name + ".getHeadline() returned null at Start and nothing has called RefreshHeadline(): the marquee will stay blank. Call RefreshHeadline() from whatever supplies this headline's data.");
        Run(Scroll());
    }

    private IEnumerator Scroll()
    {
        while (true)
        {
            for (float x = Node.Width; x >= -text.TextWidth; x -= PerSecond * (float)StageClock.GameDelta)
            {
                SuperOverDraw.Place(text.Node, x, 0, text.TextWidth, Node.Height);
                yield return null;
            }
            yield return Wait.Seconds(Rest);
        }
    }
}

/// <summary>What a fixture is about; for an ordinary one, who else plays in that round.</summary>
public sealed class PreviewHeadlineManager : HeadlineManager
{
    private MatchDayCalendarItem? calendarItem;

    public void Initialise(MatchDayCalendarItem fixture)
    {
        calendarItem = fixture;
        RefreshHeadline();
    }

    public override string? getHeadline()
    {
        if (calendarItem is not { matchType: var type } fixture) return null;
        var season = GameManager.currentSeason;
        if (type.isLeaguePlayoffMatch())
            return (season == null ? PlayoffQualificationSummary.Stage.Playoff : PlayoffQualificationSummary.StageOf(season, fixture)) switch
            {
                PlayoffQualificationSummary.Stage.Qualifier1 => "Qualifier 1. Win and we're in the final!",
                PlayoffQualificationSummary.Stage.Eliminator => "The Eliminator. Lose and we're out!",
                PlayoffQualificationSummary.Stage.Qualifier2 => "Qualifier 2. Win and we're in the final!",
                _ => "Play-off day. It all comes down to this!",
            };
        if (type.isKnockoutCupMatch())
            return (GameManager.currentGame?.knockoutCupManager?.current?.championsLeague == true ? "Champions League night" : "Cup day") + ". Lose and we're out!";
        return "Other games coming up: " + string.Concat((season?.getGamesInNextRound() ?? []).Where(game => !game.isUserTeamGame()).Select(game => $" {game.homeTeam.name} vs {game.awayTeam.name}; "));
    }
}
