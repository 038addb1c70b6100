using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The club's ground from the side, to look around in. All that stands on it is laid out in the picture's own units,
/// y down; the camera moves and scales the whole. What people do on the ground is drawn over it, by
/// <see cref="Framing"/>. The camera is in StadiumCameraView.Camera.cs; what lies on the ground in .Overlays.cs and .Boards.cs.
/// </summary>
public sealed partial class StadiumCameraView : Component, IGroundView
{
    /// <summary>Of every level's picture, in its own units.</summary>
    public const float PictureWidth = 1440, PictureHeight = 1120;

    private const double Patience = .3;
    private static readonly Color Meadow = Color.Hex("#536D3C");

    private readonly Node geometry = new Node("Stadium models") { On = false }.PlaceFromCorner(0, 0, PictureWidth, PictureHeight);

    /// <summary>The level shown, and the one before it, which may come back.</summary>
    private GroundSheet ground, old;
    private Coming? coming;

    /// <summary>A level without a picture; nobody asks for it again.</summary>
    private int missing;

    /// <summary>The level after the one shown: a player who looks at it shouldn't wait.</summary>
    private LevelArt.Request? ahead;

    public StadiumCameraView()
    {
        (overview, overviewSize, maximumZoom) = left.at;
        (ground, old) = (new("Stadium render", geometry), new("Old stadium render", geometry));
        pitchSurface = new Node("Pitch surface", geometry).Add(new TextureView { TakesTaps = false });
        outline = new Node("Changed stand outline", geometry) { On = false }.Add(new TextureView { TakesTaps = false });
        boardRing = new Node("Boards", geometry).PlaceFromCorner(0, 0, PictureWidth, PictureHeight);
    }

    /// <summary>A level's picture has arrived and is shown.</summary>
    public event Action? Loaded;

    /// <summary>A tap on the ground, from the view's upper left corner, y down.</summary>
    public event Action<Vector2>? Tapped;

    /// <summary>0 until the first picture is there.</summary>
    public int Level => ground.Level;

    public bool IsLoading => coming != null;

    /// <summary>A picture takes so long that the player sees himself wait; most are there at once.</summary>
    public bool IsAwaited => coming is { } here && StageClock.RealTime - here.AskedAt > Patience;

    private sealed record Coming(int Level, bool Fades, LevelArt.Request Picture, double AskedAt);

    protected override void Created()
    {
        geometry.SetParent(Node, keepPlace: false);
        geometry.MoveFirst();
        Node.Add(new Image { Color = Meadow });
        Node.Add<RectClip>();
        pan = Node.Add(new PanView { Pans = () => !pitch, Zooms = () => !pitch });
        pan.Moved += (before, after, factor) =>
        {
            Gesture(before - size / 2, after - size / 2, factor);
            follows |= factor == 1 || pan.IsHeld;
        };
        pan.Tapped += point => { if (!pitch) Tapped?.Invoke(point); };
    }

    protected override void SwitchedOn() => Stage.BeforeDrawing += RenderFrame;

    protected override void SwitchedOff() => Stage.BeforeDrawing -= RenderFrame;

    protected override void Destroyed()
    {
        left.at = own ?? (overview, overviewSize, maximumZoom);
        StopLoading();
        ahead?.Cancel();
        ground.LetGo();
        old.LetGo();
    }

    // ---- levels -------------------------------------------------------------------------------

    /// <summary>Shows a level as soon as its picture is there; the one before it stays until then.</summary>
    /// <param name="fade">The old picture fades out over the new one.</param>
    public void ShowLevel(int level, bool fade = false)
    {
        level = Math.Clamp(level, 1, Stadium.MAX_STADIUM_SIZE);
        if (level == coming?.Level) return;
        StopLoading();
        if (level == Level || level == missing) return;
        EndBuildIn();
        fade &= !ReducedMotion.Enabled;
        if (level == old.Level) { Turn(fade); return; }
        coming = new(level, fade, ClubGround.LoadAsync(level), StageClock.RealTime);
        TakeWhatCame();
    }

    private void StopLoading()
    {
        coming?.Picture.Cancel();
        coming = null;
    }

    protected override void Step() => TakeWhatCame();

    private void TakeWhatCame()
    {
        if (coming is not { Picture.isDone: true } here) return;
        coming = null;
        if (here.Picture.texture is not { } picture)
        {
            Log.Error("Missing stadium texture " + here.Level);
            missing = here.Level;
            // What waits for the ground must not wait for ever.
            EndFitting();
            return;
        }
        Log.Info($"[Stadium] Level {here.Level} texture {picture.Width}x{picture.Height}");
        old.Fill(here.Level, picture);
        Turn(here.Fades);
    }

    /// <summary>The sheet below comes up; the one that was shown fades out over it, or goes.</summary>
    private void Turn(bool fade)
    {
        (ground, old, geometry.On) = (old, ground, true);
        old.Node.MoveAfter(ground.Node);
        (ground.Node.On, ground.Opacity) = (true, 1);
        if (fade && old.Level > 0) LayOldGround(); else old.Node.On = false;
        Tween.After(PlacesAhead.Breather, LookAhead).RealTime().BoundTo(Node);
        if (Level == previewLevel) BeginFlash();
        Loaded?.Invoke();
    }

    private void LookAhead()
    {
        ahead?.Cancel();
        ahead = Level < Stadium.MAX_STADIUM_SIZE ? ClubGround.LoadAsync(Level + 1) : null;
    }
}
