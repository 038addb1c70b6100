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

        /// <summary>Fades in and out until the group is gone.</summary>
        public static void blink(FadeGroup group, float interval)
        {
            group.Opacity = 0;
            new Sequence(group).Append(Tween.Fade(group, 1, interval)).AppendDelay(.2).Append(Tween.Fade(group, 0, interval)).Loops(-1);
        }

        public static void fadeOutSwapSpriteFadeIn(Image image, Sprite? sprite) =>
            Tween.Fade(image, 0, .2).OnComplete(() => { image.Sprite = sprite; Tween.Fade(image, 1, .2); });

        public static Routine beginImageFlash(Image image, VornColor flash, VornColor rest, int timesToFlash)
        {
            image.Color = rest.color;
            return image.Run(Flash(image, flash.color, rest.color, timesToFlash));
        }

        public static void updateSliderAttributes(Slider slider, int value)
        {
            if (slider.Filled?.Get<Graphic>() is { } fill) fill.Color = utils.getSliderColor(value / 100f);
            utils.updateSliderAttributesWithoutColor(slider, value);
        }

        public static void updateSliderAttributesWithoutColor(Slider slider, int value) =>
            Tween.Number(slider.Value, value / 100f, .5, to => slider.Value = to, delay: .05).For(slider).BoundTo(slider.Node);

        /// <summary>The rating colour of a share of 0 to 1.</summary>
        public static Color getSliderColor(float sliderValue) =>
            VornColor.RatingColour(MathF.Round(sliderValue * 1000, MidpointRounding.ToEven) / 10);

        public static void setHeight(Image image, float height) => image.Node.Height = height;

        public static float getHeight(Image image) => image.Node.Height;
    }

    private static IEnumerator Flash(Image image, Color flash, Color rest, int times)
    {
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
