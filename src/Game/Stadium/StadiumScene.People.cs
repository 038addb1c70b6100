using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// Who works on the ground: fitters with new boards, after them the groundsmen, and builders after an upgrade.
public sealed partial class StadiumScene
{
    private StadiumGroundCare groundCare = null!;
    private BuildersGraphic builders = null!;
    private BoardFitters.Schedule? fitting;
    private double fittingStart = -1;

    private float FittingTime => fittingStart < 0 ? -1 : (float)(MotionClock.Now - fittingStart);

    private void LetPeopleIn()
    {
        ShowSponsors(BoardFitters.Take(game));
        groundCare = StadiumGroundCare.Create(viewRect, stadiumView);
        builders = BuildersGraphic.Create(viewRect);
        builders.root.MoveAfter(groundCare.root);
        builders.site = () => UpgradeBuilders.StadiumSite(stadiumView.Level);
        builders.clock = () => stadiumView.BuildInTime;
        builders.framing = () => stadiumView.Framing(out var camera, out var at, out float s) ? new(camera, at, s) : null;
        builders.fitting = () => fitting;
        builders.fittingClock = () => FittingTime;
        stadiumView.Tapped += point => { if (!groundCare.Tap(point)) builders.Tap(point); };
        stadiumView.Loaded += () =>
        {
            if (fitting != null && fittingStart < 0) fittingStart = MotionClock.Now;
            groundCare.Open(fitting?.ends ?? 0);
        };
    }

    /// <summary>Hangs the sponsors' boards. Those of new ones are carried in and put up before the player's eyes.</summary>
    private void ShowSponsors(List<string> fresh)
    {
        var sponsors = StadiumView.BoardSponsors(homeIsClub: true, game.sponsoring);
        if (fresh.Count > 0 && !ReducedMotion.Enabled && StadiumArt.Load() is { } art)
        {
            var plan = BoardFitters.PlanOf(sponsors.FindAll(art.sponsors.ContainsKey), fresh);
            if (plan.fit.Count > 0) fitting = BoardFitters.ScheduleOf(plan);
        }
        stadiumView.SetSponsors(sponsors, fitting?.plan.fit ?? []);
        if (fitting != null) stadiumView.Fit(fitting, () => FittingTime);
    }

    private void EndFitting()
    {
        fitting = null;
        stadiumView.EndFitting();
    }
}
