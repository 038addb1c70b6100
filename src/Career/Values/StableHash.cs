namespace Kestova.Career;

/// <summary>Numbers from texts, the same on every machine and in every run. Saved careers depend on them: never change them.</summary>
public static class StableHash
{
    /// <summary>32-bit FNV-1a over whole 16-bit characters.</summary>
    public static uint Of(ReadOnlySpan<char> text)
    {
        uint hash = 2166136261;
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash;
    }

    /// <summary>Spreads a hash over all its bits, so that near texts land far apart: the last step of MurmurHash3.</summary>
    public static uint Stir(uint hash)
    {
        hash = (hash ^ hash >> 16) * 0x85EBCA6B;
        hash = (hash ^ hash >> 13) * 0xC2B2AE35;
        return hash ^ hash >> 16;
    }
}
