/*
 * Plays a greeting of two batters over their joined rows, as a RowMoment with a plan from
 * StandMoment. Play checks that both rows and the art are complete, opens the layer, lets Build
 * create the nodes and draws the first picture. The base class then calls Apply with the time of
 * the moment until Length is reached, and Apply sets the nodes anew from the plan's values at that
 * time. Ending runs Close here, after which the base gives the page back and empties the layer, so
 * each Play builds afresh.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Two batters greet each other over a stand: they knock gloves for fifty, and cross their bats for a hundred.</summary>
public sealed class StandRow : RowMoment
{
    private static readonly Color SPARK = Color.Bytes(255, 240, 190);
    private const float SPARK_WIDE = 1.5f, MARGIN = 2;

    /// <summary>
    /// The gloves are fists or bats, by crossed; turns is filled only for bats.
    /// </summary>
    private readonly Node[] busts = new Node[2], gloves = new Node[2], turns = new Node[2];
    private readonly FadeGroup[] bustGroups = new FadeGroup[2], gloveGroups = new FadeGroup[2];
    private readonly Vector2[] bustsAt = new Vector2[2];
    private readonly List<Image> lines = [];
    private StandMoment.Plan? plan;
    private Node card = null!, band = null!;
    private Label number = null!, word = null!;
    private Vector2 meet;
    /// <summary>
    /// Sizes after Build has fitted them to the room; fists, bats, busts and sparks are scaled by
    /// them.
    /// </summary>
    private float glove, face;
    private bool crossed;

    public override bool isPlaying => plan != null;
    public StandMoment.Plan? Playing => plan;
    public bool CrossesBats => crossed;
    public float FaceSize => face;
    public float GloveSize => glove;

    public static StandRow On(FieldFirstPage page) => On<StandRow>(page);

    /// <summary>A still or held one stays until it is ended: who waits for its end must ask for the moving one.</summary>
    /// <returns>False when it can't be shown; the match then goes on at once.</returns>
    public bool Play(int mark, SimulationSpeed speed, bool still, Action? ended)
    {
        // Comes before the new callback is stored, or ending the earlier moment would call the new
        // one.
        End();
        art = ArtJson.OrNone(MilestoneArt.Load);
        // Each refusal stands before plan and ended are set: on false nothing plays and the
        // callback is not called.
        if (page.OtherBatter(0) != 1 || page.Parts(0) is not { } first || page.Parts(1) is not { } second || !Whole(first) || !Whole(second)) return false;
        // Fist looks these layers up by key and divides by punchLong, so a missing layer or a
        // length of 0 must stop here.
        if (art is not { punchLong: > 0 } || !art.layers.ContainsKey("punch") || !art.layers.ContainsKey("punchCuff") || !art.layers.ContainsKey("punchArm")) return false;
        this.ended = ended;
        // A hundred falls back to knocking gloves when the art for the bats is missing.
        crossed = StandMoment.CrossesBats(mark) && art.poses.ContainsKey(MilestoneMoment.Pose.Bat) && art.layers.ContainsKey("forearm");
        // Sets isPlaying. A still one gets double.MaxValue as its start: elapsed time is then
        // hugely negative and can't reach Length, so Step goes on drawing the poster until End is
        // called.
        plan = StandMoment.For(mark, speed);
        (start, held) = (still ? double.MaxValue : StageClock.GameTime, still ? plan.poster : null);
        // The layer must exist and be on top before Build, which measures the rows in its
        // coordinates.
        Open("stand");
        Build([first, second], mark);
        Apply(held ?? 0);
        return true;
    }

    public static bool Whole(FieldFirstPage.RowParts parts) => parts is { card: { customAvatar: not null, player: not null }, fill: not null };

    protected override double Length => plan!.T;

    /// <summary>
    /// The nodes go with the layer; only the list of sparks must be emptied here, as Build adds to
    /// it and Sparks would otherwise write to removed nodes.
    /// </summary>
    protected override void Close()
    {
        plan = null;
        lines.Clear();
    }

    private void Build(FieldFirstPage.RowParts[] rows, int mark)
    {
        Rect over = Both(InLayer(rows[0].fill!.Node), InLayer(rows[1].fill!.Node));
        // Colours and opacities are noted before the first Apply changes them; GiveBack returns to
        // exactly these.
        for (int n = 0; n < 2; n++)
        {
            Warm(rows[n].fill);
            Give(rows[n].card.Node);
            Give(page.RowRect(n)?.Child(FieldFirstPage.DIVIDER_NAME));
        }
        card = Place("card", layer, over);
        card.Add<RectClip>();
        band = Light(card, over);
        // Ends at the nearer right edge of the two batters' cards, so neither the scene nor the
        // tap area goes beyond it.
        float room = MathF.Min(InLayer(rows[0].card.Node).Right, InLayer(rows[1].card.Node).Right) - over.x;
        TapEnds(Place("over", layer, over with { width = room }));

        bool tight = room < StandMoment.ROOM;
        (glove, face) = tight ? ((float)StandMoment.TIGHT_GLOVE, (float)StandMoment.TIGHT_FACE) : ((float)StandMoment.GLOVE, (float)StandMoment.FACE);
        // Each side needs its bust and the reach of its glove. With 200 needed and 150 free, both
        // sizes shrink to .75; Reach follows glove, so the pair then fits exactly. Without free
        // room the sizes stay, as the factor would be 0 or negative.
        float pair = 2 * (face + Reach), free = room - 2 * MARGIN;
        if (pair > free && free > 0) { glove *= free / pair; face *= free / pair; }
        // Taken after the shrinking, since the height depends on the final face size, as do the
        // busts' places.
        meet = new(room / 2, face * (float)StandMoment.CHEST);
        for (int n = 0; n < 2; n++) bustsAt[n] = new(meet.X + Side(n) * (Reach + face / 2), 0);
        // A fist comes from behind its batter; a bat is raised in front of him.
        if (!crossed) for (int n = 0; n < 2; n++) gloves[n] = Fist(n, rows[n].card.player!);
        for (int n = 0; n < 2; n++)
        {
            (busts[n], bustGroups[n]) = Bust("batter " + n, card, rows[n].card.player!, face, bustsAt[n]);
        }
        if (crossed) for (int n = 0; n < 2; n++) gloves[n] = Bat(n, rows[n].card.player!);

        var sparks = new Node("sparks", card) { Anchor = default, Growth = default, Position = meet + new Vector2(0, crossed ? (float)StandMoment.CROSS_UP * face : 0) };
        // The first SPARKS lines fly up and the rest down; Sparks tells them apart by this order.
        // The pivot at the foot lets a line grow outwards from its place.
        for (int i = 0; i < 2 * StandMoment.SPARKS; i++)
            lines.Add(new Node("spark", sparks) { Pivot = new(.5f, 0) }.Add(new Image { Color = SPARK, TakesTaps = false, DrawOpacity = 0 }));
        number = Say("number", card, 24, MilestoneRow.GOLD, mark.ToString(), bold: true);
        word = Say("word", card, 14, Color.White, StandMoment.WORD);
        // Needs both texts set, as it measures them, and makes the word smaller if they don't fit.
        LineUp(number, word, meet.X, over.height - (float)StandMoment.LINE_TOP, (float)StandMoment.WORD_GAP, free);
    }

    /// <summary>
    /// Worked out on each call, so it follows glove when Build shrinks it.
    /// </summary>
    private float Reach => glove * (float)StandMoment.CUFF;

    /// <summary>
    /// The first batter stands left of the meeting point, the second right; minus this sign points
    /// each towards the other.
    /// </summary>
    private static float Side(int n) => n == 0 ? -1 : 1;

    private Node Fist(int n, Player player)
    {
        // The arm is longer than its batter is wide: it ends behind his middle.
        float from = n == 0 ? bustsAt[0].X : 0;
        // A window from the batter's middle inwards, which cuts off the arm behind him. The arm
        // node is shifted back by the same amount: with a window starting at 40 it sits at -40, so
        // Apply can place the glove in the card's coordinates.
        var seen = new Node("reach " + n, card).Fill(from, 0, n == 0 ? 0 : card.Width - bustsAt[1].X, 0);
        seen.Add<RectClip>();
        var node = Hand("glove ", n, default, new("arm", seen) { Anchor = default, Pivot = default, Growth = default, Position = new(-from, 0) });
        float scale = glove / art!.punchLong;
        var drawn = MilestoneArms.Pivot("art", node, default);
        // Brings the drawn length to the glove's size and mirrors it for the second batter.
        drawn.Scale = new(-Side(n) * scale, scale);
        foreach (var name in new[] { "punchArm", "punch", "punchCuff" }) MilestoneArms.Picture(drawn, art.layers[name], art.punch, KitOf(player), SkinOf(player));
        return node;
    }

    private Node Bat(int n, Player player)
    {
        var node = Hand("bat ", n, meet + new Vector2(Side(n) * (float)StandMoment.BAT_AT * face, 0), card);
        // The mirroring is on the outer node and the turning on the inner, so one and the same
        // Turn leans the two bats opposite ways.
        node.Scale = new(-Side(n), 1);
        turns[n] = new("turn", node) { Growth = default, Position = default };
        var drawn = MilestoneArms.Pivot("art", turns[n], default);
        drawn.Scale = new(face / art!.frame);
        // The forearm goes first, so the hand's layers lie over it.
        foreach (var layer in art.poses[MilestoneMoment.Pose.Bat].hand.Prepend(art.layers["forearm"]))
            MilestoneArms.Picture(drawn, layer, art.wrist, KitOf(player), SkinOf(player));
        return node;
    }

    private Node Hand(string name, int n, Vector2 at, Node parent)
    {
        var node = new Node(name + n, parent) { Anchor = default, Growth = default, Position = at };
        gloveGroups[n] = node.Add(new FadeGroup { TakesTaps = false });
        return node;
    }

    protected override void Apply(double t)
    {
        var f = plan!.At(t);
        // What the rows hold fades by as much as they turn gold.
        KeepPage(f.wash, 1 - f.wash);
        band.X = bandWide * (float)f.sweep;
        for (int n = 0; n < 2; n++)
        {
            // Bats stay where they were built and only lean; fists slide along the line through
            // the meeting point, and a gap of 0 brings them together.
            if (crossed) turns[n].Turn = -(float)StandMoment.BatLean(f);
            else gloves[n].Position = meet + new Vector2(Side(n) * (float)f.gap * glove, 0);
            gloveGroups[n].Opacity = (float)f.show;
            // The minus sign moves both towards the middle as lean grows.
            busts[n].Position = bustsAt[n] - new Vector2(Side(n) * (float)(StandMoment.NUDGE * f.lean), 0);
            busts[n].Scale = new((float)f.faceSize);
            bustGroups[n].Opacity = (float)f.faceShow;
        }
        Sparks(t);
        (number.Node.Scale, number.DrawOpacity, word.DrawOpacity) = (new((float)f.numberSize), (float)f.numberShow, (float)f.word);
    }

    /// <summary>Three lines fly up and three down from where gloves or bats meet.</summary>
    private void Sparks(double t)
    {
        double flown = -1;
        // Takes the first knock whose sparks are in flight; if each gives a negative value, the
        // lines stay hidden.
        for (int i = 0; i < plan!.knocks.Length && flown < 0; i++) flown = plan.SparksOf(i, t);
        for (int j = 0; j < lines.Count; j++)
        {
            lines[j].DrawOpacity = flown < 0 ? 0 : (float)(1 - flown);
            if (flown < 0) continue;
            // With three lines to a side the factors are -1, 0 and 1: one straight line and one
            // slanted to each side.
            float degrees = (j % StandMoment.SPARKS - 1) * (float)StandMoment.SPREAD, way = j < StandMoment.SPARKS ? 1 : -1;
            float distance = glove * (float)(StandMoment.NEAR + (StandMoment.FAR - StandMoment.NEAR) * flown);
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var node = lines[j].Node;
            (node.Growth, node.Position) = (new(SPARK_WIDE, glove * (float)(StandMoment.SPARK_LONG * (1 - flown))), new(sin * distance, way * cos * distance));
            // Turns each line along its own flight: sideways by sin, up or down by cos. The lower
            // ones need the half turn to point away from the middle.
            node.Turn = way > 0 ? -degrees : 180 + degrees;
        }
    }
}
