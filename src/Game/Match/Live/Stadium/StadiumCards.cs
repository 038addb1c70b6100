/*
 * Draws all raised cards as one mesh with one quad each. Set, Colours and Sheet supply the
 * material, Raise starts a cheer, and Step rebuilds the mesh through Fill until the cheer's time
 * is over and Hide empties it. The quads use a picture that Dress puts together from the sheet's
 * cells when first needed. Undress drops it when the colours change or the component is destroyed.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The cards with a 4 or a 6 that fans hold up, each rising in his turn, swaying and sinking with the cheer.</summary>
public sealed class StadiumCards : MeshGraphic
{
    /// <summary>How much a card's corners are lighter and darker than its face.</summary>
    public const float LIT = .16f, SHADED = .1f;

    /// <summary>Cells of the sheet.</summary>
    public const int SHADOW = 0, CARD = 1, FOUR = 2, SIX = 3;

    public readonly record struct Pair(Color face, Color number);

    private StadiumArt.CardLook? look;
    private List<CrowdLife.Card>? cards;
    private Pair[] pairs = [];
    /// <summary>
    /// The sheet comes from outside and is not disposed here; dressed is made by Dress and belongs
    /// to this class.
    /// </summary>
    private Texture? sheet, dressed;
    /// <summary>
    /// The cheer's keys split in two: the same index in both gives a share of the time and the
    /// height at it.
    /// </summary>
    private double[] at = [], raised = [];
    private double total, from;
    private bool still;

    /// <summary>The part of the ground that the page shows; without a width everything is drawn.</summary>
    public Rect page;

    public int Count => cards?.Count ?? 0;
    public bool Up { get; private set; }
    public bool Six { get; private set; }
    public IReadOnlyList<Pair> Pairs => pairs;

    /// <summary>Cards in the picture now.</summary>
    public int Drawn { get; private set; }

    /// <summary>The cells that cards are put together from.</summary>
    public Texture? Sheet { set => sheet = value; }

    /// <summary>
    /// Takes down a running cheer, which would otherwise go on with the new cards.
    /// </summary>
    public void Set(StadiumArt.CardLook? look, List<CrowdLife.Card>? cards)
    {
        (this.look, this.cards) = (look, cards);
        Hide();
    }

    /// <summary>
    /// The second pair is the first with its colours swapped. Undress makes the next Fill build a
    /// new picture, and a cheer that is up is filled again at once.
    /// </summary>
    public void Colours(Color club, Color white)
    {
        pairs = [new(club, white), new(white, club)];
        Undress();
        if (Up) Fill();
    }

    /// <summary>
    /// Does nothing without cards, cheer or look. A call during a cheer starts over from now.
    /// Reduced motion is read here once and holds for the whole cheer.
    /// </summary>
    public void Raise(bool six, StadiumArt.Cheer? cheer)
    {
        if (Count == 0 || cheer == null || look == null) return;
        (Six, total, still, from, Up) = (six, cheer.seconds, ReducedMotion.Enabled, StageClock.GameTime, true);
        at = Array.ConvertAll(cheer.keys, key => (double)key.X);
        raised = Array.ConvertAll(cheer.keys, key => (double)key.Y);
        Fill();
    }

    /// <summary>
    /// Up must be false before Fill, which then clears the mesh and stops.
    /// </summary>
    public void Hide()
    {
        if (!Up) return;
        Up = false;
        Fill();
    }

    protected override void Step()
    {
        if (!Up) return;
        if (StageClock.GameTime - from >= total) Hide(); else Fill();
    }

    private void Fill()
    {
        Clear();
        Drawn = 0;
        if (!Up || cards == null || look == null || pairs.Length == 0) return;
        Texture = dressed ??= Dress();
        double seconds = StageClock.GameTime - from;
        // Seats up to one card height outside the page still count, so a card that reaches in from
        // beyond the edge is not lost. A cell 40 high at 10 pixels to the unit gives 4 units.
        float reach = look.cellHeight / look.pixels;
        var shown = page.Grown(Edges.All(reach));
        foreach (var card in cards)
        {
            var seat = new Vector2((float)card.x, (float)card.y);
            if (page.width > 0 && !shown.Contains(seat)) continue;
            // With reduced motion the cards stand at full size and upright until the time is over,
            // without rising or swaying.
            float size = still ? 1 : (float)CrowdLife.CardSize(Six, at, raised, total, seconds, card.rank);
            if (size <= 0) continue;
            float turn = still ? 0 : (float)-CrowdLife.CardTurn(card, seconds) * MathF.PI / 180;
            Drawn++;
            // Each pair has two neighbouring cells, the 4 first: pair 1 with a six is cell 3 of 4,
            // the last quarter of the picture.
            int cell = 2 * CrowdLife.PairOf(pairs.Length, card.pair) + (Six ? 1 : 0);
            Quad(this, seat, size, turn, cell, 2 * pairs.Length, Color.White, Color.White, Color.White);
        }
        Changed();
    }

    /// <summary>Each pair's card with a 4 and with a 6. Hundreds are held up at once, and three layers of each would take the better part of a frame.</summary>
    private Texture Dress()
    {
        // Sizes in units of the ground. The node's pivot is its corner, so the cells are laid out
        // from 0: the middle of cell 2 lies at 2.5 widths.
        float wide = look!.cellWidth / look.pixels, high = look.cellHeight / look.pixels;
        var node = new Node("cards") { Size = new(2 * pairs.Length * wide, high), Pivot = default };
        var mesh = node.Add(new MeshGraphic { Texture = sheet });
        for (int cell = 0; cell < 2 * pairs.Length; cell++)
        {
            var (face, number) = pairs[cell / 2];
            var middle = new Vector2((cell + .5f) * wide, high / 2);
            // The order is the layering: shadow, then face, then number on top.
            Quad(mesh, middle, 1, 0, SHADOW, look.cells, Color.White, Color.White, Color.White);
            Quad(mesh, middle, 1, 0, CARD, look.cells, Color.Lerp(face, Color.White, LIT), face, Color.Lerp(face, Color.Black, SHADED));
            Quad(mesh, middle, 1, 0, cell % 2 == 0 ? FOUR : SIX, look.cells, number, number, number);
        }
        // Drawn at the sheet's own pixels to the unit, so a cell keeps its size in pixels.
        return OffScreen.Draw(node, look.pixels, Color.Clear);
    }

    /// <summary>
    /// Texture is emptied too, so that the graphic does not go on holding a disposed picture.
    /// </summary>
    private void Undress()
    {
        dressed?.Dispose();
        Texture = dressed = null;
    }

    protected override void Destroyed() => Undress();

    /// <summary>
    /// Serves both the live mesh and the one in Dress. w and h are half sizes, along and up the
    /// card's half axes after the turn, and left and right the cell's share of the picture's width.
    /// </summary>
    private void Quad(MeshGraphic mesh, Vector2 seat, float size, float turn, int cell, int cells, Color lit, Color tint, Color shaded)
    {
        float w = look!.cellWidth / look.pixels * size / 2, h = look.cellHeight / look.pixels * size / 2, left = (float)cell / cells, right = (cell + 1f) / cells;
        var (sin, cos) = MathF.SinCos(turn);
        Vector2 along = new(w * cos, w * sin), up = new(-h * sin, h * cos);
        mesh.AddQuad(seat - along - up, seat - along + up, seat + along + up, seat + along - up, tint);
        // The first of the four corners just added. They run lower left, upper left, upper right,
        // lower right, so the light falls on the upper left and the shade on the lower right; the
        // texture points must keep that order.
        int n = mesh.Colors.Count - 4;
        (mesh.Colors[n + 1], mesh.Colors[n + 3]) = (lit, shaded);
        (mesh.TexturePoints[n], mesh.TexturePoints[n + 1], mesh.TexturePoints[n + 2], mesh.TexturePoints[n + 3]) = (new(left, 0), new(left, 1), new(right, 1), new(right, 0));
    }
}
