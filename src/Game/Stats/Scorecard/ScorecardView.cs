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

    private sealed class Where
    {
        /// <summary>The innings that is open, or <see cref="SuperOvers"/>.</summary>
        public int innings;
        public int over = -1, raceOver = -1;
        public ScorecardFacts.Graphic graphic = (ScorecardFacts.Graphic)ScorecardFacts.Opening;
        public Player? litBowler;

        /// <summary>Later builds keep the scroll place, and nothing enters again.</summary>
        public bool arrived;
    }

    private ScorecardFacts facts = null!;
    private Action<Player>? onPlayer;
    private Node root = null!;
    private Vector2 builtSize;

    private Where at = null!;
    private ScrollView? scroll;

    public ScorecardFacts Facts => facts;
    public int OpenIndex => at.innings;
    public ScorecardFacts.Graphic Picked => at.graphic;
    public Player? LitBowler => at.litBowler;

    public static ScorecardView Build(Node safeArea, Scorecard scorecard, Action<Player>? onPlayer)
    {
        var node = new Node("scorecard", safeArea).Fill(bottom: Bottom, top: Top * TopBannerPrefab.Scale(safeArea));
        node.MoveFirst();
        ScorecardFacts facts = new(scorecard);
        return node.Add(new ScorecardView { root = node, facts = facts, at = Scene.Kept(() => new Where { innings = facts.OpeningInnings }), onPlayer = onPlayer });
    }

    protected override void LateStep()
    {
        if (root.Size != builtSize && root.Width > 0) Rebuild(play: !at.arrived, keepScroll: at.arrived);
    }

    public void LayoutNow() => Rebuild(play: false, keepScroll: true);

    public void Rebuild(bool play, bool keepScroll)
    {
        float place = keepScroll ? Scrolled : 0;
        builtSize = root.Size;
        StopRoutines();
        root.Clear();
        scroll = null;
        play &= !ReducedMotion.Enabled;
        at.arrived = true;

        float width = MathF.Min(Column, root.Width);
        var column = SuperOverDraw.Place(new Node("column", root), (root.Width - width) / 2, 0, width, root.Height);
        float header = Sides(column, width), height = MathF.Max(0, root.Height - header);
        var page = SuperOverDraw.Place(new Node("page", column), 0, header, width, height);
        var content = new Node("content", page);
        float inner = width - 2 * Side;
        float used = at.innings == SuperOvers ? SuperOverPage(content, inner) : InningsPage(content, inner, play);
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
        if (!there || index == at.innings) return;
        (at.innings, at.over, at.litBowler) = (index, -1, null);
        Rebuild(play: true, keepScroll: false);
    }

    public void Pick(ScorecardFacts.Graphic graphic)
    {
        if (graphic == at.graphic) return;
        at.graphic = graphic;
        Rebuild(play: true, keepScroll: true);
    }

    public void ChooseOver(int index) { at.over = index; LayoutNow(); }

    public void LightBowler(Player player) { at.litBowler = at.litBowler == player ? null : player; LayoutNow(); }

    public float Scrolled => scroll?.Offset ?? 0;
}
