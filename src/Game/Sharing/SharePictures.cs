using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Which pictures a finished match offers. How each is drawn stands in SharePictures.Stages.cs.</summary>
public static partial class SharePictures
{
    /// <param name="id">The kind, which also names its file.</param>
    public sealed record Pick(string id, string caption, ResultShareCard.Stage stage);

    /// <summary>The result, and what the user's club did beyond it: a hundred, a hat-trick, a six that landed somewhere special.</summary>
    /// <param name="table">What the result means for the club's place.</param>
    public static List<Pick> AfterMatch(Scorecard scorecard, string? table)
    {
        List<Pick> picks = [new("result", ResultShareCard.Caption(ResultShareCard.Line(scorecard)), ResultShareCard.Result(scorecard, table))];
        if (GameManager.currentGame?.playerTeam is not { } club || !scorecard.isTeamPlaying(club)) return picks;
        if (Hundred(scorecard, club) is { } batter)
        {
            bool notOut = !batter.isOut();
            picks.Add(new("hundred", ResultShareCard.Caption(HundredLine(batter.batsman.name, batter.runsScored, notOut, club.name)), PlayerStage("Hundred!",
                batter.runsScored + (notOut ? "*" : ""), $"off {utils.countOf(batter.ballsFaced, "ball")} · {utils.countOf(batter.fours, "four")} · {Sixes(batter.sixes)}",
                batter.batsman, club, MilestoneMoment.Pose.Both)));
        }
        if (HatTrick(scorecard, club) is { } bowler)
            picks.Add(new("hat_trick", ResultShareCard.Caption($"{bowler.player.name} took a hat-trick for {club.name}"),
                PlayerStage("Hat-trick!", bowler.getPrintableFigures(), Overs(bowler.getBallsBowled()), bowler.player, club, MilestoneMoment.Pose.Ball)));
        if (SixToShare.Of(scorecard) is { } six)
            picks.Add(new("six", ResultShareCard.Caption(SixToShare.Line(six.batter.name, six.place, six.metres)), SixStage(six)));
        return picks;
    }

    private static IEnumerable<Inning> Innings(Scorecard scorecard) => new[] { scorecard.firstInning, scorecard.secondInning }.Where(inning => inning != null);

    /// <summary>The club's highest score from a hundred on.</summary>
    public static Batter? Hundred(Scorecard scorecard, Team club) => Innings(scorecard).Where(inning => inning.battingTeam == club)
        .SelectMany(inning => inning.battingEleven.batters).Where(batter => !batter.hasNotBatted() && batter.runsScored >= 100).MaxBy(batter => batter.runsScored);

    /// <summary>Of the club's bowlers with a hat-trick the one with the most wickets.</summary>
    public static Bowler? HatTrick(Scorecard scorecard, Team club) => Innings(scorecard).Where(inning => inning.bowlingTeam == club)
        .SelectMany(inning => inning.bowlingEleven.bowlers).Where(LiveMatchLines.TookHatTrick).MaxBy(bowler => bowler.getWicketsTaken());

    public static string HundredLine(string batter, int runs, bool notOut, string club) => $"{batter} hit {runs}{(notOut ? " not out" : "")} for {club}";

    public static string Sixes(int count) => count == 1 ? "1 six" : $"{count} sixes";

    public static string Overs(int balls) => balls % 6 == 0 ? utils.countOf(balls / 6, "over") : $"{balls / 6}.{balls % 6} overs";
}
