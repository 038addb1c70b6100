using System.Globalization;
using System.Numerics;

namespace Kestova.Career;

/// <summary>What can be said and measured about a match before it is played. The same fixture always reads the same.</summary>
public static partial class MatchPreviewRules
{
    // Sides of a club's crest on the preview page.
    public const float Crest = 78, CrestMax = 112, CrestMin = 44;
    /// <summary>The least crest side for which the page sizes its side cards.</summary>
    public const float CrestComfort = 60;
    /// <summary>The most spare height that goes to the cards.</summary>
    public const float CardsSpare = 72;
    /// <summary>The longest remark of the coach, in UTF-16 units.</summary>
    public const int CoachLineMax = 100;

    /// <summary>A strength gap, and the stronger side's chance to win in per cent.</summary>
    public static readonly (int gap, int chance)[] WinByGap =
    [
        (0, 50), (2, 57), (4, 63), (6, 70), (8, 76), (10, 82), (12, 88), (14, 92), (16, 95), (18, 97), (20, 98), (24, 99),
    ];

    /// <summary>Something the coach could talk about.</summary>
    /// <param name="Weight">Its relative chance of being chosen.</param>
    /// <param name="Lines">Alternative wordings.</param>
    /// <param name="Urgent">It must be said before anything else.</param>
    /// <param name="Eleven">It asks for a change of the playing eleven.</param>
    /// <param name="Toss">1 bat first, -1 bowl first, 0 no advice.</param>
    public sealed record CoachPoint(string Rule, int Weight, string[] Lines, bool Urgent = false, bool Eleven = false, int Toss = 0);

    /// <summary>What he did say.</summary>
    public sealed record CoachSaid(string? Rule, string? Text, bool Eleven = false, int Toss = 0);

    public readonly record struct Share(float Hero, float Cards, float Pad, float Room);

    /// <summary>Your chance of winning, in per cent.</summary>
    public static int WinPrediction(int yourBatting, int yourBowling, int theirBatting, int theirBowling)
    {
        int difference = yourBatting - theirBowling + (yourBowling - theirBatting);
        float gap = Math.Abs(difference) / 2f;
        double raised = 99.5;
        for (int i = 1; i < WinByGap.Length; i++)
        {
            var (from, to) = (WinByGap[i - 1], WinByGap[i]);
            if (gap > to.gap) continue;
            raised = (gap - from.gap) * (to.chance - from.chance) / (to.gap - from.gap) + from.chance + 0.5;
            break;
        }
        int chance = Math.Min((int)Math.Floor(raised), 99);
        return difference < 0 ? 100 - chance : chance;
    }

    public static string Standing(int position, int points) =>
        $"{MatchEndSummary.Ordinal(position)} · {Digits(points)}{(points == 1 ? " pt" : " pts")}";

    public static string LeagueBadge(bool championsLeague, int division, int match, int matches) =>
        $"{(championsLeague ? "CHAMPIONS LEAGUE" : "DIVISION " + Digits(division))} · MATCH {Digits(match)} OF {Digits(matches)}";

    /// <param name="places">The league's places in the Champions League.</param>
    public static string Stakes(PlayoffQualificationSummary.Stage stage, int division, int places) => stage switch
    {
        PlayoffQualificationSummary.Stage.ChampionsLeagueSemi => "Winner goes to the final",
        PlayoffQualificationSummary.Stage.ChampionsLeagueFinal => "Winner takes the Champions League",
        PlayoffQualificationSummary.Stage.Qualifier1 => "Winner to the final, loser to Qualifier 2",
        PlayoffQualificationSummary.Stage.Eliminator => "Winner to Qualifier 2, loser out",
        PlayoffQualificationSummary.Stage.Qualifier2 =>
            places >= 2 ? "Winner goes to the final and the Champions League" : "Winner goes to the final",
        PlayoffQualificationSummary.Stage.DivisionFinal =>
            places >= 2 ? "Winner takes the Division 1 title" : "Winner takes the title and the Champions League place",
        _ => "Winner goes up to Division " + Digits(division - 1),
    };

    public static string? SponsorLine(int bonus) => bonus < 1 ? null : $"Sponsors pay {utils.getMoneyForDisplay(bonus)} per win";

    public static Share ShareHeight(float height, float heroContent, float cardsContent)
    {
        float spare = height - heroContent - cardsContent, cards = Math.Clamp(spare, 0, CardsSpare);
        return new(height - cardsContent - cards, cards, cards * 0.25f, spare - cards);
    }

    public static float CrestSide(float room, float column)
    {
        float widest = column / 1.3f;
        float side = room >= 0 ? Math.Min(Math.Min(room * 0.6f + Crest, widest), CrestMax) : room / 1.12f + Math.Min(widest, Crest);
        return MathF.Round(Math.Max(side, CrestMin));
    }

    /// <summary>A wide crest covers the same area as a square one, until its box clips it.</summary>
    /// <param name="crest">Width and height of the picture, when there is one.</param>
    public static Vector2 CrestSize(Vector2? crest, float side, float maxWidth, float maxHeight)
    {
        if (crest is not { Y: not 0 } picture) return new(side, side);
        float k = MathF.Sqrt(picture.X / picture.Y), width = k * side, height = side / k;
        return new Vector2(width, height) * Math.Min(1, Math.Min(maxWidth / width, maxHeight / height));
    }

    /// <summary>The word that names a pitch's art.</summary>
    public static string PitchArt(PitchConditions? pitch) => Career.PitchWords.ArtOf(pitch?.type);

    public static string LineupTip(CoachSaid? said, string help) => said is { Eleven: true, Text: { Length: > 0 } text } ? text : help;

    public static uint CoachSeed(string opponent, int year, int match) => DrsAnswer.Hash($"{opponent}|{Digits(year)}|{Digits(match)}");

    /// <summary>A whole number below n from a seed; each use has its own salt. For n = 0 the stirred seed itself.</summary>
    public static int Roll(uint seed, int salt, int n)
    {
        uint h = StableHash.Stir(seed ^ unchecked((uint)salt * 0x9E3779B1));
        return unchecked((int)(n == 0 ? h : h % (uint)n));
    }

    /// <summary>The wording whose turn it is, or the next one that is short enough.</summary>
    public static string Wording(string[] lines, int turn)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[(int)(((long)turn + i) % lines.Length)];
            if (line.Length <= CoachLineMax) return line;
        }
        return lines.MinBy(line => line.Length)!;
    }

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
