/*
 * Raises a pair of batting or bowling skills by fixed numbers of points. The abstract base holds
 * the shared wording, price and eligibility test, and the two subclasses feed it their own pair of
 * skills. Applying an item raises the player's skills point by point and then tells the screen.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>Points for two skills of the same side of the game.</summary>
public abstract class SkillGainTrainingItem : TrainingItem
{
    /// <summary>
    /// A skill with 0 points is left out, so 0 and 3 show only the second skill as +3, while 2 and
    /// 3 show both on separate lines.
    /// </summary>
    protected static string Title(string first, int a, string second, int b) =>
        a == 0 ? $"{second}: +{Digits(b)}"
        : b == 0 ? $"{first}: +{Digits(a)}"
        : $"{first}: +{Digits(a)}\n{second}: +{Digits(b)}";

    protected static string Description(string first, int a, string second, int b) =>
        a == 0 ? $"Increase a player's {second} attribute by {Digits(b)} points"
        : b == 0 ? $"Increase a player's {first} attribute by {Digits(a)} points"
        : $"Increase a player's {first} attribute by {Digits(a)} & {second} attribute by {Digits(b)} points";

    /// <summary>
    /// Integer division comes first, so the price moves in steps of 5 for every full 4 points: 3
    /// points cost 5 coins, 4 to 7 cost 10, and 8 cost 15.
    /// </summary>
    protected static int CoinsFor(int points) => points / 4 * 5 + 5;

    /// <summary>Whether the points would raise anything.</summary>
    protected static bool Gains(int skill, int points) => points > 0 && skill < Skill.Highest;

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}

public class BattingSkillGainTrainingItem(int consistency, int aggression) : SkillGainTrainingItem
{
    public int consistency = consistency;
    public int aggression = aggression;

    public override string getPackType() => "Batting skill";
    public override string getTitle() => Title("Consistency", consistency, "Aggression", aggression);
    public override string getDescription() => Description("consistency", consistency, "aggression", aggression);
    public override int getCoinCost() => CoinsFor(consistency + aggression);
    /// <summary>
    /// One skill that can still rise is enough. A skill given 0 points doesn't count, so +0
    /// consistency and +4 aggression is refused to a player whose aggression is at its highest,
    /// however low his consistency.
    /// </summary>
    protected override bool isFor(Player player) => Gains(player.currentSkill.consistency, consistency) || Gains(player.currentSkill.aggression, aggression);

    public override void applyToPlayer(Player player)
    {
        // Each point goes through the player's own increment method, so whatever that method does
        // happens once per point.
        for (int i = 0; i < consistency; i++) player.incrementConsistency();
        for (int i = 0; i < aggression; i++) player.incrementAggression();
        ClubScreens.PackApplied?.Invoke(player, getTitle());
    }
}

/// <summary>
/// The bowling counterpart, which shows the economy skill to the user as "Control".
/// </summary>
public class BowlingSkillGainTrainingItem(int economy, int incisiveness) : SkillGainTrainingItem
{
    public int economy = economy;
    public int incisiveness = incisiveness;

    public override string getPackType() => "Bowling skill";
    public override string getTitle() => Title("Control", economy, "Incisiveness", incisiveness);
    public override string getDescription() => Description("control", economy, "incisiveness", incisiveness);
    public override int getCoinCost() => CoinsFor(economy + incisiveness);
    /// <summary>
    /// The same rule as for batting: either skill with points to give and room to rise makes the
    /// player eligible.
    /// </summary>
    protected override bool isFor(Player player) => Gains(player.currentSkill.economy, economy) || Gains(player.currentSkill.incisiveness, incisiveness);

    public override void applyToPlayer(Player player)
    {
        for (int i = 0; i < economy; i++) player.incrementEconomy();
        for (int i = 0; i < incisiveness; i++) player.incrementIncisiveness();
        ClubScreens.PackApplied?.Invoke(player, getTitle());
    }
}
