using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The balls of a big over fall on the bowler's row. Not drawn yet.</summary>
public sealed class BigOverRow : ProjectBaseBehavior
{
    public bool isPlaying => false;

    public static BigOverRow On(FieldFirstPage page) => page.Node.FindOrAdd<BigOverRow>();

    /// <param name="covered">Called once the bowler's row is hidden beneath.</param>
    /// <returns>False when it can't be shown; the match then goes on at once.</returns>
    public bool Play(Over over, Player bowler, SimulationSpeed speed, bool still, Action covered, Action? ended) => false;

    public void End() { }
}
