using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class RosterItemUserTeam
{
    private const float TextLeft = 74, GaugeRight = 34, HandleWidth = 24, BadgesTop = 50, NarrowBadgesTop = PlayerCardParts.FaceTop + PlayerCardParts.Face + 2,
        BadgesWidth = 5 * (AttributeBadge.CardSize + AttributeBadge.Gap);

    public static void Register() => Templates.Register(Prefabs.ROSTER_ITEM_USER, Build);

    private static Node Build()
    {
        var root = new Node("roster_item_user");
        var item = new RosterItemUserTeam { layout = root.Add(new LayoutItem { PreferredHeight = 65 }) };
        var card = item.background = new Node("background", root) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, 60), Position = default };
        card.Add(new Image { Color = Palette.Card });

        var open = new Node("open player", card).Fill();
        var shade = open.Add(new Image { Color = Color.White.WithAlpha(.07f) });
        var (rest, pressed) = (Color.White.WithAlpha(0), Color.White);
        open.Add(new SButton { Target = shade, Tints = [rest, pressed, rest] }).Click.Bind(item, nameof(onClick));

        item.position = new Node("place", card).PlaceFromCorner(2, 9, 20, 16).Write("", 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        var avatar = item.avatar = PlayerCardParts.Fill(card, new PlayerAvatarPrefab(), TextLeft, GaugeRight, BadgesTop);
        avatar.playerType!.Markup = avatar.banners!.fadesCard = true;
        SquadControlsUI.chevron(LiveChipCard.FromRight(new Node("arrow", card), 12, 25, 5, 10), VornColor.TEXT_MUTED);

        // Beside the card, where a thumb finds it.
        item.draggableButton = PlayerCardParts.Handle(root, HandleWidth, 60);
        (item.draggableButton.Pivot, item.draggableButton.Position) = (new(0, 1), default);
        root.Add(new DragToRepositionScrollViewItem { surface = card });
        root.Add(item);
        return root;
    }
}
