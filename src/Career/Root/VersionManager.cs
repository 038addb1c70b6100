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

    public bool mainMenuNoticeForVersionTwoShown;
    public bool playerContractNoticeForVersionTwoShown;
}
