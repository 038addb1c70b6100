/*
 * Keeps a timetable for each flag and turns it into the list of raised flags at a given moment.
 * Step drives it: it retires lowered flags, tops up those in quiet play from the pool, and works
 * out heights. Celebrate adds guests on top, and Lower brings everything down early. A flag is
 * busy from being chosen until Step retires it, so it stands in the active list only once.
 */
namespace Kestova.Screens;

public static partial class CrowdLife
{
    /// <summary>Which flags are up at a moment: a few in quiet play, many at a celebration.</summary>
    public sealed class Clock
    {
        private readonly Func<double> random;
        private readonly bool[] busy, extra;
        /// <summary>
        /// Times by flag number: when it starts to rise, when it starts to sink, and from when
        /// quiet play may choose it again.
        /// </summary>
        private readonly double[] start, down, again;
        private readonly List<int> pool = [], guests = [], active = [];
        private readonly List<Up> up = [];
        /// <summary>
        /// Not a number while no raise is planned.
        /// </summary>
        private double next = double.NaN;
        private bool opened;

        public Clock(int count, List<int>? among, List<int>? party, Func<double> random)
        {
            this.random = random;
            (busy, extra) = (new bool[count], new bool[count]);
            (start, down, again) = (new double[count], new double[count], new double[count]);
            Array.Fill(again, double.NegativeInfinity);
            Among(among, party);
        }

        /// <summary>
        /// Includes flags that are sinking or still waiting to start.
        /// </summary>
        public int Count => active.Count;

        public double Between(double lo, double hi) => lo + (hi - lo) * random();

        /// <summary>
        /// Flags already up are left alone and finish their own time.
        /// </summary>
        public void Among(List<int>? among, List<int>? party)
        {
            pool.Clear();
            guests.Clear();
            if (among != null) pool.AddRange(among);
            if (party != null) guests.AddRange(party);
        }

        /// <summary>The flags that are up now, in a list that is used again.</summary>
        public List<Up> Step(double now, int waving)
        {
            if (!opened)
            {
                opened = true;
                // Backdated starts put the first flags at different stages, as if play had long
                // been going on.
                for (int i = 0; i < waving && Begin(now - UP_MIN * random()); i++) { }
            }
            int up = 0;
            for (int i = active.Count - 1; i >= 0; i--)
            {
                int flag = active[i];
                if (now >= down[flag] + LOWER)
                {
                    busy[flag] = false;
                    again[flag] = now + REST;
                    active.RemoveAt(i);
                }
                else if (!extra[flag] && now < down[flag]) up++;
            }
            // With two wanted and one up, the second follows after .4 to 1.6 seconds; with none
            // up, one is tried at once.
            if (up >= waving) next = double.NaN;
            else if (up == 0 || now >= next) { Begin(now); next = double.NaN; }
            else if (double.IsNaN(next)) next = now + Between(GAP_MIN, GAP_MAX);
            return Show(now);
        }

        private List<Up> Show(double now)
        {
            up.Clear();
            foreach (int flag in active)
            {
                if (start[flag] > now) continue;
                double rise = Math.Clamp((now - start[flag]) / RISE, 0, 1), fall = Math.Clamp((now - down[flag]) / LOWER, 0, 1);
                // Rising slows towards the top and sinking gathers pace: halfway through either,
                // the height is .75.
                up.Add(new(flag, fall > 0 ? 1 - fall * fall : 1 - (1 - rise) * (1 - rise), now - start[flag], extra[flag]));
            }
            return up;
        }

        private bool Begin(double at)
        {
            // Limited draws, since the whole pool may be busy or resting.
            for (int tries = 0; pool.Count > 0 && tries < 24; tries++)
            {
                int flag = pool[(int)(random() * pool.Count)];
                if (busy[flag] || at < again[flag]) continue;
                (busy[flag], extra[flag], start[flag]) = (true, false, at);
                down[flag] = at + RISE + Between(UP_MIN, UP_MAX);
                active.Add(flag);
                return true;
            }
            return false;
        }

        /// <summary>How many flags go up; held ones stay until they are lowered.</summary>
        public int Celebrate(double now, bool six, bool held)
        {
            // Rounds half up: of 10 guests, a four raises 3 and a six 4, or fewer if too many are
            // busy.
            int most = (int)Math.Floor((six ? SIX_SHARE : FOUR_SHARE) * guests.Count + .5);
            var taken = guests.FindAll(flag => !busy[flag]).ConvertAll(flag => (Key: random(), Flag: flag)).OrderBy(pair => pair.Key).Take(most).ToList();
            foreach (var (_, flag) in taken)
            {
                (busy[flag], extra[flag]) = (true, true);
                start[flag] = now + SPREAD * random();
                down[flag] = held ? double.PositiveInfinity : start[flag] + RISE + (six ? Between(SIX_UP_MIN, SIX_UP_MAX) : Between(FOUR_UP_MIN, FOUR_UP_MAX));
                active.Add(flag);
            }
            return taken.Count;
        }

        public void Lower(double now)
        {
            // Flags yet to start are dated as already lowered, so they never show; those already
            // sinking keep their earlier time.
            foreach (int flag in active)
                if (now < start[flag]) start[flag] = down[flag] = now - LOWER;
                else down[flag] = Math.Min(down[flag], now);
            next = double.NaN;
        }
    }
}
