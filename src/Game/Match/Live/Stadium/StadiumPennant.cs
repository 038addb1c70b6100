using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The flag on the pavilion, seen from above, in the club's colour with a gold hoist.</summary>
public sealed class StadiumPennant : PenGraphic
{
    /// <summary>The pole's rim is this much wider, its top this much narrower than the pole.</summary>
    public const float POLE_EDGE = .35f;

    private Vector2[] line = [], cloth = [];
    private Color club = Color.White;
    private bool still;
    private double? held;

    public GroundFlag.Look? Look { get; private set; }
    public Color Club => club;
    public bool Flying => Look != null && Node.On;

    public void Make(GroundFlag.Look look)
    {
        (Look, still) = (look, ReducedMotion.Enabled);
        line = new Vector2[look.points];
        cloth = new Vector2[2 * look.points];
        Node.Size = new(2 * (look.length + look.ripple));
        Pole("pole_edge", 2 * look.pole + POLE_EDGE, look.poleEdge);
        Pole("pole", 2 * look.pole - POLE_EDGE, look.poleColour);
        OwnCanvas.Give(Node);
        Node.On = false;
    }

    private void Pole(string name, float across, Color colour) =>
        new Node(name, Node) { Size = new(across), Position = default }.Add(new Image { Sprite = Sprite.Disc, Color = colour, TakesTaps = false });

    /// <summary>Moves it to its place at a level of the ground; where it has none it is not shown.</summary>
    public void Place(int level)
    {
        Node.On = Look != null && level >= 1 && level <= Look.at.Count;
        if (Node.On) Node.Position = Look!.at[level - 1];
    }

    public void Dress(Color muted) { club = muted; Stage.PictureChanged(); }

    /// <summary>Stops the wind at a moment, or lets it blow.</summary>
    public void Hold(double? t) { held = t; Stage.PictureChanged(); }

    protected override void Step() { if (Look != null && !still && held == null) Stage.PictureChanged(); }

    protected override void Draw(Pen pen, Rect rect)
    {
        if (Look == null) return;
        GroundFlag.Cloth(Look, held ?? (still ? 0 : StageClock.GameTime), line);
        Strip(pen, line.Length, new(Look.shadow.X, -Look.shadow.Y), Color.Black.WithAlpha(Look.shade));
        Strip(pen, line.Length, default, club);
        Strip(pen, Math.Min(line.Length, GroundFlag.HoistPoints(Look)), default, Look.gold);
    }

    private void Strip(Pen pen, int points, Vector2 by, Color colour)
    {
        float half = Look!.width / 2;
        for (int i = 0; i < points; i++)
        {
            var way = line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)];
            float length = way.Length();
            var side = length == 0 ? default : new Vector2(way.Y, -way.X) * (half / length);
            cloth[i] = line[i] + by + side;
            cloth[2 * points - 1 - i] = line[i] + by - side;
        }
        pen.Polygon(cloth.AsSpan(0, 2 * points), colour);
    }
}
