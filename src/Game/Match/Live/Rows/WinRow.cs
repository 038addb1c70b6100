using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The winners of a match over their own rows: two batters with their bats up, or the fielders with the ball.
/// When they have come to rest they stay, and so does the gold, until somebody ends it.
/// </summary>
public sealed class WinRow : RowMoment
{
    private sealed record Arm(Node limb, Node wrist, WinMoment.Place place, float sinks);

    private readonly List<Arm> arms = [];
    private Node[] men = [];
    private FadeGroup[] menGroups = [];
    private Vector2[] menAt = [];
    private WinMoment.Place[] places = [];
    private WinMoment.Plan? plan;
    private WinMoment.Side side;
    private Node card = null!, band = null!;
    private Label number = null!, word = null!;
    private bool settled;
    private double settledWash;

    public override bool isPlaying => plan != null;
    public WinMoment.Plan? Playing => plan;
    public WinMoment.Side Side => isPlaying ? side : WinMoment.Side.None;
    public bool Settled => isPlaying && Elapsed >= plan!.T;
    public int Men => men.Length;
    public Node Man(int n) => men[n];

    public static WinRow On(FieldFirstPage page) => On<WinRow>(page);

    /// <param name="number">The target that was chased, or the total that was defended.</param>
    /// <param name="who">The fielders to show; none after a chase.</param>
    /// <returns>False when it can't be shown.</returns>
    public bool Play(WinMoment.Side side, int number, List<Player>? who, SimulationSpeed speed, bool still)
    {
        End();
        art = ArtJson.OrNone(MilestoneArt.Load);
        if (art == null || side == WinMoment.Side.None) return false;
        if (side == WinMoment.Side.Chase)
        {
            if (page.OtherBatter(0) != 1 || page.Parts(0) is not { } first || page.Parts(1) is not { } second || !StandRow.Whole(first) || !StandRow.Whole(second)) return false;
            if (!art.Has("sleeve", "forearm", "bat", "sticker", "glove", "cuff")) return false;
            Begin(side, speed, still);
            StageChase(first, second, number);
        }
        else
        {
            if (!page.isBowling || page.Parts(2) is not { fill: { } fill } || page.fieldRow?.Get<Image>() is not { } field || who is not { Count: > 0 }) return false;
            Begin(side, speed, still);
            StageDefence(fill, field, who, number);
        }
        Apply(held ?? 0);
        return true;
    }

    protected override void Close()
    {
        (plan, places) = (null, []);
        arms.Clear();
    }

    protected override void Step()
    {
        if (isPlaying && settled) KeepPage(settledWash, 1 - settledWash); else base.Step();
    }

    private void Begin(WinMoment.Side side, SimulationSpeed speed, bool still)
    {
        (this.side, plan, start, settled) = (side, WinMoment.For(speed), StageClock.GameTime, false);
        held = still ? plan.poster : null;
        Open("win");
    }

    private void StageChase(FieldFirstPage.RowParts first, FieldFirstPage.RowParts second, int number)
    {
        Rect over = Both(InLayer(first.fill!.Node), InLayer(second.fill!.Node));
        FieldFirstPage.RowParts[] rows = [first, second];
        for (int k = 0; k < 2; k++)
        {
            Warm(rows[k].fill);
            Give(rows[k].card.Node);
            Give(page.RowRect(k)?.Child(FieldFirstPage.DIVIDER_NAME));
        }
        float room = MathF.Min(InLayer(first.card.Node).Right, InLayer(second.card.Node).Right) - over.x;
        Stand(over, room, WinMoment.Pair(room), [first.card.player!, second.card.player!], number);
    }

    private void StageDefence(Image bowlers, Image field, List<Player> who, int number)
    {
        Rect over = Both(InLayer(bowlers.Node), InLayer(field.Node));
        foreach (var row in new[] { bowlers, field })
        {
            Warm(row);
            foreach (var child in row.Node.Children)
                if (child != page.bowlingTab) Give(child);
        }
        Stand(over, over.width, WinMoment.Bunch(over.width, who.Count), who, number);
    }

    private void Stand(Rect over, float room, WinMoment.Place[] places, List<Player> who, int number)
    {
        card = Place("card", layer, over);
        card.Add<RectClip>();
        band = Light(card, over);
        this.number = Say("number", card, 24, MilestoneRow.GOLD, number.ToString(), bold: true);
        word = Say("words", card, 14, Color.White, WinMoment.WordsOf(side));
        LineUp(this.number, word, room / 2, over.height - (float)WinMoment.LINE_TOP, (float)WinMoment.WORD_GAP, room - 8);
        float half = word.Node.X + word.TextWidth + 3 - room / 2, foot = word.Node.Y - word.Node.Height;
        this.places = places = Array.ConvertAll(places, place => KeptClear(place, half, foot));
        (men, menGroups, menAt) = (new Node[places.Length], new FadeGroup[places.Length], new Vector2[places.Length]);
        foreach (int n in Enumerable.Range(0, places.Length).OrderBy(n => places[n].front))
        {
            menAt[n] = new(room / 2 + (float)places[n].at, 0);
            (men[n], menGroups[n]) = Bust("man " + n, card, who[n], (float)places[n].size, menAt[n]);
            Raise(places[n], men[n], who[n]);
        }
        this.number.Node.MoveLast();
        word.Node.MoveLast();
    }

    /// <summary>Bats and ball are waved without touching the words: who hardly reaches them is a little smaller, others step aside.</summary>
    /// <param name="half">Half the words' width.</param>
    private WinMoment.Place KeptClear(WinMoment.Place place, float half, float foot)
    {
        const float littleSmaller = .85f;
        if (place.holds is not (WinMoment.Holds.Bat or WinMoment.Holds.Ball)) return place;
        var held = art!.layers[place.holds == WinMoment.Holds.Bat ? "bat" : "ball"].rect;
        // Its inner corner where that comes closest.
        var corner = art.shoulder - new Vector2(0, (float)place.lift)
            + Turned(art.wrist - art.shoulder + Turned(held.Min - art.wrist, -(float)(WinMoment.SWING * WinMoment.WHIP)), (float)(place.lean - WinMoment.SWING));
        float size = (float)place.size, inner = (corner.X / art.frame - .5f) * size, tip = (1 - corner.Y / art.frame) * size + (float)WinMoment.HOP_UP;
        return tip <= foot ? place
            : foot / tip > littleSmaller ? place with { size = size * foot / tip }
            : place with { at = place.at + Math.CopySign(Math.Max(0, half - Math.Abs(place.at) - inner), place.at) };
    }

    /// <summary>Clockwise, with y down.</summary>
    private static Vector2 Turned(Vector2 at, float degrees) => Vector2.Transform(at, Matrix3x2.CreateRotation(degrees * MathF.PI / 180));

    private void Raise(WinMoment.Place place, Node man, Player player)
    {
        string[] hand = place.holds switch
        {
            WinMoment.Holds.Bat => ["bat", "sticker", "glove", "cuff"],
            WinMoment.Holds.Ball => ["ball", "fingers"],
            WinMoment.Holds.Glove => ["fist", "cuff"],
            _ => [],
        };
        string[] limb = place.lift > 0 ? ["upper", "sleeve", "forearm"] : ["sleeve", "forearm"];
        if (hand.Length == 0 || !art!.Has(hand) || !art.Has(limb)) return;
        float scale = (float)place.size / art.frame;
        var arm = new Node("arm", man) { Anchor = new(place.mirrored ? 1 : 0, 1), Pivot = new(0, 1), Growth = default, Position = default, Scale = new(place.mirrored ? -scale : scale, scale) };
        var shoulder = MilestoneArms.Pivot("limb", arm, art.shoulder);
        foreach (var name in limb) MilestoneArms.Picture(shoulder, art.layers[name], art.shoulder, KitOf(player), SkinOf(player));
        var wrist = MilestoneArms.Pivot("wrist", shoulder, art.wrist - art.shoulder);
        foreach (var name in hand) MilestoneArms.Picture(wrist, art.layers[name], art.wrist, KitOf(player), SkinOf(player));
        arms.Add(new(shoulder, wrist, place, art.Sinks(limb.Concat(hand).Select(name => art.layers[name]))));
    }

    protected override void Apply(double t)
    {
        var f = plan!.At(t);
        KeepPage(f.wash, 1 - f.wash);
        band.X = bandWide * (float)f.sweep;
        for (int n = 0; n < men.Length; n++)
        {
            men[n].Position = menAt[n] + new Vector2((float)(f.apart * places[n].way), 0);
            men[n].Scale = Stretched(new((float)f.faceSize), (float)(WinMoment.HOP_UP * plan.Jump(n, t) / places[n].size));
            menGroups[n].Opacity = (float)f.faceShow;
        }
        foreach (var arm in arms)
        {
            double down = (1 - f.raise) * arm.sinks - f.raise * arm.place.lift;
            arm.limb.Position = new(art!.shoulder.X, -(art.shoulder.Y + (float)down));
            arm.limb.Turn = -(float)(WinMoment.SWING * f.wave + f.raise * arm.place.lean);
            arm.wrist.Turn = -(float)(WinMoment.SWING * WinMoment.WHIP * f.wave);
        }
        (number.Node.Scale, number.DrawOpacity, word.DrawOpacity) = (new((float)f.numberSize), (float)f.numberShow, (float)f.word);
        settled = held != null || (t >= plan.T && t - WinMoment.LAG * men.Length >= plan.still);
        settledWash = f.wash;
    }
}
