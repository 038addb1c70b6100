using System.Diagnostics;
using Kestova.Art;

// Paints what the game shows and nobody draws by hand. The build calls it with the folder to write to.
//   art <folder> [family ...]          what has changed, into the folder, under the paths that the game loads
//   art sheets <folder>   contact sheets of the drawings, to be looked at
//   art grounds <folder> [level ...]   the grounds in their clubs' colours
//   art side <folder> [level ...]      the same, only from the side
//   art match <folder>    only the small pictures of a live match
//   art thumbnails <folder>            the grounds as small as a stamp, and the lines around what is new
//   art drawing <folder> <path> ...    single drawings, large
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

if (args is ["side", ..])
{
    GroundSheets.Side(new Output(args[1]), [.. args.Skip(2).Select(int.Parse)]);
    return 0;
}

if (args is ["match", ..])
{
    Match(new Output(args[1]));
    return 0;
}

if (args is ["thumbnails", ..])
{
    GroundSheets.Small(new Output(args[1]));
    return 0;
}

if (args is ["drawing", ..])
{
    Sheets.Single(new Output(args[1]), [.. args.Skip(2)]);
    return 0;
}

string folder = args.Length > 0 ? args[0] : "out/art";
var watch = Stopwatch.StartNew();
Family[] families =
[
    new("drawings", ["src/Art/CompiledDrawings.cs", "assets"], CompiledDrawings.Write),
    new("maps", ["src/Art/Maps", "assets/map/towns.json"], TownMaps.Paint),
    new("night", ["src/Art/Night", "src/Art/Match/Boards.cs", "assets/sponsors", "src/Game/Screens/Title/StartMenuCards.Stand.cs"], output =>
    {
        NightStadium.Paint(output);
        Lettering.Paint(output);
    }),
    new("grounds", ["src/Art/Grounds"], GroundPictures.Paint, IsLarge: true),
    // The match's small pictures fit onto the grounds; the boards show the sponsors' signs.
    new("match", ["src/Art/Match", "src/Art/Grounds", "assets/sponsors"], Match),
    new("landings", ["src/Art/Match", "src/Art/Grounds"], output => { Landings.Paint(output); Moments.Paint(output); }, IsLarge: true),
    new("campus", ["src/Art/Campus"], output => { TrainingGround.Paint(output); AcademyGround.Paint(output); }, IsLarge: true),
    new("rain", ["src/Art/Rain", "assets/no_atlas/rain/ground/ground.json", "assets/no_atlas/rain/sopper/sopper.json"], RainPictures.Paint),
    new("sounds", ["src/Art/Sounds"], SoundFiles.Write),
];
int painted = Family.Refresh(folder, args.Length < 2 ? families : [.. families.Where(family => args.Contains(family.Name))]);
Console.WriteLine($"Painted {painted} files in {watch.Elapsed.TotalSeconds:0.0} s");
return 0;

static void Match(Output output) => Parallel.Invoke(
    () => Boards.Paint(output),
    () => CrowdSheets.Paint(output),
    () => IceCreamSheet.Paint(output),
    () => Pitches.Paint(output),
    () => PreparedPitches.Paint(output),
    () => Burst.Paint(output),
    () => StadiumFile.Write(output));
