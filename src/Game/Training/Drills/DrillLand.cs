using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The practice ground that a drill is played on, from behind the batter: trees and a hedge, the sightscreen, nets on both sides, the
/// pitch, and the kit that lies about. Everything that stands still is this one drawing.
/// </summary>
internal sealed class DrillLand : ShapeGraphic
{
    private const float HedgeFoot = -16;

    /// <summary>How high the nets are, and how far from the middle in halves of the pitch's width.</summary>
    private const float NetHigh = 84, NetAcross = 2.5f;

    /// <summary>Metres from us.</summary>
    private const int LawnBegins = 9, LawnEnds = 66, NetBegins = 14, NetEnds = 49;

    /// <summary>How wide the lawn is mown, in metres.</summary>
    private const int Stripe = 4;

    /// <summary>Where the hedge ends and the lawn begins, and how far the sightscreen stands out above the pitch's units.</summary>
    public const float GrassFrom = HedgeFoot, ScreenHigh = 30 - HedgeFoot;

    private static readonly Color Light = Color.Hex("#5DA350"), Dark = Color.Hex("#53964A"), Net = new(.92f, 1, .9f, .22f), Rope = new(.94f, .98f, .93f, .55f), Pole = new(.94f, .98f, .93f, .8f),
        Pitch = Color.Hex("#DCC893"), Worn = Color.Hex("#B89F66"), Crease = Color.Hex("#FFFDF2"), Wood = Color.Hex("#F3E7BE"), WoodDark = Color.Hex("#C9BC8B"),
        Wall = Color.Hex("#2F6636"), Hedge = Color.Hex("#3F7F3F"), HedgeLight = Color.Hex("#66A858"), Screen = Color.Hex("#F1F4EE"), ScreenLine = Color.Hex("#CBD3C9");
    private static readonly Color[] Trees = [Color.Hex("#4F9149"), Color.Hex("#458442"), Color.Hex("#3B763B")];

    /// <summary>The corner of the pitch's own units in this drawing, y down, and their size.</summary>
    public Vector2 Corner;
    public float Unit = 1;

    /// <summary>The home side's, for what lies about.</summary>
    public Color Club;

    /// <summary>Whoever hits the ball away has an open field.</summary>
    public bool HasNets;

    private Sketch sketch = null!;
    private Rect rect;

    private Vector2 At(float x, float y) => new(rect.x + Corner.X + x * Unit, rect.Top - Corner.Y - y * Unit);

    /// <summary>The pitch is 20 m long, and its near wicket 21 m away from us.</summary>
    private static float DepthAt(float metres) => 34.9f / metres - .862f;

    private void Box(float x, float y, float w, float h, Color color, float radius = 0) => sketch.Box(Rect.Between(At(x, y + h), At(x + w, y)), radius * Unit, color);

    private void Oval(float x, float y, float rx, float ry, Color color, float blur = 0) => sketch.Ellipse(At(x, y), new Vector2(rx, ry) * Unit, color, blur * Unit);

    protected override void Fill(Sketch sketch, Rect rect)
    {
        (this.sketch, this.rect) = (sketch, rect);
        float left = -Corner.X / Unit, wide = rect.width / Unit, top = -Corner.Y / Unit, tall = rect.height / Unit;
        bool woods = top < HedgeFoot - 14;
        if (woods) DrawWoods(left, wide, top);
        float grass = woods ? HedgeFoot : top;
        Box(left, grass, wide, top + tall - grass, Light);
        for (int metre = LawnBegins; metre < LawnEnds; metre += 2 * Stripe)
        {
            float near = DrillBall.Ground(0, DepthAt(metre)).Y, far = MathF.Max(DrillBall.Ground(0, DepthAt(metre + Stripe)).Y, grass);
            if (near > far) Box(left, far, wide, near - far, Dark);
        }
        if (woods) DrawHedge(left, wide);
        if (HasNets) { DrawNet(-1); DrawNet(1); }
        DrawPitch();
        DrawKit(left, wide, top + tall);
    }

    private void DrawWoods(float left, float wide, float top)
    {
        Box(left, top, wide, HedgeFoot - top, Wall);
        // Rows of crowns, the nearer the lighter, shifted so that they don't stand in columns.
        for (int row = (int)((HedgeFoot - top) / 20); row >= 0; row--)
            for (int i = -1; i < wide / 30 + 1; i++)
            {
                float size = 19 + (i * 7 + row * 5 + 12) % 6, x = left + i * 30 + row % 3 * 11, y = HedgeFoot - 14 - row * 20 + (i * 5 + row * 3 + 8) % 4 * 2;
                Oval(x, y, size, size * .95f, Trees[Math.Min(row, 2)]);
                Oval(x - size * .25f, y - size * .3f, size * .5f, size * .42f, HedgeLight.WithAlpha(.24f - .06f * Math.Min(row, 2)));
            }
    }

    private void DrawHedge(float left, float wide)
    {
        Oval(left + wide / 2, HedgeFoot + 4, wide * .6f, 7, Color.Black.WithAlpha(.22f), blur: 3);
        Box(left - 4, HedgeFoot - 9, wide + 8, 11, Hedge, 4);
        Box(left - 4, HedgeFoot - 9, wide + 8, 3, HedgeLight.WithAlpha(.6f), 1.5f);
        // The bowler's hand is seen before white.
        Oval(160, HedgeFoot + 5, 40, 3, Color.Black.WithAlpha(.25f), blur: 1.5f);
        foreach (float x in new[] { 128f, 189 }) Box(x, HedgeFoot - 2, 3, 7, Wall);
        Box(122, HedgeFoot - 30, 76, 31, ScreenLine, 1.5f);
        Box(122, HedgeFoot - 30, 76, 29.5f, Screen, 1.5f);
        for (int i = 1; i < 4; i++) Box(122 + 19 * i, HedgeFoot - 30, .7f, 29.5f, ScreenLine);
    }

    /// <summary>The net stands along the pitch, and comes towards us with it.</summary>
    /// <param name="side">-1 is the left.</param>
    private void DrawNet(int side)
    {
        for (int i = 0; i <= 8; i++)
        {
            float high = NetHigh * i / 8;
            Cord(NetEnds, high, NetBegins, high, i == 8 ? 1.6f : .8f, i == 8 ? Rope : Net);
        }
        for (int metre = NetBegins; metre <= NetEnds; metre++)
        {
            bool isPole = (metre - NetBegins) % 7 == 0;
            Cord(metre, 0, metre, NetHigh, (isPole ? 60f : 16) / metre, isPole ? Pole : Net);
        }

        void Cord(float from, float fromHigh, float to, float toHigh, float width, Color color) =>
            sketch.Line(Stands(from, fromHigh), Stands(to, toHigh), new Stroke(width * Unit), color);

        Vector2 Stands(float metres, float high)
        {
            float depth = DepthAt(metres);
            var foot = DrillBall.Ground(side * NetAcross, depth);
            return At(foot.X, foot.Y - high * DrillBall.Size(depth));
        }
    }

    private void DrawPitch()
    {
        sketch.Polygon([At(140, 12), At(180, 12), At(210, 217), At(110, 217)], Pitch);
        Oval(160, 150, 12, 20, Worn.WithAlpha(.45f), blur: 5);
        Oval(160, 202, 30, 7, Worn.WithAlpha(.6f), blur: 3);
        Oval(152, 46, 9, 4, Worn.WithAlpha(.6f), blur: 2);
        // Each end has the line of the stumps and, towards the other end, the one where the batter stands.
        Line(138, 182, 47, .8f);
        Line(130, 190, 58, .8f);
        Line(114, 206, 206, 1.4f);
        Line(106, 214, 184, 1.4f);

        void Line(float from, float to, float y, float width) => sketch.Line(At(from, y), At(to, y), new Stroke(width * Unit) { Square = true }, Crease);
    }

    /// <summary>A bag in the club's colour at the left, a basket of balls at the right, where there is room below the pitch.</summary>
    private void DrawKit(float left, float wide, float bottom)
    {
        if (bottom < 262) return;
        float y = bottom - 26, x = left + 5;
        var shade = Color.Lerp(Club, Color.Black, .3f);
        Oval(x + 24, y + 15, 28, 5, Color.Black.WithAlpha(.28f), blur: 2);
        Box(x + 30, y - 8, 3, 18, Wood, 1);
        Box(x + 36, y - 6, 3, 16, WoodDark, 1);
        Box(x, y, 48, 15, shade, 4);
        Box(x, y, 48, 11, Club, 4);
        Box(x + 8, y, 3, 15, Screen.WithAlpha(.8f));
        Box(x + 37, y, 3, 15, Screen.WithAlpha(.8f));
        x = left + wide - 36;
        Oval(x + 15, y + 15, 20, 4, Color.Black.WithAlpha(.28f), blur: 2);
        for (int i = 0; i < 4; i++) Oval(x + 4 + i * 7.4f, y + (i % 2 == 0 ? 0 : -2), 4, 4, i == 2 ? ScreenLine : Crease);
        sketch.Polygon([At(x - 1, y + 1), At(x + 31, y + 1), At(x + 27, y + 15), At(x + 3, y + 15)], WoodDark);
        for (int i = 1; i < 4; i++) Box(x + .8f + i, y + 1 + 3.4f * i, 28.4f - 2 * i, 1, Wood);
        Oval(x - 12, y + 13, 3.6f, 3.6f, Crease);
    }
}
