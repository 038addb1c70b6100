using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Where a six comes down. A ground file says in which direction what stands around the field; a tile is the
/// close-up picture of one such thing, with the marks that its show needs.
/// </summary>
public static partial class SixLandings
{
    public enum Place { CARS, PAVILION, ROOF, TREES, SCOREBOARD, FLOODLIGHT, PICNIC, CROWD, SIGHTSCREEN }

    public static readonly string[] KINDS = ["round", "tall", "pine"], BOARDS = ["manual", "digital", "video"], SCREENS = ["small", "big"];

    public static string Caption(Place place) => place switch
    {
        Place.CARS => "Hits a Parked Car!",
        Place.PAVILION => "Onto the Pavilion!",
        Place.ROOF => "Stuck on the Roof!",
        Place.SCOREBOARD => "Hits the Scoreboard!",
        Place.FLOODLIGHT => "Hits a Floodlight!",
        Place.PICNIC => "Lands in a Picnic!",
        Place.CROWD => "Caught in the Crowd!",
        Place.SIGHTSCREEN => "Hits the Sightscreen!",
        _ => "Into the Trees!",
    };

    /// <summary>What stands around the field at one level. Angles are degrees, points lie in the frame of the field.</summary>
    public sealed class Ground
    {
        public int level, stage;
        public string lot = "";
        public double pavilionFrom, pavilionWidth;
        /// <summary>From, to, id; likewise the stands.</summary>
        public List<double[]> roofs = [], stands = [];
        public List<double> cars = [], lights = [], picnics = [];
        /// <summary>Points with their kind.</summary>
        public List<double[]> trees = [];
        /// <summary>Angles with their kind or size.</summary>
        public List<double[]> boards = [], screens = [];
        /// <summary>The four corners of the roof, one after the other.</summary>
        public List<double[]> pavilionRoof = [];
        /// <summary>Inner and outer distance of each roof.</summary>
        public List<double[]> roofReach = [];
        public List<double[]> carSpots = [], boardSpots = [], lightSpots = [], picnicSpots = [];
        /// <summary>The corners of the face of a scoreboard that shines by itself.</summary>
        public List<Vector2> litBoard = [];
        /// <summary>Where the score stands on the scoreboard: corners from the lower left one on.</summary>
        public List<Vector2> score = [];
        /// <summary>The corners of each tower's head.</summary>
        public List<List<Vector2>> lamps = [];
    }

    /// <summary>One place where a six could come down.</summary>
    public sealed class Landing
    {
        public Place place;
        /// <summary>Which tile of the place.</summary>
        public string key = "";
        public double angle;
        /// <summary>Of the ground's trees; -1 for none.</summary>
        public int tree = -1;

        public string tile => place.ToString().ToLowerInvariant() + "-" + key;
    }

    /// <param name="runs">The total before the ball.</param>
    /// <param name="adds">What the ball brings.</param>
    public sealed record Score(string? club, int runs, int wickets, int adds);

    /// <summary>A close-up picture. Marks are shares of the picture, counted from its upper left corner.</summary>
    public sealed class Tile
    {
        public string id = "";
        public Vector2 units, way, along;
        public bool masks;
        /// <summary>Looks at the thing from the front, not from above.</summary>
        public bool facing;
        /// <summary>The direction that a roof was drawn for; not a number for all others.</summary>
        public float angle = float.NaN;
        public float radius, edge, length, wide, span;
        public List<Vector2> face = [], plates = [], lamps = [], feet = [];
        public Vector2 front = new(.5f), hand = new(.5f), rug = new(.5f);
        public string? cutout;
        public List<string> poses = [];
        /// <summary>Sizes in units of the span.</summary>
        public Vector2 plate, lamp;
        public Color board = Color.Black, plateTone = Color.White, panel = Color.Black;
    }

    // ---- reading ------------------------------------------------------------------------------------

    public static Ground ParseGround(string json)
    {
        var file = ArtObject.Parse(json);
        var pavilion = file.Doubles("pavilion");
        var ground = new Ground
        {
            level = file.Int("level"), stage = file.Int("stage"), lot = file.Text("lot"), pavilionFrom = pavilion[0], pavilionWidth = pavilion[1],
            roofs = file.Rows("roofs"), cars = file.Doubles("cars"), trees = file.Rows("trees"), boards = file.Rows("boards"),
            lights = file.Doubles("lights"), picnics = file.Doubles("picnics"), stands = Rows(file, "stands"), screens = Rows(file, "screens"),
        };
        if (file.Maybe("spots") is not { } spots) return ground;
        (ground.pavilionRoof, ground.roofReach) = (Rows(spots, "pavilion"), Rows(spots, "roofs"));
        (ground.carSpots, ground.boardSpots) = (Rows(spots, "cars"), Rows(spots, "boards"));
        (ground.lightSpots, ground.picnicSpots) = (Rows(spots, "lights"), Rows(spots, "picnics"));
        (ground.litBoard, ground.score) = (Points(spots, "litBoard"), Points(spots, "score"));
        ground.lamps = Rows(spots, "lamps").ConvertAll(head => head.Chunk(2).Select(corner => new Vector2((float)corner[0], (float)corner[1])).ToList());
        return ground;
    }

    public static Dictionary<string, Tile> ParseTiles(string json)
    {
        var tiles = new Dictionary<string, Tile>();
        foreach (var one in ArtObject.Parse(json).Objects("tiles")) tiles[one.Text("id")] = ParseTile(one);
        return tiles;
    }

    private static Tile ParseTile(ArtObject one)
    {
        var tile = new Tile { id = one.Text("id"), units = one.Pair("units"), masks = one.Flag("masks") };
        if (one.Has("angle")) tile.angle = one.Float("angle");
        if (one.Has("radius")) tile.radius = one.Float("radius");
        if (one.Has("edge")) tile.edge = one.Float("edge");
        if (one.Has("way")) tile.way = one.Pair("way");
        if (one.Has("along")) tile.along = one.Pair("along");
        if (one.Has("long")) tile.length = one.Float("long");
        if (one.Has("wide")) tile.wide = one.Float("wide");
        if (one.Has("poses")) tile.poses = one.Texts("poses");
        if (one.Has("cutout")) tile.cutout = one.Text("cutout");
        if (!one.Has("span")) return tile;

        (tile.facing, tile.span) = (true, one.Float("span"));
        if (one.Has("plate")) tile.plate = one.Pair("plate");
        if (one.Has("lamp")) tile.lamp = one.Pair("lamp");
        if (one.Maybe("marks") is { } marks)
        {
            List<Vector2> All(string key) => marks.Has(key) ? marks.Pairs(key) : [];
            Vector2 First(string key) => All(key) is { Count: > 0 } found ? found[0] : new(.5f);
            (tile.face, tile.plates, tile.lamps, tile.feet) = (All("face"), All("plates"), All("lamps"), All("feet"));
            (tile.hand, tile.rug, tile.front) = (First("hand"), First("rug"), First("front"));
        }
        if (one.Maybe("tones") is { } tones)
        {
            if (tones.Has("board")) tile.board = tones.Colour("board");
            if (tones.Has("plate")) tile.plateTone = tones.Colour("plate");
            if (tones.Has("panel")) tile.panel = tones.Colour("panel");
        }
        return tile;
    }

    private static List<double[]> Rows(ArtObject file, string key) => file.Has(key) ? file.Rows(key) : [];

    private static List<Vector2> Points(ArtObject file, string key) => Rows(file, key).ConvertAll(point => new Vector2((float)point[0], (float)point[1]));
}
