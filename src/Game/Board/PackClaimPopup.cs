/*
 * Shows an attribute pack in a framed popup and hands control on to the choice of a player. Show
 * refuses a missing pack, creates the overlay with its callback and has Build lay out the panel.
 * The button and Android's back key both end in Pick, which logs the tap and leaves through the
 * callback.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Shows an attribute pack that is about to be given away. Its one button leads to the player who gets it.</summary>
public sealed class PackClaimPopup : Overlay
{
    private const string Line = "An attribute pack: pick the player who gets it.";

    /// <summary>
    /// Each top builds on the one before: the title stands at 18 + 64 + 10 = 92 and the line at
    /// 120, so a change to the badge moves all below it.
    /// </summary>
    private const float PadTop = 18, PadSide = 12, PadBottom = 16, Badge = 64, TitleTop = PadTop + Badge + 10, LineTop = TitleTop + 28, LineHeight = 16, ToButton = 16;

    private Button? pick;
    private Action? onPick;

    /// <summary>None without a pack.</summary>
    public static PackClaimPopup? Show(Node page, PlayerAttribute? attribute, Action onPick)
    {
        if (attribute == null) return null;
        var root = new Node("pack_claim_popup", page).Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        var popup = root.Add(new PackClaimPopup { onPick = onPick });
        popup.MakePanel(() => popup.Build(attribute));
        return popup;
    }

    private void Build(PlayerAttribute attribute)
    {
        float wide = PopupWidth.For(Node.Parent), inner = wide - 2 * PadSide;
        var panel = PopupTemplates.Framed(Node);
        AttributeBadge.Create(SuperOverDraw.Place(new("badge", panel), (wide - Badge) / 2, PadTop, Badge, Badge), attribute, Badge);
        SuperOverDraw.Place(SuperOverDraw.Name("title", panel, BannerPlayerAttributesConfig.Title(attribute), 18, VornColor.TEXT_GOOD, Align.MiddleCentre).Node, PadSide, TitleTop, inner, 22);
        var line = SuperOverDraw.Label("line", panel, Line, 12, Color.White, Align.MiddleCentre);
        // A line that wraps pushes the button and the panel's bottom down. At the least height of
        // 16 the button starts at 120 + 16 + 16 = 152 and the panel is 152 + 40 + 16 = 208 tall.
        float tall = MathF.Max(LineHeight, SuperOverDraw.Height(line, inner)), top = LineTop + tall + ToButton;
        SuperOverDraw.Place(line.Node, PadSide, LineTop, inner, tall);
        pick = SlabLayout.Create(panel, "pick_button", "Pick a player", SlabButton.Size.Large, SlabLayout.Role.Go, Pick);
        float button = MathF.Min(inner, pick.Node.Width);
        SuperOverDraw.Place(pick.Node, (wide - button) / 2, top, button, 40);
        (panel.Size, panel.Position) = (new(wide, top + 40 + PadBottom), default);
    }

    /// <summary>
    /// Back presses the same button, so it doesn't dismiss the pack without going on to the player.
    /// It has no way out before the button is built or while that can't act.
    /// </summary>
    public override Button? AndroidBackWayOut() => pick is { CanAct: true } ? pick : null;

    public void Pick()
    {
        // A call that comes after the popup is gone is neither logged nor passed on to the
        // callback.
        if (!Exists) return;
        VornAnalytics.logClick(LogKeys.CLICK_OVERLAY, nameof(PackClaimPopup), true);
        Leave(onPick);
    }
}
