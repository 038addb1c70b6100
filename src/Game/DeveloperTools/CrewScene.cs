using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The people and machines of the grounds over their pictures, at any level, moment and zoom, or by themselves on a sheet.
/// Only in debug builds, for whoever changes a figure.
/// </summary>
public sealed class CrewScene : SceneWithoutManagerBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// What to show: a place (stadium, training, academy), "care" or "boards" for the stadium's other shows, "men" or
    /// "keepers" for a sheet; then a level, the second to begin with, and the zoom. A last word "still" holds that moment, with
    /// swinging hooks and lifted caps.
    /// </summary>
    public static string Wanted = "";

    private const float LENGTH_OF_CARE = 76;

    public static void Register() => Pages.Register(Scene.CREW.name, () =>
    {
        var root = new Node(Scene.CREW.name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Add(new Image { Color = Color.Hex("#5C7F47"), TakesTaps = false });
        root.Add(new CrewScene());
        return root;
    });

    public void onClickBack() => unloadActiveScene();

    protected override void Created()
    {
        base.Created();
        var words = Wanted.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        float Number(int i, float otherwise) => i < words.Length && float.TryParse(words[i], System.Globalization.CultureInfo.InvariantCulture, out float number) ? number : otherwise;
        string what = words.FirstOrDefault("stadium");
        float size = Number(1, 17);
        if (what == "men") new Node("men", Node).Fill().Add(new BuildersGraphic.Sheet { Size = size });
        else if (what == "keepers") new Node("keepers", Node).Fill().Add(new StadiumGroundCare.Sheet { Size = size });
        else Node.Add(new Place(what, (int)Number(1, 6), Number(2, 0), Number(3, 1), words is [.., "still"]));
    }

    protected override void Step() => Stage.PictureChanged();

    /// <summary>A ground with its show, over and over again.</summary>
    private sealed class Place(string what, int level, float from, float zoom, bool still) : Component, IGroundView
    {
        private readonly double began = MotionClock.Now;
        private StadiumGroundCare.Frame frame;

        public event Action? Reframed;

        public bool Framing(out Vector2 camera, out Vector2 at, out float s) { (camera, at, s) = frame; return true; }

        protected override void Created()
        {
            var site = what switch { "training" => UpgradeBuilders.TrainingSite(level), "academy" => UpgradeBuilders.AcademySite(level), "stadium" => UpgradeBuilders.StadiumSite(level), _ => null };
            var (path, width) = what switch { "training" => ("Training/level-" + level, 900f), "academy" => ("Academy/ground-" + level, 1600f), _ => ($"Stadium/Levels/level-{level:00}", 1440f) };
            var size = Node.Size;
            frame = new(site == null ? GroundCare.PITCH : (site.crane + site.crew[0].at) / 2 - new Vector2(0, 20), size / 2, size.X / width * zoom);
            if (LevelArt.Load(path) is { } art)
            {
                var corner = frame.View(default);
                new Node("ground", Node).PlaceFromCorner(corner.X, corner.Y, width * frame.s, width * frame.s * art.Height / art.Width).Add(new Image { Sprite = new(art), TakesTaps = false });
            }
            if (what == "care")
            {
                var care = StadiumGroundCare.Create(Node, this);
                care.root.MoveLast();
                care.Level = level;
                if (still) foreach (var who in Enum.GetValues<GroundCare.Who>()) care.HoldTip(who, GroundCare.TIP_SECONDS / 2);
                moment = t => care.Hold((still ? from : t) % LENGTH_OF_CARE);
                return;
            }
            var builders = BuildersGraphic.Create(Node);
            builders.framing = () => frame;
            builders.site = () => site;
            builders.clock = () => Now % (UpgradeBuilders.SECONDS + 1);
            builders.TakeTapsOn(Node);
            if (still) { builders.Hold(from); builders.HoldSwing(UpgradeBuilders.SWING_SECONDS / 10); }
            if (what != "boards") return;
            var schedule = BoardFitters.ScheduleOf(BoardFitters.PlanOf(["new"], ["new"]));
            builders.fitting = () => schedule;
            builders.fittingClock = () => Now % (schedule.ends + 1);
            if (still) builders.HoldFitting(BoardFitters.HeldOf(schedule));
        }

        private Action<float>? moment;

        private float Now => from + (float)(MotionClock.Now - began);

        protected override void Step() { moment?.Invoke(Now); Reframed?.Invoke(); }
    }
}
