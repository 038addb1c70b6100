namespace Kestova.Career;

/// <summary>The rules under which a career was started or lifted to, and notices it has shown.</summary>
public class VersionManager(int version)
{
    /// <summary>From this version on, players decline gradually with age after league matches.</summary>
    public const int GRADUAL_AGE_DECLINE_VERSION = 7;
    public static int LATEST_VERSION = 7;

    public int version = version;
    public bool mainMenuNoticeForVersionOneShown;
    public bool playerContractNoticeForVersionOneShown;
    public bool attributesGainNoticeForVersionOneShown;

    // Only the save reads and writes these two.
#pragma warning disable CS0169, CS0414, IDE0044, IDE0051
    private bool mainMenuNoticeForVersionTwoShown = false;
    private bool playerContractNoticeForVersionTwoShown = false;
#pragma warning restore CS0169, CS0414, IDE0044, IDE0051
}
