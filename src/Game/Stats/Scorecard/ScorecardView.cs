using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws a match record: the two sides' cards, a picture of the open innings and its tables. Every choice builds the page anew.
/// Each picture has a file of its own; the pieces that they share stand in ScorecardView.Kit.cs.
/// </summary>
public sealed partial class ScorecardView : Component
{
    private const int SuperOvers = 2;
    private const float Top = 50, Bottom = 50, Column = 337, Side = 8, PageFoot = 12;

    /// <summary>How the page was left.</summary>
    public sealed record Where(Scorecard scorecard, int open, int chosenOver, int raceOver, ScorecardFacts.Graphic graphic, Player? litBowler, float scrolled);

    private ScorecardFacts facts = null!;
    private Scorecard shown = null!;
    private Action<Player>? onPlayer;
    private Node root = null!;
    private Vector2 builtSize;

    /// <summary>Later builds keep the scroll place, and nothing enters again.</summary>
    private bool arrived;

    /// <summary>The innings that is open, or <see cref="SuperOvers"/>.</summary>
    private int open = -1;
    private ScorecardFacts.Graphic graphic = (ScorecardFacts.Graphic)ScorecardFacts.Opening;
    private int chosenOver = -1, raceOver = -1;
    private Player? litBowler;
    private ScrollView? scroll;
    private float scrollTo;

    public ScorecardFacts Facts => facts;
    public int OpenIndex => open;
    public ScorecardFacts.Graphic Picked => graphic;
    public Player? LitBowler => litBowler;

    public static ScorecardView Build(Node safeArea, Scorecard scorecard, Action<Player>? onPlayer, Where? cameBackTo)
    {
        var node = new Node("scorecard", safeArea).Fill(bottom: Bottom, top: Top * TopBannerPrefab.Scale(safeArea));
        node.MoveFirst();
        ScorecardFacts facts = new(scorecard);
        var view = new ScorecardView { root = node, facts = facts, open = facts.OpeningInnings, shown = scorecard, onPlayer = onPlayer };
        if (cameBackTo?.scorecard == scorecard) view.ReturnTo(cameBackTo);
        return node.Add(view);
    }

    protected override void LateStep()
    {
        if (root.Size != builtSize && root.Width > 0) Rebuild(play: !arrived, keepScroll: arrived);
    }

    public void LayoutNow() => Rebuild(play: false, keepScroll: true);

    public void Rebuild(bool play, bool keepScroll)
    {
        float place = keepScroll ? Scrolled : 0;
        if (scrollTo > 0) (place, scrollTo) = (scrollTo, 0);
        builtSize = root.Size;
        StopRoutines();
        root.Clear();
        scroll = null;
        play &= !ReducedMotion.Enabled;
        arrived = true;

        float width = MathF.Min(Column, root.Width);
        var column = SuperOverDraw.Place(new Node("column", root), (root.Width - width) / 2, 0, width, root.Height);
        float header = Sides(column, width), height = MathF.Max(0, root.Height - header);
        var page = SuperOverDraw.Place(new Node("page", column), 0, header, width, height);
        var content = new Node("content", page);
        float inner = width - 2 * Side;
        float used = open == SuperOvers ? SuperOverPage(content, inner) : InningsPage(content, inner, play);
        float tall = MathF.Max(height, used + PageFoot);
        SuperOverDraw.Place(content, Side, 0, inner, tall);
        scroll = PageList.Scroll(page, content);
        (scroll.Sensitivity, scroll.Movable) = (20, tall > height + .5f);
        scroll.Offset = Math.Clamp(place, 0, MathF.Max(0, tall - height));
    }

    // ---- where one is --------------------------------------------------------------------------------------

    public void OpenInnings(int index)
    {
        bool there = index == SuperOvers ? facts.superOvers.Count > 0 : index >= 0 && index < facts.innings.Count;
        if (!there || index == open) return;
        (open, chosenOver, litBowler) = (index, -1, null);
        Rebuild(play: true, keepScroll: false);
    }

    public void Pick(ScorecardFacts.Graphic graphic)
    {
        if (graphic == this.graphic) return;
        this.graphic = graphic;
        Rebuild(play: true, keepScroll: true);
    }

    public void ChooseOver(int index) { chosenOver = index; LayoutNow(); }

    public void LightBowler(Player player) { litBowler = litBowler == player ? null : player; LayoutNow(); }

    public float Scrolled => scroll?.Offset ?? scrollTo;

    public Where Left => new(shown, open, chosenOver, raceOver, graphic, litBowler, Scrolled);

    public void ReturnTo(Where where)
    {
        if (where.open == SuperOvers ? facts.superOvers.Count > 0 : where.open >= 0 && where.open < facts.innings.Count) open = where.open;
        (graphic, litBowler, chosenOver, raceOver, arrived, scrollTo) = (where.graphic, where.litBowler, where.chosenOver, where.raceOver, true, where.scrolled);
    }
}
