using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Rain over the live match. It only draws. The match calls HoldSawdust as soon as it rains, and then Play, which
/// goes through a whole stoppage (.Stoppage.cs). While it rains the page below takes no taps. The sky with its
/// clouds (.Sky.cs) lives apart from that, and Clear leaves it.
/// </summary>
public sealed partial class RainOnThePage : ProjectBaseBehavior
{
    public const float DRIZZLE_SECONDS = 2.4f, DRIZZLE_START = .08f, RAIN_SECONDS = 4.5f, COVERS_AFTER = .9f, WASH_SECONDS = .6f, PLAY_AFTER = 3, RAINING = 1.25f, FOLLOW = 2.2f;

    private Node ux = null!;
    private Node? overlay;
    private double pouredAt;

    public bool isPouring => overlay != null;
    public float pouredFor => isPouring ? (float)(Now - pouredAt) : 0;

    /// <summary>How much cloud shows, 0 to 1.</summary>
    public float overcast => shownNear;

    /// <summary>Seconds from easing to play.</summary>
    public float playAfter => sopFrom < 0 || sopper == null ? PLAY_AFTER : MathF.Max(PLAY_AFTER, sopper.seconds);

    private static double Now => StageClock.GameTime;

    private StadiumView? Stands => ux.Find<StadiumView>(withOff: true);

    public static RainOnThePage On(Node ux) => ux.Get<RainOnThePage>() ?? ux.Add(new RainOnThePage { ux = ux });

    /// <summary>Has the clouds' pixels painted while nobody needs them yet.</summary>
    public static void PaintAheadFor(MatchController? match)
    {
        if (match?.scorecard is { } card && ((card.rain == null && match.rainPlan != null) || match.rainBeforeStartToShow != null)) RainClouds.PaintAhead();
        else RainClouds.ForgetUnused();
    }

    public static void ForgetUnusedClouds() => RainClouds.ForgetUnused();

    /// <param name="build">Seconds of drizzle before the rain is strong; 0 for rain that falls already.</param>
    public void Pour(Field? field, Node? lowerBar, float build)
    {
        Clear();
        (coveredField, this.lowerBar) = (field, lowerBar);
        overlay = new Node("rain", ux).Fill();
        ReachScreenTop.On(overlay);
        wash = overlay.Add(new Image { Color = WASH.WithAlpha(0) });
        beyond = new Node("beyond", overlay).Fill().Add(new RainBeyond());
        Wash(wash.Color);
        pouredAt = soakFrom = Now;
        washMotion = Run(build > 0 ? Over(build, k => Wash(WASH.WithAlpha(WASH.a * TimingCurve.At(k, .42f, 0, 1, 1)))) : Over(WASH_SECONDS, k => Wash(WASH.WithAlpha(WASH.a * k))));
        drops = new Node("drops", overlay).Fill().Add(new RainDrops(build > 0));
        Stands?.Umbrellas(true);
        wet = field == null ? null : ArtJson.OrNone(() => WetGround.On(field));
        (soakBuild, coversBefore, coveredAt, driedFrom, holdsSawdust) = (build, false, float.MaxValue, -1, true);
    }

    /// <param name="coversIn">Seconds until the men begin to lay the covers.</param>
    /// <param name="alreadyOn">The covers lay there before the rain.</param>
    public void StopsPlay(float coversIn, bool alreadyOn)
    {
        if (overlay == null) return;
        BuildCovers(coversIn, alreadyOn);
        coversBefore = alreadyOn;
        coveredAt = (float)(Now - soakFrom) + coversIn + (alreadyOn || covers == null ? 0 : covers.on);
        BuildBar();
        LateStep();
    }

    /// <summary>The rain stops.</summary>
    /// <param name="coversOff">Play goes on: the covers come off, and the water is soaked up.</param>
    public void Ease(bool coversOff)
    {
        near = rainy = 0;
        StormOver();
        Stands?.Umbrellas(false);
        driedFrom = Now;
        if (overlay != null)
        {
            washMotion?.Stop();
            var from = wash.Color;
            washMotion = Run(Over(WASH_SECONDS, k =>
            {
                Wash(from.WithAlpha(from.a * (1 - k)));
                drops.Color = Color.White.WithAlpha(1 - k);
            }));
        }
        if (!coversOff) return;
        LiftCovers();
        SopperOut();
    }

    /// <summary>Takes all rain off the page; the sky stays.</summary>
    public void Clear()
    {
        StopRoutines();
        washMotion = coversMotion = null;
        // First of all: it takes the taps.
        overlay?.Destroy();
        (overlay, bar, coversNode, staffView, splashes) = (null, null, null, null, null);
        pieces.Clear();
        sopperView?.Remove();
        (sopperView, sopFrom, dustAt) = (null, -1, -1);
        FreeSawdust();
        StormOver();
        RemoveWet();
        groundSettled = false;
    }

    private void RemoveWet()
    {
        wet?.Remove();
        around?.Remove();
        (wet, around) = (null, null);
    }

    protected override void Step()
    {
        SkyUp();
        float follows = Math.Clamp(1 - MathF.Exp(-FOLLOW * (float)StageClock.GameDelta), 0, 1);
        shownNear = Followed(shownNear, near, follows);
        shownRainy = Followed(shownRainy, rainy, follows);
        PaintSky();
        PaintGround();
        PaintSopper();
        if (overlay == null) return;
        Stage.PictureChanged();
        FillBar();
        PaintStorm((float)(Now - pouredAt));

        static float Followed(float shown, float wanted, float by) => MathF.Abs(wanted - shown) < .001f ? wanted : shown + (wanted - shown) * by;
    }

    /// <summary>What is drawn over the page keeps to the field, the sky and the play keys below it.</summary>
    protected override void LateStep()
    {
        if (overlay == null) return;
        KeepCovers();
        PlaceBolts();
        DockBar();
    }

    protected override void Destroyed()
    {
        RemoveWet();
        DropSky();
    }

    private static IEnumerator Over(float seconds, Action<float> step)
    {
        double start = Now;
        for (float k = 0; ; )
        {
            k = seconds <= 0 ? 1 : Math.Clamp((float)((Now - start) / seconds), 0, 1);
            step(k);
            if (k >= 1) yield break;
            yield return null;
        }
    }
}
