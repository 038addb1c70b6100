using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a pack arrives at the player who was picked for it.</summary>
public static class PlayerSelectLanding
{
    public const float Hold = 1.2f, OfferAt = .6f;
    private const float DimFor = .25f, DimTo = .4f, PopFrom = .3f, PopFor = .45f, GlowAt = .15f, GlowFor = .9f, GlowTo = 1.8f, GlowAlpha = .6f, RingAt = .25f, RingStep = .12f;
    private const char NoBreak = '\u00A0';

    public static float StaysFor => MathF.Max(Hold, ToastOverlay.GoneAt(0));

    /// <summary>The trait that he was given, while it can be raised for coins.</summary>
    public static PlayerAttribute? LevelUpOffer(TrainingItem pack, Player player) =>
        pack is PlayerAttributeTrainingItem { attribute: var given } && player.currentSkill?.attributes?.Find(trait => trait.Equals(given)) is { } his
        && AttributeStrip.OfferFor(his, player) == "Upgrade" ? his : null;

    public static string Words(TrainingItem pack, Player player) => $"{What(pack)}: {player.getShortName().Replace(' ', NoBreak)}";

    /// <summary>The pack's title on one line.</summary>
    public static string What(TrainingItem pack)
    {
        if (pack is PlayerAttributeTrainingItem { attribute: var trait }) return BannerPlayerAttributesConfig.Title(trait);
        string[] lines = [.. pack.getTitle().Split('\n').Select(line => line.Trim())];
        return string.Concat(lines.Select((line, i) => line.TrimEnd(':').Replace(": ", " ") + (i == lines.Length - 1 ? "" : line.EndsWith(':') ? " " : ", ")));
    }

    public static void Dim(IEnumerable<Component> others, bool motion)
    {
        foreach (var other in others)
        {
            var group = other.Node.FindOrAdd<FadeGroup>();
            group.TakesTaps = false;
            if (motion) Tween.Fade(group, DimTo, DimFor).RealTime(); else { Tween.KillOf(group); group.Opacity = DimTo; }
        }
    }

    public static void Pop(AttributeBadge badge, bool motion)
    {
        if (!motion) return;
        var glow = new Node("landing_glow", badge.Node) { Growth = badge.Node.Size };
        glow.MoveFirst();
        var light = glow.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = VornColor.TEXT_GOOD.color.WithAlpha(GlowAlpha), TakesTaps = false });
        Tween.Scale(glow, GlowTo, GlowFor, GlowAt).RealTime().Ease(Ease.OutQuad);
        Tween.Fade(light, 0, GlowFor, GlowAt).RealTime();
        badge.Node.Scale = new(PopFrom);
        Tween.Scale(badge.Node, 1, PopFor).RealTime().Ease(Ease.OutBack);
        if (badge.attribute is { } trait && badge.Node.Find<AttributeRing>() is { } ring) badge.Run(Fill(ring, trait));
    }

    private static IEnumerator Fill(AttributeRing ring, PlayerAttribute trait)
    {
        int lit = trait.attributeLevel + 1;
        bool top = AttributeIcons.IsTopLevel(trait);
        ring.Show(0, false);
        yield return Wait.RealSeconds(RingAt);
        for (int i = 1; i <= lit; i++)
        {
            ring.Show(i, top && i == lit);
            yield return Wait.RealSeconds(RingStep);
        }
    }
}
