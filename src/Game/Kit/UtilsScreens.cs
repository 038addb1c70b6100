/*
 * Switches pictures and fade groups between seen and unseen, and moves or flashes them over time.
 * Hiding a group also stops its taps, while hiding a graphic changes only its alpha and keeps its
 * colour. The flash is a routine run on the image itself.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Showing and hiding, beside the words and numbers of the same class.</summary>
public static class UtilsScreens
{
    extension(utils)
    {
        public static void hide(FadeGroup group) { group.Opacity = 0; group.TakesTaps = false; }

        public static void show(FadeGroup group) { group.Opacity = 1; group.TakesTaps = true; }

        public static void hide(Graphic graphic) => graphic.Color = graphic.Color.WithAlpha(0);

        public static void show(Graphic graphic) => graphic.Color = graphic.Color.WithAlpha(1);

        public static Routine beginImageFlash(Image image, VornColor flash, VornColor rest, int timesToFlash)
        {
            image.Color = rest.color;
            return image.Run(Flash(image, flash.color, rest.color, timesToFlash));
        }

        // value is a percentage: 75 makes the slider glide to .75 from wherever it stands.
        public static void updateSliderAttributesWithoutColor(Slider slider, int value) =>
            Tween.Number(slider.Value, value / 100f, .5, to => slider.Value = to, delay: .05).For(slider).BoundTo(slider.Node).OrAtOnce();

        public static void setHeight(Image image, float height) => image.Node.Height = height;

        public static float getHeight(Image image) => image.Node.Height;
    }

    private static IEnumerator Flash(Image image, Color flash, Color rest, int times)
    {
        // The count is inclusive; even turns flash and odd ones rest. 3 gives flash, rest, flash,
        // rest; 2 ends on flash, so the step below brings the rest colour back.
        for (int i = 0; i <= times; i++)
        {
            yield return Wait.Seconds(.2);
            image.Color = i % 2 == 0 ? flash : rest;
        }
        if (image.Color != rest)
        {
            yield return Wait.Seconds(.2);
            image.Color = rest;
        }
        yield return null;
    }
}
