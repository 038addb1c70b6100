namespace Kestova.Screens;

/// <summary>When each tile of the strip is turned over: all at once to their backs, then up to the new faces, the last one first.</summary>
public static class MarketFlip
{
    public enum Side { Old, Back, New }

    /// <param name="turn">0 lies flat, 1 stands on its edge.</param>
    public readonly record struct Pose(Side side, float turn);

    public const float ToEdge = .16f, FromEdge = .2f, Hold = .3f, Apart = .26f, Shade = .35f, Veil = .7f;

    /// <summary>When a tile begins to show its new face.</summary>
    private static float UpAt(int i, int count) => (count - 1 - i) * Apart + ToEdge + Hold + FromEdge;

    /// <summary>The first tile is on its edge, and the card above changes with it.</summary>
    public static float StageAt(int count) => UpAt(0, count) + ToEdge;

    public static Pose At(int i, int count, float t)
    {
        float up = UpAt(i, count);
        return t <= up ? Over(Side.Old, Side.Back, 0, t) : Over(Side.Back, Side.New, up, t);
    }

    private static Pose Over(Side from, Side to, float at, float t)
    {
        float since = t - at;
        return since <= 0 ? new(from, 0)
            : since < ToEdge ? new(from, Square(since / ToEdge))
            : new(to, Square(MathF.Max(0, 1 - (since - ToEdge) / FromEdge)));
    }

    /// <summary>How dark the old card is.</summary>
    public static float VeilAt(float t) => Veil * (1 - Square(1 - Math.Clamp(t / ToEdge, 0, 1)));

    private static float Square(float x) => x * x;
}
