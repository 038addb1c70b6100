using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>A match of a new career under way, and an empty page to show it on.</summary>
internal sealed class LiveMatchOnPage : IDisposable
{
    private sealed class TestPage : SceneWithoutManagerBaseBehavior;

    public readonly HeadlessHost Host = new() { Draws = false };
    public readonly Game Career = Careers.Begin();
    public readonly MatchController Match;
    public readonly Node Page;

    public LiveMatchOnPage(bool userBats)
    {
        GameStart.Register();
        Career.bowlingLineup.autoSelect(Career.playerTeam.getStartingEleven(), 1);
        var fixture = GameManager.currentSeason.getPlayerNextGame()!;
        Match = new MatchController(fixture, userBats == fixture.homeTeam.isUserTeam() ? fixture.homeTeam : fixture.awayTeam);
        Match.startMatch();
        Pages.Register(Scene.STANDINGS.name, () => { var root = new Node("page"); root.Add<Canvas>(); root.Add(new TestPage()); return root; });
        Host.Open(Scene.STANDINGS.name);
        Page = GameManager.canvas;
    }

    public Inning Inning => Match.currentInning;

    /// <summary>Bowls until something holds, at most to the end of the innings.</summary>
    public void BowlUntil(Func<Inning, bool> done)
    {
        while (!done(Inning) && !Inning.isEndOfInning())
        {
            if (Inning.currentOver == null || Inning.isEndOfOver()) Inning.newOver();
            Match.bowlOneBall();
            Match.postBallCleanup();
        }
    }

    public void Dispose() { Host.Dispose(); GameManager.LeaveCareer(); }
}
