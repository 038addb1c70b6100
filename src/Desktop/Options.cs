using System.Globalization;

namespace Kestova.Desktop;

/// <summary>What the command line asks for.</summary>
public sealed partial record Options
{
    /// <summary>Where careers are kept unless --data names another folder.</summary>
    public static readonly string USUAL_FOLDER =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Kestova");

    public static readonly string HELP = $"""
        Kestova Cricket

          --size WxH        size of the window, such as 450x800
          --data FOLDER     where careers and settings are kept, in place of {USUAL_FOLDER}
          --reduced-motion  fewer animations, whatever the system says
          --draw-by WHAT    card or memory, where the game's own choice doesn't suit the graphics driver
          --help            this text

        """;

    public (int Width, int Height)? Size { get; private set; }
    public string? DataFolder { get; private set; }
    public bool ReducedMotion { get; private set; }
    public bool Help { get; private set; }

    /// <summary>None leaves the choice to the window.</summary>
    public bool? ByCard { get; private set; }

    /// <summary>Reads the arguments; one that makes no sense raises a sentence for the player.</summary>
    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            bool known = false;
            options.ReadForDevelopers(args[i], Next, ref known);
            if (known) continue;
            switch (args[i])
            {
                case "--help" or "-h": options.Help = true; break;
                case "--size": options.Size = ReadSize(Next()); break;
                case "--data": options.DataFolder = Path.GetFullPath(Next()); break;
                case "--reduced-motion": options.ReducedMotion = true; break;
                case "--draw-by": options.ByCard = Next() switch { "card" => true, "memory" => false, _ => throw new ArgumentException("--draw-by takes \"card\" or \"memory\".") }; break;
                default: throw new ArgumentException($"\"{args[i]}\" is no option. --help lists them.");
            }

            string Next() => ++i < args.Length ? args[i] : throw new ArgumentException($"{args[i - 1]} needs a value. --help says which.");
        }
        return options;
    }

    /// <summary>Builds for players leave it out.</summary>
    partial void ReadForDevelopers(string option, Func<string> value, ref bool known);

    private static (int, int) ReadSize(string text)
    {
        var sides = text.Split('x');
        if (sides.Length == 2 && Side(sides[0]) is { } width && Side(sides[1]) is { } height) return (width, height);
        throw new ArgumentException($"\"{text}\" is no window size. Write it like 450x800, each side from 200 to 8000.");

        static int? Side(string side) => int.TryParse(side, NumberStyles.None, CultureInfo.InvariantCulture, out int n) && n is >= 200 and <= 8000 ? n : null;
    }
}
