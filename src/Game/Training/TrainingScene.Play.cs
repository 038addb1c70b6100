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

    /// <summary>Across and depth of the ball that is being aimed.</summary>
    private Vector2? aim;

    private (int Ball, int Phase) toldOf;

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
        if (Model.Begin(selected) is not { } session) { ShowTrainingToast("That session cannot start right now.", bad: true); return; }
        Training.CopyChallenge(preparationDrill, session);
        SaveWithTheResult();
        (drillSession, view) = (session, Drill);
        Rebuild();
    }

    private void BuildPlay(float wide, float tall, TrainingSession session)
    {
        var stage = drill.Stage;
        drillFeedback = Words("outcome", stage, "", 18, Color.White, Align.MiddleCentre, 10, 8, wide - 20, 24);
        drillNote = Words("note", stage, "", 12, Color.White, Align.MiddleCentre, 10, 32, wide - 20, 16);
        stage.Add(new Image { Color = Color.Clear });
        string game = Training.GameOf(session);
        if (game == "length") stage.Add(new TrainingAimDrag { field = drill.Pitch, onAim = Aim, onRelease = Bowl });
        else
        {
            var taps = stage;
            if (game != "gap")
            {
                // The pointer may still rest below the green, where the button was that began the drill.
                taps = new Node("anywhere", root).Fill();
                taps.Add(new Image { Color = Color.Clear });
            }
            taps.Add(new TrainingGroundTap
            {
                field = drill.Pitch,
                onTap = at => Settled(game == "gap" ? Model.RecordLane(session, Training.LaneAt(at.X, at.Y)) : Model.Record(session, miss: false)),
            });
            AddHint(stage, wide, tall, game == "gap" ? "Tap the lane that opens" : session.focus > 1 ? "Tap anywhere to release" : "Tap anywhere to defend");
        }
        toldOf = (-1, 0);
        ShowDelivery();
    }

    private void AddHint(Node stage, float wide, float tall, string words)
    {
        var hint = new Node("tap hint", stage);
        hint.Add(new RoundedBox { Radius = 13, Color = Page.WithAlpha(.86f) });
        var label = Words("words", hint, words, 12, Color.White, Align.MiddleCentre);
        float room = label.TextWidth + 24;
        Place(hint, (wide - room) / 2, tall - 38, room, 26);
        label.Node.Fill();
        hint.Add<FadeGroup>();
        tapHint = hint;
    }

    /// <param name="pull">As with a catapult, the ball goes the other way: pulled up, it pitches farther down.</param>
    private void Aim(Vector2 pull)
    {
        if (!Playing || drillSession!.phase != 0) return;
        aim = new(Math.Clamp(pull.X / -70, -1.2f, 1.2f), Math.Clamp(pull.Y / 150, 0, 1));
        ShowDelivery();
    }

    private void Bowl()
    {
        // Who was called away has not let go of the ball.
        var at = AppLife.HasFocus ? aim : null;
        aim = null;
        if (Playing && at is { Y: > 0 } spot) Settled(Model.RecordAim(drillSession!, spot.X, spot.Y));
        if (Playing) ShowDelivery();
    }

    /// <summary>The ball shows what became of it in the frame of the press.</summary>
    private void Settled(bool settled)
    {
        if (!settled) return;
        ButtonClickSound.Play();
        SaveWithTheResult();
        ShowDelivery();
    }

    private void TickDrill()
    {
        if (AppLife.InBackground || Overlay.AnyOpen) return;
        var session = drillSession!;
        session.elapsed += MathF.Min((float)StageClock.RealDelta, LongestFrame);
        if (session.phase == 0 && session.elapsed >= Training.Duration(session))
        {
            aim = null;
            if (Model.Record(session, miss: true)) SaveWithTheResult();
            else { LeaveDrill(Home); return; }
        }
        else if (session.phase == 1 && session.elapsed >= Training.FeedbackTime)
        {
            Training.NextBall(session);
            if (session.ball >= 3)
            {
                LeaveDrill(Model.Finish(session) ? Result : Home);
                return;
            }
            SaveWithTheResult();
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
        drill.Show(session, aim);
        float share = played ? session.impact : Math.Clamp(session.elapsed / Training.Duration(session), 0, 1);
        if (marker != null) marker.X = share * marker.Parent!.Width;
        if (clockFill != null) clockFill.PlaceFromCorner(0, 0, played ? 0 : (1 - share) * clockFill.Parent!.Width, ClockHeight);
        if (tapHint is { On: true }) tapHint.Get<FadeGroup>()!.Opacity = .8f + .2f * MathF.Sin((float)(MotionClock.Now % 1.4 / 1.4) * MathF.Tau);
    }

    /// <summary>What changes only with a ball or its outcome.</summary>
    private void TellOutcome(TrainingSession session, bool played)
    {
        toldOf = (session.ball, session.phase);
        int outcome = played ? session.deliveries[^1] : 0;
        drillFeedback.Text = played ? outcomes[outcome] : "";
        drillFeedback.Color = outcome switch { 2 => Gold, 1 => Won, _ => Color.White };
        drillNote.Text = played ? FeedbackNote(session, outcome) : "";
        ballLine.Text = $"Ball {Math.Min(session.ball + 1, 3)} of 3 · {(clockFill != null ? "Drag back to aim · Let go to bowl" : "Gold: Perfect · Green: Good")}";
        PaintBalls(session.deliveries);
        if (outcome > 0) Swell(drillFeedback.Node, outcome == 2 ? 1.45f : 1.2f);
        PlaceZones(session);
        if (tapHint != null) tapHint.On = session.ball == 0 && !played;
    }

    /// <summary>The word for a good ball jumps out and settles.</summary>
    private static void Swell(Node word, float from)
    {
        if (ReducedMotion.Enabled) return;
        word.Scale = new(from);
        Tween.Number(from, 1f, .28f, size => word.Scale = new(size)).RealTime().BoundTo(word).Ease(Ease.OutBack);
    }

    public static string FeedbackNote(TrainingSession session, int outcome)
    {
        switch (Training.GameOf(session))
        {
            case "release": return "Watch your line";
            case "gap": return Training.GapNote(session.lane, Training.Lane(session), session.impact, outcome);
            case "defend": return outcome > 0 ? "Played back down the pitch" : "Through to the keeper";
        }
        if (!session.landed) return "Shot clock ran out";
        int spot = Training.Spot(session);
        float off = session.landingY - Training.Lengths[spot];
        string where = outcome == 2 ? "On" : MathF.Abs(off) <= Training.PerfectBand ? "Wide of" : off < 0 ? "Short of" : "Past";
        return $"{where} {Training.LengthLabels[spot]}";
    }
}
