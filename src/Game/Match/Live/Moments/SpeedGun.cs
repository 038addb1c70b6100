using System.Globalization;
using System.Runtime.CompilerServices;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// The speed of every ball. The engine knows none: a reading follows from the bowler, the fixture and the ball's
/// place in the match, and so never changes once it is shown.
/// </summary>
public static class SpeedGun
{
    public enum Change { NONE, SLOWER, QUICKER, TOSSED }

    /// <summary>What came of a ball. It makes changes of pace more or less likely.</summary>
    public enum Sort { NONE, CAUGHT, BOWLED, SIX, FOUR, DOT, OTHER }

    /// <param name="quickest">Of the match so far.</param>
    public readonly record struct Reading(int kmh, bool quickest, Change change);

    /// <summary>The lowest and the highest reading, km/h.</summary>
    public sealed record Speeds(int from, int to);

    public static readonly Speeds FAST = new(138, 150), FAST_MEDIUM = new(128, 139), MEDIUM = new(118, 129), SPIN = new(78, 94);

    public const float SLOWER_EARLY = .08f, SLOWER_DEATH = .22f, QUICKER_CHANCE = .06f, TOSSED_CHANCE = .06f, CHANCE_CAP = .6f;
    public const string UNIT = " km/h";

    /// <summary>The over, counted from 0, from which slower balls are common; how far plain balls stray; the balls before any is called the quickest.</summary>
    private const int DEATH = 15, SPREAD = 4, QUIET = 6;
    private const uint MIX = 0x85EBCA6B, CHANGE_SALT = 625341585, SIZE_SALT = 1759714724;

    private static readonly float[] SLOWER_SUITS = [0, 3.5f, 2.5f, 2, .7f, 1.3f, 1], QUICKER_SUITS = [0, 1, 3, 1, .5f, 1.3f, 1], TOSSED_SUITS = [0, 2.5f, 1, 2.5f, 1, 1, 1];
    private static readonly float[] FLIGHT = [1, 2.5f, .7f, 1.5f], LOOP = [0, 7.5f, 5, 16];

    private sealed record Question(Scorecard? card, Inning inning, Over over, int balls, Ball last, int supers, Player bowler, BowlerType? type);

    /// <summary>A place in the match, all counted from 0.</summary>
    private readonly record struct At(uint match, int inning, int over, int ball);

    // A review may turn the ball into something else; the pace that was seen stays.
    private static readonly ConditionalWeakTable<Over, Dictionary<int, Change>> asBowled = [];
    private static (Question Asked, Reading? Answer)? read;

    static SpeedGun() => Leftovers.Forget += () => read = null;

    // ---- the last ball ------------------------------------------------------------------------------

    public static Reading? LastBall(Scorecard? card, Inning? inning, Player? bowler)
    {
        if (inning?.currentOver is not { balls: [.., var last] } over || bowler == null || Band(bowler.bowlerType) == null || BowlerOf(inning, over) != bowler) return null;
        var asked = new Question(card, inning, over, over.balls.Count, last, card?.superOverInnings.Count ?? 0, bowler, bowler.bowlerType);
        if (read?.Asked != asked) read = (asked, Walk(card, inning));
        return read.Value.Answer;
    }

    public static Change LastChange(Scorecard? card, Inning? inning) => LastBall(card, inning, inning?.getLastBallBowler()?.player)?.change ?? Change.NONE;

    /// <summary>A word about a change of pace that worked, or failed badly.</summary>
    /// <param name="said">The ball's own line.</param>
    public static string? LineFor(Scorecard? card, Inning? inning, string? said)
    {
        if (inning?.currentOver is not { balls: [.., var last] } || LastBall(card, inning, inning.getLastBallBowler()?.player) is not { change: not Change.NONE } reading) return null;
        var sort = SortOf(last);
        bool tells = sort is Sort.CAUGHT or Sort.BOWLED or Sort.SIX || sort == Sort.DOT && said == "Good delivery! He's missed that completely!";
        return tells ? LiveMatchLines.ChangeOfPace(reading.change, sort, reading.kmh) : null;
    }

    public static string Words(int kmh) => kmh.ToString(CultureInfo.InvariantCulture) + UNIT;

    /// <summary>Factor on the time a delivery is in the air.</summary>
    public static float FlightTime(Change change) => FLIGHT[(int)change];

    public static float FlightLoop(Change change, float usual) => change == Change.NONE ? usual : LOOP[(int)change];

    private static Player? BowlerOf(Inning inning, Over over) => inning.bowlingEleven.bowlers.Find(bowler => bowler.overs.Contains(over))?.player;

    /// <summary>Reads every ball up to the last one, since only so the quickest is known.</summary>
    private static Reading? Walk(Scorecard? card, Inning wanted)
    {
        List<Inning?> innings = card == null ? [wanted] : [card.firstInning, card.secondInning, .. card.superOverInnings];
        if (!innings.Contains(wanted)) innings = [wanted];
        uint match = Match(card?.matchDayItem);
        int best = 0, count = 0;
        for (int i = 0; i < innings.Count; i++)
        {
            var inning = innings[i];
            for (int o = 0; inning != null && o < inning.overs.Count; o++)
            {
                var over = inning.overs[o];
                var bowler = BowlerOf(inning, over);
                var band = Band(bowler?.bowlerType);
                uint name = NameOf(bowler);
                for (int b = 0; b < over.balls.Count; b++, count++)
                {
                    var at = new At(match, i, o, b);
                    var change = band == null ? Change.NONE : AsBowled(over, b, ChangeOf(band, name, at, SortOf(over.balls[b])));
                    int kmh = band == null ? 0 : Changed(Pace(band, name), name, at, change);
                    if (inning == wanted && over == wanted.currentOver && b == over.balls.Count - 1) return new(kmh, kmh > best && count >= QUIET, change);
                    best = Math.Max(best, kmh);
                }
            }
            if (inning == wanted) return null;
        }
        return null;
    }

    private static Change AsBowled(Over over, int ball, Change now)
    {
        var seen = asBowled.GetOrCreateValue(over);
        return seen.TryGetValue(ball, out var first) ? first : seen[ball] = now;
    }

    // ---- rules --------------------------------------------------------------------------------------

    public static Sort SortOf(Ball? ball) => ball switch
    {
        null or { extrasRuns: not null } => Sort.NONE,
        { wicket: { } wicket } => wicket.reason switch { WicketReason.CAUGHT => Sort.CAUGHT, WicketReason.RUN_OUT => Sort.NONE, _ => Sort.BOWLED },
        _ => ball.runsScored switch { 0 => Sort.DOT, 4 => Sort.FOUR, 6 => Sort.SIX, _ => Sort.OTHER },
    };

    public static Speeds? Band(BowlerType? type)
    {
        if (type?.style == null || type.style.isNA()) return null;
        if (type.style.isSpin()) return SPIN;
        if (type.Equals(BowlerType.FAST_RIGHT_HAND) || type.Equals(BowlerType.FAST_LEFT_HAND)) return FAST;
        return type.isQuick() ? FAST_MEDIUM : MEDIUM;
    }

    /// <summary>A bowler's own pace.</summary>
    public static int Pace(Speeds band, uint name) => band.from + 4 + (int)(name % (uint)(band.to - band.from - 7));

    public static float Chance(float chance, float[] suits, Sort sort) => MathF.Min(CHANCE_CAP, suits[(int)sort] * chance);

    private static Change ChangeOf(Speeds band, uint name, At at, Sort sort)
    {
        if (sort == Sort.NONE) return Change.NONE;
        float x = Roll(name, at, CHANGE_SALT) % 10000 / 10000f;
        if (band == SPIN)
        {
            float quicker = Chance(QUICKER_CHANCE, QUICKER_SUITS, sort);
            return x < quicker ? Change.QUICKER : x < quicker + Chance(TOSSED_CHANCE, TOSSED_SUITS, sort) ? Change.TOSSED : Change.NONE;
        }
        return x < Chance(at.over >= DEATH || at.inning >= 2 ? SLOWER_DEATH : SLOWER_EARLY, SLOWER_SUITS, sort) ? Change.SLOWER : Change.NONE;
    }

    private static int Changed(int pace, uint name, At at, Change change)
    {
        if (change == Change.NONE) return pace + (int)(Roll(name, at, 0) % (2 * SPREAD + 1)) - SPREAD;
        uint r = Roll(name, at, SIZE_SALT);
        return change switch
        {
            // 80 to 86 in 100, rounded.
            Change.SLOWER => (pace * (800 + (int)(r % 61)) + 500) / 1000,
            Change.QUICKER => pace + 8 + (int)(r % 5),
            _ => pace - 6 - (int)(r % 5),
        };
    }

    // ---- fixed numbers ------------------------------------------------------------------------------

    public static uint Fnv(string? text)
    {
        uint h = 0x811C9DC5;
        foreach (char letter in text ?? "") h = unchecked((h ^ letter) * 0x01000193);
        return Stir(h);
    }

    private static uint Stir(uint h)
    {
        h = unchecked((h ^ h >> 16) * MIX);
        h = unchecked((h ^ h >> 13) * 0xC2B2AE35);
        return h ^ h >> 16;
    }

    private static uint NameOf(Player? player) => Fnv(player?.profile?.seedName);

    private static uint Match(MatchDayCalendarItem? fixture)
    {
        if (fixture == null) return 0;
        long ticks = fixture.dateTime.Ticks;
        return Stir(unchecked((fixture.homeTeam == null ? 0 : Fnv(fixture.homeTeam.seedName)) ^ (uint)ticks ^ (uint)(ticks >> 32) ^ (uint)fixture.matchNumber * MIX));
    }

    private static uint Roll(uint name, At at, uint salt) =>
        Stir(Stir(unchecked((uint)(at.ball + 16 * at.over + 4096 * at.inning) + 0x9E3779B1 * at.match)) ^ name ^ salt);
}
