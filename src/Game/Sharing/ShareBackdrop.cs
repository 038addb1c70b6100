using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The club's colour behind a moment, with rays from where the hero stands. White words have to be read on all of it: a
/// strong colour fills the picture, and one as light as yellow, which would turn to mud, glows out of the dark.
/// </summary>
public static class ShareBackdrop
{
    private const int Count = 14;
    private const float Far = 250, Near = 185;
    private static readonly Color dark = Color.Grey(13), ray = Color.White.WithAlpha(.16f);

    private static bool IsLight(Color colour) => UnderWhite.Words(colour) != Color.White;

    /// <param name="keeps">How much of the colour is left, from 0 to 1; the rest is near black.</param>
    private static Color Darkened(Color colour, float keeps) => Color.Lerp(dark, colour, Math.Clamp(keeps, 0, 1));

    /// <summary>For a band or a tag; <see cref="UnderWhite.Words"/> says what is written on it.</summary>
    public static Color Plate(Team club, float keeps)
    {
        var own = ColorPickerOverlay.Solid(club.color);
        return IsLight(own) ? own : UnderWhite.Of(Darkened(own, keeps));
    }

    /// <param name="keeps">How much of the colour reaches the darkest parts.</param>
    /// <param name="light">Where the rays come from, from the upper left corner, y down.</param>
    public static void Draw(Node card, Team club, float keeps, Vector2 light, float height)
    {
        var own = ColorPickerOverlay.Solid(club.color);
        if (IsLight(own)) Draw(card, Darkened(own, .1f), Darkened(own, .8f), light, height, Near, foot: .1f);
        else Draw(card, UnderWhite.Of(Darkened(own, keeps)), UnderWhite.Of(Darkened(own, .9f)), light, height);
    }

    /// <param name="reach">Of the light.</param>
    /// <param name="foot">How far the picture's foot is lit without it.</param>
    public static void Draw(Node card, Color low, Color high, Vector2 light, float height, float reach = Far, float foot = .55f)
    {
        var node = SuperOverDraw.Place(new("backdrop", card), 0, 0, ResultShareCard.Width, height);
        node.Add<RectClip>();
        new Node("rays", node).Fill().Add(new ShapeGraphic
        {
            Draws = (sketch, r) =>
            {
                Vector2 at = new(r.x + light.X, r.Top - light.Y);
                sketch.Box(r, 0, Fill.Linear(new(r.x, r.Top), new(r.x, r.y), (0, low), (.3f, low), (1, Color.Lerp(low, high, foot))));
                sketch.Disc(at, reach, Fill.Radial(at, reach, (0, high), (.5f, high.WithAlpha(.5f)), (1, high.WithAlpha(0))));
                Rays(sketch, at, 330);
            },
        });
    }

    /// <summary>Light from above, for a card that stays dark below.</summary>
    /// <param name="strength">From 0 to 1. Red words are lost in more than a little.</param>
    public static void DrawAbove(Node card, Team? club, float strength)
    {
        var own = club == null ? Palette.Cell : Darkened(ColorPickerOverlay.Solid(club.color), .7f);
        Color light = club == null || IsLight(own) ? own : UnderWhite.Of(own);
        SuperOverDraw.Place(new("light", card), 0, -110, ResultShareCard.Width, 370).Add(new ShapeGraphic
        {
            Draws = (sketch, r) =>
            {
                Vector2 at = new(r.Centre.X, r.Top - 30);
                sketch.Box(r, 0, Fill.Radial(at, 330, (0, light), (.25f, light), (.55f, light.WithAlpha(.45f)), (1, light.WithAlpha(0))));
                Rays(sketch, at, 320);
            },
        }).DrawOpacity = strength;
    }

    private static void Rays(Sketch sketch, Vector2 at, float reach)
    {
        for (int i = 0; i < Count; i++)
        {
            float from = (i + .15f) * MathF.Tau / Count, to = from + .42f * MathF.Tau / Count;
            sketch.Polygon([at, at + 2 * reach * new Vector2(MathF.Cos(from), MathF.Sin(from)), at + 2 * reach * new Vector2(MathF.Cos(to), MathF.Sin(to))],
                Fill.Radial(at, reach, ray, ray.WithAlpha(0)));
        }
    }
}
