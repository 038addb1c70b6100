using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Short beats in the hand for a six, a wicket and a win, where the device can do that.</summary>
public static class Haptics
{
    public enum Beat { Six = 0, Wicket = 1, Win = 2 }

    public const string PREF = "vibration_enabled";

    /// <summary>Feels a beat; none on a desktop.</summary>
    public static Action<Beat>? Device;

    public static bool Enabled { get => DeviceSettings.GetInt(PREF) == 1; set => DeviceSettings.Set(PREF, value ? 1 : 0); }

    public static bool Supported => Device != null;

    public static void Play(Beat beat) { if (Enabled) Device?.Invoke(beat); }

    public static Beat? For(bool wicket, int runs, bool yourBatting) => wicket ? Beat.Wicket : runs == 6 && yourBatting ? Beat.Six : null;

    public static void Play(Ball ball, bool yourBatting) { if (For(ball.isWicketTaken(), ball.runsScored, yourBatting) is { } beat) Play(beat); }
}
