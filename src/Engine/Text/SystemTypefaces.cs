/*
 * Finds a typeface for a character that the game's own lacks, and keeps each answer for the next
 * time. For looks among the kept answers, then among the typefaces already opened, and then asks
 * the function in Find, which is Ask unless replaced. Ask goes to fontconfig on Linux and to
 * Skia's font manager elsewhere. The kept answers, the opened typefaces and the typesetter's
 * layouts all rest on that function, so they are dropped together when it changes.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The machine's own typefaces, for letters that the game's lacks: names are typed in every script. A machine may
/// have none.
/// </summary>
public static partial class SystemTypefaces
{
    /// <summary>
    /// From here on a character skips the opened typefaces and asks fontconfig for "emoji": U+1F600
    /// does, U+0915 doesn't.
    /// </summary>
    internal const int FIRST_PICTURE = 0x1F000;

    /// <summary>
    /// A null stands for a search that found nothing, so it isn't repeated.
    /// </summary>
    private static readonly Dictionary<(int, bool), BorrowedFace?> found = [];
    /// <summary>
    /// In the order of opening: the first one that has a character wins.
    /// </summary>
    private static readonly List<(BorrowedFace Face, bool Bold)> opened = [];
    private static Func<int, bool, SKTypeface?> find = Ask;

    /// <summary>Finds a typeface for a character, in bold if there is one. Tests put another in its place.</summary>
    public static Func<int, bool, SKTypeface?> Find
    {
        get => find;
        // Layouts hold runs shaped with the old typefaces, so the typesetter has to forget them
        // too.
        set { find = value; found.Clear(); opened.Clear(); Typesetter.Forget(); }
    }

    /// <summary>Looks for it in the system.</summary>
    public static SKTypeface? Ask(int character, bool bold)
    {
        if (OperatingSystem.IsLinux()) return AskFontconfig(character, bold);
        var weight = bold ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal;
        return SKFontManager.Default.MatchCharacter(null, weight, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright, null, character);
    }

    internal static BorrowedFace? For(int character, bool bold)
    {
        if (found.TryGetValue((character, bold), out var known)) return known;
        // One typeface for a whole name looks better than the best one for each letter.
        var face = character < FIRST_PICTURE ? opened.Find(one => one.Bold == bold && one.Face.Has(character)).Face : null;
        // With no match, List.Find gives a default tuple, whose Face is null.
        if (face == null)
            try
            {
                // A system may answer with its nearest match, which can lack the character, so Has
                // decides. Otherwise face stays null and nothing is opened.
                if (find(character, bold) is { } typeface && new BorrowedFace(typeface, bold) is var borrowed && borrowed.Has(character))
                    opened.Add((face = borrowed, bold));
            }
            catch (Exception error) when (error is not OutOfMemoryException) { Log.Exception(error, $"a typeface for U+{character:X4}"); }
        return found[(character, bold)] = face;
    }

    // ---- Linux --------------------------------------------------------------------------------

    private static bool hasFontconfig = true;

    private static SKTypeface? AskFontconfig(int character, bool bold)
    {
        // Fontconfig has its own scale of weights, unlike the 400 and 700 of Skia.
        const int NORMAL = 80, BOLD = 200;
        if (!hasFontconfig) return null;
        nint pattern, letters;
        // A missing library shows at the first call, before there is anything to free; later calls
        // then return early.
        try { pattern = FcPatternCreate(); letters = FcCharSetCreate(); }
        catch (DllNotFoundException) { hasFontconfig = false; return null; }
        nint match = 0;
        try
        {
            FcCharSetAddChar(letters, (uint)character);
            FcPatternAddCharSet(pattern, "charset", letters);
            FcPatternAddString(pattern, "family", character >= FIRST_PICTURE ? "emoji" : "sans-serif");
            FcPatternAddInteger(pattern, "weight", bold ? BOLD : NORMAL);
            // Both substitutions have to come before the match, which expects a completed pattern.
            // A config of 0 is the current one.
            FcConfigSubstitute(0, pattern, 0);
            FcDefaultSubstitute(pattern);
            match = FcFontMatch(0, pattern, out _);
            // Zero means found. The path belongs to the match, so it is read before the match is
            // destroyed below.
            if (match == 0 || FcPatternGetString(match, "file", 0, out nint file) != 0) return null;
            // The upper half numbers an instance of a variable typeface.
            int index = FcPatternGetInteger(match, "index", 0, out int number) == 0 ? number & 0xFFFF : 0;
            // An index of 0x20001 opens typeface 1 of the file.
            return SKTypeface.FromFile(Marshal.PtrToStringUTF8(file), index);
        }
        finally
        {
            if (match != 0) FcPatternDestroy(match);
            // The pattern keeps its own hold on the set, so both are released here.
            FcCharSetDestroy(letters);
            FcPatternDestroy(pattern);
        }
    }

    private const string FONTCONFIG = "libfontconfig.so.1";

    [LibraryImport(FONTCONFIG)] private static partial nint FcPatternCreate();
    [LibraryImport(FONTCONFIG)] private static partial void FcPatternDestroy(nint pattern);
    [LibraryImport(FONTCONFIG)] private static partial nint FcCharSetCreate();
    [LibraryImport(FONTCONFIG)] private static partial void FcCharSetDestroy(nint set);
    [LibraryImport(FONTCONFIG)] private static partial int FcCharSetAddChar(nint set, uint character);
    [LibraryImport(FONTCONFIG, StringMarshalling = StringMarshalling.Utf8)] private static partial int FcPatternAddCharSet(nint pattern, string name, nint set);
    [LibraryImport(FONTCONFIG, StringMarshalling = StringMarshalling.Utf8)] private static partial int FcPatternAddString(nint pattern, string name, string value);
    [LibraryImport(FONTCONFIG, StringMarshalling = StringMarshalling.Utf8)] private static partial int FcPatternAddInteger(nint pattern, string name, int value);
    [LibraryImport(FONTCONFIG)] private static partial int FcConfigSubstitute(nint config, nint pattern, int kind);
    [LibraryImport(FONTCONFIG)] private static partial void FcDefaultSubstitute(nint pattern);
    [LibraryImport(FONTCONFIG)] private static partial nint FcFontMatch(nint config, nint pattern, out int result);
    /// <summary>
    /// The value stays a bare pointer, since marshalling it as a string would free memory that the
    /// pattern owns.
    /// </summary>
    [LibraryImport(FONTCONFIG, StringMarshalling = StringMarshalling.Utf8)] private static partial int FcPatternGetString(nint pattern, string name, int n, out nint value);
    [LibraryImport(FONTCONFIG, StringMarshalling = StringMarshalling.Utf8)] private static partial int FcPatternGetInteger(nint pattern, string name, int n, out int value);
}
