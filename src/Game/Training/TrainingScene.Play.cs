using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// Three balls by hand. All that happened is in the career's session: the drill goes on from there after any break.
public sealed partial class TrainingScene
{
    /// <summary>The most that one frame adds, in seconds: who drags the window or comes back to it loses no ball.</summary>
    private const float LongestFrame = .1f;

    private static readonly string[] outcomes = ["Miss", "Good", "Perfect"];

    /// <summary>Where the hand or the arrow keys aim.</summary>
    private Vector2? aim;

    private (int Ball, int Phase) toldOf;

    /// <summary>The player has played a ball himself, and needs no hint any more.</summary>
    private bool knowsHow;

    /// <summary>A drill that was left in its middle goes on where it was.</summary>
    private void ResumeDrill()
    {
        if (Model.ReopenDrill() is not { } session) return;
        (drillSession, selected, focus) = (session, session.player, session.focus);
        view = session.status == TrainingSession.Done ? Result : Drill;
        if (view == Result) Save();
    }

    private void StartDrill()
    {
        if (Model.BeginBlockReason(selected) is { } reason) { ShowTrainingToast(reason, bad: true); return; }
        if (Model.Begin(selected, preparationDrill!) is not { } session) { ShowTrainingToast("That session cannot start right now.", bad: true); return; }
        Save();
        (drillSession, view, knowsHow) = (session, Drill, false);
        Rebuild();
    }

    private void BuildPlay(float wide, float tall, TrainingSession session)
    {
        var stage = drill.Stage;
        drillFeedback = Words("outcome", stage, "", 18, Color.White, Align.MiddleCentre, 10, 8, wide - 20, 24);
        drillNote = Words("note", stage, "", 12, Color.White, Align.MiddleCentre, 10, 32, wide - 20, 16);
        stage.Add(new Image { Color = Color.Clear });
        var kind = DrillKind.Of(session);
        if (kind.Pull is { } pull) stage.Add(new TrainingAimDrag { field = drill.Pitch, onAim = pulled => Aim(pull(pulled)), onRelease = Bowl });
        else
        {
            // The pointer may still rest below the green, where the button was that began the drill.
            var taps = kind.IsPlaced ? stage : new Node("anywhere", root).Fill();
            if (taps != stage) taps.Add(new Image { Color = Color.Clear });
            taps.Add(new TrainingGroundTap { field = drill.Pitch, onTap = at => Play(at) });
        }
        AddHint(stage, wide, tall, kind);
        toldOf = (-1, 0);
        ShowDelivery();
    }

    private void AddHint(Node stage, float wide, float tall, DrillKind kind)
    {
        var hint = new Node("tap hint", stage);
        hint.Add(new RoundedBox { Radius = 13, Color = Page.WithAlpha(.86f) });
        Label hand = Words("hand", hint, kind.Hint, 12, Color.White, Align.MiddleCentre), keys = Words("keys", hint, "Keys: " + kind.Keys, 10, Muted, Align.MiddleCentre);
        float room = MathF.Max(hand.TextWidth, keys.TextWidth) + 20;
        Place(hint, (wide - room) / 2, tall - 50, room, 38);
        Place(hand.Node, 0, 4, room, 17);
        Place(keys.Node, 0, 20, room, 13);
        hint.Add<FadeGroup>();
        tapHint = hint;
    }

    private void Aim(Vector2 at)
    {
        if (!Playing || drillSession!.phase != 0) return;
        aim = at;
        ShowDelivery();
    }

    private void Bowl()
    {
        // Who was called away has not let go of the ball.
        var at = AppLife.HasFocus ? aim : null;
        aim = null;
        if (at is { Y: > 0 } spot) Play(spot);
        // Who pulled the ball towards the target is shown once more how it is done.
        else (knowsHow, toldOf) = (false, (-1, 0));
        if (Playing) ShowDelivery();
    }

    /// <summary>Arrows aim, Space and Enter play the ball.</summary>
    private void PlayByKeys(TrainingSession session)
    {
        // The key that began the drill, or was meant for the last ball, may come twice.
        if (session.phase != 0 || session.elapsed < Pointer.DOUBLE_CLICK) return;
        var kind = DrillKind.Of(session);
        var way = new Vector2(Arrow(Key.Right) - Arrow(Key.Left), Arrow(Key.Down) - Arrow(Key.Up));
        if (way != default) aim = kind.Steer(aim, way);
        if (Keyboard.WasPressed(Key.Space) || Keyboard.WasPressed(Key.Enter)) Play(kind.Steer(aim, default));

        static int Arrow(Key key) => Keyboard.WasPressedOrHeld(key) ? 1 : 0;
    }

    private void Play(Vector2 at)
    {
        if (!Playing || !DrillKind.Play(Model, drillSession!, at)) return;
        (knowsHow, aim) = (true, null);
        ButtonClickSound.Play();
        Save();
        ShowDelivery();
    }

    private void TickDrill()
    {
        if (AppLife.InBackground || Overlay.AnyOpen) return;
        var session = drillSession!;
        session.elapsed += MathF.Min((float)StageClock.RealDelta, LongestFrame);
        PlayByKeys(session);
        if (session.phase == 0 && session.elapsed >= DrillKind.Of(session).Duration(session))
        {
            aim = null;
            if (DrillKind.Play(Model, session, null)) Save();
            else { LeaveDrill(Home); return; }
        }
        else if (session.phase == 1 && session.elapsed >= DrillMoment.FeedbackTime)
        {
            Training.NextBall(session);
            if (session.ball >= 3)
            {
                LeaveDrill(Model.Finish(session) ? Result : Home);
                return;
            }
            Save();
        }
        ShowDelivery();
    }

    private void LeaveDrill(string next)
    {
        Save();
        view = next;
        Rebuild();
    }

    private void ShowDelivery()
    {
        var session = drillSession!;
        bool played = session.phase == 1;
        if (toldOf != (session.ball, session.phase)) TellOutcome(session, played);
        var now = new DrillMoment(session, aim, Teaches: !knowsHow && !played);
        drill.Show(now);
        float share = now.Share;
        if (marker != null) marker.X = share * marker.Parent!.Width;
        if (clockFill != null) clockFill.PlaceFromCorner(0, 0, played ? 0 : (1 - share) * clockFill.Parent!.Width, ClockHeight);
        if (tapHint is { On: true } && !ReducedMotion.Enabled) tapHint.Get<FadeGroup>()!.Opacity = .8f + .2f * MathF.Sin((float)(MotionClock.Now % 1.4 / 1.4) * MathF.Tau);
    }

    /// <summary>What changes only with a ball or its outcome.</summary>
    private void TellOutcome(TrainingSession session, bool played)
    {
        toldOf = (session.ball, session.phase);
        int outcome = played ? session.deliveries[^1] : 0;
        drillFeedback.Text = played ? outcomes[outcome] : "";
        drillFeedback.Color = outcome switch { 2 => Gold, 1 => Won, _ => Color.White };
        drillNote.Text = played ? DrillKind.Of(session).Note(session, outcome) : "";
        ballLine.Text = $"Ball {Math.Min(session.ball + 1, 3)} of 3 · {DrillKind.Of(session).Legend}";
        PaintBalls(session.deliveries);
        if (outcome > 0) Swell(drillFeedback.Node, outcome == 2 ? 1.45f : 1.2f);
        PlaceZones(session);
        if (tapHint != null) tapHint.On = !knowsHow && !played;
    }

    /// <summary>The word for a good ball jumps out and settles.</summary>
    private static void Swell(Node word, float from)
    {
        if (ReducedMotion.Enabled) return;
        word.Scale = new(from);
        Tween.Number(from, 1f, .28f, size => word.Scale = new(size)).RealTime().BoundTo(word).Ease(Ease.OutBack);
    }
}
