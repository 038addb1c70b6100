using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

public partial class YouthPlayer
{
    private static readonly string[] BattingKeys = ["consistency", "aggression"];
    private static readonly string[] BowlingKeys = ["economy", "incisiveness"];

    public static YouthPlayer generateYouthPlayer(Country country, int ability) => generateYouthPlayer(country, ability, "");

    /// <param name="focus">The role wanted; anything that names none leaves it to chance.</param>
    public static YouthPlayer generateYouthPlayer(Country country, int ability, string focus)
    {
        var role = getRoleForFocus(focus);
        var bowling = role.Equals(PlayerRole.WICKET_KEEPER) ? BowlerType.NA : BowlerType.getRandomBowlerType(BowlingStyle.getRandomBowlingStyle());
        var profile = PlayerGenerator.NamedApart(PlayerProfile.getRandomProfile(country), GameManager.currentGame?.playerTeam?.players ?? []);
        var batting = BatsmanType.getRandomPlayerType(role);
        return new YouthPlayer(profile, role, batting, bowling, Chance.Within(16, 18), ability);
    }

    public static PlayerRole getRoleForFocus(string? focus) => focus switch
    {
        "Batter" => PlayerRole.BATSMAN,
        "Bowler" => PlayerRole.BOWLER,
        "All-Rounder" => PlayerRole.ALL_ROUNDER,
        "Wicketkeeper" => PlayerRole.WICKET_KEEPER,
        _ => PlayerRole.getRandomPlayerRoleWithRealLifeProbability(),
    };

    public Player getPlayerOrGenerateIfNecessary()
    {
        if (player != null) return player;
        player = PlayerGenerator.genPlayer(this);
        SaveGameCheckpoint.yesPleaseSave = true;
        return player;
    }

    public int currentAbility() => getPlayerOrGenerateIfNecessary().getOVR();
    public int getPlayerOverallPotential(YouthAcademyManager? academy) => currentAbility();
    public bool isPlayer(Player? candidate) => candidate != null && candidate == player;

    public void syncPlayerAge()
    {
        if (player == null || player.age == age) return;
        player.age = age;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public bool hasRange() => abilityLow >= 0 && abilityHigh >= abilityLow;
    private bool ShowsRange => !abilityKnown && hasRange();
    public int shownLow() => ShowsRange ? abilityLow : currentAbility();
    public int shownHigh() => ShowsRange ? abilityHigh : currentAbility();

    public string abilityText() => abilityKnown
        ? currentAbility().ToString(CultureInfo.InvariantCulture)
        : string.Create(CultureInfo.InvariantCulture, $"{shownLow()}\u2013{shownHigh()}");

    /// <summary>What his contract is priced on: the middle of what is known of him.</summary>
    public float pricedAbility() => ShowsRange ? (abilityLow + abilityHigh) / 2f : currentAbility();

    public int abilityGain() => signedAbility < 0 ? 0 : currentAbility() - signedAbility;
    public bool isAcademyOver() => age >= YouthAcademyRules.AgeLimit;

    /// <summary>Whom nobody has fetched until the age at which the last of the others retire.</summary>
    public bool hasGivenUp() => age >= Player.HARD_CAP_RETIREMENT_AGE;

    public bool isLastAcademySeason() => age + 1 == YouthAcademyRules.AgeLimit;

    /// <summary>"assess", "train", or "none" when his time at the academy is over.</summary>
    public string phase() => isAcademyOver() ? "none" : abilityKnown || developmentMode == "train" ? "train" : "assess";

    public int matchesToReveal()
    {
        if (abilityKnown) return 0;
        int narrowing = Math.Max(1, YouthAcademyRules.Narrowing);
        return Math.Max(1, (shownHigh() - shownLow() + narrowing - 1) / narrowing);
    }

    public bool isMaxedOut()
    {
        var skill = getPlayerOrGenerateIfNecessary().currentSkill;
        return roleSkillKeys().All(key => skillValue(skill, key) >= Skill.Highest);
    }

    public string[] roleSkillKeys() =>
        role.Equals(PlayerRole.ALL_ROUNDER) ? [.. BattingKeys, .. BowlingKeys]
        : role.Equals(PlayerRole.BOWLER) ? BowlingKeys
        : BattingKeys;

    public static int skillValue(Skill skill, string key) => key switch
    {
        "consistency" => skill.consistency,
        "aggression" => skill.aggression,
        "economy" => skill.economy,
        _ => skill.incisiveness,
    };

    public static void raiseSkill(Skill skill, string key)
    {
        int value = skillValue(skill, key) + 1;
        switch (key)
        {
            case "consistency": skill.consistency = value; break;
            case "aggression": skill.aggression = value; break;
            case "economy": skill.economy = value; break;
            default: skill.incisiveness = value; break;
        }
    }

    public string roleName() => RoleWords.Of(role, batsmanType, bowlerType);

    public string playingStyle()
    {
        bool bowls = role.Equals(PlayerRole.BOWLER) || role.Equals(PlayerRole.ALL_ROUNDER);
        string? bowling = bowls ? RoleWords.BowlingOrNull(bowlerType) : null;
        return string.IsNullOrEmpty(bowling) ? RoleWords.Hand(batsmanType) : bowling;
    }

    /// <summary>His style, unless his role says it already.</summary>
    public string? extraStyle() => playingStyle() is var style && style != roleName() ? style : null;

    public string getAgeString() => age.ToString(CultureInfo.InvariantCulture) + " years old";
}
