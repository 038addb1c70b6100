using System.Diagnostics;
using System.Numerics;
using System.Text;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Plays the game by chance, without a window and at full speed: it taps, drags and types what the page offers,
/// hides the game, closes it and starts it again. It stops at the first trouble: a logged error, a page without a way on
/// or back to the menu, a career that did not come back as it was or whose <see cref="RandomHandBooks"/> don't balance.
/// The same seed does the same things.
/// </summary>
public sealed partial class RandomHand : IDisposable
{
    /// <summary>So long a page may keep everything from the player, in seconds of the game; and at least so long in true ones, since files take their own time.</summary>
    private const double PATIENCE = 40, TRUE_PATIENCE = 15;

    /// <summary>What people call themselves, and what they try. The game's own texts hold no such letters, so these are kept as bytes.</summary>
    private static readonly string[] words =
        ["", " ", new('W', 80), .. Encoding.UTF8.GetString("Róisín O'Neill-Ashworth|प्रिया शर्मा|محمد|陈伟|🏏🔥|<b>x</b>|0|-1|\n\"{}|a\tb"u8).Split('|')];

    private readonly Random random;
    private readonly Dictionary<string, int> pressed = [], visits = [];
    private readonly Dictionary<string, int> clashes = [];
    private HashSet<string> clashed = [];
    private readonly List<string> steps = [];
    private readonly List<string> troubles = [];
    private readonly RandomHandBooks books = new();
    private HeadlessHost host;
    private readonly Stopwatch sinceOffer = Stopwatch.StartNew();
    private double lastOffer;

    /// <summary>What it did, one line a step.</summary>
    public IReadOnlyList<string> Steps => steps;

    /// <summary>How often it acted on each page, how many different buttons it pressed, and how far the game came.</summary>
    public string Summary => $"{steps.Count} steps, {pressed.Count} different buttons, {GameManager.rirerIraz?.totalMatchesPlayed ?? 0} matches: "
        + string.Join(", ", visits.OrderByDescending(visit => visit.Value).Select(visit => $"{visit.Key} {visit.Value}"));

    /// <summary>Words that lay over others or left the window, and the step after which they did.</summary>
    public IReadOnlyDictionary<string, int> Clashes => clashes;

    public IReadOnlyList<string> Troubles => troubles;

    /// <param name="state">Of <see cref="PlayedCareers"/>; none begins on the title page.</param>
    public RandomHand(int seed, string? state = null)
    {
        random = new Random(seed);
        RepeatableRun.Begin((uint)seed);
        Links.Opener = _ => true;
        Log.Written += Hear;
        host = Relaunch.Open();
        host.WaitsForWorkers = true;
        RepeatableRun.Seed((uint)seed);
        if (state != null) PlayedCareers.Open(state, (uint)seed);
        PageVisits.Open(PageVisits.WhereTheGameIs.name);
        host.Run(1);
    }

    /// <summary>True when nothing went wrong.</summary>
    public bool Play(int count)
    {
        for (int i = 0; i < count && troubles.Count == 0; i++)
        {
            Step();
            // One picture a step finds what breaks only while it is drawn.
            host.Draws = true;
            host.Frame();
            host.Draws = false;
            LookForAWayOn();
            ReadThePage();
            LookIntoTheBooks();
        }
        if (troubles.Count == 0) Relaunch.FinishSaving(host);
        return troubles.Count == 0;
    }

    private void LookIntoTheBooks() { lock (troubles) troubles.AddRange(books.Compare()); }

    /// <summary>The game as it stands.</summary>
    public byte[] Picture() => host.Png();

    private void Hear(LogLine line)
    {
        if (line.Kind is LogKind.Error or LogKind.Exception)
            lock (troubles) troubles.Add(line.Stack.Length > 0 ? $"{line.Text}\n{line.Stack}" : line.Text);
    }

    // ---- one step -----------------------------------------------------------------------------------------

    private void Step()
    {
        if (homeward is var (from, been)) { GoOnHome(from, been); return; }
        if (detour != null) { GoOnWith(detour); return; }
        if (GamePlayScene.live is { Exists: true } match && !Overlay.AnyOpen && random.Next(5) == 0) { LetItPlay(match); return; }
        if (BeginsDetour()) return;
        if (Share > .1 && GamePlayScene.live is not { Exists: true } && random.Next(3) == 0) { Do("back, having seen enough", () => host.TapKey(Key.Escape)); return; }
        if (random.Next(150) == 0) { homeward = (Where(), []); return; }
        switch (random.Next(1000))
        {
            case < 780: TapAButton(); break;
            case < 830: Do("back", () => host.TapKey(Key.Escape)); break;
            case < 880: DragSomewhere(); break;
            case < 910: TapAnywhere(); break;
            case < 930: Type(); break;
            case < 950: Turn(); break;
            case < 985: Wait(); break;
            case < 995: Do("hide and show the window", () => { AppLife.GoToBackground(); AppLife.ComeBack(); }); break;
            default: CloseAndStartAgain(); break;
        }
    }

    private void Note(string what)
    {
        steps.Add($"{steps.Count,5}  {Pages.Name,-20} {what}");
        visits[Pages.Name] = visits.GetValueOrDefault(Pages.Name) + 1;
    }

    private void Do(string what, Action act)
    {
        Note(what);
        act();
        host.Run(random.Next(4) switch { 0 => 0, 1 => .1, 2 => .4, _ => 1 });
    }

    /// <summary>Prefers what leads on, and what it has pressed least, so that it gets around.</summary>
    private void TapAButton()
    {
        var buttons = Button.Pressable();
        if (buttons.Count == 0) { Wait(); return; }
        var button = buttons[random.Next(buttons.Count)];
        for (int i = 0; i < 3; i++)
            if (buttons[random.Next(buttons.Count)] is var other && Times(other) < Times(button)) button = other;
        if (random.Next(4) == 0 && buttons.FindLast(other => other.Node.name is "next_button" or "primary_button" or "yes") is { } onwards) button = onwards;
        Tap(button);
    }

    private void Tap(Button? button)
    {
        if (button == null) { Wait(); return; }
        string name = NameOf(button);
        books.Gives = button.Node.name == "select_button" && Scene.PLAYER_SELECT.about is PlayerSelectScene.Asked { Pack: not null };
        pressed[name] = Times(button) + 1;
        bool twice = random.Next(25) == 0;
        Do((twice ? "tap twice " : "tap ") + name, () =>
        {
            host.Tap(button.Node);
            if (!twice || !button.Exists) return;
            // What the second tap brings by itself came twice.
            LookIntoTheBooks();
            host.Tap(button.Node);
        });
    }

    private int Times(Button button) => pressed.GetValueOrDefault(NameOf(button));

    private static string NameOf(Button button)
    {
        string words = button.Node.Find<TextGraphic>()?.Text.ReplaceLineEndings(" ") ?? "";
        return $"{Pages.Name}/{Overlay.AllOpen.LastOrDefault()?.GetType().Name}/{button.Node.Parent?.name}/{button.Node.name} \"{words}\"";
    }

    private Vector2 Somewhere()
    {
        var area = Stage.AreaSize * (600 / Stage.AreaSize.Y);
        return new(random.NextSingle() * area.X, random.NextSingle() * area.Y);
    }

    private void TapAnywhere()
    {
        var place = Somewhere();
        Do($"tap at {place.X:0} {place.Y:0}", () => host.Tap(place.X, place.Y));
    }

    private void DragSomewhere()
    {
        Vector2 from = Somewhere(), to = Somewhere();
        // Lists are drawn along an edge; now and then a finger goes anywhere.
        if (random.Next(3) > 0) to = random.Next(2) == 0 ? new(from.X, to.Y) : new(to.X, from.Y);
        Do($"drag from {from.X:0} {from.Y:0} to {to.X:0} {to.Y:0}", () => host.Drag(from, to, steps: random.Next(1, 8)));
    }

    private void Turn()
    {
        var place = Somewhere();
        int notches = random.Next(-5, 6);
        Do($"turn the wheel by {notches} at {place.X:0} {place.Y:0}", () => host.Wheel(place.X, place.Y, notches));
    }

    private void Type()
    {
        var fields = Stage.Roots.SelectMany(root => root.FindAll<TextField>()).Where(field => field.Interactable).ToList();
        if (fields.Count == 0) { TapAButton(); return; }
        var field = fields[random.Next(fields.Count)];
        string text = words[random.Next(words.Length)];
        Do($"type \"{text}\" into {field.Node.name}", () =>
        {
            host.Tap(field.Node);
            if (random.Next(2) == 0) host.TapKey(Key.A, command: true);
            host.Type(text);
            if (random.Next(2) == 0) host.TapKey(Key.Enter);
        });
    }

    private void Wait()
    {
        double seconds = random.Next(1, 8);
        Do($"wait {seconds} s", () => host.Run(seconds));
    }

    /// <summary>Words that move pass over others; those that stay there clash.</summary>
    private void ReadThePage()
    {
        var now = WordClashes.Now().Select(clash => $"{Pages.Name}/{Overlay.AllOpen.LastOrDefault()?.GetType().Name}: {clash}").ToHashSet();
        foreach (string clash in now)
            if (clashed.Contains(clash)) clashes.TryAdd(clash, steps.Count);
        clashed = now;
    }

    /// <summary>Or no match would ever end: whatever else the hand does stops it.</summary>
    private void LetItPlay(GamePlayScene match)
    {
        double until = StageClock.GameTime + random.Next(20, 120);
        Do("let the match run", () =>
        {
            if (match.simulationState == GamePlayScene.SimulationState.STOPPED) match.onClickNext();
            host.FrameSeconds = .05;
            do host.Frame();
            while (match.Exists && match.simulationState == GamePlayScene.SimulationState.SIMULATE && StageClock.GameTime < until);
            host.FrameSeconds = 1 / 60.0;
        });
    }

    private void LookForAWayOn()
    {
        if (Button.Pressable().Count > 0 || StageClock.GameTime < lastOffer)
        {
            lastOffer = StageClock.GameTime;
            sinceOffer.Restart();
            return;
        }
        Thread.Sleep(20);
        if (StageClock.GameTime - lastOffer > PATIENCE && sinceOffer.Elapsed.TotalSeconds > TRUE_PATIENCE)
            troubles.Add($"The page \"{Pages.Name}\" has had no way on for {PATIENCE} seconds.");
    }

    // ---- closing the game ---------------------------------------------------------------------------------

    private void CloseAndStartAgain()
    {
        float width = random.Next(3) == 0 ? random.Next(240, 700) : 337;
        Note($"close the game and start it again, {width} wide");
        Relaunch.FinishSaving(host);
        bool kept = !SeasonManager.isChangingSeason && !PlayedCareers.IsThrowAway(GameManager.currentGame);
        host.Close();
        string? before = kept && GameManager.currentGame is { } career ? FactsOf(career) : null;
        host.Dispose();
        host = Relaunch.Open(width);
        host.WaitsForWorkers = true;
        if (before != null && JsonSaveImporter.Import(SaveGameSlot.SLOT_1) is var saved && (saved == null ? "nothing" : FactsOf(saved)) is var after && after != before)
            troubles.Add($"The career was not saved as it was.\nclosed: {before}\n saved: {after}");
        Pages.Open(Scene.START_MENU_QOV.name);
        lastOffer = 0;
        host.Run(2);
    }

    private static string FactsOf(Game career) => string.Join(", ", career.leaderboardID, career.currentYear, "matches " + career.seasonManager.seasons.Sum(season => season.scorecards.Count),
        "money " + career.bankBalance, "squad " + string.Join('/', career.league.playerTeam.players.Select(player => player.name)),
        "match " + career.currentUserMatchController?.scorecard?.firstInning?.runsScored, "ball " + career.currentUserMatchController?.currentInning?.getOversReadable());

    public void Dispose()
    {
        Log.Written -= Hear;
        host.Dispose();
    }
}
