using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// Keeps copies of files while others are tried in their place. Unless the attempt is said to have worked,
/// all are put back as they were, a missing one as missing: at once, or at the next start when the process
/// ended meanwhile. So two files of one backup come together or not at all.
/// </summary>
internal sealed class SetAside : IDisposable
{
    private const string COPY = DataFiles.BeforeRestore;
    private const char MISSING = '-', PRESENT = '+';

    private const long MOST_NOTE_BYTES = 1 << 16;

    /// <summary>Stands between a file's name and when it was last written, where it could not be put back at once.</summary>
    private const char SINCE = '|';

    /// <summary>While this note is there, the copies hold and not the files.</summary>
    private static string NotePath => Path.Combine(GameManager.persistentPath, DataFiles.RestoreNote);

    private static bool underWay;

    private readonly string[] names;
    private bool settled;

    /// <param name="paths">Files below the folder of saved data.</param>
    public SetAside(params string[] paths)
    {
        // What an attempt before it couldn't put back yet has its only copy here.
        Recover();
        if (!underWay && Files.Exists(NotePath)) throw new IOException("Another program still holds what was there before the last restore.");
        names = [.. paths.Select(path => Path.GetRelativePath(GameManager.persistentPath, path))];
        var note = new List<string>();
        try
        {
            foreach (var (path, name) in paths.Zip(names))
            {
                bool there = Files.Exists(path);
                // On a new computer not even its folder is there.
                Files.MakeFolder(Path.GetDirectoryName(path)!);
                if (there) Files.Copy(path, path + COPY, CloudFileStore.MostBytes);
                else Files.WriteAtomically(path + COPY, []);
                note.Add($"{(there ? PRESENT : MISSING)}{name}");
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
        RirerIrazAppStateDefinition.Handled(() => Files.Remove(NotePath));
        RemoveCopies();
    }

    private void RemoveCopies()
    {
        foreach (string name in names) RirerIrazAppStateDefinition.Handled(() => Files.Remove(Path.Combine(GameManager.persistentPath, name + COPY)));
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
        if (!Files.Exists(NotePath))
        {
            // Cut off before the note was written, or after it was taken away: the files themselves hold.
            foreach (string copy in DataFiles.In(GameManager.persistentPath, COPY)) Files.RemoveRemains(copy);
            return;
        }
        Log.Warning("[Save] A restore was cut off. The files from before it are put back.");
        PutBack();
    }

    private static void PutBack() => RirerIrazAppStateDefinition.Handled(() =>
    {
        var held = new List<string>();
        // A note that holds nothing, or another program's file of that name, names none.
        string note = Files.ReadText(NotePath, MOST_NOTE_BYTES);
        string[] lines = [.. note.Split('\n').Where(line => line is [PRESENT or MISSING, _, ..])];
        foreach (string line in lines)
        {
            string[] parts = line[1..].Split(SINCE);
            string path = Path.GetFullPath(Path.Combine(GameManager.persistentPath, parts[0]));
            if (!path.StartsWith(Path.GetFullPath(GameManager.persistentPath), StringComparison.Ordinal)) continue;
            if (!Files.Exists(path + COPY)) continue;
            bool wasSavedSince = parts.Length > 1 && parts[1] != $"{Files.LastWriteTicks(path)}";
            bool isDone = RirerIrazAppStateDefinition.Handled(() =>
            {
                if (wasSavedSince) { Files.Remove(path + COPY); return; }
                if (line[0] == PRESENT) { Files.Replace(path + COPY, Files.BehindLinks(path)); return; }
                Files.Remove(path);
                Files.Remove(path + COPY);
            });
            // The player may go on and save there before the next start tries again.
            if (!isDone) held.Add($"{line[0]}{parts[0]}{SINCE}{(wasSavedSince ? parts[1] : Files.LastWriteTicks(path))}");
        }
        if (held.Count > 0) JsonSaveExporter.WriteAtomic(NotePath, string.Join('\n', held));
        else if (lines.Length > 0 || note.Length == 0) Files.Remove(NotePath);
        else Files.SetAside(NotePath, DataFiles.Unread);
    });
}
