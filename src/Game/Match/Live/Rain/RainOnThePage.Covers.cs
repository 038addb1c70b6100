/*
 * Lays the covers over the square and takes them off, sends the ground staff away, and paints the
 * wet ground and the roller. BuildCovers makes a node for each piece, and MoveCovers turns the
 * clock into a time of the laying or taking off, which PlaceCovers hands to pieces and men alike.
 * They share one routine, coversMotion, so LiftCovers and StaffAway stop the running one before
 * they start theirs. Ground and roller keep little more than start times, -1 for not begun, from
 * which PaintGround and PaintSopper work out the picture at each call.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Covers and the men who drag them, the soaking ground, and the roller that dries it.</summary>
public sealed partial class RainOnThePage
{
    private sealed record Laid(RainCovers.Piece piece, Node node, FadeGroup fade);

    private readonly List<Laid> pieces = [];
    private Field? coveredField;
    private RainCovers? covers;
    private Node? coversNode;
    private GroundStaffView? staffView;
    private RainSplashes? splashes;
    private Routine? coversMotion;

    private WetGround? wet;
    private WetSurroundings? around;
    private bool groundSettled, coversBefore;
    private double soakFrom, driedFrom = -1, sopFrom = -1, dustAt = -1;
    /// <summary>
    /// coveredAt counts from soakFrom, as SoakUnderCovers takes the lesser of it and the seconds of
    /// soaking.
    /// </summary>
    private float soakBuild, coveredAt;
    private RainSopper? sopper;
    private SopperView? sopperView;

    /// <summary>The pitch waits for its sawdust until the rain is over.</summary>
    public bool holdsSawdust { get; private set; }
    public WetGround? ground => wet;
    public GroundStaffView? groundStaff => staffView;
    /// <summary>
    /// Goes on counting after the roller's view is gone, because PaintGround still waits for the
    /// drain that follows the lap.
    /// </summary>
    public float sopperFor => sopFrom < 0 ? -1 : (float)(Now - sopFrom);

    public void HoldSawdust() => holdsSawdust = true;

    /// <summary>The ground stays as wet as it looks now.</summary>
    public void SettleGround() => groundSettled = true;

    // ---- covers -------------------------------------------------------------------------------

    private void BuildCovers(float coversIn, bool alreadyOn)
    {
        coversNode = new("covers", overlay) { Growth = default, Position = default };
        coversNode.MoveFirst();
        pieces.Clear();
        covers = ArtJson.OrNone(RainCovers.Load);
        if (covers == null) return;
        // Rings wait until the covers lie: with coversIn 3 and covers.on 5 they begin after 8
        // seconds, or at once if the covers were on before.
        double onAt = Now + (alreadyOn ? 0 : coversIn + covers.on);
        foreach (var piece in covers.pieces)
        {
            var node = new Node(piece.name, coversNode) { Growth = default, Position = default };
            // The picture hangs by its upper left corner, and y turns from down to up: a box at
            // (-40, -30) puts it at (-40, 30). The parent node stays free for the drag, so picture
            // and ripples move together.
            new Node("picture", node) { Pivot = new(0, 1), Growth = piece.box.Size, Position = new(piece.box.x, -piece.box.y) }
                .Add(new Image { Sprite = Prefabs.loadSprite(RainCovers.ROOT + piece.name), TakesTaps = false });
            Middle("ripples", node).Add(new RainSplashes(onAt, covers.rippleSeconds, piece.ripples));
            pieces.Add(new(piece, node, node.Add(new FadeGroup { TakesTaps = false, Interactable = false })));
        }
        splashes = Middle("rain on the covers", coversNode)
            .Add(new RainSplashes(onAt, covers.ringSeconds, covers.splashes.ConvertAll(s => new RainCovers.Ripple(new(s.X, s.Y), new(covers.ringRadius), s.Z))));
        staffView = GroundStaffView.On(coversNode, covers);
        // A huge time clamps each move to its end, so covers that were on before lie home at once.
        // Otherwise the time starts below zero and the pieces wait off the square.
        PlaceCovers(alreadyOn ? float.MaxValue : -coversIn, false, -1);
        if (!alreadyOn) coversMotion = Run(MoveCovers(false, coversIn));

        static Node Middle(string name, Node parent) => new(name, parent) { Growth = default, Position = default };
    }

    /// <summary>
    /// A piece's place follows from t alone, not from the paint before, so a jump to any time
    /// works. The men also get the seconds since the last paint, or -1 where there is none to count
    /// from.
    /// </summary>
    private void PlaceCovers(float t, bool off, float seconds)
    {
        foreach (var laid in pieces)
        {
            var drag = covers!.DragAt(laid.piece, t, off);
            laid.node.Position = new(drag.at.X, -drag.at.Y);
            laid.fade.Opacity = drag.shows;
        }
        staffView?.Paint(t, off ? GroundStaff.Clock.Off : GroundStaff.Clock.On, seconds);
    }

    private IEnumerator MoveCovers(bool off, float after)
    {
        double start = Now + after;
        float length = off ? covers!.off : covers!.on;
        for (float seconds = -1; ; seconds = (float)StageClock.GameDelta)
        {
            float t = (float)(Now - start);
            PlaceCovers(t, off, seconds);
            // Tested after painting, so the last paint is at or past the full length and a slow
            // frame can't leave the pieces short of their end.
            if (t >= length) yield break;
            yield return null;
        }
    }

    private void LiftCovers()
    {
        if (covers == null || pieces.Count == 0) return;
        coversMotion?.Stop();
        // These rings hang on coversNode and not on a piece, so they would stay behind while the
        // covers slide away.
        if (splashes != null) splashes.Node.On = false;
        coversMotion = Run(MoveCovers(true, 0));
    }

    /// <summary>No more play: the men go, and the covers stay.</summary>
    public void StaffAway()
    {
        if (staffView == null || overlay == null) return;
        // coversMotion isn't cleared when a motion ends, so this also runs after a finished
        // laying, where it changes nothing. A laying cut short would leave covers halfway; the
        // huge time puts them home.
        if (coversMotion != null)
        {
            coversMotion.Stop();
            PlaceCovers(float.MaxValue, false, -1);
        }
        coversMotion = Run(Leave());

        IEnumerator Leave()
        {
            double start = Now;
            float length = GroundStaff.Busy(covers, GroundStaff.Clock.Away);
            for (float seconds = -1; ; seconds = (float)StageClock.GameDelta)
            {
                float t = (float)(Now - start);
                staffView.Paint(t, GroundStaff.Clock.Away, seconds);
                if (t > length) yield break;
                yield return null;
            }
        }
    }

    /// <summary>They are drawn over the rain's wash, yet lie on the field.</summary>
    private void KeepCovers()
    {
        if (coversNode == null || coveredField is not { Exists: true, players: { } players }) return;
        // Follows the field as it moves or zooms: the offset is taken between the two centres, and
        // the scale is the ratio of world scales, so 1.5 on the field over .5 on the overlay gives
        // 3. The floor of 1e-4 keeps a zero scale from dividing.
        coversNode.Position = players.PointIn(overlay!, players.Rect.Centre) - overlay!.Rect.Centre;
        coversNode.Scale = new(players.WorldScale.X / MathF.Max(overlay.WorldScale.X, 1e-4f));
    }

    // ---- ground -------------------------------------------------------------------------------

    private void PaintGround()
    {
        if (wet == null || groundSettled || ArtJson.OrNone(RainGround.Load) is not { } rules) return;
        float t = (float)(Now - soakFrom), dried = driedFrom < 0 ? 0 : rules.DriedAfter((float)(Now - driedFrom)), lap = sopperFor;
        wet.Paint(rules.SoakAfter(t, soakBuild), rules.SoakUnderCovers(t, coveredAt, coversBefore, soakBuild), dried, t - soakBuild, raining: driedFrom < 0, lap);
        around ??= WetSurroundings.On(Stands, rules.tone);
        around?.Paint(rules.SoakAfter(t, soakBuild) * (1 - dried));
        // The wet layer goes only when the grass is dry and the roller, if one is out, has had its
        // lap and its drain: with 6 and 2 seconds, not before 8.
        if (dried < 1 || (lap >= 0 && sopper != null && lap < sopper.seconds + sopper.drain)) return;
        RemoveWet();
    }

    // ---- roller and sawdust ---------------------------------------------------------------------

    private MatchPitch? Pitch => coveredField is { Exists: true } live ? live.Node.Child("pitch")?.Get<MatchPitch>() : null;

    private void SopperOut()
    {
        sopper = ReducedMotion.Enabled ? null : ArtJson.OrNone(RainSopper.Load);
        sopperView = SopperView.On(coveredField, sopper);
        // Without a roller nothing would ever set dustAt, so the sawdust is freed here. The lines
        // below rely on a view existing only together with a sopper.
        if (sopperView == null) { FreeSawdust(); return; }
        sopFrom = Now;
        dustAt = Now + sopper!.sawdustAfter;
        sopperView.Paint(sopper.At(0));
    }

    private void PaintSopper()
    {
        // Comes before the test for the view, so sawdust due later than the end of the lap still
        // falls. Setting dustAt back to -1 makes it fall once.
        if (dustAt >= 0 && Now >= dustAt)
        {
            (holdsSawdust, dustAt) = (false, -1);
            Pitch?.ScatterSawdust();
        }
        if (sopperView == null) return;
        if (sopperFor < sopper!.seconds) { sopperView.Paint(sopper.At(sopperFor)); return; }
        sopperView.Remove();
        sopperView = null;
    }

    private void FreeSawdust()
    {
        holdsSawdust = false;
        Pitch?.SawdustFree();
    }
}

/// <summary>Rings of drops that burst on the covers, each growing and fading, again and again.</summary>
public sealed class RainSplashes(double from, float seconds, List<RainCovers.Ripple> rings) : PenGraphic
{
    protected override void Draw(Pen pen, Rect rect)
    {
        foreach (var ring in rings)
        {
            double since = (StageClock.GameTime - from - ring.delay) / seconds;
            if (since < 0) continue;
            // The ring grows fast and then slows: halfway through a round, left is .5 and grown
            // .75, which gives 1.025 of the radii and an alpha of .225.
            float left = 1 - (float)(since - Math.Floor(since)), grown = 1 - left * left;
            var radii = ring.radii * (.2f + 1.1f * grown);
            pen.Arc(new(ring.at.X, -ring.at.Y), radii, 0, 360, .7f, Color.White.WithAlpha((1 - grown) * .9f));
        }
    }
}
