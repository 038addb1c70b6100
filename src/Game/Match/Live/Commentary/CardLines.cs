using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the commentary card says of the last ball, in its order. The next ball begins with a new one.</summary>
public sealed class CardLines
{
    /// <summary>In place of the ball's own line: the batter was given out and may ask for a review, or a free hit saved him.</summary>
    public string? givenOutLine, freeHitLine;

    /// <summary>Said after the ball's own line.</summary>
    public Remark? milestoneLine;

    /// <summary>What the ball gives to say, until its turn comes: at once, behind its moment, or when the rain is over.</summary>
    public Remark? milestoneFromLastBall, capLineAfter, milestoneAfterRain;

    /// <summary>Stand above all balls. While an answer from upstairs is awaited, the ball itself isn't told.</summary>
    public string? upstairsLine, rainLine, dogLine, guardLine;

    /// <param name="own">The ball's own line; before the first one, how the innings opens.</param>
    /// <returns>Whether something new has arrived.</returns>
    public bool Write(CommentaryLog log, Inning inning, string own, CommentaryLog.Tone tone)
    {
        string? above = rainLine ?? dogLine ?? guardLine;
        if (CommentaryLog.LastBall(inning) == null) return log.Note(above ?? own, CommentaryLog.Tone.None);
        bool arrived = log.Ball(CommentaryLog.KeyOf(inning), CommentaryLog.PlaceOf(inning), own, tone);
        arrived |= log.After(milestoneLine?.line, milestoneLine?.tone ?? CommentaryLog.Tone.None);
        return log.Note(above, CommentaryLog.Tone.None) || arrived;
    }
}
