/*
 * Builds the layers of light over the ground and the grass for one kind of light, and takes them
 * down again. Build first clears what stood, then lays multiplying layers that tint or darken,
 * adding ones that brighten and, over the night, the lit faces, and ends with shadows and flashes.
 * A layer that the light doesn't call for stays null, which Paint and StandsAt take as absent. The
 * opacities of the moment come from Paint, which Show calls after Build.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The layers of light: over the ground, on the grass, and the towers.</summary>
public sealed partial class MatchLights
{
    private static Material? inTheLights;

    /// <summary>
    /// In the order of LampsOf: the index decides when Paint brings a tower on. Head is null where
    /// the ground gives no corners for it.
    /// </summary>
    private readonly List<(TextureView Spill, TextureView Halo, TextureView? Head)> banks = [];
    private Material? multiply, additive;
    private Node? layer, grassLayer;
    private TextureView? nightSky, duskSky, sun, board, grassDusk, grassSun, grassPools;

    private static Color[] NightColours(bool championsLeague) => championsLeague ? ChampionsNight : LeagueNight;

    private void Build()
    {
        Clear();
        if (light == MatchTime.Light.Day) return;
        multiply ??= Material.Multiply();
        additive ??= Material.Add();
        const float WIDE = 2 * Extent, GREEN = 2 * Grass;
        bool night = light == MatchTime.Light.Night;

        layer = LayerNode("match_lights", stands!.Ground!, WIDE);
        // A night that follows dusk gets both skies, so that Paint can fade one out while the
        // other comes in.
        if (!night || fromDusk) duskSky = Raw("evening", layer, new(WIDE), night ? Ramp(DuskRadii, Dusk) : EveningSky, multiply, new StadiumGroundPicture { Hole = StadiumGroundPicture.HOLE });
        if (night)
        {
            nightSky = Raw("night", layer, new(WIDE), Ramp(NightRadii, NightColours(championsLeague)), multiply, new StadiumGroundPicture { Hole = StadiumGroundPicture.HOLE });
            Lamps();
            board = LitFace.On("scoreboard", layer, stands.GroundPicture!, FieldSixLanding.GroundOf(level)?.litBoard);
        }
        else sun = Lit("sun", layer, WIDE, onStands);

        grassLayer = LayerNode("match_lights_grass", field!, GREEN);
        // Straight after the field's ground, so that the light lies on it and not over the
        // children that follow.
        if (field!.Child("ground") is { } ground) grassLayer.MoveAfter(ground); else grassLayer.MoveFirst();
        if (night) grassPools = Raw("pools", grassLayer, new(GREEN), Pools(level, LampsOf(level)), additive);
        if (!night || fromDusk) grassDusk = Raw("evening", grassLayer, new(GREEN), Disc(DuskGrass), multiply);
        if (!night) grassSun = Lit("sun", grassLayer, GREEN, onGrass);

        BuildShadows(night);
        BuildFlashes(night);
    }

    private void Lamps()
    {
        var lamps = LayerNode("lamps", layer!, 2 * Extent);
        var heads = FieldSixLanding.GroundOf(level)?.lamps;
        foreach (var at in LampsOf(level))
        {
            // One bank is added in each pass, so the count is the index of this tower.
            var head = LitFace.On("head", lamps, stands!.GroundPicture!, heads?.ElementAtOrDefault(banks.Count));
            var spill = Raw("spill", lamps, new(at.Length() * SpillLength, SpillWidth), Spill, additive!);
            // The picture is brightest near its left edge, so that edge is pinned to the tower and
            // the strip turned toward the middle. For a tower 200 units out it is 144 long.
            spill.Node.Pivot = new(0, .5f);
            spill.Node.Position = at;
            spill.Node.Turn = (float)Bearing.Of(-at);
            var lamp = Raw("lamp", lamps, new(2 * GlowHalo), Glow, additive!);
            lamp.Node.Position = at;
            banks.Add((spill, lamp, head));
        }
        OwnCanvas.Give(lamps);
    }

    /// <summary>Where the towers stand; small grounds have none.</summary>
    public static List<Vector2> LampsOf(int level) =>
        level < MatchTime.LightsFrom || FieldSixLanding.GroundOf(level) is not { } ground ? []
        : [.. ground.lightSpots.Where(spot => spot.Length >= 2).Select(spot => new Vector2((float)spot[0], (float)spot[1]))];

    private LightBand Lit(string name, Node parent, float across, Sunlight light)
    {
        // Two texels more than what shows, for the blending between them.
        float to = (2 * light.Stops[^1] - 1) * light.Half + 2 * across / LinearSize;
        // For the stands the light ends at (2 * .62 - 1) * 250 = 60 and the two texels add 15.6;
        // for the grass it is 63.6 and about 5.
        var band = new LightBand { Hole = light.OnGrass ? 0 : StadiumGroundPicture.HOLE, Along = awayFromSun, To = to };
        Raw(name, parent, new(across), light.Picture, additive!, band);
        return band;
    }

    private static Node LayerNode(string name, Node parent, float across) => new(name, parent) { Size = new(across), Position = default };

    private static TextureView Raw(string name, Node parent, Vector2 size, Texture texture, Material material, TextureView? view = null)
    {
        view ??= new TextureView();
        (view.Texture, view.Material, view.TakesTaps) = (texture, material, false);
        return new Node(name, parent) { Size = size, Position = default }.Add(view);
    }

    public static Vector2 Toward(float degrees) => Bearing.At(degrees);

    private void Clear()
    {
        // These hang under two parents, the stands' ground and the field, so each is destroyed by
        // itself.
        foreach (var one in (ReadOnlySpan<Node?>)[layer, grassLayer, shadowLayer?.Node, flashLayer?.Node]) one?.Destroy();
        (layer, grassLayer, shadowLayer, flashLayer) = (null, null, null, null);
        (nightSky, duskSky, sun, board, grassDusk, grassSun, grassPools) = (null, null, null, null, null, null, null);
        banks.Clear();
        flashedAt = -1;
        // No shadow has an opacity of -1, so the next LateStep lays the new mesh.
        laidShadow = -1;
    }

    protected override void Destroyed()
    {
        // The layers go first, as they draw with these materials. The static inTheLights is shared
        // between cards and is not disposed here.
        Clear();
        multiply?.Dispose();
        additive?.Dispose();
    }
}
