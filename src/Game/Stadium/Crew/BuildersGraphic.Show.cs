/*
 * Draws one moment of the show, or the fitters when no show is on. DrawShow first works out rig
 * and crew, then paints the ground layer of shadows and dust, and last sorts the standing pieces
 * by depth and draws them. The arrays and rigged are reused from picture to picture, so each is
 * filled before the drawing that reads it.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Everything of a moment: first what lies on the ground, then machines and men, the farthest first.
public sealed partial class BuildersGraphic
{
    /// <summary>
    /// Piece numbers below MOST_MEN are indexes into men, and the others follow on from it. A new
    /// piece needs a number after SECOND_MAN and a longer order array.
    /// </summary>
    private const int MOST_MEN = 5, STEPS = MOST_MEN, RIG = STEPS + 1, SECOND_CRANE = RIG + 1, SECOND_MAN = SECOND_CRANE + 1;

    private const int DUST_PUFFS = 5;
    private const float DUST_EVERY = .24f, DUST_LIFE = .95f, DUST_RISE = .9f, DUST_FROM = .28f, DUST_TO = .8f, DUST_ALPHA = .5f;

    private readonly UpgradeBuilders.Man[] men = new UpgradeBuilders.Man[MOST_MEN], other = new UpgradeBuilders.Man[1];
    private readonly (float Depth, int Piece)[] order = new (float, int)[SECOND_MAN + 1];
    private int pieces;
    private UpgradeBuilders.Rigged rigged;

    protected override void Draw(Pen pen, Rect rect)
    {
        if (framing?.Invoke() is not { } cam) return;
        this.pen.Begin(pen, rect);
        if (site?.Invoke() is { } s && UpgradeBuilders.At(Now, out var m)) DrawShow(cam, s, m);
        else if (Fitting) DrawFitters(cam, fitting!()!, FittingNow);
    }

    private void DrawShow(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        bool tower = s.rig == UpgradeBuilders.Rig.Tower;
        var later = UpgradeBuilders.Later(m);
        int crew, ladder = -1;
        if (tower) crew = UpgradeBuilders.CrewAt(s, m, UpgradeBuilders.CraneAt(s, m, 0), men);
        else
        {
            // Must come before the ground pass and the sorting, which reads rigged.foot.
            rigged = UpgradeBuilders.RigAt(s, m, SwayOf(0));
            // Nobody follows a swinging hook with his eyes.
            crew = UpgradeBuilders.CrewAt(s, m, UpgradeBuilders.RigAt(s, m, 0), men);
            // Stays -1 when nobody stands on a ladder, and then both ladder passes are skipped.
            ladder = Array.FindLastIndex(s.crew, static worker => worker.stands == UpgradeBuilders.Stands.Ladder);
        }
        if (s.also is { } second)
        {
            UpgradeBuilders.CrewAt(second, later, UpgradeBuilders.CraneAt(second, later, 0), other);
            other[0].index = 1;
        }

        if (tower) DrawCraneOnGround(cam, s, m);
        else DrawRigOnGround(cam, s, m);
        if (s.also != null) DrawCraneOnGround(cam, s.also, later);
        if (ladder >= 0) DrawLadderOnGround(cam, s, s.crew[ladder], m);
        for (int i = 0; i < crew; i++) DrawShadow(cam, s.G, men[i]);
        if (s.also != null) DrawShadow(cam, s.G, other[0]);
        DrawDust(cam, s, m);
        if (s.also != null) DrawDust(cam, s.also, m);

        // Order appends at this count, so it must start from 0 for each picture.
        pieces = 0;
        Order(tower ? s.crane.Y : rigged.foot.Y, RIG);
        if (s.also != null) Order(s.also.crane.Y, SECOND_CRANE);
        if (ladder >= 0) Order(s.crew[ladder].at.Y, STEPS);
        // A man's own order value, when set, overrides the depth of his feet.
        for (int i = 0; i < crew; i++) Order(men[i].order ?? men[i].feet.Y, i);
        if (s.also != null) Order(other[0].feet.Y, SECOND_MAN);
        for (int i = 0; i < pieces; i++)
            switch (order[i].Piece)
            {
                case RIG when tower: DrawCrane(cam, s, m, SwayOf(0)); break;
                case RIG: DrawRig(cam, s, m); break;
                case SECOND_CRANE: DrawCrane(cam, s.also!, later, SwayOf(1)); break;
                case STEPS: DrawLadder(cam, s, s.crew[ladder], m); break;
                case SECOND_MAN: DrawBuilder(cam, s.G, other[0]); break;
                // Catches the numbers left over, which are the men, so it has to stay last.
                case var man: DrawBuilder(cam, s.G, men[man]); break;
            }
    }

    /// <summary>
    /// Only the machine that was tapped last swings; 0 is the site's own, 1 the second crane.
    /// </summary>
    private float SwayOf(int crane) => crane == swungOn ? UpgradeBuilders.SwingAt(SwingTime) : 0;

    /// <summary>Puts a piece behind all that are nearer to the viewer.</summary>
    private void Order(float depth, int piece)
    {
        // Insertion sort by rising depth. The strict comparison keeps equal depths in the order of
        // the calls, so a man level with the rig is drawn over it: 3, 1, 3 becomes 1, first 3,
        // second 3.
        int at = pieces++;
        for (; at > 0 && order[at - 1].Depth > depth; at--) order[at] = order[at - 1];
        order[at] = (depth, piece);
    }

    private void DrawDust(StadiumGroundCare.Frame cam, UpgradeBuilders.Site s, in UpgradeBuilders.Moment m)
    {
        if (m.dust <= 0) return;
        float e = s.G.pm * s.G.tall * cam.s;
        for (int i = 0; i < s.dust.Length; i++)
        {
            var at = cam.View(s.G.From(new(s.dust[i].X, s.dust[i].Y), 0, 0, s.dust[i].Z));
            for (int j = 0; j < DUST_PUFFS; j++)
            {
                // Each puff returns every 5 * .24 = 1.2 s but lives .95 s, so it is hidden for the
                // rest: since = 1.1 gives age 1.16 and is skipped, since = 1.3 gives .11. A
                // negative since means that it hasn't started yet.
                float since = m.t - (StadiumGroundCare.Hash(i, 3) * .9f + j) * DUST_EVERY, age = since % (DUST_PUFFS * DUST_EVERY) / DUST_LIFE;
                if (since < 0 || age > 1) continue;
                float r = e * (DUST_FROM + (DUST_TO - DUST_FROM) * age);
                // With age the puff rises, drifts to the right, widens and fades to nothing.
                pen.Cloud(at + e * new Vector2((StadiumGroundCare.Hash(i, j) - .5f) * 1.1f + .3f * age, -DUST_RISE * age), r, .8f * r, GroundCarePen.Fade(DUST, (1 - age) * DUST_ALPHA * m.dust));
            }
        }
    }
}
