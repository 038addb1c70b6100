using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Pictures of the model's things, by the paths that the model keeps.</summary>
public static class CareerSprites
{
    extension(Team team)
    {
        public Sprite? sprite => Prefabs.loadSprite(team.spriteName);
        /// <summary>For a club's colour in place of a dark card: without the pale edge of the darkest crests.</summary>
        public Sprite? spriteOnColour => CrestOnColour(team.spriteName);
    }

    public static Sprite? CrestOnColour(string path) => Prefabs.loadSprite(Resources.HasPicture(path + "-on-colour") ? path + "-on-colour" : path);

    extension(Coach coach) { public Sprite? sprite => Prefabs.loadSprite(coach.spriteName); }
    extension(Country country) { public Sprite? getFlagSprite() => Prefabs.loadSprite("flags/" + country.flagName); }
    extension(PlayerRole role) { public Sprite? sprite => Prefabs.loadSprite(role.spriteName); }
    extension(Player player) { public Sprite? getPlayerTypeIcon() { player.assignPlayerRoleIfEmpty(); return player.role.sprite; } }
}
