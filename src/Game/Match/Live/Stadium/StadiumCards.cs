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
    private double[] at = [], raised = [];
    private double total, from;
    private bool still;

    /// <summary>The part of the ground that the page shows; without a width everything is drawn.</summary>
    public Rect page;

    public int Count => cards?.Count ?? 0;
    public bool Up { get; private set; }
    public bool Six { get; private set; }
    public IReadOnlyList<Pair> Pairs => pairs;
    public CrowdLife.Card this[int n] => cards![n];

    /// <summary>Cards in the picture now.</summary>
    public int Drawn { get; private set; }

    public void Set(StadiumArt.CardLook? look, List<CrowdLife.Card>? cards)
    {
        (this.look, this.cards) = (look, cards);
        Hide();
    }

    public void Colours(Color club, Color white) => pairs = [new(club, white), new(white, club)];

    public void Raise(bool six, StadiumArt.Cheer? cheer)
    {
        if (Count == 0 || cheer == null || look == null) return;
        (Six, total, still, from, Up) = (six, cheer.seconds, ReducedMotion.Enabled, StageClock.GameTime, true);
        at = Array.ConvertAll(cheer.keys, key => (double)key.X);
        raised = Array.ConvertAll(cheer.keys, key => (double)key.Y);
        Fill();
    }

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
        double seconds = StageClock.GameTime - from;
        float reach = look.cellHeight / look.pixels;
        var shown = page.Grown(Edges.All(reach));
        foreach (var card in cards)
        {
            var seat = new Vector2((float)card.x, (float)card.y);
            if (page.width > 0 && !shown.Contains(seat)) continue;
            float size = still ? 1 : (float)CrowdLife.CardSize(Six, at, raised, total, seconds, card.rank);
            if (size <= 0) continue;
            float turn = still ? 0 : (float)-CrowdLife.CardTurn(card, seconds) * MathF.PI / 180;
            Drawn++;
            var (face, number) = pairs[CrowdLife.PairOf(pairs.Length, card.pair)];
            Quad(seat, size, turn, SHADOW, Color.White, Color.White, Color.White);
            Quad(seat, size, turn, CARD, Color.Lerp(face, Color.White, LIT), face, Color.Lerp(face, Color.Black, SHADED));
            Quad(seat, size, turn, Six ? SIX : FOUR, number, number, number);
        }
        Changed();
    }

    private void Quad(Vector2 seat, float size, float turn, int cell, Color lit, Color tint, Color shaded)
    {
        float w = look!.cellWidth / look.pixels * size / 2, h = look.cellHeight / look.pixels * size / 2, left = (float)cell / look.cells, right = (cell + 1f) / look.cells;
        var (sin, cos) = MathF.SinCos(turn);
        Vector2 along = new(w * cos, w * sin), up = new(-h * sin, h * cos);
        AddQuad(seat - along - up, seat - along + up, seat + along + up, seat + along - up, tint);
        int n = Colors.Count - 4;
        (Colors[n + 1], Colors[n + 3]) = (lit, shaded);
        (TexturePoints[n], TexturePoints[n + 1], TexturePoints[n + 2], TexturePoints[n + 3]) = (new(left, 0), new(left, 1), new(right, 1), new(right, 0));
    }
}
