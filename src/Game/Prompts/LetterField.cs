using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A field on a popup into which the player writes to us.</summary>
internal static class LetterField
{
    public const int LongestMessage = 2000, LongestAddress = 120;

    public static TextField Create(Node parent, string name, string hint, bool tall)
    {
        var node = new Node(name, parent);
        node.Add(new RoundedBox { Radius = 5, Color = Palette.Sunk, TakesTaps = true });
        node.Add(new RectClip());
        var align = tall ? Align.UpperLeft : Align.MiddleLeft;
        var typed = SuperOverDraw.Label("text", node, "", 14, Color.White, align);
        var placeholder = SuperOverDraw.Label("placeholder", node, hint, 14, VornColor.TEXT_FAINT, align);
        typed.Wrap = tall;
        foreach (var words in new[] { typed, placeholder }) words.Node.Fill(8, tall ? 6 : 0, 8, tall ? 6 : 0);
        return node.Add(new TextField { Label = typed, Placeholder = placeholder, Tall = tall, Limit = tall ? LongestMessage : LongestAddress });
    }

    /// <summary>All that can be told of an address without asking it.</summary>
    public static bool IsAddress(string text) => text.Contains('@');
}
