using System.Reflection;
using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>What the game may know of the machine it runs on.</summary>
public static class DeviceFacts
{
    /// <summary>Two letters, as the player's system prefers them.</summary>
    public static string Language { get; set; } = "en";

    /// <summary>Two letters, or empty.</summary>
    public static string Country { get; set; } = "";

    public static string AppVersion { get; } =
        typeof(DeviceFacts).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "0";

    public const string PACKAGE_ID = "kestova.cricket";

    /// <summary>Random, made at the first start; it says nothing about the player.</summary>
    public static string InstallationId
    {
        get
        {
            var id = DeviceSettings.GetText("installation_id");
            if (id.Length == 0) DeviceSettings.Set("installation_id", id = Guid.NewGuid().ToString("N"));
            return id;
        }
    }

#if DEBUG
    public static readonly bool IS_DEBUG_BUILD = true;
#else
    public static readonly bool IS_DEBUG_BUILD = false;
#endif
}
