using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The small plane by which an overseas player is known.</summary>
public static class OverseasTag
{
    public const string PlaneIcon = "plane";
    public const float RowSize = 20;

    /// <summary>The share of the face's width by which it reaches into the face.</summary>
    public const float ClearOfFace = .18f;

    public static Node Badge(string name, Node parent, float size, Action? onTap = null)
    {
        var badge = SuperOverDraw.Rect(name, parent);
        badge.Growth = new(size);
        badge.Add(new LayoutItem { Ignored = true });
        var disc = badge.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = VornColor.OVR_TRACK_BACKGROUND, TakesTaps = onTap != null });
        new Node("plane", badge) { Growth = new(size * AttributeBadge.IconOfDisc) }
            .Add(new Image { Sprite = Prefabs.loadSprite(AttributeIcons.ResourceFolder + PlaneIcon), KeepAspect = true, TakesTaps = false });
        if (onTap == null) return badge;
        disc.TapReach = Edges.All(MathF.Max(0, (AttributeBadge.TapHeight - size) / 2));
        var button = badge.Add(new SButton { Target = disc });
        button.Tints = [.. button.Tints];
        button.Tints[(int)ButtonState.Pressed] = Color.Hex("#E0E0E0");
        button.OnClick(onTap);
        return badge;
    }

    /// <summary>At the lower left of a face that is placed from its parent's corner.</summary>
    /// <param name="left">It stands no further left.</param>
    public static Node AtFace(Node parent, float x, float y, float face, float size, float left) =>
        SuperOverDraw.Place(Badge("overseas", parent, size), MathF.Max(left, x + ClearOfFace * face - size), y + face - size, size, size);

    /// <summary>At the lower left of a portrait's face, above it.</summary>
    public static Node OnAvatar(CustomAvatarPrefab avatar, float size)
    {
        var portrait = avatar.Node;
        var badge = Badge("overseas", portrait.Parent!, size);
        badge.MoveAfter(portrait);
        (badge.AnchorMin, badge.AnchorMax, badge.Pivot) = (portrait.AnchorMin, portrait.AnchorMin, default);
        badge.Size = new(size);
        var box = portrait.Rect;
        badge.Position = portrait.Position + new System.Numerics.Vector2((box.x + ClearOfFace * box.width) * portrait.Scale.X - size, box.y * portrait.Scale.Y);
        return badge;
    }
}
