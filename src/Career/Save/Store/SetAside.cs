using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// Keeps copies of files while others are tried in their place. Unless the attempt is said to have worked,
/// all are put back as they were, a missing one as missing: at once, or at the next start when the process
/// ended meanwhile. So two files of one backup come together or not at all.
/// </summary>
internal sealed class SetAside : IDisposable
{
    private const string COPY = ".before_restore", MISSING = "-", PRESENT = "+";

    /// <summary>Stands between a file's name and when it was last written, where it could not be put back at once.</summary>
    private const char SINCE = '|';

    /// <summary>While this note is there, the copies hold and not the files.</summary>
    private static string NotePath => Path.Combine(GameManager.persistentPath, "restore_under_way");

    private static bool underWay;

    private readonly string[] names;
    private bool settled;

    /// <param name="paths">Files below the folder of saved data.</param>
    public SetAside(params string[] paths)
    {
        names = [.. paths.Select(path => Path.GetRelativePath(GameManager.persistentPath, path))];
        var note = new List<string>();
        try
        {
            foreach (var (path, name) in paths.Zip(names))
            {
                bool there = File.Exists(path);
                // On a new computer not even its folder is there.
                Files.MakeFolder(Path.GetDirectoryName(path)!);
                if (there) Files.Copy(path, path + COPY);
                else Files.WriteThrough(path + COPY, []);
                note.Add((there ? PRESENT : MISSING) + name);
            }
            JsonSaveExporter.WriteAtomic(NotePath, string.Join('\n', note));
        }
        catch
        {
            RemoveCopies();
            throw;
        }
        underWay = true;
    }

    /// <summary>The new files stay.</summary>
    public void Forget()
    {
        settled = true;
        underWay = false;
        // A note that another program holds on to says nothing without its copies: the next start must not undo all that came since.
        RirerIrazAppStateDefinition.Handled(() => File.Delete(NotePath));
        RemoveCopies();
    }

    private void RemoveCopies()
    {
        foreach (string name in names) RirerIrazAppStateDefinition.Handled(() => File.Delete(Path.Combine(GameManager.persistentPath, name + COPY)));
    }

    public void Dispose()
    {
        if (settled) return;
        settled = true;
        underWay = false;
        PutBack();
    }

    /// <summary>Undoes what a process that ended in the middle left behind.</summary>
    public static void Recover()
    {
        if (underWay) return;
        if (!File.Exists(NotePath))
        {
            // Cut off before the note was written, or after it was taken away: the files themselves hold.
            if (!Directory.Exists(GameManager.persistentPath)) return;
            foreach (string copy in Directory.EnumerateFiles(GameManager.persistentPath, "*" + COPY, SearchOption.AllDirectories)) RirerIrazAppStateDefinition.Handled(() => File.Delete(copy));
            return;
        }
        Log.Warning("[Save] A restore was cut off. The files from before it are put back.");
        PutBack();
    }

    private static void PutBack() => RirerIrazAppStateDefinition.Handled(() =>
    {
        var held = new List<string>();
        foreach (string line in File.ReadAllLines(NotePath))
        {
            string[] parts = line[1..].Split(SINCE);
            string path = Path.GetFullPath(Path.Combine(GameManager.persistentPath, parts[0]));
            if (!path.StartsWith(Path.GetFullPath(GameManager.persistentPath), StringComparison.Ordinal)) continue;
            if (!File.Exists(path + COPY)) continue;
            bool wasSavedSince = parts.Length > 1 && parts[1] != $"{Files.LastWriteTicks(path)}";
            bool isDone = RirerIrazAppStateDefinition.Handled(() =>
            {
                if (wasSavedSince) { File.Delete(path + COPY); return; }
                if (line.StartsWith(PRESENT, StringComparison.Ordinal)) { Files.Replace(path + COPY, path); return; }
                File.Delete(path);
                File.Delete(path + COPY);
            });
            // The player may go on and save there before the next start tries again.
            if (!isDone) held.Add($"{line[0]}{parts[0]}{SINCE}{(wasSavedSince ? parts[1] : Files.LastWriteTicks(path))}");
        }
        if (held.Count == 0) File.Delete(NotePath); else JsonSaveExporter.WriteAtomic(NotePath, string.Join('\n', held));
    });
}
