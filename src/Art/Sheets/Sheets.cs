using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// Contact sheets: whole families on one picture, at the size that a player sees and larger. Look at them
/// before a new drawing goes into the game. Faces have a page of their own in debug builds, where the game itself draws them.
/// </summary>
public static class Sheets
{
    /// <summary>Pixels of a unit, in a window 1080 high.</summary>
    private const float UNIT = 1.8f;

    public static readonly string[] ClubColours = ["#C0473F", "#D8B840", "#34549E", "#8C5A36", "#8A64BE", "#4AA8C0", "#D98A3D", "#3E8E4E", "#3A9A88", "#C0558F"];

    public static void Write(string assets, string folder)
    {
        var output = new Output(folder);
        var drawings = new Drawings(assets);
        Crests(output, drawings);
        foreach (var (name, shown, large, families) in new (string, float[], int, string[])[]
        {
            ("coaches", [32, 44, 78], 234, ["coaches"]),
            ("icons", [10, 20], 60, ["icons", "player_icons", "investments", "no_atlas/share", "Academy/UI", "Stadium/UI"]),
            ("signs", [9, 18, 37], 74, ["icons/attributes"]),
            ("shapes", [10, 20], 90, ["sprites", "in_match", "in_match/Field"]),
            ("coins", [18, 40], 120, ["icons/coins", "bank", "Challenges", "BoardObjectives", "."]),
            ("trophies", [17, 34, 72], 200, ["Calendar/Trophies", "Cup", "no_atlas/trophies/cl", "no_atlas/trophies/gold", "no_atlas/trophies/silver", "no_atlas/trophies/large"]),
            ("flags", [11, 20], 90, ["flags", "team_logos/countries"]),
            ("sponsors", [20, 46], 140, ["sponsors"]),
            ("weather", [11, 30], 90, ["no_atlas/weather", "no_atlas/rain"]),
        })
            Family(output, drawings, name, shown, large, families);
        MilestoneSheet.Write(output, drawings);
        Maps(output);
        GroundSheets.Write(output);
        Night(output);
        Console.WriteLine($"{output.Files.Count} sheets in {Path.GetFullPath(folder)}");
    }

    public static void Single(Output output, string[] paths)
    {
        var drawings = new Drawings(Assets.Folder);
        foreach (string path in paths)
            output.Png(Path.GetFileName(path), 400, 400, canvas =>
            {
                canvas.Clear(Brush.Hex("#303131"));
                drawings.Draw(canvas, path, new(10, 10, 330, 330));
                drawings.Draw(canvas, path, new(345, 345, 395, 395));
            });
    }

    // ---- drawings -------------------------------------------------------------------------------

    /// <summary>A row for each crest: on every colour that its club may wear, and on a dark card.</summary>
    private static void Crests(Output output, Drawings drawings)
    {
        const string CARD = "#303131";
        string[] grounds = [.. ClubColours, CARD];
        var sheet = new Sheet(grounds.Length, 134, 96);
        foreach (var path in drawings.In("team_logos"))
            foreach (var ground in grounds)
                sheet.Add((canvas, box) =>
                {
                    bool onColour = ground != CARD;
                    drawings.Draw(canvas, path, SKRect.Create(box.Left + 4, box.Top + 4, 88, 88), onColour: onColour);
                    drawings.Draw(canvas, path, SKRect.Create(box.Left + 94, box.Top + 4, 22 * UNIT, 22 * UNIT), onColour: onColour);
                    // The crowd of the title page shows it in 29 rows of cards.
                    using var rows = Output.Paint(29, 29, cards => drawings.Draw(cards, path, new SKRect(0, 0, 29, 29), onColour: true));
                    using var image = SKImage.FromBitmap(rows);
                    canvas.DrawImage(image, SKRect.Create(box.Left + 94, box.Top + 50, 38, 38), new SKSamplingOptions(SKFilterMode.Nearest), null);
                }, Brush.Hex(ground));
        sheet.Write(output, "crests");
    }

    /// <summary>Each drawing at the sizes (in units) at which it is shown, then large.</summary>
    private static void Family(Output output, Drawings drawings, string name, float[] shown, int large, string[] families)
    {
        int wide = (int)(shown.Sum(size => size * UNIT + 6) + large + 12);
        var sheet = new Sheet(Math.Max(2, 1700 / wide), wide, large + 8);
        foreach (var path in families.SelectMany(drawings.In))
            sheet.Add((canvas, box) =>
            {
                float x = box.Left + 4;
                foreach (float size in shown)
                {
                    drawings.Draw(canvas, path, SKRect.Create(x, box.MidY - size * UNIT / 2, size * UNIT, size * UNIT));
                    x += size * UNIT + 6;
                }
                drawings.Draw(canvas, path, SKRect.Create(x, box.Top + 4, large, large));
            });
        sheet.Write(output, name);
    }

    // ---- places ---------------------------------------------------------------------------------

    private static void Maps(Output output)
    {
        var sheet = new Sheet(5, 272);
        foreach (var (_, picture) in TownMaps.All())
            sheet.Add((canvas, box) => Show(canvas, picture, SKRect.Create(box.Left + 8, box.Top + 8, picture.Width, picture.Height)));
        sheet.Write(output, "maps");
    }

    internal static void Show(SKCanvas canvas, SKBitmap picture, SKRect box)
    {
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), null);
    }

    /// <summary>The title's stadium: dark, what each tower adds, and all of them together.</summary>
    private static void Night(Output output)
    {
        var sheet = new Sheet(8, 336, 592);
        var pictures = NightStadium.Views();
        foreach (var picture in pictures) sheet.Add((canvas, box) => Show(canvas, picture, box));
        sheet.Write(output, "night");
        foreach (var picture in pictures) picture.Dispose();
    }
}
