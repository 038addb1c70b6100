using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Players who were paid for: the old tiles turn over to the new ones, and the card changes with the first of them.</summary>
public sealed partial class MarketView
{
    private const float BackMark = 46, BackMarkTop = 17;

    private sealed class Flipping
    {
        public required List<Player> old;
        public required HashSet<Player> signed;
        public required Player was;
        public required double start;

        /// <summary>The new player stands on the card.</summary>
        public bool arrived;
    }

    /// <summary>The sides of one tile, of which one shows, and the shadow over it while it turns.</summary>
    private sealed record FlipTile(Node cell, Node[] sides, Image shade);

    private Flipping? flip;

    /// <param name="signedBefore">Who of the old ones had signed: the draw has forgotten it.</param>
    public void Flip(List<Player> players, HashSet<Player> signedBefore)
    {
        var (old, was) = (shown, Picked);
        Show(players, dealIn: true);
        if (ReducedMotion.Enabled || was == null || !old.Contains(was) || old.Count != players.Count) return;
        deal = false;
        flip = new() { old = old, signed = signedBefore, was = was, start = MotionClock.Now };
    }

    private bool IsSigned(Player player) => flip?.signed.Contains(player) == true || game.market.isSigned(player);

    private void FinishFlip()
    {
        if (flip == null) return;
        slide = !flip.arrived;
        flip = null;
        MarkForLayout();
    }

    /// <summary>While another tab was shown nothing turned: the new players stand there at once.</summary>
    protected override void SwitchedOn() => FinishFlip();

    private void DrawFlip(Flipping flip, Node card, float y)
    {
        var veil = SuperOverDraw.Fill("veil", column, Color.Clear, Side, cardTop, width - 2 * Side, padTop + stageTall + InfoTall + padBottom);
        var tiles = shown.Select((player, i) =>
        {
            var cell = new Node("flip_" + i, column).Place((TileWidth + TileGap) * i + Side, y, TileWidth, StripTall);
            var before = DrawFace("old", cell, flip.old[i], flip.old[i] == flip.was, IsSigned(flip.old[i]), 0, 0).Node;
            var back = SuperOverDraw.Fill("back", cell, Palette.Sunk, 0, 0, TileWidth, StripTall).Node;
            SuperOverDraw.Picture("mark", back, Prefabs.loadSprite("sprites/silhouette"), (TileWidth - BackMark) / 2, BackMarkTop, BackMark).Color = Palette.Card;
            var after = DrawFace("new", cell, player, player == Picked, false, 0, 0).Node;
            return new FlipTile(cell, [before, back, after], SuperOverDraw.Fill("shade", cell, Color.Clear, 0, 0, TileWidth, StripTall));
        }).ToArray();
        // A tap anywhere is impatience, but for one on a tab.
        var over = new Node("flip_tap", Node).Fill(top: Tabs);
        over.Add(new Image { Color = Color.Clear });
        over.Add(new Button { ShowsStates = false }).OnClick(FinishFlip);
        flip.arrived = false;
        Run(Turn(flip, card, veil, tiles));
    }

    private IEnumerator Turn(Flipping flip, Node card, Image veil, FlipTile[] tiles)
    {
        float stageAt = MarketFlip.StageAt(tiles.Length);
        Action<float>? slidesIn = null;
        for (float t = 0; t < stageAt + SlideIn;)
        {
            t = (float)(MotionClock.Now - flip.start);
            for (int i = 0; i < tiles.Length; i++) Pose(tiles[i], MarketFlip.At(i, tiles.Length, t));
            if (t < stageAt) veil.Color = Palette.Page.WithAlpha(MarketFlip.VeilAt(t));
            else if (!flip.arrived)
            {
                flip.arrived = true;
                veil.Node.Destroy();
                card.Destroy();
                slidesIn = SlidesIn(DrawPlayer(Picked!, slides: false).Named("hero")!);
            }
            slidesIn?.Invoke(Math.Clamp((t - stageAt) / SlideIn, 0, 1));
            yield return null;
        }
        FinishFlip();
    }

    private static void Pose(FlipTile tile, MarketFlip.Pose pose)
    {
        for (int side = 0; side < tile.sides.Length; side++) tile.sides[side].On = side == (int)pose.side;
        tile.cell.Scale = new(MathF.Cos(pose.turn * MathF.PI / 2), 1);
        tile.shade.Color = Color.Black.WithAlpha(pose.turn * MarketFlip.Shade);
    }
}
