/*
 * Moves the page: the scene calls ShowCrest, ShowName and Dress with a new choice, and each either
 * animates or sets the end state at once. Running motions are kept in Routine fields, so a new one
 * can stop its predecessor and the last request wins. Arrive starts the first visit, which stamps
 * the crest, types the name and then repeats Nudge until touched is set. A pick from the popup
 * waits briefly in the pick routine, and LandPick can bring it forward.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The crest is stamped, the name types itself, shirts change, and a hint shows what can be touched.</summary>
public sealed partial class CreateTeamView
{
    /// <summary>
    /// Times are in seconds. HopAt and WiggleAt count from the start of a nudge, so its parts
    /// overlap: tiles slide from 0 to .9, swatches hop from .62, the pencil wiggles from 1.1 to
    /// 1.7.
    /// </summary>
    private const float EraseStep = .016f, TypeStep = .03f, RevealTime = .3f, ArriveAfter = .2f, NudgeAfter = .5f, NudgeEvery = 5, PeekTime = .9f,
        HopAt = .62f, HopStep = .045f, HopTime = .34f, WiggleAt = 1.1f, WiggleTime = .6f, PickAfterAll = .12f;

    /// <summary>
    /// Pairs of time share and value for Key. Each table ends on the resting value it starts with,
    /// so a finished nudge leaves tiles, swatches and pencil where they were.
    /// </summary>
    private static readonly (float, float)[] PeekKeys = [(0, 0), (.45f, 48), (.75f, -5), (1, 0)], HopKeys = [(0, 0), (.4f, 7), (1, 0)],
        TurnKeys = [(0, 0), (.2f, 18), (.45f, -14), (.7f, 6), (1, 0)], GrowKeys = [(0, 1), (.2f, 1.25f), (.45f, 1.25f), (.7f, 1.1f), (1, 1)];

    /// <summary>
    /// A null naming means that no name is being typed, and a null pick that no popup choice is
    /// waiting; other methods decide by that.
    /// </summary>
    private Routine? naming, stamp, reveal, nudge, pick;
    /// <summary>
    /// The whole name the field is heading for, even while it shows only part of it.
    /// </summary>
    private string nameTarget = "";
    private bool touched;

    /// <summary>
    /// A press on the photo card itself does not count as a change, because that tap only replays
    /// the hint.
    /// </summary>
    private void Pressed(Node? hit) { if (hit != null && hit != photoCard && hit.IsBelow(Node)) touched = true; }

    // ---- the crest ---------------------------------------------------------------------------------

    public void ShowCrest(int index, bool animate)
    {
        // Set first, since TileAt and with it Reveal read the index.
        crestIndex = index;
        crest.Sprite = Prefabs.loadSprite(crests[index].spriteName);
        for (int i = 0; i < tiles.Count; i++) ChosenLook.Paint(tiles[i], i == index);
        // Without animation a running stamp is stopped before the final pose, or its next frame
        // would overwrite it.
        if (animate) StampCrest(); else { stamp?.Stop(); PoseCrest(1); }
        Reveal(animate, centre: !animate);
    }

    private void StampCrest() => Restart(ref stamp, Over(Stamp.Time, PoseCrest));

    private void PoseCrest(float t) => DivisionStaircase.StampPose(crest.Node, crest, t);

    /// <summary>Where the chosen crest lies in the strip.</summary>
    private float TileAt => StripGap + (Strip + TileGap) * crestIndex;

    /// <summary>
    /// True only if the whole tile lies in the window. Tile 3 starts at 10 + 62 * 3 = 196 and must
    /// fit up to 252.
    /// </summary>
    private bool SeesCrest => TileAt >= scroll.Offset && TileAt + Strip <= scroll.Offset + strip.Width;

    /// <summary>Brings the chosen tile into view: just so far, or to the middle.</summary>
    private void Reveal(bool animate, bool centre)
    {
        // Before the first layout the strip has no width; Layout then does the reveal itself.
        if (crestIndex < 0 || strip.Width <= 0) return;
        float tile = TileAt, window = strip.Width, now = scroll.Offset;
        // A tile cut off at one side is brought in along with the gap beside it. With a window of
        // 300 at offset 0, tile 5 starts at 320, so the target is 320 + 56 + 6 - 300 = 82. A tile
        // already in view leaves the offset alone.
        float target = centre ? tile + (Strip - window) / 2
            : tile - TileGap < now ? tile - TileGap
            : tile + Strip + TileGap > now + window ? tile + Strip + TileGap - window : now;
        target = Math.Clamp(target, 0, scroll.Range);
        reveal?.Stop();
        // An earlier reveal and the view's own movement are both ended, so neither pulls against
        // the new target.
        scroll.Stop();
        if (!animate || MathF.Abs(target - now) <= .5f) { scroll.Offset = target; return; }
        reveal = Run(Over(RevealTime, t => scroll.Offset = now + (target - now) * Ease(t)));
    }

    // ---- the club's name -----------------------------------------------------------------------------

    /// <summary>Erases the old name and types the new one, or just shows it.</summary>
    public void ShowName(string name, bool animate)
    {
        naming?.Stop();
        naming = null;
        nameTarget = Names.Cut(name);
        // Text under the player's own editing is not animated, and an unchanged name has nothing
        // to type.
        if (animate && !ReducedMotion.Enabled && nameTarget != teamField.Text && !teamField.IsEditing) naming = Run(Retype(teamField.Text, nameTarget));
        else { teamField.SetQuietly(nameTarget); FitName(); }
    }

    private IEnumerator Retype(string old, string next)
    {
        // What both begin with stays.
        int same = old.AsSpan().CommonPrefixLength(next), erased = old.Length - same, typed = next.Length - same;
        double start = MotionClock.Now;
        // One step is one letter erased or typed. "Lions" to "Lynx" keeps "L", erases 4 and types
        // 3: step 4 shows "L", step 7 the whole name.
        for (int shown = -1; shown < erased + typed;)
        {
            double since = MotionClock.Now - start, typing = since - erased * EraseStep;
            // The step comes from elapsed time, so a slow frame skips letters instead of
            // stretching the motion. The cap keeps the slice within the new name.
            int step = typing < 0 ? (int)(since / EraseStep) : erased + Math.Min(typed, (int)(typing / TypeStep));
            if (step != shown)
            {
                shown = step;
                teamField.SetQuietly(step < erased ? old[..^step] : next[..(same + step - erased)]);
                FitName();
            }
            yield return null;
        }
        naming = null;
    }

    /// <summary>A name that is still being typed is there at once.</summary>
    public void FinishName()
    {
        // Selecting the field calls this, so that the player edits the whole name and not a
        // half-typed one.
        if (naming == null) return;
        StopName();
        teamField.SetQuietly(nameTarget);
        FitName();
    }

    public void StopName()
    {
        naming?.Stop();
        naming = null;
    }

    // ---- the club's colour -----------------------------------------------------------------------------

    public void Dress(VornColor colour, bool animate)
    {
        // The swatches are marked either way, but the shirts rise only for a different colour.
        bool changed = !colour.Equals(this.colour);
        this.colour = colour;
        for (int i = 0; i < swatches.Count; i++) ChosenLook.Line(swatches[i].Node, ClubColours.Row[i].Equals(colour));
        if (changed) Wear(colour, animate);
    }

    private void Wear(VornColor colour, bool animate)
    {
        glow.Color = colour.color;
        // Portraits need a size. Before the first layout only the glow is tinted, and Layout
        // dresses the players later.
        if (playerSize <= 0) return;
        for (int i = 0; i < slots.Length; i++) Dress(this, slots[i], i, colour, playerSize, animate);
    }

    // ---- arriving, and the hint ----------------------------------------------------------------------------

    /// <summary>The first visit: crest and name appear, then the page shows what can be changed until something is.</summary>
    public void Arrive(string name)
    {
        teamField.SetQuietly("");
        nameTarget = Names.Cut(name);
        FitName();
        // Holds the crest at the start of its stamp until Arrival lets it go.
        PoseCrest(0);
        Run(Arrival(name));
    }

    private IEnumerator Arrival(string name)
    {
        yield return Wait.RealSeconds(ArriveAfter);
        StampCrest();
        // The player may have picked another crest already, and with it another name.
        if (teamField.Text.Length == 0 && naming == null && nameTarget == Names.Cut(name)) ShowName(name, animate: true);
        // The field was empty, so only typing time counts: 12 letters take .36, and the first hint
        // follows .5 later.
        yield return Wait.RealSeconds(TypeStep * name.Length + NudgeAfter);
        while (!touched)
        {
            Nudge();
            yield return Wait.RealSeconds(NudgeEvery);
        }
    }

    private void Nudge()
    {
        // The longest of the three parts sets the length. The wiggle's end at 1.7 decides up to 17
        // swatches; from 18 on the last hop does.
        float length = MathF.Max(MathF.Max(PeekTime, (swatches.Count - 1) * HopStep + HopAt + HopTime), WiggleAt + WiggleTime);
        Restart(ref nudge, Over(length, share =>
        {
            float t = share * length, wiggle = (t - WiggleAt) / WiggleTime;
            peek = Key(PeekKeys, t / PeekTime, PeekEase);
            // Each swatch starts .045 after its left neighbour: the third runs from .71 to 1.05,
            // and Key holds it at rest outside that time.
            for (int i = 0; i < hops.Length; i++) hops[i] = Key(HopKeys, (t - HopAt - HopStep * i) / HopTime, Ease);
            pencil.Node.Scale = new(Key(GrowKeys, wiggle, InOut));
            pencil.Node.Turn = Key(TurnKeys, wiggle, InOut);
            // peek and hops take effect only through placing. As fields they also let a layout in
            // mid-nudge keep the current shift.
            PlaceTiles();
            PlaceSwatches();
        }));
    }

    // ---- all crests ------------------------------------------------------------------------------------------

    private void OpenAll()
    {
        touched = true;
        CrestPickerOverlay.Show(GameManager.canvas, crestIndex, PickedInAll);
    }

    /// <summary>
    /// A pick the scene turns down with false schedules nothing; an accepted one replaces any still
    /// waiting.
    /// </summary>
    private void PickedInAll(int index) { if (scene.pickCrest(index)) Restart(ref pick, ShowPick()); }

    // The popup goes first.
    private IEnumerator ShowPick()
    {
        yield return Wait.RealSeconds(PickAfterAll);
        // Cleared before the scene is called, so a LandPick from there finds nothing left to show
        // twice.
        pick = null;
        scene.showPickedCrest();
    }

    /// <summary>Shows a crest at once that was picked in the popup and is still to come.</summary>
    public void LandPick()
    {
        if (pick == null) return;
        pick.Stop();
        pick = null;
        scene.showPickedCrest();
    }
}
