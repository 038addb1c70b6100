namespace Kestova.Career;

/// <summary>
/// The computer's club reviews a ball of the user's match: as the batting side against a leg-before,
/// as the fielding side after an appeal. Made anew whenever a page asks, always the same.
/// </summary>
public sealed class RivalReview
{
    /// <summary>The computer's club is fielding.</summary>
    public bool fielding;
    public DrsAnswer answer = null!;
    public DrsAnswer.Result result;
    /// <summary>The decision on the field.</summary>
    public string given = "";
    /// <summary>The side calls for the review.</summary>
    public string call = "";
    public string line = "";

    // Seconds: from the ball's line to the call, from the call to the outcome, and until play goes on.
    public const float GIVEN = 0.9f, REVIEW = 1.4f, ANSWER = 1.6f;
    /// <summary>One in so many beaten bats brings an appeal.</summary>
    public const int SHOUT_ONE_IN = 6;

    /// <summary>Set by hand while developing; never by the game.</summary>
    public static DrsAnswer.Answer? Pinned { get; set => field = GameManager.ForDevelopers ? value : null; }

    public bool overturned => result == DrsAnswer.Result.Overturned;

    /// <summary>The batter is out after it.</summary>
    public bool wicket => fielding == overturned;

    public static RivalReview? ForLastBall(MatchController? controller)
    {
        if (controller?.unresolvedBall() is not { } ball) return null;
        if (controller.pendingReview != MatchController.NO_PENDING_REVIEW || controller.rivalReviewsLeft <= 0) return null;
        if (controller.currentInning is not { isSuperOver: false } inning || inning.getBallsLeft() < 1) return null;
        bool userBowls = inning.bowlingTeam?.isUserTeam() == true, userBats = inning.battingTeam?.isUserTeam() == true;
        if (!userBowls && !userBats) return null;

        bool worthIt = userBowls
            ? ball.wicket?.reason == WicketReason.LBW
            : ball is { wicket: null, extrasRuns: null, runsScored: 0 }
                && inning.previousBallBowledDescription == Inning.BEATEN_THE_BAT_DESCRIPTION
                && inning.currentOver?.wasLastBallAFreeHit() != true
                && (Pinned != null || Shouts(KeyOf(controller)));
        if (!worthIt) return null;
        // A new manager's first matches are kept simple.
        if (Pinned == null && RainRules.IsDryStart(controller.calendarItem ?? controller.scorecard?.matchDayItem)) return null;
        return Of(controller, userBats);
    }

    /// <summary>A review that has been decided, for a page that opens in the middle of it.</summary>
    public static RivalReview? ForDecided(MatchController? controller) =>
        controller is { pendingReview: MatchController.RIVAL_REVIEW_DECIDED } && controller.unresolvedBall() != null
            ? Of(controller, controller.currentInning?.battingTeam?.isUserTeam() == true)
            : null;

    public static RivalReview? Of(MatchController controller, bool fielding)
    {
        var (key, edge, style) = DrsAnswer.LastBall(controller, fielding);
        var inning = controller.currentInning;
        return For(key, fielding, edge, style, RivalReviewWords.ClubWord(fielding ? inning?.bowlingTeam : inning?.battingTeam), Pinned);
    }

    /// <param name="team">What the reviewing club is called.</param>
    public static RivalReview? For(string key, bool fielding, double edge, DrsAnswer.Style? bowler, string team, DrsAnswer.Answer? pinned)
    {
        var answer = DrsAnswer.For(key, fielding, edge, pinned, pinned == null ? null : DrsAnswer.Word.Sure, null, bowler);
        if (answer.word != DrsAnswer.Word.Sure) return null;
        uint hash = DrsAnswer.Hash(key + ":said");
        string call = RivalReviewWords.Call(team, Roll(0));
        return new RivalReview
        {
            fielding = fielding,
            answer = answer,
            result = answer.result,
            given = RivalReviewWords.Given(fielding, Roll(6)),
            call = call,
            line = $"{call} {RivalReviewWords.Showed(answer.answer, Roll(3))} {RivalReviewWords.Stands(fielding, answer.result)}",
        };

        int Roll(int bit) => (int)(hash >> bit & 7);
    }

    public static string KeyOf(MatchController controller) => DrsAnswer.LastBall(controller, false).key;

    public static bool Shouts(string key) => DrsAnswer.Hash(key + ":shout") % SHOUT_ONE_IN == 0;
}
