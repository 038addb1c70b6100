using System.Text.RegularExpressions;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What a backup holds, each part a document of its own, and what would go into one from this device. Older games read a later one's backup, too:
/// whatever changes, they must find in it which version wrote the career, or they offer to replace it.
/// </summary>
/// <param name="Career">The career's file.</param>
/// <param name="Profile">The device's, with the player's coins.</param>
public sealed record CloudBundle(string? Career, string? Profile)
{
    private const string CAREER = "SLOT_1", PROFILE = "profile";

    /// <summary>Tells careers apart, and is read without building one. Empty where there is none.</summary>
    public string CareerId => Regex.Match(Career ?? "", "\"leaderboardID\":\"([^\"]{1,40})\"").Groups[1].Value;

    public int? Coins => Profile == null ? null : RirerIrazAppStateDefinition.parseRestoredProfile(Profile)?.coins;

    /// <summary>None for a damaged one.</summary>
    public static CloudBundle? Read(byte[] bytes)
    {
        try
        {
            var parts = JsonReader.ParseObject(Files.TextOf(bytes));
            return new(J.Document(J.Get(parts, CAREER)), J.Document(J.Get(parts, PROFILE)));
        }
        catch (FormatException error)
        {
            VornAnalytics.logHandledException(new FormatException($"Cloud backup cut off or unreadable ({bytes.Length} bytes): {error.Message}", error));
            return null;
        }
    }

    public string Write() => JsonWriter.Serialize(new JObj(2).Set(CAREER, Career).Set(PROFILE, Profile));
}
