namespace Kestova.Career;

/// <summary>Something that reacts to what happens in a career. Every hook is empty until it is overridden.</summary>
public abstract class GameStateProcessor
{
    public virtual void onBeforeFirstSeason() { }
    public virtual void onStartSeason(Season season) { }
    public virtual void onEndSeason(Season season) { }
    public virtual void onUserMatchStart() { }
    public virtual void onAnyMatchEnd(Scorecard scorecard) { }
    public virtual void onUserMatchEnd(Scorecard scorecard) { }
    public virtual void onYouthAcademyPlayerSigned(Player player) { }
    public virtual void onMarketPlayerBought(Player player) { }
    public virtual void onTrainingPackBought(TrainingItem item) { }
    public virtual void onContractRenewed(Player player) { }
    public virtual void onPlayerReleased(Player player) { }
    public virtual void onSponsorSigned() { }
    public virtual void onStadiumUpgraded() { }
    public virtual void onTrainingFacilityUpgraded() { }
    public virtual void onYouthAcademyUpgraded() { }

    /// <summary>
    /// Calls a hook on each processor in order. One that fails is reported and the next is told all the
    /// same, so that no single manager can leave a match half booked.
    /// </summary>
    public static void Tell<TProcessor, TNews>(List<TProcessor> processors, TNews news, Action<TProcessor, TNews> hook)
        where TProcessor : GameStateProcessor
    {
        for (int i = 0; i < processors.Count; i++)
        {
            try { hook(processors[i], news); }
            catch (Exception error) { VornAnalytics.logHandledException(error); }
        }
    }
}
