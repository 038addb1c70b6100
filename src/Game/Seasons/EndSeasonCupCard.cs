/*
 * Draws the cup's part of the season summary on a card it is given and returns the height it used.
 * The caller asks Shows first, then calls Draw, which takes the user's run from the cup, words it
 * through Headline and Line, and lays out trophy, words and prize money before Road adds the dots
 * for the rounds. Nothing is kept between calls: all positions follow from the width and the
 * measured texts. A club that went out in the group counts as having reached round -1 throughout.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How far the club came in the season's cup: the trophy, the last match, the money, and a stop for each round.</summary>
public static class EndSeasonCupCard
{
    private const float PadTop = 8, PadSide = 10, PadBottom = 10, Art = 40, Gap = 10, HeadlineRow = 16.8f, LineRow = 14.4f, CaptionRow = 12, WordsGap = 2,
        RoadGap = 10, Dot = 12, OffDot = 8, LabelGap = 3, LabelRow = 12, Track = 2;

    /// <summary>
    /// The cup must belong to the season's year. A champions league cup shows only with a group
    /// season, the knockout cup only outside the champions league and only if the club entered it:
    /// a negative entry round hides the card.
    /// </summary>
    public static bool Shows(KnockoutCup? cup, Season? season) => cup != null && season != null && cup.year == season.year
        && (cup.championsLeague ? season.isChampionsLeagueGroup() : !season.isChampionsLeague() && cup.userEntryRound >= 0);

    public static string Headline(KnockoutCup cup, KnockoutCupRun run) =>
        cup.championsLeague ? ChampionsLeagueWords.Outcome(cup.isUserOutInGroup ? -1 : run.lastRound, run.won) : KnockoutCupWords.RunHeadline(run);

    public static string Line(KnockoutCup cup, KnockoutCupRun run, Season season)
    {
        // Only an exit in the group needs the group's own words; otherwise the run tells enough.
        // Without a group or a user's club among the season's teams the line stays empty.
        if (!cup.isUserOutInGroup) return KnockoutCupWords.RunLine(run);
        if (cup.userGroup is not { } group || season.teams.Find(team => team.isUserTeam()) is not { } club) return "";
        return ChampionsLeagueWords.GroupRunLine(cup.groupPlace(club, season), group.name, season.getGamesWonFor(club), season.getNumRounds());
    }

    /// <summary>Returns its height.</summary>
    public static float Draw(Node card, float width, KnockoutCup cup, Season season)
    {
        const float left = PadSide + Art + Gap;
        var run = cup.userRun();
        var prize = SuperOverDraw.Line("prize", card, MatchReport.Signed(run.prizeMoney), 14, VornColor.MoneyColour(run.prizeMoney), Align.MiddleRight);
        var caption = SuperOverDraw.Line("prize caption", card, "Prize money", 10, VornColor.TEXT_FAINT, Align.MiddleRight);
        // The money column is as wide as the wider of its two texts, plus 2. What lies between the
        // trophy and that column is left for the words.
        float prizeWide = MathF.Ceiling(MathF.Max(prize.TextWidth, caption.TextWidth)) + 2, room = width - left - Gap - prizeWide - PadSide;
        var line = SuperOverDraw.Label("line", card, Line(cup, run, season), 12, VornColor.TEXT_MUTED, Align.UpperLeft);
        var headline = SuperOverDraw.Name("headline", card, Headline(cup, run), 14, run.won ? VornColor.GOLD : Color.White, Align.MiddleLeft);
        // In a narrow window the headline has a row of its own, and the money stands below it.
        bool narrow = Typesetter.Width(headline.Text, TextSize.StepBelow(14)) > room;
        // The line counts as one row unless it measures more than 1 above it, so rounding adds no
        // height. Wide, with one row: words = 16.8 + 2 + 14.4 = 33.2, head = 40 for the trophy, y
        // = 8 + 3.4. Narrow: the money starts 18.8 lower, so words = 16.8 + 2 + 30.8 = 49.6, and
        // head grows with it.
        float lineTall = SuperOverDraw.Height(line, room) is > LineRow + 1 and var tall ? tall : LineRow, beside = narrow ? HeadlineRow + WordsGap : 0,
            words = HeadlineRow + WordsGap + MathF.Max(lineTall, beside + CaptionRow), head = MathF.Max(words, Art), y = PadTop + (head - words) / 2;

        SuperOverDraw.Place(headline.Node, left, y, narrow ? width - left - PadSide : room, HeadlineRow);
        SuperOverDraw.Place(line.Node, left, y + HeadlineRow + WordsGap, room, lineTall);
        var trophy = SuperOverDraw.Picture("cup", card, Prefabs.loadSprite("Calendar/Trophies/" + (cup.championsLeague ? "champions-cup" : "knockout-cup")));
        if (!run.won) trophy.Color = Color.White.WithAlpha(.35f);
        SuperOverDraw.Place(trophy.Node, PadSide, PadTop + (head - Art) / 2, Art, Art);
        // From here y is the top of the money. Beside the headline it is centred on the head by
        // itself: 8 + (40 - 30.8) / 2 = 12.6 for a head of 40.
        y = narrow ? y + beside : PadTop + (head - HeadlineRow - WordsGap - CaptionRow) / 2;
        SuperOverDraw.Place(prize.Node, width - PadSide - prizeWide, y, prizeWide, HeadlineRow);
        SuperOverDraw.Place(caption.Node, width - PadSide - prizeWide, y + HeadlineRow + WordsGap, prizeWide, CaptionRow);
        Road(card, PadSide, PadTop + head + RoadGap, width - 2 * PadSide, cup, run);
        // Must add up the same parts that Road was placed with: 55 besides the head, so 95 for a
        // head of 40.
        return PadTop + head + RoadGap + Dot + LabelGap + LabelRow + PadBottom;
    }

    private static void Road(Node card, float left, float top, float width, KnockoutCup cup, KnockoutCupRun run)
    {
        // The champions league's first stop is the group, round -1.
        int first = cup.championsLeague ? -1 : 0, stops = cup.roundCount - first, last = cup.isUserOutInGroup ? -1 : run.lastRound;
        // Each stop has an equal share of the width, with its dot in the middle. A champions
        // league of 3 rounds has 4 stops; on a width of 300 the step is 75, and the track runs
        // from 37.5 for 225, from the first dot's centre to the last's.
        float step = width / stops;
        SuperOverDraw.Fill("road", card, Color.White.WithAlpha(.12f), left + step / 2, top + (Dot - Track) / 2, step * (stops - 1), Track);
        for (int i = 0; i < stops; i++)
        {
            int round = first + i;
            // Entry in round 1 and defeat in round 3 of 5 gives a small grey dot, two green ones,
            // a red one and a grey one of full size. A winner has no red dot, and the champions
            // league has no small ones.
            bool before = !cup.championsLeague && round < run.entryRound, off = before || round > last, lost = !run.won && round == last;
            SuperOverDraw.Disc($"stop {i}", card, left + step * (i + .5f), top + Dot / 2, before ? OffDot : Dot,
                off ? Palette.Cell : lost ? VornColor.BANNER_NEGATIVE : VornColor.GREEN);
            var label = SuperOverDraw.Line($"round {i}", card, round < 0 ? ChampionsLeagueWords.GroupStop : KnockoutCupRules.RoundShort(round, cup.roundCount), 10,
                off ? VornColor.TEXT_FAINT : Color.White, Align.MiddleCentre);
            SuperOverDraw.Place(label.Node, left + step * i, top + Dot + LabelGap, step, LabelRow);
        }
    }
}
