using System.Diagnostics;
using Kestova.Art;

// Paints what the game shows and nobody draws by hand. The build calls it with the folder to write to.
//   art <folder>          everything, into the folder, under the paths that the game loads
//   art sheets <folder>   contact sheets of the drawings, to be looked at
//   art grounds <folder> [level ...]   the grounds in their clubs' colours
//   art match <folder>    only the small pictures of a live match
if (args is ["sheets", ..])
{
    Sheets.Write(Assets.Folder, args.Length > 1 ? args[1] : "out/sheets");
    return 0;
}

if (args is ["grounds", ..])
{
    GroundSheets.Write(new Output(args[1]), [.. args.Skip(2).Select(int.Parse)]);
    return 0;
}

if (args is ["match", ..])
{
    var match = new Output(args[1]);
    Boards.Paint(match);
    CrowdSheets.Paint(match);
    IceCreamSheet.Paint(match);
    Pitches.Paint(match);
    StadiumFile.Write(match);
    return 0;
}

var output = new Output(args.Length > 0 ? args[0] : "out/art");
var watch = Stopwatch.StartNew();
Parallel.Invoke(
    () => CompiledDrawings.Write(output),
    () => TownMaps.Paint(output),
    () => NightStadium.Paint(output),
    () => Lettering.Paint(output),
    () => GroundPictures.Paint(output),
    () => Boards.Paint(output),
    () => CrowdSheets.Paint(output),
    () => IceCreamSheet.Paint(output),
    () => Pitches.Paint(output),
    () => StadiumFile.Write(output),
    () => SoundFiles.Write(output));
Console.WriteLine($"Painted {output.Count} files in {watch.Elapsed.TotalSeconds:0.0} s");
return 0;
