using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Asks the player whether the umpire's call is to be reviewed.</summary>
public static class PotentialDRSOverlay
{
    /// <param name="answer">Drawn before the question, so that it is the same however often it is asked.</param>
    public static Overlay load(Batter? batter, bool fielding, Player? speaker, Player? bowler, DrsAnswer answer, int reviewsLeft, string? pitchArt,
        Action<DrsAnswer.Result> decided, Action<DrsAnswer.Result> finished, Action declined) =>
        YesNoOverlay.load(fielding ? "Not out!" : "Given out!", $"{speaker?.getShortName()}: {answer.line}\n{reviewsLeft} left", () =>
        {
            decided(answer.result);
            NoticeOverlay.load(answer.VerdictTitle, answer.VerdictLine, () => finished(answer.result), "OK");
        }, declined, "Review", "Don't review");
}
