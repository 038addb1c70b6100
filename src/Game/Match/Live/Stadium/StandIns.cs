using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What the stadium calls of rooms that are still being built; whoever brings the real one deletes it here.

public static class TapAnswers
{
    public enum Role { Fielder, Keeper, Bowler, Striker, Partner }
    public enum Moment { Batter, Catcher, Bowler }
    public enum FactKind { None, Last, Debut, Most, Season, Met, Captain }
    public record struct Fact(FactKind kind, string? figure, string? words);
}

public static class SixLandings
{
    public enum Place { CARS, PAVILION, ROOF, TREES, SCOREBOARD, FLOODLIGHT, PICNIC, CROWD, SIGHTSCREEN }
    public sealed class Landing { public Place place; public string key = ""; public double angle; public int tree = -1; }
    public sealed class Tile { public string id = ""; public bool masks; public float angle = float.NaN; }
    public record struct Score(string? club, int runs, int wickets, int adds);
}

public static class RareCloseUps { public enum Moment { Dog, Plane, Banner, Shirt, Heads, Bats } }
