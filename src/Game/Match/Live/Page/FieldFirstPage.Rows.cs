using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The rows as a stage: what moments borrow, and give back.</summary>
public sealed partial class FieldFirstPage
{
    /// <summary>The drawn parts of one row.</summary>
    public sealed class RowParts
    {
        public required PlayerAvatarPrefab card;
        public required Node name;
        public Image? fill;
        public Node? line, form, ring;
        public TextGraphic? runs;
    }

    /// <summary>0 and 1 are the batters, 2 is the bowler.</summary>
    public RowParts? Parts(int k)
    {
        if (k is < 0 or > 2 || cards[k] is not { } card || names[k] is not { } name) return null;
        var runs = k == 2 ? figures : (card as BatterAvatarPrefab)?.runs;
        return new()
        {
            card = card, name = name.Node, fill = card.Node.Parent?.Get<Image>(), runs = runs, line = k == 2 ? figures?.Node : lines[k],
            form = k < 2 && forms[k] is { Node.On: true } form ? form.Node : null, ring = card.ovrPrefab?.Node ?? card.ovr?.Node,
        };
    }

    /// <summary>The row in which a player shows now; -1 for none.</summary>
    public int RowOf(Player? player) => player == null ? -1 : Array.FindIndex(cards, card => card != null && card.player == player && card.Node.OnInTree);

    public Node? RowRect(int k) => k is 0 or 1 ? rows[k] : null;

    /// <summary>The row drawn above another; -1 for none.</summary>
    public int RowAbove(int k) => k == 1 && !isBowling ? 0 : -1;

    /// <summary>The other batter's row, when both can be taken for one moment; else -1, and the moment must do without.</summary>
    public int OtherBatter(int k)
    {
        if (k is not (0 or 1) || isBowling || OpenRow >= 0) return -1;
        int other = k ^ 1;
        return cards[other] is { Node.OnInTree: true } && names[other] != null ? other : -1;
    }

    /// <summary>Takes room from a name, or gives it back with 0.</summary>
    public void NameRoom(int k, float less)
    {
        if (k is < 0 or > 2) return;
        nameRoom[k] += lessRoom[k] - less;
        lessRoom[k] = less;
        fitted[k] = null;
    }

    public Player? BatterIn(int k) => k is 0 or 1 ? cards[k]?.player : null;

    public PlayerFormSlider? FormOf(int k) => k is 0 or 1 ? forms[k] : null;

    public Node? LineOf(int k) => k is 0 or 1 ? lines[k] : null;

    public int BarsOf(int k) => (FormOf(k)?.Shown ?? PlayerForm.NOT_IN_FORM).bars;

    /// <summary>The bars that the player can set here.</summary>
    public List<EditableLevelBar> Bars()
    {
        AggressionPrefab?[] here = view is BowlingGameplayView bowling ? [bowling.fieldBar] : [view.bat1AggressionPrefab, view.bat2AggressionPrefab];
        return [.. here.Where(bar => bar is { Node.OnInTree: true, editableLevelBar: not null }).Select(bar => bar!.editableLevelBar)];
    }
}
