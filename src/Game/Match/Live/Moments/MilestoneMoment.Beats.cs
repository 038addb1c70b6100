/*
 * Builds the keyframe tracks that move a celebrating player: arms, wrist, body, grin, glints and,
 * in some poses, a thrown bat or hopping words. Choreograph lays down the shared course of crouch,
 * raise, waves and lowering, and returns its key times along with the tracks. The other poses call
 * it first and change its result. Pump and Flip keep its keys up to the raise through Risen, add
 * their own and close with Lowered, while HelmetUp keeps the waves and rewrites the left arm.
 * Times are seconds from the start, and T ends each track.
 */
namespace Kestova.Screens;

public static partial class MilestoneMoment
{
    /// <summary>The player's own movements, and when they happen.</summary>
    public sealed record Beats
    {
        /// <summary>How far the arm is below its shoulder, in the art's own units, and its angle.</summary>
        public required Track arm, left;
        public required Track wrist;

        /// <summary>Drop in hundredths of his height, lean, and both scales.</summary>
        public required Track body;

        /// <summary>He grins from a half up.</summary>
        public required Track grin;

        /// <summary>A thrown bat.</summary>
        public Track? prop;

        /// <summary>How high the words of a staged hundred hop.</summary>
        public Track? hop;

        /// <summary>Scale and turn of each glint.</summary>
        public required Track[] glints;

        /// <summary>The crouch begins and ends, the bat is up and at rest, the first wave, the last one's end, the bat goes down and is down.</summary>
        public double s, c, up, raised, w0, rest, lower, down;

        /// <summary>The instant that a still picture shows.</summary>
        public double poster;
    }

    private const double PumpBeat = .36, FullAir = .62;

    /// <param name="drop">How far below the shoulder both arms start and end.</param>
    public static Beats Choreograph(double T, double enter, double leave, int waves, bool big, double drop)
    {
        // Only the start of the crouch scales with enter; the other beats follow at fixed gaps. An
        // enter of .22 gives s .088, c .168, up .448, raised .568 and w0 .628.
        double s = enter * .4, c = s + .08, up = c + .28, raised = up + .12, w0 = raised + .06, rest = w0 + waves * BEAT;
        // The lowering is timed back from the end, so that the arms are down leave seconds before
        // T. If the waves last longer than that allows, they are not cut: lowering starts at rest
        // and down moves later.
        double lower = Math.Max(rest, T - leave - LOWER), down = lower + LOWER;
        double hop = big ? -7 : -2;

        List<Key> arm = [Two(0, drop, 8), Two(c, drop, 8, Ease.Rise), Two(up, -28, -5.6, Ease.InOut), Two(raised, 0, 0, Ease.InOut)];
        List<Key> wrist = [One(0, 16), One(c, 16, Ease.InOut), One(up - .04, 12.8, Ease.Out), One(up + .06, -8, Ease.InOut), One(w0, 0, Ease.InOut)];
        // The left arm runs .07 behind the other one and, like it, overshoots the shoulder before
        // it settles at 0; negative heights are above the shoulder.
        List<Key> left = [Two(0, drop, -5.6), Two(c + .07, drop, -5.6, Ease.Rise), Two(up + .07, -33.6, 5, Ease.InOut), Two(raised + .07, 0, 0, Ease.InOut)];
        List<Key> body =
        [
            Four(0, 0, 0, 1, 1), Four(s, 0, 0, 1, 1, Ease.Out), Four(c, 0, 0, 1.03, .95, Ease.Out), Four(c + .168, -9, 0, .98, 1.04, Ease.In),
            Four(up + .05, 0, 0, 1.02, .97, Ease.Out), Four(raised + .04, 0, 0, 1, 1, Ease.InOut),
        ];
        List<double>[] glints = [[up], [up + .09], [up + .18]];
        for (int i = 0; i < waves; i++)
        {
            // One wave swings out at l and back past the middle at m. Wrist and left arm reach the
            // same points .07 later, so they trail the arm.
            double k = w0 + BEAT * i, l = k + .15, m = k + .35;
            arm.AddRange([Two(k, 0, 0, Ease.InOut), Two(l, 0, 7, Ease.InOut), Two(m, 0, -4.9, Ease.InOut)]);
            wrist.AddRange([One(k + .07, 0, Ease.InOut), One(l + .07, 11.2, Ease.InOut), One(m + .07, -7.84, Ease.InOut)]);
            left.AddRange([Two(k + .07, 0, 0, Ease.Out), Two(l + .07, -36.4, -3, Ease.InOut), Two(m + .07, 0, 2, Ease.InOut)]);
            body.AddRange([Four(k, 0, 0, 1, 1, Ease.InOut), Four(l, hop, -2.5, 1, 1, Ease.InOut), Four(m, 0, 2, 1, 1, Ease.InOut)]);
            // The two glints of each wave go round the three lists in turn: 1 and 2, then 0 and 1,
            // then 2 and 0. That spreads them out, since Twinkles drops a glint that overlaps the
            // one before it in its own list.
            glints[(2 * i + 1) % 3].Add(l + .04);
            glints[(2 * i + 2) % 3].Add(m + .04);
        }
        arm.AddRange([Two(rest, 0, 0), Two(lower, 0, 0, Ease.In), Two(down, drop, 8), Two(T, drop, 8)]);
        wrist.AddRange([One(rest + .07, 0), One(T, 0)]);
        // The left arm comes to rest .07 after the other, so when lower equals rest its lowering
        // key has to wait as well, or it would come before the resting key.
        left.AddRange([Two(rest + .07, 0, 0), Two(Math.Max(lower, rest + .07), 0, 0, Ease.In), Two(down, drop, -5.6), Two(T, drop, -5.6)]);
        body.AddRange([Four(rest, 0, 0, 1, 1), Four(T, 0, 0, 1, 1)]);

        return new()
        {
            arm = new(arm, T), wrist = new(wrist, T), left = new(left, T), body = new(body, T),
            grin = new([One(0, 0), One(c + .04, 0), One(c + .16, 1), One(lower + .1, 1), One(down, 0), One(T, 0)], T),
            glints = Twinkles(glints, T, down),
            s = s, c = c, up = up, raised = raised, w0 = w0, rest = rest, lower = lower, down = down, poster = Math.Min(raised + .03, lower),
        };
    }

    /// <summary>A fist that pulls down and punches up.</summary>
    public static Beats Pump(double T, double enter, double leave, double drop)
    {
        // With no waves, rest equals w0 and the whole time from w0 to lower is free for the pumps.
        var plain = Choreograph(T, enter, leave, 0, false, drop);
        double w0 = plain.w0, lower = plain.lower;
        var (arm, wrist, body) = Risen(plain);
        // The last key that Risen keeps is the raise itself; it is replaced so that the fist
        // starts from 70 above the shoulder.
        arm[^1] = Two(plain.raised, -70, 0, Ease.InOut);
        // Only whole pumps are made, at most three. With .8 s free, .8 / .36 gives two, and the
        // fist is held for the remaining .08 s. Tiny keeps a rounding error from losing a pump
        // that just fits.
        int pumps = Math.Clamp((int)Math.Floor((lower - w0) / PumpBeat + Tiny), 0, 3);
        List<double>[] glints = [[plain.up], [], []];
        for (int i = 0; i < pumps; i++)
        {
            // The pull ends at .34 of a PumpBeat and the punch at .66. These offsets, the .3384
            // below and the poster's .2448 are written out in seconds, so a change of PumpBeat has
            // to change them too.
            double e = w0 + PumpBeat * i, g = e + .1224, l = e + .2376;
            arm.AddRange([Two(e, -70, 0, Ease.In), Two(g, 70, 7, Ease.Rise), Two(l, -154, -3, Ease.InOut)]);
            wrist.AddRange([One(e, 0, Ease.InOut), One(g, 10, Ease.InOut), One(l, -6, Ease.InOut)]);
            body.AddRange([Four(e, 0, 0, 1, 1, Ease.In), Four(g, 1.5, 1, 1.03, .96, Ease.Out), Four(l, -7, -1, .98, 1.03, Ease.In), Four(e + .3384, 0, 0, 1.02, .98, Ease.Out)]);
            glints[(i + 1) % 3].Add(l + .03);
        }
        double d = w0 + PumpBeat * pumps;
        Lowered(arm, wrist, body, d, lower, plain.down, T, drop, -70);
        return plain with
        {
            arm = new(arm, T), wrist = new(wrist, T), body = new(body, T), glints = Twinkles(glints, T, plain.down), rest = d, poster = Math.Min(w0 + .2448, lower),
        };
    }

    /// <summary>A bat that is thrown and caught; where there is no time for it, it is only held.</summary>
    public static Beats Flip(double T, double enter, double leave, double drop)
    {
        var plain = Choreograph(T, enter, leave, 0, false, drop);
        double w0 = plain.w0, free = plain.lower - w0, poster = plain.poster, settled = w0, spin = 0;
        var (arm, wrist, body) = Risen(plain);
        bool full = free >= 1 - Tiny;
        // A full throw needs 1 s: .08 to dip, .62 in the air, .2 to recover and .1 of rest. A
        // shorter one gets what is left after .08 and .12, and reach lowers its height to match:
        // .7 s free gives .5 in the air and about 121 units instead of 150. Reach stops at 1
        // because just under 1 s free leaves more air than FullAir.
        double air = full ? FullAir : free - .08 - .12, reach = Math.Min(1, air / FullAir);
        List<Key> prop = [Two(0, 0, 0)];
        List<double>[] glints = [[plain.up], [], []];
        // Below .3 s in the air, which means under .5 s free, nothing is thrown: prop stays at
        // zero and the bat is held from w0 until lower.
        if (air >= .3 - Tiny)
        {
            // Whole turns only, so the bat comes down at the angle it left the hand.
            spin = full ? 720 : 360;
            double e = w0 + .08, top = e + air * .5, f = e + air, h = f + .08, o = f + (full ? .2 : .12);
            arm[^1] = Two(plain.raised, 64, 0, Ease.InOut);
            arm.AddRange([Two(w0, 64, 0, Ease.In), Two(e, 38, -4, Ease.Out), Two(top, 64, 0, Ease.InOut), Two(f, 64, 0, Ease.Out), Two(h, 94, 3, Ease.InOut), Two(o, 0, 0, Ease.InOut)]);
            wrist.AddRange([One(w0, 0, Ease.In), One(e, -14, Ease.Out), One(e + .12, 0), One(f, 0, Ease.Out), One(h, 9, Ease.InOut), One(o + .06, 0)]);
            prop.AddRange([Two(e, 0, 0, Ease.Out), Two(top, -150 * reach, spin * .53, Ease.In), Two(f, 0, spin)]);
            body.AddRange([Four(w0, 0, 0, 1, 1, Ease.Out), Four(e, -4, -1, 1, 1.02, Ease.InOut), Four(f, 0, 0, 1, 1, Ease.Out), Four(h, 1.5, 1, 1.03, .97, Ease.Out),
                Four(o, -2, 0, 1, 1, Ease.InOut)]);
            glints = [[f + .06], [o + .12], [o + .3]];
            poster = e + air * .635;
            settled = full ? o + .1 : o;
        }
        // Holds the final spin to the end; a zero here would unwind the bat after the catch.
        prop.Add(Two(T, 0, spin));
        Lowered(arm, wrist, body, settled, plain.lower, plain.down, T, drop, 0);
        return plain with
        {
            arm = new(arm, T), wrist = new(wrist, T), body = new(body, T), prop = new(prop, T), glints = Twinkles(glints, T, plain.down), rest = settled, poster = poster,
        };
    }

    /// <summary>Bat in one hand, helmet in the other, over both batters' rows.</summary>
    public static Beats HelmetUp(double T, double enter, double leave, int waves, double drop)
    {
        var plain = Choreograph(T, enter, leave, waves, true, drop);
        double up = plain.up, raised = plain.raised, w0 = plain.w0, rest = plain.rest;
        // Replaces the plain left arm: this hand stays up at -92 through the waves, clear of the
        // shoulder, and comes down with the other.
        List<Key> left = [Two(0, drop, -5.6), Two(plain.c + .07, drop, -5.6, Ease.Rise), Two(up + .07, -120, 6, Ease.InOut), Two(raised + .07, -92, 6, Ease.InOut)];
        List<Key> hop = [One(0, 0), One(w0, 0, Ease.InOut)];
        for (int i = 0; i < waves; i++)
        {
            double e = w0 + BEAT * i;
            left.AddRange([Two(e + .07, -92, 6, Ease.InOut), Two(e + .22, -106, 1, Ease.InOut), Two(e + .42, -92, 9, Ease.InOut)]);
            // The words peak .15 into each wave, together with the arm's outward swing.
            hop.AddRange([One(e, 0, Ease.InOut), One(e + .15, 3, Ease.InOut), One(e + .35, 0, Ease.InOut)]);
        }
        left.AddRange([Two(rest + .07, -92, 6), Two(Math.Max(plain.lower, rest + .07), -92, 6, Ease.In), Two(plain.down, drop, -5.6), Two(T, drop, -5.6)]);
        hop.AddRange([One(rest, 0), One(T, 0)]);
        return plain with
        {
            left = new(left, T), hop = new(hop, T), arm = Leaning(plain.arm, 1, w0, T), wrist = Leaning(plain.wrist, 0, w0, T),
            poster = waves > 0 ? Math.Min(w0 + .36, plain.lower) : plain.poster,
        };
    }

    /// <summary>The keys up to the raised bat, to go on from.</summary>
    private static (List<Key> Arm, List<Key> Wrist, List<Key> Body) Risen(Beats plain) =>
        (Before(plain.arm, plain.raised), Before(plain.wrist, plain.raised + .06), Before(plain.body, plain.raised + .04));

    /// <summary>
    /// Tiny admits a key that lies on t itself even when the sums that made the two times round
    /// differently.
    /// </summary>
    private static List<Key> Before(Track track, double t) => [.. track.keys.Where(key => key.t <= t + Tiny)];

    /// <summary>
    /// Closes the tracks of Pump and Flip. The arm waits at held from the end of the trick until
    /// lower, then sinks to drop, while wrist and body are already neutral.
    /// </summary>
    private static void Lowered(List<Key> arm, List<Key> wrist, List<Key> body, double from, double lower, double down, double T, double drop, double held)
    {
        arm.AddRange([Two(from, held, 0), Two(lower, held, 0, Ease.In), Two(down, drop, 8), Two(T, drop, 8)]);
        wrist.AddRange([One(from, 0), One(T, 0)]);
        body.AddRange([Four(from, 0, 0, 1, 1), Four(T, 0, 0, 1, 1)]);
    }

    /// <summary>Leans one channel outwards, to clear the helmet.</summary>
    private static Track Leaning(Track track, int channel, double from, double T) => new(track.keys.Select(key =>
    {
        // The raise before from is left alone. After it, positive values shrink and negative ones
        // grow, so a swing of 7 and -4.9 becomes about 3 and -6.9; zeros stay zero.
        if (key.t < from - Tiny) return key;
        // Copying the key with another v would still share the old array, so the clone keeps the
        // plain track's values from being changed.
        var v = (double[])key.v.Clone();
        v[channel] *= v[channel] > 0 ? .43 : 1.4;
        return key with { v = v };
    }), T);

    /// <summary>
    /// Turns each list of peak times into a track in which a glint grows for .14 s and fades for .2
    /// s.
    /// </summary>
    private static Track[] Twinkles(List<double>[] times, double T, double down) => Array.ConvertAll(times, list =>
    {
        List<Key> keys = [Two(0, 0, 0)];
        double end = 0;
        foreach (double g in list)
        {
            // Skips a glint that would start before the last one kept has ended, or outlast the
            // lowering. After a peak at 1.0, which ends at 1.2, one at 1.3 would start at 1.16 and
            // is dropped.
            if (g - .14 < end || g + .2 > down) continue;
            keys.AddRange([Two(g - .14, 0, 0, Ease.Out), Two(g, 1, 28, Ease.In), Two(g + .2, 0, 70)]);
            end = g + .2;
        }
        keys.Add(Two(T, 0, 0));
        return new Track(keys, T);
    });
}
