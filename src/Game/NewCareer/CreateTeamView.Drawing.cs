/*
 * Lends other pages thin forwards to SuperOverDraw and TimingCurve, three model players, and two
 * pieces with logic of their own: dressing a slot and reading a key table. The Dress overloads for
 * a model or a real player end in the one that takes a look; it builds a new portrait on top of
 * the slot. Rise then uncovers it, or ClearBelow removes the older ones at once. Key turns
 * progress into a value and leaves the curve to its caller.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What other pages borrow from this one: placing things, dressing cartoon players, and its eases.</summary>
public sealed partial class CreateTeamView
{
    public const float DressTime = .36f;

    /// <summary>The players who model a club's colours where no real ones are meant.</summary>
    public static readonly (CustomAvatar look, int age)[] Players =
    [
        (Look("#D69E78", "#201000", "avatar/hair/hairs_3", "avatar/beard/beard_12", null, "avatar/lashes/lashes_4", "avatar/nose/nose_3", "avatar/mouth/mouth_3"), 23),
        (Look("#B48462", "#141414", null, "avatar/beard/beard_6", "avatar/stash/stash_1", "avatar/lashes/lashes_1", "avatar/nose/nose_1", "avatar/mouth/mouth_2"), 29),
        (Look("#8A5A3C", "#141414", "avatar/hair/hairs_7", "avatar/beard/beard_1", "avatar/stash/stash_1", "avatar/lashes/lashes_6", "avatar/nose/nose_4", "avatar/mouth/mouth_4"), 31),
    ];

    public static Node Rect(string name, Node? parent) => SuperOverDraw.Rect(name, parent);

    public static Node Place(Node node, float x, float y, float width, float height) => SuperOverDraw.Place(node, x, y, width, height);

    public static Image Picture(string name, Node parent, Sprite? sprite) => SuperOverDraw.Picture(name, parent, sprite);

    public static SButton Pressable(Image image, float pressed) => SuperOverDraw.Pressable(image, pressed);

    public static CustomAvatar Look(string skin, string hairColour, string? hair, string? beard, string? stash, string? lashes, string? nose, string? mouth) => new()
    {
        skinColor = new VornColor(skin), hairColor = new VornColor(hairColour), hair = hair, beard = beard, stash = stash, lashes = lashes, nose = nose, mouth = mouth,
    };

    // ---- dressing ------------------------------------------------------------------------------

    public static void Dress(Component host, Node slot, int player, VornColor jersey, float size, bool animate) =>
        Dress(host, slot, Players[player].look, Players[player].age, default, jersey, size, animate);

    public static void Dress(Component host, Node slot, Player player, VornColor jersey, float size, bool animate) =>
        Dress(host, slot, player.profile.getCustomAvatar(), player.age, default(AvatarLook).WithInjury(player.injuryStatus), jersey, size, animate);

    /// <summary>Shows a player in a slot. A new shirt rises over the old one while he stands still.</summary>
    public static void Dress(Component host, Node slot, CustomAvatar look, int age, AvatarLook mood, VornColor jersey, float size, bool animate)
    {
        // With reduced motion the new shirt replaces the old one in a single step.
        animate &= !ReducedMotion.Enabled;
        // The clip spans the slot's width and stands on its lower edge, so its height alone
        // decides how much shows. Animated, it starts at height 0, which hides the portrait.
        var shirt = new Node("shirt", slot) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, animate ? 0 : size), Position = default };
        shirt.Add<RectClip>();
        var portrait = AcademyPortrait.Build(shirt, "portrait", look, jersey, age, 0, 0, size, mood);
        // The portrait is pinned to the clip's lower corner at full size, so it stays still while
        // the clip grows over it.
        portrait.Anchor = portrait.Pivot = default;
        portrait.Position = default;
        if (animate) host.Run(Rise(shirt, slot, size)); else ClearBelow(slot, shirt);
    }

    /// <summary>
    /// The loop also ends when the wipe is destroyed, as happens when a later shirt finishes first
    /// and clears what lies below it.
    /// </summary>
    public static IEnumerator Rise(Node wipe, Node slot, float size)
    {
        double start = MotionClock.Now;
        while (wipe.Exists)
        {
            float t = Math.Clamp((float)((MotionClock.Now - start) / DressTime), 0, 1);
            wipe.Height = size * Ease(t);
            if (t >= 1) { ClearBelow(slot, wipe); yield break; }
            yield return null;
        }
    }

    /// <summary>Takes away what a risen shirt hides.</summary>
    public static void ClearBelow(Node slot, Node keep)
    {
        // Siblings before the kept one lie below it; a newer shirt above survives. The copy lets
        // nodes be destroyed without disturbing the enumeration.
        foreach (var older in slot.Children.Take(keep.SiblingIndex).ToArray()) older.Destroy();
    }

    // ---- motion --------------------------------------------------------------------------------

    public static float CubicBezier(float t, float x1, float y1, float x2, float y2) => TimingCurve.At(t, x1, y1, x2, y2);

    public static float Bezier(float u, float a, float b) => TimingCurve.Coordinate(u, a, b);

    public static float BezierSlope(float u, float a, float b) => TimingCurve.Slope(u, a, b);

    public static float Ease(float t) => TimingCurve.Ease(t);

    public static float PeekEase(float t) => TimingCurve.At(t, .45f, 0, .3f, 1);

    public static float InOut(float t) => TimingCurve.EaseInOut(t);

    /// <summary>The value of a table of moments and values; the ease works between two of them.</summary>
    public static float Key((float time, float value)[] keys, float p, Func<float, float> ease)
    {
        // Times must ascend from 0 to 1. Progress outside that range holds the first or last
        // value, so callers may pass a share that has not begun or is already over.
        if (p <= 0) return keys[0].value;
        if (p >= 1) return keys[^1].value;
        // Stopping at the last but one key keeps i + 1 valid. For PeekKeys at .6 the pair is (.45,
        // 48) and (.75, -5), halfway between; a linear ease would give 21.5.
        int i = 0;
        while (i < keys.Length - 2 && keys[i + 1].time < p) i++;
        var (from, to) = (keys[i], keys[i + 1]);
        return from.value + (to.value - from.value) * ease((p - from.time) / (to.time - from.time));
    }
}
