/*
 * Walks through the string literals in the metadata of two game assemblies and asks the Typesetter
 * about their characters, so a character that cannot be drawn fails here with its code point and a
 * text that holds it.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public class TypefaceTest
{
    [Fact]
    public void Every_text_of_the_game_can_be_drawn()
    {
        var missing = new SortedDictionary<char, string>();
        int read = 0;
        foreach (var assembly in (Assembly[])[typeof(GameManager).Assembly, typeof(GameStart).Assembly])
        {
            using var file = new PEReader(File.OpenRead(assembly.Location));
            var reader = file.GetMetadataReader();
            for (var at = FirstText; !at.IsNil; at = reader.GetNextHandle(at))
            {
                string text = reader.GetUserString(at);
                read++;
                // Half of a surrogate pair cannot be drawn alone, so surrogates are skipped.
                // TryAdd keeps the first text for each character.
                foreach (char c in text)
                    if (!char.IsControl(c) && !char.IsSurrogate(c) && !Typesetter.CanDraw(c.ToString())) missing.TryAdd(c, text);
            }
        }
        // Guards against passing because hardly any text was read.
        Assert.True(read > 1000, $"Only {read} texts were found.");
        Assert.True(missing.Count == 0, string.Join('\n', missing.Select(entry => $"U+{(int)entry.Key:X4} {entry.Key} in \"{entry.Value}\"")));
    }

    // The first text stands behind the empty one at offset 0.
    private static UserStringHandle FirstText => MetadataTokens.UserStringHandle(1);
}
