/*
 * Unfolds a card under a tapped skill row that lists what makes up its boost. Init takes the rows
 * from the main panel, works out their sources and makes those with a boost tappable. Toggle
 * opens, swaps or folds the card, and LateStep moves the height of its slot, which the rows below
 * follow. One card exists at a time, and its row is remembered in an object kept by the scene.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A tap on a skill that traits change unfolds where the change comes from.</summary>
public sealed class PlayerViewSkillSources : Component
{
    public const string StripName = "skill_sources";
    private const float Seconds = .25f, FallbackWidth = 200, NotchReach = 9;

    private readonly List<SkillSources.Source>[] sources = new List<SkillSources.Source>[4];
    private PlayerSkillNumericItem[] rows = [];
    private LayoutItem? slot;
    private AttributeStripLayout? strip;
    private int open = -1;

    private sealed class Left { public int skill = -1; }

    private readonly Left left = Scene.Kept(() => new Left());
    private float shown, target, from, unfolded = 1;
    private bool folding;

    /// <summary>The page scrolls along while a tapped skill's card unfolds.</summary>
    private bool follows;

    /// <summary>Unset follows the player's wish for less motion.</summary>
    public bool? Motion;

    private bool Moves => Motion ?? !ReducedMotion.Enabled;

    /// <summary>An open card stays open while its player changes.</summary>
    public void Init(Player player, PlayerSkillNumericItem[] skills)
    {
        // CloseNow leaves left.skill alone and only Fold clears it, so a card open before a redraw
        // can be opened again below.
        int before = left.skill;
        CloseNow();
        rows = skills;
        for (int i = 0; i < rows.Length; i++)
        {
            // A copy for the callback: the loop's own variable is shared and would be 4 at every
            // tap.
            int row = i;
            sources[i] = rows[i].skilBoostBackground.Node.On ? SkillSources.Of(player, (SkillSources.Skill)i) : [];
            var button = rows[i].Node.Get<SButton>();
            if (button == null && IsTappable(i)) rows[i].Node.Add<SButton>().OnClick(() => Toggle(row));
            else if (button != null) button.Enabled = IsTappable(i);
        }
        if (before >= 0 && IsTappable(before)) Open(before, moves: false);
    }

    /// <summary>
    /// Sources whose total is 0 do not count, as the skill is unchanged.
    /// </summary>
    private bool IsTappable(int row) => sources[row].Count > 0 && SkillSources.Total(sources[row]) != 0;

    public void Toggle(int row)
    {
        if (!IsTappable(row)) return;
        // A tap on a row that is still folding opens it afresh.
        if (row == open && !folding) { Fold(); return; }
        CloseNow();
        follows = true;
        Open(row, Moves);
    }

    private void Open(int row, bool moves)
    {
        open = left.skill = row;
        var above = rows[row];
        var node = new Node(StripName, above.Node.Parent);
        node.MoveAfter(above.Node);
        slot = node.Add(new LayoutItem { PreferredHeight = 0 });
        node.Add(new RectClip { Padding = new(-NotchReach, 0, -NotchReach, -NotchReach) });
        var card = AttributeStrip.Root(node, 0, 0);
        (from, shown, unfolded) = (0, 0, moves ? 0 : 1);
        strip = card.Add<AttributeStripLayout>();
        strip.Init(() => above.Node.Width, width =>
        {
            var chip = above.skilBoostBackground.Node;
            return AttributeStrip.BuildSources(card, sources[row], width, chip.PointIn(above.Node, chip.Rect.Centre).X - above.Node.Rect.x);
        }, height =>
        {
            target = height;
            // During the animation only the target changes, and LateStep heads for it.
            if (unfolded >= 1) Apply(target);
        }, FallbackWidth);
    }

    private void Fold()
    {
        left.skill = -1;
        if (!Moves) { CloseNow(); return; }
        // The height callback would overwrite the target of 0, so the strip is switched off first.
        strip!.Enabled = false;
        (folding, follows, from, target, unfolded) = (true, false, shown, 0, 0);
    }

    private void CloseNow()
    {
        slot?.Node.Destroy();
        (slot, strip, open, folding, unfolded, shown, target) = (null, null, -1, false, 1, 0, 0);
    }

    private void Apply(float height)
    {
        slot!.PreferredHeight = shown = height;
        if (!follows || slot.Node.Above<ScrollView>() is not { } page) return;
        // The new height has to be laid out before the page can tell how far to scroll.
        Layout.Settle(page.Content);
        page.Offset += page.Missing(slot.Node);
    }

    /// <summary>
    /// Jumps to the end of a running animation: a folding card goes, an unfolding one gets its full
    /// height.
    /// </summary>
    protected override void SwitchedOff() { if (folding) CloseNow(); else if (slot != null) { unfolded = 1; Apply(target); } }

    protected override void LateStep()
    {
        if (slot == null || unfolded >= 1) { follows = false; return; }
        unfolded = MathF.Min(1, unfolded + (float)StageClock.RealDelta / Seconds);
        Apply(from + (target - from) * (1 - MathF.Pow(1 - unfolded, 3)));
        if (unfolded >= 1 && folding) CloseNow();
    }
}
