/*
 * Supplies the campus ground view with the academy's art, names and framing. The art key of a
 * level picks both its picture and its building site. Framing rests on one factor: Scale makes the
 * art cover the band at the current zoom, FrameFor centres the art with it, and MostPan limits
 * panning by it, so a change to one must suit all three.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The academy's ground: one large picture for each level.</summary>
public sealed class AcademyGround() : CampusGround(new("academy ground", "Academy", new(1600, 1200), PageShare: .5f, MaxGroundZoom: 4,
    NameUp: 31.2f, NameHeight: 21.3f, ButtonsUp: 48, Fade: height => .22f * height, Dash: width => 1600 / width))
{
    public static string PictureOf(int level) => "Academy/ground-" + YouthAcademyRules.LevelAt(level).art;

    protected override string NameOf(int level) => YouthAcademyRules.LevelAt(level).name;

    protected override bool DrawLevel(Node layer, int level, bool atOnce)
    {
        Picture(layer, "ground-" + YouthAcademyRules.LevelAt(level).art, atOnce, matters: true);
        return true;
    }

    protected override bool Apologise(Node content, float width, float middle)
    {
        SuperOverDraw.Place(SuperOverDraw.Label("unavailable", content, "Ground view unavailable", 18, Color.White, Align.MiddleLeft).Node, 10, middle - 20, width - 20, 22);
        return true;
    }

    // The picture always fills the band: its edges cut trees in two.
    protected override StadiumGroundCare.Frame FrameFor(float width, float height) =>
        new(look.Art / 2 + groundPan, new(width / 2, height / 2), Scale(width, height));

    private float Scale(float width, float height) => MathF.Max(width / look.Art.X, height / look.Art.Y) * groundZoom;

    /// <summary>
    /// Half of what the band leaves unseen, in art units. A 400 by 200 band at zoom 1 has scale .25
    /// and shows 1600 by 800, so the pan reaches 0 across and 200 up or down.
    /// </summary>
    protected override Vector2 MostPan(float width, float height) => Vector2.Max(default, look.Art - new Vector2(width, height) / Scale(width, height)) / 2;

    protected override UpgradeBuilders.Site? SiteOf(int level) => UpgradeBuilders.AcademySite(YouthAcademyRules.LevelAt(level).art);
}
