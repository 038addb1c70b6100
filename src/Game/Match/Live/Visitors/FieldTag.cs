using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A dark pill with words that stands beside somebody on the field. It keeps its size whatever the field's.</summary>
internal sealed class FieldTag
{
    private readonly StadiumPillGraphic pill;
    private readonly FadeGroup fade;

    public Node Node { get; }
    public float Alpha { get => fade.Opacity; set => fade.Opacity = value; }

    public FieldTag(string name, FieldTaps layer, Color colour)
    {
        Node = new Node(name, layer.Node) { AnchorMin = new(0, 1), AnchorMax = new(0, 1), Pivot = new(.5f, 1), Position = default, Size = default };
        pill = Node.Add(StadiumPillGraphic.Plain(colour));
        fade = Node.Add(new FadeGroup { TakesTaps = false });
        Node.On = false;
    }

    /// <summary>Reaches over the tag's height from its left end; <see cref="Lay"/> puts it in its place.</summary>
    public Label Words(string name, int size, Color colour) => Part(name).Write("", size, colour);

    public Node Part(string name) => new(name, Node) { AnchorMin = default, AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = default };

    /// <summary>0 for no words.</summary>
    public static float WidthOf(Label label) => label.Text.Length == 0 ? 0 : label.TextWidth;

    /// <param name="up">Above the middle of the tag.</param>
    public static void Lay(Label label, float x, float up = 0) { label.Node.Width = WidthOf(label); label.Node.Position = new(x, up); }

    public void Fit(float width, float height, float corner = -1)
    {
        Node.Size = new(width, height);
        pill.corner = corner;
    }
}
