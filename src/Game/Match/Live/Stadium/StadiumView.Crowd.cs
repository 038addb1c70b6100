using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the crowd, the dugout and the photographers make of the match.</summary>
public sealed partial class StadiumView
{
    /// <summary>Seconds that a block jumps, and how often it comes up in them.</summary>
    private const float JUMPS_FOR = 1.8f, JUMPS = 4;

    private Routine? cheering, catching;

    /// <summary>The crowd cheers towards a point; a six is caught there.</summary>
    public void Cheer(Vector2 to, bool six) => Cheer(to, six, 0, six, to, 0);

    /// <param name="half">Half the width of the wedge that stands up, in degrees; 0 takes the cheer's own.</param>
    /// <param name="catches">A spectator holds the ball up.</param>
    public void Cheer(Vector2 to, bool six, float half, bool catches, Vector2 caughtAt, float caughtDelay)
    {
        if (cheer == null || !IsRunning) return;
        var curve = six ? art!.sixCheer : art!.fourCheer;
        float towards = (float)Bearing.Of(to), wide = half > 0 ? half : curve.half;
        cheer.Aim(towards - wide, towards + wide);
        Start(Stands(curve));
        Celebrate(six, curve);
        if (catches) catching = Run(Catch(caughtAt, caughtDelay));
    }

    /// <summary>A block of fans jumps, for a six that one of them has caught.</summary>
    public void CheerBlock(Vector2 at)
    {
        if (cheer == null || !IsRunning) return;
        Start(Jumps(at));
        Celebrate(true, art!.sixCheer);
    }

    /// <summary>One cheer at a time: the last one sits down at once.</summary>
    private void Start(IEnumerator steps)
    {
        cheering?.Stop();
        MatchLights.Alpha(cheer, 0);
        block!.Clear();
        cheering = Run(steps);
    }

    private void Celebrate(bool six, StadiumArt.Cheer curve)
    {
        cards?.Raise(six, curve);
        flags?.Celebrate(six, false);
        dugout?.Cheer(six, false);
        catching?.Stop();
        caught!.On = false;
    }

    private IEnumerator Stands(StadiumArt.Cheer curve) => Routine.Tween(curve.seconds, u => MatchLights.Alpha(cheer, curve.AlphaAt(u)));

    private IEnumerator Jumps(Vector2 at)
    {
        if (ReducedMotion.Enabled)
        {
            block!.Add(at, 1);
            yield return Wait.Seconds(SixLandings.STILL);
        }
        else yield return Routine.Tween(JUMPS_FOR, u =>
        {
            float envelope = MathF.Min(1, MathF.Min(u / .05f, (1 - u) / .1f));
            block!.Clear();
            block.Add(at, (MathF.Abs(MathF.Sin(JUMPS * MathF.PI * u)) * .7f + .3f) * envelope);
        });
        block!.Clear();
    }

    private IEnumerator Catch(Vector2 at, float delay)
    {
        if (delay > 0 && !ReducedMotion.Enabled) yield return Wait.Seconds(delay);
        caught!.Position = at;
        Hold(0);
        caught.On = true;
        yield return Wait.Seconds(art!.caughtHold);
        yield return Routine.Tween(art.caughtShrink, Hold);
        caught.On = false;

        void Hold(float gone)
        {
            caught!.Scale = new(1 + gone * (art!.caughtTo - 1));
            caughtFade.Opacity = 1 - gone;
        }
    }

    /// <summary>Flags in the colours of a side that celebrates; false when nobody waves.</summary>
    public bool Wave(Color side, bool held) => flags != null && art != null && IsRunning && flags.Celebrate(StageClock.GameTime, art.Mute(side), held) > 0;

    public void Flash(MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, bool held) { if (IsRunning) Press?.Moment(kind, speed, theirs, held); }

    public void FlashWicket(bool held) { if (IsRunning) Press?.Wicket(held); }

    public void FlashOver() => Press?.Rest();

    /// <summary>Rain begins, or it ends.</summary>
    public void Umbrellas(bool up)
    {
        umbrellas?.Open(up);
        flags?.Rain(up);
    }

    private void StopCrowd()
    {
        StopRoutines();
        (cheering, catching) = (null, null);
        MatchLights.Alpha(cheer, 0);
        block?.Clear();
        if (caught != null) caught.On = false;
    }
}
