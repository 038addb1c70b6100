using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Moves the man of the match on his card, and the words beside him out of the way.</summary>
public sealed class ManOfTheMatchRaise : Component
{
    private Node man = null!;
    private MilestoneArms arms = null!;
    private (Node rect, Vector2 at)[] words = [];
    private Graphic? crest;
    private float crestAlpha = 1;
    private readonly double[] v = new double[4];

    public ManOfTheMatchMoment.Plan Plan { get; private set; } = null!;

    /// <summary>None where there is nobody to move, or no art to move him with.</summary>
    public static ManOfTheMatchRaise? On(Node card, Node man, float size, Node[] words, Graphic? crest, Player? player, Team? club, MilestoneMoment.Pose pose, bool theirs)
    {
        if (player?.profile == null || MilestoneArt.Load() is not { } art || !art.poses.TryGetValue(pose, out var drawn)) return null;
        var kit = (club == null ? null : ClubColours.Shown(club)) ?? VornColor.JERSEY_UNASSIGNED;
        var raise = new ManOfTheMatchRaise
        {
            man = man, words = [.. words.Select(word => (word, word.Position))], crest = crest, crestAlpha = crest?.Color.a ?? 1,
            Plan = ManOfTheMatchMoment.For(pose, theirs),
            arms = MilestoneArms.Build(man, size, art, drawn, kit, AvatarArt.Tone(player.profile.getCustomAvatar().skinColor)),
        };
        card.Add(raise);
        raise.Apply(0);
        return raise;
    }

    /// <param name="t">Seconds from the start of the raise.</param>
    public void Apply(double t)
    {
        if (!man.Exists) return;
        Plan.body.Sample(t, v);
        man.Turn = -(float)v[1];
        man.Scale = RowMoment.Stretched(new((float)v[2], (float)v[3]), -(float)v[0] / 100);
        arms.Apply(Plan.arm, Plan.wrist, null, Plan.glints, t);
        Plan.words.Sample(t, v);
        float aside = (float)v[0];
        foreach (var (rect, at) in words) rect.Position = at + new Vector2(aside, 0);
        if (crest != null) crest.Color = crest.Color.WithAlpha(crestAlpha * Math.Clamp(1 - aside / 22, 0, 1));
    }
}
