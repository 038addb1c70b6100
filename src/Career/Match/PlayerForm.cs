namespace Kestova.Career;

/// <summary>How settled a batter is at the crease.</summary>
public sealed class PlayerForm(string form, int bars, string says)
{
    public string form = form;

    /// <summary>Lit blocks of the form bar, 1 to 4.</summary>
    public int bars = bars;
    public string says = says;

    public static readonly PlayerForm NOT_IN_FORM = new("New", 1, "Easier to get out until runs and balls settle him.");
    public static readonly PlayerForm GETTING_SET = new("Settling", 2, "Finding his feet. Still a little easier to get out.");
    public static readonly PlayerForm ALMOST_SET = new("Nearly set", 3, "Nearly set. A little harder to get out.");
    public static readonly PlayerForm COMPLETELY_SET = new("Set", 4, "Set. He is hard to get out now.");
    public static readonly PlayerForm WALKED_IN_SET = new("Set", 4, "In form, so he walked in set. Hard to get out.");

    public static readonly PlayerForm[] STEPS = [NOT_IN_FORM, GETTING_SET, ALMOST_SET, COMPLETELY_SET];

    public override string ToString() => form;
}
