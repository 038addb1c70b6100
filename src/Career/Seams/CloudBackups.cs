namespace Kestova.Career;

/// <summary>What the save asks of the online services, and tells them.</summary>
public interface ICloudBackups
{
    /// <summary>None when nobody is signed in.</summary>
    string? UserId { get; }

    /// <summary>Moves whenever a career is started or deleted.</summary>
    int NewCareers { get; }

    /// <summary>True while a device test runs, which must leave no trace outside.</summary>
    bool WritesBlocked(string operation);

    /// <summary>The device profile was restored and carries a new backup time.</summary>
    void RememberLanding();

    void TransferFailed(Exception error, string what);
}

public static class CloudBackups
{
    public static ICloudBackups? Answer { get; set; }

    internal static void Failed(Exception? error, string what)
    {
        if (error == null) return;
        if (Answer != null) Answer.TransferFailed(error, what);
        else VornAnalytics.logHandledException(error);
    }
}
