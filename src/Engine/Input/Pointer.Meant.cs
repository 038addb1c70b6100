using System.Numerics;

namespace Kestova.Engine;

/// <summary>Whether a press means what lies there, or what lay there before.</summary>
public static partial class Pointer
{
    /// <summary>Seconds of real time in which a second press at the same place belongs to the first.</summary>
    public const double DOUBLE_CLICK = .4;

    private static readonly Vector2 nowhere = new(float.NegativeInfinity);

    /// <summary>The last press: when and where, which button it was on, and whether that spent or decided.</summary>
    private static (double Time, Vector2 Place, Node? Button, Deliberate? On) last = (double.NegativeInfinity, nowhere, null, null);

    /// <summary>What was pressed too soon, and until when it takes no tap.</summary>
    private static (Deliberate? What, double Until) waiting;

    /// <summary>This press came too soon, and will be no click.</summary>
    private static bool isRefused;

    private static double changedAt = double.NegativeInfinity;

    /// <summary>Something else lies under the pointer now, because a popup opened or closed, or a second click would do again what the first one did.</summary>
    public static void EndDoubleClick() => changedAt = StageClock.RealTime;

    /// <summary>Whoever presses a key in this moment meant what lay there before.</summary>
    public static bool HasJustChanged => Seen - changedAt < DOUBLE_CLICK;

    /// <summary>When the picture came that he saw: the frame that changed it may have taken long by itself.</summary>
    private static double Seen => StageClock.RealTime - StageClock.RealDelta;

    /// <summary>Whether it was pressed too soon, and takes no tap yet.</summary>
    internal static bool IsRefusedAt(Node node) => waiting.What?.Node == node && StageClock.RealTime < waiting.Until;

    /// <summary>Takes note of a press. What spends or decides refuses one that comes too soon where something else was pressed.</summary>
    /// <returns>False for the rest of a double click: who double-clicks "Next" wants one page, not two, however long the new one took to build.</returns>
    private static bool Counts(int id, Vector2 place, Node? hit)
    {
        var button = hit == null ? null : Above<IClicked>(hit);
        var decides = button?.Get<Deliberate>();
        isRefused = false;
        // A finger comes down less exactly than a mouse that rests.
        if ((place - last.Place).Length() < (id == 0 ? 1 : 3) * DRAG_THRESHOLD * Stage.AreaSize.Y / 600)
        {
            if (decides != null && decides != last.On && WaitsUntil(decides) is var until && StageClock.RealTime < until)
            {
                waiting = (decides, until);
                return isRefused = true;
            }
            // Counted from the click that led there, or somebody who goes on tapping would never get further.
            if (changedAt >= last.Time && Seen - last.Time < DOUBLE_CLICK) return false;
        }
        last = (StageClock.RealTime, place, button, decides);
        waiting = default;
        return true;
    }

    /// <summary>Until when it takes no tap. Further ones don't put that off: who still taps what has looked switched off for so long means it.</summary>
    private static double WaitsUntil(Deliberate decides)
    {
        if (waiting.What == decides) return waiting.Until;
        double now = StageClock.RealTime;
        // Whoever has just spent or decided, and is asked whether he means it, isn't tapping his way on.
        // A button that led on when it was pressed, and spends now, lies where he looks: its rest has begun with that press.
        if (last.On == null && Seen - last.Time < Deliberate.REST) return now + Deliberate.REST - (last.Button == decides.Node ? Seen - last.Time : 0);
        return now + DOUBLE_CLICK - (Seen - Math.Max(changedAt, decides.Since));
    }

    /// <summary>The press became a drag: the next one there is nobody's second tap.</summary>
    private static void WasNoTap() => (last.Place, waiting) = (nowhere, default);
}
