using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Three round buttons zoom in, out and back; a picture that was zoomed in follows the pointer.
public abstract partial class CampusGround
{
    private const float ZoomStep = .5f;

    private Button? zoomOut, zoomIn;

    public float groundZoom { get => left.zoom; protected set => left.zoom = value; }

    /// <summary>How far the player pulled the picture from where the camera would look.</summary>
    public Vector2 groundPan { get => left.pan; protected set => left.pan = value; }

    /// <summary>How the art lies in the band; whoever stands on the ground goes by it.</summary>
    public StadiumGroundCare.Frame groundFrame { get; private set; }

    public virtual void ZoomIn() => ZoomTo(MathF.Min(look.MaxGroundZoom, groundZoom + ZoomStep));

    public virtual void ZoomOut()
    {
        float to = MathF.Max(1, groundZoom - ZoomStep);
        if (to == 1) ResetView(); else ZoomTo(to);
    }

    public virtual void ResetView()
    {
        groundPan = default;
        ZoomTo(1);
    }

    protected void ZoomTo(float zoom)
    {
        groundZoom = zoom;
        ShowCamera();
    }

    private void AddCamera(Node viewport)
    {
        var pan = viewport.Add(new PanView { Pans = () => groundZoom > 1, Zooms = () => false });
        pan.Moved += (from, to, _) =>
        {
            groundPan = Panned(new(to.X - from.X, from.Y - to.Y), width, full);
            ShowCamera();
        };
        float y = full - look.ButtonsUp, x = width - look.ButtonsUp;
        zoomOut = GroundControls.CameraButton(groundContent!, "zoom out", "camera-zoom-out", x - 88, y, ZoomOut);
        zoomIn = GroundControls.CameraButton(groundContent!, "zoom in", "camera-zoom-in", x - 44, y, ZoomIn);
        GroundControls.CameraButton(groundContent!, "reset centre view", "camera-reset", x, y, ResetView);
    }

    private void ShowCamera()
    {
        if (groundLayer == null) return;
        groundFrame = FrameFor(width, full);
        var (camera, at, s) = (groundFrame.camera, groundFrame.at, groundFrame.s);
        groundLayer.Scale = new(s);
        groundLayer.Position = new(at.X - s * camera.X, s * camera.Y - at.Y);
        zoomOut?.Interactable = groundZoom > 1;
        zoomIn?.Interactable = groundZoom < look.MaxGroundZoom;
    }
}
