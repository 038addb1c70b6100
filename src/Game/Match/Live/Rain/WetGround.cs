using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The wet look of a field: darker grass in patches, and puddles. It knows no time; whoever owns it paints it as wet as
/// it shall be. The grass is drawn anew only when it looks different: the values go up and down in small steps.
/// </summary>
public sealed class WetGround
{
    private const float RING_LINE = .4f, Steps = 48;

    private sealed record Pool(int index, TextureView view, Material look);

    private readonly RainGround rules;
    private readonly RainSopper? sopper;
    private readonly Texture? sweep;
    private readonly WetFilm film;
    private readonly List<Pool> pools = [];

    public int puddles => pools.Count;

    /// <summary>The roller leaves its trail.</summary>
    public bool mops => sweep != null;

    public static WetGround? On(Field? field) =>
        field is { players: not null } && RainGround.Load() is { } rules && Resources.Texture(RainGround.ROOT + "patches", isData: true) is { } patches
            ? new(field, rules, patches) : null;

    private WetGround(Field field, RainGround rules, Texture patches)
    {
        this.rules = rules;
        sopper = ArtJson.OrNone(RainSopper.Load);
        sweep = sopper == null ? null : Resources.Texture(RainSopper.ROOT + "sweep", isData: true);
        var middle = field.players!.PointIn(field.Node, field.players.Rect.Centre) - field.Node.Rect.Centre;
        film = new(field.Node, middle, rules, patches, sopper, sweep);
        film.Node.SiblingIndex = (field.Node.Child("ground")?.SiblingIndex ?? 0) + 1;
        MakePuddles(field.Node, middle, film.Node.SiblingIndex + 1);
    }

    /// <summary>Whether anybody else has made a field wet.</summary>
    public static bool IsWet(Field field, WetGround? but) => field.Node.Children.Any(child => child.name == WetFilm.NAME && child != but?.film.Node);

    private void MakePuddles(Node field, Vector2 middle, int at)
    {
        for (int i = 0; i < rules.puddles.Count; i++)
        {
            var puddle = rules.puddles[i];
            if (Resources.Texture(RainGround.ROOT + puddle.name, isData: true) is not { } depths) continue;
            var node = new Node(puddle.name, field) { Growth = new(2 * puddle.half), Position = middle + new Vector2(puddle.at.X, -puddle.at.Y), SiblingIndex = at + pools.Count, On = false };
            var look = new Material("shaders/UIPuddle")
                .Set("_Depth", new Vector4(rules.depthMin, rules.depthMax, 0, 0)).Set("_Across", new Vector4(puddle.half, puddle.across, 0, 0))
                .Set("_Near", rules.near).Set("_Far", rules.far).Set("_Edge", rules.edgeColour);
            for (int ring = 0; ring < RainGround.MOST_RINGS; ring++)
                look.Set("_Ring" + ring, ring < puddle.rings.Count ? puddle.rings[ring] : new Vector4(0, 0, 0, 1));
            pools.Add(new(i, node.Add(new TextureView { Texture = depths, Material = look, TakesTaps = false }), look));
        }
    }

    /// <param name="coveredSoak">How wet the square is, which was covered.</param>
    /// <param name="dried">How far it has dried again.</param>
    /// <param name="sincePour">Seconds since the rain was strong.</param>
    /// <param name="lap">Seconds since the roller set out; below 0 for none.</param>
    public void Paint(float soaked, float coveredSoak, float dried, float sincePour, bool raining, float lap)
    {
        bool swept = lap >= 0 && mops;
        film.Paint(Stepped(soaked), Stepped(coveredSoak), Stepped(dried), swept ? Stepped(sopper!.Far(lap) / sopper.total, 4 * Steps) : -1);
        foreach (var pool in pools)
        {
            float level = rules.PuddleLevel(pool.index, sincePour, swept ? 0 : dried);
            if (swept) level = sopper!.PuddleLevel(pool.index, level, rules.empty, lap);
            pool.view.Node.On = level < rules.empty - .001f;
            if (!pool.view.Node.On) continue;
            pool.look.Set("_Water", new Vector4(level, rules.rim, rules.deep, 0)).Set("_Alpha", new Vector4(rules.shallow, rules.deepAlpha, rules.edgeAlpha, 0))
                .Set("_Rain", new Vector4(sincePour, raining ? 1 : 0, rules.puddles[pool.index].ring, RING_LINE));
        }

        static float Stepped(float value, float steps = Steps) => MathF.Round(value * steps) / steps;
    }

    /// <summary>Takes the wet look off. Harmless to repeat.</summary>
    public void Remove()
    {
        film.Remove();
        foreach (var pool in pools)
        {
            pool.view.Node.Destroy();
            pool.look.Dispose();
        }
        pools.Clear();
    }
}
