using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Stands, paths and fields in the rain: they grow dark with the grass, and dry with it.</summary>
public sealed class WetSurroundings
{
    private readonly Node node;
    private readonly TextureView film;
    private readonly Material look = Material.Multiply();

    public static WetSurroundings? On(StadiumView? stands, Color tone) => stands?.Ground is { } ground ? new(ground, tone) : null;

    private WetSurroundings(Node ground, Color tone)
    {
        const float WIDE = 2 * MatchLights.Extent;
        node = new Node("wet_surroundings", ground) { Size = new(WIDE), Position = default };
        // Up to the boards the ground has a film of its own.
        film = node.Add(new TextureView
        {
            Texture = MatchLights.Ramp([WetFilm.Reach - WetFilm.Fades, WetFilm.Reach], [Color.White, tone]), Material = look, TakesTaps = false, Color = Color.White.WithAlpha(0),
        });
    }

    /// <param name="wet">0 to 1.</param>
    public void Paint(float wet) => MatchLights.Alpha(film, wet);

    public void Remove()
    {
        if (node.Exists) node.Destroy();
        look.Dispose();
    }
}
