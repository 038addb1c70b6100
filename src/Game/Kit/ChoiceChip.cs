/*
 * Builds a pill that can be tapped and whose look comes from the isOn callback, not from a stored
 * flag. The constructor only lays out the parts, so the owner calls Paint once after building and
 * again whenever the setting may have changed. A tap runs the owner's action first and then
 * springs the pill.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A pill that shows whether a setting holds: one of several values, or a switch with a check mark.</summary>
public sealed class ChoiceChip
{
    public const float Height = 24, Gap = 6, TickSize = 10, TickGap = 5, Slide = .15f, Pop = .3f, PopFrom = .9f;

    private readonly RoundedBox fill;
    private readonly Label word;
    /// <summary>
    /// Null unless the chip is a switch; Paint then stops after the colours.
    /// </summary>
    private readonly Image? tick;
    private readonly Color offFill;

    /// <param name="side">Space beside the words.</param>
    /// <param name="tapped">Changes the setting; whoever owns the chips paints them again.</param>
    public ChoiceChip(Node parent, string name, string words, float side, Color offFill, Func<bool> isOn, Action tapped, bool isSwitch = false)
    {
        (this.offFill, IsOn) = (offFill, isOn);
        Node = new Node(name, parent);
        fill = Node.Add(new RoundedBox { Radius = Height / 2, TakesTaps = true });
        word = SuperOverDraw.Label("word", Node, words, 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        word.Wrap = false;
        word.Node.Fill();
        float wordWidth = MathF.Ceiling(word.TextWidth);
        Node.Size = new(wordWidth + 2 * side, Height);
        if (isSwitch)
        {
            // With the word slid right by 7.5, mark and word are centred together. A word 40 wide
            // spans -12.5 to 27.5 and the mark -27.5 to -17.5, which leaves the gap of 5.
            var mark = new Node("tick", Node) { Size = new(TickSize), X = -(wordWidth + TickGap) / 2 };
            tick = mark.Add(new Image { Sprite = Prefabs.loadSprite("sprites/check"), Color = VornColor.TEXT_GOOD, KeepAspect = true, TakesTaps = false });
        }
        Node.Add(new SButton { Target = fill }).OnClick(() => { tapped(); Spring(); });
    }

    public Node Node { get; }

    public Func<bool> IsOn { get; }

    public void Paint(bool animate = false)
    {
        bool on = IsOn();
        fill.Color = on ? Palette.Chosen : offFill;
        word.Color = on ? Color.White : VornColor.TEXT_MUTED;
        if (tick == null) return;
        float to = on ? (TickSize + TickGap) / 2 : 0, scale = on ? 1 : 0;
        Tween.KillOf(word.Node);
        Tween.KillOf(tick.Node);
        // The word's place tells whether the state really changed; a repaint in the same state
        // sets the end values without a slide.
        if (!animate || MathF.Abs(word.Node.X - to) <= .01f)
        {
            word.Node.X = to;
            tick.Node.Scale = new(scale);
            return;
        }
        Tween.MoveX(word.Node, to, Slide).RealTime().BoundTo(word.Node).OrAtOnce();
        Tween.Scale(tick.Node, scale, Slide).RealTime().BoundTo(tick.Node).OrAtOnce();
    }

    private void Spring()
    {
        // The tapped action has already run and may have destroyed the chip along with its page.
        if (!Node.Exists) return;
        Tween.KillOf(Node);
        Node.Scale = new(PopFrom);
        Tween.Scale(Node, 1, Pop).Ease(Ease.OutBack).RealTime().BoundTo(Node).OrAtOnce();
    }
}
