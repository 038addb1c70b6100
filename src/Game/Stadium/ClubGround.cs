using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The user's ground from the side, at any of its levels, in his club's colours.</summary>
public static class ClubGround
{
    private static LevelArt.Wear Wear
    {
        get
        {
            Color club = ClubColours.Shown(GameManager.currentGame?.playerTeam)?.color ?? Color.White;
            return new(club, StadiumArt.Load()?.TabSeatTone(club) ?? club);
        }
    }

    public static Texture? Load(int level) => LevelArt.Load(PathOf(level), Wear);

    public static LevelArt.Request LoadAsync(int level) => LevelArt.LoadAsync(PathOf(level), Wear);

    private static string PathOf(int level) => $"Stadium/Levels/level-{Math.Clamp(level, 1, Stadium.MAX_STADIUM_SIZE):00}";
}
