using Kestova.Desktop;
using Kestova.Engine;
using Kestova.Screens;

const string NAME = "Kestova Cricket";

Options options;
try { options = Options.Read(args); }
catch (ArgumentException error)
{
    Console.Error.WriteLine(error.Message);
    return 2;
}
if (options.Help)
{
    Console.Write(Options.HELP);
    if (DeviceFacts.IS_DEBUG_BUILD) Console.Write(Options.DEBUG_HELP);
    return 0;
}

Log.Written += line => { if (line.Kind != LogKind.Info) Console.Error.WriteLine(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text); };
if (options.ReducedMotion) SystemMotion.Forced = true;
Files.DataFolder = options.DataFolder ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Kestova");
Files.CacheFolder = Path.Combine(Files.DataFolder, "cache");
OnlyGame? only;
try
{
    Files.MakeFolder(Files.CacheFolder);
    only = OnlyGame.Claim(Files.DataFolder);
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"Nothing can be saved in {Files.DataFolder}: {error.Message} Choose another folder with --data.");
    return 1;
}
using var holds = only;
if (only == null && options is { Picture: null, ListsPages: false })
{
    if (OnlyGame.Knock(Files.DataFolder)) return 0;
    Console.Error.WriteLine($"{NAME} is already open with the careers in {Files.DataFolder}.");
    return 1;
}
if (only != null) Files.ClearRemains(Files.DataFolder);
DeviceSettings.Open(Path.Combine(Files.DataFolder, "settings.json"));

if (options.ListsPages)
{
    GameStart.Register();
    foreach (var page in Pages.Names.Order()) Console.WriteLine(page);
    return 0;
}
if (options.Picture != null)
{
    var (width, height) = options.Size ?? (450, 800);
    using var still = new HeadlessHost(width * 600f / height, height / 600f);
    GameStart.Register();
    still.Open(options.Page ?? Scene.START_MENU_QOV.name);
    still.Run(1);
    File.WriteAllBytes(options.Picture, still.Png());
    return 0;
}

WindowHost window;
try { window = new WindowHost(NAME, options.Size); }
catch (InvalidOperationException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
using var closes = window;
only!.Listen(Files.DataFolder, window.ComeForward);
window.SetIcon(Resources.Sprite("launcher"));
GameStart.Register();
Pages.Open(options.Page ?? Scene.START_MENU_QOV.name);
window.Run();
return 0;
