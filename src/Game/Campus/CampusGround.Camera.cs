using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Three round buttons zoom in, out and back; a picture that was zoomed in follows the pointer.
public abstract partial class CampusGround
{
    private const float ZoomStep = .5f;

    private Button? zoomOut, zoomIn;

    public float groundZoom { get => left.zoom; private set => left.zoom = value; }

    /// <summary>How far the player pulled the camera from where it would look, in pixels of the art, y down.</summary>
    public Vector2 groundPan { get => left.pan; private set => left.pan = value; }

    /// <summary>How the art lies in the band; whoever stands on the ground goes by it.</summary>
    public StadiumGroundCare.Frame groundFrame { get; private set; }

    public void ZoomIn() => ZoomTo(MathF.Min(look.MaxGroundZoom, groundZoom + ZoomStep));

    public void ZoomOut()
    {
        float to = MathF.Max(1, groundZoom - ZoomStep);
        if (to == 1) ResetView(); else ZoomTo(to);
    }

    public void ResetView()
    {
        groundPan = default;
        ZoomTo(1);
    }

    private void ZoomTo(float zoom)
    {
        groundZoom = zoom;
        ShowCamera();
    }

    private void AddCamera(Node viewport)
    {
        var pan = viewport.Add(new PanView { Pans = () => groundZoom > 1, Zooms = () => false });
        pan.Moved += (from, to, _) =>
        {
            groundPan += (from - to) / groundFrame.s;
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
        // Also for whoever zooms out near an edge.
        var most = MostPan(width, full);
        groundPan = Vector2.Clamp(groundPan, -most, most);
        groundFrame = FrameFor(width, full);
        var (camera, at, s) = (groundFrame.camera, groundFrame.at, groundFrame.s);
        groundLayer.Scale = new(s);
        groundLayer.Position = new(at.X - s * camera.X, s * camera.Y - at.Y);
        zoomOut?.Interactable = groundZoom > 1;
        zoomIn?.Interactable = groundZoom < look.MaxGroundZoom;
    }
}
