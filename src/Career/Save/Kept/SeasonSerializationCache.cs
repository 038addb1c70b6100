using System.Runtime.CompilerServices;

namespace Kestova.Career;

/// <summary>The texts of old seasons. Main thread only; an entry lives as long as its season.</summary>
public static class SeasonSerializationCache
{
    private static readonly ConditionalWeakTable<Season, IdTemplate> entries = [];

    /// <summary>What the texts depend on outside their records.</summary>
    private static (WeakReference<Game>? Game, int Divisions, bool PitchUnlocked, string? Pitch) stamp;

    static SeasonSerializationCache() => Leftovers.Forget += ClearAll;

    public static IdTemplate? Get(Season season) => entries.TryGetValue(season, out var template) ? template : null;

    public static void Store(Season season, IdTemplate template) => entries.AddOrUpdate(season, template);

    public static void Invalidate(Season season) => entries.Remove(season);

    /// <summary>Drops every text when the career, its divisions or the user's chosen pitch are no longer those it was written for.</summary>
    public static void OnBeforeSerialize(Game game)
    {
        int divisions = game.seasonManager?.divisions?.Count ?? 0;
        bool unlocked = game.stadium?.isPitchCustomisationUnlocked ?? false;
        string? pitch = game.stadium?.selectedPitchConditions?.type;
        if (stamp.Game != null && stamp.Game.TryGetTarget(out Game? known) && known == game
            && (stamp.Divisions, stamp.PitchUnlocked, stamp.Pitch) == (divisions, unlocked, pitch)) return;
        ClearAll();
        stamp = (new WeakReference<Game>(game), divisions, unlocked, pitch);
    }

    /// <summary>Empties all stores of texts, and lets go of the career they were made for.</summary>
    public static void ClearAll()
    {
        JsonSeasonSerializer.ForgetRegistry();
        entries.Clear();
        ScorecardSerializationCache.ClearAll();
        TeamSerializationCache.ClearAll();
        stamp = default;
    }
}
