using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// All that whoever publishes the game fills in: where players reach him and see more of it. What is empty isn't offered
/// to them. A line in a player's settings.json goes before it, so that an address can be tried in a finished build.
/// </summary>
public static class Publisher
{
    private const string
        // An e-mail address.
        SUPPORT = "",
        // The others begin with https://. This one takes the players' messages, as FeedbackOutbox posts them.
        FEEDBACK = "",
        RATING = "",
        // Debug builds send what goes wrong to its page "log".
        WEBSITE = "",
        FACEBOOK = "",
        TWITTER = "",
        INSTAGRAM = "";

    public static string? Support => DeviceSettings.GetText("support_address", SUPPORT) is { Length: > 0 } address ? address : null;
    public static string? Feedback => Page("feedback_address", FEEDBACK);
    public static string? Rating => Page("rating_address", RATING);
    public static string? Website => Page("website", WEBSITE);
    public static string? Facebook => Page("fb_page_uri", FACEBOOK);
    public static string? Twitter => Page("twitter_uri", TWITTER);
    public static string? Instagram => Page("ig_page_uri", INSTAGRAM);

    private static string? Page(string setting, string published) => Links.Safe(DeviceSettings.GetText(setting, published));
}
