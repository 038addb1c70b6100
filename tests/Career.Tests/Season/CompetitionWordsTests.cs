/*
 * Checks the sentences and progress roads that the cup, Champions League and play-off classes
 * build from bare numbers. The first test pairs an expected text with each produced one and
 * compares the two columns at the end. The second builds lists of steps and flattens them through
 * Road, so that a whole path reads as one string. Both open a HeadlessCareer first and dispose of
 * it when they finish.
 */
using Xunit;
using Block = Kestova.Career.KnockoutCupRules.Block;
using Stage = Kestova.Career.PlayoffQualificationSummary.Stage;

namespace Kestova.Career.Tests;

/// <summary>Lines whose grammar depends on numbers: each case is one that a careless change would break.</summary>
public class CompetitionWordsTests
{
    /// <summary>
    /// Rounds are passed counting from zero, together with the number of rounds. Of five, Tag(2, 5)
    /// is therefore the quarter-final and HeroWhen(1, 5) is Round 2.
    /// </summary>
    [Fact]
    public void Lines_read_as_a_person_would_say_them()
    {
        using HeadlessCareer career = new();
        // This date is a Saturday, which the expected "SAT 14 MAR" depends on.
        DateTime day = new(2026, 3, 14);
        // A block is a division, then its first and last place. Zeros for both places mean the
        // whole division, so (3, 0, 0) reads "Division 3" and (2, 3, 6) reads "Division 2's 3rd to
        // 6th".
        Block whole3 = new(3, 0, 0), whole4 = new(4, 0, 0), whole5 = new(5, 0, 0), part = new(2, 3, 6);
        (string expected, string? said)[] lines =
        [
            ("by 1 wicket", KnockoutCupWords.By(0, 1)),
            ("by 23 runs", KnockoutCupWords.By(23, 0)),
            ("CUP QF", KnockoutCupWords.Tag(2, 5)),
            ("ROUND 2 · SAT 14 MAR · AWAY", KnockoutCupWords.HeroWhen(1, 5, day, home: false)),
            ("three divisions above us", KnockoutCupWords.DivisionsApart(4, 1)),
            ("5 divisions below us", KnockoutCupWords.DivisionsApart(1, 6)),
            ("Division 2's top three", KnockoutCupWords.BlockWords(new Block(2, 1, 3))),
            ("Division 2's 2nd and 3rd", KnockoutCupWords.BlockWords(new Block(2, 2, 3))),
            ("Division 2's 9th to 12th", KnockoutCupWords.BlockWords(new Block(2, 9, 12))),
            ("Divisions 5, 4 and 3", KnockoutCupWords.Joins([whole5, whole4, whole3], 0)),
            ("Division 3 joins", KnockoutCupWords.Joins([whole3], 2)),
            ("Division 2's 3rd to 6th join", KnockoutCupWords.Joins([part], 1)),
            ("Cup winners! · super over", KnockoutCupWords.ResultLine(true, false, 4, 5, "Bees", false, true)),
            ("Bees go through · a division higher", KnockoutCupWords.ResultLine(false, true, 1, 5, "Bees", true, false)),
            ("The semi-finals are about to be drawn. Come and see how it works.", KnockoutCupWords.IntroInvite(3, 5, true)[1]),
            ("Third in Group B", ChampionsLeagueWords.PlaceInGroup(3, "B")),
            ("No wins · $600,000 from the Champions League", ChampionsLeagueWords.OutNote(0, 600000)),
            ("Bees are the side to beat, boss. We're third strongest.", ChampionsLeagueWords.GroupWord("Bees", 3)),
            ("Runners-up", ChampionsLeagueWords.Outcome(2, won: false)),
            ("Quarter-final draw", ChampionsLeagueWords.DrawTitle(KnockoutCup.NOTICE_DRAWN, 0)),
            ("Won the Eliminator in a super over", PlayoffQualificationSummary.PlayOffResult(Stage.Eliminator, true, false, 0, 0, true)),
            ("Lost the final by 12 runs", PlayoffQualificationSummary.PlayOffResult(Stage.DivisionFinal, false, false, 12, 0, false)),
            ("They beat us twice, boss. We have to win this one.", PlayoffQualificationSummary.CoachLine(Stage.Playoff, "the Bees", false, 2, 2, 1, false)),
            ("Beat the Bees and we go up, boss.", PlayoffQualificationSummary.CoachLine(Stage.Playoff, "the Bees", false, 1, 1, 1, false)),
            ("Division 2's 3rd to 6th play Round 1. Division 3 joins in Round 2. Division 4 has no cup. Every round draws the nearest divisions together. "
                + "One match a tie, the first club drawn at home. A level match goes to a super over.\n\n"
                + "Prize money for reaching: Round 2 $60,000 · Quarter-finals $100,000 · Semi-finals $150,000 · Final $250,000 · Winners $400,000.",
                KnockoutCupWords.Rules([[part], [whole3]], 5, 4)),
        ];
        // Both columns keep the order of the cases, so the position of a mismatch points to the
        // case that broke.
        Assert.Equal(lines.Select(line => line.expected), lines.Select(line => line.said));
    }

    [Fact]
    public void Roads_lead_from_the_last_match_to_the_trophy()
    {
        using HeadlessCareer career = new();
        // A lost Qualifier 1 stays on the road, crossed out, because Qualifier 2 still follows it.
        // The Eliminator road below never shows Qualifier 1.
        Assert.Equal("League✓ Qualifier 1✗ Qualifier 2* Final", Road(PlayoffQualificationSummary.DivisionRoad(Stage.Qualifier2, [(Stage.Qualifier1, false)])));
        Assert.Equal("League✓ Eliminator* Qualifier 2 Final", Road(PlayoffQualificationSummary.DivisionRoad(Stage.Eliminator, [])));
        // After a draw the road starts one round back: index 2 of five is the quarter-final, so R2
        // is done, QF is now, and only the semi-final ahead shows its prize.
        Assert.Equal("R2✓ QF* SF($150,000)", Road(KnockoutCupWords.DrawRoad(KnockoutCup.NOTICE_DRAWN, 2, 5, "cup")));
        Assert.Equal("SF✓ Final✗ Winners", Road(KnockoutCupWords.DrawRoad(KnockoutCup.NOTICE_OUT, 4, 5, "cup")));
        // The knockout rounds of the Champions League count from zero at the quarter-final, so
        // what precedes index 0 is the group stage.
        Assert.Equal("Group stage✓ QF* SF($150,000)", Road(ChampionsLeagueWords.DrawRoad(KnockoutCup.NOTICE_DRAWN, 0, "cup")));
        Assert.Equal("SF✓ Final✓ Winners*", Road(ChampionsLeagueWords.DrawRoad(KnockoutCup.NOTICE_WINNERS, 2, "cup")));
    }

    /// <summary>
    /// Writes a step as its label followed by ✓ for done, ✗ for lost, * for now and the prize in
    /// brackets. The marks are independent, so a step that wrongly carried two of them would show
    /// both.
    /// </summary>
    private static string Road(List<PlayoffQualificationSummary.Step> steps) => string.Join(' ', steps.Select(step =>
        step.label + (step.done ? "✓" : "") + (step.lost ? "✗" : "") + (step.now ? "*" : "") + (step.prize != null ? $"({step.prize})" : "")));
}
