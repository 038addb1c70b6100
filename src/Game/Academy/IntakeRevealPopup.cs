/*
 * Shows the animated popup that greets a new intake. Show makes the overlay and has Build lay out
 * title, faces, line and button from the places Photo works out. Step then turns the clock into
 * seconds since its first run and hands them to Pose, which derives positions and scales from that
 * time alone, so skipped frames do no harm. LastLands and LineAt fix the order: jumps, shared hop,
 * then the line. With reduced motion Build poses the end at once and Step does nothing.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A new intake comes: one youngster after the other jumps into the picture, then all hop together.</summary>
public sealed class IntakeRevealPopup : Overlay
{
    private const float PadTop = 18, PadSide = 12, PadBottom = 16, Gap = 14, TitleHeight = 22, LineHeight = 16, Apart = 44, Headroom = 14;
    /// <summary>
    /// Sizes has a row for each count from 0 to this one, so raising it needs another row there.
    /// </summary>
    private const int MostFaces = 6;

    /// <summary>Seconds.</summary>
    private const float First = .4f, Every = .2f, Move = .46f, Land = .24f, Smile = .15f, After = .12f, Hop = .32f, LineDelay = .15f, LineFade = .25f;

    /// <summary>
    /// Rise must stay below Headroom, or the clip of the stage would cut the tallest head at the
    /// peak of the jump: 14 - 12 leaves 2.
    /// </summary>
    private const float Drop = 4, Rise = 12, Peak = .6f, SquashX = 1.06f, SquashY = .92f, SquashPeak = .4f, Lift = 6, HopPeak = .45f, LineRise = 4;

    /// <summary>By how many there are; the tallest stand in the middle.</summary>
    private static readonly float[][] Sizes = [[68], [68], [68, 68], [56, 68, 56], [56, 68, 68, 56], [52, 60, 68, 60, 52], [52, 60, 68, 68, 60, 52]];

    /// <param name="X">From the left of the row's room.</param>
    /// <param name="Depth">From the nearer end of the row.</param>
    public readonly record struct Spot(float X, float Size, int Depth);

    /// <param name="Place">Moves as he jumps.</param>
    /// <param name="Figure">Stands on its lower edge; it is squashed as he lands.</param>
    private sealed record Youngster(Node Place, Node Figure, CustomAvatarPrefab Face, IntakeTeamPhoto.Face Looks, float Size, float Rest) { public bool Smiles; }

    private Youngster[] youngsters = [];
    private Node panel = null!, stage = null!;
    private RichLabel line = null!;
    private float lineRest;
    private VornColor shirt = null!;
    private Button? wayOut;
    private Action? closed;
    private double began = -1;
    /// <summary>
    /// True when nothing is left to move: from the start with reduced motion, or after the line has
    /// faded in.
    /// </summary>
    private bool still;

    public static IntakeRevealPopup Show(Node canvas, IReadOnlyList<YouthPlayer> intake, VornColor shirt, Action? onClosed)
    {
        var root = new Node("intake_reveal", canvas).Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        // The shirt is set before the panel is made, because Build needs it for the portraits.
        var popup = root.Add(new IntakeRevealPopup { shirt = shirt, closed = onClosed });
        popup.MakePanel(() => popup.Build(intake));
        return popup;
    }

    /// <summary>Seconds until the last of them stands.</summary>
    public static float LastLands(int count) => First + Every * Math.Max(0, Math.Min(count, MostFaces) - 1) + Move;

    /// <summary>Seconds until the line says how many came.</summary>
    public static float LineAt(int count) => LastLands(count) + After + Hop + LineDelay;

    public static string ArrivedLine(int count) => NumberWords.Capital(NumberWords.Of(count)) + (count == 1 ? " youngster has" : " youngsters have") + " arrived.";

    /// <summary>Where they stand, from left to right.</summary>
    public static Spot[] Photo(int count, float room)
    {
        int n = Math.Min(count, MostFaces);
        float[] sizes = Sizes[n];
        // Neighbours stand at most Apart from each other and closer in a narrow room. For three in
        // a room of 300, Floor(232 / 2) is 116, so 44 holds.
        float tallest = sizes.Max(), apart = n < 2 ? 0 : MathF.Min(Apart, MathF.Floor((room - tallest) / (n - 1)));
        float left = (room - tallest - apart * (n - 1)) / 2;
        // Each is centred in a slot as wide as the tallest. Three in a room of 300 start at left
        // 72: the outer ones, 56 wide, get 72 + 6 = 78 and 160 + 6 = 166, the middle one 116.
        // Their depths are 0, 1, 0.
        return [.. Enumerable.Range(0, n).Select(i => new Spot(left + apart * i + (tallest - sizes[i]) / 2, sizes[i], Math.Min(i, n - 1 - i)))];
    }

    private void Build(IReadOnlyList<YouthPlayer> intake)
    {
        float wide = PopupWidth.For(Node.Parent), room = wide - 2 * PadSide;
        panel = PopupTemplates.Framed(Node);
        title = SuperOverDraw.Words("title", panel, "Intake day!", 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        SuperOverDraw.Place(title.Node, PadSide, PadTop, room, TitleHeight);

        var spots = Photo(intake.Count, room);
        // Needs at least one youngster, as Max throws on an empty array.
        float tall = spots.Max(spot => spot.Size) + Headroom;
        stage = new Node("stage", panel).PlaceFromCorner(PadSide, PadTop + TitleHeight, room, tall);
        stage.Add<RectClip>();
        // Those in the middle stand in front.
        youngsters = new Youngster[spots.Length];
        // Five are built in the order 0, 4, 1, 3, 2, but each is stored under his own index, so
        // the jumps still run from left to right. Beyond MostFaces no one gets a figure, though
        // the line counts them all.
        foreach (var (i, spot) in spots.Index().OrderBy(entry => entry.Item.Depth)) youngsters[i] = Stand(intake[i], i, spot.X, tall - spot.Size, spot.Size);

        float y = PadTop + TitleHeight + tall + Gap;
        line = SuperOverDraw.Line("line", panel, ArrivedLine(intake.Count), 12, Color.White, Align.MiddleCentre);
        SuperOverDraw.Place(line.Node, PadSide, y, room, LineHeight);
        // Kept because Pose moves the line from this fixed height; working from the current one
        // would add up the shifts.
        lineRest = line.Node.Y;
        y += LineHeight + Gap;
        wayOut = SlabLayout.Create(panel, "meet_button", "Meet them", SlabButton.Size.Large, SlabLayout.Role.Go, Close);
        float button = MathF.Min(room, wayOut.Node.Width), high = SlabButton.Height(SlabButton.Size.Large);
        SuperOverDraw.Place(wayOut.Node, (wide - button) / 2, y, button, high);
        (panel.Size, panel.Position) = (new(wide, y + high + PadBottom), default);
        still = ReducedMotion.Enabled;
        // The largest float makes every share clamp to 1, which is the final pose. The flag has to
        // be set before, since Pose also reads it to change the faces without a fade.
        Pose(still ? float.MaxValue : 0);
    }

    private Youngster Stand(YouthPlayer youngster, int index, float x, float top, float size)
    {
        var looks = new IntakeTeamPhoto.Face(youngster.profile.getCustomAvatar(), youngster.age);
        var place = new Node("youngster " + (index + 1), stage).PlaceFromCorner(x, top, size, size);
        // Place carries the jump, while this inner node carries the squash and the hop, so they
        // never overwrite each other. Its pivot at the feet keeps them on the ground when it is
        // squashed.
        var figure = new Node("figure", place) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Growth = new(size), Position = default };
        IntakeTeamPhoto.Edge(figure, looks, shirt, 0, 0, size, SuperOverDraw.PanelFill.WithAlpha(1));
        var face = AcademyPortrait.Build(figure, "face", looks.Look, shirt, looks.Age, 0, 0, size, default);
        return new(place, figure, face.Find<CustomAvatarPrefab>()!, looks, size, place.Y);
    }

    protected override void Step()
    {
        if (still) return;
        // The clock starts at the first step, so time spent building the panel takes nothing from
        // the animation.
        if (began < 0) began = MotionClock.Now;
        float t = (float)(MotionClock.Now - began);
        Pose(t);
        // Tested after posing, so the last pose drawn has all shares at 1. For three: LastLands is
        // .4 + .4 + .46 = 1.26, LineAt 1.85, and the end 2.10.
        still = t > LineAt(youngsters.Length) + LineFade;
    }

    /// <summary>Puts everybody where he is so many seconds after the popup opened.</summary>
    private void Pose(float t)
    {
        float hop = Lifted(TimingCurve.Ease(Share(t, LastLands(youngsters.Length) + After, Hop)));
        foreach (var (i, youngster) in youngsters.Index())
        {
            float jumps = First + Every * i, lands = jumps + Move;
            youngster.Place.Y = youngster.Rest - Below(youngster.Size, TimingCurve.Ease(Share(t, jumps, Move)));
            youngster.Figure.Scale = Squash(TimingCurve.EaseOut(Share(t, lands, Land)));
            youngster.Figure.Y = hop;
            // The mood changes once, on landing; without the flag the face would be changed again
            // on each later frame.
            if (t < lands || youngster.Smiles) continue;
            youngster.Smiles = true;
            youngster.Face.Change(youngster.Looks.Look, shirt, youngster.Looks.Age, AvatarLook.Of(AvatarMood.Happy), still ? 0 : Smile);
        }
        float shown = TimingCurve.EaseOut(Share(t, LineAt(youngsters.Length), LineFade));
        line.Color = Color.White.WithAlpha(shown);
        line.Node.Y = lineRest - LineRise * (1 - shown);
    }

    private static float Share(float t, float from, float time) => Math.Clamp((t - from) / time, 0, 1);

    /// <summary>How far he is under his place: out of sight at first, above it at the peak of his jump.</summary>
    private static float Below(float size, float e) => e < Peak ? float.Lerp(size + Drop, -Rise, e / Peak) : float.Lerp(-Rise, 0, (e - Peak) / (1 - Peak));

    /// <summary>
    /// Starts and ends at normal scale, widest and flattest at e = .4. Both ends must give One, as
    /// the figure is posed with them before landing and after.
    /// </summary>
    private static Vector2 Squash(float e) =>
        Vector2.Lerp(Vector2.One, new(SquashX, SquashY), e < SquashPeak ? e / SquashPeak : (1 - e) / (1 - SquashPeak));

    private static float Lifted(float e) => Lift * (e < HopPeak ? e / HopPeak : (1 - e) / (1 - HopPeak));

    public override Button? AndroidBackWayOut() => wayOut;

    public void Close() => Leave(closed);
}
