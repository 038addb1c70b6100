/*
 * Composes the whole picture of one moment, painting from the ground up. Draw gives up unless the
 * crew is shown, playing and framed, then starts the pen and reads the time once for the whole
 * scene. The rolled stripes come first; up to level BY_HAND the two walking men follow, above it
 * the ride-on roller and the sprinklers.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// What is drawn of a moment: first what lies on the grass, then whoever stands on it, the farthest first.
public sealed partial class StadiumGroundCare
{
    protected override void Draw(Pen pen, Rect rect)
    {
        if (!shown || !Playing || Framing() is not { } cam) return;
        this.pen.Begin(pen, rect);
        float t = Now;
        DrawRolled(cam, GroundCare.RolledAt(t, level));
        if (level <= GroundCare.BY_HAND) DrawByHand(cam, t);
        else
        {
            bool isOut = GroundCare.RideOn(t, out var rig);
            // The rig's shadow goes under the spray and the rig itself over it, hence two calls
            // around the sprinklers.
            if (isOut) DrawRigOnGrass(cam, rig);
            DrawSprinklers(cam, t);
            if (isOut) DrawRig(cam, rig, TipOf(GroundCare.Who.Rider));
        }
    }

    private void DrawByHand(Frame cam, float t)
    {
        bool hoses = GroundCare.Hose(t, out var hose), rolls = GroundCare.Roller(t, out var roller);
        if (hoses) DrawManOnGrass(cam, hose);
        if (rolls) DrawManOnGrass(cam, roller);
        // A smaller Y is farther up the page, so that man is painted first; on a tie it is the
        // roller's. If only one is out, the result changes nothing.
        bool rollerIsFarther = roller.at.Y <= hose.at.Y;
        if (rolls && rollerIsFarther) Roller();
        if (hoses) DrawMan(cam, hose, t, SKIN, HAIR, TipOf(GroundCare.Who.Hose));
        if (rolls && !rollerIsFarther) Roller();

        void Roller() => DrawMan(cam, roller, t, MATE_SKIN, MATE_HAIR, TipOf(GroundCare.Who.Roller));
    }

    private void DrawRolled(Frame cam, GroundCare.Rolled rolled)
    {
        Stripe(rolled.first, .22f);
        Stripe(rolled.second, .16f);

        void Stripe(Vector2? span, float shade)
        {
            // No span means that this stripe has not been rolled, and nothing is filled.
            if (span is not { } x) return;
            pen.Fill(OnPage(cam, new(x.X, GroundCare.STRIP_FAR)), OnPage(cam, new(x.Y, GroundCare.STRIP_FAR)),
                OnPage(cam, new(x.Y, GroundCare.STRIP_NEAR)), OnPage(cam, new(x.X, GroundCare.STRIP_NEAR)), GroundCarePen.Fade(ROLLED, shade * rolled.see));
        }
    }
}
