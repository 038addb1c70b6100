using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The course of a stoppage, from the first drops until the page is dry, or there is no more play.</summary>
public sealed partial class RainOnThePage
{
    private const float END_READS = 1.4f, COVERS_STAY = .6f;

    /// <param name="lowerBar">The play keys: the bar that counts the lost overs lies over them.</param>
    /// <param name="stopPlay">Sends everybody off the field; the seconds that they take.</param>
    /// <param name="tell">The outcome may be told.</param>
    /// <param name="comeBack">Sends them on again; the seconds that they take.</param>
    public IEnumerator Play(RainRules.Outcome outcome, MatchDayCalendarItem fixture, Field? field, Node? lowerBar, Func<float> stopPlay, Action tell, Func<float> comeBack)
    {
        bool before = outcome.beforeStart, resumes = outcome.kind == RainRules.Kind.Resume, goesOn = resumes || outcome.kind == RainRules.Kind.InningsOver;
        float build = before ? 0 : DRIZZLE_SECONDS;
        Pour(field, lowerBar, build);
        if (RainRules.IsStorm(fixture) && !ReducedMotion.Enabled) Storm(RainStorm.Strikes(RainForecast.KeyOf(fixture), build));
        yield return untilSince(pouredAt, build);

        double stopped = Now;
        float off = stopPlay();
        StopsPlay(before ? 0 : COVERS_AFTER, before);
        int steps = outcome.lost == -1 ? 6 : Math.Max(1, outcome.lost);
        for (int k = 1; k <= steps; k++)
        {
            yield return untilSince(stopped, k * RAIN_SECONDS / (steps + 1));
            Bar(RainWords.BarLost(k == steps && outcome.lost == -1 ? -1 : k));
        }
        yield return untilSince(stopped, RAIN_SECONDS);

        BarOver(goesOn ? RainWords.BarAfter(outcome) : RainWords.BarEnd(outcome));
        if (!goesOn) StaffAway();
        tell();
        if (!goesOn)
        {
            yield return Wait.Seconds(END_READS);
            SettleGround();
            yield break;
        }
        // While it rains the page paints full cloud whenever something is told: the sky clears after it.
        Ease(resumes);
        yield return Wait.Seconds(resumes ? playAfter : COVERS_STAY);
        if (resumes)
        {
            yield return untilSince(stopped, off);
            yield return Wait.Seconds(comeBack());
        }
        Clear();
    }

    private static IEnumerator untilSince(double start, float seconds) { while (Now < start + seconds) yield return null; }
}
