using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The large pictures of the club's places. Workers read them while the player is on a page that leads there, so that he sees no
/// empty field when he comes.
/// </summary>
public static class PlacesAhead
{
    private static readonly List<LevelArt.Request> asked = [];

    /// <summary>What is there is not read again.</summary>
    public static void Ask(Game game)
    {
        int training = game.training.getTrainingLevel();
        LevelArt.Request[] next =
        [
            ClubGround.LoadAsync(game.stadium.level),
            LevelArt.LoadAsync(AcademyGround.PictureOf(game.youthAcademyManager.currentLevel)),
            .. TrainingGround.PicturesOf(training).Select(path => LevelArt.LoadAsync(path)),
        ];
        LetGo();
        asked.AddRange(next);
        // The calendar shows it, too.
        _ = Resources.TextureAsync("Stadium/UI/pitch-" + StadiumPitchPicture.Surface(game.stadium.selectedPitchConditions));
    }

    /// <summary>The page closes, or memory runs low. What was read stays for the next page.</summary>
    public static void LetGo()
    {
        foreach (var request in asked) request.LetGo();
        asked.Clear();
    }
}
