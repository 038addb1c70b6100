using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The coach tells where the club's reputation comes from, and how much more each source could give.</summary>
public static class ReputationHelpPrefab
{
    public static void Explain(Game game) => CoachSpeechOverlay.Explain("Club reputation", CoachLines.Reputation(game.getReputation()),
    [
        new("Division", $"{game.getReputationFromDivision(game.currentSeason.division.divisonNumber)} / {game.getReputationFromDivision(1)}"),
        new("Stadium", $"{game.getReputationFromStadium()} / {Stadium.ReputationAt(Stadium.MAX_STADIUM_SIZE)}"),
        new("Training", $"{game.getReputationFromTraining()} / {Training.ReputationAt(Training.MAX_FACILITY_LEVEL)}"),
        new("Youth", $"{game.getReputationFromYouthAcademy()} / {YouthAcademyManager.ReputationAt(YouthAcademyManager.MAX_ACADEMY_LEVEL)}"),
    ]);
}
