namespace Kestova.Career;

/// <summary>A text's number, the same on every machine and in every run: 32-bit FNV-1a over whole 16-bit characters. Saved careers depend on it.</summary>
public static class StableHash
{
    public static uint Of(ReadOnlySpan<char> text)
    {
        uint hash = 2166136261;
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash;
    }
}
