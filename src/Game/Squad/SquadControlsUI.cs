using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Small parts that the squad's and the match's pages share.</summary>
public static partial class SquadControlsUI
{
    public static Label label(Node node, string text, int size, Color colour) =>
        node.Add(new Label { Text = text, Size = size, Color = colour, TakesTaps = false });
}
