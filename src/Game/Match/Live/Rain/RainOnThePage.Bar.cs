using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The dark wash, the drops, and the bar over the play keys that counts the lost overs.</summary>
public sealed partial class RainOnThePage
{
    private static readonly Color WASH = Color.Bytes(22, 33, 43, 82), BAR = Color.Bytes(58, 68, 80), BAR_FILL = Color.Bytes(76, 90, 104);

    private Image wash = null!;
    private RainBeyond beyond = null!;
    private RainDrops drops = null!;
    private Routine? washMotion;
    private Node? bar, lowerBar;
    private Node barFill = null!;
    private Label barWords = null!;
    private bool barFilling;
    private double barFrom;

    public float barFilled => bar == null ? 0 : barFill.Scale.X;
    public string? barShown => bar == null ? null : barWords.Text;

    private void Wash(Color colour) => wash.Color = beyond.Color = colour;

    public void Bar(string words) { if (bar != null) barWords.Text = words; }

    /// <summary>The rain is over, or the match is.</summary>
    public void BarOver(string words)
    {
        Bar(words);
        barFilling = false;
        if (bar != null) barFill.Scale = new(1);
    }

    private void BuildBar()
    {
        bar = new("rain_bar", overlay) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), OffsetMin = default, OffsetMax = new(0, PlayBarRules.HEIGHT) };
        bar.Add(new Image { Color = BAR });
        barFill = new Node("fill", bar) { Pivot = new(0, .5f), Scale = new(0, 1) }.Fill();
        barFill.Add(new Image { Color = BAR_FILL, TakesTaps = false });
        barWords = new Node("words", bar).Fill().Write(RainWords.BarWaiting, 14, Color.White, Align.MiddleCentre);
        (barFilling, barFrom) = (true, Now);
    }

    private void FillBar() { if (barFilling && bar != null) barFill.Scale = new(Math.Clamp((float)(Now - barFrom) / RAIN_SECONDS, 0, 1), 1); }

    /// <summary>The bar lies exactly over the play keys' card.</summary>
    private void DockBar()
    {
        if (bar == null || lowerBar is not { Exists: true }) return;
        var foot = overlay!.Rect.Min;
        if (lowerBar.Get<PlayBar>()?.Card is { } card)
        {
            Vector2 low = card.PointIn(overlay, card.Rect.Min) - foot, high = card.PointIn(overlay, card.Rect.Max) - foot;
            (bar.OffsetMin, bar.OffsetMax) = (low, new(high.X - overlay.Width, high.Y));
            return;
        }
        var images = lowerBar.FindAll<Image>().Where(image => image.Enabled).ToList();
        if (images.Count == 0) return;
        bar.OffsetMin = new(0, images.Min(image => image.Node.PointIn(overlay, image.Node.Rect.Min).Y) - foot.Y);
        bar.OffsetMax = new(0, images.Max(image => image.Node.PointIn(overlay, image.Node.Rect.Max).Y) - foot.Y);
    }
}

/// <summary>Ninety slanted streaks, which join one by one in a drizzle.</summary>
public sealed class RainDrops : PenGraphic
{
    private const int DROPS = 90;
    private const float DROP_WIDTH = 1.1f, DROP_SLANT = -12, ABOVE = 20;

    private static readonly Vector2 FALL = new(-130, -640);
    private static readonly Color streak = Color.Bytes(214, 230, 242).WithAlpha(.42f);

    /// <param name="x">As a share of the width.</param>
    /// <param name="period">Seconds of one fall.</param>
    private readonly record struct Drop(float x, float delay, float period, float length);

    private readonly Drop[] drops = new Drop[DROPS];
    private readonly double from = StageClock.GameTime;

    public RainDrops(bool drizzle)
    {
        for (int i = 0; i < DROPS; i++)
        {
            uint h = DrsAnswer.Hash("drop" + i);
            drops[i] = new(h % 1000 / 1000f, (h >> 10) % 700 / 1000f + (drizzle ? JoinsAt(i, RainOnThePage.DRIZZLE_SECONDS) : 0), (h >> 20) % 300 / 1000f + .45f, 10 + h % 9);
        }
    }

    /// <summary>Seconds after which a drop joins a drizzle: few at first, then more and more.</summary>
    public static float JoinsAt(int index, double build)
    {
        double share = (index + .5) / DROPS, start = RainOnThePage.DRIZZLE_START;
        return share <= start ? 0 : (float)(Math.Floor(build * 1000 * Math.Sqrt((share - start) / (1 - start)) + .5) / 1000);
    }

    protected override void Draw(Pen pen, Rect rect)
    {
        var (sin, cos) = MathF.SinCos(DROP_SLANT * MathF.PI / 180);
        double since = StageClock.GameTime - from;
        float beside = RainBeyond.Beside(rect);
        foreach (var drop in drops)
        {
            double fallen = (since - drop.delay) / drop.period;
            if (fallen < 0) continue;
            var foot = new Vector2(rect.x + rect.width * drop.x, rect.Top + ABOVE) + FALL * (float)(fallen - Math.Floor(fallen));
            for (int way = beside > 0 ? -1 : 0; way <= (beside > 0 ? 2 : 0); way++)
            {
                var at = foot + new Vector2(way * rect.width, 0);
                float past = MathF.Max(rect.x - at.X, at.X - rect.Right);
                if (past < beside || beside == 0) pen.Line(at, at + new Vector2(-sin, cos) * drop.length, DROP_WIDTH,
                    past <= 0 || beside == 0 ? streak : streak.WithAlpha(streak.a * (1 - past / beside)));
            }
        }
    }
}

/// <summary>In a wide window the ground goes on beside the page, and so does what lies over it: it fades as the ground does.</summary>
public sealed class RainBeyond : ShapeGraphic
{
    /// <summary>How far the ground shows on each side of the page; 0 where the page fills the window.</summary>
    public static float Beside(Rect page) => MathF.Max(0, MathF.Min(StadiumView.SIDE_DARK, (Pages.Root?.Width ?? 0) / 2) - page.width / 2) > 1 ? StadiumView.SIDE_DARK - page.width / 2 : 0;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float beside = Beside(rect);
        if (beside <= 0) return;
        Side(rect.x, -beside);
        Side(rect.Right, beside);

        void Side(float from, float by) => sketch.Box(new(MathF.Min(from, from + by), rect.y, MathF.Abs(by), rect.height), 0,
            Engine.Fill.Linear(new(from, rect.y), new(from + by, rect.y), Color.White, Color.White.WithAlpha(0)));
    }
}
