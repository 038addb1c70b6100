using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A close run-out is looked at again: a red and a green lamp over the stumps, and after two seconds the answer.</summary>
public sealed class ThirdUmpireView : FieldPill
{
    private static readonly Color DARK = Color.Grey(74), RED_LOW = Color.Bytes(138, 42, 48), GREEN_LOW = Color.Bytes(28, 122, 84);

    public static Color RED => VornColor.TEXT_BAD;
    public static Color GREEN => VornColor.TEXT_GOOD;

    /// <summary>Seconds: the pill opens, a lamp is lit while he looks, the answer's lamp and word take their colour, the pill goes.</summary>
    private const float OPEN = .25f, LAMP = .5f, TURN = .2f, LEAVE = .15f, LENGTH = ThirdUmpire.WAIT + ThirdUmpire.READS;

    private const float FROM = .6f, LAMP_SIZE = 10, LAMP_GAP = 3, PAD = 5, GAP = 6, END = 10, NEAR = 12, GLOW = 6, GLOW_ALPHA = .35f;
    private const float LEAD = PAD + 2 * LAMP_SIZE + LAMP_GAP + GAP;
    private const string WAITS = "Third umpire...";

    private readonly Node stumps;
    private readonly Node? keeper;
    private readonly ThirdUmpire.Answer answer;
    private SmoothDiscGraphic red = null!, green = null!, glow = null!;
    private Label word = null!;

    private ThirdUmpireView(Node stumps, Node? keeper, ThirdUmpire.Answer answer) => (this.stumps, this.keeper, this.answer) = (stumps, keeper, answer);

    public string says => word.Text;
    public Color redLamp => red.Color;
    public Color greenLamp => green.Color;

    protected override float Length => LENGTH;

    /// <param name="keeper">None while he isn't shown.</param>
    public static ThirdUmpireView? Show(FieldTaps? taps, Node? stumps, Node? keeper, ThirdUmpire.Answer answer)
    {
        if (taps == null || stumps == null || answer == ThirdUmpire.Answer.NONE) return null;
        var view = new Node("third_umpire", taps.Node).Fill().Add(new ThirdUmpireView(stumps, keeper, answer));
        view.Build(taps);
        const float size = LAMP_SIZE;
        view.glow = view.Lamp("glow", size + GLOW, PAD - GLOW / 2);
        view.glow.Node.On = false;
        view.red = view.Lamp("lamp_out", size, PAD);
        view.green = view.Lamp("lamp_not_out", size, PAD + size + LAMP_GAP);
        view.word = new Node("word", view.pill) { AnchorMin = default, AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = new(LEAD, 0) }
            .Write(WAITS, 12, Color.White);
        view.Apply(OPEN);
        return view;
    }

    private SmoothDiscGraphic Lamp(string name, float size, float from) =>
        new Node(name, pill) { Anchor = new(0, .5f), Growth = new(size), Position = new(from + size / 2, 0) }.Add(new SmoothDiscGraphic());

    public override void Apply(float t)
    {
        shown = t;
        float opened = still ? 1 : 1 - MathF.Pow(1 - Math.Clamp(t / OPEN, 0, 1), 2), left = still ? 1 : 1 - Math.Clamp((t - (LENGTH - LEAVE)) / LEAVE, 0, 1);
        if (t >= ThirdUmpire.WAIT) Answer(still ? 1 : Math.Clamp((t - ThirdUmpire.WAIT) / TURN, 0, 1)); else Wait(t);
        float wide = LEAD + word.TextWidth + END;
        var (_, _, s) = PlaceBy(Behind() ? keeper! : stumps, wide);
        float grown = FROM + (1 - FROM) * opened;
        pill.Scale = new(grown * s);
        // It grows away from the man it belongs to.
        if (!below) pill.Y -= (1 - grown) * TALL * s;
        Fade(left * opened);
    }

    private void Wait(float t)
    {
        word.Text = WAITS;
        word.Color = Color.White;
        glow.Node.On = false;
        // He looks from one lamp to the other.
        bool second = (int)(MathF.Max(t, 0) / LAMP) % 2 == 1;
        (red.Color, green.Color) = (still || second ? RED_LOW : RED, !still && second ? GREEN : GREEN_LOW);
    }

    private void Answer(float turned)
    {
        bool isOut = answer == ThirdUmpire.Answer.OUT;
        word.Text = isOut ? "OUT" : "NOT OUT";
        word.Color = Color.Lerp(Color.White, isOut ? RED : GREEN, turned);
        red.Color = Color.Lerp(RED_LOW, isOut ? RED : DARK, turned);
        green.Color = Color.Lerp(GREEN_LOW, isOut ? DARK : GREEN, turned);
        glow.Node.On = true;
        glow.Node.Position = (isOut ? red : green).Node.Position;
        glow.Color = (isOut ? RED : GREEN).WithAlpha(GLOW_ALPHA * turned);
    }

    /// <summary>A keeper right behind the stumps would stand below the pill.</summary>
    private bool Behind()
    {
        if (keeper is not { Exists: true, OnInTree: true }) return false;
        Vector2 at = taps.Local(stumps.WorldPoint(stumps.Rect.Centre)), his = taps.Local(keeper.WorldPoint(keeper.Rect.Centre));
        float zoom = stumps.WorldScale.X / MathF.Max(taps.Node.WorldScale.X, 1e-6f);
        return his.Y > at.Y && MathF.Abs(his.X - at.X) <= NEAR * zoom;
    }
}
