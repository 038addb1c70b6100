using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The coach tells where the club's reputation comes from, and how much more each source could give.</summary>
public static class ReputationHelpPrefab
{
    private const int StadiumMost = 16, TrainingMost = 14, YouthMost = 14;

    public static void Explain(Game game) => CoachSpeechOverlay.Explain("Club reputation", CoachLines.Reputation(game.getReputation()),
    [
        new("Division", $"{game.getReputationFromDivision(game.currentSeason.division.divisonNumber)} / {game.getReputationFromDivision(1)}"),
        new("Stadium", $"{game.getReputationFromStadium()} / {StadiumMost}"),
        new("Training", $"{game.getReputationFromTraining()} / {TrainingMost}"),
        new("Youth", $"{game.getReputationFromYouthAcademy()} / {YouthMost}"),
    ]);
}
