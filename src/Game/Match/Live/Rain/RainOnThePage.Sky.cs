/*
 * Hangs clouds, their shadows and a shade at the top over the field, and moves them by how near
 * the rain is. Sky sets the wanted values near and rainy and has SkyUp build the nodes if they are
 * missing; PaintSky draws from shownNear and shownRainy, which start at 0 with each new sky.
 * BuildSky takes the cloud pictures from RainClouds and DropSky gives them back, with holdsClouds
 * keeping the two in balance.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Clouds that slide in over the field before the rain, push further in while it falls, and leave.</summary>
public sealed partial class RainOnThePage
{
    private const float SHADOW_X = .1f, SHADOW_Y = .16f, BODY_ALPHA = .62f, RAIN_BODY_ALPHA = .72f, SHADOW_ALPHA = .15f, RAIN_SHADOW_ALPHA = .2f, SLIDE = 44, SLIDE_TOP = 46, PUSH = 12,
        KEEPS_OFF = 36, SHADE_TALL = 400, SHADE_ALPHA = .35f, RAIN_SHADE_ALPHA = .35f;

    private static readonly Vector2 DRIFT = new(7, -2);
    private static readonly Color CLOUD_SHADOW = Color.Bytes(11, 19, 25);

    /// <summary>
    /// PaintSky slides the outer node and sways drift inside it, so the two motions add up without
    /// knowing of each other.
    /// </summary>
    private sealed record CloudView(Node node, Node drift, FadeGroup fade, TextureView body, TextureView shadow);

    private readonly List<CloudView> clouds = [];
    private Node? skyPage, sky;
    private readonly List<TextureView> shades = [];
    private TextureView shadeLook = null!;
    private bool holdsClouds;
    private float near, rainy, shownNear, shownRainy;

    /// <summary>Extra light on the clouds, from lightning.</summary>
    private float lit;

    /// <param name="value">How much cloud is near, 0 to 1; above 1 it rains.</param>
    public void Sky(float value)
    {
        (near, rainy) = (MathF.Min(value, 1), value > 1 ? 1 : 0);
        // A value of .6 has given near .6 and rainy 0, and 1.2 gives 1 and 1; exactly 1 is full
        // cloud without rain.
        SkyUp();
    }

    private void SkyUp()
    {
        // Both the sky and its page must still exist, or it is built anew. If no page with a field
        // band is found, nothing happens and a later call can try again.
        if (near <= 0 || (sky is { Exists: true } && skyPage is { Exists: true })) return;
        if (ux.Find<FieldFirstPage>(withOff: true) is { fieldBand: { } band } page) BuildSky(page.page, band);
    }

    private void BuildSky(Node page, Node band)
    {
        // Has to come before Take, so that pictures held for an older sky are released and its
        // clouds leave the list.
        DropSky();
        skyPage = page;
        sky = new Node("rain_sky", page).Fill();
        sky.MoveAfter(band);
        float beside = RainBeyond.Beside(sky.Rect);
        sky.Add(new RectClip { Padding = new(-beside, 0, -beside, 0) });
        var shade = new Node("shade", sky) { AnchorMin = new(0, 1), AnchorMax = new(1), Pivot = new(.5f, 1), OffsetMin = new(0, -SHADE_TALL), OffsetMax = default };
        shadeLook = shade.Add(new TextureView { Texture = RainClouds.Shade, Color = Color.White.WithAlpha(0), TakesTaps = false });
        shades.Clear();
        for (int way = -1; way <= 1 && beside > 0; way += 2)
        {
            // The left side is the right one mirrored: way -1 anchors it at the page's left edge
            // and its scale of -1 makes it reach outwards. Where the page fills the window, beside
            // is 0 and no sides are made.
            var side = new Node("shade beside", sky) { Anchor = new((way + 1) / 2f, 1), Pivot = new(0, 1), Growth = new(beside, SHADE_TALL), Position = default, Scale = new(way, 1) };
            shades.Add(side.Add(new TextureView { Texture = RainClouds.ShadeBeside, Color = Color.White.WithAlpha(0), TakesTaps = false }));
        }
        var line = new Node("clouds", sky) { AnchorMin = new(0, 1), AnchorMax = new(1), Pivot = new(.5f, 1), OffsetMin = default, OffsetMax = default };
        ReachScreenTop.On(sky, line);

        var pictures = RainClouds.Take();
        holdsClouds = true;
        for (int i = 0; i < RainClouds.CLOUDS.Length; i++)
        {
            var cloud = RainClouds.CLOUDS[i];
            // Side -1, 0 or 1 anchors the cloud at the left edge, the middle or the right edge.
            // Its position is left to PaintSky.
            var node = new Node("cloud_" + i, line) { Anchor = new((cloud.side + 1) / 2f, 1), Pivot = new(0, 1), Growth = new(cloud.w, RainClouds.TALL * cloud.w) };
            var drift = new Node("drift", node) { Anchor = new(0, 1), Pivot = new(0, 1), Growth = node.Growth, Position = default };
            // Added before the body so that it lies beneath it, moved right and down by a share of
            // the width: 20 and 32 units for a cloud 200 wide.
            var shadow = Picture("shadow", drift, pictures[i], CLOUD_SHADOW, new Vector2(SHADOW_X, -SHADOW_Y) * cloud.w);
            shadow.Material = SilhouetteMaterial.Shared;
            var body = Picture("body", drift, pictures[i], Color.White, default);
            clouds.Add(new(node, drift, node.Add(new FadeGroup { TakesTaps = false }), body, shadow));
        }
        // Starting from nothing lets a rebuilt sky slide in again; the paint that follows sets the
        // first positions and switches the sky off until shownNear rises.
        shownNear = shownRainy = 0;
        PaintSky();

        static TextureView Picture(string name, Node parent, Texture texture, Color colour, Vector2 at) =>
            new Node(name, parent)
            {
                Anchor = new(0, 1), Pivot = new(0, 1), Growth = new Vector2(texture.Width, texture.Height) / RainClouds.PIXELS, Position = at + new Vector2(-RainClouds.MARGIN, RainClouds.MARGIN),
            }.Add(new TextureView { Texture = texture, Color = colour, TakesTaps = false });
    }

    private void PaintSky()
    {
        if (sky == null) return;
        // Until play stops nobody on the field is hidden.
        float away = 1 - shownNear, rain = Math.Clamp(shownRainy, 0, 1), push = float.Lerp(-KEEPS_OFF, PUSH, rain);
        for (int i = 0; i < clouds.Count; i++)
        {
            var (cloud, view) = (RainClouds.CLOUDS[i], clouds[i]);
            // Clouds at the sides come in from their own edge, the middle ones from above. For a
            // left cloud the offset from x is -80 when away, -36 when near and 12 in full rain;
            // the right is its mirror.
            view.node.Position = cloud.side switch
            {
                < 0 => new(cloud.x - SLIDE * away + push, -cloud.y),
                > 0 => new(-cloud.x - cloud.w + SLIDE * away - push, -cloud.y),
                _ => new(cloud.x, -cloud.y + SLIDE_TOP * away - push),
            };
            view.fade.Opacity = MathF.Min(1, 2 * shownNear);
            // There and back, each cloud at its own pace.
            double round = Now / (7 + 1.5 * (i % 4)) % 2;
            // One way takes 7, 8.5, 10 or 11.5 seconds by index. For cloud 1 at 12.75 seconds,
            // round is 1.5, so it is halfway back, at (3.5, -1).
            view.drift.Position = RainGround.Smooth(0, 1, (float)(round <= 1 ? round : 2 - round)) * DRIFT;
            view.body.Color = Color.White.WithAlpha(lit + BODY_ALPHA + (RAIN_BODY_ALPHA - BODY_ALPHA) * rain);
            view.shadow.Color = CLOUD_SHADOW.WithAlpha(SHADOW_ALPHA + (RAIN_SHADOW_ALPHA - SHADOW_ALPHA) * rain);
        }
        float shade = SHADE_ALPHA * shownNear;
        // Rain draws the shade from its cloud value towards the rain value: shownNear .5 gives
        // .175, and half rain lifts that to .2625.
        shadeLook.Color = Color.White.WithAlpha(shade + (RAIN_SHADE_ALPHA - shade) * rain);
        foreach (var side in shades) side.Color = shadeLook.Color;
        sky.On = shownNear > .001f;
    }

    private void DropSky()
    {
        sky?.Destroy();
        sky = null;
        clouds.Clear();
        // Only a sky that took the pictures releases them, so a second call gives nothing back
        // twice.
        if (holdsClouds) RainClouds.Release();
        holdsClouds = false;
    }

    /// <summary>Where lightning leaves a cloud, from the page's upper left corner, y down.</summary>
    public static Vector2 CloudMiddle(int index, float width)
    {
        var cloud = RainClouds.CLOUDS[index];
        // The same left edge as in PaintSky, but without slide, push and drift. On a page 400
        // wide, a right cloud with x 20 and w 100 starts at 280, so its middle is at 330.
        float left = cloud.side switch { < 0 => cloud.x, > 0 => width - cloud.x - cloud.w, _ => width / 2 + cloud.x };
        return new(left + .5f * cloud.w, cloud.y + .37f * cloud.w);
    }
}
