/*
 * Paints what a site without a tower crane works with: a stack of material, a scaffold, a lorry
 * with a loading arm or a mobile crane. DrawRigOnGround gives the shadow and DrawRig the thing
 * itself, both choosing by s.rig and doing nothing for other kinds. Vehicles take position, boom
 * and visibility from the shared rigged, which must already be set for this site and moment when
 * either is called. Loads and slings go through the same methods as the tower crane's.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Lorries and mobile cranes, in gear units, and the material of those who build by hand, in man heights.
public sealed partial class BuildersGraphic
{
    private void DrawRigOnGround(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        // Each kind has to fade by the same value here as in DrawRig, or a shadow would outlast
        // its owner.
        switch (s.rig)
        {
            case UpgradeBuilders.Rig.Hands:
                pen.alpha = m.crewSee;
                ShadowOf(Stand(cam, s.G, s.crane, s.heads, s.G.tall), -1.45f, 1.45f, 1.1f, .2f);
                break;
            case UpgradeBuilders.Rig.Scaffold:
                pen.alpha = m.craneSee;
                // This frame counts in metres, as s.length does, so width and reach are multiplied
                // by gear to match the vehicles, whose frames count in gear units.
                ShadowOf(Stand(cam, s.G, s.crane, s.along, 1), -s.length / 2, s.length / 2, 1.3f * s.G.gear, .18f, s.G.gear);
                break;
            case UpgradeBuilders.Rig.Lorry:
                pen.alpha = rigged.see;
                // The body in DrawLorry runs from -4.6 to 2.4, so the shadow sticks out by .1 at
                // both ends. The mobile crane's exceeds its body by the same; change them
                // together.
                ShadowOf(Vehicle(cam, s), -4.7f, 2.5f, 2.5f, .22f);
                break;
            case UpgradeBuilders.Rig.Mobile:
                pen.alpha = rigged.see;
                ShadowOf(Vehicle(cam, s), -4.5f, 5.3f, 2.9f, .22f);
                break;
        }
        pen.alpha = 1;
    }

    private void DrawRig(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        switch (s.rig)
        {
            case UpgradeBuilders.Rig.Hands: pen.alpha = m.crewSee; DrawStack(Stand(cam, s.G, s.crane, s.heads, s.G.tall), s, m); break;
            case UpgradeBuilders.Rig.Scaffold: pen.alpha = m.craneSee; DrawScaffold(cam, s, m); break;
            case UpgradeBuilders.Rig.Lorry: pen.alpha = rigged.see; DrawLorry(cam, s, m); break;
            case UpgradeBuilders.Rig.Mobile: pen.alpha = rigged.see; DrawMobile(cam, s, m); break;
        }
        pen.alpha = 1;
    }

    private Body Vehicle(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s) => Stand(cam, s.G, rigged.foot, rigged.heads, s.G.gear);

    /// <param name="reach">How far the shadow falls, in units of the frame.</param>
    private void ShadowOf(Body F, float a0, float a1, float wide, float alpha, float reach = 1)
    {
        // The offset is not turned with the frame: shadows fall to the same side of the page
        // whichever way the owner heads.
        var by = new Vector2(.3f, .18f) * F.U * reach;
        float half = wide / 2;
        pen.Fill(F.At(a0, -half, 0) + by, F.At(a1, -half, 0) + by, F.At(a1, half, 0) + by, F.At(a0, half, 0) + by, GroundCarePen.Fade(SHADE, alpha));
    }

    private void Wheel(Body F, float ahead, float across, float r)
    {
        // A wheel seen from the side has its full width, and .45 of it when the vehicle points
        // straight at or away from the viewer; f.X of .6 gives .78. Its centre is r above the
        // ground, so it stands on it.
        float rx = r * F.U * (.45f + .55f * MathF.Abs(F.f.X)), ry = r * F.U * (F.C + .1f);
        pen.Dot(F.At(ahead, across, r), rx, ry, TYRE);
        pen.Dot(F.At(ahead, across, r), .42f * rx, .42f * ry, HUB);
    }

    /// <summary>What is left of it gets less as the work goes on.</summary>
    private void DrawStack(Body F, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        // The top layer goes first, over .15 to .4 of the work, the middle one over .5 to .75, and
        // the bottom one stays. Alpha is worked out from crewSee each time, so one layer's fading
        // does not carry into the next; DrawRig resets it.
        var load = UpgradeBuilders.LoadOf(s.load);
        Block(F, -1.4f, 1.4f, 1, 0, .26f, load.shade, load.colour);
        pen.alpha = m.crewSee * (1 - UpgradeBuilders.Ease(m.work, .5f, .75f));
        if (pen.alpha > 0) Block(F, -1.3f, 1.2f, .8f, .26f, .5f, load.shade, load.colour);
        pen.alpha = m.crewSee * (1 - UpgradeBuilders.Ease(m.work, .15f, .4f));
        if (pen.alpha > 0) Block(F, -1, 1.25f, .5f, .5f, load.roll == null ? .72f : .82f, load.roll ?? load.shade, load.roll ?? load.colour);
    }

    private void DrawLorry(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        var F = Vehicle(cam, s);
        float px = F.U;
        int near = F.Near;
        // From here on, later parts cover earlier ones: chassis, wheels, bed and its load, cab,
        // then the arm. Only the near side's wheels are painted.
        Block(F, -4.6f, 2.3f, 2, .45f, .95f, CHASSIS, CHASSIS);
        Wheel(F, -3.7f, 1.02f * near, .5f);
        Wheel(F, -2.6f, 1.02f * near, .5f);
        Wheel(F, 1.45f, 1.02f * near, .5f);
        Block(F, -4.6f, -.55f, 2.3f, .95f, 1.15f, BED, BED);
        DrawBed(s, F, Metre(cam, s));
        Block(F, .55f, 2.4f, 2.3f, .7f, 2.55f, PAINT, PAINT);
        Windows(F, 1.25f, 2.2f, 1.16f, 1.6f, 2.3f, 2.41f, .92f, 1.55f);

        // The knee is lifted by a fifth of the distance from foot to tip, so the arm bends upward:
        // 100 page units apart lifts it by 20.
        Vector2 foot = cam.View(rigged.top), tip = cam.View(rigged.tip), knee = Vector2.Lerp(foot, tip, .48f) - new Vector2(0, .2f * Vector2.Distance(foot, tip));
        pen.Line(F.At(0, 0, 1.05f), foot, MathF.Max(.44f * px, 1.6f), PAINT_SHADE);
        pen.Limb(foot, knee, MathF.Max(.36f * px, 1.4f), PAINT);
        pen.Limb(knee, tip, MathF.Max(.28f * px, 1.2f), PAINT);
        pen.Dot(knee, MathF.Max(.24f * px, 1), PAINT_DARK);
        pen.Dot(foot, MathF.Max(.26f * px, 1), PAINT_DARK);
        DrawHung(cam, s, m, MathF.Max(.07f * px, .7f));
    }

    /// <summary>The near side's window, and the windscreen where the vehicle comes toward the viewer.</summary>
    private void Windows(Body F, float a0, float a1, float side, float h0, float h1, float nose, float half, float low)
    {
        side *= F.Near;
        pen.Fill(F.At(a0, side, h0), F.At(a1, side, h0), F.At(a1, side, h1), F.At(a0, side, h1), GLASS);
        // Only a vehicle heading toward the viewer, with f.Y above 0, shows its windscreen.
        if (F.f.Y > 0) pen.Fill(F.At(nose, -half, low), F.At(nose, half, low), F.At(nose, half, h1), F.At(nose, -half, h1), GLASS);
    }

    private void DrawBed(UpgradeBuilders.Site s, Body F, float metre)
    {
        var load = UpgradeBuilders.LoadOf(s.Made);
        float gear = s.G.gear;
        // A load without a place on the bed is shown as a plain block.
        if (load.bed is not { } bed) { Block(F, -4.2f, -1.5f, 1.5f, 1.15f, 1.6f, load.shade, load.colour); return; }
        // On the far side lies another, that stays.
        float half = load.length / gear / 2, across = -bed.Y * F.Near, up = load.drop / gear + 1.15f;
        // The frame counts in gear units and the load in metres, hence the divisions by gear: 6 m
        // with gear 1.5 reaches 2 units either side of bed.X. Adding the drop to up lets a hanging
        // pane end at the bed's top, 1.15. DrawPiece scales by metre, not by the frame's unit.
        DrawPiece(s.G, load, F.At(bed.X - half, across, up), F.At(bed.X + half, across, up), metre, 1, out _, out _);
    }

    private void DrawMobile(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        var F = Vehicle(cam, s);
        float px = F.U;
        int near = F.Near;
        // The far side's legs go before the body, which hides their roots, and the near side's
        // after it.
        Outriggers(F, -near);
        Block(F, -4.4f, 5.2f, 2.6f, .55f, 1.45f, PAINT, PAINT);
        foreach (float ahead in (ReadOnlySpan<float>)[-3, -1.7f, 2.2f, 3.5f]) Wheel(F, ahead, 1.32f * near, .6f);
        Block(F, 3.6f, 5.2f, 2.6f, 1.45f, 2.45f, CAB, CAB);
        Windows(F, 3.9f, 4.95f, 1.31f, 1.75f, 2.3f, 5.21f, 1.05f, 1.7f);
        Block(F, -4.3f, -3.1f, 2.5f, 1.45f, 2.5f, WEIGHT, WEIGHT);
        Block(F, -3.1f, 1.1f, 2.2f, 1.45f, 2.45f, PAINT_SHADE, PAINT_SHADE);
        Outriggers(F, near);

        Vector2 foot = cam.View(rigged.top), tip = cam.View(rigged.tip), middle = Vector2.Lerp(foot, tip, .52f);
        pen.Limb(foot, middle, MathF.Max(.78f * px, 2.2f), PAINT);
        pen.Limb(middle, tip, MathF.Max(.5f * px, 1.6f), PAINT);
        pen.Dot(foot, MathF.Max(.42f * px, 1.2f), PAINT_DARK);
        pen.Dot(tip, MathF.Max(.3f * px, 1), PAINT_DARK);
        DrawHung(cam, s, m, MathF.Max(.08f * px, .7f));
    }

    /// <summary>Run out with the boom.</summary>
    private void Outriggers(Body F, int side)
    {
        // Fully out when grow reaches .625, ahead of the boom. At grow .25 run is .4 and the feet
        // stand 1.9 from the middle, between 1.3 and 2.8.
        float run = MathF.Min(1.6f * rigged.grow, 1), across = (1.3f + 1.5f * run) * side;
        foreach (float ahead in (ReadOnlySpan<float>)[-3.6f, 4.2f])
        {
            pen.Dot(F.At(ahead, across, 0), .4f * F.U, .4f * F.U * F.E, PAD);
            (pen.points[0], pen.points[1], pen.points[2]) = (F.At(ahead, 1.2f * side, .95f), F.At(ahead, across, .3f), F.At(ahead, across, 0));
            pen.Stroke(3, MathF.Max(.2f * F.U, 1), PAINT_DARK);
        }
    }

    private void DrawHung(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m, float wire)
    {
        var hook = cam.View(rigged.hook);
        // With the boom all but drawn in, neither the wire nor the slings are painted, only the
        // hook.
        if (rigged.grow > .02f) pen.Line(cam.View(rigged.tip), hook, wire, CABLE);
        if (m.load > .01f)
        {
            pen.alpha = rigged.see * m.load;
            // rigged.lifted is passed as the bow, so an arch takes its shape as it is lifted.
            DrawPiece(s.G, UpgradeBuilders.LoadOf(s.load), cam.View(rigged.loadA), cam.View(rigged.loadB), Metre(cam, s), rigged.lifted, out var slungA, out var slungB);
            if (rigged.grow > .02f) Slings(hook, slungA, slungB, .8f * wire);
            // Back to the vehicle's own visibility, or the hook would fade with the load.
            pen.alpha = rigged.see;
        }
        HookBlock(hook, MathF.Max(1.6f * wire, 1.2f));
    }
}
