namespace Kestova.Career;

/// <summary>When rain comes in a fixture and what it takes, known before a ball is bowled.</summary>
/// <param name="when">The innings it falls in.</param>
/// <param name="over">It comes at the end of this over of the innings; 0 before the start.</param>
/// <param name="lost">Overs each side loses (in the chase: the chase), or <see cref="All"/>.</param>
public sealed record RainPlan(RainPlan.When when, int over, int lost)
{
    public enum When { Before, First, Second }

    /// <summary>Lost overs of a rain that lets nobody play on.</summary>
    public const int All = -1;

    public bool noMorePlay => lost == All;
}
