using System.Text.Json;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Every pose with raised arms on a face, at the size of a row and large.</summary>
public static class MilestoneSheet
{
    public static void Write(Output output, Drawings drawings)
    {
        using var art = JsonDocument.Parse(Assets.Text("in_match/Milestone/milestone.json"));
        var sheet = new Sheet(4, 440, 440);
        foreach (var pose in art.RootElement.GetProperty("poses").EnumerateObject())
            sheet.Add((canvas, box) =>
            {
                Draw(canvas, drawings, art.RootElement, pose.Value, SKRect.Create(box.Left + 60, box.Top + 150, 270, 270));
                Draw(canvas, drawings, art.RootElement, pose.Value, SKRect.Create(box.Left + 358, box.Top + 300, 58 * 1.2f, 58 * 1.2f));
            });
        sheet.Add((canvas, box) =>
        {
            // Two gloves meet.
            foreach (int side in (int[])[1, -1])
            {
                canvas.Save();
                canvas.Translate(box.MidX, box.MidY);
                canvas.Scale(side * .8f, .8f);
                canvas.Translate(-470, -256);
                foreach (string layer in (string[])["punchArm", "punch", "punchCuff"]) Layer(canvas, drawings, art.RootElement, layer);
                canvas.Restore();
            }
        });
        sheet.Write(output, "milestones");
    }

    private static void Draw(SKCanvas canvas, Drawings drawings, JsonElement art, JsonElement pose, SKRect box)
    {
        Portrait.Draw(canvas, drawings, box);
        foreach (var (part, mirrored) in ((string, bool)[])[("left", true), ("limb", false), ("prop", false), ("hand", false)])
        {
            if (!pose.TryGetProperty(part, out var layers)) continue;
            canvas.Save();
            canvas.Translate(box.Left, box.Top);
            canvas.Scale(box.Width / 512);
            if (mirrored) { canvas.Translate(512, 0); canvas.Scale(-1, 1); }
            canvas.ClipRect(new SKRect(-512, -512, 1024, 512));
            foreach (var layer in layers.EnumerateArray()) Layer(canvas, drawings, art, layer.GetString()!);
            canvas.Restore();
        }
    }

    private static void Layer(SKCanvas canvas, Drawings drawings, JsonElement art, string name)
    {
        var layer = art.GetProperty("layers").GetProperty(name);
        var rect = layer.GetProperty("rect");
        Tint? tint = layer.GetProperty("tint").GetString() switch { "kit" => new("#299F9D", Portrait.SHIRT), "skin" => new("#D88A4C", Portrait.SKIN), _ => null };
        drawings.Draw(canvas, "in_match/Milestone/" + name, SKRect.Create(rect[0].GetSingle(), rect[1].GetSingle(), rect[2].GetSingle(), rect[3].GetSingle()), tint);
    }
}
