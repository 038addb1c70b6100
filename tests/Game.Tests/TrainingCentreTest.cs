using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The training centre by hand: from an empty place to a better player, and to the next place.</summary>
public sealed class TrainingCentreTest() : PageTest("mid-season")
{
    private static Training Centre => career.training;

    private static TrainingSession Drill => Centre.Running()!;

    /// <summary>Puts the first man who can learn it into coaching and goes to his drill.</summary>
    private Player Begin(int focus)
    {
        var player = career.playerTeam.players.First(player => Training.Coachable(player, focus) && Training.Rating(player, focus) < 90);
        Assert.True(Centre.Assign(player, focus));
        Open(Scene.TRAINING);
        Tap("train now");
        Tap("next_button", .05);
        return player;
    }

    /// <summary>A place of the drill's pitch, as a pointer finds it.</summary>
    private static Vector2 OnPitch(float x, float y)
    {
        var pitch = Named("pitch");
        var at = pitch.WorldPoint(new(pitch.Rect.x + x, pitch.Rect.Top - y)) * 600 / Stage.AreaSize.Y;
        return new(at.X, 600 - at.Y);
    }

    private void Press(Vector2 at) { host.Press(at.X, at.Y); host.Frame(); host.Release(at.X, at.Y); }

    private void PlayBall(double frame)
    {
        var session = Drill;
        SaveGameCheckpoint.yesPleaseSave = false;
        if (Training.GameOf(session) == "length")
        {
            Vector2 from = OnPitch(160, 150), to = OnPitch(160 - 70 * Training.Line(session), 150 - 150 * Training.Lengths[Training.Spot(session)]);
            host.Press(from.X, from.Y);
            host.MoveTo(to.X, to.Y);
            host.Frame(frame);
            host.Release(to.X, to.Y);
            host.Frame(frame);
        }
        else
        {
            while (session.elapsed < Training.Target(session) * Training.Duration(session)) host.Frame(frame);
            Press(OnPitch(60 + 100 * Training.Lane(session), 100));
        }
        Assert.Equal(1, session.phase);
        Assert.True(SaveGameCheckpoint.yesPleaseSave);
        while (session.phase == 1 && Centre.Running() == session) host.Frame(frame);
    }

    [Theory]
    [InlineData(0, 60)]
    [InlineData(1, 30)]
    [InlineData(2, 30)]
    [InlineData(3, 20)]
    public void Good_hands_get_full_points_at_any_frame_rate(int focus, double rate)
    {
        var player = Begin(focus);
        var (rating, progress) = (Training.Rating(player, focus), Training.Progress(player, focus));
        for (int ball = 0; ball < 3; ball++) PlayBall(1 / rate);
        // Meant for one more ball.
        host.TapKey(Key.Enter);
        host.Run(.5);
        Assert.Equal(nameof(TrainingPopup), Popup);
        Assert.Equal([2, 2, 2], Centre.Last(player)!.deliveries);
        Assert.True(Training.Rating(player, focus) > rating || Training.Progress(player, focus) == progress + 2);
        Back();
        Assert.Equal("+2", Text("points"));
        Assert.Null(Find("train now"));
    }

    [Fact]
    public void A_double_click_does_what_one_click_does()
    {
        Open(Scene.TRAINING);
        DoubleClick("add trainee");
        DoubleClick("next_button");
        Assert.Equal(Scene.TRAINING, Scene.activeScene);
        DoubleClick("train now");
        Vector2 button = host.Middle(Named("next_button"));
        DoubleClick("next_button");
        Assert.Empty(Drill.deliveries);
        // From there on a press counts where the pointer still rests.
        Press(button);
        Assert.Single(Drill.deliveries);

        void DoubleClick(string name)
        {
            var at = host.Middle(Named(name));
            for (int i = 0; i < 2; i++) { Press(at); host.Frame(.1); }
            host.Run(.5);
        }
    }

    [Fact]
    public void A_drill_waits_for_whoever_leaves_it()
    {
        Begin(0);
        host.Run(1);
        float reached = Drill.elapsed;
        Back();
        Assert.Equal(Scene.TRAINING, Scene.activeScene);
        Assert.NotNull(Find("pitch"));

        // As after the game was closed: the page is made anew from the career.
        reached = Drill.elapsed;
        Scene.load(Scene.TRAINING);
        host.Frame(0);
        Assert.Equal(reached, Drill.elapsed, .11);

        reached = Drill.elapsed;
        AppLife.GoToBackground();
        host.Frame(.05);
        Assert.Equal(reached, Drill.elapsed);
        AppLife.ComeBack();
        host.Frame(60);
        Assert.Equal(reached + .1f, Drill.elapsed, 1e-4);
    }

    [Fact]
    public void A_match_makes_him_better_and_opens_the_next_drill()
    {
        Open(Scene.TRAINING);
        Tap("add trainee");
        Tap("skill ring Aggression");
        Tap("next_button");
        var player = Centre.getCurrentPlayersBeingTrained().Single();
        int before = Training.Rating(player, 1) * 10 + Training.Progress(player, 1);
        for (int match = 0; match < 3; match++) PlayedCareers.PlayNextMatch(career);
        Assert.True(Training.Rating(player, 1) * 10 + Training.Progress(player, 1) > before);
        Open(Scene.TRAINING);
        Assert.NotNull(Find("train now"));
        Tap("more");
        Tap("Training history");
        Assert.Equal(3, Pages.Root!.FindAll<Label>().Count(label => label.Node.name == "grade"));
    }

    [Theory]
    [InlineData(-1, 1)]
    [InlineData(0, 2)]
    public void A_place_is_paid_once_or_not_at_all(int more, int places)
    {
        career.bank.balance = Centre.getExpansionCost() + more;
        Open(Scene.TRAINING);
        Tap("upgrade");
        Assert.Equal(more < 0, Find("need") != null);
        string promised = Text("Reputation value");
        // No key spends money.
        host.TapKey(Key.Enter);
        var confirm = Named("Confirm upgrade").Get<Button>()!;
        confirm.Press();
        confirm.Click.Invoke();
        host.Run(.5);
        Assert.Equal((places, more < 0 ? career.bank.balance : 0), (Centre.getTrainingLevel(), career.bank.balance));
        Assert.Equal(more < 0 ? nameof(YesNoOverlay) : null, Popup);
        if (more < 0) return;
        Assert.EndsWith($" → {career.getReputation()}", promised);
        Assert.True(Pages.Root!.Find<TrainingGround>()!.BuildShowing);
        // The show goes on through whatever has the page drawn anew, and ends.
        Tap("hide ground");
        Tap("show ground");
        Assert.True(Pages.Root!.Find<TrainingGround>()!.BuildShowing);
        host.Run(5);
        Assert.False(Pages.Root!.Find<TrainingGround>()!.BuildShowing);
    }

    [Theory]
    [InlineData("upgrade")]
    [InlineData("add")]
    public void The_band_follows_its_grip_and_whoever_leaves_meanwhile(string away)
    {
        Open(Scene.TRAINING);
        var ground = Pages.Root!.Find<TrainingGround>()!;
        var grip = host.Middle(Named("hide ground"));
        host.Drag(grip, grip - new Vector2(0, 60));
        host.Run(.5);
        Assert.Equal(1, ground.groundFraction);
        host.Drag(grip, grip - new Vector2(0, 150));
        host.Run(.5);
        Assert.Equal(0, ground.groundFraction);
        Tap("show ground", .05);
        Named(away).Get<Button>()!.Press();
        host.Run(.6);
        Back();
        Assert.Equal(1, ground.groundFraction);
        Assert.NotNull(Find("zoom in"));
    }

    [Fact]
    public void The_picture_pans_only_when_it_was_zoomed_and_never_beyond_the_ground()
    {
        Open(Scene.TRAINING);
        var ground = Pages.Root!.Find<TrainingGround>()!;
        host.Drag(new(100, 150), new(200, 200));
        Assert.Equal(default, ground.groundPan);
        Tap("zoom in");
        Assert.Equal(1.5f, ground.groundZoom);
        var under = ground.groundFrame.camera;
        host.Drag(new(100, 150), new(140, 150));
        // The first few pixels decide that it is a drag.
        Assert.InRange((under.X - ground.groundFrame.camera.X) * ground.groundFrame.s, 33, 41);
        for (int i = 0; i < 20; i++) host.Drag(new(100, 150), new(300, 150));
        var edge = ground.groundPan;
        host.Drag(new(100, 150), new(300, 150));
        Assert.Equal(edge, ground.groundPan);
        Tap("zoom out");
        Assert.Equal((1f, default), (ground.groundZoom, ground.groundPan));
    }
}
