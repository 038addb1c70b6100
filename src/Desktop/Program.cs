using Kestova.Career;
using Kestova.Desktop;
using Kestova.Engine;
using Kestova.Screens;

const string NAME = "Kestova Cricket";

Terminal.Join();
LargeBlocks.Share();
Options options;
try { options = Options.Read(args); }
catch (ArgumentException error)
{
    Terminal.Refuse(NAME, error.Message);
    return 2;
}
if (options.Help)
{
    Console.Write(Options.HELP);
#if DEBUG
    Console.Write(Options.DEBUG_HELP);
#endif
    return 0;
}

Log.Written += line => { if (line.Kind != LogKind.Info) Console.Error.WriteLine(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text); };
if (options.ReducedMotion) SystemMotion.Forced = true;
string? folder = options.DataFolder;
#if DEBUG
folder = DeveloperRuns.OwnFolder(options) ?? folder;
#endif
Files.DataFolder = folder ?? Options.USUAL_FOLDER;
#if DEBUG
bool opensWindow = !options.RunsWithoutWindow;
#else
const bool opensWindow = true;
#endif
OnlyGame? only;
try
{
    Files.MakeFolder(Files.DataFolder);
    if (options.DataFolder != null && DataFiles.TakenName(Files.DataFolder) is { } taken)
    {
        Terminal.Refuse(NAME, $"In {Files.DataFolder} another program keeps its {taken}. Choose another folder with --data.");
        return 1;
    }
    // First: who can open the file in it could hold it for ever.
    DataFiles.CloseToOthers(Files.DataFolder, isNamed: options.DataFolder != null);
    only = OnlyGame.Claim(Files.DataFolder);
    // One that doesn't hear is on its way out, and may still be backing up.
    for (int tries = 0; only == null && opensWindow && tries < 8; tries++)
    {
        if (OnlyGame.Knock(Files.DataFolder)) return 0;
        only = OnlyGame.Claim(Files.DataFolder);
    }
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Terminal.Refuse(NAME, $"Nothing can be saved in {Files.DataFolder}: {error.Message} Choose another folder with --data.");
    return 1;
}
using var holds = only;
if (only == null && opensWindow)
{
    Terminal.Refuse(NAME, $"{NAME} is already open with the careers in {Files.DataFolder}.");
    return 1;
}
if (only != null) DataFiles.ClearRemains(Files.DataFolder);
DeviceSettings.Open(Path.Combine(Files.DataFolder, DataFiles.Settings));

#if DEBUG
if (!opensWindow) return DeveloperRuns.Run(options);
#endif

WindowHost window;
try { window = new WindowHost(NAME, options.Size, options.ByCard); }
catch (InvalidOperationException error)
{
    Terminal.Refuse(NAME, error.Message);
    return 1;
}
catch (DllNotFoundException error)
{
    Terminal.Refuse(NAME, error.Message.Contains("GLIBC", StringComparison.Ordinal)
        ? $"This Linux is too old for {NAME}. It needs one from 2022 or later."
        : $"A part of the game can't be loaded. {error.Message}");
    return 1;
}
using var closes = window;
only!.Listen(Files.DataFolder, window.ComeForward);
Terminal.Leave();
window.SetIcon(Resources.Sprite("launcher"));
GameStart.Register();
Pages.Open(Scene.START_MENU_QOV.name);
#if DEBUG
if (!DeveloperRuns.OpenPage(options)) return 1;
#endif
window.Run();
return 0;
