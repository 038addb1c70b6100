using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Pages that are in the catalogue and not built yet. Their buttons are shown, and open a short notice
/// that says what will be there. Whoever builds a page takes its line away.
/// </summary>
public static class PagesToCome
{
    private static readonly Dictionary<Scene, string> words = new()
    {
        [Scene.MERCHANDISE] = "Shirts and scarves.",
    };

    public static IEnumerable<Scene> Announced => words.Keys;

    /// <summary>True for a page that is there; else the player is told what will be.</summary>
    public static bool CanOpen(Scene scene)
    {
        if (Pages.Has(scene.name)) return true;
        NoticeOverlay.load(SentenceCaseTitle(scene), $"{words.GetValueOrDefault(scene)} This page isn't there yet.".TrimStart());
        return false;
    }

    private static string SentenceCaseTitle(Scene scene) =>
        scene.title.Length == 0 ? "" : scene.title[..1].ToUpperInvariant() + scene.title[1..].ToLowerInvariant();
}
