using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Somebody's dot: a white ring around the club's colour, or a red one around white while he is marked.</summary>
public sealed class FieldMarker : Component
{
    /// <summary>The inner disc's share of the dot.</summary>
    private const float INSIDE = 7f / 9;

    private static readonly Color darkGold = Color.Hex("#966808");

    private Image edge = null!, inside = null!;
    private Color club = Color.White;
    private bool red;
    private float alpha = 1;

    public Color Club { get => club; set { club = value; Paint(); } }
    public bool Red { get => red; set { red = value; Paint(); } }
    public float Alpha { get => alpha; set { alpha = value; Paint(); } }

    /// <summary>What the side wears that bowls. Gold belongs to the ball: whoever wears it is shown in a darker one.</summary>
    public static Color OnField(Color club)
    {
        const float NEAR = .3f;
        var ball = FieldBallPlay.GOLD;
        float red = club.r - ball.r, green = club.g - ball.g, blue = club.b - ball.b;
        return red * red + green * green + blue * blue > NEAR * NEAR ? club : Color.Lerp(club, darkGold, .75f);
    }

    public static FieldMarker On(Image dot)
    {
        if (dot.Node.Get<FieldMarker>() is { } there) return there;
        var marker = new FieldMarker { edge = dot };
        marker.inside = new Node("club", dot.Node) { Size = dot.Node.Size * INSIDE, Position = default }.Add(new Image { Sprite = dot.Sprite, TakesTaps = false });
        marker.Paint();
        // Right at the disc, so that whoever it is stands on the grass.
        dot.Node.Add(new Shadow { Offset = new(1.1f, -1.3f), Color = FieldBallPlay.SHADOW.WithAlpha(.38f) });
        return dot.Node.Add(marker);
    }

    private void Paint()
    {
        edge.Color = (red ? FieldBallPlay.OUT : Color.White).WithAlpha(alpha);
        // Who can't tell red from green sees a white disc, not a gap in the grass.
        inside.Color = (red ? Color.White : club).WithAlpha(alpha);
    }
}
