/*
 * Paints the batter in one pose, from the parts farthest from the viewer to the nearest: front
 * leg, far arm, back leg, body, head, bat, near arm and gloves. The order of calls is what makes
 * them overlap rightly. The pose gives hands, blade and lean, and the sign of off mirrors the
 * figure.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The batter from behind, side on: his chest to the off side, his eyes on the bowler.</summary>
internal static class DrillBatter
{
    private static readonly Color wood = Color.Hex("#E3C486"), edge = Color.Hex("#B98F4F"), grip = Color.Hex("#2B3A34"), grille = Color.Hex("#4A4F4D");

    /// <param name="off">The side of his bat: 1 is the right.</param>
    public static void Draw(Pen pen, DrillLook look, BatterPose pose, float off)
    {
        Vector2 At(float x, float y) => new(x * off, y);
        // Poses are written for a right-hander, so only x changes sign.
        Vector2 hands = pose.Hands * new Vector2(off, 1), blade = pose.Blade * new Vector2(off, 1);
        float lean = pose.Lean;
        DrillPerson.Shadow(pen, At(4, 3), 27);
        // The front leg is farther up the pitch.
        Leg(At(-1, 36), At(8 + lean * .5f, 23), At(5 + lean, 9));
        DrillPerson.Arm(pen, At(7 + lean, 55), hands, look.Shade, look.Skin);
        Leg(At(-5, 35), At(2, 19), At(-3, 3));
        pen.Polygon([At(-9, 36), At(1, 35), At(7 + lean, 54), At(-1 + lean, 58), At(-6 + lean, 55)], look.Shirt, 5);
        Head();
        Bat();
        DrillPerson.Arm(pen, At(-2 + lean, 54), hands, look.Shirt, look.Skin);
        pen.Disc(hands, 3.6f, DrillPerson.Whites);
        // The blade's length differs from pose to pose; normalizing keeps the gloves 4 units
        // apart. A blade of zero length has no direction and would spoil this.
        pen.Disc(hands + Vector2.Normalize(blade) * 4, 3.4f, DrillPerson.Whites);

        void Leg(Vector2 hip, Vector2 knee, Vector2 foot)
        {
            pen.Line(foot + At(-1, -1.5f), foot + At(5, -1.5f), 4.4f, DrillPerson.Shoe);
            pen.Line(hip, knee, 8.5f, look.Shade);
            pen.Line(knee + At(.5f, 3), foot + At(.5f, 2.5f), 8.6f, DrillPerson.Whites);
            for (int i = 1; i < 4; i++)
            {
                // The straps lie at .27, .54 and .81 of the way from knee to foot.
                var strap = Vector2.Lerp(knee, foot, i * .27f);
                pen.Line(strap + At(-3.4f, 0), strap + At(3, 0), 1, DrillPerson.Strap);
            }
        }

        void Head()
        {
            Vector2 head = At(4.5f + lean * 1.3f, 67);
            pen.Line(At(2 + lean, 57), head, 5.5f, look.Skin);
            pen.Disc(head + At(.8f, -1.5f), 5.6f, look.Skin);
            pen.Ellipse(head + At(-1, -4), new(4, 2.6f), look.Hair);
            for (int i = 0; i < 3; i++) pen.Line(head + At(5, -3.4f + 2 * i), head + At(7.6f, -2.6f + 2 * i), .8f, grille);
            pen.Disc(head + At(0, 1.5f), 6.8f, look.Shade);
            // This shift isn't mirrored, so the helmet's dark rim stays at the lower right for
            // left-handers too.
            pen.Disc(head + At(0, 1.5f) + new Vector2(-.9f, .9f), 5.6f, look.Shirt);
            pen.Line(head + At(4, 3), head + At(9, 2), 1.8f, look.Shade);
        }

        void Bat()
        {
            var way = Vector2.Normalize(blade);
            // In the stance the hands are at (13, 35) and the blade is (3, -33), so the wood runs
            // from (13.9, 25.1) to (16, 2).
            Vector2 shoulder = hands + blade * .3f, toe = hands + blade;
            pen.Line(hands - way * 3, shoulder, 2.4f, grip);
            // Painted first, wider and .9 to the right, it leaves a dark strip beside an upright
            // blade.
            pen.Line(shoulder + new Vector2(.9f, 0), toe + new Vector2(.9f, 0), 5.6f, edge);
            pen.Line(shoulder, toe, 5, wood);
        }
    }
}
