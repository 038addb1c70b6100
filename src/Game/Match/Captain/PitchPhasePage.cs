using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the pitch plays through the match, with a pin at the over now.</summary>
public sealed class PitchPhasePage : GameplayViewBaseBehavior, LiveChipCard.IPage
{
    private const float Top = 2, Foot = 4;

    private Node? strip;
    private (float Width, PitchStrip.Now? Now)? drawn;

    public static PitchPhasePage Create(Node body) => new Node("pitch_phase_page", body).Add<PitchPhasePage>();

    public float PreferredHeight(float width)
    {
        Draw(width);
        return PitchStrip.Height + Top + Foot;
    }

    public void Arrive() { }

    public override void UpdateUI() { }

    private void Draw(float width)
    {
        if (width <= 0 || MatchController.currentMatchController is not { scorecard: { } scorecard, calendarItem: { } fixture } match) return;
        var now = Where(scorecard);
        if (drawn is { } before && before.Now == now && MathF.Abs(before.Width - width) < .5f) return;
        drawn = (width, now);
        strip?.Destroy();
        var time = MatchTime.Of(fixture);
        int format = scorecard.getFormatOvers();
        bool pm = width + 24 >= 320;
        var pieces = Pieces(newBall: true);
        // A narrow window has no room for a piece of the chase's new ball.
        if (!PitchStrip.Fits(pieces, width, pm)) pieces = Pieces(newBall: false);
        strip = PitchStrip.Build(Node, 0, Top, width, pieces, PitchReport.ChaseStart(time, format), pm, now);

        List<PitchReport.Piece> Pieces(bool newBall) => PitchReport.Strip(PitchPhase.PitchOf(scorecard), time, format, !PitchPhase.Cloudy(fixture), RainOf(match), newBall);
    }

    /// <summary>None in a super over.</summary>
    public static PitchStrip.Now? Where(Scorecard scorecard)
    {
        if (scorecard.SCORECARD_STATE == Scorecard.State.MATCH_NOT_STARTED || scorecard.currentInning is not { } inning) return new(0, 0);
        return inning == scorecard.firstInning ? new(0, inning.getOversCompleted()) : inning == scorecard.secondInning ? new(1, inning.getOversCompleted()) : null;
    }

    /// <summary>Rain that was planned for the play still to come is drawn only while it is due.</summary>
    public static RainPlan? RainOf(MatchController match)
    {
        if (match.rainPlan is not { } plan || plan.when == RainPlan.When.Before || match.scorecard.rain != null || match.currentInning == null) return match.rainPlan;
        return match.scorecard.SCORECARD_STATE != Scorecard.State.MATCH_ENDED && RainRules.Due(match) != null ? plan : null;
    }
}
