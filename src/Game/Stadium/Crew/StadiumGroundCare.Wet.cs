using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Grass that the hose man watered is darker until it has dried: a small picture of how wet it is, laid over the ground.
public sealed partial class StadiumGroundCare
{
    /// <summary>Seconds between two pictures, and picture units to one of its pixels.</summary>
    private const float DRYING_STEP = .05f, TEXEL = 2, WET_SHADE = .19f;

    private Image wet = null!;
    private Texture? mask;
    private byte[] maskPixels = [];
    private Vector2 maskCorner;

    /// <summary>The moment it shows; not a number while all is dry.</summary>
    private float maskAt = float.NaN;

    public Image WetGrass => wet;

    /// <summary>How dark the grass is there, 0..1.</summary>
    public float WetAt(Vector2 metres)
    {
        if (mask == null) return 0;
        var texel = (GroundCare.Spot(metres) - maskCorner) / TEXEL;
        return texel.X >= 0 && texel.Y >= 0 && texel.X < mask.Width && texel.Y < mask.Height ? maskPixels[At((int)texel.X, (int)texel.Y)] / 255f : 0;
    }

    private void Moisten(float t, Frame? cam)
    {
        int first = 0, count = level <= GroundCare.BY_HAND ? GroundCare.Wet(t, out first) : 0;
        if (count > 0)
        {
            mask ??= MakeMask();
            if (held != null || !(MathF.Abs(t - maskAt) < DRYING_STEP))
            {
                Dry();
                for (int i = first; i < first + count; i++) Stamp(GroundCare.WetPlaces[i], GroundCare.Wetness(t - GroundCare.WetTimes[i]));
                mask.SetPixels(maskPixels);
                maskAt = t;
            }
        }
        else if (!float.IsNaN(maskAt)) { Dry(); maskAt = float.NaN; }
        wet.Enabled = count > 0 && cam != null;
        if (wet.Enabled) Place(cam!.Value);
    }

    /// <summary>Wet grass moves with the ground at once, also between two steps.</summary>
    private void Follow() { if (wet.Enabled && Framing() is { } cam) Place(cam); }

    private void Place(Frame cam)
    {
        var corner = cam.View(maskCorner);
        wet.Node.PlaceFromCorner(corner.X, corner.Y, mask!.Width * TEXEL * cam.s, mask.Height * TEXEL * cam.s);
    }

    private Texture MakeMask()
    {
        Vector2 least = new(float.MaxValue), most = new(float.MinValue), reach = new Vector2(1, GroundCare.E) * GroundCare.WET_R * GroundCare.WET_OUTER * GroundCare.PER_METRE;
        foreach (var place in GroundCare.WetPlaces)
        {
            var spot = GroundCare.Spot(place);
            (least, most) = (Vector2.Min(least, spot - reach), Vector2.Max(most, spot + reach));
        }
        maskCorner = least - new Vector2(TEXEL);
        var texture = new Texture((int)MathF.Ceiling((most.X - least.X) / TEXEL) + 2, (int)MathF.Ceiling((most.Y - least.Y) / TEXEL) + 2) { name = "ground_care_wet", Mipmaps = false };
        maskPixels = new byte[texture.Width * texture.Height * 4];
        wet.Sprite = new(texture);
        return texture;
    }

    private void Dry()
    {
        for (int i = 0; i < maskPixels.Length; i += 4) (maskPixels[i], maskPixels[i + 1], maskPixels[i + 2], maskPixels[i + 3]) = (255, 255, 255, 0);
    }

    /// <summary>A patch is wet in its heart and dry at its rim; where patches overlap the wetter one counts.</summary>
    private void Stamp(Vector2 metres, float wetness)
    {
        const float R = GroundCare.WET_R * GroundCare.WET_OUTER * GroundCare.PER_METRE / TEXEL, RIM = GroundCare.WET_OUTER / (GroundCare.WET_OUTER - GroundCare.WET_INNER);
        var c = (GroundCare.Spot(metres) - maskCorner) / TEXEL;
        int top = Math.Max(0, (int)(c.Y - GroundCare.E * R)), bottom = Math.Min(mask!.Height - 1, (int)(c.Y + GroundCare.E * R));
        int left = Math.Max(0, (int)(c.X - R)), right = Math.Min(mask.Width - 1, (int)(c.X + R));
        for (int row = top; row <= bottom; row++)
            for (int column = left; column <= right; column++)
            {
                float away = new Vector2((column + .5f - c.X) / R, (row + .5f - c.Y) / (GroundCare.E * R)).Length();
                byte shade = (byte)MathF.Round(wetness * 255 * Math.Clamp((1 - away) * RIM, 0, 1));
                ref byte there = ref maskPixels[At(column, row)];
                there = Math.Max(there, shade);
            }
    }

    /// <summary>Of a pixel's opacity; pictures are kept from the bottom row up.</summary>
    private int At(int column, int row) => ((mask!.Height - 1 - row) * mask.Width + column) * 4 + 3;
}
