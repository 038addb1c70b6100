/*
 * Builds the card that stands in for a list's rows. Show and ShowAt both go through Build, which
 * first clears an earlier card from the same parent, so calling either again replaces the card.
 * They differ in placement: Show leaves it to the list's layout, while ShowAt sets position and
 * width and measures the height. A list that gets rows again calls Clear, and LineOf reaches the
 * hint for changing its text.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a list shows in place of rows: a picture, why it is empty, when that changes, and perhaps a way to change it.</summary>
public static class EmptyListCard
{
    /// <summary>
    /// Clear finds cards by this name, so other children of the same parent mustn't bear it.
    /// IntakePhoto is compared with the icon argument and selects the drawn team photo; it isn't
    /// loaded as a picture.
    /// </summary>
    public const string Name = "Empty list card", IntakePhoto = "intake team photo";
    public const float Picture = 56, Icon = 30, Gap = 8, LineWidth = 260, PhotoWidth = 112;

    /// <summary>The first child of a laid-out list.</summary>
    public static Node Show(Node list, string icon, string why, string when, string? button = null, Action? onTap = null)
    {
        var card = Build(list, icon, why, when, button, onTap);
        card.MoveFirst();
        card.FindOrAdd<LayoutItem>().FlexibleWidth = 1;
        return card;
    }

    /// <summary>At a place of the parent, as high as its content.</summary>
    public static Node ShowAt(Node parent, float x, float y, float width, string icon, string why, string when, string? button = null, Action? onTap = null)
    {
        var card = Build(parent, icon, why, when, button, onTap);
        card.PlaceFromCorner(x, y, width, 0);
        // The words wrap at the width that the card gives them.
        Layout.Settle(card);
        // The height can be measured only after the first settling has wrapped the words at the
        // given width; the second settling lays the content out again in the final height.
        card.Height = Layout.PreferredHeight(card);
        Layout.Settle(card);
        return card;
    }

    public static void Clear(Node? parent)
    {
        if (parent == null) return;
        // Goes through a copy, because destroying a child can change the list being walked.
        foreach (var child in parent.Children.ToArray())
            if (child.name == Name) child.Destroy();
    }

    /// <summary>The card's hint, for lists that count down in it.</summary>
    public static Label? LineOf(Node? card) => card?.Child("When")?.Get<Label>();

    private static Node Build(Node parent, string icon, string why, string when, string? button, Action? onTap)
    {
        Clear(parent);
        var card = new Node(Name, parent);
        card.Add(new Image { Color = VornColor.GREY_ITEMS_BACKGROUND, TakesTaps = false });
        card.Add(new ColumnGroup { Padding = new(16, 18, 16, 20), Spacing = Gap, Align = Align.UpperCentre });

        // Three kinds of picture follow from the icon: the team photo, a path with a slash, or a
        // plain name.
        bool photo = icon == IntakePhoto;
        var picture = new Node("Picture", card);
        Sized(picture, photo ? PhotoWidth : Picture, photo ? IntakeTeamPhoto.Academy.Middle + 4 : Picture + 4);
        if (photo) IntakeTeamPhoto.Mysteries(picture, IntakeTeamPhoto.Academy, IntakeTeamPhoto.Academy.Middle + 4, VornColor.GREY_ITEMS_BACKGROUND);
        else
        {
            var disc = new Node("Disc", picture) { Anchor = new(.5f, 1), Pivot = new(.5f, 1), Growth = new(Picture), Position = default };
            disc.Add(new SmoothDiscGraphic { Color = Palette.Raised });
            // A slash marks a full path, loaded as it stands and drawn with the silhouette
            // material. A plain name such as "cash" becomes "icons/cash" and keeps its own
            // colours.
            bool silhouette = icon.Contains('/');
            new Node("Icon", disc) { Growth = new(Icon) }.Add(new Image
            {
                Sprite = Prefabs.loadSprite(silhouette ? icon : "icons/" + icon), KeepAspect = true, TakesTaps = false,
                Material = silhouette ? SilhouetteMaterial.Shared : null,
            });
        }

        Words(card, "Why", why, 14, Color.White);
        Words(card, "When", when, 12, VornColor.TEXT_MUTED).Node.Add(new LayoutItem { PreferredWidth = LineWidth });
        // Without a caption there is no button, and onTap is then ignored.
        if (string.IsNullOrEmpty(button)) return card;
        var action = new Node("Action", card);
        var slab = SlabLayout.Create(action, "Button", button, SlabButton.Size.Regular, SlabLayout.Role.Go, onTap).Node;
        slab.Anchor = slab.Pivot = new(.5f, 0);
        slab.Position = default;
        // The slab stands at the foot of a holder 6 higher than itself, which adds that much to
        // the column's spacing above the button.
        Sized(action, slab.Width, slab.Height + 6);
        return card;
    }

    private static Label Words(Node card, string name, string text, int size, Color color) =>
        new Node(name, card).Add(new Label { Text = text, Size = size, Color = color, Align = Align.UpperCentre, Wrap = true, TakesTaps = false });

    /// <summary>
    /// Least and preferred size are equal, so the column has no smaller size to shrink the node to.
    /// </summary>
    private static void Sized(Node node, float width, float height) => node.Add(new LayoutItem
    {
        LeastWidth = width, PreferredWidth = width, LeastHeight = height, PreferredHeight = height,
    });
}
