using System.Globalization;

namespace Kestova.Engine;

/// <summary>
/// What is the game's own in a data folder. Other things may lie there, too: whoever starts the game may name any folder. So all that the
/// game keeps there stands in this list, and what isn't in it is left alone.
/// </summary>
public static class DataFiles
{
    public const string Settings = "settings.json", InUse = "in_use", Letters = "feedback-outbox.json", RestoreNote = "restore_under_way";
    public const string CareerFolder = "velk_export", Career = CareerFolder + "/SLOT_1.json", Profile = "rando_shit.json", OldCareer = "savedGames.gd", OldProfile = "rando_shit.gd";

    private static readonly string[] names = [Settings, InUse, Letters, RestoreNote, Career, Profile, OldCareer, OldProfile];

    /// <summary>What stands beside a file bears its name and ends in one of these.</summary>
    public const string Unfinished = "_temp", Earlier = ".earlier", Opened = ".opened", Ready = ".ready", BeforeRestore = ".before_restore", PreRestore = ".pre_restore",
        Replaced = ".replaced", Damaged = ".damaged", Corrupt = ".corrupt", Unread = ".unread";

    private static readonly string[] endings = [Earlier, Opened, Ready, BeforeRestore, PreRestore, Replaced, Damaged, Corrupt, Unread];

    /// <summary>Lines of the settings: the game writes some whenever it is closed, and somebody may have written others before its first start.</summary>
    private static readonly string[] telling = ["window_width", "sound_enabled", "vibration_enabled", "reduced_motion", "cloud_folder", "time_uri", "feedback_address", "support_address"];

    private static readonly EnumerationOptions passing = new() { IgnoreInaccessible = true, AttributesToSkip = FileAttributes.ReparsePoint, MatchCasing = MatchCasing.CaseSensitive };

    /// <summary>The game's own files that lie in a folder, and what stands beside them. Passes over links, and over what can't be read.</summary>
    /// <param name="ending">Only what stands beside a file and ends like this.</param>
    public static List<string> In(string folder, string ending = "")
    {
        var found = new List<string>();
        foreach (string name in names)
        {
            string path = Path.Combine(folder, name);
            var place = new DirectoryInfo(Path.GetDirectoryName(path)!);
            if (!place.Exists || place.LinkTarget != null && place.FullName != Path.GetFullPath(folder)) continue;
            found.AddRange(place.EnumerateFiles(Path.GetFileName(path) + "*", passing).Where(file => IsOwn(file.Name, Path.GetFileName(path)) && file.Name.EndsWith(ending, StringComparison.Ordinal))
                .Select(file => file.FullName));
        }
        return found;
    }

    /// <summary>Whether the settings there are another program's: they hold no line by which the game's can be told, not even damaged ones, and nothing else there is the game's.</summary>
    public static bool IsTaken(string folder)
    {
        string settings = Path.Combine(folder, Settings);
        if (!File.Exists(settings) || In(folder).Exists(path => !Path.GetFileName(path).StartsWith(Settings, StringComparison.Ordinal))) return false;
        try
        {
            string text = Files.ReadText(settings, DeviceSettings.MOST_BYTES);
            return !Array.Exists(telling, key => text.Contains($"\"{key}\"", StringComparison.Ordinal));
        }
        catch (InvalidDataException) { return Files.LengthOf(settings) > 0; }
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
