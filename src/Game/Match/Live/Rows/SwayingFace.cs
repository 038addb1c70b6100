using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A portrait that swells and sways in a moment. Its many layers would be drawn anew for every frame, so that a copy of it
/// is shown as long as its look rests.
/// </summary>
public sealed class SwayingFace : Component
{
    /// <summary>Hair and caps reach out of the frame; a copy is as sharp as the largest that it is shown.</summary>
    private const float Around = 1.3f, Sharp = 1.3f;

    /// <summary>A face is whole some frames after it was made.</summary>
    private const double Settles = .05;

    private Node live = null!;
    private TextureView copy = null!;
    private double restsAt;

    /// <summary>Takes a portrait that stands in the middle of its parent.</summary>
    public static SwayingFace Of(CustomAvatarPrefab face, float size)
    {
        var parent = face.Node.Parent!;
        var live = new Node("live", parent) { Growth = new(size * Around), Position = default };
        face.Node.SetParent(live, keepPlace: false);
        var copy = new Node("copy", parent) { Growth = new(size * Around), Position = default, On = false }.Add(new TextureView { TakesTaps = false });
        var swaying = parent.Add(new SwayingFace { live = live, copy = copy });
        swaying.Changes(0);
        return swaying;
    }

    /// <summary>Shows the face itself while its look changes.</summary>
    public void Changes(float seconds)
    {
        restsAt = Math.Max(restsAt, StageClock.GameTime + seconds + Settles);
        (live.On, copy.Node.On) = (true, false);
    }

    protected override void Step()
    {
        if (copy.Node.On || StageClock.GameTime < restsAt || Pages.Root is not { Width: > 0 } page) return;
        copy.Texture?.Dispose();
        copy.Texture = OffScreen.Draw(live, Stage.AreaSize.X / page.Width * Sharp, Color.Clear);
        copy.Texture.Filter = TextureFilter.Trilinear;
        (live.On, copy.Node.On) = (false, true);
    }

    protected override void Destroyed() => copy.Texture?.Dispose();
}
