namespace Kestova.Career;

/// <summary>
/// What this edition of the game is called and what it has. The page it starts with is the screens' own
/// knowledge and declared there.
/// </summary>
public abstract class AppConfig
{
    public abstract string logo();
    public abstract string appName();
    public abstract string shortName();
    public abstract bool hasCountries();
    public abstract bool hasChampionsLeague();
    public abstract string getRewardedAdID(RewardedAdLocationEnum location);
}

public enum RewardedAdLocationEnum { INVESTMENTS = 0, MAIN_MENU = 1 }

public class ManagerApp : AppConfig
{
    public override string logo() => "logo";
    public override string appName() => "Kestova";
    public override string shortName() => appName();
    public override bool hasCountries() => true;
    public override bool hasChampionsLeague() => true;

    public override string getRewardedAdID(RewardedAdLocationEnum location)
    {
        if (location is not (RewardedAdLocationEnum.INVESTMENTS or RewardedAdLocationEnum.MAIN_MENU)) throw new VornShouldNotBeHereException();
        if (GameManager.DEBUG_isDebugMode) return "rewarded-test";
        return location == RewardedAdLocationEnum.INVESTMENTS ? "rewarded-investments" : "rewarded-main-menu";
    }
}
