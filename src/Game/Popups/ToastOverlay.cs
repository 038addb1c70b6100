/*
 * Puts a short message on the game canvas that removes itself. Register stores the recipe for the
 * toast's node tree, under the name that loadToast later asks for. loadToast builds one toast and
 * hands it to Show, which fills in the text, adds the disc with its mark and sets the tweens
 * going, each put off by the same delay. Started lifts the toast clear of buttons it overlaps.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A short line that eases in with a tick or an exclamation mark and goes by itself. It takes no taps and stops no match.</summary>
public sealed class ToastOverlay : ProjectBaseBehavior
{
    public const string TEMPLATE = "UI/Overlay/toast_overlay";

    /// <summary>In the free strip between a page and the buttons of its lower bar.</summary>
    public const float ABOVE_THE_BAR = FootBar.Height - 4;

    /// <summary>Where a toast of one line ends. What stands above it is never covered.</summary>
    public const float TOP = ABOVE_THE_BAR + Disc + 2 * PadUp;

    private const float Width = 300, Side = 10, Disc = 20, PadUp = 3, TickWide = 12, TickHigh = 8, Gap = 8, PadLeft = 8, PadRight = 14;
    private const float Arrive = .5f, FadeIn = .15f, Hold = 1.5f, Leave = .5f, PopFrom = .85f;
    /// <summary>
    /// Turns of the disc, one every .09 s; the closing 0 leaves it upright.
    /// </summary>
    private static readonly float[] wobble = [14, -12, 8, -4, 0];

    public Label toastText = null!;
    public FadeGroup toastCG = null!;

    public static void Register() => Templates.Register("prefabs/" + TEMPLATE, () =>
    {
        var root = new Node("toast_overlay") { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Position = new(0, ABOVE_THE_BAR) };
        var group = root.Add<FadeGroup>();
        group.TakesTaps = false;
        root.Add(new RoundedBox { Radius = 99, Color = Color.Grey(30, 245) });
        root.Add(new RowGroup { Spacing = Gap, Padding = new(PadLeft, PadUp, PadRight, PadUp), Align = Align.MiddleCentre });
        root.Add(new Fitter { Width = true });
        var text = new Node("text", root).Add(new Label { Size = 14, Align = Align.MiddleLeft, Wrap = true, TakesTaps = false });
        root.Add(new ToastOverlay { toastText = text, toastCG = group });
        return root;
    });

    public static ToastOverlay loadToast(string text, bool bad = false, float delay = 0)
    {
        var toast = Prefabs.load<ToastOverlay>(TEMPLATE, GameManager.canvas);
        toast.Show(text, bad, delay);
        return toast;
    }

    /// <summary>Seconds until a toast with that delay has gone.</summary>
    public static float GoneAt(float delay) => delay + Arrive + Hold + Leave;

    /// <summary>The widest text of a toast.</summary>
    public static float WordsWidth(float canvasWidth) => MathF.Min(canvasWidth - 2 * Side, Width) - PadLeft - PadRight - Disc - Gap;

    /// <summary>What the player may want next stays in sight: the toast stands on a button that it would hide.</summary>
    protected override void Started()
    {
        // The pivot is at the bottom centre, so the toast spans at.X plus or minus half its width
        // and rises from at.Y.
        var (at, size) = (Node.WorldPoint(default), Node.Size * Node.Parent!.WorldScale);
        var hidden = Pages.Root!.FindAll<Button>().Where(SlabLayout.IsSlab).Select(button => button.Node.WorldBounds())
            .Where(slab => slab.y < at.Y + size.Y && slab.Top > at.Y && slab.x < at.X + size.X / 2 && slab.Right > at.X - size.X / 2).ToList();
        // The distance is in world units and is divided by the parent's scale, since Node.Y counts
        // in the parent's own. With several buttons the highest top decides, and PadUp leaves a
        // gap of 3.
        if (hidden.Count > 0) Node.Y += (hidden.Max(slab => slab.Top) - at.Y) / Node.Parent.WorldScale.Y + PadUp;
    }

    private void Show(string text, bool bad, float delay)
    {
        toastText.Text = text;
        var disc = new Node("disc", Node) { Size = new(Disc) };
        // The row lays out its children in order and the text is there from the template, so the
        // disc has to move in front.
        disc.MoveFirst();
        disc.Add(new LayoutItem { LeastWidth = Disc, LeastHeight = Disc, PreferredWidth = Disc, PreferredHeight = Disc });
        disc.Add(new SmoothDiscGraphic { Color = (bad ? VornColor.BANNER_NEGATIVE : VornColor.GREEN).color });
        Image? tick = null;
        if (bad) new Node("bang", disc).Fill().Add(new Label { Text = "!", Bold = true, Size = 14, Align = Align.MiddleCentre, TakesTaps = false });
        else tick = new Node("tick", disc) { Size = new(TickWide, TickHigh) }.Add(new Image { Sprite = Prefabs.loadSprite("sprites/check"), Form = ImageForm.FromLeft, TakesTaps = false });
        float canvasWidth = Node.Parent!.Width;
        // Short text keeps its own width, rounded up; longer text stops at WordsWidth and wraps. A
        // canvas without a width counts as 337: the smaller of 317 and 300, less 50 for padding,
        // disc and gap, gives 250.
        toastText.Node.Add(new LayoutItem { PreferredWidth = MathF.Min(MathF.Ceiling(toastText.TextWidth), WordsWidth(canvasWidth > 0 ? canvasWidth : 337)) });
        Layout.Settle(Node);
        toastCG.Opacity = 0;
        if (ReducedMotion.Enabled) toastCG.Opacity = 1;
        else
        {
            Node.Scale = new(PopFrom);
            Tween.Scale(Node, 1, Arrive, delay).Ease(Ease.OutBack);
            Tween.Fade(toastCG, 1, FadeIn, delay);
            disc.Scale = default;
            Tween.Scale(disc, 1, .3, delay + .1).Ease(Ease.OutBack);
            if (tick != null)
            {
                tick.Share = 0;
                // After the delay, the tick is drawn from left to right between .35 and .65 s,
                // then swells and is back to size at .9 s.
                Tween.Number(0f, 1f, .3, share => tick.Share = share, delay + .35).BoundTo(Node);
                Tween.Scale(tick.Node, 1.25f, .125, delay + .65).OnComplete(() => Tween.Scale(tick.Node, 1, .125));
            }
            else for (int i = 0; i < wobble.Length; i++) Tween.Turn(disc, wobble[i], .09, delay + .4 + i * .09);
        }
        // Runs with reduced motion too, and its end destroys the toast: with no delay the fade
        // starts at 2 s and is over at 2.5 s, as GoneAt reckons.
        Tween.Fade(toastCG, 0, Leave, delay + Arrive + Hold).OnComplete(() => Node.Destroy());
    }
}
