using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The card in which a chip's page opens: it grows out of the chip, points at it with a notch and folds back
/// into it. The pages are made by the table in LiveChipCard.Pages.cs.
/// </summary>
public sealed partial class LiveChipCard : Component
{
    /// <summary>A page that is built in code.</summary>
    public interface IPage
    {
        /// <summary>Asked every frame: it must be cheap.</summary>
        float PreferredHeight(float width);

        /// <summary>The page came into view with the card's opening.</summary>
        void Arrive();
    }

    private const float Top = 93, Side = 6, Pad = 6, Head = 44, Lead = 10, Bar = 50, BarGap = 6, Radius = 6, Edge = 1.5f, NotchWidth = 16, NotchHeight = 8,
        DimAlpha = .6f, DimReach = 400;
    private const double GrowSeconds = .3, DimSeconds = .2, ShrinkSeconds = .18, SwapSeconds = .18, NotchSeconds = .2;
    private static readonly Vector2 Folded = new(.15f, .04f);

    private Node ux = null!, dim = null!, card = null!, notch = null!, body = null!;
    private FadeGroup dimGroup = null!, words = null!;
    private Label title = null!, hint = null!;
    private Func<Node?> openChip = null!;
    private Spec? spec;

    /// <summary>From the card's middle; none until it has pointed at a chip.</summary>
    private float? notchX;

    /// <summary>The card is folding away.</summary>
    private bool leaving;

    public GameplayViewBaseBehavior? current { get; private set; }

    public bool isOpen => current != null;

    // ---- building -------------------------------------------------------------------------------------

    /// <param name="chips">The row of chips: it stays lit above the dimmed page, and works.</param>
    public static LiveChipCard Create(Node ux, Node chips, Func<Node?> openChip, Action onDone)
    {
        var dim = new Node("live_chip_dim", ux).Fill(-DimReach, -DimReach, -DimReach, -DimReach);
        dim.MoveBefore(chips);
        dim.Add(new Image { Color = Color.Black.WithAlpha(DimAlpha) });
        dim.Add(new Button { ShowsStates = false }).OnClick(onDone);

        var card = new Node("live_chip_card", ux);
        card.MoveAfter(chips);
        new Node("edge", card).Fill(-Edge, -Edge, -Edge, -Edge).Add(new RoundedBox { Radius = Radius + Edge, Color = Palette.Chosen });
        new Node("panel", card).Fill().Add(new RoundedBox { Radius = Radius, Color = Palette.Popup, TakesTaps = true });
        var notch = new Node("notch", card) { Anchor = new(.5f, 1), Pivot = new(.5f, 0), Growth = new(NotchWidth, NotchHeight), Position = default };
        notch.Add(new Polygon { Color = Palette.Chosen });

        var content = new Node("content", card).Fill();
        var head = new Node("head", content) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, Head), Position = default };
        var lines = new Node("title", head).Fill(12, 0, SlabButton.MinWidth(SlabButton.Size.Small) + Lead + 8, 0);
        lines.Add(new ColumnGroup { Spacing = 2, Align = Align.MiddleLeft });
        var done = SlabLayout.Create(head, "done", "Done", SlabButton.Size.Small, SlabLayout.Role.Go, onDone).Node;
        done.Anchor = done.Pivot = new(1, .5f);
        done.Position = new(-Lead, 0);
        var body = new Node("body", content).Fill(Pad, Pad, Pad, Head);
        // The pages' scroll bars stand in the margin, and so does the frame that keys put round the lowest buttons.
        body.Add(new RectClip { Padding = new(0, -Pad, -Pad, 0) });

        dim.On = card.On = false;
        return card.Add(new LiveChipCard
        {
            ux = ux, dim = dim, card = card, notch = notch, body = body, openChip = openChip, dimGroup = dim.Add<FadeGroup>(), words = content.Add<FadeGroup>(),
            title = Line("name", 14, VornColor.TEXT_GOOD), hint = Line("hint", 12, VornColor.TEXT_MUTED),
        });

        Label Line(string name, int size, Color colour) => SuperOverDraw.Words(name, lines, "", size, colour);
    }

    // ---- opening and closing ------------------------------------------------------------------------------

    /// <param name="withHint">Says that the rows can be dragged.</param>
    public GameplayViewBaseBehavior Show(string viewPath, bool animate, bool withHint)
    {
        animate &= Stage.InPlay && !ReducedMotion.Enabled;
        bool swaps = isOpen && card.On && !leaving;
        StopMoving();
        leaving = false;
        body.Clear();

        spec = For(viewPath);
        dim.On = card.On = true;
        (title.Text, hint.Text, hint.Node.On) = (spec.Title(), "Drag the handles", withHint);
        var page = current = spec.Make(body);
        utils.show(page.canvasGroup);
        if (!swaps) notchX = null;
        if (openChip() is { Parent: { } row }) Engine.Layout.Settle(row);
        Refresh();
        if (page is IPage)
        {
            page.UpdateUI();
            Refresh();
        }
        (card.Scale, dimGroup.Opacity, words.Opacity) = (Vector2.One, 1, 1);
        if (!animate) return page;

        words.Opacity = 0;
        if (swaps)
        {
            Tween.Fade(words, 1, SwapSeconds);
            return page;
        }
        dimGroup.Opacity = 0;
        card.Scale = Folded;
        Tween.Fade(dimGroup, 1, DimSeconds);
        Tween.Scale(card, 1, GrowSeconds).Ease(Ease.OutBackBy(1.35f));
        Tween.Fade(words, 1, DimSeconds, .08);
        (page as IPage)?.Arrive();
        return page;
    }

    public void Hide(bool animate)
    {
        if (current is not { } going) return;
        current = null;
        StopMoving();
        if (!animate || !Stage.InPlay || ReducedMotion.Enabled)
        {
            going.Node.Destroy();
            dim.On = card.On = false;
            return;
        }
        leaving = true;
        Tween.Fade(dimGroup, 0, DimSeconds).Ease(Ease.InQuad);
        Tween.Fade(words, 0, ShrinkSeconds);
        Tween.Scale(card, Folded, ShrinkSeconds).Ease(Ease.InQuad).OnComplete(() =>
        {
            going.Node.Destroy();
            if (isOpen) return;
            leaving = dim.On = card.On = false;
        });
    }

    private void StopMoving()
    {
        foreach (object moved in new object[] { card, dimGroup, words, notch }) Tween.KillOf(moved);
    }

    // ---- its size and the notch -----------------------------------------------------------------------------

    protected override void LateStep() => Refresh();

    /// <summary>Fits the card to its page; pages call it when their height changed.</summary>
    public void Refresh()
    {
        if (current is not { } page || spec == null) return;
        title.Text = spec.Title();
        float room = MathF.Max(0, ux.Height - Bar - BarGap - Top - Head - Pad), width = MathF.Max(0, ux.Width - 2 * Side);
        float height = page is IPage built ? MathF.Min(room, built.PreferredHeight(width - 2 * Pad)) : room;
        if (page is IPage) page.Node.Fill();

        PointAtChip(width);
        (card.AnchorMin, card.AnchorMax) = (new(0, 1), new(1, 1));
        // It grows out of its notch.
        card.Pivot = new(width <= 0 ? .5f : notchX!.Value / width + .5f, 1);
        (card.OffsetMin, card.OffsetMax) = (new(Side, -(Top + Head + Pad + height)), new(-Side, -Top));
    }

    private void PointAtChip(float width)
    {
        float reach = MathF.Max(0, width / 2 - Radius - NotchWidth / 2);
        float target = openChip() is { } chip ? Math.Clamp(chip.PointIn(ux, chip.Rect.Centre).X - ux.Rect.Centre.X, -reach, reach) : 0;
        if (notchX == null || !Stage.InPlay || ReducedMotion.Enabled)
        {
            Tween.KillOf(notch);
            notch.X = target;
        }
        else if (MathF.Abs(target - notchX.Value) > .5f)
        {
            Tween.KillOf(notch);
            Tween.MoveX(notch, target, NotchSeconds);
        }
        notchX = target;
    }
}
