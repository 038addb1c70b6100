using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The reminder of the next daily bonus. A computer has nothing that would ring once the game is closed, so it refuses, and the
/// popup promises nothing. The developers' mode stands in for a device that reminds.
/// </summary>
public static class BonusReminder
{
    public enum Phone { Allows = 0, WillAsk = 1, Refuses = 2 }

    public interface IPhone
    {
        Phone State { get; }

        /// <summary>Asks the player for leave to remind him.</summary>
        void Ask(Action<bool> answered);
    }

    public const string DueKey = "bonus_reminder_due";

    /// <summary>Two moments this near to each other are the same one.</summary>
    public const double SameWait = 120;

    public static IPhone phone { get; set; } = new EditorPhone();

    public static DailyBonusReminder For(DailyBonusClock clock, double secondsLeft) =>
        clock != DailyBonusClock.Waiting || secondsLeft <= 0 || phone.State == Phone.Refuses ? DailyBonusReminder.None
        : phone.State == Phone.Allows && IsSetFor(secondsLeft) ? DailyBonusReminder.On
        : DailyBonusReminder.Offered;

    private static bool IsSetFor(double secondsLeft) =>
        long.TryParse(DeviceSettings.GetText(DueKey), NumberStyles.None, CultureInfo.InvariantCulture, out long due)
        && Math.Abs(TimeSpan.FromTicks(due - In(secondsLeft).Ticks).TotalSeconds) <= SameWait;

    private static DateTime In(double seconds) => StageClock.UtcNow.AddSeconds(seconds);

    public static void Offered() => Log("offered", phone.State);

    public static void Ask(double secondsLeft, Action<bool> done)
    {
        var state = phone.State;
        if (state == Phone.Refuses) done(false);
        else if (state == Phone.Allows) Answer(true);
        else phone.Ask(Answer);

        void Answer(bool yes)
        {
            if (yes) DeviceSettings.Set(DueKey, In(secondsLeft).Ticks.ToString(CultureInfo.InvariantCulture));
            Log(yes ? "set" : "refused", state);
            done(yes);
        }
    }

    private static void Log(string what, Phone state) => VornAnalytics.logEvent(LogKeys.EVENT_REMIND_ME, what, state == Phone.WillAsk ? "asks" : "allows");

    private sealed class EditorPhone : IPhone
    {
        public Phone State => GameManager.DEBUG_isDebugMode ? Phone.Allows : Phone.Refuses;

        public void Ask(Action<bool> answered) => answered(State == Phone.Allows);
    }
}
