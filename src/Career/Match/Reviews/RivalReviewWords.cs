/*
 * Supplies the phrases RivalReview.For uses to tell a review: the decision on the field, the
 * club's call, what was shown and how the decision ends. ClubWord gives the name that Call puts
 * into an opener. The caller passes in the rolls, so the same arguments give the same words.
 */
namespace Kestova.Career;

/// <summary>How the commentary tells a review by the computer's club.</summary>
public static class RivalReviewWords
{
    public static readonly string[] ShoutLines =
    [
        "Big shout for LBW! Not out.",
        "Huge appeal for LBW! Not out.",
        "They all go up! Not out.",
        "Loud shout for LBW. Not out.",
    ];

    /// <summary>
    /// Call fills the {team} mark, so a new opener must spell it the same way.
    /// </summary>
    public static readonly string[] Openers = ["{team} review.", "{team} review it.", "{team} go upstairs."];

    /// <summary>
    /// Showed takes the remainder by 3, not by the entry's length, so each entry needs three
    /// phrases.
    /// </summary>
    public static readonly Dictionary<DrsAnswer.Answer, string[]> ShowedLines = new()
    {
        [DrsAnswer.Answer.Plumb] = ["Hitting the stumps.", "Hitting middle.", "Plumb."],
        [DrsAnswer.Answer.Clipping] = ["Umpire's call.", "Clipping. Umpire's call.", "Just clipping."],
        [DrsAnswer.Answer.ImpactClose] = ["Umpire's call.", "Umpire's call on impact.", "Impact too close."],
        [DrsAnswer.Answer.OutsideLeg] = ["Pitched outside leg.", "Outside leg stump.", "Pitching outside leg."],
        [DrsAnswer.Answer.OutsideLine] = ["Hit him outside the line.", "Impact outside off.", "Outside the line."],
        [DrsAnswer.Answer.Over] = ["Going over the top.", "Too high.", "Bouncing over."],
        [DrsAnswer.Answer.DownLeg] = ["Missing leg stump.", "Going down leg.", "Sliding down leg."],
        [DrsAnswer.Answer.PastOff] = ["Missing off stump.", "Going past off.", "Past the off stump."],
    };

    /// <summary>What the commentary calls a club: its nickname, or the last word of its name.</summary>
    public static string ClubWord(Team? club)
    {
        if (club == null) return "They";
        string name = club.name, nickname = ClubShortName.Of(club);
        // A nickname equal to the name counts as none, and the last word is used: "Port Rovers"
        // gives "Rovers". Without a space LastIndexOf returns -1, so the slice starts at 0 and
        // keeps the whole name.
        return nickname != name ? nickname : name[(name.LastIndexOf(' ') + 1)..];
    }

    // A roll picks a line by its remainder.
    public static string Call(string team, int roll) => Braces.Fill(Openers[roll % Openers.Length], ("team", team));

    public static string Given(bool fielding, int roll)
    {
        string[] lines = fielding ? ShoutLines : DrsWords.GivenOutLines;
        return lines[roll % lines.Length];
    }

    public static string Showed(DrsAnswer.Answer answer, int roll) => ShowedLines[answer][roll % 3];

    /// <summary>
    /// A fielding club challenges a not out and a batting club an out, so the same result needs
    /// opposite words for the two sides.
    /// </summary>
    public static string Stands(bool fielding, DrsAnswer.Result result) => result == DrsAnswer.Result.Overturned
        ? fielding ? "Out!" : "Not out!"
        : fielding ? "Still not out." : "Still out.";
}
