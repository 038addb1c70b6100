/*
 * Fills a short view of the current match and opens the scorecard, the standings or the opponents'
 * roster from it. UpdateUI copies the fixture and the score into labels and images; nothing
 * follows the match between two calls. The match is looked up anew at each use, so without one the
 * update and the match's buttons do nothing.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The match in a few lines: both crests, the score, pitch and weather.</summary>
public sealed class FieldView : GameplayViewBaseBehavior
{
    public Image team1 = null!, team2 = null!;
    public Label matchSummary = null!, pitchConditionsText = null!, idealForText = null!, temperature = null!;
    public Node sun = null!, clouds = null!;

    private static MatchController? match => MatchController.currentMatchController;

    public override void UpdateUI()
    {
        if (match is not { calendarItem: { } fixture } controller) return;
        (team1.Sprite, team2.Sprite) = (fixture.homeTeam.sprite, fixture.awayTeam.sprite);
        matchSummary.Text = getMatchSummary(controller);
        temperature.Text = utils.getWeatherForDisplay(MatchTime.ShownTemperature(fixture));
        // Without weather conditions the comparison is false and the clouds show.
        bool sunny = fixture.weatherConditions?.isSunny() == true;
        (sun.On, clouds.On) = (sunny, !sunny);
        var pitch = fixture.getPitchConditions();
        (pitchConditionsText.Text, idealForText.Text) = (pitch.Name, pitch.Effect);
    }

    public string getMatchSummary(MatchController match)
    {
        var inning = match.currentInning;
        // Anything but the second innings is told as batting first. The brackets are trimmed from
        // the ends of the overs, so "(12.3)" reads "12.3".
        if (inning != match.scorecard.secondInning)
            return $"{inning.battingTeam.name} are batting first\n\nScore is {inning.runsScored} in {inning.getOversReadable().Trim('(', ')')} overs";
        // The invariant culture keeps the decimal point a point in every language.
        string rate = match.scorecard.getRequiredRunRate().ToString(CultureInfo.InvariantCulture);
        return $"{inning.battingTeam.name} need {utils.countOf(match.scorecard.getRunsToWin(), "run")} to win\n\nRequired run rate: {rate} per over";
    }

    public void onClickFullScorecard() { if (match != null) Scene.loadLiveScorecard(match.scorecard); }

    public void onClickStandings() => loadStandings(GameManager.currentSeason);

    public void onClickViewOpposition()
    {
        // The away team is shown unless it is the user's own; then it is the home team.
        if (match?.calendarItem is { } fixture) loadRoster(fixture.awayTeam.isUserTeam() ? fixture.homeTeam : fixture.awayTeam, PitchPhase.PitchOf(match.scorecard));
    }
}
