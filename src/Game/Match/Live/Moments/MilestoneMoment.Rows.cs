namespace Kestova.Screens;

public static partial class MilestoneMoment
{
    /// <summary>What the row does around its player.</summary>
    /// <param name="stage">Scale of the player's square.</param>
    /// <param name="badge">Scale and turn.</param>
    /// <param name="ring">Opacity and scale.</param>
    /// <param name="words">How far the names slide.</param>
    /// <param name="line">How far his runs slide, and their scale.</param>
    /// <param name="gold">How golden his runs are.</param>
    /// <param name="wash">How golden the row is.</param>
    /// <param name="sweep">The light band's place, in its own widths.</param>
    public sealed record Row(Track stage, Track badge, Track ring, Track words, Track line, Track gold, Track wash, Track sweep);

    /// <summary>A hundred over both batters' rows.</summary>
    /// <param name="him">Scale and opacity of the player.</param>
    /// <param name="gives">Opacity of what makes room.</param>
    /// <param name="hero">Scale and opacity of the number.</param>
    public sealed record Stage(Track him, Track gives, Track hero, Track name, Track took);

    public static Row RowTracks(double T, Beats beats)
    {
        double a = T - LEAVE, up = beats.up, raised = beats.raised, c = beats.c;
        return new(
            stage: new([One(0, .8, Ease.Pop), One(.187, 1.07, Ease.InOut), One(.32, 1), One(a, 1, Ease.In), One(T, .8)], T),
            badge: new([Two(0, 0, -120), Two(up - .12, 0, -120, Ease.Pop), Two(up + .05, 1.2, 0, Ease.InOut), Two(raised + .05, 1, 0), Two(a, 1, 0, Ease.In), Two(T, 0, 0)], T),
            ring: new([Two(0, 0, .8), Two(up, 0, .8), Two(up + .03, .85, .9, Ease.Out), Two(up + .5, 0, 2.6), Two(T, 0, 2.6)], T),
            words: new([One(0, 0, Ease.Out), One(ENTER, SHIFT), One(a, SHIFT, Ease.InOut), One(T, 0)], T),
            line: new(
            [
                Two(0, 0, 1, Ease.Out), Two(ENTER, SHIFT, 1), Two(up - .06, SHIFT, 1, Ease.Out), Two(up + .06, SHIFT, 1.18, Ease.InOut), Two(raised + .08, SHIFT, 1),
                Two(a, SHIFT, 1, Ease.InOut), Two(T, 0, 1),
            ], T),
            gold: new([One(0, 0), One(up - .06, 0), One(up + .06, 1), One(a, 1), One(T, 0)], T),
            wash: new([One(0, 0, Ease.Out), One(ENTER, 1), One(a, 1), One(T, 0)], T),
            sweep: new([One(0, -1.3), One(c, -1.3, Ease.InOut), One(c + .6, 4.6), One(T, 4.6)], T));
    }

    public static Stage StageTracks(double T, Beats beats)
    {
        double a = T - LEAVE, up = beats.up, raised = beats.raised;
        return new(
            him: new([Two(0, .6, 0, Ease.Pop), Two(.187, 1.07, 1, Ease.InOut), Two(.32, 1, 1), Two(a, 1, 1, Ease.In), Two(T, .6, 0)], T),
            gives: new([One(0, 1), One(ENTER, 0), One(a, 0), One(T, 1)], T),
            hero: new([Two(0, .6, 0), Two(up - .08, .6, 0, Ease.Pop), Two(up + .08, 1.14, 1, Ease.InOut), Two(raised + .08, 1, 1), Two(a, 1, 1), Two(T, 1, 0)], T),
            name: Follows(T, raised + .04),
            took: Follows(T, raised + .14));
    }

    private static Track Follows(double T, double from) => new([One(0, 0), One(from, 0, Ease.Out), One(from + .2, 1), One(T - LEAVE, 1), One(T, 0)], T);
}
