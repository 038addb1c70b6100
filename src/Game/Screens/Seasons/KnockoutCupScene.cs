using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Opens the cup's page. The page itself isn't there yet.</summary>
public static class KnockoutCupScene
{
    /// <summary>The round to show; -1 for the groups.</summary>
    public static int Round { get; private set; }

    /// <summary>Its draw was just shown to the player.</summary>
    public static bool IsJustDrawn { get; private set; }

    public static void Open(int round) => Open(round, justDrawn: false);

    public static void OpenJustDrawn(int round) => Open(round, justDrawn: true);

    private static void Open(int round, bool justDrawn)
    {
        (Round, IsJustDrawn) = (round, justDrawn);
        Scene.loadAdditive(Scene.KNOCKOUT_CUP);
    }
}

public static class KnockoutCupIntro
{
    /// <summary>The user's chance to beat another club, in per cent.</summary>
    public static int Chance(Team user, Team opponent) => MatchPreviewRules.WinPrediction(
        user.getElevenBattingAbility(null), user.getElevenBowlingAbility(null), opponent.getElevenBattingAbility(null), opponent.getElevenBowlingAbility(null));
}
