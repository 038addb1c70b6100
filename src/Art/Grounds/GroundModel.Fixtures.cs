namespace Kestova.Art;

// What every ground has beside its stands: the pavilion, the scoreboard, floodlights, sightscreens.
public sealed partial class GroundModel
{
    /// <summary>The scoreboard stands between the Main Stand and the Woodland Stand.</summary>
    public const double SCOREBOARD = 226.5;

    /// <summary>Where the seen-from-above views count units instead of metres; everything beyond the rope stands a little farther out there.</summary>
    public const double UNITS = 31 / 13.0, BEYOND_ROPE = 7;

    /// <summary>Where the ice-cream van parks at a small ground: in the gap between the south and the east side.</summary>
    public const double VAN = 335;

    /// <summary>The players' door, in ground units from the middle: the walk-outs start there.</summary>
    public int PlayersDoor => Level switch { 1 => 187, 2 or 3 => 190, < 7 => 205, < 10 => 216, _ => 222 };
    public double PavilionFront => (PlayersDoor - BEYOND_ROPE) / UNITS;
    public double PavilionWidth => PavilionStage switch { 1 => 17, 2 => 25, 3 => 31, 4 => 36, _ => 42 };
    public double PavilionDeep => 10 + PavilionStage * 1.2;
    public double PavilionHigh => PavilionStage switch { 1 => 3.3, 2 => 3.9, 3 => 7, 4 => 7.6, _ => 10.4 };
    public double PavilionRise => 2.7 + PavilionStage * .55;

    /// <summary>Behind everything that the neighbours have built, and clear of their roofs.</summary>
    public double ScoreboardR => Math.Max(BuiltTo(220), BuiltTo(232)) + 3.5;

    /// <summary>From above it hangs over the neighbours' roofs, and no farther out than the live match's page reaches.</summary>
    public (double R, double H) ScoreboardAbove => (Math.Min(ScoreboardR, 94),
        Math.Max(3, 1.5 + Stands.Where(stand => stand.From < SCOREBOARD + 14 && stand.To > SCOREBOARD - 14).Max(stand => Math.Max(stand.Top, stand.RoofH))));

    public double TowerR(double bearing) => BuiltTo(bearing) + 3.5;

    /// <summary>Whether a floodlight tower stands within so many degrees.</summary>
    public bool IsByTower(double bearing, double degrees) => Towers.Any(tower => Math.Abs((tower - bearing + 540) % 360 - 180) < degrees);

    /// <summary>The sightscreens grow with the stands around them.</summary>
    public bool HasBigScreens => Level >= 6;
    public double ScreenWidth => HasBigScreens ? 12.4 : 8.8;
    public double ScreenHigh => HasBigScreens ? 8 : 5.4;
}
