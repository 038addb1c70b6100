namespace Kestova.Career;

/// <summary>A prompt that acts when it is due.</summary>
public interface ICheckPoint
{
    bool isEligible();
    void performCheckpoint();

    /// <summary>Asked after it acted: may the next prompt be looked at too?</summary>
    bool isStackable();
}

/// <summary>
/// The shared save request. Whoever changes the career raises it; it turns into one save at the next
/// point where saving doesn't disturb. Main thread only.
/// </summary>
public class SaveGameCheckpoint : ICheckPoint
{
    private static bool pending;

    public static bool yesPleaseSave
    {
        get => pending;
        set => setPending(value, nameof(yesPleaseSave));
    }

    public static void setPending(bool value, string source)
    {
        if (value == pending) return;
        if (value) Log.Info($"[Save] registered save ({source})");
        pending = value;
    }

    /// <summary>Without a notice, within a frame: what the player did can't be lost any more.</summary>
    public static void saveSoon() => yesPleaseSave = DezodOdaPrefab.saveFlushRequested = true;

    /// <summary>Takes the request over: the caller saves by itself, or drops the career on purpose.</summary>
    public static bool handOffPending()
    {
        bool was = pending;
        pending = false;
        return was;
    }

    /// <summary>Cleared before the save starts, so that a request made while it runs waits for the next time.</summary>
    public static void flushPendingSave()
    {
        if (handOffPending()) CareerSaver.Answer?.SaveWithNotice();
    }

    public bool isEligible() => pending;
    public void performCheckpoint() => flushPendingSave();
    public bool isStackable() => true;
}
