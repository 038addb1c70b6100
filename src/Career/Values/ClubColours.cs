namespace Kestova.Career;

/// <summary>
/// In which colour a club is shown, so that no rival can be taken for the user's club: rivals whose colour is too
/// close to his move to another of the palette.
/// </summary>
public static class ClubColours
{
    /// <summary>Two colours nearer than this can be confused.</summary>
    public const float ClashDistance = 45;

    /// <summary>The colour picker's swatches.</summary>
    public static readonly VornColor[] Row =
    [
        VornColor.TEAM_1, VornColor.TEAM_8, VornColor.TEAM_2, VornColor.TEAM_9, VornColor.PLAYER_TEAM_START_COLOR,
        VornColor.TEAM_7, VornColor.TEAM_4, VornColor.TEAM_6, VornColor.TEAM_3, VornColor.TEAM_5,
    ];

    private static readonly Dictionary<string, VornColor> crestColours = new()
    {
        ["bee"] = VornColor.TEAM_2,
        ["octopus"] = VornColor.TEAM_4,
        ["bull"] = VornColor.TEAM_1,
        ["owl"] = VornColor.PLAYER_TEAM_START_COLOR,
        ["bulldog"] = VornColor.TEAM_6,
        ["piranha"] = VornColor.TEAM_8,
        ["clown"] = VornColor.TEAM_1,
        ["rabbit"] = VornColor.TEAM_8,
        ["croc"] = VornColor.TEAM_9,
        ["rat"] = VornColor.TEAM_3,
        ["dragon"] = VornColor.TEAM_9,
        ["reaper"] = VornColor.TEAM_9,
        ["duck"] = VornColor.TEAM_9,
        ["rhino"] = VornColor.TEAM_4,
        ["dyno"] = VornColor.TEAM_9,
        ["shark"] = VornColor.TEAM_7,
        ["eagle"] = VornColor.TEAM_8,
        ["snake"] = VornColor.TEAM_9,
        ["elephant"] = VornColor.PLAYER_TEAM_START_COLOR,
        ["tiger"] = VornColor.TEAM_8,
        ["fire"] = VornColor.TEAM_8,
        ["toxic"] = VornColor.TEAM_2,
        ["fox"] = VornColor.TEAM_1,
        ["viking"] = VornColor.TEAM_2,
        ["frog"] = VornColor.TEAM_7,
        ["werewolf"] = VornColor.TEAM_5,
        ["hyena"] = VornColor.TEAM_8,
        ["wolf"] = VornColor.TEAM_5,
        ["knight"] = VornColor.TEAM_1,
        ["zeus"] = VornColor.TEAM_2,
        ["lion"] = VornColor.TEAM_8,
        ["scorpion"] = VornColor.TEAM_1,
        ["ape"] = VornColor.TEAM_5,
        ["chameleon"] = VornColor.PLAYER_TEAM_START_COLOR,
        ["panda"] = VornColor.PLAYER_TEAM_START_COLOR,
        ["racoon"] = VornColor.TEAM_5,
        ["ram"] = VornColor.PLAYER_TEAM_START_COLOR,
        ["spider"] = VornColor.TEAM_6,
    };

    // Asked on every redraw, so each question is worked out once. The keys are exact channels.
    private static readonly Dictionary<(Channels rival, Channels club), VornColor> moves = [];
    private static readonly Dictionary<(Channels rival, Channels day, Channels club), VornColor> movesOnDay = [];

    private readonly record struct Channels(float r, float g, float b, float a)
    {
        public static Channels Of(VornColor colour)
        {
            Color c = colour.color;
            return new(c.r, c.g, c.b, c.a);
        }
    }

    /// <summary>Which swatch a colour is, seen without its alpha; -1 for none.</summary>
    public static int RowIndexOf(VornColor? colour)
    {
        if (colour == null) return -1;
        string rgb = colour.color.ToHexRGB();
        return Array.FindIndex(Row, swatch => swatch.color.ToHexRGB() == rgb);
    }

    public static VornColor ForCrest(TeamName crest) =>
        crestColours.GetValueOrDefault(crest.spriteName[(crest.spriteName.LastIndexOf('/') + 1)..], VornColor.PLAYER_TEAM_START_COLOR);

    public static bool Clashes(VornColor a, VornColor b) => Distance(a, b) < ClashDistance;

    /// <summary>How different two colours look: their distance in the CIELAB space.</summary>
    public static float Distance(VornColor a, VornColor b) => System.Numerics.Vector3.Distance(Lab(a), Lab(b));

    public static System.Numerics.Vector3 Lab(VornColor colour)
    {
        Color c = colour.color;
        float r = Linear(c.r), g = Linear(c.g), b = Linear(c.b);
        float x = F((0.4124f * r + 0.3576f * g + 0.1805f * b) / 0.95047f);
        float y = F(0.2126f * r + 0.7152f * g + 0.0722f * b);
        float z = F((0.0193f * r + 0.1192f * g + 0.9505f * b) / 1.08883f);
        return new(116 * y - 16, 500 * (x - y), 200 * (y - z));
    }

    public static float Linear(float channel) =>
        channel > 0.04045f ? MathF.Pow((channel + 0.055f) / 1.055f, 2.4f) : channel / 12.92f;

    public static float F(float t) => t > 0.008856f ? MathF.Pow(t, 0.33333334f) : 7.787f * t + 0.13793103f;

    /// <summary>The rival's colour, moved along the palette when it clashes with the club's.</summary>
    public static VornColor Unlike(VornColor rival, VornColor? club)
    {
        if (rival == null || club == null || !Clashes(rival, club)) return rival!;
        var key = (Channels.Of(rival), Channels.Of(club));
        if (!moves.TryGetValue(key, out var answer))
            moves[key] = answer = firstFrom(rival, candidate => !Clashes(candidate, club)) ?? rival;
        return answer;
    }

    /// <summary>The same, also keeping clear of the day's colour.</summary>
    public static VornColor Unlike(VornColor rival, VornColor? day, VornColor? club)
    {
        if (rival == null || day == null || club == null || !Clashes(rival, day) && !Clashes(rival, club)) return rival!;
        var key = (Channels.Of(rival), Channels.Of(day), Channels.Of(club));
        if (!movesOnDay.TryGetValue(key, out var answer))
            movesOnDay[key] = answer = firstFrom(rival, candidate => !Clashes(candidate, day) && !Clashes(candidate, club)) ?? Unlike(rival, club);
        return answer;
    }

    public static VornColor Rival(VornColor rival, VornColor? club, ThemedDay.Day day) => day == ThemedDay.Day.Pink
        ? club != null ? Unlike(rival, ThemedDay.PINK, club) : Unlike(rival, ThemedDay.PINK)
        : Unlike(rival, club);

    /// <summary>What a club wears on a themed day.</summary>
    public static VornColor? OnDay(Team? team, ThemedDay.Day day)
    {
        if (team == null) return null;
        Team? club = usersClub();
        if (team == club) return day == ThemedDay.Day.Pink ? ThemedDay.PINK : team.color;
        return Rival(team.color, club?.color, day);
    }

    /// <summary>What a club wears in the match being shown.</summary>
    public static VornColor? InMatch(Team? team) => OnDay(team, ThemedDay.Showing);

    /// <summary>The colour of a club on the pages, where the user's club keeps its own on every day.</summary>
    public static VornColor? Shown(Team? team) => team != null && team == usersClub() ? team.color : OnDay(team, ThemedDay.Showing);

    private static Team? usersClub() => GameManager.currentGame?.league?.playerTeam;

    // Begins behind the rival's own colour, so that rivals of different colours move to different ones.
    private static VornColor? firstFrom(VornColor rival, Predicate<VornColor> fits)
    {
        List<VornColor> colours = VornColor.teamColors;
        int own = Math.Max(0, colours.IndexOf(rival));
        for (int step = 1; step <= colours.Count; step++)
            if (colours[(own + step) % colours.Count] is var candidate && fits(candidate)) return candidate;
        return null;
    }
}
