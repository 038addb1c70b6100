namespace Kestova.Career;

/// <summary>How long a name may be, whether it is typed or comes out of a file.</summary>
public static class Names
{
    public const int Longest = 30;

    /// <summary>Never cuts a pair of code units in two.</summary>
    public static string Cut(string name, int most = Longest) =>
        name.Length <= most ? name : name[..(char.IsHighSurrogate(name[most - 1]) ? most - 1 : most)];
}
