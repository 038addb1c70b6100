using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Where the squad page's controls stand, and what its checklist card says.</summary>
public static class SquadControls
{
    public const float Cell = 36, CellGap = 16, NarrowRow = 200, DoneWidth = 116, CardTextLeft = 48, CardTextRight = 27, TeamChecklistWidth = 74;

    /// <param name="cells">The left edges of the two round buttons.</param>
    public readonly record struct Placement(float cardWidth, float[] cells);

    public static Placement place(float rowWidth)
    {
        float gap = rowWidth < NarrowRow ? CellGap / 2 : CellGap;
        return new(MathF.Max(0, rowWidth - 2 * (Cell + gap)), [rowWidth - 2 * Cell - gap, rowWidth - Cell]);
    }

    public static string checklistWord(List<RosterChecklistItem> checklist) =>
        checklist.Count(line => !line.status) is > 0 and var open ? $"{open} to fix" : "Ready";

    private static bool IsWide(float cardWidth) => cardWidth - CardTextLeft - CardTextRight >= TeamChecklistWidth;

    public static bool HasRoomForChevron(float cardWidth) => cardWidth - CardTextLeft - CardTextRight >= TeamChecklistWidth / 2;

    public static string checklistCaption(float cardWidth) => IsWide(cardWidth) ? "Team checklist" : "Checklist";

    /// <summary>What a side that may play still risks.</summary>
    public static string? warningCaption(List<RosterChecklistItem> checklist, float cardWidth)
    {
        int promises = checklist.Count(line => line.warning);
        if (promises == 0 || !RosterTeamChecklistOverlay.isChecklistPassed(checklist)) return null;
        return IsWide(cardWidth) ? $"{promises} {(promises == 1 ? "promise" : "promises")} at risk" : $"{promises} at risk";
    }
}

/// <summary>Keeps a row of controls inside the page's column, and tells its owner how wide it is.</summary>
public sealed class SquadControlsRow : Component
{
    public const float Left = 12, Right = 25;

    public Action<float>? layout;
    private bool applying;

    protected override void SwitchedOn() => Apply();

    protected override void SizeChanged() => Apply();

    public void Apply()
    {
        if (applying) return;
        applying = true;
        try
        {
            float margin = MathF.Max(0, ((Node.Parent?.Width ?? 0) - PopupWidth.Column) / 2), left = margin + Left, right = -margin - Right;
            if (MathF.Abs(Node.OffsetMin.X - left) > .01f) Node.OffsetMin = new(left, Node.OffsetMin.Y);
            if (MathF.Abs(Node.OffsetMax.X - right) > .01f) Node.OffsetMax = new(right, Node.OffsetMax.Y);
            layout?.Invoke(Node.Width);
        }
        finally { applying = false; }
    }
}

/// <summary>Marks the header above the bench.</summary>
public sealed class RosterUserSubstitutes : Component;

/// <summary>The headings of a squad's list.</summary>
public static class SquadHeadings
{
    public const string PlayingXI = "Playing XI", BattingOrder = "batting order", Name = "playing_xi", OverseasName = "overseas";
    private const float OverseasBadge = 16, OverseasGap = 5, OverseasInset = 1, Height = 26;

    public static string PlayingXIWords => $"{PlayingXI} {Markup.Colored("· " + BattingOrder, VornColor.TEXT_MUTED)}";

    public static void Register() => Templates.Register(Prefabs.ROSTER_SUBSTITUTES, () =>
    {
        var root = new Node("substitutes");
        root.Add(new LayoutItem { PreferredHeight = Height });
        new Node("text", root).Fill(2, 2, 0, 0).Write("", 14, Color.White);
        root.Add<RosterUserSubstitutes>();
        return root;
    });

    public static Node AddPlayingXI(Node list)
    {
        var heading = Prefabs.load(Prefabs.ROSTER_SUBSTITUTES, list);
        heading.name = Name;
        heading.Get<RosterUserSubstitutes>()!.Remove();
        heading.MoveFirst();
        var text = heading.Find<Label>()!;
        (text.Markup, text.Text) = (true, PlayingXIWords);
        return heading;
    }

    public static string OverseasWords(int inEleven) => $"{inEleven} of {Overseas.MaxInEleven}";

    /// <summary>How many overseas players stand in the eleven, at the heading's right end.</summary>
    public static void ShowOverseas(Node? heading, int inEleven)
    {
        if (heading == null) return;
        var count = heading.Child(OverseasName)?.Child("count")?.Get<Label>() ?? Build(heading);
        if (count.Text != OverseasWords(inEleven)) count.Text = OverseasWords(inEleven);
        count.Color = inEleven > Overseas.MaxInEleven ? VornColor.TEXT_BAD : VornColor.TEXT_MUTED;
        count.Node.Parent!.Child("plane")!.X = -(count.TextWidth + OverseasGap);
    }

    private static Label Build(Node heading)
    {
        var place = AtRight(new Node(OverseasName, heading), -OverseasInset, 0);
        var plane = AtRight(OverseasTag.Badge("plane", place, OverseasBadge), 0, OverseasBadge);
        plane.Height = OverseasBadge;
        return AtRight(new Node("count", place), 0, 60).Write("", 12, Color.White, Align.MiddleRight);
    }

    private static Node AtRight(Node node, float x, float width)
    {
        node.Anchor = node.Pivot = new(1, .5f);
        (node.Size, node.Position) = (new(width, OverseasBadge), new(x, 0));
        return node;
    }
}
