/*
 * Builds small round buttons from nested square nodes: a root that carries the SButton, a face on
 * it and a symbol on the face. Both Create methods end in RoundButtons.Finish, which makes the
 * face the button's target and attaches the tap handler, and the CreateAt methods then have At
 * place the result. A clear image can take taps over a wider square than the face shows.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The round pencil button.</summary>
public static class EditButton
{
    public const float Face = 29, SmallFace = 22, TapArea = 44, PencilShare = 14 / 29f;

    /// <param name="tapArea">Side of the square that takes taps; the face alone takes them when it isn't larger.</param>
    public static Button Create(Node parent, Action? onTap, float face = Face, string name = "Edit", float tapArea = TapArea)
    {
        var root = Part(name, parent, face);
        // Layouts are told the face's size only, so a larger tap area reaches past the space
        // reserved for the button.
        root.Add(new LayoutItem { LeastWidth = face, LeastHeight = face, PreferredWidth = face, PreferredHeight = face });
        // Face 29 with tap area 44 gets a separate clear square, and the face stops taking taps;
        // with tapArea 29 or less the face takes them itself.
        bool area = face < tapArea;
        if (area) Part("Tap area", root, tapArea).Add(new Image { Color = Color.Clear });
        var disc = Part("Face", root, face);
        var fill = disc.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = Palette.Action, TakesTaps = !area });
        // The pencil scales with the face: 14 on a face of 29, about 10.6 on one of 22.
        Part("Pencil", disc, face * PencilShare).Add(new Image { Sprite = Prefabs.loadSprite("icons/edit"), KeepAspect = true, TakesTaps = false });
        return RoundButtons.Finish(root, fill, onTap);
    }

    /// <summary>Its middle at a place from the parent's upper left corner, y down.</summary>
    public static Button CreateAt(Node parent, float x, float y, Action? onTap, float face = Face, string name = "Edit") =>
        RoundButtons.At(Create(parent, onTap, face, name), x, y);

    public static Node Part(string name, Node parent, float size) => new(name, parent) { Growth = new(size) };
}

/// <summary>The round "?" button.</summary>
public static class HelpButton
{
    public const float Face = 20, TapArea = 44;

    public static Button Create(Node parent, Action? onTap, string name = "Help")
    {
        // Here the root itself has the tap area's size, so it takes the taps without an extra
        // node.
        var root = EditButton.Part(name, parent, TapArea);
        root.Add(new Image { Color = Color.Clear });
        var disc = EditButton.Part("Face", root, Face);
        var fill = disc.Add(new SmoothDiscGraphic { Color = Palette.Action });
        new Node("?", disc).Fill().Write("?", 12, Color.White, Align.MiddleCentre);
        return RoundButtons.Finish(root, fill, onTap);
    }

    public static Button CreateAt(Node parent, float x, float y, Action? onTap, string name = "Help") => RoundButtons.At(Create(parent, onTap, name), x, y);
}

internal static class RoundButtons
{
    public static Button Finish(Node root, Graphic face, Action? onTap)
    {
        var button = root.Add(new SButton { Target = face });
        // Without a handler the button is still built and returned, so a caller can attach one
        // later.
        if (onTap != null) button.OnClick(onTap);
        return button;
    }

    public static Button At(Button button, float x, float y)
    {
        // Anchored to the parent's upper left, where y grows upwards, hence the minus: (30, 20)
        // becomes position (30, −20).
        button.Node.Anchor = new(0, 1);
        button.Node.Position = new(x, -y);
        return button;
    }
}
