using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>On a village green a bird sings somewhere behind the trees, by day and after long pauses. From the first stand on, nobody hears it.</summary>
public sealed class FarBird : Component
{
    public static readonly string[] Paths = ["sound/far_bird_1", "sound/far_bird_2", "sound/far_bird_3"];

    /// <summary>Seconds between two songs.</summary>
    private const int LEAST = 16, MOST = 50;

    private StadiumView stadium = null!;
    private SoundSource source = null!;

    public static FarBird Over(StadiumView stadium)
    {
        var tree = new Node("far bird", stadium.Node) { Size = default };
        return tree.Add(new FarBird { stadium = stadium, source = tree.Add(new SoundSource { Volume = .25f }) });
    }

    protected override void SwitchedOn() => Run(Sing());

    private IEnumerator Sing()
    {
        for (int song = 0; ; song++)
        {
            yield return Wait.RealSeconds(LEAST + StableHash.Of("far bird " + song) % (MOST - LEAST));
            if (!GameManager.soundEnabled || stadium.Level != 1 || stadium.Node.Get<MatchLights>()?.Light == MatchTime.Light.Night) continue;
            source.Path = Paths[song % Paths.Length];
            source.Play();
        }
    }
}
