/*
 * Animates the headgear layer dropping onto the head and bouncing once. DropCap starts the Drop
 * routine, which keeps the resting place in dropHome, and stopDrop puts the layer back when the
 * run is cut short. The falling flag tells a redraw in the meantime to leave the hair under the
 * cap unmasked.
 */
using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A newly won leader's cap falls onto the head.</summary>
public sealed partial class CustomAvatarPrefab
{
    private const float DropFall = .42f, DropSettle = .22f, DropFrom = .5f;

    private Routine? dropping;
    private Vector2 dropHome;
    private Sprite? droppingSprite;
    private bool falling;

    public void DropCap()
    {
        if (!headgear.Node.On || !IsRunning || ReducedMotion.Enabled) return;
        // Stopping first puts the cap back home; Drop would otherwise take a place in mid-air as
        // dropHome.
        if (dropping != null) stopDrop();
        droppingSprite = headgear.Sprite;
        dropping = Run(Drop());
    }

    private IEnumerator Drop()
    {
        var cap = headgear.Node;
        dropHome = cap.Position;
        float h = cap.Height;
        // Has to come before the first move, as the box is taken from the cap's present place.
        clipCap(true);
        falling = true;
        MaskCapHair(false);
        for (double start = MotionClock.Now; ;)
        {
            float p = (float)Math.Clamp((MotionClock.Now - start) / DropFall, 0, 1);
            // From .5 h above home the cap speeds up with p squared and ends .03 h below it.
            cap.Position = dropHome + new Vector2(0, DropFrom * h - p * p * (.03f + DropFrom) * h);
            headgear.DrawOpacity = Math.Clamp(p / .3f, 0, 1);
            if (p >= 1) break;
            yield return null;
        }
        falling = false;
        MaskCapHair(true);
        for (double start = MotionClock.Now; ;)
        {
            float p = (float)Math.Clamp((MotionClock.Now - start) / DropSettle, 0, 1);
            // Picks up at -.03, where the fall ended, rises to .04 at p = .45 and sinks to 0 at p
            // = 1.
            float lift = p < .45f ? p / .45f * .07f - .03f : .04f - (p - .45f) / .55f * .04f;
            cap.Position = dropHome + new Vector2(0, lift * h);
            if (p >= 1) break;
            yield return null;
        }
        cap.Position = dropHome;
        clipCap(false);
        dropping = null;
    }

    /// <summary>
    /// Only for a drop under way, since dropHome is set by Drop.
    /// </summary>
    private void stopDrop()
    {
        dropping?.Stop();
        dropping = null;
        falling = false;
        headgear.Node.Position = dropHome;
        headgear.DrawOpacity = 1;
        clipCap(false);
        MaskCapHair(true);
    }

    /// <summary>A falling cap shows only inside the box in which it will rest, not over the card above the face.</summary>
    private void clipCap(bool on)
    {
        if (!on) { headgear.Clip = null; return; }
        if (headgear.Node.Above<RectClip>() != null || headgear.Node.Above<Canvas>() == null) return;
        var root = headgear.Node.Root;
        var home = headgear.Node.Rect;
        headgear.Clip = Rect.Between(headgear.Node.PointIn(root, home.Min), headgear.Node.PointIn(root, home.Max));
    }
}
