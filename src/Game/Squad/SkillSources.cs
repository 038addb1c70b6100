using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The traits that move one skill of a player, his captain's lead included.</summary>
public static class SkillSources
{
    public enum Skill { Consistency, Aggression, Control, Incisiveness }

    /// <param name="captain">The lead of his captain, not a trait of his own.</param>
    public readonly record struct Source(PlayerAttribute attribute, bool captain, int value, string name, string when)
    {
        public string Line => $"{name} · {AttributeIcons.Signed(value)} {when}";
    }

    private const string EveryBall = "every ball";

    public static int ValueOf(PlayerAttribute? attribute, Skill skill) => attribute == null ? 0 : skill switch
    {
        Skill.Consistency => attribute.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY(),
        Skill.Aggression => attribute.getRawAggressionModifier_ONLY_USE_FOR_DISPLAY(),
        Skill.Control => attribute.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY(),
        _ => attribute.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY(),
    };

    public static string When(PlayerAttribute? attribute) => AttributeIcons.When(attribute) is { Length: > 0 } when ? when : EveryBall;

    public static List<Source> Of(Player player, Skill skill) => Of(player.currentSkill.attributes, player.team?.teamCaptain?.leadershipAttribute, skill);

    /// <summary>Weaknesses first, the captain last.</summary>
    public static List<Source> Of(IEnumerable<PlayerAttribute>? attributes, PlayerAttribute? captainsLead, Skill skill)
    {
        List<Source> sources = [.. (attributes ?? []).Where(trait => ValueOf(trait, skill) != 0).OrderByDescending(trait => trait.isNegativeAttribute())
            .Select(trait => new Source(trait, false, ValueOf(trait, skill), BannerPlayerAttributesConfig.Title(trait), When(trait)))];
        if (ValueOf(captainsLead, skill) is not 0 and var lead)
            sources.Add(new(captainsLead!, true, lead, $"Captain's lead ({BannerPlayerAttributesConfig.Title(captainsLead)})", EveryBall));
        return sources;
    }

    public static int Total(List<Source> sources) => sources.Sum(source => source.value);
}
