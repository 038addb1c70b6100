using System.Globalization;
using System.Text.RegularExpressions;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What is the game's own in a data folder. Other things may lie there, too: whoever starts the game may name any folder. So all that the
/// game keeps there stands in this list, and what isn't in it is left alone.
/// </summary>
public static class DataFiles
{
    public const string Settings = "settings.json", InUse = OnlyGame.FILE, Letters = "feedback-outbox.json", RestoreNote = "restore_under_way";
    public const string CareerFolder = "velk_export", Career = CareerFolder + "/SLOT_1.json", Profile = "rando_shit.json", OldCareer = "savedGames.gd", OldProfile = "rando_shit.gd";

    private static readonly string[] names = [Settings, InUse, Letters, RestoreNote, Career, Profile, OldCareer, OldProfile];

    /// <summary>Other programs may have files of these names, too.</summary>
    private static readonly string[] common = [Settings, OldCareer, Letters, RestoreNote];

    /// <summary>What stands beside a file bears its name and ends in one of these.</summary>
    public const string Unfinished = Files.UNFINISHED, Earlier = ".earlier", Opened = ".opened", Ready = ".ready", BeforeRestore = ".before_restore", PreRestore = ".pre_restore",
        Replaced = ".replaced", Damaged = DeviceSettings.DAMAGED, Corrupt = ".corrupt", Unread = ".unread";

    private static readonly string[] endings = [Earlier, Opened, Ready, BeforeRestore, PreRestore, Replaced, Damaged, Corrupt, Unread];

    /// <summary>Lines that no other program's settings have.</summary>
    private static readonly string[] telling =
        ["skier_look_turn", "debut_close_up_turn", "ball_box_season", "match_commentary_open", "contracts_ending_of", "bonus_reminder_due", "backup_last_upload", "time_uri", "feedback_address", "support_address"];

    /// <summary>Lines that the game shares with others that have a window and sound. Settings of nothing else are its own: a player may have written them before its first start.</summary>
    private static readonly string[] shared = ["window_width", "window_height", "window_x", "window_y", "sound_enabled", "vibration_enabled", "reduced_motion", "installation_id", "cloud_folder", "cloud_user", "backup"];

    private static readonly EnumerationOptions passing = new() { IgnoreInaccessible = true, AttributesToSkip = FileAttributes.None, MatchCasing = MatchCasing.CaseSensitive };

    /// <summary>
    /// The game's own files that lie in a folder, and what stands beside them. Passes over links, and over what can't be read. What a sync
    /// program keeps on Windows has the attribute of a link, and is none.
    /// </summary>
    /// <param name="ending">Only what stands beside a file and ends like this.</param>
    public static List<string> In(string folder, string ending = "")
    {
        var found = new List<string>();
        foreach (string name in names)
        {
            string path = Path.Combine(folder, name);
            var place = new DirectoryInfo(Path.GetDirectoryName(path)!);
            if (!place.Exists || name.StartsWith(CareerFolder, StringComparison.Ordinal) && place.LinkTarget != null) continue;
            found.AddRange(place.EnumerateFiles(Path.GetFileName(path) + "*", passing).Where(file => IsOwn(file.Name, Path.GetFileName(path)) && file.Name.EndsWith(ending, StringComparison.Ordinal) && file.LinkTarget == null)
                .Select(file => file.FullName));
        }
        return found;
    }

    /// <summary>The name under which another program keeps a file there; none for a folder that the game may use, as any in which it has been.</summary>
    public static string? TakenName(string folder)
    {
        if (In(folder).Exists(path => Path.GetFileName(path) is var name && !Array.Exists(common, name.StartsWith) && (name != InUse || Files.LengthOf(path) == 0))) return null;
        return IsForeign(folder, Settings, DeviceSettings.MOST_BYTES, text => AreOurs(text.ReadToEnd())) ? Settings
            : IsForeignCareer(folder) ? OldCareer : null;
    }

    private static bool AreOurs(string settings)
    {
        // They may be cut off, too.
        var lines = Regex.Matches(settings, "\"([^\"]*)\"\\s*:").Select(line => line.Groups[1].Value).ToList();
        return lines.Exists(telling.Contains) || lines.Count > 0 && lines.TrueForAll(shared.Contains);
    }

    /// <summary>Whether a career of an older version lies there. Another program that has come since may keep its own under that name.</summary>
    public static bool HoldsOldCareer(string folder) => Files.Exists(Path.Combine(folder, OldCareer)) && !IsForeignCareer(folder);

    private static bool IsForeignCareer(string folder) => IsForeign(folder, OldCareer, long.MaxValue, text => text.Peek() == '{' || text.BaseStream.Length == "null".Length);

    private static bool IsForeign(string folder, string name, long most, Func<StreamReader, bool> isOurs)
    {
        string path = Path.Combine(folder, name);
        if (!File.Exists(path)) return false;
        try
        {
            using var text = new StreamReader(Files.OpenToRead(path, most));
            return !isOurs(text);
        }
        catch (InvalidDataException) { return Files.LengthOf(path) > 0; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Only its player may look into a data folder. Older games let others do so, too.</summary>
    /// <param name="isNamed">The player named the folder and may share it: it keeps its rights, as one that a link leads to. What the game keeps in it is closed all the same.</param>
    public static void CloseToOthers(string folder, bool isNamed)
    {
        string careers = Path.Combine(folder, CareerFolder);
        foreach (string place in isNamed ? [careers] : new[] { folder, careers })
            if (Directory.Exists(place) && Files.BehindLinks(place) == place) Files.CloseToOthers(place);
        In(folder).ForEach(Files.CloseToOthers);
    }

    /// <summary>Removes what processes that were ended in the middle of a write left in a folder. Only for its one user.</summary>
    public static void ClearRemains(string folder)
    {
        foreach (string left in In(folder, Unfinished)) Files.RemoveRemains(left);
    }

    private static bool IsOwn(string file, string name)
    {
        if (!file.StartsWith(name, StringComparison.Ordinal)) return false;
        string rest = file[name.Length..];
        if (rest is not ['.', ..]) return rest.Length == 0;
        if (rest.EndsWith(Unfinished, StringComparison.Ordinal)) return int.TryParse(rest[(rest.LastIndexOf('.') + 1)..^Unfinished.Length], NumberStyles.None, null, out _);
        return Array.Exists(endings, ending => rest.EndsWith(ending, StringComparison.Ordinal));
    }
}
