/*
 * Measures building, scrolling and covering a page with 30 player cards. Open registers an empty
 * page, opens it and has Build fill it; the benchmarks then work on that page through the shared
 * host and list. SquadPage builds all anew, ScrolledFrame moves the list that Build made last, and
 * Popup lays a question over it, which Close removes after each iteration.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>How quickly pages of the widget kit stand and move, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class KitBench
{
    private const string Squad = "bench_squad";
    private const int Cards = 30;
    private const float CardHeight = 72;

    private HeadlessHost host = null!;
    private ScrollView list = null!;
    private List<Player> players = null!;
    private float step = 7;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        var game = Careers.Begin();
        players = [.. game.league.teams.SelectMany(team => team.players).Take(Cards)];
        GameStart.Register();
        // The page has only a canvas, because Build fills whatever canvas is current. It must
        // therefore be open before Build is called.
        Pages.Register(Squad, () => { var root = new Node(Squad); root.Add<Canvas>(); return root; });
        host.Open(Squad);
        Build();
        host.Run(1);
    }

    /// <summary>30 cards with faces, laid out and ready to draw: at most 30 ms.</summary>
    [Benchmark]
    public void SquadPage()
    {
        Build();
        // Settles the layout within the measured call. Otherwise it would be left to a later
        // frame, which isn't measured here.
        Layout.SettleAll();
    }

    /// <summary>One frame of a moving list: less than 6 ms.</summary>
    [Benchmark]
    public void ScrolledFrame()
    {
        // Turns at both ends: a negative step leads away from position 0, and a positive one away
        // from 1.
        if (list.Position is <= 0 or >= 1) step = list.Position <= 0 ? -7 : 7;
        list.Offset += step;
        host.Frame();
    }

    /// <summary>From the call to the picture: within one frame of 16.7 ms.</summary>
    [Benchmark]
    public void Popup()
    {
        YesNoOverlay.load("Release him?", "He has two seasons left on his contract, and the fans like him.", null, null, "Release", "Keep");
        host.Frame();
    }

    // What was destroyed leaves with the frame.
    [IterationCleanup]
    public void Close()
    {
        // Goes through a copy, since destroying popups can change the list of open ones.
        foreach (var popup in Overlay.AllOpen.ToArray()) popup.Node.Destroy();
        host.Frame();
    }

    private void Build()
    {
        var page = GameManager.canvas;
        // Without this the cards of the last build would stay under the new ones.
        foreach (var old in page.Children.ToArray()) old.Destroy();
        var window = new Node("list", page).Fill();
        window.Add(new Image { Color = YouthAcademyUIFactory.Background });
        window.Add<RectClip>();
        // Hangs from the top edge at full width. The cards are placed by hand, so the height is
        // worked out here: 30 times 78 makes 2,340 units.
        var content = new Node("content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, Cards * (CardHeight + 6)), Position = default };
        list = window.Add(new ScrollView { Content = content });
        for (int i = 0; i < players.Count; i++) Card(content, players[i], i * (CardHeight + 6));
    }

    private static void Card(Node parent, Player player, float y)
    {
        var card = AcademyRows.Box("card", parent, 14, y, 309, CardHeight, AcademyRows.Card);
        AcademyPortrait.Build(card, player, 8, 8, 56);
        PopupNameplate.Place(card, player, 72, 14, 150);
        SuperOverDraw.Gauge("rating", card, player.getOVR(), 262, 16, 40);
        float x = 226;
        // Shows the first attribute only, and no badge for a player who has none.
        foreach (var trait in player.currentSkill.attributes.Take(1)) AttributeBadge.Create(card, trait, AttributeBadge.CardSize, () => { }).Node.PlaceFromCorner(x, 21, 30, 30);
        // The button uses the card's own image as its target, so the box must have been made
        // first.
        card.Add(new SButton { Target = card.Get<Image>() });
    }
}
