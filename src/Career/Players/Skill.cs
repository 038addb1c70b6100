using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

/// <summary>The four skills, each 99 at most, and the traits that come with them.</summary>
public class Skill
{
    public const int Highest = 99;

    public int _consistency;
    public int _aggression;
    public int _economy;
    public int _incisiveness;

    /// <summary>In the order in which they were given; missing on a skill made without traits.</summary>
    [AllowNull] public List<PlayerAttribute> attributes = null!;

    // Training progress toward the next point of each skill.
    public int consistencyProgress;
    public int aggressionProgress;
    public int economyProgress;
    public int incisivenessProgress;

    public Skill(int consistency, int aggression, int economy, int incisiveness)
    {
        this.consistency = consistency;
        this.aggression = aggression;
        this.economy = economy;
        this.incisiveness = incisiveness;
    }

    public Skill(int consistency, int aggression, int economy, int incisiveness, List<PlayerAttribute>? attributes)
        : this(consistency, aggression, economy, incisiveness) => this.attributes = attributes;

    public int consistency { get => _consistency; set => _consistency = Math.Min(value, Highest); }
    public int aggression { get => _aggression; set => _aggression = Math.Min(value, Highest); }
    public int economy { get => _economy; set => _economy = Math.Min(value, Highest); }
    public int incisiveness { get => _incisiveness; set => _incisiveness = Math.Min(value, Highest); }

    internal int batting => (_consistency + _aggression) / 2;
    internal int bowling => (_economy + _incisiveness) / 2;

    public override string ToString() =>
        $"consistency: {consistency}\naggression: {aggression}\neconomy: {economy}\nincisiveness: {incisiveness}";
}

/// <summary>Kept for saved careers; no rule reads it.</summary>
public class FitnessManager
{
    public int fitness = 100;
    public DateTime lastFitnessRegenerationTime = DateTime.UnixEpoch;
}
