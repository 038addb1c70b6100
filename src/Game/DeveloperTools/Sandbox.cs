using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Where runs without a window play. They press whatever they find, save over what is there and end the program in the middle of a
/// write. So they get a copy of what the game keeps in a folder, and know nothing beyond it: no backups, and no web.
/// </summary>
public static class Sandbox
{
    public const string NoWeb = "A run without a window asks nothing of the web.";

    /// <param name="from">Stays as it is, and may be open in a game meanwhile.</param>
    /// <param name="to">An empty folder.</param>
    public static void Fill(string? from, string to)
    {
        foreach (string path in from == null ? [] : DataFiles.In(from))
        {
            // What a game holds or writes just now is of no use to another.
            if (Path.GetFileName(path) == DataFiles.InUse || path.EndsWith(DataFiles.Unfinished, StringComparison.Ordinal)) continue;
            string copy = Path.Combine(to, Path.GetRelativePath(from!, path));
            Files.MakeFolder(Path.GetDirectoryName(copy)!);
            try { Files.Copy(path, copy, CloudFileStore.MostBytes); }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException) { Log.Warning($"Played without {Path.GetFileName(path)}: {error.Message}"); }
        }
        DeviceSettings.Open(Path.Combine(to, DataFiles.Settings));
        DeviceSettings.Delete(CloudFileStore.FolderSetting);
        Web.Use(new Nobody());
    }

    private sealed class Nobody : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel) => throw new HttpRequestException(NoWeb);
    }
}
