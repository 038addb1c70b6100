using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Walks every text literal of the built game: what it says must be drawable, what it names must be there.</summary>
public class GameTextsTest
{
    private static readonly List<string> texts = Read();

    [Fact]
    public void Every_text_can_be_drawn()
    {
        // What this machine's own typefaces have may lack on a player's.
        SystemTypefaces.Find = (_, _) => null;
        var missing = new SortedDictionary<char, string>();
        foreach (string text in texts)
            foreach (char c in text)
                if (!char.IsControl(c) && !char.IsSurrogate(c) && !Typesetter.CanDraw(c.ToString())) missing.TryAdd(c, text);
        SystemTypefaces.Find = SystemTypefaces.Ask;
        Assert.True(missing.Count == 0, string.Join('\n', missing.Select(entry => $"U+{(int)entry.Key:X4} {entry.Key} in \"{entry.Value}\"")));
    }

    [Fact]
    public void Every_picture_sound_and_document_that_is_named_is_there()
    {
        var shipped = Resources.Files.Select(file => file[..file.LastIndexOf('.')]).ToHashSet();
        var folders = shipped.Select(path => path.Split('/')[0]).ToHashSet();
        // Beginnings such as "flags/" and "level-" are completed while the game runs.
        var missing = texts.Where(text => text.Contains('/') && !text.Contains(' ') && folders.Contains(text.Split('/')[0])
            && text[^1] is not ('/' or '-' or '_') && !shipped.Contains(text) && !shipped.Any(path => path.StartsWith(text, StringComparison.Ordinal)));
        Assert.Empty(missing);
    }

    private static List<string> Read()
    {
        var found = new List<string>();
        foreach (var assembly in (Assembly[])[typeof(GameManager).Assembly, typeof(GameStart).Assembly])
        {
            using var file = new PEReader(File.OpenRead(assembly.Location));
            var reader = file.GetMetadataReader();
            // The first text stands behind the empty one at offset 0.
            for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
                if (reader.GetUserString(at) is { Length: > 0 } text) found.Add(text);
        }
        Assert.True(found.Count > 1000, $"Only {found.Count} texts were found.");
        return found;
    }
}
