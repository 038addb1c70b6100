/*
 * Draws one textured square for each fan that PinkPiece gives a cell, all in one mesh. Without a
 * wedge to follow, the whole list is drawn at full strength and changes only through Set. Once
 * Follow has given it a wedge, a fan shows only inside that wedge or where a followed patch covers
 * him, and Step compares both with what Fill last recorded to decide whether to lay the mesh anew.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The fans in pink, each a small picture over his seat. The seated crowd shows all of them; the standing one
/// follows the cheer and shows those who are on their feet.
/// </summary>
public sealed class StadiumPinkCrowd : MeshGraphic
{
    private readonly record struct Piece(Vector2 at, int cell);

    private readonly List<Piece> pieces = [];
    private readonly List<StadiumPatches> patches = [];
    /// <summary>
    /// Runs parallel to patches: entry i is the change count of patch i when the mesh was last
    /// laid.
    /// </summary>
    private readonly List<int> shownChanges = [];
    private StadiumArt.PinkCrowdLook? look;
    private StadiumWedge? standing;
    private float shownA0, shownA1, shownAlpha = -1;

    public int Count => pieces.Count;

    /// <summary>
    /// Fans for whom PinkPiece gives a negative cell are left out, so Count can be less than the
    /// list's length.
    /// </summary>
    public void Set(StadiumArt.PinkCrowdLook? look, List<CrowdLife.Fan>? fans)
    {
        this.look = look;
        pieces.Clear();
        if (look != null && fans != null)
            foreach (var fan in fans)
                if (StadiumArt.PinkPiece(look, fan.keen, fan.pick) is >= 0 and var cell) pieces.Add(new(new((float)fan.x, (float)fan.y), cell));
        Fill();
    }

    public void Follow(StadiumWedge wedge) { standing = wedge; Fill(); }

    public void Follow(StadiumPatches? risen)
    {
        // A patch already followed is not added twice, and both lists grow together, which keeps
        // their indices matched.
        if (risen == null || patches.Contains(risen)) return;
        patches.Add(risen);
        shownChanges.Add(-1);
        Fill();
    }

    protected override void Step()
    {
        if (standing == null || pieces.Count == 0) return;
        bool moved = standing.a0 != shownA0 || standing.a1 != shownA1 || MathF.Abs(standing.Color.a - shownAlpha) > 1e-6f;
        for (int i = 0; i < patches.Count && !moved; i++) moved = patches[i].Exists && patches[i].Changes != shownChanges[i];
        if (moved) Fill();
    }

    private void Fill()
    {
        Clear();
        if (look == null || pieces.Count == 0) return;
        float half = 180, middle = 0;
        bool on = true, risen = false;
        if (standing != null)
        {
            (shownA0, shownA1, shownAlpha) = (standing.a0, standing.a1, standing.Color.a);
            (half, middle) = ((shownA1 - shownA0) / 2, (shownA0 + shownA1) / 2);
            on = shownA0 < shownA1 && shownAlpha > 0;
        }
        // Recorded before the early return below, or Step would find the same change again and
        // refill at each step while nobody stands.
        for (int i = 0; i < patches.Count; i++)
        {
            shownChanges[i] = patches[i].Exists ? patches[i].Changes : -1;
            risen |= patches[i].Exists && patches[i].Count > 0;
        }
        if (!on && !risen) return;

        float reach = look.reach * look.fan;
        // The sheet is one row of 2 * shades cells: with 4 shades each is 1/8 wide, and cell 3
        // spans 3/8 to 4/8.
        float cell = 1f / (2 * look.shades);
        foreach (var piece in pieces)
        {
            float alpha = 1;
            if (standing != null)
            {
                // The wedge is tested as a distance from its middle: from 30 to 70 degrees, middle
                // is 50 and half is 20.
                alpha = on && Bearing.Apart(Bearing.Of(piece.at), middle) <= half ? shownAlpha : 0;
                // The strongest source wins, so a fan in both wedge and patch is drawn once, at
                // the higher alpha.
                if (risen) foreach (var patch in patches) if (patch.Exists) alpha = MathF.Max(alpha, patch.Shows(piece.at));
                if (alpha <= 0) continue;
            }
            // The picture looks down; he looks at the pitch.
            Vector2 up = Vector2.Normalize(piece.at) * reach, along = new(up.Y, -up.X);
            AddQuad(piece.at - along - up, piece.at - along + up, piece.at + along + up, piece.at + along - up, Color.White.WithAlpha(alpha));
            // The quad's own texture points span the whole sheet.
            for (int i = TexturePoints.Count - 4; i < TexturePoints.Count; i++) TexturePoints[i] = new((piece.cell + TexturePoints[i].X) * cell, TexturePoints[i].Y);
        }
        Changed();
    }
}
