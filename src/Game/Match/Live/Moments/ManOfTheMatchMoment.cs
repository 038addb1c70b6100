using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The man of the match raises his bat, or the ball, on the result card, and holds it there.</summary>
public static class ManOfTheMatchMoment
{
    /// <param name="T">Seconds of the whole raise.</param>
    /// <param name="rest">When the waves are over.</param>
    /// <param name="words">How far the card's words make room.</param>
    public sealed record Plan(MilestoneMoment.Pose pose, bool theirs, double T, double rest, int waves, MilestoneMoment.Track arm, MilestoneMoment.Track wrist,
        MilestoneMoment.Track body, MilestoneMoment.Track words, MilestoneMoment.Track[] glints);

    /// <summary>Seconds that the card stands before he moves.</summary>
    public const float AT = 2.55f;

    /// <summary>The arm comes up from below the card.</summary>
    private const double DROP = 760;
    private const double ENTER = .22, LEAVE = .2, AFTER = .2, ROOM = 22;

    public static MilestoneMoment.Pose PoseOf(bool batted, int runs, bool bowled, int wickets) =>
        MatchEndSummary.LeadsWithBowling(batted, runs, bowled, wickets) ? MilestoneMoment.Pose.Ball : MilestoneMoment.Pose.Bat;

    public static MilestoneMoment.Kind KindOf(MilestoneMoment.Pose pose) =>
        pose == MilestoneMoment.Pose.Ball ? MilestoneMoment.Kind.FiveWickets : MilestoneMoment.Kind.Fifty;

    public static Plan For(MilestoneMoment.Pose pose, bool theirs)
    {
        var kind = KindOf(pose);
        double seconds = MilestoneMoment.HoldFor(kind, SimulationSpeed.MEDIUM, theirs);
        int waves = MilestoneMoment.WavesFor(kind, seconds);
        var beats = MilestoneMoment.Choreograph(seconds, ENTER, LEAVE, waves, false, DROP);
        double cut = beats.rest + AFTER;
        var words = new MilestoneMoment.Track(
        [
            MilestoneMoment.One(0, 0, MilestoneMoment.Ease.Out), MilestoneMoment.One(ENTER, ROOM),
            MilestoneMoment.One(beats.rest, ROOM, MilestoneMoment.Ease.InOut), MilestoneMoment.One(cut, 0),
        ], cut);
        return new(pose, theirs, cut, beats.rest, waves, beats.arm.Until(cut), beats.wrist.Until(cut), beats.body.Until(cut), words,
            [.. beats.glints.Select(glint => glint.Until(cut))]);
    }
}
