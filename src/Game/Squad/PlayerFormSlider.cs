using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A batter's form as four small blocks.</summary>
public sealed class PlayerFormSlider : Component
{
    public const float BLOCK = 6, NARROW_BLOCK = 4.5f, BLOCK_TALL = 6, GAP = 2, NARROW_GAP = 1.5f, PAD = 2, HEIGHT = 10;
    private const int Count = 4;

    public static readonly Color TRACK = Color.Black.WithAlpha(.45f), UNLIT = Color.White.WithAlpha(.16f);

    /// <summary>The blocks of a template that brings its own; the bar's own take their place once it is dressed.</summary>
    public Node? one, two, three, four;

    private readonly List<Image> blocks = [];

    private Node?[] brought => [one, two, three, four];

    public IReadOnlyList<Image> Blocks => blocks;

    public PlayerForm? Shown { get; private set; }

    public static float Width(bool narrow) => 2 * PAD + Count * Block(narrow) + (Count - 1) * Gap(narrow);

    public static Color ColourOf(PlayerForm form) =>
        form == PlayerForm.NOT_IN_FORM ? VornColor.FANCY_SLIDER_RED
        : form == PlayerForm.GETTING_SET ? VornColor.FANCY_SLIDER_YELLOW
        : VornColor.FANCY_SLIDER_GREEN;

    /// <summary>Builds the blocks once, and sizes them; a form shown before stays lit.</summary>
    public void Dress(bool narrow)
    {
        if (blocks.Count == 0)
        {
            foreach (var block in brought) if (block != null) block.On = false;
            var track = Node.FindOrAdd<Image>();
            (track.Color, track.TakesTaps) = (TRACK, false);
            for (int i = 1; i <= Count; i++)
                blocks.Add(new Node("block_" + i, Node) { Anchor = new(0, .5f), Pivot = new(0, .5f) }.Add(new Image { Color = UNLIT, TakesTaps = false }));
        }
        Node.Size = new(Width(narrow), HEIGHT);
        for (int i = 0; i < Count; i++)
        {
            blocks[i].Node.Size = new(Block(narrow), BLOCK_TALL);
            blocks[i].Node.Position = new(PAD + i * (Block(narrow) + Gap(narrow)), 0);
        }
        if (Shown != null) Initialize(Shown);
    }

    public void Initialize(PlayerForm form)
    {
        Shown = form;
        for (int i = 0; i < blocks.Count; i++) blocks[i].Color = i < form.bars ? ColourOf(form) : UNLIT;
        for (int i = 0; i < Count && blocks.Count == 0; i++)
            foreach (var image in brought[i]?.FindAll<Image>() ?? []) image.Color = i < form.bars ? ColourOf(form) : VornColor.FANCY_SLIDER_FADED;
    }

    private static float Block(bool narrow) => narrow ? NARROW_BLOCK : BLOCK;

    private static float Gap(bool narrow) => narrow ? NARROW_GAP : GAP;
}
