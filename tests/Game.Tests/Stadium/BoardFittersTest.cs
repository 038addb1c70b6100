using System.Numerics;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class BoardFittersTest
{
    private static readonly BoardFitters.Schedule All = Of(["new"], "new");

    private static BoardFitters.Schedule Of(string[] onBoards, params string[] fresh) => BoardFitters.ScheduleOf(BoardFitters.PlanOf(onBoards, fresh));

    [Fact]
    public void The_ring_has_sixteen_places_of_which_ten_face_the_viewer()
    {
        var strips = BoardFitters.Strips();
        Assert.Equal(16, strips.Length);
        Assert.Equal((97, 114.8f), (strips[0].a0, strips[0].a1));
        Assert.Equal(443, strips[^1].a1, 3);
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 8, 15], strips.Where(BoardFitters.Whole).Select(strip => strip.index));
        Assert.Equal(.2965965f, BoardFitters.STANDS.foot.Y, 4);
        Assert.Equal(70.10344f, BoardFitters.STANDS.top.X, 3);
    }

    [Fact]
    public void Each_career_gets_its_own_new_sponsors_once()
    {
        object career = new(), other = new();
        BoardFitters.Signed(career, "Big Burger");
        BoardFitters.Signed(career, "Big Burger");
        BoardFitters.Signed(career, "");
        Assert.Equal(["Big Burger"], BoardFitters.Take(career));
        Assert.Empty(BoardFitters.Take(career));
        BoardFitters.Signed(career, "Noodle Box");
        Assert.Empty(BoardFitters.Take(other));
        Assert.Empty(BoardFitters.Take(career));
    }

    [Fact]
    public void Three_crews_share_the_ring()
    {
        Assert.Equal([[15, 0, 1], [2, 3, 4], [8, 7, 6, 5]], All.gangs.Select(gang => gang.todo));
        Assert.Equal(3.77f, All.fitted[15], 1);
        Assert.Equal(21.06f, All.ends, 1);
        Assert.True(All.Up(10, 0));
        Assert.False(All.Up(15, 3.5f));
        Assert.Empty(Of(["old", "new"], "other").gangs);
        Assert.Equal(0, Of([], "new").ends);

        var one = Of(["a", "a", "a", "new", "a", "a", "a", "a", "a", "a", "a", "a", "a", "a", "a", "a"], "new");
        Assert.Equal("gate", Assert.Single(one.gangs).crew.id);
        Assert.Equal(one.ends, one.fitted[3] - .55f + 1.35f + 1.3f, 3);
    }

    [Fact]
    public void Every_board_is_on_a_shoulder_in_the_hands_or_up()
    {
        var pair = new BoardFitters.Pair();
        foreach (var gang in All.gangs)
        {
            Vector2 before = default;
            for (float t = gang.t0; t < gang.t1; t += .01f)
            {
                Assert.True(BoardFitters.PairAt(gang, t, pair));
                int up = gang.todo.Count(strip => All.Up(strip, t));
                Assert.Equal(gang.todo.Length, pair.piled + (pair.hanging ? 1 : 0) + up);
                if (before != default) Assert.InRange(Vector2.Distance(pair.men[0].feet, before), 0, 1);
                before = pair.men[0].feet;
            }
            Assert.False(BoardFitters.PairAt(gang, gang.t1, pair));
        }
    }
}
