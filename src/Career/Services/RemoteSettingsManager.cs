using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Whom the game asks for the time.</summary>
public static class RemoteSettingsManager
{
    /// <summary>
    /// Of different keepers, who have them for programs that ask whether they are online. Only the date of an answer is read.
    /// </summary>
    private static readonly string[] DEFAULT_TIME_URIS =
    [
        "https://www.gstatic.com/generate_204", "https://cp.cloudflare.com/generate_204",
        "https://captive.apple.com/hotspot-detect.html", "https://detectportal.firefox.com/success.txt",
    ];

    /// <summary>Asked one after the other, until one tells the time.</summary>
    public static readonly string[] timeURIs = timeURIsOf(DeviceSettings.GetText("time_uri"));

    /// <param name="other">The player's own; empty for the usual ones.</param>
    public static string[] timeURIsOf(string other)
    {
        if (Links.Safe(other) is { } own) return [own];
        if (other.Length > 0) Log.Warning($"\"{other}\" isn't asked for the time: \"time_uri\" in settings.json has to begin with https://. The usual addresses are.");
        return DEFAULT_TIME_URIS;
    }
}
