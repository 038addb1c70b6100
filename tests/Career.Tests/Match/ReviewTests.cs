using Xunit;
using static Kestova.Career.DrsAnswer;

namespace Kestova.Career.Tests;

public class ReviewTests
{
    private static readonly string[] bowlers =
        ["N/A", "Right arm fast", "Right arm medium", "Left arm fast-med", "Off spinner", "Leg spinner", "Slow left arm", "Left arm wrist spin"];

    [Fact]
    public void The_picture_shows_the_answer_and_the_verdict_follows_it()
    {
        int shown = 0, all = 0;
        foreach (string bowler in bowlers)
            foreach (bool left in new[] { false, true })
                for (int ball = 0; ball < 150; ball++)
                {
                    bool fielding = ball % 2 == 0;
                    var review = For($"{bowler}{left}{ball}", fielding, ball - 75, bowler: StyleOf(bowler, left), picture: true);
                    var path = review.path!;
                    var wants = WantsOf(review.answer);
                    all++;
                    if (path.impact == wants.impact && path.wickets == wants.wickets && path.pitching == Pitching.OutsideLeg == wants.pitchesOutsideLeg) shown++;
                    Assert.Equal(ResultOf(review.call, fielding), review.result);
                    Assert.Equal(100, review.odds.Sum());
                    Assert.Equal(path.padZ, path.HeightAt(path.padY), 9);
                    Assert.Equal(path.stumpsZ, path.HeightAt(0), 9);
                    Assert.Equal(path.bounceX, path.AcrossAt(path.bounceY), 9);
                }
        Assert.Equal(all, shown);
    }

    [Theory]
    [InlineData(false, 0, Word.Sure, new[] { 54, 14, 32 })]
    [InlineData(true, 0, Word.Agrees, new[] { 7, 12, 81 })]
    public void The_odds_beside_the_choice_know_the_players_word(bool fielding, double edge, Word word, int[] expected) =>
        Assert.Equal(expected, Odds(fielding, edge, word));

    [Theory]
    [InlineData(false, 0, new double[] { 25, 15, 60 })]
    [InlineData(true, 0, new double[] { 25, 20, 55 })]
    [InlineData(true, 100, new double[] { 40, 20, 40 })]
    [InlineData(false, -100, new double[] { 12, 15, 73 })]
    public void A_better_player_overturns_more(bool fielding, double edge, double[] expected) => Assert.Equal(expected, Shares(fielding, edge));

    [Fact]
    public void A_forced_answer_moves_no_later_draw()
    {
        for (int ball = 0; ball < 50; ball++)
        {
            var free = For($"ball {ball}", false, 0);
            var forced = For($"ball {ball}", false, 0, forcedAnswer: free.answer);
            Assert.Equal((free.word, free.line, free.replay), (forced.word, forced.line, forced.replay));
        }
    }

    [Theory]
    [InlineData("Off spinner", false, "in", 1)]
    [InlineData("Off spinner", true, "away", -1)]
    [InlineData("Slow left arm", false, "away", -1)]
    [InlineData("Left arm chinaman", false, "in", 1)]
    [InlineData("Left arm fast", false, "across", 0)]
    [InlineData("Left arm medium", true, "angled-in", 0)]
    public void The_ball_moves_by_arm_and_hand(string type, bool batterLeft, string way, int turn)
    {
        var style = StyleOf(type, batterLeft)!;
        Assert.Equal((way, turn), (style.turns ?? style.angle, style.turn));
    }

    [Fact]
    public void A_rival_reviews_only_when_sure_and_says_so()
    {
        var reviews = Enumerable.Range(0, 400).Select(ball => RivalReview.For($"ball {ball}", ball % 2 == 0, 0, null, "Kings", null)).ToList();
        Assert.InRange(reviews.Count(review => review != null), 60, 200);
        foreach (var review in reviews.OfType<RivalReview>())
        {
            Assert.StartsWith("Kings ", review.line);
            Assert.EndsWith(review.overturned ? review.fielding ? " Out!" : " Not out!" : review.fielding ? " Still not out." : " Still out.", review.line);
            Assert.Equal(review.fielding ? review.overturned : !review.overturned, review.wicket);
        }
    }

    [Theory]
    [InlineData("Mumbai Tigers", "Tigers")]
    [InlineData("Riverside Stars", "Stars")]
    [InlineData("Wanderers", "Wanderers")]
    public void A_club_is_called_by_the_name_it_bears_whatever_its_crest(string name, string word) =>
        Assert.Equal(word, RivalReviewWords.ClubWord(new Team(TeamName.TIGERS, name, Location.BANGALORE, VornColor.PLAYER_TEAM_START_COLOR)));
}
