using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The ground of one of the club's places, in a band under its page's banner: the picture with its camera
/// (CampusGround.Camera.cs), the grip that slides it away (CampusGround.Band.cs) and the builders after an upgrade
/// (CampusGround.BuildIn.cs). It lives on the page's root and outlasts the page's rebuilds, so that the player
/// finds it as he left it. What makes it one place rather than another is in its <see cref="CampusLook"/> and
/// the methods that a place answers for itself.
/// </summary>
/// <example><code>
/// ground = root.Add(new TrainingGround { Rebuild = Rebuild });
/// ...
/// ground.BuildGround(content, width, full: 286, level, preview: false, withGrip: true);
/// AddRows(ground.Below);          // whatever stands under the band moves with its lower edge
/// ground.EndBelow(height: 420);
/// </code></example>
public abstract partial class CampusGround : Component
{
    private static readonly Color Grass = Color.Hex("#A2C16C"), Unavailable = Color.Hex("#373B37");
    private static readonly Color NameShadow = Color.Black.WithAlpha(160 / 255f);
    private const float NameLeft = 12, ButtonsRoom = 150;

    /// <summary>How the player left it, for when he comes back to the page.</summary>
    private sealed class Left
    {
        public bool hidden;
        public float zoom = 1;
        public Vector2 pan;

        /// <summary>The level that the club may buy and that he looks at, or 0; and where he looked before.</summary>
        public int ahead;
        public (float zoom, Vector2 pan) own;
    }

    private readonly Left left = Scene.Kept(() => new Left());
    protected readonly CampusLook look;
    private float width, full;

    /// <summary>A picture turned out not to be there. The page says so once, and asks again when it is next drawn.</summary>
    private bool isMissing;

    protected CampusGround(CampusLook look) => (this.look, slide) = (look, new(!left.hidden));

    /// <summary>Draws the page anew; after a slide, and to ask for missing pictures again.</summary>
    public Action Rebuild = () => { };

    /// <summary>The title lies over the picture while there is one.</summary>
    public TopBannerPrefab? Banner;

    /// <summary>The rectangle through which the picture is seen; none while the band is slid away.</summary>
    public Node? groundViewport { get; private set; }

    public Node? groundContent { get; private set; }

    /// <summary>The art itself, one u for each of its pixels; the camera moves and scales it.</summary>
    public Node? groundLayer { get; private set; }

    /// <summary>Holds what stands under the band.</summary>
    public Node Below { get; private set; } = null!;

    protected int Level { get; private set; }

    protected bool IsPreview { get; private set; }

    /// <summary>The part of the band that the title's strip covers.</summary>
    public float BarInset => Banner is { Exists: true, Node.On: true } ? TopBannerPrefab.StripHeight * TopBannerPrefab.Scale(Banner.Node) : 0;

    /// <summary>How tall the open band is on a page.</summary>
    public float FullHeight(float pageHeight) => Math.Clamp(pageHeight * look.PageShare, 220, 360);

    /// <param name="page">Holds nothing else yet.</param>
    /// <param name="preview">Shows a level that the club may buy.</param>
    public void BuildGround(Node page, float width, float full, int level, bool preview, bool withGrip)
    {
        (this.page, this.width, this.full, Level, IsPreview) = (page, width, full, level, preview);
        LookAhead(preview ? level : 0);
        groundViewport = groundContent = groundLayer = null;
        (zoomOut, zoomIn, fresh, glow) = (null, null, null, null);
        hasGrip = withGrip;
        if (!withGrip) slide.End();
        // What the page held is gone, and the builders stand in the next picture where they were.
        buildInOld.Clear();
        if (!IsCollapsed) DrawGround();
        if (Banner != null) Banner.overArt = !IsCollapsed;
        if (withGrip) BuildGrip();
        Below = new Node("below the ground", page).PlaceFromCorner(0, Bottom, width, 0);
        // The picture's last row of pixels shines through where the page stands between two.
        if (!IsCollapsed) SuperOverDraw.Fill("seam", Below, SuperOverDraw.Page, 0, -1, width, 2);
    }

    /// <summary>Says how much stands under the band, so that the page can be scrolled to its end.</summary>
    public void EndBelow(float height)
    {
        Below.Height = height;
        FitPage();
    }

    /// <summary>A level that the club may buy is seen whole; afterwards the player looks where he looked before.</summary>
    private void LookAhead(int level)
    {
        if (level == left.ahead) return;
        if (left.ahead == 0) left.own = (left.zoom, left.pan);
        (left.zoom, left.pan) = level > 0 ? (1, default) : left.own;
        left.ahead = level;
    }

    private void DrawGround()
    {
        float shown = full * Open;
        groundViewport = new Node(look.Name, page).PlaceFromCorner(0, 0, width, shown);
        groundViewport.MoveFirst();
        var land = groundViewport.Add(new Image { Color = Grass });
        groundViewport.Add<RectClip>();
        groundContent = new Node("ground content", groundViewport).PlaceFromCorner(0, shown - full, width, full);
        groundLayer = new Node("ground layers", groundContent).PlaceFromCorner(0, 0, look.Art.X, look.Art.Y);
        bool drawn = !isMissing && DrawLevels();
        isMissing = false;
        if (!drawn)
        {
            groundLayer.Destroy();
            groundLayer = null;
            if (!Apologise(groundContent, width, full / 2)) { land.Color = Unavailable; return; }
        }
        float fade = look.Fade(full);
        if (BarInset <= 0) Fade(0, fade, false);
        Fade(full - fade, fade, true);
        DrawName();
        AddCamera(groundViewport);
        ShowCamera();
    }

    /// <summary>Hangs a picture of the ground's folder; without one that <paramref name="matters"/> there is no ground to see.</summary>
    /// <param name="atOnce">Its first frame must be whole: it doesn't wait for workers.</param>
    protected Node Picture(Node layer, string name, bool atOnce, Color? tone = null, bool matters = false)
    {
        var node = new Node(name, layer).Fill();
        node.Add(new LevelPicture($"{look.Folder}/{name}", atOnce, tone ?? Color.White, () =>
        {
            if (!matters) return;
            isMissing = true;
            Rebuild();
        }));
        return node;
    }

    private void Fade(float y, float height, bool bottom) =>
        SuperOverDraw.Place(new Node("ground fade", groundContent!), 0, y, width, height).Add(new TrainingGroundFade { bottom = bottom, Color = SuperOverDraw.Page });

    private void DrawName()
    {
        var name = SuperOverDraw.Words("ground name", groundContent!, NameOf(Level), 18, IsPreview ? SuperOverDraw.Gold : Color.White);
        SuperOverDraw.Place(name.Node, NameLeft, full - look.NameUp, width - ButtonsRoom, look.NameHeight);
        YouthAcademyUIFactory.FitGroundName(name, NameLeft, width);
        name.Node.Add(new Shadow { Offset = new(1, -1), Color = NameShadow });
    }

    // ---- what each place answers for itself ----------------------------------------------------------

    protected abstract string NameOf(int level);

    /// <summary>Hangs the pictures of a level into a node; false when there are none.</summary>
    protected abstract bool DrawLevel(Node layer, int level, bool atOnce);

    /// <summary>Says that there is no picture. False leaves out name and camera, too.</summary>
    protected abstract bool Apologise(Node content, float width, float middle);

    /// <summary>Where the camera stands for the present zoom and pan.</summary>
    protected abstract StadiumGroundCare.Frame FrameFor(float width, float height);

    /// <summary>How far the camera can be pulled to either side, at the present zoom, before there is nothing to see.</summary>
    protected abstract Vector2 MostPan(float width, float height);

    protected abstract UpgradeBuilders.Site? SiteOf(int level);
}

/// <summary>The numbers of one place's ground. Lengths are u.</summary>
/// <param name="Name">Of its node.</param>
/// <param name="Folder">Of its pictures.</param>
/// <param name="Art">Pixels of the picture, one u each at the scale 1.</param>
/// <param name="PageShare">What the open band takes of the page.</param>
/// <param name="MaxGroundZoom">The smallest zoom is 1.</param>
/// <param name="NameUp">From the band's lower edge.</param>
/// <param name="ButtonsUp">From the band's lower edge and from its right.</param>
/// <param name="Fade">Height of the fades, by the band's.</param>
/// <param name="Dash">Pixels of the art to one unit of an outline, by the band's width.</param>
public sealed record CampusLook(string Name, string Folder, Vector2 Art, float PageShare, float MaxGroundZoom,
    float NameUp, float NameHeight, float ButtonsUp, Func<float, float> Fade, Func<float, float> Dash);
