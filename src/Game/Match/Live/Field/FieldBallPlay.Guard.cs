using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The guard of honour.</summary>
public sealed partial class FieldBallPlay
{
    /// <summary>Two lines of people, and the batters who walk between them.</summary>
    public sealed class Guard
    {
        public readonly List<Node> who = [];

        /// <summary>Their numbers in the field; -1 for keeper and bowler.</summary>
        public readonly List<int> fielder = [];
        public Vector2[] from = [], to = [];
        public readonly List<Image> walkers = [];
        public readonly List<Vector2[]> ways = [];
    }

    public bool guardPlays => guard != null;

    public bool StandGuard(Inning? inning, Vector2 door, bool striker, bool both) => false;

    public float WalkGuard(Action honour) => 0;

    public Vector2[]? GuardPlaces() => guardStands ? guard?.to : null;

    public bool guardWaits(bool onStrike) => false;

    private Guard lineUp(Vector2 gate, Vector2 crease) => new();

    private IEnumerator playGuard(Guard guard, bool formed, Action? honour) { yield break; }

    private float guardSeconds(Guard guard, bool formed) => 0;

    private void endGuard() { }
}
