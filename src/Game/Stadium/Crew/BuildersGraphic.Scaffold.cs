/*
 * Draws a scaffold with its leaning ladder and hoist, and the stepladder a worker stands on, from
 * the back to the front, since a later stroke covers an earlier one. DrawScaffold and Hoist read
 * the shared field rigged, which DrawShow must have set for this moment. The stepladder comes in
 * two passes, its shadow with the ground and the ladder itself by depth, and LadderBody gives both
 * the same place. Rungs serves both ladders, with parallel sides for one and tapering sides for
 * the other.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Scaffolds with their hoist, in metres, and stepladders, in man heights.
public sealed partial class BuildersGraphic
{
    private const int MOST_RAILS = 8;
    private readonly float[] rails = new float[MOST_RAILS];

    private void DrawScaffold(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        float gear = s.G.gear, px = Metre(cam, s), half = s.length / 2, deep = .65f * gear, H = rigged.H, pole = MathF.Max(.15f * gear * px, 1.5f);
        var F = Stand(cam, s.G, s.crane, s.along, 1);
        float front = deep * F.Near, back = -front;
        // Bays are about 2.3 gear metres long, rounded to fit the length: 10 m at gear 1 gives 4
        // bays of 2.5 m. At least one remains, because Post divides by the count.
        int bays = Math.Max(1, (int)MathF.Round(s.length / (2.3f * gear))), lifts = 0;
        // A lift stands every 2 gear metres, but not within half a gear metre of the top floor: at
        // gear 1, H = 5 gives 2 and 4, while H = 4 gives only 2. The cap keeps the writes inside
        // rails.
        for (float up = 2 * gear; up < H - .5f * gear && lifts < MOST_RAILS; up += 2 * gear) rails[lifts++] = up;
        // Counted before the spare rail is added, so that rail gets no floor. The braces below
        // read rails[0] and need it to be filled in either case.
        int boarded = lifts;
        // Too low for a floor between, it still needs its braces.
        if (lifts == 0) rails[lifts++] = H / 2;
        float Post(int i) => -half + s.length * i / bays;

        for (int i = 0; i <= bays; i++) pen.Line(F.At(Post(i), back, 0), F.At(Post(i), back, H), pole, GEAR_SHADE);
        for (int k = 0; k < lifts; k++)
        {
            pen.Line(F.At(-half, back, rails[k]), F.At(half, back, rails[k]), .8f * pole, GEAR_SHADE);
            for (int end = -1; end <= 1; end += 2) pen.Line(F.At(half * end, back, rails[k]), F.At(half * end, front, rails[k]), .8f * pole, GEAR_SHADE);
        }
        for (int k = 0; k < boarded; k++) Boards(F, half, back, front, rails[k], px, GroundCarePen.Tone(BOARD, -.12f));
        Boards(F, half, back, front, H, px, BOARD);
        // Even bays rise from the ground to the first rail and odd ones fall back, so neighbouring
        // braces meet at a post in one zigzag.
        for (int i = 0; i < bays; i++) pen.Line(F.At(Post(i), front, i % 2 == 0 ? 0 : rails[0]), F.At(Post(i + 1), front, i % 2 == 0 ? rails[0] : 0), .7f * pole, GEAR_SHADE);
        // The guard grows with m.rise; at 0 both its rails lie on the edge of the top floor and
        // the front posts end there.
        float guard = 1.05f * gear * m.rise;
        for (int i = 0; i <= bays; i++) pen.Line(F.At(Post(i), front, 0), F.At(Post(i), front, H + guard), pole, GEAR_STEEL);
        for (int k = 0; k < lifts; k++) pen.Line(F.At(-half, front, rails[k]), F.At(half, front, rails[k]), .8f * pole, GEAR_STEEL);
        for (int k = 1; k <= 2; k++) pen.Line(F.At(-half, front, H + guard * k / 2), F.At(half, front, H + guard * k / 2), .8f * pole, GEAR_STEEL);

        float rail = .9f * MathF.Max(.1f * gear * px, 1);
        // Half the ladder's width, level in the picture. It narrows as the scaffold turns away,
        // but not below half, so the rungs stay visible.
        var apart = new Vector2(.26f * gear * px * MathF.Max(MathF.Abs(s.along.X), .5f), 0);
        Rungs(cam.View(rigged.ladderFoot), cam.View(rigged.ladderTop), apart, apart, 5, rail, .8f * rail);
        // Hoist gets the scale already multiplied by gear, so its own sizes need no gear.
        Hoist(cam, s, m, F.At(s.hoist * half, front, H), pole, gear * px);
    }

    /// <summary>A floor, with a board on its edge.</summary>
    private void Boards(Body F, float half, float back, float front, float up, float px, Color32 colour)
    {
        pen.Fill(F.At(-half, back, up), F.At(half, back, up), F.At(half, front, up), F.At(-half, front, up), colour);
        pen.Line(F.At(-half, front, up), F.At(half, front, up), MathF.Max(.2f * px, 1.4f), GroundCarePen.Tone(colour, -.34f), round: false);
    }

    private void Hoist(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m, Vector2 corner, float pole, float px)
    {
        Vector2 wheel = cam.View(rigged.wheel), bucket = cam.View(rigged.bucket);
        (pen.points[0], pen.points[1], pen.points[2]) = (corner, cam.View(rigged.post), wheel);
        // Stroke takes the first three of the pen's shared points, so they must be filled just
        // before it.
        pen.Stroke(3, pole, GEAR_SHADE);
        pen.Line(wheel, bucket, MathF.Max(.05f * px, .7f), ROPE);
        pen.Dot(wheel, MathF.Max(.2f * px, 1.2f), PAINT_DARK);
        if (m.load <= 0) return;
        // Set only after the arm, rope and wheel are drawn, so the bucket alone fades with the
        // load.
        pen.alpha = m.load * m.craneSee;
        Vector2 top = new(.42f * px, 0), foot = .8f * top, down = new(0, .62f * px * s.G.C);
        pen.Fill(bucket - top, bucket + top, bucket + foot + down, bucket - foot + down, BUCKET);
        pen.Fill(bucket + .3f * top, bucket + top, bucket + foot + down, bucket + .3f * foot + down, GroundCarePen.Tone(BUCKET, -.2f));
        pen.Dot(bucket, .42f * px, .42f * .42f * px, s.bucket);
    }

    /// <summary>A ladder between two points, so wide at its foot and at its top.</summary>
    private void Rungs(Vector2 foot, Vector2 top, Vector2 footHalf, Vector2 topHalf, int rungs, float rail, float rung)
    {
        pen.Line(foot - footHalf, top - topHalf, rail, LADDER);
        pen.Line(foot + footHalf, top + topHalf, rail, LADDER);
        for (int i = 1; i <= rungs; i++)
        {
            // Dividing by rungs + 1 keeps rungs off both ends: three of them lie at .25, .5 and
            // .75.
            float up = i / (rungs + 1f);
            Vector2 at = Vector2.Lerp(foot, top, up), half = Vector2.Lerp(footHalf, topHalf, up);
            pen.Line(at - half, at + half, rung, GroundCarePen.Tone(LADDER, -.16f), round: false);
        }
    }

    /// <summary>
    /// The worker must have faces set; without it, Value throws.
    /// </summary>
    private static Body LadderBody(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Worker worker) => Stand(cam, s.G, worker.at, worker.faces!.Value, s.G.tall);

    private void DrawLadderOnGround(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Worker worker, in UpgradeBuilders.Moment m)
    {
        var F = LadderBody(cam, s, worker);
        pen.alpha = m.crewSee;
        pen.Shadow(F.At(.35f, 0, 0) + new Vector2(.2f, .1f) * F.U, F, .75f, GroundCarePen.Fade(SHADE, .2f));
        pen.alpha = 1;
    }

    private void DrawLadder(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Worker worker, in UpgradeBuilders.Moment m)
    {
        const float HIGH = 1.85f;
        var F = LadderBody(cam, s, worker);
        float wide = MathF.Max(.07f * F.U, .9f);
        pen.alpha = m.crewSee;
        // The props stand on the far side or the near side depending on the sign of F.f.Y, so they
        // are drawn either before the steps or after them.
        if (F.f.Y < 0) Props();
        Vector2 foot = F.At(-.28f, 0, 0), top = F.At(.32f, 0, HIGH);
        // Subtracting foot and top turns picture points into half widths, .32 at the foot and .2
        // at the top.
        Rungs(foot, top, F.At(-.28f, .32f, 0) - foot, F.At(.32f, .2f, HIGH) - top, 3, wide, .9f * wide);
        pen.Line(F.At(.32f, -.2f, HIGH), F.At(.32f, .2f, HIGH), 1.5f * wide, GroundCarePen.Tone(LADDER, -.1f), round: false);
        if (F.f.Y >= 0) Props();
        pen.alpha = 1;

        void Props() { for (int n = -1; n <= 1; n += 2) pen.Line(F.At(1, .3f * n, 0), F.At(.32f, .2f * n, HIGH), wide, GroundCarePen.Tone(LADDER, -.3f)); }
    }
}
