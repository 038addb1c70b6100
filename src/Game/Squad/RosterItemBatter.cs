using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A batter who is still to come. His row can be dragged while the order is edited.</summary>
public sealed class RosterItemBatter : RosterItem
{
    public const string TEMPLATE = "prefabs/roster/roster_item_batter";
    private const float TextLeft = 60, GaugeRight = 34, HandleWidth = 26, BadgesTop = 60, Gap = 5, TextGap = 6;

    public Batter? batter;
    public LayoutItem layout = null!;

    /// <summary>The row's handle.</summary>
    public Node editableGO = null!;

    private bool editing;
    private float fittedFor;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("roster_item_batter");
        var item = new RosterItemBatter { layout = root.Add(new LayoutItem()) };
        var card = new Node("background", root).Fill(bottom: Gap);
        card.Add(new Image { Color = Palette.Card });
        card.Add(new SButton()).Click.Bind(item, nameof(onClickViewProfile));
        item.avatar = PlayerCardParts.Fill(card, new BatterAvatarPrefab(), TextLeft, GaugeRight, BadgesTop);
        item.editableGO = PlayerCardParts.Handle(root, HandleWidth, BadgesTop);
        item.editableGO.Pivot = new(1, 1);
        item.editableGO.Position = default;
        root.Add(new DragToRepositionScrollViewItem { surface = card });
        return root.Add(item).Node;
    });

    protected override void Started() => editableGO.On = editing;

    public void Initialize(Batter batter, int index)
    {
        this.batter = batter;
        avatar.banners!.HostStrips(Node, fitHeight);
        Initialize(batter.batsman, index);
        fittedFor = 0;
        fitHeight();
    }

    private void fitHeight() => layout.PreferredHeight = avatar.banners!.rowsExtent + BadgesTop + Gap;

    public void enableLineupEditing() => editableGO.On = editing = true;

    public void disableLineupEditing() => editableGO.On = editing = false;

    protected override void LateStep()
    {
        if (player == null || Node.Width == fittedFor) return;
        // The row in hand keeps the width that it has in the list.
        layout.PreferredWidth = fittedFor = Node.Width;
        float room = fittedFor - TextLeft - PlayerCardParts.SignStep - GaugeRight - PlayerCardParts.Gauge - TextGap;
        NameFit.Fit(avatar.playerName!, player, room, 14);
        RosterItemUserTeam.fitLine(avatar.playerType!, avatar.playerType!.Text, room);
    }
}
