namespace Kestova.Engine;

/// <summary>File operations that the save relies on. New files are readable by their owner only.</summary>
public static class Files
{
    private const string BESIDE = "_temp";

    /// <summary>ms between tries. A virus scanner or a sync program is done with a file in far less than they add up to.</summary>
    private static readonly int[] pauses = [10, 20, 40, 80, 160, 320, 320];

    /// <summary>Persistent data; set by the host before anything else runs.</summary>
    public static string DataFolder { get; set; } = "";

    /// <summary>What may vanish between two runs.</summary>
    public static string CacheFolder { get; set; } = "";

    public static void MakeFolder(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    /// <summary>Opens a file for reading that others may read, write or replace meanwhile.</summary>
    public static FileStream OpenToRead(string path) =>
        new(path, new FileStreamOptions { Mode = FileMode.Open, Access = FileAccess.Read, Share = FileShare.ReadWrite | FileShare.Delete });

    /// <summary>Reads a whole file. One that holds more bytes than allowed raises before any is read.</summary>
    public static byte[] Read(string path, long most = int.MaxValue)
    {
        using var file = OpenToRead(path, most);
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        return bytes;
    }

    /// <summary>The same for a large file that is soon done with.</summary>
    public static PassingBytes ReadInPassing(string path, long most)
    {
        using var file = OpenToRead(path, most);
        var bytes = new PassingBytes((int)file.Length);
        try { file.ReadExactly(bytes.Span); }
        catch
        {
            bytes.Dispose();
            throw;
        }
        return bytes;
    }

    private static FileStream OpenToRead(string path, long most)
    {
        var file = OpenToRead(path);
        if (file.Length is var length && length <= most) return file;
        file.Dispose();
        throw new InvalidDataException($"{Path.GetFileName(path)} holds {length} bytes, more than the {most} allowed.");
    }

    /// <summary>Whether a file is there that can't be opened just now.</summary>
    public static bool IsHeld(string path)
    {
        if (!File.Exists(path)) return false;
        try { OpenToRead(path).Dispose(); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return true; }
        return false;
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
    public static void RemoveRemains(string path)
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
    public static void Replace(string finished, string target) => Patiently(() => File.Move(finished, target, overwrite: true));

    /// <summary>Tries for about a second what fails while another program holds a file.</summary>
    public static void Patiently(Action work)
    {
        for (int tries = 0; ; tries++)
        {
            try { work(); return; }
            catch (Exception error) when (tries < pauses.Length && error is (IOException or UnauthorizedAccessException)) { Thread.Sleep(pauses[tries]); }
        }
    }

    /// <summary>Writes beside the target, then replaces it in one step.</summary>
    /// <param name="replacing">Sees the old file for the last time, when the new one is safe.</param>
    public static void WriteAtomically(string path, ReadOnlySpan<byte> bytes, Action<string>? replacing = null)
    {
        string beside = BesideOf(path);
        WriteThrough(beside, bytes);
        try
        {
            replacing?.Invoke(path);
            Replace(beside, path);
        }
        catch
        {
            RemoveRemains(beside);
            throw;
        }
    }

    /// <summary>Where this process writes a file before it is whole. No two processes share one.</summary>
    public static string BesideOf(string path) => $"{path}.{Environment.ProcessId}{BESIDE}";

    /// <summary>Removes what processes that were ended in the middle of a write left in a folder. Only for its one user.</summary>
    public static void ClearRemains(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string left in Directory.EnumerateFiles(folder, "*" + BESIDE, SearchOption.AllDirectories)) RemoveRemains(left);
    }

    public static void Copy(string from, string to) => WriteThrough(to, Read(from));

    public static long LastWriteTicks(string path) => File.GetLastWriteTimeUtc(path).Ticks;
}
