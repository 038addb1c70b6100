using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class BoardObjectivesTest() : PageTest("mid-season")
{
    private static List<BoardObjective> Objectives => career.boardObjectives.current;

    private static void Meet() => Objectives.ForEach(o => (o.result, o.claimed) = (BoardObjectives.MET, false));

    [Fact]
    public void A_reward_is_paid_once()
    {
        Meet();
        Open(Scene.CHALLENGES);
        var cash = Objectives.Find(o => o.slot == BoardRules.League)!;
        int before = career.bankBalance, wheels = 0;
        BoardObjectivesBoard.openWheel = () => wheels++;
        try
        {
            Tap("League tab");
            Tap("claim_button");
            Assert.Equal((true, before + career.boardObjectives.CashOf(cash), 0), (cash.claimed, career.bankBalance, wheels));
            Assert.Null(Find("claim_button"));
            Tap(BoardObjectivesBoard.TabName(Objectives.Find(o => o.slot == BoardRules.Cup)!) + " tab");
            Tap("claim_button");
            Assert.Equal(1, wheels);
            Assert.False(BoardObjectivesBoard.Claim(Pages.Root!, cash, null));
        }
        finally { BoardObjectivesBoard.openWheel = null; }

        // A pack is given away before its objective counts as claimed.
        Tap("Fans tab");
        Tap("attribute_badge");
        Assert.NotNull(Find("attribute_strip"));
        Picture("board-pack");
        Tap("attribute_badge");
        Assert.Null(Find("attribute_strip"));
        Tap("claim_button");
        Assert.Equal(nameof(PackClaimPopup), Popup);
        Picture("pack-claim");
        Assert.False(Objectives.Find(o => o.slot == BoardRules.Fans)!.claimed);
    }

    [Fact]
    public void Only_a_paid_reward_sparkles()
    {
        Meet();
        Open(Scene.CHALLENGES);
        Tap("League tab");
        var cash = Objectives.Find(o => o.slot == BoardRules.League)!;
        Objectives.Remove(cash);
        Tap("claim_button", .1);
        Assert.Equal((null, false), (Find("sparkle"), cash.claimed));
        Tap(BoardObjectivesBoard.TabName(Objectives.Find(o => o.slot == BoardRules.Cup)!) + " tab", .1);
        Tap("claim_button", .1);
        Assert.NotNull(Find("sparkle"));
    }

    [Fact]
    public void Words_follow_the_objectives()
    {
        Assert.Equal((7, 0, 0), (BoardObjectivesBoard.DivisionOf("2026 · Division 7"), BoardObjectivesBoard.DivisionOf("2026 · Champions League"), BoardObjectivesBoard.DivisionOf(null)));
        Assert.Equal("Calendar/Trophies/league-d6", BoardObjectivesBoard.ArtFor(new() { kind = "league-place", season = "2026 · Division 7" }));
        Assert.All(Objectives, o => Assert.NotNull(Resources.Sprite(BoardObjectivesBoard.ArtFor(o))));
        Assert.Equal(ChallengesScene.Over, ChallengesScene.SayLine(Objectives, over: true));
        Objectives.ForEach(o => (o.result, o.claimed) = (BoardObjectives.MISSED, false));
        Assert.Equal(ChallengesScene.NoBonus, ChallengesScene.SayLine(Objectives, over: true));
        Objectives[2].result = BoardObjectives.MET;
        Assert.Equal((2, "1 of 3 met"), (ChallengesScene.FirstTab(Objectives), EndSeasonBoardCard.MetLine(career.boardObjectives.current)));
    }

    [Theory]
    [InlineData(317)]
    [InlineData(257)]
    public void The_finished_season_lists_what_still_waits(int width)
    {
        Meet();
        (Objectives[0].claimed, Objectives[1].result) = (true, BoardObjectives.MISSED);
        Objectives.ForEach(o => o.doneLine = "4,950 came to see New Amsterdam Chameleons");
        Stub(Scene.END_SEASON);
        Open(Scene.END_SEASON);
        var card = new Node("card", Pages.Root!).PlaceFromCorner(10, 10, width, 400);
        card.Add(new Image { Color = SuperOverDraw.Card });
        card.Height = EndSeasonBoardCard.Draw(card, width, career, career.boardObjectives.current, () => { }, null, _ => { });
        Picture("end-season-board " + width);
        Assert.True(EndSeasonBoardCard.Shows(career));
        Assert.All(card.FindAll<Label>(), label => Assert.DoesNotMatch("[<…]", Markup.Plain(label.Text)));
        Assert.Single(card.FindAll<SlabButton>());
        Assert.NotNull(card.Named("note"));
    }
}
