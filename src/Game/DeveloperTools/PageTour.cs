using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Takes a picture of every page, popup and state, and puts all of them onto one sheet: the whole game at a glance.
/// Who logged an error on the way has a red name there.
/// </summary>
public sealed class PageTour : IDisposable
{
    public const string SHEET = "all.png", CHANGES = "changes.png";

    /// <summary>Seconds of play; a popup without a way on ends it.</summary>
    private const double LONGEST_MATCH = 900;
    private const int Columns = 12, Cell = 225, Title = 22, Gap = 6;

    private readonly string folder;
    private readonly HeadlessHost host;
    private readonly float shape;
    private readonly List<(string Name, byte[] Png, bool Bad)> shots = [];
    private int errors, errorsBefore;

    public PageTour(string folder, float width, float scale)
    {
        this.folder = Directory.CreateDirectory(folder).FullName;
        Log.Written += Count;
        host = Relaunch.Open(width, scale: scale);
        shape = Stage.AreaSize.Y / Stage.AreaSize.X;
        host.WaitsForWorkers = true;
    }

    /// <summary>Words that lie over others or leave the window, each with its page.</summary>
    public List<string> Clashes { get; } = [];

    /// <summary>How many pictures were taken, and of which an error was logged.</summary>
    /// <param name="only">Leaves out whatever doesn't have this in its name.</param>
    public (int Shots, string[] Bad) Run(string only = "")
    {
        foreach (string page in Pages.Names.Where(IsWanted).Order().ToArray())
        {
            Begin(page, "mid-season");
            Visit(page, page);
        }
        foreach (string state in PlayedCareers.States.Where(IsWanted))
        {
            Begin(state, state);
            Visit($"{state} - {PageVisits.WhereTheGameIs}", PageVisits.WhereTheGameIs.name);
        }
        var popups = GalleryExhibits.Popups.Select(popup => new TourStops.Stop("popup " + popup.Name, "mid-season", Scene.GALLERY, popup.Open, After: 1.6));
        foreach (var stop in popups.Concat(TourStops.All).Where(stop => IsWanted(stop.Name))) Stop(stop);
        foreach (string state in new[] { "first-ball", "last-over", "super-over" }.Where(IsWanted)) PlayOn(state);
        host.Dispose();
        if (shots.Count > 0) WriteSheet(shots, SHEET);
        return (shots.Count, [.. shots.Where(shot => shot.Bad).Select(shot => shot.Name)]);

        bool IsWanted(string name) => name.Contains(only);
    }

    /// <summary>Each picture has a career, a chance and a clock of its own, or a change on one page would show on those after it.</summary>
    private void Begin(string name, string state)
    {
        StageClock.Reset();
        PlayedCareers.Open(state);
        RepeatableRun.Seed(name.Aggregate(17u, (seed, letter) => seed * 31 + letter));
    }

    private void Visit(string name, string page)
    {
        PageVisits.Open(page);
        host.Run(3);
        Shoot(name);
    }

    private void Stop(TourStops.Stop stop)
    {
        Begin(stop.Name, stop.State);
        PageVisits.Open(stop.Page.name);
        host.Run(.5);
        stop.Act();
        host.Run(stop.After);
        Shoot(stop.Name);
    }

    /// <summary>Plays the match to its end, and takes each kind of popup when it comes for the first time.</summary>
    private void PlayOn(string state)
    {
        Begin(state + " to the end", state);
        PageVisits.Open(PageVisits.WhereTheGameIs.name);
        HashSet<Type> seen = [];
        host.FrameSeconds = .05;
        for (double until = StageClock.GameTime + LONGEST_MATCH; StageClock.GameTime < until && !seen.Contains(typeof(MatchEndOverlay));)
        {
            host.Run(.5);
            if (Overlay.AllOpen.LastOrDefault() is not { } popup)
            {
                if (MatchController.isMatchOn() && GamePlayScene.live is { Exists: true, simulationState: GamePlayScene.SimulationState.STOPPED } match) match.onClickNext();
                continue;
            }
            if (seen.Add(popup.GetType()))
            {
                host.Run(2);
                Shoot($"{state} - {popup.GetType().Name}");
            }
            if ((PageKeys.MainButton(popup.Node) ?? popup.AndroidBackWayOut() ?? Button.Pressable().FindLast(button => button.Node.IsBelow(popup.Node))) is { } way) host.Tap(way.Node);
        }
        host.FrameSeconds = 1 / 60.0;
    }

    private void Shoot(string name)
    {
        foreach (string clash in WordClashes.Now()) Clashes.Add($"{name}: {clash}");
        byte[] png = host.Png();
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), png);
        shots.Add((name, png, errors > errorsBefore));
        errorsBefore = errors;
    }

    /// <summary>The names of all pictures that differ from an earlier tour's, and one sheet with each beside its forerunner.</summary>
    public string[] Against(string earlier)
    {
        var changed = shots.Select(shot => (shot.Name, shot.Png, Old: Read(Path.Combine(earlier, shot.Name + ".png"))))
            .Where(shot => !shot.Png.AsSpan().SequenceEqual(shot.Old)).ToList();
        var pairs = changed.SelectMany(shot => new[] { (shot.Name + (shot.Old.Length > 0 ? " - before" : " - new"), shot.Old, false), ("now", shot.Png, false) }).ToList();
        if (pairs.Count > 0) WriteSheet(pairs, CHANGES);
        return [.. changed.Select(shot => shot.Name)];

        static byte[] Read(string file) => File.Exists(file) ? File.ReadAllBytes(file) : [];
    }

    /// <summary>The sheet is a page as well, as large as it needs to be.</summary>
    private void WriteSheet(List<(string Name, byte[] Png, bool Bad)> shots, string file)
    {
        int height = (int)(Cell * shape), rows = (shots.Count + Columns - 1) / Columns;
        Vector2 size = new(Columns * (Cell + Gap), rows * (height + Title + Gap));
        using var paper = new HeadlessHost(size.X, 1, size.Y);
        var root = new Node("sheet");
        root.Add(new Canvas { ReferenceSize = size });
        for (int i = 0; i < shots.Count; i++)
        {
            float x = i % Columns * (Cell + Gap), y = i / Columns * (height + Title + Gap);
            new Node("name", root).Place(x + 2, y, Cell, Title).Add(new Label { Text = shots[i].Name, Size = 14, Color = shots[i].Bad ? new(1, .4f, .35f) : Color.White, Align = Align.MiddleLeft });
            if (shots[i].Png.Length > 0) new Node("picture", root).Place(x, y + Title, Cell, height).Add(new Image { Sprite = new Sprite(Texture.FromFile(shots[i].Png)!) });
        }
        Stage.AddRoot(root);
        paper.Frame();
        File.WriteAllBytes(Path.Combine(folder, file), paper.Png());
    }

    private void Count(LogLine line) { if (line.Kind is LogKind.Error or LogKind.Exception) Interlocked.Increment(ref errors); }

    public void Dispose()
    {
        Log.Written -= Count;
        host.Dispose();
    }
}
