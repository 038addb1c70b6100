using System.Globalization;

namespace Kestova.Desktop;

public sealed partial record Options
{
    public const string DEBUG_HELP = """
        In debug builds also:

          --pages           lists the pages, each with the title that a player reads
          --page NAME       opens this page first
          --state NAME      with a career in this state: new, mid-season, match-day ... (a wrong name lists them)
          --career FILE     with this saved career
          --seed N          another career of that state
          --picture FILE    writes the page as a PNG and ends, without a window: as much of it as a window of the given size shows
          --after SECONDS   how long the page has stood by then; 1 unless said
          --show "cars 5 night #D8B840"  on the page "ground": what happens, on which level, in which light and colour; on "faces": small, large, young, old, hurt, moods, crests, hair, beard, headgear ...; on "crew": men, keepers, "stadium 6 0 7" ...; on "one_ball": words of the line to play, "upstairs run out", "5 over long on" ...
          --strip 12x0.1    writes twelve moments of it, a tenth of a second apart, from its first frame on
          --debug           puts a button onto each page that opens the developers' tools; the coach keeps quiet
          --tour FOLDER     takes pictures of every page, popup and state, and puts them onto one sheet
          --matches FOLDER  plays 34 matches of all kinds on the live page, side by side, and writes down ball by ball how they
                            looked. With --only and --strip it takes pictures of one, from --after seconds on
          --only TEXT       with --tour and --matches: just those with this in their name, such as drill
          --against FOLDER  with --tour: names the pictures that differ from an earlier tour's, and puts old beside new; with
                            --matches: names the first ball of each match that looks different, and counts the rest
          --try-card FOLDER draws each page in memory and by the graphics card, and keeps both pictures where more than edges differ
          --random-hand N   plays by chance, without a window; the same number does the same. It stops at the first
                            trouble with exit code 1, a picture and the steps that led there
          --endurance N     plays N seasons in one process and tells after each what is still held in memory
          --steps N         how long it plays; 5000 steps unless said
          --power-cuts N    ends the program N times in the middle of matches and continues: an over may be lost, nothing may count twice

        These careers live in a folder that goes with the program, unless --data names one. Without a window a copy of that one
        is played on: nothing in it changes, no backup is touched, and nothing is asked of the web.
        The exit code is 1 when an error was logged.

        """;

    public string? Page { get; private set; }
    public string? State { get; private set; }
    public string? Career { get; private set; }
    public uint Seed { get; private set; } = 7;
    public string? Picture { get; private set; }
    public double After { get; private set; } = -1;
    public (int Count, double Seconds)? Strip { get; private set; }
    public bool ListsPages { get; private set; }

    public string? Tour { get; private set; }
    public string Only { get; private set; } = "";
    public string? Against { get; private set; }
    public string? Matches { get; private set; }
    public string? TryCard { get; private set; }
    public int? RandomHand { get; private set; }
    public int? Endurance { get; private set; }
    public int? PowerCuts { get; private set; }
    public int Steps { get; private set; } = 5000;

    public bool RunsWithoutWindow => ListsPages || Tour != null || Matches != null || TryCard != null || RandomHand != null || Endurance != null || PowerCuts != null || Picture != null || Strip != null;

    partial void ReadForDevelopers(string option, Func<string> value, ref bool known)
    {
        known = true;
        switch (option)
        {
            case "--pages": ListsPages = true; break;
            case "--page": Page = value(); break;
            case "--show": Screens.GroundScene.Wanted = Screens.FacesScene.Sheet = Screens.CrewScene.Wanted = Screens.ShareScene.Wanted = Screens.OneBallScene.Wanted = value(); break;
            case "--state": State = value(); break;
            case "--career": Career = Path.GetFullPath(value()); break;
            case "--seed": Seed = (uint)ReadNumber(value()); break;
            case "--picture": Picture = Path.GetFullPath(value()); break;
            case "--after": After = ReadNumber(value()); break;
            case "--strip": Strip = ReadStrip(value()); break;
            case "--debug": Kestova.Career.GameManager.DEBUG_isDebugMode = true; break;
            case "--tour": Tour = Path.GetFullPath(value()); break;
            case "--matches": Matches = Path.GetFullPath(value()); break;
            case "--only": Only = value(); break;
            case "--against": Against = Path.GetFullPath(value()); break;
            case "--try-card": TryCard = Path.GetFullPath(value()); break;
            case "--endurance": Endurance = (int)ReadNumber(value()); break;
            case "--random-hand": RandomHand = (int)ReadNumber(value()); break;
            case "--power-cuts": PowerCuts = (int)ReadNumber(value()); break;
            case "--steps": Steps = (int)ReadNumber(value()); break;
            default: known = false; break;
        }
    }

    private static double ReadNumber(string text) =>
        double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double number) ? number
            : throw new ArgumentException($"\"{text}\" is no number.");

    private static (int, double) ReadStrip(string text)
    {
        var parts = text.Split('x');
        if (parts.Length == 2 && ReadNumber(parts[0]) is >= 1 and <= 100 and var count && ReadNumber(parts[1]) is > 0 and var seconds) return ((int)count, seconds);
        throw new ArgumentException($"\"{text}\" is no strip. Write it like 12x0.1: how many pictures, and the seconds between two.");
    }
}
