using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A striped barrier with two lamps.</summary>
public sealed class StadiumConstructionIcon : ShapeGraphic
{
    private static readonly Color board = Color.Hex("#2D2D2D");

    protected override void Fill(Sketch sketch, Rect rect)
    {
        Part(.18f, 0, .09f, .36f, Color.White);
        Part(.73f, 0, .09f, .36f, Color.White);
        Part(.16f, .86f, .16f, .14f, VornColor.GOLD);
        Part(.68f, .86f, .16f, .14f, VornColor.GOLD);
        Part(0, .28f, 1, .55f, board);
        for (int i = -1; i <= 4; i++)
            sketch.Polygon([At(.25f * i, .28f), At(.25f * i + .25f, .83f), At(.25f * i + .37f, .83f), At(.25f * i + .12f, .28f)], VornColor.GOLD.color);

        Vector2 At(float x, float y) => rect.Min + new Vector2(Math.Clamp(x, 0, 1), y) * rect.Size;

        void Part(float x, float y, float w, float h, Color colour) =>
            sketch.Box(new(rect.x + x * rect.width, rect.y + y * rect.height, w * rect.width, h * rect.height), 0, colour);
    }
}
