using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The popups that lead through super overs: the tie, the picks, the break and the result.</summary>
public sealed partial class SuperOverOverlay : Overlay
{
    public static Overlay Tie(Scorecard scorecard, Action? onPick) => NoticeOverlay.load("Scores level", "The match goes to a super over.", onPick, "Pick your super over");

    public static Overlay TiedAgain(Scorecard scorecard, Action? onPick) => NoticeOverlay.load("Level again", "There will be another super over.", onPick, "Pick your super over");

    public static Overlay Picks(Scorecard scorecard, Action<SuperOverRules.Picks>? onStart)
    {
        var first = scorecard.superOverBattingFirst();
        var picks = SuperOverRules.Suggest(scorecard, first.isUserTeam() ? first : scorecard.superOverChasing());
        return NoticeOverlay.load("Super over", $"{string.Join(", ", picks.batters.Select(batter => batter.getShortName()))} bat, {picks.bowler.getShortName()} bowls.",
            () => onStart?.Invoke(picks), "Start");
    }

    public static Overlay Break(Scorecard scorecard, Action? onStart) => NoticeOverlay.load("Super over", $"{scorecard.superOvers[^2].runsScored + 1} to win.", onStart, "Go on");

    public static Overlay Result(Scorecard scorecard, Action? onContinue) => NoticeOverlay.load("Super over", $"{scorecard.getSuperOverWinnerOrNull()?.name} win it.", onContinue, "Continue");

    /// <summary>Without their callbacks.</summary>
    public static void CloseAll() { foreach (var popup in AllOpen.OfType<SuperOverOverlay>().ToArray()) popup.Node.Destroy(); }
}
