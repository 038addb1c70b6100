/*
 * Hides the live page's own parts while the walk runs, and gives them back. Prepare finds the
 * page, lowers the field, wraps the parts in Hidden and plans the walks; until it returns true,
 * Apply leaves the page alone. HandOver then swaps the walkers for the page's markers, and
 * ShowPage fades and slides the remaining panels in by the clock. RestoreAll undoes whatever is
 * left, from Finish as well as from Destroyed, and may run twice.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldAnimationPrefab
{
    /// <summary>A part of the page that waits unseen, and slides back in.</summary>
    private sealed class Hidden
    {
        private readonly Node rect;
        private readonly bool added, slides;
        private readonly float alpha;
        /// <summary>
        /// Null once the part has been given back; every method then does nothing, so later calls
        /// can't hide it again.
        /// </summary>
        private FadeGroup? group;
        /// <summary>
        /// The y where the part belongs, null until Settle has noted it; without it the part fades
        /// but doesn't move.
        /// </summary>
        private float? rest;

        public readonly InningsWalkout.Panel panel;

        public Hidden(Node rect, InningsWalkout.Panel panel)
        {
            (this.rect, this.panel) = (rect, panel);
            group = rect.Get<FadeGroup>();
            added = group == null;
            group ??= rect.Add<FadeGroup>();
            // Read before the group is set to 0, so that a part which was half faded comes back
            // half faded.
            alpha = group.Opacity;
            // Sliding sets Y, so it is kept to parts whose upper and lower anchors meet; a part
            // stretched between two heights only fades.
            slides = InningsWalkout.FromOf(panel) != 0 && MathF.Abs(rect.AnchorMin.Y - rect.AnchorMax.Y) < .001f;
            group.Opacity = 0;
        }

        public void StayHidden() { if (group != null) group.Opacity = 0; }

        /// <summary>From here on it moves; before, the page may still have placed it.</summary>
        public void Settle() { if (slides) rest = rect.Y; }

        public void Show(float share)
        {
            if (group == null) return;
            group.Opacity = share * alpha;
            // The offset shrinks as the share grows: at .25 three quarters of the slide are left,
            // at 1 the part stands at rest.
            if (rest is { } y) rect.Y = y - (1 - share) * InningsWalkout.FromOf(panel) * InningsWalkout.SLIDE;
        }

        public void Restore()
        {
            if (group == null) return;
            if (rect.Exists)
            {
                if (rest is { } y) rect.Y = y;
                group.Opacity = alpha;
                // A group that the part had before stays with it; one added here goes.
                if (added) group.Remove();
            }
            group = null;
        }
    }

    private readonly List<Hidden> panels = [], markers = [];
    private MainGameplayView? page;
    private Field? pageField;
    private FieldFirstPage? ground;
    private StadiumView? stands;
    private Vector2 standsFrom;

    /// <summary>How far the field stands above the page's middle, where the walk is seen.</summary>
    private float drop;

    /// <summary>False, with nothing changed, while the live page isn't there yet.</summary>
    private bool Prepare()
    {
        // The page, its layout, its field and the players must all be there, since the steps below
        // use them without asking again.
        if (gamePlay.viewSwitcher?.currentView is not MainGameplayView { layout: { } layout, field: { players: not null } field } view) return false;
        (page, pageField, ground) = (view, field, layout);
        gamePlay.standGuardIfDue();
        // The drop is measured with the field at its normal height, then the field goes to where
        // the clock has it; measuring a lowered field would count the lowering twice.
        layout.Lower(0);
        drop = InningsWalkout.Drop(field.Node);
        layout.Lower(drop * InningsWalkout.LowerAt(t));

        var switcher = gamePlay.viewSwitcher;
        // Parts that are switched off are left out. The panel container holds the page itself,
        // whose rows are taken one by one below, and the cover has its own fade.
        foreach (var part in gamePlay.matchUXContent!.Children)
            if (part.On && part != switcher.panelContainer && part != cover.Node) panels.Add(new(part, PanelOf(part)));
        foreach (var row in view.Node.Children)
            if (row.On && row != layout.fieldBand && row != layout.stadium?.Clip) panels.Add(new(row, InningsWalkout.Panel.Rows));
        foreach (var layer in field.Node.Children)
            if (layer == field.players || layer.name is "ball_people" or "ball_lines") markers.Add(new(layer, InningsWalkout.Panel.Other));
        if (layout.stadium is { Clip: { } clip } stadium)
        {
            // The stands must reach as far as the field is lowered.
            (stands, standsFrom) = (stadium, clip.OffsetMin);
            clip.OffsetMin = new(standsFrom.X, -InningsWalkout.STANDS);
            stadium.Fit(field.Node);
            stadium.Score(match.currentInning);
        }
        PlanWalks(layout.stadium);
        FollowField();
        toss?.Ready(field.Node, title.Node);
        return true;
    }

    /// <summary>
    /// The first match wins, so the header is tested before the contents of the part; the bar is
    /// whichever part holds the simulate button.
    /// </summary>
    private InningsWalkout.Panel PanelOf(Node part) =>
        part == gamePlay.headerCard ? InningsWalkout.Panel.Header
        : part.Find<LiveChips>() != null ? InningsWalkout.Panel.Chips
        : gamePlay.simulateButton!.Node.IsBelow(part) ? InningsWalkout.Panel.Bar
        : InningsWalkout.Panel.Other;

    /// <summary>The walkers have become the page's own players.</summary>
    private void HandOver()
    {
        handedOver = true;
        foreach (var marker in markers) marker.Restore();
        fieldFade.Opacity = 0;
        // The other parts are back at once. The header, chips, bar and rows note their place now
        // and come in later, each by its own share of the clock.
        foreach (var panel in panels) if (panel.panel == InningsWalkout.Panel.Other) panel.Restore(); else panel.Settle();
    }

    private void ShowPage()
    {
        if (!handedOver)
        {
            // Set to 0 again at each Apply, so an opacity written to these groups in between
            // doesn't last.
            foreach (var hidden in panels.Concat(markers)) hidden.StayHidden();
            return;
        }
        foreach (var panel in panels) panel.Show(InningsWalkout.PanelAt(panel.panel, t));
    }

    private void RestoreAll()
    {
        // Parts given back at the handover are skipped, and a second run finds the ground and the
        // stands null.
        foreach (var hidden in markers.Concat(panels)) hidden.Restore();
        if (ground is { Exists: true }) ground.Lower(0);
        if (stands is { Exists: true, Clip: { } clip })
        {
            clip.OffsetMin = standsFrom;
            stands.Score(null);
            // The stands are fitted last, when both the field and their own lower edge are back in
            // place.
            if (pageField is { Exists: true } field) stands.Fit(field.Node);
        }
        (ground, stands) = (null, null);
    }
}
