namespace Kestova.Career;

/// <summary>What a match asks of the screens. The screens put their answer in; without one nothing happens.</summary>
public interface IMatchScreens
{
    void OpenBattingView();
    void OpenBowlingView();
    void OpenMatchReport(Scorecard scorecard);

    /// <summary>The live page opens on its first tab again.</summary>
    void ForgetLivePage();
}

public static class MatchScreens
{
    public static IMatchScreens? Answer { get; set; }
}
