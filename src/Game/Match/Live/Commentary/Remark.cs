using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Something said beside a ball's own line.</summary>
/// <param name="flash">The header flashes in it, and the line wears it.</param>
/// <param name="moment">What it tells of, where it tells how play stands.</param>
public sealed record Remark(string line, VornColor? flash = null, LiveMatchLines.Moment? moment = null)
{
    public CommentaryLog.Tone tone =>
        flash == null ? CommentaryLog.Tone.None
        : flash == VornColor.FLASH_GREEN ? CommentaryLog.Tone.Green
        : flash == VornColor.FLASH_RED ? CommentaryLog.Tone.Red
        : flash == VornColor.ORANGEISH ? CommentaryLog.Tone.Orange
        : flash == VornColor.FLASH_GOLD ? CommentaryLog.Tone.Gold
        : flash == VornColor.FLASH_PURPLE ? CommentaryLog.Tone.Purple
        : CommentaryLog.Tone.None;

    public static Remark On(LiveMatchLines.PlayLine play) => new(play.line, flashOf(play.tone), play.moment);

    private static VornColor? flashOf(LiveMatchLines.Tone tone) => tone switch
    {
        LiveMatchLines.Tone.Good => VornColor.FLASH_GREEN,
        LiveMatchLines.Tone.Bad => VornColor.FLASH_RED,
        _ => null,
    };
}
