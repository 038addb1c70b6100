using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows the first word of its label bold and the rest plain, in two labels side by side.</summary>
public sealed class PartlyBoldText : Component
{
    public Label text = null!, firstText = null!, secondText = null!;
    private string? shown;

    public static PartlyBoldText Create(string name, Node parent, string words, int size, Color color)
    {
        var root = new Node(name, parent) { Height = size + 4 };
        // Only carries the words; the two others are seen.
        var whole = root.Write(words, size, Color.Clear, Align.UpperLeft);
        return root.Add(new PartlyBoldText { text = whole, firstText = Part("first", true), secondText = Part("second", false) });

        Label Part(string part, bool bold) => new Node(part, root) { AnchorMin = new(0, 0), AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = default }
            .Write("", size, color, bold: bold);
    }

    protected override void Created() => Split();

    protected override void Step() => Split();

    private void Split()
    {
        if (shown == text.Text && firstText.Size == text.Size) return;
        shown = text.Text;
        int blank = shown.IndexOf(' ');
        firstText.Text = blank < 0 ? shown : shown[..blank];
        secondText.Text = blank < 0 ? "" : shown[blank..];
        firstText.Size = secondText.Size = text.Size;
        firstText.Node.Width = firstText.TextWidth;
        secondText.Node.X = firstText.Node.Width;
        secondText.Node.Width = secondText.TextWidth;
        Node.Width = firstText.Node.Width + secondText.Node.Width;
    }
}
