/*
 * Supplies the names, pictures and camera of the training ground to the campus ground it derives
 * from. The stage data is kept in a static field once read; StageOf picks the entry of a level,
 * and DrawLevel, FrameFor and MostPan work from it. DrawLevel returns false where there is no
 * entry, while FrameFor and MostPan take one for granted, so they need a level that has a stage.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The ground on which the club's players train: a picture for each level, with a sharper one of its buildings and parts in the club's colour.</summary>
public sealed class TrainingGround() : CampusGround(new("training ground", "Training", new(900), PageShare: .52f, MaxGroundZoom: 3,
    NameUp: 28.7f, NameHeight: 18.7f, ButtonsUp: 49, Fade: _ => 32, Dash: _ => 1))
{
    public static readonly string[] GroundNames =
    [
        "Village nets", "Club practice ground", "Coaching ground", "Training centre",
        "Performance centre", "Elite training centre", "Covered practice centre", "Complete training centre",
    ];

    /// <summary>Where the camera stands at each level. Places are pixels of the art, y down.</summary>
    public sealed class GroundPresentation { public List<GroundStage>? stages; public GroundCrop detailCrop = new(); }

    public sealed class GroundStage
    {
        /// <summary>
        /// The point of the art that the view is centred on up to zoom 1; above that netCentre
        /// takes over.
        /// </summary>
        public CampusOutline.Place centre = new();
        public CampusOutline.Place netCentre = new();

        /// <summary>What must be seen at zoom 1.</summary>
        public float width, height;
        /// <summary>
        /// Null counts as no parts.
        /// </summary>
        public List<GroundClub>? club;
    }

    /// <summary>A part that wears the club's colour.</summary>
    public sealed class GroundClub { public float x, y, width, height; public string texture = ""; }

    public sealed class GroundCrop { public float x, y, width, height; }

    private static GroundPresentation? groundPresentation;

    /// <summary>
    /// A read that gives null isn't kept, so the next call tries again.
    /// </summary>
    private static GroundPresentation? GroundData() => groundPresentation ??= CampusData.Read<GroundPresentation>("Training/presentation");

    /// <summary>
    /// Levels count from 1, so level 1 is stages[0]. The result is null when the data or its list
    /// is missing, or when the level is above the last stage; callers must pass 1 or more.
    /// </summary>
    private static GroundStage? StageOf(int level) => GroundData()?.stages is { } stages && level <= stages.Count ? stages[level - 1] : null;

    /// <summary>All that a level is put together from.</summary>
    public static IEnumerable<string> PicturesOf(int level) =>
        [$"Training/level-{level}", $"Training/level-{level}-detail", .. (StageOf(level)?.club ?? []).Select(part => "Training/" + part.texture)];

    protected override string NameOf(int level) => GroundNames[level - 1];

    protected override bool DrawLevel(Node layer, int level, bool atOnce)
    {
        if (StageOf(level) is not { } stage) return false;
        var crop = GroundData()!.detailCrop;
        Picture(layer, "level-" + level, atOnce, matters: true);
        // One crop serves all levels, so the detail art of each must cover the same rectangle.
        Picture(layer, $"level-{level}-detail", atOnce).PlaceFromCorner(crop.x, crop.y, crop.width, crop.height);
        // Without a game, a team or a colour the club's parts are left out, and the level still
        // counts as drawn.
        if (GameManager.currentGame?.playerTeam?.color is { } colour)
            foreach (var part in stage.club ?? []) Picture(layer, part.texture, atOnce, colour).PlaceFromCorner(part.x, part.y, part.width, part.height);
        return true;
    }

    protected override bool Apologise(Node content, float width, float middle)
    {
        Line("Ground view unavailable", 18, middle - 50, 22);
        Line("Coaching is available below.", 12, middle - 20, 17);
        var again = SlabLayout.TryAgain(content, () => Rebuild()).Node;
        again.PlaceFromCorner(10, middle + 7, again.Width, again.Height);
        return false;

        void Line(string words, int size, float y, float height) =>
            SuperOverDraw.Place(SuperOverDraw.Label("unavailable", content, words, size, Color.White, Align.MiddleLeft).Node, 10, y, width - 20, height);
    }

    protected override StadiumGroundCare.Frame FrameFor(float width, float height)
    {
        var stage = StageOf(Level)!;
        // Whoever comes closer wants to see the nets.
        var focus = groundZoom > 1 ? stage.netCentre : stage.centre;
        // The stage has to fit both ways. On a view of 400 by 200, a stage of 800 by 600 gives
        // max(800, 600 * 400 / 200) = 1200, so the scale is 1/3 at zoom 1 and the stage takes 267
        // by 200.
        return new(new Vector2(focus.x, focus.y) + groundPan, new(width / 2, height / 2), groundZoom * width / MathF.Max(stage.width, stage.height * width / height));
    }

    /// <summary>
    /// Half the stage each way, in pixels of the art, because FrameFor adds the pan to the focus
    /// before scaling.
    /// </summary>
    protected override Vector2 MostPan(float width, float height) => new Vector2(StageOf(Level)!.width, StageOf(Level)!.height) / 2;

    protected override UpgradeBuilders.Site? SiteOf(int level) => UpgradeBuilders.TrainingSite(level);
}
