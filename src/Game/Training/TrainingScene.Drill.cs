/*
 * Builds the drill page in its three states: preparation, play and result. BuildDrillPage picks
 * the session for the state, divides the height between card, ground, timing track and words, and
 * leaves the play itself to BuildPlay. BuildResult draws the finished page and lays the result
 * popup over it. The node fields belong to the page last built; PlaceZones and PaintBalls use them
 * to update it in place.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The page of a drill: shown before it begins, played, and once more under its result. The playing is in TrainingScene.Play.cs.
public sealed partial class TrainingScene
{
    private const float CardTop = 8, CardHeight = 60, CardFace = 48, BallSize = 22, SmallBall = 12, BallGap = 5, TimingHeight = 18, ClockHeight = 6;
    private static readonly Color BallSunk = Color.Hex("#1F1F1F"), TimingRail = Palette.Cell, GoodBand = new(0, .682f, .471f, .55f);

    private TrainingSession? drillSession;

    /// <summary>The set-up that the player sees before he begins, and then plays.</summary>
    private TrainingSession? preparationDrill;

    private DrillGround drill = null!;
    /// <summary>
    /// Null where the present page has no such part, for example no zones in a drill without a
    /// target.
    /// </summary>
    private Node? marker, goodZone, goldZone, clockFill, tapHint;
    private Label ballLine = null!, drillFeedback = null!, drillNote = null!;
    private readonly Graphic[] balls = new Graphic[3];
    private readonly Label[] misses = new Label[3];

    private void BuildDrillPage(float w, float h, bool finished)
    {
        bool playing = Playing;
        // A set-up is made when there is none yet or the focus has changed. Otherwise it is kept,
        // so drawing the page again doesn't change the targets the player has already seen.
        if (!playing && !finished && preparationDrill?.focus != focus) preparationDrill = DrillKind.Challenge(selected!, focus);
        var session = playing || finished ? drillSession! : preparationDrill!;
        var kind = DrillKind.Of(session);
        (marker, goodZone, goldZone, clockFill, tapHint, aim) = (null, null, null, null, null, null);
        float wide = w - 20;
        bool isTimed = kind.Target(session) != null;
        BuildBatterCard(wide, session, kind);
        // The rule is measured with the same text and width that it is drawn with; the 4 added
        // here comes off again when the label is placed.
        float under = isTimed ? 26 : playing ? 14 : 0, rule = playing || finished ? 0 : Typesetter.Height(RuleFor(wide), wide, 10) + 4;
        // The ground gets the height that is left over. With h at 600 and a timed drill in play,
        // 600 - 76 - 10 - 26 - 17 - 0 - 10 = 461: the track begins at 547, the words at 573, and
        // 10 stay free at the bottom.
        float tall = h - 76 - 10 - under - 17 - rule - 10, y = 86 + tall;
        drill = new(root, 10, 76, wide, tall, session);
        if (isTimed) BuildTiming(y, wide, session, playing);
        else if (playing) clockFill = Fill("shot clock remaining", Fill("shot clock", root, TimingRail, 10, y, wide, ClockHeight).Node, Gold, 0, 0, wide, ClockHeight).Node;
        y += under;
        ballLine = Words("ball line", root, finished ? "Session complete" : kind.Task, 12, Muted, Align.MiddleCentre, 10, y, wide, 17);
        // A finished or running drill leaves before the rule and the start button, which belong to
        // the preparation.
        if (finished) { drill.HideBall(); return; }
        if (playing) { BuildPlay(wide, tall, session); return; }
        Place(Label("rule line", root, RuleFor(wide), 10, VornColor.TEXT_FAINT, Align.UpperCentre).Node, 10, y + 21, wide, rule - 4);
        (forwardLabel, forward) = ("Start drill", StartDrill);
    }

    /// <summary>What balls and sessions are worth, on two lines where one is too short.</summary>
    private static string RuleFor(float wide)
    {
        const string balls = "Perfect 2 · Good 1", sessions = "5 or more: +2 points · 2 or more: +1", all = balls + " · " + sessions;
        // Breaks between balls and sessions where one line is too wide, so neither half is cut.
        return Typesetter.Width(all, 10) <= wide ? all : balls + "\n" + sessions;
    }

    private void BuildTiming(float y, float wide, TrainingSession session, bool playing)
    {
        var track = Fill("timing track", root, TimingRail, 10, y, wide, TimingHeight).Node;
        // The band counts to one side of the target, so the zone is twice as wide. Both zones are
        // made at 0, and PlaceZones then moves them.
        goodZone = Fill("good zone", track, GoodBand, 0, 0, 2 * DrillKind.GoodBand * wide, TimingHeight).Node;
        goldZone = Fill("perfect zone", track, Gold, 0, 0, 2 * DrillKind.PerfectBand * wide, TimingHeight).Node;
        PlaceZones(session);
        if (playing) marker = Fill("marker", track, Color.White, 0, -3, 3, TimingHeight + 6).Node;
    }

    private void PlaceZones(TrainingSession session)
    {
        // X is a node's middle, so both zones end up centred on the target: .5 on a track of 340
        // gives 170. Does nothing without a track.
        if (goodZone != null && DrillKind.Of(session).Target(session) is { } target) goodZone.X = goldZone!.X = goodZone.Parent!.Width * target;
    }

    private void BuildBatterCard(float wide, TrainingSession session, DrillKind kind)
    {
        var player = session.player;
        var card = Fill("batter card", root, Card, 10, CardTop, wide, CardHeight).Node;
        Avatar("face", card, player, player.team, 8, 6, CardFace, AvatarMood.None);
        Gauge("rating", card, player.getOVR(), 41, 37, 20);
        Words("balls", card, "3 balls", 10, VornColor.TEXT_FAINT, Align.MiddleRight, wide - 106, 11, 96, 12);
        // A narrow window needs the room for his name.
        float ball = wide < AcademyRows.NarrowRow ? SmallBall : BallSize, left = wide - 10 - 3 * ball - 2 * BallGap;
        for (int i = 0; i < 3; i++)
        {
            // The height uses BallSize for small balls too, so both sizes share one centre line.
            balls[i] = Disc("ball " + (i + 1), card, left + (ball + BallGap) * i + ball / 2, 27 + BallSize / 2, ball, BallSunk);
            // Every ball gets its cross now, and PaintBalls switches it on or off, so a new result
            // needs no new nodes.
            misses[i] = Words("miss", balls[i].Node, "×", 12, VornColor.TEXT_FAINT, Align.MiddleCentre, 0, 0, ball, ball);
        }
        float room = left - 76;
        NameFit.Fit(Words("name", card, "", 14, Color.White, Align.MiddleLeft, 66, 12.5f, room, 17), player, room, 14);
        var line = Words("drill", card, $"{kind.Title} · {Training.SkillNames[session.focus]} {Training.Rating(player, session.focus)}", 12, Muted, Align.MiddleLeft, 66, 32.5f, room, 15);
        // A narrow window has no room for the skill.
        if (line.TextWidth > room) line.Text = kind.Title;
        PaintBalls(session.deliveries);
    }

    private void PaintBalls(List<int> deliveries)
    {
        for (int i = 0; i < 3; i++)
        {
            // A ball without a result is -1, which gives it the sunk colour and hides its cross.
            int result = i < deliveries.Count ? deliveries[i] : -1;
            balls[i].Color = TrainingPopup.BallColour(result, BallSunk);
            misses[i].Node.On = result == 0;
        }
    }

    private void BuildResult(float w, float h)
    {
        // Without a session just played, the last one of the selected player is shown. If he has
        // none, the home page is built in its place.
        if ((drillSession ?? Model.Last(selected)) is not { } session)
        {
            view = Home;
            BuildHome(w, h);
            return;
        }
        (drillSession, selected) = (session, session.player);
        BuildDrillPage(w, h, finished: true);
        // The page may be built again while the result is open; this keeps a second popup from
        // being laid over the first.
        if (popup is { Exists: true }) return;
        // Closing forgets the session before going home, so this result isn't taken for a later
        // one.
        popup = TrainingPopup.Result(Node, session, GameManager.currentGame.playerTeam, () =>
        {
            (popup, drillSession) = (null, null);
            Go(Home);
        });
        popup.WaitToBeSeen();
    }
}
