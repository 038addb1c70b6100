/*
 * Keeps the state and the clock of the card crowd. Each step hands the seconds since Begin to
 * Advance, which sets the brightness, starts the first design, ends a change that has run its
 * time, turns to the next design or lets single cards dip. The quads lie in three layers, the
 * crowd, the cards held up and the dipping cards, so that a step redraws only what moved. Show,
 * Next and WordsBelow alter the same state between steps. Begin makes the two upper layers, so it
 * must run before anything that redraws or lights them.
 */
using System.Numerics;
using System.Text.Json;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The crowd of the title page: some four thousand people, each with a card. Together the cards spell a
/// design, turn to the next in a wave from left to right, and dip now and then because arms get tired.
/// The stand's lines are in StartMenuCards.Stand.cs, the drawing in StartMenuCards.Drawing.cs.
/// </summary>
public sealed partial class StartMenuCards : SmoothQuads, IPressed
{
    /// <summary>
    /// Seconds. A change takes 1.3 + .22 + .32 = 1.84 for the whole crowd, while Hold counts from
    /// the end of the sweep alone: designs follow each other 1.3 + 5.2 = 6.5 apart.
    /// </summary>
    public const double First = 2, Sweep = 1.3, RowLag = .22, Flip = .32, Changing = Sweep + RowLag + Flip, Hold = 5.2;
    /// <summary>
    /// Seconds. Dips start .05 to .14 apart and last .7 each, so about seven are under way at any
    /// time.
    /// </summary>
    public const double DipEvery = .05, DipSpread = .09, DipLasts = .7, DipsAfter = .4;
    public const float Unlit = .22f;
    private const int Columns = StartMenuCardDesigns.Columns, Rows = StartMenuCardDesigns.Rows;

    private struct Dip { public double at; public int seat; }

    /// <summary>
    /// A null value is kept too: it marks a picture that couldn't be had, so that Load doesn't try
    /// again.
    /// </summary>
    private readonly Dictionary<string, StartMenuCardDesigns.Picture?> pictures = [];
    /// <summary>
    /// Lives on from one Show to the next, so a design that returns needn't be painted again; only
    /// WordsBelow empties it.
    /// </summary>
    private readonly Dictionary<string, StartMenuCardDesigns.Painted> painted = [];
    /// <summary>
    /// A shortcut before painted, by the design itself; Show empties it so that it doesn't gather
    /// designs of former lists.
    /// </summary>
    private readonly Dictionary<StartMenuCardDesigns.Design, StartMenuCardDesigns.Painted> paintedFor = [];
    private readonly List<Dip> dips = [];
    private readonly SeededRandom random = new(20261013);

    private SmoothQuads heldUp = null!, dipping = null!;
    private List<StartMenuCardDesigns.Design> designs = [];
    /// <summary>
    /// At rest only up is set; during a change coming is set and up is null, with going as what it
    /// replaces, null when the cards rise from nothing. All three null means no cards.
    /// </summary>
    private StartMenuCardDesigns.Design? up, coming, going;
    private string shownKey = "";
    private int index;
    private double started, now, changeAt, nextAt, nextDip;
    /// <summary>
    /// Below any real level, so the first call of Lit always sets the colours.
    /// </summary>
    private float light = -1;
    private bool still, wordsBelow, crowdDrawnFull;

    public override bool TakesTaps { get; set; } = true;

    /// <summary>The design held up or being turned to.</summary>
    public StartMenuCardDesigns.Design? Showing => coming ?? up;

    public int SeatCount => seats.Length;

    public void Begin()
    {
        Place();
        Fills = FillCrowd;
        // Both layers must stand before Advance below, since Lit colours them along with the
        // crowd.
        heldUp = Layer("Cards held up", FillCards);
        dipping = Layer("Cards dipping", FillDips);
        started = MotionClock.Now;
        Advance(0);
    }

    private SmoothQuads Layer(string name, Action fill)
    {
        // Fills this node and shares its pivot, so that the layers lie on each other.
        var node = new Node(name, Node) { Pivot = Node.Pivot };
        node.Fill();
        return node.Add(new SmoothQuads { Fills = fill });
    }

    protected override void Step() => Advance(MotionClock.Now - started);

    public void PointerDown(PointerEvent e) => Next();

    public override bool AcceptsTap(Vector2 local)
    {
        // Turns the tap from the node's rectangle, y up, into the frame's pixels, y down, in which
        // OnStand measures. The middle of the rectangle becomes CropLeft + CropWidth / 2 and
        // CropTop + CropHeight / 2.
        var r = Node.Rect;
        return Showing != null && OnStand(CropLeft + CropWidth * (local.X - r.x) / r.width, CropTop + CropHeight * (r.Top - local.Y) / r.height);
    }

    // ---- what is shown --------------------------------------------------------------------------

    /// <summary>The designs to show in turn; none sends the crowd home.</summary>
    public void Show(List<StartMenuCardDesigns.Design> wanted)
    {
        // The same designs in the same order leave the running show alone. An empty list gives the
        // empty key that shownKey starts with, so a first call without designs does nothing.
        string key = string.Join('/', wanted.Select(design => design.Key));
        if (key == shownKey) return;
        shownKey = key;
        paintedFor.Clear();
        designs = wanted;
        foreach (var design in designs) Load(design);
        index = 0;
        // With designs but nothing up yet, none of these branches applies: Advance starts the
        // first one when its time comes.
        if (designs.Count == 0) { up = coming = going = null; RedrawAll(); }
        else if (still) { up = designs[0]; RedrawAll(); }
        else if (Showing != null) ChangeTo(designs[0]);
    }

    /// <summary>Puts the designs' words under the picture, for when the title covers the upper rows.</summary>
    public void WordsBelow(bool below)
    {
        if (below == wordsBelow) return;
        wordsBelow = below;
        // The paintings depend on where the words go but their keys don't tell it, so they must
        // go. The pictures may stay, as PictureKey tells the two layouts apart.
        painted.Clear();
        paintedFor.Clear();
        foreach (var design in designs) Load(design);
        RedrawAll();
    }

    public void Next()
    {
        if (designs.Count < 2 || Showing == null || still) return;
        index = (index + 1) % designs.Count;
        ChangeTo(designs[index]);
    }

    /// <summary>The first design at once, fully lit, and nothing moves.</summary>
    public void Still()
    {
        // From here on Advance only notes the time, and Show swaps designs without a wave.
        still = true;
        coming = going = null;
        up = designs.Count > 0 ? designs[0] : null;
        Lit(1);
        RedrawAll();
    }

    public void Advance(double t)
    {
        now = t;
        if (still || seats.Length == 0) return;
        Lit(Unlit + (1 - Unlit) * StartMenuNight.LightsLevel(t));
        if (designs.Count > 0 && Showing == null && t >= First)
        {
            index = 0;
            going = null;
            coming = designs[0];
            // A little late still starts on time: the wave is then under way already.
            changeAt = t - First < .5 ? First : t;
            // Started at 2, the first change is followed by the next at 2 + 1.3 + 5.2 = 8.5.
            nextAt = changeAt + Sweep + Hold;
        }
        if (coming != null)
        {
            // The last card has turned 1.84 after changeAt. Dips begin .4 later.
            if (t - changeAt >= Changing)
            {
                up = coming;
                going = coming = null;
                RedrawAll();
                nextDip = t + DipsAfter;
                return;
            }
            heldUp.Redraw();
            // When both designs keep every seat filled, only the cards change and the crowd
            // beneath can stay as drawn.
            if (going == null || going.emptySeats || coming.emptySeats) Redraw();
        }
        else if (up != null)
        {
            if (designs.Count > 1 && t >= nextAt) Next();
            else Dips(t);
        }
    }

    private void ChangeTo(StartMenuCardDesigns.Design design)
    {
        // A change that is cut short goes on from the design it was turning to; the one before
        // that is dropped.
        going = coming ?? up;
        coming = design;
        up = null;
        changeAt = now;
        nextAt = now + Sweep + Hold;
        RedrawAll();
    }

    private void Lit(float level)
    {
        // Skips differences too small to see, so the colours aren't set anew in each step once the
        // lights are up.
        if (MathF.Abs(level - light) <= 1e-6f * MathF.Max(level, MathF.Abs(light))) return;
        light = level;
        Color = heldUp.Color = dipping.Color = new(level, level, level);
    }

    private void Dips(double t)
    {
        // After a pause of more than a second the missed dips are left out; ten seconds would
        // otherwise start about a hundred at once.
        if (t - nextDip > 1) nextDip = t;
        int before = dips.Count;
        // Each dip gets the time it was due, not t, so that a late step finds it already under
        // way.
        for (; t >= nextDip; nextDip += DipEvery + DipSpread * random.NextDouble()) dips.Add(new() { at = nextDip, seat = random.Next(seats.Length) });
        dips.RemoveAll(dip => t - dip.at > DipLasts);
        // Counts the dips from before as well: when the last one ends, the layer must be drawn
        // once more to clear it.
        if (before + dips.Count > 0) dipping.Redraw();
    }

    private void RedrawAll()
    {
        dips.Clear();
        // The crowd is left as it is only if it was drawn full and is to be full again.
        if (!crowdDrawnFull || !CrowdFull) Redraw();
        heldUp.Redraw();
        dipping.Redraw();
    }

    /// <summary>
    /// During a change both designs must fill the seats; with nothing up, or nothing going, the
    /// answer is false.
    /// </summary>
    private bool CrowdFull => coming == null ? up is { emptySeats: false } : going is { emptySeats: false } && !coming.emptySeats;

    // ---- pictures and paintings --------------------------------------------------------------------

    private string PictureKey(StartMenuCardDesigns.Design design) => design.picture + (wordsBelow ? "|below" : "");

    private void Load(StartMenuCardDesigns.Design design)
    {
        if (design.picture == null || pictures.ContainsKey(PictureKey(design))) return;
        StartMenuCardDesigns.Picture? picture = null;
        try
        {
            picture = StartMenuCardDesigns.Sample(CareerSprites.CrestOnColour(design.picture), StartMenuCardDesigns.PictureRows(wordsBelow));
            if (picture != null) picture = StartMenuCardDesigns.Rimmed(picture);
        }
        catch (Exception error) { Log.Warning($"[StartMenuCards] {design.picture}: {error.Message}"); }
        // Reached after a failure too, with null, which Painted then makes up for.
        pictures[PictureKey(design)] = picture;
    }

    private StartMenuCardDesigns.Painted? Painted(StartMenuCardDesigns.Design? design)
    {
        if (design == null) return null;
        if (paintedFor.TryGetValue(design, out var known)) return known;
        if (!painted.TryGetValue(design.Key, out known))
        {
            var picture = design.picture == null ? null : pictures.GetValueOrDefault(PictureKey(design));
            var drawn = design;
            // Without its picture and without a big word the design would lack its main part, so a
            // copy takes the last word of its top line as the big one. The result is kept under
            // the first design's key.
            if (design is { picture: not null, big: null } && picture == null)
                drawn = new()
                {
                    top = design.top, big = StartMenuCardDesigns.LastWord(design.top ?? ""), colour = design.colour,
                    gold = design.gold, stars = design.stars, emptySeats = design.emptySeats,
                };
            painted[design.Key] = known = StartMenuCardDesigns.Paint(drawn, picture, wordsBelow);
        }
        return paintedFor[design] = known;
    }

    /// <summary>Whether a title whose foot lies at this height of the backdrop's parent covers the row of words, once the view has come near.</summary>
    public static bool TitleCoversWords(Node media, float titleFoot)
    {
        // The middle of the frame's 1080 pixels; the row's height is measured there, from the
        // first tier's depth shared among its rows.
        const float middle = 540;
        float row = (Along(TierBottom[0], middle) - StandTop(middle)) / TierRows[0];
        float y = StandTop(middle) + row * StartMenuCardDesigns.WordsRow;
        var r = media.Rect;
        // The row's share of the crop, counted from the rectangle's top, becomes a height with y
        // up. That is scaled by PushTo, as at the end of the push, and moved by the node's own
        // place into its parent. A foot lower than this covers the words.
        return titleFoot < (r.height + r.y - r.height * (y - CropTop) / CropHeight) * StartMenuNight.PushTo + media.Y;
    }

    private static string[] LightRows() =>
        Resources.Text("StartMenu/night-light") is { } text && JsonSerializer.Deserialize<string[]>(text) is { Length: Rows } rows ? rows : [];
}
