/*
 * Builds the scene of a training drill once, then moves and recolours it from the session. The
 * constructor reads which game is played, fits the pitch into the space given and creates the
 * nodes which that game needs. It ends with a first call of Show, which takes the ball's place
 * from DrillFlight and hands over to ShowLanes or ShowLength. Nodes of another game stay null, so
 * a branch on the game in Show must match the one that built them.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>The picture of a drill. It is built once; <see cref="Show"/> moves what moves, every frame.</summary>
internal sealed class DrillGround
{
    private static readonly Color OtherShirt = Color.Hex("#767A78"), BallColour = Color.Hex("#FFFCE9"), LaneOpen = Color.Hex("#FFF8D8"), LaneShut = Color.Hex("#0D170E"),
        GoodLength = Color.Hex("#5C8A68").WithAlpha(.65f), PerfectLength = Color.Hex("#DCC36C").WithAlpha(.85f), RingColour = Color.Hex("#FFF5C4");
    /// <summary>
    /// In pitch units, in the order of Training.LaneNames: both are read with the same index.
    /// </summary>
    private static readonly Vector2[] LaneLabels = [new(44, 150), new(160, 84), new(276, 150)];

    private readonly Node ball, shadow, bat, arm;
    private readonly Graphic ballFace, shadowFace;
    private readonly string game;
    private readonly RingSector[] lanes = new RingSector[3];
    private readonly Label[] laneNames = new Label[3];
    /// <summary>
    /// Set for the "length" game alone, which is why ShowLength may use them with an exclamation
    /// mark.
    /// </summary>
    private readonly Node? band, box, landing, reticle;

    /// <summary>The whole green; it takes the presses.</summary>
    public Node Stage { get; }

    /// <summary>320 by 220 units in its middle.</summary>
    public Node Pitch { get; }

    public DrillGround(Node page, float x, float y, float w, float h, TrainingSession session, bool isPlayed)
    {
        game = Training.GameOf(session);
        float unit = MathF.Min(w / DrillFlight.Width, h / DrillFlight.Height);
        // The smaller ratio keeps the whole pitch in view, and what is left over is halved. A
        // space of 640 by 550 gives a unit of 2 and a corner of (0, 55).
        var corner = new Vector2(w - DrillFlight.Width * unit, h - DrillFlight.Height * unit) / 2;
        Stage = new Node("practice ground", page).PlaceFromCorner(x, y, w, h);
        Stage.Add<RectClip>();
        var club = GameManager.currentGame.playerTeam.color.color;
        new Node("land", Stage).Fill().Add(new DrillLand { Corner = corner, Unit = unit, Club = club });
        Pitch = new Node("pitch", Stage).PlaceFromCorner(corner.X, corner.Y, DrillFlight.Width, DrillFlight.Height);
        Pitch.Scale = new(unit);

        // The wedges reach 900 units out, far past the pitch, and the clip on the stage cuts them
        // off. They stay clear until ShowLanes colours them.
        if (game == "gap")
            for (int i = 0; i < 3; i++)
                lanes[i] = Place(new Node(Training.LaneNames[i] + " zone", Pitch), 150, 176, 20, 20)
                    .Add(new RingSector { Outer = 900, Thickness = 900, From = Training.LaneFrom[i], Sweep = Training.LaneTo[i] - Training.LaneFrom[i], Color = Color.Clear });
        if (game == "length")
        {
            band = Fill("good length band", Pitch, GoodLength, 0, 0, 1, 1).Node;
            box = Fill("perfect length box", Pitch, PerfectLength, 0, 0, 1, 1).Node;
            landing = Ring("landing", 12, RingColour);
        }
        // A focus of 0 or 1 puts the club's shirt on the batter, any other on the bowler.
        bool bats = session.focus < 2;
        arm = DrillFigure.Build(Pitch, 143, 4, .65f, bats ? OtherShirt : club, bats: false).Moving;
        bat = DrillFigure.Build(Pitch, 169, 152, 1, bats ? club : OtherShirt, bats: true).Moving;
        (shadowFace, ballFace) = (Disc("ball shadow", Pitch, 160, 50, 10, Color.Clear), Disc("ball", Pitch, 160, 32, 6, BallColour));
        (shadow, ball) = (shadowFace.Node, ballFace.Node);
        shadow.Height = 3;
        if (game == "length") reticle = Ring("aim ring", 20, Color.White);
        // The names hang on the stage, so the pitch's scale doesn't stretch them and their places
        // are converted here. With a unit of 2 and a corner of (0, 55), (44, 150) becomes (88,
        // 355), less half of the 60 by 44 label.
        if (game == "gap" && isPlayed)
            for (int i = 0; i < 3; i++)
                laneNames[i] = Words(Training.LaneNames[i], Stage, Training.LaneNames[i], 12, Color.White, Align.MiddleCentre,
                    corner.X + LaneLabels[i].X * unit - 30, corner.Y + LaneLabels[i].Y * unit - 22, 60, 44);
        Show(session, null);
    }

    private Node Ring(string name, float size, Color color)
    {
        var ring = Place(new Node(name, Pitch), 0, 0, size, size);
        ring.Add(new RingSector { Thickness = 1.5f, Color = color });
        ring.On = false;
        return ring;
    }

    /// <summary>
    /// Show never switches these two on again, so they stay hidden in later frames.
    /// </summary>
    public void HideBall() => ball.On = shadow.On = false;

    /// <param name="aim">Across and depth, while a ball is aimed.</param>
    public void Show(TrainingSession session, Vector2? aim)
    {
        bool played = session.phase == 1;
        // The ball stays solid for the first four fifths of the feedback, then fades: at .9 of it,
        // seen is .5.
        float after = played ? Math.Clamp(session.elapsed / Training.FeedbackTime, 0, 1) : 0, seen = played ? MathF.Min(5 * (1 - after), 1) : 1;
        var flight = DrillFlight.At(session);
        MoveTo(ball, flight.X, flight.Y);
        MoveTo(shadow, flight.X, flight.ShadowY);
        // A flight size of 3 leaves the disc as it was built.
        ball.Scale = new(flight.Size / 3);
        ballFace.Color = BallColour.WithAlpha(seen);
        shadowFace.Color = new(.08f, .15f, .09f, .35f * seen);
        bat.Turn = flight.BatTurn;
        arm.Turn = ArmTurn(session, played, aim);
        if (game == "gap") ShowLanes(session, played);
        if (game == "length") ShowLength(session, played, aim);
    }

    private float ArmTurn(TrainingSession session, bool played, Vector2? aim)
    {
        // The swing after the ball is played takes .4 seconds. In "release" it runs from -160 to
        // 60 degrees, so .2 seconds in, the arm is at -50; in "length" it starts at -150, where an
        // aim of depth 1 has drawn it.
        float over = MathF.Min(session.elapsed / .4f, 1);
        return game switch
        {
            "release" => played ? 220 * over - 160 : -160 * Math.Clamp(session.elapsed / Training.Duration(session), 0, 1),
            "length" => played ? 210 * over - 150 : aim is { } at ? -(60 + 90 * at.Y) : -60,
            _ => 20,
        };
    }

    /// <summary>The open lane lights up a little after the ball has left the hand.</summary>
    private void ShowLanes(TrainingSession session, bool played)
    {
        // GapReveal counts twice: as the share of the duration that passes before the light
        // begins, and as the time the light then takes to rise.
        float shown = played ? 1 : Math.Clamp((session.elapsed - Training.GapReveal * Training.Duration(session)) / Training.GapReveal, 0, 1);
        int open = Training.Lane(session);
        // The count is checked first, as reading the last of an empty list would throw.
        bool scored = played && session.deliveries.Count > 0 && session.deliveries[^1] > 0;
        for (int i = 0; i < 3; i++)
        {
            lanes[i].Color = i == open ? LaneOpen.WithAlpha((scored ? .35f : .24f) * shown) : LaneShut.WithAlpha(.45f * shown);
            // The names are null when nobody plays by hand.
            if (laneNames[i] is { } name) name.Color = i == open ? new(1, 1 - .027f * shown, 1 - .153f * shown, .7f + .3f * shown) : Color.White.WithAlpha(.7f - .35f * shown);
        }
    }

    private void ShowLength(TrainingSession session, bool played, Vector2? aim)
    {
        // The pitch's half width is taken at the middle of the target, so both boxes keep straight
        // sides.
        float length = Training.Lengths[Training.Spot(session)], half = DrillFlight.PitchHalf(length);
        var middle = DrillFlight.Ground(Training.Line(session), length);
        // The tolerance applies both ways from the middle: a GoodBand of .1 would reach 19.5 units
        // up and down, 39 in all.
        Place(band!, middle.X - Training.GoodLine * half, middle.Y - 195 * Training.GoodBand, 2 * Training.GoodLine * half, 390 * Training.GoodBand);
        Place(box!, middle.X - Training.PerfectLine * half, middle.Y - 195 * Training.PerfectBand, 2 * Training.PerfectLine * half, 390 * Training.PerfectBand);
        ShowAt(landing!, played && session.landed ? new(session.landingX, session.landingY) : null);
        ShowAt(reticle!, played ? null : aim);
    }

    /// <summary>
    /// A null spot hides the ring; otherwise across and depth are turned into pitch units first.
    /// </summary>
    private static void ShowAt(Node ring, Vector2? spot)
    {
        ring.On = spot != null;
        if (spot is not { } at) return;
        var ground = DrillFlight.Ground(at.X, at.Y);
        MoveTo(ring, ground.X, ground.Y);
    }

    /// <summary>
    /// Pitch units count downwards and Position upwards, hence the minus.
    /// </summary>
    private static void MoveTo(Node node, float x, float y) => node.Position = new(x, -y);
}
