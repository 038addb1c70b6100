using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Kestova.Career;

/// <summary>Small counts in words.</summary>
public static class NumberWords
{
    private static readonly string[] Words = ["one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten"];

    /// <summary>"one" to "ten"; any other number in digits.</summary>
    public static string Of(int n) => n >= 1 && n <= Words.Length ? Words[n - 1] : n.ToString(CultureInfo.InvariantCulture);

    public static string Count(int n, string one, string many) => $"{Of(n)} {(n == 1 ? one : many)}";

    [return: NotNullIfNotNull(nameof(words))]
    public static string? Capital(string? words) => string.IsNullOrEmpty(words) ? words : char.ToUpperInvariant(words[0]) + words[1..];
}
