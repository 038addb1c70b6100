using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The large pictures of the club's places. Workers read them while the player is on a page that leads there, so that he sees no
/// empty field when he comes.
/// </summary>
public static class PlacesAhead
{
    /// <summary>Seconds. The first pictures of the page that asks need the processor for themselves.</summary>
    public const double Breather = .1;

    private static readonly List<LevelArt.Request> asked = [];

    /// <summary>What is there is not read again.</summary>
    public static void Ask(ProjectBaseBehavior page) => page.Run(OneByOne(page.game));

    private static IEnumerator OneByOne(Game game)
    {
        yield return Wait.RealSeconds(Breather);
        // What says how a place is put together takes long the first time, too.
        int level = game.training.getTrainingLevel();
        var training = Task.Run(() =>
        {
            StadiumArt.Load();
            return TrainingGround.PicturesOf(level);
        });
        while (!training.IsCompleted) yield return null;
        LetGo();
        asked.Add(ClubGround.LoadAsync(game.stadium.level));
        yield return null;
        asked.AddRange(training.Result.Select(path => LevelArt.LoadAsync(path)));
        yield return null;
        asked.Add(LevelArt.LoadAsync(AcademyGround.PictureOf(game.youthAcademyManager.currentLevel)));
        // The stadium shows the club's own pitch, calendar and preview that of the next match.
        foreach (string pitch in new[] { game.stadium.selectedPitchConditions, game.getUserNextFixture()?.getPitchConditions() }.Select(MatchPreviewRules.PitchArt).Distinct())
            _ = Resources.TextureAsync("Stadium/UI/pitch-" + pitch);
    }

    /// <summary>The page closes, or memory runs low. What was read stays for the next page.</summary>
    public static void LetGo()
    {
        foreach (var request in asked) request.LetGo();
        asked.Clear();
    }
}
