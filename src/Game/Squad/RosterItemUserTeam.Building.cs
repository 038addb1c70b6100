using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class RosterItemUserTeam
{
    private const float Face = 48, FaceLeft = 22, FaceTop = 12, TextLeft = 74, Flag = 12, IconGap = 4, Gauge = 28, GaugeRight = 34, HandleWidth = 24, BadgesTop = 50,
        BadgesWidth = 5 * (AttributeBadge.CardSize + AttributeBadge.Gap);

    public static void Register() => Templates.Register(Prefabs.ROSTER_ITEM_USER, Build);

    private static Node Build()
    {
        var root = new Node("roster_item_user");
        var item = new RosterItemUserTeam { layout = root.Add(new LayoutItem { PreferredHeight = 65 }) };
        var card = item.background = new Node("background", root) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, 60), Position = default };
        card.Add(new Image { Color = CardFill });

        var open = new Node("open player", card).Fill();
        var shade = open.Add(new Image { Color = Color.White.WithAlpha(.07f) });
        var (rest, pressed) = (Color.White.WithAlpha(0), Color.White);
        open.Add(new SButton { Target = shade, Tints = [rest, rest, pressed, rest, rest] }).Click.Bind(item, nameof(onClick));

        item.position = Line("place", 2, 9, 20, 16, 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(card, keepPlace: false);
        portrait.PlaceFromCorner(FaceLeft, FaceTop, Face, Face);
        const float words = TextLeft + Flag + IconGap;
        var avatar = item.avatar = new PlayerAvatarPrefab
        {
            customAvatar = portrait.Get<CustomAvatarPrefab>(),
            flag = Sign("flag", Flag), typeIcon = Sign("role icon", Flag - 1),
            playerName = Line("name", words, 10, 10, 18, 14, Color.White, Align.MiddleLeft),
            playerType = Line("type", words, 30, 10, 15, 12, VornColor.TEXT_MUTED, Align.MiddleLeft),
            ovr = RadialSliderPrefab.Create(card, Gauge),
            banners = new Node("banners", card).PlaceFromCorner(TextLeft, BadgesTop, 0, 0).Add(new BannersPrefab { fadesCard = true }),
        };
        avatar.playerType.Markup = true;
        LiveChipCard.FromRight(avatar.ovr.Node, GaugeRight, 16, Gauge, Gauge);
        SquadControlsUI.chevron(LiveChipCard.FromRight(new Node("arrow", card), 12, 25, 5, 10), VornColor.TEXT_MUTED);

        // Beside the card, where a thumb finds it.
        var handle = item.draggableButton = new Node("drag handle", root) { On = false, Anchor = new(1, 1), Pivot = new(0, 1), Growth = new(HandleWidth, 60), Position = default };
        handle.Add(new Image { Color = Color.Clear });
        handle.Add<DraggableListViewBars>();
        new Node("bars", handle) { Growth = new(14), Position = new(-3, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite("sprites/list_icon"), Color = VornColor.TEXT_MUTED, KeepAspect = true, TakesTaps = false });
        root.Add(new DragToRepositionScrollViewItem { surface = card });
        card.Add(avatar);
        root.Add(item);
        return root;

        Label Line(string name, float x, float y, float w, float h, int size, Color colour, Align align) =>
            new Node(name, card).PlaceFromCorner(x, y, w, h).Add(new Label { Size = size, Color = colour, Align = align, Wrap = false, TakesTaps = false });

        Image Sign(string name, float size) => new Node(name, card).PlaceFromCorner(0, 0, size, size).Add(new Image { KeepAspect = true, TakesTaps = false });
    }

    /// <summary>The flag stands before the name, or, where there is no room for it, before the role.</summary>
    private void PlaceSigns(bool narrow)
    {
        const float step = Flag + IconGap;
        avatar.flag!.Node.Position = new(TextLeft, narrow ? -31.5f : -13);
        avatar.typeIcon!.Node.Position = new(TextLeft + (narrow ? step : .5f), -32);
        avatar.playerName!.Node.X = TextLeft + (narrow ? 0 : step);
        avatar.playerType!.Node.X = TextLeft + (narrow ? 2 : 1) * step;
    }
}
