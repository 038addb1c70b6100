using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the painter says about his pictures of the grounds.</summary>
public static class CampusData
{
    private static readonly JsonSerializerOptions Reading = new() { IncludeFields = true };

    /// <summary>None when it is missing or can't be read.</summary>
    public static T? Read<T>(string path) where T : class
    {
        if (Resources.Text(path) is not { } text) return null;
        try { return JsonSerializer.Deserialize<T>(text, Reading); }
        catch (JsonException error)
        {
            Log.Exception(error, path);
            return null;
        }
    }
}
