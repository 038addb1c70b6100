using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The hub of a career, visited and left as a player does.</summary>
public sealed class MainMenuTest : IDisposable
{
    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Game career;

    public MainMenuTest()
    {
        GameStart.Register();
        Scene.StartOver();
        career = Careers.Begin();
        Visit();
    }

    public void Dispose()
    {
        // A visit saves; what that save still has to say must not reach the next test.
        host.Frame();
        var idle = SaveGameAppStateDefinition.definition.drainInFlightSave();
        while (!idle.IsCompleted) { Thread.Sleep(5); host.Frame(); }
        host.Dispose();
        SaveGameCheckpoint.handOffPending();
    }

    private void Visit() { Scene.load(Scene.MAIN_MENU); host.Run(1); }

    private static string? Popup() => Overlay.AllOpen.LastOrDefault()?.GetType().Name;

    [Fact]
    public void Every_tile_answers_a_tap()
    {
        Close();
        foreach (string tile in new[] { "squad", "standings", "calendar", "market", "training", "academy", "stadium", "sponsors", "objectives", "club", "statistics", "shop", "next_game" })
        {
            host.Tap(GameManager.canvas.Named(tile)!);
            host.Run(.6);
            Assert.True(Popup() != null || Scene.currentScene != Scene.MAIN_MENU, tile + " does nothing");
            Close();
            if (Scene.currentScene != Scene.MAIN_MENU) Visit();
            Close();
        }
    }

    private void Close()
    {
        for (int tries = 0; Popup() != null; tries++)
        {
            Assert.True(tries < 9, Popup() + " stays");
            host.TapKey(Key.Escape);
            host.Run(.6);
        }
    }

    [Fact]
    public void A_club_in_the_red_hears_so_before_it_plays()
    {
        Close();
        career.bank.balance = -1;
        Assert.False(MainMenu.StraightToTheMatch(career));
        host.Tap(GameManager.canvas.Named("next_game")!);
        host.Run(.6);
        Assert.Equal(nameof(CoachSpeechOverlay), Popup());
    }

    [Fact]
    public void Older_contracts_are_counted_in_seasons_once()
    {
        var player = career.playerTeam!.players[0];
        int year = career.currentYear;
        var contract = player.currentContract;
        (contract.lastSeason, contract.hasBeenUpgradedToNewMatchesContract, contract.yearContractExpiring) = (0, false, year + 1);
        Visit();
        Assert.Equal((year + 1, 2 * player.marketCost, true), (contract.lastSeason, contract.amountPaid, contract.isSeasonContract));
        Assert.Empty(SeasonContractConversion.Convert(career));
        Assert.Equal(nameof(CoachSpeechOverlay), Popup());
    }
}
