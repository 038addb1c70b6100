/*
 * Draws grids of figures in eight directions, so that a mistake in one facing can be seen at a
 * glance. Both sheets are nested in the classes whose figures they show and use those classes' own
 * drawing methods and pens on a private instance. On each draw they pass their pen on to that
 * instance, choose a camera scale from Size, then build a throwaway figure for each cell and draw
 * it. The motion clock drives the movement, so nothing is stored between draws.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Figures without their shows, from all sides: one wrong sign breaks a man only when he faces one way.
public sealed partial class BuildersGraphic
{
    /// <summary>Every job from eight sides.</summary>
    public sealed class Sheet : PenGraphic
    {
        /// <summary>
        /// One sheet row per entry, from the top of the list on. The load picks both the bench and
        /// what is carried; the last entry repeats Signal with full cheer, which also turns working
        /// off.
        /// </summary>
        private static readonly (UpgradeBuilders.Does Does, UpgradeBuilders.LoadKind Load, float Cheer)[] rows =
        [
            (UpgradeBuilders.Does.Signal, default, 0), (UpgradeBuilders.Does.Hammer, default, 0), (UpgradeBuilders.Does.Hammer, UpgradeBuilders.LoadKind.Glass, 0),
            (UpgradeBuilders.Does.Hammer, UpgradeBuilders.LoadKind.Pallet, 0), (UpgradeBuilders.Does.Carry, default, 0), (UpgradeBuilders.Does.Carry, UpgradeBuilders.LoadKind.Glass, 0),
            (UpgradeBuilders.Does.Barrow, default, 0), (UpgradeBuilders.Does.Fix, default, 0), (UpgradeBuilders.Does.Lay, default, 0), (UpgradeBuilders.Does.Bear, default, 0), (UpgradeBuilders.Does.Signal, default, 1),
        ];

        private readonly BuildersGraphic builders = new();

        /// <summary>A man's height in u.</summary>
        public float Size = 24;

        protected override void Draw(Pen pen, Rect rect)
        {
            // The instance draws with its own pen, so that pen has to be started on this sheet's
            // before any figure.
            builders.pen.Begin(pen, rect);
            var G = UpgradeBuilders.STADIUM;
            float t = (float)MotionClock.Now;
            // A figure is tall * pm units high in the ground's measure, so this scale makes it
            // Size high on the sheet.
            var cam = new StadiumGroundCare.Frame(default, default, Size / (G.tall * G.pm));
            for (int row = 0; row < rows.Length; row++)
                for (int side = 0; side < 8; side++)
                {
                    // Steps of 45 degrees: side 0 faces (0, 1), side 2 faces (1, 0).
                    var (sin, cos) = MathF.SinCos(side * MathF.PI / 4);
                    var (does, load, cheer) = rows[row];
                    // The cell's place is divided by the camera's scale because drawing multiplies
                    // by it again. At a width of 800, side 0 stands at 50 and side 1 at 150; the
                    // feet are at .7 of the row's height to leave room for the body above.
                    var man = new UpgradeBuilders.Man
                    {
                        feet = new Vector2(rect.width * (side + .5f) / 8, rect.height * (row + .7f) / rows.Length) / cam.s, going = new(sin, cos), chest = new(sin, cos), see = 1, cheer = cheer, beat = t, walked = t, working = cheer == 0,
                        walking = does is UpgradeBuilders.Does.Carry or UpgradeBuilders.Does.Barrow or UpgradeBuilders.Does.Bear, does = does, index = row,
                        bench = UpgradeBuilders.BenchOf(load), cargo = UpgradeBuilders.SOIL, carries = UpgradeBuilders.CarriesOf(load), laid = .4f,
                    };
                    // The shadow goes first so that the man covers it.
                    builders.DrawShadow(cam, G, man);
                    builders.DrawBuilder(cam, G, man);
                }
        }
    }
}

public sealed partial class StadiumGroundCare
{
    /// <summary>The groundsmen with hose, coil and roller, and the ride-on, from eight sides.</summary>
    public sealed class Sheet : PenGraphic
    {
        /// <summary>
        /// Used for its pen and drawing methods only. Its constructor is given null, so check that
        /// a method does without that argument before calling it here.
        /// </summary>
        private readonly StadiumGroundCare care = new(null!);

        public float Size = 24;

        protected override void Draw(Pen pen, Rect rect)
        {
            care.pen.Begin(pen, rect);
            float t = (float)MotionClock.Now;
            var cam = new Frame(default, default, Size / (GroundCare.TALL * GroundCare.PER_METRE));
            for (int side = 0; side < 8; side++)
            {
                var (sin, cos) = MathF.SinCos(side * MathF.PI / 4);
                var way = new Vector2(sin, cos);
                // Row 0 waters, 1 rolls up the hose, 2 and 3 push the roller, 4 and 5 show the
                // ride-on.
                for (int row = 0; row < 6; row++)
                {
                    var at = GroundCare.Metres(new Vector2(rect.width * (side + .5f) / 8, rect.height * (row + .6f) / 6) / cam.s);
                    // Rows 3 and 5 repeat the row before with a greeting held at one moment, .6;
                    // if TipAt has none for it, they are drawn without.
                    GroundCare.Tip? greets = row is 3 or 5 && GroundCare.TipAt(.6f, out var tip) ? tip : null;
                    if (row >= 4)
                    {
                        // In row 4 the odd sides run in reverse, so forward and backward stand
                        // next to each other.
                        var rig = new GroundCare.Rig { at = at, facing = way, see = 1, rolled = t * 2, reverse = side % 2 == 1 && row == 4 };
                        care.DrawRigOnGrass(cam, rig);
                        care.DrawRig(cam, rig, greets);
                        continue;
                    }
                    var man = new GroundCare.Man { at = at, going = way, aim = way, see = 1, u = t * 4, land = at + way * GroundCare.THROW, phase = row switch { 0 => GroundCare.Phase.Watering, 1 => GroundCare.Phase.RollingUp, _ => GroundCare.Phase.Rolling } };
                    if (row == 0) man.wet = 1;
                    if (row == 1) man.coil = .7f;
                    // The roller's drum lies ahead of the man by the length of its handle, in the
                    // direction he faces.
                    if (row >= 2) (man.pushing, man.drum, man.rolled) = (true, at + way * GroundCare.HANDLE * GroundCare.TALL, t * 4);
                    care.DrawMan(cam, man, t, SKIN, HAIR, greets);
                }
            }
        }
    }
}
