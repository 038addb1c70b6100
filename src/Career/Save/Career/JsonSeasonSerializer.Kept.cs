namespace Kestova.Career;

/// <summary>
/// Old seasons and finished matches are turned into text once. Later saves put the text into the document
/// as it is, with the numbers of clubs and players brought up to date.
/// </summary>
public sealed partial class JsonSeasonSerializer
{
    // The registry last seen. While it stays the same, no kept text needs new numbers.
    private static int generations;
    private static Player[] generationPlayers = [];
    private static Team[] generationTeams = [];

    private int generation = -1;

    /// <summary>The clubs and players named so far by the text being made; null for plain writing.</summary>
    private List<object>? marking;

    private int Generation
    {
        get
        {
            if (generation >= 0) return generation;
            if (!SameOrder(generationPlayers, playersById) || !SameOrder(generationTeams, teams))
            {
                (generationPlayers, generationTeams) = ([.. playersById], [.. teams]);
                generations++;
            }
            return generation = generations;
        }
    }

    internal static void ForgetRegistry() => (generationPlayers, generationTeams) = ([], []);

    /// <summary>Fills the stores of texts one record at a time, so that the first save after a load is as quick as the others.</summary>
    public IEnumerable<object?> WarmFragmentCaches(SeasonManager manager)
    {
        foreach (Season season in manager.seasons.ToArray())
        {
            if (IsMemoizedSeason(manager, season))
            {
                SeasonToJsonCached(manager, season);
                yield return null;
                continue;
            }
            foreach (Scorecard card in season.scorecards?.ToArray() ?? [])
            {
                if (!IsMemoizedScorecard(card, season)) continue;
                ScorecardToJsonCached(card, season);
                yield return null;
            }
        }
    }

    private static bool IsMemoizedSeason(SeasonManager manager, Season season) =>
        season is { calendar: null, scrubbedSeasonCache: not null } && season != manager.currentSeason;

    private static bool IsMemoizedScorecard(Scorecard card, Season season) =>
        season is { calendar: not null, scrubbedSeasonCache: null } && ScorecardSerializationCache.IsFinished(card);

    private object SeasonToJsonCached(SeasonManager manager, Season season)
    {
        if (!IsMemoizedSeason(manager, season)) return SeasonToJson(season);
        if (KeptText(SeasonSerializationCache.Get(season)) is { } kept) return new JRaw(kept);
        if (Marked(() => SeasonToJson(season)) is { } template)
        {
            SeasonSerializationCache.Store(season, template);
            return new JRaw(template.Text);
        }
        SeasonSerializationCache.Invalidate(season);
        return SeasonToJson(season);
    }

    private object ScorecardToJsonCached(Scorecard card, Season season)
    {
        if (marking != null || !IsMemoizedScorecard(card, season)) return ScorecardToJson(card, season);
        if (ScorecardSerializationCache.Get(card) is { } entry && entry.MatchesShape(card, season) && KeptText(entry.template) is { } kept)
            return new JRaw(kept);
        int index = FixtureIndex(card, season);
        if (index < 0) return ScorecardToJson(card, season);
        if (Marked(() => ScorecardToJson(card, season)) is { } template)
        {
            ScorecardSerializationCache.Store(card, new ScorecardSerializationCache.Entry(template, card, season, index));
            return new JRaw(template.Text);
        }
        ScorecardSerializationCache.Invalidate(card);
        return ScorecardToJson(card, season);
    }

    private IdTemplate? Marked(Func<JObj> write)
    {
        List<object> asked = marking = [];
        string text;
        try
        {
            text = JsonWriter.Serialize(write());
        }
        finally
        {
            marking = null;
        }
        IdTemplate? template = IdTemplate.Of(text, asked);
        return KeptText(template) == null ? null : template;
    }

    /// <summary>The text with today's numbers; none when it names somebody who has left the registry.</summary>
    private string? KeptText(IdTemplate? template)
    {
        if (template == null) return null;
        if (template.checkedAt == Generation) return template.Text;
        var ids = new int[template.refs.Length];
        for (int i = 0; i < ids.Length; i++)
        {
            ids[i] = template.refs[i] is Player player ? playerIds.GetValueOrDefault(player, -1) : TeamIndexOrMinus((Team)template.refs[i]);
            if (ids[i] < 0) return null;
        }
        template.checkedAt = Generation;
        return template.Render(ids);
    }

    private int Mark(object subject)
    {
        marking!.Add(subject);
        return IdTemplate.Base + marking.Count - 1;
    }
}
