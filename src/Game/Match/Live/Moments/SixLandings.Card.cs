using System.Numerics;

namespace Kestova.Screens;

/// <summary>Where the card of a landing stands beside the field, and how long each show lasts.</summary>
public static partial class SixLandings
{
    // The card, in u of the page.
    public const float CARD_ACROSS = .26f, CARD_MIN = 72, CARD_MAX = 92, CARD_WIDE = 1.25f, CARD_TALL = .9f;
    public const float CARD_CAPTION = 16, CARD_LIP = 12, CARD_EDGE = 3, CARD_GAP = 20, CARD_TAB = 16;

    // Its course, in seconds.
    public const float LEAD = .14f, DROP = .46f, HOLD = .45f, CLOSE = .2f, STILL = 1.5f;

    public const float PAVILION_FALL = .24f, ROOF_REST = .3f, CARS_BLINK = .15f, TREES_WAIT = .38f, TREES_ROLL_SECONDS = .42f, TREES_SECONDS = 1.25f, TREES_LEAF = .65f;
    public const int CARS_BLINKS = 5, BOARD_BLINKS = 3, LIGHT_BLINKS = 3;
    public const float BOARD_BLINK = .11f, BOARD_REST = .25f, LIGHT_BLINK = .09f, LIGHT_SHARD = .62f, LIGHT_FALL = .52f, PICNIC_PIECE = .56f, CROWD_SECONDS = 1.33f;
    public const float SCREEN_FALL = .3f, SCREEN_ROCK = .9f, SCREEN_DECAY = .33f, SCREEN_PERIOD = .3f, SCREEN_REST = .1f;

    // Hops: a share of the way or a distance, height, seconds. The last two tables hold sideways and forward first.
    public static readonly float[][] PAVILION_BOUNCES = [[.6f, 5, .26f], [.4f, 2.5f, .19f]];
    public static readonly float[][] ROOF_BOUNCES = [[.5f, 7, .28f], [.32f, 3.5f, .21f], [.18f, 1.5f, .15f]];
    public static readonly float[][] CARS_BOUNCES = [[8, 6, .3f], [4.5f, 2.4f, .2f]];
    public static readonly float[][] TREES_OUT = [[6, 2.2f, .24f]];
    public static readonly float[][] PICNIC_BOUNCES = [[1.3f, 1.4f, 1.1f, .32f], [.7f, .8f, .4f, .22f]];
    public static readonly float[][] SCREEN_BOUNCES = [[.5f, 3, .9f, .24f], [.3f, 1.5f, .35f, .17f]];

    /// <summary>The lamps of a floodlight that a six may break.</summary>
    public static readonly int[] LIGHT_LAMPS = [0, 1, 4, 5, 6, 7, 10, 11];

    /// <summary>A card on the page: points count from the page's upper left corner, y down.</summary>
    /// <param name="v">Where the ball left, seen from the middle of the field.</param>
    /// <param name="cap">Height of the caption below the picture.</param>
    public readonly record struct Frame(Vector2 mid, Vector2 v, float w, float h, float cap);

    /// <summary>The part of the page that shows the ground, y down.</summary>
    public readonly record struct Area(float left, float top, float right, float bottom)
    {
        public bool Holds(Vector2 p) => p.X >= left && p.X <= right && p.Y >= top && p.Y <= bottom;
    }

    /// <summary>At the side and height at which the ball went out.</summary>
    public static Frame FrameFor(Vector2 gone, Vector2 middle, Area box, float width)
    {
        var way = gone - middle;
        way = way == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(way);
        float c = Math.Clamp(width * CARD_ACROSS, CARD_MIN, CARD_MAX), w = c * CARD_WIDE, h = c * CARD_TALL;
        bool onLeft = gone.X < middle.X;
        float highest = box.top + h / 2 + CARD_EDGE, lowest = box.bottom - (onLeft ? CARD_TAB : 0) - h / 2 - CARD_CAPTION - CARD_EDGE;
        float y = gone.Y - (h / 2 - CARD_LIP) * way.Y;
        return new(new(onLeft ? box.left + CARD_EDGE + w / 2 : box.right - CARD_EDGE - w / 2, y < highest ? highest : y > lowest ? lowest : y), way, w, h, CARD_CAPTION);
    }

    /// <summary>How far a point lies outside the card and its caption; 0 or less inside.</summary>
    public static float Clear(Frame frame, Vector2 p) =>
        MathF.Max(MathF.Abs(p.X - frame.mid.X) - frame.w / 2, MathF.Max(frame.mid.Y - frame.h / 2 - p.Y, p.Y - frame.mid.Y - frame.h / 2 - frame.cap));

    /// <summary>Where the drawn flight meets the card, or has to end so that it doesn't.</summary>
    /// <param name="at">The ball at a share of its flight.</param>
    /// <param name="stop">The last share at which it was well clear of the card.</param>
    public static void LineEnd(Frame frame, Area box, Func<float, Vector2> at, out float enters, out float stop, out bool isShort)
    {
        (enters, stop, isShort) = (1, .02f, false);
        for (int step = 4; step <= 200; step++)
        {
            float t = step / 200f;
            var p = at(t);
            float clear = Clear(frame, p);
            if (clear <= 0) { (enters, isShort) = (t, true); return; }
            if (!box.Holds(p)) { isShort = clear < CARD_GAP; return; }
            if (clear >= CARD_GAP) stop = t;
        }
    }

    // ---- lengths ------------------------------------------------------------------------------------

    /// <summary>All hops of a table, in seconds.</summary>
    public static float Sum(float[][] table) => table.Sum(hop => hop[^1]);

    /// <summary>What runs side by side counts once.</summary>
    public static float PlaySeconds(Place place, bool birds) => place switch
    {
        Place.CARS => MathF.Max(Sum(CARS_BOUNCES), CARS_BLINK * CARS_BLINKS * 2),
        Place.PAVILION => Sum(PAVILION_BOUNCES) + PAVILION_FALL,
        Place.ROOF => Sum(ROOF_BOUNCES) + ROOF_REST,
        Place.SCOREBOARD => BOARD_BLINK * BOARD_BLINKS * 2 + BOARD_REST,
        Place.FLOODLIGHT => MathF.Max(LIGHT_SHARD, MathF.Max(LIGHT_FALL, LIGHT_BLINK * LIGHT_BLINKS * 2)),
        Place.PICNIC => MathF.Max(Sum(PICNIC_BOUNCES), PICNIC_PIECE),
        Place.CROWD => CROWD_SECONDS,
        Place.SIGHTSCREEN => MathF.Max(Sum(SCREEN_BOUNCES) + SCREEN_FALL, SCREEN_ROCK) + SCREEN_REST,
        _ => birds ? TREES_SECONDS : MathF.Max(Sum(TREES_OUT) + TREES_WAIT + TREES_ROLL_SECONDS, TREES_LEAF),
    };

    /// <summary>From the card's coming to its going.</summary>
    public static float WholeSeconds(Place place, bool birds) => PlaySeconds(place, birds) + LEAD + DROP + HOLD + CLOSE;

    /// <summary>How a struck sightscreen rocks.</summary>
    public static float ScreenSwing(float s) =>
        s is <= 0 or >= SCREEN_ROCK ? 0 : MathF.Exp(-s / SCREEN_DECAY) * MathF.Sin(2 * MathF.PI * s / SCREEN_PERIOD);

    /// <summary>Tile units that a picture from above shows across the card.</summary>
    public static float Shows(Place place) => place switch { Place.CARS => 53, Place.TREES => 59, _ => 75 };

    /// <summary>How many birds a six into the trees flushes.</summary>
    public static int BirdsFor(int number) => Math.Abs(number % 3) + 4;
}
