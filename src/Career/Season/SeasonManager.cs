using System.Collections;

namespace Kestova.Career;

/// <summary>The career's seasons and divisions: plays out each round and leads from one season to the next.</summary>
public partial class SeasonManager : GameStateProcessor
{
    public List<Division> divisions = [];
    public List<Season> seasons = [];
    public Season currentSeason = null!;
    /// <summary>How many of the latest seasons keep every scorecard.</summary>
    public static int NUM_SEASONS_HISTORY = 2;
    public int currentYear = 2026;

    public List<Season> getSeason(int year) => seasons.Where(season => season.year == year).ToList();
}
