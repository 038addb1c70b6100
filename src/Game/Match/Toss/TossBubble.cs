/*
 * Draws a speech bubble over the toss, either with words alone or with a question and its buttons.
 * The owner gives the words by Say, or by the longer constructor for a question, and then sets
 * Show and Place as time goes on. Show comes before Place, because Place does nothing while the
 * bubble is off, and Place needs the size that the words have given it.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a captain says, or what the user is asked with two buttons to answer. Its tail points at him who speaks.</summary>
internal sealed class TossBubble
{
    private const float Tail = 7, Line = 15, Side = 8;

    private readonly Node node, tail;
    private readonly FadeGroup fade;
    private readonly Label line;
    private readonly bool asks;
    private string? said;

    public TossBubble(Node layer, string name)
    {
        node = new(name, layer) { Position = default, On = false };
        fade = node.Add(new FadeGroup { Opacity = 0, AsOne = true });
        // A square with a side of 7 times the root of 2, turned by 45 degrees, has a half diagonal
        // of 7. Centred on the lower edge, its tip hangs Tail below the body.
        tail = new Node("tail", node) { AnchorMin = new(.5f, 0), AnchorMax = new(.5f, 0), Size = new(Tail * MathF.Sqrt(2)), Turn = 45 };
        tail.Add(new Image { Color = Palette.Paper, TakesTaps = false });
        new Node("body", node).Fill().Add(new Image { Color = Palette.Paper, TakesTaps = false });
        line = new Node("words", node).Write("", 12, Palette.Ink, Align.MiddleCentre);
        TossPitchRead.SpaceLines(line, Line);
        line.Node.Fill();
    }

    /// <param name="picks">The answers, with the coin's face where one is meant.</param>
    public TossBubble(Node layer, string name, string asked, params (string Word, Sprite? Face, Action Tap)[] picks) : this(layer, name)
    {
        const float pad = 12, top = 8, row = 6, gap = 10, bottom = 10;
        asks = true;
        line.Text = asked;
        var buttons = picks.Select(pick => Pick(pick.Word, pick.Face, pick.Tap)).ToArray();
        // Two buttons of 70 take 150 across with the gap. A question of one line puts the row at 8
        // + 15 + 6 = 29, and each line break moves it 15 further down.
        float across = buttons.Sum(button => button.Width) + gap * (buttons.Length - 1), words = Line * asked.Split('\n').Length, rowTop = top + words + row;
        node.Size = new(MathF.Max(across, MathF.Ceiling(line.TextWidth)) + 2 * pad, rowTop + buttons[0].Height + bottom);
        line.Node.Place(0, top, node.Width, words);
        float x = (node.Width - across) / 2;
        foreach (var button in buttons)
        {
            button.Place(x, rowTop, button.Width, button.Height);
            x += button.Width + gap;
        }
    }

    private Node Pick(string word, Sprite? coin, Action tap)
    {
        var button = SlabLayout.Create(node, word.ToLowerInvariant(), word, SlabButton.Size.Small, SlabLayout.Role.Go, tap);
        if (coin == null)
        {
            // To bat or to bowl: who taps on while the coin flies hasn't read the question.
            Decides.Mark(button);
            return button.Node;
        }
        const float size = 16, gap = 4;
        var label = button.Node.Find<Label>()!;
        float width = label.TextWidth + size + gap;
        // The coin stands before the word, both in the middle.
        label.Node.OffsetMin += new Vector2(size + gap, 0);
        // Coin, gap and word are centred as one. For a word 40 wide the whole is 60, so the coin's
        // centre lies at (16 - 60) / 2 = -22, and the word, moved 10 to the right by its offset,
        // begins at -10.
        new Node("coin", button.Node) { Size = new(size), Position = new((size - width) / 2, label.Node.Y) }.Add(new Image { Sprite = coin, KeepAspect = true, TakesTaps = false });
        return button.Node;
    }

    public void Say(string words)
    {
        // Callers may repeat the same words freely; text and size are only worked out anew when
        // they change.
        if (words == said) return;
        line.Text = said = words;
        node.Size = new(MathF.Ceiling(line.TextWidth) + 20, Line + 12);
    }

    public void Show(float shown)
    {
        node.On = shown > 0;
        fade.Opacity = shown;
        // Only a question takes taps, and only once it has fully appeared, so a tap meant for what
        // was there before doesn't answer it.
        fade.TakesTaps = fade.Interactable = asks && shown >= 1;
        node.Scale = new(TossAtGround.SayScale(shown));
    }

    /// <param name="captain">The tail's tip stands just above him; <paramref name="lift"/> is how far.</param>
    public void Place(Vector2 captain, float lift, float stage)
    {
        if (!node.On) return;
        // The body stays Side away from the screen's edge while the tail reaches on. On a stage of
        // 360, a bubble 120 wide has room 112: for a captain at 150 the centre stops at 112 and
        // the tail goes 38 aside, within its reach of 46. A question stays centred, and only its
        // tail moves.
        float room = MathF.Max(0, stage / 2 - Side - node.Width / 2), reach = node.Width / 2 - 2 * Tail;
        float centre = asks ? 0 : Math.Clamp(captain.X, -room, room), aside = Math.Clamp(captain.X - centre, -reach, reach);
        // The pivot is the tail's tip, below the body, so the scaling in Show grows the bubble out
        // of the captain's head and not out of its own middle.
        node.Pivot = new(aside / node.Width + .5f, -Tail / node.Height);
        node.Position = new(centre + aside, captain.Y + lift);
        tail.Position = new(aside, 0);
    }
}
