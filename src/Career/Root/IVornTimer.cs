namespace Kestova.Career;

/// <summary>A countdown that follows the game clock.</summary>
public interface IVornTimer
{
    /// <summary>Once for each advance of the clock, which is at least a second.</summary>
    void onTimerTick(DateTime currentTime);

    /// <summary>The clock is still unset six seconds after the countdown asked for it.</summary>
    void onTimerError();
}
