using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What lies on the ground for a while: the level before, fading; a line around the stands that a level adds; the prepared pitch.
public sealed partial class StadiumCameraView
{
    public const float BuildInSeconds = UpgradeBuilders.SECONDS;
    private const float StepSeconds = .9f, FlashSeconds = 2.6f, RevealSeconds = 1;

    /// <summary>Greyer and darker on a poor pitch, for the five tiers.</summary>
    private static readonly (float Saturation, float Brightness)[] PitchLooks = [(.55f, .84f), (.75f, .93f), (.95f, 1), (1.1f, 1.05f), (1.25f, 1.1f)];

    /// <summary>Where the pitch lies in the picture, y down.</summary>
    private static readonly Rect Strip = new(820.8f, 540.828f, 86.4f, 7.569f);

    private readonly TextureView pitchSurface, outline;
    private string? surfaceShown;
    private int previewLevel, highlightLevel;
    private double buildInStart = -1, stepStart = -1, highlightStarted = -1, pitchRevealStart = -1;

    // ---- the level before -----------------------------------------------------------------------

    public bool IsBuildingIn => buildInStart >= 0;

    /// <summary>Seconds since the builders came, -1 when there are none.</summary>
    public float BuildInTime => IsBuildingIn ? (float)(MotionClock.Now - buildInStart) : -1;

    private void LayOldGround()
    {
        (old.Node.On, old.Opacity) = (true, 1);
        stepStart = MotionClock.Now;
    }

    /// <summary>The level shown was just paid for: what stood there before gives way while the builders work.</summary>
    /// <param name="from">The level before.</param>
    public void BuildIn(int from)
    {
        EndBuildIn();
        // He sees what he paid for, and not the corner that he had zoomed in on before.
        if (own is { } mine) own = mine with { Camera = Opening, Most = MostZoom };
        if (ReducedMotion.Enabled || Level != from + 1 || IsLoading) return;
        // It is there, unless the player looked further ahead meanwhile.
        if (old.Level != from)
        {
            if (ClubGround.Load(from) is not { } picture) return;
            old.Fill(from, picture);
        }
        (old.Node.On, old.Opacity) = (true, 1);
        LoadHighlight(Level);
        buildInStart = MotionClock.Now;
    }

    private void EndBuildIn()
    {
        if (!old.Node.On) return;
        (stepStart, buildInStart, old.Node.On) = (-1, -1, false);
        if (previewLevel == 0) ReleaseHighlight();
    }

    // ---- what a level adds ------------------------------------------------------------------------

    /// <param name="level">0 for none.</param>
    /// <param name="outlined">The new stands flash once.</param>
    public void SetUpgradePreview(int level, bool outlined)
    {
        if (level == previewLevel) return;
        if (level > 0 && IsBuildingIn) EndBuildIn();
        (previewLevel, highlightStarted) = (level, -1);
        // The builders keep the line around their work.
        if (IsBuildingIn) return;
        ReleaseHighlight();
        if (level < 2 || !outlined) return;
        LoadHighlight(level);
        if (level == Level) BeginFlash();
    }

    private void BeginFlash() => highlightStarted = MotionClock.Now;

    private void LoadHighlight(int level)
    {
        if (level != highlightLevel)
        {
            ReleaseHighlight();
            outline.Texture = Resources.Texture($"Stadium/UI/upgrade-level-{level:00}");
            highlightLevel = level;
            var box = StadiumOutlines.Load()?.Box(level) ?? new(0, 0, PictureWidth, PictureHeight);
            outline.Node.PlaceFromCorner(box.x, box.y, box.width, box.height);
        }
        outline.DrawOpacity = 0;
        outline.Node.On = outline.Texture != null;
    }

    private void ReleaseHighlight()
    {
        outline.Node.On = false;
        if (outline.Texture is { } texture) Resources.Release(texture);
        (outline.Texture, highlightLevel) = (null, 0);
    }

    // ---- each frame -----------------------------------------------------------------------------

    private void AnimateOverlays()
    {
        if (pitchRevealStart >= 0)
        {
            pitchSurface.DrawOpacity = Blend.Smooth((float)(MotionClock.Now - pitchRevealStart) / RevealSeconds);
            if (pitchSurface.DrawOpacity >= 1) pitchRevealStart = -1;
        }
        if (IsBuildingIn)
        {
            float t = BuildInTime;
            old.Opacity = UpgradeBuilders.OldOpacity(t, BuildInSeconds);
            outline.DrawOpacity = UpgradeBuilders.Glow(t, BuildInSeconds);
            if (t >= BuildInSeconds) EndBuildIn();
            return;
        }
        if (stepStart >= 0)
        {
            float t = (float)(MotionClock.Now - stepStart) / StepSeconds;
            old.Opacity = 1 - Blend.Smooth(t);
            if (t >= 1) EndBuildIn();
        }
        if (!outline.Node.On) return;
        float share = highlightStarted < 0 ? 0 : (float)(MotionClock.Now - highlightStarted) / FlashSeconds;
        outline.DrawOpacity = ReducedMotion.Enabled ? 1 : share < .65f ? Blend.Smooth(share / .12f) : 1 - Blend.Smooth((share - .65f) / .35f);
        if (share >= 1) outline.Node.On = false;
    }

    // ---- the pitch ------------------------------------------------------------------------------

    /// <param name="edit">Close to the pitch, where nothing can be moved.</param>
    /// <param name="tier">Of the ground's pitch, 1 to 5.</param>
    public void SetPitch(bool edit, PitchConditions surface, int tier)
    {
        pitch = edit;
        var (saturation, brightness) = PitchLooks[Math.Clamp(tier, 1, PitchLooks.Length) - 1];
        pitchSurface.Material ??= Material.Muted(saturation, brightness);
        pitchSurface.Material.Set("_Saturation", saturation).Set("_Brightness", brightness);
        string name = StadiumPitchPicture.Surface(surface);
        if (name == surfaceShown) return;
        surfaceShown = name;
        // The card shows the pitch upright, with a margin; on the ground it lies on its side.
        const float WIDTH = 197, LEFT = 27, RIGHT = 170, TOP = 27, GREEN_LONGER = 1;
        float height = 480 + (name == "green" ? GREEN_LONGER : 0), foot = height - TOP;
        pitchSurface.Texture = Resources.Texture("Stadium/UI/pitch-" + name);
        pitchSurface.Window = new(LEFT / WIDTH, 1 - foot / height, (RIGHT - LEFT) / WIDTH, (foot - TOP) / height);
        pitchSurface.Node.Place(Strip.Centre.X - Strip.height / 2, Strip.Centre.Y - Strip.width / 2, Strip.height, Strip.width).Turn = 90;
    }

    /// <summary>The new surface comes in over the old one.</summary>
    public void BeginPitchReveal() => pitchRevealStart = ReducedMotion.Enabled ? -1 : MotionClock.Now;

    public void EndPitchReveal() => (pitchRevealStart, pitchSurface.DrawOpacity) = (-1, 1);
}
