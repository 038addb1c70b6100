using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The walk-out that opens an innings: title, fielders, openers, and the page that slides back in. Times are
/// seconds since it began; places are in field units around the pitch's middle.
/// </summary>
public static partial class InningsWalkout
{
    /// <summary>The parts of the page that slide in at the end.</summary>
    public enum Panel { Header, Chips, Rows, Bar, Other }

    /// <param name="mask">The cover over the field.</param>
    /// <param name="morph">How far the walkers have become the page's own dots.</param>
    /// <param name="lower">How much of the field's lowering is left.</param>
    public readonly record struct Frame(float title, float ready, float play, float skip, float mask, float morph, float lower, bool swapped, bool ended);

    public const float TITLE = .3f, GROUND = 1.3f, FADE = .2f, FIELDERS = 1.5f, OPENERS = 3.3f, ARRIVE = 7, READY = 7.2f, PLAY = 8, HANDOVER = 9.7f, WORDS = .3f, MORPH = .3f,
        GLIDE = .6f, SWAP = 10.3f, PANEL = .35f, TOTAL = 10.83f, GAP = .15f, PACE = 95, MIN = .8f, MAX = 3, SHOW = .25f, AT = 135, IN = 150, SLIDE = 10, STANDS = 60,
        CARD_X = 16, CARD_Y = 6, CARD_GAP = 2, LAG = .3f, PAGE_DOT = 11.2f, PAGE_EDGE = 1.6f, PAGE_INSIDE = 8.711111f;

    /// <summary>How far out the players' door lies, by the level of the ground.</summary>
    private static readonly float[] DOORS = [187, 190, 190, 205, 205, 205, 216, 216, 216, 222];

    public static Frame At(float t, bool skippable)
    {
        float left = 1 - FadeIn(t, HANDOVER, WORDS);
        return new(
            title: FadeIn(t, TITLE, FADE) * left, ready: FadeIn(t, READY, FADE) * left, play: FadeIn(t, PLAY, FADE) * left,
            skip: skippable && t >= FIELDERS ? left : 0, mask: t >= SWAP ? 0 : 1 - FadeIn(t, GROUND, FADE), morph: OutCubic(1 - left),
            lower: LowerAt(t), swapped: t >= SWAP, ended: t >= TOTAL);
    }

    public static float PanelAt(Panel panel, float t) => OutCubic((t - SWAP - DelayOf(panel)) / PANEL);

    public static float DelayOf(Panel panel) => panel switch { Panel.Chips => .06f, Panel.Rows => .12f, Panel.Bar => .18f, _ => 0 };

    /// <summary>-1 from above, 1 from below, 0 where it is.</summary>
    public static float FromOf(Panel panel) => panel switch { Panel.Header or Panel.Chips => -1, Panel.Rows or Panel.Bar => 1, _ => 0 };

    public static float LowerAt(float t) => 1 - InOutSine((t - HANDOVER) / GLIDE);

    /// <summary>How far the field lies above the middle of its page.</summary>
    public static float Drop(Node field)
    {
        Node? root = null;
        for (var above = field; above != null; above = above.Parent)
            if (above.Get<Canvas>() != null) root = above;
        return root == null ? 0 : MathF.Max(0, field.PointIn(root, field.Rect.Centre).Y - root.Rect.Centre.Y);
    }

    public static Vector2 Point(float r, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        return new(r * cos, r * sin);
    }

    public static float DoorOf(int level) => DOORS[Math.Clamp(level, 1, DOORS.Length) - 1];

    public static float InOutSine(float x) => (1 - MathF.Cos(MathF.PI * Math.Clamp(x, 0, 1))) / 2;

    public static float OutSine(float x) => MathF.Sin(MathF.PI * Math.Clamp(x, 0, 1) / 2);

    public static float OutCubic(float x) => 1 - MathF.Pow(1 - Math.Clamp(x, 0, 1), 3);

    public static float FadeIn(float t, float from, float seconds) => Math.Clamp((t - from) / seconds, 0, 1);
}
