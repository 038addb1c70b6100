namespace Kestova.Career;

/// <summary>How long a name may be, whether it is typed or comes out of a file.</summary>
public static class Names
{
    public const int Longest = 30;

    /// <summary>Cuts no sign in two.</summary>
    public static string Cut(string name, int most = Longest) => name[..Signs.Whole(name, most)];
}
