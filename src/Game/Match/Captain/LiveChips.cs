using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The row of chips over the field: each sums up one thing of the innings in a word or two and opens the page
/// about it. What they say stands in LiveChips.Describe.cs, how they look in LiveChips.View.cs, how they
/// squeeze into a narrow page in LiveChips.Fit.cs.
/// </summary>
public sealed partial class LiveChips : Component
{
    public enum Page { Lineup, Stand, Info, FreeHit, Rain, Pitch }

    public const float Top = 61, Height = 24;
    private const float Side = 6, Gap = 4;

    private readonly List<View> views = [];
    private RowGroup rowLayout = null!;
    private Action<Page> onTap = null!;
    private Page? open;

    /// <summary>The row holds at least one chip.</summary>
    public bool hasShown => views.Count > 0;

    public static LiveChips Create(Node parent, int siblingIndex, Action<Page> onTap)
    {
        var row = new Node("live_chips", parent) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1) };
        (row.OffsetMin, row.OffsetMax) = (new(Side, -Top - Height), new(-Side, -Top));
        row.SiblingIndex = siblingIndex;
        var layout = row.Add(new RowGroup { Spacing = Gap, Align = Align.MiddleCentre });
        OwnCanvas.GiveForLater(row);
        return row.Add(new LiveChips { rowLayout = layout, onTap = onTap });
    }

    /// <summary>The chip whose page is open.</summary>
    public Node? OpenChip() => views.Find(view => view.chip.page == open)?.rect;

    /// <param name="open">The chip whose page is open.</param>
    public void Show(List<Chip> chips, Page? open)
    {
        this.open = open;
        bool rebuilt = !Holds(chips);
        if (rebuilt) Rebuild(chips);
        for (int i = 0; i < chips.Count; i++)
        {
            var view = views[i];
            var before = view.chip;
            view.chip = chips[i];
            Paint(view);
            if (rebuilt || !Stage.InPlay || ReducedMotion.Enabled) continue;
            if (before.id != view.chip.id) Flip(view);
            else if (before.number != view.chip.number) Bump(view);
        }
        Fit();
    }

    /// <summary>A free hit takes the stand's place and gives it back.</summary>
    private bool Holds(List<Chip> chips)
    {
        if (views.Count != chips.Count) return false;
        for (int i = 0; i < chips.Count; i++)
            if (PlaceOf(views[i].chip.page) != PlaceOf(chips[i].page)) return false;
        return true;

        static Page PlaceOf(Page page) => page == Page.FreeHit ? Page.Stand : page;
    }

    private void Rebuild(List<Chip> chips)
    {
        var sky = views.Find(view => view.sky != null)?.sky!.sky;
        foreach (var view in views)
        {
            view.glow?.Kill();
            Tween.CompleteOf(view.rect);
            view.rect.Destroy();
        }
        views.Clear();
        foreach (var chip in chips)
        {
            var view = Build(chip);
            views.Add(view);
            if (sky is { } shown) view.sky?.Show(shown);
        }
    }

    private static void Flip(View view)
    {
        if (view.words == null) return;
        Tween.KillOf(view.words);
        view.words.Scale = new(1, 0);
        Tween.Scale(view.words, 1, .4);
    }

    private static void Bump(View view)
    {
        Tween.KillOf(view.rect);
        view.rect.Scale = new(1);
        Tween.Punch(view.rect, .08f, .35);
    }
}
