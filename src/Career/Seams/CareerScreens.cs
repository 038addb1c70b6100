namespace Kestova.Career;

/// <summary>What the career tells the screens outside a match.</summary>
public interface ICareerScreens
{
    /// <summary>Name of the page being shown; none when there is none.</summary>
    string? CurrentPage { get; }

    /// <summary>The calendar has a fresh result of this career to show. It must not keep the career alive.</summary>
    void ResultPlayed(Game career);

    /// <summary>The main menu may offer a video this many more times.</summary>
    void OfferVideos(int times);
}

public static class CareerScreens
{
    public static ICareerScreens? Answer { get; set; }
}
