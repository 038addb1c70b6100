using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BowlerChoices
{
    private const float FallbackWidth = 251, Overlap = 5;

    private readonly AttributeStripHost strip = new();
    private Node? stripBadge;

    /// <summary>What the page was last told.</summary>
    private bool told;

    public void ShutStrip()
    {
        strip.Shut();
        Tell();
    }

    private void OnBadgeTap(Player player, PlayerAttribute attribute, Node badge)
    {
        if (strip.Tap(player, attribute)) OpenStrip(player, attribute, badge);
        Tell();
    }

    private void ReopenStrip()
    {
        for (int k = 0; k < badges.Count; k++)
            if (badges[k].Find(badge => AttributeStrip.IsOpen(shown[k].player, badge.attribute)) is { } open)
            {
                OpenStrip(shown[k].player, open.attribute!, open.Node);
                return;
            }
    }

    /// <summary>The card stands on the band, over the rows of the page.</summary>
    private void OpenStrip(Player player, PlayerAttribute attribute, Node badge)
    {
        stripBadge = badge;
        strip.Open(Node, player, attribute, () => Node.Width, FallbackWidth, _ => NotchX, notchUnder: true).Position = new(0, -Overlap);
        PointStrip();
    }

    /// <summary>The badge's middle, from the band's left edge.</summary>
    private float NotchX => stripBadge == null ? 0 : stripBadge.X + row.X + Badge / 2;

    /// <summary>The notch follows its badge while the row scrolls.</summary>
    private void PointStrip()
    {
        if (strip.card?.Child("notch") is not { } notch) return;
        notch.X = AttributeStrip.NotchAt(NotchX, strip.card.Width);
        notch.On = NotchX >= 0 && NotchX <= Node.Width;
    }

    private void Tell()
    {
        bool open = strip.card != null;
        if (open == told) return;
        told = open;
        StripChanged?.Invoke(open);
    }
}
