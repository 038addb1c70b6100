using SkiaSharp;

namespace Kestova.Art;

/// <summary>A picture of many pictures, in rows from left to right, on the dark page of the game.</summary>
public sealed class Sheet(int columns, int width, int height)
{
    private const int GAP = 8;
    private static readonly SKColor page = Brush.Hex("#232323"), card = Brush.Hex("#303131");
    private readonly List<(SKColor Ground, Action<SKCanvas, SKRect> Draw)> cells = [];

    public Sheet(int columns, int cell) : this(columns, cell, cell) { }

    public void Add(Action<SKCanvas, SKRect> draw, SKColor? ground = null) => cells.Add((ground ?? card, draw));

    public void Write(Output output, string name)
    {
        int rows = (cells.Count + columns - 1) / columns;
        output.Png(name, GAP + columns * (width + GAP), GAP + rows * (height + GAP), canvas =>
        {
            canvas.Clear(page);
            for (int i = 0; i < cells.Count; i++)
            {
                var box = SKRect.Create(GAP + i % columns * (width + GAP), GAP + i / columns * (height + GAP), width, height);
                using var ground = new SKPaint { Color = cells[i].Ground };
                canvas.DrawRect(box, ground);
                canvas.Save();
                canvas.ClipRect(box);
                cells[i].Draw(canvas, box);
                canvas.Restore();
            }
        });
    }
}
