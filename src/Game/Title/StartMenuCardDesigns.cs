using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the crowd on the title page spells. How it is painted stands in StartMenuCardDesigns.Painting.cs.</summary>
public static partial class StartMenuCardDesigns
{
    public const string ChampionsTrophy = "no_atlas/trophies/cl/cl_trophy", KnockoutCup = "Cup/knockout-cup";

    public static readonly Color32 Champions = Color.Hex("#4A2F8F"), Dark = Color.Hex("#1D1D1F"), Ink = Color.Hex("#FFF8E8"), Gold = VornColor.GOLD.color;

    // The game runs without the system's language data, which could take letters and accents apart.
    private static readonly string[] accented =
    [
        "AÀÁÂÃÄÅĀĂĄ", "CÇĆĈĊČ", "DĎĐ", "EÈÉÊËĒĔĖĘĚ", "GĜĞĠĢ", "HĤĦ", "IÌÍÎÏĨĪĬĮİ", "JĴ", "KĶ", "LĹĻĽŁ", "NÑŃŅŇ", "OÒÓÔÕÖØŌŎŐ", "RŔŖŘ",
        "SŚŜŞŠȘ", "TŢŤŦȚ", "UÙÚÛÜŨŪŬŮŰŲ", "WŴ", "YÝŶŸ", "ZŹŻŽ",
    ];

    public sealed class Design
    {
        /// <summary>The line of words.</summary>
        public string? top;

        /// <summary>Large letters or a number.</summary>
        public string? big;

        /// <summary>Path of a crest or trophy.</summary>
        public string? picture;

        public Color32 colour;

        /// <summary>Gold ink on a plain field.</summary>
        public bool gold;

        public bool stars;

        /// <summary>Some of the crowd stay away.</summary>
        public bool emptySeats;

        /// <summary>Designs of one key look the same.</summary>
        public string Key => $"{top}|{big}|{picture}|{colour.r:X2}{colour.g:X2}{colour.b:X2}|{gold}{stars}{emptySeats}";
    }

    /// <summary>Two designs that suit the moment of a saved career.</summary>
    public static List<Design> For(StartMenuCareerCard? card)
    {
        if (card == null) return [];
        Color32 colour = (card.clubColour ?? VornColor.PLAYER_TEAM_START_COLOR).color;
        string words = Words(card.club);
        if (card is { chaseRuns: >= 1, chaseBalls: >= 1 })
            return
            [
                new() { top = "WE NEED", big = card.chaseRuns.ToString(CultureInfo.InvariantCulture), colour = colour },
                new() { top = $"OFF {card.chaseBalls} {(card.chaseBalls == 1 ? "BALL" : "BALLS")}", picture = card.crest, colour = colour },
            ];
        if (card.championsLeague)
            return
            [
                new() { top = "CHAMPIONS LEAGUE", picture = ChampionsTrophy, stars = true, colour = Champions },
                new() { top = Fit(words), picture = card.crest, stars = true, colour = Champions },
            ];
        var ours = new Design { top = Fit(words), picture = card.crest, colour = colour };
        if (card.cupFinal) return [new() { top = "CUP FINAL", picture = KnockoutCup, gold = true, colour = Dark }, ours];
        if (LosingRun(card.form)) ours = new() { top = "WE BELIEVE", picture = card.crest, colour = colour, emptySeats = true };
        return [ours, ComeOn(words, card.crest, colour)];
    }

    /// <summary>For somebody without a career: a question over the crests of clubs that he could found.</summary>
    public static List<Design> ForNewPlayer(SeededRandom random, int count)
    {
        var names = TeamName.getAllTeamNames();
        var designs = new List<Design>();
        while (designs.Count < count && names.Count > 0)
        {
            int k = random.Next(names.Count);
            Color32 colour = VornColor.teamColors[random.Next(VornColor.teamColors.Count)].color;
            designs.Add(new() { top = "WHO WILL YOU BE?", picture = names[k].spriteName, colour = colour });
            names.RemoveAt(k);
        }
        return designs;
    }

    public static bool LosingRun(IReadOnlyList<StartMenuCareerCard.FormResult> form) =>
        form.Count >= 3 && form.TakeLast(3).All(result => result == StartMenuCareerCard.FormResult.Loss);

    public static Design ComeOn(string name, string? crest, Color32 colour)
    {
        string last = LastWord(name);
        bool fits = last.Length > 0 && TextWidth(last, 1) < 93;
        return new() { top = "COME ON", big = fits ? last : null, picture = fits ? null : crest, colour = colour };
    }

    /// <summary>A name in the letters that the cards can spell: capitals without accents.</summary>
    public static string Words(string? name)
    {
        if (string.IsNullOrEmpty(name)) return "";
        var upper = name.ToUpperInvariant().Select(c => Array.Find(accented, letters => letters.Contains(c))?[0] ?? c);
        return string.Concat(upper.Where(c => c == ' ' || Glyphs.ContainsKey(c))).Trim();
    }

    /// <summary>In cards.</summary>
    public static int TextWidth(string? text, int scale) =>
        string.IsNullOrEmpty(text) ? 0 : text.Sum(c => Advance(c) * scale) - scale;

    private static int Advance(char c) => c == ' ' ? 4 : 6;

    public static string LastWord(string words) => words.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [.., var last] ? last : "";

    /// <summary>The words, or as much of them as a row of cards holds.</summary>
    public static string Fit(string words)
    {
        const int room = 94;
        if (TextWidth(words, 1) <= room) return words;
        if (LastWord(words) is { Length: > 0 } last && TextWidth(last, 1) <= room) return last;
        while (words.Length > 1 && TextWidth(words, 1) > room) words = words[..^1].TrimEnd();
        return words;
    }

    public static int BigScale(string? big) => TextWidth(big, 2) < 93 ? 2 : 1;
}
