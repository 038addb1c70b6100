using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What the stadium is drawn from: the ring of boards, the tones of the stands, the crowd's cheers and things.
/// Points and lengths are units of the ground's square picture, whose middle is the origin; angles are degrees.
/// </summary>
public sealed partial class StadiumArt
{
    public const string ROOT = "in_match/Stadium/";

    /// <summary>A board: an arc of the ring.</summary>
    /// <param name="up">Its picture stands with its foot outwards.</param>
    public readonly record struct Strip(float a0, float a1, bool up);

    /// <summary>A board's picture and the colours of the bands below and above it.</summary>
    public sealed record Look(string texture, Color bezel, Color top);

    /// <param name="half">Half the width of the wedge that cheers.</param>
    /// <param name="keys">Shares of the time with how far the crowd is up.</param>
    public sealed record Cheer(float half, float seconds, Vector2[] keys)
    {
        public float AlphaAt(float t)
        {
            for (int i = 0; i + 1 < keys.Length; i++)
            {
                if (t > keys[i + 1].X) continue;
                float span = keys[i + 1].X - keys[i].X, u = span == 0 ? 0 : Math.Clamp((t - keys[i].X) / span, 0, 1);
                return keys[i].Y + u * (keys[i + 1].Y - keys[i].Y);
            }
            return keys[^1].Y;
        }
    }

    /// <param name="share">Of all fans, in pink.</param>
    /// <param name="wig">Of those, with a wig.</param>
    /// <param name="shades">Pictures of each kind.</param>
    public sealed record PinkCrowdLook(string picture, double share, double wig, int shades, float reach, float fan);

    /// <summary>Umbrellas open one after another by their rank.</summary>
    /// <param name="second">Of golf umbrellas.</param>
    /// <param name="cell">Pixels; so are radius and centre.</param>
    public sealed record UmbrellaLook(string picture, Color[] colours, Color second, float openSpread, float openEach, float foldSpread, float foldEach,
        float cell, float radius, float centre, int turns);

    /// <param name="colour">Below 0 the club's.</param>
    public readonly record struct Umbrella(Vector2 at, float radius, float rank, int turn, int colour, bool golf);

    /// <param name="pixels">To a unit of the ground.</param>
    public sealed record CardLook(string picture, float cellWidth, float cellHeight, float pixels, int cells, Color white);

    public float groundExtent, seatSaturation, seatBrightness;
    public int groundLevels;

    /// <summary>The radii of the ring, from inside: its shadow, the band below, the picture, the band above, and its end.</summary>
    public float shadow, bezel, face, top, boards;
    public float shadowAlpha, saturation;
    public List<Strip> strips = [];

    /// <summary>By sponsor; the other boards take turns with the first ones when a sponsor has the ring to himself.</summary>
    public Dictionary<string, Look> sponsors = [], swapped = [], pinked = [], targets = [];
    public Look blank = null!;
    public Look? pinkDay, championsLeague;
    public PinkCrowdLook? pinkCrowd;
    public IceCreamVan.Look? iceCream;

    /// <summary>The least distance of a six that comes down, and how far inside the picture it stays.</summary>
    public float sixFront, sixMargin;
    public Cheer sixCheer = null!, fourCheer = null!;
    public float caughtHold, caughtShrink, caughtTo, caughtBall, caughtEdge, caughtHalo, caughtHaloAlpha;
    public UmbrellaLook umbrellas = null!;
    public GroundFlag.Look? flag;
    public CardLook? cards;

    private static StadiumArt? loaded;
    private static int crowdLevel;
    private static List<CrowdLife.Fan>? crowd;

    // ---- files --------------------------------------------------------------------------------------

    /// <summary>None when there is none; then no stadium is drawn.</summary>
    public static StadiumArt? Load() => loaded ??= ArtObject.Read(ROOT + "stadium", Parse);

    /// <summary>Has the files read again; for tests that bring their own.</summary>
    public static void Forget() => (loaded, crowd) = (null, null);

    public static Texture? Texture(string name) => Resources.Texture(ROOT + name);

    public static Sprite? Sprite(string name) => Resources.Sprite(ROOT + name);

    public static string GroundPath(string part, int level) => $"{ROOT}Grounds/{part}-{Math.Clamp(level, 1, 10):00}";

    public static List<Umbrella> UmbrellasAt(int level) =>
        RowsOf<Umbrella>("umbrellas", level, row => row is [var x, var y, var radius, var rank, var turn, var colour, var golf, ..]
            ? new Umbrella(new((float)x, (float)y), (float)radius, (float)rank, (int)turn, (int)colour, golf > .5) : null);

    public static List<BeachBall.Point> FansAt(int level) => RowsOf<BeachBall.Point>("fans", level, row => row is [var x, var y, ..] ? new BeachBall.Point(x, y) : null);

    public static List<CrowdLife.Fan> CrowdAt(int level)
    {
        if (crowd != null && level == crowdLevel) return crowd;
        crowdLevel = level;
        return crowd = RowsOf<CrowdLife.Fan>("fans", level, row => row is [var x, var y, var keen, var pick, var rank, ..] ? new CrowdLife.Fan(x, y, keen, pick, rank) : null);
    }

    private static List<T> RowsOf<T>(string part, int level, Func<double[], T?> read) where T : struct
    {
        var rows = new List<T>();
        foreach (var row in ArtObject.Read(GroundPath(part, level), text => ArtObject.Parse(text).Rows(part)) ?? [])
            if (read(row) is { } one) rows.Add(one);
        return rows;
    }

    // ---- colours ------------------------------------------------------------------------------------

    public static Color Muted(Color colour, float saturation, float brightness)
    {
        float grey = .299f * colour.r + .587f * colour.g + .114f * colour.b;
        float Tone(float channel) => Math.Clamp((grey + (channel - grey) * saturation) * brightness, 0, 1);
        return new(Tone(colour.r), Tone(colour.g), Tone(colour.b), colour.a);
    }

    /// <summary>The club's colour as stands, flags and the dugout show it.</summary>
    public Color Mute(Color colour) => Muted(colour, saturation, 1);

    public Color SeatTone(Color colour) => Muted(colour, saturation * seatSaturation, seatBrightness);

    /// <summary>On the stadium's own page.</summary>
    public Color TabSeatTone(Color colour) => Muted(colour, seatSaturation, seatBrightness);

    // ---- boards -------------------------------------------------------------------------------------

    /// <summary>The lit twin of a board's picture.</summary>
    public static string Bright(string picture) => picture.Replace("Boards/", "Boards/bright/");

    /// <summary>What each board of the ring shows.</summary>
    /// <param name="signed">Sponsors in the order of their places.</param>
    public List<Look> Looks(IReadOnlyList<string> signed, int count, bool pink, bool champions, string? target)
    {
        if (champions && championsLeague != null) return Ring(count, [championsLeague]);
        if (pink && pinkDay != null)
        {
            var pinks = signed.Select(name => name == SponsorInfo.CHARITY_NAME ? pinkDay : pinked.GetValueOrDefault(name)).OfType<Look>().ToList();
            // The charity's own boards are never missing, unless two sponsors fill the ring in pink.
            if (!signed.Contains(SponsorInfo.CHARITY_NAME) && pinks.Count <= 1) pinks.Add(pinkDay);
            return Ring(count, pinks);
        }
        var names = signed.Where(sponsors.ContainsKey).ToList();
        var looks = names.Count switch
        {
            0 => Ring(count, [blank]),
            1 => Ring(count, [sponsors[names[0]], swapped[names[0]]]),
            _ => Ring(count, names.ConvertAll(name => sponsors[name])),
        };
        if (count == strips.Count && TargetAt(target, pink, champions) is >= 0 and var strip) looks[strip] = targets[target!];
        return looks;
    }

    private static List<Look> Ring(int count, List<Look> looks) => [.. Enumerable.Range(0, Math.Max(0, count)).Select(i => looks[i % looks.Count])];

    /// <summary>The board that pays for hits, -1 for none.</summary>
    public int TargetAt(string? target, bool pink, bool champions)
    {
        if (target == null || !targets.ContainsKey(target) || pink && pinkDay != null || champions && championsLeague != null) return -1;
        return StripAt((float)BoardTarget.Angle);
    }

    public int StripAt(float degrees) => strips.FindIndex(strip => SixLandings.Turn(degrees, strip.a0) < strip.a1 - strip.a0);

    // ---- the pink crowd -----------------------------------------------------------------------------

    /// <summary>A fixed number of a fan for each question about him.</summary>
    public static double Roll(double keen, double pick, int n) => Blend.Fraction((6 * n + 7) * keen + (4 * n + 3) * pick);

    /// <summary>The picture of a fan on a pink day, -1 for one in plain clothes.</summary>
    public static int PinkPiece(PinkCrowdLook? look, double keen, double pick)
    {
        if (look == null || Roll(keen, pick, 0) >= look.share) return -1;
        int shade = Math.Clamp((int)Math.Floor(Blend.Fraction(pick * 13) * look.shades), 0, look.shades - 1);
        return Roll(keen, pick, 1) < look.wig ? shade : look.shades + shade;
    }
}
