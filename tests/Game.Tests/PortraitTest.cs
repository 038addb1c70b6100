using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class PortraitTest
{
    /// <summary>A missing picture is none, so a face without a jaw would wear its beard over its ears and nobody would be told.</summary>
    [Fact]
    public void Every_picture_that_a_face_may_need_is_there()
    {
        var beards = EditPlayerModel.Names.Keys.Where(path => path.StartsWith("avatar/beard/", StringComparison.Ordinal));
        var jaws = from face in new[] { AvatarArt.Face, AvatarArt.BroadFace, AvatarArt.MatureFace } from beard in beards from age in new[] { 17, 35 } select AvatarArt.JawFor(face, beard, age);
        var hurt = Enum.GetValues<AvatarInjury>().SelectMany(injury =>
            new[] { AvatarArt.InjurySprite(injury), AvatarArt.InjuryHand(injury), AvatarArt.InjuryEyes(injury), AvatarArt.InjuryMouth(injury) });
        var moods = EditPlayerModel.Names.Keys.Where(path => path.StartsWith("avatar/lashes/", StringComparison.Ordinal))
            .SelectMany(brows => Enum.GetValues<AvatarMood>().Select(mood => AvatarArt.BrowsFor(brows, mood)));
        Assert.Equal([], EditPlayerModel.Names.Keys.Concat(EditPlayerModel.RetiredNames.Keys).Concat(jaws).Concat(hurt).Concat(moods).OfType<string>().Distinct()
            .Where(path => Resources.Sprite(path) == null));
    }

    /// <summary>One that glows beside the others looks painted, on every page.</summary>
    [Fact]
    public void No_skin_is_far_more_vivid_than_those_beside_it()
    {
        float[] vivid =
        [
            .. new[]
            {
                VornColor.SKIN_LIGHT_1, VornColor.SKIN_LIGHT_2, VornColor.SKIN_LIGHT_3, VornColor.SKIN_BROWN_1, VornColor.SKIN_BROWN_2, VornColor.SKIN_BROWN_3,
                VornColor.SKIN_DARK_1, VornColor.SKIN_DARK_2, VornColor.SKIN_DARK_3,
            }.Select(AvatarArt.Tone).Select(tone => tone.r - tone.b),
        ];
        for (int i = 1; i < vivid.Length - 1; i++) Assert.True(vivid[i] < 1.2f * MathF.Max(vivid[i - 1], vivid[i + 1]), $"skin {i + 1}");
    }
}
