/*
 * Keeps one stamped mesh of shadows for the figures on the field. Lay builds the shape that one
 * man casts, with a quad for each offset in reach, and LateStep gathers through Follow the places
 * where it is stamped. The shape is laid anew only when shownShadow, set by Paint, differs from
 * laidShadow, while the places are compared in every frame; if neither changed, no new picture is
 * asked for. BuildShadows has to come first, as it sets reach and shadowAlpha.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The players' shadows: a long one in the evening, four short ones under the towers.</summary>
public sealed partial class MatchLights
{
    public const float DotRadius = 5.6f, EveningReach = 2.4f, EveningSoft = .7f, EveningShadow = .08f, NightReach = 1.5f, NightSize = .8f, NightSoft = .45f, NightShadow = .04f;

    /// <summary>The bearings that the towers stand at, as far as shadows go.</summary>
    public static readonly float[] CornerTowers = [40, 158, 222, 320];

    private static readonly Color eveningTone = Color.Bytes(42, 26, 16);

    private StampedMesh? shadowLayer;
    /// <summary>
    /// One offset for each shadow of a man, from him to where it falls; IsNight goes by their
    /// number.
    /// </summary>
    private Vector2[] reach = [];
    private float shadowAlpha, laidShadow = -1;
    private Node? players, people;

    /// <summary>Shadows that were laid anew in the last frame; none while nobody moves.</summary>
    public int ShadowsSetDown { get; private set; }

    private bool IsNight => reach.Length > 1;

    /// <summary>
    /// The minus turns each shadow away from its tower; the offset is 1.5 * 5.6 * .8 = 6.72 units
    /// long.
    /// </summary>
    public static Vector2[] CornersReach() => Array.ConvertAll(CornerTowers, tower => -Toward(tower) * (NightReach * DotRadius * NightSize));

    private void BuildShadows(bool night)
    {
        (players, people) = (field!.Child("players"), field.Child("ball_people"));
        shadowLayer = new Node("match_lights_shadows", field) { Size = new(100), Position = default }.Add(new StampedMesh { Texture = Soft });
        if (players != null) shadowLayer.Node.MoveBefore(players);
        reach = night ? CornersReach() : [-Toward(SunFrom) * (DotRadius * EveningReach)];
        shadowAlpha = night ? NightShadow : EveningShadow;
        OwnCanvas.Give(shadowLayer.Node);
    }

    protected override void LateStep()
    {
        ShadowsSetDown = 0;
        if (shadowLayer == null || field is not { Exists: true }) return;
        // The node may not have been there at BuildShadows, so it is looked for until it is found.
        people ??= field.Child("ball_people");
        int count = 0;
        bool moved = false;
        // With either group faded out nobody casts a shadow: count stays 0 and the list is emptied
        // below.
        if (!Hidden(players) && !Hidden(people))
        {
            if (players != null)
                for (int i = 0; i < players.Children.Count; i++)
                    for (int j = 0; j < players.Children[i].Children.Count; j++) Follow(players.Children[i].Children[j], true, ref count, ref moved);
            if (people != null)
                for (int i = 0; i < people.Children.Count; i++) Follow(people.Children[i], false, ref count, ref moved);
        }
        var places = shadowLayer.Places;
        // Follow has written the first count places; those beyond are left from figures that no
        // longer cast.
        moved |= count != places.Count;
        places.RemoveRange(count, places.Count - count);
        if (shownShadow != laidShadow) Lay();
        else if (!moved) return;
        ShadowsSetDown = shownShadow <= .001f ? 0 : count * reach.Length;
        Stage.PictureChanged();
    }

    private void Follow(Node figure, bool fielder, ref int count, ref bool moved)
    {
        if (!figure.OnInTree || !Follows(figure, fielder) || figure.Get<Image>() is not { Enabled: true, Color.a: > .5f } || Hidden(figure)) return;
        var at = figure.PointIn(shadowLayer!.Node, default);
        var places = shadowLayer.Places;
        if (count == places.Count) { places.Add(at); moved = true; }
        else if (places[count] != at) { places[count] = at; moved = true; }
        count++;
    }

    /// <summary>Whether somebody casts a shadow; the ball has one of its own.</summary>
    public static bool Follows(Node figure, bool fielder) =>
        fielder ? figure.name == "dot" : figure.name is "keeper" or "bowler" or "batter_a" or "batter_b" or "batter_out";

    /// <summary>
    /// A node that is missing or has no FadeGroup counts as shown.
    /// </summary>
    public static bool Hidden(Node? node) => node?.Get<FadeGroup>() is { Opacity: <= .001f };

    /// <summary>What one man casts.</summary>
    private void Lay()
    {
        // Noted before the early return, or an opacity near zero would be laid again in every
        // frame.
        laidShadow = shownShadow;
        shadowLayer!.Clear();
        if (shownShadow <= .001f) return;
        var tone = (IsNight ? Color.Black : eveningTone).WithAlpha(shownShadow);
        float half = DotRadius * (IsNight ? NightSize * (1 + NightSoft) : 1 + EveningSoft);
        foreach (var offset in reach)
        {
            // It is darkest beside the man: one that lay apart from him would have him hover.
            Vector2 along = Vector2.Normalize(offset) * half, end = offset + along, aside = new Vector2(-along.Y, along.X);
            // The quad runs from half behind the man to half past the offset, which draws the soft
            // disc out into an oval. In the evening half is 9.52, so the quad is 32.48 long and
            // 19.04 wide.
            shadowLayer.AddQuad(-along - aside, -along + aside, end + aside, end - aside, tone);
        }
        shadowLayer.Changed();
    }
}
