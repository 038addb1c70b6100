using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A page's place for the card of a trait. A page that is drawn anew drops the card and opens it again where
/// <see cref="AttributeStrip.IsOpen"/> still names it.
/// </summary>
public sealed class AttributeStripHost
{
    public Node? card { get; private set; }

    public Player? player { get; private set; }

    public PlayerAttribute? attribute { get; private set; }

    /// <summary>A tap on a badge shuts the card shown; true when the badge's own is to open.</summary>
    public bool Tap(Player player, PlayerAttribute attribute)
    {
        bool again = card != null && this.player == player && ReferenceEquals(this.attribute, attribute);
        Drop();
        if (again) AttributeStrip.Close(); else AttributeStrip.Open(player, attribute);
        return !again;
    }

    /// <param name="width">The room for the card.</param>
    /// <param name="notchX">Where the badge's middle lies on a card of some width.</param>
    /// <param name="resized">Told of each new height.</param>
    /// <param name="notchUnder">The card stands on its badge.</param>
    public Node Open(Node parent, Player player, PlayerAttribute attribute, Func<float> width, float fallbackWidth, Func<float, float> notchX,
        Action<float>? resized = null, bool notchUnder = false)
    {
        var node = card = new Node("attribute_strip", parent) { Anchor = new(0, 1), Pivot = new(0, notchUnder ? 0 : 1) };
        (this.player, this.attribute) = (player, attribute);
        bool fresh = AttributeStrip.TakeFresh(player, attribute);
        node.Add<AttributeStripLayout>().Init(width, room =>
        {
            float height = AttributeStrip.BuildCard(node, player, attribute, BannerPlayerAttributesConfig.Title(attribute), room, notchX(room), fresh, notchUnder);
            fresh = false;
            return height;
        }, resized, fallbackWidth);
        return node;
    }

    /// <summary>Takes the card away; it stays the game's open one.</summary>
    public void Drop()
    {
        AttributeStrip.Remove(card);
        (card, player, attribute) = (null, null, null);
    }

    public void Shut()
    {
        if (card == null) return;
        Drop();
        AttributeStrip.Close();
    }
}
