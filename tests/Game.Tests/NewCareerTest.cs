using System.Globalization;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A new player goes from the choice of a league to the first season.</summary>
public sealed class NewCareerTest : IDisposable
{
    private HeadlessHost host = null!;

    private static Node Canvas => GameManager.canvas;

    private static void Tell(LogLine line) { if (line.Kind != LogKind.Info) Console.WriteLine(line.Kind + " " + line.Text + "\n" + line.Stack[..Math.Min(600, line.Stack.Length)]); }

    public void Dispose()
    {
        Log.Written -= Tell;
        host?.Dispose();
        GameManager.currentGame = null;
        GameManager.rirerIraz = null;
        SaveGameCheckpoint.handOffPending();
    }

    private void Start(float width = 337, float height = 600)
    {
        Log.Written += Tell;
        host = new(width, 2, height) { Draws = false };
        GameStart.Register();
        Scene.StartOver();
        foreach (var scene in new[] { Scene.START_MENU_QOV, Scene.MAIN_MENU }) Pages.Register(scene.name, () => new Node(scene.name));
        SceneBaseBehavior.resetSessionAssistantOverlays();
        PickLeagueScene.resetOnboardingState();
        PickCityScene.resetOnboardingState();
        BuildTeamQovScene.resetOnboardingState();
        GameManager.currentGame = null;
        GameManager.rirerIraz = new RirerIrazAppStateEntity { coins = 3, hasCoinsBeenMigratedToRirerIraz = true };
        (DeviceFacts.Language, DeviceFacts.Country) = ("en", "AU");
        Scene.load(Scene.START_MENU_QOV);
        host.Frame();
        Scene.loadAdditive(Scene.PICK_LEAGUE);
        host.Run(.3);
    }

    private void Press(string name) => host.Tap(Canvas.Named(name) ?? throw new InvalidOperationException($"{Scene.currentScene} has no \"{name}\"."));

    private void Next() { Press("next_button"); host.Run(.2); }

    private static string Text(string name) => Canvas.Named(name)!.Find<TextGraphic>()!.Text;

    private void WaitFor(Func<bool> there)
    {
        var patience = System.Diagnostics.Stopwatch.StartNew();
        while (!there()) { Assert.True(patience.Elapsed.TotalSeconds < 60, "It never came."); host.Frame(); }
    }

    [Theory]
    [InlineData(337, 600)]
    [InlineData(337, 730)]
    [InlineData(277, 600)]
    public void A_new_player_taps_his_way_to_the_first_season(float width, float height)
    {
        Start(width, height);
        string size = $"{width}x{height}";
        Assert.Equal("Australia", PickLeagueScene.Leagues[PickLeagueScene.indexRegionSelected].name);
        host.Run(2.5);
        Write("league-coach-" + size);
        Press("primary_button");
        host.Run(.35);
        Write("league-climb-" + size);
        host.Run(2);
        Write("league-" + size);
        Press("league New Zealand");
        host.Run(1.5);
        Assert.Equal("4", Text("divisions"));
        Write("league-nz-" + size);
        Press("league India");
        host.Run(.2);
        Next();

        host.Run(.6);
        Write("city-flight-" + size);
        host.Run(.55);
        Write("city-bowl-" + size);
        host.Run(4);
        Write("city-" + size);
        Assert.Equal(("Mumbai", "Pune"), (PickCityScene.selectedLocationState!.town, Text("rival")));
        Press("J");
        host.Run(.5);
        Press("city Jaipur");
        host.Run(.36);
        Write("city-change-" + size);
        host.Run(1);
        Assert.Equal("Jaipur", PickCityScene.selectedLocationState!.town);
        Next();

        host.Run(.9);
        Write("team-typing-" + size);
        host.Run(3);
        Write("team-" + size);
        Assert.Equal("Jaipur Bees", Canvas.Find<CreateTeamView>()!.teamField.Text);
        Press("see all");
        host.Run(.5);
        Write("crests-" + size);
        Press("crest Dragons");
        host.Run(.3);
        Write("team-dressing-" + size);
        host.Run(1.5);
        Press("colour 4");
        host.Run(.6);
        host.Tap(Canvas.Find<CreateTeamView>()!.managerField.Node);
        host.Type(" Ada Moss ");
        host.Run(.2);
        Write("team-done-" + size);
        Next();
        Write("creating-" + size);
        WaitFor(() => Scene.activeScene == Scene.SHOW_DIVSIONS);

        host.Run(.5);
        Write("divisions-climb-" + size);
        host.Run(3);
        Write("divisions-coach-" + size);
        Press("primary_button");
        host.Run(1);
        Write("divisions-" + size);
        var career = GameManager.currentGame!;
        Assert.Equal(("Jaipur Dragons", ClubColours.Row[4], "Ada Moss", 25), (career.playerTeam.name, career.playerTeam.color, GameManager.rirerIraz.playerName, GameManager.rirerIraz.coins));
        Assert.True(SaveGameCheckpoint.yesPleaseSave);
        Assert.NotNull(career.currentSeason.getPlayerNextGame());
        Press("division 3 tap");
        host.Run(.6);
        Write("divisions-three-" + size);
        Assert.Equal("3 steps up", Text("standing"));
        Next();
        Assert.Equal(Scene.MAIN_MENU, Scene.activeScene);
    }

    private void Write(string name)
    {
        var folder = System.IO.Path.Combine(AppContext.BaseDirectory, "pictures");
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(System.IO.Path.Combine(folder, name + ".png"), host.Png());
    }
}
