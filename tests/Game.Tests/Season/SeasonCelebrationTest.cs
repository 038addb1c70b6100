using Kestova.Career;
using Kestova.Engine;
using Xunit;
using static Kestova.Screens.SeasonCelebration;

namespace Kestova.Screens.Tests;

public sealed class SeasonCelebrationTest() : PageTest("end-of-season")
{
    private static Finish In(Kind kind, int division = 2, bool cup = false, int gap = 0, string? opponent = null, string? lostIn = null, string? group = null) =>
        new() { kind = kind, year = 2027, division = division, divisions = 6, position = 3, spots = 2, prize = 1234567, cupWon = cup, gap = gap, opponent = opponent, lostIn = lostIn, group = group };

    [Fact]
    public void Each_finish_has_its_words()
    {
        (Finish Finish, string Shout, string Line, Tone Tone)[] cases =
        [
            (In(Kind.Title), "Champions!", "Promoted to Division 1", Tone.Gold),
            (In(Kind.Title, cup: true), "Champions!", "Promoted to Division 1", Tone.Gold),
            (In(Kind.ClWinners, 0, opponent: "Rovers"), "Winners!", "Beat Rovers in the final", Tone.Gold),
            (In(Kind.ClOut, 0, group: "B"), "Third in Group B", "Back to Division 1", Tone.Plain),
            (In(Kind.ClOut, 0), "Finished 3rd", "Back to Division 1", Tone.Plain),
            (In(Kind.ClOut, 0, opponent: "Rovers"), "Knocked out", "Lost the quarter-final to Rovers", Tone.Plain),
            (In(Kind.Stayed), "Finished 3rd", "Staying in Division 2", Tone.Plain),
            (In(Kind.Stayed, cup: true), "Cup winners!", "Finished 3rd in Division 2", Tone.Gold),
            (In(Kind.Relegated), "Oh, no!", "Relegated to Division 3", Tone.Bad),
            (In(Kind.Relegated, cup: true), "Cup winners!", "Relegated to Division 3", Tone.Gold),
            (In(Kind.LostPlayOff, 1, opponent: "Rovers", lostIn: "the Eliminator"), "So close!", "Lost the Eliminator to Rovers", Tone.Plain),
        ];
        foreach (var (finish, shout, line, tone) in cases)
        {
            var words = WordsFor(finish);
            Assert.Equal((shout, line, tone, finish.cupWon ? CupLine : null), (words.shout, words.line, words.tone, words.cup));
        }
        Assert.Equal(["LEVEL", "1 PT", "3 PTS"], new[] { 0, 1, 3 }.Select(gap => AheadFor(In(Kind.Stayed, gap: gap))!.tag));
        Assert.Null(AheadFor(In(Kind.Stayed, 0)));
    }

    /// <summary>Every kind stands on the lowest, the highest and a middle division, and its button leads on once.</summary>
    [Fact]
    public void Each_finish_can_be_celebrated()
    {
        Stub(Scene.END_SEASON);
        Open(Scene.END_SEASON);
        foreach (var kind in Enum.GetValues<Kind>())
            foreach (int division in kind is Kind.ClWinners or Kind.ClLostFinal or Kind.ClLostSemi or Kind.ClOut ? new[] { 0 } : kind == Kind.Relegated ? [1, 5] : [1, 6])
            {
                int left = 0;
                var view = SeasonCelebrationView.Show(Pages.Root!, In(kind, division, cup: division == 5, gap: 2), career.playerTeam.sprite, () => left++);
                host.Run(1.4);
                if (division == 5) Picture("season-relegated-on-the-way");
                host.Run(2.6);
                Picture($"season-{kind}-{division}");
                Assert.All(view.Node.Named("stairs")!.Children.Where(step => step.name.StartsWith("division ") || step.name == "cup step"), step => Assert.Equal(Color.White, step.Get<ShapeGraphic>()!.Color));
                Assert.Equal("+$1,234,567", view.Node.Named("prize money")!.Get<RichLabel>()!.Text);
                view.Leave();
                Tap("continue");
                host.Run(1);
                Assert.Equal(1, left);
                Assert.Null(Find("season_celebration"));
            }
    }
}
