using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The foot of a page that leads to one thing: the way on, and a dark slab with a slanted side that lies over its left end.</summary>
public sealed partial class Preview
{
    public const float FooterHeight = 50;

    private const float BackShare = .37f, Overlap = 14, BackInset = 8;

    private static readonly Color BackFace = Color.Grey(64);

    /// <summary>Lays a page's pair of lower buttons as such a foot.</summary>
    public static void LayFooter(Node footer, string nextTitle)
    {
        if (footer.Get<TBottonSlideUp>() is { } slides) slides.Enabled = false;
        if (footer.Get<Fitter>() is { } fitter) fitter.Enabled = false;
        Tween.KillOf(footer);
        footer.FootBand(0, FooterHeight);

        if (footer.Child("next_button") is { } next)
        {
            (next.AnchorMin, next.AnchorMax) = (new(BackShare, 0), new(1));
            Stretch(next, 0, 0);
            Flat(next).Color = Palette.Action;
            // What is seen of it under the slanted side.
            var under = new Node("Next face", next).Fill(left: -2 * TrainingFooterGraphic.Cut);
            under.MoveFirst();
            under.Add(new Image { Color = Palette.Action });
        }
        if (footer.Get<DefaultLowerDualButton>()?.nextText is { } title)
        {
            title.Text = nextTitle;
            title.Align = Align.MiddleCentre;
            title.Node.AnchorMin = default;
            Stretch(title.Node, -Overlap, 0);
        }

        if (footer.Child("back_button") is not { } button) return;
        (button.AnchorMin, button.AnchorMax) = (new(0), new(BackShare, 1));
        Stretch(button, 0, 0);
        Flat(button).Enabled = false;
        var face = new Node("Back face", button).Fill();
        face.MoveFirst();
        face.Add(new TrainingFooterGraphic { Color = BackFace, TakesTaps = true });
        button.MoveLast();
        if (button.Find<Label>(withOff: true) is not { } words) return;
        (words.Text, words.Align) = ("Back", Align.MiddleCentre);
        Stretch(words.Node, 0, BackInset);
    }

    /// <summary>Fills its parent, or the share of it that its anchors leave, but for an inset at either side.</summary>
    public static void Stretch(Node? node, float left, float right)
    {
        if (node == null) return;
        (node.Pivot, node.Turn) = (new(.5f), 0);
        (node.OffsetMin, node.OffsetMax) = (new(left, 0), new(-right, 0));
    }

    public static void SlideUp(Node footer)
    {
        footer.Position = new(0, -FooterHeight);
        Tween.MoveY(footer, 0, MatchPreviewView.FooterBeat.For, MatchPreviewView.FooterBeat.At).Ease(Ease.OutQuad);
    }

    /// <summary>A slab without its lip and corners, whose word dips when it is pressed.</summary>
    private static Image Flat(Node button)
    {
        button.Get<SlabButton>()?.Remove();
        button.FindOrAdd<PressDip>().labels = [.. button.FindAll<Label>(withOff: true).Select(label => label.Node)];
        button.Get<SButton>()?.ForgetPress();
        var face = button.Get<Image>()!;
        (face.Sprite, face.Form) = (null, ImageForm.Stretched);
        return face;
    }
}

/// <summary>Fills its rectangle but for the lower right corner, which lies further in: a slab with a slanted side.</summary>
public sealed class TrainingFooterGraphic : ShapeGraphic
{
    public const float Cut = 16;

    protected override void Fill(Sketch sketch, Rect rect) =>
        sketch.Polygon([new(rect.x, rect.Top), new(rect.Right, rect.Top), new(rect.Right - Cut, rect.y), new(rect.x, rect.y)], Color.White);
}
