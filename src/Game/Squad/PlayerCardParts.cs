using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a player's card holds in every list of the squad: face, flag and name, role and type, rating, badges.</summary>
public static class PlayerCardParts
{
    public const float Face = 48, FaceTop = 12, FaceRoom = 52, Flag = 12, SignStep = Flag + 4, NarrowSignStep = Flag + 2, Gauge = 28, GaugeTop = 16, TypeTop = 30;
    public const int TypeSize = 12;
    private const float NameTop = 10, WordsWidth = 90;

    /// <param name="left">Where the words begin; the face stands before them.</param>
    /// <param name="right">What the rating leaves free beside it.</param>
    public static T Fill<T>(Node card, T avatar, float left, float right, float badgesTop) where T : PlayerAvatarPrefab
    {
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(card, keepPlace: false);
        portrait.PlaceFromCorner(left - FaceRoom, FaceTop, Face, Face);
        avatar.customAvatar = portrait.Get<CustomAvatarPrefab>();
        (avatar.flag, avatar.typeIcon) = (Sign("flag", Flag), Sign("role icon", Flag - 1));
        (avatar.playerName, avatar.playerType) = (Line("name", NameTop, 18, 14, Color.White), Line("type", TypeTop, 15, TypeSize, VornColor.TEXT_MUTED));
        avatar.ovr = RadialSliderPrefab.Create(card, Gauge);
        LiveChipCard.FromRight(avatar.ovr.Node, right, GaugeTop, Gauge, Gauge);
        avatar.rosterViewDescText = LiveChipCard.FromRight(new Node("in place of the rating", card) { On = false }, right, GaugeTop, WordsWidth, Gauge).Write("", 12, Color.White, Align.MiddleRight);
        avatar.banners = new Node("banners", card).PlaceFromCorner(left, badgesTop, 0, 0).Add<BannersPrefab>();
        PlaceSigns(avatar, left, narrow: false);
        return card.Add(avatar);

        Image Sign(string name, float size) => new Node(name, card).PlaceFromCorner(0, 0, size, size).Add(new Image { KeepAspect = true, TakesTaps = false });

        Label Line(string name, float y, float height, int size, Color colour) =>
            new Node(name, card).PlaceFromCorner(0, y, 10, height).Write("", size, colour);
    }

    /// <summary>The flag stands before the name, or, where the name needs its line, before the role.</summary>
    public static void PlaceSigns(PlayerAvatarPrefab avatar, float left, bool narrow)
    {
        avatar.flag!.Node.Position = new(left, narrow ? -31.5f : -13);
        avatar.typeIcon!.Node.Position = new(left + (narrow ? NarrowSignStep : .5f), -32);
        avatar.playerName!.Node.X = left + (narrow ? 0 : SignStep);
        avatar.playerType!.Node.X = left + (narrow ? 2 * NarrowSignStep : SignStep);
    }

    /// <summary>Drags the row that it stands in.</summary>
    public static Node Handle(Node row, float width, float height)
    {
        var handle = new Node("drag handle", row) { On = false, Anchor = new(1, 1), Growth = new(width, height) };
        handle.Add(new Image { Color = Color.Clear });
        handle.Add<DraggableListViewBars>();
        new Node("bars", handle) { Growth = new(14), Position = new(-3, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite("sprites/list_icon"), Color = VornColor.TEXT_MUTED, KeepAspect = true, TakesTaps = false });
        return handle;
    }
}
