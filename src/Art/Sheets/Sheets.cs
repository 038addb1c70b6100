using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// Contact sheets: whole families on one picture, at the size that a player sees and larger. Look at them
/// before a new drawing goes into the game.
/// </summary>
public static class Sheets
{
    /// <summary>Pixels of a unit, in a window 1080 high.</summary>
    private const float UNIT = 1.8f;

    public static readonly string[] ClubColours = ["#C0473F", "#D8B840", "#34549E", "#8C5A36", "#8A64BE", "#4AA8C0", "#D98A3D", "#3E8E4E", "#3A9A88", "#C0558F"];

    private static readonly string[][] crests =
    [
        ["bull", "clown", "fox", "knight", "scorpion"], ["bee", "toxic", "viking", "zeus"], ["octopus", "rhino"], ["werewolf", "wolf", "ape", "racoon"],
        ["bulldog", "spider"], ["frog", "shark"], ["eagle", "fire", "hyena", "lion", "piranha", "rabbit", "tiger"],
        ["croc", "dragon", "duck", "dyno", "reaper", "snake"], ["elephant", "owl", "chameleon", "panda", "ram"], ["rat"],
    ];

    public static void Write(string assets, string folder)
    {
        var output = new Output(folder);
        var drawings = new Drawings(assets);
        Faces(output, drawings);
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

    // ---- portraits ------------------------------------------------------------------------------

    private static void Faces(Output output, Drawings drawings)
    {
        var heads = new Sheet(9, 200);
        for (int i = 0; i < 27; i++)
        {
            var head = new Portrait { Skin = Portrait.Skins[i % 9], Shirt = ClubColours[i % 9], Face = i < 9 ? "avatar/face" : i < 18 ? "avatar/face_broad" : "avatar/face_mature" };
            heads.Add((canvas, box) =>
            {
                head.Draw(canvas, drawings, SKRect.Create(box.Left, box.Top, 140, 140));
                head.Draw(canvas, drawings, SKRect.Create(box.Left + 144, box.Top + 4, 40, 40));
                head.Draw(canvas, drawings, SKRect.Create(box.Left + 108, box.Top + 118, 80, 80));
            });
        }
        heads.Write(output, "faces/heads");

        Layers("hair", "avatar/hair", (face, path) => face with { Hair = path });
        Layers("beards", "avatar/beard", (face, path) => face with { Beard = path });
        Layers("moustaches", "avatar/stash", (face, path) => face with { Moustache = path });
        Layers("brows", "avatar/lashes", (face, path) => face with { Brows = path });
        Layers("noses", "avatar/nose", (face, path) => face with { Nose = path });
        Layers("mouths", "avatar/mouth", (face, path) => face with { Mouth = path });
        Layers("glasses", "avatar/glasses", (face, path) => face with { Glasses = path });
        Layers("headgear", "avatar/headgear", (face, path) => face with { Headgear = path });
        Layers("extras", "avatar/extras", (face, path) => path.EndsWith("zinc", StringComparison.Ordinal) ? face with { Cream = path } : face with { Above = path });
        Layers("injuries", "avatar/injuries", (face, path) => path[(path.LastIndexOf('/') + 1)..] switch
        {
            "neck-brace" or "arm" => face with { Below = path },
            var name when name.EndsWith("-eyes", StringComparison.Ordinal) => face with { Eyes = path },
            var name when name.EndsWith("-mouth", StringComparison.Ordinal) => face with { Mouth = path },
            _ => face with { Above = path },
        });

        var chance = new Random(11);
        var players = new Sheet(10, 150);
        var small = new Sheet(20, 54);
        for (int i = 0; i < 100; i++)
        {
            var player = Portrait.Random(chance, drawings);
            players.Add((canvas, box) => player.Draw(canvas, drawings, box));
            small.Add((canvas, box) => player.Draw(canvas, drawings, box));
        }
        players.Write(output, "faces/players");
        small.Write(output, "faces/players-small");

        // One row a drawing, in all nine skins and the hair that goes with them.
        void Layers(string name, string family, Func<Portrait, string, Portrait> wear)
        {
            string[] hairs = ["#C49B63", "#8F6A43", "#765137", "#352E2E", "#352E2E", "#3D2F28", "#352E2E", "#B0ACA6", "#352E2E"];
            var sheet = new Sheet(9, 112);
            foreach (var path in drawings.In(family))
                for (int i = 0; i < 9; i++)
                {
                    var face = wear(new() { Skin = Portrait.Skins[i], HairTone = hairs[i], Shirt = ClubColours[i] }, path);
                    sheet.Add((canvas, box) => face.Draw(canvas, drawings, box));
                }
            sheet.Write(output, "faces/" + name);
        }
    }

    // ---- drawings -------------------------------------------------------------------------------

    private static void Crests(Output output, Drawings drawings)
    {
        var sheet = new Sheet(8, 230, 150);
        for (int club = 0; club < crests.Length; club++)
            foreach (var crest in crests[club])
                sheet.Add((canvas, box) =>
                {
                    string path = "team_logos/" + crest;
                    drawings.Draw(canvas, path, SKRect.Create(box.Left + 6, box.Top + 6, 138, 138));
                    drawings.Draw(canvas, path, SKRect.Create(box.Left + 152, box.Top + 6, 22 * UNIT, 22 * UNIT));
                    drawings.Draw(canvas, path, SKRect.Create(box.Left + 198, box.Top + 10, 14 * UNIT, 14 * UNIT));
                    // The crowd of the title page shows it in 29 rows of cards.
                    using var rows = Output.Paint(29, 29, cards => drawings.Draw(cards, path, new SKRect(0, 0, 29, 29)));
                    using var image = SKImage.FromBitmap(rows);
                    canvas.DrawImage(image, SKRect.Create(box.Left + 152, box.Top + 62, 72, 72), new SKSamplingOptions(SKFilterMode.Nearest), null);
                }, Brush.Hex(ClubColours[club]));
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
