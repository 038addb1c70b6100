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
}
