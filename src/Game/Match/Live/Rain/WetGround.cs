using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The wet look of a field: darker grass in patches, the same on the ground around it, and puddles. It knows no
/// time; whoever owns it paints it as wet as it shall be. A large picture is drawn anew only when it looks
/// different: the values go up and down in small steps.
/// </summary>
public sealed class WetGround
{
    private const string KEYWORD = "WET_GROUND";
    private const float RING_LINE = .4f, Steps = 48;

    private sealed record Pool(int index, TextureView view, Material look);

    private readonly RainGround rules;
    private readonly RainSopper? sopper;
    private readonly Texture? sweep;
    private readonly Node players;
    private readonly Image? grass;
    private readonly Material? grassLook, standsLook;
    private readonly StadiumView? stands;
    private readonly List<Pool> pools = [];

    public int puddles => pools.Count;

    /// <summary>The roller leaves its trail.</summary>
    public bool mops => sweep != null;

    /// <param name="stands">None for evening dew, which the stands don't show.</param>
    public static WetGround? On(Field? field, StadiumView? stands) =>
        field is { players: not null } && RainGround.Load() is { } rules && Resources.Texture(RainGround.ROOT + "patches", isData: true) is { } patches
            ? new(field, stands, rules, patches) : null;

    private WetGround(Field field, StadiumView? stands, RainGround rules, Texture patches)
    {
        (this.rules, this.stands, players) = (rules, stands, field.players);
        sopper = ArtJson.OrNone(RainSopper.Load);
        sweep = sopper == null ? null : Resources.Texture(RainSopper.ROOT + "sweep", isData: true);
        grass = field.Node.Child("ground")?.Get<Image>();
        if (grass != null)
        {
            grassLook = SetUp(new Material("shaders/UIWetGrass"), patches);
            grass.Material = grassLook;
        }
        // A ground that isn't dressed yet has no look.
        if (stands?.GroundLook is { } ground)
        {
            standsLook = SetUp(ground, patches).Switch(KEYWORD);
            stands.GroundDirty();
        }
        MakePuddles(field.Node, (grass?.Node.SiblingIndex ?? 0) + 1);
    }

    private Material SetUp(Material look, Texture patches)
    {
        var covered = rules.covered.Count > 0 ? rules.covered[0] : default;
        return look.Set("_WetPatches", patches).Set("_WetPatchesArea", rules.patchesExtent).Set("_WetTone", rules.tone)
            .Set("_WetCovered", new Vector4(covered.x, -(covered.y + covered.height), covered.x + covered.width, -covered.y))
            .Set("_WetState", new Vector4(0, 0, 0, rules.edge)).Set("_WetSweep", sweep).Set("_WetLap", Lap(-1));
    }

    /// <param name="share">The part of its lap that the roller has done; -1 for none.</param>
    private Vector4 Lap(float share) => sweep == null ? new(-1, .004f, 300, 0) : new(share, sopper!.soft / sopper.total, sopper.sweepExtent, 0);

    private void MakePuddles(Node field, int at)
    {
        var middle = players.PointIn(field, players.Rect.Centre) - field.Rect.Centre;
        for (int i = 0; i < rules.puddles.Count; i++)
        {
            var puddle = rules.puddles[i];
            if (Resources.Texture(RainGround.ROOT + puddle.name, isData: true) is not { } depths) continue;
            var node = new Node(puddle.name, field) { Growth = new(2 * puddle.half), Position = middle + new Vector2(puddle.at.X, -puddle.at.Y), SiblingIndex = at + pools.Count };
            var look = new Material("shaders/UIPuddle")
                .Set("_Depth", new Vector4(rules.depthMin, rules.depthMax, 0, 0)).Set("_Across", new Vector4(puddle.half, puddle.across, 0, 0))
                .Set("_Rain0", rules.rain[0]).Set("_Rain1", rules.rain[1]).Set("_Clear0", rules.clear[0]).Set("_Clear1", rules.clear[1]).Set("_Edge", rules.edgeColour);
            for (int ring = 0; ring < RainGround.MOST_RINGS; ring++)
                look.Set("_Ring" + ring, ring < puddle.rings.Count ? puddle.rings[ring] : new Vector4(0, 0, 0, 1));
            pools.Add(new(i, node.Add(new TextureView { Texture = depths, Material = look, TakesTaps = false }), look));
        }
    }

    /// <param name="coveredSoak">How wet the square is, which was covered.</param>
    /// <param name="dried">How far it has dried again.</param>
    /// <param name="sincePour">Seconds since the rain was strong.</param>
    /// <param name="clear">How clear the sky is that the water shows.</param>
    /// <param name="lap">Seconds since the roller set out; below 0 for none.</param>
    public void Paint(float soaked, float coveredSoak, float dried, float sincePour, bool raining, float clear, float lap)
    {
        bool swept = lap >= 0 && mops;
        var state = new Vector4(Stepped(soaked), Stepped(coveredSoak), Stepped(dried), rules.edge);
        var way = Lap(swept ? Stepped(sopper!.Far(lap) / sopper.total, 4 * Steps) : -1);
        if (grass != null) Place(grass.Node, grassLook!, state, way);
        if (standsLook != null && stands?.GroundPicture?.Node is { } around) Place(around, standsLook, state, way);
        foreach (var pool in pools)
        {
            float level = rules.PuddleLevel(pool.index, sincePour, swept ? 0 : dried);
            if (swept) level = sopper!.PuddleLevel(pool.index, level, rules.empty, lap);
            pool.view.Node.On = level < rules.empty - .001f;
            if (!pool.view.Node.On) continue;
            pool.look.Set("_Water", new Vector4(level, rules.rim, rules.deep, 0)).Set("_Alpha", new Vector4(rules.shallow, rules.deepAlpha, rules.edgeAlpha, clear))
                .Set("_Rain", new Vector4((float)(StageClock.GameTime % 1000), raining ? 1 : 0, rules.puddles[pool.index].ring, RING_LINE));
        }

        static float Stepped(float value, float steps = Steps) => MathF.Round(value * steps) / steps;
    }

    /// <summary>Tells a picture where the field lies in it.</summary>
    private void Place(Node picture, Material look, Vector4 state, Vector4 way)
    {
        var rect = picture.Rect;
        var middle = (players.PointIn(picture, players.Rect.Centre) - rect.Min) / rect.Size;
        // From the picture's unit square to field units.
        var units = rect.Size * (picture.WorldScale / players.WorldScale);
        look.Set("_WetField", new Vector4(middle.X, middle.Y, units.X, units.Y)).Set("_WetState", state).Set("_WetLap", way);
    }

    /// <summary>Takes the wet look off. Harmless to repeat.</summary>
    public void Remove()
    {
        if (grass is { Exists: true } && grass.Material == grassLook) grass.Material = null;
        grassLook?.Dispose();
        if (standsLook?.IsOn(KEYWORD) == true)
        {
            standsLook.Switch(KEYWORD, false);
            if (stands is { Exists: true }) stands.GroundDirty();
        }
        foreach (var pool in pools)
        {
            pool.view.Node.Destroy();
            pool.look.Dispose();
        }
        pools.Clear();
    }
}
