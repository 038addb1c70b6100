using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The game's outside links.</summary>
public static class RemoteSettingsManager
{
    private const string Website = "https://kestova.example.org/";

    public const string DEFAULT_LOGGING_URI = Website + "log";
    public const string DEFAULT_FB_PAGE_URI = Website + "facebook";
    public const string DEFAULT_TWITTER_URI = Website + "twitter";
    public const string DEFAULT_IG_PAGE_URI = Website + "instagram";
    /// <summary>Any quick page will do: only the date of its answer is read.</summary>
    public const string DEFAULT_TIME_URI = "https://www.example.com/";

    public static readonly string loggingURI = DEFAULT_LOGGING_URI;
    public static readonly string fbPageURI = DEFAULT_FB_PAGE_URI;
    public static readonly string twitterURI = DEFAULT_TWITTER_URI;
    public static readonly string igPageURI = DEFAULT_IG_PAGE_URI;
    public static readonly string timeURI = DeviceSettings.GetText("time_uri") is { Length: > 0 } other ? other : DEFAULT_TIME_URI;
}
