using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The reminder of the next daily bonus. A computer gets none: nothing would ring, so nothing is promised there, and the popup
/// doesn't offer it. Only the developers' mode plays a device that reminds.
/// </summary>
public static class BonusReminder
{
    public enum Phone { Allows = 0, WillAsk = 1, Refuses = 2 }

    public interface IPhone
    {
        Phone State { get; }
        void Ask(Action<bool> answered);
        void Schedule(double seconds);
        void Cancel();
    }

    public const string Words = "Your Daily Bonus is now available!", DueKey = "bonus_reminder_due";
    public const double SameWait = 120;
    private const string LogOffered = "offered", LogSet = "set", LogRefused = "refused", LogAsks = "asks", LogAllows = "allows";

    public static IPhone phone { get; set; } = new EditorPhone();

    /// <summary>When the reminder is due, by the device's clock; none when it isn't set.</summary>
    public static DateTime? Due
    {
        get => long.TryParse(DeviceSettings.GetText(DueKey), NumberStyles.None, CultureInfo.InvariantCulture, out long ticks) && ticks > 0 && ticks < DateTime.MaxValue.Ticks
            ? new DateTime(ticks, DateTimeKind.Utc) : null;
        private set => DeviceSettings.Set(DueKey, value?.Ticks.ToString(CultureInfo.InvariantCulture) ?? "");
    }

    public static DailyBonusReminder For(DailyBonusClock clock, double secondsLeft) =>
        clock != DailyBonusClock.Waiting || secondsLeft <= 0 || phone.State == Phone.Refuses ? DailyBonusReminder.None
        : phone.State == Phone.Allows && IsSetFor(secondsLeft) ? DailyBonusReminder.On
        : DailyBonusReminder.Offered;

    public static bool IsSetFor(double secondsLeft) => Due is { } due && Math.Abs((due - StageClock.UtcNow.AddSeconds(secondsLeft)).TotalSeconds) <= SameWait;

    public static void Offered() => Log(LogOffered, phone.State);

    public static void Ask(double secondsLeft, Action<bool> done)
    {
        var due = StageClock.UtcNow.AddSeconds(secondsLeft);
        switch (phone.State)
        {
            case Phone.Allows: Answer(true, Phone.Allows); break;
            case Phone.WillAsk: phone.Ask(yes => Answer(yes, Phone.WillAsk)); break;
            default: done(false); break;
        }

        void Answer(bool yes, Phone state)
        {
            if (yes) Due = due;
            Log(yes ? LogSet : LogRefused, state);
            done(yes);
        }
    }

    /// <summary>Only who has left the game needs to be called back.</summary>
    public static void Leaving()
    {
        if (Due is not { } due) return;
        double left = (due - StageClock.UtcNow).TotalSeconds;
        if (left <= 0) Due = null;
        else if (phone.State == Phone.Allows) phone.Schedule(left);
    }

    public static void Back() => phone.Cancel();

    private static void Log(string what, Phone state) => VornAnalytics.logEvent(LogKeys.EVENT_REMIND_ME, what, state == Phone.WillAsk ? LogAsks : LogAllows);

    private sealed class EditorPhone : IPhone
    {
        public Phone State => GameManager.DEBUG_isDebugMode ? Phone.Allows : Phone.Refuses;
        public void Ask(Action<bool> answered) => answered(State == Phone.Allows);
        public void Schedule(double seconds) { }
        public void Cancel() { }
    }
}
