using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// How the row shows what its page is about: a menu, a swap, a change.
public sealed partial class RosterItemUserTeam
{
    private const float MoreCorner = 3;

    private Node? chevron;

    /// <summary>The "⋯" button; there is none before the row stands on its own page.</summary>
    public Node? more { get; private set; }

    private RoundedBox moreFill = null!;
    private Label moreGlyph = null!;
    private SmoothDiscGraphic swapDisc = null!;

    private bool isOwn => page != null && player?.isUserTeamPlayer() == true;

    public void applyActionState()
    {
        chevron ??= background.Child("arrow")!;
        bool own = isOwn;
        chevron.On = !own;
        if (own && more == null) buildActions();
        if (more != null)
        {
            var look = own ? page!.swapLookFor(player!) : RosterUserTeamScene.SwapLook.None;
            bool swaps = look is RosterUserTeamScene.SwapLook.Picked or RosterUserTeamScene.SwapLook.Target;
            more.On = own && !swaps;
            swapDisc.Node.On = own && swaps;
            swapDisc.Color = look == RosterUserTeamScene.SwapLook.Picked ? PickedGreen : Palette.Action;
        }
        showLight();
        if (!own) return;
        avatar.banners!.setFixesInteractable(!page!.isSwapping);
        bool open = page.isMenuOpenFor(this), up = page.menuOpensUpward;
        moreFill.Node.On = open;
        // The two corners that meet the menu are square.
        moreFill.Radii = up ? new(0, 0, MoreCorner, MoreCorner) : new(MoreCorner, MoreCorner, 0, 0);
        moreGlyph.Color = open ? Color.White : Muted;
    }

    /// <summary>A changed row is lit for a moment.</summary>
    public void showLight()
    {
        Color fill = !isOwn ? Palette.Card : page!.swapLookFor(player!) switch
        {
            RosterUserTeamScene.SwapLook.Picked => PickedFill,
            RosterUserTeamScene.SwapLook.JustChanged => Color.Lerp(Palette.Card, PickedFill, page.litLevel),
            _ => Palette.Card,
        };
        background.Get<Image>()!.Color = fill;
        var gauge = avatar.ovr!.getGauge();
        if (Fades(player!)) gauge.SetFaded(fill, RetiredRatingAlpha); else gauge.ClearFaded();
    }

    private void buildActions()
    {
        more = LiveChipCard.FromRight(new Node("more", background), 0, 16, 26, 32);
        more.Add(new Image { Color = Color.Clear, TapReach = new(10, 6, 2, 6) });
        more.Add(new SButton { ShowsStates = false }).OnClick(() => page?.toggleMenu(this));
        moreFill = new Node("open", more) { On = false }.Fill().Add(new RoundedBox { Color = Palette.Menu });
        moreGlyph = new Node("glyph", more).Fill().Write("⋯", 18, Muted, Align.MiddleCentre);
        swapDisc = LiveChipCard.FromRight(new Node("swap", background) { On = false }, 0, 19, 26, 26).Add(new SmoothDiscGraphic());
        new Node("icon", swapDisc.Node) { Growth = new(11) }.Add(new Image { Sprite = Prefabs.loadSprite("icons/swap_icon"), KeepAspect = true, TakesTaps = false });
    }
}
