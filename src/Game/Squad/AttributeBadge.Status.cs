using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class AttributeBadge
{
    public const float PipSize = 14, PipOverhang = 4, PipRing = 1.5f;

    /// <summary>The share of an icon that a number leaves free.</summary>
    private const float IconShown = .9f;

    public BannerConfig? status;

    /// <summary>How far a number's disc sticks out past the badge.</summary>
    public static float OverhangFor(float pipSize) => pipSize * PipOverhang / PipSize;

    /// <param name="pip">Shows how many matches it lasts.</param>
    /// <param name="ring">The colour behind the badge, which parts the number from it.</param>
    /// <param name="owner">Whose status it is.</param>
    public static AttributeBadge CreateStatus(Node parent, BannerConfig status, float size, Action? onTap = null, bool pip = true, Color? ring = null,
        Player? owner = null, float pipSize = PipSize)
    {
        var badge = Root("status_badge", parent, size);
        badge.status = status;
        bool gold = status.isStatusShining() || status.isStatusGold();
        Color fill = gold ? VornColor.GOLD : status.getColor();
        var disc = Disc(badge.Node, size * DiscWithoutRing, fill, AttributeIcons.Picture(status.getStatusIcon()), gold ? Palette.Ink : Color.White);
        if (status.isStatusShining()) StatusShine.Add(disc, size * DiscWithoutRing, () => owner != null && AttributeStrip.IsOpen(owner, status));
        if (status.isStatusStruck())
        {
            Slash("slash_band", disc, size, SlashBand, fill);
            Slash("slash_line", disc, size, SlashLine, Color.White);
        }
        if (pip && status.getStatusMatches() is > 0 and var matches) AddPip(badge.Node, size, pipSize, ring ?? Palette.Card, Math.Min(matches, 9));
        if (onTap != null) badge.TapArea(disc, size, onTap);
        return badge;
    }

    private static void AddPip(Node badge, float size, float pipSize, Color ring, int number)
    {
        // On small badges it stands further out: the face below it has to be seen.
        float clear = (size * DiscWithoutRing * IconOfDisc * IconShown + pipSize + 2 * PipRing) / 2 / MathF.Sqrt(2);
        float d = MathF.Max(size / 2 + OverhangFor(pipSize) - pipSize / 2, clear);
        foreach (var (name, diameter, colour) in new[] { ("pip_ring", pipSize + 2 * PipRing, ring), ("pip", pipSize, Color.White) })
        {
            var disc = Centred(name, badge, diameter);
            disc.Position = new(d, d);
            disc.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = colour, TakesTaps = false });
        }
        new Node("number", badge.Child("pip")!).Fill().Write(number.ToString(), 10, Palette.Ink, Align.MiddleCentre);
    }
}

/// <summary>A band of light that crosses a badge now and then, on all of them at once.</summary>
public sealed class StatusShine : Component
{
    public const float Period = 2.4f, Sweep = .35f, Width = .34f, Height = 1.4f, Tilt = 20, Alpha = .85f;

    private float disc;
    private Func<bool>? resting;

    public bool Resting => resting?.Invoke() == true;

    public static StatusShine Add(Node discNode, float discSize, Func<bool>? resting)
    {
        discNode.Add(new PictureMask { ShowsPicture = true });
        var band = new Node("shine", discNode) { Growth = new(Width * discSize, Height * discSize), Turn = -Tilt };
        band.Add(new ShapeGraphic { Draws = (sketch, rect) => sketch.Box(rect, 0,
            Fill.Linear(new(rect.x, 0), new(rect.Right, 0), (0, Color.White.WithAlpha(0)), (.5f, Color.White.WithAlpha(Alpha)), (1, Color.White.WithAlpha(0)))) });
        var shine = band.Add(new StatusShine { disc = discSize, resting = resting });
        band.X = shine.At(0);
        return shine;
    }

    private float At(double seconds)
    {
        float p = (float)(seconds % Period / Period) / Sweep;
        if (p >= 1) return disc * (Width * -1.5f - .5f + Width / 2);
        return disc * (Width * (5 * p * p * (3 - 2 * p) - 1.5f) - .5f + Width / 2);
    }

    protected override void LateStep()
    {
        float x = At(Resting ? 0 : StageClock.RealTime);
        if (MathF.Abs(Node.X - x) > .01f) Node.X = x;
    }
}
