namespace Kestova.Engine;

/// <summary>File operations that the save relies on. New files are readable by their owner only.</summary>
public static class Files
{
    /// <summary>Persistent data; set by the host before anything else runs.</summary>
    public static string DataFolder { get; set; } = "";

    /// <summary>What may vanish between two runs.</summary>
    public static string CacheFolder { get; set; } = "";

    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>Creates or empties a file for writing.</summary>
    public static FileStream Create(string path)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return new FileStream(path, options);
    }

    /// <summary>Writes and flushes through to the device, the whole file or none.</summary>
    public static void WriteThrough(string path, ReadOnlySpan<byte> bytes)
    {
        FileStream file = Create(path);
        try
        {
            using (file)
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
        }
        catch
        {
            RemoveRemains(path);
            throw;
        }
    }

    /// <summary>On a full disk, half a file would take the last room that other files could still be saved in.</summary>
    private static void RemoveRemains(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{Path.GetFileName(path)} stays behind unfinished: {error.Message}");
        }
    }

    /// <summary>Puts a finished file in the place of another in one step: a reader sees the whole old or the whole new one.</summary>
    public static void Replace(string finished, string target) => File.Move(finished, target, overwrite: true);

    /// <summary>Writes beside the target, then replaces it in one step.</summary>
    public static void WriteAtomically(string path, ReadOnlySpan<byte> bytes)
    {
        string beside = path + ".tmp";
        WriteThrough(beside, bytes);
        Replace(beside, path);
    }

    public static void Copy(string from, string to) => WriteThrough(to, File.ReadAllBytes(from));

    public static long LastWriteTicks(string path) => File.GetLastWriteTimeUtc(path).Ticks;
}
