using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The green with its rope, pitch and ring, seen from above. One unit is one field unit; whoever hangs it
/// into a page scales the node.
/// </summary>
public static class FieldPicture
{
    /// <summary>How far the grass reaches from the middle of the pitch.</summary>
    public const float GRASS = 159;

    private static readonly Vector2 pitchSize = new(22, 55);
    private static readonly Color turf = Color.Hex("#C9B57C");

    public static void Register() => Templates.Register(Field.FIELDER, () =>
    {
        var fielder = new Node("fielder") { Size = new(FieldBallPlay.DOT) };
        var dot = new Node("dot", fielder) { Size = new(FieldBallPlay.DOT), Position = default };
        dot.Add(new Image { Sprite = Sprite.Disc, TakesTaps = false });
        return fielder;
    });

    /// <summary>A field without people; <see cref="Field.updateField"/> brings them, <see cref="FieldBallPlay"/> plays on it.</summary>
    public static Field Create(Node parent)
    {
        var node = new Node("field", parent) { Size = new(2 * GRASS), Position = default };
        foreach (var name in (ReadOnlySpan<string>)["ground", "boundary", "inner-circle"])
            new Node(name, node) { Size = new(2 * GRASS), Position = default }.Add(new Image { Sprite = Resources.Sprite("in_match/Field/" + name), TakesTaps = false });
        var pitch = new Node("pitch", node) { Size = pitchSize, Position = default };
        // The drawn pitch puts its picture here.
        pitch.Add(new Image { Color = turf, TakesTaps = false });
        var players = new Node("players", node) { Size = new(2 * GRASS), Position = default };
        return node.Add(new Field { players = players });
    }
}
