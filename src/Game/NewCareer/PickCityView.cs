/*
 * Draws the page for choosing a town and plays its motions, while PickCityScene keeps the choice.
 * Build hangs the view in the safe area and Created makes the nodes; the scene then calls Show for
 * the first town and Arrive for the entrance. Show is the one place that changes the chosen index,
 * and it brings the rival, strip, ball and board into line with it. Layout places everything from
 * the bottom up and waits until a town is chosen. FlyIn runs beside all this and reads the index
 * only when it needs it.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The club's first ground under a slowly moving camera, with a map of the country and a departure board that spells
/// the town; below, where the club starts and who is near, and all towns to choose from.
/// </summary>
public sealed class PickCityView : PageView
{
    /// <summary>
    /// BowlAt and BoardAt are shares of Fly: the ball is taken out .935 s after the camera sets off
    /// and the board starts at 1.02 s. BoardAt must not be less than BowlAt, as FlyIn waits for the
    /// difference.
    /// </summary>
    private const float Side = 12, GroundGap = 6, Facts = 48, ChipsGap = 10, MapBox = MapBall.Box, MapInset = 10, PlateInset = 10, PlatePadX = 8, PlatePadY = 6, PlateGap = 2,
        FactIcon = 30, RivalIcon = 26, FactGap = 9, WordsGap = 3, Fly = 1.7f, FlyStart = .04f, BowlAt = .55f, BoardAt = .6f, FactsRise = .24f;

    private static readonly Color Plate = Color.Grey(35, 217), Dots = Color.Grey(176), Muted = VornColor.TEXT_FAINT.color, Divider = Color.Hex("#3C3C3C");

    private readonly PickCityScene scene;
    private readonly LeagueType league;
    private readonly List<Location> towns;
    private readonly PickCityTowns.Map map;
    private Node ground = null!, facts = null!, plate = null!;
    private GroundCamera camera = null!;
    private FlapBoard board = null!;
    private MapBall ball = null!;
    private CityStrip strip = null!;
    private Image mapPicture = null!, startIcon = null!, rivalIcon = null!, divider = null!;
    private RichLabel level = null!, seats = null!, start = null!, startCaption = null!, rival = null!, rivalCaption = null!;
    private int chosen = -1;
    /// <summary>
    /// Asks the next Layout to bring the chosen chip into view, which can only be done once the
    /// strip has its place.
    /// </summary>
    private bool centrePending;
    private Routine? arrival, factsRise;

    private PickCityView(PickCityScene scene, LeagueType league, List<Location> towns) =>
        (this.scene, this.league, this.towns, map) = (scene, league, towns, PickCityTowns.Maps[league]);

    public static PickCityView Build(PickCityScene scene, Node safeArea, LeagueType league, List<Location> towns) =>
        Hang("pick_city", safeArea, 0, new PickCityView(scene, league, towns));

    protected override void Created()
    {
        BuildGround();
        BuildFacts();
        strip = CityStrip.Build(Node, towns.ConvertAll(place => place.town), scene.onCityTapped);
    }

    private void BuildGround()
    {
        ground = SuperOverDraw.Rect("ground", Node);
        ground.Add(new Image { Color = GroundCamera.Grass, TakesTaps = false });
        ground.Add<RectClip>();
        camera = SuperOverDraw.Stretch(SuperOverDraw.Rect("village", ground)).Add<GroundCamera>();
        // The board stands in the shade at the foot of the ground.
        SuperOverDraw.Rect("shade", ground).Fill(-1, -1, -1, -1).Add(new ShapeGraphic
        {
            Draws = (sketch, rect) => sketch.Box(rect, 0, Fill.Linear(new(0, rect.Top), new(0, rect.y),
                (0, Palette.Page.WithAlpha(0)), (.5f, Palette.Page.WithAlpha(0)), (.9f, Palette.Page.WithAlpha(.85f)), (1, Palette.Page))),
        });
        var box = SuperOverDraw.Place(SuperOverDraw.Rect("small map", ground), MapInset, MapInset, MapBox, MapBox);
        box.Add(new Image { Color = Plate, TakesTaps = false });
        box.Add<RectClip>();
        mapPicture = SuperOverDraw.Picture("league", box, Resources.Sprite(map.sprite));
        // PictureSize has already kept the proportions. The picture has to fill its rect exactly,
        // or its dots would slip away from the points that MapBall reckons with the same size.
        mapPicture.KeepAspect = false;
        mapPicture.Color = Dots;
        var size = MapBall.PictureSize(map);
        SuperOverDraw.Place(mapPicture.Node, (MapBox - size.X) / 2, (MapBox - size.Y) / 2, size.X, size.Y);
        // On the picture's own node, so the ball's coordinates start at the picture's corner. The
        // clip is on the box around it, which lets the ball come in from beside the map.
        ball = mapPicture.Node.Add(new MapBall(map));

        plate = SuperOverDraw.Rect("level", ground);
        plate.Add(new Image { Color = Plate, TakesTaps = false });
        level = SuperOverDraw.Line("name", plate, PickCityScene.LevelName(), 10, Muted, Align.MiddleRight);
        level.LetterSpacing = 15;
        seats = SuperOverDraw.Line("seats", plate, PickCityScene.LevelSeats(), 14, Color.White, Align.MiddleRight);
        board = SuperOverDraw.Rect("board", ground).Add<FlapBoard>();
    }

    private void BuildFacts()
    {
        int division = PickLeagueScene.Divisions(league);
        facts = SuperOverDraw.Rect("facts", Node);
        startIcon = SuperOverDraw.Picture("start icon", facts, Prefabs.loadSprite("Calendar/Trophies/league-d" + division));
        start = SuperOverDraw.Line("start", facts, "Division " + division, 14, Color.White, Align.MiddleLeft);
        startCaption = Caption("start caption", "YOU START IN");
        divider = SuperOverDraw.Picture("divider", facts, null);
        divider.Color = Divider;
        rivalIcon = SuperOverDraw.Picture("rival icon", facts, Prefabs.loadSprite("icons/stadium"));
        rivalIcon.Color = Color.White.WithAlpha(.7f);
        rival = SuperOverDraw.Line("rival", facts, "", 14, Color.White, Align.MiddleLeft);
        rivalCaption = Caption("rival caption", "NEAREST RIVAL");

        RichLabel Caption(string name, string words)
        {
            var label = SuperOverDraw.Line(name, facts, words, 10, Muted, Align.MiddleLeft);
            label.LetterSpacing = 3;
            return label;
        }
    }

    // ---- layout -----------------------------------------------------------------------------------

    protected override void Layout(float width, float height)
    {
        if (chosen < 0) return;
        // Facts and strip have fixed heights and the ground takes the rest: with the strip's top
        // at 500 the facts begin at 442 and the ground is 436 high. On a very low page it ends at
        // 0 and not below.
        float chipsTop = height - CityStrip.Height, factsTop = chipsTop - ChipsGap - Facts, groundHeight = MathF.Max(factsTop - GroundGap, 0);
        SuperOverDraw.Place(ground, 0, 0, width, groundHeight);
        float plateText = MathF.Max(level.TextWidth, seats.TextWidth) + 1;
        SuperOverDraw.Place(plate, width - PlateInset - plateText - 2 * PlatePadX, PlateInset, plateText + 2 * PlatePadX, 2 * PlatePadY + 12 + PlateGap + 17);
        SuperOverDraw.Place(level.Node, PlatePadX, PlatePadY, plateText, 12);
        SuperOverDraw.Place(seats.Node, PlatePadX, PlatePadY + 12 + PlateGap, plateText, 17);
        board.LayOut(width, groundHeight);

        float factsWidth = width - 2 * Side, half = factsWidth / 2;
        SuperOverDraw.Place(facts, Side, factsTop, factsWidth, Facts);
        SuperOverDraw.Place(divider.Node, half, 0, 1, Facts);
        LayoutFact(0, half, startIcon, FactIcon, start, startCaption);
        LayoutFact(half, half, rivalIcon, RivalIcon, rival, rivalCaption);
        strip.LayOut(chipsTop, width);
        if (!centrePending) return;
        centrePending = false;
        strip.RevealChip(smooth: false);
    }

    private static void LayoutFact(float left, float half, Image icon, float iconWidth, RichLabel value, RichLabel caption)
    {
        // Icon and words are centred as one block in their half. With a half of 160 and an icon of
        // 30 the words have 105 of room; a value 71 wide over a caption of 81 gives a block of
        // 120, which starts 20 in.
        float room = half - 16 - iconWidth - FactGap;
        // Back to full size before each fit, so that a short name doesn't keep the size that a
        // long one before it needed.
        value.Size = 14;
        value.FitTo(room);
        float valueWidth = value.TextWidth + 1, text = MathF.Max(valueWidth, MathF.Min(caption.TextWidth + 1, room));
        float x = left + (half - iconWidth - FactGap - text) / 2;
        SuperOverDraw.Place(icon.Node, x, 9, iconWidth, 30);
        SuperOverDraw.Place(value.Node, x + iconWidth + FactGap, 8, valueWidth, 17);
        SuperOverDraw.Place(caption.Node, x + iconWidth + FactGap, 8 + 17 + WordsGap, text, 12);
    }

    // ---- showing a town -------------------------------------------------------------------------------

    public void Show(int index, bool animate)
    {
        int previous = chosen;
        chosen = index;
        var town = towns[index];
        // Set before LayoutNow, because LayoutFact measures this text. A league without a rival
        // leaves it empty.
        rival.Text = PickCityScene.NearestRival(league, town)?.teamPrefix ?? "";
        strip.Choose(index);
        ball.Aim(town);
        if (!animate) centrePending = true;
        LayoutNow();
        // The first showing sets the board without motion. Later ones move only if the town is
        // another, so showing the same town again just lays the page out.
        if (!animate) board.FlapTo(Spelled(town), animate: false);
        else if (previous != index)
        {
            board.FlapTo(Spelled(town), animate: true);
            // Aim has already set the goal, so only the start is passed. While the ball is put
            // away this does nothing, and TakeOut later bowls it to the newest goal.
            ball.BowlBall(previous < 0 ? null : towns[previous]);
            Restart(ref factsRise, Over(FactsRise, t => PoseFacts(TimingCurve.EaseOut(t))));
            strip.RevealChip(smooth: true);
        }
    }

    private static string Spelled(Location town) => town.town.ToUpperInvariant();

    private void PoseFacts(float shown)
    {
        foreach (var value in new[] { start, rival })
        {
            value.Color = Color.White.WithAlpha(shown);
            // The two margins change by equal and opposite amounts, so the line shifts without
            // changing its height: by 4 at the start, 2 half way and 0 at the end.
            value.Margins = new(0, -4 * (1 - shown), 0, 4 * (1 - shown));
        }
    }

    /// <summary>Flies in over the ground, or stands there at rest.</summary>
    public void Arrive(bool flyIn)
    {
        // An entrance still under way would otherwise go on moving the camera and the board after
        // this one has set them.
        arrival?.Stop();
        if (!flyIn || ReducedMotion.Enabled) { camera.SetCamera(GroundCamera.Close); camera.DriftFrom(MotionClock.Now); return; }
        camera.SetCamera(GroundCamera.Wide);
        // No drift until FlyIn sets its start, or it would mix with the wide view before the
        // flight.
        camera.DriftFrom(double.PositiveInfinity);
        ball.PutAway();
        board.FlapTo("", animate: false);
        arrival = Run(FlyIn());
    }

    // The town is read when the ball and the board need it: the player may choose another one in flight.
    private IEnumerator FlyIn()
    {
        yield return Wait.RealSeconds(FlyStart);
        camera.MoveCamera(GroundCamera.Close, Fly);
        // The drift begins as the move ends, and it begins from zero, so the camera passes from
        // one into the other without a jump.
        camera.DriftFrom(MotionClock.Now + Fly);
        yield return Wait.RealSeconds(Fly * BowlAt);
        ball.TakeOut();
        yield return Wait.RealSeconds(Fly * (BoardAt - BowlAt));
        board.FlapTo(Spelled(towns[chosen]), animate: true);
    }
}
