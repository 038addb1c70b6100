using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The wheel itself: twelve prizes, counterclockwise from the pointer, which every passing peg knocks aside.</summary>
public sealed class WheelFace : Component
{
    private const float Seconds = 3.8f, Sector = 360f / WheelOfFortuneManager.NUM_PRIZES, Knock = 26;
    private const float Band = 9;
    private static readonly Color Gold = Color.Hex("#EDB53F"), Bronze = Color.Hex("#8A5714"), Peg = Color.Hex("#FFF6DC"), Pin = Color.Hex("#D8352E");
    private static readonly Color[] Fills = [.. "E0A526 3C4148 5B7FE0 C9573F 8A5BD0 17858C C9573F 5B7FE0 D9548E 8A5BD0 17858C C9573F".Split(' ').Select(hex => Color.Hex("#" + hex))];

    private Node disc = null!, pointer = null!;

    public static WheelFace Add(Node parent, float x, float y, float size)
    {
        var node = SuperOverDraw.Place(new("wheel", parent), x, y, size, size);
        var face = node.Add(new WheelFace());
        face.disc = new Node("disc", node).Fill();
        face.disc.Add(new PenGraphic { Draws = Draw });
        for (int i = 0; i < WheelOfFortuneManager.NUM_PRIZES; i++) Prize(face.disc, i, size);
        SuperOverDraw.Disc("hub's edge", node, size / 2, size / 2, 36, Bronze);
        SuperOverDraw.Disc("hub", node, size / 2, size / 2, 32, Gold);
        SuperOverDraw.Picture("star", node, Prefabs.loadSprite("sprites/star"), size / 2 - 8, size / 2 - 8, 16);
        face.pointer = new Node("pointer", node) { Anchor = new(.5f, 1), Pivot = new(.5f, .8f), Size = new(22, 27), Position = new(0, 9) };
        face.pointer.Add(new PenGraphic
        {
            Draws = (pen, rect) =>
            {
                Vector2 top = new(rect.Centre.X, rect.Top);
                Wedge(0, Peg);
                Wedge(2, Pin);
                pen.Disc(top - new Vector2(0, 6), 2, Gold);

                void Wedge(float inset, Color fill)
                {
                    float side = 11 - 1.3f * inset;
                    pen.Polygon([top + new Vector2(2 - side, -inset), top + new Vector2(side - 2, -inset), top + new Vector2(side, -2 - inset), top + new Vector2(0, 2.4f * inset - 27),
                        top + new Vector2(-side, -2 - inset)], fill);
                }
            },
        });
        return face;
    }

    private static void Draw(Pen pen, Rect rect)
    {
        var middle = rect.Centre;
        float r = rect.width / 2;
        pen.Disc(middle, r, Bronze);
        pen.Disc(middle, r - 1.2f, Gold);
        Span<Vector2> wedge = stackalloc Vector2[8];
        for (int i = 0; i < WheelOfFortuneManager.NUM_PRIZES; i++)
        {
            wedge[0] = middle;
            for (int k = 1; k < wedge.Length; k++) wedge[k] = At(middle, i - .5f + (k - 1) / (wedge.Length - 2f), r - Band);
            pen.Polygon(wedge, Fills[i]);
        }
        // The prizes lie a little below the band, and deepest at the hub.
        pen.Ring(middle, r - Band - 1.5f, 3, Color.Black.WithAlpha(.22f));
        pen.Disc(middle, r * .42f, Color.Black.WithAlpha(.13f));
        pen.Ring(middle, r - Band, 1.2f, Bronze);
        for (int i = 0; i < WheelOfFortuneManager.NUM_PRIZES; i++)
        {
            pen.Line(middle, At(middle, i + .5f, r - Band), 1.4f, Gold);
            pen.Disc(At(middle, i, r - Band / 2), 1.3f, Bronze);
            pen.Disc(At(middle, i + .5f, r - Band / 2), 3.4f, Bronze);
            pen.Disc(At(middle, i + .5f, r - Band / 2), 2.6f, Peg);
        }
    }

    /// <param name="sector">Counterclockwise from the top.</param>
    private static Vector2 At(Vector2 middle, float sector, float r)
    {
        var (sin, cos) = MathF.SinCos(sector * Sector * MathF.PI / 180);
        return middle + new Vector2(-sin, cos) * r;
    }

    /// <summary>A picture near the rim with a few words below it.</summary>
    private static void Prize(Node disc, int index, float size)
    {
        var spoke = new Node("prize " + index, disc) { Size = new(40, size), Position = default, Turn = index * Sector };
        var (art, words) = WheelOfFortuneManager.PRIZE_NAMES[index] switch
        {
            "jackpot" => ("no_atlas/trophies/gold/gold_1", "JACKPOT"),
            "lose" => ("", "NOTHING"),
            "spins3" => ("investments/wheel_circle", "3 SPINS"),
            "pack" => ("sprites/star", "PACK"),
            "cash10" => (DailyBonusWords.CashArt(Money.TEN_THOUSAND), "10K"),
            "cash30" => (DailyBonusWords.CashArt(3 * Money.TEN_THOUSAND), "30K"),
            "cash50" => (DailyBonusWords.CashArt(Money.FIFTY_THOUSAND), "50K"),
            var coins => ("icons/coins/coin", coins["coins".Length..]),
        };
        // Notes lie flat, so they may be wider.
        if (WheelOfFortuneManager.PRIZE_NAMES[index].StartsWith("cash", StringComparison.Ordinal)) SuperOverDraw.Picture("art", spoke, Prefabs.loadSprite(art), 4, 15, 32);
        else if (art.Length > 0) SuperOverDraw.Picture("art", spoke, Prefabs.loadSprite(art), 9, 20, 22);
        else BoardObjectivesBoard.Mark(spoke, good: false, 10, 21, 20);
        // White is lost on the jackpot's gold.
        var ink = index == 0 ? Palette.Ink : Color.White;
        SuperOverDraw.Place(SuperOverDraw.Line("words", spoke, words, words.Length > 4 ? 8 : 10, ink, Align.MiddleCentre).Node, 0, 42, 40, 12);
    }

    /// <summary>It gathers speed under a hand, and then runs out.</summary>
    private static float HandsPush(float t) => TimingCurve.At(t, .12f, 0, .3f, 1);

    public void RestOn(int sector) => disc.Turn = -Sector * sector;

    /// <summary>Turns clockwise, twice around and on to a sector.</summary>
    public void Turn(int sectors, Action stopped)
    {
        float from = disc.Turn, by = 720 + Sector * sectors;
        if (ReducedMotion.Enabled) (from, by) = (from - Sector * sectors, 0);
        Tween.Number(0f, 1f, ReducedMotion.Enabled ? .5f : Seconds, t =>
        {
            disc.Turn = from - by * t;
            // A peg stands between two sectors; the pointer springs back behind it.
            float since = (by * t / Sector + .5f) % 1;
            pointer.Turn = by * t > Sector / 2 && t < 1 ? Knock * MathF.Max(0, 1 - 2.5f * since) : 0;
        }).Ease(HandsPush).BoundTo(Node).OnComplete(() =>
        {
            (disc.Turn, pointer.Turn) = (from - by, 0);
            stopped();
        });
    }
}
