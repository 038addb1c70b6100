/*
 * Steps tweens through time in frames of a quarter second and compares the values they leave with
 * ones worked out by hand. Most tests call the host for each frame and read the node or a captured
 * variable after it, so the expected lists have one entry per frame. The last one steps the stage
 * itself to see whether a new picture would be needed.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class MotionTest : IDisposable
{
    /// <summary>
    /// With .25 a tween of one second takes exactly four frames, and quarters add up in floating
    /// point without error. The expected values depend on it.
    /// </summary>
    private readonly HeadlessHost host = new() { FrameSeconds = .25, Draws = false };

    public void Dispose() => host.Dispose();

    [Fact]
    public void Eases_have_their_curves()
    {
        var half = new[] { Ease.Default, Ease.OutCubic, Ease.OutQuart, Ease.OutSine, Ease.OutBack }.Select(ease => ease(.5f)).ToArray();
        // Worked out at half time: 1 - .5² = .75, 1 - .5³ = .875, 1 - .5⁴ = .9375 and sin 45° =
        // .7071. The last is above 1 because that curve overshoots before it comes back.
        float[] wanted = [.75f, .875f, .9375f, .7071f, 1.0877f];
        for (int i = 0; i < wanted.Length; i++) Assert.Equal(wanted[i], half[i], 4);
    }

    [Fact]
    public void A_move_shows_its_start_first_and_its_end_exactly()
    {
        var node = new Node();
        Tween.MoveX(node, 100, 1);
        var seen = new List<float> { node.X };
        for (int i = 0; i < 4; i++) { host.Frame(); seen.Add(node.X); }
        // The default ease gives 1 - (1 - t)². After one frame that is 1 - .75² = .4375, hence
        // 43.75. The end must be 100 exactly, not nearly.
        Assert.Equal([0, 43.75f, 75, 93.75f, 100], seen);
    }

    // What each ending leaves: the value, and whether the complete and the kill action ran.
    [Theory]
    [InlineData("itself", 100f, 1, 1)]
    [InlineData("complete", 100f, 1, 1)]
    [InlineData("complete silently", 100f, 0, 0)]
    [InlineData("kill", 43.75f, 0, 1)]
    [InlineData("destroy", 43.75f, 0, 1)]
    public void Endings(string how, float value, int completes, int kills)
    {
        int completed = 0, killed = 0;
        var node = new Node();
        Stage.AddRoot(node);
        var tween = Tween.MoveX(node, 100, 1).OnComplete(() => completed++).OnKill(() => killed++);
        // One frame takes the node to 43.75, the value that must remain when the tween is stopped
        // early.
        host.Frame();
        switch (how)
        {
            // More frames than the three still needed, to show that a finished tween doesn't
            // report its end again.
            case "itself": for (int i = 0; i < 5; i++) host.Frame(); break;
            case "complete": tween.Complete(); break;
            case "complete silently": tween.Complete(callbacks: false); break;
            // Killed twice on purpose: the second call must not run the kill action again.
            case "kill": tween.Kill(); tween.Kill(); break;
            case "destroy": node.Destroy(); host.Frame(); break;
        }
        Assert.Equal((value, completes, kills), (node.X, completed, killed));
    }

    [Fact]
    public void A_sequence_plays_its_parts_in_their_places()
    {
        var node = new Node();
        var calls = new List<(int, float)>();
        // The first move takes 0 to .5 s with the move of y beside it, the delay lasts until .75,
        // and the way back ends at 1.25. That last move has to read its start when its turn comes:
        // x was still 0 when it was made, and from there it would not move at all.
        new Sequence()
            .Append(Tween.MoveX(node, 10, .5).Ease(Ease.Linear))
            .Join(Tween.MoveY(node, 4, .25))
            .AppendDelay(.25)
            .Append(Tween.After(1e-12, () => calls.Add((StageClock.Frame, node.X))))
            .Append(Tween.MoveX(node, 0, .5).Ease(Ease.Linear));
        var seen = new List<float>();
        for (int i = 0; i < 6; i++) { host.Frame(); seen.Add(node.X); }
        // Frames end at .25, .5, .75, 1, 1.25 and 1.5 s. The fourth is halfway back, and the sixth
        // shows that nothing moves after the end.
        Assert.Equal([5, 10, 10, 5, 0, 0], seen);
        Assert.Equal(4, node.Y);
        // The very short timer fits between two frames and must neither be skipped nor called
        // twice.
        Assert.Single(calls);
    }

    [Fact]
    public void Loops_go_there_and_back()
    {
        var seen = new List<float>();
        float now = 0;
        // Each way takes two frames, so six frames show there, back and there again.
        Tween.Number(0f, 1f, .5, v => now = v).Ease(Ease.Linear).Loops(-1, Loop.ThereAndBack);
        for (int i = 0; i < 6; i++) { host.Frame(); seen.Add(now); }
        Assert.Equal([.5f, 1, .5f, 0, .5f, 1], seen);
    }

    [Fact]
    public void Motion_that_waits_leaves_the_picture_as_it_is()
    {
        host.Draws = true;
        var node = new Node("node");
        Stage.AddRoot(node);
        // None of these three has anything to show yet: one is delayed, one is paused and one only
        // calls an action later.
        Tween.MoveX(node, 100, 1, delay: 1);
        Tween.MoveY(node, 100, 1).Pause();
        Tween.After(5, () => { });
        host.Frame();
        // Steps the stage without asking the host for a picture, so the staleness can be read.
        // Half a second has passed, less than the delay of one.
        Stage.Step(.25);
        Assert.False(Stage.PictureIsStale);
        // Now 1.5 s have passed and the delayed move has begun. The other two still wait, so it
        // alone makes the picture stale.
        Stage.Step(1);
        Assert.True(Stage.PictureIsStale);
    }
}
