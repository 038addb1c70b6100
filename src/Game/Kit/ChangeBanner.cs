using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The look that the banners share: a dark pill with a caption and a number, over the page's title, where it hides
/// nothing that is being played with. One that comes while another is still seen hangs below it.
/// </summary>
internal sealed class ChangeBanner : Component
{
    private const float Top = 2, Height = 46, Gap = 4;

    private static readonly List<ChangeBanner> shown = [];

    /// <summary>How much of a page's title the banners hide: 0 to 1. It is gone before their own words can be read.</summary>
    public static float Covers
    {
        get
        {
            float most = 0;
            foreach (var banner in shown) most = MathF.Max(most, banner.group.Opacity);
            return MathF.Min(1, 3 * most);
        }
    }

    private FadeGroup group = null!;

    public static (Node Root, FadeGroup Group, Node Content) Build(string name, string caption)
    {
        var root = new Node(name) { Anchor = new(.5f, 1), Pivot = new(.5f, 1), Growth = new(150, Height), Position = new(0, -Top) };
        var group = root.Add(new FadeGroup { AsOne = true, TakesTaps = false });
        root.Add(new RoundedBox { Radius = 12, Color = SuperOverDraw.PanelFill.WithAlpha(1), Rim = 1, RimColor = Color.Grey(70) });
        root.Add(new ColumnGroup { Padding = new(20, 5, 20, 5), Spacing = 1, Align = Align.MiddleCentre });
        root.Add(new Fitter { Width = true, Height = false });
        new Node("caption", root).Write(caption, 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        var content = new Node("content", root);
        content.Add(new RowGroup { Spacing = 5, Align = Align.MiddleCentre });
        content.Add(new LayoutItem { LeastWidth = 110, LeastHeight = 20 });
        root.Add(new ChangeBanner { group = group });
        return (root, group, content);
    }

    public static Node Number(Node content)
    {
        var node = new Node("number", content);
        node.Write("", 18, Color.White, Align.MiddleCentre, bold: true);
        return node;
    }

    /// <summary>Counts in a banner that is opened after a delay. It runs beside the pages, so that a change of page doesn't swallow it.</summary>
    public static void Count(double delay, int before, int after, Func<(FormattedIntTextPrefab Number, FadeGroup Group)> open) =>
        ServiceHost.Answer?.Run(Counting(delay, before, after, open));

    private static IEnumerator Counting(double delay, int before, int after, Func<(FormattedIntTextPrefab Number, FadeGroup Group)> open)
    {
        yield return Wait.Seconds(delay);
        while (Pages.Root == null) yield return null;
        BubbleSound.InstantiateAndPlayAndDestroy();
        var (number, group) = open();
        number.tween(before, after, .6f);
        yield return Wait.Seconds(1.4);
        if (group.Exists) Tween.Fade(group, 0, .5);
        yield return Wait.Seconds(.5);
        group.Node.Destroy();
    }

    /// <summary>It takes the highest free place at the moment from which it is seen.</summary>
    protected override void LateStep()
    {
        if (group.Opacity <= 0 || shown.Contains(this)) return;
        float y = -Top;
        while (shown.Exists(other => other.Node.Y == y)) y -= Height + Gap;
        Node.Y = y;
        shown.Add(this);
    }

    protected override void SwitchedOff() => shown.Remove(this);
}

/// <summary>The one sound of money; made anew when the last one went with its page.</summary>
public sealed class MoneyFlickSound : GameSound
{
    private static MoneyFlickSound? sound;

    public static void InstantiateAndPlay()
    {
        if (sound is not { Exists: true })
        {
            sound = Prefabs.loadWithoutSettingParent<MoneyFlickSound>(Prefabs.MONEY_FLICK_SOUND);
            Sounds.BelongToPage(sound.Node);
        }
        sound.Ring();
    }

    /// <summary>Or it would hold the page that it went with.</summary>
    protected override void Destroyed() { if (sound == this) sound = null; }
}
