using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Moments that the field can't show from above, as small framed pictures: the dog, the paper plane, and a
/// player's family at his first match.
/// </summary>
public static partial class RareCloseUps
{
    public enum Moment { Dog, Plane, Banner, Shirt, Heads, Bats }

    /// <summary>One set of pictures, drawn for one stand.</summary>
    public sealed class Tile
    {
        public string id = "", moment = "";
        public int stage;
        public bool masks;
        /// <summary>Each is a picture of its own.</summary>
        public List<string> poses = [];
        /// <summary>Shares of the picture, counted from its upper left corner.</summary>
        public Dictionary<string, List<Vector2>> marks = [];

        public Vector2 Mark(string name, int index) => marks.TryGetValue(name, out var points) && index < points.Count ? points[index] : new(.5f);
    }

    /// <summary>A family's moments, which take turns.</summary>
    public static readonly Moment[] DEBUTS = [Moment.Banner, Moment.Shirt, Moment.Heads, Moment.Bats];
    public const int FIRST_TURN = 1, SHIRT_MOST = 9;

    // Seconds.
    public const float OPEN = .25f, HOLD = .45f, CLOSE = .2f, STILL = 1.5f, DOG_STAND = .38f, DOG_WAG = .17f, DOG_LOOK = .42f;
    public const float PLANE_GLIDE = 1.15f, PLANE_SKID = .42f, PLANE_REST = .5f, BANNER_SWING = .3f;
    public const int DOG_WAGS = 6, BANNER_SWINGS = 6;

    // Shares of the card, but for the yaw in degrees and the length in metres.
    public const float PLANE_FROM = .04f, PLANE_HIGH = .34f, PLANE_FAR = .45f, PLANE_SWAY = .05f, PLANE_SHORT = .14f, PLANE_YAW = 10, PLANE_LONG = .9f, PLANE_SQUASH = .5f;
    public const float BANNER_FILL = .88f, BANNER_TALL = .74f, SHIRT_FILL = .92f, SHIRT_TALL = .86f;

    public const float BANNER_CONTRAST = 3;
    public static readonly Color NAVY = Color.Bytes(38, 50, 77);

    /// <summary>Where the families sit.</summary>
    public const float FAMILY_ANGLE = -12, FAMILY_OUT = 190;

    public static string Caption(Moment moment) => moment switch
    {
        Moment.Dog => "Dog Stops Play!",
        Moment.Plane => "Perfect Landing!",
        Moment.Shirt => "Name on the Shirt!",
        Moment.Heads => "His Biggest Fans!",
        Moment.Bats => "Sign My Bat!",
        _ => "His Family's Here!",
    };

    public static string Key(Moment moment) => Enum.IsDefined(moment) ? moment.ToString().ToLowerInvariant() : "banner";

    public static string Picture(Moment moment) => moment is Moment.Dog or Moment.Plane ? "outfield" : Key(moment);

    public static float PlaySeconds(Moment moment) => moment switch
    {
        Moment.Dog => DOG_STAND + DOG_WAGS * DOG_WAG + DOG_LOOK,
        Moment.Plane => PLANE_GLIDE + PLANE_SKID + PLANE_REST,
        _ => BANNER_SWINGS * BANNER_SWING,
    };

    public static float WholeSeconds(Moment moment) => OPEN + PlaySeconds(moment) + HOLD + CLOSE;

    // ---- names --------------------------------------------------------------------------------------

    /// <summary>What follows the initials. A name that ends with a full stop keeps all its words.</summary>
    public static string Surname(string? shortName)
    {
        string name = AfterInitials(shortName);
        return (name.Length > 0 ? name : (shortName ?? "").Replace(".", "").Trim()).ToUpperInvariant();
    }

    internal static string AfterInitials(string? shortName) => Initials().Replace(shortName ?? "", "");

    [GeneratedRegex(@"^.*\.\s*")]
    private static partial Regex Initials();

    public static string BannerWords(string? shortName) => $"GO {Surname(shortName)}!";

    public static bool Suits(Moment card, string? shortName) => card != Moment.Shirt || Surname(shortName).Length <= SHIRT_MOST;

    /// <param name="turn">As stored; any number stands for one of the four.</param>
    public static Moment DebutCard(int turn, string? shortName, out int next)
    {
        int count = DEBUTS.Length, first = (turn % count + count) % count;
        for (int i = 0; i < count; i++)
        {
            var card = DEBUTS[(first + i) % count];
            if (!Suits(card, shortName)) continue;
            next = (first + i + 1) % count;
            return card;
        }
        next = (first + 1) % count;
        return Moment.Banner;
    }

    // ---- colours ------------------------------------------------------------------------------------

    /// <summary>The contrast of white on a colour.</summary>
    public static float OnWhite(Color colour)
    {
        static double Linear(float c) => c <= .03928 ? c / 12.92 : Math.Pow((c + .055) / 1.055, 2.4);
        return (float)(1.05 / (.2126 * Linear(colour.r) + .7152 * Linear(colour.g) + .0722 * Linear(colour.b) + .05));
    }

    public static Color BannerInk(Color club) => OnWhite(club) >= BANNER_CONTRAST ? club : NAVY;

    public static Color ShirtInk(Color club) => OnWhite(club) >= BANNER_CONTRAST ? Color.White : NAVY;

    // ---- tiles --------------------------------------------------------------------------------------

    public static Dictionary<string, Tile> ParseTiles(string json)
    {
        var tiles = new Dictionary<string, Tile>();
        foreach (var one in ArtObject.Parse(json).Objects("tiles"))
        {
            var marks = one.Object("marks");
            tiles[one.Text("id")] = new()
            {
                id = one.Text("id"), moment = one.Text("moment"), stage = one.Int("stage"), masks = one.Flag("masks"), poses = one.Texts("poses"),
                marks = marks.Keys.ToDictionary(name => name, marks.Pairs),
            };
        }
        return tiles;
    }

    /// <summary>The pictures drawn for the nearest stand; none when there is none within six of it.</summary>
    public static Tile? TileFor(Dictionary<string, Tile>? tiles, Moment moment, int stage)
    {
        if (tiles == null) return null;
        for (int i = 0; i <= 6; i++)
            if (tiles.TryGetValue(Id(stage - i), out var tile) || tiles.TryGetValue(Id(stage + i), out tile)) return tile;
        return null;

        string Id(int stand) => string.Create(CultureInfo.InvariantCulture, $"{Picture(moment)}-{stand}");
    }

    /// <summary>The stand that a point of the field looks at, or the one nearest to that direction.</summary>
    public static int StageAt(SixLandings.Ground? ground, Vector2 at)
    {
        int stand = SixLandings.StandAt(ground, at.X, at.Y);
        if (ground == null || stand >= 0) return Math.Max(0, stand);
        double bearing = Bearing.Of(at);
        return ground.stands.Count == 0 ? 0 : (int)ground.stands.MinBy(one => SixLandings.Apart((one[0] + one[1]) / 2, bearing))![2];
    }
}
