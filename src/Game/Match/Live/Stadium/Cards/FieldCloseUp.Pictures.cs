/*
 * Fills a close-up card and moves what is on it. Build makes the frame, a hidden picture for each
 * pose of the tile, and what the moment adds: words, cut-out heads or a plane. Then either Pose
 * sets a single still picture, or Begin sets the first pose and Dog, Glide or Swing plays the rest
 * as a routine. Show switches poses; Fit does too, and lays words and heads on that pose's marks.
 * They share the fields that Build fills and Hide empties, so poses and routines need Build first.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What is to be seen on the card, and how it moves. Marks are shares of the picture, y down.</summary>
public sealed partial class FieldCloseUp
{
    private const int WORDS = 40;

    private readonly Dictionary<string, TextureView> pictures = [];
    private readonly List<Node> cutOuts = [];
    private CloseUpFrame? frame;
    private Label? words;
    private CardPlane? plane;

    public Node? Card => frame?.Card;

    /// <summary>The pose in the picture.</summary>
    public string? ShownPose { get; private set; }
    public Label? Words => words;
    public IReadOnlyList<Node> CutOuts => cutOuts;

    /// <summary>
    /// From a share of the picture to the window's own count, from the middle and y up: in a
    /// picture 100 by 60, (0, 0) becomes (-50, 30).
    /// </summary>
    private Vector2 Mark(Vector2 at) => new((at.X - .5f) * frame!.Size.X, (.5f - at.Y) * frame.Size.Y);

    private void Build(Plan plan, StadiumView view)
    {
        frame = new("close_up", Node, view, plan.frame, RareCloseUps.Caption(plan.moment));
        // Without a club this stays null, and Picture takes the stadium's own tone.
        Color? tone = plan.club is { } club ? view.Muted(club) : null;
        foreach (var pose in plan.tile.poses)
        {
            pictures[pose] = frame.Picture("close_up_" + pose, $"{TILES}{plan.tile.id}-{pose}", plan.tile.masks, frame.Size, tone);
            pictures[pose].Node.On = false;
        }
        switch (plan.moment)
        {
            case RareCloseUps.Moment.Banner or RareCloseUps.Moment.Shirt: MakeWords(plan, plan.club ?? view.ClubColour); break;
            case RareCloseUps.Moment.Heads: MakeCutOuts(plan); break;
            case RareCloseUps.Moment.Plane: plane = new(frame, plan.tile); break;
        }
        // Comes last, because it lights only the pictures that are there by now.
        frame.Light();
    }

    /// <summary>
    /// A pose that the tile lacks switches all pictures off and leaves ShownPose null.
    /// </summary>
    private void Show(string pose)
    {
        ShownPose = null;
        foreach (var (name, picture) in pictures)
        {
            picture.Node.On = name == pose;
            if (picture.Node.On) ShownPose = name;
        }
    }

    // ---- names and faces ----------------------------------------------------------------------------

    private void MakeWords(Plan plan, Color club)
    {
        bool shirt = plan.moment == RareCloseUps.Moment.Shirt;
        var node = new Node(shirt ? "shirt_words" : "banner_words", frame!.Window) { Size = new(800, 56), Position = default };
        var ink = shirt ? RareCloseUps.ShirtInk(club) : RareCloseUps.BannerInk(club);
        // Written once at size WORDS; Fit scales the node anew for each pose.
        words = node.Write(shirt ? RareCloseUps.Surname(plan.name) : RareCloseUps.BannerWords(plan.name), WORDS, ink, Align.MiddleCentre, bold: true);
        // Painted letters are thicker than printed ones.
        node.Add(new Outline { Color = ink, Reach = new(1.2f, -1.2f) });
    }

    private void MakeCutOuts(Plan plan)
    {
        // Without a player or a team the card keeps its picture but gets no heads, and the loop in
        // Fit has nothing to lay.
        if (plan.player == null || plan.team == null) return;
        for (int i = 0; i < 2; i++)
        {
            // Marks go in pairs, foot then head: 0 and 1 for the first face, 2 and 3 for the
            // second. The height comes from pose "a" alone, since Fit later only moves and turns
            // the cut-outs.
            float tall = Vector2.Distance(Mark(plan.tile.Mark("a", 2 * i)), Mark(plan.tile.Mark("a", 2 * i + 1)));
            var head = MatchResultContent.Portrait(frame!.Window, plan.player, plan.team, AvatarLook.Of(AvatarMood.Happy), 0, 0, tall);
            // On white card, or it would be lost among all the faces.
            if (head.Find<CustomAvatarPrefab>()?.ground is { } card) card.Color = Color.White;
            (head.name, head.AnchorMin, head.AnchorMax, head.Pivot) = ("cut_out_" + i, new(.5f), new(.5f), new(.5f, 0));
            cutOuts.Add(head);
        }
    }

    /// <summary>Shows a pose, and lays names and faces where it holds them.</summary>
    private void Fit(Plan plan, string pose)
    {
        Show(pose);
        for (int i = 0; i < cutOuts.Count; i++)
        {
            // The pivot is the cut-out's foot, so it stands on the first mark and turns about it;
            // a bearing of 90, straight up, gives no turn.
            Vector2 foot = Mark(plan.tile.Mark(pose, 2 * i)), head = Mark(plan.tile.Mark(pose, 2 * i + 1));
            (cutOuts[i].Position, cutOuts[i].Turn) = (foot, (float)Bearing.Of(head - foot) - 90);
        }
        if (words == null) return;
        Vector2 Corner(int i) => Mark(plan.tile.Mark(pose, i));
        // Corner 0 to 1 runs along the text and 0 to 3 up its height, so the marks have to keep
        // this order.
        Vector2 along = Corner(1) - Corner(0), up = Corner(3) - Corner(0);
        var (fill, tall) = plan.moment == RareCloseUps.Moment.Shirt ? (RareCloseUps.SHIRT_FILL, RareCloseUps.SHIRT_TALL) : (RareCloseUps.BANNER_FILL, RareCloseUps.BANNER_TALL);
        // The scale that makes letters of size WORDS fill their share of the height: a side of 50
        // and a share of .8 give .8 * 50 / 40 = 1.
        float high = tall * up.Length() / WORDS;
        // A long name is squeezed, never lowered.
        words.Node.Scale = new(MathF.Min(high, fill * along.Length() / words.TextWidth), high);
        (words.Node.Position, words.Node.Turn) = ((Corner(0) + Corner(1) + Corner(2) + Corner(3)) / 4, (float)Bearing.Of(along));
    }

    // ---- the moments --------------------------------------------------------------------------------

    private void Begin(Plan plan)
    {
        if (plan.moment == RareCloseUps.Moment.Plane) Show("empty");
        else if (plan.moment == RareCloseUps.Moment.Dog) Show("stand");
        else Fit(plan, "a");
    }

    /// <summary>The card as one picture, for players who ask for less motion.</summary>
    private void Pose(Plan plan)
    {
        Begin(plan);
        if (plan.moment == RareCloseUps.Moment.Dog) Show("look");
        plane?.Lie();
    }

    private IEnumerator Dog()
    {
        yield return Wait.Seconds(RareCloseUps.DOG_STAND);
        Show("look");
        // Begin has set "stand" before this. Three wags would show wag, look, wag, so an odd count
        // ends on "wag".
        for (int i = 0; i < RareCloseUps.DOG_WAGS; i++)
        {
            yield return Wait.Seconds(RareCloseUps.DOG_WAG);
            Show(i % 2 == 0 ? "wag" : "look");
        }
        yield return Wait.Seconds(RareCloseUps.DOG_LOOK);
    }

    private IEnumerator Swing(Plan plan)
    {
        // Begin already shows "a", so the first step only holds it; the swing is seen from the
        // second step on.
        for (int i = 0; i < RareCloseUps.BANNER_SWINGS; i++)
        {
            Fit(plan, i % 2 == 0 ? "a" : "b");
            yield return Wait.Seconds(RareCloseUps.BANNER_SWING);
        }
    }

    /// <summary>
    /// Needs the plane, which Build makes for this moment only. Open reckons goneBy from
    /// WholeSeconds, not from these waits, so a step made longer here has to be allowed for there,
    /// or the match stops waiting too early.
    /// </summary>
    private IEnumerator Glide(Plan plan)
    {
        yield return Routine.Tween(RareCloseUps.PLANE_GLIDE, plane!.Glide);
        yield return Routine.Tween(RareCloseUps.PLANE_SKID, plane.Skid);
        yield return Wait.Seconds(RareCloseUps.PLANE_REST);
    }
}
