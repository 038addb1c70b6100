using System.Numerics;

namespace Kestova.Engine;

/// <summary>Whether a press means what lies there, or what lay there before.</summary>
public static partial class Pointer
{
    /// <summary>Seconds of real time in which a second press at the same place belongs to the first.</summary>
    public const double DOUBLE_CLICK = .4;

    private static readonly Vector2 nowhere = new(float.NegativeInfinity);

    /// <summary>The last press: when and where, and what it was on, if that spends or decides.</summary>
    private static (double Time, Vector2 Place, Deliberate? On) last = (double.NegativeInfinity, nowhere, null);

    /// <summary>What was pressed too soon since.</summary>
    private static Deliberate? refusing;

    private static double changedAt = double.NegativeInfinity;

    /// <summary>Something else lies under the pointer now, because a popup opened or closed, or a second click would do again what the first one did.</summary>
    public static void EndDoubleClick() => changedAt = StageClock.RealTime;

    /// <summary>Whoever presses a key in this moment meant what lay there before.</summary>
    public static bool HasJustChanged => Seen - changedAt < DOUBLE_CLICK;

    /// <summary>When the picture came that he saw: the frame that changed it may have taken long by itself.</summary>
    private static double Seen => StageClock.RealTime - StageClock.RealDelta;

    /// <summary>Whether it was pressed too soon, and takes no tap yet.</summary>
    internal static bool IsRefusedAt(Node node) => refusing?.Node == node && StageClock.RealTime - last.Time < Deliberate.REST;

    /// <summary>Takes note of a press. What spends or decides refuses one that comes too soon where something else was pressed.</summary>
    /// <returns>False for the rest of a double click: who double-clicks "Next" wants one page, not two, however long the new one took to build.</returns>
    private static bool Counts(int id, Vector2 place, Node? hit)
    {
        var decides = hit == null ? null : Above<IClicked>(hit)?.Get<Deliberate>();
        refusing = null;
        // A finger comes down less exactly than a mouse that rests.
        if ((place - last.Place).Length() < (id == 0 ? 1 : 3) * DRAG_THRESHOLD * Stage.AreaSize.Y / 600)
        {
            if (decides != null && decides != last.On && (Seen - last.Time < Deliberate.REST || Seen - Math.Max(changedAt, decides.Since) < DOUBLE_CLICK))
            {
                refusing = decides;
                last.Time = StageClock.RealTime;
                return true;
            }
            // Counted from the click that led there, or somebody who goes on tapping would never get further.
            if (changedAt >= last.Time && Seen - last.Time < DOUBLE_CLICK) return false;
        }
        last = (StageClock.RealTime, place, decides);
        return true;
    }

    /// <summary>The press became a drag: the next one there is nobody's second tap.</summary>
    private static void WasNoTap() => (last.Place, refusing) = (nowhere, null);
}
