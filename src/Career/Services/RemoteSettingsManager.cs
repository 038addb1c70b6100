using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The game's outside links.</summary>
public static class RemoteSettingsManager
{
    public const string DEFAULT_LOGGING_URI = ManagerApp.Website + "log";
    /// <summary>Any quick page will do: only the date of its answer is read.</summary>
    public const string DEFAULT_TIME_URI = "https://www.example.com/";

    public static readonly string loggingURI = DEFAULT_LOGGING_URI;
    public static readonly string timeURI = DeviceSettings.GetText("time_uri") is { Length: > 0 } other ? other : DEFAULT_TIME_URI;

    /// <summary>The game's own pages elsewhere, each named in the settings file; empty where there is none.</summary>
    public static string fbPageURI => DeviceSettings.GetText("fb_page_uri");
    public static string twitterURI => DeviceSettings.GetText("twitter_uri");
    public static string igPageURI => DeviceSettings.GetText("ig_page_uri");
}
