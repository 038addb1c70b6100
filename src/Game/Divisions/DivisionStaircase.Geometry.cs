using System.Numerics;

namespace Kestova.Screens;

/// <summary>Where the steps stand. x and y run from the staircase's top left corner, y down.</summary>
public sealed partial class DivisionStaircase
{
    private const float StairSide = 22, StairSideMin = 18, StairGap = 4, Floor = 34, Ceiling = .42f, MinRise = 8, CupColumn = 1.7f, Small = .95f, Large = 1.3f,
        LitScale = 1.25f, TrophyMax = 72, CupScale = 1.45f, CupMax = 128, HeadClear = 8, CupHigh = 1.0177778f, CupDrawn = .926667f, TrophyAspect = 1.0625f, TagGap = 6;

    /// <param name="division">0 for the cup.</param>
    /// <param name="top">y of the surface.</param>
    /// <param name="size">The trophy's size.</param>
    /// <param name="centre">x of the trophy's middle.</param>
    public new readonly record struct Step(int division, bool cup, bool start, bool lit, float left, float width, float top, float size, float centre);

    public static float TrophyWidth(Step step) => step.cup ? step.size * CupDrawn : step.size;

    public static float TrophyHeight(Step step) => step.cup ? step.size * CupDrawn * 513 / 512 : step.size * TrophyAspect;

    /// <summary>y at which a tag over the step's trophy ends.</summary>
    public static float TagFoot(Step step) => step.top - TrophyHeight(step) - TagGap;

    /// <summary>What a tag keeps free at both sides.</summary>
    public static float TagEdge(float width) => Math.Clamp(width * StairSide / 337, StairSideMin, StairSide) - 4;

    /// <summary>
    /// The steps from the lowest division to the cup. A headline over the upper left corner is kept clear: steps
    /// below it sink, the lowest trophy shrinks, and the cup moves to its right or under it.
    /// </summary>
    /// <param name="headlineEnd">The lower right corner of the headline.</param>
    /// <param name="lit">Index of the lit step.</param>
    /// <param name="tagRoom">Kept free above the lit step's trophy.</param>
    public static Step[] Lay(Vector2 area, int divisions, Vector2? headlineEnd, int lit, float tagRoom)
    {
        int cup = divisions;
        float edge = TagEdge(area.X), side = edge + 4;
        float column = (area.X - 2 * side - StairGap * divisions) / (divisions + CupColumn);
        var sizes = new float[divisions + 1];
        for (int i = 0; i < cup; i++) sizes[i] = MathF.Min(column * (i == lit ? LitScale : Small + (Large - Small) * i / divisions), TrophyMax);
        sizes[cup] = MathF.Min(CupColumn * column * CupScale, CupMax);
        float floor = area.Y - Floor, ceiling = Ceiling * area.Y;
        bool cupAside = false;

        if (headlineEnd is { } head)
        {
            float clearX = head.X + HeadClear, clearY = head.Y + HeadClear;
            for (int i = 1; i < cup; i++)
                if (Centre(i) - sizes[i] / 2 < clearX)
                    ceiling = MathF.Max(ceiling, floor - (floor - TrophyAspect * sizes[i] - Tag(i) - clearY) * divisions / i);
            if (Centre(0) - sizes[0] / 2 < clearX && floor - TrophyAspect * sizes[0] - Tag(0) < clearY)
                sizes[0] = (floor - Tag(0) - clearY) / TrophyAspect;
            if (Centre(cup) - sizes[cup] / 2 < clearX)
            {
                float beside = area.X - edge - clearX, below = (floor - MinRise * divisions - clearY - Tag(cup)) / CupHigh;
                cupAside = beside >= sizes.Take(cup).Max() || beside >= below;
                if (cupAside) sizes[cup] = MathF.Min(sizes[cup], beside);
                else
                {
                    sizes[cup] = MathF.Min(sizes[cup], below);
                    ceiling = MathF.Max(ceiling, clearY + CupHigh * sizes[cup] + Tag(cup));
                }
            }
        }
        sizes[cup] = MathF.Min(sizes[cup], (ceiling - TagGap - Tag(cup)) / CupHigh);

        return [.. sizes.Select((size, i) => new Step(i == cup ? 0 : divisions - i, i == cup, i == 0, i == lit, Left(i), Width(i),
            floor - (floor - ceiling) * i / divisions, size, i == cup && cupAside ? area.X - edge - size / 2 : Centre(i)))];

        float Tag(int i) => i == lit ? tagRoom : 0;
        float Left(int i) => side + (column + StairGap) * i;
        float Width(int i) => i == cup ? CupColumn * column : column;
        // The trophy keeps its distance from both sides, even when it is wider than its step.
        float Centre(int i) => MathF.Max(edge + sizes[i] / 2, MathF.Min(Left(i) + Width(i) / 2, area.X - edge - sizes[i] / 2));
    }
}
