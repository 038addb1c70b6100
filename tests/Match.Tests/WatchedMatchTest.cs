using System.Numerics;
using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>
/// A whole match as somebody sees it who knows cricket: for every ball the right two batters stand at the right ends,
/// keeper and fielders are where this bowler wants them, and the page tells what is on record. In between nobody is
/// carried about, nobody at the pitch runs through another, and every line can be read.
/// </summary>
public sealed class WatchedMatchTest : IDisposable
{
    /// <summary>Frames that the player takes to press play again.</summary>
    private const int A_SECOND = 60;

    /// <summary>Frames by which the field's picture may be behind the clock.</summary>
    private const int A_BLINK = 6;

    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Dictionary<Image, Batter> dots = [];
    private readonly Dictionary<Node, Vector2> places = [];
    private readonly List<FieldTaps.Dot> taps = [];
    private string line = "";
    private double lineSince;

    public void Dispose() { host.Dispose(); GameManager.LeaveCareer(); }

    [Theory]
    [InlineData(SimulationSpeed.SLOW, 3)]
    [InlineData(SimulationSpeed.MEDIUM, 1)]
    [InlineData(SimulationSpeed.FAST, 2)]
    [InlineData(SimulationSpeed.VERY_FAST, 60)]
    [InlineData(SimulationSpeed.VERY_FAST, 123)]
    [InlineData(SimulationSpeed.VERY_FAST, 144)]
    public void What_is_seen_of_each_ball_agrees_with_the_record(SimulationSpeed speed, uint seed)
    {
        GameStart.Register();
        var career = Careers.Begin(seed: seed);
        var settings = career.simulationSettings;
        (settings.speed, settings.stopOnFallOfWicket) = (speed, false);
        var fixture = career.getUserNextFixture()!;
        MatchEntrance.Start(fixture, fixture.homeTeam);

        Inning? innings = null;
        Ball? runOut = null;
        int seen = 0, watched = 0, stood = 0, tellsEarly = 0;
        string last = "";
        for (int frame = 0; MatchController.currentMatchController is { } match && match.getMatchState() is not (MatchState.END_MATCH or MatchState.SUPER_OVER_START); frame++)
        {
            Assert.True(frame < 60_000, "the match hangs");
            var inning = match.currentInning;
            if (inning != innings)
            {
                (innings, seen) = (inning, GamePlayScene.ballsBowled(inning));
                dots.Clear();
                places.Clear();
            }
            var (faces, partner, runs, wickets) = (inning.battingState.onStrike, inning.battingState.offStrike, inning.runsScored, inning.wickets);
            var before = CommentaryLog.LastBall(inning);
            int mayStandOut = inning.isPowerPlay() ? 2 : 5;
            // What is shown of one ball draws nothing from the next one's chance: the match is the same each time.
            Chance.Seed(1000 * seed + (uint)watched);
            host.Frame();
            if (Overlay.AllOpen is [.., var top])
            {
                Press(top);
                // What he taps away he has read.
                line = "";
                // The break waits for a real save.
                if (top is InningsCompletedOverlay) Thread.Sleep(1);
                continue;
            }
            if (GamePlayScene.live is not { } scene || Pages.Root!.Find<MainGameplayView>() is not { ballPlay: { } play } page) continue;
            // The first ball comes by itself, once the page is uncovered.
            if (scene.isPlaying || FadeGroup.OpacityAt(play.striker.Node) < 1) stood = 0;
            else if (++stood % A_SECOND == 0) scene.onClickNext();
            if (match.currentInning != inning) continue;
            Follow(play);
            Read(scene.commentaryNow, SimulationSettings.TenthsFor(speed) * .1);
            // Nobody is told of a run out while the throw is in the air.
            if (CommentaryLog.LastBall(inning) is { wicket.reason: WicketReason.RUN_OUT } now && now != runOut)
            {
                if (play.pitchView!.isBroken) (runOut, tellsEarly) = (now, 0);
                else if (Score().StartsWith($"{inning.runsScored}/{inning.wickets}"))
                    Assert.True(++tellsEarly < A_BLINK, $"\"{inning.previousBallBowledDescription}\" is told before the stumps are down");
            }
            if (GamePlayScene.ballsBowled(inning) == seen) continue;
            seen = GamePlayScene.ballsBowled(inning);
            watched++;
            string ball = $"ball {seen}, \"{inning.previousBallBowledDescription}\" after \"{last}\"";
            last = inning.previousBallBowledDescription;
            CheckThePage(page, inning, faces, runs, wickets, before, ball);
            CheckTheField(play, inning, faces, partner, ball);
            Assert.True(inning.battingState.onStrikeField.positions.Count(man => !man.isInsideTheCircle()) <= mayStandOut, $"{ball}: too many stand outside the circle");
        }
        Assert.True(watched > 100, $"only {watched} balls were seen");
    }

    private static string Score() =>
        Regex.Replace(Pages.Root!.Find<MatchHeaderClubs>()!.Node.FindAll<Label>().First(label => label.Node.name == "score").Text, "<[^>]*>", "");

    private static void CheckThePage(MainGameplayView page, Inning inning, Batter faces, int runs, int wickets, Ball? before, string ball)
    {
        Assert.StartsWith($"{runs}/{wickets}", Score());
        Assert.True(page.shownBowler == inning.getLastBallBowler(), $"{ball}: the row shows {page.shownBowler?.player.name}");
        string marked = Assert.Single(page.Node.FindAll<Label>(), label => label.Text.Contains('*')).Text;
        Assert.True(marked.Contains(faces.batsman.getLastName()), $"{ball}: {marked} is marked, {faces.batsman.name} faces");
        if (before != null && inning.currentOver!.balls.Count > 1)
            Assert.Equal(before.isWicketTaken() ? "" : Last6Balls.Words(before), page.last6Balls.marks[0].Words.Text);
    }

    private void CheckTheField(FieldBallPlay play, Inning inning, Batter faces, Batter partner, string ball)
    {
        foreach (var (dot, batter, end) in new[] { (play.striker, faces, CommentaryShot.STRIKER), (play.nonStriker, partner, CommentaryShot.NON_STRIKER) })
        {
            Assert.True(!dots.TryGetValue(dot, out var man) || man == batter || !dots.ContainsValue(batter), $"{ball}: {man?.batsman.name} stands where {batter.batsman.name} should");
            Near(end, dot.Node, "a batter");
        }
        (dots[play.striker], dots[play.nonStriker]) = (faces, partner);
        play.Dots(taps);
        Assert.Equal(faces.batsman.getShortName(), taps.Find(tap => tap.rect == play.striker.Node).name);
        // Who bowls may be named while they change ends: then he is still taking his last step.
        Near(BowlerLooks.For(inning.getLastBallBowler()!.player).keeper, play.keeper.Node, "the keeper", 3);
        // A slip who dived gets up in his own time.
        if (ball.Contains("Edged")) return;
        var places = FieldChase.Positions(inning.battingState.onStrikeField.positions);
        for (int i = 0; i < places.Count; i++) Near(places[i], play.field.fielders[i], inning.battingState.onStrikeField.positions[i].name, 3);

        void Near(Vector2 place, Node man, string who, float most = 1) => Assert.True(Vector2.Distance(place, man.Position) < most, $"{ball}: {who} is at {man.Position}, not at {place}");
    }

    /// <summary>Where everybody goes from frame to frame.</summary>
    private void Follow(FieldBallPlay play)
    {
        const float FASTEST = 20, APART = 7;
        foreach (var person in play.persons)
            if (!person.Node.On || person.Color.a < .05f) places.Remove(person.Node);
        foreach (var man in play.field.fielders.Concat(play.persons.Where(person => person.Node.On && person.Color.a >= .05f).Select(person => person.Node)))
        {
            if (places.TryGetValue(man, out var was))
                Assert.True(Vector2.Distance(was, man.Position) < FASTEST, $"{man.name} is carried from {was} to {man.Position}");
            places[man] = man.Position;
        }
        Node[] seen = [.. play.persons.Where(person => person.Node.On && person.Color.a > .3f).Select(person => person.Node)];
        for (int i = 0; i < seen.Length; i++)
            foreach (var other in seen[..i].Concat(play.field.fielders))
                Assert.True(Vector2.Distance(seen[i].Position, other.Position + (other.Child("dot")?.Position ?? default)) > APART, $"{line}: {seen[i].name} runs through {other.name} at {seen[i].Position}");
    }

    /// <summary>A ball's line and what is said after it share the time until the next ball.</summary>
    private void Read(string now, double tick)
    {
        if (now == line) return;
        Assert.True(line == "" || StageClock.GameTime - lineSince > 1.2 * tick, $"\"{line}\" stands for {StageClock.GameTime - lineSince:0.00} s before \"{now}\"");
        (line, lineSince) = (now, StageClock.GameTime);
    }

    private static void Press(Overlay popup) =>
        (popup.ButtonCalling("onClickSkipReview", nameof(YesNoOverlay.onClickNo)) ?? popup.AndroidBackWayOut() ?? popup.Node.Find<Button>())?.Press();
}
