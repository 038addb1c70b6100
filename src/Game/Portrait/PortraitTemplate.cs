using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The layers of a portrait from back to front; all share one square frame.</summary>
public static class PortraitTemplate
{
    private static readonly string[] layers = ["jersey", "neck", "face", "eyes", "lashes", "nose", "beard", "mouth", "stash", "hair", "glasses", "headgear"];

    /// <param name="grounded">Puts a disc in a soft tone of the shirt behind the head, so that dark hair stands out on dark cards.</param>
    public static Node Build(bool grounded = false)
    {
        var root = new Node("avatar") { Size = new(100) };
        var portrait = new CustomAvatarPrefab();
        if (grounded)
            portrait.ground = new Node(CustomAvatarPrefab.GroundName, root) { AnchorMin = new(.1f, .1f), AnchorMax = new(.9f, .9f), Growth = default }
                .Add(new Image { Sprite = Sprite.Disc, TakesTaps = false });
        foreach (var name in layers)
        {
            var image = new Node(name, root).Fill().Add(name is "beard" or "hair" ? new MaskedImage { TakesTaps = false } : new Image { TakesTaps = false });
            portrait.Take(name, image);
        }
        portrait.jersey!.Sprite = Prefabs.loadSprite("avatar/jersey");
        portrait.neck.Sprite = Prefabs.loadSprite("avatar/neck");
        root.Add(portrait);
        root.Add(new Flattened { FadesWhole = true });
        return root;
    }
}

/// <summary>The hair's coloured tips: full at the top of the drawn shape, gone further down.</summary>
public sealed class AvatarTipsFade : MaskedImage
{
    private float solidAt, goneAt;

    /// <summary>Sets the two edges from the visible part of a hair drawing.</summary>
    public void FitTo(Sprite? hair)
    {
        Sprite = hair;
        if (hair == null) return;
        var box = hair.VisibleBox;
        solidAt = box.Top - box.height * AvatarArt.TipsSolid;
        goneAt = box.Top - box.height * AvatarArt.TipsFade;
    }

    public override void Paint(Painter painter, Color color)
    {
        var r = PictureRect;
        if (r.height <= 0 || solidAt <= goneAt) return;
        var canvas = painter.Canvas;
        using var fade = new SkiaSharp.SKPaint { BlendMode = SkiaSharp.SKBlendMode.DstIn };
        fade.Shader = SkiaSharp.SKShader.CreateLinearGradient(new(0, r.y + r.height * goneAt), new(0, r.y + r.height * solidAt),
            [SkiaSharp.SKColors.Transparent, SkiaSharp.SKColors.Black], SkiaSharp.SKShaderTileMode.Clamp);
        canvas.SaveLayer(null);
        base.Paint(painter, color);
        canvas.DrawRect(new SkiaSharp.SKRect(r.x, r.y, r.Right, r.Top), fade);
        canvas.Restore();
    }
}
