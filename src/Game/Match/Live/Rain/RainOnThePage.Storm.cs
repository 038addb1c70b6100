/*
 * Draws the lightning of a stoppage on top of the rain. Storm needs the overlay that Pour makes:
 * it builds the light, the veil and the clipped band for the bolts, and takes the list of strikes.
 * From then on Step hands PaintStorm the seconds since the pour; it sets off the strikes that are
 * due, fades the bolts and works out one flash from them. LateStep calls PlaceBolts so that the
 * band follows the page below. StormOver ends it all, from Ease, from Clear and before a new
 * storm.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Lightning: bolts out of the clouds, and a flash over the page.</summary>
public sealed partial class RainOnThePage
{
    private sealed record Bolt(float at, FadeGroup fade);

    private readonly List<Bolt> bolts = [];
    private List<RainStorm.Strike> strikes = [];
    /// <summary>
    /// Index of the next strike to fall, so it only goes up during a storm: with 3 strikes and
    /// struck at 1, two are to come.
    /// </summary>
    private int struck;
    private Node? stormNode;
    private Node boltsNode = null!, boltsClip = null!;
    private Image stormLift = null!, stormVeil = null!;
    private RainBeyond liftBeyond = null!, veilBeyond = null!;

    public bool isStorm => stormNode != null;
    public int strikesToCome => strikes.Count - struck;
    public int boltsShowing => bolts.Count;

    /// <summary>How bright the flash is now.</summary>
    public float stormLight { get; private set; }

    /// <param name="strikes">In the order in which they fall.</param>
    public void Storm(List<RainStorm.Strike>? strikes)
    {
        if (strikes is not { Count: > 0 } || overlay == null) return;
        // Must come before the new list is stored, as it puts an empty one in its place.
        StormOver();
        this.strikes = strikes;
        stormNode = new Node("storm", overlay).Fill();
        stormNode.MoveAfter(drops.Node);
        stormLift = Layer("light");
        stormLift.Material = Material.Lightning();
        stormVeil = Layer("veil");
        liftBeyond = new Node("beyond", stormLift.Node).Fill().Add(new RainBeyond { Material = stormLift.Material });
        veilBeyond = new Node("beyond", stormVeil.Node).Fill().Add(new RainBeyond());
        boltsNode = new("bolts", stormNode) { Anchor = new(0, 1), Pivot = new(0, 1) };
        boltsClip = new("band", boltsNode) { AnchorMin = new(0, 1), AnchorMax = new(1), Pivot = new(0, 1) };
        boltsClip.Add<RectClip>();
        PlaceBolts();

        Image Layer(string name) => new Node(name, stormNode) { On = false }.Fill().Add(new Image { TakesTaps = false });
    }

    private void StormOver()
    {
        // The layers and bolts are children of this node and go with it, so the list of bolts only
        // has to be emptied.
        stormNode?.Destroy();
        (stormNode, strikes, struck, lit, stormLight) = (null, [], 0, 0, 0);
        bolts.Clear();
    }

    private Node StormPage => skyPage is { Exists: true } page ? page : ux.Find<FieldFirstPage>(withOff: true)?.page ?? overlay!;

    /// <summary>The part of the page that bolts may fill, from its upper edge, y down.</summary>
    private (float Top, float Bottom) StormGround(Node page)
    {
        // Without a laid out field band the fixed limits hold. Otherwise the band's edges do, and
        // a commentary card can only raise the lower one.
        if (page.Get<FieldFirstPage>() is not { fieldBand: { } band } layout) return (RainStorm.BOX_TOP, RainStorm.BOX_BOTTOM);
        float Down(Node node, float y) => page.Rect.Top - node.PointIn(page, new(0, y)).Y;
        float top = Down(band, band.Rect.Top) + RainStorm.BAND_TOP, bottom = Down(band, band.Rect.y) - RainStorm.BAND_FOOT;
        if (layout.commentary?.cardRect is { } card) bottom = MathF.Min(bottom, Down(card, card.Rect.Top) - FieldFirstPage.TAB_HEIGHT - RainStorm.ABOVE_TAB);
        return (top, bottom);
    }

    private void PlaceBolts()
    {
        if (stormNode == null) return;
        var page = StormPage;
        var corner = page.PointIn(stormNode, new(page.Rect.x, page.Rect.Top));
        boltsNode.Position = corner - new System.Numerics.Vector2(stormNode.Rect.x, stormNode.Rect.Top);
        // Bolts are laid out in the page's units, so the page's scale relative to the overlay is
        // put on here; the floor avoids dividing by zero.
        boltsNode.Scale = new(page.WorldScale.X / MathF.Max(overlay!.WorldScale.X, 1e-4f));
        boltsNode.Size = page.Size;
        var (top, bottom) = StormGround(page);
        boltsClip.OffsetMin = new(0, -(bottom + RainStorm.EDGE));
        // The band begins 5 above the top, and Strike moves the lines down by as much: with top at
        // 100 the band hangs at -95 and the lines at +95, which is the page's corner again.
        boltsClip.OffsetMax = new(0, -(top - 5));
    }

    private void PaintStorm(float since)
    {
        if (stormNode == null) return;
        while (struck < strikes.Count && since >= strikes[struck].at) Strike(strikes[struck++]);
        float flash = 0;
        // Backwards, so that removing a bolt doesn't shift those still to be visited.
        for (int i = bolts.Count - 1; i >= 0; i--)
        {
            var bolt = bolts[i];
            float milliseconds = (since - bolt.at) * 1000;
            if (milliseconds >= RainStorm.STRIKE_SECONDS * 1000) { bolt.fade.Node.Destroy(); bolts.RemoveAt(i); continue; }
            bolt.fade.Opacity = RainStorm.BoltAt(milliseconds);
            // The brightest bolt counts, not the sum: .6 and .3 together give .6.
            flash = MathF.Max(flash, RainStorm.FlashAt(milliseconds));
        }
        (stormLight, lit) = (flash, RainStorm.CLOUD * flash);
        stormLift.Node.On = stormVeil.Node.On = flash > 0;
        stormLift.Color = liftBeyond.Color = Color.White.WithAlpha(flash);
        stormVeil.Color = veilBeyond.Color = RainStorm.LIGHT.WithAlpha(RainStorm.VEIL * flash);
    }

    private void Strike(RainStorm.Strike hit)
    {
        PlaceBolts();
        var page = StormPage;
        var (top, bottom) = StormGround(page);
        var bolt = new Node("bolt", boltsClip).Fill();
        bolts.Add(new(hit.at, bolt.Add(new FadeGroup { Opacity = 0, TakesTaps = false, Interactable = false })));
        // Too little height for a fork: the bolt is already listed, so the flash still comes.
        if (bottom - top < RainStorm.ROOM) return;
        var fork = RainStorm.BoltFor(hit, page.Width, CloudMiddle(hit.cloud, page.Width), RainClouds.CLOUDS[hit.cloud].side, top, bottom);
        // The page's upper left corner lies above the band's.
        new Node("lines", bolt) { Anchor = new(0, 1), Pivot = new(0, 1), Growth = page.Size, Position = new(0, top - 5) }.Add(new LightningBolt(fork));
    }
}
