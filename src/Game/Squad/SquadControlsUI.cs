using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Small parts that the squad's and the match's pages share.</summary>
public static class SquadControlsUI
{
    public const float Disc = 32, Height = 48, CardDisc = 30;
    public const string ReorderHint = "Drag to change the batting order";
    public static readonly Color HintGrey = VornColor.TEXT_FAINT;

    public readonly record struct Circle(Node cell, Image disc, Label word);

    public readonly record struct Card(Node rect, Image disc, Label word, Label caption);

    public static Label label(Node node, string text, int size, Color colour, Align align = Align.UpperLeft) =>
        node.Add(new Label { Text = text, Size = size, Color = colour, Align = align, TakesTaps = false });

    public static Node glyph(Node disc, string name, string path, float size)
    {
        var node = new Node(name, disc) { Growth = new(size) };
        node.Add(new Image { Sprite = Prefabs.loadSprite(path), KeepAspect = true, TakesTaps = false });
        return node;
    }

    /// <summary>Points to what a tap opens.</summary>
    public static Node chevron(Node node, Color colour)
    {
        node.Add(new ShapeGraphic { Color = colour, Draws = (sketch, rect) =>
            sketch.Line([new(rect.x, rect.Top), new(rect.Right, rect.Centre.Y), new(rect.x, rect.y)], new Stroke(1.6f), Color.White) });
        return node;
    }

    /// <summary>A round button with its word below; its owner places the cell.</summary>
    public static Circle circle(Node parent, string name, string word, Color colour, string? icon, float iconSize, Action onTap)
    {
        var cell = new Node(name, parent).PlaceFromCorner(0, 0, SquadControls.Cell, Height);
        new Node("hit", cell).Fill(-4, -4, -4, -10).Add(new Image { Color = Color.Clear });
        var disc = new Node("disc", cell).PlaceFromCorner(2, 0, Disc, Disc).Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = colour, TakesTaps = false });
        if (icon != null) glyph(disc.Node, "glyph", icon, iconSize);
        var text = new Node("word", cell).PlaceFromCorner(-12, 35, 60, 14).Write(word, SlabButton.FontSize(SlabButton.Size.Small), Color.White, Align.MiddleCentre);
        cell.Add(new SButton { Target = disc }).OnClick(onTap);
        return new(cell, disc, text);
    }

    /// <summary>The card that says whether the side can play.</summary>
    public static Card card(Node parent, Action onTap)
    {
        var rect = new Node("checklist", parent).PlaceFromCorner(0, 0, 0, Height);
        var fill = rect.Add(new Image { Color = Palette.Card });
        var disc = new Node("disc", rect) { Anchor = new(0, .5f), Pivot = new(0, .5f), Growth = new(CardDisc), Position = new(9, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), TakesTaps = false });
        var word = LiveChipCard.Span(new Node("word", rect), SquadControls.CardTextLeft, SquadControls.CardTextRight, 7, 17).Write("", 14, Color.White);
        var caption = LiveChipCard.Span(new Node("caption", rect), SquadControls.CardTextLeft, SquadControls.CardTextRight, 27, 14).Write("Team checklist", 12, HintGrey);
        chevron(new Node("chevron", rect) { Anchor = new(1, .5f), Pivot = new(1, .5f), Growth = new(5, 10), Position = new(-13, 0) }, VornColor.TEXT_MUTED);
        rect.Add(new SButton { Target = fill }).OnClick(onTap);
        return new(rect, disc, word, caption);
    }

    /// <summary>"Done" in place of the other controls, with a hint beside it.</summary>
    public static Node doneRow(Node parent, Action onTap)
    {
        var row = new Node("reorder_done", parent).Fill();
        float height = SlabButton.Height(SlabButton.Size.Regular);
        LiveChipCard.FromRight(DoneButton(row, onTap), 0, 21 - height / 2, SquadControls.DoneWidth, height);
        var hint = LiveChipCard.Span(new Node("hint", row), 0, 128, 6, 30).Write(ReorderHint, 12, HintGrey);
        hint.Wrap = true;
        return row;
    }

    private static Node DoneButton(Node parent, Action onTap) => SlabLayout.Create(parent, "done", "Done", SlabButton.Size.Regular, SlabLayout.Role.Go, onTap).Node;
}
