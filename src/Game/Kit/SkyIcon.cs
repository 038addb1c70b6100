/*
 * Draws a small weather picture from a sun box, a cloud box and a drops node, either as a live
 * component or as a still copy. Create calls Build, which makes the parts and the endless loops;
 * Show then puts the parts in place at once or glides them there, using the same static tables of
 * sprite, rectangle and colour that Still reads. The boxes carry the move between skies and the
 * art nodes inside them carry spin and drift, so neither motion overwrites the other. Build has to
 * run before Show, which uses the parts without a null check.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The sky over a match: a sun or moon, a cloud and rain, that change from one to the next.</summary>
public sealed class SkyIcon : Component
{
    public const float Size = 16;
    private const float SunShare = .72f, Dark = .72f, SunSeconds = 12, DriftSeconds = 4, Drift = 1, ChangeSeconds = 1;
    /// <summary>
    /// Where a sun that isn't wanted shrinks to: 6 x 6 about the point (8, 6), in the middle of the
    /// icon's width.
    /// </summary>
    private static readonly Rect SunBehind = new(5, 3, 6, 6);

    /// <summary>
    /// The loops last as long as the icon; change holds the tweens of the latest Show and is
    /// emptied by the next one.
    /// </summary>
    private readonly List<Tween> loops = [], change = [];
    private Node sunBox = null!, cloudBox = null!, drops = null!;
    private Image sunArt = null!, cloudArt = null!;
    /// <summary>
    /// Stays null when Build finds no play or reduced motion, so its users call it with a null
    /// check.
    /// </summary>
    private Tween? turn;
    /// <summary>
    /// Lets the first Show through even when the sky asked for equals the default value of the
    /// property.
    /// </summary>
    private bool shown;

    public RainRules.Sky sky { get; private set; }

    public static bool HasSun(RainRules.Sky sky) => SunSprite(sky) != null;

    /// <summary>No cloud at all.</summary>
    public static bool Clear(RainRules.Sky sky) => sky is RainRules.Sky.Sunny or RainRules.Sky.Sunset or RainRules.Sky.Moon;

    public static string? SunSprite(RainRules.Sky sky) => sky switch
    {
        RainRules.Sky.Sunny or RainRules.Sky.SunAndCloud => "no_atlas/weather/sunny",
        RainRules.Sky.Sunset => "no_atlas/weather/sunset",
        RainRules.Sky.Moon or RainRules.Sky.MoonAndCloud => "no_atlas/weather/moon",
        _ => null,
    };

    /// <summary>
    /// Alone it fills the 16 x 16 box; beside a cloud it is 16 x .72 = 11.52 wide and high, in the
    /// same corner.
    /// </summary>
    public static Rect SunRect(RainRules.Sky sky) => Clear(sky) ? new(0, 0, Size, Size) : new(0, 0, Size * SunShare, Size * SunShare);

    public static Rect CloudRect(RainRules.Sky sky) => HasSun(sky) ? ShowersIcon.Cloud(Size, showers: false) : new(.64f, -.64f, 14.72f, 13.44f);

    /// <summary>
    /// A clear sky gives a transparent cloud, not a missing one, so that the live icon can fade it
    /// in and out.
    /// </summary>
    public static Color CloudColour(RainRules.Sky sky) => Clear(sky) ? Color.White.WithAlpha(0)
        : sky is RainRules.Sky.DarkCloud or RainRules.Sky.Rain ? new(Dark, Dark, Dark) : Color.White;

    /// <summary>16 x 16; the caller places it and shows a sky at once.</summary>
    public static SkyIcon Create(Node parent)
    {
        var node = new Node("sky", parent) { Growth = new(Size) };
        var icon = node.Add<SkyIcon>();
        icon.Build();
        OwnCanvas.Give(node);
        return icon;
    }

    /// <summary>A still icon of any size.</summary>
    public static Node Still(Node parent, RainRules.Sky sky, float size, float x, float y)
    {
        var root = new Node("sky", parent).PlaceFromCorner(x, y, size, size);
        // The tables are written for a 16-wide icon, so at size 32 k is 2 and each place and
        // measure doubles.
        float k = size / Size;
        if (SunSprite(sky) is { } sun) Part("sun", SunRect(sky), sun, Color.White);
        if (Clear(sky)) return root;
        Part("cloud", CloudRect(sky), "no_atlas/weather/cloudy", CloudColour(sky));
        if (sky != RainRules.Sky.Rain) return root;
        var texture = Resources.Texture(ShowersIcon.Drops);
        new Node("drops", root).Fill().Add(new TextureView { Texture = texture, Color = texture == null ? Color.Clear : Color.White, TakesTaps = false });
        return root;

        void Part(string name, Rect at, string sprite, Color colour) => new Node(name, root).PlaceFromCorner(at.x * k, at.y * k, at.width * k, at.height * k)
            .Add(new Image { Sprite = Prefabs.loadSprite(sprite), Color = colour, KeepAspect = true, TakesTaps = false });
    }

    public void Show(RainRules.Sky next)
    {
        // Asking again for the current sky leaves a change that is under way alone.
        if (shown && next == sky) return;
        bool instant = !shown || !Stage.InPlay || ReducedMotion.Enabled;
        (shown, sky) = (true, next);
        // Old tweens go before anything is placed; one left running would pull a part away from
        // its new target.
        foreach (var tween in change) tween.Kill();
        change.Clear();
        drops.On = next == RainRules.Sky.Rain;
        bool sun = HasSun(next);
        if (sun)
        {
            // A picture that can't be loaded leaves the last one. Without a sun the sprite isn't
            // touched, so the old one is what fades out.
            sunArt.Sprite = Prefabs.loadSprite(SunSprite(next)!) ?? sunArt.Sprite;
            // Only the sunny picture spins. The moon and the sunset stand upright, so the turn is
            // paused and the angle set back to 0.
            if (next is RainRules.Sky.Sunny or RainRules.Sky.SunAndCloud) turn?.Play();
            else { turn?.Pause(); sunArt.Node.Turn = 0; }
        }
        Rect sunTo = sun ? SunRect(next) : SunBehind, cloudTo = CloudRect(next);
        Color sunColour = Color.White.WithAlpha(sun ? 1 : 0), cloudColour = CloudColour(next);
        if (instant)
        {
            Put(sunBox, sunTo);
            Put(cloudBox, cloudTo);
            (sunArt.Color, cloudArt.Color) = (sunColour, cloudColour);
            return;
        }
        // A returning sun grows out from behind the cloud.
        if (sun && sunArt.Color.a < .01f) Put(sunBox, SunBehind);
        Glide(sunBox, sunTo);
        Glide(cloudBox, cloudTo);
        change.Add(Tween.Colour(sunArt, sunColour, ChangeSeconds).Ease(sun ? Ease.OutSine : Ease.InSine).BoundTo(Node));
        change.Add(Tween.Colour(cloudArt, cloudColour, ChangeSeconds).Ease(Ease.InOutSine).BoundTo(Node));
    }

    /// <summary>
    /// The loops never end by themselves, so they are killed with the icon, together with a change
    /// that is half done.
    /// </summary>
    protected override void Destroyed() { foreach (var tween in loops.Concat(change).ToArray()) tween.Kill(); }

    private void Build()
    {
        (sunBox, sunArt) = Box("sun", "no_atlas/weather/sunny");
        (cloudBox, cloudArt) = Box("cloud", "no_atlas/weather/cloudy");
        drops = new Node("drops", Node).PlaceFromCorner(0, 0, Size, Size);
        ShowersIcon.Fall(drops, Size, loops);
        drops.On = false;
        // The parts are complete by now; without play or with reduced motion the sun and the cloud
        // just stand still.
        if (!Stage.InPlay || ReducedMotion.Enabled) return;
        turn = Tween.TurnBy(sunArt.Node, -360, SunSeconds).Ease(Ease.Linear).Loops(-1).BoundTo(Node);
        // Starting at -1 and going to 1 and back keeps the drift centred on the cloud's place.
        cloudArt.Node.X = -Drift;
        loops.Add(turn);
        loops.Add(Tween.MoveX(cloudArt.Node, Drift, DriftSeconds).Ease(Ease.InOutSine).Loops(-1, Loop.ThereAndBack).BoundTo(Node));
    }

    private (Node, Image) Box(string name, string sprite)
    {
        var box = new Node(name, Node).PlaceFromCorner(0, 0, Size, Size);
        return (box, new Node("art", box).Fill().Add(new Image { Sprite = Prefabs.loadSprite(sprite), KeepAspect = true, TakesTaps = false }));
    }

    private static void Put(Node box, Rect at) => box.PlaceFromCorner(at.x, at.y, at.width, at.height);

    private void Glide(Node box, Rect to)
    {
        // Rectangles count y downwards and node positions upwards, hence the minus: the lone
        // cloud's y of -.64 becomes .64, just above the top edge.
        change.Add(Tween.Move(box, new(to.x, -to.y), ChangeSeconds).Ease(Ease.InOutSine).BoundTo(Node));
        change.Add(Tween.Resize(box, to.Size, ChangeSeconds).Ease(Ease.InOutSine).BoundTo(Node));
    }
}
