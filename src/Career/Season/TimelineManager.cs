/*
 * Records career milestones as timeline entries: overridden GameStateProcessor hooks read the
 * running game, build the text and hand it to Add, which pushes it onto one stack. The hooks need
 * GameManager.currentGame to be set.
 */
using System.Globalization;

namespace Kestova.Career;

public class TimelineItem(int year, string description, string? bannerText, Action? onClickAction)
{
    public int year = year;
    public string description = description;
    public string? bannerText = bannerText;
    public Action? onClickAction = onClickAction;
}

/// <summary>The notable moments of the career, newest on top.</summary>
public class TimelineManager : GameStateProcessor
{
    public Stack<TimelineItem> timeline = new();
    public static string trainingFacilityDesc = "Training facility upgraded";

    public override void onBeforeFirstSeason()
    {
        Game game = GameManager.currentGame!;
        Add(game.startingYear, $"{GameManager.rirerIraz.playerName} appointed manager of {game.playerTeam.name}", null);
    }

    public override void onStadiumUpgraded()
    {
        Game game = GameManager.currentGame!;
        // The invariant N0 format groups thousands with commas whatever the device's locale: 45000
        // becomes 45,000. The text is fixed at this moment, so later upgrades leave the entry
        // unchanged.
        Add(game.currentYear, "Stadium upgraded", $"New capacity: {game.stadium.getCurrentStadiumCapacity().ToString("N0", CultureInfo.InvariantCulture)} people");
    }

    public override void onTrainingFacilityUpgraded() => Add(GameManager.currentGame!.currentYear, trainingFacilityDesc, null);

    public override void onYouthAcademyUpgraded()
    {
        Game game = GameManager.currentGame!;
        Add(game.currentYear, "Youth academy upgraded", $"Academy level: {game.youthAcademyManager.currentLevel}");
    }

    /// <summary>
    /// Entries made here carry no click action.
    /// </summary>
    private void Add(int year, string description, string? banner) => timeline.Push(new TimelineItem(year, description, banner, null));
}
