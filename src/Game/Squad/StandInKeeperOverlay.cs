using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Warns what it costs to let somebody keep wicket who can't.</summary>
public sealed class StandInKeeperOverlay : Overlay
{
    private const string Banner = "Stand-in keeper", Keep = "Keep wicket", Cancel = "Cancel";
    private const float Pad = 14, PadTop = 16, Gap = 12, BannerHeight = 25, Face = 64;

    private Button cancel = null!, keep = null!;

    /// <param name="onKeep">Gives him the gloves.</param>
    public static StandInKeeperOverlay load(Player player, Action onKeep, Node? host = null)
    {
        var popup = new Node("stand_in_keeper_overlay", host ?? GameManager.canvas).Fill().Add<StandInKeeperOverlay>();
        popup.Node.Add(new Image { Color = SuperOverDraw.Dim });
        popup.MakePanel(() => popup.build(player, onKeep));
        return popup;
    }

    public static string Line(Player player) =>
        CoachLines.FirstName(player.name) + " isn't a wicketkeeper, so expect more byes while he keeps. He can't bowl while he has the gloves.";

    private void build(Player player, Action onKeep)
    {
        float width = PopupWidth.For(Node.Parent), inner = width - 2 * Pad;
        var panel = new Node(PopupEntrance.PanelName, Node);
        panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        var banner = SuperOverDraw.Fill("banner", panel, VornColor.BANNER_NEGATIVE, Pad, PadTop, inner, BannerHeight);
        title = SuperOverDraw.Label("title", banner.Node, Banner, 14, Color.White, Align.MiddleCentre);
        title.Node.Fill();
        float y = PadTop + BannerHeight + Gap;
        SuperOverDraw.Avatar("face", panel, player, player.team, (width - Face) / 2, y, Face, AvatarMood.None);
        y += Face + 6;
        PopupNameplate.Place(panel, player, Pad, y, inner);
        y += PopupNameplate.Height + Gap;
        overlayText = SuperOverDraw.Label("line", panel, Line(player), 12, Color.White, Align.UpperCentre);
        float height = SuperOverDraw.Height(overlayText, inner);
        SuperOverDraw.Place(overlayText.Node, Pad, y, inner, height);
        y += height + Gap + 2;

        cancel = Slab("cancel_button", Cancel, SlabLayout.Role.Back, null);
        keep = Slab("keep_button", Keep, SlabLayout.Role.Go, onKeep);
        SlabLayout.FitPair(cancel, keep, inner);
        panel.Size = new(width, y + SlabButton.Height(SlabButton.Size.Regular) + Pad + 2);
        PopupEntrance.Attach(Node);

        Button Slab(string name, string words, SlabLayout.Role role, Action? then)
        {
            var button = SlabLayout.Create(panel, name, words, SlabButton.Size.Regular, role, () => Leave(then));
            float least = SlabButton.MinWidth(SlabButton.Size.Regular);
            SuperOverDraw.Place(button.Node, (width - least) / 2, y, least, SlabButton.Height(SlabButton.Size.Regular));
            return button;
        }
    }

    public void onClickKeep() => keep.Press();

    public void onClickCancel() => cancel.Press();

    public override Button AndroidBackWayOut() => cancel;
}
