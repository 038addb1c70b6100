using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The band of bowlers who may bowl the next over; a tap chooses one.</summary>
public sealed partial class BowlerChoices : Component
{
    public const float Tall = 74, WithBar = 80, Words = 12;

    /// <summary>True when a trait's card opens over the rows, false when it shuts.</summary>
    public Action<bool>? StripChanged;

    public int Over { get; private set; }

    public Player? Chosen { get; private set; }

    /// <summary>The tiles need more room than there is.</summary>
    public bool RunsOn { get; private set; }

    /// <summary>A tile says what the pitch does for its bowler.</summary>
    public bool Worded { get; private set; }

    public float Height => (RunsOn ? WithBar : Tall) + (Worded ? Words : 0);

    public static BowlerChoices Build(Node page) =>
        new Node("bowler_choices", page) { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0) }.Add<BowlerChoices>();

    public void Show(Inning inning, Scorecard? scorecard, int over, List<Bowler> choices, Player? chosen, Action<Bowler> onChoose, float width) =>
        (Over, Chosen) = (over, chosen);

    /// <param name="keep">The row's place to keep; not a number keeps the present one.</param>
    public void Layout(float width, float keep) { }

    public void ShutStrip() { }
}
