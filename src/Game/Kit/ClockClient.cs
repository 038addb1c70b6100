using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Something on a page that follows the trusted clock for as long as it is there.</summary>
public abstract class ClockClient : ProjectBaseBehavior, IVornTimer
{
    protected override void Started()
    {
        DezodOdaPrefab.Instantiate();
        DezodOdaPrefab.prefab!.registerTimerCallback(this);
        // Where the time is known, nothing has to wait for its next second.
        if (DezodOdaPrefab.prefab is { timerInitialised: true } clock) onTimerTick(clock.currentDatetime);
    }

    protected override void Destroyed() => DezodOdaPrefab.prefab?.removeTimerCallback(this);

    public abstract void onTimerTick(DateTime currentTime);

    public abstract void onTimerError();
}
