/*
 * Blends one drawn look into the next. Change notes the state of the layers, lets draw set the new
 * look at once and puts a ghost of the old state beneath what differs; CrossFade then moves the
 * opacities and settle clears up. The fades list holds ghosts and incoming layers alike, and lasts
 * through a second Change, so that a blend can turn midway.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>From one look to another: every layer that changes fades over a ghost of what it was.</summary>
public sealed partial class CustomAvatarPrefab
{
    private const string GhostName = "was ";

    private sealed record Fade(Image image, float to, bool ghost) { public float from; }

    private readonly record struct Shown(bool active, Sprite? sprite, Color color, Material? material, Sprite? mask)
    {
        public static Shown Of(Image layer) => new(layer.Node.On, layer.Sprite, layer.Color, layer.Material, (layer as MaskedImage)?.Mask);
        public bool Same(Image layer) => layer.Sprite == sprite && layer.Color == color && layer.Material == material;
    }

    [NotCopied] private readonly List<Fade> fades = [];
    private Routine? fading;

    public void Change(CustomAvatar avatar, VornColor jerseyColor, int age, AvatarLook look, float time)
    {
        if (time <= 0 || !IsRunning) { Initialise(avatar, jerseyColor, age, look); return; }
        var before = Layers().ToDictionary(layer => layer, Shown.Of);
        // A fade under way goes on from its present opacity, because the new CrossFade starts its
        // clock at zero.
        foreach (var fade in fades) if (fade.image.Exists) fade.from = fade.image.DrawOpacity;
        draw(avatar, jerseyColor, age, look);
        // A copy, since the loop adds ghosts to the tree that Layers walks.
        foreach (var layer in Layers().ToArray())
        {
            // A layer first made by this draw is not in the map and gets the default, which counts
            // as off.
            var was = before.GetValueOrDefault(layer);
            if (was.active == layer.Node.On && (!layer.Node.On || was.Same(layer))) continue;
            float alpha = layer.DrawOpacity;
            fades.RemoveAll(fade => fade.image == layer);
            if (was.active)
            {
                var ghost = new Node(GhostName + layer.Node.name, layer.Node.Parent).Fill()
                    .Add(was.mask != null ? new MaskedImage { Mask = was.mask } : new Image());
                (ghost.TakesTaps, ghost.Sprite, ghost.Material, ghost.Color, ghost.DrawOpacity) = (false, was.sprite, was.material, was.color, alpha);
                ghost.Node.MoveBefore(layer.Node);
                fades.Add(new(ghost, 0, true) { from = alpha });
            }
            // A layer now off gets full opacity back, ready for the next time it is shown.
            layer.DrawOpacity = layer.Node.On ? 0 : 1;
            if (layer.Node.On) fades.Add(new(layer, 1, false));
        }
        fading?.Stop();
        fading = fades.Count > 0 ? Run(CrossFade(time)) : null;
    }

    /// <summary>
    /// The ground and the hair under a cap are left out and change at once. Leaving out ghosts
    /// keeps them from getting ghosts of their own.
    /// </summary>
    private IEnumerable<Image> Layers() => Node.FindAll<Image>(withOff: true)
        .Where(image => image != ground && !image.Node.name.StartsWith(GhostName, StringComparison.Ordinal) && image.Node.name != CapHairName && image.Node.Parent!.name != CapHairName);

    private IEnumerator CrossFade(float time)
    {
        double start = MotionClock.Now;
        while (true)
        {
            // Halfway, e is .5: a new layer has half its opacity, while a ghost, going by e
            // squared, still has 75% of what it started with.
            float p = (float)Math.Clamp((MotionClock.Now - start) / time, 0, 1), e = 3 * p * p - 2 * p * p * p;
            foreach (var fade in fades)
                // Ghosts leave more slowly at first, so that the face never looks thin.
                if (fade.image.Exists) fade.image.DrawOpacity = fade.from + (fade.to - fade.from) * (fade.ghost ? e * e : e);
            if (p >= 1) break;
            yield return null;
        }
        // Cleared first, so that settle does not stop the routine it is called from.
        fading = null;
        settle();
    }

    /// <summary>Ends a cross-fade at once.</summary>
    public void settle()
    {
        fading?.Stop();
        fading = null;
        foreach (var fade in fades)
        {
            if (!fade.image.Exists) continue;
            if (fade.ghost) fade.image.Node.Destroy(); else fade.image.DrawOpacity = 1;
        }
        fades.Clear();
    }
}
